/*
 * Grows the plants of the town in three passes: surveyed trees, bushes along house walls, then one
 * try in each 6 m cell of the printed area. Chance is seeded with hashes of house ids and cell
 * numbers, so a house or cell draws its own sequence, whatever grew before it. The last two passes
 * ask mcAt about the ground, so without a mask they plant nothing.
 */
import { mcHash, mcRnd } from '../../shell/hash';
import { ST } from '../../town/state';
import { bbOver, MCU, outlinePoints } from '../geometry';
import { gQuery } from '../grid';
import { MC } from '../mc';
import type { CanvasHouse, PlantType } from '../types';
import { mcAt } from './land-mask';
import { addPlant } from './plant-list';

/** Surveyed trees, bougainvillea against the walls, and what grows on free land. */
export function* mcGreen(): Generator<void> {
  ST.trees.forEach(([x, y, kind], i) => {
    const r = (kind ? 3.4 : 3.6) * MCU;
    addPlant({ id: `tree_osm_${i}`, t: kind ? 'palm' : 'tree', x, y, r, seed: mcHash(`t${i}`) });
  });
  for (const house of MC.B) if (bbOver(house.bb, MC.vbox)) growOnWalls(house);
  const cell = 6 * MCU;
  const [x0, y0, x1, y1] = MC.vbox;
  yield;
  for (let x = x0; x < x1; x += cell) {
    for (let y = y0; y < y1; y += cell) growInCell(x, y, cell);
    yield;
  }
}

function growOnWalls(house: CanvasHouse): void {
  const rnd = mcRnd(mcHash(`bg${house.id}`));
  const corners = outlinePoints(house.pts);
  // Made houses and those with a place get two or three bushes, the others none, one or two; two
  // need a draw of at least 2 / 2.4, about 0.83.
  const bushes = house.gen || house.place ? 2 + Math.floor(rnd() * 2) : Math.floor(rnd() * 2.4);
  for (let i = 0; i < bushes; i++) {
    const wall = Math.floor(rnd() * corners.length);
    const [a, b] = [corners[wall]!, corners[(wall + 1) % corners.length]!];
    const t = 0.15 + rnd() * 0.7;
    const r = (1 + rnd() * 0.9) * MCU;
    const [wx, wy] = [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
    // The 1 avoids a division by zero when the wall point falls on the centre.
    const far = Math.hypot(wx - house.c[0], wy - house.c[1]) || 1;
    const [ux, uy] = [(wx - house.c[0]) / far, (wy - house.c[1]) / far];
    // The bush stands 0.55 radii out from the wall and so overlaps it; the ground is tested
    // farther out, at 1.05 radii, to keep it off lanes and water.
    const ground = mcAt(wx + ux * 1.05 * r, wy + uy * 1.05 * r);
    if (!ground?.land || ground.lane) continue;
    const seed = rnd();
    const [x, y] = [wx + ux * 0.55 * r, wy + uy * 0.55 * r];
    addPlant({ id: `bg_${house.id}_${i}`, t: 'bg', x, y, r, seed, ci: Math.floor(rnd() * 6) });
  }
}

const isFree = (x: number, y: number): boolean => {
  const ground = mcAt(x, y);
  return !!ground?.land && !ground.lane && !ground.house;
};

/** What grows on sand and elsewhere: the first whose share lies above the draw. */
const GROWS: Record<'sand' | 'soil', [below: number, type: PlantType][]> = {
  sand: [
    [0.55, 'palm'],
    [0.75, 'shrub'],
    [1.01, 'tree'],
  ],
  soil: [
    [0.2, 'palm'],
    [0.42, 'tree'],
    [1.01, 'shrub'],
  ],
};

/** Least radius in metres and what chance adds to it. */
const SIZE: Record<string, [number, number]> = { palm: [3, 1.6], tree: [2.6, 2.2], shrub: [0.9, 0.8] };

function growInCell(left: number, top: number, cell: number): void {
  const [column, row] = [Math.round(left / cell), Math.round(top / cell)];
  const rnd = mcRnd(mcHash(`${column}:${row}`));
  const [x, y] = [left + rnd() * cell, top + rnd() * cell];
  if (!isFree(x, y)) return;
  let nearHouse = false;
  // The grid answers by whole cells, so near means sharing a cell with an entry, not a measured
  // distance.
  gQuery(MC.BG, x - 0.35, y - 0.35, x + 0.35, y + 0.35, () => {
    nearHouse = true;
  });
  if (rnd() > (nearHouse ? 0.42 : 0.16)) return;
  const share = rnd();
  // A draw of 0.6 on sand passes the palm's 0.55 and stops at the shrub's 0.75. The last bound,
  // 1.01, lies above every draw below 1, so something is found.
  const type = GROWS[mcAt(x, y)!.sand ? 'sand' : 'soil'].find(([below]) => share < below)![1];
  const [least, more] = SIZE[type]!;
  const r = (least + rnd() * more) * MCU;
  // A shrub needs its whole radius free. Crowns may hang over lanes and roofs: for palms and trees
  // 1.2 m around the trunk is enough.
  const test = type === 'shrub' ? r : Math.min(r, 1.2 * MCU);
  const around = [
    [test, 0],
    [-test, 0],
    [0, test],
    [0, -test],
  ];
  if (!around.every(([dx, dy]) => isFree(x + dx!, y + dy!))) return;
  addPlant({ id: `${type}_${column}_${row}`, t: type, x, y, r, seed: rnd() });
}
