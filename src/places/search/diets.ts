import type { CatalogueItem } from '../types';
import { plain } from './sentence/letters';
import { otherWordFor } from './sentence/match';
import { isSmall } from './sentence/small-words';
import { thingMeant, tie } from './sentence/things';
import type { SearchQuery } from './types';

/** What nobody eats who is called so, or wants none of that, by the first names of their rows in `things.ts`. */
export const MEAT: readonly string[] =
  'meat fish seafood chicken goat beef octopus crab lobster prawn squid thunfisch steak'.split(' ');
const NEVER: Record<string, readonly string[] | undefined> = { vegan: MEAT, meat: MEAT };

const thingIn = (word: string): string => thingMeant(otherWordFor(word) ?? word)?.name ?? '';

/** "Kingfish" is fish. */
const partOf = (word: string): string => word.replace(/^\w+(?=fish$)/, '');

/**
 * Tells whether a thing, as far as it says, suits whoever named a diet, or wants it without something. Who has no water in
 * the house still needs a plumber.
 */
export function suitsDiet({ words, beside }: SearchQuery, unwanted: readonly string[]) {
  const without = unwanted.flatMap(word => (isSmall(word) ? [] : thingIn(word) || []));
  const never = new Set([
    ...without,
    ...[...words, ...beside, ...without].flatMap(one => NEVER[thingIn(one)] ?? []),
  ]);
  return ({ cat, name, desc, k6 = '' }: CatalogueItem): boolean =>
    !never.size ||
    cat === 'service' ||
    !tie(plain(`${name} ${desc} ${k6}`))
      .split(' ')
      .some(word => never.has(thingMeant(partOf(word))?.name ?? ''));
}
