import { dayMeant, daysInFull } from './day-names';
import { ENGLISH, isMoney, isPart, isVessel } from './english-words';
import { meanings, otherWordFor, spoken } from './match';
import { spelledOut } from './signs';
import { isSmall, languageOf } from './small-words';
import { alsoCalled, THINGS, TIE, thingMeant, tie } from './things';

const LONGEST = Math.max(...[...ENGLISH.keys()].map(word => word.split(' ').length));

/** "Fünftausend", "duecentocinquanta" and "zweitausendfünfhundert" are written in one. */
const GLUED = /^(.*?)(tausend|mila|mille|(?:hundert|cento)(?!.*(?:tausend|mila)))(?:und)?(.*)$/;
function gluedIn(word: string): number {
  const [, count = '', times = '', more = ''] = GLUED.exec(word) ?? [];
  const each = ENGLISH.get(times) === 'hundred' ? 100 : 1000;
  return each * (count ? Number(english(count).replace(/^a$/, '1')) : 1) + (more ? Number(english(more)) : 0);
}

/** "Trentuno" and "einundzwanzig": tens and ones. */
const TENS = [...ENGLISH].filter(([word, count]) => /^[2-9]0$/.test(count) && !/\d/.test(word));
function tensIn(word: string): number | undefined {
  for (const [ten, count] of TENS) {
    // "Ventotto" has lost a letter in between, and "ein" is "eins".
    const start = word.startsWith(ten) ? ten : ten.slice(0, -1);
    const one = word.endsWith(`und${ten}`)
      ? word.slice(0, -ten.length - 3).replace(/^ein$/, 'eins')
      : word.startsWith(start) && word.slice(start.length);
    const ones = one && Number(ENGLISH.get(one));
    if (ones && ones < 10) return Number(count) + ones;
  }
  return undefined;
}

/** "Fourth" and "vierundzwanzigsten". */
const NTH = /^(.{4,}?)(?:th|s?ten)$/;
function nthIn(word: string): string | undefined {
  const [, count = ''] = NTH.exec(word) ?? [];
  const one = Number(ENGLISH.get(count)) || tensIn(count);
  return one ? `${one}th` : undefined;
}

/** "Brothers" are several of a "brother", "dozzine" of a "dozzina". */
function oneOf(word: string): string | undefined {
  if (word.length < 6 || !/[aeios]$/.test(word)) return undefined;
  const stem = word.slice(0, -1);
  const ends = word.endsWith('s') ? [''] : [...'aeio'];
  const one = ends.map(end => ENGLISH.get(stem + end)).find(Boolean);
  // Of brothers nobody knows how many there are.
  return one === 'relative' ? 'relatives' : one;
}

/** "Isizidi", "kisizidi", "zisizozidi": it must not be more, whatever it is. */
const NO_MORE = /^[a-z]{1,3}si(?:[a-z]{1,2}o)?(?:zidi|pit[ei])$/;

function english(word: string): string {
  // "À domicile" is a thing that is brought, too.
  const known = ENGLISH.get(word.replaceAll(TIE, ' ')) ?? nthIn(word) ?? oneOf(word);
  if (known !== undefined || word.length < 5) return known ?? word;
  if (NO_MORE.test(word)) return 'under';
  return `${(GLUED.test(word) && gluedIn(word)) || (tensIn(word) ?? dayMeant(word) ?? word)}`;
}

/** Shorter words are no two in one. */
const LONG = 8;
const isKnown = (word: string): boolean =>
  word.length > 3 && (ENGLISH.has(word) || alsoCalled(word).length > 0);

/** What is done has lost its end there: "Leihfahrrad" is "leihen", "Angeltour" is "angeln". English "flickering" is no ring. */
function doneIn(part: string, last: string): string | undefined {
  const done = `${part}${/e[lr]$/.test(part) ? 'n' : 'en'}`;
  return THINGS.has(done) && !last.endsWith('ing') ? done : undefined;
}

/**
 * The first of two words, by itself: "Geburtstagskuchen" and "Familienzimmer" have a letter in between. A "Bootsfahrt" has
 * nothing to do with boots.
 */
const firstOf = (part: string, last: string): string | undefined =>
  [part.replace(/(?<=..)s$/, ''), part, part.replace(/(?<=..)n$/, '')].find(isKnown) ?? doneIn(part, last);

