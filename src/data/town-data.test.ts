/*
 * Checks the town's data against the map built from it: that places stand on land, jetties at the
 * shore and lanes near the places, and that walkers and boats keep to their own ground. Positions
 * are compared in map units, and MCM turns lengths into metres. The catalogue is loaded as the
 * module starts, while the town and coast files are fetched before the first test. Most checks
 * collect the offenders and compare their names or ids with an empty list, so a failure says which
 * entries are wrong.
 */
import { beforeAll, expect, test } from 'vitest';
import { dSeg, MCM, outlinePoints, pInPoly } from '../map/geometry';
import { mcGeo } from '../map/ground/coast';
import { mcPrepare } from '../map/ground/town-model';
import { MC } from '../map/mc';
import { V8_TOWNS } from '../map/overview/overview-labels';
import type { MapPoint, Ring } from '../map/types';
import { llXY } from '../map/units';
import { areaPoint, shoreAt } from '../places/catalogue/area-points';
import { loadCatalogue } from '../places/catalogue/catalogue';
import { DB } from '../places/catalogue/db';
import { BOAT_JETTIES } from '../town/boats/jetty-list';
import { HERITAGE, herXY } from '../town/heritage/heritage';
import { kindOf } from '../town/living/kinds';
import { withLife } from '../town/living/life/living-things';
import { ACTORS_DEFAULT } from '../town/living/model/default-actors';
import { inHouse } from '../town/living/model/doorstep';
import { eventActors } from '../town/living/model/event-actors';
import { buildRoute } from '../town/living/model/route';
import { FILES, JETTY, ST } from '../town/state';
import { applySmFix } from '../town/streets/link';
import { stInit } from '../town/streets/model';
import type { TownFile } from '../town/types';
import { stRoute } from '../town/walking/route';
import coastFile from './coast.json?url';
import { PLACES0 } from './public-places';
import townFile from './town.json?url';

type Named = [name: string, at: MapPoint];

// Both must come before `places`, which reads DB at once, while the module loads, and not inside a
// test.
loadCatalogue();
applySmFix();
const places: Named[] = [
  ...DB.items.map(({ id, x, y }): Named => [id, [x!, y!]]),
  ...DB.shelaMap.map(({ id, x, y }): Named => [id, [x, y]]),
  ...HERITAGE.map((site): Named => [site.n, herXY(site)]),
  ...PLACES0.map(({ name, lat, lng }): Named => [name, llXY(lat!, lng!)]),
];
const towns: Named[] = V8_TOWNS.map(({ name, lat, lng }) => [name, llXY(lat, lng)]);
const jetties: Named[] = BOAT_JETTIES.map(({ name, lat, lng }) => [name, llXY(lat, lng)]);

let land: Ring[] = [];

beforeAll(async () => {
  // The fetched files are put into FILES and MC.GEO before stInit and mcGeo run; `land` stays
  // empty until then, so onLand and toShore are of use just inside tests.
  const { street, layout } = (await (await fetch(townFile)).json()) as TownFile;
  Object.assign(FILES, { QZ_STREET: street, QZ_LAYOUT: layout });
  MC.GEO = await (await fetch(coastFile)).json();
  stInit();
  land = mcGeo('fine');
});

/**
 * The box holds least x, least y, greatest x and greatest y. `by` widens it on all sides, in map
 * units.
 */
const around = ([x, y]: MapPoint, { bb }: Ring, by = 0): boolean =>
  x > bb[0] - by && y > bb[1] - by && x < bb[2] + by && y < bb[3] + by;

/**
 * Counts the rings around the point: an odd number is land. A lake inside an island lies in two
 * rings and is water; an islet in that lake lies in three and is land again.
 */
const onLand = (at: MapPoint): boolean =>
  land.filter(ring => around(at, ring) && pInPoly(...at, ring.pts)).length % 2 === 1;

/** Metres to the nearest of the lines. */
const metresTo = ([x, y]: MapPoint, lines: readonly (readonly MapPoint[])[]): number =>
  MCM *
  Math.min(
    ...lines.flatMap(line => line.slice(1).map((b, i) => dSeg(x, y, line[i]![0], line[i]![1], b[0], b[1]))),
  );

/**
 * Measures to the outline from either side. The first point is added again to close the ring. With
 * no ring within one unit the result is Infinity, which fails any limit.
 */
const toShore = (at: MapPoint): number =>
  metresTo(
    at,
    land.filter(ring => around(at, ring, 1)).map(({ pts }) => outlinePoints([...pts, pts[0]!, pts[1]!])),
  );

const names = (wrong: Named[]): string[] => wrong.map(([name]) => name);

