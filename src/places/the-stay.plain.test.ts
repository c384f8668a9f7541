/*
 * Checks which of two booked stays is picked for somebody who arrives, with and without a named
 * day.
 */
import { expect, test } from 'vitest';
import type { Order } from '../market/types';
import { townDay } from '../shell/calendar/dates';
import { keepOrders } from './orders/my-orders';
import { theStay } from './the-stay';

test('whoever has booked two visits comes to the house of the one for which they land', () => {
  const stay = (title: string, begins: number) =>
    ({ cat: 'stay', status: 'paid', qty: 3, date_for: townDay(begins), item: { id: 0, title } }) as Order;
  keepOrders([stay('Reed House', 90), stay('Fort House', 5)]);
  // Day 89 still finds the stay from day 90, as one day either side counts; day 40 is near
  // neither.
  const landing = (...days: number[]) => days.map(day => theStay(true, townDay(day))?.name);
  expect([theStay(true)?.name, ...landing(5, 90, 89, 40)]).toEqual([
    'Fort House',
    'Fort House',
    'Reed House',
    'Reed House',
    undefined,
  ]);
});
