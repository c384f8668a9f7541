/*
 * Keeps the types of public places as ordered rows of key, label and emoji, and derives two
 * lookups by key from them, so a new row reaches both at once. The industries of the printed map
 * stand apart: public-places.ts accepts a row's kind as an industry only when it equals one of
 * these strings.
 */
import type { Word } from '../../words';

/** Types of public places in the order of every list. */
const PL_TYPES: readonly [cat: string, label: Word, emoji: string][] = [
  ['health', 'Health', '🏥'],
  ['money', 'Bank / ATM', '🏦'],
  ['safety', 'Police & safety', '🚓'],
  ['market', 'Market', '🧺'],
  ['service', 'Service', '🛠'],
  ['sight', 'Sight', '🏛'],
  ['stay', 'Stay', '🛏'],
  ['food', 'Food', '🍽'],
  ['shop', 'Shop', '🛍'],
  ['transport', 'Jetty & transport', '⚓'],
  ['mosque', 'Mosque', '🕌'],
  ['school', 'School', '🏫'],
  ['toilet', 'Toilet', '🚻'],
  ['water', 'Water', '🚰'],
  ['sport', 'Sports ground', '⚽'],
  ['pool', 'Public pool', '🏊'],
  ['beach', 'Beach', '🏖'],
  ['park', 'Park & playground', '🌳'],
  ['view', 'Viewpoint', '🌅'],
  ['other', 'Other', '📍'],
];
/**
 * A key outside the rows gives undefined, although the type promises a Word.
 */
export const PL_CAT: Record<string, Word> = Object.fromEntries(PL_TYPES.map(([cat, label]) => [cat, label]));
export const PL_EMO: Record<string, string> = Object.fromEntries(
  PL_TYPES.map(([cat, , emoji]) => [cat, emoji]),
);

/** Industries of the printed map. */
export const SM_IND: readonly Word[] = [
  'Accommodation',
  'Food & Drink',
  'Shop',
  'Wellness',
  'Service',
  'Landmark',
  'Civic',
  'Community',
];
