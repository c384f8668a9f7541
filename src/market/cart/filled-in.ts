import { comesToYou, isHelp } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { knownRecord } from '../../places/catalogue/item-record';
import { isRide } from '../../places/categories/sections';
import { THE_BOAT } from '../../places/orders/booking-note';
import { houseName } from '../../places/orders/where-to';
import { v42Person } from '../../places/prices/price';
import { V30 } from '../../places/state';
import { theStay, toCome } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { flightSaid, guestsOf, sayFlight } from '../../places/visit';
import { howManyFit, inRooms } from '../../places/who-comes';
import { add } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { airportBoat } from '../arriving/airport-boat';
import { fetches, goesHome, housedAt } from '../booking/ride';
import type { CartLine } from '../types';
import { goesWith } from './along';

/** What the app has filled into the cart by itself: it follows when something else is chosen or taken out. */

type Where = 'place' | 'to';

const nameOf = ({ name, k6, shop }: CatalogueItem): string => houseName(name, k6, shop?.name);

/** Nobody has said it. Carts of earlier versions don't tell: there it is the name of a house. */
const isFilledIn = (line: CartLine, where: Where): boolean =>
  line[where] === undefined ||
  (line.unsaid?.includes(where) ?? DB.items.some(one => one.cat === 'stay' && nameOf(one) === line[where]));

/** It comes to that house, or takes its guests there, and nobody has said so: with other days of the house it has another one. */
export function livesBy(line: CartLine, { id, date, qty }: CartLine): boolean {
  const house = v30Item(id);
  const isThere = (where: Where): boolean => line[where] === nameOf(house!) && isFilledIn(line, where);
  const isThen = date <= line.date && line.date <= add(date, qty);
  return house?.cat === 'stay' && date !== '' && isThen && (isThere('place') || isThere('to'));
}

/** The boat that fetches somebody from the airport: a line is that boat, or who meets it. */
function boatOf(line: CartLine, item: CatalogueItem): CatalogueItem | undefined {
  const boat = line.place === THE_BOAT ? v30Item(goesWith(line)?.id ?? '') : item;
  return boat && isRide(boat) && (line.lands || fetches(boat)) ? boat : undefined;
}

/** Where the house says that a line goes; nothing where it asks for no such place. */
function byHouse(line: CartLine, item: CatalogueItem, where: Where): string | undefined {
  if (where === 'place') {
    // Where somebody was who called for help, they wait.
    const waits = isHelp(item) && line.place;
    return comesToYou(knownRecord(item)) && !waits ? toCome(item, line.date || undefined) : undefined;
  }
  const boat = boatOf(line, item);
  return boat && (housedAt(boat, line.date) ?? '');
}

/** Where the boat that was chosen doesn't go to their house, the one that is proposed takes them there. Tells whether it changed. */
function boatHome(line: CartLine): boolean {
  const { lands, unsaid = [], people, date, time } = line;
  const item = v30Item(line.id);
  const chosen = v30Item(line.chosen ?? line.id);
  const house = theStay(true, date)?.name;
  if (!item || !chosen || !house || boatOf(line, item) !== item || !isFilledIn(line, 'to')) return false;
  // Who books it by hand may know where they go first.
  if (!lands && !unsaid.includes('to')) return false;
  const boat = goesHome(chosen, date)
    ? chosen
    : airportBoat(DB.items, { ...guestsOf(people), date, time: time ?? lands });
  if (!boat || boat === item || !goesHome(boat, date)) return false;
  const qty = v42Person(boat) ? (people ?? line.qty) : 1;
  const listing = { id: boat.id, sid: boat.srvId, qty, seats: undefined, why: undefined };
  Object.assign(line, listing, { chosen: boat === chosen ? undefined : chosen.id });
  toast(html`Another boat takes you to ${house}: ${boat.name}`, 5000);
  return true;
}

/**
 * Who comes to the guest comes to their house, and the boat from the airport takes them there, unless they have said
 * another place; tells whether that has changed anything. Without another house they go on to the last one, unless it is
 * `gone`.
 */
export function followHouse(gone = false): boolean {
  let changed = false;
  for (const line of V30.cart) {
    changed = boatHome(line) || changed;
    const item = v30Item(line.id);
    for (const where of item ? (['place', 'to'] as const) : []) {
      const { unsaid = [], [where]: before } = line;
      const house = isFilledIn(line, where) ? byHouse(line, item!, where) : undefined;
      if (house === undefined || house === (before ?? '') || !(house || gone)) continue;
      Object.assign(line, { [where]: house || undefined, unsaid: [...new Set([...unsaid, where])] });
      changed = true;
    }
  }
  return changed;
}

/** Somebody has said where to come: from now on that stays. */
export const saidPlace = (line: CartLine, place: string): void =>
  void Object.assign(line, { place, unsaid: (line.unsaid ?? []).filter(one => one !== 'place') });

/** A boat from the airport has another day: so has the flight that was named for it. */
export function flightMoves({ date, lands }: CartLine, day: string): void {
  const flight = flightSaid('arrive');
  if (day && flight?.at === `${date}T${lands}`) sayFlight('arrive', { ...flight, at: `${day}T${lands}` });
}

/** Who was to sleep in a room that is taken out sleeps in those that were booked with it, as far as they have beds. */
export function shareRooms({ id, sharing, date }: CartLine): void {
  if (!sharing) return;
  const house = v30Item(id)?.shop?.slug;
  const rooms = V30.cart.flatMap(line => {
    const item = v30Item(line.id);
    const isWith = item?.shop?.slug === house && line.sharing === sharing && line.date === date;
    return item && isWith ? [{ line, item }] : [];
  });
  const sleepers = inRooms(
    rooms.map(({ item }) => item),
    sharing,
  );
  for (const [i, { line, item }] of rooms.entries()) line.people = Math.min(sleepers[i]!, howManyFit(item));
}
