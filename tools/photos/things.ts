/*
 * Draws the loose props of the scenes, from pots and lamps to cloths, drums and mats. Most paint
 * in small local coordinates through at, which sets them at the caller's point and size, and they
 * pick lit, half or dim tones so that they follow the hour. Several draw on the brush's random
 * source, so adding or reordering such calls can change what is drawn after them. Flags and
 * washing share one sagging line, and washing hangs the same cloth that can be drawn alone.
 */
import { between } from '../town/random';
import {
  any,
  at,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  form,
  glow,
  half,
  inside,
  lit,
  type Point,
  round,
  shade,
  stroke,
} from './brush';
import { mix } from './light';
import { bush, frond } from './nature';

/**
 * Flags and washing step through this list by index and cups take the first entry for their band,
 * so reordering it recolours them all.
 */
export const CLOTHS = ['#c1452f', '#2f7f8c', '#e0a03a', '#5b6fa8', '#d9738a', '#6f9a54', '#7b4a78'];

/**
 * The point (x, y) is the middle of the pot's foot, and size is close to its height: the rim
 * stands at 48/50 of it, so 96 units up for a size of 100.
 */
export function pot(
  b: Brush,
  x: number,
  y: number,
  size: number,
  plant: 'palm' | 'leaves' | 'bloom' | 'none' = 'leaves',
  clay = '#c1683f',
): void {
  // Plants are drawn before the pot so that the clay hides where they start. They stand outside
  // the scaled block, so their measures are multiplied by size directly.
  if (plant === 'palm')
    for (const angle of [-2.7, -2.2, -1.6, -1.1, -0.5])
      frond(
        b,
        any(b, [half(b, '#4f8f4d'), lit(b, '#6aa653'), dim(b, '#4f8f4d')]),
        x,
        y - size * 0.8,
        angle,
        size * 1.5,
        0.55,
      );
  if (plant === 'leaves') bush(b, x, y - size * 0.72, size * 1.3, size * 1.1);
  if (plant === 'bloom')
    bush(b, x, y - size * 0.72, size * 1.3, size * 1.1, any(b, ['#e0557a', '#f0a03a', '#f4ead6', '#d94f3d']));
  at(b, x, y, size / 50, false, () => {
    disc(b, `${dim(b, '#5a4a58')}66`, 5, 0, 24, 4);
    form(b, lit(b, clay), 'M-17,-42 L17,-42 C26,-26 20,-8 13,0 L-13,0 C-20,-8 -26,-26 -17,-42 Z');
    form(b, dim(b, clay), 'M-17,-42 C-26,-26 -20,-8 -13,0 L-5,0 C-14,-14 -13,-30 -7,-42 Z');
    form(b, half(b, clay), 'M-21,-48 L21,-48 L19,-40 L-19,-40 Z');
  });
}

/** A lantern on a hook; it glows when the hour has lamps. */
export function lamp(b: Brush, x: number, y: number, size: number): void {
  // Here size is a plain scale factor, not a height, and (x, y) is where the cord meets the
  // lantern: the cord rises 26 above it and the body hangs 46 below.
  at(b, x, y, size, false, () => {
    const on = b.hour.lamps;
    stroke(b, dim(b, '#4a3a38'), 1.6, [
      [0, -26],
      [0, 0],
    ]);
    form(b, dim(b, '#6b4a35'), 'M-7,0 L7,0 L13,10 L-13,10 Z M-10,40 L10,40 L7,46 L-7,46 Z');
    // The burning glass skips lit, so the hour's light does not tint it.
    form(b, on ? '#ffd27a' : lit(b, '#cfe0d8'), 'M-12,10 L12,10 L9,40 L-9,40 Z');
    for (const u of [-4, 4])
      stroke(b, dim(b, '#6b4a35'), 1.4, [
        [u * 1.1, 10],
        [u * 0.8, 40],
      ]);
    if (on) glow(b, '#ffb04a', 0, 25, 120, 0.8);
  });
}

