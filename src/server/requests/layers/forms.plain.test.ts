/*
 * Puts answers through `withoutNulls` and then `withForm`, in the order a request does, against
 * the real table of forms. Each row gives a path, what was sent and what screens read.
 */
import { expect, test } from 'vitest';
import { withForm } from './forms';
import { withoutNulls } from './in-form';

/**
 * A complete record, so that a row can spoil one field and expect this again.
 */
const LISTING = { id: 7, title: 'Sunset sail', cat: 'experience', price: 900 };

test.each<[string, string, unknown, unknown]>([
  ['a list that is left out is empty', 'boats/my', { seats: null }, { rides: [], seats: [] }],
  ['what is no record costs only itself', 'items?limit=500', [null, 'none', LISTING], [LISTING]],
  ['a number may come as a text', 'items/7', { ...LISTING, price: '900.00' }, LISTING],
  ['a phone may come as a number', 'places', [{ phone: 254712345678 }], [{ phone: '254712345678' }]],
  ['a sum that is missing is not known', 'boats/quote', { private: null }, { private: undefined }],
  [
    'a moment with a zone is one of the town, and a mark stays as it came',
    'boats/rides/QB7',
    { at: '2027-03-04T22:30:00Z', mark: '2027-03-04T22:30:00Z' },
    { at: '2027-03-05 01:30', mark: '2027-03-04T22:30:00Z' },
  ],
  ['nobody’s work profile stays none', 'me/work', null, null],
  ['an answer that nobody has described stays as it is', 'no/such/road', [null, 7], [null, 7]],
])('%s', (_, path, sent, read) => {
  // Wrapped in an object because `toMatchObject` takes no bare null, which one row expects.
  expect({ answer: withForm('GET', path, withoutNulls(sent)) }).toMatchObject({ answer: read });
});
