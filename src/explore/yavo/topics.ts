import { isRaw } from '../../places/search/amounts';
import { apart } from '../../places/search/in-english';
import { landingCalled } from '../../places/search/landings';
import { slips, spoken } from '../../places/search/match';
import { TIE } from '../../places/search/other-words';
import { v343Parse } from '../../places/search/query';
import { isSmall } from '../../places/search/small-words';
import { wait } from '../../shell/clock';
import { AIRPORT } from '../../town/boats/jetty-list';
import { ALIKE, together } from './alike';
import { ASIDE, ASKED, PUT } from './asked';
import { WISHES, type Wish } from './wishes';

/**
 * What a question is about: the topic whose own questions come nearest, by whole words. A word weighs the more, the
 * fewer topics speak of it. What carries the question has to be a word of the topic, else there is none.
 */

export type WishName = keyof typeof WISHES;
export type Topic = keyof typeof ASKED | WishName;

const TOPICS = [...Object.keys(ASKED), ...Object.keys(WISHES)] as Topic[];

export const isWish = (topic?: Topic): topic is WishName => topic !== undefined && topic in WISHES;

/** Who did it and when, in front of a Kiswahili verb. */
const PERSON = /^(?:(?:ni|u|a|tu|m|wa|i|zi|li|ya|ki|vi)(?:na|li|ta|me)|ku)(?=.{4})/;

/** What of a word is the same in its forms: "boats", "prenotare" and "prenotata", "kupoteza" and "nimepoteza". */
const root = (word: string): string =>
  word.replace(PERSON, '').replace(/(?<=.{4})(?:ing|en|es|er|e|n|o|a|i)$|(?<=.{3})s$/, '');

/** Short roots are too much alike to stand for other forms of their word. */
const SHORT = 5;

const forms = new Map([...ALIKE].map(([word, first]) => [root(word), first]));
const stems = new Map<string, string>();

/** The same for all words that mean the same. */
function stem(word: string): string {
  const known = stems.get(word);
  if (known !== undefined) return known;
  const main = root(word);
  const first =
    ALIKE.get(word) ??
    ALIKE.get(word.replace(/s$/, '')) ??
    (main !== word && main.length > SHORT ? forms.get(main) : undefined);
  const own = first ? `=${first}` : main.slice(0, 8);
  stems.set(word, own);
  return own;
}

/** The first word of the row in which a word stands, or another form of it. */
export const rowOf = (word: string): string | undefined => /^=(.*)/.exec(stem(word))?.[1];

const wordsOf = (text: string): string[] =>
  together(text)
    .split(' ')
    .filter(word => word && !/^\d/.test(word));

interface Example {
  topic: Topic;
  words: string[];
  weight: number;
}

/** Words that stand in questions of every kind say little. */
const SMALL = 0.35;

const split = new Map<Topic, string[][]>();

/** The words of each question about a topic. */
function questionsOf(topic: Topic): string[][] {
  let questions = split.get(topic);
  if (!questions) {
    const { asked, having = '' }: Wish | { asked: string; having?: string } = isWish(topic)
      ? WISHES[topic]
      : { asked: ASKED[topic] };
    // Made plain all at once: a number is no word of any question.
    questions = spoken(`${asked},${having}`.replaceAll(',', ' 0 ')).split(' 0 ').map(wordsOf);
    split.set(topic, questions);
  }
  return questions;
}

/** So long the page may be kept from doing anything else, ms. */
const BREATH = 15;
let reading: Promise<void> | undefined;

/** Reads all questions bit by bit: a slow phone takes a second for them, and goes on scrolling and typing. */
export const readAhead = (): Promise<void> => (reading ??= read());

async function read(): Promise<void> {
  let since = performance.now();
  for (const topic of TOPICS) {
    for (const words of questionsOf(topic)) words.forEach(stem);
    if (performance.now() - since < BREATH) continue;
    await wait(0);
    since = performance.now();
  }
  known();
}

function learn() {
  const spellings = new Set(wordsOf(spoken(ASIDE)));
  const light = new Set([...spellings].map(stem));
  /** How often the topics say a word. */
  const topicsWith = new Map<string, Map<Topic, number>>();
  const examples = TOPICS.flatMap(topic =>
    questionsOf(topic).map(words => {
      for (const word of words) {
        if (!spellings.has(word) && isSmall(word)) light.add(stem(word));
        spellings.add(word);
      }
      return { topic, words: [...new Set(words.map(stem))] };
    }),
  );
  for (const { topic, words } of examples)
    for (const word of words) {
      const often = topicsWith.get(word) ?? new Map<Topic, number>();
      topicsWith.set(word, often.set(topic, (often.get(topic) ?? 0) + 1));
    }
  const weigh = (word: string): number => {
    const small = light.has(word) || isSmall(word);
    const { size = small ? TOPICS.length : 1 } = topicsWith.get(word) ?? {};
    const rare = 1 - Math.log(size) / Math.log(TOPICS.length);
    return rare * (small ? SMALL : 1);
  };
  const weights = new Map([...topicsWith.keys()].map(word => [word, weigh(word)]));
  const sum = (words: readonly string[]): number =>
    words.reduce((all, word) => all + (weights.get(word) ?? weigh(word)), 0);
  const having = new Map<string, Example[]>();
  for (const one of examples) {
    const example = { ...one, weight: sum(one.words) };
    for (const word of one.words) {
      const others = having.get(word);
      if (others) others.push(example);
      else having.set(word, [example]);
    }
  }
  return { topicsWith, spellings, light, sum, having };
}

