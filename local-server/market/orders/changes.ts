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

/** The same for whoever is asked about something else because of it. */
export const BECOMES = {
  off: (title: string) => `${title} is off`,
  unsure: (title: string) => `${title} may not take place`,
  'at another time': (title: string) => `${title} is on another day`,
  'at another place': (title: string) => `${title} is at another place`,
};

export interface Change {
  now: Now;
  /** An order or a ride by its code, a shared sail by its token. */
  code: string;
  person: number;
  title: string;
  /** Its day and hour until now. */
  was?: Pick<KeptOrder, 'date_for' | 'time'>;
  /** Of what was booked with it, its guest is asked about all, or about what nobody wants without it. */
  asks?: 'all' | 'only with it';
  /** Who has done it: they need no note. */
  by?: number;
  /** Its guest has cancelled it themselves: for others it may well take place. */
  given_up?: boolean;
}

/** The same to a guest of something that is off for them. */
export const offFor = ({ title, given_up }: Pick<Change, 'title' | 'given_up'>): string =>
  given_up ? `You have cancelled ${title}` : BECOMES.off(title);

/** Something that leans on bookings, and what it does when one changes; `order` is none for a ride or a shared sail. */
export type Hears = Partial<Record<Now, (town: Town, change: Change, order?: KeptOrder) => void>>;

type More = Pick<Change, 'was' | 'asks' | 'by' | 'given_up'>;

export function bookingIs(
  town: Town,
  { code, person, item }: Pick<Change, 'code' | 'person'> & { item: { title: string } },
  now: Now,
  more: More = {},
): void {
  town.changes = [...(town.changes ?? []), { now, code, person, title: item.title, ...more }];
}

/** An order has another day or hour from now on. */
export function moveBooking(
  town: Town,
  order: KeptOrder,
  when: Partial<Pick<KeptOrder, 'date_for' | 'time' | 'planned'>>,
  more: More,
): void {
  const { date_for, time, moved_from = date_for ?? undefined } = order;
  Object.assign(order, when);
  order.moved_from = moved_from === order.date_for ? undefined : moved_from;
  bookingIs(town, order, 'at another time', { was: { date_for, time }, ...more });
}
