import { buying } from '../../places/catalogue/buying';
import { listing } from '../../places/search/listing-words';
import { BEGINS, likeness, SAME } from '../../places/search/sentence/letters';
import { meanings, otherWordFor, spoken } from '../../places/search/sentence/match';
import { isAside, isSmall } from '../../places/search/sentence/small-words';
import { alsoCalled } from '../../places/search/sentence/things';
import { isDoing } from '../../places/search/typed-words';
import type { SearchQuery } from '../../places/search/types';
import type { CatalogueItem } from '../../places/types';

/** A "cot" is no cotton. */
const SURE = 4;

function saying(...texts: (string | undefined)[]): (typed: string) => boolean {
  const words = spoken(texts.join(' ')).split(' ');
  const isIn = (meant: string): boolean =>
    words.some(word => likeness(meant, word) >= (meant.length < SURE ? SAME : BEGINS));
  return typed => [typed, ...meanings(otherWordFor(typed) ?? typed), ...alsoCalled(typed)].some(isIn);
}

/** A listing is no wish under any of the words by which it is found, and whatever is eaten is a dish. */
function foundBy(item: CatalogueItem): (typed: string) => boolean {
  const { said: [name, kind, more] = [item.name, [], []], has = [] } = listing(item) ?? {};
  return saying(name, ...kind, ...more, ...has, item.cat === 'food' ? 'dish' : '');
}

/**
 * Whether a sentence wants something of a listing that it doesn't tell of itself: a cot, no onions, four bags. Its number
 * stands in a field where it was `counted` by that word.
 */
export function hasWishes(
  { groups, counts, things }: SearchQuery,
  item: CatalogueItem,
  counted?: string,
): boolean {
  const isNamed = saying(item.name, item.k6, item.sub);
  const isTold = foundBy(item);
  // Another thing that is bought has its own number: juice is no samosa.
  const isAnother = (group: readonly string[]): boolean =>
    buying(item) === 'cart' && !group.some(isNamed) && counts.some(({ noun }) => group.includes(noun));
  const own = groups.filter(group => !isAnother(group)).flat();
  const isOpen = (word: string): boolean =>
    word !== counted && ![isAside, isDoing, isTold].some(is => is(word));
  // A number alone tells nobody anything.
  const tells = (thing: string): boolean =>
    thing.split(' ').some(word => !/\d/.test(word) && !isSmall(word)) &&
    (groups.length < 2 || own.some(word => thing.includes(word)));
  const inField = counted === undefined ? undefined : things.findLast(thing => thing.includes(counted));
  return own.some(isOpen) || things.some(thing => thing !== inField && tells(thing));
}
