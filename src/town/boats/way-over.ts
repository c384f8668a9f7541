import type { MapPoint } from '../../map/types';
import { kmApart, xyLL } from '../../map/units';
import { type Degrees, shoreAt } from '../../places/catalogue/area-points';
import { atTable } from '../../places/catalogue/buying';
import { qzExp } from '../../places/categories/sea-trips';
import type { CatalogueItem } from '../../places/types';
import { chosenFor, visitParty } from '../../places/visit';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { xOrigin, xXY } from '../streets/distance';
import { type BoatClass, btPrice } from './fares';
import { btNearestJetty } from './jetties';
import type { Jetty } from './jetty-list';
import { boatFor } from './which-boat';

/** What nobody walks to: a boat leads there, and that costs, too. */

/** Guests go there themselves. A sail fetches them, and what is sold is brought. */
export const isVisited = (item: CatalogueItem): boolean =>
  item.cat === 'stay' ||
  item.cat === 'history' ||
  atTable(item) ||
  (item.cat === 'experience' && !qzExp(item));

/** Nobody walks farther, km. */
const ON_FOOT = 5;

/** Whether nobody walks from one point to the other. */
export const needsBoat = (here: Degrees, there: Degrees): boolean =>
  kmApart(here, there) > ON_FOOT || shoreAt(here) !== shoreAt(there);

function liesOver(item: CatalogueItem, from: MapPoint): boolean {
  const at = isVisited(item) && xXY(item);
  return at ? needsBoat(xyLL(from), xyLL(at)) : false;
}

/** A search asks for all listings with each letter, from the same place. */
const known = { x: 0, y: 0, over: new Map<CatalogueItem, boolean>() };

/** Whether it lies on another island than the person, or at the far end of this one. */
export function isOver(item: CatalogueItem, from = xOrigin()): boolean {
  const [x, y] = from;
  if (known.x !== x || known.y !== y) Object.assign(known, { x, y, over: new Map() });
  const over = known.over.get(item) ?? liesOver(item, from);
  known.over.set(item, over);
  return over;
}

interface WayByBoat {
  boat: BoatClass;
  minutes: number;
  /** Shillings for everybody who comes. */
  fare: number;
}

/** The boat from one jetty to another that takes so many people; `at` is when it goes. */
export function fareOver(from: Jetty, to: Jetty, people: number, at: number): WayByBoat {
  const boat = boatFor(people, from, to);
  const { minutes, private: fare } = btPrice(from, to, boat, at);
  return { boat, minutes, fare };
}

/** The jetties between which a boat leads to such a thing; none for whatever one can walk to. */
export function jettiesTo(item: CatalogueItem): [from: Jetty, to: Jetty] | undefined {
  const at = isOver(item) && xXY(item);
  const [from, to] = at ? [xOrigin(), at].map(point => btNearestJetty(...xyLL(point))) : [];
  return from && to && from !== to ? [from, to] : undefined;
}

/** The boats to such a thing and back, for all who come; nothing for whatever one can walk to. */
export function boatsFor(
  item: CatalogueItem,
  people = chosenFor(item).people || visitParty() || 1,
): WayByBoat | undefined {
  const [from, to] = jettiesTo(item) ?? [];
  if (!from || !to) return undefined;
  // By day: nobody knows yet when they go.
  const way = fareOver(from, to, people, townMoment(townDay(), '12:00'));
  return { ...way, fare: 2 * way.fare };
}

/** How one gets there, and what that costs; empty for whatever one can walk to. */
export function wayOver(item: CatalogueItem): string {
  const way = boatsFor(item);
  return way ? k29T('Boat {1} min, {2} both ways', way.minutes, money(way.fare)) : '';
}
