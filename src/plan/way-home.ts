import type { MapPoint } from '../map/types';
import { xyLL } from '../map/units';
import { qzExp } from '../places/categories/sea-trips';
import { stayOn } from '../places/the-stay';
import type { CatalogueItem } from '../places/types';
import { townClock, townMoment } from '../shell/calendar/dates';
import { emblem, type Html, html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { money } from '../shell/text/money';
import { k29T, wholeText } from '../shell/text/words';
import { btNearestJetty, jettyXY } from '../town/boats/jetties';
import { knownSea } from '../town/boats/known-sea';
import { refusal } from '../town/boats/may-go';
import { xWalk } from '../town/boats/trip';
import { fareOver, isVisited } from '../town/boats/way-over';
import { apart, xXY } from '../town/streets/distance';
import { linked } from '../town/walking/linked';
import { walkMinutes, wayMinutes } from '../town/walking/on-foot';
import { shoreWords } from '../town/walking/shore-words';
import { endsAt } from './outings';
import { slotLine } from './parts';

/** How people get from one thing of a day to the next, and in the evening to their bed. */

/** Where there is a boat, nobody walks longer in the evening, minutes. */
const WALKED = 25;

interface Place {
  name: string;
  at: MapPoint;
}

/** Where somebody sleeps that night: in the house of the plan, else where they have booked or said. */
export function bedOn(date: string, house?: CatalogueItem): Place | undefined {
  const stay = house ?? stayOn(date);
  const at = stay && xXY(stay);
  return at ? { name: stay.name, at } : undefined;
}

/** A sail so near to a jetty begins and ends there, metres; another one stands where it leads to. */
const BY_JETTY = 300;

/** Where people are for a thing, if that is known; who comes to them is with them. */
function placeOf(item: CatalogueItem): MapPoint | null {
  const at = xXY(item);
  if (isVisited(item)) return at;
  const jetty = at && qzExp(item) && btNearestJetty(...xyLL(at));
  return jetty && apart(jettyXY(jetty), at) < BY_JETTY ? at : null;
}

/** 0 where people walk home, else the way in about ten minutes. */
function farFrom(bed: MapPoint, item: CatalogueItem): number {
  const at = placeOf(item);
  if (!at || (walkMinutes(at, bed) ?? Number.POSITIVE_INFINITY) <= WALKED) return 0;
  return Math.max(1, Math.round(wayMinutes(at, bed) / 10));
}

/** What an evening can end with: the things from which people get to their bed most easily. */
export function nearBed<T>(
  things: readonly T[],
  bed: MapPoint | undefined,
  itemOf: (one: T) => CatalogueItem,
): T[] {
  if (!bed) return [...things];
  const far = things.map(one => farFrom(bed, itemOf(one)));
  return things.filter((_, i) => far[i] === Math.min(...far));
}

/** The same first, and then the others. */
export function homeFirst<T>(
  things: readonly T[],
  bed: MapPoint | undefined,
  itemOf: (one: T) => CatalogueItem,
): T[] {
  const near = new Set(nearBed(things, bed, itemOf));
  return [...near, ...things.filter(one => !near.has(one))];
}

/** A line of a day as it is shown, and what it costs beside everything that is booked: a boat. */
export interface ToldLine {
  markup: Html;
  fare?: number;
}

/** The lines of a day on the screen. */
export const shown = (lines: readonly ToldLine[]): Html[] => lines.map(({ markup }) => markup);

/** What the boats cost that stand between the things of some days. */
export const faresOf = (lines: readonly ToldLine[]): number =>
  lines.reduce((sum, { fare = 0 }) => sum + fare, 0);

/** The way to the next place of a day: a boat where nobody walks; home also on foot. */
function wayLine(from: MapPoint, to: Place, at: number, people: number, isHome = false): ToldLine | false {
  const isLand = linked(from, to.at);
  const walk = isLand ? xWalk(from, to.at, at) : null;
  const [start, end] = [from, to.at].map(point => btNearestJetty(...xyLL(point)));
  const when = townClock(at);
  const home = html`Back to ${to.name}`;
  if (isLand && (start === end || (walk && !walk.wet && walk.min <= WALKED))) {
    const about = walk && html`${html`On foot · ${walk.min} min`}. ${shoreWords(walk, at)}`;
    return isHome && { markup: slotLine({ when, icon: emblem('🚶'), title: home, about }) };
  }
  if (!start || !end) return false;
  // Where no jetty is, the captain lands at the place itself.
  const landing = linked(jettyXY(end), to.at) ? '' : to.name;
  const { boat, minutes, fare } = fareOver(start, end, people, at);
  const isShort = start === end;
  const why = !isShort && refusal({ from: start, to: end, boat, at }, knownSea);
  const markup = slotLine({
    when,
    icon: emblem('⛵'),
    title: isHome ? home : html`Boat to ${landing || wholeText(end.name)}`,
    about: isShort
      ? html`A short crossing: ask your house for its boat`
      : why || k29T('Boat {1} min, {2}', minutes, money(fare)),
    open: !isShort && !why && tap('openBoat', start.id, end.id, { landing }),
  });
  return { markup, fare: isShort || why ? 0 : fare };
}

/** A thing of a day at its hour, and its line. */
export interface Stop extends ToldLine {
  item?: CatalogueItem;
  t: string;
  /** It takes people somewhere, and nobody knows where. */
  leads?: boolean;
}

/** So long before a thing begins people set out for it, whatever they do then, in whole quarters, ms. */
const inTime = (from: MapPoint, to: MapPoint): number => Math.ceil(wayMinutes(from, to) / 15) * 15 * 60_000;

/** Where people wake up on a day; on the one on which they come to a house they have slept elsewhere. */
const wakeAt = (date: string, house: CatalogueItem | undefined, comes: boolean): MapPoint | undefined =>
  (house ? comes : stayOn(date)?.from === date) ? undefined : bedOn(date, house)?.at;

/** The lines of a day with the boats between them, from bed to bed; `comes`: that day they come to the house. */
export function withWays(
  date: string,
  stops: readonly Stop[],
  people: number,
  house?: CatalogueItem,
  comes = false,
): ToldLine[] {
  let here: MapPoint | null = wakeAt(date, house, comes) ?? null;
  const lines = stops.flatMap((stop): Stop[] => {
    const { item, t, leads } = stop;
    const there = item && placeOf(item);
    const way =
      here &&
      there &&
      wayLine(here, { name: item.name, at: there }, townMoment(date, t) - inTime(here, there), people);
    here = leads ? null : (there ?? here);
    return way ? [{ t: '', ...way }, stop] : [stop];
  });
  return withWayHome(date, lines, people, house);
}

/** Behind the last thing to which people go stands the way to their bed: a cook comes after them, and a boat brings them. */
function withWayHome(
  date: string,
  stops: readonly Stop[],
  people: number,
  house?: CatalogueItem,
): ToldLine[] {
  if (stops.findLast(({ t }) => t)?.leads) return [...stops];
  const last = stops.findLast(({ item }) => item && placeOf(item));
  const { item, t = '' } = last ?? {};
  const back = item && item.cat !== 'stay' && wayBack(date, placeOf(item)!, endsAt(item, t), people, house);
  return stops.flatMap(stop => (stop === last && back ? [stop, back] : [stop]));
}

/** The way to bed from a place that is left at a minute of the day. */
export function wayBack(
  date: string,
  from: MapPoint,
  until: number,
  people: number,
  house?: CatalogueItem,
): ToldLine | false {
  const bed = bedOn(date, house);
  return bed ? wayLine(from, bed, townMoment(date) + until * 60_000, people, true) : false;
}
