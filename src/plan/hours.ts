import {
  isAllDay,
  readStarts,
  readTaken,
  startsOn,
  startTimes,
  whyTaken,
} from '../places/catalogue/start-times';
import { isRide } from '../places/categories/sections';
import { type Guests, placesNeeded } from '../places/prices/price';
import { takesAll } from '../places/proposed';
import { hasCook, stayOn } from '../places/the-stay';
import type { CatalogueItem } from '../places/types';
import { townClock, townDay, v346Fmt, v346Hm } from '../shell/calendar/dates';
import { DAY, endsAt } from './outings';
import { costByRoom, sleepsAll } from './rooms';
import type { PartOfDay } from './types';

/** What suits which hour of a day, and when it begins there. All planners ask here. */

export const PARTS: PartOfDay[] = ['morning', 'afternoon', 'evening'];

interface Part {
  /** What has start times belongs to it when it begins between these; near its usual hour, if there is a choice. */
  from: string;
  to: string;
  usual: string;
  /** From then on it is too late today to begin something. */
  late: string;
  /** What else belongs there, by its words. */
  words: RegExp;
}

const PART: Record<PartOfDay, Part> = {
  morning: {
    from: '04:00',
    to: '12:00',
    usual: '09:00',
    late: '11:00',
    words: /fish|snorkel|walk|yoga|museum|fort|ruin|takwa|tour|dune|sunrise|donkey/i,
  },
  afternoon: {
    from: '11:30',
    to: '16:30',
    usual: '14:00',
    late: '16:00',
    words: /lunch|cook|craft|henna|massage|spa|museum|carv|shop|beach/i,
  },
  evening: {
    from: '15:30',
    to: '24:00',
    usual: '17:00',
    late: '20:00',
    words: /sunset|dinner|music|night/i,
  },
};

/** What names an hour suits no other. */
const NAMED: [said: RegExp, from: string, to: string][] = [
  [/sunrise|dawn|breakfast/i, '04:00', '09:30'],
  [/morning/i, '04:00', '12:00'],
  [/lunch/i, '11:30', '15:00'],
  [/sunset/i, '15:30', '19:00'],
  [/dinner|evening|moon/i, '16:30', '24:00'],
  [/dark|night/i, '16:30', '24:00'],
];

export const suitsAt = (name: string, time: string): boolean => {
  const said = NAMED.filter(([words]) => words.test(name));
  return !said.length || said.some(([, from, to]) => from <= time && time < to);
};

const LATE = /sunset|night|after dark/i;

/** The parts of a day that a thing suits. Its hours say it best, then its name: a sunset sail is none for the morning. */
export function partsOf(item: CatalogueItem): PartOfDay[] {
  const times = startTimes(item);
  if (times.length)
    return PARTS.filter(part => times.some(time => PART[part].from <= time && time < PART[part].to));
  if (LATE.test(item.name) || item.k6 === 'services.cook') return ['evening'];
  if (isAllDay(item)) return ['morning'];
  const open = PARTS.filter(part => suitsAt(item.name, PART[part].usual));
  const named = open.filter(part => PART[part].words.test(item.name));
  if (named.length) return named;
  return open.length < PARTS.length ? open : PARTS.filter(part => PART[part].words.test(item.desc));
}

/** When something usually begins there. */
export const usualHour = (part: PartOfDay): string => PART[part].usual;

/** The part of a day in which something begins then. */
export const partAt = (time: string): PartOfDay => PARTS.find(part => time < PART[part].to) ?? 'evening';

/** The part of its day that a thing takes, by its hour or else where it suits; houses and things from shops take none. */
export function partTaken(item?: CatalogueItem, hour?: string): PartOfDay | undefined {
  if (item && ['stay', 'shop'].includes(item.cat)) return undefined;
  if (hour) return partAt(hour);
  return item && (item.cat === 'food' ? 'evening' : partsOf(item)[0]);
}

/** How well a thing suits a part of the day. What belongs to another is odd there, what never begins then impossible. */
export function hourFits(item: CatalogueItem, part: PartOfDay): number {
  const parts = partsOf(item);
  if (!parts.includes(part) && (startTimes(item).length || isAllDay(item))) return Number.NEGATIVE_INFINITY;
  const fits = parts.includes(part) ? 4 : parts.length ? -4 : 0;
  return fits + (part === 'evening' && item.cat === 'food' ? 3 : 0);
}

/** Whether it is too late to begin something there. */
export const isPast = (date: string, part: PartOfDay): boolean =>
  date < townDay() || (date === townDay() && townClock() >= PART[part].late);

