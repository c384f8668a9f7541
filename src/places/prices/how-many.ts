import { money0 } from '../../shell/text/money';
import type { CartLine } from '../cart';
import { atTable } from '../catalogue/buying';
import { MOST_PEOPLE } from '../limits';
import type { CatalogueItem } from '../types';
import { CHOSEN, chosenFor, guestsFor, partyFor } from '../visit';
import {
  countedBy,
  isDish,
  isForEach,
  isPersonal,
  isWholeBoat,
  kidsAboard,
  quantityOf,
  v42Person,
} from './price';

/** How many of a thing one tap puts into the cart. */

/**
 * So many of it, or so many hours, were asked for; 0 where nobody knows how many that are. At a table everybody eats,
 * whatever two of them want, and a boat for one party is one.
 */
export function askedOf(item: CatalogueItem): number | undefined {
  const { pieces, hours, people = 0 } = CHOSEN.counted(item);
  if (people > MOST_PEOPLE && pieces === undefined && isDish(item)) return people;
  if ((people && atTable(item)) || isWholeBoat(item)) return undefined;
  return countedBy(item) === 'hour' ? hours : pieces;
}

/** For how many it is booked, by what was said of this thing, else of the visit; 0 while nobody has said that. */
export const peopleFor = (item: CatalogueItem): number =>
  chosenFor(item).people || (isForEach(item) && askedOf(item)) || (isPersonal(item) ? 0 : partyFor(item));

/**
 * As many as were asked for. What is priced for each person comes for all who are on the visit, as the search has counted
 * it, and a dish for those who were named with it.
 */
export function forAll(item: CatalogueItem): Pick<CartLine, 'qty' | 'kids'> {
  const asked = askedOf(item);
  if (asked) return { qty: asked };
  if (!v42Person(item)) return { qty: quantityOf(item, { people: chosenFor(item).people || 1 }) };
  const party = guestsFor(item);
  return { qty: quantityOf(item, party), kids: kidsAboard(item, party) || undefined };
}

/** What that costs, on the button that does it: "2 × KES 700". */
export function priceForAll(item: CatalogueItem): string {
  const { qty } = forAll(item);
  return `${qty > 1 ? `${qty} × ` : ''}${money0(item.price)}`;
}