export function basket(b: Brush, x: number, y: number, size: number, fill: readonly string[]): void {
  at(b, x, y, size / 50, false, () => {
    disc(b, `${dim(b, '#5a4a58')}55`, 4, 0, 28, 4);
    // The goods are drawn first, with centres between 31 and 40 above the foot, so the basket
    // front that starts at 32 hides their lower parts. fill needs at least one colour.
    for (let i = 0; i < 13; i++)
      disc(
        b,
        any(b, [lit(b, any(b, fill)), half(b, any(b, fill))]),
        between(b.rnd, -21, 21),
        -31 - b.rnd() * 9,
        7,
        6,
      );
    form(b, lit(b, '#cf9d57'), 'M-28,-32 L28,-32 L20,0 L-20,0 Z');
    form(b, dim(b, '#cf9d57'), 'M-28,-32 L-14,-32 L-12,0 L-20,0 Z');
    for (const v of [-25, -17, -9])
      stroke(b, half(b, '#96652f'), 2, [
        [-26 - v * 0.1, v],
        [0, v + 1.6],
        [26 + v * 0.1, v],
      ]);
  });
}

/** A bench of plaster along the wall, where the street sits down. */
export function baraza(b: Brush, x: number, base: number, w: number, h: number, colour: string): void {
  box(b, half(b, colour), x, base - h, w, h);
  // The seat juts out 2 units at each end. It ends at base - h + 5, exactly where the shadow
  // beneath it begins.
  box(b, mix(lit(b, colour), half(b, colour), 0.35), x - 2, base - h - 4, w + 4, 9);
  box(b, mix(lit(b, colour), '#ffffff', 0.5), x - 2, base - h - 5, w + 4, 3);
  shade(b, 0.35, dark => box(b, dark, x, base - h + 5, w, 5));
}

/** A cloth that hangs: stripes for a kikoi, a border and flowers for a kanga. */
export function cloth(
  b: Brush,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
  kanga = false,
): void {
  // The hem rises and falls by 3% of the height so that it does not hang ruler-straight.
  const edge: Point[] = [
    [x, y],
    [x + w, y],
    [x + w - 1, y + h * 0.97],
    [x + w * 0.66, y + h],
    [x + w * 0.33, y + h * 0.97],
    [x + 1, y + h],
  ];
  cut(b, lit(b, colour), edge);
  inside(b, edge, () => {
    const pale = lit(b, '#f8ecd0');
    if (kanga) {
      b.g.strokeStyle = pale;
      b.g.lineWidth = w * 0.07;
      b.g.strokeRect(x + w * 0.13, y + h * 0.1, w * 0.74, h * 0.78);
      for (const [u, v] of [
        [0.5, 0.34],
        [0.36, 0.56],
        [0.64, 0.56],
        [0.5, 0.74],
      ] as Point[])
        disc(b, pale, x + w * u, y + h * v, w * 0.08);
    } else {
      // Each pair is a stripe's start as a share of the height, and its tone. On a cloth 100 high
      // the stripes cover 8-14, 20-26, 72-78 and 84-90.
      for (const [t, tone] of [
        [0.08, pale],
        [0.2, mix(colour, '#ffffff', 0.35)],
        [0.72, pale],
        [0.84, mix(colour, '#1d2740', 0.4)],
      ] as const)
        box(b, tone, x, y + h * t, w, h * 0.06);
    }
    // The folds come last so that they darken the pattern as well as the ground.
    shade(b, 0.4, dark => {
      box(b, dark, x + w * 0.3, y, w * 0.1, h);
      box(b, dark, x + w * 0.76, y, w * 0.08, h);
    });
  });
}

/** A line of washing or flags, sagging between two points. */
function hung(
  b: Brush,
  [x, y]: Point,
  [u, v]: Point,
  many: number,
  draw: (x: number, y: number, i: number) => void,
  sag = 18,
): void {
  stroke(b, half(b, '#7a6650'), 1.4, [
    [x, y],
    [(x + u) / 2, (y + v) / 2 + sag * 2],
    [u, v],
  ]);
  for (let i = 0; i < many; i++) {
    // The half step keeps items off the ends: four of them sit at 0.125, 0.375, 0.625 and 0.875.
    // The drop is zero at both ends and equals sag in the middle, so with 18 the first hangs 7.875
    // lower and the second 16.875. This is the curve of a quadratic whose control point lies twice
    // the sag down, as in the cord above; change both together.
    const t = (i + 0.5) / many;
    draw(x + (u - x) * t, y + (v - y) * t + sag * 4 * t * (1 - t), i);
  }
}

