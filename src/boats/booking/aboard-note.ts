/*
 * Extends the note of a boat booking with the helpers, food and flight from the open booking
 * sheet. It takes the arguments of v42CartAdd and returns them with only the note changed, or
 * undefined when the item is not the open trip.
 */
import type { v42CartAdd } from '../../market/cart/cart';
import { V42 } from '../../market/state';
import { joined } from '../../shell/text/text';
import { flightOn, HELPERS, openTrip } from './aboard';

/** What the business reads of a boat trip's guests; notes to businesses are in English. */

type Adding = Parameters<typeof v42CartAdd>;

/**
 * A count of 2 turns "guide" into "guides"; 1 leaves it alone.
 */
const named = (one: string, count: number): string => (count > 1 ? `${one}s`.replace(/ys$/, 'ies') : one);

const helpers = (): string =>
  Object.entries(V42.bk!.help ?? {})
    .filter(([, count]) => count > 0)
    .map(([kind, count]) => `+${count} ${named(HELPERS[kind]!.toLowerCase(), count)} (own, free)`)
    .join(', ');

export function notePeopleAndFood(...[item, qty, date, note, extras]: Adding): Adding | undefined {
  // Must come before V42.bk is read: the sheet's answers belong to the open trip alone.
  if (openTrip()?.id !== item.id) return undefined;
  const [fly, { diet }] = [flightOn(date ? [date] : []), V42.bk!];
  const told = joined(note, helpers(), diet?.trim() && `Food: ${diet.trim()}`, fly && `Flight at ${fly}`);
  return [item, qty, date, told, extras];
}
