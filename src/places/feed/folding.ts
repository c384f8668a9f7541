import { joined, money } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import type { CatalogueItem, FeedEntry } from '../types';
import { groupBy } from './group-by';

/** Several listings of one business stand as one card, so that no list is filled by a single house. */

/** What tells the listings of one business: its slug, else its name. */
export const k36Slug = ({ shop }: CatalogueItem): string => shop?.slug || shop?.name || '';

const lowest = (items: readonly CatalogueItem[]): number =>
  Math.min(...items.map(({ price }) => price || Number.POSITIVE_INFINITY));

/** How many there are, always several, and what the cheapest costs. */
function counted(items: readonly CatalogueItem[]): string {
  const from = lowest(items);
  return joined(
    k29T(items[0]!.cat === 'stay' ? '{1} rooms' : '{1} choices', items.length),
    Number.isFinite(from) && k29T('from {1}', money(from)),
  );
}

/** The card of a business in the place of one of its listings. */
function folded(entry: FeedEntry, items: readonly CatalogueItem[]): FeedEntry {
  const picture = items.find(({ img }) => img)?.img;
  return {
    ...entry,
    biz: k36Slug(items[0]!),
    title: items[0]!.shop?.name ?? entry.title,
    kind: undefined,
    sub: counted(items),
    imgs: entry.imgs.length || !picture ? entry.imgs : [picture],
    price: 0,
    from: lowest(items),
  };
}

/** Every business shows once, at its first place in the list. */
export function foldList(entries: readonly FeedEntry[]): FeedEntry[] {
  const siblings = groupBy(DB.items, item => k36Slug(item) && `${k36Slug(item)} ${item.cat}`);
  const met = new Set<string>();
  return entries.flatMap(entry => {
    // It stands for boats of several businesses.
    if (entry.expN) return entry;
    const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
    const slug = entry.t === 'vendor' ? entry.id : item ? k36Slug(item) : '';
    if (!slug) return entry;
    if (met.has(slug)) return [];
    met.add(slug);
    const all = item ? siblings.get(`${slug} ${item.cat}`)! : [];
    return all.length > 1 ? folded(entry, all) : entry;
  });
}

/** A result that may stand for several of its business. */
export type FoldedItem = CatalogueItem & { n?: number; biz?: string };

/** The results of a search: each business once with its cheapest offer, or its first two when something was searched for. */
export function k36Group(
  items: readonly CatalogueItem[],
  narrow: boolean,
  cost: (item: CatalogueItem) => number,
): FoldedItem[] {
  const groups = groupBy(items, k36Slug);
  return items.flatMap((item): FoldedItem[] => {
    const all = groups.get(k36Slug(item));
    const at = all?.indexOf(item) ?? 0;
    if (!all || (narrow && at < 2) || all.length === 1) return [item];
    if (narrow || at > 0) return [];
    const shown = all.find(({ clips }) => clips?.length) ?? all.find(({ img }) => img) ?? item;
    const { img = item.img, photos = item.photos, clips = item.clips, imgCredit = item.imgCredit } = shown;
    const { price, unit, offer } = all.reduce((least, one) => (cost(one) < cost(least) ? one : least));
    return [
      {
        ...item,
        ...{ img, photos, clips, imgCredit, price, unit, offer },
        name: item.shop?.name ?? item.name,
        n: all.length,
        biz: k36Slug(item),
      },
    ];
  });
}