let learnt: ReturnType<typeof learn> | undefined;
const known = (): NonNullable<typeof learnt> => (learnt ??= learn());

/** Short words are too much alike to be taken for each other. */
const LONG = 7;

const letters = (word: string): string => [...word].sort().join('');

/** Whether a letter is missing or doubled, or two have changed places. Another letter makes another word. */
const misses = (typed: string, word: string): boolean =>
  slips(typed, word) === 1 &&
  (typed.length === word.length
    ? letters(typed) === letters(word)
    : Math.abs(typed.length - word.length) === 1);

/** The question as it was meant, where the thumb has missed a letter of a word that people use here. */
export function respelt(question: string, isName: (word: string) => boolean): string {
  const { spellings } = known();
  return question.replace(/[\p{L}’']+/gu, typed => {
    const word = spoken(typed);
    if (word.length < LONG || spellings.has(word) || isHeard(word) || isName(word)) return typed;
    return [...spellings].find(one => misses(word, one)) ?? typed;
  });
}

/** From here on a question is clear enough to be answered, and from there on nothing else is meant. */
const CLEAR = 0.28;
export const SURE = 0.42;
/** From here on it may be meant, and nothing is said for sure. */
export const PERHAPS = 0.16;

/** How near the last question comes to each topic: it is asked for several times. */
const last = { question: '', near: [] as [Topic, number][] };

/** One example may have a word by chance: the best three speak for their topic, each half as loud as the one before. */
const VOICES = [4 / 7, 2 / 7, 1 / 7];
/** From here on an example says the same as the question, and needs no others. */
const SAME = 0.9;

/** Where one goes together, on a day. */
const TO_GO = /^(?:food|stay|experience|transport)/;
const MEANT = 2;
const MONTH = 28;
const CROSSES = 1.5;
const HARDLY = 0.8;
const MONEY: Topic[] = ['cash', 'currency', 'prices'];

function nearness(question: string): [Topic, number][] {
  const { topicsWith, sum, having } = known();
  const query = v343Parse(question);
  const { beside, day, people } = query;
  // Whoever has something brought home wants no house.
  const home = query.parts.includes('house') ? beside.filter(word => areAlike(word, 'house')) : [];
  const bags = new Set([...query.along, ...home].map(stem));
  const said = wordsOf(spoken(question)).flatMap(word => (isHeard(word) ? word : apart(word)));
  const words = [...new Set(said.map(stem))].filter(word => !bags.has(word));
  // A day, a number and a sum speak for the topics that say such things, and against none.
  const crosses = query.bound !== undefined || said.some(word => landingCalled(word) === AIRPORT);
  const weigh = (topic: Topic): number => {
    const { cats = '' }: Partial<Wish> = isWish(topic) ? WISHES[topic] : {};
    // Whoever names a jetty wants to cross, or something brought there, and sends nothing abroad.
    if (query.bound && topic === 'shipping') return 0;
    if (crosses && ['boats', 'cargoBoat', 'arriving'].includes(topic)) return CROSSES;
    // A sum that somebody has is no question about money.
    if (query.max && MONEY.includes(topic)) return HARDLY;
    // Fish is sold by the kilo, and nothing that is cooked.
    if (isRaw(query)) return topic === 'freshFish' ? MEANT : cats === 'food' ? 0 : 1;
    // Whoever stays for a month rents, and for some nights only stays.
    if (topic === 'rentHome' && query.nights) return query.nights >= MONTH ? MEANT : 0;
    if (!day || !people) return 1;
    // A house for six people on New Year's Eve is not to be bought, and the table for them is not to be made.
    return topic === 'land' ? 0 : TO_GO.test(cats) ? MEANT : 1;
  };
  const aside = new Set(wordsOf(beside.join(' ')).map(stem));
  const found = new Map<Topic, number[]>();
  for (const { topic, words: own, weight } of new Set(words.flatMap(word => having.get(word) ?? []))) {
    const same = sum(own.filter(word => words.includes(word)));
    if (!same) continue;
    const ofTopic = sum(words.filter(word => topicsWith.get(word)?.has(topic)));
    const whole = sum(words.filter(word => !aside.has(word) || topicsWith.get(word)?.has(topic)));
    // How much of the example the question says, and how much of the question the example and its topic explain.
    const how = ((same / weight) * (same + ofTopic)) / 2 / whole;
    found.set(topic, [...(found.get(topic) ?? []), how]);
  }
  const near = TOPICS.flatMap((topic): [Topic, number][] => {
    const ofIt = found.get(topic)?.sort((a, b) => b - a) ?? [];
    const [best = 0] = ofIt;
    const loud = VOICES.reduce((all, voice, at) => all + voice * (ofIt[at] ?? 0), 0);
    const how = weigh(topic) * (best > SAME ? best : loud);
    return how ? [[topic, how]] : [];
  });
  // Of two that come as near, the later in the tables is the more special one.
  return near.reverse().sort(([, a], [, b]) => Math.round(b * 20) - Math.round(a * 20));
}