test('The layout was made for this town: after a change of lanes, houses or places it is made anew', () => {
  expect(mcPrepare()).toBe(true);
  expect(MC.layoutUsed).toBe(true);
  expect(MC.pid.length).toBeGreaterThan(1000);
});

test('Every place stands on land, or no more than 30 metres off it', () => {
  expect(names([...places, ...towns].filter(([, at]) => !onLand(at) && toShore(at) > 30))).toEqual([]);
});

test('Every listing stands on the island that it names', () => {
  // A listing passes when its area has no known point or when no shore is found for it; only two
  // different shores count as lost.
  const lost = DB.items.filter(({ area, lat, lng }) => {
    const named = areaPoint(area);
    const shore = shoreAt([lat!, lng!]);
    return named && shore && shore !== shoreAt(named);
  });
  expect(lost.map(({ id }) => id)).toEqual([]);
});

test('Every jetty is at the shore, and the channel is open water', () => {
  expect(names(jetties.filter(([, at]) => toShore(at) > 30))).toEqual([]);
  const channel: MapPoint[] = [
    [912.5, 958],
    [898, 947],
    [939, 945],
    [924, 976.25],
    [940, 987.5],
  ];
  expect(channel.filter(onLand)).toEqual([]);
});

test('Every place of the island has a lane within 100 metres', () => {
  // A ring that begins west of 600 is passed over even if it encloses the point.
  const island = land.find(
    ring => around([880, 930], ring) && pInPoly(880, 930, ring.pts) && ring.bb[0] > 600,
  )!;
  const lanes = ST.paths.filter(({ k }) => k !== JETTY).map(({ pts }) => pts);
  const far = places.filter(
    ([, at]) =>
      at[0] > 765 &&
      at[0] < 991 &&
      at[1] > 868 &&
      at[1] < 1036 &&
      pInPoly(...at, island.pts) &&
      metresTo(at, lanes) > 100,
  );
  expect(names(far)).toEqual([]);
});

test('People walk from any door to any other without silly detours', () => {
  const island = ST.b.filter(({ c }) => c[0] > 765 && c[0] < 919 && c[1] > 896);
  // The stride scatters the picks over the list yet gives the same doors on each run: with 1000
  // houses the first indexes would be 0, 919 and 838.
  const doors = Array.from({ length: 200 }, (_, i) => island[(i * 7919) % island.length]!.c);
  const long = Array.from({ length: 100 }, (_, i) => {
    const [from, to] = [doors[2 * i]!, doors[2 * i + 1]!];
    const walk = stRoute(from, to);
    const metres =
      walk.slice(1).reduce((sum, p, k) => sum + Math.hypot(p[0] - walk[k]![0], p[1] - walk[k]![1]), 0) * MCM;
    // Doors 100 metres apart may take up to 210 metres on foot; the fixed 60 keeps short walks
    // from failing over one corner.
    return metres > 1.5 * Math.hypot(to[0] - from[0], to[1] - from[1]) * MCM + 60;
  }).filter(Boolean);
  expect(long.length).toBeLessThanOrEqual(5);
});

test('The old town and the village are joined on foot', () => {
  const walk = stRoute([880.9, 923.3], [915.4, 986.2]);
  const steps = walk.slice(1).map((p, i) => Math.hypot(p[0] - walk[i]![0], p[1] - walk[i]![1]) * MCM);
  expect(Math.max(...steps)).toBeLessThan(15);
});

/** The points of a way, a metre or two apart. */
const stepsOf = (way: MapPoint[]): MapPoint[] =>
  way.flatMap(([x, y], i) => {
    const [toX, toY] = way[i + 1] ?? [x, y];
    // A leg of 5 metres gives 3 pieces, with points at 0, 1.67 and 3.33 metres; its end is the
    // start of the next leg. The last point is paired with itself, and `|| 1` keeps it.
    const count = Math.ceil((Math.hypot(toX - x, toY - y) * MCM) / 2) || 1;
    return Array.from(
      { length: count },
      (_, k): MapPoint => [x + ((toX - x) * k) / count, y + ((toY - y) * k) / count],
    );
  });

test('Nobody on the map walks through a house or on the water, and no boat sails over land', () => {
  mcPrepare();
  const lost = withLife([...ACTORS_DEFAULT, ...eventActors()]).filter(actor => {
    const wet = kindOf(actor).water ?? false;
    const onRoof = actor.kind === 'yogi';
    // One comparison serves both: a walker fails on water, a boat on land. A yogi may be on a
    // roof, but not on water.
    return stepsOf(buildRoute(actor)!.pts).some(at => onLand(at) === wet || (!onRoof && inHouse(at)));
  });
  expect(lost.map(({ id }) => id)).toEqual([]);
});
