import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { isBought, isOff, unpaid } from '../../places/orders/states';
import { paymentEnd } from '../../server/requests/payment-end';
import { dotted, type Html, html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { moneyOf } from '../orders/follow-orders';
import { readTry, settled } from './try';

/** How a payment has ended for its orders; no money when there is no word yet. */
export interface Ended {
  money?: ReturnType<typeof moneyOf> | 'part';
  message?: string;
}

const followed = new Map<string, Promise<Ended>>();

/**
 * Follows a payment of these orders to its end; one by card may have paid only the first of them. Who asks for the same
 * payment again joins in.
 */
export function follow(code: string, orders: string[], card = false): Promise<Ended> {
  const known = followed.get(code);
  if (known) return known;
  const end = endOf(code, orders, card).finally(() => followed.delete(code));
  followed.set(code, end);
  return end;
}

async function endOf(code: string, orders: string[], card: boolean): Promise<Ended> {
  const state = await paymentEnd(code);
  // Other money may have paid them, and an order that nobody wants any more has not failed.
  await lookAtOrders();
  // Until its end can be told, a reload takes it up again.
  if (state) settled(code);
  const paid = card && ordersWith(orders).some(unpaid) ? 'part' : 'paid';
  return { money: state?.status === 'paid' ? paid : moneyOf(orders), message: state?.message };
}

/** How many of these orders are paid: "1 of 3 paid". */
export function paidSoFar(codes: string[]): Html {
  const off = ordersWith(codes).filter(isOff).length;
  return html`${ordersWith(codes).filter(isBought).length} of ${codes.length - off} paid`;
}

/** Whether somebody still has to answer the payment that was started last. */
export function underWay(): boolean {
  const { payment } = readTry();
  return Boolean(payment?.answer) && moneyOf(payment!.codes) === undefined;
}

/** Says how a payment has ended, to somebody who is looking at something else. */
export function tellEnd({ money }: Ended, card = false, codes: string[] = []): void {
  if (money === 'part') toast(dotted(paidSoFar(codes), html`The others wait under My trips`), 4000);
  if (money === 'paid') toast(html`✅ Paid — the businesses know of it`, 4000);
  if (money !== 'failed') return;
  if (card) toast(html`The card payment did not go through — try again from My Zandrel`, 4000);
  else toast(html`M-Pesa did not go through — try again from My bookings`, 4000);
}

/** Follows a payment of several orders and says how it ended. */
export const v30Poll = async (code: string, orders: string[]): Promise<void> =>
  tellEnd(await follow(code, orders));
