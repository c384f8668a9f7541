import { dayIn, townDay, townHours, townMoment, weekday, weekdayOf } from '../../../shell/calendar/dates';
import { now } from '../../../shell/clock';
import { S } from '../../../shell/state';
import { k29T } from '../../../shell/text/words';
import { prayersOn, prayerTimes } from '../../conditions/sun';
import { QZV } from '../state';
import type { Actor } from '../types';

/** When figures are out. All of it goes by the town's clock, so that every phone shows the same. */

/** The moment that the map shows: now, or the hour of today that was chosen on the day clock. */
export const qzNow = (): number =>
  S.clock === null ? now() : townMoment(townDay()) + Math.floor(S.clock) * 60_000;

/** 07:30 as 7.5. */
function hm(text: string): number {
  const [hours = '', minutes = '0'] = text.trim().split(':');
  return (hours ? Number(hours) : Number.NaN) + Number(minutes) / 60;
}

export const DAYN = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];

/** Whether a day of the week is among those of a text such as "sat-thu" or "fri,sun". */
function dayOk(days: string | undefined, at: number): boolean {
  if (!days) return true;
  const day = (weekdayOf(townDay(0, at)) + 1) % 7;
  return days.split(',').some(entry => {
    const [from, to] = entry.split('-').map(name => DAYN.indexOf(name.trim())) as [number, number?];
    if (to === undefined) return day === from;
    return from <= to ? day >= from && day <= to : day >= from || day <= to;
  });
}

/** From and to, in decimal hours; one that ends before it begins goes past midnight. */
type TimeWindow = [from: number, to: number];

/** People are on their way so long before a prayer and after it, hours. */
const PRAYER = { before: 0.2, after: 0.35 };

const SPECIAL: Record<string, (day: string) => TimeWindow[]> = {
  prayer: day => prayersOn(day).map(([, at]) => [at - PRAYER.before, at + PRAYER.after]),
  daylight: day => {
    const times = prayerTimes(day);
    return [[times[1]![1], times[4]![1]]];
  },
};

/** When a figure is out on the day of a moment. */
export function windowsFor({ times }: Pick<Actor, 'times'>, at: number): TimeWindow[] {
  if (!times) return [[0, 24]];
  const special = SPECIAL[times];
  if (special) return special(townDay(0, at));
  return times
    .split(',')
    .map(piece => piece.split('-').map(hm))
    .filter((ends): ends is TimeWindow => ends.length === 2 && !ends.some(Number.isNaN));
}

/** Whether it was set going by hand and has not ended yet. */
const running = ({ id }: Pick<Actor, 'id'>): boolean => (QZV.sim.get(id) ?? 0) > now();

/** Whether a figure is out. */
export function actorActive(actor: Actor, at = qzNow()): boolean {
  if (running(actor)) return true;
  if (actor.dates && !actor.dates.split(',').includes(townDay(0, at))) return false;
  if (!dayOk(actor.days, at)) return false;
  const hour = Math.floor(townHours(at) * 60) / 60;
  return windowsFor(actor, at).some(([from, to]) =>
    from <= to ? hour >= from && hour < to : hour >= from || hour < to,
  );
}

const NAMED_DAY = new RegExp(DAYN.join('|'), 'g');

/** Its hours in one line, as its sheet says them. */
export function windowText({ dates, times, days }: Pick<Actor, 'dates' | 'times' | 'days'>): string {
  if (dates)
    return k29T(
      'On {1}',
      dates
        .split(',')
        .map(day => dayIn(day, 'brief'))
        .join(', '),
    );
  if (times === 'prayer') return k29T('Around each prayer time');
  if (times === 'daylight') return k29T('Sunrise to sunset');
  if (!times) return k29T('All day');
  const hours = times.replaceAll('-', '–').replaceAll(',', ' · ');
  if (!days) return hours;
  return `${hours} · ${S.lang === 'en' ? days : days.replace(NAMED_DAY, weekday)}`;
}
