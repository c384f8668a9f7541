import { forSale } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { v336HKind } from '../categories/sub-groups';
import { isInBook, V9_P } from '../pop/areas';
import type { CatalogueItem, FeedEntry, MediaSlide } from '../types';
import { v335SiteOf } from './match';
import { slidesOf } from './pictures';
import { V334, V336 } from './state';

/** The walk through a site, or the pictures of a topic, by the key of its area. */
function v336Slides(id: string): MediaSlide[] {
  const { her, topic } = V9_P[id] ?? {};
  return slidesOf(her ? V336.tours?.[her] : V336.topics.find(({ slug }) => slug === topic)?.slides);
}

/** A place of the heritage book with all that the book says of it. */
function fromBook(entry: FeedEntry, booking: ReadonlyMap<string, CatalogueItem>): FeedEntry {
  const { her = '', topic = '', kind, area = 'Zandrel' } = V9_P[entry.id]!;
  const at = V334.sites!.findIndex(({ slug }) => slug === her);
  const chapter = V336.topics.findIndex(({ slug }) => slug === topic);
  const item = booking.get(her);
  return {
    ...entry,
    her,
    topic,
    ar: area,
    media: v336Slides(entry.id),
    hk: v336HKind(topic !== '', kind),
    ho: at >= 0 ? at : chapter >= 0 ? 100 + chapter : 99,
    sub: her && area,
    tags: her ? ['places', 'heritage'] : ['heritage'],
    s: entry.s + (entry.imgs.length ? 6 : 0) + (V334.sites![at]?.unesco ? 4 : 0),
    ...(item && { price: item.price, unit: item.unit, bookId: item.id }),
  };
}

/** Heritage sites stand for the areas and the packaged listings of their names, and bring their walks along. */
export function heritagePlaces(entries: FeedEntry[]): FeedEntry[] {
  if (!V334.sites?.length) return entries;
  const booking = new Map<string, CatalogueItem>();
  const others = entries.filter(({ t, id }) => {
    if (t === 'place') return !isInBook(id);
    const item = t === 'item' ? v30Item(id) : undefined;
    const site = item && v335SiteOf(item);
    if (site && forSale(item) && !booking.has(site.slug)) booking.set(site.slug, item);
    return !site;
  });
  return others.map(entry => {
    const { her, topic } = (entry.t === 'place' && V9_P[entry.id]) || {};
    return her || topic ? fromBook(entry, booking) : entry;
  });
}
