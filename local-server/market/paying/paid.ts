import { backToPass, spendAgain } from '../../boats/taxi/pass';
import { sharing } from '../../store/lists';
import type { Town } from '../../store/town';
import type { KeptPrompt } from './kept-prompts';
import { type SentBack, sendBack } from './sent-back';

/**
 * What was paid, by which way, and how much of it has gone back. Whatever gives money back asks here: each sum goes to where
 * it came from, and nobody gets more than they have paid.
 */

/** One sum that somebody has paid. */
export interface Paid {
  /** Whose account has paid it; 0 for somebody without one. */
  person: number;
  /** International digits, or "pass" for a Boat Pass. */
  phone: string;
  total: number;
  /** Names this payment alone: what went back of it stands under the same. */
  receipt?: string;
  /** What of it the town had given with a pass. */
  bonus?: number;
}

type About = Pick<SentBack, 'what' | 'link' | 'order'>;

const byReceipt = sharing(({ receipt }: SentBack) => receipt);

const sumOf = (sums: readonly { amount: number }[]): number =>
  sums.reduce((all, { amount }) => all + amount, 0);

/** So much of a payment has gone back. */
export const goneOf = ({ sent_back = [] }: Town, { receipt = '' }: Paid): number =>
  sumOf(byReceipt(sent_back, receipt));

/** So much of these payments has not. */
export const leftOn = (town: Town, ...paid: readonly Paid[]): number =>
  paid.reduce((sum, one) => sum + one.total - goneOf(town, one), 0);

/** What phones have paid for something. */
export const paidOn = (
  { prompts = [] }: Town,
  isFor: (pays: KeptPrompt['pays'], person: number) => boolean,
): KeptPrompt[] => prompts.filter(({ status, pays, person }) => status === 'paid' && isFor(pays, person));

/** Divides what goes back among all that was paid: each loses the same part of what is left of it. */
export function divided<T extends { left: number }>(
  amount: number,
  all: readonly T[],
): [one: T, part: number][] {
  let [money, open] = [amount, all.reduce((sum, { left }) => sum + left, 0)];
  return all.map(one => {
    const part = open > 0 ? Math.round((money * one.left) / open) : 0;
    [money, open] = [money - part, open - one.left];
    return [one, part];
  });
}

/** Gives so much of these payments back, or all that is left of them, and says how much that is. */
export function payBack(
  town: Town,
  paid: readonly Paid[],
  about: About,
  wished = Number.POSITIVE_INFINITY,
): number {
  const all = paid.map(one => ({ ...one, left: leftOn(town, one) }));
  const amount = Math.min(wished, leftOn(town, ...paid));
  for (const [one, part] of divided(amount, all)) {
    const { person, phone, receipt } = one;
    if (phone === 'pass' && part) backToPass(town, one, part);
    sendBack(town, { person, phone, receipt, amount: part, ...about });
  }
  return amount;
}

/** What these have paid for has ended: the `part` of it that was not had goes back, and nothing else of it later. */
export function unusedBack(town: Town, all: readonly KeptPrompt[], about: About, part: number): number {
  const paid = all.filter(({ returned }) => !returned);
  for (const one of paid) one.returned = true;
  return payBack(town, paid, about, Math.round(leftOn(town, ...paid) * part));
}

/** Calls something off that may still take place, and gives the sums that go back for it: `staysPaid` can keep them. */
export function sumsFor(town: Town, callOff: () => void): SentBack[] {
  const before = town.sent_back?.length;
  callOff();
  return (town.sent_back ?? []).slice(before);
}

/** It takes place after all: these sums pay for it as before. False when one of them has been sent by now, or is spent. */
export function staysPaid(town: Town, ids: readonly number[], fromPass?: Paid): boolean {
  const sums = (town.sent_back ?? []).filter(({ id }) => ids.includes(id));
  const onPass = sums.filter(({ phone }) => phone === 'pass');
  if (sums.some(one => one.sent && !onPass.includes(one))) return false;
  if (onPass.length && !(fromPass && spendAgain(town, fromPass, sumOf(onPass)))) return false;
  town.sent_back = town.sent_back?.filter(one => !sums.includes(one));
  return true;
}
