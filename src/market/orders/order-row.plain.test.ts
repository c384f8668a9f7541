/*
 * Checks the money texts of an order, the list row that carries them, and when a booking stops
 * being ahead. The cases spread their own fields over one base order, so each shows just what
 * changes the answer.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import type { Order } from '../types';
import { isAhead, orderRow, payText, restText } from './order-row';

const order = (more: object): Order =>
  ({ code: 'QZA', item: { title: 'Sail' }, status: 'awaiting_payment', amount: 3000, ...more }) as Order;
const shares = (...paid: boolean[]) => ({ split: { shares: paid.map(paid => ({ share: 1500, paid })) } });

test.each([
  [{}, 'Pay KES 3,000', ''],
  [{ left: 7000 }, 'Pay KES 3,000 deposit', 'KES 7,000 is left to pay, here or when you collect it'],
  [{ left: 7000, ship_to: {} }, 'Pay KES 3,000 deposit', 'KES 7,000 is left to pay before it is sent'],
  [{ left: 7000, status: 'refunded' }, 'Pay KES 3,000 deposit', ''],
  [shares(false, false), 'Pay my share · KES 1,500', ''],
  [{ ...shares(true, false), shared: 1500 }, 'Pay the rest: KES 1,500', ''],
])(
  'a button that asks for the money of %o says how much, with what is left for later',
  (more, says, rest) => {
    // restText gives false when nothing is left to pay, which becomes an empty string here so that
    // both texts compare as strings.
    const [pay, left] = [payText, restText].map(text => String(text(order(more)) || ''));
    expect([pay, left].map(text => text!.replaceAll('\u00A0', ' '))).toEqual([says, rest]);
  },
);

test('whose deposit is paid reads in the list what is left, too', () => {
  const row = orderRow(order({ status: 'paid', left: 7000 }), { open: html``, lines: [], tools: '' });
  expect(row.toString().replaceAll('\u00A0', ' ')).toContain('KES 7,000 is left to pay');
});

test('what the guest has had today is not ahead any more', () => {
  // With 0 minutes the booking ends as it starts: 00:00 today is over at whatever hour the test
  // runs, and 24:00 is still to come.
  const today = (time: string): Order =>
    order({ status: 'confirmed', date_for: townDay(), time, minutes: 0, item: { id: 1, title: 'Sail' } });
  expect(['00:00', '24:00'].map(time => isAhead(today(time)))).toEqual([false, true]);
});
