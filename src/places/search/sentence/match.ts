import { likeness, plain, v7Lev } from './letters';
import { isSmall } from './small-words';
import { listedAs, THINGS, TIE, tie } from './things';

/** Short words are too much alike to be taken for each other. */
const SURE = 5;

/** So many slips are forgiven in a word. */
const forgiven = ({ length }: string): number => (length < SURE ? 0 : length < 8 ? 1 : 2);

/** Vowels are written by ear: a "sandle" is a sandal. */
const soundAlike = (a: string, b: string): boolean =>
  a.length > 5 && a.replace(/[aeiou]/g, '') === b.replace(/[aeiou]/g, '');

const lettersOf = (word: string): string => [...word].sort().join('');
const once = (word: string): string => word.replace(/(.)\1/g, '$1');

/** Two neighbours that changed places, or one letter for two: a "hotle" is a hotel, and a "zimer" a Zimmer. */
export const isSureSlip = (typed: string, word: string): boolean =>
  typed.length >= SURE &&
  v7Lev(typed, word) === 1 &&
  (lettersOf(typed) === lettersOf(word) || (typed.length < word.length && once(typed) === once(word)));

/** The slips between two words; none when there are more than are forgiven. */
export function slips(typed: string, word: string): number | undefined {
  const most = forgiven(typed);
  // Hardly anybody mistakes the first letter: "strap" is no trap.
  if (!most || word.length < 3 || typed[0] !== word[0]) return undefined;
  const whole = v7Lev(typed, word);
  if (whole <= most || (whole === 2 && soundAlike(typed, word))) return whole;
  // Half a word says little: one slip in it is enough.
  const begun = typed.length > 5 && word.length > typed.length ? v7Lev(typed, word, true) : most + 1;
  return begun <= 1 ? begun + 1 : undefined;
}

/** What a typed word can mean: itself, and under which words the town lists it. */
export const meanings = (word: string): string[] => [
  ...new Set([word, THINGS.get(word)?.names[0] ?? word, ...listedAs(word)]),
];

/** One of something and many of it end otherwise: "Brot" and "Brote", "pane" and "pani". */
const ending = /(?:en|[aeions])$/;
const stemOf = (word: string): string => (word.length > 3 ? word.replace(ending, '') : word);
const STEMS = new Map([...THINGS.keys()].reverse().map(word => [stemOf(word), word]));

/** The known word that is one slip away; the town's own word before one of another language. */
function nearly(word: string): string | undefined {
  if (!NEAR.has(word)) {
    const near = [...THINGS.keys()].filter(known => slips(word, known) === 1);
    const sure = near.filter(known => isSureSlip(word, known));
    const likely = sure.length ? sure : near;
    NEAR.set(word, likely.find(known => !listedAs(known).length) ?? likely[0]);
  }
  return NEAR.get(word);
}
/** A search asks for the same word again and again. */
const NEAR = new Map<string, string | undefined>();

/** "Ufukweni" is at the beach: "ufukwe". */
const AT = /(?<=...)ni$/;

/** Whether a word is only another form of that one. */
export const isForm = (typed: string, word: string): boolean =>
  [stemOf(typed), stemOf(typed.replace(AT, ''))].some(stem => [word, stemOf(word)].includes(stem));

/** The word of that table that was probably meant. */
export const otherWordFor = (word: string): string | undefined =>
  THINGS.has(word)
    ? word
    : (STEMS.get(stemOf(word)) ?? STEMS.get(stemOf(word.replace(AT, ''))) ?? nearly(word));

/** German says last what a thing is: a "Rückenmassage" is a massage. */
export const endOf = (word: string): string | undefined =>
  [...THINGS.keys()].find(known => known.length >= SURE && word.length > SURE + 3 && word.endsWith(known));

/** Before a vowel Italian and French words lose their end: "l’aeroporto", "où est-ce qu’on mange". */
const ELIDED = /(?<!\p{L})(?:l|d|j|m|n|s|t|c|qu|un|dell|nell|sull|com|cos)['’](?=\p{L})/giu;

/** "All’aeroporto" leads there, "dall’aeroporto" away from it. */
const WAY = /(?<!\p{L})(d?al)l['’](?=\p{L})/giu;

/** "Dov’è": without its first word it would be an "and". */
const WHERE = /(?<!\p{L})dov['’](?=\p{L})/giu;

/** What was typed, in plain letters and whole words. */
export const spoken = (typed: string): string =>
  plain(typed.replace(WHERE, 'dove ').replace(WAY, '$1 ').replace(ELIDED, ' '));

/** What somebody does not want: "without children", "I don't like beaches". */
const UNWANTED =
  /\b(?:without|hate|no|ohne|keinen?|senza|sans|bila|sitaki|(?:dont|not) (?:like|want|eat)) (?:any |the |die |den |il |la |le |les )?(\p{L}+)/gu;
export const unwantedIn = (text: string): string[] =>
  [...spoken(text).matchAll(UNWANTED)].map(([, word = '']) => word);

/** The words of such a text that say what is looked for; all of them when none does by itself: "to do". */
export function telling(text: string): string[] {
  const all = tie(text).split(' ').filter(Boolean);
  const some = all.filter(word => !isSmall(word));
  return some.length ? some : all;
}

/** The words of a name up to the first that only joins: "Kayaks in the mangroves" are kayaks. */
export function calledIn(name: string): string[] {
  const words = plain(name.split(/[,:]/)[0]!).split(' ');
  const end = words.findIndex((word, at) => at > 0 && isSmall(word));
  return end < 0 ? words : words.slice(0, end);
}

/** The meanings of each word of the texts that were last looked for: they are compared with many. */
const asked = new Map<string, string[][]>();

function askedWords(text: string): string[][] {
  let words = asked.get(text);
  if (!words) {
    if (asked.size > 20) asked.clear();
    words = telling(spoken(text)).map(typed => [typed, ...meanings(otherWordFor(typed) ?? typed)]);
    asked.set(text, words);
  }
  return words;
}

/** Whether a text answers all words of a query, in any of the languages, also with slips. */
export function qzMatch(text: string, query: string): boolean {
  const said = plain(text);
  const words = said.split(' ');
  const answers = (typed: string): boolean =>
    typed.includes(TIE)
      ? said.includes(typed.replaceAll(TIE, ' '))
      : words.some(word => likeness(typed, word) > 0 || slips(typed, word) !== undefined);
  return askedWords(query).every(some => some.some(answers));
}
