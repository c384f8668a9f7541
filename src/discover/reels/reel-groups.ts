/*
 * Builds the list that the reels play. v36Build takes the current feed, splits shared boat cards,
 * turns each entry into a reel by its type, and drops what is hidden or does not fit the choice
 * and filter in V36. The rest is grouped by category, kind and area, sorted, and laid out flat.
 * The result is kept in V36.groups and V36.flat, which v36Find and groupAt read, so they answer
 * for the last build.
 */
import { v30IsSaved } from '../../places/card/saved';
import { isFollowed, isHidden } from '../../places/card/social';
import { V36_AREAS, v36Area } from '../../places/catalogue/area-names';
import { forSale } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { qzExp, tripKey, V331_SEA } from '../../places/categories/sea-trips';
import { V43_SUBS } from '../../places/categories/sub-groups';
import { feedNow, itemEntry } from '../../places/feed/feed';
import { inArea, v331Pass } from '../../places/feed/filter';
import { groupBy } from '../../places/feed/group-by';
import { priceThen } from '../../places/prices/day-prices';
import type { FeedEntry } from '../../places/types';
import { img } from '../../server/requests/api';
import { isNew } from '../feed/news';
import { v336Geo } from '../feed/slides';
import { V36 } from '../state';
import type { ReelEntry, ReelGroup } from '../types';
import { V36_CATS, V36_DEF, v36Kind, v36VCat } from './reel-kinds';

/** Everything that has a picture or a film, as one long list: by category, kind and area. */

type Place = Pick<ReelEntry, 'c' | 'sb' | 'ar' | 'bk'> & Partial<ReelEntry>;

/**
 * Both the category of a thing and the chosen one pass through here, so a choice of history
 * matches reels filed under heritage.
 */
const withHeritage = (category: string): string => (category === 'history' ? 'heritage' : category);

const kindOf = (category: string, words?: string): string =>
  category === 'heritage' ? 'Sights' : v36Kind(category, words);

function itemPlace({ id, imgs, clip }: FeedEntry): Place | undefined {
  const item = v30Item(id);
  if (!item || !(imgs.length || clip)) return undefined;
  // A category that V36_DEF does not know is filed under biz.
  const c = withHeritage(Object.hasOwn(V36_DEF, item.cat) ? item.cat : 'biz');
  return {
    c,
    sb: V331_SEA[qzExp(item)] ?? kindOf(c, item.sub),
    ar: v36Area(item.area),
    bk: forSale(item),
    price: priceThen(item),
  };
}

function vendorPlace({ id, imgs }: FeedEntry): Place | undefined {
  const shop = providerOf(id);
  const vids = shop?.videos?.filter(({ url, hidden }) => url && !hidden) ?? [];
  // Either a visible video or a picture is enough for a vendor; with neither it has no reel.
  if (!shop || !(vids.length || imgs.length)) return undefined;
  const c = withHeritage(v36VCat(shop));
  const [first] = vids;
  return {
    c,
    sb: kindOf(c, shop.kind),
    ar: v36Area(shop.area),
    bk: false,
    vids,
    clip: first && img(first.url),
    poster: first?.poster && img(first.poster),
  };
}

function areaPlace({ imgs, her, topic, hk, bookId }: FeedEntry): Place | undefined {
  if (!imgs.length) return undefined;
  // All places share one area name, so they are grouped by kind alone, and the bar leaves that
  // name out of its trail.
  return her || topic
    ? { c: 'heritage', sb: hk || 'Sights', ar: 'Zandrel', bk: Boolean(bookId) }
    : { c: 'place', sb: 'Places', ar: 'Zandrel', bk: false };
}

const PLACE = { item: itemPlace, vendor: vendorPlace, place: areaPlace };

/** Boats are also what people do with them. */
const ofCategory = ({ c, t, id }: ReelEntry, cat: string): boolean =>
  !cat ||
  c === withHeritage(cat) ||
  (cat === 'transport' && t === 'item' && v30Item(id)?.k6?.startsWith('boats') === true);

/**
 * Undefined for places, which therefore never count as followed.
 */
const businessOf = ({ t, id }: ReelEntry): string | undefined =>
  t === 'vendor' ? id : t === 'item' ? v30Item(id)?.shop?.slug : undefined;

const fromFollowed = (reel: ReelEntry): boolean => {
  const slug = businessOf(reel);
  return slug !== undefined && (isFollowed(slug) || v30IsSaved('vendor', slug));
};

/** Whether an entry belongs to the choice with which the reels were opened. */
function chosenHere(reel: ReelEntry): boolean {
  if (V36.from === 'business') return businessOf(reel) === V36.f.shop;
  if (V36.from === 'following') return fromFollowed(reel);
  // Area and category matter only when the reels were opened from a card; ways not named here let
  // everything through.
  return V36.from !== 'card' || (ofCategory(reel, V36.f.cat) && inArea(v336Geo(reel).area, V36.f.area));
}

