import { ENGLISH, isPart, isVessel } from './english-words';
import { isKnownThing, type Sentence, sentenceOf, take, withNoun } from './in-english';
import { plain } from './letters';
import { agesIn } from './party';
import { isSmall } from './small-words';

/** How much of a thing is wanted: "2 kg of fish", "4 loaves". */

export interface Count {
  /** What is counted, as it was typed; may be empty. */
  noun: string;
  /** The first word of it: "exam" in "45 exam papers". */
  begins?: string;
  pieces: number;
  /** By what it is sold. */
  measure?: string;
}

export interface Amount {
  /** Each number belongs to the word beside it: "3 coconuts and 2 fish". */
  counts: Count[];
  /** All that was counted, as it was typed: "3 suitcases", "size 42". */
  things: string[];
  /** What comes along, in English: "with 6 bags". */
  along: string[];
}

const MEASURED =
  /\b(?:(?<before>\d+|half a|half|a)·* (?<unit>kilo|gram|litre|millilitre|metre|dozen|piece|(?<=\d·* )plate)|(?<one>kilo|(?:gram|millilitre|metre)(?= \d)|litre|dozen|piece|plate(?= \d))(?: (?<behind>\d+))?)\b(?<more> and (?:a )?half\b)?(?: of)?/;
const COUNTED = /\b(\d+)\b/;
/** "With 6 bags": they come along, and are not what is bought. */
const ALONG = /(?<=\bwith )\d+ (\p{L}+)/u;
/** Nobody wants more of a thing. */
const MOST = 500;

/** "Nappies, 2 packs", "ice, 6 blocks": nothing stands behind them, so they are of what was named before. */
export function holdsFormer({ english, said }: Sentence, noun: string): boolean {
  const [, from = 0] = said.find(([word]) => word === noun) ?? [];
  const { length } = english.slice(from).split(/ (?:\||and) /)[0]!;
  const isHeld = ([word, at]: [string, number]): boolean =>
    at > from && at < from + length && english[at] !== '·' && !isSmall(word);
  return (isVessel(noun) || isPart(noun)) && !said.some(isHeld);
}

interface Read extends Count {
  at: number;
  /** Its noun stands before it: "rice 25 kg". */
  isBehind: boolean;
}

/** Five canisters of 20 litres are 100 litres, and two bags of rice, 25 kg, are fifty kilos. */
const inAll = (counts: readonly Read[]): Read[] =>
  counts.flatMap((count, at) => {
    const [before, after] = [counts[at - 1], counts[at + 1]];
    const holds = (vessel?: Read, held?: Read): boolean =>
      vessel !== undefined &&
      !vessel.measure &&
      /kilo|litre/.test(held?.measure ?? '') &&
      (held!.noun === '' || (held!.isBehind && isVessel(vessel.noun)));
    if (holds(count, after)) return [];
    return holds(before, count) ? { ...count, pieces: before!.pieces * count.pieces } : count;
  });

const MEASURES: Partial<Record<string, [measure: string, of: number]>> = {
  dozen: ['dozen', 12],
  gram: ['kilo', 1 / 1000],
  millilitre: ['litre', 1 / 1000],
};

export function amountIn(sentence: Sentence): Amount {
  const things: string[] = [];
  const along: string[] = [];
  const counts: Read[] = [];
  sentence.english = sentence.english.replace(/\b(\d|a) hundred\b/g, (all, count) =>
    `${Number(count) || 1}00`.padEnd(all.length, '·'),
  );
  type Where = Pick<Read, 'noun' | 'begins' | 'at' | 'isBehind'>;
  const read = (pattern: RegExp, counted: (found: RegExpExecArray, where: Where) => void): void => {
    for (let found = take(sentence, pattern); found; found = take(sentence, pattern)) {
      const { noun, begins, text } = withNoun(sentence, found);
      // "One is allergic".
      if (!noun && found[0] === '1') continue;
      things.push(text);
      counted(found, { noun, begins, at: found.index, isBehind: noun !== '' && text.startsWith(noun) });
    }
  };
  read(ALONG, ([, what]) => along.push(what!));
  read(MEASURED, ({ groups }, where) => {
    const { before = '', unit, one = unit!, behind, more } = groups!;
    const [measure, of] = MEASURES[one] ?? [one, 1];
    const count = before.startsWith('half') ? 0.5 : Number(behind ?? before) || 1;
    counts.push({ ...where, measure, pieces: of * (count + (more ? 0.5 : 0)) });
  });
  read(COUNTED, ({ 1: count }, where) => counts.push({ ...where, pieces: Number(count) }));
  return {
    counts: inAll(counts.filter(({ pieces }) => pieces && pieces <= MOST).sort((a, b) => a.at - b.at)).map(
      ({ at: _, isBehind: __, ...count }) => count,
    ),
    things,
    along,
  };
}

/** What is weighed or poured is not cooked, and a plate of it is. */
export const isRaw = ({ counts }: Amount): boolean | undefined => {
  const measures = counts.map(({ measure }) => measure);
  return measures.includes('plate')
    ? false
    : measures.some(one => one === 'kilo' || one === 'litre') || undefined;
};

/** What the names of things count, and the part of the name that says it: a search asks for them again and again. */
const COUNTS = new Map<string, (Count & { part: string }) | undefined>();

function countedIn(name: string): (Count & { part: string }) | undefined {
  // Two mahamri come along with the tea.
  const sentence = sentenceOf(name.replaceAll(' and ', ' with '));
  agesIn(sentence);
  const [one] = amountIn(sentence).counts;
  const part = name.split(',').find(part => plain(part).includes(one?.noun ?? '')) ?? name;
  return one && { ...one, part };
}

/**
 * So many are sold as one, where the name says it: "Samosas by the dozen". What is not `wanted` may be counted there, too:
 * "Sunscreen, factor 50".
 */
export function soldAsOne(
  name: string,
  measure?: string,
  wanted = (_part: string): boolean => true,
): number | undefined {
  if (!COUNTS.has(name)) COUNTS.set(name, countedIn(name));
  const one = COUNTS.get(name);
  if (!one) return undefined;
  const isAlike = one.measure === measure || [one.measure, measure].includes('dozen');
  const isIt = one.measure || !one.noun || isVessel(one.noun) || wanted(one.part);
  return isAlike && isIt ? one.pieces : undefined;
}

/** Numbers of what the town doesn't know: "10 clients" may be people or things, and four families are many people. */
export const strange = ({ counts }: Amount): string[] =>
  counts.flatMap(({ noun, pieces, measure }) =>
    measure || isVessel(noun) || isPart(noun) || (isKnownThing(noun) && ENGLISH.get(noun) !== 'family')
      ? []
      : `${pieces} ${noun}`.trim(),
  );
