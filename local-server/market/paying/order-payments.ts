/*
 * Leads the payment of one or several orders from the request to its outcome. askForOrders checks
 * the orders, closes the tries it replaces and keeps a waiting payment. Its money comes at once in
 * mock mode, after cardAnswered, or by the timed steps that paymentTimes passes to nextStep; the
 * outcome is settled in moneyCame or noMoney. moneyCame judges order by order: partTaken books
 * what an order can still take, and partBack returns the rest. The payment's status, came and
 * steps carry the state between these calls.
 */
import type { Payment } from '../../../src/market/types';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { goesBack } from '../../../src/places/orders/gives-back';
import { isAsked, isOff, unpaid } from '../../../src/places/orders/states';
import { termsOf, termsOfDelivery } from '../../../src/places/orders/terms';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import { type Ask, refuse } from '../../asking/ask';
import { reference, secret } from '../../asking/codes';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { noPlace } from '../booking/rooms';
import { type BookedDelivery, feeBack, feesBack } from '../delivery/kept-deliveries';
import { sendOut } from '../delivery/under-way';
import { kitchensRefuse } from '../food/kitchens';
import { calledOff } from '../orders/ending';
import { type KeptOrder, listingOf, toPay } from '../orders/kept-order';
import { creditBack } from '../orders/money-back';
import { linkTo, tellGuest, whichOrder } from '../orders/order-notes';
import { awaitPayment, lostPlace, paid, wishOf } from '../orders/orders';
import { asksPhone, phoneHasPaid } from './asked-phones';
import { closePayment, type KeptPayment, openPayment, type PaidBy, type Step, wayOf } from './kept-payments';
import { PROMPTS, playing } from './playing';
import { GOES_BACK, hasLeft, sendBack } from './sent-back';
import { asShown } from './shown-sum';

/** Asks for the money of exactly these orders, or answers with the try that is open for exactly that. */
export function askForOrders(
  ask: Pick<Ask, 'town' | 'body'>,
  orders: KeptOrder[],
  by: PaidBy,
  delivery?: BookedDelivery,
): KeptPayment {
  const { town } = ask;
  const at = Date.now();
  // What can refuse runs before the loop below, so a refused request leaves the orders and their
  // open tries as they were.
  mustBePayable(town, orders, at);
  const brings = delivery ? [termsOfDelivery(delivery.fee)] : [];
  const total = asShown(ask, ...orders.map(termsOf), ...brings);
  const codes = orders.map(({ code }) => code);
  const open = openPayment(town, codes[0]!);
  const same = open?.total === total && open.delivery?.asked === delivery?.asked;
  // The open try was found by the first code alone, so the way, the total, the delivery and the
  // whole list have to agree before it is handed out again.
  if (open && wayOf(open.by) === wayOf(by) && same && sameList(open.orders, codes)) return open;

  const { beat, hold, mode, prompt } = playing(town);
  // Stands after the return above: a repeated request gets its open try back and does not ask the
  // phone a second time.
  if ('phone' in by && mode !== 'mock') asksPhone(town, { person: orders[0]!.person, phone: by.phone });
  for (const order of orders) {
    delete order.read_anew;
    // Closing drops only the steps not marked anyway, so money of the old try may still arrive
    // later, and moneyCame then decides about it.
    closePayment(town, order.code, 'Another way to pay was chosen');
    awaitPayment(town, order, at, hold);
  }
  const payment: KeptPayment = {
    code: reference('PY', 8),
    at,
    person: orders[0]!.person,
    orders: codes,
    by,
    total,
    rest: Object.fromEntries(orders.map(one => [one.code, toPay(one)])),
    status: 'waiting',
    message: '',
    receipt: reference('Z', 9),
    steps: [],
    delivery,
  };
  town.payments.push(payment);
  // A card payment has one step, which fails it after twenty minutes unless somebody answers. In
  // mock mode the money is booked before this function returns; otherwise the steps of the chosen
  // prompt follow.
  if ('page' in by) {
    payment.secret = secret();
    payment.steps = [{ at: at + CARD_PAGE_LASTS, money: false, text: 'The card page was not used' }];
  } else if (mode === 'mock') moneyCame(town, payment, at);
  else payment.steps = stepsOf(prompt, at, beat);
  return payment;
}

const CARD_PAGE_LASTS = 20 * 60_000;

/**
 * The sequence does not matter: [A, B] equals [B, A]. The length check turns away a list that only
 * contains the other, and the codes within a list are taken to be distinct.
 */
const sameList = (one: string[], other: string[]): boolean =>
  one.length === other.length && one.every(entry => other.includes(entry));

/**
 * Turns beats into moments: with at = 1000 and beat = 500, a row of 3 beats falls due at 2500.
 */
const stepsOf = (prompt: keyof typeof PROMPTS, at: number, beat: number): Step[] =>
  PROMPTS[prompt].map(([beats, money, text, anyway]) => ({
    at: at + beats * beat,
    money,
    text,
    anyway: !!anyway,
  }));

