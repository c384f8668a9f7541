import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { dropFeed } from '../../places/feed/feed-state';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { insert } from '../../shell/page';
import { countBadge } from '../../shell/parts/count-badge';
import { storedJson } from '../../shell/storage/stored';
import { V36 } from '../state';
import type { NewsCounts } from '../types';

/** What is new since the person last looked: marks, counts and the order of the feed. */

type Badge = 'discover' | 'shop' | 'service' | 'events' | 'posts' | 'fish';

/** When each part of the app was last seen, in seconds. */
const seenAt = storedJson<Partial<Record<Badge, number>>>('qz36-seen', {});

const itemMarks = ({ ids, refs }: { ids: number[]; refs: string[] }): string[] => [
  ...ids.map(id => `i${id}`),
  ...refs.map(ref => `r${ref}`),
];

/** Asks the server what came since. */
export async function v36News(): Promise<void> {
  if (!SV.on) return;
  const news = await api<NewsCounts>('POST', 'news', { since: seenAt.get() }).catch(() => null);
  if (!news?.items) return;
  V36.news = news;
  // The marks stay for the whole run, also when the person has seen the things.
  if (!V36.newSet.size)
    V36.newSet = new Set([...itemMarks(news.items), ...news.biz.slugs.map(slug => `b${slug}`)]);
  V36.weekSet = new Set(itemMarks(news.week));
  dropFeed();
  v36Dots();
}

/** Discover shows the new things of shops and services too. */
const TOGETHER: Partial<Record<Badge, Badge[]>> = { discover: ['discover', 'shop', 'service'] };

/** The person has seen a part of the app. */
export function v36Seen(badge: Badge): void {
  const keys = TOGETHER[badge] ?? [badge];
  const seconds = Math.floor(now() / 1000);
  seenAt.set({ ...seenAt.get(), ...Object.fromEntries(keys.map(key => [key, seconds])) });
  for (const key of keys) forget(key);
  v36Dots();
}

function forget(badge: Badge): void {
  const { news } = V36;
  if (!news) return;
  if (badge === 'discover') {
    Object.assign(news.items, { n: 0, cats: {} });
    news.biz.n = 0;
  } else news[badge] = 0;
}

function v36Count(badge: Badge): number {
  const { news } = V36;
  if (!news) return 0;
  return badge === 'discover' ? news.items.n + news.biz.n : (news[badge] ?? 0);
}

const V36_TILE: Partial<Record<string, Badge>> = {
  Events: 'events',
  'Fresh fish': 'fish',
  'Shop Zandrel': 'shop',
  Services: 'service',
};

/** What is new behind a tile of the Quick screen. */
export function newOfTile(name: string): number {
  const badge = V36_TILE[name];
  return badge ? v36Count(badge) : 0;
}

/** The numbers on the Discover button of the bar at the foot, and on the tiles of the Quick screen. */
export function v36Dots(): void {
  dot(document.querySelector('.kn-discover .kn-i'), v36Count('discover'));
  for (const tile of document.querySelectorAll<HTMLElement>('.qk-grid [data-k]'))
    dot(tile, newOfTile(tile.dataset.k!));
}

function dot(on: Element | null, count: number): void {
  on?.querySelector('.x-count')?.remove();
  if (on) insert(on, 'append', html`${countBadge(count)}`);
}

const marked = (marks: Set<string>, item?: CatalogueItem): boolean =>
  item !== undefined && (marks.has(`i${item.srvId}`) || marks.has(`r${item.id}`));

export const isNew = ({ t, id }: FeedEntry): boolean =>
  t === 'item' ? marked(V36.newSet, v30Item(id)) : t === 'vendor' && V36.newSet.has(`b${id}`);

export const newItems = (): CatalogueItem[] =>
  V36.newSet.size ? DB.items.filter(item => marked(V36.newSet, item)) : [];

export const isOfWeek = (item?: CatalogueItem): boolean => marked(V36.weekSet, item);

/** What is new comes first in the feed and says so. */
export function newFirst(entries: FeedEntry[]): FeedEntry[] {
  if (!V36.newSet.size) return entries;
  const fresh = entries.filter(isNew);
  for (const entry of fresh) entry.nw = 1;
  return [...fresh, ...entries.filter(({ nw }) => !nw)];
}
