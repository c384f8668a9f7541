import { mcPal } from '../looks/looks';
import type { TileContext } from '../types';
import { mcGeo, paintLand, tRings } from './coast';

/** The bottom of a tile: land, beaches and mangroves. */
export function* paintGround(t: TileContext): Generator<void, void> {
  const pal = mcPal();
  const [land, sand, mang] =
    t.css >= 2.2
      ? [mcGeo('fine'), mcGeo('sandF'), mcGeo('mangF')]
      : [mcGeo('land'), mcGeo('sand'), mcGeo('mang')];
  yield* paintLand(t, land, pal);
  tRings(t, sand, pal.sand);
  yield;
  tRings(t, mang, pal.mang);
  yield;
}