/** The topics that a question can mean, the nearest first; the nearer the next one comes, the less clear it is. */
export function topicsOf(question: string, least = CLEAR): Topic[] {
  if (last.question !== question) Object.assign(last, { question, near: nearness(question) });
  const [[, first] = [0, 0], [, second] = [0, 0]] = last.near;
  const clear = first - 0.6 * second;
  return clear < least ? [] : last.near.filter(([, how]) => how >= clear).map(([topic]) => topic);
}

const CLAUSE = /[,;:.!?]\s+|\s[-–—]\s|\s(?:and|und|ed?|et|na|because|weil|perché|parce que|kwa sababu)\s/iu;

/** Whoever greets and thanks wants something else. */
const MANNERS: Topic[] = ['help', 'thanks'];

/** What a question says beside its day, its number and its sum. */
function bare(question: string): string {
  const { beside } = v343Parse(question);
  return question
    .split(/\s+/)
    .filter(word => !beside.includes(spoken(word)))
    .join(' ');
}

/** The last one: each letter typed into the search asks for it several times. */
const lastPart = { question: '', part: '' };

/** Whoever tells more than their wish tells it in another part of the sentence: "a plumber, the toilet is leaking". */
export function clearPart(question: string): string {
  if (lastPart.question !== question) Object.assign(lastPart, { question, part: partOf(question) });
  return lastPart.part;
}

function partOf(question: string): string {
  if (topicsOf(question).length) return question;
  const parts = question.split(CLAUSE).filter(part => {
    const words = spoken(bare(part)).split(' ');
    // "250 a head" is no question of its own.
    return words.filter(word => isHeard(word) && !saysNothing(word)).length > (v343Parse(part).max ? 1 : 0);
  });
  const isAbout = (part: string): boolean => topicsOf(part).some(topic => !MANNERS.includes(topic));
  return [...parts, bare(question)].find(isAbout) ?? question;
}

/** Whether a word has nothing to do with what is asked, also when it stands alone. */
export const saysNothing = (word: string): boolean => isSmall(word) || known().light.has(stem(word));

/** What is said beside a question has nothing to do with its topic: other topics say it far more often. All that is said of a wish may be meant. */
const BESIDE = 1 / 4;

/** The topics that speak of a word, or of one of those that stand in it together. */
const speakingOf = (word: string): Topic[] =>
  wordsOf(word.replaceAll(TIE, ' ')).flatMap(one => {
    const often = [...(known().topicsWith.get(stem(one)) ?? [])];
    const most = Math.max(...often.map(([, times]) => times));
    return often.flatMap(([topic, times]) => (isWish(topic) || times >= most * BESIDE ? topic : []));
  });

/** Whether any topic speaks of a word. */
export const isHeard = (word: string): boolean => speakingOf(word).length > 0;

/** Whether a word belongs to questions about a topic. */
export const belongsTo = (topic: Topic, word: string): boolean => speakingOf(word).includes(topic);

/** Whether two words mean the same. */
export const areAlike = (word: string, other: string): boolean => stem(word) === stem(other);

/** What a question names that is put as those are that ask for the way to something, for its hours or its past. */
export function namedIn(how: keyof typeof PUT, question: string): string | undefined {
  const text = ` ${spoken(question)} `;
  for (const phrase of PUT[how].split(',')) {
    const [first = '', last = ''] = phrase.split('…').map(part => spoken(part) && ` ${spoken(part)} `);
    const [before, ...after] = first ? text.split(first) : ['', text];
    const rest = after.join(' ');
    if (after.length && rest.includes(last))
      return `${before} ${last ? rest.replace(last, ' ') : rest}`.trim();
  }
  return undefined;
}
