import { type Currency, S } from '../../../shell/state';
import { CURRENCY, ENGLISH, UNITS } from './english-words';
import { countsThings, isKnownThing, isThing, type Sentence, sentenceOf, take, takeOut } from './in-english';
import { isAside, isSmall } from './small-words';

/** How dear something may be. */

const TIMES: Record<string, number> = {
  'thousand hundred': 100_000,
  hundred: 100,
  thousand: 1000,
  lakh: 100_000,
  million: 1_000_000,
};
const LARGE = Object.keys(TIMES).join('|');
/** What is counted is no money. */
const COUNTED = `(?! (?:${UNITS}|oclock)\\b)`;
/** "2 500", "2 thousand 5 hundred", "elfu mbili mia tano", "half a million"; in "watu watatu elfu kumi" the three are people. */
const AMOUNT = `(?<said>(?:\\d+ )?(?:thousand \\d hundred(?! \\d)|hundred (?:and )?[1-9]\\d${COUNTED})|(?:${LARGE}) \\d+(?:(?: and)? (?:hundred \\d|[1-9]\\d${COUNTED})| and half)?|(?:\\d{1,3}(?: \\d{3})+(?:p\\d+)?(?! ?\\d)|\\d+(?:p\\d+)?|half a|a|(?=(?:thousand|million) (?:${CURRENCY})\\b))(?:(?: and a half)? ?(?:${LARGE})(?: and half)?(?! \\d+\\b${COUNTED}))?)\\b`;
const IS_LARGE = new RegExp(LARGE);
const BEFORE = new RegExp(`(?<count>\\d[\\d ]*)?\\b(?<times>${LARGE})|(?<alone>\\d[\\d ]*)`, 'g');
/** In Kiswahili the number stands behind. */
const BEHIND = new RegExp(`(?:(?<times>${LARGE}) )?(?<count>\\d+)`, 'g');

function amountOf(said: string): number {
  if (/\dp\d/.test(said)) return Number(said.replaceAll(' ', '').replace('p', '.'));
  const half = said.startsWith('half') ? -0.5 : said.includes('half') ? 0.5 : 0;
  const isBehind = /^(?!hundred \d\d|half)[a-z ]+ \d+\b(?! hundred$)/.test(said);
  const parts = [...said.replace(' and a half', '').matchAll(isBehind ? BEHIND : BEFORE)];
  const amounts = parts.map(({ groups }, at) => {
    const { count, alone = count, times = '' } = groups!;
    const one = Number(alone?.replaceAll(' ', '') ?? 1);
    return (at ? one : one + half) * (TIMES[times] ?? 1);
  });
  return parts.length ? amounts.reduce((all, one) => all + one) : 1 + half;
}

/** At the end of what is said together. */
const END = '(?= ?(?:\\||·|$))';
const TIME = '(?:night|day|hour|week|month|year|saa(?! \\d))';
/** "5000 a night", "200 each", "4500 moja", "250 a suitcase"; "5000 for the boat" is for all. */
const EACH = `(?:(?<each>${[
  `(?<=${CURRENCY}) (?:night|day|people|head|piece)\\b`,
  ` (?:per|each|kila|a|the|on|to|in|for each) (?:${TIME}|people|head|room|boat|piece|plate)\\b`,
  ` for ${TIME}`,
  ' (?:for )?each(?! way)',
  ` (?:(?:for|per) )?1(?: people)?${END}`,
  ' kila [a-z]+',
  ' per (?!(?:altogether|relative|a|my|mia|l[aeo]|il|un)\\b)[a-z]+',
  ` a(?= [a-z]+${END})`,
].join('|')})| (?:for|to) (?:people|room|boat))?`;
/** "Between 3000 and 5000": the second one counts. */
const BETWEEN = new RegExp(
  `\\b(?:(?:between|from|in) )?(?:(?:${CURRENCY}) )?(?:\\d{3,}(?: (?:${CURRENCY}))? (?:to|and) (?=(?:(?:${CURRENCY}) )?\\d{3,}\\b)|\\d+ (?:to|and) (?=[\\dp]+ (?:${CURRENCY})\\b))`,
);
/** What leads to a sum: "budget about 500", "I've got 500". */
const LIMIT =
  '(?<limit>(?:(?:under|over|budget|altogether|(?<!\\d (?:people )?)altogether \\||pay|for|per|to|of|from) )*)';
const ABOUT = '(?<about>(?:about|around|circa|etwa|environ|kama|only|just|nur|solo|juste) )?';
/** What says behind it that it was one: "6500 in all", "2000 would be ok", "10 les deux". */
const TOLD = `(?<told>(?:(?: (?:is|war|all|i|me|for|per|the|\\|))* altogether(?! (?:(?:and|les) )?\\d)|(?: (?:is|war|all|i|me))* (?:pay|enough|(?:les|tutt[ei] and|for the|for) 2${END}))\\b)?`;
const MOST = `(?<most> (?:under|or less)(?! (?:\\d|·|${CURRENCY}|${LARGE})))?`;
const BEHIND_IT = `(?: (?<behind>${CURRENCY})(?! (?:\\d{3}|${LARGE}))|${COUNTED})`;
const SUM = new RegExp(
  `\\b${LIMIT}${ABOUT}(?:(?<before>${CURRENCY}) )?${AMOUNT}${BEHIND_IT}${MOST}${EACH}${TOLD}(?: under${END})?`,
  'g',
);

