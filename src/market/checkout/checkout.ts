import { V30 } from '../../places/card/v30';
import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { SV } from '../../server/state';
import { fieldError } from '../../shell/form';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { money0 } from '../../shell/text';
import { xOffline } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { isShop, type Shown, saveCart } from '../cart/cart';
import { forgetQuote, quotedFee, v337Drop } from '../delivery/delivery';
import { type Outcome, type PaymentRequest, pay } from '../paying/pay';
import { PROBLEM } from '../paying/problems';
import { readTry } from '../paying/try';
import { isMpesa, NO_MPESA } from '../phone';
import { V42 } from '../state';
import type { Done, Order, Payment } from '../types';
import { followDone, keepDone } from './checkout-done';
import { v42Ck } from './checkout-view';
import { linesToOrder, orderOf, tickedSum } from './line-order';

/** From the ticked lines of the cart to orders and one payment for all of them. */

const { ck } = V42;

export function v42Checkout(): void {
  Object.assign(ck, { step: 0, multi: false, done: null, trouble: null });
  v42Ck();
}

export const ckSignIn = (): void => void needAccount(call('v42Ck'));

/** The primary button: on to the next step, or order and pay. */
export async function v42CkNext(): Promise<void> {
  if (ck.busy) return;
  const form = $<HTMLFormElement>('ckForm');
  if (form?.elements.namedItem('phone') && !isMpesa(ck.phone)) return fieldError(form, 'phone', NO_MPESA);
  if (ck.step === 2) return order();
  ck.step = ck.step === 0 ? 1 : 2;
  v42Ck();
}

async function order(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v42Ck'))) return;
  Object.assign(ck, { busy: true, trouble: null });
  v42Ck();
  const lines = linesToOrder();
  const out = await pay({
    items: lines.map(shown => ({ line: shown.line.key!, name: shown.item.name, body: orderOf(shown) })),
    total: tickedSum(),
    ways: payable => waysToPay(payable, lines),
  }).finally(() => {
    ck.busy = false;
  });
  if (out) finish(out, lines);
  else ck.trouble = html`Another page of the app is paying right now. Try again in a moment.`;
  v42Ck();
}

const isShopping = (lines: Shown[]) => {
  const ids = lines.filter(isShop).map(({ line }) => line.sid);
  return ({ item }: Order): boolean => ids.includes(item.id);
};

/** One payment takes all. A card takes a single order, and a delivery is paid with its goods by M-Pesa. */
function waysToPay(payable: Order[], lines: Shown[]): PaymentRequest[] {
  const codes = payable.map(({ code }) => code);
  const deliver = payable.filter(isShopping(lines)).map(({ code }) => code);
  const { phone } = ck;
  const drop = v337Drop();
  if (drop && deliver.length && quotedFee() !== null)
    return [{ path: 'shop/pay', body: { codes, deliver, phone, drop } }];
  const mpesa = { path: 'cart/pay', body: { codes, phone } };
  const card = ck.pay === 'card' && SV.cfg?.card === true && codes.length === 1;
  return card ? [{ path: `orders/${codes[0]}/card`, body: {} }, mpesa] : [mpesa];
}

/** Lines that were ordered and need nothing more leave the cart. */
export function leaveCart(keys: string[]): void {
  V30.cart = V30.cart.filter(({ key }) => !key || !keys.includes(key));
  saveCart();
}

const REFUSED = (bad: Outcome['refused']) =>
  bad.map(([name, reason]) => html`<p><b class="no-sw">${name}</b> ${reason}</p>`);

function finish(out: Outcome, lines: Shown[]): void {
  leaveCart(out.lines);
  if (out.problem === 'other total') {
    // What could not be had is left out of the new sum, and stays in the cart.
    const ordered = readTry().orders.map(({ line }) => line);
    for (const { line } of lines) line.tick = ordered.includes(line.key!);
    saveCart();
    ck.trouble = html`${REFUSED(out.refused)}<p>The total is now <b>${money0(tickedSum())}</b>. Nothing has been paid yet.</p>`;
  } else if (out.problem) ck.trouble = html`${PROBLEM[out.problem]}`;
  else {
    ck.done = doneWith(out, lines);
    keepDone(ck.done);
    forgetQuote();
    V42.trips.L = null;
    drawNav();
    if (out.payment?.redirect_url) openExt(out.payment.redirect_url);
    if (ck.done.money === 'waiting') void followDone(ck.done);
  }
}

function doneWith({ payable, placed, refused, payment }: Outcome, lines: Shown[]): Done {
  const shopping = payable.filter(isShopping(lines));
  const left = payment ? payable : [];
  const nothingDue = !payable.length && placed.some(({ status }) => status !== 'requested');
  return {
    test: payment?.mode === 'mock',
    money: payment ? (payment.mode === 'mock' ? 'paid' : 'waiting') : nothingDue ? 'paid' : undefined,
    payment: payment?.code,
    card: payment?.redirect_url,
    shop: shopping.length > 0,
    things: [...left, ...placed].map(({ item: { title }, date_for, amount, status }) => ({
      title,
      day: date_for,
      amount,
      asked: status === 'requested',
    })),
    total: payment?.total,
    codes: [...left, ...placed].map(({ code }) => code),
    payable: payable.length,
    bad: refused,
    msg: payment ? messageOf(payment) : nothingDue ? 'Nothing has to be paid for it now.' : undefined,
    delivery: payment?.delivery,
    deliver: shopping.length,
    pick:
      payment && !payment.delivery ? shopping.map(order => [shopOf(order, lines), order.code]) : undefined,
  };
}

const messageOf = ({ mode, message }: Payment): string => (mode === 'mock' ? 'Paid (test mode)' : message);

function shopOf({ item: { id }, provider }: Order, lines: Shown[]): string {
  const area = lines.find(({ line }) => line.sid === id)?.item.area;
  return [provider?.name || 'The shop', area].filter(Boolean).join(', ');
}
