import { beforeEach, expect, test } from 'vitest';
import { V42 } from '../market/state';
import { DB } from '../places/catalogue/db';
import { MOST_PEOPLE } from '../places/limits';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { counted, partySaid, sayParty, visitDays } from '../places/visit';
import { forgetPerson, signedIn } from '../server/account/account';
import type { User } from '../server/types';
import { townDay } from '../shell/calendar/dates';
import { party } from './party';
import { k32Keep, planned } from './trip/trip';
import { changePlan, countIn, thePlan, v30PlanNew } from './trip-plan/plan';

beforeEach(() => {
  forgetPerson();
  localStorage.clear();
});

test('who comes is said once, and known to the search, to bookings and to every planner', () => {
  expect([V42.nSet, V42.n]).toEqual([false, 1]);
  v30PlanNew();
  countIn('kids', 1);
  const all = (): unknown[] => [V42.n, party().people, thePlan()!.kids, planned().kids];
  expect(all()).toEqual([3, 3, 1, 1]);
  // A search for fewer leaves the child with an adult.
  V42.n = 2;
  expect([all(), partySaid()]).toEqual([[2, 2, 1, 1], { adults: 1, kids: 1 }]);
  // A search for anybody lasts until somebody says it anew, on whatever screen.
  V42.nSet = false;
  sayParty({ adults: 1, kids: 1 });
  expect(V42.nSet).toBe(true);
  // The phone keeps it; what was said last counts also after signing in.
  signedIn({ token: 'token-of-the-guest', user: { id: 7 } as User });
  expect(all()).toEqual([2, 2, 1, 1]);
});

test.each<[string, (from: string, to: string) => void]>([
  ['visit', (arrive, leave) => k32Keep({ ...planned(), arrive, leave })],
  ['plan', (from, to) => void changePlan(plan => Object.assign(plan, { from, to }))],
  ['search', (a, b) => void Object.assign(V42, { a, b })],
])('the days said last, here of the %s, are those of every planner', (_, say) => {
  const [begun, next] = [
    { from: townDay(), to: townDay(3) },
    { from: townDay(9), to: townDay(12) },
  ];
  k32Keep({ ...planned(), arrive: townDay(-2), leave: townDay(3) });
  expect(visitDays()).toEqual(begun);
  Object.assign(V42, { a: townDay(5), b: townDay(6) });
  say(next.from, next.to);
  expect(visitDays()).toEqual(next);
  Object.assign(V42, { a: '', b: '' });
});

test('who has only booked a house is in town on its nights', () => {
  DB.items = [{ id: 'srv-1', cat: 'stay', name: 'Roof House' } as CatalogueItem];
  V30.cart = [{ id: 'srv-1', sid: 1, qty: 3, date: townDay(2), note: '' }];
  expect(visitDays()).toEqual({ from: townDay(2), to: townDay(5) });
  V30.cart = [];
});

test('nobody plans for more than can be booked, nor for children alone', () => {
  sayParty({ adults: 40, kids: 3 });
  const full = partySaid()!;
  expect(full).toEqual({ adults: MOST_PEOPLE, kids: 0 });
  expect(counted(full, 'kids', 1)).toEqual(full);
  expect(counted({ adults: 1, kids: 2 }, 'adults', -1)).toEqual({ adults: 1, kids: 2 });
});
