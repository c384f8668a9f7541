import type { OrderStatus } from '../../market/types';
import { type HoursRow, hoursOf } from '../../shell/calendar/opening-hours';
import type { ClosedDays, Finishing, OwnItem, Payout, ProviderProfile } from '../types';

/** The studio: the business as the server knows it, and what its owner has changed and not saved yet. */
export const STU = {
  p: null as ProviderProfile | null,
  tab: 'profile',
  items: null as OwnItem[] | null,
  /** Photos in the order in which they are shown. */
  gal: [] as string[],
  /** Closed days, the earliest first. */
  cl: [] as ClosedDays[],
  lang: [] as string[],
  am: [] as string[],
  /** The rows of the opening hours, once one was changed. */
  hrs: null as HoursRow[] | null,
  /** What was typed or chosen in fields, by the names of the fields. */
  typed: {} as Record<string, string>,
  /** What guests may still ask, after the writer has read a note. */
  ask: [] as string[],
  /** The bookings that are shown; empty for all. */
  of: '' as OrderStatus | '',
  /** The closed days are unfolded over the bookings. */
  days: false,
  pm: 'mpesa' as NonNullable<Payout['method']>,
  fin: null as Finishing | null,
};

/** The lists that are changed in a copy, each with its names in the profile and in what is sent. */
const COPIES = [
  ['gal', 'gallery', 'gallery'],
  ['cl', 'closed', 'closures'],
  ['lang', 'languages', 'languages'],
  ['am', 'amenities', 'amenities'],
] as const;

const same = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** Begins with what the server knows: nothing is changed yet. */
export function takeProfile(p: ProviderProfile): void {
  Object.assign(STU, { p, items: null, hrs: null, typed: {}, ask: [] });
  for (const [copy, name] of COPIES) Object.assign(STU, { [copy]: structuredClone(p[name]) });
}

/** Takes over the answer to a change. What the change did not send, or what was changed since, stays as it is. */
export function takeSaved(p: ProviderProfile, sent: Record<string, unknown>, typed: typeof STU.typed): void {
  for (const [copy, name, field] of COPIES) {
    const known = field in sent ? sent[field] : STU.p?.[name];
    if (same(STU[copy], known)) Object.assign(STU, { [copy]: structuredClone(p[name]) });
  }
  for (const name of Object.keys(typed))
    if (name.split('.')[0]! in sent && STU.typed[name] === typed[name]) delete STU.typed[name];
  if (STU.hrs && sent.hours === hoursOf(STU.hrs)) STU.hrs = null;
  STU.p = p;
}
