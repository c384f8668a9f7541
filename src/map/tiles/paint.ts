import { paintGround } from '../ground/ground';
import { MC } from '../mc';
import type { TileContext, TileLayer } from '../types';

/** A tile in the making: each step takes a fraction of a frame. */
export type PaintJob = Generator<void, void>;

/** From far away nothing of the town shows. */
const TOWN_CSS = 1.5;

export function* paintTile(layer: TileLayer, t: TileContext): PaintJob {
  if (!MC.GEO) return;
  yield* paintGround(t);
  if (MC.ready && t.css >= TOWN_CSS) yield* MC.paint!(layer, t);
}

/**
 * Reading one pixel makes the browser do the drawing now: it would else save all of it up for the frame that first shows
 * the tile. The surface must have been made for reading (`willReadFrequently`).
 */
export const drawNow = (g: CanvasRenderingContext2D): unknown => g.getImageData(0, 0, 1, 1);

/** Goes on with a tile until it is done (true) or the deadline has passed. */
export function paintSlice(t: TileContext, job: PaintJob, deadline: number): boolean {
  do {
    const { done } = job.next();
    drawNow(t.g);
    if (done) return true;
  } while (performance.now() < deadline);
  return false;
}
