import { afterAll, expect, test } from 'vitest';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import type { CatalogueItem } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { xOrigin } from './distance';

const house = (srvId: number): CatalogueItem =>
  ({ id: `srv-${srvId}`, srvId, name: 'House', cat: 'stay', x: srvId, y: 9 }) as unknown as CatalogueItem;

/** A paid stay of two nights. */
const stay = (id: number, date_for: string): Order =>
  ({ code: `QZ${id}`, status: 'paid', cat: 'stay', item: { id, title: 'House' }, qty: 2, date_for }) as Order;

const { items } = DB;
afterAll(() => {
  DB.items = items;
  keepOrders([]);
});

test('distances begin at the house that is booked for this day', () => {
  DB.items = [house(901), house(902)];
  keepOrders([stay(901, townDay(4)), stay(902, townDay(-1))]);
  expect(xOrigin()).toEqual([902, 9]);
});
