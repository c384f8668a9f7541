import { v30Item } from '../../places/catalogue/find';
import { landingOf, THE_BOAT } from '../../places/orders/booking-note';
import { lastDay } from '../../places/orders/states';
import { V30 } from '../../places/state';
import { newKey } from '../../server/requests/outbox';
import type { CartLine } from '../types';

/** What of the cart goes along with something else there: a porter with his boat, a photographer with one of two sails. */

/** By this name its order, the carts of friends and whatever goes along know a line for good. It gets it when one of them asks. */
export function keyOf(line: CartLine): string {
  line.key ??= newKey();
  return line.key;
}

/** Also one that is no longer offered. */
const isHouse = ({ id, nights }: CartLine): boolean => nights !== undefined || v30Item(id)?.cat === 'stay';

/** A line takes place on a day; where nobody has chosen one yet, it may. */
function isThen(line: CartLine, day: string): boolean {
  const { date, qty } = line;
  const last = lastDay({ cat: isHouse(line) ? 'stay' : undefined, date_for: date, qty });
  return !date || !day || (date <= day && day <= last);
}

/** A boat that waits for the same landing. */
const fetches = (line: CartLine, other: CartLine): boolean =>
  line.place === THE_BOAT && other.place !== THE_BOAT && landingOf(line) === landingOf(other);

/**
 * What a line goes along with, as long as that is for the same day. It knows it by its key. A porter may also meet another
 * boat for the same landing; and carts of earlier versions know only the listing to which something was added.
 */
export function goesWith(line: CartLine): CartLine | undefined {
  const { along, beside, place, date } = line;
  if (!along && !beside && place !== THE_BOAT) return undefined;
  const others = V30.cart.filter(one => one !== line && isThen(one, date));
  return (
    others.find(({ key }) => along && key === along) ??
    others.find(one => fetches(line, one)) ??
    others.find(({ sid }) => !along && beside && sid === beside)
  );
}

/** The same, where it is of no use without that: whoever was to come to a house comes to the next one. */
function leansOn(line: CartLine): CartLine | undefined {
  const other = goesWith(line);
  return other && !isHouse(other) ? other : undefined;
}

/** The same, where it has to be paid here, too: what friends share another one of them may pay. */
export function needs(line: CartLine): CartLine | undefined {
  const other = leansOn(line);
  return other?.copied === undefined ? other : undefined;
}

/** Before lines leave the phone each has its key, and names by one what it goes along with. */
export function nameAll(lines: readonly CartLine[]): void {
  for (const line of lines) {
    keyOf(line);
    const other = goesWith(line);
    if (other) line.along = keyOf(other);
  }
}

/** All that goes along with a line. */
export const alongWith = (line: CartLine): CartLine[] => V30.cart.filter(one => goesWith(one) === line);

/** Lines leave the cart, and with them what is of no use without them. Gives all that has left. */
export function takeOut(lines: readonly CartLine[]): CartLine[] {
  const before = V30.cart;
  const leaning = before.filter(one => lines.includes(leansOn(one)!));
  V30.cart = before.filter(one => !lines.includes(one));
  // A porter may meet another boat.
  const useless = leaning.filter(one => !goesWith(one));
  V30.cart = V30.cart.filter(one => !useless.includes(one));
  return before.filter(one => !V30.cart.includes(one));
}

/** Something else knows a line by another key: from now on so does whatever goes along with it here. */
export function rename(line?: CartLine, key = line?.key): void {
  if (!line || line.key === key) return;
  const others = alongWith(line);
  line.key = key;
  for (const one of others) one.along = key;
}

/** Nothing else in the cart changes with it. */
export const standsAlone = (line: CartLine): boolean => !goesWith(line) && !alongWith(line).length;
