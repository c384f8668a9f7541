import { joined } from '../../../src/shell/text/text';
import { personBy } from '../../accounts/accounts';
import { staffOf } from '../../accounts/rights';
import { noteTo, toStudio } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** The numbers on which its owners were reached, the oldest first, and since when each stands there. */
    reached?: { phone: string; since: number }[];
    /** The number to which its money goes. */
    paid_on?: string;
  }
}

/**
 * On which number the team asks whether money may go somewhere: one that stood there before that was changed, and never the
 * one that it asks about. Whoever had the old number hears of the new one.
 */

/** So long a number stands there before it speaks for its owners: until then the old one can say no. */
const STANDS = 14 * 86_400_000;

const numberOf = ({ people }: Town, { owners, phone, whatsapp }: Business): string =>
  people.find(({ id }) => owners.includes(id))?.phone || phone || whatsapp;

export function askedOn(town: Town, business: Business): string {
  const { payout, reached = [] } = business;
  // Whose details were never typed is paid on their number: that one was changed when it came.
  const changed = payout?.changed_at
    ? Date.parse(payout.changed_at) - STANDS
    : (reached.at(-1)?.since ?? 0) - 1;
  const stood = reached.findLast(({ since }) => since <= changed) ?? reached[0];
  return stood?.phone ?? numberOf(town, business);
}

/** They have said on the phone that it is right: from now on their number of today speaks for them. */
export function hasAnswered(town: Town, business: Business): void {
  const phone = numberOf(town, business);
  business.reached = phone ? [{ phone, since: Date.now() }] : undefined;
}

/** Its owners, whoever has the old number, and, where that one has no account, the team, which calls it. */
function tellOld(town: Town, business: Business, old: string, now: string): void {
  const { name, owners } = business;
  const person = personBy(town, old);
  const title = 'Another phone number for its money';
  const body = joined(name, `+${now}`);
  for (const id of new Set([...owners, ...(person ? [person.id] : [])]))
    noteTo(town, { id }, { grp: 'business', title, body, link: toStudio(business, 'profile') });
  if (person) return;
  const more = joined(body, `Pass it on to ${name}`, `+${old}`);
  for (const { id } of staffOf(town))
    noteTo(town, { id }, { grp: 'business', title, body: more, link: `tel:+${old}` });
}

export const reachedTimes: Happening = {
  tend(town) {
    for (const business of town.businesses) {
      const { reached = [], payout, paid_on: before } = business;
      const phone = numberOf(town, business);
      const last = reached.at(-1)?.phone;
      if (phone && phone !== last) business.reached = [...reached, { phone, since: last ? Date.now() : 0 }];
      business.paid_on = payout?.phone || phone;
      const changed = new Map([
        [last, phone],
        [before, business.paid_on],
      ]);
      for (const [old, now] of changed) if (old && now && old !== now) tellOld(town, business, old, now);
    }
  },
};
