import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { k29T, serverText } from '../../shell/text/words';
import { V5 } from './state';

/** What most businesses have chosen. */
const USUAL = 'free48';

const ruleKey = (slug = ''): string => V5.cancel?.shops[slug] ?? USUAL;

/** How many days before the booked one money still comes back. */
const DAYS: Record<string, number> = { free48: 2, free24: 1, half7: 7 };

const tooLate = (slug?: string, day = ''): boolean => day !== '' && day < townDay(DAYS[ruleKey(slug)] ?? 0);

/** What guests get back when they cancel at a business, for a booked day when one is given; empty while nobody knows. */
export function ruleOf(slug?: string, day?: string): string {
  const rule = serverText(V5.cancel?.texts[ruleKey(slug)]);
  return rule && tooLate(slug, day) ? k29T('No money back if you cancel: the day is too near') : rule;
}

/** Whether a booking can be cancelled without paying, at least until some days before. */
export const cancelsFree = (slug?: string, day?: string): boolean =>
  ruleOf(slug) !== '' && !tooLate(slug, day) && ruleKey(slug).startsWith('free');

/** The same as a line: "↩ Free cancellation until 2 days before". */
export const ruleLine = (slug?: string, day?: string): Html | false => {
  const rule = ruleOf(slug, day);
  return rule !== '' && html`↩ ${rule}`;
};
