/*
 * Makes short labels from the record of a listing, drops repeated ones and puts first what counts
 * most in its category. k31Icon then finds a drawing for a label. Both the order and the drawing
 * hang on patterns tried against the English words, so a label worded differently may move or
 * change its icon.
 */
import { tenths, wholeOrTenths } from '../../shell/text/text';
import type { ItemRecord } from '../catalogue/item-record';
import { comesBy } from '../catalogue/ways-to-get';
import type { CatalogueItem } from '../types';
import type { K31_IC } from './highlight-icons';

/** What a listing has, what its guests look for first of all. */

const JACKET = /life.?jacket/i;

/** By category: what is told first, as words of the label. */
const K31_PRI: Record<string, RegExp[]> = {
  stay: [
    /pool/i,
    /sea ?view|beach/i,
    /air ?con/i,
    /wi-?fi/i,
    /breakfast/i,
    /kitchen/i,
    /roof/i,
    /famil/i,
    /garden/i,
    /to the beach/i,
  ],
  experience: [
    /guests|seats|up to/i,
    /hour|min/i,
    JACKET,
    /shade|awning/i,
    /snorkel|swim/i,
    /lunch|snack|drink/i,
    /guide/i,
  ],
  food: [/halal|no pork/i, /catch/i, /delivery/i, /vegetarian/i, /famil|children/i],
  shop: [
    /made in zandrel/i,
    /handmade/i,
    /in stock/i,
    /free delivery/i,
    /ships worldwide|packed for flying/i,
  ],
  service: [/id checked/i, /good.?conduct/i, /licen/i, /comes to you/i, /same-day/i],
};

/** The first that fits gives the icon. */
const K31_HL: [words: RegExp, icon: keyof typeof K31_IC][] = [
  [/made in zandrel/i, 'star'],
  [/\bpool\b/i, 'pool'],
  [/sea ?view|(sea|beach) ?front|ocean/i, 'sea'],
  [/air ?con|\bfan\b/i, 'ac'],
  [/wi-?fi|internet/i, 'wifi'],
  [/breakfast/i, 'food'],
  [/kitchen\b(?!.*(knife|towel))|\bcook(er)?\b/i, 'kitchen'],
  [/roof/i, 'roof'],
  [/famil|children'?s|high chair/i, 'family'],
  [/garden|courtyard/i, 'garden'],
  [/(to|to the|from the) beach/i, 'beach'],
  [/handmade|carv|woven/i, 'hand'],
  [/ships worldwide|packed for flying|tracking/i, 'ship'],
  [/delivery/i, 'truck'],
  [/in stock/i, 'box'],
  [JACKET, 'jacket'],
  [/shade|awning/i, 'shade'],
  [/\bhours?\b|\bmin\b|duration/i, 'clock'],
  [/guests|seats|people|up to/i, 'people'],
  [/id checked|good.?conduct|licen[cs]|insured|references/i, 'shield'],
  [/halal|no pork/i, 'halal'],
  [/catch|seafood|fish/i, 'fish'],
  [/guide/i, 'guide'],
  [/snorkel|swim/i, 'snorkel'],
  [/bedroom/i, 'bed'],
  [/lunch|snack|drink|juice|fruit|coffee|tea/i, 'food'],
];

/**
 * The order of the list decides: "Swimming pool" fits both the pool and the swimming pattern, and
 * gets the pool because that stands earlier. A label that fits none gets the dot.
 */
export const k31Icon = (label: string): keyof typeof K31_IC =>
  K31_HL.find(([words]) => words.test(label))?.[1] ?? 'dot';

/**
 * 999 stays in metres, while 1000 becomes 1.0 km.
 */
const far = (metres: number): string =>
  metres < 1000 ? `${metres} m to beach` : `${tenths(metres / 1000)} km to beach`;

/**
 * Dividing by 6 and rounding gives tenths of an hour: 150 minutes make 25, so 2.5 hours; 100 make
 * 17, so 1.7.
 */
export function lasting(minutes: number): string {
  if (minutes < 60) return `${minutes} min`;
  return minutes === 60 ? '1 hour' : `${wholeOrTenths(Math.round(minutes / 6) / 10)} hours`;
}

/** The labels in the words of the server, what matters most for its category first. */
export function k31Highs(
  { zandrel, cat, halal: known }: Pick<CatalogueItem, 'zandrel' | 'cat'> & Partial<CatalogueItem>,
  record: ItemRecord,
): string[] {
  // What the record says of halal goes before what the item says, even when it is false; the item
  // counts just where the record is silent.
  const { attrs = {}, amenities = [], halal = known, ships, ways, made_to_order, stock } = record;
  // A missing value, a zero and a text that is no number all become 0, which drops the label
  // below.
  const number = (key: string): number => Number(attrs[key]) || 0;
  const [metres, guests, capacity] = [number('from_beach'), number('guests'), number('capacity')];
  const [bedrooms, minutes] = [number('bedrooms'), number('duration')];
  // Anything but a list counts as no safety at all.
  const safety = Array.isArray(attrs.safety) ? attrs.safety : [];
  // Parts that don't apply are false, 0, empty or undefined and are filtered out at the end. The
  // order here still matters, since it settles ties in the sorting.
  const labels = [
    zandrel && 'Made in Zandrel',
    metres && far(metres),
    guests && `Up to ${guests} guests`,
    capacity && `Up to ${capacity} people`,
    bedrooms && (bedrooms === 1 ? '1 bedroom' : `${bedrooms} bedrooms`),
    minutes && lasting(minutes),
    safety.some(one => JACKET.test(String(one))) && 'Life jackets',
    ...amenities.map(one => one.trim()),
    halal && 'Halal',
    ships && (comesBy({ ways }, 'abroad') ? 'Ships worldwide' : 'Shipped in Kenya'),
    made_to_order && 'Made to order',
    ['shop', 'food'].includes(cat) && stock && `${stock} in stock`,
  ].filter((one): one is string => Boolean(one));
  // Capitals don't count, so "halal" from the amenities and the "Halal" added here are one label.
  const same =
    (one: string) =>
    (other: string): boolean =>
      one.toLowerCase() === other.toLowerCase();
  // The place of the first fitting pattern, or 99 for none. A category without patterns gives 99
  // throughout, and its labels stay in the order they were made in.
  const rank = (label: string): number => {
    const at = (K31_PRI[cat] ?? []).findIndex(words => words.test(label));
    return at < 0 ? 99 : at;
  };
  // The first of equal labels stays, in its own spelling. For an experience "Up to 8 people" ranks
  // 0 and "1 hour" ranks 1, so the people come first although both were made from plain numbers.
  return labels.filter((one, i) => labels.findIndex(same(one)) === i).sort((a, b) => rank(a) - rank(b));
}
