import { type Currency, S } from '../../shell/state';
import { isThing, type Sentence, take } from './in-english';

/** How dear something may be. */

const CURRENCY = 'kes|usd|eur|gbp';
const TIMES: Record<string, number> = { hundred: 100, thousand: 1000, lakh: 100_000, million: 1_000_000 };
const LARGE = Object.keys(TIMES).join('|');
/** What is counted is no money. */
const COUNTED =
  '(?! (?:people|adult|child|friend|night|day|week|month|year|hour|minute|oclock|metres?|km|kilo|litre|dozen|piece)\\b)';
/** "Watu watatu elfu kumi": three people, and ten thousand. */
const AMOUNT = `(?:(?<first>${LARGE}) (?<after>\\d+)(?: (?:and )?hundred (?<more>\\d))?|(?<digits>\\d{1,3}(?: \\d{3})+(?! ?\\d)|\\d+|half a|a|(?=(?:thousand|million) (?:${CURRENCY})\\b))(?: ?(?<times>${LARGE})(?! \\d+\\b${COUNTED}))?)\\b`;
const EACH = `(?:(?<each>(?<=${CURRENCY}) (?:night|day|people|head|piece)\\b| (?:per|each|kila|a|the|on|to|in|for each) (?:people|night|day|hour|week|month|head|room|boat|piece|plate)| for (?:night|day|hour|week|month)| (?:for )?each(?! way)| for 1 people| kila [a-z]+| per (?!relative|a\\b|mi[ao]|l[aeo]|il|un)[a-z]+)| (?:for|to) (?:people|room|boat))?`;
/** "Between 3000 and 5000": the second one counts. */
const BETWEEN = new RegExp(
  `\\b(?:(?:between|from|in) )?(?:(?:${CURRENCY}) )?(?:\\d{3,}(?: (?:${CURRENCY}))? (?:to|and) (?=(?:(?:${CURRENCY}) )?\\d{3,}\\b)|\\d+ (?:to|and) (?=\\d+ (?:${CURRENCY})\\b))`,
);
const SUM = new RegExp(
  `\\b(?<limit>(?:(?:under|over|budget|for|to|of|from) )*)(?<about>(?:about|around|circa|etwa|environ|kama) )?(?:(?<before>${CURRENCY}) )?${AMOUNT}(?: (?<behind>${CURRENCY})(?! (?:\\d{3}|${LARGE}))|${COUNTED})(?<most> (?:under|or less)(?! (?:\\d|·|${CURRENCY}|${LARGE})))?${EACH}(?: under(?= ?(?:\\||$)))?`,
  'g',
);

/** "We don't want to spend more than 50". */
const NOT = /\b(?:not|dont|wont|cant|no|non|nicht|keine?n?|pas|ne|sitaki|hatutaki)\b[^|]*$/;

const shillings = (amount: number, currency: Currency): number => Math.round(amount / S.curRates[currency]);

export interface Sum {
  /** The highest price in whole shillings; 0 for any. */
  max: number;
  /** It is for one night, or for one of those who come, and not for the whole. */
  each?: boolean;
}

export function sumIn(sentence: Sentence): Sum {
  if (!/\d|million|thousand|hundred/.test(sentence.english)) return { max: 0 };
  const between = take(sentence, BETWEEN) !== null;
  for (const found of sentence.english.matchAll(SUM)) {
    const {
      limit = '',
      about,
      before,
      behind,
      first,
      after,
      more,
      digits = '',
      times,
      most,
      each,
    } = found.groups!;
    const said =
      digits === 'half a'
        ? 0.5
        : digits === 'a' || (!digits && !after)
          ? 1
          : Number((after ?? digits).replaceAll(' ', ''));
    const amount = said * (TIMES[times ?? first ?? ''] ?? 1) + 100 * Number(more ?? 0);
    const currency = before ?? behind;
    const isOver = limit.includes('over') && !NOT.test(sentence.english.slice(0, found.index));
    const isLimit = /under|over/.test(limit) || most || between;
    const isEach = each !== undefined || / each $/.test(sentence.english.slice(0, found.index));
    // "Massage on Friday, 3000"; "1000 samosas" and "January 2027" are no prices.
    const isAlone =
      found.index > 0 &&
      !sentence.english.slice(0, found.index).endsWith('at ') &&
      !isThing(sentence, found) &&
      !/^20[23]\d$/.test(digits);
    const least = limit || about || each || times || first ? LEAST : LEAST_ALONE;
    // "50 a night" is dear or cheap in a currency that nobody has named.
    if (/^ (?:per|each|a) /.test(each ?? '') && !currency && amount < LEAST)
      take(sentence, new RegExp(found[0]));
    if (!currency && !isLimit && !(amount >= least && (least === LEAST || isAlone))) continue;
    if (digits === 'a' && !times) continue;
    take(sentence, new RegExp(found[0]));
    if (isOver) continue;
    return {
      max: shillings(amount, (currency?.toUpperCase() as Currency) ?? S.cur),
      each: isEach,
    };
  }
  return { max: 0 };
}

/** "For 4" are people, "for 4000" is a price. */
const LEAST = 100;
/** Also a number alone is one. */
const LEAST_ALONE = 1000;
