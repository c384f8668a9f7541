import { plain } from '../../places/search/letters';
import { v343Parse, withoutDay } from '../../places/search/query';
import { soughtIn } from './offers';
import { isWish, namedIn, topicsOf } from './topics';

/** What a question means that leans on the one before it. */

const AND = /^(?:and|or|und|oder|e|o|et|ou|na|au|what about|how about)\s/i;

/** "What is open?" stands by itself. */
const WHICH =
  /^(?:what(?:[’']?s| is)|which|was (?:ist|hat)|welche|cosa|quali|qu[’']est|quels?|nini) .*(?:open|offen|auf|geöffnet|apert|ouvert|wazi)/i;

/** Who says more words than these says all that is meant. */
const SHORT = 4;

/** "How do I get there?", but not "Is there …". */
const PLACE = /(?<!\b(?:is|are|s|whats) )\b(?:there|dort|dorthin|huko)\b/;

/** The question with what was left out of it: "and for four people?" and "how do I get there?" with what was asked before. */
export function inFull(question: string, before: string): string {
  const of = namedIn('way', question) ?? namedIn('hours', question);
  const [topic] = topicsOf(before);
  const alone =
    !before ||
    WHICH.test(question) ||
    soughtIn(of ?? question).length > 0 ||
    (!AND.test(question) &&
      (v343Parse(question).area !== '' ||
        (of === undefined &&
          !PLACE.test(plain(question)) &&
          (topicsOf(question).length > 0 || question.split(' ').length > SHORT)))) ||
    // Nobody asks when a refund is open.
    (of !== undefined && topic !== undefined && !isWish(topic) && topic !== 'boats');
  if (alone) return question;
  // Another day takes the place of the first.
  return `${question} ${v343Parse(question).day === undefined ? before : withoutDay(before).text}`;
}

const ASKS =
  'is|are|can|do|does|where|when|how|what|which|gibt|ist|kann|wo|wann|wie|was|c e|dove|quando|quanto|posso|com e|cosa|est|y a|ou|quand|comment|combien|peut|kuna|je|wapi|lini|naweza|bei';
/** Where a second question begins: "… and is there food there?" */
const NEXT = new RegExp(`(?<!\\d)[?!.;]+\\s+|,?\\s+(?:and|und|ed?|et|na)\\s+(?=(?:${ASKS})\\b)`, 'giu');
const THERE = /\b(?:there|dort|huko)\b/;

/** The questions that stand in one. */
export function questionsIn(question: string): string[] {
  const all = question.split(NEXT).filter(one => one.trim());
  const { area } = v343Parse(all[0] ?? '');
  return all.map(one => (THERE.test(plain(one)) && !v343Parse(one).area ? `${one} ${area}` : one));
}
