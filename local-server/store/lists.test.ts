/*
 * Checks that lookups which remember places in a list stay right while the list changes, and that
 * one person's many entries push out only their own. The first test changes an array directly; the
 * second goes through the routes.
 */
import { expect, test } from 'vitest';
import type { Me } from '../../src/server/types';
import { freshTown } from '../testing/fresh-town';
import { sharing, withId } from './lists';
import type { Town } from './town';

test('records are found after others have come, gone or moved', () => {
  const list = [1, 2, 3, 4].map(id => ({ id, of: id % 2 ? 'odd' : 'even' }));
  const sorted = sharing(({ of }: (typeof list)[number]) => of);
  const found = () => [withId(list, 3)?.id, withId(list, 2)?.id, sorted(list, 'odd').map(({ id }) => id)];
  expect(found()).toEqual([3, 2, [1, 3]]);
  list.push({ id: 5, of: 'odd' });
  expect(found()).toEqual([3, 2, [1, 3, 5]]);
  // Every record moves up one place, so each remembered place now points at a wrong id and has to
  // be found anew. The last record is the same; the length alone shows sharing that something
  // came.
  list.unshift({ id: 7, of: 'odd' });
  expect(found()).toEqual([3, 2, [7, 1, 3, 5]]);
  // Takes out id 2, third after 7 and 1.
  list.splice(2, 1);
  expect(found()).toEqual([3, undefined, [7, 1, 3, 5]]);
});

test('what one person asks for or tells the team takes nothing from anybody else', async () => {
  const { ask, signIn } = freshTown();
  const headers = await signIn('guest@zandrel.example');
  const guest = (await ask<Me>('GET api/me', undefined, headers)).body.user.id;
  const other = guest + 1;
  const many = Array.from({ length: 499 }, (_, at) => at);
  await ask('POST test/town', {
    feedback: [
      { from: other, at: 0, text: 'First' },
      ...many.map(at => ({ from: guest, at, text: `${at}` })),
    ],
    wishes: [
      { person: other, words: 'a unicorn', at: 0 },
      ...many.map(at => ({ person: guest, words: `unicorn ${at}`, at })),
    ],
  });
  for (const text of ['One more', 'And one more'])
    await ask('POST api/feedback', { kind: 'idea', text }, headers);
  await ask('POST api/basket/parse', { text: '2 dragons, 1 hippogriff' }, headers);
  const { feedback, wishes = [] } = (await ask<Town>('GET test/town?feedback&wishes')).body;
  // Of 500 entries 499 are the guest's. Two more make 501 of theirs, one too many: their oldest,
  // "0", goes, while the other person's older one stays first.
  expect([feedback.length, feedback[0]!.text, feedback[1]!.text]).toEqual([501, 'First', '1']);
  expect([wishes.length, wishes[0]!.words, wishes[1]!.words]).toEqual([501, 'a unicorn', 'unicorn 1']);
});
