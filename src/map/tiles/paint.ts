import { mcGround } from '../ground/ground';
import { mcLanes } from '../ground/lanes';
import { mcTown } from '../ground/town-paint';
import type { TileContext, TileLayer } from '../types';

/** A tile in the making: each step takes a fraction of a frame. */
export type PaintJob = Generator<void, void>;

const PAINTERS: Record<TileLayer, ((t: TileContext) => PaintJob)[]> = {
  g: [mcGround, mcLanes],
  m: [mcGround, mcTown],
};

export function* paintTile(layer: TileLayer, t: TileContext): PaintJob {
  for (const painter of PAINTERS[layer]) yield* painter(t);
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
