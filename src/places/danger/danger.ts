import { V36_AREAS } from '../catalogue/area-names';
import { groupBy } from '../feed/group-by';
import { plain, v7Lev } from '../search/letters';
import { spoken } from '../search/match';
import { isSmall } from '../search/small-words';
import { THINGS } from '../search/things';
import NO_SLIPS from './no-slips.json';
import { CRIES, NOTIONS } from './words';

/** What somebody is in. */
export type Danger = 'fire' | 'sea' | 'adrift' | 'life' | 'police' | 'missing' | 'hurt' | 'lost' | 'help';

interface Cry {
  danger: Danger;
  /** Something of each of these is said … */
  parts: string[][];
  /** … and nothing of this. */
  unless: string[];
  /** Meant by itself only; or also when it is said to be so, here. */
  how?: 'alone' | 'maybe';
}

/** A row goes on in the lines that are set in. */
const rowsOf = (table: string): string[] => table.replace(/\n +/g, ' ').split('\n').filter(Boolean);

const notions = new Map(rowsOf(NOTIONS).map(row => row.split(': ') as [string, string]));

/** The words of a part of a row, with those of the notions that it names. */
const wordsIn = (part = ''): string[] =>
  part
    .split(' ')
    .filter(Boolean)
    .flatMap(word => (notions.has(word) ? wordsIn(notions.get(word)) : word));

/** All rows, the gravest first. */
export const cries = rowsOf(CRIES).map((row): Cry => {
  const [, how, danger, said = ''] = /^(?:(alone|maybe) )?(\w+): (.*)$/.exec(row)!;
  const [parts = '', unless] = said.split(' / ');
  return {
    danger: danger as Danger,
    parts: parts.split(' + ').map(wordsIn),
    // Nobody is in danger in a film.
    unless: wordsIn(`${unless ?? ''} STORY`),
    how: how as Cry['how'],
  };
});

/** Who, whom and how urgently. */
const beside = new Set(wordsIn('SOON'));
/** Where it is, and that it is so. */
const here = [...wordsIn('HERE'), ...V36_AREAS.map(name => plain(name).replace(' ', '_'))];
/** What people write about other things is no slip for a cry: `npm run make:topics` gathers it. */
const others = new Set(NO_SLIPS.split(' '));

const words = [
  ...new Set([...cries.flatMap(({ parts, unless }) => [...parts.flat(), ...unless]), ...beside, ...here]),
];
/** "Over_board" is heard when both are, one after the other. */
const phrases = words.filter(word => word.includes('_')).map(phrase => [phrase, phrase.split('_')] as const);
const single = [
  ...new Set([...words.filter(word => !word.includes('_')), ...phrases.flatMap(([, all]) => all)]),
];

/** Who, when and whom, before a Kiswahili verb. */
const BEFORE =
  /^(?:ku|hu|na|wa|ya|la|cha|za|twa|mwa|vya|a|(?:ha|ni|u|a|tu|m|wa|i|zi|li|ki|vi|ya)(?:na|li|ta|me|mesha|ka|ki))(?:ni|ku|m|mw|tu|wa|ji)?$/;

const letters = (word: string): string => [...word].sort().join('');

/** A Kiswahili verb as it is mostly said: "inazama", "amepotea". */
const verbs = single
  .filter(word => word.startsWith('~'))
  .flatMap(word =>
    ['ana', 'ina', 'ame', 'ime', 'ume', 'wame', 'nime', 'tume'].map(
      who => [who + word.slice(1), word] as const,
    ),
  );

/** A letter of it is missing or stands twice. */
const isVerbSlip = (typed: string, verb: string): boolean =>
  typed.length > 5 && Math.abs(typed.length - verb.length) === 1 && v7Lev(typed, verb) === 1;

