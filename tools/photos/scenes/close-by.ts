/*
 * Builds close pictures out of layers, as painters that take a brush and props that also take the
 * height of their ground line. wallTop paints a view and a wall and then hands its props the line
 * they sit on, while celebration sets up a room and a table for a drawing such as birthdayCake or
 * trophy. These two use fixed picture coordinates that match that table. rain wraps a finished
 * painter, and henna fills the whole picture by itself.
 */
import { between } from '../../town/random';
import { dhow } from '../boats';
import {
  at,
  type Brush,
  box,
  dabs,
  dim,
  disc,
  form,
  glow,
  HEIGHT,
  half,
  lit,
  type Point,
  round,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { minaret, plaster, skyline, WALLS, type Wall } from '../buildings';
import { mix } from '../light';
import { palm, sea, shore, sky } from '../nature';
import { CLOTHS, flags } from '../things';
import type { Prop } from './scene';

/** What people hold their phone at: close, quick, and with somebody they know in it. */

/** A low wall with the town or the sea behind it, and whoever sits on it. */
export const wallTop =
  ({ wall, town = false, props = [] }: { wall: Wall; town?: boolean; props?: Prop[] }) =>
  (b: Brush): void => {
    // The view is painted from back to front, and the wall then covers whatever reaches below it.
    sky(b, 250, 0.72, 3);
    if (town) {
      skyline(b, 292, -20, 680, 78);
      minaret(b, 470, 300, 200);
      palm(b, 90, 330, 230, 0.06);
    } else {
      shore(b, 250, -40, 300, 20);
      sea(b, 250, 360, 0.72);
      dhow(b, 130, 284, 0.6);
    }
    const colour = WALLS[wall];
    // Shapes that span the picture start at -6 and end beyond the right side, so no edge shows
    // inside the frame.
    plaster(b, colour, [
      [-6, 320],
      [646, 320],
      [646, 490],
      [-6, 490],
    ]);
    // The pale top runs from y 308 to 328 and covers the upper edge of the plaster at 320. The
    // shade right under it makes it stand out from the wall.
    box(b, mix(lit(b, colour), '#ffffff', 0.4), -6, 308, WIDTH + 12, 20);
    shade(b, 0.4, dark => box(b, dark, -6, 328, WIDTH + 12, 8));
    // Props come last, in list order. Their ground line is 312, 4 below the upper edge of the
    // wall's top, so they rest on it and not behind it.
    for (const prop of props) prop(b, 312);
  };

/** A shower over a picture. */
export const rain =
  (draw: (b: Brush) => void) =>
  (b: Brush): void => {
    // The picture is painted first, then darkened, and only then rained on. Darkening later would
    // dull the drops as well.
    draw(b);
    shade(b, 0.5, dark => box(b, dark, -6, -6, WIDTH + 12, HEIGHT + 12));
    for (let i = 0; i < 130; i++) {
      // Streaks lean left as they fall, so starts reach 80 past the right edge to keep that side
      // covered. One that is 40 long ends 8.8 further left and 40 lower.
      const [x, y, long] = [b.rnd() * (WIDTH + 80), b.rnd() * HEIGHT, between(b.rnd, 16, 40)];
      stroke(b, `${lit(b, '#ffffff')}77`, between(b.rnd, 0.8, 2), [
        [x, y],
        [x - long * 0.22, y + long],
      ]);
    }
    // Flat rings where drops hit the ground. They always fall between y 400 and 470, whatever the
    // wrapped picture shows there, so it should have its ground in that strip.
    for (let i = 0; i < 12; i++) {
      const [x, y] = [between(b.rnd, 130, 520), between(b.rnd, 400, 470)];
      b.g.strokeStyle = `${lit(b, '#ffffff')}88`;
      b.g.lineWidth = 1.6;
      b.g.beginPath();
      b.g.ellipse(x, y, 13, 4, 0, 0, 7);
      b.g.stroke();
    }
  };

/**
 * The origin is the lower end of the stick, raised by lift above the ground line, so it can be put
 * in a hand. The canopy is painted after the stick and hides its tip.
 */
export const umbrella =
  (x: number, lift: number, size: number, colour: string): Prop =>
  (b, y) =>
    at(b, x, y - lift, size, false, () => {
      stroke(b, dim(b, '#5a4a48'), 3, [
        [0, 0],
        [0, -70],
      ]);
      form(
        b,
        lit(b, colour),
        'M-56,-62 C-50,-104 50,-104 56,-62 C46,-70 36,-70 28,-62 C18,-70 8,-70 0,-62 C-8,-70 -18,-70 -28,-62 C-36,-70 -46,-70 -56,-62 Z',
      );
      // This darker part follows the left outline and lower scallops of the canopy above, so the
      // two paths have to be changed together.
      form(
        b,
        dim(b, colour),
        'M-56,-62 C-52,-88 -20,-96 0,-96 C-20,-90 -26,-76 -28,-62 C-36,-70 -46,-70 -56,-62 Z',
      );
    });

/** Something to celebrate, on a table before a wall. */
export const celebration =
  (wall: Wall, draw: (b: Brush) => void) =>
  (b: Brush): void => {
    plaster(b, WALLS[wall], [
      [-6, -6],
      [646, -6],
      [646, 360],
      [-6, 360],
    ]);
    // Two strings of flags overlap between x 320 and 330, which makes them look like one line with
    // a fixing in the middle.
    flags(b, [-10, 40], [330, 60], 9, 30);
    flags(b, [320, 60], [650, 36], 9, 30);
    // The table starts at 352 and covers the last 8 of the plaster, so no gap is left between wall
    // and table.
    box(b, lit(b, '#a8683f'), -6, 352, WIDTH + 12, 140);
    dabs(b, half(b, '#8f5636'), [0, 360, WIDTH, 110], 16, 170, 3);
    shade(b, 0.4, dark => box(b, dark, -6, 352, WIDTH + 12, 6));
    draw(b);
  };

export const birthdayCake = (b: Brush): void => {
  shade(b, 0.5, dark => disc(b, dark, 328, 404, 164, 16));
  disc(b, lit(b, '#fbf4e4'), 320, 396, 160, 17);
  // Half width, base, height and colour of each tier, the lower one first. It rises from 390 to
  // 312, and the upper one starts at 314, so the two overlap slightly.
  for (const [w, y, h, colour] of [
    [126, 390, 78, '#f6dfae'],
    [84, 314, 66, '#d9738a'],
  ] as const) {
    box(b, lit(b, colour), 320 - w, y - h, w * 2, h);
    box(b, half(b, colour), 320 - w, y - h, w * 0.5, h);
    disc(b, half(b, colour), 320, y, w, 11);
    const icing: Point[] = [[320 - w, y - h]];
    // Nine points cross the full width in steps of w / 4, hanging 12 and 32 below the top in turn.
    // On the lower tier that gives y 324 and 344 at steps of 31.5.
    for (let i = 0; i <= 8; i++) icing.push([320 - w + (i * w) / 4, y - h + (i % 2 ? 32 : 12)]);
    round(b, lit(b, '#fffaf0'), [...icing, [320 + w, y - h - 6], [320 - w, y - h - 6]]);
    disc(b, lit(b, '#fffaf0'), 320, y - h, w, 11);
  }
  for (let i = 0; i < 7; i++) {
    const x = 262 + i * 19.5;
    const y = 246 + (i % 2) * 5;
    // The remainder lets the colours start again if there are fewer cloths than candles.
    box(b, lit(b, CLOTHS[i % CLOTHS.length]!), x - 3, y - 36, 6, 36);
    // The glow comes before the flame, so the flame keeps its sharp edge on top of it.
    glow(b, '#ffc860', x, y - 46, 30, 0.9);
    form(b, '#ffe08a', 'M0,-14 C7,-4 6,4 0,5 C-6,4 -7,-4 0,-14 Z', x, y - 42);
  }
  for (const [x, colour] of [
    [120, '#2f7f8c'],
    [530, '#e0a03a'],
  ] as const) {
    shade(b, 0.4, dark => box(b, dark, x - 26, 392, 62, 8));
    box(b, lit(b, colour), x - 32, 334, 64, 62);
    box(b, lit(b, '#fbeed0'), x - 5, 334, 10, 62);
    form(b, lit(b, '#fbeed0'), 'M0,0 C-24,-24 -30,-4 0,0 C30,-4 24,-24 0,0 Z', x, 334);
  }
};

export const trophy = (b: Brush): void => {
  const gold = '#e3ac3c';
  shade(b, 0.5, dark => disc(b, dark, 330, 412, 110, 13));
  // The handles go first, and the cup then covers their inner parts.
  for (const side of [-1, 1]) {
    b.g.strokeStyle = half(b, gold);
    b.g.lineWidth = 15;
    b.g.beginPath();
    b.g.ellipse(320 + side * 92, 178, 36, 46, 0, 0, 7);
    b.g.stroke();
  }
  form(
    b,
    lit(b, gold),
    'M-96,-170 L96,-170 C92,-60 60,-14 18,-4 L22,44 L-22,44 L-18,-4 C-60,-14 -92,-60 -96,-170 Z',
    320,
    292,
  );
  // The dark side repeats the cup's left outline and uses the same origin, so it fits only as long
  // as both paths agree.
  form(
    b,
    dim(b, gold),
    'M-96,-170 L-52,-170 C-52,-70 -30,-20 -8,-4 L-8,44 L-22,44 L-18,-4 C-60,-14 -92,-60 -96,-170 Z',
    320,
    292,
  );
  form(b, lit(b, '#fff0c4'), 'M50,-150 L66,-150 C64,-90 54,-60 40,-44 C48,-80 50,-110 50,-150 Z', 320, 292);
  // The opening lies at y 122, which is 292 - 170, and is 96 wide to each side like the top of the
  // cup. Moving the cup means moving these ellipses too.
  disc(b, half(b, gold), 320, 122, 96, 13);
  disc(b, dim(b, '#8a5a2c'), 320, 123, 82, 9);
  box(b, half(b, '#5a3a2a'), 258, 334, 124, 66);
  box(b, lit(b, gold), 278, 350, 84, 32);
  at(b, 320, 216, 0.7, false, () => dhow(b, 0, 0, 0.9, false, '#fff0c4', '#8a5a2c'));
  shade(b, 0.5, dark => disc(b, dark, 530, 404, 46, 9));
  disc(b, lit(b, '#fbf4e4'), 524, 362, 42);
  disc(b, dim(b, '#3a3238'), 528, 358, 14);
  for (const [x, y] of [
    [494, 346],
    [526, 326],
    [558, 372],
    [512, 396],
  ] as Point[])
    disc(b, dim(b, '#3a3238'), x, y, 8);
};

/** A basket that has been taken over. */
export const kittens =
  (x: number, size = 1.5): Prop =>
  (b, y) =>
    at(b, x, y, size, false, () => {
      shade(b, 0.4, dark => disc(b, dark, 6, 0, 92, 9));
      // The two outer heads come first and the middle one overlaps them. The basket is painted
      // after all three, so the chins of the outer pair disappear behind its rim at -56.
      for (const [u, v, coat, belly] of [
        [-44, -66, '#e09a4c', '#fbe8c8'],
        [42, -64, '#6f6268', '#cfc6c8'],
        [0, -80, '#f4ead6', '#ffffff'],
      ] as const) {
        form(b, lit(b, coat), 'M-24,6 L-25,-27 L-9,-16 L9,-16 L25,-27 L24,6 C22,30 -22,30 -24,6 Z', u, v);
        for (const side of [-1, 1]) {
          // One ear is drawn and the last argument mirrors it for the left side.
          form(b, lit(b, '#e8a09a'), 'M21,-18 L20,-7 L13,-13 Z', u, v, 1, side < 0);
          disc(b, '#2b2430', u + side * 9, v, 3.2, 4);
          // The glint is shifted the same way in both eyes and not mirrored, as light from one
          // side would fall.
          disc(b, '#ffffff', u + side * 9 + 1, v - 1.4, 1.1);
        }
        disc(b, lit(b, belly), u, v + 11, 11, 7);
        disc(b, half(b, '#d9738a'), u, v + 8, 2.6, 2);
        for (const t of [-6, 0, 6])
          stroke(b, half(b, mix(coat, '#5a3a2a', 0.4)), 2.4, [
            [u + t, v - 17],
            [u + t, v - 10],
          ]);
      }
      form(b, lit(b, '#cf9d57'), 'M-88,-56 L88,-56 L68,0 L-68,0 Z');
      form(b, dim(b, '#cf9d57'), 'M-88,-56 L-52,-56 L-42,0 L-68,0 Z');
      // Each woven line narrows with the basket. At v -42 it ends near 82 on either side, where
      // the basket is 83 wide.
      for (const v of [-42, -28, -14])
        stroke(b, half(b, '#96652f'), 3, [
          [-68 + v * 0.34, v],
          [0, v + 3],
          [68 - v * 0.34, v],
        ]);
      stroke(b, lit(b, '#e3c48b'), 9, [
        [-88, -56],
        [0, -51],
        [88, -56],
      ]);
    });

/** A pipe in the wall that has had enough. */
export const leak =
  (x: number): Prop =>
  (b, y) => {
    stroke(b, half(b, '#8a8f86'), 13, [
      [x - 120, y - 120],
      [x, y - 120],
    ]);
    stroke(b, half(b, '#8a8f86'), 13, [
      [x, y - 120],
      [x, y - 20],
    ]);
    // The collar sits over the upright pipe where the jets begin, and so hides their start less
    // than it marks it.
    box(b, dim(b, '#6b6f68'), x - 12, y - 86, 24, 14);
    for (const [u, v] of [
      [60, 20],
      [84, 34],
      [104, 30],
    ] as Point[])
      stroke(b, `${lit(b, '#bfe6ee')}dd`, 6, [
        [x + 8, y - 80],
        [x + u * 0.7, y - 92],
        [x + u, y + v],
      ]);
    // The puddle lies about 34 below the ground line, so a scene that uses this prop needs floor
    // there.
    disc(b, lit(b, '#8fc6d0'), x + 90, y + 34, 120, 17);
    disc(b, lit(b, '#cfeaf0'), x + 70, y + 30, 60, 6);
    for (let i = 0; i < 12; i++)
      disc(b, lit(b, '#dff3f6'), x + 50 + b.rnd() * 80, y + 14 - b.rnd() * 50, 2.4);
  };

/** A hand with henna still wet. */
export const henna = (b: Brush): void => {
  b.g.fillStyle = lit(b, '#2f7f8c');
  b.g.fillRect(0, 0, WIDTH, HEIGHT);
  for (let i = 0; i < 5; i++) box(b, lit(b, i % 2 ? '#fbeed0' : '#e0a03a'), -6, 16 + i * 12, WIDTH + 12, 5);
  for (let i = 0; i < 5; i++) box(b, lit(b, i % 2 ? '#fbeed0' : '#e0a03a'), -6, 410 + i * 12, WIDTH + 12, 5);
  const skin = '#a8714a';
  shade(b, 0.5, dark => disc(b, dark, 330, 262, 170, 92, -0.05));
  const fingers: [Point, Point, number][] = [
    [[380, 176], [540, 106], 34],
    [[396, 210], [580, 172], 36],
    [[396, 246], [574, 242], 35],
    [[384, 282], [534, 308], 31],
  ];
  // Fingers are painted before the palm, which covers their roots and joins them into one hand.
  for (const [from, to, wide] of fingers) stroke(b, lit(b, skin), wide, [from, to]);
  stroke(b, lit(b, skin), 40, [
    [260, 320],
    [340, 396],
    [420, 404],
  ]);
  // The wrist starts at x -40, outside the picture, so the arm seems to come in from the edge.
  stroke(b, lit(b, skin), 96, [
    [-40, 246],
    [200, 240],
  ]);
  round(b, lit(b, skin), [
    [170, 190],
    [270, 140],
    [390, 150],
    [430, 220],
    [410, 300],
    [320, 344],
    [220, 330],
    [170, 290],
  ]);
  const ink = half(b, '#5f2a1a');
  for (const [from, to] of fingers)
    for (let i = 0; i < 6; i++) {
      // Marks run from 0.24 to 0.89 of the finger, clear of the tip, with chevrons and dots in
      // turn. The first on the upper finger is at about (418, 159).
      const t = 0.24 + i * 0.13;
      const [x, y] = [from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t];
      if (i % 2) disc(b, ink, x, y, 7);
      else
        stroke(b, ink, 3.4, [
          [x - 2, y - 13],
          [x + 5, y],
          [x - 2, y + 13],
        ]);
    }
  for (const [r, size, many] of [
    [54, 9, 16],
    [34, 12, 8],
  ] as const)
    for (let i = 0; i < many; i++) {
      // Spreads the petals evenly over a full turn of about 6.283. The same angle turns each
      // ellipse, so its long side points away from the centre.
      const turn = (i / many) * 6.283;
      disc(b, ink, 300 + Math.cos(turn) * r, 240 + Math.sin(turn) * r, size, size * 0.45, turn);
    }
  disc(b, ink, 300, 240, 13);
  disc(b, lit(b, skin), 300, 240, 6);
  // Each zigzag piece ends at x + 22, where the next begins, so the eight pieces join into a band.
  // The lower row mirrors the upper, with a dot between them.
  for (let x = 10; x < 170; x += 22) {
    stroke(b, ink, 3.6, [
      [x, 206],
      [x + 11, 222],
      [x + 22, 206],
    ]);
    disc(b, ink, x + 11, 246, 6);
    stroke(b, ink, 3.6, [
      [x, 284],
      [x + 11, 268],
      [x + 22, 284],
    ]);
  }
};
