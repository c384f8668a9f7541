import { meanings, otherWordFor, spoken } from '../../places/search/match';
import { v343Parse, withoutDay } from '../../places/search/query';
import { isSmall } from '../../places/search/small-words';
import { INDEX } from '../../places/search/word-index';
import { asksToDo, isFiller } from './offers';
import { type Topic, topicsOf } from './topics';

/** What a question means that leans on the one before it, or that the thumb has misspelt. */

/** Somebody asks this of something. */
const OF_SOMETHING: Topic[] = ['way', 'hours'];

const AND = /^(?:and|or|und|oder|e|o|et|ou|na|au|what about|how about)\s/i;

const saysNothing = (word: string): boolean => isFiller(word) || isSmall(word);

/** "And for four people?", "how do I get there?": together with what was asked before. */
export function inFull(question: string, before: string): string {
  const topics = topicsOf(question);
  const of = (topic: Topic): boolean => OF_SOMETHING.includes(topic);
  const alone =
    !before ||
    asksToDo(question) ||
    !v343Parse(question).words.every(saysNothing) ||
    (v343Parse(question).area !== '' && !AND.test(question)) ||
    !topics.every(of) ||
    // Nobody asks when a refund is open.
    (topics.length > 0 && !topicsOf(before).every(of));
  if (alone) return question;
  // Another day takes the place of the first.
  return `${question} ${v343Parse(question).day ? withoutDay(before).text : before}`;
}

/** The question with the words that were probably meant. */
export const corrected = (question: string): string =>
  spoken(question)
    .split(' ')
    .map(word =>
      saysNothing(word) || meanings(word).length > 1 || INDEX.words.includes(word)
        ? word
        : (otherWordFor(word) ?? word),
    )
    .join(' ');
