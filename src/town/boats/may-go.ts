import { from as daysFrom, nice, townClock, townDay, townMoment } from '../../shell/calendar/dates';
import { k29T } from '../../shell/text/words';
import { funSunTimes } from '../conditions/sun';
import { WINDY } from '../conditions/windy';
import { BOAT_CLS, type BoatClass, minutesAfloat } from './fares';
import type { Jetty } from './jetty-list';
import { isOpenSea, reaches, TOWN } from './which-boat';

/** Whether a boat may go somewhere, then. Every screen and the town itself ask here, each with what it knows of the sea. */

/** What is known of the sea. What isn't known is undefined: it refuses nothing, and is said as not known. */
export interface Sea {
  /** The strongest wind of a day, km/h. */
  wind: (day: string) => number | undefined;
  /** The moments of high water on a day. */
  highs: (day: string) => readonly number[] | undefined;
  /** Until when the town's team has all boats stay in. */
  storm?: () => number | undefined;
}

export interface Passage {
  from: Jetty;
  to: Jetty;
  boat: BoatClass;
  /** When it leaves; absent while nobody knows what time it is. */
  at?: number;
  people?: number;
  /** Whoever goes out for pleasure stays in as soon as a sail. */
  pleasure?: boolean;
  /** For how many this very boat has a seat and a life-jacket; else as many as its class takes. */
  takes?: number;
}

export type WhyNotGo = 'far' | 'seats' | 'storm' | 'wind' | 'dark' | 'tide';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

// ---- wind ----

/** In sheltered water an engine stands more, km/h. */
const STORM = 50;

const mostWind = (way: Passage): number =>
  way.boat === 'sail' || way.pleasure || isOpenSea(way) ? WINDY : STORM;

// ---- creeks ----

/** Creeks that dry, by their jetty: a boat gets in and out so long before and after high water, ms. */
const CREEKS: Record<string, number> = { takwa: 1.5 * HOUR };

const isCreek = ({ from, to }: Pick<Passage, 'from' | 'to'>): boolean =>
  [from, to].some(({ id }) => CREEKS[id] !== undefined);

/** The hours of a day's light in which there is water in a creek; none where the tide isn't known. */
export function creekHours(
  jetty: string,
  day: string,
  { highs }: Sea,
): [from: number, until: number][] | undefined {
  const around = CREEKS[jetty]!;
  const { sunrise, sunset } = funSunTimes(day);
  const [light, dark] = [sunrise, sunset].map(hour => townMoment(day) + hour * HOUR) as [number, number];
  return highs(day)
    ?.map((high): [number, number] => [Math.max(light, high - around), Math.min(dark, high + around)])
    .filter(([from, until]) => from < until);
}

/** Whoever lands in a creek has at least so long ashore, ms. */
const ASHORE = HOUR / 2;

const lands = (way: Passage, at: number): number => at + minutesAfloat(way.boat, way.from, way.to) * MINUTE;

/** Whether there is water where a boat leaves or lands. */
function hasWater(way: Passage, at: number, sea: Sea): boolean {
  const inCreek = (jetty: Jetty, moment: number, stays: number): boolean =>
    !CREEKS[jetty.id] ||
    (creekHours(jetty.id, townDay(0, moment), sea)?.some(
      ([from, until]) => from <= moment && moment + stays <= until,
    ) ??
      true);
  return inCreek(way.from, at, 0) && inCreek(way.to, lands(way, at), ASHORE);
}

/** Until when whoever goes there has to be back in the boat; none where it doesn't dry, or nobody knows the tide. */
function backBy(way: Passage, sea: Sea): number | undefined {
  if (!CREEKS[way.to.id] || way.at === undefined) return undefined;
  const landed = lands(way, way.at);
  return creekHours(way.to.id, townDay(0, landed), sea)?.find(
    ([from, until]) => from <= landed && landed < until,
  )?.[1];
}

// ---- the answer ----

function isDark(way: Passage, at: number): boolean {
  const { sunrise, sunset } = funSunTimes(townDay(0, at));
  const midnight = townMoment(townDay(0, at));
  return at < midnight + sunrise * HOUR || lands(way, at) > midnight + sunset * HOUR;
}

/** Why a boat may not go; none when it may. */
export function whyNotGo(way: Passage, sea: Sea): WhyNotGo | undefined {
  const { boat, from, to, at, people = 1, takes = BOAT_CLS[boat].cap } = way;
  if (!reaches(boat, from, to)) return 'far';
  if (people > takes) return 'seats';
  if (at === undefined) return undefined;
  if (at < (sea.storm?.() ?? 0)) return 'storm';
  if ((sea.wind(townDay(0, at)) ?? 0) >= mostWind(way)) return 'wind';
  if ((isOpenSea(way) || isCreek(way)) && isDark(way, at)) return 'dark';
  return hasWater(way, at, sea) ? undefined : 'tide';
}

const STEP = 10 * MINUTE;
/** So far ahead it is looked when a boat can go. */
const AHEAD_DAYS = 7;
const AHEAD = AHEAD_DAYS * 24 * HOUR;

