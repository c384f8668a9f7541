import { dayAndHour, isUnderWay, lastDay } from '../../places/orders/states';
import { niceThen, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import type { Order } from '../types';
import { comesAt } from './hours';
import { type OtherTrip, otherRow } from './other-trips';

/** Everything that somebody has booked in one list, day by day and in the order in which it happens. */

interface Row {
  day: string;
  at: string;
  markup: Html;
}

/** Who lives in a house has it today, too. */
const dayOf = (from: string, to = from): string => {
  const today = townDay();
  return from < today && to >= today ? today : from;
};

/** What has no day comes after what is today, for that has an hour; of what is over the latest comes first. */
export function byDay(
  orders: readonly Order[],
  row: (order: Order) => Html,
  others: readonly OtherTrip[],
  latestFirst: boolean,
): Html[] {
  const isStay = ({ cat }: Order): boolean => cat === 'stay';
  const ofOrder = (order: Order): Row => ({
    day: dayOf(dayAndHour(order)[0], isUnderWay(order) ? lastDay(order) : undefined),
    at: comesAt(order),
    markup: row(order),
  });
  const place = ({ day }: Row): string => day || (latestFirst ? '' : `${townDay()} later`);
  const rows = [
    ...orders.filter(order => !isStay(order)).map(ofOrder),
    ...others.map(trip => ({ day: dayOf(trip.day, trip.to), at: trip.at ?? '', markup: otherRow(trip) })),
    // The boat that brings somebody to their room comes before it.
    ...orders.filter(isStay).map(ofOrder),
  ].sort((a, b) => place(a).localeCompare(place(b)) || a.at.localeCompare(b.at));
  const all = latestFirst ? rows.reverse() : rows;
  return [...new Set(all.map(({ day }) => day))].map(
    (day, at) =>
      html`<section class="ord-d">${day ? html`<h3>${niceThen(day)}</h3>` : !latestFirst && at > 0 && html`<h3>Any day</h3>`}<ul class="ords">${all
        .filter(one => one.day === day)
        .map(({ markup }) => markup)}</ul></section>`,
  );
}
