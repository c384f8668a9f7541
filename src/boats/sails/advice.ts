/*
 * Gives one sentence of advice for a kind of sail on a given day, drawn from the sunset, the
 * highest water or the hours of the creek. k23Note looks up the kind in a table of functions and
 * hands each the high water and the day; a kind uses what it needs. Where tide data is missing,
 * the sentence falls back on general advice without hours.
 */
import { townClock, townDay } from '../../shell/calendar/dates';
import { dayText } from '../../shell/calendar/day-text';
import { type Html, html, nothing } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { knownSea } from '../../town/boats/known-sea';
import { creekHours } from '../../town/boats/may-go';
import { highWater } from '../../town/conditions/high-water';
import { funSunTimes } from '../../town/conditions/sun';
import type { SailKind } from './types';

/** What the tide and the light of a day say about a kind of sail. */

/** To be under sail for the sunset, so many hours before it. */
const BEFORE_SUNSET = 1.6;

const VOYAGE = (): Html =>
  html`Voyages follow the monsoon: the kaskazi (north-east wind) from December to March, the kusi (south-east) from April to October.`;

/** `high` is the highest water in the light of that day, as a decimal hour; none without tide data. */
const NOTE: Record<SailKind, (high: number | undefined, day: string) => Html> = {
  sunset(_, chosen) {
    // Works in decimal hours: a sunset at 18.5 less 1.6 gives 16.9, which is 16:54.
    const leaves = (day: string): string => hhmm(funSunTimes(day).sunset - BEFORE_SUNSET);
    // Once today's time to leave has passed, the advice turns to tomorrow, even though today is
    // the chosen day. Both clock times are compared as text.
    const day = chosen === townDay() && townClock() >= leaves(chosen) ? townDay(1) : chosen;
    // Both times are worked out from the day after that shift, so they belong to the day the
    // sentence names.
    const [sunset, leave] = [hhmm(funSunTimes(day).sunset), leaves(day)];
    if (day === townDay())
      return html`Sunset is at ${sunset} today. Leave by ${leave} to be under sail for it.`;
    if (day === townDay(1))
      return html`Sunset is at ${sunset} tomorrow. Leave by ${leave} to be under sail for it.`;
    return html`${dayText(day)}: sunset at ${sunset}. Leave by ${leave} to be under sail for it.`;
  },
  snorkel: high =>
    high === undefined
      ? html`The reef is clearest around low water.`
      : html`The reef is clearest near low water. High water is about ${hhmm(high)}, so go early or late.`,
  lunch: high =>
    high === undefined
      ? html`The sandbank shows at low water.`
      : html`The sandbank is covered around ${hhmm(high)}. Lunch there works best a few hours either side.`,
  fishing: () => html`Fish feed at first light and on the turn of the tide. Early starts catch more.`,
  day(_, day) {
    // The first stretch of hours is used, even if the day has more than one.
    const [hours] = creekHours('takwa', day, knownSea) ?? [];
    if (!hours) return html`Takwa creek needs high water.`;
    const [from, to] = hours.map(at => townClock(at)) as [string, string];
    return day === townDay()
      ? html`Takwa creek can only be reached near high water, about ${from} to ${to} today.`
      : html`${dayText(day)}: Takwa creek can only be reached near high water, about ${from} to ${to}.`;
  },
  voyage: VOYAGE,
};

export function k23Note(kind: string, day = townDay()): Html {
  try {
    // A kind without an entry gets the voyage text. High water is worked out for every kind, also
    // for those that ignore it.
    return (NOTE[kind as SailKind] ?? VOYAGE)(highWater(day), day);
  } catch {
    // The note is an extra: if a calculation throws, the sheet still opens, just without it.
    return nothing;
  }
}
