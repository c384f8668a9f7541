/*
 * Checks whose plan `kept` reads and writes as people sign in and out, what becomes of a plan made
 * before signing in, and what happens when storage refuses to write.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { User } from '../types';
import { forgetPerson, signedIn } from './account';
import { forgetPlansOf, kept } from './kept';

const enter = (id: number): void => signedIn({ token: `token-of-person-${id}`, user: { id } as User });

beforeEach(() => {
  forgetPerson();
  localStorage.clear();
});

test('each person finds their own plan again, and nobody finds that of another', () => {
  const picks = kept<string[]>('qz-test', []);
  picks.set(['walk']);
  enter(1);
  // Reading moves the plan from the bare key to that of person 1, which is why nobody finds it
  // after signing out.
  expect(picks.get()).toEqual(['walk']);
  picks.set(['walk', 'sail']);
  forgetPerson();
  expect(picks.get()).toEqual([]);
  enter(2);
  expect(picks.get()).toEqual([]);
  enter(1);
  expect(picks.get()).toEqual(['walk', 'sail']);
  forgetPlansOf(1);
  expect(picks.get()).toEqual([]);
});

test('what was planned before signing in again is added, where the plan can be joined', () => {
  const alone = kept<string[]>('qz-alone', []);
  const joined = kept<string[]>('qz-joined', [], (own, before) => [...own, ...before]);
  const add = (text: string) => [alone, joined].map(plan => plan.set([text]));
  enter(1);
  add('own');
  forgetPerson();
  add('before');
  enter(1);
  // Without `join` an own plan wins and the earlier one stays under the bare key; with it both
  // become one and the bare key is removed.
  expect([alone.get(), joined.get()]).toEqual([['own'], ['own', 'before']]);
  // A second reading must not add 'before' again.
  expect(joined.get()).toEqual(['own', 'before']);
  forgetPerson();
  expect([alone.get(), joined.get()]).toEqual([['before'], []]);
});

test('a phone that keeps nothing holds the plan while the app is open', () => {
  const refuses = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  const plan = kept<string[]>('qz-full', []);
  plan.set(['sail']);
  expect(plan.get()).toEqual(['sail']);
  refuses.mockRestore();
});
