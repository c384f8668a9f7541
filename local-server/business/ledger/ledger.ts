import type { Ledger } from '../../../src/business/types';
import { restOf } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { lately } from '../../store/lately';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { type Earner, type Entry, earned, entriesOf, entriesRead } from './entries';

declare module '../../store/town' {
  interface Town {
    paid_out?: KeptPayout[];
  }
}

declare module '../../market/orders/kept-order' {
  interface KeptOrder {
    /** Why its business does not get its money yet. */
    payout_hold?: string;
  }
}

/** Money sent to somebody who has earned it. */
interface KeptPayout {
  to: Earner;
  amount: number;
  at: number;
  /** What of it was for which entry. */
  of: Record<string, number>;
  /** Why it did not arrive. */
  failed?: string;
}

/** Something earned, and what of it has been sent. */
interface Line {
  entry: Entry;
  sent: number;
}

export interface Account {
  to: Earner;
  lines: Line[];
}

/** All accounts of the town; what goes from hand to hand is in none. */
export function accountsOf(town: Town, entries: readonly Entry[] = entriesOf(town)): Map<Earner, Account> {
  const accounts = new Map<Earner, Account>();
  const enter = (to: Earner, line: Line): void => {
    const account = accounts.get(to) ?? { to, lines: [] };
    account.lines.push(line);
    accounts.set(to, account);
  };
  const sent = new Map<string, Map<Earner, number>>();
  for (const { to, of, failed } of town.paid_out ?? [])
    for (const [ref, amount] of Object.entries(failed ? {} : of)) {
      const had = sent.get(ref) ?? new Map<Earner, number>();
      sent.set(ref, had.set(to, (had.get(to) ?? 0) + amount));
    }
  for (const entry of entries) {
    const { to, ref, cash } = entry;
    if (cash) continue;
    if (to) enter(to, { entry, sent: sent.get(ref)?.get(to) ?? 0 });
    // Who was sent money for what they have not earned after all gives it back.
    for (const [other, amount] of sent.get(ref) ?? [])
      if (other !== to && amount)
        enter(other, { entry: { ...entry, to: other, paid: 0, back: 0, fee: 0, held: false }, sent: amount });
  }
  return accounts;
}

/** What is still to come for an entry; less than nothing when money went back to the guest after it was sent. */
const openOn = ({ entry, sent }: Line): number => earned(entry) - sent;

/** It can be sent now, or taken off what is sent. */
const isDue = (line: Line): boolean => !line.entry.held || openOn(line) < 0;

const sum = (lines: readonly Line[], of: (line: Line) => number): number =>
  lines.reduce((all, line) => all + of(line), 0);

/** What the next payout brings; less than nothing when more has gone back than was earned since. */
export const dueOn = (lines: readonly Line[]): number => sum(lines.filter(isDue), openOn);

export function balanceOf({ lines }: Account): Ledger {
  const taken = -sum(lines, line => Math.min(0, openOn(line)));
  return {
    earned: sum(lines, ({ entry }) => earned(entry)),
    paid_out: sum(lines, ({ sent }) => sent),
    balance: sum(lines, openOn),
    held: sum(
      lines.filter(line => !isDue(line)),
      openOn,
    ),
    taken: taken || undefined,
  };
}

/** The same for who only reads them. */
export const accountsRead = (town: Town): ReadonlyMap<Earner, Account> =>
  lately(town, 'accounts', () => accountsOf(town, entriesRead(town)));

/** The day from which the next money can be sent, and how much: its guests have had that booking by then. */
export function comesNext(town: Town, business: Business): Ledger['next'] {
  const ahead = accountOf(town, business)
    .lines.filter(
      ({ entry: { held, checked, had = 0 } }) => held && !checked && had > Date.now() && had < Infinity,
    )
    .map(line => ({ day: townDay(1, line.entry.had), kes: openOn(line) }));
  const day = ahead.map(one => one.day).sort()[0];
  const kes = ahead.reduce((all, one) => all + (one.day === day ? one.kes : 0), 0);
  return day && kes > 0 ? { day, kes } : undefined;
}

const accountOf = (town: Town, { id }: Business): Account =>
  accountsRead(town).get(`business ${id}`) ?? { to: `business ${id}`, lines: [] };

export const ledgerOf = (town: Town, business: Business): Ledger => ({
  ...balanceOf(accountOf(town, business)),
  left:
    town.orders.reduce((all, one) => all + (one.business === business.id ? restOf(one) : 0), 0) || undefined,
});

/** Shillings that went back to guests after the business had them, by the codes of their bookings. */
export const takenBack = (town: Town, business: Business): Map<string, number> =>
  new Map(
    accountOf(town, business).lines.flatMap(line =>
      openOn(line) < 0 ? [[line.entry.ref, -openOn(line)] as const] : [],
    ),
  );

/** Who was sent money for something that goes back, by the number of that sum, and what their balance lacks by now. */
export function hadAlready(
  { sent_back = [], businesses, people }: Town,
  accounts: ReadonlyMap<Earner, Account>,
  id: number,
): { name: string; lacks: number } | undefined {
  const ref = sent_back.find(one => one.id === id)?.order ?? `seat ${id}`;
  const had = [...accounts.values()].find(({ lines }) =>
    lines.some(({ entry, sent }) => sent > 0 && entry.ref === ref),
  );
  if (!had) return undefined;
  const [kind, who] = had.to.split(' ');
  const named: readonly { id: number; name: string }[] = kind === 'business' ? businesses : people;
  return { name: withId(named, Number(who))?.name ?? '', lacks: Math.max(0, -balanceOf(had).balance) };
}

/** Whether a business can give a booking back by itself: what it was sent for it already has to be in its balance. */
export function canGiveBack(town: Town, code: string, business: number): boolean {
  const account = accountsOf(town).get(`business ${business}`);
  const { sent = 0 } = account?.lines.find(({ entry }) => entry.ref === code) ?? {};
  return sent <= 0 || balanceOf(account!).balance >= sent;
}

/** Sends what is due to somebody, of all entries or of those that are old enough. */
export function payOut(
  town: Town,
  { to, lines }: Account,
  at: number,
  fits: (entry: Entry) => boolean = () => true,
): number {
  const due = lines.filter(line => isDue(line) && openOn(line) && fits(line.entry));
  const amount = sum(due, openOn);
  if (amount <= 0) return 0;
  const of = Object.fromEntries(due.map(line => [line.entry.ref, openOn(line)]));
  town.paid_out = [...(town.paid_out ?? []), { to, amount, at, of }];
  return amount;
}
