/*
 * Sorts listings and businesses by the words about them. One table of patterns finds the kind of a
 * listing within a category that is already known, the other finds the category of a business from
 * its kind. Both go through the same search, in which the first pattern that matches wins, so the
 * order of the rows is part of the rules. What matches nothing falls back on a usual name or on
 * 'biz'.
 */
import { v36Cap } from '../../places/catalogue/area-names';
import { seaKindIn, V331_SEA } from '../../places/categories/sea-trips';
import type { Provider } from '../../places/types';
import type { Word } from '../../words';

/** The categories of the reels, in the order in which they play. */
export const V36_CATS: Record<string, Word> = {
  stay: 'Accommodation',
  food: 'Food',
  experience: 'Things to do',
  transport: 'Boats',
  shop: 'Shop|section',
  service: 'Services',
  event: 'Events',
  heritage: 'History & Heritage',
  place: 'Places',
  biz: 'Businesses',
};

export const v36CatName = (category: string): Word => V36_CATS[category] ?? 'More';

/** What things of a category are called when their words say nothing more. */
export const V36_DEF: Record<string, Word> = {
  stay: 'Stays',
  food: 'Places to eat',
  experience: 'Things to do',
  transport: 'Boats',
  shop: 'Shops',
  service: 'Services',
  event: 'Events',
  history: 'Sights',
  heritage: 'Sights',
  place: 'Places',
  biz: 'Businesses',
};

type Words<N> = [words: RegExp, name: N];

/**
 * An empty list and no list differ: event, history and place have an empty one and get their usual
 * name whatever the words say, while heritage and biz have none and show the words themselves. In
 * food, the lookahead keeps 'bar & restaurant' from being a bar, and /^/ matches everything, so
 * food never comes to its usual name.
 */
const KINDS: Record<string, Words<Word>[]> = {
  stay: [
    [/hotel/, 'Hotel'],
    [/b&b|bed/, 'Bed & breakfast'],
    [/guest/, 'Guest house'],
    [/house|villa|apartment|suite|home|cottage|banda/, 'House'],
  ],
  food: [
    [/^(?!.*restaurant).*bar\b/, 'Bar'],
    [/cafe|café|coffee|juice|bakery|tea/, 'Café'],
    [/^/, 'Restaurant'],
  ],
  experience: [
    [/sail|dhow|cruise|boat/, 'Sailing'],
    [/fish/, 'Fishing'],
    [/spa|massage|yoga|wellness|retreat/, 'Wellness'],
    [/tour|walk|guide|history|heritage|museum/, 'Tours'],
  ],
  transport: [[/taxi|hail|transfer|airport/, 'Boat taxi']],
  shop: [[/craft|carv|door|weav|basket|art|wood|jewel|textile/, 'Crafts']],
  service: [
    [/massage|spa|beauty|hair|barber|henna/, 'Wellness'],
    [/build|fundi|plumb|electric|carpent|mason/, 'Builders & fundis'],
    [/guide|tour/, 'Tours'],
  ],
  event: [],
  history: [],
  place: [],
};

const named = <N>(words: readonly Words<N>[], text: string): N | undefined =>
  words.find(([pattern]) => pattern.test(text))?.[1];

/** What a thing is within its category, by the words about it. */
export function v36Kind(category: string, words = ''): string {
  const text = words.toLowerCase();
  const usual = V36_DEF[category] ?? 'More';
  const kinds = KINDS[category];
  if (!kinds) return v36Cap(words) || usual;
  // The names of sea trips come first; the patterns decide only where that table has no answer.
  const sea = category === 'experience' && V331_SEA[seaKindIn(text)];
  return sea || (named(kinds, text) ?? usual);
}

/**
 * The order settles mixed words: 'boat tour' meets tour in the third row before boat in the
 * fourth, and so is an experience.
 */
const BUSINESSES: Words<string>[] = [
  [/hotel|house|guest|villa|stay|b&b|bed|lodge|apartment|suite/, 'stay'],
  [/restaurant|cafe|café|bar|food|kitchen|pizza|bakery/, 'food'],
  [/fishing|charter|dhow|sail|tour|yoga|guide|kayak/, 'experience'],
  [/boat|taxi|transfer/, 'transport'],
  [/shop|boutique|market|design|store|gallery|artisan|carv|craft|weav|wood/, 'shop'],
  [/spa|doctor|health|clinic|service|school|care/, 'service'],
];

/** The category of a business: its own, else the one that its kind speaks of. */
export const v36VCat = ({ category = '', kind = '' }: Provider): string =>
  Object.hasOwn(V36_DEF, category) ? category : (named(BUSINESSES, kind.toLowerCase()) ?? 'biz');
