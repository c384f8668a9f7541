import { canWait, isBought, PAID_BEFORE } from '../../places/orders/states';
import { type Terms, termsOf, termsOfDelivery } from '../../places/orders/terms';
import { isAbroad, isMpesa, NO_MPESA } from '../../server/account/mpesa-number';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import type { Word } from '../../words';
import { V344 } from '../state';
import type { Order } from '../types';
import { termsToPay } from './to-pay';

/**
 * The ways to pay: what they are called, how they ask for the money, which can pay what, and why one cannot. Every screen
 * that offers one asks here. A new one is added to `PayBy`, and the tables below say what it needs.
 */

/** What somebody chooses between who pays at once. */
export type PayBy = 'mpesa' | 'card';

type Way = PayBy | 'cash' | 'gift' | 'later' | 'friends';

export interface PaymentRequest {
  path: string;
  /** What the person has read of all that it pays, if anything: the server asks for nothing else. */
  terms: Terms[] | undefined;
  body: object;
}

/** What is to be paid. */
export interface Due {
  /** So many things together; one when left out. */
  things?: number;
  /** Somebody brings them, and is paid with them. */
  delivery?: boolean;
  /** The number that was typed for M-Pesa; left out where it is asked for afterwards. */
  phone?: string;
  /** The day of a booking, YYYY-MM-DD. */
  day?: string | null;
}

type Bar = [stands: (due: Due) => boolean, why: (due: Due) => Html];

/** What stands in the way of each; the first that does is told. */
const BARS: Record<Way, Bar[]> = {
  mpesa: [[({ phone }) => phone !== undefined && !isMpesa(phone), () => label(NO_MPESA)]],
  card: [
    [
      () => SV.cfg?.card !== true,
      () => html`Card payments are coming soon — for now M-Pesa, or ask the maker in chat.`,
    ],
    [({ delivery }) => delivery === true, () => html`A delivery is paid with its goods, by M-Pesa`],
  ],
  cash: [
    // Only who brings things may take cash, and only for that.
    [({ things = 1 }) => things > 0 || !V344.rounds?.cod, () => html`This is not paid in cash`],
  ],
  gift: [
    [
      ({ things = 1, delivery }) => !things && delivery === true,
      () => html`A gift pays for things, not for their delivery`,
    ],
  ],
  later: [
    [
      ({ day }) => !canWait(day),
      () => html`Only a booking more than ${PAID_BEFORE} days ahead can be paid later`,
    ],
  ],
  friends: [
    [
      ({ day }) => day === townDay(),
      () => html`A booking for today cannot wait for friends: pay it yourself`,
    ],
  ],
};

/** Why a way cannot pay it; nothing when it can. */
export const whyNot = (way: Way, due: Due = {}): Html | undefined =>
  BARS[way].find(([stands]) => stands(due))?.[1](due);

export const canPay = (way: Way, due?: Due): boolean => whyNot(way, due) === undefined;

/** What is paid together from the cart. */
interface Basket {
  orders: Order[];
  /** As it was typed. */
  phone: string;
  /** A delivery that is paid with its goods: their codes, and where they go. */
  brought?: { deliver: string[]; drop: object; fee: number };
}

/** A page of its own that takes the money, of one order at a time. */
interface PayPage {
  ask(orders: Order[]): PaymentRequest;
  /** What the buttons say that lead there: beside another way, beside somebody's own share, and with the sum. */
  instead(): Html;
  forOpen(sum: string): Html;
  paySum(sum: string): Html;
}

interface PayWay {
  icon: string;
  name: Word;
  /** The name where nothing beside it tells more. */
  fullName(): Html;
  /** What a button says that pays with it. */
  pay: Word;
  /** The same where nothing beside it tells more. */
  fullPay: Word;
  /** It reaches Kenyan numbers alone. */
  needsNumber: boolean;
  /** What is said of a number that does not do. */
  wrongNumber: Word;
  page?: PayPage;
  /** What is said about it where the whole cart is paid. */
  forCart(phone: string): Html;
  /** Title and explanation where one thing is booked; no phone when its number is still to be typed. */
  forOne(phone?: string): [title: Html, about: Html];
  /** Asks for the money of new orders; a later request serves when the server refuses the one before. */
  askForCart(basket: Basket): PaymentRequest[];
  /** Asks for the money of an order that exists, on the `terms` that the person has read. */
  askForOne(code: string, terms: Terms[] | undefined): Action;
}

