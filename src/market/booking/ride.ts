import { comesToYou, isParcel } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { knownRecord } from '../../places/catalogue/item-record';
import { hasHour, hasTimes } from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import { bookedItem } from '../../places/orders/booked-item';
import { myOrders } from '../../places/orders/my-orders';
import { isOff } from '../../places/orders/states';
import { placeText } from '../../places/orders/where-text';
import { V30 } from '../../places/state';
import { theStay, toCome } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN, flightSaid, visitDays } from '../../places/visit';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, value } from '../../shell/operations-table';
import { btJ } from '../../town/boats/jetties';
import type { Jetty } from '../../town/boats/jetty-list';
import { isBy, onlyTo } from '../../town/boats/leads-to';
import type { Word } from '../../words';
import { type OpenBooking, V42 } from '../state';
import { besidesOrders, type OtherTrip } from '../trips/other-trips';
import type { CartLine, Order } from '../types';

/** What the booking sheet asks for a ride: when it comes, and for the airport also the flight and the house. */

/** A ride, or somebody who comes to the guest, without start times of their own: they come at the hour that is asked for. */
export const asksHour = (item: CatalogueItem): boolean =>
  hasHour(item) && !hasTimes(item) && !V42.bk!.times.length;

const forFlights = ({ name }: CatalogueItem): boolean => /airport|flight/i.test(name);

/** A boat that waits at the airport for whoever lands there. */
export const fetches = (item?: CatalogueItem): boolean =>
  item !== undefined && isRide(item) && forFlights(item);

/** It was booked for their flight, whether they know its number or not. */
export const isForFlight = (order: Pick<Order, 'flight' | 'item' | 'off_sale'>): boolean =>
  Boolean(order.flight) || fetches(bookedItem(order));

/** The rides from the airport that were asked for and are still to come. */
export const ridesFromFlight = (): OtherTrip[] =>
  besidesOrders().filter(({ airport, tab }) => airport === 'arrive' && tab === 0);

/** Whether a boat from the airport lies in the cart, or is booked for the day on which they come. */
export function isFetched(): boolean {
  const comes = theStay(true)?.from ?? flightSaid('arrive')?.at.slice(0, 10);
  const isThen = (day: string): boolean => (comes ? day === comes : day >= townDay());
  return (
    V30.cart.some(({ id }) => fetches(v30Item(id))) ||
    (myOrders() ?? []).some(
      order => !isOff(order) && fetches(bookedItem(order)) && isThen(order.date_for ?? ''),
    ) ||
    ridesFromFlight().some(({ day }) => isThen(day))
  );
}

/**
 * A boat from the airport comes when the flight lands, or the visit begins, whatever is done on other days: unless a
 * sentence has asked for it on one, or they are here already.
 */
export function rideDay(item: CatalogueItem): string {
  if (!fetches(item) || CHOSEN.counted(item).day) return '';
  const day = flightSaid('arrive')?.at.slice(0, 10) || theStay(true)?.from || visitDays()?.from || '';
  return day >= townDay() ? day : '';
}

/** The only jetty to which a boat goes. */
const onlyJetty = ({ name }: CatalogueItem): Jetty | undefined => btJ(onlyTo(name) ?? null);

/** The house to which a boat from the airport takes them: one that goes to Shela takes nobody to another island. */
export function housedAt(boat: CatalogueItem, on: string): string | undefined {
  const stay = theStay(true, on);
  const jetty = onlyJetty(boat);
  return !jetty || !stay || isBy(jetty, [stay.lat ?? 0, stay.lng ?? 0]) ? stay?.name : undefined;
}

/** It goes wherever they sleep, or at least there. */
export const goesHome = (boat: CatalogueItem, on: string): boolean =>
  !onlyJetty(boat) || housedAt(boat, on) !== undefined;

/** What is known of the flight, where the boat comes on its day. */
export function rideKnown(item: CatalogueItem, on: string): Partial<OpenBooking> {
  const { flight = '', at = '' } = (fetches(item) && flightSaid('arrive')) || {};
  const [day = '', hour = ''] = at.split('T');
  return day !== '' && on === day ? { flight, t: hour } : {};
}

/** The house to which a boat from the airport takes them, until they have typed another place. */
const takesTo = (item: CatalogueItem, { to, days }: OpenBooking): string | undefined =>
  to ?? (fetches(item) ? housedAt(item, days.a) : undefined);

type Typed = 'flight' | 'to' | 'said' | 'place';

const words = (name: Typed, title: Word, more: Html, typed = V42.bk![name]): Html =>
  html`<label class="field">${label(title)}<input name="${name}" data-keeps autocomplete="off" value="${typed}" ${more} ${on(
    'input',
    'rideTyped',
    self,
  )}></label>`;

export const rideFields = (item: CatalogueItem): Html =>
  html`<label class="field">${isRide(item) ? html`Pick me up at` : html`Time`}<input type="time" name="hour" value="${V42.bk!.t}" ${on('change', 'chooseStartTime', value)}></label>${
    forFlights(item) &&
    html`${words('flight', 'Flight', html`maxlength="10" autocapitalize="characters"`)}${words('to', 'Take me to', html`maxlength="80"`, takesTo(item, V42.bk!))}`
  }`;

export const saidField = (): Html => words('said', 'Also tell the business', html`maxlength="300"`);

/** Where somebody comes who is booked for that day. */
export const placeFor = (item: CatalogueItem, { place, days }: OpenBooking): string =>
  place ?? toCome(item, days.dates[0]);

export const comesField = (item: CatalogueItem): Html => {
  const where = html`maxlength="120" placeholder="${label('House, lane, door')}"`;
  const parcel = isParcel(item);
  return html`${words('place', parcel ? 'Where to collect it' : 'Where to come', where, placeText(placeFor(item, V42.bk!)))}${parcel && words('to', 'Where it goes', where)}`;
};

/** Nobody has said yet where a parcel goes. */
export const lacksEnd = (item: CatalogueItem): boolean =>
  isParcel(item) && comesToYou(knownRecord(item)) && !V42.bk!.to?.trim();

/** Kept as it is typed; the field says so too, so that drawing anew leaves it alone. */
export function rideTyped(field: HTMLInputElement): void {
  V42.bk![field.name as Typed] = field.value;
  field.setAttribute('value', field.value);
  // These stand beside the button, too.
  if (field.name !== 'flight') run(call('v42BRe'));
}

/** The flight that it waits for, and where it goes or somebody comes, as far as that was typed. */
export const rideHolds = ({ flight, to, place }: OpenBooking): Pick<CartLine, 'flight' | 'to' | 'place'> => ({
  flight: flight?.trim() || undefined,
  to: to?.trim() || undefined,
  place: place?.trim() || undefined,
});
