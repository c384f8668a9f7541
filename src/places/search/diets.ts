import type { CatalogueItem } from '../types';
import { thingsIn } from './in-english';
import { plain } from './letters';
import { otherWordFor, unwantedIn } from './match';
import { thingMeant, tie } from './things';
import type { SearchQuery } from './types';

/** What nobody eats who is called so, by the first names of their rows in `things.ts`. */
const NEVER: Record<string, readonly string[] | undefined> = {
  vegan: 'meat fish seafood chicken goat octopus crab lobster prawn squid thunfisch steak'.split(' '),
};

const nameOf = (word: string): string => thingMeant(otherWordFor(word) ?? word)?.name ?? '';

/** "Kingfish" is fish. */
const partOf = (word: string): string => word.replace(/^\w+(?=fish$)/, '');

/** Tells whether a dish, as far as it says, suits whoever named a diet; a fish that they ask for beside it does, too. */
export function suits(typed: string, { words, beside }: SearchQuery): (item?: CatalogueItem) => boolean {
  const never = [...words, ...beside].flatMap(word => NEVER[nameOf(word)] ?? []);
  if (!never.length) return () => true;
  const unwanted = unwantedIn(typed).map(nameOf);
  const named = thingsIn(typed);
  const out = new Set(never.filter(name => !named.has(name) || unwanted.includes(name)));
  return item =>
    item?.cat !== 'food' ||
    !tie(plain(`${item.name} ${item.desc} ${item.k6 ?? ''}`))
      .split(' ')
      .some(word => out.has(thingMeant(partOf(word))?.name ?? ''));
}
