import type { KeptHire } from '../../hire/records';
import type { Town } from '../../store/town';
import type { KeptOrder } from './kept-order';

/**
 * Whatever ends a booking, moves it or makes it doubtful says so by `bookingIs`, and needs to know nothing of what leans on it:
 * that stands in leans.ts, and hears of it next.
 */

declare module '../../store/town' {
  interface Town {
    /** What has become of bookings a moment ago. */
    changes?: Change[];
  }
}

/** How a booking stands from now on. */
export type Now =
  | 'sure'
  /** Nobody knows whether it takes place, or its guest has still to choose another day or the money. */
  | 'unsure'
  | 'off'
  | 'at another time'
  | 'at another place';

export interface Change {
  now: Now;
  /** An order or a ride by its code, a shared sail by its token. */
  code: string;
  person: number;
  title: string;
  /** Its day and hour until now. */
  was?: Pick<KeptOrder, 'date_for' | 'time'>;
  /**
   * Whose doing it is. Who cancels their own place needs no note, and for others it may well take place; where its seller lets
   * them down, all that was booked with it can be given back. Nobody's: its time was up, or it ends with something else.
   */
  by: 'guest' | 'seller' | 'nobody';
  /** What its guest reads of it, where that is none of the usual sentences. */
  why?: string;
}

/** What its guest reads of it where they lose something else by it, or are asked about that. */
export function becomes({ now, title, by, why }: Pick<Change, 'now' | 'title'> & Partial<Change>): string {
  if (why) return why;
  if (now === 'unsure') return `${title} may not take place`;
  if (now === 'at another time') return `${title} is on another day`;
  if (now === 'at another place') return `${title} is at another place`;
  return by === 'guest' ? `You have cancelled ${title}` : `${title} is off`;
}

/** A booking as it is known to what leans on it: an order, a ride, or somebody's seats on a shared sail. */
export type Booking = Pick<KeptOrder, 'code' | 'person'> & Partial<Pick<KeptOrder, 'time'>>;

/** Something that was booked for a booking. */
export interface Hanging {
  /** The order that it is, with what was added to it; none for somebody who was hired. */
  orders: KeptOrder[];
  hire?: KeptHire;
  /** It ends with the booking, and nobody is asked. */
  ends_too?: true;
  /** It was to come there: when the booking is off, its guest says where it goes then. */
  asks_where?: true;
  /**
   * How long it can wait while nobody knows whether the booking takes place, for then somebody would begin to cook or set out,
   * and how it ends with its money. None where it is wanted all the same.
   */
  waits?: { until: number; off(why: string): void };
}

/**
 * Something that leans on bookings: what it does when one changes, where `order` is none for a ride or a shared sail, and
 * what of it hangs on one.
 */
export interface Leans extends Partial<Record<Now, (town: Town, change: Change, order?: KeptOrder) => void>> {
  hangs?(town: Town, booking: Booking): Hanging[];
}

export function bookingIs(
  town: Town,
  { code, person, item }: Pick<Change, 'code' | 'person'> & { item: { title: string } },
  now: Now,
  more: Partial<Pick<Change, 'was' | 'by' | 'why'>> = {},
): void {
  town.changes = [...(town.changes ?? []), { now, code, person, title: item.title, by: 'nobody', ...more }];
}

/** What has become of a booking, as long as nothing that leans on it has heard so. */
export const unheard = ({ changes = [] }: Town, { code }: Pick<Change, 'code'>): Change | undefined =>
  changes.find(one => one.code === code);

/** An order has another day or hour from now on. */
export function moveBooking(
  town: Town,
  order: KeptOrder,
  when: Partial<Pick<KeptOrder, 'date_for' | 'time' | 'planned'>>,
  by: Change['by'],
): void {
  const { date_for, time, moved_from = date_for ?? undefined } = order;
  Object.assign(order, when);
  order.moved_from = moved_from === order.date_for ? undefined : moved_from;
  bookingIs(town, order, 'at another time', { by, was: { date_for, time } });
}
