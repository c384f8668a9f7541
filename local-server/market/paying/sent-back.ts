import { isOff } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import { noteTo } from '../../me/notes/notes';
import { nextId, type Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import type { KeptPrompt } from './kept-prompts';

declare module '../../store/town' {
  interface Town {
    /** The oldest first. */
    sent_back?: SentBack[];
  }
}

/** What ends gives back all that was paid for it. Every ending comes here, so that the team sees the money and sends it. */

/** Money that goes back to whoever has paid it. */
interface SentBack {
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
  /** The money service's own for the payment. */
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

/**
 * Gives back all that phones have paid for something which has ended, or the `part` of it that was not had, each its own
 * sum, and gives the total. Money that is still being asked for goes back by itself when it comes.
 */
export function allBack(
  town: Town,
  isFor: (pays: KeptPrompt['pays'], person: number) => boolean,
  about: Pick<SentBack, 'what' | 'link' | 'order'>,
  part = 1,
): number {
  const paid = (town.prompts ?? []).filter(
    ({ status, returned, pays, person }) => status === 'paid' && !returned && isFor(pays, person),
  );
  return paid.reduce((sum, prompt) => sum + paidBack(town, prompt, about, part), 0);
}

/** Gives back what one payment has brought, or a part of it, and says how much that is. */
export function paidBack(
  town: Town,
  prompt: KeptPrompt,
  about: Pick<SentBack, 'what' | 'link' | 'order'>,
  part = 1,
): number {
  const { total, part_back = 0 } = prompt;
  const amount = Math.round((total - part_back) * part);
  prompt.returned = true;
  return lessBack(town, prompt, about, amount);
}

/** What it has paid for goes on, and costs so much less. */
export function lessBack(
  town: Town,
  prompt: KeptPrompt,
  about: Pick<SentBack, 'what' | 'link' | 'order'>,
  amount: number,
): number {
  const { person, phone, total, receipt, part_back = 0 } = prompt;
  const back = part_back + amount;
  prompt.part_back = back < total ? back : undefined;
  sendBack(town, { person, phone, receipt, amount, ...about });
  return amount;
}

/** Calls something off that may still take place, and gives the sums that go back for it: `staysPaid` can keep them. */
export function sumsFor(town: Town, callOff: () => void): SentBack[] {
  const before = town.sent_back?.length;
  callOff();
  return (town.sent_back ?? []).slice(before);
}

/** It takes place after all: these sums pay for it as before. False when one of them has been sent by now. */
export function staysPaid(town: Town, ids: readonly number[]): boolean {
  const sums = (town.sent_back ?? []).filter(({ id }) => ids.includes(id));
  if (sums.some(({ sent }) => sent)) return false;
  town.sent_back = town.sent_back?.filter(one => !sums.includes(one));
  for (const { receipt, amount } of sums) {
    const paid = town.prompts?.find(one => one.returned && one.receipt === receipt);
    if (paid) Object.assign(paid, { returned: undefined, part_back: paid.total - amount || undefined });
  }
  return true;
}

/** Why money goes back that comes from somebody whose account has ended; empty for everybody else. */
export const hasLeft = ({ people }: Town, person: number): string =>
  person && !people.some(({ id }) => id === person) ? 'Your account has ended' : '';
