import type { Apart, Promised } from '../../../src/places/orders/promised';
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { add, momentOf, townTime } from '../../../src/shell/calendar/dates';
import type { Who } from '../../concerned/whose-time';
import type { Stretch } from '../../market/booking/same-thing';
import { guestOf } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

declare module '../../concerned/kind' {
  interface Questions<B> {
    /** What it brings on a day to whoever has promised it, and whose time it takes. */
    day(town: Town, booked: B, day: string): Kept[];
  }
}

/** Whose day it is: the business that has sold it, the boat that it takes, those who do it with their own hands. */
export interface Whose {
  business?: number | null;
  boat?: number | null;
  hands?: readonly (Who | undefined)[];
}

/** As it is kept: with the time that it takes of whoever has to be there. */
export interface Kept extends Promised {
  takes?: Pick<Stretch, 'from' | 'until'>;
  whose: Whose;
}

export type Other = Pick<Kept, 'qty' | 'time' | 'code' | 'takes' | 'whose' | 'cash' | 'told'> & {
  of?: [kind: Apart, id: string];
  title: string;
  person?: number;
  phone?: string;
  /** Somebody else for whom it was booked: whoever does it looks for them. */
  comes?: WhoComes;
  paid: boolean;
};

/** What stands in the list of a day without being a booking of a business. Without a person it is for people who have no account. */
export const apart = (
  town: Town,
  { of, title, person = 0, phone = '', comes, paid, ...more }: Other,
): Kept => ({
  item: { title },
  ...more,
  note: '',
  apart: of,
  status: paid ? 'paid' : 'confirmed',
  client: comes ?? guestOf(town, { person, phone, guest: 'By telephone' }),
});

/** Seats on one thing: those of each guest, and the rest of them together. Once it is back, all have had it. */
export const eachGuest = (
  town: Town,
  trip: Omit<Other, 'qty' | 'person' | 'phone' | 'paid' | 'cash' | 'told'>,
  seats: Pick<Other, 'qty' | 'person' | 'phone' | 'paid' | 'cash' | 'told'>[],
  others: number,
): Kept[] => {
  const all = [
    ...seats.map(seat => apart(town, { ...seat, ...trip })),
    ...(others > 0 ? [apart(town, { ...trip, qty: others, paid: true })] : []),
  ];
  const isOver = trip.takes !== undefined && trip.takes.until <= Date.now();
  return isOver ? all.map(one => ({ ...one, status: 'completed' })) : all;
};

export const HOUR = 3_600_000;

export const starts = (day: string, time: string, minutes = 60): Kept['takes'] => {
  const from = momentOf(`${day} ${time}`);
  return { from, until: from + minutes * 60_000 };
};

/** Nobody has named an hour: it may be any of the day. */
export const allOf = (day: string): Kept['takes'] => ({
  from: momentOf(`${day} 00:00`),
  until: momentOf(`${add(day, 1)} 00:00`),
});

/** What somebody carries to a guest, with their boat or on foot. */
export function brings(
  at: number,
  day: string,
  {
    title,
    by: hands,
    opens,
    ...about
  }: Pick<Kept, 'client' | 'takes' | 'cash'> & {
    title: string;
    by: Whose['hands'];
    opens: 'carry' | 'runs';
  },
): Kept[] {
  const [date, time] = townTime(at).split(' ');
  if (date !== day) return [];
  const whose = { hands };
  return [
    { ...about, item: { title }, qty: 1, time, note: '', status: 'on_the_way', apart: [opens, ''], whose },
  ];
}
