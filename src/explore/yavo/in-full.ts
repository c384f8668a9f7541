import { plain } from '../../places/search/letters';
import { meanings, otherWordFor, spoken } from '../../places/search/match';
import { v343Parse, withoutDay } from '../../places/search/query';
import { INDEX } from '../../places/search/word-index';
import { saysNothing } from './asked-words';
import { asksToDo } from './offers';
import { type Topic, topicsOf } from './topics';

/** What a question means that leans on the one before it, or that the thumb has misspelt. */

/** Somebody asks this of something. */
const OF_SOMETHING: Topic[] = ['way', 'hours'];

const AND = /^(?:and|or|und|oder|e|o|et|ou|na|au|what about|how about)\s/i;

/** "What is open?" stands by itself. */
const WHICH =
  /^(?:what(?:[’']?s| is)|which|was (?:ist|hat)|welche|cosa|quali|qu[’']est|quels?|nini) .*(?:open|offen|auf|geöffnet|apert|ouvert|wazi)/i;

/** "And for four people?", "how do I get there?": together with what was asked before. */
export function inFull(question: string, before: string): string {
  const topics = topicsOf(question);
  const of = (topic: Topic): boolean => OF_SOMETHING.includes(topic);
  const alone =
    !before ||
    asksToDo(question) ||
    WHICH.test(question) ||
    !v343Parse(question).words.every(saysNothing) ||
    (v343Parse(question).area !== '' && !AND.test(question)) ||
    !topics.every(of) ||
    // Nobody asks when a refund is open.
    (topics.length > 0 && !topicsOf(before).every(of));
  if (alone) return question;
  // Another day takes the place of the first.
  return `${question} ${v343Parse(question).day ? withoutDay(before).text : before}`;
}

/** Shorter words are often others: who wants to drive does not want to dive. */
const SURE = 8;

/** The question with the words that were probably meant. */
export const corrected = (question: string): string =>
  spoken(question)
    .split(' ')
    .map(word =>
      word.length < SURE || saysNothing(word) || meanings(word).length > 1 || INDEX.words.includes(word)
        ? word
        : (otherWordFor(word) ?? word),
    )
    .join(' ');

const ASKS =
  'is|are|can|do|does|where|when|how|what|which|gibt|ist|kann|wo|wann|wie|was|c e|dove|quando|quanto|posso|com e|cosa|est|y a|ou|quand|comment|combien|peut|kuna|je|wapi|lini|naweza|bei';
/** Where a second question begins: "… and is there food there?" */
const NEXT = new RegExp(`[?!.;]+\\s+|,?\\s+(?:and|und|ed?|et|na)\\s+(?=(?:${ASKS})\\b)`, 'giu');
const BEGINS = new RegExp(`^(?:${ASKS})\\b`);
const THERE = /\b(?:there|dort|huko)\b/;

/** The questions that stand in one; a text that is not made of questions alone is a single one. */
export function questionsIn(question: string): string[] {
  const all = question.split(NEXT).filter(one => one.trim());
  const { area } = v343Parse(all[0] ?? '');
  const asked = all.every(
    one =>
      one.trim().includes(' ') && (topicsOf(one).length > 0 || (BEGINS.test(plain(one)) && !asksToDo(one))),
  );
  return all.length > 1 && asked
    ? all.map(one => (THERE.test(plain(one)) && !v343Parse(one).area ? `${one} ${area}` : one))
    : [question];
}