/** From when until when on one day a boat can go that may not go now; none where that isn't known. */
function goesAgain(way: Passage, sea: Sea): [from: number, until: number] | undefined {
  const { at } = way;
  const why = whyNotGo(way, sea);
  if (at === undefined || why === 'far' || why === 'seats') return undefined;
  const first = Math.ceil(at / STEP) * STEP;
  const goes = (moment: number): boolean => !whyNotGo({ ...way, at: moment }, sea);
  for (let from = first; from < first + AHEAD; from += STEP) {
    if (!goes(from)) continue;
    const day = townDay(0, from);
    if ((why === 'wind' && sea.wind(day) === undefined) || (isCreek(way) && !sea.highs(day)))
      return undefined;
    let until = from;
    while (townDay(0, until + STEP) === day && goes(until + STEP)) until += STEP;
    return [from, until];
  }
  return undefined;
}

// ---- the sentence ----

function whyText(why: WhyNotGo, way: Passage, sea: Sea): string {
  if (why === 'far')
    return k29T(
      'Slow boats (9–25 hp) do not cross the open sea: they are for the town, the channel and nearby tours.',
    );
  if (why === 'seats')
    return k29T('This boat has seats and life-jackets for {1} people.', way.takes ?? BOAT_CLS[way.boat].cap);
  if (why === 'storm') return k29T('There is a storm: all boats stay in.');
  if (why === 'dark')
    return isOpenSea(way)
      ? k29T('No boat crosses the open sea in the dark.')
      : k29T('No boat goes up the creek in the dark.');
  if (why === 'tide') return k29T('The creek has water only around high tide.');
  const wind = Math.round(sea.wind(townDay(0, way.at))!);
  if (isOpenSea(way)) return k29T('Wind up to {1} km/h: no boat crosses the open sea.', wind);
  if (way.boat === 'sail') return k29T('Wind up to {1} km/h: no dhow sails.', wind);
  return way.pleasure
    ? k29T('Wind up to {1} km/h: no boat trip goes out.', wind)
    : k29T('Wind up to {1} km/h: boats stay in.', wind);
}

function againText([from, until]: [number, number]): string {
  const day = townDay(0, from);
  const hours = `${townClock(from)}–${townClock(until)}`;
  const isWhole = until - from > 23 * HOUR;
  if (isWhole) return k29T('It can go on {1}.', nice(day));
  return day === townDay()
    ? k29T('It can go today, {1}.', hours)
    : k29T('It can go on {1}, {2}.', nice(day), hours);
}

/** Why a boat may not go and when it can, for people; empty when it may. */
export function refusal(way: Passage, sea: Sea): string {
  const why = whyNotGo(way, sea);
  const again = why && goesAgain(way, sea);
  return [why && whyText(why, way, sea), again && againText(again)].filter(Boolean).join(' ');
}

const byWeather = (why?: WhyNotGo): boolean => why === 'wind' || why === 'storm';

/** The next day on which the weather lets a trip leave at its own hour; none where nobody knows. */
function goesNextOn(trip: Passage, sea: Sea, isFree: (day: string) => boolean): string | undefined {
  const clock = townClock(trip.at);
  const goes = (day: string): boolean => !byWeather(whyNotGo({ ...trip, at: townMoment(day, clock) }, sea));
  const next = daysFrom(townDay(1, trip.at), AHEAD_DAYS).find(day => isFree(day) && goes(day));
  return next && sea.wind(next) !== undefined ? next : undefined;
}

/**
 * The same for a trip that has its hour, and whose captain knows the tides: only the weather keeps it in. It names no other day
 * than one that `isFree`.
 */
export function keptIn(trip: Passage, sea: Sea, isFree = (_day: string): boolean => false): string {
  const why = whyNotGo(trip, sea);
  if (!why || !byWeather(why)) return '';
  const day = goesNextOn(trip, sea, isFree);
  return [whyText(why, trip, sea), day && k29T('It can go on {1}.', nice(day))].filter(Boolean).join(' ');
}

/** A trip by sail on a day, from the town and back. */
export const outing = (day: string, clock?: string | null): Passage => ({
  from: TOWN!,
  to: TOWN!,
  boat: 'sail',
  at: townMoment(day, clock || '12:00'),
});

/** What somebody has to know who goes: a wind that may keep boats in, a creek that dries, and what nobody knows. */
export function caution(way: Passage, sea: Sea): string {
  if (way.at === undefined) return '';
  const wind = sea.wind(townDay(0, way.at));
  const back = backBy(way, sea);
  return [
    wind === undefined && k29T('How windy it will be is not known now: ask your captain.'),
    wind !== undefined &&
      wind >= WINDY &&
      k29T('Wind up to {1} km/h: some boats may stay in.', Math.round(wind)),
    back !== undefined && k29T('Be back in the boat by {1}: the creek dries.', townClock(back)),
    isCreek(way) &&
      !sea.highs(townDay(0, way.at)) &&
      k29T('The tide is not known now: ask your captain when the creek has water.'),
  ]
    .filter(Boolean)
    .join(' ');
}
