import { itemBySrv } from '../../places/catalogue/find';
import { canBeCalled } from '../../places/orders/somebody-else';
import { isAsked } from '../../places/orders/states';
import { friendsPaid } from '../../places/sharing/friends-paid';
import { isAbroad, isMpesa, ownNumber } from '../../server/account/mpesa-number';
import { needAccount, needName } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { SV } from '../../server/state';
import { closeOverlay, overlayOpen } from '../../shell/back/overlays';
import { townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { S } from '../../shell/state';
import { joined } from '../../shell/text/text';
import { toast, xOffline } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { learnOptions } from '../cart/card-quantity';
import { cartPrices, cartTimes, isShop, leftOut, redrawCart, type Shown, sameHour } from '../cart/cart';
import { isThere } from '../cart/paid-now';
import { isPaidByFriend } from '../cart/shared-cart';
import {
  atChosenHouse,
  chosenPlace,
  forgetQuote,
  placeKey,
  placeServed,
  quoteAnew,
  quotedFee,
  settleHow,
  settlePlace,
  v337Drop,
} from '../delivery/delivery';
import { handedOverFrom } from '../delivery/rounds';
import type { Drop } from '../delivery/types';
import { settleTime } from '../food/cart-box';
import { kitchensDue, v346IsKitchen, v346Kitchens } from '../food/kitchens';
import { besideMoney, giftUsed, keptGift, leftOn } from '../gifts/gift-code';
import { amountIn } from '../orders/cancelling';
import { mayShare } from '../orders/order-row';
import { type Outcome, pay } from '../paying/pay';
import { BUSY, PROBLEM, refusedFor } from '../paying/problems';
import { readTry } from '../paying/try';
import { PAY_WAYS, type PayBy, type PaymentRequest, withoutNumber, wrongNumber } from '../paying/ways';
import { readTermsAnew } from '../read-anew';
import { typedPhone, V42 } from '../state';
import type { Order } from '../types';
import { orderedWith, pointsTicked, showGift, showPoints } from './checkout-changes';
import { doneTitle, followDone, keepDone } from './checkout-done';
import { due, payBy, single, toPayNow } from './checkout-foot';
import { ckDraw, ckWho, v42Ck } from './checkout-view';
import { itemOf, linesToOrder, type Ordered, orderOf, tickedSum } from './line-order';
import type { Done } from './types';

/** From the ticked lines of the cart to orders and one payment for all of them. */

const { ck } = V42;

/** Begins a checkout, at its first step or, when everything is chosen, where it is paid. */
export function v42Checkout(step: 0 | 2 = 0): void {
  // A thing that the search or a reel shows may lead here: they would cover it.
  for (const over of ['v30R', 'xsrch'] as const) if (overlayOpen(over)) closeOverlay(over);
  settlePlace();
  settleTime(atChosenHouse());
  // Who paid the last time is not asked for ever.
  if (ck.done) ck.phone = '';
  if (isAbroad(`+${SV.user?.phone ?? ''}`) && !ownNumber()) ck.pay = withoutNumber() ?? ck.pay;
  Object.assign(ck, {
    step,
    multi: false,
    voucher: (leftOn(ck.voucher) && ck.voucher) || orderedWith('voucher') || keptGift.get(),
    points: pointsTicked(),
    done: null,
    trouble: null,
  });
  v42Ck();
  void cartPrices();
  void cartTimes();
  void learnOptions();
  void showGift();
  void showPoints();
  void friendsPaid();
  if (kitchensDue()) void v346Kitchens().then(kitchensKnown);
}

/** What was taken for a booking may be a meal, which needs an address and a time. */
function kitchensKnown(): void {
  settleTime(atChosenHouse());
  redrawCart();
}

/** Who is new here says their name at once: the form asks next who comes. */
export function ckSignIn(): void {
  if (!needAccount(call('ckSignIn'))) return;
  v42Ck();
  void showPoints();
  needName(call('v42Ck'));
}

/** The primary button: on to the next step, or order and pay. Or friends pay, each a part. */
export async function v42CkNext(friends = false): Promise<void> {
  if (ck.busy) return;
  const form = $<HTMLFormElement>('ckForm');
  // What was typed just now may not have been noted yet, and money depends on it.
  for (const name of ['note', 'voucher'] as const)
    if (form?.elements.namedItem(name)) ck[name] = typed(form, name);
  if (ck.step && (!needAccount(call('v42Ck')) || !needName(call('v42CkNext', friends)))) return;
  ckWho();
  const by = single() ? payBy() : withoutNumber(due());
  const wrong = form?.elements.namedItem('phone') && wrongNumber(ck.phone, by);
  if (form && wrong) return fieldError(form, 'phone', wrong);
  if (form?.elements.namedItem('who') && !canBeCalled(form)) return;
  if (ck.step === 2) return order(friends);
  ck.step = ck.step === 0 ? 1 : 2;
  if (ck.step === 1) settleHow();
  if (ck.step === 2 && !isMpesa(ck.phone)) ck.pay = withoutNumber(due()) ?? ck.pay;
  v42Ck();
}

async function order(friends: boolean): Promise<void> {
  if (!SV.on) return void xOffline();
  Object.assign(ck, { busy: true, trouble: null });
  v42Ck();
  if (await isPaidByFriend()) {
    ck.busy = false;
    return ckDraw();
  }
  const lines = linesToOrder();
  const by = payBy();
  const wanted = orderOf();
  const out = await pay({
    without: leftOut(),
    items: lines.map(shown => itemOf(shown, wanted)),
    total: tickedSum(),
    friends,
    ways: payable => waysToPay(payable, lines, by),
  }).finally(() => {
    ck.busy = false;
  });
  if (out?.problem === 'other total') await Promise.all([quoteAnew(), lookAnew(lines)]);
  const toSplit = friends && !out?.problem && out?.placed.find(mayShare);
  if (toSplit) return askFriends(toSplit);
  if (out) finish(out, lines);
  else ck.trouble = () => label(BUSY);
  ckDraw();
  // Whoever has typed their number is further down than what it says.
  $('ckTrouble')?.scrollIntoView({ block: 'center' });
  // Who does something else by now is told, and not led back.
  if (!isHere()) toast(ck.trouble?.() ?? doneTitle(ck.done!), 5000);
}

/** It is booked and waits for its money, of which friends pay a part. */
function askFriends(order: Order): void {
  forgetTold();
  usedFor([order]);
  ck.phone = '';
  drawNav();
  if (isHere()) void run([call('v42Trips', 0), call('v3Split', order)]);
  else toast(html`${order.item.title}: ${label('Waiting for payment')}`, 4000);
}

/** What the lines cost and give has changed since they were read. */
export async function lookAnew(lines: readonly Shown[]): Promise<void> {
  await readTermsAnew(lines.map(({ item }) => item));
  await cartTimes();
}

const isHere = (): boolean => S.tab === 'k42c';

const isShopping = (lines: Shown[]) => {
  const ids = lines.filter(isShop).map(({ line }) => line.sid);
  // Food for a trip goes along on the boat.
  return ({ item, trip }: Order): boolean => ids.includes(item.id) && !trip;
};

/** Where it goes; what is booked with the same tap has its code by now. */
function dropNow(lines: Shown[]): Drop | undefined {
  const drop = v337Drop();
  const place = chosenPlace();
  const line = lines.find(shown => placeKey(shown) === place?.key)?.line;
  const ordered = readTry().orders.find(one => line && one.line === line.key)?.order;
  return drop && ordered ? { ...drop, trip: ordered.code } : drop;
}

/** One payment takes all, a delivery with its goods. */
function waysToPay(payable: Order[], lines: Shown[], by: PayBy): PaymentRequest[] {
  const deliver = payable.filter(isShopping(lines.filter(isThere))).map(({ code }) => code);
  const drop = dropNow(lines);
  const fee = quotedFee();
  const brought = drop && deliver.length && fee !== null ? { deliver, drop, fee } : undefined;
  return PAY_WAYS[by].askForCart({ orders: payable, phone: ck.phone, brought });
}

/** What a try has settled although it has not come to its end. */
const soFar = ({ refused, placed, payable }: Outcome): Html =>
  html`${payable.map(order => besideMoney(order) && html`<p>${besideMoney(order)}</p>`)}${refused.map(([name, reason]) => html`<p><b>${name}</b> ${reason}</p>`)}${placed.map(
    order =>
      isAsked(order)
        ? html`<p>${html`<b>${order.item.title}</b>`} has been sent: you pay when the business says yes.</p>`
        : besideMoney(order) &&
          html`<p>${
            order.gifted
              ? html`${html`<b>${order.item.title}</b>`} is booked: the gift has paid for it.`
              : html`${html`<b>${order.item.title}</b>`} is booked: your points have paid for it.`
          }</p>`,
  )}`;

/** It was meant for these businesses, and for no other. */
function forgetTold(): void {
  ck.note = '';
  ck.comes = undefined;
  typedPhone.remove();
  placeServed();
}

/** A gift or points that have served one thing are not asked of the next. Says whether there was a gift. */
function usedFor(orders: Order[]): boolean {
  if (orders.some(({ points }) => points)) ck.points = 0;
  const byGift = orders.some(({ gifted }) => gifted);
  if (byGift) {
    void giftUsed(ck.voucher);
    ck.voucher = '';
  }
  return byGift;
}

function finish(out: Outcome, lines: Ordered[]): void {
  const noGift = ck.voucher && refusedFor('code', out);
  const byGift = usedFor([...out.placed, ...(out.payment ? out.payable : [])]);
  if (noGift || !out.problem) keptGift.remove();
  if (noGift) ck.trouble = () => html`${noGift}`;
  else if (out.problem === 'other total') {
    const rest = (): Html => html`<b id="ckRest">${toPayNow()}</b>`;
    ck.trouble = () =>
      html`${soFar(out)}<p>${out.said ?? (byGift ? html`Left to pay: ${rest()}` : html`The total is now ${rest()}. Nothing has been paid yet.`)}</p>`;
  } else if (out.problem) {
    const why = label(PROBLEM[out.problem]);
    ck.trouble = () => html`${soFar(out)}<p>${why}</p>`;
  } else {
    ck.done = doneWith(out, lines);
    if (ck.done.codes.length) forgetTold();
    if (ck.voucher) keptGift.set(ck.voucher);
    keepDone(ck.done);
    forgetQuote();
    drawNav();
    if (out.payment?.redirect_url && isHere()) openExt(out.payment.redirect_url);
    if (ck.done.money === 'waiting') void followDone(ck.done);
  }
}

/** What the last screen says of a try that came to its end. */
export function doneWith({ payable, placed, refused, payment }: Outcome, lines: Ordered[]): Done {
  const shopping = payable.filter(isShopping(lines.filter(isThere)));
  const left = payment ? payable : [];
  const nothingDue = !payable.length && placed.some(order => !isAsked(order));
  return {
    test: payment?.mode === 'mock',
    money: payment ? (payment.mode === 'mock' ? 'paid' : 'waiting') : nothingDue ? 'paid' : undefined,
    payment: payment?.code,
    card: payment?.redirect_url,
    shop: payable.some(isShopping(lines)),
    things: [...left, ...placed].map(order => ({
      title: order.item.title,
      note: joined(noteOf(order, lines), besideMoney(order)),
      day: v346IsKitchen(itemBySrv(order.item.id)) ? null : order.date_for,
      amount: order.amount,
      asked: isAsked(order),
    })),
    total: payment?.redirect_url ? left.reduce((sum, { amount }) => sum + amount, 0) : payment?.total,
    codes: [...left, ...placed].map(({ code }) => code),
    payable: payable.length,
    asked: placed.filter(isAsked),
    share:
      left.length === 1 && !payment?.delivery
        ? left.find(order => order.date_for && mayShare(order))
        : undefined,
    bad: refused,
    msg: payment?.message,
    delivery: payment?.delivery,
    meals: left.filter(({ item }) => v346IsKitchen(itemBySrv(item.id))).map(({ code }) => code),
    deliver: shopping.length,
    pick:
      payment && !payment.delivery
        ? shopping.map(order => [shopOf(order, lines), order.code, opensOf(order)])
        : undefined,
  };
}

/** What left the cart on an earlier screen is told as it was booked. */
function noteOf(order: Order, lines: Ordered[]): string {
  const own = lines.filter(({ line }) => line.sid === order.item.id);
  const shown =
    own.find(({ line }) => line.key === order.line) ??
    own.find(({ line }) => line.date === order.date_for && sameHour(line, order)) ??
    own[0];
  return shown?.told ?? joined(order.time, amountIn(order));
}

/** When a shop that is closed now hands it over. */
function opensOf({ item: { id } }: Order): string | undefined {
  const item = itemBySrv(id);
  const opens = item ? handedOverFrom([item]) : 0;
  return opens > now() ? townTime(opens) : undefined;
}

function shopOf({ item: { id }, provider }: Order, lines: Shown[]): string {
  const area = lines.find(({ line }) => line.sid === id)?.item.area;
  return [provider?.name || 'The shop', area].filter(Boolean).join(', ');
}
