import type { MapPoint } from '../../src/map/types';
import type { House } from './houses';
import type { LaneLine } from './lanes';
import { area, distance } from './shape';

/** How much of everything the town has. Ids count up from 1, "S" in the village and "L" everywhere else. */
export const LANES = 319;
const FOOTWAYS = 146;
const HOUSES = { S: 1182, L: 3530 };

const letter = ([x, y]: MapPoint): 'S' | 'L' => (x > 902.5 && x < 920 && y > 976 ? 'S' : 'L');

const HEARTS: MapPoint[] = [
  [880.8, 921],
  [880.6, 930],
  [880.8, 938],
  [912.6, 983.4],
];

/** Makes the lanes nearest to a heart of the town paved footways (1) and the others footpaths (0). */
export function pave(lanes: LaneLine[]): void {
  const out = ({ line }: LaneLine): number =>
    Math.min(...HEARTS.map(heart => distance(heart, line[Math.floor(line.length / 2)]!)));
  const walks = lanes.filter(({ kind }) => kind < 2).sort((a, b) => out(a) - out(b));
  for (const [i, lane] of walks.entries()) lane.kind = i < FOOTWAYS ? 1 : 0;
}

export function laneIds(lanes: LaneLine[]): (LaneLine & { id: string })[] {
  return (['S', 'L'] as const).flatMap(of =>
    lanes.filter(({ line }) => letter(line[0]!) === of).map((lane, i) => ({ ...lane, id: `${of}-${i + 1}` })),
  );
}

/** Keeps as many houses as there are numbers for; the smallest make room for yards. */
export function houseIds(houses: House[]): (House & { id: string })[] {
  return (['S', 'L'] as const).flatMap(of => {
    const all = houses.filter(({ ring }) => letter(ring[0]!) === of);
    const missing = HOUSES[of] - all.length;
    if (missing > 0) throw new Error(`${missing} houses too few for the numbers of ${of}`);
    const size = ({ kind, known, ring }: House): number => (kind || known ? 9 : Math.abs(area(ring)));
    const kept = new Set([...all].sort((a, b) => size(b) - size(a)).slice(0, HOUSES[of]));
    return all.filter(house => kept.has(house)).map((house, i) => ({ ...house, id: `${of}${i + 1}` }));
  });
}
