import { V36_AREAS } from '../catalogue/area-names';
import { plain, v7Lev } from '../search/letters';
import { isSmall } from '../search/small-words';
import { THINGS } from '../search/things';
import NO_SLIPS from './no-slips.json';
import { hearing, reader, readSaying, rowsOf, type Saying, wordsOf } from './plain-words';
import { CRIES, NOTIONS } from './words';

/** What somebody is in. */
export type Danger = 'fire' | 'sea' | 'adrift' | 'life' | 'police' | 'missing' | 'hurt' | 'lost' | 'help';

interface Cry extends Saying {
  danger: Danger;
  /** Meant by itself only; or also when it is said to be so, here. */
  how?: 'alone' | 'maybe';
}

const wordsIn = reader(NOTIONS);
const story = wordsIn('STORY');

/** All rows, the gravest first. */
export const cries = rowsOf(CRIES).map((row): Cry => {
  const [, how, danger, said = ''] = /^(?:(alone|maybe) )?(\w+): (.*)$/.exec(row)!;
  const { parts, unless } = readSaying(said, wordsIn);
  // Nobody is in danger in a film.
  return { danger: danger as Danger, parts, unless: [...unless, ...story], how: how as Cry['how'] };
});

/** Who, whom and how urgently. */
const beside = new Set(wordsIn('SOON'));
const atSea = wordsIn('OUT_AT_SEA');
/** Where it is, and that it is so. */
const here = [...wordsIn('HERE'), ...V36_AREAS.map(name => plain(name).replace(' ', '_'))];
/** What people write about other things is no slip for a cry: `npm run make:topics` gathers it. */
const others = new Set(NO_SLIPS.split(' '));

const words = [...new Set([...wordsOf(cries), ...beside, ...here, ...atSea])];
const { hear, single, startingWith, saidPlainly } = hearing(words, typed =>
  others.has(typed) ? [] : slipsFor(typed),
);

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

/** In a long story, what stands in other clauses has nothing to do with each other. */
const LONG = 14;
const clausesOf = (text: string): string[] =>
  text.split(' ').length > LONG ? text.split(/[.,;:!?]+(?:\s|$)/) : [text];

function cryOf(clause: string): Cry | false | undefined {
  const { each, says } = hear(clause);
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
  if (last.text !== text) last = { text, danger: dangerOf(text) };
  return last.danger;
}

/** With each letter several parts of a screen ask for the same text. */
let last: { text: string; danger?: Danger | false } = { text: '' };

function dangerOf(text: string): Danger | false | undefined {
  const cry = cryIn(text);
  if (!cry) return cry;
  // Whoever is missing at sea is looked for by other people.
  return cry.danger === 'missing' && hear(text).says(atSea) ? 'adrift' : cry.danger;
}
