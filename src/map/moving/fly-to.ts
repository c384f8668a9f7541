import { shela } from '../../data/shela';
import { v30Item } from '../../places/catalogue/find';
import { PL, plRefresh } from '../../places/catalogue/public-places';
import { bizPos, smById } from '../../places/village/printed-map';
import { showPlace, smState } from '../../places/village/printed-state';
import { now, wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { type Action, call, prepare, run } from '../../shell/operations-table';
import { opensLater } from '../../shell/sheets/sheet-stack';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { ST } from '../../town/state';
import { stInit } from '../../town/streets/model';
import { renderMap } from '../commit';
import { mcPlaceXY } from '../ground/place-at';
import type { MapPoint } from '../types';
import { ctr, HOME_W, type LevelKey, llXY, M_PER_UNIT } from '../units';
import { mk, vb } from '../view';
import { around } from './home';
import { animateVB, setLevel } from './transitions';

/** Takes people to one thing on the map. */

const POINTED_OUT = 8000;

/** Opens the map, flies there, and points the thing out for a while. */
export function showOnMap(
  at: Readonly<MapPoint>,
  width: number,
  ms: number,
  hit?: { kind: string; id: string },
): void {
  if (S.tab !== 'ramani') go('ramani');
  if (hit) {
    smState.hit = { ...hit, at: [...at], until: now() + POINTED_OUT };
    renderMap();
    setTimeout(renderMap, POINTED_OUT + 200);
  }
  animateVB(around(at, width), ms);
}

/**
 * Opens the card of a thing once the flight has reached it, unless the person has gone on to something else. Back leads to
 * the list in which it was chosen.
 */
export function thenOpen(card: Action, ms: number): void {
  const fromList = opensLater();
  setTimeout(async () => {
    await prepare(card).catch(() => {});
    if (S.tab !== 'ramani' || anySheet()) return;
    fromList();
    void run(card);
  }, ms);
}

/** Near enough for the pin of a listing to show, wide enough to see where it is. */
const ITEM_W = 30;

export function flyToItem(id: string): void {
  const item = v30Item(id);
  if (item?.x !== undefined && item.y !== undefined)
    showOnMap([item.x, item.y], ITEM_W, 950, { kind: 'item', id: item.id });
}

const BIZ_W = 30;

/** Shows a row of the business directory and opens its card. */
export function flyToBiz(index: number): void {
  const row = shela[index];
  if (!row) return;
  showOnMap(bizPos(row), BIZ_W, 1050, { kind: 'biz', id: String(index) });
  thenOpen(call('openBizCard', index), 1150);
}

/** Who has no list of moved places yet waits so long for it, ms. */
const PATIENCE = 3000;

/** Shows a place of the printed map, marks it and opens its card; one that the team has moved opens where it is now. */
export async function flyToShela(id: string): Promise<void> {
  if (!PL.read) await Promise.race([plRefresh(true), wait(PATIENCE)]);
  const place = smById(id);
  if (!place) return void run(call('xPlace', 'sm', id));
  const at = mcPlaceXY(place);
  showPlace(id);
  showOnMap(at, HOME_W, 900, { kind: 'sm', id });
  thenOpen(call('openShelaPlace', id), 1100);
}

const DOOR_W = 1.4;

/** Shows a building or a lane by its number and opens its card. */
export function bldFly(id: string): void {
  stInit();
  const [house, lane] = [ST.byId.get(id), ST.sById.get(id)];
  const at = house?.c ?? lane?.pts[lane.pts.length >> 1];
  if (!at) return toast(html`Number ${id} is not on the map`);
  showOnMap(at, DOOR_W, 700);
  thenOpen(house ? call('buildingCard', id) : call('streetCard', id), 760);
}

/** Flies to a point, close enough to see its surroundings. */
export const v8Fly = (lat: number, lng: number): void => showOnMap(llXY(lat, lng), 7, 900);

/** The middle of the village, and the width at which its streets can be told apart. */
export const SEAFRONT: Readonly<MapPoint> = [915.6, 986.4];
export const STREET_W = 18;
/** From wider views the street level is that of the village. */
const FAR_W = 90;

const POINT_W = 70 / M_PER_UNIT;

/** Flies to the point that a link names. */
export const flyToPoint = (lat: number, lng: number): void => showOnMap(llXY(lat, lng), POINT_W, 700);

export function openStreetMap(): void {
  if (vb[2] > FAR_W) showOnMap(SEAFRONT, STREET_W, 700);
  else {
    if (S.tab !== 'ramani') go('ramani');
    animateVB(mk(...ctr(vb), STREET_W), 700);
  }
  toast(html`Street level — tap any house`);
}

/** Flies to one of the named widths. */
export function setView(level: LevelKey): void {
  if (level === 'street' && vb[2] >= 1000) S.focus = [...SEAFRONT];
  setLevel(level);
}
