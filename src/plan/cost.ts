import { costOf, newDays, readPrices } from '../places/prices/day-prices';
import { isBed, v42Person } from '../places/prices/price';
import type { CatalogueItem } from '../places/types';

/** What a thing costs for a party: the same in every planner, and the same as in the cart. */

export interface Guests {
  people: number;
  /** Where it is a place to stay. */
  nights?: number;
  /** The day, or the first night; seasons and deals change prices. */
  date?: string;
}

/** How many people a plan is for. */
export const partySize = ({ adults, kids }: { adults?: number; kids?: number }): number =>
  Math.max(1, adults ?? 0) + (kids ?? 0);

/** One of them is a meal for one; what is sold by the dozen, the jar or the pot is not. */
const DISH = /^food\.(meal|seafood|dish|home|restaurant|street)$/;
const isDish = ({ cat, k6, unit }: CatalogueItem): boolean =>
  cat === 'food' && !unit && (!k6 || DISH.test(k6));

/** How many of a thing a party takes: nights of a stay, people where each of them pays or eats, else one. */
export const quantityOf = (item: CatalogueItem, { people, nights = 1 }: Guests): number =>
  item.cat === 'stay' ? Math.max(1, nights) : v42Person(item) || isDish(item) ? people : 1;

/** The people of a cart line, where each pays for every night. */
const peopleOf = (item: CatalogueItem, { people }: Guests): { people?: number } =>
  isBed(item) ? { people } : {};

const lineOf = (item: CatalogueItem, party: Guests) => ({
  qty: quantityOf(item, party),
  date: party.date ?? '',
  ...peopleOf(item, party),
});

/** 0 for what is free or has no price yet. */
export const costFor = (item: CatalogueItem, party: Guests): number => costOf(lineOf(item, party), item);

/** Asks for the prices of the days that were never asked for; tells whether that changes what something costs. */
export const readCosts = (wanted: readonly { item: CatalogueItem; party: Guests }[]): Promise<boolean> =>
  readPrices(wanted.map(({ item, party }) => ({ item, days: newDays(lineOf(item, party), item) })));
