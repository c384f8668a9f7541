/*
 * Turns a category into rows for the long list: it gathers businesses, catalogue listings and
 * heritage sites, filters them, removes doubles and sorts by distance. What was typed and chosen,
 * and the point from which distances are measured, are read from the shared K29, so they must be
 * set before the rows are asked for. The cards are passed on as functions beside a key.
 */
import type { MapPoint } from '../../map/types';
import { xArt } from '../../places/card/art';
import { TINT, xCard, xItemCard } from '../../places/card/cards';
import { DB } from '../../places/catalogue/db';
import { openingOf } from '../../places/catalogue/opening-shown';
import { provNow } from '../../places/catalogue/providers';
import { itemEntry, vendorEntry } from '../../places/feed/feed';
import { qzfOn, v331Pass } from '../../places/feed/filter';
import { xPlaceData } from '../../places/page/place-data';
import { costsBetween } from '../../places/prices/day-prices';
import type { CatalogueItem, Provider } from '../../places/types';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { type Row, rowOf } from '../../shell/parts/long-list';
import { HERITAGE, type HeritagePin, herXY } from '../../town/heritage/heritage';
import { apart, type Placed, xXY } from '../../town/streets/distance';
import { awayText } from '../../town/walking/on-foot';
import { K29_AM } from './choices';
import { xShopCard } from './shop-card';
import { K29 } from './state';

/** What the list of a category shows: businesses, listings and sights, each kind with the nearest first. */

function nearest<T extends Placed>(things: readonly T[]): T[] {
  // A thing without a position gets the greatest distance and so comes last. Distances are worked
  // out once per thing, before sorting.
  const far = (thing: T): number => {
    const at = xXY(thing);
    return at ? apart(K29.from, at) : Number.MAX_VALUE;
  };
  return things
    .map(thing => ({ thing, away: far(thing) }))
    .sort((a, b) => a.away - b.away)
    .map(({ thing }) => thing);
}

/**
 * Underscores become spaces because they count as letters in a pattern: `\bac\b` finds nothing in
 * "pool_ac", but does in "pool ac".
 */
const text = (parts: (string | undefined)[]): string => parts.filter(Boolean).join(' ').replaceAll('_', ' ');

/** What a listing or a business says of itself, to be searched. */
const k29Hay = ({ name, sub, area, desc, amenities, ftags, expTypes, halal }: CatalogueItem): string =>
  text([name, sub, area, desc, amenities, ftags?.join(' '), expTypes, halal ? 'halal' : '']);
const k29ShopHay = ({ name, kind, area, tagline, bio, amenities }: Provider): string =>
  text([name, kind, area, tagline, bio, ...(amenities ?? [])]);

/**
 * All typed words must occur, in any order and also inside longer words. An empty search splits
 * into one empty word, which every text contains. For stays, each chosen amenity must be found as
 * well.
 */
function fits(hay: string, stay: boolean): boolean {
  const said = hay.toLowerCase();
  return (
    K29.q
      .toLowerCase()
      .split(/\s+/)
      .every(word => said.includes(word)) &&
    (!stay || K29_AM.every(([key, , has]) => !K29.am.includes(key) || has.test(hay)))
  );
}

/**
 * A business with a `special` is listed as open whatever its hours say.
 */
const isOpen = (shop: Provider): boolean => openingOf(shop) === 'open' || Boolean(shop.special);

/**
 * Which listings belong to a category whose name differs from theirs; others go by their own name.
 * Businesses are not matched through this table.
 */
const OF: Record<string, string[]> = { experience: ['experience', 'event'], open: ['food'] };

/** The rows of a category; `narrowed` by what was chosen over the list. */
export function k29Cards(cat: string, narrowed: boolean, changed?: () => void): Row[] {
  const stay = cat === 'stay';
  // 0 stands for no budget. It applies to the stays that were narrowed, so a list that follows
  // another one is shown in full.
  const budget = narrowed && stay ? K29.max : 0;
  const own = (one: { cat?: string }): boolean => (OF[cat] ?? [cat]).includes(one.cat ?? '');
  const shops = provNow(changed).filter(
    shop =>
      (cat === 'open' ? isOpen(shop) : shop.category === cat) &&
      !budget &&
      (!qzfOn() || v331Pass(vendorEntry(shop))) &&
      (!narrowed || fits(k29ShopHay(shop), stay)),
  );
  // A sight that is a listing too stands among the sights.
  const sights = cat === 'history' ? HERITAGE.flatMap(({ item }) => item ?? []) : [];
  // With a budget of 10,000 only listings whose cost lies within 0 to 10,000 remain; businesses
  // were already dropped above.
  const items = DB.items.filter(
    item =>
      own(item) &&
      !sights.includes(item.id) &&
      (!budget || costsBetween(item, 0, budget)) &&
      (!qzfOn() || v331Pass(itemEntry(item), item)) &&
      (!narrowed || fits(k29Hay(item), stay)),
  );
  // A house or restaurant that is its own business stands there once: with its price, where it has one.
  const twice = items.flatMap(item => {
    // Slug and name must both agree, so the other listings of a business stay beside it.
    const shop = shops.find(({ slug, name }) => slug === item.shop?.slug && name === item.name);
    // Collects what is to be left out: for a listing at 4,500 the business goes, for one at 0 the
    // listing goes. If a filter has already removed the business, there is no pair and the listing
    // stays.
    return shop ? [item.price > 0 ? shop : item] : [];
  });
  const once = <T extends CatalogueItem | Provider>(things: T[]): T[] =>
    nearest(things.filter(thing => !twice.includes(thing)));
  // Sights come first, then businesses, then listings, each sorted by itself, so a near listing
  // still stands below a far business. A business and its listing share one key.
  return [
    ...(cat === 'history' ? sightRows(narrowed) : []),
    // The business may come in place of its listing.
    ...once(shops).map(shop => rowOf(`${shop.slug} ${shop.name}`, () => xShopCard(shop))),
    ...once(items).map(item => rowOf(`${item.shop?.slug} ${item.name}`, () => xItemCard(item, K29.from))),
  ];
}

interface Sight extends Placed {
  site: HeritagePin;
}

/** The heritage sites of the town. */
export function sightRows(narrowed: boolean): Row[] {
  // Sites are searched by `n` and `d` alone; the `false` keeps the amenities chosen for stays out
  // of it.
  const sites = HERITAGE.filter(({ n, d }) => !narrowed || fits(`${n} ${d}`, false)).map((site): Sight => {
    const [x, y]: MapPoint = herXY(site);
    return { site, x, y };
  });
  return nearest(sites).map(sight => rowOf(sight.site.n, () => sightCard(sight)));
}

function sightCard({ site: { n }, x, y }: Sight) {
  // Looked up when the card is drawn, not when the rows are sorted. The `!` relies on there being
  // data for each `n` in HERITAGE.
  const { photos, emo, desc, share } = xPlaceData('her', n)!;
  const [photo] = photos;
  return xCard({
    img: photo
      ? html`<img src="${photo.f}" alt="" loading="lazy" decoding="async" data-lost="remove">`
      : xArt('history', n, emo),
    name: n,
    tint: TINT.history,
    open: call('xPlace', 'her', n),
    line1: html`${desc}`,
    line2: html`${awayText({ x, y }, K29.from)}`,
    share,
    walk: { at: [x!, y!], name: n },
  });
}
