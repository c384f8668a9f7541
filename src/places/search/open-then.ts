import { add, townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { closedOn, hoursOn, openingAt } from '../catalogue/opening';
import type { Provider } from '../types';
import { thingMeant } from './sentence/things';
import type { SearchQuery } from './types';

/** Who is open, and what is on, when something is wanted. */

/** The usual hours of meals. */
const MEALS: Record<string, string | undefined> = { breakfast: '08:00', lunch: '13:00', dinner: '19:30' };
export const NOW = /\b(?:now|sasa|ora|adesso|jetzt|gerade|maintenant)\b/;

/** The moment that is meant, ms; none when any will do. */
export function momentOf({ text, words, day, time, tonight }: SearchQuery): number | undefined {
  if (NOW.test(text)) return now();
  const meal = words.flatMap(word => MEALS[thingMeant(word)?.name ?? ''] ?? [])[0];
  const at = time ?? (tonight ? MEALS.dinner : meal);
  const then = at && day !== '' && townMoment(day ?? townDay(), at);
  // Who asks for lunch in the evening means another day.
  return then ? (then < now() && !tonight ? undefined : Math.max(then, now())) : undefined;
}

/** Whether it can be had then; a business without hours may be open. */
export function opensAt({ hours, closed, closed_today }: Provider, at?: number, day?: string): boolean {
  if (closed_today && (day ?? (at && townDay(0, at))) === townDay()) return false;
  if (at) return openingAt(hours, at, closed).open_now !== false;
  return !day || (hoursOn(hours, day) !== 'rests' && !closedOn(closed, day));
}

/** An event has days of its own; the weekend has two. */
export const isOn = (
  days: readonly [first: string, last: string] | undefined,
  { day, until, weekend }: SearchQuery,
): boolean => !day || !days || (days[0] <= (until ?? (weekend ? add(day, 1) : day)) && days[1] >= day);
