import { growBox, pInPoly } from '../../map/geometry';
import { gAdd, gNew, gQuery } from '../../map/grid';
import type { GridItem } from '../../map/types';
import { llXY, M_PER_UNIT } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem, ShelaPlace } from '../../places/types';
import { provider } from '../../shell/hooks';
import { lookFor } from '../houses/looks';
import { JETTY, ST } from '../state';
import type { Building, Lane } from '../types';

/** Puts printed-map places where surveyors have found them. */
export const svApplyNames = provider((): void => {});

/** Printed-map places whose position was measured better. */
const SM_FIX: Record<string, [lat: number, lng: number]> = {
  'sh-001': [-2.300176, 40.911507],
  'sh-002': [-2.2949037, 40.9161807],
  'sh-003': [-2.2949086, 40.91618],
  'sh-004': [-2.2950035, 40.9161661],
  'sh-005': [-2.294748, 40.9162036],
  'sh-006': [-2.2948225, 40.9161927],
  'sh-007': [-2.2949124, 40.9161794],
  'sh-009': [-2.2944968, 40.9162348],
  'sh-010': [-2.2946429, 40.9162172],
  'sh-011': [-2.2942411, 40.9162651],
  'sh-012': [-2.2941291, 40.9162784],
  'sh-025': [-2.2934877, 40.9157064],
  'sh-100': [-2.2931272, 40.9153807],
};

const toThousandths = (n: number): number => Math.round(n * 1000) / 1000;

let fixed = false;

/** Corrects the places of `SM_FIX`, once: surveyors may move them again later. */
export function applySmFix(): void {
  if (fixed || !DB.shelaMap.length) return;
  fixed = true;
  for (const place of DB.shelaMap) {
    const fix = SM_FIX[place.id];
    if (!fix) continue;
    const [x, y] = llXY(...fix);
    Object.assign(place, { lat: fix[0], lng: fix[1], x: toThousandths(x), y: toThousandths(y) });
  }
}

/** A point whose building is looked for, with the buildings around it in the order of the list. */
interface Spot extends GridItem {
  x: number;
  y: number;
  /** How far around it buildings are looked for, map units. */
  reach: number;
  around: Building[];
}

/** Buildings whose boxes are so near may stand around a spot; farther ones are taken when none does. */
const NEAR = 0.4;
const WIDER = 0.7;

/** Links places and listings to the buildings where they stand, once for each model. */
export function stLink(): void {
  if (ST.linked || !ST.ready || !DB.shelaMap.length) return;
  ST.linked = true;
  svApplyNames();
  const unpinned = DB.shelaMap.filter(place => !place._pin);
  for (const place of unpinned) place._bid = undefined;
  const listings = DB.items.filter(item => item.x !== undefined);
  const spots = [...unpinned.map(place => spotAt(place, WIDER)), ...listings.map(item => spotAt(item, NEAR))];
  gatherAround(spots);

  const give = (place: ShelaPlace, building?: Building): void => {
    if (!building || building.sm) return;
    building.sm = place;
    place._bid = building.id;
  };
  unpinned.forEach((place, i) => {
    give(place, standsIn(spots[i]!, 14));
  });
  unpinned.forEach((place, i) => {
    if (place._bid) return;
    const free = spots[i]!.around.filter(building => !building.sm);
    give(place, nearest(spots[i]!, free, 25));
  });
  listings.forEach((item, i) => {
    const building = standsIn(spots[unpinned.length + i]!, 10);
    if (building) building.item ??= item;
  });
}

/** Listings that are no longer offered leave their buildings. */
export function unlinkGone(): void {
  const offered = new Set(DB.items);
  for (const building of ST.b) if (building.item && !offered.has(building.item)) building.item = undefined;
}

const spotAt = ({ x, y }: { x?: number; y?: number }, reach: number): Spot => ({
  x: x!,
  y: y!,
  reach,
  around: [],
});

/** There are far fewer spots than buildings: each spot stands in all cells around it, a building looks only into its own. */
function gatherAround(spots: Spot[]): void {
  const grid = gNew<Spot>();
  for (const spot of spots) gAdd(grid, growBox([spot.x, spot.y, spot.x, spot.y], spot.reach), spot);
  for (const building of ST.b) {
    const { bb } = building;
    gQuery(grid, bb[0], bb[1], bb[2], bb[3], spot => spot.around.push(building));
  }
}

/** Whether the building's box, grown on every side, holds the spot. */
const isNear = ({ bb }: Building, { x, y }: Spot, by: number): boolean =>
  x >= bb[0] - by && x <= bb[2] + by && y >= bb[1] - by && y <= bb[3] + by;

/** The building around the spot, else the one whose centre is nearest and within so many metres. */
function standsIn(spot: Spot, metres: number): Building | undefined {
  const near = spot.around.filter(building => isNear(building, spot, NEAR));
  const around = near.find(building => isNear(building, spot, 0) && pInPoly(spot.x, spot.y, building.pts));
  return around ?? nearest(spot, near, metres);
}

function nearest({ x, y }: Spot, buildings: Building[], metres: number): Building | undefined {
  let found: Building | undefined;
  let least = (metres / M_PER_UNIT) ** 2;
  for (const building of buildings) {
    const d = (building.c[0] - x) ** 2 + (building.c[1] - y) ** 2;
    if (d < least) [found, least] = [building, d];
  }
  return found;
}

/** Farther than so many metres no lane is the one of a house: some villages have none. */
const BESIDE = 100;

/** The lane that a building stands by: the one with the nearest point. */
export function bldStreet({ c: [x, y] }: Building): Lane | undefined {
  let found: Lane | undefined;
  let least = (BESIDE / M_PER_UNIT) ** 2;
  for (const lane of ST.paths) {
    if (lane.k === JETTY) continue;
    for (const point of lane.pts) {
      const d = (point[0] - x) ** 2 + (point[1] - y) ** 2;
      if (d < least) [found, least] = [lane, d];
    }
  }
  return found;
}

/** Whether something of the catalogue or a name is known to be in a building. */
export const bldListed = ({ id, sm, item }: Building): boolean => !!(sm || item || lookFor(id)?.name);

const EMPHASISED = ['landmark', 'civic', 'community'];

/** Places that matter to everybody, and those that can be booked, are drawn larger. */
export const isEmphasised = ({ cat }: ShelaPlace, listing?: CatalogueItem): boolean =>
  EMPHASISED.includes(cat) || !!listing;
