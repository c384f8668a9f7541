import type { Word } from '../words';
import { withIcons } from './icons/drawings';
import { eachText } from './text/template-texts';
import { asWritten, followed, quoted } from './text/text';
import { HOLES, hole, holeIndex, isOne, ownWord, withForms, wordsChanged, wordText } from './text/words';

/**
 * Screens are markup text, and text from people and servers ends up in it. `html` escapes what is put into it,
 * except what is markup already, so a screen cannot forget to.
 */
export class Html {
  constructor(readonly text: string) {}
  toString(): string {
    return this.text;
  }
}

/** What a place in a template may hold: lists are joined; false, null and undefined give nothing. */
export type Part = Html | string | number | false | null | undefined | readonly Part[];

// biome-ignore format: the alphabet reads best in a line.
type Capital = 'A' | 'B' | 'C' | 'D' | 'E' | 'F' | 'G' | 'H' | 'I' | 'J' | 'K' | 'L' | 'M' | 'N' | 'O' | 'P' | 'Q' | 'R' | 'S' | 'T' | 'U' | 'V' | 'W' | 'X' | 'Y' | 'Z';

/** A literal that reads like a text of the app is no data: it belongs into the template, or goes through `label`. */
export type Data<T> = [Extract<T, `${Capital}${string}` | `${string} ${Capital}${string}`>] extends [never]
  ? T
  : Html;

export const nothing = new Html('');

const ENTITY: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Any value as text that is safe inside markup; none gives the empty text. */
export const esc = (value: unknown): string =>
  value == null ? '' : String(value).replace(/[&<>"']/g, char => ENTITY[char]!);

/**
 * The words of a template are the app's own: they are shown in the current language, and their emoji become icons.
 * What is put into it is data and stays as it is.
 */
export function html<const P extends readonly Part[]>(
  template: TemplateStringsArray,
  ...parts: { [K in keyof P]: Data<P[K]> } & P
): Html {
  let kept = known.get(template);
  if (!kept) {
    kept = inLanguage(template);
    known.set(template, kept);
  }
  const { strings, order, read } = kept;
  let text = strings[0]!;
  for (let i = 0; i < order.length; i++) {
    const what = order[i]!;
    const value = typeof what === 'number' ? partText(parts[what], read.has(what)) : formFor(what, parts);
    text += followed(value, strings[i + 1]!);
  }
  return new Html(text);
}

/** A template in the current language; a translation may put its values in another order. */
interface Kept {
  strings: readonly string[];
  order: readonly (number | Forms)[];
  /** The values that people read: numbers and amounts stand as they are written. In markup decimals have a point. */
  read: ReadonlySet<number>;
}

/** The words for one and for many, and the place of the value that decides. */
interface Forms {
  value: number;
  one: string;
  other: string;
}

const formFor = ({ value, one, other }: Forms, parts: readonly Part[]): string =>
  isOne(partText(parts[value]).replace(/<[^>]*>/g, '')) ? one : other;

/** Forms stand in the text like values, with numbers that no value has. */
const FIRST_FORM = 1000;

let known = new WeakMap<TemplateStringsArray, Kept>();
wordsChanged.push(() => {
  known = new WeakMap();
  labels.clear();
});

/** What somebody has said has no row of its own: it stands in the marks of the language. */
const inMarks = (text: string): string =>
  /\p{L}/u.test(text) ? text : text.replace(/“(.+?)”/g, (_, said: string) => quoted(said));

function inLanguage(template: TemplateStringsArray): Kept {
  const source = template.reduce((all, string, i) => all + hole(i - 1) + string);
  const forms: Forms[] = [];
  const read = new Set<number>();
  const text = eachText(source, (words, where, markup) => {
    for (const value of words.match(HOLES) ?? []) read.add(holeIndex(value));
    const translation = ownWord(words);
    const safe = withForms(
      translation === undefined ? inMarks(markup) : esc(translation),
      (value, one, other) => hole(FIRST_FORM + forms.push({ value, one, other }) - 1),
    );
    return where === 'text' ? withIcons(safe) : safe;
  });
  const order = (text.match(HOLES) ?? []).map(holeIndex);
  return { strings: text.split(HOLES), order: order.map(at => forms[at - FIRST_FORM] ?? at), read };
}

/** A text of the app out of a table or an argument, in the current language; its emoji become icons. Markup stays. */
export function label(word: Word | Html): Html {
  if (word instanceof Html) return word;
  let made = labels.get(word);
  if (!made) {
    made = new Html(withIcons(esc(wordText(word))));
    labels.set(word, made);
  }
  return made;
}

const labels = new Map<string, Html>();

/** An emoji of the app's own tables as the icon that it stands for. */
export const emblem = (emoji: Part): Part =>
  typeof emoji === 'string' ? new Html(withIcons(esc(emoji))) : emoji;

/** An amount stands on one line: the space in it does not break. */
const unbroken = (text: string): string =>
  text.includes('KES ') ? text.replace(/\bKES (?=\d)/g, 'KES\u00A0') : text;

function partText(part: Part, isRead = false): string {
  if (part instanceof Html) return part.text;
  if (part === false || part == null) return '';
  if (typeof part === 'object') return part.map(one => partText(one, isRead)).join('');
  if (!isRead) return esc(part);
  return typeof part === 'number' ? asWritten(part) : unbroken(esc(part));
}

/** Markup out of parts, without anything around them. */
export const join = (parts: readonly Part[]): Html => new Html(partText(parts));

export const isEmpty = (markup: Html): boolean => markup.text.trim() === '';

/** It shows something. */
export const filled = (part: Part): boolean =>
  part instanceof Html ? !isEmpty(part) : part !== '' && part !== 0 && part !== false && part != null;

/** The parts that there are, with " · " between them. */
export const dotted = (...parts: Part[]): Html =>
  join(
    parts
      .filter(filled)
      .flatMap((part, i) => [i > 0 && ' · ', typeof part === 'string' ? html`${part}` : part]),
  );

/** Markup that this app wrote before: a drawing of its own tables, or a screen read back from the page. */
export const ownMarkup = (text: string): Html => new Html(text);
