import { type Currency, S } from '../../shell/state';
import { type Sentence, take } from './in-english';

/** How dear something may be. */

const CURRENCY = 'kes|usd|eur|gbp';
const TIMES: Record<string, number> = { hundred: 100, thousand: 1000, lakh: 100_000, million: 1_000_000 };
const LARGE = Object.keys(TIMES).join('|');
const AMOUNT = `(?:(?<first>${LARGE}) (?<after>\\d+)|(?<digits>\\d{1,3}(?: \\d{3})+(?! ?\\d)|\\d+|half a|a)(?: (?<times>${LARGE}))?)\\b`;
const EACH = '(?: per)?(?: (?:per|a|the|for|to) (?:people|night|day|hour|week|month|head|room|boat))?';
/** What is counted is no money. */
const COUNTED =
  '(?! (?:people|adult|child|friend|night|day|week|month|year|hour|minute|oclock|metres?|km|kg)\\b)';

/** "Between 3000 and 5000": the second one counts. */
const BETWEEN = new RegExp(
  `\\b(?:(?:between|zwischen|entre|from|in) )?(?:(?:${CURRENCY}) )?\\d{3,}(?: (?:${CURRENCY}))? (?:to|and) (?=(?:(?:${CURRENCY}) )?\\d{3,}\\b)`,
);
const SUM = new RegExp(
  `\\b(?<limit>(?:(?:under|over|budget|for|to|of|from) )*)(?:(?:about|around|circa|etwa|environ|kama) )?(?:(?<before>${CURRENCY}) )?${AMOUNT}(?: (?<behind>${CURRENCY}))?${COUNTED}(?<most> (?:under|or less)(?! (?:\\d|${CURRENCY}|${LARGE})))?${EACH}`,
  'g',
);

const shillings = (amount: number, currency: Currency): number => Math.round(amount / S.curRates[currency]);

/** The highest price in whole shillings; 0 for any. */
export function sumIn(sentence: Sentence): number {
  if (!/\d|million|thousand/.test(sentence.english)) return 0;
  const between = take(sentence, BETWEEN) !== null;
  for (const found of sentence.english.matchAll(SUM)) {
    const { limit = '', before, behind, first, after, digits = '', times, most } = found.groups!;
    const said =
      digits === 'half a' ? 0.5 : digits === 'a' ? 1 : Number((after ?? digits).replaceAll(' ', ''));
    const amount = said * (TIMES[times ?? first ?? ''] ?? 1);
    const currency = before ?? behind;
    const isLimit = limit.includes('under') || most || between;
    if (!currency && !isLimit && !(limit && amount >= LEAST)) continue;
    if (digits === 'a' && !times) continue;
    take(sentence, new RegExp(found[0]));
    if (limit.includes('over')) continue;
    return shillings(amount, (currency?.toUpperCase() as Currency) ?? S.cur);
  }
  return 0;
}

/** "For 4" are people, "for 4000" is a price. */
const LEAST = 100;
