import { V3 } from '../../market/offers/state';
import type { BusinessTier } from '../../market/offers/types';
import { DB } from '../../places/catalogue/db';
import { dailyHash, popular } from '../../places/feed/feed';
import { costsBetween, priceThen } from '../../places/prices/day-prices';
import { eatable, illFrom } from '../../places/search/makes-ill';
import type { CatalogueItem } from '../../places/types';
import { tellNotFound } from '../../server/usage/wanted';
import { townDay } from '../../shell/calendar/dates';
import { apart, xOrigin, xXY } from '../../town/streets/distance';
import { G, type Sort } from './state';

/** Which listings the Listings tab shows, and in which order. */

type Value = (item: CatalogueItem) => number;

const LEVEL: Record<BusinessTier, number> = { premium: 2, featured: 1 };

/** Businesses pay to stand further up. */
const level: Value = ({ shop }) => LEVEL[V3.feat[shop?.slug ?? '']!] ?? 0;

const stars: Value = ({ rating = 0 }) => rating;
const liked: Value = ({ pop }) => pop || 0;

/** Without a price it stands where the dearest stand. */
const price: Value = item => priceThen(item) || 1e12;

function distance(): Value {
  const from = xOrigin();
  return item => {
    const at = xXY(item);
    return at ? apart(from, at) : Number.POSITIVE_INFINITY;
  };
}

/** The same for everybody and all day long: what is booked most, who pays for it, what guests love, then luck. */
function today(): Value[] {
  const place = new Map(popular().map((id, index) => [id, 100 - index]));
  const luck = dailyHash(townDay());
  return [
    ({ srvId }) => -(place.get(srvId ?? 0) ?? 0),
    item => -level(item),
    item => -Number(stars(item) >= 4.5),
    ({ id }) => luck(id),
  ];
}

/** What decides, one after the other; the smaller value comes first. */
const ORDERS: Record<Sort, () => Value[]> = {
  best: () => (G.q.trim() ? [item => -level(item), item => -(10 * stars(item) + liked(item))] : today()),
  rate: () => [item => -stars(item), ({ nReviews = 0 }) => -nReviews],
  dist: () => [distance()],
  price: () => [item => G.dir * price(item)],
  pop: () => [item => -liked(item)],
};

function inOrder(items: readonly CatalogueItem[], values: Value[]): CatalogueItem[] {
  const rows = items.map(item => ({ item, by: values.map(value => value(item)) }));
  rows.sort((a, b) => {
    const at = a.by.findIndex((value, i) => value !== b.by[i]);
    return at < 0 ? 0 : a.by[at]! < b.by[at]! ? -1 : 1;
  });
  return rows.map(({ item }) => item);
}

const wordsOf = ({ name, desc, area, sub, shop }: CatalogueItem): string =>
  [name, desc, area, sub, shop?.name].join(' ').toLowerCase();

function fits(item: CatalogueItem): boolean {
  const { cat, area, min, max, halal, rate } = G;
  return (
    (cat === 'all' || item.cat === cat) &&
    item.area.includes(area) &&
    (!(min || max) || costsBetween(item, min, max)) &&
    (!halal || item.halal) &&
    stars(item) >= rate
  );
}

export function lsItems(): CatalogueItem[] {
  const words = illFrom(G.q).rest.toLowerCase().split(/\s+/);
  const found = DB.items.filter(item => {
    if (!fits(item)) return false;
    if (!G.q) return true;
    const text = wordsOf(item);
    return words.every(word => text.includes(word));
  });
  const eaten = eatable(G.q, found, item => item).all;
  return inOrder(eaten, ORDERS[G.sort]());
}

/** Who types on meant another word, ms. */
const MEANT = 1500;
let telling: ReturnType<typeof setTimeout> | undefined;

/** The town hears what people look for and nobody sells. */
export function tellMissed(found: number): void {
  clearTimeout(telling);
  const q = G.q.trim();
  if (found || q.length < 3) return;
  telling = setTimeout(() => tellNotFound(q), MEANT);
}
