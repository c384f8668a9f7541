/*
 * Tests that the people and the days of a visit, said in one place, hold for the search, the
 * bookings and the planners. The code under test shares its state through objects such as `V42`,
 * `V30` and `DB` and through localStorage. Before each test the person is forgotten and the
 * storage emptied; other state is assigned by the tests that need it. The last group takes one
 * family through four planners into the cart, and compares the cost and the note of each line with
 * fixed values and with the plan's own price.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import * as marketOperations from '../market/operations';
import { V42 } from '../market/state';
import { DB } from '../places/catalogue/db';
import { MOST_PEOPLE } from '../places/limits';
import { noteOf } from '../places/orders/booking-note';
import { costFor, costOf } from '../places/prices/day-prices';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { counted, kidsAmong, partySaid, sayParty, sayPeople, visitDays } from '../places/visit';
import { forgetPerson, signedIn } from '../server/account/account';
import type { User } from '../server/types';
import { townDay } from '../shell/calendar/dates';
import { addOperations } from '../shell/operations-table';
import { isBooked } from './booked';
import { datesLines } from './dates/lines';
import type { PlannedDays } from './dates/types';
import { intoCart, type Planned } from './into-cart';
import { pickedLines } from './my-days/picked-lines';
import type { DayPick } from './my-days/types';
import { party } from './party';
import { planLines, sayKind } from './tab/lines';
import type { DayPlan } from './tab/types';
import { k32Keep, planned } from './trip/trip';
import { partyOf, v30PlanItems } from './trip-plan/lines';
import { changePlan, countIn, thePlan, v30PlanNew, v30PlanSave } from './trip-plan/plan';
import { asSeen, isChangedHere, takeIn, takeOver, toSend } from './trip-plan/together';

beforeEach(() => {
  forgetPerson();
  localStorage.clear();
});

test('who comes is said once, and known to the search, to bookings and to every planner', () => {
  expect([V42.nSet, V42.n]).toEqual([false, 1]);
  v30PlanNew();
  countIn('kids', 1);
  // A function, so that it reads the state anew after each change: the people of the search and of
  // the party, then the children of the trip plan and of the visit.
  const all = (): unknown[] => [V42.n, party().people, thePlan()!.kids, planned().kids];
  // Three people with one child among them, so the plan counts two adults beside the child.
  expect(all()).toEqual([3, 3, 1, 1]);
  // Of fewer the adults stay, and a couple are two of them.
  V42.n = 2;
  // From three people down to two, it is the child who goes: 2 adults and 1 child become 2 adults
  // and none.
  expect([all(), partySaid()]).toEqual([[2, 2, 0, 0], { adults: 2, kids: 0 }]);
  sayParty({ adults: 1, kids: 1 });
  sayKind('couple');
  expect(partySaid()).toEqual({ adults: 2, kids: 0 });
  // A search for anybody lasts until somebody says it anew, on whatever screen.
  V42.nSet = false;
  sayParty({ adults: 1, kids: 1 });
  expect(V42.nSet).toBe(true);
  // The phone keeps it; what was said last counts also after signing in.
  signedIn({ token: 'token-of-the-guest', user: { id: 7 } as User });
  // The 1 adult and 1 child said just before signing in are still there: 2 people, 1 of them a
  // child.
  expect(all()).toEqual([2, 2, 1, 1]);
});

test('of four people two turn out to be children: the phones with one plan tell each other', () => {
  sayPeople(4);
  const own = v30PlanNew();
  // The plan in the form in which another phone gets it, after `toSend` and `asSeen`.
  const sent = asSeen(toSend(own))!;

  // Emptying the storage lets one test play both phones in turn; from here on it is the second
  // one.
  localStorage.clear();
  takeIn(sent, 'token');
  // `undefined` is not the same as 0: four people are known, but nobody has said yet how many of
  // them are children.
  expect([partySaid(), kidsAmong(4)]).toEqual([{ adults: 4, kids: 0 }, undefined]);
  // As the first booking there says it.
  sayParty({ adults: 2, kids: 2 });
  expect(isChangedHere(thePlan()!)).toBe(true);
  const back = asSeen(toSend(thePlan()!))!;

  localStorage.clear();
  sayPeople(4);
  // The first phone again, with its own plan and with what it had sent noted as `seen`, before the
  // changed plan comes back.
  v30PlanSave({ ...own, seen: sent });
  takeOver(back);
  expect([partySaid(), kidsAmong(4), thePlan()]).toMatchObject([{ adults: 2 }, 2, { adults: 2, kids: 2 }]);
});

// Each row says the days in another place: the visit, the trip plan, or the fields of the search.
test.each<[string, (from: string, to: string) => void]>([
  ['visit', (arrive, leave) => k32Keep({ ...planned(), arrive, leave })],
  ['plan', (from, to) => void changePlan(plan => Object.assign(plan, { from, to }))],
  ['search', (a, b) => void Object.assign(V42, { a, b })],
])('the days said last, here of the %s, are those of every planner', (_, say) => {
  const [begun, next] = [
    { from: townDay(), to: townDay(3) },
    { from: townDay(9), to: townDay(12) },
  ];
  // The arrival lies two days back, but the visit is expected to begin today, so days that are
  // over do not count.
  k32Keep({ ...planned(), arrive: townDay(-2), leave: townDay(3) });
  expect(visitDays()).toEqual(begun);
  // Days 5 to 6 stand in the search before the row speaks, so 9 to 12 must win over them in all
  // three cases.
  Object.assign(V42, { a: townDay(5), b: townDay(6) });
  say(next.from, next.to);
  expect(visitDays()).toEqual(next);
  // `V42` outlives the test, so its days are emptied for those that follow.
  Object.assign(V42, { a: '', b: '' });
});

test('who has only booked a house is in town on its nights', () => {
  DB.items = [{ id: 'srv-1', cat: 'stay', name: 'Roof House' } as CatalogueItem];
  V30.cart = [{ id: 'srv-1', sid: 1, qty: 3, date: townDay(2), note: '' }];
  // Three nights from day 2 end on day 5, the day of leaving: 2 + 3.
  expect(visitDays()).toEqual({ from: townDay(2), to: townDay(5) });
  V30.cart = [];
});

test('nobody plans for more than can be booked, nor for children alone', () => {
  sayParty({ adults: 40, kids: 3 });
  const full = partySaid()!;
  // Forty adults are cut to the limit, which leaves no place for the 3 children.
  expect(full).toEqual({ adults: MOST_PEOPLE, kids: 0 });
  expect(counted(full, 'kids', 1)).toEqual(full);
  // The last adult cannot be taken away while two children remain.
  expect(counted({ adults: 1, kids: 2 }, 'adults', -1)).toEqual({ adults: 1, kids: 2 });
});

describe('of a family only the adults pay for a sail, and everybody else for all else', () => {
  const day = townDay(3);
  const thing = (id: string, srvId: number, more: object): CatalogueItem =>
    ({
      id,
      srvId,
      name: id,
      desc: '',
      cat: 'experience',
      unit: 'person',
      price: 1000,
      ...more,
    }) as CatalogueItem;
  // Only the two things with this boat are expected to leave the children out of the number that
  // pays or is noted as people.
  const boat = { kids_jackets: 4 };
  beforeEach(() => {
    addOperations(marketOperations);
    DB.items = [
      thing('sail', 1, { boat }),
      thing('own boat', 2, { boat, unit: 'boat' }),
      thing('course', 3, {}),
      thing('table', 4, { cat: 'food', unit: '' }),
      thing('dorm', 5, { cat: 'stay' }),
    ];
    V30.cart = [];
    sayParty({ adults: 2, kids: 2 });
  });

  // A function, because the table of `test.each` is built before `beforeEach` has filled
  // `DB.items`.
  const all = (): string[] => DB.items.map(({ id }) => id);
  const slot = (id: string) => ({ t: '08:00', l: '', e: { it: DB.items.find(one => one.id === id)! } });
  test.each<[string, () => Planned[]]>([
    ['My days', () => pickedLines(all().map(ref => ({ k: ref, kind: 'it', ref, d: day }) as DayPick))],
    [
      'the planner of chosen days',
      () => {
        const days = [{ date: day, picked: [], slots: all().map(slot) }];
        return datesLines({ days } as unknown as PlannedDays, { mode: 'days' } as never);
      },
    ],
    [
      'the planner of one day',
      () =>
        planLines({ date: day, steps: all().map(id => ({ id, t: '08:00', what: 'activity' })) } as DayPlan),
    ],
    [
      'the trip planner',
      () => {
        const plan = v30PlanNew();
        const days = all().map(id => ({ date: day, slots: { morning: { id } }, ev: [] }));
        const lines = v30PlanItems({ ...plan, from: day, days });
        // These lines hold the listing as `it` and no party, so they are brought into the shape
        // that `intoCart` takes.
        return lines.map(line => ({ item: line.it, party: partyOf(plan, line) }));
      },
    ],
  ])('%s', async (_, planned) => {
    const lines = planned();
    await intoCart(lines);
    // Note and time are blanked, so that the same text can be expected from each planner.
    const bought = V30.cart.map(line => [
      line.id,
      costOf(line, DB.items.find(({ id }) => id === line.id)!),
      noteOf({ ...line, note: '', time: undefined }),
    ]);
    // With 2 adults, 2 children and a price of 1000, the sail costs 2 × 1000, the whole boat 1000
    // once, and the other three 4 × 1000.
    expect(bought).toEqual([
      ['sail', 2000, '2 people · 2 children under 12'],
      ['own boat', 1000, '2 people · 2 children under 12'],
      ['course', 4000, '4 people'],
      ['table', 4000, '4 people'],
      ['dorm', 4000, expect.stringContaining('4 people')],
    ]);
    // The plan has said the same.
    expect(lines.map(({ item, party }) => costFor(item, party))).toEqual(bought.map(([, cost]) => cost));
  });

  // The columns are the `qty` and children in the cart, then the adults and children said
  // afterwards. In the first row a sail for 2 and 2 children meets a party of 4 adults; the line
  // must keep its 2 and 2.
  test.each([
    [2, 2, 4, 0],
    [4, 0, 2, 2],
  ])(
    'a sail that lies there for %i and %i children is for nobody else',
    async (qty, kids, adults, others) => {
      const there = { id: 'sail', sid: 1, date: day, note: '', qty, people: qty, kids };
      V30.cart = [there];
      sayParty({ adults, kids: others });
      await intoCart(pickedLines([{ k: 'sail', kind: 'it', ref: 'sail', d: day } as DayPick]));
      expect(V30.cart).toMatchObject([{ qty, people: qty }]);
      expect(V30.cart[0]!.kids ?? 0).toBe(kids);
    },
  );

  test('a friend who has paid for the adults has paid for the family', () => {
    v30PlanNew();
    // The keys join `srvId` and day: 1 is the sail, 3 the course. A `qty` of 2 covers the sail,
    // which counts adults only, but not the course, which needs 4.
    const booked = { [`1@${day}`]: { by: 'Ali', qty: 2 }, [`3@${day}`]: { by: 'Ali', qty: 2 } };
    changePlan(plan => Object.assign(plan, { token: 'shared', booked }));
    expect(DB.items.map(item => isBooked(item, day))).toEqual([true, false, false, false, false]);
  });
});
