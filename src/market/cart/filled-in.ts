import { comesToYou, isHelp } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { knownRecord } from '../../places/catalogue/item-record';
import { isRide } from '../../places/categories/sections';
import { landingOf, THE_BOAT } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import { toCome } from '../../places/the-stay';
import type { CatalogueItem } from '../../places/types';
import { howManyFit, inRooms } from '../../places/who-comes';
import { fetches, housedAt } from '../booking/ride';
import type { CartLine } from '../types';

/** What the app has filled into the cart by itself: it follows when something else is chosen or taken out. */

type Where = 'place' | 'to';

/** The boats that wait for the same landing. */
const fetchedBy = (line: CartLine): CatalogueItem[] =>
  V30.cart
    .filter(one => landingOf(line) !== '' && landingOf(one) === landingOf(line))
    .flatMap(({ id }) => v30Item(id) ?? [])
    .filter(isRide);

/** Where the house says that a line goes; nothing where it asks for no such place. */
function byHouse(line: CartLine, item: CatalogueItem, where: Where): string | undefined {
  if (where === 'place') {
    // Where somebody was who called for help, they wait.
    const waits = isHelp(item) && line.place;
    return comesToYou(knownRecord(item)) && !waits ? toCome(item, line.date || undefined) : undefined;
  }
  const boat = fetchedBy(line)[0] ?? (fetches(item) ? item : undefined);
  return boat && (housedAt(boat, line.date) ?? '');
}

/**
 * Who comes to the guest comes to their house, and the boat from the airport takes them there, unless they have said
 * another place; tells whether that has changed anything. Without another house they go on to the last one, unless it is
 * `gone`.
 */
export function followHouse(gone = false): boolean {
  let changed = false;
  for (const line of V30.cart) {
    const item = v30Item(line.id);
    for (const where of item ? (['place', 'to'] as const) : []) {
      const { unsaid = [], [where]: before } = line;
      const house = before === undefined || unsaid.includes(where) ? byHouse(line, item!, where) : undefined;
      if (house === undefined || house === (before ?? '') || !(house || gone)) continue;
      Object.assign(line, { [where]: house || undefined, unsaid: [...new Set([...unsaid, where])] });
      changed = true;
    }
  }
  return changed;
}

/** Somebody has said where to come: from now on that stays. */
export const saidPlace = (line: CartLine, place: string): void =>
  void Object.assign(line, { place, unsaid: line.unsaid?.filter(one => one !== 'place') });

/** A porter who meets the boat from the airport has nobody to meet without it. */
export const waitsFor = (line: CartLine, boat: CartLine): boolean =>
  line.place === THE_BOAT &&
  landingOf(line) === landingOf(boat) &&
  fetchedBy(boat)
    .map(({ id }) => id)
    .join() === boat.id;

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
