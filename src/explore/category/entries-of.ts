import { v30Item } from '../../places/catalogue/find';
import { foldList } from '../../places/feed/folding';
import type { FeedEntry } from '../../places/types';
import { allOf, v45Feed } from '../home/section-groups';
import { keyOf } from './entry-facts';
import { V341 } from './state';

/** So many entries of a category at most. */
const MOST = 660;

/**
 * Everything of a category, each entry with its sub-group, what the explore sheet shows of it first. A business stands
 * there once; `apart` gives its listings one by one, as whoever looks for something of a kind wants them.
 */
export function v341List(category: string, apart = Boolean(V341.sub || V341.q)): FeedEntry[] {
  if (category === 'her' || category === 'grp') return v45Feed(category);
  const all = allOf(category).slice(0, MOST);
  if (apart) return all;
  const first = v45Feed(category);
  const shown = new Set(first.flatMap(namesOf));
  return [...first, ...foldList(all).filter(entry => !namesOf(entry).some(name => shown.has(name)))];
}

/** So many of the first, each business once. */
export function firstOf(category: string, most: number): FeedEntry[] {
  const first = v45Feed(category);
  return (first.length < most ? v341List(category, false) : first).slice(0, most);
}

/** It stands for itself and for its business, unless it stands for several. */
const namesOf = (entry: FeedEntry): string[] => {
  const slug = !entry.expN && (entry.biz ?? (entry.t === 'item' && v30Item(entry.id)?.shop?.slug));
  return slug ? [keyOf(entry), `vendor:${slug}`] : [keyOf(entry)];
};
