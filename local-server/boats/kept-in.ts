import { shoreAt } from '../../src/places/catalogue/area-points';
import { openingAt } from '../../src/places/catalogue/opening';
import { townDay } from '../../src/shell/calendar/dates';
import { BOAT_JETTIES, btKm, type Jetty } from '../../src/town/boats/jetty-list';
import { keptIn, outing, type Passage, whyNotGo } from '../../src/town/boats/may-go';
import { restsOn } from '../market/booking/rests';
import { isOneBoat } from '../market/booking/same-thing';
import { withId } from '../store/lists';
import type { Listing, Town } from '../store/town';
import { townSea } from '../town/conditions/forecast';
import { BOAT_KINDS } from './fleet/choices';
import { seaKindOf } from './trips';

/** Whether the boat of a listing goes out on a day. */

/** Kinds of trips that are sailed where nobody has named the boat. */
const SAILED = ['sunset', 'overnight', 'dhow_day'];

/** How far out a trip goes: to its own place, or to one that its name or area tells. */
function farthest({ title, area, lat, lng }: Listing, [town]: readonly Jetty[] = BOAT_JETTIES): Jetty {
  const named = BOAT_JETTIES.filter(({ name }) => `${title} ${area}`.includes(name.split(' ')[0]!));
  const own = lat && lng ? [{ id: '', name: title, lat, lng }] : [];
  return [town!, ...own, ...named].reduce((far, one) => (btKm(town!, one) > btKm(town!, far) ? one : far));
}

function tripOn(town: Town, item: Listing, day: string, clock?: string | null): Passage {
  const kind = seaKindOf(item);
  const boat = withId(town.boats, item.boat_id ?? 0)?.page?.kind;
  const isSailed = boat ? BOAT_KINDS[boat] === 'sail' : SAILED.includes(kind);
  return {
    ...outing(day, clock),
    to: farthest(item),
    boat: isSailed ? 'sail' : 'speed',
    pleasure: kind !== '' || item.cat === 'experience',
  };
}

const BOAT = /boat|dhow|\b(?:boti|mashua|jahazi|barca|bateau|boot)\b/i;

/** A day on another island, with the boat that leads there. */
function crosses(item: Listing): boolean {
  const { cat, title, description } = item;
  if (cat !== 'experience' || !BOAT.test(`${title} ${description}`)) return false;
  const { lat, lng } = farthest(item);
  return shoreAt([lat, lng]) !== 'Zandrel';
}

/** The wind stops boats and kayaks; the lanes are walked on any day. */
export const isOnWater = (item: Listing): boolean =>
  item.cat === 'transport' || isOneBoat(item) || seaKindOf(item) !== '' || crosses(item);

/**
 * Why a listing's boat stays in on a day, and on which it goes, of those that are free, or open where nobody asks for a place;
 * empty when it goes, and for what needs no boat.
 */
export const staysIn = (
  town: Town,
  item: Listing,
  day: string,
  clock?: string | null,
  isFree = (other: string): boolean => !restsOn(town, item)(other),
): string => (isOnWater(item) ? keptIn(tripOn(town, item, day, clock), townSea(town), isFree) : '');

/** Whether a listing's boat can leave now: not into the open sea in the dark, nor while its people sleep. */
export function goesNow(town: Town, item: Listing, at = Date.now()): boolean {
  const { hours, closed } = withId(town.businesses, item.business)!;
  const way = { ...tripOn(town, item, townDay(0, at)), at };
  return openingAt(hours, at, closed).open_now !== false && !whyNotGo(way, townSea(town));
}
