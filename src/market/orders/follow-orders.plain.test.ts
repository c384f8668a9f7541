/*
 * Keeps one order per state and asks moneyOf about their codes: a failed payment outweighs a paid
 * one, and an on_hold order leaves the answer open.
 */
import { expect, test } from 'vitest';
import { keepOrders } from '../../places/orders/my-orders';
import type { Order } from '../types';
import { moneyOf } from './follow-orders';

test.each([
  [['paid', 'completed'], 'paid'],
  [['paid', 'on_hold'], undefined],
  [['failed', 'paid'], 'failed'],
  [['cancelled', 'refunded'], 'over'],
])('the money for orders that are %s', (states, money) => {
  const orders = states.map((status, at) => ({ code: `QZ${at}`, status }) as Order);
  keepOrders(orders);
  expect(moneyOf(orders.map(({ code }) => code))).toBe(money);
});
