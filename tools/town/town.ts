/*
 * Builds the whole town step by step: settlements lay out streets and plots, country ways and far
 * villages join them, then landmarks, homesteads, greens and trees find their places. Two shared
 * objects carry the state: `Lanes`, which grows as settlements and ways are added, and `Taken`,
 * which records lanes and houses so that later things can keep off them. One random generator runs
 * through homesteads and town trees, so a changed number of draws in an early step alters the
 * later ones. The order of the steps therefore matters.
 */
import { items } from '../../src/data/catalogue';
import { PLACES0 } from '../../src/data/public-places';
import { shelaMap } from '../../src/data/shela-map';
import type { MapPoint } from '../../src/map/types';
import { llXY } from '../../src/map/units';
import { block, type Homes, homesteads, Taken } from './beside';
import type { Coast } from './coast';
import * as country from './country';
import { farVillages } from './far-villages';
import { type Green, greens } from './greens';
import type { Ground } from './ground';
import type { House } from './houses';
import { FORT_GARDEN, KNOWN_TREES, LANDMARKS, MOSQUES } from './landmarks';
import { type LaneLine, Lanes, winding } from './lanes';
import { Near } from './near';
import { houseIds, LANES, laneIds, pave } from './numbers';
import { HILL, OLD_TOWN } from './old-town';
import { type Random, random } from './random';
import { type Settled, settle } from './settlement';
import { area, box, centre, distance, fromMetres, inside, insideSet, simplifyRing } from './shape';
import { points } from './shores';
import { avenue, groves, type Tree, thickets, yardTrees } from './trees';
import { VILLAGE } from './village';

/**
 * The finished town. Lanes and houses get their ids only when their lists are complete.
 */
export interface Town {
  lanes: (LaneLine & { id: string })[];
  houses: (House & { id: string })[];
  greens: Green[];
  pools: MapPoint[][];
  trees: Tree[];
}

/** The houses of the settlements around their landmarks. What would stand on a lane or a landmark is a yard. */
function townHouses(settled: Settled[], taken: Taken): { houses: House[]; yards: MapPoint[][] } {
  // A copy of the list, so that pushing does not lengthen `LANDMARKS`; the house objects
  // themselves stay shared with it.
  const houses: House[] = [...LANDMARKS];
  const yards = settled.flatMap(({ gardens }) => gardens);
  for (const { ring } of LANDMARKS) taken.addHouse(ring);
  for (const ring of settled.flatMap(place => place.houses)) {
    if (taken.onLane(ring) || taken.onHouse(ring, 1)) yards.push(ring);
    else houses.push({ kind: 0, ring, known: shelaMap.some(({ x, y }) => inside([x, y], ring)) });
  }
  // Houses of the settlements are registered only after all have been judged: each was tested
  // against lanes and landmarks, but not against its neighbours, which may stand closer than the
  // margin of 1.
  for (const { ring } of houses) taken.addHouse(ring);
  return { houses, yards };
}

/** Makes the nearest large house to each of the points a mosque. */
function consecrate(houses: House[], points: MapPoint[]): void {
  for (const at of points) {
    const off = ({ ring }: House): number => distance(centre(ring), at);
    // The sign of `area` depends on the direction of the ring, hence the absolute value. A point
    // with no such house within 60 metres is passed over.
    const large = houses.filter(
      house => off(house) < fromMetres(60) && Math.abs(area(house.ring)) * 1947 > 120,
    );
    // `filter` gave a new array, so sorting it leaves the order of `houses` as it was.
    large.sort((a, b) => off(a) - off(b));
    if (large[0]) large[0].kind = 2;
  }
}

/** The app itself plants the village and what lies around it. */
const bare = ([p]: MapPoint[]): boolean => p![0] < 903 || p![1] < 974;

function townTrees(
  rnd: Random,
  yards: MapPoint[][],
  growth: Green[],
  open: (p: MapPoint) => boolean,
): Tree[] {
  const fronts = [OLD_TOWN, VILLAGE].map(({ around }) => points(around[0]![2]));
  return [
    ...KNOWN_TREES,
    ...fronts.flatMap(line => avenue(rnd, line, 26, -6, 0.3)),
    ...yardTrees(rnd, yards.filter(bare), 520),
    ...groves(rnd, growth, [876, 930], 430, p => open(p) && bare([p])),
    ...groves(rnd, growth, [894, 984], 200, p => open(p) && bare([p])),
  ];
}

