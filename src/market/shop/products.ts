import { soldOut, v322Sample } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { V337_SH, v337Shelf } from '../../places/categories/shelves';
import { groupBy } from '../../places/feed/group-by';
import { plain } from '../../places/search/letters';
import { eatable, illFrom } from '../../places/search/makes-ill';
import { meanings } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { CatalogueItem } from '../../places/types';
import { v9Team } from '../../server/account/rights';
import { SHOP } from '../state';

/** What the town's shops sell, in the one order in which every list shows it. */

const v337IsProd = ({ cat, srvId }: CatalogueItem): boolean => cat === 'shop' && srvId !== undefined;

/** Well rated things with a picture stand before others. */
const v337Rank = ({ rating = 0, nReviews = 0, img }: CatalogueItem): number =>
  rating * Math.min(nReviews, 50) + (img ? 2 : 0);

/** What is made here comes first, and what is sold out last. */
function v337Sort(items: readonly CatalogueItem[]): CatalogueItem[] {
  const ranked = items.map(item => ({
    item,
    gone: Number(soldOut(item)),
    here: item.zandrel ? 1 : 0,
    rank: v337Rank(item),
  }));
  return ranked
    .sort(
      (a, b) =>
        a.gone - b.gone || b.here - a.here || b.rank - a.rank || a.item.name.localeCompare(b.item.name),
    )
    .map(({ item }) => item);
}

/** All products; samples are for the team only. */
export function v337Prods(): CatalogueItem[] {
  const samples = v9Team();
  if (SHOP.all && SHOP.samples === samples) return SHOP.all;
  const all = v337Sort(DB.items.filter(item => v337IsProd(item) && (samples || !v322Sample(item))));
  Object.assign(SHOP, { all, samples });
  return all;
}

export type Shelf = [key: string, items: CatalogueItem[]];
const sorted = new WeakMap<CatalogueItem[], Shelf[]>();

/** The shelves that hold something, in their order. */
export function shelves(): Shelf[] {
  const all = v337Prods();
  const known = sorted.get(all);
  if (known) return known;
  const on = groupBy(all, v337Shelf);
  const full = V337_SH.flatMap(([key]): Shelf[] => (on.has(key) ? [[key, on.get(key)!]] : []));
  sorted.set(all, full);
  return full;
}

/** A business that sells products. */
export interface ShopSummary {
  slug: string;
  name: string;
  /** How many products, and how many of them are made here. */
  n: number;
  zandrel: number;
  area: string;
  /** Of its first product. */
  photo?: string;
}

const sellers = new WeakMap<CatalogueItem[], ShopSummary[]>();

export function v337Shops(): ShopSummary[] {
  const all = v337Prods();
  const known = sellers.get(all) ?? shopsOf(all);
  sellers.set(all, known);
  return known;
}

function shopsOf(products: readonly CatalogueItem[]): ShopSummary[] {
  const shops = new Map<string, ShopSummary>();
  for (const { shop, area, zandrel, img } of products) {
    if (!shop?.slug) continue;
    const { slug, name } = shop;
    const one = shops.get(slug) ?? { slug, name: name || slug, n: 0, zandrel: 0, area, photo: img };
    shops.set(slug, { ...one, n: one.n + 1, zandrel: one.zandrel + (zandrel ? 1 : 0) });
  }
  return [...shops.values()].sort(
    (a, b) => b.zandrel - a.zandrel || b.n - a.n || a.name.localeCompare(b.name),
  );
}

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

/** The first letter of a search finds them read. */
export function readTexts(): void {
  textsOf(v337Prods());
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

export function foundShops(query: string): ShopSummary[] {
  const words = wordsOf(query);
  return v337Shops().filter(({ name }) => holds(plain(name), words));
}
