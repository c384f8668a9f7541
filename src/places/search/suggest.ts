import { type Action, call } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { titleTap } from '../card/card-taps';
import { LONG_NAMES, V341_N } from '../categories/category-names';
import { V43_SUBS, V344_NEED } from '../categories/sub-groups';
import { plain } from './sentence/letters';
import { INDEX, ofIndex } from './word-index';

/** What can be tapped instead of typing it to its end: a text, or what leads to one place and says itself what it opens. */
export interface Suggestion {
  text: string;
  open?: Action;
}

/** What people look for most. */
const PHRASES: Word[] = [
  'Sunset sail',
  'Snorkelling',
  'Fishing trip',
  'Boat lunch',
  'Family',
  'Henna',
  'Massage',
  'Dhow',
  'Donkey ride',
  'Swahili cooking',
];

type Way = readonly [name: Word, open: Action];

/** What is asked for most by its name. */
const PLACES: readonly Way[] = [
  ['Boat taxi', call('openBoat')],
  ...Object.entries({ ...V341_N, ...LONG_NAMES, food: 'Food and drink' as const }).flatMap(
    ([key, name]): Way[] => (name ? [[name, call('v341Home', key)]] : []),
  ),
];

const AREAS = { Shela: 'shela', 'Zandrel Town': 'zandrel', Manda: 'manda' };

/** The categories, and all their groups. */
export const GROUPS: readonly Way[] = [
  ...Object.entries(V341_N).map(([key, name]): Way => [name, call('v341Home', key)]),
  ...Object.entries(V344_NEED).map(([group, need]): Way => [need, call('v341Home', 'svc', group)]),
  ...Object.keys(V341_N).flatMap(key =>
    (V43_SUBS[key] ?? []).map(([group, name]): Way => [name, call('v341Home', key, group)]),
  ),
];

interface Weighed extends Suggestion {
  plain: string;
  weight: number;
}

/** How much a text weighs by where it comes from. */
const WEIGHT = { phrase: 30, category: 20, area: 12, business: 6, listing: 4 };

/** A word that so many names share is a suggestion by itself. */
const COMMON = 3;
const EMPTY_WORDS = ['with', 'from', 'your', 'this', 'that', 'house', 'zandrel'];
const LONGEST = 42;

/** All of them, the weightiest first. */
export const k26Vocab = ofIndex((): Weighed[] => {
  const known = new Map<string, Weighed>();
  const add = (text: string, weight: number, open?: Action): void => {
    const key = plain(text);
    if (key.length < 3 || text.length > LONGEST || /\d{4}/.test(text)) return;
    const before = known.get(key);
    known.set(key, { text, plain: key, weight: weight + (before?.weight ?? 0), open: before?.open ?? open });
  };
  for (const phrase of PHRASES) add(k29T(phrase), WEIGHT.phrase);
  for (const [name, open] of PLACES) add(k29T(name), WEIGHT.phrase, open);
  for (const [name, id] of Object.entries(AREAS)) add(name, WEIGHT.phrase, call('v9Prof', id));
  for (const [name, open] of GROUPS) add(k29T(name), WEIGHT.category, open);
  const counts = new Map<string, number>();
  for (const { entry, name } of INDEX.things) {
    if (!entry) continue;
    const weight =
      entry.t === 'place' ? WEIGHT.area : entry.t === 'vendor' ? WEIGHT.business : WEIGHT.listing;
    add(entry.title, weight, titleTap(entry));
    for (const word of name.split(' ')) counts.set(word, (counts.get(word) ?? 0) + 1);
  }
  for (const [word, count] of counts)
    if (count >= COMMON && /^\p{L}{4,}$/u.test(word) && !EMPTY_WORDS.includes(word))
      add(word[0]!.toUpperCase() + word.slice(1), Math.min(18, count));
  return [...known.values()].sort((a, b) => b.weight - a.weight || a.text.length - b.text.length);
});

const MOST = 6;

/** Up to six of which one may be what is typed; those that begin so come first. */
export function k26Suggest(typed: string): Suggestion[] {
  const begun = plain(typed);
  if (begun.length < 2) return [];
  const first: Suggestion[] = [];
  const later: Suggestion[] = [];
  for (const one of k26Vocab()) {
    if (first.length === MOST) break;
    if (one.plain === begun) continue;
    if (one.plain.startsWith(begun)) first.push(one);
    else if (later.length < MOST && one.plain.includes(` ${begun}`)) later.push(one);
  }
  return [...first, ...later].slice(0, MOST);
}