/** Whether a thing can still be had on a day. */
export function isAhead(item: CatalogueItem, date: string): boolean {
  if (whyTaken(item, date)) return false;
  if (startTimes(item).length) return startsOn(item, date).length > 0;
  const parts = partsOf(item);
  return (parts.length ? parts : PARTS).some(part => !isPast(date, part));
}

const SOON = 120;

/** Whether something that names its hour can begin in the next two. */
export function isSoon(time: string): boolean {
  const wait = v346Hm(time) - v346Hm(townClock());
  return wait >= 0 && wait <= SOON;
}

/** The same for a thing: without start times it suits the hour, and nobody begins anything at night. */
export function beginsSoon(item: CatalogueItem): boolean {
  const times = startTimes(item);
  if (times.length) return times.some(isSoon);
  return townClock() >= PART.morning.from && suitsAt(item.name, townClock());
}

const away = (time: string, about: string): number => Math.abs(v346Hm(time) - v346Hm(about));

/** The hours of a thing on a day: first those at which it can be had, then the nearest. */
function startsAbout(item: CatalogueItem, date: string, about: string): string[] {
  const isTaken = (time: string): number => Number(whyTaken(item, date, time) !== '');
  return startsOn(item, date).sort((a, b) => isTaken(a) - isTaken(b) || away(a, about) - away(b, about));
}

/** When a thing begins that is planned about an hour; none for what can be had at any. */
export const beginsAt = (item: CatalogueItem, date: string, about: string): string | undefined =>
  startsAbout(item, date, about)[0];

/** Nobody dines when the sails leave. */
const DINNER = '19:00';

/** The same, planned for a part of the day. */
export function beginsIn(item: CatalogueItem, date: string, part: PartOfDay): string | undefined {
  const { from, to, usual } = PART[part];
  const times = startsAbout(item, date, item.cat === 'food' && part === 'evening' ? DINNER : usual);
  return times.find(time => from <= time && time < to) ?? times[0];
}

/** So far from its hour something may begin and still stand there, minutes. */
const NEAR = 90;

/** The hours at which a thing can be had, the nearest first. What has none of its own may wait a little. */
export function hoursFor(item: CatalogueItem, date: string, about: string): string[] {
  const times = startTimes(item).length
    ? startsAbout(item, date, about)
    : [0, 30, 60].map(later => v346Fmt(v346Hm(about) + later));
  return times.filter(time => !whyTaken(item, date, time));
}

/** The same, where it still stands in its part of the day. */
export const hoursNear = (item: CatalogueItem, date: string, about: string): string[] =>
  hoursFor(item, date, about).filter(time => away(time, about) <= NEAR);

/** Whether a thing can be had in a part of a day. */
export const isHad = (item: CatalogueItem, date: string, part: PartOfDay): boolean =>
  !whyTaken(item, date, beginsIn(item, date, part));

/** Reads when planned things begin and whether so many can have them then; tells whether any of that is new. */
export async function readHours(lines: readonly { item: CatalogueItem; party: Guests }[]): Promise<boolean> {
  const news = await Promise.all([
    readStarts(lines.map(({ item }) => item)),
    readTaken(
      lines.map(({ item, party }) => ({ item, qty: placesNeeded(item, party), day: party.date ?? '' })),
    ),
  ]);
  return news.includes(true);
}

// ---- what is proposed ----

/** Shillings for each of them: who wants to spend more on one thing chooses it. */
const DEAR_EACH = 10_000;

/** What brings people and their bags from the boat to the door is of use once. */
const ARRIVING = /porter|airport|luggage|from the jetty/i;

/** Whether planners propose a thing to people who have not asked for it. By hand everything can be chosen. */
export function isProposed(item: CatalogueItem, people: number, luxury = false): boolean {
  const [begins = PART.morning.usual] = startTimes(item);
  const isDay = !ARRIVING.test(item.name) && !isRide(item) && endsAt(item, begins) <= DAY;
  const takes = item.cat === 'stay' ? sleepsAll : takesAll;
  return isDay && takes(item, { people }) && (luxury || costByRoom(item, { people }) <= DEAR_EACH * people);
}

/** Whether it is a cook for people who have one: in the house of the plan, else in the one where they sleep that day. */
export const isSecondCook = ({ k6 }: CatalogueItem, date: string, house?: CatalogueItem): boolean =>
  k6 === 'services.cook' && (house ? hasCook(house) : stayOn(date)?.cook === true);