/** Refuses what cannot be paid now, whether by one person or by friends together. */
export function mustBePayable(town: Town, orders: KeptOrder[], at: number): void {
  for (const order of orders) {
    if (isAsked(order)) refuse(409, `${order.code}: the business has not said yes yet`);
    if (!unpaid(order))
      refuse(409, isOff(order) ? `${order.code} is over already` : `${order.code} is paid already`);
    // The place is looked for again at the moment of paying; the answer is the reason in words, or
    // something falsy while it can still be had.
    const lost = lostPlace(town, order, at);
    if (lost) refuse(409, `${order.item.title}: ${lost}`);
    // The house to which they were to come is off.
    if (order.where_by) refuse(409, orderFacts(order).place ? 'Say where to come' : 'Say where it goes');
  }
  const refusal = kitchensRefuse(town, orders);
  if (refusal) refuse(409, refusal);
}

/** The person on the card page has decided. */
export function cardAnswered(town: Town, payment: KeptPayment, pays: boolean): void {
  // An answer that comes after the page has run out, or after the payment was settled, changes
  // nothing.
  if (payment.status !== 'waiting') return;
  const { beat, prompt } = playing(town);
  const at = Date.now();
  if (!pays) noMoney(town, payment, 'The card was not charged');
  else if (prompt === 'paid') moneyCame(town, payment, at);
  else payment.steps = stepsOf(prompt, at, beat);
}

/** Lets the next thing happen to a payment. */
function nextStep(town: Town, payment: KeptPayment): void {
  // The step leaves the list before it happens and so cannot happen twice. Its own due time is
  // passed on, not the clock's, so the orders are judged as of that moment. paymentTimes offers
  // only payments with a first step, hence the assertion.
  const { money, text = '', at } = payment.steps.shift()!;
  if (money) moneyCame(town, payment, at);
  else noMoney(town, payment, text);
}

const ordersIn = (town: Town, { orders }: KeptPayment): KeptOrder[] =>
  town.orders.filter(({ code }) => orders.includes(code));

function noMoney(town: Town, payment: KeptPayment, message: string): void {
  // A late failure does not overrule a payment that is paid or closed already.
  if (payment.status !== 'waiting') return;
  // Steps marked anyway stay, so money can still come to a payment that has failed.
  Object.assign(payment, { status: 'failed', message, steps: payment.steps.filter(({ anyway }) => anyway) });
  for (const order of ordersIn(town, payment)) if (unpaid(order)) order.status = 'failed';
}

/** Money counts once. An order that cannot take its part any more sends it back and says so. */
function moneyCame(town: Town, payment: KeptPayment, at: number): void {
  // Only came is checked, not the status: money of a failed try is still taken where its orders
  // can use it.
  if (payment.came) return;
  payment.came = true;
  const taken: string[] = [];
  const back: string[] = [];
  // Gathered before the loop changes any order, so the parts of a package share one fate whichever
  // is handled first. If A and B belong together and only B has lost its place, A goes back too.
  const lost = lostWith(ordersIn(town, payment).filter(order => whyBack(town, order, at, payment)));
  for (const order of ordersIn(town, payment)) {
    const why =
      hasLeft(town, payment.person) ||
      whyBack(town, order, at, payment) ||
      lost(order, askedFor(payment, order));
    if (why) {
      partBack(town, order, at, payment, why);
      back.push(`${order.item.title}: ${why}`);
    } else {
      partTaken(town, order, at, payment);
      taken.push(order.code);
    }
  }
  const fee = startDelivery(town, payment, taken, at);
  if (fee) back.push(`Delivery: ${goesBack(fee)}`);
  // partBack has added up the returned parts by now: of 5,000 with 2,000 returned, the note names
  // 3,000.
  if (taken.length) phoneHasPaid(town, payerOf(payment), payment.total - (payment.back ?? 0));
  payment.status = taken.length ? 'paid' : 'failed';
  payment.message = back.join('. ');
  // Runs after the status is set. This payment no longer counts as waiting, so what gets closed
  // here is another open try for the same order, not this one.
  for (const code of taken) closePayment(town, code, 'It was paid another way');
}

const payerOf = ({ person, by, receipt }: KeptPayment) => ({ person, phone: wayOf(by), receipt });

/**
 * A card payment passes null for the receipt; hasPaid in paid-for.ts looks for a card payment only
 * where the order has no receipt.
 */
function partTaken(town: Town, order: KeptOrder, at: number, { by, receipt, delivery }: KeptPayment): void {
  // Only the money service has receipts of its own.
  paid(town, order, at, 'page' in by ? null : receipt, delivery?.orders.includes(order.code));
  if ('phone' in by && playing(town).mode === 'mock') order.test = true;
}