/** "Flughafenboot" is written in one. */
export function apart(word: string): string[] {
  if (word.length < LONG || word.includes(TIE) || isKnown(word) || nthIn(word) || dayMeant(word))
    return [word];
  for (let at = 4; at <= word.length - 4; at++) {
    const last = word.slice(at);
    // "Starbucks" sells neither stars nor dollars.
    const first = isKnown(last) && !isMoney(last) && firstOf(word.slice(0, at), last);
    // "Gästezimmer" are rooms.
    if (first) return ENGLISH.get(first) === 'people' ? [last] : [first, last];
  }
  return [word];
}

// ---- the sentence ----

/** A text of which one thing after the other is read. */
export interface Sentence {
  /** What is still to be read, in English; what was read has left dots. */
  english: string;
  /** The words as they were typed, and where their English stands. */
  said: [word: string, at: number][];
}

/** Commas and brackets part what is said. */
const PARTED = /[,;!?()\n]|:(?!\d)|(?<=\p{L}{5}|\dth)\.(?= )/u;

/** The longest words that are known as one, from there on. */
function wordAt(words: readonly string[], at: number): string {
  let count = Math.min(LONGEST, words.length - at);
  while (count > 1 && !ENGLISH.has(words.slice(at, at + count).join(' '))) count--;
  return words.slice(at, at + count).join(' ');
}

/** A number that is written in words, and how many of them: "twenty two", "kumi na wawili", "mia moja". */
function numberAt(words: readonly string[], at: number): { typed: string; count?: number } {
  const typed = wordAt(words, at);
  const [, hundreds, count] = /^(?:hundred (\d)|(\d+))$/.exec(english(typed)) ?? [];
  if (hundreds) return { typed, count: 100 * Number(hundreds) };
  if (!count || /\d/.test(typed) || !/^[1-9]0$/.test(count))
    return { typed, count: count ? Number(count) : undefined };
  const behind = at + typed.split(' ').length;
  const joins = words[behind] === 'na' || (words[behind] === 'et' && count !== '10') ? 1 : 0;
  const more = wordAt(words, behind + joins);
  const isMore = (joins || count !== '10') && !/\d/.test(more) && /^[1-9]$/.test(english(more));
  return isMore
    ? {
        typed: [typed, ...words.slice(behind, behind + joins), more].join(' '),
        count: Number(count) + Number(english(more)),
      }
    : { typed, count: Number(count) };
}

/** In Kiswahili the number stands behind: "watu wanne", "siku 3", "dada zangu watatu". */
const COUNTED_BEHIND =
  /^(?:watalii|mtu|rafiki|watu|wageni|wanafunzi|wenzangu|dada|kaka|ndugu|wadogo|wapwa|wavulana|watoto|wanangu|wanetu|marafiki|siku|usiku|wiki|miezi|mwezi|masaa|dakika|mara|sahani)\b/;
/** "Dada wake" is his sister, "a wake up call" is none: in Kiswahili a word ends in a vowel, and says something. */
const isWhose = (word: string, before = ''): boolean =>
  /^(?:[wyzl]|ch|vy)(?:angu|ake|etu)$/.test(word) && /[aeiou]$/.test(before) && !isSmall(before);

/** In German the verb stands last: "was kann man mit Kindern machen". */
const WHAT_TO_DO =
  /\bwas ((?:kann man |konnen wir )?(?:mit|bei|heute|morgen|hier|in|im|am) (?:\p{L}+ ){0,4})(?:machen|tun|unternehmen)\b/u;

