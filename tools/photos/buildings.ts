/*
 * Paints parts of buildings with a Brush: plastered walls, carved doors, windows, roofs, a minaret
 * and rows of far houses. Shapes are laid from back to front, so a later call covers an earlier
 * one and the order of lines is part of the picture. Base colours usually go through lit, half and
 * dim, which give one surface three tones; rosettes and crenels take a colour that the caller has
 * already toned. Canvas y grows downwards, so heights are subtracted from the base. Random numbers
 * come from the brush, so an added or dropped draw changes those after it.
 */
import { between } from '../town/random';
import {
  any,
  arc,
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  glow,
  half,
  inside,
  lit,
  type Point,
  shade,
  stroke,
} from './brush';
import { mix } from './light';

export const WALLS = {
  lime: '#fbf3e2',
  cream: '#f5dfb4',
  rose: '#eab49a',
  ochre: '#e6b264',
  coral: '#cdb59a',
  sky: '#b9d5d6',
  mint: '#bdd6b8',
};
export type Wall = keyof typeof WALLS;

/** Coral stone under lime: flat from far, patched and stained from near. */
export function plaster(b: Brush, colour: string, points: Point[], rough = 1): void {
  cut(b, lit(b, colour), points);
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  // The box around the outline, as dabs are spread over a rectangle and then held to the real
  // shape by inside. Needs at least one point, since Math.min of nothing is Infinity.
  const [x, y, w, h] = [
    Math.min(...xs),
    Math.min(...ys),
    Math.max(...xs) - Math.min(...xs),
    Math.max(...ys) - Math.min(...ys),
  ];
  inside(b, points, () => {
    // One dab for 5000 square units, capped at 26 before rough is applied: a wall of 500 by 200
    // gets 20, and rough 2 can give up to 52. A rough of 0 leaves the wall flat.
    const many = Math.round(rough * Math.min(26, (w * h) / 5000));
    dabs(b, mix(lit(b, colour), half(b, colour), 0.3), [x, y, w, h], many, 70, 13);
    dabs(b, mix(lit(b, colour), '#ffffff', 0.25), [x, y, w, h], many, 60, 10);
    // Stains gather in the lowest tenth of the wall, with 14 dabs where the layers above have 20.
    dabs(
      b,
      mix(lit(b, colour), half(b, '#b98a5e'), 0.3),
      [x, y + h * 0.9, w, h * 0.1],
      Math.round(many * 0.7),
      70,
      9,
    );
  });
}

const BRASS = '#e9b84f';

function rosettes(b: Brush, colour: string, from: Point, to: Point, size: number): void {
  // Spacing is about 2.5 sizes: a line of 100 with size 4 gets 10 rosettes, centred at 5, 15 and
  // so on to 95, which leaves half a step free at both ends. Even a very short line gets two. The
  // size must be above 0, or the count becomes infinite and the loop does not end.
  const many = Math.max(2, Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / (size * 2.5)));
  for (let i = 0; i < many; i++) {
    const t = (i + 0.5) / many;
    const [x, y] = [from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t];
    cut(b, colour, [
      [x - size, y],
      [x, y - size],
      [x + size, y],
      [x, y + size],
    ]);
  }
}

