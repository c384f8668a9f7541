import type { EventRecord } from '../../server/types';
import { townClock, townDay } from '../../shell/calendar/dates';
import { two } from '../../shell/text/text';

/** When an event goes on. Its time is given in words. */

const MIDNIGHT = '24:00';

const CLOCK = /\b(\d{1,2})(?:[:.](\d{2}))?\s*([ap]m)?\b/gi;

/** The times of the day in words such as "From 16:00" or "9 am to 5 pm", as HH:MM. */
const timesIn = (words: string): string[] =>
  [...words.matchAll(CLOCK)].flatMap(([, hour, minutes, half]) => {
    if (!minutes && !half) return [];
    const hours = half ? (Number(hour) % 12) + (/p/i.test(half) ? 12 : 0) : Number(hour);
    return `${two(hours)}:${minutes ?? '00'}`;
  });

/** Most events say only when they begin: they are taken to last so many hours. */
const LASTS = 4;

const later = (time: string): string => {
  const hour = Number(time.slice(0, 2)) + LASTS;
  return hour < 24 ? `${two(hour)}${time.slice(2)}` : MIDNIGHT;
};

type Hours = [from: string, to: string];

/** From when to when an event lasts on each of its days, if its words hold a time. */
export function saidHours({ time = '' }: EventRecord): Hours | undefined {
  const [from, to] = timesIn(time);
  // What ends in the small hours goes on for the rest of its day.
  return from ? [from, to === undefined ? later(from) : to > from ? to : MIDNIGHT] : undefined;
}

/** The same; an event without a time lasts all day, and of others only people know, as "At low tide". */
function hoursOf(event: EventRecord): Hours | undefined {
  const allDay = !event.time || /all day/i.test(event.time);
  return saidHours(event) ?? (allDay ? ['00:00', MIDNIGHT] : undefined);
}

const lastDay = ({ starts, ends }: EventRecord): string => ends || starts;

/** Whether the last of its days has seen its end. */
export function isOver(event: EventRecord): boolean {
  const [, to] = hoursOf(event) ?? ['', MIDNIGHT];
  return lastDay(event) < townDay() || (lastDay(event) === townDay() && townClock() >= to);
}

/** Whether there is still something of it today. */
export const isToday = (event: EventRecord): boolean =>
  event.starts <= townDay() && !isOver(event) && townClock() < (hoursOf(event)?.[1] ?? MIDNIGHT);

/** Whether it goes on now, by the town's clocks. */
export function isOn(event: EventRecord): boolean {
  const [from, to] = hoursOf(event) ?? [MIDNIGHT, ''];
  return event.starts <= townDay() && townClock() >= from && townClock() < to;
}
