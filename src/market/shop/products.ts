import { soldOut, v322Sample } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { V337_SH, v337Shelf } from '../../places/categories/shelves';
import { groupBy } from '../../places/feed/group-by';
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
