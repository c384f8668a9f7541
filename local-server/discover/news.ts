import type { NewsCounts } from '../../src/discover/types';
import type { Ask } from '../asking/ask';
import { newSince } from '../community/events/listed';
import { postsFor } from '../community/posts';
import { landedSince } from '../market/fish/catches';
import { onSale } from '../places/on-sale';
import type { Happening } from '../store/happenings';
import type { Listing, Town } from '../store/town';

declare module '../store/town' {
  interface Details {
    /** When guests could first see it. */
    listed?: number;
  }
}

/** What came since a person last looked at each part of the app. */

const WEEK = 7 * 86_400_000;
const MOST = 6;

/** The town's newest listings of a week count as new until somebody has looked. */
const newest = (town: Town): Listing[] =>
  town.items
    .filter(item => (item.more?.listed ?? 0) > Date.now() - WEEK && !item.parent_id && onSale(town, item))
    .slice(-MOST);

export const listedTimes: Happening = {
  tend(town) {
    for (const item of town.items)
      if (!item.more?.listed && onSale(town, item)) item.more = { ...item.more, listed: Date.now() };
  },
};

export function newsSince(ask: Ask): NewsCounts {
  const { town, person } = ask;
  const seen = (ask.body.since ?? {}) as Partial<Record<string, number>>;
  /** When a part was seen last; what is older than a week is new to nobody. */
  const last = (part: string): number => Math.max(1000 * (Number(seen[part]) || 0), Date.now() - WEEK);
  const week = newest(town);
  const listed = (part: string): Listing[] =>
    seen[part] ? week.filter(({ changed }) => changed > last(part)) : week;
  const items = listed('discover');
  const cats: Record<string, number> = {};
  for (const { cat } of items) cats[cat] = (cats[cat] ?? 0) + 1;
  const ids = (list: Listing[]): number[] => list.map(({ id }) => id);
  return {
    items: { ids: ids(items), refs: [], n: items.length, cats },
    biz: { slugs: [], n: 0 },
    week: { ids: ids(week), refs: [] },
    shop: listed('shop').filter(({ cat }) => cat === 'shop').length,
    service: listed('service').filter(({ cat }) => cat === 'service').length,
    events: newSince(town, last('events')).length,
    fish: landedSince(town, last('fish')).length,
    posts: person
      ? postsFor(ask).filter(post => post.person !== person.id && post.made > last('posts')).length
      : 0,
  };
}
