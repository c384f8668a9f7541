import { bbOver, growBox } from '../geometry';
import { gQuery } from '../grid';
import { mcPal } from '../looks/looks';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import type { CanvasHouse, Plant, TileContext } from '../types';
import { paintHouses } from './houses';
import { lanePass, lanesOn } from './lanes';
import { paintPlants } from './plants';

/** Everything that stands on the ground: houses, the lanes once more over them, and plants. */
export function* mcTown(t: TileContext): Generator<void, void> {
  if (!MC.ready || t.css < 1.5) return;
  const pal = mcPal();
  const houses = housesOn(t);
  if (!houses.length && t.css < 12) return;
  yield* paintHouses(t, houses, pal);
  yield* mcLaneOver(t, pal);
  if (t.css >= 8) yield* paintPlants(t, plantsOn(t, pal), pal);
}

export const mcLaneOver = (t: TileContext, pal: Palette): Generator<void, void> =>
  lanePass(t, lanesOn(t), pal);

function housesOn(t: TileContext): CanvasHouse[] {
  const houses: CanvasHouse[] = [];
  const found = gQuery(MC.BG, ...growBox(t.bb, 0.3), house => houses.push(house));
  return (found ? houses : MC.B.filter(house => bbOver(house.bb, t.bb))).filter(house => !house.ghost);
}

function plantsOn(t: TileContext, pal: Palette): Plant[] {
  const plants: Plant[] = [];
  gQuery(MC.PG, ...growBox(t.bb, 0.3), plant => plants.push(plant));
  return pal.plants ? plants : plants.filter(plant => plant.t === 'tree' || plant.t === 'palm');
}