export const flags = (b: Brush, from: Point, to: Point, many: number, size = 15): void =>
  hung(b, from, to, many, (x, y, i) =>
    cut(b, lit(b, CLOTHS[i % CLOTHS.length]!), [
      [x - size / 2, y],
      [x + size / 2, y],
      [x, y + size * 1.25],
    ]),
  );

/**
 * Stepping by 3 through seven colours gives 1, 4, 0, 3, 6, 2, 5, so none repeats until all are
 * used. A list whose length divides by 3 would lose that. Even places get a kanga, odd ones
 * stripes.
 */
export const washing = (b: Brush, from: Point, to: Point, many: number, size = 40): void =>
  hung(b, from, to, many, (x, y, i) =>
    cloth(
      b,
      x - size * 0.42,
      y,
      size * 0.84,
      size * between(b.rnd, 1, 1.5),
      CLOTHS[(i * 3 + 1) % CLOTHS.length]!,
      i % 2 === 0,
    ),
  );

export function anchor(b: Brush, x: number, y: number, size: number, colour = '#4d5a66'): void {
  at(b, x, y, size, false, () => {
    stroke(b, half(b, colour), 6, [
      [0, -52],
      [0, 0],
    ]);
    stroke(b, half(b, colour), 5, [
      [-15, -40],
      [15, -40],
    ]);
    stroke(b, half(b, colour), 6, [
      [-27, -19],
      [-20, -2],
      [0, 2],
      [20, -2],
      [27, -19],
    ]);
    // The flukes cover the ends of the curved arms, so they follow them.
    form(b, half(b, colour), 'M-34,-12 L-29,-30 L-18,-16 Z M34,-12 L29,-30 L18,-16 Z');
    b.g.strokeStyle = half(b, colour);
    b.g.lineWidth = 4;
    b.g.beginPath();
    // An end angle of 7 is more than a full turn, which closes the ring. Its lowest point, -59 +
    // 7, meets the top of the shank at -52.
    b.g.arc(0, -59, 7, 0, 7);
    b.g.stroke();
  });
}

export function drum(b: Brush, x: number, y: number, size: number, colour = '#b5532f'): void {
  at(b, x, y, size, false, () => {
    disc(b, `${dim(b, '#5a4a58')}55`, 5, 0, 24, 4);
    form(b, lit(b, colour), 'M-20,-50 L20,-50 C14,-30 14,-18 18,0 L-18,0 C-14,-18 -14,-30 -20,-50 Z');
    form(b, dim(b, colour), 'M-20,-50 C-14,-30 -14,-18 -18,0 L-9,0 C-6,-18 -6,-30 -10,-50 Z');
    for (let i = -2; i < 2; i++)
      stroke(b, lit(b, '#f3ddb0'), 1.6, [
        [i * 9, -48],
        [i * 8 + 4, -30],
        [i * 9 + 8, -48],
      ]);
    // The skin is drawn last to cover the upper ends of the lacing.
    disc(b, lit(b, '#f6e8cc'), 0, -50, 21, 6);
  });
}

/** A lute with a round belly. */
export function lute(b: Brush, x: number, y: number, size: number, turn = 0.2): void {
  at(
    b,
    x,
    y,
    size,
    false,
    () => {
      form(b, half(b, '#8a4b2c'), 'M-4,-110 L4,-110 L5,-50 L-5,-50 Z M-10,-122 L9,-124 L6,-108 L-6,-108 Z');
      form(b, lit(b, '#c98743'), 'M-5,-62 C-26,-50 -28,-8 0,0 C28,-8 26,-50 5,-62 Z');
      disc(b, dim(b, '#6b3a22'), 0, -30, 7);
      // The strings spread from 2 to 2.8 units off the middle on their way down, and the bridge
      // drawn next covers their ends.
      for (const u of [-2, 0, 2])
        stroke(b, lit(b, '#fdf2d8'), 0.8, [
          [u, -112],
          [u * 1.4, -8],
        ]);
      form(b, dim(b, '#6b3a22'), 'M-9,-11 L9,-11 L8,-7 L-8,-7 Z');
    },
    turn,
  );
}

