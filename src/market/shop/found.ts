import { askKitchen } from '../../places/card/ask-kitchen';
import { soldOut } from '../../places/catalogue/buying';
import { eatable, illFrom } from '../../places/search/makes-ill';
import { plain } from '../../places/search/sentence/letters';
import { meanings } from '../../places/search/sentence/match';
import { v343Parse } from '../../places/search/sentence/query';
import type { CatalogueItem } from '../../places/types';
import { v337Prods, v337Shops } from './products';

/** What a search finds in the shops. */

/** Everything in which the words of a search are looked for. */
const textOf = ({ name, desc, shop, sub, what, madeBy, zandrel }: CatalogueItem): string =>
  plain([name, desc, shop?.name, sub, what, madeBy, zandrel && 'made in zandrel'].filter(Boolean).join(' '));

/** The same for all products, made once. */
const texts = new WeakMap<CatalogueItem[], string[]>();

function textsOf(all: CatalogueItem[]): string[] {
  const known = texts.get(all) ?? all.map(textOf);
  texts.set(all, known);
  return known;
}

/** What the shops call a typed word: "Korb" is a basket. "Öl" is in too many words to be looked for itself. */
const called = (typed: string): string[] =>
  meanings(typed)
    .filter((word, _, all) => word.length > 2 || all.length === 1)
    .map(word => word.replaceAll('_', ' '));

const wordsOf = (query: string): string[][] => v343Parse(query).words.map(called);

/** Whether every word of a search occurs in a text. */
const holds = (text: string, words: readonly string[][]): boolean =>
  words.every(some => some.some(word => text.includes(word)));

/** What is called so stands before what only speaks of it, as long as it is there. */
export function foundProducts(query: string): CatalogueItem[] {
  const { rest } = illFrom(query);
  const words = wordsOf(rest);
  const all = v337Prods();
  const texts = textsOf(all);
  const { max } = v343Parse(rest);
  const answering = all.filter(({ price }, at) => holds(texts[at]!, words) && (!max || price <= max));
  const found = eatable(query, answering, item => item).all;
  const named = new Set(found.filter(item => !soldOut(item) && holds(plain(item.name), words)));
  return [...named, ...found.filter(item => !named.has(item))];
}

/** The products and the shops that answer a search, and what stands above them for somebody who cannot eat all. */
export function inShops(query: string) {
  const things = foundProducts(query);
  const words = wordsOf(query);
  const sellers = v337Shops().filter(({ name }) => holds(plain(name), words));
  return { things, sellers, note: askKitchen(query, things) };
}
