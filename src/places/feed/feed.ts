import { img } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { hookPoint, provider, stepByStep } from '../../shell/hooks';
import { breath, inSlices } from '../../shell/slices';
import { storedJson } from '../../shell/storage/stored';
import { joined } from '../../shell/text/text';
import { DB } from '../catalogue/db';
import { PV } from '../catalogue/providers';
import { type AreaProfile, areaPictures, V9_P } from '../pop/areas';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry, Provider } from '../types';
import { v30Tags } from './tags';

/** What was booked most when it was read last. */
export const bookedMost = storedJson<readonly number[]>('qz-popular', []);
let atStart: readonly number[] | undefined;

/** Server ids of the listings that are booked most, the first one most; they stay the same through a run. */
export const popular = provider((): readonly number[] => {
  atStart ??= bookedMost.get();
  return atStart;
});

/**
 * A number from 0 up to 1 that a key keeps for a day: everybody sees the same order, and tomorrow another one. Without
 * another day it is the one of Greenwich.
 */
export function dailyHash(day = new Date(now()).toISOString().slice(0, 10)): (key: string) => number {
  const seed = Number(day.replaceAll('-', ''));
  return key => {
    let sum = seed;
    for (const letter of key) sum = (31 * sum + letter.charCodeAt(0)) % 1_000_003;
    return sum / 1_000_003;
  };
}

/** A listing by itself, without its score. */
export function itemEntry(item: CatalogueItem): FeedEntry {
  const clip = item.clips?.[0];
  return {
    t: 'item',
    id: item.id,
    title: item.name,
    sub: joined(item.shop?.name !== item.name && item.shop?.name, item.area),
    imgs: item.photos?.length ? item.photos : item.img ? [item.img] : [],
    clip: clip && img(clip.url),
    poster: clip?.poster && img(clip.poster),
    price: item.price,
    unit: item.unit,
    rating: item.rating,
    nr: item.nReviews,
    tags: v30Tags(item),
    cat: item.cat,
    credit: item.imgCredit,
    s: 0,
  };
}

/** A business by itself. */
export const vendorEntry = (shop: Provider): FeedEntry => ({
  t: 'vendor',
  id: shop.slug,
  title: shop.name,
  kind: shop.kind,
  sub: shop.area ?? '',
  imgs: [...new Set([shop.cover, ...(shop.gallery ?? [])])].flatMap(photo => (photo ? [img(photo)] : [])),
  rating: shop.rating,
  nr: shop.reviews,
  tags: ['vendors'],
  s: 0,
});

/** An area by itself. */
export const placeEntry = ([id, area]: [string, AreaProfile]): FeedEntry => ({
  t: 'place',
  id,
  title: area.n,
  kind: area.kind,
  sub: '',
  imgs: areaPictures(area),
  tags: ['places'],
  s: 0,
});

/** Everything that can be looked through, the best of today first; `made` are entries that nobody has changed yet. */
export const v30Feed = hookPoint(
  'v30Feed',
  (made?: ReadonlyMap<CatalogueItem, FeedEntry>): FeedEntry[] => {
    const luck = dailyHash();
    const place = new Map(popular().map((id, index) => [id, index]));
    const pictures = (entry: FeedEntry, points: number): number => (entry.imgs.length ? points : 0);
    const items = DB.items
      .filter(({ cat }) => cat !== 'info')
      .map(item => {
        const entry = made?.get(item) ?? itemEntry(item);
        const at = item.srvId === undefined ? undefined : place.get(item.srvId);
        const liked = 2 * (item.rating || 0) + (item.pop || 0) / 20;
        entry.s = (at === undefined ? 0 : 60 - at) + pictures(entry, 8) + liked + 6 * luck(item.id);
        return entry;
      });
    const vendors = (PV.list ?? [])
      .filter(({ status }) => !status || status === 'live')
      .map(shop => {
        const entry = vendorEntry(shop);
        entry.s = pictures(entry, 4) + (shop.verified ? 6 : 0) + (shop.claimed ? 3 : 0) + 6 * luck(shop.slug);
        return entry;
      });
    const places = Object.entries(V9_P).map(row => {
      const entry = placeEntry(row);
      entry.s = 5 + pictures(entry, 4) + 4 * luck(entry.id);
      return entry;
    });
    return [...items, ...vendors, ...places].sort((a, b) => b.s - a.s);
  },
  ['new first', 'own listings', 'short lines', 'sea trips', 'heritage places', 'title merge', 'shop order'],
);

/** The feed as it stands; it is built again after something has changed. */
export function feedNow(): FeedEntry[] {
  V30.feed ??= v30Feed();
  return V30.feed;
}

/** Builds the feed a piece at a time, so that the page stays free, and anew when something changes meanwhile. */
async function build(): Promise<void> {
  while (!V30.feed) {
    // Whoever drops the feed leaves null.
    V30.feed = undefined;
    const isWanted = async (): Promise<boolean> => {
      await breath();
      return V30.feed === undefined;
    };
    const made = new Map<CatalogueItem, FeedEntry>();
    const items = DB.items.values();
    await inSlices(() => {
      const { value: item } = items.next();
      if (item) made.set(item, itemEntry(item));
      return item !== undefined && V30.feed === undefined;
    });
    const feed = V30.feed === undefined ? await stepByStep(v30Feed, isWanted, made) : undefined;
    if (feed && (await isWanted())) V30.feed = feed;
  }
}

let building: Promise<void> | undefined;

/** Done when the feed stands. */
export async function feedStands(): Promise<void> {
  if (V30.feed) return;
  building ??= build().finally(() => {
    building = undefined;
  });
  await building;
}
