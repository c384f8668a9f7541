import { ENGLISH } from '../../../src/places/search/sentence/english-words';
import { withoutTime } from '../../../src/places/search/sentence/query';

/** Reads what somebody wrote as a list of things and how many of each. */

export interface Want {
  qty: number;
  /** For how many it is to be. */
  people?: number;
  words: string;
  /** The day and the hour that were named with it, and how many hours it lasts. */
  day?: string;
  time?: string;
  hours?: number;
  /** The same as it was written. */
  said?: string;
}

const NUMBERS: Record<string, number> = { a: 1, an: 1, dozen: 12, hundred: 100, couple: 2, pair: 2 };

/** The number that a word is, in any of the app's languages. */
const numberIn = (word: string): number =>
  Number(word) || NUMBERS[word.toLowerCase()] || Number(ENGLISH.get(word.toLowerCase())) || 0;

const AND = /\s+(?:and|na|und|et|e|y)\s+|\s*[&+]\s*/i;
/** What people say around the thing itself. */
const ASKING =
  /^(?:i(?:’|'|\s+woul)?d\s+like|i\s+want|we\s+want|please|can\s+(?:i|we)\s+(?:have|get)|some|nataka|naomba)\s+/i;
const PACKED =
  /^(?:packs?|packets?|bags?|jars?|cups?|plates?|portions?|pieces?|boxe?s?|bottles?|trays?|kilos?|kg)(?:\s+of)?\s+/i;

const MOST = 100;

/** The number that a text begins with, and what follows it: "half a dozen eggs" are six. */
export function counted(text: string): Want {
  const half = /^half\s+a\s+dozen\s+(?:of\s+)?/i.exec(text);
  if (half) return { qty: 6, words: text.slice(half[0].length) };
  let qty = 0;
  let words = text;
  for (let next = /^(\d+|[a-z]+)\s*[x×]?\s+/i.exec(words); next; next = /^([a-z]+)\s+/i.exec(words)) {
    const n = numberIn(next[1]!);
    if (!n) break;
    // "two dozen" is a product, "a dozen" too.
    qty = qty && n >= 12 ? qty * n : qty || n;
    words = words.slice(next[0].length);
  }
  return { qty: Math.min(MOST, Math.max(1, qty)), words: words.replace(/^of\s+/i, '') };
}

/** In Kiswahili the number follows the thing: "kahawa 2", "samaki kilo 2", "sambusa 30 za moto". A size counts nothing. */
const FOLLOWS =
  /^(\D+?)(?:\s+(?:kilo|kg|pakiti|chupa|vikombe))?(?<!\b(?:size|saizi|number|namba|no))\s+(\d+|[a-z]+)(?:\s+(?:[lvwyz]a|cha)\s.*)?$/i;

function countedAfter(text: string): Want {
  const [, words = text, number = ''] = FOLLOWS.exec(text) ?? [];
  const qty = numberIn(number);
  return qty ? { qty: Math.min(MOST, qty), words } : { qty: 1, words: text };
}

/** When, and for how many: "sunset sail for 4", "dinner at 8". */
const AT = /\s+at\s+\d{1,2}([:.]\d\d)?\s*(am|pm)?$/i;
const FOR = /\s+for\s+(\w+)(?:\s+(?:people|persons?|of us|adults))?$/i;

function wantIn(text: string): Want | undefined {
  const { text: timeless, day, time, hours } = withoutTime(text.trim());
  const asked = timeless.trim().replace(ASKING, '').replace(AT, '');
  const party = counted(`${FOR.exec(asked)?.[1] ?? ''} `);
  const people = party.words ? undefined : party.qty;
  const things = people ? asked.replace(FOR, '') : asked;
  const before = counted(things);
  const { qty, words } = before.words === things ? countedAfter(things) : before;
  const thing = words
    .replace(PACKED, '')
    .replace(/[.!?]+$|\s+please$/i, '')
    .trim();
  return thing
    ? {
        qty,
        people,
        words: thing,
        day: day || undefined,
        time,
        hours,
        said: text,
      }
    : undefined;
}

/** `isName` tells whether something on sale is called so: "beans and chapati" may be one dish. */
export const wantsIn = (text: string, isName: (words: string) => boolean): Want[] =>
  text
    .split(/[,;\n]+/)
    .flatMap(part => (isName(counted(part.trim()).words) ? [part] : part.split(AND)))
    .flatMap(part => wantIn(part) ?? []);
