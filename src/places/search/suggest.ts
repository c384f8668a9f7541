import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { V341_N } from '../categories/category-names';
import { V43_SUBS, V344_NEED } from '../categories/sub-groups';
import { plain } from './letters';
import { INDEX, ofIndex } from './word-index';

/** Whole texts to tap instead of typing them to their end. */

/** What people look for most. */
const PHRASES: Word[] = [
  'Sunset sail',
  'Boat taxi',
  'Snorkelling',
  'Fishing trip',
  'Boat lunch',
  'Stays',
  'Shop Zandrel',
  'Things to do',
  'History of Zandrel',
  'Services',
  'Food and drink',
  'Family',
  'Henna',
  'Massage',
  'Dhow',
  'Donkey ride',
  'Swahili cooking',
];
const AREAS = ['Shela', 'Zandrel Town', 'Manda'];

interface Suggestion {
  text: string;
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
export const k26Vocab = ofIndex((): Suggestion[] => {
  const all = new Map<string, Suggestion>();
  const add = (text: string, weight: number): void => {
    const key = plain(text);
    if (key.length < 3 || text.length > LONGEST || /\d{4}/.test(text)) return;
    all.set(key, { text, plain: key, weight: weight + (all.get(key)?.weight ?? 0) });
  };
  for (const phrase of PHRASES) add(k29T(phrase), WEIGHT.phrase);
  for (const area of AREAS) add(area, WEIGHT.phrase);
  const groups = Object.keys(V341_N).flatMap(key => (V43_SUBS[key] ?? []).map(([, name]) => name));
  for (const name of [...Object.values(V341_N), ...groups, ...Object.values(V344_NEED)])
    add(k29T(name), WEIGHT.category);
  const counts = new Map<string, number>();
  for (const { entry, name } of INDEX.things) {
    if (!entry) continue;
    add(
      entry.title,
      entry.t === 'place' ? WEIGHT.area : entry.t === 'vendor' ? WEIGHT.business : WEIGHT.listing,
    );
    for (const word of name.split(' ')) counts.set(word, (counts.get(word) ?? 0) + 1);
  }
  for (const [word, count] of counts)
    if (count >= COMMON && /^\p{L}{4,}$/u.test(word) && !EMPTY_WORDS.includes(word))
      add(word[0]!.toUpperCase() + word.slice(1), Math.min(18, count));
  return [...all.values()].sort((a, b) => b.weight - a.weight || a.text.length - b.text.length);
});

const MOST = 6;

/** Up to six texts of which one may become what is typed; those that begin so come first. */
export function k26Suggest(typed: string): string[] {
  const begun = plain(typed);
  if (begun.length < 2) return [];
  const first: string[] = [];
  const later: string[] = [];
  for (const one of k26Vocab()) {
    if (first.length === MOST) break;
    if (one.plain === begun) continue;
    if (one.plain.startsWith(begun)) first.push(one.text);
    else if (later.length < MOST && one.plain.includes(` ${begun}`)) later.push(one.text);
  }
  return [...first, ...later].slice(0, MOST);
}

const english = ofIndex(() => new Map(PHRASES.map(phrase => [plain(k29T(phrase)), phrase as string])));

/** The English of a text that the app itself has suggested in another language. */
export const asSuggested = (typed: string): string => english().get(plain(typed)) ?? typed;