/** The brass coffee pot of the coast, with its beak and its handle. */
export function coffeePot(b: Brush, x: number, y: number, size: number): void {
  const brass = '#dca343';
  at(b, x, y, size, false, () => {
    disc(b, `${dim(b, '#5a4a58')}55`, 6, 0, 30, 4);
    stroke(b, half(b, brass), 5, [
      [18, -64],
      [42, -60],
      [34, -28],
      [18, -20],
    ]);
    // The root of the spout lies inside the body's outline, so the body must be painted after it.
    form(b, half(b, brass), 'M-14,-46 C-34,-52 -40,-70 -50,-74 C-44,-60 -34,-36 -16,-28 Z');
    form(b, lit(b, brass), 'M-13,-72 L13,-72 C12,-52 28,-34 24,-4 L-24,-4 C-28,-34 -12,-52 -13,-72 Z');
    form(b, dim(b, brass), 'M-13,-72 C-12,-52 -28,-34 -24,-4 L-13,-4 C-17,-34 -5,-52 -6,-72 Z');
    form(
      b,
      half(b, brass),
      'M-25,-4 L25,-4 L22,0 L-22,0 Z M-16,-76 L16,-76 L14,-71 L-14,-71 Z M-12,-76 C-8,-90 8,-90 12,-76 Z',
    );
    disc(b, lit(b, brass), 0, -93, 4);
    stroke(b, lit(b, '#fff0c4'), 3, [
      [10, -60],
      [15, -40],
      [17, -14],
    ]);
  });
}

export function cup(b: Brush, x: number, y: number, size: number, colour = '#fbf4e4'): void {
  at(b, x, y, size, false, () => {
    disc(b, half(b, colour), 0, 0, 17, 4);
    form(b, lit(b, colour), 'M-11,-16 L11,-16 C11,-6 6,0 0,0 C-6,0 -11,-6 -11,-16 Z');
    form(b, dim(b, colour), 'M-11,-16 C-11,-6 -6,0 0,0 C-5,-5 -6,-10 -6,-16 Z');
    // The coffee is half a unit narrower than the cup on each side, which leaves a thin rim.
    disc(b, dim(b, '#5a3320'), 0, -16, 10.5, 2.8);
    stroke(b, lit(b, CLOTHS[0]!), 1.6, [
      [-10, -10],
      [0, -8],
      [10, -10],
    ]);
  });
}

export function cushion(b: Brush, x: number, y: number, w: number, h: number, colour: string): void {
  // Here x is the left edge and y the bottom, not a middle. The corners stand out by 5% of the
  // height, so the sides look drawn in.
  round(b, lit(b, colour), [
    [x, y - h * 0.5],
    [x, y - h * 1.05],
    [x + w * 0.5, y - h],
    [x + w, y - h * 1.05],
    [x + w, y - h * 0.5],
    [x + w, y + h * 0.05],
    [x + w * 0.5, y],
    [x, y + h * 0.05],
  ]);
  dabs(
    b,
    lit(b, mix(colour, '#fff0cc', 0.6)),
    [x + w * 0.2, y - h * 0.8, w * 0.5, h * 0.55],
    7,
    w * 0.16,
    h * 0.06,
  );
}

/** A woven mat seen along the floor. */
export function mat(b: Brush, points: [Point, Point, Point, Point], colour: string): void {
  cut(b, lit(b, '#e3c48b'), points);
  const [a, c, d, e] = points;
  // Maps shares of the mat to a point on it: t runs along the edges a-c and e-d, s from the first
  // edge to the second. The corners must therefore come in order round the outline. For (0,0),
  // (100,0), (100,50), (0,50), on(0.3, 0.97) is (30, 48.5).
  const on = (t: number, s: number): Point => [
    (a[0] + (c[0] - a[0]) * t) * (1 - s) + (e[0] + (d[0] - e[0]) * t) * s,
    (a[1] + (c[1] - a[1]) * t) * (1 - s) + (e[1] + (d[1] - e[1]) * t) * s,
  ];
  for (const [from, to] of [
    [0.05, 0.12],
    [0.3, 0.36],
    [0.64, 0.7],
    [0.88, 0.95],
  ] as Point[])
    cut(b, lit(b, colour), [on(from, 0.03), on(to, 0.03), on(to, 0.97), on(from, 0.97)]);
  // Eight threads at ninths of the width leave the edges free and, coming after the bands, run
  // across the dye.
  for (let i = 1; i < 9; i++) stroke(b, half(b, '#c79f60'), 0.9, [on(0.01, i / 9), on(0.99, i / 9)]);
}
