import type { Word } from '../../words';
import { v36Area } from '../catalogue/area-names';
import type { CatalogueItem, FeedEntry } from '../types';

/** Boat trips for pleasure, which boats list beside taxis and transfers. */

interface SeaKind {
  name: Word;
  /** The words that make a listing one of this kind. */
  is?: RegExp;
  /** What the title of a listing says when it offers such a sail, also beside others. */
  offers?: RegExp;
}

/** In the order in which the words of a listing are tried. No listing is sorted into the last three. */
export const SEA_KINDS: Record<string, SeaKind> = {
  sunset: { name: 'Sunset sail', is: /sunset|machweo|jioni/i, offers: /sunset|jioni/i },
  snorkel: { name: 'Snorkelling', is: /snorkel|kuzamia|reef/i, offers: /snorkel|reef|dolphin/i },
  fishing: { name: 'Fishing', is: /fishing|uvuvi|deep.?sea|trolling/i, offers: /fish|uvuvi/i },
  island: { name: 'Island hopping', is: /island.?hop|sandbank|kiwayu|manda toto/i },
  dolphins: { name: 'Dolphin trip', is: /dolphin/i },
  mangrove: { name: 'Mangrove creek tour', is: /mangrove|creek/i },
  overnight: { name: 'Overnight sail', is: /overnight|night sail/i },
  kayak: { name: 'Kayaking', is: /kayak|canoe|paddle/i },
  kite: { name: 'Kitesurfing', is: /kite.?surf/i },
  dhow_day: { name: 'Dhow day trip', is: /dhow (day|trip|sail)|day sail|sailing trip/i },
  lunch: { name: 'Boat lunch', offers: /lunch|bbq|barbecue|picnic|feast on/i },
  day: { name: 'Boat day', offers: /full.?day|day trip|island hop|beach day/i },
  voyage: { name: 'Voyages', offers: /kiwayu|zanzibar|pate|siyu|voyage|expedition/i },
};

const SORTS = Object.entries(SEA_KINDS).filter(([, { is }]) => is);

/** The names of the kinds of trips on the water. */
export const V331_SEA: Record<string, Word> = Object.fromEntries(
  SORTS.map(([kind, { name }]) => [kind, name]),
);

/** The kind that a text speaks of. */
export const seaKindIn = (text: string): string => SORTS.find(([, { is }]) => is!.test(text))?.[0] ?? '';

/** Whether a title offers a kind of sail. */
export const offersSail = (title: string, kind: string): boolean =>
  SEA_KINDS[kind]?.offers?.test(title) ?? false;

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