/** What came for an order goes back, and the order is over when it has waited for that. */
function partBack(town: Town, order: KeptOrder, at: number, payment: KeptPayment, why: string): void {
  const amount = askedFor(payment, order);
  // Adds up over the orders of one payment; receipts subtract it from the total.
  payment.back = (payment.back ?? 0) + amount;
  const about = { what: whichOrder(order), order: order.code, link: linkTo(order) };
  sendBack(town, { ...payerOf(payment), at, amount, ...about });
  // Friends go on paying what they have begun to pay.
  if (unpaid(order) && !order.shared) {
    // Asked before calledOff ends the order, as the answer may depend on its state. A lost place
    // counts as the seller's doing, unless the same thing was booked anew.
    const by = lostPlace(town, order, at) ? 'seller' : 'nobody';
    calledOff(town, order, at, bookedAnew(town, order) ? 'booked anew' : by);
    creditBack(town, order, at);
  }
  order.message = why;
  tellGuest(town, order, GOES_BACK, why);
}

/** What was paid for is brought, where that was paid with it. Gives what of the fee for it goes back. */
function startDelivery(town: Town, payment: KeptPayment, taken: string[], at: number): number {
  const { delivery, person } = payment;
  if (!delivery) return 0;
  // Only what was really paid is brought. If nothing is left to bring, the whole fee goes back.
  const brought = delivery.orders.filter(code => taken.includes(code));
  if (!brought.length) {
    if (delivery.fee) feeBack(town, delivery.code);
    return delivery.fee;
  }
  const orders = ordersIn(town, payment);
  // Keeps a true that was there before; an order whose money was not taken gets false.
  for (const order of orders) order.delivers ||= brought.includes(order.code);
  sendOut(town, person, { ...delivery, orders: brought }, at);
  // Some orders may be brought while another was called off in the loop of moneyCame, and the fee
  // for that one is given back here.
  return orders.reduce((sum, order) => sum + (isOff(order) ? feesBack(town, order) : 0), 0);
}

/** Who was told that the payment failed has booked the same thing once more. */
const bookedAnew = (town: Town, { person, made, item, date_for, time }: KeptOrder): boolean =>
  town.orders.some(
    other =>
      other.person === person &&
      other.made > made &&
      !isOff(other) &&
      other.item.id === item.id &&
      other.item.title === item.title &&
      other.date_for === date_for &&
      other.time === time,
  );

/**
 * The sum fixed when the money was asked for, so a later change of price does not alter what
 * counts as received. The order's amount serves payments kept without such sums.
 */
const askedFor = ({ rest }: KeptPayment, { code, amount }: KeptOrder): number => rest?.[code] ?? amount;

/**
 * Gives the reason in words, or an empty text if the order can take its money. The first match
 * wins, so a cancelled order is not also called paid twice.
 */
function whyBack(town: Town, order: KeptOrder, at: number, payment: KeptPayment): string {
  const { status } = payment;
  const asked = askedFor(payment, order);
  const money = money0(asked);
  if (isOff(order)) return `${money} arrived after this was cancelled and goes back to you`;
  if (!unpaid(order)) return `${money} was paid twice, and the second payment goes back to you`;
  // The status is still that from before the money came, since moneyCame sets the new one only at
  // its end.
  if (status === 'failed' && bookedAnew(town, order))
    return `${money} arrived after you had booked again and goes back to you`;
  // A sum that no longer fits goes back whole: if 11,400 was asked and 9,500 is due now, nothing
  // of it is kept.
  if (asked !== toPay(order))
    return order.shared
      ? `${money} arrived after a friend had paid a part and goes back to you`
      : `${money} arrived when the price had changed and goes back to you`;
  if (!lostPlace(town, order, at)) return '';
  const item = listingOf(town, order);
  return item && noPlace(town, item, wishOf(order), at, order.code)
    ? `${money} arrived when the last place was gone and goes back to you`
    : `${money} arrived when this could not be had any more and goes back to you`;
}

/** A package is booked whole or not at all. */
const lostWith =
  (gone: KeptOrder[]) =>
  ({ code }: KeptOrder, asked: number): string =>
    gone.some(({ together }) => together?.includes(code))
      ? `${money0(asked)} arrived when a part of this package was gone and goes back to you`
      : '';

/** What the app hears when a payment starts. */
export function paymentOf({ by, code, total, came, delivery }: KeptPayment): Payment {
  const answer: Payment = { ...words(by, money0(total), came), total, code };
  if (!delivery) return answer;
  // Takes out the three fields that the app is not told; the remaining ones go into the answer.
  const { orders, asked, goes, ...told } = delivery;
  return { ...answer, delivery: told };
}

function words(by: PaidBy, amount: string, came?: boolean): { mode: string; message: string } {
  // Comes first because in mock mode the money has arrived before the app gets its answer,
  // whatever phone was named.
  if (came) return { mode: 'mock', message: `Practice payment of ${amount}: nothing was charged` };
  if ('page' in by) return { mode: by.page, message: `The card page asks for ${amount}` };
  const message = `Practice prompt for ${amount} on ${stuLocal(by.phone)}: it answers by itself, and no money moves`;
  return { mode: 'mpesa', message };
}

/**
 * The first step sets when a payment is due next; one with no steps left gives undefined.
 */
export const paymentTimes: Happening = waits(
  town => town.payments,
  ({ steps }) => steps[0]?.at,
  nextStep,
);
