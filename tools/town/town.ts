import type { MapPoint } from '../../src/map/types';
import { Taken, homesteads } from './beside';
import type { Ground } from './coast';
import { COUNTRY, JETTIES } from './country';
import { type Green, greens } from './greens';
import { Lanes, winding } from './lanes';
import { HILL, OLD_TOWN } from './old-town';
import { random } from './random';
import { settle } from './settlement';
import { area, insideSet } from './shape';
import { points } from './shores';
import { VILLAGE } from './village';

export interface Town {
  lanes: Lanes;
  houses: { id: string; kind: number; ring: MapPoint[] }[];
  greens: Green[];
  trees: [x: number, y: number, kind: number][];
}

export function town(ground: Ground): Town {
  const land = ground.land.filter((ring) => Math.abs(area(ring)) > 10);
  const forest = ground.mangrove.filter((ring) => Math.abs(area(ring)) > 3);
  const dry = (p: MapPoint): boolean => insideSet(p, land) && !insideSet(p, forest);

  const lanes = new Lanes();
  const village = settle(VILLAGE, lanes);
  const old = settle(OLD_TOWN, lanes);
  const hill = settle(HILL, lanes);
  const country = COUNTRY.map(([kind, homes, way]) => ({ homes, lane: lanes.add(kind, winding(points(way), dry)) }));

  const taken = new Taken(lanes.all, dry);
  const dense = [...old.houses, ...hill.houses];
  for (const ring of [...village.houses, ...dense]) taken.add(ring);
  const rnd = random(77);
  const farms = country.flatMap(({ homes, lane }) => homesteads(rnd, lane, taken, homes));

  for (const jetty of JETTIES) lanes.all.push({ kind: 5, line: points(jetty) });
  lanes.fill();
  return {
    lanes,
    houses: [
      ...village.houses.map((ring, i) => ({ id: `S${i + 1}`, kind: 0, ring })),
      ...[...dense, ...farms].map((ring, i) => ({ id: `L${i + 1}`, kind: 0, ring })),
    ],
    greens: greens(ground, [village.around, old.around, hill.around]),
    trees: [],
  };
}
