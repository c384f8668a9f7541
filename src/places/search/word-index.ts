import { provider } from '../../shell/hooks';
import { v36Area } from '../catalogue/area-names';
import { v30Item } from '../catalogue/find';
import type { CatalogueItem } from '../types';
import type { Told } from './listing-words';
import { isVessel } from './sentence/english-words';
import { plain } from './sentence/letters';
import { calledIn } from './sentence/match';
import { THINGS, thingCalled, tie } from './sentence/things';
import type { FoundPlace } from './types';

/** One index of words over everything that can be searched, on the phone (`keep-index.ts`) or in the town. */

/** A thing of the index. */
export interface Indexed extends Omit<Told, 'said' | 'has'> {
  /** Its name in plain letters. */
  name: string;
  area: string;
  /** Whole shillings; 0 for none. */
  price: number;
  /** How well it does in the feed. */
  s: number;
  /** The numbers of its words: those of its name, then of what it is, then of what is said about it. */
  words: number[];
  /** Where the words of the name end, and those of what it is. */
  ends: [name: number, kind: number];
  /** The word of its name that says what it is. */
  itself: number;
  /** What it is by its kind: "massage" in "services.massage". */
  kinds: readonly number[];
}

export const INDEX = {
  /** All words by their numbers, how many things say each, and how many are called so. */
  words: [] as string[],
  said: [] as number[],
  called: [] as number[],
  things: [] as Indexed[],
  /** Another number whenever something has changed. */
  turn: 0,
};

/** Houses and lanes by their numbers, where the map is. */
export const byNumber = provider((_number: string): FoundPlace[] => []);

/** The listing that it is. */
export const itemOf = ({ entry }: Pick<Indexed, 'entry'>): CatalogueItem | undefined =>
  entry?.t === 'item' ? v30Item(entry.id) : undefined;

/** It leads on to others. */
export const isWay = ({ category, screen }: Indexed): boolean => Boolean(category || screen);

/** Makes something out of the index or its words, and again when that is another. */
export function ofIndex<T>(make: () => T): () => T {
  let made: { turn: number; value: T } | undefined;
  return () => {
    if (made?.turn !== INDEX.turn) made = { turn: INDEX.turn, value: make() };
    return made.value;
  };
}

const numbers = new Map<string, number>();

function numberOf(word: string): number {
  const known = numbers.get(word);
  if (known !== undefined) return known;
  numbers.set(word, INDEX.words.length);
  return INDEX.words.push(word) - 1;
}

/** "Toolhire" has tools, and a "houseboat" is a boat. */
const PART = 4;
const parts = new Map<string, string[]>();
function partsOf(word: string): string[] {
  let known = parts.get(word);
  if (!known) {
    known = [word];
    for (let at = PART; !THINGS.has(word) && at <= word.length - PART; at++) {
      const [first, last] = [word.slice(0, at), word.slice(at)];
      if (THINGS.has(first) && THINGS.has(last)) known.push(last, first);
    }
    parts.set(word, known);
  }
  return known;
}

const numbersIn = (text: string): number[] =>
  text
    .split(' ')
    .filter(word => word)
    .flatMap(partsOf)
    .map(numberOf);

/** Where things are, what they are and who offers them is said of many: it is read once. */
const LABEL = 40;
const labels = new Map<string, readonly number[]>();

function wordsOf(text: string): readonly number[] {
  const known = labels.get(text);
  if (known) return known;
  const said = plain(text);
  // "Air con" is one thing in two words.
  const words = numbersIn(`${said} ${tie(said)}`);
  if (text.length <= LABEL) labels.set(text, words);
  return words;
}

/** A category, a type in two languages, a fine kind, a restaurant, and what the app calls its category; what follows are its groups. */
const ITS_KINDS = 6;

/** A tray of eggs is eggs, and a map of the lanes is a map. */
const HOLDS = /(?:^|\s)(?:cup|load|pair|piece|plate)$/i;

/** What follows a comma only tells more, unless it is counted: a "Picnic platter, 20 samosas" is samosas, too. */
const COUNTED = /(?:[,:+]| with)\s*\d+(?:\s*[x×])?\s+(\p{L}+)/giu;
const countedIn = (name: string): string[] => [...name.matchAll(COUNTED)].map(([, noun = '']) => plain(noun));

/** What the index keeps of a thing; `s` is how well it does in the feed. */
export function indexed({ said, has = [], ...told }: Told, s = 0): Indexed {
  const [called, kinds, more] = said;
  const name = plain(called);
  // A word counts where it weighs most.
  // "Chakula cha jioni" is one word for whoever looks for dinner, and laundry from your room is no room.
  const names = calledIn(called);
  const first = names.join(' ');
  const isSold = told.group === 'food' || told.group === 'mkt' || told.group === 'shop';
  // A tray of eggs is eggs, and the "Bank of the Two Monsoons" is a bank.
  const [holds = '', held] = isSold ? called.split(/[,:]/)[0]!.split(/ of (?:an? |the )?/) : [];
  const container = HOLDS.test(holds) || isVessel(plain(holds).split(' ').at(-1)!) ? held : undefined;
  // Who sells "tomatoes and red onions" sells both.
  const both = (isSold ? called.split(/ and | na /, 2) : [called]).map(part => calledIn(part).at(-1) ?? '');
  if (told.group === 'food') both.push(...countedIn(called));
  // "Shoes and sandals mended" are no shoes.
  const mended = name.split(' ').find(word => thingCalled(word)?.name === 'fix');
  const itself = mended ?? tie(container ? calledIn(container).join(' ') : first).replace(/.* /, '');
  // A pharmacy is one, and "Mama Viungo" is called after the spices that she sells.
  const isAfter = told.group === 'businesses' && !plain(kinds.join(' ')).split(' ').includes(itself);
  const words = new Set(numbersIn(`${first} ${tie(first)}`));
  const ends: Indexed['ends'] = [words.size, 0];
  for (const text of [name, ...kinds, ...has]) for (const word of wordsOf(text)) words.add(word);
  ends[1] = words.size;
  for (const text of more) for (const word of wordsOf(text)) words.add(word);
  const its = kinds.slice(0, ITS_KINDS).flatMap(wordsOf);
  return {
    ...told,
    name,
    area: v36Area(told.area),
    price: told.price ?? 0,
    s,
    words: [...words],
    ends,
    itself: numberOf(isAfter ? '' : itself),
    kinds: told.entry || told.person ? [...its, ...(isAfter || mended ? [] : both).map(numberOf)] : [],
  };
}

export function addTo(
  { things, said, called }: Pick<typeof INDEX, 'things' | 'said' | 'called'>,
  thing: Indexed,
): void {
  things.push(thing);
  for (const [at, word] of thing.words.entries()) {
    said[word] = (said[word] ?? 0) + 1;
    if (at < thing.ends[1]) called[word] = (called[word] ?? 0) + 1;
  }
}
