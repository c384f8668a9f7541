import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { isRide } from '../categories/sections';
import { groupBy } from '../feed/group-by';
import { takesThem } from '../in-person';
import { isBed } from '../prices/price';
import type { CatalogueItem } from '../types';
import { atTable, comesAtHour } from './buying';
import { knownRecord, readRecords } from './item-record';
import { tableTimes } from './opening';
import { providerOf } from './providers';

/** When things begin: a sail at its hours, a ride when somebody calls it; and when they cannot be had. */

type Timed = Pick<CatalogueItem, 'srvId'> & Partial<CatalogueItem>;

/** All its start times, as far as its record has been read. */
export const startTimes = (item: Timed): readonly string[] => knownRecord(item).times ?? [];

/** Those that are still to come on a day; of a table, while its restaurant serves. */
export const startsOn = (item: Timed, day: string): string[] =>
  atTable(item)
    ? tableTimes(providerOf(item.shop?.slug ?? '') ?? {}, day || townDay(1))
    : startTimes(item).filter(time => day !== townDay() || time > townClock());

/** Whether nobody is served at its table that day: then none of its hours is over. */
export const isShut = (item: Timed, day: string): boolean =>
  atTable(item) && !tableTimes(providerOf(item.shop?.slug ?? '') ?? {}, day, 0).length;

/** Reads when things begin; tells whether that is new to the phone. */
export async function readStarts(items: readonly Timed[]): Promise<boolean> {
  const known = (): string => items.map(item => startTimes(item).join()).join(';');
  const before = known();
  await readRecords(items);
  return known() !== before;
}

/** Its hours are a list to choose from; a boat may be called at any. */
export const hasTimes = (item: CatalogueItem): boolean => atTable(item) || startTimes(item).length > 0;

/** Whether it is booked for an hour; what a kitchen has brought has a time of its own. */
export const hasHour = (item: CatalogueItem): boolean =>
  atTable(item) ||
  (!['shop', 'stay', 'food'].includes(item.cat) &&
    (hasTimes(item) ||
      isRide(item) ||
      takesThem(item) === 'visit' ||
      comesAtHour(knownRecord(item), item.unit)));

/** Nobody pays for a boat without knowing when it leaves, or for somebody who does not know when to come. */
export function lacksTime(
  { date, time = '' }: { date: string; time?: string },
  item: CatalogueItem,
): boolean {
  if (!hasHour(item)) return false;
  return hasTimes(item) ? !startsOn(item, date).includes(time) : !time;
}

/** So long something takes that does not say it, minutes; a day out ends before the evening. */
export const USUAL_LENGTH = 60;
const UNTIL_EVENING = 7 * 60;

const ALL_DAY = /\b(in a|whole|full|beach) day\b|day trip/i;
export const isAllDay = ({ name }: CatalogueItem): boolean => ALL_DAY.test(name);

export const lengthOf = (item: CatalogueItem): number =>
  item.minutes ||
  Number(knownRecord(item).attrs?.duration) ||
  (isAllDay(item) ? UNTIL_EVENING : USUAL_LENGTH);

// ---- what is taken or closed ----

/**
 * Why things cannot be had, by "<listing>@<day>" and hour; the empty hour is that of what has none, or none that is free. A
 * number says for how many nights a house is let at least.
 */
export type Taken = Record<string, Record<string, string | number>>;

interface Answer {
  /** So much was asked for, as `askedFor` says it. */
  many: string;
  qty: number;
  beds: number;
  at: number;
  hours: Taken[string];
}

/** A boat that comes when somebody calls it is asked about at their hour, everything else for all hours of the day. */
const whenOf = (item: Timed, day: string, time?: string): string =>
  time && !atTable(item) && !startTimes(item).length ? `${day}T${time}` : day;

/** As the server last said, for so many. */
const taken = new Map<string, Answer>();

/** What screens show of an answer: nothing when all is free, for however many. */
const shownOf = (answer?: Answer): string =>
  Object.entries(answer?.hours ?? {})
    .map(hour => [answer?.many, ...hour])
    .join();

/** The answer for an hour, or for a day of which no hour is free: that is known also before anybody knows when it begins. */
function reason(
  item: Timed,
  day: string,
  time?: string,
  qty = Number.POSITIVE_INFINITY,
  people = Number.POSITIVE_INFINITY,
): string | number {
  // Its hour may have been asked about before anybody knew when it begins. What comes at any hour has an answer for each:
  // that for the day knows only whether all of them are gone.
  const ofDay = taken.get(`${item.srvId}@${day}`);
  const ofHour = taken.get(`${item.srvId}@${day}T${time}`);
  const isSilent = ofHour && whenOf(item, day, time) !== day && !ofDay?.hours[''];
  const answers = [isSilent ? undefined : ofDay, ofHour].flatMap(answer => answer ?? []);
  const { qty: asked = 0, beds = 0, hours = {} } = answers.sort((a, b) => b.at - a.at)[0] ?? {};
  if (qty < asked || people < beds) return '';
  return hours[time ?? ''] ?? hours[''] ?? '';
}

/**
 * Why a thing cannot be had at an hour, or at any of that day, as far as that was asked for; empty when it can. What is
 * too little for many may do for fewer: `qty` of them, or `people` in its beds, are not refused by what was said of more.
 */
export function whyTaken(...wish: Parameters<typeof reason>): string {
  const why = reason(...wish);
  return typeof why === 'number' ? `At least ${why} nights` : why;
}

/** The same, also for whoever stays longer. */
export function isGone(...wish: Parameters<typeof reason>): boolean {
  const why = reason(...wish);
  return why !== '' && typeof why !== 'number';
}

const FRESH = 60_000;

interface Wish {
  item: Timed;
  qty: number;
  day: string;
  time?: string;
  people?: number;
}

/** The same as the server reads it: "2" of a thing, or "2x4" for two nights in four beds. */
function askedFor({ item, qty, day, time, people = 1 }: Wish) {
  const beds = isBed({ cat: item.cat ?? '', unit: item.unit }) ? people : 1;
  return { item, qty, beds, many: beds > 1 ? `${qty}x${beds}` : `${qty}`, day: whenOf(item, day, time) };
}

/** Asks whether things can be had, all at once; tells whether that is otherwise than was known. */
export async function readTaken(all: readonly Wish[]): Promise<boolean> {
  const open = all.map(askedFor).filter(({ item, many, day }) => {
    const last = taken.get(`${item.srvId}@${day}`);
    return SV.on && item.srvId && day >= townDay() && !(last?.many === many && now() - last.at < FRESH);
  });
  if (!open.length) return false;
  // Each on the days of the others, too: what makes way for something else may find its place there.
  const asked = [...groupBy(open, ({ many }) => many).values()].map(group => ({
    ...group[0]!,
    ids: [...new Set(group.map(({ item }) => item.srvId))],
    days: [...new Set(group.map(({ day }) => day))],
  }));
  const wanted = asked.map(({ many, ids, days }) => `${many}*${ids}*${days}`).join(';');
  const answer = await api<Taken>('GET', `taken?wishes=${wanted}`).catch(() => undefined);
  if (!answer) return false;
  const at = now();
  let isNew = false;
  for (const { many, qty, beds, ids, days } of asked)
    for (const key of ids.flatMap(id => days.map(day => `${id}@${day}`))) {
      const fresh = { many, qty, beds, at, hours: answer[key] ?? {} };
      isNew ||= shownOf(fresh) !== shownOf(taken.get(key));
      taken.set(key, fresh);
    }
  return isNew;
}
