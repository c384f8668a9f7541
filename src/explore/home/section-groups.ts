import { isHidden } from '../../places/card/social';
import { v30Item } from '../../places/catalogue/find';
import { v39Is } from '../../places/categories/belongs';
import { V43_SUBS, v43Name, v43Sub } from '../../places/categories/sub-groups';
import { feedNow } from '../../places/feed/feed';
import { foldList } from '../../places/feed/folding';
import type { FeedEntry } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import type { Html } from '../../shell/markup';
import type { Word } from '../../words';
import type { PlainCard } from '../card/plain-card';
import { bestFirst } from '../category/order';

/** The shelf of what is made here; its things stand on their own shelves too. */
export const MADE_HERE = 'zandrel';

export const madeHere = ({ t, id }: FeedEntry): boolean => t === 'item' && v30Item(id)?.zandrel === true;

const MOST = 60;

/** The entries of each category, as long as the feed is the same. */
const known = new WeakMap<FeedEntry[], Map<string, FeedEntry[]>>();

/** Everything of a category, the best first, each with its group. */
export function allOf(category: string): FeedEntry[] {
  const feed = feedNow();
  const lists = known.get(feed) ?? new Map<string, FeedEntry[]>();
  known.set(feed, lists);
  const list =
    lists.get(category) ??
    feed
      .filter(entry => v39Is(entry, category) && !isHidden(entry))
      .sort(bestFirst)
      .map(entry => ({ ...entry, sk: v43Sub(entry, category) }));
  lists.set(category, list);
  return list;
}

/** What a category shows, each business once; it is grouped by what it sells, not by its name. */
export const v45Feed = (category: string): FeedEntry[] => foldList(allOf(category).slice(0, MOST));

export interface Group {
  key: string;
  name: Word;
  /** People and services that stand before its entries. */
  first: PlainCard[];
  entries: FeedEntry[];
}

export interface Groups {
  groups: Group[];
  /** What stands there while no group has anything. */
  instead?: { lead: Html; cards: PlainCard[] };
}

/** Entries of a category by their groups, in the order of the table; what fits none comes last. */
export function grouped(category: string, entries: readonly FeedEntry[]): Group[] {
  const keys = [...(V43_SUBS[category] ?? []).map(([key]) => key), 'more'];
  const groups = keys.map(key => ({
    key,
    name: v43Name(category, key),
    first: [],
    entries: entries.filter(({ sk }) => sk === key),
  }));
  return groups.filter(({ entries: own }) => own.length > 0);
}

/** How the section of a category is divided. */
export const groupsOf = hookPoint(
  'groupsOf',
  (category: string, entries: readonly FeedEntry[]): Groups => ({ groups: grouped(category, entries) }),
  ['people'],
);
