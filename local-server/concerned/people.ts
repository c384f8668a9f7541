import { staffOf, worksFor } from '../accounts/rights';
import type { Business, Town } from '../store/town';

/** Who is concerned by what people have agreed on. */

export type Part =
  /** They have booked it, or pay a share of it. */
  | 'pays'
  /** They come, and somebody else has booked it for them. */
  | 'comes'
  /** They follow from afar how it goes. */
  | 'follows'
  /** It is theirs to answer: the business with its staff. */
  | 'provides'
  /** They really sail, cook or stand there. */
  | 'does'
  /** They carry it to its guest. */
  | 'brings';

export interface Concerned {
  as: Part;
  /** Their account; none, or 0, for somebody without the app. */
  person?: number;
  /** How whoever stands in for them finds them. */
  name?: string;
  phone?: string;
  /** The accounts of those who stand in for them when they have none; else the town's team does. */
  through?: readonly number[];
  /** The business for which they hear of it, by its slug. */
  of?: string;
  /** What the app's address opens for them. */
  link: string;
  /** What whoever stands in opens, where it is not enough to call them. */
  pass?: string;
  /** What they still have to pay, and until when. */
  owes?: string;
  /** Whoever has booked or sold it says whether it took place: they have no button for that. */
  others_say?: true;
}

/**
 * Who works on a booking for a business: its owners, and those of its staff whose work that is. For one that nobody runs
 * here the agent who has signed it up; the others are played by the practice town.
 */
export function peopleOf(business: Business | undefined, link: string): Concerned[] {
  if (!business) return [];
  const { owners, staff = [], slug, name, phone, whatsapp, signed_up_by } = business;
  const staffed = staff.map(({ person }) => person).filter(id => worksFor(business, id, 'bookings'));
  const people = new Set([...owners, ...staffed]);
  if (people.size)
    return [...people].map(person => ({ as: 'provides', person, of: slug, link: `${link}&of=${slug}` }));
  return signed_up_by === undefined
    ? []
    : [{ as: 'provides', of: slug, name, phone: phone || whatsapp, through: [signed_up_by], link }];
}

/** The town's team, where it provides something itself. */
export const teamFor = (town: Town, link: string): Concerned[] =>
  staffOf(town).map(({ id }) => ({ as: 'provides', person: id, link }));

/** Nobody else works on the bookings of the business. */
export function worksAlone(business: Business | undefined, person: number | undefined): boolean {
  const [first, other] = peopleOf(business, '');
  return person !== undefined && person === first?.person && !other;
}

/** What the town keeps of each kind of booking. */
// biome-ignore lint/suspicious/noEmptyInterface: the list of all kinds fills it.
export interface Bookings {}

export type Kind = keyof Bookings;

/** One of them, with its kind. */
export type Booked = { [K in Kind]: readonly [K, Bookings[K]] }[Kind];
