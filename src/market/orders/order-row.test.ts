/*
 * Checks what a Pay button says and what is added about money left for later, by giving payText
 * and restText the same partial order.
 */
import { expect, test } from 'vitest';
import type { Order } from '../types';
import { payText, restText } from './order-row';

const order = (more: object): Order =>
  ({ code: 'QZA', status: 'awaiting_payment', amount: 3000, ...more }) as Order;
const shares = (...paid: boolean[]) => ({ split: { shares: paid.map(paid => ({ share: 1500, paid })) } });

// The first share is the person's own: unpaid, it asks for its KES 1,500; paid, the button asks
// for the rest. A refunded order names no remainder.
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
    const [pay, left] = [payText, restText].map(text => String(text(order(more)) || ''));
    expect([pay, left].map(text => text!.replaceAll('\u00A0', ' '))).toEqual([says, rest]);
  },
);
