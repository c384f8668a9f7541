/*
 * Checks the order predicates of `states` against a clock frozen at 10:00 on 10 March 2026. Plain
 * objects with just the fields a predicate reads stand in for orders, and small builders make
 * stays and outings relative to that day. The cases sit on the edges: the minute an outing ends,
 * the morning guests leave, the day after.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Order, OrderStatus } from '../../market/types';
import { add, momentOf, townDay } from '../../shell/calendar/dates';
import { inPlaceOfState } from './order-words';
import * as states from './states';

const { canBeDone, countsOn, isHad, lastDay, mayReview, reviewWord } = states;

beforeAll(() => void vi.useFakeTimers({ now: momentOf('2026-03-10 10:00') }));
afterAll(() => void vi.useRealTimers());

test('each state lets guest and business do what fits it, and nothing else', () => {
  const { isAsked, unpaid, isToPay, isUnderWay, isBought, isOff, isOpen, isWithSeller } = states;
  const asked = Object.entries({
    isAsked,
    unpaid,
    isToPay,
    isUnderWay,
    isBought,
    isOff,
    isOpen,
    isWithSeller,
  });
  // Joins the names of the predicates that hold, in the order of `asked`, so the expected strings
  // below must keep that order.
  const says = (status: OrderStatus): string =>
    asked
      .filter(([, holds]) => holds({ status }))
      .map(([name]) => name)
      .join(' ');
  // The rows come from `ORDER_STATES`, so a status added there fails here until its line is
  // written.
  expect(Object.fromEntries(states.ORDER_STATES.map(status => [status, says(status)]))).toEqual({
    requested: 'isAsked isToPay isOpen',
    awaiting_payment: 'unpaid isToPay isOpen',
    failed: 'unpaid isToPay isOpen',
    paid: 'isUnderWay isBought isOpen isWithSeller',
    confirmed: 'isUnderWay isBought isOpen isWithSeller',
    on_the_way: 'isUnderWay isBought isOpen',
    completed: 'isBought',
    cancelled: 'isOff',
    refunded: 'isOff',
  });
});

/**
 * Counts from a written date, not from `townDay`: the table of `test.each` is built before
 * `beforeAll` has set the clock.
 */
const dayAt = (from: number): string => add('2026-03-10', from);
const stay = (from: number, nights: number) => ({ cat: 'stay', date_for: dayAt(from), qty: nights }) as const;
const outing = (day: number, time?: string, minutes?: number) => ({
  ...{ cat: 'experience', date_for: dayAt(day), qty: 2 },
  ...{ time, minutes },
});

// An outing without minutes counts as 120 long: at 10:00 only what began by 08:00 is over, so
// 08:30 is not.
test.each([
  ['a house whose guests leave tomorrow', stay(-2, 3), false],
  ['a house on their last morning', stay(-2, 2), false],
  ['a house the day after', stay(-3, 2), true],
  ['an outing that lasts until a minute from now', outing(0, '09:01', 60), false],
  ['an outing that has just ended', outing(0, '09:00', 60), true],
  ['an outing that does not say how long it takes', outing(0, '08:30'), false],
  ['an outing without an hour, on its day', outing(0), false],
  ['an outing without an hour, the day after', outing(-1), true],
  ['what still has to come', { ...outing(-1), delivers: true }, false],
  ['shopping without a day', { cat: 'shop' }, false],
])('whether %s is over', (_, order, over) => {
  expect(isHad({ status: 'confirmed', ...order } as Order)).toBe(over);
  expect(isHad({ status: 'cancelled', ...order } as Order)).toBe(false);
});

test('guests of a house count on each day until they leave, and their business says only then that they were there', () => {
  const order = { status: 'confirmed', ...stay(-1, 2) } as const;
  const last_day = lastDay(order);
  expect(last_day).toBe(townDay(1));
  // Booked from 9 March for two nights, it counts on the 9th, 10th and 11th; the day of leaving is
  // included.
  expect([-2, -1, 0, 1, 2].map(day => countsOn({ ...order, last_day }, townDay(day)))).toEqual([
    ...[false, true, true, true, false],
  ]);
  expect(canBeDone(order)).toBe(false);
  // One night from the 9th ends today. No hour is compared on a day of leaving, so it can be done
  // from that morning.
  expect(canBeDone({ ...order, ...stay(-1, 1) })).toBe(true);
  expect(canBeDone({ ...order, ...outing(0, '10:30') })).toBe(false);
});

test.each([
  ['accepted', 'Accepted'],
  ['cooking', 'Cooking'],
  [undefined, undefined],
] as const)('a confirmed order whose kitchen stands at %s is called %s', (stage, word) => {
  expect(inPlaceOfState({ status: 'confirmed', stage })).toBe(word);
});

test('whoever was let down can give stars, and nobody asks them how it was', () => {
  const off = { status: 'refunded', cat: 'experience', date_for: townDay(-1), let_down: true } as Order;
  const had = { ...off, status: 'completed', let_down: undefined } as Order;
  expect([off, had].map(one => [mayReview(one), reviewWord(one, 'How was it?')])).toEqual([
    [true, 'Review the business'],
    [true, 'How was it?'],
  ]);
});
