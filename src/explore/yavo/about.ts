import { apart } from '../../places/search/in-english';
import { spoken } from '../../places/search/match';
import { thingCalled, tie } from '../../places/search/things';

/**
 * What a text is about, learnt from the sentences in `tools/topics`: each word, its beginning and its end speak for some
 * topics and against others. Where a wish or a question is misunderstood, a few sentences more there and
 * `npm run make:topics` mend it.
 */

/** Words of another form begin or end alike: "prenotare" and "prenotato", "kupoteza" and "nimepoteza". */
const BEGINNING = 5;
const ENDING = 4;

/** All that a text says for or against a topic. */
export function signsOf(text: string): string[] {
  const plainly = spoken(text);
  const words = plainly.split(' ').filter(word => word && !/\d/.test(word));
  const parts = words.flatMap(word =>
    word.length > BEGINNING ? [`${word.slice(0, BEGINNING)}-`, `-${word.slice(-ENDING)}`] : [],
  );
  // What is called alike in five languages is one.
  const meant = tie(plainly)
    .split(' ')
    .flatMap(apart)
    .flatMap(word => thingCalled(word)?.name ?? []);
  return [...new Set([...words, ...parts, ...meant.map(word => `=${word}`)])];
}

/** How a sign is kept: letters for topics from the first on, each with how much it says. */
export const FIRST_TOPIC = 0x100;
export const NOTHING = 0x50;
/** The smallest difference that is kept is one of so many parts. */
export const STEPS = 2;

let topics: string[] = [];
let known = new Map<string, string>();
let words: string[] = [];

/** Until this has been done, no text is about anything. */
export function knowTopics(learnt: { topics: string[]; signs: string }): void {
  topics = learnt.topics;
  known = new Map(learnt.signs.split('\n').map(line => line.split('\t') as [string, string]));
  words = [...known.keys()].filter(sign => /^[^-=]+$/.test(sign));
}

/** What was learnt is large, and comes when somebody searches or asks. */
export async function readTopics(): Promise<void> {
  if (known.size) return;
  const { LEARNT } = await import('./learnt');
  knowTopics(LEARNT);
}

/** Which topics a sign speaks for or against, and how much. */
export function said(sign: string): [topic: string, much: number][] {
  const row = known.get(sign) ?? '';
  return Array.from({ length: row.length / 2 }, (_, at) => [
    topics[row.charCodeAt(2 * at) - FIRST_TOPIC]!,
    (row.charCodeAt(2 * at + 1) - NOTHING) / STEPS,
  ]);
}

/** The words that people use when they ask. */
export const wordsKnown = (): readonly string[] => words;

/** How likely a text is about each topic, the likeliest first. */
export function likely(text: string): [topic: string, how: number][] {
  const signs = signsOf(text);
  const sums = new Map(topics.map(topic => [topic, 0]));
  for (const sign of signs)
    for (const [topic, much] of said(sign))
      sums.set(topic, sums.get(topic)! + much / Math.sqrt(signs.length));
  const shares = [...sums].map(([topic, sum]): [string, number] => [topic, Math.exp(sum)]);
  const all = shares.reduce((whole, [, share]) => whole + share, 0);
  return shares.map(([topic, share]): [string, number] => [topic, share / all]).sort(([, a], [, b]) => b - a);
}
