import { JETTY } from '../../town/walking/walk-graph';
import { bbOver, growBox, MCU } from '../geometry';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { inBatches, pixel, tLine } from '../tiles/tile';
import type { CanvasLane, TileContext } from '../types';

/** So much wider than in the town are lanes painted, except very close up. */
export const MC_LANE_X = 1.5;

/** Painted widths in metres by kind of lane, and that of all others. */
export const MC_LW: Record<number, number> = { 0: 3.6, 1: 3.6, 2: 4.8, 3: 6.6, 5: 2.2 };
export const OTHER_LW = 2.4;

const TRACK = 3;

/** Tracks, pedestrian streets, footpaths, footways: later ones lie on top. */
const ORDER = [TRACK, 2, 0, 1];

/** What is left of the painted width at a scale: all in the town, the real width very close up. */
export function mcLaneF(css: number): number {
  const near = Math.min(1, Math.max(0, (css - 110) / 190));
  return 1 - (1 - 1 / MC_LANE_X) * near;
}

/** Streets and tracks keep this width on the screen at every scale, px. */
const LEAST = 4.8;
const PATHS = [0, 1];

/** From far away the village's paths are thin, so that its houses still show between them. */
const leastOn = (kind: number, css: number): number =>
  PATHS.includes(kind) ? Math.min(LEAST, Math.max(1, 0.3 * css)) : LEAST;

/** The lanes that may show on a tile. */
export function lanesOn(t: TileContext): CanvasLane[] {
  const box = growBox(t.bb, 0.2);
  return MC.L.filter(lane => bbOver(lane.bb, box));
}

/** Every kerb lies under every lane, so that lanes of all kinds merge where they meet. Jetties are not among them. */
export function* lanePass(t: TileContext, lanes: readonly CanvasLane[], pal: Palette): Generator<void, void> {
  const metre = MCU * t.s;
  const px = pixel(t);
  const kerb = Math.max(0.7 * metre, Math.min(1.4, 0.1 * t.css) * px);
  const rounds = [
    { wider: kerb, colour: () => pal.kerb },
    { wider: 0, colour: (kind: number) => (kind === TRACK ? pal.track : pal.lane) },
  ];
  for (const { wider, colour } of rounds) {
    for (const kind of ORDER) {
      const width = Math.max(MC_LW[kind]! * metre * mcLaneF(t.css), leastOn(kind, t.css) * px) + wider;
      const box = growBox(t.bb, width / t.s);
      yield* inBatches(
        t,
        lanes.filter(lane => lane.k === kind),
        lane => tLine(t, lane.pts, box),
        () => {
          Object.assign(t.g, {
            lineCap: 'round',
            lineJoin: 'round',
            lineWidth: width,
            strokeStyle: colour(kind),
          });
          t.g.stroke();
        },
        30,
      );
    }
  }
}

export function* paintJetties(
  t: TileContext,
  lanes: readonly CanvasLane[],
  pal: Palette,
): Generator<void, void> {
  const width = Math.max(MC_LW[JETTY]! * MCU * t.s, 3 * pixel(t));
  yield* inBatches(
    t,
    lanes.filter(lane => lane.k === JETTY),
    lane => tLine(t, lane.pts, growBox(t.bb, width / t.s)),
    () => {
      Object.assign(t.g, { lineCap: 'butt', lineJoin: 'round', lineWidth: width, strokeStyle: pal.pier });
      t.g.stroke();
    },
  );
}
