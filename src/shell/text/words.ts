import type { Word } from '../../words';
import { withDays } from '../calendar/dates';
import { S } from '../state';
import { withAmounts } from './money';
import { asWritten, followed, quoted } from './text';

/**
 * The app is written in English; a table gives what each text is called in the current language. In a sentence with
 * values these are holes: "Only {1} left that day". English itself needs no table.
 */
export type Words = Readonly<Record<string, string>>;

let words: Words = {};
let english = true;
const found = new Map<string, string | undefined>();

const NUMBERED = /\{(\d+)\}/g;
const holesOf = (text: string): string => (text.match(/(?<!\[)\{\d+\}/g) ?? []).sort().join('');

/** A translation that lacks a hole would hide a price or a name. */
export const keepsHoles = (english: string, translation: string): boolean =>
  holesOf(english) === holesOf(translation);

/** Called after the words have changed: whatever was made with the old ones is thrown away. */
export const wordsChanged: (() => void)[] = [];

let changes = 0;

/** Which words are in place: what was written with others reads differently now. */
export const wordsNow = (): string => `${S.lang} ${changes}`;

/** Puts another table in place. What a later one says wins. */
export function setWords(...tables: Words[]): void {
  words = Object.assign(Object.create(null), ...tables);
  changes++;
  english = Object.keys(words).length === 0;
  found.clear();
  told.clear();
  patterns = undefined;
  for (const forget of wordsChanged) forget();
}

// ---- the lookup ----

/** While a text is looked up, each of its values is one character that no text uses. */
const FIRST_HOLE = 0xe000;
export const hole = (index: number): string => String.fromCharCode(FIRST_HOLE + index);
export const holeIndex = (char: string): number => char.charCodeAt(0) - FIRST_HOLE;
export const HOLES = /[\uE000-\uF8FF]/g;

function row(text: string): string | undefined {
  const values: string[] = [];
  const key = text.replace(HOLES, value => `{${values.push(value)}}`);
  const translation = words[key];
  return values.length ? translation?.replace(NUMBERED, (_, n) => values[n - 1]!) : translation;
}

// ---- one and many ----

/**
 * "{1} [seat|seats]" has a form for one and a form for all other numbers. The number is the value before it, or the
 * first one when none stands before; "[{2}:seat|seats]" names another.
 */
const FORMS = /\[(?:([\uE000-\uF8FF]):)?([^[\]|]*)\|([^[\]|]*)\]/g;

export const withForms = (
  text: string,
  choose: (value: number, one: string, other: string) => string,
): string =>
  text.replace(FORMS, (_, named: string | undefined, one: string, other: string, at: number) => {
    const value = named ?? text.slice(0, at).match(HOLES)?.at(-1) ?? text.match(HOLES)?.[0];
    return value ? choose(holeIndex(value), one, other) : other;
  });

/**
 * Whether a number takes the form for one. The browser's own rules say the same in the languages of the app, but a cheap
 * phone would load them before the first screen.
 */
export function isOne(number: string): boolean {
  const count = Number(number.replace(',', '.'));
  return S.lang === 'fr' ? count >= 0 && count < 2 : count === 1;
}

const shown = (value: string | number): string => (typeof value === 'number' ? asWritten(value) : value);

/** A text of the rows with its values in their places. */
const withValues = (text: string, values: readonly (string | number)[]): string =>
  withForms(
    text.replace(NUMBERED, (_, n) => hole(n - 1)),
    (value, one, other) => (isOne(String(values[value])) ? one : other),
  ).replace(/([\uE000-\uF8FF])(\.?)/g, (_, at: string, dot: string) =>
    followed(shown(values[holeIndex(at)]!), dot),
  );

// ---- the text itself ----

/** What may stand around a text and is no part of it: symbols before, punctuation after, and in the end also values. */
const AROUND = [
  [/^[^A-Za-z0-9'"“([\uE000-\uF8FF]+/, /[\s›….:!?✓]+$/],
  [/^[^A-Za-z0-9'"“([]+/, /[\s›….:!?✓\uE000-\uF8FF]+$/],
] as const;

function inner(text: string): string | undefined {
  for (const [before, after] of AROUND) {
    const front = before.exec(text)?.[0] ?? '';
    const tail = after.exec(text)?.[0] ?? '';
    const core = text.slice(front.length, text.length - tail.length);
    const whole = row(core + tail);
    if (whole !== undefined) return front + whole;
    const alone = row(core);
    if (alone !== undefined) return front + alone + tail;
  }
  return undefined;
}

/**
 * Facts in a row, with dots or arrows between them, are no sentence: each is looked up by itself. So is what a booking adds:
 * "+2 guides (own, free), +1 chef (own, free)".
 */
const BETWEEN = /( [·→] |, (?=\+\d\d? ))/;

const SENTENCE_ENDS = /(?<=\.) (?=[A-Z])/;

const eachFact = (text: string, look: (fact: string) => string): string =>
  text
    .split(BETWEEN)
    .map((part, i) => (i % 2 ? part : look(part)))
    .join('');

function facts(text: string): string | undefined {
  if (!BETWEEN.test(text)) return undefined;
  let known = false;
  const whole = eachFact(text, fact => {
    const translation = swWord(fact);
    known ||= translation !== undefined;
    return translation ?? fact;
  });
  return known ? whole : undefined;
}

/** The text in the current language, with what stands around it; none when there is nothing for it. */
export function swWord(text: string): string | undefined {
  if (english) return undefined;
  if (found.has(text)) return found.get(text);
  const trimmed = text.trim();
  const translation = /[A-Za-z]{2}/.test(trimmed)
    ? (row(trimmed) ?? inner(trimmed) ?? facts(trimmed))
    : undefined;
  const whole = translation === undefined ? undefined : text.replace(trimmed, () => translation);
  found.set(text, whole);
  return whole;
}

/** Texts of the app and of its server that were looked up in vain; what people wrote is never among them. */
export const missing = new Set<string>();

/** Looks up a text that the app itself or its server wrote. */
export function ownWord(text: string): string | undefined {
  const translation = swWord(text);
  if (translation === undefined && !english) missing.add(text);
  return translation;
}

/** Where English has one word for two things a mark tells them apart, such as "Open|state"; nobody sees it. */
const MARK = /\|[\w ]+$/;

/**
 * A text of a table or an argument in the current language. A newer server may name what no table here knows: that has
 * no word, and its row stands without one.
 */
export const wordText = (word?: Word): string => (word ? (ownWord(word) ?? word.replace(MARK, '')) : '');

/** The words as plain text, for what is spoken, shared, painted or asked by the system; values fill the holes. */
export const k29T = (word: Word, ...values: (string | number)[]): string =>
  withValues(wordText(word), values);

/** What people wrote, or may have written: put into the current language only where the app knows it as a whole. */
export const wholeText = (text = ''): string => swWord(text) ?? text;

/** The same among the app's own words: what somebody has put in theirs is quoted there, and stays as it is. */
export const quotedText = (text = ''): string =>
  text && !english && swWord(text) === undefined ? quoted(text) : wholeText(text);

/** The same for a list with commas, such as the languages that somebody speaks. */
export const wholeList = (text = ''): string =>
  text
    .split(', ')
    .map(one => wholeText(one))
    .join(', ');

// ---- what the server writes ----

interface Filled {
  english: string;
  translation: string;
  /** What it says in any case: a text without that is another one, which is known long before its pattern is made. */
  fixed: string;
  pattern?: RegExp;
}

let patterns: Filled[] | undefined;

/**
 * Names are nobody's sentences: "Three islands, three days" is no "{1} [day|days]" and "Sunset with Salim" no
 * "Sunset {1}". So what is counted is a number, and a value beside a single word has a digit.
 */
const NUMBER = '(\\d[\\d.,\\s]*)';
const AMOUNT = '(.*?\\d.*?)';
const WORD_ALONE = /^(an? )?[A-Za-z’.]+$/;

function asPattern(english: string): RegExp {
  const numbers = new Set<number>();
  withForms(
    english.replace(NUMBERED, (_, n) => hole(n - 1)),
    value => String(numbers.add(value)),
  );
  const other = WORD_ALONE.test(english.replace(NUMBERED, '').trim()) ? AMOUNT : '(.+?)';
  const source = english
    .replace(/[.*+?^$()|[\]\\]/g, '\\$&')
    .replace(/\\\[(?:\{\d+\}:)?(.*?)\\\|(.*?)\\\]/g, '(?:$1|$2)')
    .replace(NUMBERED, (_, n) => (numbers.has(n - 1) ? NUMBER : other));
  return new RegExp(`^${source}$`);
}

/** Trying every sentence takes long, and lists show the same kinds again and again. */
const told = new Map<string, string | undefined>();

const inWriting = (text: string): string => withAmounts(withDays(text));

/**
 * A text of the server in the current language: an error, the state of an order, a kind. It may hold names and
 * numbers, so sentences with holes are tried as well.
 */
export function serverText(text = ''): string {
  const known = sentence(text);
  if (known !== undefined) return inWriting(known);
  if (BETWEEN.test(text)) return eachFact(text, serverText);
  const sentences = text.split(SENTENCE_ENDS);
  if (sentences.length > 1) return sentences.map(serverText).join(' ');
  if (text && !english) missing.add(text);
  return inWriting(text);
}

/** The same for a text that may hold what people wrote: none of it is reported as missing. */
export function mixedText(text = ''): string {
  const known = sentence(text);
  if (known === undefined && BETWEEN.test(text)) return eachFact(text, mixedText);
  // Two sentences of the town are one text; a word of a person that happens to be one stays among theirs.
  const several = known === undefined ? text.split(SENTENCE_ENDS).map(sentence) : [];
  const all = several.length > 1 && several.every(one => one !== undefined) ? several.join(' ') : undefined;
  return inWriting(known ?? all ?? text);
}

/** Whether a text still has no translation: more words may have come since. */
export const isMissing = (text: string): boolean =>
  !english && swWord(text) === undefined && sentence(text) === undefined;

function sentence(text: string): string | undefined {
  if (english) return undefined;
  if (!told.has(text))
    told.set(text, row(text) ?? inner(text) ?? (BETWEEN.test(text) ? undefined : filled(text)));
  return told.get(text);
}

/** The longest piece without a value, or a form that follows one. */
const fixedPart = (english: string): string =>
  withForms(english.replace(NUMBERED, hole(0)), () => hole(0))
    .split(HOLES)
    .reduce((longest, part) => (part.length > longest.length ? part : longest));

/** Going through all words takes a cheap phone longer than a frame: it is done before the first sentence is asked for. */
export const readySentences = (): Filled[] =>
  (patterns ??= Object.entries(words)
    .filter(([english]) => english.includes('{1}'))
    .map(([english, translation]) => ({ english, translation, said: english.replace(NUMBERED, '') }))
    .filter(({ said }) => /[A-Za-z]{2}/.test(said))
    // "Carrier to {1}" says more than "{1} to {2}".
    .sort((a, b) => b.said.length - a.said.length)
    .map(({ english, translation }) => ({ english, translation, fixed: fixedPart(english) })));

function filled(text: string): string | undefined {
  for (const one of readySentences()) {
    if (!text.includes(one.fixed)) continue;
    one.pattern ??= asPattern(one.english);
    const values = one.pattern.exec(text);
    if (values) return withValues(one.translation, values.slice(1));
  }
  return undefined;
}