/** A carved door of two leaves: a frame with a chain of rosettes, a lintel or an arch, brass on the panels. */
export function carvedDoor(
  b: Brush,
  x: number,
  base: number,
  w: number,
  h: number,
  wood = '#8a4b2c',
  arch = false,
  open = false,
): void {
  // x is the middle of the door and base its foot. The frame lies within w: a door 100 wide has
  // posts of 15 and an opening of 70.
  const left = x - w / 2;
  const frame = w * 0.15;
  const [light, mid, dark] = [lit(b, mix(wood, '#e9b27a', 0.35)), half(b, wood), dim(b, wood)];
  // The arch rises above base - h, so an arched door needs free room over its height. It comes
  // first because the frame then covers its foot.
  if (arch) {
    const top = base - h;
    cut(b, dark, [
      [left - frame * 0.4, base],
      [left - frame * 0.4, top + w * 0.08],
      ...arc(x, top, w / 2 + frame * 0.4, w * 0.5, Math.PI, Math.PI * 2),
      [left + w + frame * 0.4, base],
    ]);
    cut(b, mid, arc(x, top, w / 2 - frame * 0.3, w * 0.42, Math.PI, Math.PI * 2));
    for (let i = 0; i < 9; i++) {
      // Nine rays at the middle of equal slices of the half circle, from 190 to 350 degrees. The
      // sine is negative there, so they all point up.
      const angle = Math.PI + ((i + 0.5) / 9) * Math.PI;
      stroke(b, light, w * 0.035, [
        [x + Math.cos(angle) * w * 0.13, top + Math.sin(angle) * w * 0.11],
        [x + Math.cos(angle) * w * 0.33, top + Math.sin(angle) * w * 0.31],
      ]);
    }
    disc(b, light, x, top - 1, w * 0.08, w * 0.07);
  }
  box(b, dark, left - frame * 0.35, base - h, w + frame * 0.7, h);
  box(b, mid, left, base - h + frame * 0.35, w, h - frame * 0.35);
  const size = frame * 0.27;
  rosettes(b, light, [left + frame * 0.5, base - h + frame * 1.4], [left + frame * 0.5, base], size);
  rosettes(b, light, [left + w - frame * 0.5, base - h + frame * 1.4], [left + w - frame * 0.5, base], size);
  // The lintel follows the side chains and covers whatever of them reaches into it. It ends 1.55
  // frames below the top, which is where the opening starts, so the two numbers must change
  // together.
  box(b, dark, left, base - h + frame * 0.3, w, frame * 1.25);
  rosettes(
    b,
    light,
    [left + frame * 0.4, base - h + frame * 0.92],
    [left + w - frame * 0.4, base - h + frame * 0.92],
    size * 1.45,
  );
  const [inX, inW, inY, inH] = [left + frame, w - frame * 2, base - h + frame * 1.55, h - frame * 1.55];
  box(b, dim(b, '#3d2a30'), inX, inY, inW, inH);
  if (open) {
    inside(
      b,
      [
        [inX, inY],
        [inX + inW, inY],
        [inX + inW, base],
        [inX, base],
      ],
      () => {
        glow(b, b.hour.lamps ? '#ffb956' : '#f3d9a6', x, base - h * 0.3, h * 0.6, 0.75);
        // The floor narrows from the full opening to its middle 44 per cent, which makes it run
        // back into the room.
        cut(b, half(b, '#c98f5a'), [
          [inX, base],
          [inX + inW, base],
          [inX + inW * 0.72, base - h * 0.14],
          [inX + inW * 0.28, base - h * 0.14],
        ]);
      },
    );
    // Each open leaf takes 24 per cent of the opening and its free edge is shorter than the hinged
    // one, so it seems to swing inwards. Of an opening of 70, about 36 stay clear.
    const leaf = inW * 0.24;
    cut(b, mid, [
      [inX, inY],
      [inX + leaf, inY + 8],
      [inX + leaf, base - 7],
      [inX, base],
    ]);
    cut(b, light, [
      [inX + inW, inY],
      [inX + inW - leaf, inY + 8],
      [inX + inW - leaf, base - 7],
      [inX + inW, base],
    ]);
    return;
  }
  for (const side of [0, 1]) {
    // Leaves a gap of 3 between the leaves: an opening of 70 gives two of 33.5, the second
    // starting at 36.5. The post painted later runs over this gap.
    const leafW = inW / 2 - 1.5;
    const leafX = inX + side * (inW / 2 + 1.5);
    box(b, side ? lit(b, wood) : half(b, mix(wood, '#c07a48', 0.3)), leafX, inY, leafW, inH);
    for (let row = 0; row < 3; row++) {
      // Panels start at 6, 37 and 68 per cent of the opening and are 24 per cent high, so the last
      // ends at 92 and stays clear of the foot.
      const [px, py, pw, ph] = [
        leafX + leafW * 0.16,
        inY + inH * (0.06 + row * 0.31),
        leafW * 0.68,
        inH * 0.24,
      ];
      box(b, dark, px, py, pw, ph);
      box(b, side ? light : lit(b, wood), px + pw * 0.1, py + ph * 0.08, pw * 0.82, ph * 0.84);
      disc(b, lit(b, BRASS), px + pw / 2, py + ph / 2, Math.max(1.4, w * 0.024));
    }
  }
  box(b, dark, x - w * 0.035, inY, w * 0.07, inH);
  rosettes(b, light, [x, inY], [x, base], w * 0.02);
  for (const u of [-0.1, 0.1]) {
    // Without a new path for each ring, the second stroke would draw the first ring again and join
    // the two with a line.
    b.g.beginPath();
    b.g.arc(x + w * u, inY + inH * 0.52, w * 0.035, 0, Math.PI * 2);
    b.g.strokeStyle = lit(b, BRASS);
    b.g.lineWidth = w * 0.014;
    b.g.stroke();
  }
  shade(b, 0.6, colour => {
    box(b, colour, inX, inY, inW, inH * 0.05);
    box(b, colour, inX, inY, inW * 0.05, inH);
  });
  box(b, lit(b, '#e5d3b5'), left - frame * 0.7, base - 2, w + frame * 1.4, h * 0.035 + 2);
}

