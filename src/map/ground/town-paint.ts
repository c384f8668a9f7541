import { bbOver, growBox } from '../geometry';
import { gQuery } from '../grid';
import { mcPal } from '../looks/looks';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import type { Box, CanvasHouse, GridItem, Plant, SpatialGrid, TileContext } from '../types';
import { paintHouses } from './houses';
import { mcLanes } from './lanes';
import { paintPlants } from './plants';

/** Everything that stands on the ground: houses, the lanes over them, and plants. */
export function* mcTown(t: TileContext): Generator<void, void> {
  if (!MC.ready || t.css < 1.5) return;
  const pal = mcPal();
  const houses = housesOn(t);
  yield* paintHouses(t, houses, pal);
  yield* mcLanes(t);
  if (t.css >= (houses.length ? 8 : 12)) yield* paintPlants(t, plantsOn(t, pal), pal);
}

/** What stands on a tile: looked up in its grid, or, where a tile is so wide that this takes longer, one by one. */
function standing<T extends GridItem & { bb: Box }>(t: TileContext, grid: SpatialGrid<T>, all: T[]): T[] {
  const box = growBox(t.bb, 0.3);
  const found: T[] = [];
  return gQuery(grid, ...box, item => found.push(item)) ? found : all.filter(({ bb }) => bbOver(bb, box));
}

const housesOn = (t: TileContext): CanvasHouse[] => standing(t, MC.BG, MC.B).filter(house => !house.ghost);

const plantsOn = (t: TileContext, pal: Palette): Plant[] =>
  standing(t, MC.PG, MC.PL).filter(({ t: kind }) => pal.plants || kind === 'tree' || kind === 'palm');
