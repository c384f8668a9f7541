/*
 * Checks that kept values of a wrong form are mended part by part, or give way to the absent
 * value.
 */
import { expect, test } from 'vitest';
import { fitted } from './fitted';
import { storedJson } from './stored';

const LIKE = { at: 0, l: [{ id: '', note: '' }] };

test.each([
  ['nothing', undefined, { at: 0, l: [] }],
  ['a text', 'broken', { at: 0, l: [] }],
  ['a list for a record', [1], { at: 0, l: [] }],
  ['a record for a list', { l: {}, at: 5 }, { at: 5, l: [] }],
  [
    'entries that are none, and one without a note',
    { l: [null, 7, { id: 'a', qty: 2 }] },
    { at: 0, l: [{ id: 'a', note: '', qty: 2 }] },
  ],
])('%s is read as what belongs there', (_, value, read) => {
  // In the last case null and 7 go, being no records; `note` comes from the sample, and the extra
  // `qty` stays.
  expect(fitted(value, LIKE)).toEqual(read);
});

test('a kept value that is no longer whole counts as absent', () => {
  const kept = storedJson<{ l?: object[] }>('a', {}, { l: [{}] });
  expect(kept.get()).toEqual({});
  localStorage.setItem('a', '{"l":[{},');
  expect(kept.get()).toEqual({});
  // This parses, but is a text where the sample has a record.
  localStorage.setItem('a', '"l"');
  expect(kept.get()).toEqual({});
});
