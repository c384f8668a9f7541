import { townClock, townDay } from '../../shell/calendar/dates';
import { isRide } from '../categories/sections';
import type { CatalogueItem } from '../types';
import { knownRecord, readRecords } from './item-record';

/** When things begin: a sail at its hours, a ride when somebody calls it. */

type Timed = Pick<CatalogueItem, 'srvId'>;

/** All its start times, as far as its record has been read. */
export const startTimes = (item: Timed): readonly string[] => knownRecord(item).times ?? [];

/** Those that are still to come on a day. */
export const startsOn = (item: Timed, day: string): string[] =>
  startTimes(item).filter(time => day !== townDay() || time > townClock());

/** Reads when things begin; tells whether that is new to the phone. */
export async function readStarts(items: readonly Timed[]): Promise<boolean> {
  const known = (): string => items.map(item => startTimes(item).join()).join(';');
  const before = known();
  await readRecords(items);
  return known() !== before;
}

/** Whether it is booked for an hour; meals have a time of their own. */
export const hasHour = (item: CatalogueItem): boolean =>
  !['shop', 'stay', 'food'].includes(item.cat) && (startTimes(item).length > 0 || isRide(item));

/** Nobody pays for a boat without knowing when it leaves. */
export function lacksTime(
  { date, time = '' }: { date: string; time?: string },
  item: CatalogueItem,
): boolean {
  if (!hasHour(item)) return false;
  return startTimes(item).length ? !startsOn(item, date).includes(time) : !time;
}
