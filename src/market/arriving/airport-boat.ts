import { DB } from '../../places/catalogue/db';
import { oneFor, proposedFor } from '../../places/proposed';
import type { CatalogueItem } from '../../places/types';
import { guestsOf } from '../../places/visit';
import { goesHome } from '../booking/ride';
import { inTab } from '../dates-and-guests/tabs';

/** The boat that fetches whoever comes by plane. */

export const sold = (item: CatalogueItem): boolean => item.srvId !== undefined && item.price > 0;

/** A boat that carries people, and is no trip. */
const CARRIES = /transfer|taxi|speedboat/i;
const TRIP = /snorkel|sail|fishing|sandbank/i;

/** The one that is proposed to them, if it can be to their own shore; one of the `full` ones only where there is no other. */
export function airportBoat(
  items: readonly CatalogueItem[] = DB.items,
  who = guestsOf(),
  full: readonly string[] = [],
): CatalogueItem | undefined {
  const boats = items.filter(item => sold(item) && inTab(item, 'boats'));
  const named = boats.filter(({ name }) => /airport/i.test(name));
  const all = named.length ? named : boats.filter(({ name }) => CARRIES.test(name) && !TRIP.test(name));
  const free = all.filter(({ id }) => !full.includes(id));
  const some = free.length ? free : all;
  return proposedFor(some, who).find(boat => goesHome(boat, who.date ?? '')) ?? oneFor(some, who);
}
