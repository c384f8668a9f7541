import { isOff } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import { noteTo } from '../../me/notes/notes';
import { nextId, type Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Town {
    /** The oldest first. */
    sent_back?: SentBack[];
  }
}

/** The money that goes back, so that the team sees it and sends it. What of a payment can go back, `paid.ts` knows. */

/** Money that goes back to whoever has paid it. */
export interface SentBack {
  /** Names it for the team. */
  id: number;
  /** 0 for somebody without an account. */
  person: number;
  /** International digits, or "card"; "pass" for a Boat Pass, which has it at once. */
  phone: string;
  amount: number;
  /** What it was paid for. */
  what: string;
  /** On a sail. */
  seats?: number;
  /** That of its payment. */
  receipt?: string;
  /** The code of the order that it was paid for. */
  order?: string;
  /** Opens for its owner what it was paid for. */
  link?: string;
  at: number;
  sent?: true;
  /** How its order stood before that. */
  before?: KeptOrder['status'];
}

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** Shillings that go back to those who have paid it, and that nobody has sent yet. */
    due_back?: number;
  }
}

/** What a guest hears as long as nobody has sent their money, and once somebody has. */
export const GOES_BACK = 'Money goes back to you';
const WAS_SENT = 'Money sent back';
/** The same of what takes place after all, while nobody had sent it. */
export const STAYS_PAID = 'All of it is paid';

/** Notes one sum that goes back; without an id it gets one. */
export function sendBack(
  town: Town,
  back: Omit<SentBack, 'id' | 'at' | 'sent'> & Partial<Pick<SentBack, 'id' | 'at'>>,
): void {
  if (back.amount <= 0) return;
  const sent = back.phone === 'pass' || undefined;
  town.sent_back = [...(town.sent_back ?? []), { id: nextId(town), at: Date.now(), ...back, sent }];
  const order = orderOf(town, back);
  if (order && !sent) order.due_back = (order.due_back ?? 0) + back.amount;
}

const orderOf = ({ orders }: Town, { order }: Pick<SentBack, 'order'>): KeptOrder | undefined =>
  order === undefined ? undefined : orders.find(({ code }) => code === order);

/** Somebody waits for money of what this link opens. */
export const isDue = ({ sent_back = [] }: Town, person: number, link: string): boolean =>
  sent_back.some(one => !one.sent && one.person === person && one.link === link);

/** The team has sent it: its owner hears of it, and an order that was called off counts as refunded from now on. */
export function moneySent(town: Town, id: number): void {
  const back = town.sent_back?.find(one => one.id === id && !one.sent);
  if (!back) return refuse(409, 'A colleague has sent this money already', 'changed');
  const { person, amount, what, link = '' } = back;
  back.sent = true;
  if (hasLeft(town, person)) back.phone = '';
  const order = orderOf(town, back);
  if (order) order.due_back = (order.due_back ?? 0) - amount || undefined;
  back.before = order?.status;
  if (order && isOff(order) && !order.due_back) order.status = 'refunded';
  noteTo(
    town,
    { id: person },
    { grp: 'bookings', title: WAS_SENT, body: `${money0(amount)} · ${what}`, link },
  );
}

/** It was marked as sent by mistake: its owner still waits for it. */
export function moneyNotSent(town: Town, id: number): void {
  const back = town.sent_back?.find(one => one.id === id && one.sent);
  if (!back) return refuse(409, 'Somebody of the team has answered this one', 'changed');
  const { person, amount, what, link = '' } = back;
  back.sent = undefined;
  const order = orderOf(town, back);
  if (order) order.due_back = (order.due_back ?? 0) + amount;
  if (order && back.before) order.status = back.before;
  noteTo(
    town,
    { id: person },
    { grp: 'bookings', title: GOES_BACK, body: `${money0(amount)} · ${what}`, link },
  );
}

/** Why money goes back that comes from somebody whose account has ended; empty for everybody else. */
export const hasLeft = ({ people }: Town, person: number): string =>
  person && !people.some(({ id }) => id === person) ? 'Your account has ended' : '';