/** What people look at far from the town: they should not find it on a bare plain. */
const outlying = (): MapPoint[] =>
  [...items.map(({ x, y }): MapPoint => [x!, y!]), ...PLACES0.map(({ lat, lng }) => llXY(lat, lng))].filter(
    ([x, y]) => x < 840 || x > 935 || y < 870 || y > 1010,
  );

/** Tells whether a point lies on land and out of the mangroves. */
function dryGround(ground: Ground): (p: MapPoint) => boolean {
  // The two indexes come out in the order of the keys, so both pairs of names must match.
  const [land, forest] = (['land', 'mangrove'] as const).map(key => {
    const rings = new Near<MapPoint[]>(40);
    for (const ring of ground[key]) {
      // Rings of 3 square map units or less are dropped: a small island then counts as water, and
      // a small hole in the land as land.
      if (Math.abs(area(ring)) > 3) rings.add(box(ring), simplifyRing(ring, 0.03));
    }
    return rings;
  });
  // Odd and even decide: a point inside two land rings, such as a lake on an island, is not on
  // land.
  return p => insideSet(p, land!.find(box([p]))) && !insideSet(p, forest!.find(box([p])));
}

export function town({ near, far }: Coast): Town {
  const [island, mainland] = [dryGround(near), dryGround(far)];
  const dry = (p: MapPoint): boolean => island(p) || mainland(p);
  const rnd = random(77);

  const lanes = new Lanes();
  const around = [settle(VILLAGE, lanes), settle(HILL, lanes)];
  const ways = country.WAYS.map(([kind, homes, way]) => ({
    homes,
    lane: lanes.add(kind, winding(points(way), dry)),
  }));
  // Here the count is a total: the old town adds what the village, the hill and the country ways
  // have left of it, less the jetties that follow below. So it has to be settled after those
  // three.
  const settled = [...around, settle(OLD_TOWN, lanes, LANES - country.JETTIES.length), ...farVillages()];

  // Filled once all lanes but the jetties are known, since houses are refused by what it holds.
  const taken = new Taken(dry);
  for (const lane of lanes.all) taken.addLane(lane, lane.kind > 1 ? 1.9 : 1.2);
  const { houses, yards } = townHouses(settled, taken);
  consecrate(houses, MOSQUES);
  const homes: Homes[] = ways.map(({ homes, lane }) => homesteads(rnd, lane.line, taken, homes));
  const lone = [
    ...homes.flatMap(({ houses }) => houses),
    ...country.AIRPORT_HOUSES,
    ...country.RESORT_HOUSES,
  ];

  // Gets the list before the jetties join it, so they take no part in this step.
  pave(lanes.all);
  for (const jetty of country.JETTIES) lanes.all.push({ kind: 5, line: points(jetty) });
  lanes.fill();

  const lawns = [...settled.flatMap(({ fields }) => fields), FORT_GARDEN];
  const outlines = settled.map(place => place.around);
  const growth = greens([near, far], [...outlines, country.AIRFIELD]);
  return {
    lanes: laneIds(lanes.all),
    houses: houseIds([...houses, ...lone.map((ring): House => ({ kind: 0, ring }))]),
    greens: [...growth, ...country.AIRFIELD_GRASS, ...lawns.map((ring): Green => ({ kind: 1, ring }))],
    pools: [...homes.flatMap(({ pools }) => pools), country.RESORT_POOL],
    trees: [
      ...townTrees(rnd, yards, growth, p => dry(p) && !insideSet(p, outlines)),
      ...thickets(random(78), outlying(), p => {
        // A small square stands for the trunk, because `Taken` is asked about rings. Thickets draw
        // from their own generator, so changed draws elsewhere leave its sequence alone.
        const trunk = block(p, fromMetres(4), fromMetres(4), 0);
        return dry(p) && !taken.onLane(trunk) && !taken.onHouse(trunk, 0);
      }),
    ],
  };
}
