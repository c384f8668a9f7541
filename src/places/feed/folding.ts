import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { DB } from '../catalogue/db';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { priceThen } from '../prices/day-prices';
import { isForMany } from '../prices/first-sum';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry } from '../types';
import { visitParty } from '../visit';
import { howManyFit } from '../who-comes';
import { v331Pass } from './filter';
import { groupBy } from './group-by';

/** Several listings of one business stand as one card, so that no list is filled by a single house. */

/** What tells the listings of one business: its slug, else its name. */
const k36Slug = ({ shop }: CatalogueItem): string => shop?.slug || shop?.name || '';

/** How many there are, always several, and what the cheapest costs; for several nights or people its sum stands below. */
function counted(items: readonly CatalogueItem[], least: CatalogueItem): string {
  return joined(
    k29T(items[0]!.cat === 'stay' ? '{1} [room|rooms]' : '{1} choices', items.length),
    least.price > 0 && !isForMany(least) && k29T('from {1}', money(priceThen(least))),
  );
}

/** How guests rate a business as a whole; nothing new as long as its own record is not known. */
function ratedWhole(slug: string): { rating?: number; reviews?: number } {
  const { rating, reviews } = providerOf(slug) ?? {};
  return rating && reviews ? { rating, reviews } : {};
}

/** The card of a business in the place of one of its listings. */
function folded(entry: FeedEntry, items: readonly CatalogueItem[]): FeedEntry {
  const picture = items.find(({ img }) => img)?.img;
  const biz = k36Slug(items[0]!);
  const cost = (item: CatalogueItem): number => priceThen(item) || Number.POSITIVE_INFINITY;
  // Nobody gets the price of a room that is too small for them.
  const large = items.filter(item => visitParty() <= howManyFit(item));
  const least = (large.length ? large : items).reduce((best, one) => (cost(one) < cost(best) ? one : best));
  const { rating = entry.rating, reviews: nr = entry.nr } = ratedWhole(biz);
  return {
    ...entry,
    biz,
    rating,
    nr,
    title: items[0]!.shop?.name ?? entry.title,
    kind: undefined,
    sub: counted(items, least),
    imgs: entry.imgs.length || !picture ? entry.imgs : [picture],
    price: 0,
    from: cost(least),
    least: least.id,
  };
}

const bySeller = (): Map<string, CatalogueItem[]> =>
  groupBy(DB.items, item => k36Slug(item) && `${k36Slug(item)} ${item.cat}`);

/** The listings of each business in each category, as long as the feed is the same. */
const known = new WeakMap<FeedEntry[], ReturnType<typeof bySeller>>();

function siblingsNow(): ReturnType<typeof bySeller> {
  const { feed } = V30;
  const siblings = (feed && known.get(feed)) ?? bySeller();
  if (feed) known.set(feed, siblings);
  return siblings;
}

/** Every business shows once, at its first place in the list. */
export function foldList(entries: readonly FeedEntry[]): FeedEntry[] {
  const siblings = siblingsNow();
  const met = new Set<string>();
  return entries.flatMap(entry => {
    // It stands for boats of several businesses.
    if (entry.expN) return entry;
    const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
    const slug = entry.t === 'vendor' ? entry.id : item ? k36Slug(item) : '';
    if (!slug) return entry;
    if (met.has(slug)) return [];
    met.add(slug);
    // It speaks for those that the filter shows: one for 10,000 says nothing of a villa beside it.
    const all = item ? siblings.get(`${slug} ${item.cat}`)!.filter(one => v331Pass(entry, one)) : [];
    return all.length > 1 ? folded(entry, all) : entry;
  });
}

/** A result that may stand for several of its business. */
export type FoldedItem = CatalogueItem & {
  n?: number;
  biz?: string;
  /** The one whose price it names. */
  least?: CatalogueItem;
};

/**
 * The results of a search: each business once with its cheapest offer, or its first two when something was searched for.
 * Whoever searches for a business itself finds all that it has.
 */
export function k36Group(
  items: readonly CatalogueItem[],
  narrow: boolean,
  cost: (item: CatalogueItem) => number,
  meant: (business: string) => boolean = () => false,
): FoldedItem[] {
  const groups = groupBy(items, k36Slug);
  return items.flatMap((item): FoldedItem[] => {
    const all = groups.get(k36Slug(item));
    const at = all?.indexOf(item) ?? 0;
    if (!all || all.length === 1 || (narrow && (at < 2 || meant(item.shop!.name)))) return [item];
    if (narrow || at > 0) return [];
    const shown = all.find(({ clips }) => clips?.length) ?? all.find(({ img }) => img) ?? item;
    const { img = item.img, photos = item.photos, clips = item.clips, imgCredit = item.imgCredit } = shown;
    const least = all.reduce((best, one) => (cost(one) < cost(best) ? one : best));
    const { rating = item.rating, reviews: nReviews = item.nReviews } = ratedWhole(k36Slug(item));
    return [
      {
        ...item,
        img,
        photos,
        clips,
        imgCredit,
        price: least.price,
        unit: least.unit,
        offer: least.offer,
        least,
        rating,
        nReviews,
        name: item.shop?.name ?? item.name,
        n: all.length,
        biz: k36Slug(item),
      },
    ];
  });
}