export interface Shutters {
  colour?: string;
  open?: boolean;
}

/** A window in a thick wall, with wooden bars below and shutters that stand open or shut. */
export function window(
  b: Brush,
  x: number,
  y: number,
  w: number,
  h: number,
  { colour = '#4f7f86', open = true }: Shutters = {},
): void {
  const glowing = b.hour.lamps;
  box(b, dim(b, '#d7c2a2'), x - w / 2 - 3, y - 3, w + 6, h + 6);
  // Shut shutters hide the opening, so a shut window shows no lamp light even at an hour with
  // lamps, and gets no bars or sill.
  if (!open) {
    for (const side of [0, 1]) {
      const u = x - w / 2 + (side * w) / 2;
      box(b, side ? lit(b, colour) : half(b, colour), u, y, w / 2 - 0.7, h);
      for (let i = 1; i < 7; i++)
        stroke(b, dim(b, colour), 1.1, [
          [u + 3, y + (h * i) / 7],
          [u + w / 2 - 4, y + (h * i) / 7],
        ]);
    }
    return;
  }
  box(b, glowing ? '#ffc566' : dim(b, '#4a3c48'), x - w / 2, y, w, h);
  // The glow goes under the bars, which then stand dark against the light.
  if (glowing) glow(b, '#ffb34d', x, y + h / 2, w * 1.7, 0.55);
  for (let i = 1; i < 5; i++)
    stroke(b, dim(b, '#8a5a3a'), Math.max(1, w * 0.045), [
      [x - w / 2 + (w * i) / 5, y],
      [x - w / 2 + (w * i) / 5, y + h],
    ]);
  stroke(b, dim(b, '#8a5a3a'), Math.max(1, w * 0.05), [
    [x - w / 2, y + h * 0.5],
    [x + w / 2, y + h * 0.5],
  ]);
  for (const side of [-1, 1]) {
    // An open leaf is 0.42 of w wide, less than the half it covers when shut, as it is seen at a
    // slant. With x 100 and w 40 the leaves reach from 63.2 to 136.8, so leave room at the sides.
    const [near, far] = [x + (side * w) / 2, x + side * w * 0.92];
    const leaf: Point[] = [
      [near, y - 1],
      [far, y + 3],
      [far, y + h + 1],
      [near, y + h + 1],
    ];
    cut(b, side < 0 ? lit(b, colour) : half(b, colour), leaf);
    for (let i = 1; i < 7; i++) {
      const v = y + (h * i) / 7;
      stroke(b, dim(b, colour), 1.1, [
        [near + side * 2, v],
        [far - side * 2, v + 1.5],
      ]);
    }
  }
  shade(b, 0.5, dark => box(b, dark, x - w / 2, y, w, h * 0.09));
  box(b, lit(b, '#e9d8b8'), x - w / 2 - 6, y + h + 2, w + 12, 5);
}

/** Palm thatch, ragged at the eaves. */
export function thatch(b: Brush, x: number, eave: number, w: number, h: number, ridge = 0.55): void {
  const colour = '#b58a55';
  const edge: Point[] = [];
  // Runs from right to left because the outline arrives here from the right end of the eave; the
  // other direction would make it cross itself.
  for (let u = x + w; u >= x; u -= 9) edge.push([u, eave + between(b.rnd, 0, 7)]);
  // The ridge is a share of w centred over the eave: 200 wide with 0.55 gives a ridge of 110, set
  // in by 45 at both ends.
  const roof: Point[] = [
    [x + (w * (1 - ridge)) / 2, eave - h],
    [x + w - (w * (1 - ridge)) / 2, eave - h],
    [x + w + 6, eave],
    ...edge,
    [x - 6, eave],
  ];
  cut(b, lit(b, colour), roof);
  inside(b, roof, () => {
    dabs(b, half(b, '#8f6a40'), [x, eave - h, w, h], Math.round(w / 5), 26, 2.2, 1.57);
    dabs(b, lit(b, '#e0bd85'), [x, eave - h, w, h], Math.round(w / 6), 24, 2.2, 1.57);
    for (const t of [0.36, 0.7])
      shade(b, 0.4, dark =>
        stroke(b, dark, 2.4, [
          [x - 10, eave - h * (1 - t)],
          [x + w / 2, eave - h * (1 - t) + 2],
          [x + w + 10, eave - h * (1 - t)],
        ]),
      );
  });
}

