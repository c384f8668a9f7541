import type { Word } from '../../words';
import { v36Area } from '../catalogue/area-names';
import type { CatalogueItem, FeedEntry } from '../types';

/** Boat trips for pleasure, which boats list beside taxis and transfers. */

/** Kind and name, in the order in which the words of a listing are tried. */
const KINDS: [kind: string, name: Word, words: RegExp][] = [
  ['sunset', 'Sunset sail', /sunset|machweo|jioni/i],
  ['snorkel', 'Snorkelling', /snorkel|kuzamia|reef/i],
  ['fishing', 'Fishing', /fishing|uvuvi|deep.?sea|trolling/i],
  ['island', 'Island hopping', /island.?hop|sandbank|kiwayu|manda toto/i],
  ['dolphins', 'Dolphin trip', /dolphin/i],
  ['mangrove', 'Mangrove creek tour', /mangrove|creek/i],
  ['overnight', 'Overnight sail', /overnight|night sail/i],
  ['kayak', 'Kayaking', /kayak|canoe|paddle/i],
  ['kite', 'Kitesurfing', /kite.?surf/i],
  ['dhow_day', 'Dhow day trip', /dhow (day|trip|sail)|day sail|sailing trip/i],
];

export const V331_SEA: Record<string, Word> = Object.fromEntries(KINDS.map(([kind, name]) => [kind, name]));

/** The kind that a text speaks of. */
export const seaKindIn = (text: string): string => KINDS.find(([, , words]) => words.test(text))?.[0] ?? '';

/** A boat that takes people or goods from one place to another, whatever else its name says. */
const TRANSPORT = /taxi|airport|transfer|ferry|cargo|shuttle|charter|\bhire\b/i;
const SAILING = /\bsail|dhow|jahazi/i;

/** What tells where a listing belongs. */
export type Sorted = Pick<CatalogueItem, 'srvId' | 'name' | 'cat' | 'cat0' | 'sub' | 'exp' | 'k6'>;

const categoryOf = (item: Sorted): string => item.cat0 ?? item.cat;

/** The kind of sea trip that a listing is; empty for none. */
export function qzExp(item: Sorted): string {
  if (item.srvId != null && item.exp !== undefined) return item.exp;
  const cat = categoryOf(item);
  if ((cat !== 'transport' && cat !== 'experience') || TRANSPORT.test(item.name)) return '';
  const text = `${item.name} ${item.sub ?? ''}`;
  return seaKindIn(text) || (cat === 'transport' && SAILING.test(text) ? 'dhow_day' : '');
}

/** The kind and area of a trip that may stand for others; empty for what stands alone. */
export function tripKey(item: CatalogueItem): string {
  const kind = item.parentId ? '' : qzExp(item);
  return kind && `${kind}|${v36Area(item.area)}`;
}

/** Remembers the kind and moves a sea trip from the boats to the things to do. */
export function v331Fix(item: CatalogueItem): void {
  const kind = qzExp(item);
  if (item.srvId != null) item.exp ??= kind;
  if (kind && categoryOf(item) === 'transport') Object.assign(item, { cat0: 'transport', cat: 'experience' });
}

/** The same name, however it is written. */
export const v331Same = (a: string, b: string): boolean => bare(a) === bare(b);
const bare = (name: string): string => name.toLowerCase().replace(/[^a-z0-9]/g, '');

/** What stands under a trip or listing: what it is, never its own name again, and where. */
export function v331Sub(item: CatalogueItem): Pick<FeedEntry, 'kind' | 'sub'> {
  const kind = qzExp(item);
  const what = kind ? item.boatKind || V331_SEA[kind] || '' : (item.sub ?? '');
  const on: Word | '' = kind ? 'On the water' : '';
  return { kind: v331Same(what, item.name) ? on : what, sub: item.area };
}
