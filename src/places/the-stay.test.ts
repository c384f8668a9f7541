/*
 * Checks which house wins, the chosen or the booked one, as a booking moves from ahead to today.
 */
import { expect, test } from 'vitest';
import type { Order } from '../market/types';
import { townDay } from '../shell/calendar/dates';
import { DB } from './catalogue/db';
import { keepOrders } from './orders/my-orders';
import { backTo, sleepAt } from './the-stay';
import type { CatalogueItem } from './types';

test('whoever has chosen a house on the map is led to the one that they have booked once that begins', () => {
  DB.items = [{ id: 'fort', srvId: 7, cat: 'stay', name: 'Fort House', x: 3, y: 4 } as CatalogueItem];
  const begins = (days: number): void =>
    keepOrders([
      {
        ...{ code: 'QZ1', cat: 'stay', status: 'paid', qty: 3 },
        ...{ date_for: townDay(days), item: { id: 7, title: 'Fort House' } },
      } as Order,
    ]);
  begins(2);
  // The booking is still two days off, so its code is not noted as overruled and it can take over
  // later.
  sleepAt({ x: 1, y: 2, n: 'Reed House' });
  expect(backTo()?.n).toBe('Reed House');
  begins(0);
  expect(backTo()?.n).toBe('Fort House');
  // There they may have been given another one.
  sleepAt({ x: 1, y: 2, n: 'Reed House' });
  // Chosen while QZ1 is running, the house now overrules that order.
  expect(backTo()?.n).toBe('Reed House');
});
