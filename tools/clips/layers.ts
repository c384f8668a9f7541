import { type Brush, HEIGHT, WIDTH } from '../photos/brush';
import type { Hour } from '../photos/light';

/** A clip is a stack of drawings that each move a little, and end where they began. */

export const TALL = 1138;

/** Where a layer stands at a moment of the loop, 0 to 1. */
export interface Pose {
  x?: number;
  y?: number;
  turn?: number;
  size?: number;
  /** 0 lets nothing be seen of it. */
  shown?: number;
}

export interface Layer {
  draw(b: Brush): void;
  /** The point around which it turns and grows. */
  around?: [x: number, y: number];
  pose?(t: number): Pose;
}

export interface Clip {
  hour: Hour;
  /** Seconds of the loop, 4 without it. */
  secs?: number;
  /** It is an mp4 film, as phones make them; a light copy may stand beside it. */
  mp4?: 'alone' | 'with a light copy';
  layers: Layer[];
}

/** Goes to and fro `times` in a loop. */
export const sway = (t: number, times = 1, begin = 0): number => Math.sin((t * times + begin) * Math.PI * 2);

export const still = (draw: Layer['draw']): Layer => ({ draw });

/** Rocks like something that floats. */
export const afloat = (x: number, y: number, draw: Layer['draw'], strong = 1, begin = 0): Layer => ({
  draw,
  around: [x, y],
  pose: t => ({
    x: 7 * strong * sway(t, 1, begin),
    y: 5 * strong * sway(t, 2, begin + 0.1),
    turn: 0.026 * strong * sway(t, 1, begin + 0.25),
  }),
});

/** Bends in the wind from its foot. */
export const inWind = (x: number, y: number, draw: Layer['draw'], strong = 1, begin = 0): Layer => ({
  draw,
  around: [x, y],
  pose: t => ({ turn: strong * (0.018 * sway(t, 1, begin) + 0.006 * sway(t, 3, begin)) }),
});

/** The same drawing with other chances three times over, fading into each other: light that plays. */
export const playing = (draw: Layer['draw'], times = 2): Layer[] =>
  [0, 1, 2].map(i => ({
    draw,
    pose: i ? t => ({ shown: Math.max(0, sway(t, times, i / 2)) }) : undefined,
  }));

/** Passes once through the picture in a loop. */
export const passing = (
  from: [x: number, y: number],
  to: [x: number, y: number],
  draw: Layer['draw'],
  begin = 0,
  hop = 0,
): Layer => ({
  draw,
  pose: t => {
    const way = (t + begin) % 1;
    return {
      x: from[0] + (to[0] - from[0]) * way,
      y: from[1] + (to[1] - from[1]) * way - hop * Math.abs(sway(way, 4)),
      shown: Math.min(1, way * 8, (1 - way) * 8),
    };
  },
});

/** A drawing that is wider than high, made as high as the clip; `middle` is what stands in its middle. */
export const upright =
  (draw: Layer['draw'], middle = WIDTH / 2): Layer['draw'] =>
  b => {
    const size = TALL / HEIGHT;
    b.g.save();
    b.g.translate(WIDTH / 2 - middle * size, 0);
    b.g.scale(size, size);
    draw(b);
    b.g.restore();
  };

/** Moves a drawing that ends at the foot of a wide picture to the foot of the clip. */
export const atFoot =
  (draw: Layer['draw']): Layer['draw'] =>
  b => {
    b.g.save();
    b.g.translate(0, TALL - HEIGHT);
    draw(b);
    b.g.restore();
  };
