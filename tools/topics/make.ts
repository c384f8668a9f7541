import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { FIRST_TOPIC, knowTopics, likely, NOTHING, STEPS, said, signsOf } from '../../src/explore/yavo/about';
import { NEEDS } from '../../src/explore/yavo/asked';
import { slipsFor } from '../../src/places/danger/danger';
import { spoken } from '../../src/places/search/match';

/**
 * Learns what a text is about. Each sign of a text (`signsOf`) gets a weight for each topic with whose sentences it
 * stands; step by step they are moved until the right topic is the likeliest. A sentence more changes only what is like it:
 * each takes its turn by its own text, and a weight stays as it was learnt before unless it is clearly another now.
 */

/** A sign that stands in fewer sentences says nothing of others. */
const LEAST = 2;
/** So often all sentences are gone through; the last rounds together say more than the last sentences. */
const ROUNDS = 14;
const LAST = 6;
const PACE = 2.8;
/**
 * So often, beside its other sentences, a sign has to stand with a topic to say something of it; a little less will do for
 * one that did so before. With all signs a phone would load half as much again.
 */
const SPEAKS = 0.24;
const STILL = 0.2;

interface Sentence {
  topic: number;
  signs: Int32Array;
  chance: number;
}

interface Said {
  topic: string;
  text: string;
}

/** What stands here is not learnt: it shows what a change did. */
const KEPT_OUT = 'kept-out.txt';

function sentencesIn(folder: string): Said[] {
  const files = readdirSync(folder).filter(name => name.endsWith('.txt') && name !== KEPT_OUT);
  return files.flatMap(name => {
    let topic = '';
    return readFileSync(`${folder}/${name}`, 'utf8')
      .split('\n')
      .flatMap((text): Said[] => {
        if (text.startsWith('## ')) topic = text.slice(3);
        return text && !text.startsWith('#') ? [{ topic, text }] : [];
      });
  });
}

/** Whoever cries for help has to be heard, however they say it: these sentences count as so many. */
const CRIES: Record<string, number | undefined> = { emergency: 4, health: 2, lostMyself: 2 };
/** What is said in few words is typed most often. */
const FEW = 4;
const OFTEN = 3;

const countsAs = ({ topic, text }: Said): number =>
  (CRIES[topic] ?? 1) * (text.split(' ').length <= FEW ? OFTEN : 1);

/** Spreads numbers evenly: those that are nearly the same get far apart. */
function mixed(number: number): number {
  const once = Math.imul(number ^ (number >>> 16), 0x7f_eb_35_2d);
  const twice = Math.imul(once ^ (once >>> 15), 0x84_6c_a6_8b);
  return (twice ^ (twice >>> 16)) >>> 0;
}

/** A sentence has its chance by its own text alone: one more moves no other. */
const chanceOf = (text: string): number =>
  Array.from(text).reduce((chance, letter) => mixed(chance + letter.codePointAt(0)!), 7);

/** `before`: what each sign said of each topic when all was learnt last. */
function learn(sentences: readonly Sentence[], before: Float32Array, signs: number, topics: number) {
  const weights = new Float32Array(signs * topics);
  /** What often moves, moves less. */
  const moved = new Float32Array(signs).fill(2e-4);
  const often = new Uint32Array(signs);
  const together = new Uint32Array(signs * topics);
  for (const one of sentences)
    for (const sign of one.signs) {
      if (sign < 0) continue;
      together[sign * topics + one.topic]!++;
      often[sign]!++;
    }
  /** Whether a sign says anything of a topic. */
  const speaks = before.map((was, at) =>
    Number(together[at]! / Math.sqrt(often[Math.floor(at / topics)]!) >= (was ? STILL : SPEAKS)),
  );
  const shares = new Float32Array(topics);

  function shareOut({ signs: said }: Sentence): number {
    const part = 1 / Math.sqrt(said.length);
    shares.fill(0);
    for (const sign of said) {
      if (sign < 0) continue;
      for (let topic = 0; topic < topics; topic++) shares[topic]! += part * weights[sign * topics + topic]!;
    }
    const most = Math.max(...shares);
    let all = 0;
    for (let topic = 0; topic < topics; topic++) all += shares[topic] = Math.exp(shares[topic]! - most);
    for (let topic = 0; topic < topics; topic++) shares[topic]! /= all;
    return part;
  }

  function step(one: Sentence): void {
    const part = shareOut(one);
    shares[one.topic]! -= 1;
    const wrong = shares.reduce((sum, share) => sum + share * share, 0);
    for (const sign of one.signs) {
      if (sign < 0) continue;
      moved[sign]! += part * part * wrong;
      const pace = (PACE * part) / Math.sqrt(moved[sign]!);
      const first = sign * topics;
      for (let topic = 0; topic < topics; topic++)
        if (speaks[first + topic]) weights[first + topic]! -= pace * shares[topic]!;
    }
  }

  const sums = new Float32Array(weights.length);
  for (let round = 1; round <= ROUNDS; round++) {
    const places = new Map(sentences.map(one => [one, mixed(one.chance + round)]));
    [...sentences].sort((a, b) => places.get(a)! - places.get(b)!).forEach(step);
    if (round > ROUNDS - LAST)
      weights.forEach((weight, at) => {
        sums[at]! += weight / LAST;
      });
  }
  return sums;
}

