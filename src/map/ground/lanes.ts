import { JETTY } from '../../town/state';
import { bbOver, growBox, MCU } from '../geometry';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { inBatches, pixel, tLine } from '../tiles/tile';
import type { CanvasLane, TileContext } from '../types';
import { mcLaneF } from './lane-width';

/** Painted widths in metres by kind of lane, and that of all others. */
export const MC_LW: Record<number, number> = { 0: 3.6, 1: 3.6, 2: 4.8, 3: 6.6, 5: 2.2 };
export const OTHER_LW = 2.4;

const TRACK = 3;

/** Tracks, pedestrian streets, footpaths, footways: later ones lie on top. */
const ORDER = [TRACK, 2, 0, 1];

/** Streets and tracks keep this width on the screen at every scale, px. */
const LEAST = 4.8;
const PATHS = [0, 1];

/** From far away the village's paths are thin, so that its houses still show between them. */
const leastOn = (kind: number, css: number): number =>
  PATHS.includes(kind) ? Math.min(LEAST, Math.max(1, 0.3 * css)) : LEAST;

/** The lanes that may show on a tile. */
function lanesOn(t: TileContext): CanvasLane[] {
  const box = growBox(t.bb, 0.2);
  return MC.L.filter(lane => bbOver(lane.bb, box));
}

/** One path for so many lanes: with more of them it would take far longer to paint. */
const TOGETHER = 30;

function lanePaths(t: TileContext, lanes: readonly CanvasLane[], margin: number): Path2D[] {
  const box = growBox(t.bb, margin / t.s);
  const paths: Path2D[] = [];
  for (const [i, { pts }] of lanes.entries()) {
    if (i % TOGETHER === 0) paths.push(new Path2D());
    tLine(t, pts, box, paths.at(-1)!);
  }
  return paths;
}

/** Every kerb lies under every lane, so that lanes of all kinds merge where they meet. Jetties are not among them. */
export function* paintLanes(t: TileContext, pal: Palette): Generator<void, void> {
  const px = pixel(t);
  const kerb = Math.max(0.7 * MCU * t.s, Math.min(1.4, 0.1 * t.css) * px);
  const lanes = lanesOn(t);
  const kinds = ORDER.map(kind => {
    const width = Math.max(MC_LW[kind]! * MCU * t.s * mcLaneF(t.css), leastOn(kind, t.css) * px);
    const some = lanes.filter(lane => lane.k === kind);
    return { width, paths: lanePaths(t, some, width + kerb), colour: kind === TRACK ? pal.track : pal.lane };
  });
  for (const wider of [kerb, 0]) {
    for (const { width, paths, colour } of kinds) {
      for (const path of paths) {
        Object.assign(t.g, {
          lineCap: 'round',
          lineJoin: 'round',
          lineWidth: width + wider,
          strokeStyle: wider ? pal.kerb : colour,
        });
        t.g.stroke(path);
        t.n++;
        yield;
      }
    }
  }
}

export function* paintJetties(t: TileContext, pal: Palette): Generator<void, void> {
  const width = Math.max(MC_LW[JETTY]! * MCU * t.s, 3 * pixel(t));
  yield* inBatches(
    t,
    lanesOn(t).filter(lane => lane.k === JETTY),
    lane => tLine(t, lane.pts, growBox(t.bb, width / t.s), t.g),
    () => {
      Object.assign(t.g, { lineCap: 'butt', lineJoin: 'round', lineWidth: width, strokeStyle: pal.pier });
      t.g.stroke();
    },
  );
}