/** The village's minaret: white, round and tapering, like nothing else on the coast. */
export function minaret(b: Brush, x: number, base: number, h: number): void {
  // Half the width at the foot, not the whole: a height of 300 gives 51 to each side of x.
  const w = h * 0.17;
  const white = '#fdf8ea';
  const body: Point[] = [
    [x - w, base],
    [x - w * 0.62, base - h * 0.72],
    ...arc(x, base - h * 0.74, w * 0.6, h * 0.2, Math.PI, Math.PI * 2),
    [x + w * 0.62, base - h * 0.72],
    [x + w, base],
  ];
  cut(b, lit(b, white), body);
  inside(b, body, () => {
    // This shadow and the darker, narrower one after it start outside the tower, so the outline
    // trims them and the taper shows in three tones.
    cut(b, half(b, white), [
      [x - w * 1.1, base],
      [x - w * 1.1, base - h],
      [x - w * 0.1, base - h],
      [x - w * 0.3, base],
    ]);
    cut(b, dim(b, white), [
      [x - w * 1.1, base],
      [x - w * 1.1, base - h],
      [x - w * 0.38, base - h],
      [x - w * 0.62, base],
    ]);
    for (const t of [0.3, 0.56, 0.74])
      stroke(b, mix(dim(b, white), lit(b, white), 0.35), h * 0.012, [
        [x - w, base - h * t],
        [x, base - h * t + h * 0.012],
        [x + w, base - h * t],
      ]);
  });
  for (const [u, t] of [
    [0.12, 0.64],
    [0.15, 0.4],
    [0.1, 0.8],
  ] as Point[])
    box(b, dim(b, '#6b5a68'), x + w * u, base - h * t, w * 0.16, h * 0.05);
  // Starts just inside the dome, whose top is at 0.94 of h, so no gap shows and the whole tower
  // measures h.
  stroke(b, half(b, '#b98a3c'), h * 0.012, [
    [x, base - h * 0.93],
    [x, base - h],
  ]);
}

/** Houses seen from far: a row of flat-roofed blocks from left to right. */
export function skyline(
  b: Brush,
  base: number,
  from: number,
  to: number,
  high: number,
  walls: Wall[] = ['lime', 'cream', 'coral', 'lime', 'rose'],
): void {
  // The step is at the end of the body because it depends on the random width. high must be above
  // 0, or x would not move on. The last house may pass the right end.
  for (let x = from; x < to; ) {
    const [w, h] = [between(b.rnd, high * 0.7, high * 1.35), between(b.rnd, high * 0.55, high)];
    const colour = WALLS[any(b, walls)];
    box(b, lit(b, colour), x, base - h, w, h);
    box(b, dim(b, colour), x, base - h, w * 0.26, h);
    if (b.rnd() < 0.4) thatch(b, x + w * 0.06, base - h - 1, w * 0.88, high * 0.3, 0.6);
    else box(b, half(b, colour), x - 1, base - h - 2, w + 2, high * 0.05 + 1);
    for (let u = x + w * 0.36; u < x + w - high * 0.1; u += high * 0.25)
      for (let v = base - h + high * 0.14; v < base - high * 0.16; v += high * 0.3)
        if (b.rnd() < 0.75) {
          // The second random number is drawn only when lamps are lit, so the same seed gives
          // another row of houses at dusk than at noon.
          box(
            b,
            b.hour.lamps && b.rnd() < 0.6 ? '#ffc566' : dim(b, '#6b5560'),
            u,
            v,
            high * 0.085,
            high * 0.14,
          );
        }
    // The next house may start up to 14 per cent inside this one and cover its edge, so no sky
    // shows between them.
    x += w * between(b.rnd, 0.86, 1);
  }
}

/** Battlements along a roof. */
export function crenels(b: Brush, colour: string, x: number, y: number, w: number, size: number): void {
  const many = Math.max(2, Math.round(w / (size * 1.9)));
  for (let i = 0; i < many; i++) {
    // A tooth fills 0.66 of its step: with w 190 and size 10 there are 10 steps of 19, each with a
    // tooth of about 12.5. Its foot goes 1 below y to hide the seam with the roof.
    const u = x + ((i + 0.15) / many) * w;
    cut(b, colour, [
      [u, y + 1],
      [u, y - size * 0.6],
      [u + (w / many) * 0.33, y - size],
      [u + (w / many) * 0.66, y - size * 0.6],
      [u + (w / many) * 0.66, y + 1],
    ]);
  }
}