/** What a phone knows of the sentences: the topics, and what each sign says of them. */
function learntFrom(all: readonly Said[]): { topics: string[]; signs: string } {
  const told = all.flatMap(one => Array.from({ length: countsAs(one) }, (_, copy) => ({ ...one, copy })));
  const topics = [...new Set(told.map(({ topic }) => topic))].sort();
  const read = told.map(({ text }) => signsOf(text));
  const often = new Map<string, number>();
  for (const sign of read.flat()) often.set(sign, (often.get(sign) ?? 0) + 1);
  const names = [...often].flatMap(([sign, times]) => (times < LEAST ? [] : sign)).sort();
  const places = new Map(names.map((sign, at) => [sign, at]));
  const sentences = told.map(({ topic, text, copy }, at) => ({
    topic: topics.indexOf(topic),
    signs: Int32Array.from(read[at]!, sign => places.get(sign) ?? -1),
    chance: chanceOf(`${copy} ${topic} ${text}`),
  }));
  const before = Float32Array.from(
    names.flatMap(sign => {
      const much = new Map(said(sign));
      return topics.map(topic => much.get(topic) ?? 0);
    }),
  );
  const weights = learn(sentences, before, names.length, topics.length);
  const signs = names.flatMap((sign, at) => {
    const row = topics.flatMap((_, topic) => {
      const place = at * topics.length + topic;
      const [was, is] = [before[place]! * STEPS, weights[place]! * STEPS];
      const steps = was && Math.abs(is - was) < 1 ? was : Math.round(is);
      return steps ? String.fromCharCode(FIRST_TOPIC + topic, Math.max(NOTHING - 40, NOTHING + steps)) : [];
    });
    return row.length ? `${sign}\t${row.join('')}` : [];
  });
  return { topics, signs: signs.join('\n') };
}

/** A word that is so much rarer than the one beside it is a slip itself. */
const RARER = 50;

/** Words that people write about other things, and that are one letter away from a cry. */
function noSlips(all: readonly Said[]): string {
  const often = new Map<string, number>();
  for (const { topic, text } of all)
    if (!CRIES[topic] && !NEEDS.includes(topic))
      for (const word of new Set(spoken(text).split(' '))) often.set(word, (often.get(word) ?? 0) + 1);
  return [...often]
    .flatMap(([word, times]) => {
      const near = slipsFor(word);
      const isSlip = near.some(one => (often.get(one.replace(/-$/, '')) ?? 0) > RARER * times);
      return near.length && !isSlip ? word : [];
    })
    .sort()
    .join(' ');
}

/** Behind a sentence that is taken for something else stands for what. */
const TAKEN_FOR = ' → ';

/** Asks the sentences that were not learnt, says which are answered otherwise than before, and keeps the answers. */
function showChanges(file: string): void {
  const lines = readFileSync(file, 'utf8').split('\n');
  const changes: string[] = [];
  let topic = '';
  let all = 0;
  let right = 0;
  const now = lines.map(line => {
    if (line.startsWith('## ')) topic = line.slice(3);
    if (!line || line.startsWith('#')) return line;
    const [text = '', before = topic] = line.split(TAKEN_FOR);
    const [[answer] = ['']] = likely(text);
    all++;
    if (answer === topic) right++;
    if (answer !== before)
      changes.push(
        `  ${answer === topic ? 'better' : before === topic ? 'WORSE ' : 'other '}  ${text}: ${before}${TAKEN_FOR}${answer}`,
      );
    return answer === topic ? text : text + TAKEN_FOR + answer;
  });
  writeFileSync(file, now.join('\n'));
  console.log(
    `Of ${all} sentences that were not learnt, ${right} are understood; ${changes.length} are answered otherwise than before.`,
  );
  for (const change of changes.sort()) console.log(change);
}

export function learnTopics(root: string): void {
  const folder = `${root}/tools/topics`;
  const file = `${root}/src/explore/yavo/topics.json`;
  const all = sentencesIn(folder);
  knowTopics(JSON.parse(readFileSync(file, 'utf8')));
  const learnt = learntFrom(all);
  writeFileSync(file, `${JSON.stringify(learnt)}\n`);
  writeFileSync(`${root}/src/places/danger/no-slips.json`, `${JSON.stringify(noSlips(all))}\n`);
  console.log(`${all.length} sentences, ${learnt.topics.length} topics`);
  knowTopics(learnt);
  showChanges(`${folder}/${KEPT_OUT}`);
}
