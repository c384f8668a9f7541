/*
 * Paints land, then sand, then mangroves over it, from the fine ring sets at 2.2 pixels per map
 * unit or more and from the coarse ones below that.
 */
import { mcPal } from '../looks/looks';
import type { TileContext } from '../types';
import { mcGeo, paintLand, tRings } from './coast';

/** The bottom of a tile: land, beaches and mangroves. */
export function* paintGround(t: TileContext): Generator<void, void> {
  const pal = mcPal();
  const close = t.css >= 2.2;
  yield* paintLand(t, mcGeo(close ? 'fine' : 'land'), pal);
  tRings(t, mcGeo(close ? 'sandF' : 'sand'), pal.sand);
  yield;
  tRings(t, mcGeo(close ? 'mangF' : 'mang'), pal.mang);
  yield;
}
