import { type Sentence, take } from './in-english';

/** How many come, and how many of them are children. */

export interface Party {
  people?: number;
  kids?: number;
}

const AGES =
  /\b(?:of )?(?:\d+ (?:(?:and|or|to) )?)+(?:year|month old|old)(?: old)?\b|\b(?:of )?year (?:\d+ ?)+\b|\baged (?:year )?\d+(?: (?:(?:and|to) )?\d+)*\b/;

/** An age says nothing of how many come. */
export function skipAges(sentence: Sentence): void {
  while (take(sentence, AGES));
}

/** After "for" also things are counted. */
const THINGS =
  '(?! (?:kilo|litre|dozen|piece|metres?|km|m|acres?|rooms?|beds?|bikes?|bags?|boats?|suitcases?|dogs?|cats?|hour|minute|child)\\b)';
const LITTLE = '(?:(?:small|little|young|kleinen?|piccol[oi]|petits?) )?';

const KIDS = new RegExp(
  `\\b(?:and |with |for |per )?(\\d+|a) ${LITTLE}child\\b|\\b(?:and |with )?child (\\d+)\\b`,
);
const ADULTS = /\b(?:for )?(\d+) adult\b|\b(?:for )?adult (\d+)\b/;
/** Whoever comes with friends is one more. */
const WITH = /\bwith (?:my |our )?(\d+) (?:other )?(?:friend|people)\b/;
const ALL = new RegExp(
  `\\b(?:we are |for |per )?(\\d+|a) (?:people|friend)\\b|\\b(?:for )?people (\\d+)\\b|\\b(?:we are|for|per) (\\d+)\\b${THINGS}|\\b(?:in|a) (\\d+) (?=·|$)`,
);
const COUPLE = /\b(?:for )?(?:a )?couple\b/;
const ALONE = /\b(?:alone|by myself|solo|just me|allein|peke yangu)\b/;

/** "Mum, dad and three kids" are five; a gift for a wife is for nobody who comes. */
const RELATIVE = /\brelative\b/;

const count = (found: RegExpExecArray | null): number | undefined =>
  found ? Number(found.slice(1).find(Boolean)) || 1 : undefined;

export function partyIn(sentence: Sentence): Party {
  // "For 2 and a child" are three, "we are 4, two kids" are four.
  const more = /\d+ (?:people )?(?:and|with) (?:\d+|a) child\b/.test(sentence.english);
  let relatives = 0;
  while (take(sentence, RELATIVE)) relatives++;
  const isFamily = relatives > 1 || (relatives > 0 && KIDS.test(sentence.english));
  const adults = count(take(sentence, ADULTS)) ?? (isFamily ? relatives : undefined);
  const mates = count(take(sentence, WITH));
  const some = COUPLE.test(sentence.english) ? 2 : undefined;
  const all = mates ? mates + 1 : (count(take(sentence, ALL)) ?? some);
  if (some) take(sentence, COUPLE);
  const grown = adults ?? (more || some ? all : undefined);
  const kids = count(take(sentence, KIDS));
  const people = grown ? Math.max(all ?? 0, grown + (kids ?? 0)) : (all ?? kids);
  return { people: people ?? (ALONE.test(sentence.english) ? 1 : undefined), kids };
}
