import { isKnownThing, type Sentence, sentenceOf, take, withNoun } from './in-english';

/** How much of a thing is wanted: "2 kg of fish", "4 loaves". */

export interface Count {
  /** What is counted, as it was typed; may be empty. */
  noun: string;
  pieces: number;
  /** By what it is sold. */
  measure?: string;
}

export interface Amount {
  /** Each number belongs to the word beside it: "3 coconuts and 2 fish". */
  counts: Count[];
  /** All that was counted, as it was typed: "3 suitcases", "size 42". */
  things: string[];
  /** What comes along, in English: "with 6 bags". */
  along: string[];
}

const MEASURED =
  /\b(?:(?<before>\d+|half a|half|a) (?<unit>kilo|litre|dozen|piece|(?<=\d )plate)|(?<one>kilo|litre|dozen|piece|plate(?= \d))(?: (?<behind>\d+))?)\b(?: of)?/;
const COUNTED = /\b(\d+)\b/;
/** "With 6 bags": they come along, and are not what is bought. */
const ALONG = /(?<=\bwith )\d+ (\p{L}+)/u;
/** Nobody wants more of a thing. */
const MOST = 500;

/** Five canisters of 20 litres are 100 litres. */
const inAll = (counts: readonly Count[]): Count[] =>
  counts.flatMap((count, at) => {
    const [before, after] = [counts[at - 1], counts[at + 1]];
    const holds = (vessel?: Count, held?: Count): boolean =>
      vessel !== undefined && !vessel.measure && held?.noun === '' && /kilo|litre/.test(held.measure ?? '');
    if (holds(count, after)) return [];
    return holds(before, count) ? { ...count, pieces: before!.pieces * count.pieces } : count;
  });

export function amountIn(sentence: Sentence): Amount {
  const things: string[] = [];
  const along: string[] = [];
  const counts: (Count & { at: number })[] = [];
  const read = (pattern: RegExp, counted: (found: RegExpExecArray, noun: string) => void): void => {
    for (let found = take(sentence, pattern); found; found = take(sentence, pattern)) {
      const { noun, text } = withNoun(sentence, found);
      // "One is allergic".
      if (!noun && found[0] === '1') continue;
      things.push(text);
      counted(found, noun);
    }
  };
  read(ALONG, ([, what]) => along.push(what!));
  read(MEASURED, ({ groups, index: at }, noun) => {
    const { before = '', unit, one: measure = unit, behind } = groups!;
    const count = measure === 'dozen' && before.startsWith('half') ? 0.5 : Number(behind ?? before) || 1;
    counts.push({ noun, at, measure, pieces: measure === 'dozen' ? 12 * count : count });
  });
  read(COUNTED, ({ 1: count, index: at }, noun) => counts.push({ noun, at, pieces: Number(count) }));
  return {
    counts: inAll(
      counts
        .filter(({ pieces }) => pieces && pieces <= MOST)
        .sort((a, b) => a.at - b.at)
        .map(({ at: _, ...count }) => count),
    ),
    things,
    along,
  };
}

/** What is weighed or poured is not cooked, and a plate of it is. */
export const isRaw = ({ counts }: Amount): boolean | undefined => {
  const measures = counts.map(({ measure }) => measure);
  return measures.includes('plate')
    ? false
    : measures.some(one => one === 'kilo' || one === 'litre') || undefined;
};

/** What the names of things count: a search asks for them again and again. */
const COUNTS = new Map<string, Count[]>();

/** So many are sold as one: "Samosas by the dozen". */
export function soldAsOne(name: string, measure?: string): number {
  const [one] = COUNTS.get(name) ?? amountIn(sentenceOf(name)).counts;
  COUNTS.set(name, one ? [one] : []);
  const isAlike = one?.measure === measure || [one?.measure, measure].includes('dozen');
  return one && isAlike ? one.pieces : 1;
}

/** Numbers of what the town doesn't know: "10 clients" may be people or things. */
export const strange = ({ counts }: Amount): string[] =>
  counts.flatMap(({ noun, pieces, measure }) =>
    measure || isKnownThing(noun) ? [] : `${pieces} ${noun}`.trim(),
  );
