import { bbOver, growBox } from '../geometry';
import { gQuery } from '../grid';
import { mcPal } from '../looks/looks';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import type { CanvasHouse, Plant, TileContext, TileLayer } from '../types';
import { houseArt, mcArt, plantArt } from './art';
import { paintGreen, paintPools } from './green';
import { paintHouses } from './houses';
import { paintJetties, paintLanes } from './lanes';
import { plantsIn } from './plant-list';
import { paintPlants } from './plants';

/** What the town adds to a tile of the ground, or of the town. */
export function* paintTown(layer: TileLayer, t: TileContext): Generator<void, void> {
  const pal = mcPal();
  yield* paintGreen(t, pal);
  yield* paintJetties(t, pal);
  yield* paintPools(t, pal);
  yield* layer === 'g' ? paintLanes(t, pal) : paintStanding(t, pal);
}

/** Everything that stands on the ground: houses, the lanes over them, and plants. */
function* paintStanding(t: TileContext, pal: Palette): Generator<void, void> {
  const standing = housesOn(t);
  const [houses, drawnHouses] = apart(standing, houseArt);
  yield* paintHouses(t, houses, pal);
  for (const name of drawnHouses) mcArt(t, name);
  yield* paintLanes(t, pal);
  if (t.css < (standing.length ? 8 : 12)) return;
  if (!pal.plants) return yield* paintPlants(t, plantsOn(t, pal), pal);
  const [plants, drawnPlants] = apart(plantsOn(t, pal), plantArt);
  yield* paintPlants(t, plants, pal);
  for (const name of [...drawnPlants, ...MC.extraArt]) mcArt(t, name);
}

/** What the map itself paints, and the names of the drawings that stand for the others. */
function apart<T>(all: T[], nameOf: (one: T) => string): [painted: T[], drawn: string[]] {
  if (!Object.keys(MC.art).length) return [all, []];
  const byHand = (one: T): boolean => nameOf(one) in MC.art;
  return [all.filter(one => !byHand(one)), all.filter(byHand).map(nameOf)];
}

/** So far beyond a tile, in map units, things may stand whose pictures reach into it. */
const BESIDE = 0.3;

/** The houses on a tile: looked up in their grid, or, where a tile is so wide that this takes longer, one by one. */
function housesOn(t: TileContext): CanvasHouse[] {
  const box = growBox(t.bb, BESIDE);
  const found: CanvasHouse[] = [];
  const near = gQuery(MC.BG, ...box, house => found.push(house))
    ? found
    : MC.B.filter(({ bb }) => bbOver(bb, box));
  return near.filter(house => !house.ghost);
}

const plantsOn = (t: TileContext, pal: Palette): Plant[] =>
  plantsIn(growBox(t.bb, BESIDE)).filter(({ t: kind }) => pal.plants || kind === 'tree' || kind === 'palm');
