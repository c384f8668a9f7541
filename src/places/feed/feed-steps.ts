import { forSale } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { isHeritage } from '../categories/belongs';
import { tripKey, V331_SEA, v331Same, v331Sub } from '../categories/sea-trips';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry } from '../types';
import { v331Pass } from './filter';
import { groupBy } from './group-by';

/** What is done with the feed after it has been put in its order. */

const SEARCHED = 2;

/** A business is shown by its listings; the rooms of a house by the house, unless they are looked for. */
export function ownListings(entries: FeedEntry[]): FeedEntry[] {
  const represented = new Set(
    DB.items.flatMap(({ srvId, parentId, shop }) => (srvId != null && !parentId && shop ? shop.slug : [])),
  );
  const looked = V30.q.trim().length > SEARCHED;
  return entries.filter(entry => {
    if (entry.t === 'vendor') return !represented.has(entry.id);
    const room = entry.t === 'item' && v30Item(entry.id)?.parentId;
    return !room || looked || (V30.tag !== 'all' && entry.tags.includes(V30.tag));
  });
}

/** The line under an entry does not say the name of its business again. */
function tidySub(entry: FeedEntry, item: CatalogueItem): void {
  const shop = item.shop?.name;
  if (shop && (v331Same(item.name, shop) || entry.sub.toLowerCase().startsWith(shop.toLowerCase())))
    Object.assign(entry, v331Sub(item));
}

const itemOf = ({ t, id }: FeedEntry): CatalogueItem | undefined => (t === 'item' ? v30Item(id) : undefined);

export function shortLines(entries: FeedEntry[]): void {
  for (const entry of entries) {
    const item = itemOf(entry);
    if (item) tidySub(entry, item);
  }
}

/** The best of several trips of one kind in one area: put first by the team, with pictures, liked. */
const better =
  (kind: string) =>
  (a: FeedEntry, b: FeedEntry): number => {
    const worth = (entry: FeedEntry): number[] => [
      v30Item(entry.id)?.featuredIn === kind ? 1 : 0,
      entry.imgs.length ? 1 : 0,
      entry.rating ?? 0,
      entry.s,
    ];
    const [left, right] = [worth(a), worth(b)];
    const at = left.findIndex((value, index) => value !== right[index]);
    return at < 0 ? 0 : right[at]! - left[at]!;
  };

/** Makes the best of several trips stand for all of them, with the lowest price. */
function standForAll(key: string, group: FeedEntry[]): FeedEntry[] {
  const [kind = '', area = ''] = key.split('|');
  const [first, ...others] = group.toSorted(better(kind));
  const prices = group.flatMap(({ price }) => price || []);
  Object.assign(first!, {
    expKey: kind,
    expArea: area,
    expN: group.length,
    title: V331_SEA[kind] ?? first!.title,
    kind: undefined,
    sub: area,
    price: prices.length ? Math.min(...prices) : first!.price,
  } satisfies Partial<FeedEntry>);
  return others;
}

/** Boats that sell the same trip in the same area stand as one entry; what the filter leaves out goes. */
export function seaTrips(entries: FeedEntry[]): FeedEntry[] {
  const keyOf = (entry: FeedEntry): string => {
    const item = itemOf(entry);
    return item ? tripKey(item) : '';
  };
  const groups = [...groupBy(entries, keyOf)].filter(([, group]) => group.length > 1);
  const gone = new Set(groups.flatMap(([key, group]) => standForAll(key, group)));
  return entries.filter(entry => !gone.has(entry) && v331Pass(entry));
}

const plainTitle = (title: string): string =>
  title
    .toLowerCase()
    .replace(/^the /, '')
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();

/** What a heritage place takes over from a listing of its name: the way to book it, and its film. */
function takeOver(keeper: FeedEntry, entry: FeedEntry): void {
  const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
  if (item && forSale(item) && (!keeper.bookId || item.srvId != null))
    Object.assign(keeper, { bookId: item.id, price: item.price, unit: item.unit });
  if (entry.clip) keeper.media = [...(keeper.media ?? []), { v: entry.clip, p: entry.poster }];
}

const merit = ({ t, price, imgs }: FeedEntry): number =>
  (price ? 4 : 0) + Math.min(3, imgs.length) + Number(t === 'item');

/** The members of a group of one title that go. */
function repeated(group: FeedEntry[]): FeedEntry[] {
  const keeper = group.find(isHeritage);
  if (keeper) {
    const others = group.filter(
      entry => entry !== keeper && !(entry.t === 'vendor' && providerOf(entry.id)?.claimed),
    );
    for (const entry of others) takeOver(keeper, entry);
    return others;
  }
  const packaged = group.filter(
    entry => entry.t === 'place' || (entry.t === 'item' && v30Item(entry.id)?.srvId == null),
  );
  const best = packaged.toSorted((a, b) => merit(b) - merit(a))[0];
  return packaged.filter(entry => entry !== best);
}

/** One thing stands once, also when the map, the packaged listings and the heritage book all know it. */
export function titleMerge(entries: FeedEntry[]): FeedEntry[] {
  const byTitle = groupBy(entries, entry => plainTitle(entry.title));
  const gone = new Set([...byTitle.values()].filter(group => group.length > 1).flatMap(repeated));
  return entries.filter(entry => !gone.has(entry));
}