/** Short words are too much alike to be taken for each other, unless two letters have changed places or one is missing. */
function isSlip(all: string, entry: string): boolean {
  const word = entry.replace(/-$/, '');
  const typed = word === entry ? all : all.slice(0, word.length);
  const { length } = word;
  if (length < 4 || typed.length < 4) return false;
  const slips = v7Lev(typed, word);
  if (slips === 1)
    return (
      length > 6 ||
      letters(typed) === letters(word) ||
      (Math.min(length, typed.length) > 4 && typed.length !== length)
    );
  return slips === 2 && length > 10;
}

/** Whether a typed word is that one. */
function isWord(typed: string, word: string): boolean {
  if (word.startsWith('~')) {
    const root = word.slice(1);
    return typed.endsWith(root) && BEFORE.test(typed.slice(0, -root.length));
  }
  if (word.startsWith('-')) return typed.length > word.length && typed.endsWith(word.slice(1));
  if (word.endsWith('-')) return typed.startsWith(word.slice(0, -1));
  return typed === word || (word.length > 3 && typed === `${word}s`);
}

const byLetter = groupBy(single, word => word[0]);
const startingWith = (letter = ''): readonly string[] => byLetter.get(letter) ?? [];

/** What each typed word says: the next letter asks for the others again. */
const known = new Map<string, ReadonlySet<string>>();

const saidPlainly = (typed: string): string[] =>
  [typed[0], '~', '-'].flatMap(first => startingWith(first).filter(word => isWord(typed, word)));

/** The words of danger that may have been meant by one that is none. */
export const slipsFor = (typed: string): string[] =>
  // What is a word by itself is no slip for another.
  saidPlainly(typed).length || isSmall(typed) || THINGS.has(typed)
    ? []
    : [
        // Hardly anybody mistakes the first letter.
        ...startingWith(typed[0]).filter(word => isSlip(typed, word)),
        ...verbs.flatMap(([verb, word]) => (isVerbSlip(typed, verb) ? word : [])),
      ];

function saidBy(typed: string): ReadonlySet<string> {
  let said = known.get(typed);
  if (!said) {
    said = new Set(saidPlainly(typed));
    if (!said.size && !others.has(typed)) said = new Set(slipsFor(typed));
    if (known.size > 500) known.clear();
    known.set(typed, said);
  }
  return said;
}

/** In a long story, what stands in other clauses has nothing to do with each other. */
const LONG = 14;
const clausesOf = (text: string): string[] =>
  text.split(' ').length > LONG ? text.split(/[.,;:!?]+(?:\s|$)/) : [text];

function cryOf(clause: string): Cry | false | undefined {
  const each = spoken(clause).split(' ').map(saidBy);
  const heard = new Set(each.flatMap(said => [...said]));
  for (const [phrase, all] of phrases)
    if (each.some((_, at) => all.every((word, next) => each[at + next]?.has(word)))) heard.add(phrase);
  const says = (some: readonly string[]): boolean => some.some(word => heard.has(word));
  const isAlone = ([own = []]: readonly string[][]): boolean => {
    const all = new Set([...beside, ...own.flatMap(word => word.split('_'))]);
    return each.every(said => [...said].some(word => all.has(word)));
  };
  const near = cries.filter(({ parts }) => parts.every(says));
  const meant = near.find(
    ({ parts, unless, how }) => !says(unless) && (!how || (how === 'maybe' && says(here)) || isAlone(parts)),
  );
  return meant ?? (near.some(({ how }) => how !== 'alone') ? false : undefined);
}

/** The row of the table that a text means; false where the words of danger mean something else. */
export function cryIn(text: string): Cry | false | undefined {
  // "Heeelp"; two pieces are "2 Stück", and nobody is stuck.
  const typed = text.replace(/(\p{L})\1{2,}/gu, '$1').replace(/stück\w*|(?<=\d )stuck\b/giu, '');
  const all = clausesOf(typed).map(cryOf);
  return all.find(Boolean) ?? all.find(cry => cry === false);
}

/**
 * Whether somebody who says this is in danger, and in which; false where the words of danger mean something else. Nothing
 * has to be loaded or learnt before.
 */
export function dangerIn(text: string): Danger | false | undefined {
  const cry = cryIn(text);
  return cry ? cry.danger : cry;
}
