import { type Sentence, sentenceOf, take, withNoun } from './in-english';

/** How much of a thing is wanted: "2 kg of fish", "4 loaves". */

export interface Amount {
  pieces?: number;
  /** By what it is sold; what says so comes first. */
  measure?: string;
  /** All that was counted, as it was typed: "3 suitcases". */
  things?: string[];
  /** What comes along, in English: "with 6 bags". */
  along?: string[];
}

const MEASURED = /\b(?:(\d+) |half a |half |a )?(kilo|litre|dozen|piece)\b(?: (\d+))?(?: of)?/;
const COUNTED = /\b(\d+)\b/;
/** "With 6 bags": they come along, and are not what is bought. */
const ALONG = /(?<=\bwith )\d+ (\p{L}+)/u;
/** Nobody wants more of a thing. */
const MOST = 500;

export function amountIn(sentence: Sentence): Amount {
  const things: string[] = [];
  const read = (pattern: RegExp): RegExpExecArray | null => {
    const found = take(sentence, pattern);
    if (found) things.push(withNoun(sentence, found));
    return found;
  };
  const along: string[] = [];
  for (let found = read(ALONG); found; found = read(ALONG)) along.push(found[1]!);
  const measured = read(MEASURED);
  const [, before, measure, behind] = measured ?? [];
  const counted = measured ? undefined : read(COUNTED)?.[1];
  while (read(COUNTED));
  const count = Number(before ?? behind ?? counted) || undefined;
  const pieces = measure === 'dozen' ? 12 * (count ?? 1) : count;
  return { pieces: pieces && pieces > MOST ? undefined : pieces, measure, things, along };
}

/** So many are sold as one: "Samosas by the dozen". */
export const soldAsOne = (name: string): number => amountIn(sentenceOf(name)).pieces ?? 1;
