import { knownRecord } from '../../places/catalogue/item-record';
import { add, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { k29T, serverText } from '../../shell/text/words';
import { V5 } from './state';

/** A listing, or a business by itself. */
interface Sold {
  /** The rule that was read when it was booked. */
  rule?: string;
  srvId?: number;
  shop?: { slug: string };
}

/** What most businesses have chosen. */
const USUAL = 'free48';

/** What a listing says itself comes before the rule of its business. */
const ownRule = (sold: Sold): string => String(knownRecord(sold).attrs?.pol_cancel ?? '');
const ruleKey = (sold: Sold): string =>
  sold.rule || ownRule(sold) || (V5.cancel?.shops[sold.shop?.slug ?? ''] ?? USUAL);

/** How many days before the booked one money still comes back: all of it, or a part. */
const FREE: Record<string, number> = {
  free48: 2,
  free24: 1,
  'Free until the day before': 1,
  'Free until a week before': 7,
};
const DAYS: Record<string, number> = { ...FREE, half7: 7 };

/** The last day on which money still comes back; empty where the rule names none. */
export const backUntil = (sold: Sold, day = ''): string => {
  const before = DAYS[ruleKey(sold)];
  return day && before ? add(day, -before) : '';
};

const tooLate = (sold: Sold, day?: string): boolean => {
  const last = backUntil(sold, day);
  return last !== '' && last < townDay();
};

/** What guests get back when they cancel, for a booked day when one is given; empty while nobody knows. */
export function ruleOf(sold: Sold, day?: string): string {
  const rule = serverText(V5.cancel?.texts[ruleKey(sold)] ?? (sold.rule || ownRule(sold)));
  return rule && tooLate(sold, day) ? k29T('No money back if you cancel: the day is too near') : rule;
}

/** Whether a booking can be cancelled without paying, at least until some days before. */
export const cancelsFree = (sold: Sold, day?: string): boolean =>
  ruleOf(sold, day) !== '' && !tooLate(sold, day) && ruleKey(sold) in FREE;

/** The same as a line: "↩ Free cancellation until 2 days before". */
export const ruleLine = (sold: Sold, day?: string): Html | false => {
  const rule = ruleOf(sold, day);
  return rule !== '' && html`↩ ${rule}`;
};
