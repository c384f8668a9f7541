import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { FIRST_TOPIC, NOTHING, signsOf } from '../../src/explore/yavo/about';

/**
 * Learns what a text is about. Each sign of a text (`signsOf`) gets a weight for each topic with whose sentences it
 * stands; step by step they are moved until the right topic is the likeliest. Chance has a fixed beginning: the same
 * sentences give the same file.
 */

/** A sign that stands in fewer sentences says nothing of others. */
const LEAST = 2;
/** So often all sentences are gone through, and again once the weakest weights are gone. */
const ROUNDS = 8;
const AGAIN = 6;
/** So many weights the phone loads. */
const KEPT = 150_000;
const PACE = 0.2;

interface Sentence {
  topic: number;
  signs: Int32Array;
}

function sentencesIn(folder: string): [topic: string, text: string][] {
  const files = readdirSync(folder).filter(name => name.endsWith('.txt'));
  return files.flatMap(name => {
    let topic = '';
    return readFileSync(`${folder}/${name}`, 'utf8')
      .split('\n')
      .flatMap((line): [string, string][] => {
        if (line.startsWith('## ')) topic = line.slice(3);
        return line && !line.startsWith('#') ? [[topic, line]] : [];
      });
  });
}

/** Whoever cries for help has to be heard, however they say it: these sentences count as so many. */
const CRIES: Record<string, number | undefined> = { emergency: 4, health: 2, lostMyself: 2 };
/** What is said in few words is typed most often. */
const FEW = 4;
const OFTEN = 3;

const countsAs = ([topic, text]: [string, string]): number =>
  (CRIES[topic] ?? 1) * (text.split(' ').length <= FEW ? OFTEN : 1);

/** The same chances each time. */
function dice(): () => number {
  let last = 7;
  return () => {
    last = (last * 16_807) % 2_147_483_647;
    return last / 2_147_483_647;
  };
}

function learn(sentences: readonly Sentence[], signs: number, topics: number) {
  const weights = new Float32Array(signs * topics);
  /** Whether a sign says anything of a topic. */
  const speaks = new Uint8Array(signs * topics);
  /** What often moves, moves less. */
  const moved = new Float32Array(signs).fill(1e-6);
  const often = new Uint32Array(signs);
  for (const one of sentences)
    for (const sign of one.signs) {
      if (sign < 0) continue;
      speaks[sign * topics + one.topic] = 1;
      often[sign]!++;
    }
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
    const wrong = shares.reduce((sum, share) => sum + share * share, 0) / topics;
    for (const sign of one.signs) {
      if (sign < 0) continue;
      moved[sign]! += part * part * wrong;
      const pace = (PACE * part) / Math.sqrt(moved[sign]!);
      const first = sign * topics;
      for (let topic = 0; topic < topics; topic++)
        if (speaks[first + topic]) weights[first + topic]! -= pace * shares[topic]!;
    }
  }

  const throwDice = dice();
  const order = Array.from(sentences);
  function goThrough(rounds: number): void {
    for (let round = 0; round < rounds; round++) {
      for (let last = order.length - 1; last > 0; last--) {
        const other = Math.floor(throwDice() * (last + 1));
        [order[last], order[other]] = [order[other]!, order[last]!];
      }
      order.forEach(step);
    }
  }

  /** A weight counts by its size and by how often it is asked. */
  function forgetWeakest(): void {
    const strength = weights.map(
      (weight, at) => Math.abs(weight) * Math.sqrt(often[Math.floor(at / topics)]!),
    );
    const least = Float32Array.from(strength).sort().at(-KEPT) ?? 0;
    strength.forEach((one, at) => {
      if (one >= least) return;
      speaks[at] = 0;
      weights[at] = 0;
    });
  }

  goThrough(ROUNDS);
  forgetWeakest();
  // The last rounds together say more than the last sentences.
  const sums = new Float32Array(weights.length);
  for (let round = 0; round < AGAIN; round++) {
    goThrough(1);
    weights.forEach((weight, at) => {
      sums[at]! += weight / AGAIN;
    });
  }
  return sums;
}

export function learnTopics(root: string): void {
  const all = sentencesIn(`${root}/tools/topics`);
  const told = all.flatMap(one => Array.from({ length: countsAs(one) }, () => one));
  const topics = [...new Set(told.map(([topic]) => topic))].sort();
  const read = told.map(([, text]) => signsOf(text));
  const often = new Map<string, number>();
  for (const sign of read.flat()) often.set(sign, (often.get(sign) ?? 0) + 1);
  const names = [...often].flatMap(([sign, times]) => (times < LEAST ? [] : sign)).sort();
  const places = new Map(names.map((sign, at) => [sign, at]));
  const sentences = told.map(([topic], at) => ({
    topic: topics.indexOf(topic),
    signs: Int32Array.from(read[at]!, sign => places.get(sign) ?? -1),
  }));
  const weights = learn(sentences, names.length, topics.length);
  const signs = names.flatMap((sign, at) => {
    const row = topics.flatMap((_, topic) => {
      const steps = Math.round(weights[at * topics.length + topic]!);
      return steps ? String.fromCharCode(FIRST_TOPIC + topic, Math.max(NOTHING - 40, NOTHING + steps)) : [];
    });
    return row.length ? `${sign}\t${row.join('')}` : [];
  });
  writeFileSync(
    `${root}/src/explore/yavo/topics.json`,
    `${JSON.stringify({ topics, signs: signs.join('\n') })}\n`,
  );
  console.log(`${all.length} sentences, ${topics.length} topics, ${signs.length} signs`);
}
