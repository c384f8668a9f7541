import { soldOut } from './catalogue/buying';
import { whyTaken } from './catalogue/start-times';
import { costFor } from './prices/day-prices';
import { type Guests, isBed, placesNeeded } from './prices/price';
import type { CatalogueItem } from './types';
import { howManyFit } from './who-comes';

/** What is proposed to people who have not chosen: whoever fills something in for them asks here first. */

/** A thing takes all of them, and others have left it free, as far as that was asked for. Who comes together shares no dorm. */
export const takesAll = (item: CatalogueItem, who: Guests): boolean =>
  who.people <= howManyFit(item) &&
  (who.people === 1 || !isBed(item)) &&
  !soldOut(item) &&
  !(who.date && whyTaken(item, who.date, who.time, placesNeeded(item, who), who.people));

/** Those of some things that do, the cheapest for them first. */
export const proposedFor = (things: readonly CatalogueItem[], who: Guests): CatalogueItem[] =>
  things.filter(item => takesAll(item, who)).sort((a, b) => costFor(a, who) - costFor(b, who));

/** The first of these; where nothing takes them all, what takes the most. */
export const oneFor = (things: readonly CatalogueItem[], who: Guests): CatalogueItem | undefined =>
  proposedFor(things, who)[0] ?? things.toSorted((a, b) => howManyFit(b) - howManyFit(a))[0];