/** One prompt takes all. */
function byPrompt({ orders, phone, brought }: Basket): PaymentRequest {
  const codes = orders.map(({ code }) => code);
  const terms = orders.map(termsOf);
  if (!brought) return { path: 'cart/pay', terms, body: { codes, phone } };
  const { deliver, drop, fee } = brought;
  return {
    path: 'shop/pay',
    terms: [...terms, termsOfDelivery(fee)],
    body: { codes, deliver, phone, drop },
  };
}

/** A card page takes one order, with those of its package: the others have their turn after it. */
const byCardNow = ([first]: Order[]): PaymentRequest => ({
  path: `orders/${first!.code}/card`,
  terms: termsToPay(first!),
  body: {},
});

export const PAY_WAYS: Record<PayBy, PayWay> = {
  mpesa: {
    icon: 'phone',
    name: 'M-Pesa',
    fullName: () => html`📲 M-Pesa`,
    pay: 'Pay with M-Pesa',
    fullPay: 'Pay with M-Pesa',
    needsNumber: true,
    wrongNumber: NO_MPESA,
    forCart: phone => html`A prompt comes to ${phone}`,
    forOne: phone => [
      html`Pay now`,
      phone ? html`M-Pesa prompt to ${phone}` : html`M-Pesa prompt to your phone`,
    ],
    askForCart: basket => [byPrompt(basket)],
    askForOne: code => call('payByPhone', code),
  },
  card: {
    icon: 'card',
    name: 'Card',
    fullName: () => html`💳 Card (Visa, Mastercard)`,
    pay: 'Pay by card',
    fullPay: '💳 Pay by card (Visa, Mastercard)',
    needsNumber: false,
    wrongNumber: 'Add a Kenyan phone number for M-Pesa, or leave it empty to pay by card',
    page: {
      ask: byCardNow,
      instead: () => html`💳 No M-Pesa? Pay by card`,
      forOpen: sum => html`Pay all that is open by card · ${sum}`,
      paySum: sum => html`Pay ${sum} by card`,
    },
    forCart: () => html`Visa or Mastercard — one booking at a time`,
    forOne: () => [html`Pay by card`, html`Visa or Mastercard`],
    askForCart: basket =>
      // A delivery is paid with its goods, by M-Pesa.
      basket.brought
        ? [byPrompt(basket)]
        : // Nobody gets a prompt in place of the card who has not given a number for it.
          [byCardNow(basket.orders), ...(isMpesa(basket.phone) ? [byPrompt(basket)] : [])],
    askForOne: (code, terms) => call('payCard', code, terms),
  },
};

export const PAY_BY = Object.keys(PAY_WAYS) as PayBy[];

/** The ways between which somebody can choose. */
export const waysFor = (due?: Due): PayBy[] => PAY_BY.filter(way => canPay(way, due));

/** How the guest has paid an order, where money has moved: only M-Pesa has receipts, and friends have one each. */
export const paidBy = (order: Order): PayBy | undefined => {
  const byFriends = order.shared === order.amount;
  if (!isBought(order) || !order.amount || order.test || byFriends) return undefined;
  return order.receipt ? 'mpesa' : 'card';
};

/** How somebody can pay who has no Kenyan number. */
export const withoutNumber = (due?: Due): PayBy | undefined =>
  waysFor(due).find(way => !PAY_WAYS[way].needsNumber);

/** What pays in its place when a number from abroad was typed: M-Pesa cannot ask there. */
export const wayWith = (by: PayBy, phone: string, due?: Due): PayBy =>
  (PAY_WAYS[by].needsNumber && isAbroad(phone) && withoutNumber(due)) || by;

/** What is wrong with a typed number; whoever can pay without one needs none, or has one from abroad. */
export function wrongNumber(phone: string, by: PayBy = 'mpesa'): Word | undefined {
  const way = PAY_WAYS[by];
  const fits = isMpesa(phone) || (!way.needsNumber && (!phone.trim() || isAbroad(phone)));
  return fits ? undefined : way.wrongNumber;
}

/** Stands under a field for the M-Pesa number, for those who have none. */
export const noKenyanNumber = (): Html | false =>
  withoutNumber() !== undefined &&
  html`<p class="mut">No Kenyan number? Write your own with +, or leave it empty: you pay by card.</p>`;

/** What the button says that books and pays: M-Pesa is named only where there is no other way. */
export const bookAndPay = (): Html => (canPay('card') ? html`Book now` : html`Book now · M-Pesa`);
