import { slips, spoken } from '../../places/search/match';
import { isSmall } from '../../places/search/small-words';
import { rootOf, THINGS, TIE, thingMeant, tie } from '../../places/search/things';
import { INDEX } from '../../places/search/word-index';
import { likely, said, wordsKnown } from './about';
import { ASIDE, PUT, type QUESTIONS } from './asked';
import { WISHES, type Wish } from './wishes';

/** What a question is about, and what each of its words has to do with that. */

export type WishName = keyof typeof WISHES;
export type Topic = (typeof QUESTIONS)[number] | WishName;

export const isWish = (topic?: Topic): topic is WishName => topic !== undefined && topic in WISHES;

/** The same for all words that mean the same. */
function stem(word: string): string {
  const thing = thingMeant(word);
  return thing ? `=${thing.name}` : rootOf(word).slice(0, 8);
}

const wordsOf = (text: string): string[] =>
  tie(text)
    .split(' ')
    .filter(word => word && !/^\d/.test(word))
    .map(word => (word.includes(TIE) ? THINGS.get(word)!.names[0]! : word));

/** From here on a question is clear enough to be answered, and from there on nothing else is meant. */
export const CLEAR = 0.4;
export const SURE = 0.7;
/** From here on it may be meant, and nothing is said for sure. */
export const PERHAPS = 0.2;

/** How a thing comes is said beside what is wanted: "breakfast, delivered". Nobody is told that who names a thing. */
const ALL = 0.9;

/** The last question: it is asked for several times. */
const last = { question: '', near: [] as [Topic, number][], brought: 0 };

/** All topics, and how likely a question is about each, the likeliest first; and how likely it is that something is to be brought. */
export function topicsWithHow(question: string): Omit<typeof last, 'question'> {
  if (last.question === question && last.near.length) return last;
  const all = likely(respelt(question)) as [Topic, number][];
  const brought = all.find(([topic]) => topic === 'delivery')?.[1] ?? 0;
  const named = all.flatMap(([topic, how]): [Topic, number][] =>
    topic === 'delivery' ? [] : [[topic, how / (1 - brought)]],
  );
  const [[topic, how]] = named as [[Topic, number]];
  const isNamed =
    isWish(topic) &&
    how > SURE &&
    spoken(question)
      .split(' ')
      .some(word => !saysNothing(word) && belongsTo(topic, word));
  return Object.assign(last, { question, brought, near: brought > ALL && !isNamed ? all : named });
}

/** Two words are a search, unless they are surely a question, or begin as a sentence does: "I need". */
const SENTENCE = 3;
const isSearch = (question: string): boolean => {
  const words = spoken(question).split(' ');
  return words.length < SENTENCE && !words.some(saysNothing);
};

/** The topics that a question is at least so likely about. What was no cry by its plain words has to sound much like one. */
export function topicsOf(question: string, least?: number): Topic[] {
  const isShort = isSearch(question);
  const clear = (topic: Topic): number =>
    topic === 'emergency' || (isShort && !isWish(topic)) ? SURE : CLEAR;
  return topicsWithHow(question).near.flatMap(([topic, how]) =>
    how >= (least ?? clear(topic)) ? topic : [],
  );
}

// ---- words ----

/** Short words are too much alike to be taken for each other. */
const LONG = 7;

const letters = (word: string): string => [...word].sort().join('');

/** Whether a letter is missing or doubled, or two have changed places. Another letter makes another word. */
const misses = (typed: string, word: string): boolean =>
  slips(typed, word) === 1 &&
  (typed.length === word.length
    ? letters(typed) === letters(word)
    : Math.abs(typed.length - word.length) === 1);

/** "Not far from the jetty" says where, and asks for no way. */
const NEAR = /\b(?:not|pas|nicht|non) (?:(?:too|so|trop|troppo) )?(?:far|loin|weit|lontan[oa])\b/gi;

/** The question as it was meant, where the thumb has missed a letter of a word that people use here. */
export function respelt(question: string): string {
  return question.replace(NEAR, 'near').replace(/[\p{L}’']+/gu, typed => {
    const word = spoken(typed);
    if (word.length < LONG || isHeard(word) || INDEX.words.includes(word)) return typed;
    return wordsKnown().find(one => misses(word, one)) ?? typed;
  });
}

/** Who, when and how politely. */
const light = new Set(wordsOf(spoken(ASIDE)).map(stem));

/** Whether a word has nothing to do with what is asked, also when it stands alone. */
export const saysNothing = (word: string): boolean => isSmall(word) || light.has(stem(word));

/** A word speaks for a topic that it makes likelier. All that is said of a wish may be meant; a question has to be plain. */
const FOR = 1;
const PLAIN = 1 / 2;

/** The topics that a word speaks for, or one of those that stand in it together. */
const speakingOf = (word: string): Topic[] =>
  wordsOf(word.replaceAll(TIE, ' ')).flatMap(one => {
    const thing = thingMeant(one);
    const says = [...said(one), ...(thing ? said(`=${thing.name}`) : [])];
    const plain = PLAIN * Math.max(...says.map(([, much]) => much));
    return (says as [Topic, number][]).flatMap(([topic, much]) =>
      much >= FOR && (isWish(topic) || much >= plain) ? topic : [],
    );
  });

/** Whether people use a word when they ask. */
export const isHeard = (word: string): boolean =>
  wordsOf(word.replaceAll(TIE, ' ')).some(one => said(one).length > 0 || thingMeant(one) !== undefined);

/** Whether a word belongs to questions about a topic. */
export const belongsTo = (topic: Topic, word: string): boolean => speakingOf(word).includes(topic);

/** Whether two words mean the same. */
export const areAlike = (word: string, other: string): boolean => stem(word) === stem(other);

/** Whether a word tells things of a kind apart: a pool, lobster. */
export const isHaving = (wish: Wish | undefined, word: string): boolean =>
  spoken(wish?.having ?? '')
    .split(' ')
    .some(one => areAlike(one, word));

/** What a question names that is put as those are that ask for the way to something, for its hours or its past. */
export function namedIn(how: keyof typeof PUT, question: string): string | undefined {
  const text = ` ${spoken(respelt(question))} `;
  for (const phrase of PUT[how].split(',')) {
    const [first = '', last = ''] = phrase.split('…').map(part => spoken(part) && ` ${spoken(part)} `);
    const [before, ...after] = first ? text.split(first) : ['', text];
    const rest = after.join(' ');
    if (after.length && rest.includes(last))
      return `${before} ${last ? rest.replace(last, ' ') : rest}`.trim();
  }
  return undefined;
}