export function sentenceOf(typed: string): Sentence {
  const language = languageOf(spoken(typed));
  const letters = typed
    .toLowerCase()
    .normalize('NFD')
    // "Livrés" are delivered, and no books.
    .replace(/(?<!\p{L})livre\u0301s?(?!\p{L})/gu, 'livree')
    .replace(/\p{M}/gu, '')
    // "D'ici samedi" is until then, "loin d'ici" is far from here.
    .replace(/\bd['’]ici (?=la fin|le \d|demain|\p{L}+di\b)/gu, 'jusque ')
    .replace(WHAT_TO_DO, 'was machen $1')
    .replace(/\bwe(?:['’]d|d(?= (?:like|love)))\b/g, 'we')
    .replace(/\bi['’]m(?= \d\d\b)/g, 'turning')
    .replace(/\bi['’]m\b/g, 'i');
  const sentence: Sentence = { english: '', said: [] };
  const say = (word: string, english: string): void => {
    sentence.said.push([word, sentence.english.length]);
    sentence.english += `${english} `;
  };
  for (const part of spelledOut(daysInFull(letters), language).split(PARTED)) {
    const words = tie(spoken(part))
      .split(' ')
      .filter((word, at, all) => word && !isWhose(word, all[at - 1]))
      .flatMap(apart);
    if (words.length && sentence.english) sentence.english += '| ';
    for (let at = 0; at < words.length; ) {
      const number = numberAt(words, at);
      const word = number.typed;
      at += word.split(' ').length;
      const isBehind = COUNTED_BEHIND.test(word) && !/saa \d+ $/.test(sentence.english);
      const { typed, count } = isBehind ? numberAt(words, at) : { typed: '' };
      // "Kwa usiku 2000" is a price; only people come in hundreds.
      if (count && (count < 100 || word.startsWith('wa'))) {
        at += typed.split(' ').length;
        say(`${word} ${typed}`, `${count} ${english(word)}`);
      } else {
        // "Vyumba vitatu mwezi": three rooms, and no three months.
        if (isBehind && /\d $/.test(sentence.english)) sentence.english += '| ';
        const isTens = word.includes(' ') && number.count && !ENGLISH.has(word);
        say(word, isTens ? `${number.count}` : english(word));
      }
    }
  }
  return sentence;
}

/** The things that a sentence names, each by its first name in the list. */
export const thingsIn = (typed: string): ReadonlySet<string> =>
  new Set(sentenceOf(typed).said.flatMap(([word]) => thingMeant(word)?.name ?? []));

/** Takes out what was read there. */
export function takeOut(sentence: Sentence, { index, 0: read }: RegExpExecArray): void {
  const { english: text } = sentence;
  sentence.english = text.slice(0, index) + read.replace(/[^ ]/g, '·') + text.slice(index + read.length);
}

/** Reads the first thing of that pattern, and takes it out. */
export function take(sentence: Sentence, pattern: RegExp): RegExpExecArray | null {
  const found = pattern.exec(sentence.english);
  if (found) takeOut(sentence, found);
  return found;
}

const untied = ([word]: [string, number]): string => word.replaceAll(TIE, ' ');

/** In Kiswahili a number stands behind what it counts, and before what is done with that: "taa 3 haziwaki". */
const IS_DONE = /^(?:ku|ha(?:zi|wa|ya))\p{L}+[ai]$/u;

/**
 * Something that was read, and the word that it belongs to: "bags" in "6 bags", "AC" in "AC 2", "chairs" in "6 white plastic
 * chairs". `begins` is the first word of what it counts.
 */
export function withNoun(
  { english: text, said }: Sentence,
  { index, 0: read }: RegExpExecArray,
  isBefore = false,
): { noun: string; begins: string; text: string } {
  const first = said.findIndex(([, at]) => at >= index);
  const next = said.findIndex(([, at]) => at > index + read.length);
  const end = next < 0 ? said.length : next;
  const isNoun = ([word, at]: [string, number] = ['', 0]): boolean =>
    /\p{L}/u.test(word) && text[at] !== '·' && !isSmall(word) && !IS_DONE.test(word);
  // What stands behind a comma belongs to something else.
  const isParted = text.slice(index + read.length, said[end]?.[1]).includes('|');
  const beside = isBefore || isParted ? [first - 1] : [end, first - 1];
  const from = beside.find(one => isNoun(said[one])) ?? -1;
  let to = from;
  while (from === end && isNoun(said[to + 1]) && !text.slice(said[to]![1], said[to + 1]![1]).includes('|'))
    to++;
  const counted = said
    .slice(from, to + 1)
    .findIndex(([word]) => isVessel(word) || isPart(word) || (isThings(word) && !isAct(word)));
  const at = from + Math.max(counted, 0);
  return {
    noun: said[at]?.[0] ?? '',
    begins: said[from]?.[0] ?? '',
    text: said
      .slice(at < 0 ? first : Math.min(first, at), Math.max(end, at + 1))
      .map(untied)
      .join(' '),
  };
}

/** What was read there, as it was typed. */
export const typedAs = ({ said }: Sentence, { index, 0: read }: RegExpExecArray): string =>
  said
    .filter(([, at]) => at >= index && at < index + read.length)
    .map(untied)
    .join(' ');

const isThingHere = (word: string): boolean =>
  otherWordFor(word) !== undefined || alsoCalled(word).length > 0;

/** Whether a word names something that the town knows. */
export const isKnownThing = (word: string): boolean => isThingHere(word);

/** How words end that name several of a thing, in the languages that count before it. */
const MANY = /(?:[sxinr]|[^nu]e)$/;

/** "2 Schraubzwingen ausleihen": what is done with them stands behind. */
const ACTS = ['hire', 'rent', 'buy', 'repair', 'cleaning', 'laundry'];
const isAct = (word: string): boolean =>
  [...meanings(word), ...alsoCalled(word)].some(meant => ACTS.includes(meant));

const isThings = (word: string): boolean => MANY.test(word) && isThingHere(word);

/** The word behind what was read, where it says something. */
export function wordBehind({ english: text, said }: Sentence, { index, 0: read }: RegExpExecArray): string {
  const [word, at] = said.find(([, at]) => at > index + read.length - 1) ?? ['', 0];
  // "For two, from Monday on" counts nobody but people.
  return text[at] === '·' ||
    isSmall(word) ||
    /^(?:from|to|until|morning|afternoon|evening|night|noon) /.test(text.slice(at)) ||
    text.slice(index, at).includes('|')
    ? ''
    : word;
}

/** "A baby cot" is no baby. */
export const isThing = (sentence: Sentence, found: RegExpExecArray): boolean =>
  wordBehind(sentence, found) !== '';

/** Whether what was counted there are things: "for 3 rooms", but not "for two, sea view" and "for 10 tourists". */
export const countsThings = (sentence: Sentence, found: RegExpExecArray): boolean =>
  isThings(wordBehind(sentence, found));

/** What stands behind one of these says where something is. */
const AROUND = /^(?:from|on|at|in|near|for)$/;
const LEADS = /^(?:nach|verso|vers|kwenda)$/;
/** "Ufukweni" is at the beach. */
const IN_IT = /(?<=...)ni$/;
const ARTICLE = /^(?:the|a|of|my|mon|mia|your|this)$/;

/**
 * The words that were not read and say something, parted at each "and" and where another thing is counted; and those of them
 * that only tell of the surroundings: "sea" in "dinner by the sea".
 */
export function phrasesIn(
  { english: text, said }: Sentence,
  counted: readonly string[],
): { groups: string[][]; around: string[] } {
  const groups: string[][] = [[]];
  const around: string[] = [];
  let isAround = false;
  for (const [word, at] of said) {
    const [english = '', next = ''] = text.slice(at).split(' ');
    const isRead = english[0] === '·';
    // "Eggs, bread and milk" are three things, "ice, 3 bags" is one.
    const isNext = english === 'and' || (/\| $/.test(text.slice(0, at)) && !/^[·\d]/.test(english));
    if (isNext || counted.includes(word)) groups.push([]);
    if (!isRead && !isSmall(word)) groups.at(-1)!.push(word);
    // "Something to eat" is no way to anywhere, and "du poisson" is some fish.
    const leads = ['to', 'per'].includes(english) ? word !== english || ARTICLE.test(next) : LEADS.test(word);
    if ((AROUND.test(english) && word !== 'du') || leads) isAround = true;
    else if (IN_IT.test(word) && THINGS.has(word.replace(IN_IT, ''))) around.push(word);
    else if (isAround && !isRead && !isSmall(word)) around.push(word);
    else isAround &&= ARTICLE.test(english);
  }
  return { groups: groups.filter(({ length }) => length), around };
}

/** What was not read, as it was typed. */
export const unread = ({ english: text, said }: Sentence): string =>
  said.flatMap(([word, at]) => (text[at] === '·' ? [] : word)).join(' ');

/** What was read, as it was typed. */
export const taken = ({ english: text, said }: Sentence): string[] =>
  said.flatMap(([word, at]) => (text[at] === '·' ? word.replaceAll(TIE, ' ').split(' ') : []));
