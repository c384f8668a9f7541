import { v346Hm } from '../../shell/calendar/dates';
import type { CartLine } from '../cart';

/** Which one is in the cart, in the plan or paid: carts, plans and friends tell things apart by these keys. */

/** A thing on its day, at its hour where it has one; what is bought without a day has none. */
export const thingKey = (srvId?: number, day?: string | null, time?: string | null): string =>
  withHour(`${srvId}@${day ?? ''}`, time);

export const withHour = (thing: string, time?: string | null): string => (time ? `${thing} ${time}` : thing);

export const lineThing = ({ sid, date, time }: Pick<CartLine, 'sid' | 'date' | 'time'>): string =>
  thingKey(sid, date, time);

/** The keys of the same thing and day, whatever their hours. */
export const sameDay = (keys: readonly string[], key: string): string[] =>
  keys.filter(one => one.split(' ')[0] === key.split(' ')[0]);

function nearest(keys: readonly string[], key: string): string | undefined {
  const minutes = (one: string): number => v346Hm(one.split(' ')[1] ?? '');
  const away = (one: string): number => Math.abs(minutes(one) - minutes(key));
  return keys.toSorted((a, b) => away(a) - away(b))[0];
}

/**
 * Whether two keys mean the same one. Two boats may be wanted on a day: then each key means the one of `wanted` whose hour
 * is nearest, for hours are changed and flights are late. What has no hour may be any of them.
 */
export function isSameThing(one: string, other: string, wanted: () => readonly string[]): boolean {
  if (!sameDay([one], other).length) return false;
  if (!one.includes(' ') || !other.includes(' ')) return true;
  const timed = sameDay(wanted(), one).filter(key => key.includes(' '));
  return nearest(timed, one) === nearest(timed, other);
}

/** What is wanted once it is said anew: as many of a thing and its day as before are the same ones at other hours. */
export const wantedNow = (before: readonly string[], now: readonly string[]): string[] => [
  ...new Set([...before.filter(key => sameDay(now, key).length < sameDay(before, key).length), ...now]),
];