/** "We don't want to spend more than 50", "mehr als 50 geht nicht". */
const NOT =
  /\b(?:not|dont|wont|cant|cannot|no|without|non|senza|nicht|keine?n?|ohne|pas|ne|sans|sina|hatuna|sitaki|hatutaki|bila)\b/;

const shillings = (amount: number, currency: Currency): number => Math.round(amount / S.curRates[currency]);

export interface Sum {
  /** The highest price in whole shillings; 0 for any. */
  max: number;
  /** It is for one night, or for one of those who come; or for all of them, where that was said. */
  sumFor?: 'each' | 'all';
  /** From where to where the sentence speaks of it, in English. */
  sumAt?: readonly [from: number, to: number];
}

export function sumIn(sentence: Sentence): Sum {
  if (!/\d|million|thousand|hundred/.test(sentence.english)) return { max: 0 };
  const between = take(sentence, BETWEEN);
  for (const found of sentence.english.matchAll(SUM)) {
    const { index, groups } = found;
    const { limit = '', about, before, said = '', behind, most, each, told } = groups!;
    const amount = amountOf(said);
    const currency = before ?? behind;
    const read = sentence.english.slice(0, index);
    const clause = read.replace(/.*\|/, '') + sentence.english.slice(index).replace(/\|.*/, '');
    const isOver = limit.includes('over') && !NOT.test(clause);
    const isLimit = /under|over/.test(limit) || most || (between && between.index < index);
    const isEach = each !== undefined || / each (?:[a-z]+ )?$/.test(read);
    const isAll = /altogether/.test(limit + told);
    const isTold = about || isEach || told || IS_LARGE.test(said);
    // "Massage on Friday, 3000"; "1000 samosas" and "January 2027" are no prices.
    const isAlone =
      (/[|·] $/.test(read) || (index > 0 && amount >= LEAST_ALONE)) &&
      !read.endsWith('at ') &&
      !isThing(sentence, found);
    // "50 a night" is dear or cheap in a currency that nobody has named.
    if (/^ (?:per|each|a) /.test(each ?? '') && !currency && amount < LEAST) takeOut(sentence, found);
    const counts = amount < LEAST_ALONE ? isThing : countsThings;
    const isSum = isTold || (limit && !counts(sentence, found)) || isAlone;
    if (!currency && !isLimit && !(amount >= LEAST && isSum)) continue;
    if (said === 'a' || (!currency && !isTold && /^(?:19\d|20[23])\d$/.test(said))) continue;
    takeOut(sentence, found);
    if (isOver) continue;
    return {
      max: shillings(amount, (currency?.toUpperCase() as Currency) ?? S.cur),
      sumFor: isEach ? 'each' : isAll ? 'all' : undefined,
      sumAt: [between?.index ?? index, index + found[0].length],
    };
  }
  return { max: 0 };
}

/**
 * The same with the words that only lead to it: "we don't want to pay more than 50 in all". Nowhere, where the sentence
 * would break off without it.
 */
export function clauseOf({ english, said }: Sentence, { sumAt }: Sum): Sum['sumAt'] {
  if (!sumAt) return undefined;
  const [from, to] = sumAt;
  const [start, end] = [english.lastIndexOf('|', from) + 1, `${english}|`.indexOf('|', to)];
  const isLight = ([word, at]: [string, number]): boolean =>
    english[at] !== '·' && (isSmall(word) || isAside(word) || ENGLISH.get(word) === 'pay');
  const before = said.filter(([, at]) => at >= start && at < from);
  const behind = said.filter(([, at]) => at >= to && at < end);
  const tells = ([word, at]: [string, number]): boolean => english[at] === '·' || isKnownThing(word);
  const others = [...before, ...behind].filter(one => !isLight(one));
  if (!others.length) return [start, end];
  if (!others.some(tells) || !behind.every(isLight)) return undefined;
  const last = before.findLastIndex(one => !isLight(one));
  return [before[last + 1]?.[1] ?? from, end];
}

/** A sentence as it was typed, without what its guest would pay: that is not for those who sell. */
export function withoutSum(typed: string, { sumAt }: Sum): string {
  if (!sumAt) return typed;
  const [from, to] = sumAt;
  const words = typed.trim().split(/\s+/);
  const ends = words.map((_, at) => sentenceOf(words.slice(0, at + 1).join(' ')).english.length);
  // "Par personne" is one word there.
  const isOther = (at: number): boolean =>
    at > 0 && ends[at]! <= ends[at - 1]! ? isOther(at - 1) : ends[at]! <= from || (ends[at - 1] ?? 0) >= to;
  // Its comma still parts what stands around it.
  return words
    .map((word, at) => (isOther(at) ? word : (/[,;.]$/.exec(word)?.[0] ?? '')))
    .join(' ')
    .replace(/ +(?=[ ,;.]|$)/g, '')
    .replace(/(?<=[,;.])[,;]+|^[,;. ]+|[,;: ]+$/g, '');
}

/** "For 4" are people, "for 4000" is a price. */
const LEAST = 100;
/** Also a number alone is one, wherever it stands. */
const LEAST_ALONE = 1000;
