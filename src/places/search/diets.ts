import type { CatalogueItem } from '../types';
import { plain } from './letters';
import { otherWordFor } from './match';
import { thingMeant, tie } from './things';
import type { SearchQuery } from './types';

/** What nobody eats who is called so, by the first names of their rows in `things.ts`. */
const NEVER: Record<string, readonly string[] | undefined> = {
  vegan: 'meat fish seafood chicken goat octopus crab lobster prawn squid thunfisch steak'.split(' '),
};

const neverOf = (word: string): readonly string[] =>
  NEVER[thingMeant(otherWordFor(word) ?? word)?.name ?? ''] ?? [];

/** "Kingfish" is fish. */
const partOf = (word: string): string => word.replace(/^\w+(?=fish$)/, '');

/** Tells whether a dish, as far as it says, suits whoever named a diet. */
export function suitsDiet({ words, beside }: SearchQuery): (item: CatalogueItem) => boolean {
  const never = new Set([...words, ...beside].flatMap(neverOf));
  return ({ cat, name, desc, k6 = '' }) =>
    !never.size ||
    cat !== 'food' ||
    !tie(plain(`${name} ${desc} ${k6}`))
      .split(' ')
      .some(word => never.has(thingMeant(partOf(word))?.name ?? ''));
}
