import type { MapPoint } from '../../src/map/types';
import { type Homes, homesteads, Taken } from './beside';
import type { Coast } from './coast';
import { AIRFIELD, AIRFIELD_GRASS, AIRPORT_HOUSES, COUNTRY, JETTIES, SAND_ISLAND_HOUSES, SAND_ISLAND_POOL } from './country';
import { type Green, greens } from './greens';
import { KNOWN_TREES, LANDMARKS, type Landmark, MOSQUES } from './landmarks';
import { type LaneLine, Lanes, winding } from './lanes';
import { HILL, OLD_TOWN } from './old-town';
import { random } from './random';
import { settle } from './settlement';
import { area, centre, distance, insideSet, fromMetres } from './shape';
import { points } from './shores';
import { avenue, groves, type Tree, yardTrees } from './trees';
import { VILLAGE } from './village';

export interface Town {
  lanes: (LaneLine & { id: string })[];
  houses: (Landmark & { id: string })[];
  greens: Green[];
  pools: MapPoint[][];
  trees: Tree[];
}

const LANES = 319;
const FOOTWAYS = 146;
const VILLAGE_HOUSES = 1182;
const OTHER_HOUSES = 3530;

const ofVillage = ([x, y]: MapPoint): boolean => x > 902.5 && x < 920 && y > 976;

/** The lanes nearest to a heart of the town are paved footways, the others footpaths. */
function pave(lanes: LaneLine[]): void {
  const hearts: MapPoint[] = [[880.8, 921], [880.6, 930], [880.8, 938], [912.6, 983.4]];
  const out = (lane: LaneLine): number => {
    const middle = lane.line[Math.floor(lane.line.length / 2)]!;
    return Math.min(...hearts.map(heart => distance(heart, middle)));
  };
  const walks = lanes.filter(({ kind }) => kind < 2).sort((a, b) => out(a) - out(b));
  walks.forEach((lane, i) => {
    lane.kind = i < FOOTWAYS ? 1 : 0;
  });
}

/** Keeps as many houses as there are numbers for; the smallest make room for yards. */
function numbered(letter: string, houses: Landmark[], count: number): Town['houses'] {
  if (houses.length < count) throw new Error(`${count - houses.length} houses too few for ${letter}`);
  const least = houses.map(({ ring, kind }) => (kind ? 9 : Math.abs(area(ring)))).sort((a, b) => b - a)[count - 1]!;
  const kept = houses.filter(({ ring, kind }) => kind || Math.abs(area(ring)) >= least).slice(0, count);
  return kept.map((house, i) => ({ ...house, id: `${letter}${i + 1}` }));
}

export function town({ near: ground, far }: Coast): Town {
  const land = ground.land.filter(ring => Math.abs(area(ring)) > 4);
  const forest = ground.mangrove.filter(ring => Math.abs(area(ring)) > 3);
  const dry = (p: MapPoint): boolean => insideSet(p, land) && !insideSet(p, forest);

  const lanes = new Lanes();
  const village = settle(VILLAGE, lanes, VILLAGE.lanes);
  const hill = settle(HILL, lanes, lanes.all.length + HILL.lanes);
  const country = COUNTRY.map(([kind, homes, way]) => ({ homes, lane: lanes.add(kind, winding(points(way), dry)) }));
  const old = settle(OLD_TOWN, lanes, LANES - JETTIES.length);

  const taken = new Taken(dry);
  for (const lane of lanes.all) taken.addLane(lane, lane.kind > 1 ? 1.9 : 1.2);
  const built: Landmark[] = [...LANDMARKS];
  for (const { ring } of LANDMARKS) taken.addHouse(ring);
  const yards = [village, hill, old].flatMap(({ gardens }) => gardens);
  for (const ring of [village, hill, old].flatMap(({ houses }) => houses)) {
    if (taken.onLane(ring) || taken.onHouse(ring, 1)) yards.push(ring);
    else built.push({ kind: 0, ring });
  }
  for (const at of MOSQUES) {
    const near = built.filter(({ ring }) => Math.abs(area(ring)) * 1947 > 120 && distance(centre(ring), at) < fromMetres(60));
    near.sort((a, b) => distance(centre(a.ring), at) - distance(centre(b.ring), at));
    if (near[0]) near[0].kind = 2;
  }
  for (const { ring } of built) taken.addHouse(ring);
  const rnd = random(77);
  const farms: Homes[] = country.map(({ homes, lane }) => homesteads(rnd, lane, taken, homes));
  built.push(...[...farms.flatMap(({ houses }) => houses), ...AIRPORT_HOUSES, ...SAND_ISLAND_HOUSES].map(ring => ({ kind: 0, ring })));

  pave(lanes.all);
  const quay = lanes.all.find(({ kind }) => kind === 2 && kind)!;
  for (const jetty of JETTIES) lanes.all.push({ kind: 5, line: points(jetty) });
  lanes.fill();

  const growth = greens([ground, far], [village.around, old.around, hill.around, AIRFIELD]);
  const open = (p: MapPoint): boolean => dry(p) && !insideSet(p, [old.around, hill.around, village.around]);
  const inVillage = built.filter(({ ring }) => ofVillage(ring[0]!));
  const sorted = [...lanes.all].sort((a, b) => Number(ofVillage(b.line[0]!)) - Number(ofVillage(a.line[0]!)));
  const ofS = sorted.filter(({ line }) => ofVillage(line[0]!)).length;
  return {
    lanes: sorted.map((lane, i) => ({ ...lane, id: i < ofS ? `S-${i + 1}` : `L-${i - ofS + 1}` })),
    houses: [
      ...numbered('S', inVillage, VILLAGE_HOUSES),
      ...numbered('L', built.filter(house => !inVillage.includes(house)), OTHER_HOUSES),
    ],
    greens: [...growth, ...AIRFIELD_GRASS],
    pools: [...farms.flatMap(({ pools }) => pools), SAND_ISLAND_POOL],
    trees: [
      ...KNOWN_TREES,
      ...avenue(rnd, quay, 24, 6, 0.3),
      ...yardTrees(rnd, yards, 700),
      ...groves(rnd, growth, [876, 930], 560, open),
      ...groves(rnd, growth, [905, 984], 420, open),
    ],
  };
}
