import { DB } from '../../places/catalogue/db';
import { smById } from '../../places/village/printed-map';
import { now } from '../../shell/clock';
import { mcHash } from '../../shell/hash';
import { ST } from '../../town/state';
import { MC } from '../mc';
import type { LayoutFile, Outline } from '../types';
import { mcGreen } from './greenery';
import { mcMask, mcMaskHouse } from './land-mask';
import { MC_LANE_X } from './lane-width';
import { addHouse, inPlaceOrder, madeHouse, mcPlaceHouse } from './made-houses';

/** Coordinates in the layout file are whole numbers. */
const XY = 100_000;

/** Fits one town file with one set of printed-map places; surveys don't change it. */
export function mcLayoutKey(): string {
  const counts = ST._k0 ?? `${ST.b.length}|${ST.paths.length}|${ST.trees.length}|`;
  const centres =
    ST._k1 ??
    ST.b
      .filter((_, i) => i % 97 === 0)
      .map(building => building.c[0].toFixed(4))
      .join('');
  const places = DB.shelaMap
    .map(({ id, x, y, _x0 = x, _y0 = y }) => `${id}:${_x0.toFixed(4)},${_y0.toFixed(4)};`)
    .join('');
  return `k${Math.floor(mcHash(`v4|w${MC_LANE_X}|${counts}${places}${centres}`) * 1e9)}`;
}

/** Takes the houses and plants of a layout made in advance. */
export function takeLayout(layout: LayoutFile): void {
  for (const [id, corners, lane] of layout.gen) {
    const place = smById(id);
    if (place && !place._pin && !MC.byPlace.has(id)) addHouse(madeHouse(place, inUnits(corners), lane));
  }
  Object.assign(MC, { plants: layout.plants, pid: layout.pid });
}

/** Makes the layout on the phone: always the same from the same town. Needs the coast. */
export function* makeLayout(): Generator<void> {
  mcMask();
  yield;
  for (const place of inPlaceOrder(DB.shelaMap)) {
    if (place._pin || MC.byPlace.has(place.id)) continue;
    const house = mcPlaceHouse(place);
    addHouse(house);
    mcMaskHouse(house);
    yield;
  }
  yield* mcGreen();
}

/** The current layout as the text of a layout file. */
export function mcExportLayout(): string {
  const layout: LayoutFile = {
    key: mcLayoutKey(),
    made: new Date(now()).toISOString().slice(0, 10),
    moved: [],
    gen: MC.B.filter(house => house.gen).map(({ place, pts, lane }) => [place!.id, whole(pts), lane ?? '']),
    plants: MC.plants,
    pid: MC.pid,
  };
  return JSON.stringify(layout);
}

const whole = (outline: Outline): number[] => outline.map(n => Math.round(n * XY));

const inUnits = (corners: number[]): Outline => corners.map(n => n / XY);
