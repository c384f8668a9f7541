import { type Sentence, sentenceOf, take } from './in-english';

/** How much of a thing is wanted: "2 kg of fish", "4 loaves". */

export interface Amount {
  pieces?: number;
  /** By what it is sold; what says so comes first. */
  measure?: string;
}

const MEASURED = /\b(?:(\d+) |half a |half |a )?(kilo|litre|dozen|piece)\b(?: (\d+))?(?: of)?/;
const COUNTED = /\b(\d+)\b/;
/** Nobody wants more of a thing. */
const MOST = 500;

export function amountIn(sentence: Sentence): Amount {
  const measured = take(sentence, MEASURED);
  const [, before, measure, behind] = measured ?? [];
  const counted = measured ? undefined : take(sentence, COUNTED)?.[1];
  while (take(sentence, COUNTED));
  const count = Number(before ?? behind ?? counted) || undefined;
  const pieces = measure === 'dozen' ? 12 * (count ?? 1) : count;
  return { pieces: pieces && pieces > MOST ? undefined : pieces, measure };
}

/** So many are sold as one: "Samosas by the dozen". */
export const soldAsOne = (name: string): number => amountIn(sentenceOf(name)).pieces ?? 1;
