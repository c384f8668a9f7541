import type { Entry } from '../business/ledger/entries';
import type { Town } from '../store/town';

/** Whether the books of a town add up: what its samples begin with, they have to end with. */

export const sum = <T>(of: readonly T[] | undefined, kes: (one: T) => number | undefined): number =>
  (of ?? []).reduce((all, one) => all + (kes(one) ?? 0), 0);

/** What the money service has brought, against where it is: earned, a fee, given back, or kept for somebody. */
export function missing(town: Town, entries: Entry[]): number {
  const prompts = (town.prompts ?? []).filter(({ pays }) => !('seats' in pays));
  const came =
    sum(town.payments, ({ came, total }) => (came ? total : 0)) +
    sum(prompts, ({ status, total }) => (status === 'paid' ? total : 0)) +
    sum(town.sail_seats, ({ paid, amount, part_back = 0 }) => (paid ? amount + part_back : 0));
  const bonus = sum(prompts, ({ status, total, pays }) =>
    status === 'paid' && 'pass' in pays && pays.pass === 'month' ? Math.round(total / 10) : 0,
  );
  const kept =
    sum(town.passes, ({ balance }) => balance) +
    sum(town.vouchers, ({ balance }) => balance) +
    sum(town.qcards, ({ tx }) => sum(tx, ({ amount }) => amount)) +
    sum(town.orders, ({ status, shared = 0, gifted = 0 }) =>
      /^(requested|awaiting_payment|failed)$/.test(status) ? shared + gifted : 0,
    );
  const entered = sum(entries, ({ cash, paid }) => (cash ? 0 : paid));
  return came + bonus - kept - entered - sum(town.payments, ({ back }) => back);
}

/** What went back by the books, against what the team has on its list to send. */
export const unlisted = (town: Town, entries: Entry[]): number =>
  sum(entries, ({ back }) => back) +
  sum(town.payments, ({ back }) => back) +
  sum(town.prompts, ({ back, total }) => (back ? total : 0)) -
  sum(town.sent_back, ({ phone, amount }) => (phone === 'pass' ? 0 : amount));
