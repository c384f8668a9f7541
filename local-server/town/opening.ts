import type { Provider } from '../../src/places/types';
import { momentOf, townTime } from './time';

const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];
const DAY = 86_400_000;

/** "sat-thu 08:00-20:00" read: the first and the last day, and from when until when. */
const HOURS = /^(?:(\w{3})-(\w{3}) )?(\d\d:\d\d)-(\d\d:\d\d)$/;

const between = (day: number, first: number, last: number): boolean =>
  first <= last ? day >= first && day <= last : day >= first || day <= last;

/** Whether a business is open at a moment, and when that changes. One without hours says nothing. */
export function openingAt(
  hours: string | undefined,
  at: number,
): Pick<Provider, 'open_now' | 'opens' | 'closes' | 'closed_today'> {
  if (hours === '24 hours') return { open_now: true };
  const [, first = 'sun', last = 'sat', opens = '', closes = ''] = HOURS.exec(hours ?? '') ?? [];
  if (!opens) return {};
  const openOn = (moment: number): boolean => {
    const date = townTime(moment).slice(0, 10);
    const weekday = new Date(`${date}T12:00:00Z`).getUTCDay();
    return between(weekday, DAYS.indexOf(first), DAYS.indexOf(last));
  };
  const within = (moment: number): boolean => {
    const date = townTime(moment).slice(0, 10);
    const [from, until] = [momentOf(`${date} ${opens}`), momentOf(`${date} ${closes}`)];
    return openOn(moment) && at >= from && at < (until > from ? until : until + DAY);
  };
  // Who closes after midnight is still open from the evening before.
  if (within(at) || within(at - DAY)) return { open_now: true, closes };
  return openOn(at) ? { open_now: false, opens } : { open_now: false, closed_today: true };
}