/** Whether an entry is what the person wants to see. */
function wanted(reel: ReelEntry): boolean {
  const { price, rating = 0, bk } = reel;
  const { min, max, top, book } = V36.f;
  if (!chosenHere(reel)) return false;
  // Something without a price fails as soon as either limit is set. In the same way a missing
  // rating counts as 0 and fails the top filter.
  if (max && !(price && price <= max)) return false;
  if (min && !(price && price >= min)) return false;
  return !(top && rating < 4) && !(book && !bk);
}

const CATEGORIES = Object.keys(V36_CATS);
const HERITAGE_KINDS = V43_SUBS.her!.map(([, label]) => label);
const LAST = 99;

/**
 * Unknown names come after the known ones: index 2 against an unknown gives 2 - 99 = -97. Two
 * unknown names give 0, which hands the decision to the next comparison. This holds while the
 * lists are shorter than 99.
 */
const placeIn = (list: readonly string[], name: string): number => {
  const at = list.indexOf(name);
  return at < 0 ? LAST : at;
};

const words = new Intl.Collator();

/** The first difference that counts. */
const first = (...differences: number[]): number => differences.find(Boolean) ?? 0;

/**
 * Category decides first, then the heritage order of kinds, the kind's name, the known areas and
 * the area's name.
 */
const groupOrder = (a: ReelGroup, b: ReelGroup): number =>
  first(
    placeIn(CATEGORIES, a.c) - placeIn(CATEGORIES, b.c),
    a.c === 'heritage' ? placeIn(HERITAGE_KINDS, a.sb) - placeIn(HERITAGE_KINDS, b.sb) : 0,
    words.compare(a.sb, b.sb),
    placeIn(V36_AREAS, a.ar) - placeIn(V36_AREAS, b.ar),
    words.compare(a.ar, b.ar),
  );

/**
 * Heritage follows its ho number; entries without one count as 999 and then go by title.
 */
const bookOrder = (a: ReelEntry, b: ReelEntry): number =>
  first((a.ho ?? 999) - (b.ho ?? 999), words.compare(a.title, b.title));

/**
 * New reels come first, then those with a film, then by title.
 */
const playOrder = (a: ReelEntry, b: ReelEntry): number =>
  first(
    Number(Boolean(b.nw)) - Number(Boolean(a.nw)),
    Number(Boolean(b.clip)) - Number(Boolean(a.clip)),
    words.compare(a.title, b.title),
  );

/** Boats that share a card in the lists have a reel each, with their own name, film and price. */
function boatByBoat(entries: readonly FeedEntry[]): FeedEntry[] {
  // The keys made by tripKey must have the form expKey|expArea, or the lookup below finds no boats
  // and the shared card yields no reel.
  const trips = groupBy(DB.items, tripKey);
  return entries.flatMap(entry => {
    if (!entry.expN) return entry;
    const boats = trips.get(`${entry.expKey}|${entry.expArea}`) ?? [];
    // Each boat is held against the feed's filter again, since only the shared card came through
    // feedNow.
    return boats.map(itemEntry).filter(reel => v331Pass(reel));
  });
}

function reelOf(entry: FeedEntry): ReelEntry[] {
  if (isHidden(entry)) return [];
  const place = PLACE[entry.t](entry);
  // The order of the spreads matters: place comes last, so a vendor's clip replaces the one from
  // the feed, even with undefined. The k of 0 holds only until v36Build numbers the list.
  const reel = place && { ...entry, k: 0, nw: isNew(entry) ? (1 as const) : undefined, ...place };
  return reel && wanted(reel) ? [reel] : [];
}

/** Puts the reels together anew from the feed as it is now. */
export function v36Build(): ReelGroup[] {
  const reels = boatByBoat(feedNow()).flatMap(reelOf);
  const groups = [...groupBy(reels, ({ c, sb, ar }) => `${c}|${sb}|${ar}`).values()].map((l): ReelGroup => {
    const { c, sb, ar } = l[0]!;
    return { c, sb, ar, l: l.sort(c === 'heritage' ? bookOrder : playOrder), k0: 0 };
  });
  // Groups must be in their final order before they are flattened, and numbered only after that.
  // Groups of 3 and 2 reels get k from 0 to 4 and k0 of 0 and 3; groupAt(4) then finds the second,
  // the last whose k0 is not above 4.
  V36.groups = groups.sort(groupOrder);
  V36.flat = groups.flatMap(({ l }) => l);
  for (const [k, entry] of V36.flat.entries()) entry.k = k;
  for (const group of groups) group.k0 = group.l[0]!.k;
  return groups;
}

/** The place of a thing in the list that plays; -1 when it has no reel. */
export const v36Find = ({ t, id }: Pick<FeedEntry, 't' | 'id'>): number =>
  V36.flat.findIndex(entry => entry.t === t && entry.id === id);

/** The group that holds a place of the list. */
export const groupAt = (k: number): ReelGroup | undefined => V36.groups.findLast(({ k0 }) => k0 <= k);
