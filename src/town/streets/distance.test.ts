/*
 * Checks where distances are counted from when somebody has booked or chosen a house. Orders and a
 * choice by hand go in, and `xOrigin` shows which one won.
 */
import { afterAll, expect, test } from 'vitest';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import { backTo, sleepAt } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { home } from '../walking/staying';
import { sleepsAt, xOrigin } from './distance';

/**
 * The id is also the x, so the expected point tells which house was taken.
 */
const house = (srvId: number): CatalogueItem =>
  ({ id: `srv-${srvId}`, srvId, name: 'House', cat: 'stay', x: srvId, y: 9 }) as unknown as CatalogueItem;

/** A paid stay of two nights. */
const stay = (id: number, date_for: string): Order =>
  ({ code: `QZ${id}`, status: 'paid', cat: 'stay', item: { id, title: 'House' }, qty: 2, date_for }) as Order;

// Connects the origin to the real stay logic; otherwise the provider would answer undefined.
sleepsAt.give(backTo);

const { items } = DB;
afterAll(() => {
  DB.items = items;
  keepOrders([]);
  home.remove();
});

test('distances begin at the house that is booked for this day', () => {
  DB.items = [house(901), house(902)];
  // House 901 begins in four days. 902 began yesterday for two nights, so it covers tonight.
  keepOrders([stay(901, townDay(4)), stay(902, townDay(-1))]);
  expect(xOrigin()).toEqual([902, 9]);
});

test('a house that was chosen by hand goes before what was booked by then, and not before what is booked later', () => {
  DB.items = [house(901), house(902)];
  keepOrders([stay(901, townDay())]);
  sleepAt({ x: 5, y: 5, n: 'Palm House' });
  expect(xOrigin()).toEqual([5, 5]);
  // 901 was booked when the choice was made and stays beaten; 902 is new since then and wins.
  keepOrders([stay(901, townDay()), stay(902, townDay())]);
  expect(xOrigin()).toEqual([902, 9]);
});
