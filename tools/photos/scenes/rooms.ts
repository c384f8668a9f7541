/*
 * Paints the full-size settings: roof terrace, courtyard, bedroom, arch, window and a crowd of
 * roofs. Each function takes its options first and returns a painter that works on a brush, from
 * the sky or the back wall to the nearest things. There is no depth but the order of the calls, so
 * moving one changes what hides what. Except in the bedroom, the caller's props come last, in list
 * order, each handed that scene's own ground line. Wall colours are looked up by name and then
 * toned by the brush; where lamps are lit, some scenes change their light.
 */
import { between } from '../../town/random';
import { dhow } from '../boats';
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
  HEIGHT,
  half,
  inside,
  lit,
  type Point,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { crenels, minaret, plaster, skyline, thatch, WALLS, type Wall, window } from '../buildings';
import { mix } from '../light';
import { birds, bush, palm, sea, shore, sky } from '../nature';
import { CLOTHS, cloth, coffeePot, cup, cushion, lamp, mat, pot } from '../things';
import type { Prop } from './scene';

interface Roof {
  view?: 'sea' | 'village' | 'minaret';
  /**
   * Colours the mat and one cushion, and is mixed into another.
   */
  bed?: string;
  tea?: boolean;
  makuti?: boolean;
  props?: Prop[];
}

/** On the roof, in the shade of the thatch, above everybody else's. */
export const roof =
  ({ view = 'village', bed = '#c1452f', tea = true, makuti = true, props = [] }: Roof) =>
  (b: Brush): void => {
    sky(b, 250, 0.7, 3);
    if (view === 'sea') {
      shore(b, 250, 380, 660, 18);
      sea(b, 250, 380);
      dhow(b, 440, 292, 0.62);
      dhow(b, 250, 268, 0.28, true);
    } else {
      sea(b, 232, 340);
      skyline(b, 300, -10, 700, 52);
      // Stands between the two rows of houses, as the palms do, so that the nearer row painted
      // below can cover its foot.
      if (view === 'minaret') minaret(b, 420, 316, 170);
      for (const [x, h] of [
        [150, 96],
        [548, 110],
      ] as Point[])
        palm(b, x, 330, h, 0.05);
      skyline(b, 352, -30, 680, 62, ['lime', 'rose', 'cream']);
    }
    const wall = WALLS.lime;
    box(b, half(b, wall), -6, 338, WIDTH + 12, 40);
    crenels(b, half(b, wall), -6, 340, WIDTH + 12, 20);
    // The floor starts at 374 and the parapet ends at 378, so the overlap leaves no seam.
    box(b, lit(b, '#ecd5ad'), -6, 374, WIDTH + 12, 110);
    mat(
      b,
      [
        [120, 392],
        [540, 392],
        [610, 474],
        [50, 474],
      ],
      bed,
    );
    // The roof overhead with its two posts and a beam. The beam comes last, over the thatch edge
    // and the posts, and the posts end at 382, just on the floor.
    if (makuti) {
      cut(b, dim(b, '#9a7448'), [
        [-6, -6],
        [WIDTH + 6, -6],
        [WIDTH + 6, 62],
        [320, 34],
        [-6, 66],
      ]);
      dabs(b, half(b, '#b58a55'), [0, -10, WIDTH, 60], 70, 44, 2.4, 1.5);
      for (const x of [38, 606]) {
        box(b, half(b, '#8a6546'), x - 7, 30, 14, 352);
        box(b, dim(b, '#8a6546'), x - 7, 30, 5, 352);
      }
      stroke(b, dim(b, '#7a5638'), 9, [
        [-6, 64],
        [320, 38],
        [646, 62],
      ]);
    }
    box(b, half(b, '#8a5a3a'), 110, 404, 250, 12);
    for (const x of [118, 344]) box(b, dim(b, '#8a5a3a'), x, 410, 10, 44);
    cushion(b, 106, 406, 258, 28, '#f7ecd4');
    cushion(b, 112, 384, 76, 46, bed);
    cushion(b, 180, 386, 58, 38, mix(bed, '#f0c060', 0.55));
    if (tea) {
      disc(b, half(b, '#8a5a3a'), 470, 436, 66, 13);
      disc(b, lit(b, '#dca343'), 470, 431, 58, 10);
      coffeePot(b, 452, 430, 0.62);
      cup(b, 492, 433, 0.8);
      cup(b, 514, 428, 0.8);
    }
    // Props go on top of everything, the tea table included; a later one covers an earlier one.
    for (const prop of props) prop(b, 452);
  };

interface Court {
  wall: Wall;
  pool?: boolean;
  tree?: 'palm' | 'bush';
  /**
   * Reaches the bush alone; with a palm it has no effect.
   */
  flowers?: string;
  props?: Prop[];
}

/** The yard in the middle of a house: arches around, sky above, something green and a cool floor. */
export const courtyard =
  ({ wall, pool = true, tree = 'palm', flowers = '#e0557a', props = [] }: Court) =>
  (b: Brush): void => {
    const colour = WALLS[wall];
    sky(b, 150, 0.5, 1);
    plaster(b, colour, [
      [70, 44],
      [570, 44],
      [570, 356],
      [70, 356],
    ]);
    // The side walls run from the picture's edge in to the corners of the back wall, so their
    // inner points must match the 70, 570, 44 and 356 used above. The left one is darker than the
    // right.
    cut(b, dim(b, colour), [
      [-6, -30],
      [70, 44],
      [70, 356],
      [-6, 460],
    ]);
    cut(b, mix(lit(b, colour), half(b, colour), 0.3), [
      [646, -30],
      [570, 44],
      [570, 356],
      [646, 460],
    ]);
    crenels(b, lit(b, colour), 70, 46, 500, 16);
    box(b, half(b, colour), 70, 176, 500, 12);
    // Each arch is a dark opening whose round top is an ellipse of 52 by 56 about (x, 262),
    // followed from left to right over the top, which peaks at 206, below the band at 176.
    for (const x of [150, 320, 490]) {
      cut(b, dim(b, '#6b4a50'), [
        [x - 52, 356],
        [x - 52, 262],
        ...arc(x, 262, 52, 56, Math.PI, Math.PI * 2),
        [x + 52, 356],
      ]);
      // Comes between the dark opening and its door, so the door stands out against the glow.
      if (b.hour.lamps) glow(b, '#ffb34d', x, 320, 90, 0.8);
      box(b, dim(b, '#5a3a30'), x - 22, 282, 44, 74);
      window(b, x, 92, 40, 60, { colour: '#8a5a3a' });
    }
    shade(b, b.hour.lamps ? 0.15 : 0.42, dark =>
      cut(b, dark, [
        [70, 44],
        [330, 44],
        [200, 356],
        [70, 356],
      ]),
    );
    cut(b, lit(b, '#e8cfa5'), [
      [70, 356],
      [570, 356],
      [660, 490],
      [-20, 490],
    ]);
    // Four joints in the paving. Each goes 20 further out on both sides for 28 down, nearly the
    // slope of the floor's edges, which run 90 out over 134.
    for (let i = 1; i < 5; i++)
      stroke(b, half(b, '#cfb080'), 1.4, [
        [70 - i * 20, 356 + i * 28],
        [570 + i * 20, 356 + i * 28],
      ]);
    if (pool) {
      cut(b, lit(b, '#fbf1da'), [
        [196, 384],
        [444, 384],
        [492, 454],
        [148, 454],
      ]);
      // Lies within the pale rim, 12 in from its sides at the far end and 20 at the near end, so
      // the border widens towards the viewer.
      const water: Point[] = [
        [208, 392],
        [432, 392],
        [472, 446],
        [168, 446],
      ];
      cut(b, lit(b, '#4fb3b4'), water);
      // The clip is needed because the glints are scattered over 190 to 460, wider than the
      // water's far edge of 208 to 432.
      inside(b, water, () => {
        cut(b, lit(b, '#2f8f9a'), [
          [168, 446],
          [208, 392],
          [280, 392],
          [300, 446],
        ]);
        dabs(b, '#f2fffa', [190, 396, 270, 46], 12, 60, 2.4);
      });
    }
    if (tree === 'palm') palm(b, 112, 412, 250, 0.08);
    else bush(b, 100, 414, 150, 190, flowers);
    pot(b, 540, 402, 60, 'palm');
    pot(b, 590, 446, 68, 'bloom');
    lamp(b, 320, 196, 1);
    // The ground line of 440 is above the nearer pot at 446, yet props are painted later and would
    // cover it where they meet.
    for (const prop of props) prop(b, 440);
  };

interface Room {
  wall: Wall;
  spread: string;
  /**
   * Adds a potted palm to the left of the bed.
   */
  seat?: boolean;
}

/** A bedroom: niches in the plaster, a high bed under its net, morning on the floor. */
export const room =
  ({ wall, spread, seat }: Room) =>
  (b: Brush): void => {
    const colour = WALLS[wall];
    plaster(b, mix(colour, '#fbf3e2', 0.4), [
      [-6, -6],
      [WIDTH + 6, -6],
      [WIDTH + 6, 352],
      [-6, 352],
    ]);
    for (let x = 20; x < WIDTH; x += 74) {
      box(b, half(b, '#7a5638'), x, -6, 16, 34);
      box(b, dim(b, '#7a5638'), x, 22, 16, 8);
    }
    // Twelve niches, at x = 50, 102, 154, 206 and y = 78, 144, 210.
    for (let row = 0; row < 3; row++)
      for (let i = 0; i < 4; i++) {
        const [x, y] = [50 + i * 52, 78 + row * 66];
        cut(b, dim(b, colour), [
          [x - 18, y + 44],
          [x - 18, y + 10],
          ...arc(x, y + 10, 18, 16, Math.PI, Math.PI * 2, 6),
          [x + 18, y + 44],
        ]);
        // Picks 0 to 3: a ball, a jar, a bowl, or for 3 nothing, which leaves the niche empty. The
        // tint is chosen before that is known, for empty niches too.
        const what = Math.floor(b.rnd() * 4);
        const tint = lit(b, any(b, CLOTHS));
        if (what === 0) disc(b, tint, x, y + 30, 12);
        if (what === 1)
          cut(b, tint, [
            [x - 7, y + 44],
            [x - 10, y + 28],
            [x - 4, y + 18],
            [x + 4, y + 18],
            [x + 10, y + 28],
            [x + 7, y + 44],
          ]);
        if (what === 2)
          cut(b, tint, [
            [x - 13, y + 32],
            [x + 13, y + 32],
            [x + 6, y + 44],
            [x - 6, y + 44],
          ]);
      }
    window(b, 300, 96, 62, 120, { colour: '#6f9a94' });
    box(b, lit(b, '#c98f62'), -6, 352, WIDTH + 12, 140);
    dabs(b, half(b, '#a86f48'), [0, 356, WIDTH, 120], 26, 120, 3);
    mat(
      b,
      [
        [60, 388],
        [300, 388],
        [280, 466],
        [10, 466],
      ],
      '#2f7f8c',
    );
    // Sunlight on the floor, left out when lamps are lit. Adding aa, an alpha of about two thirds,
    // works only while lit returns a six-digit hex colour.
    if (!b.hour.lamps)
      cut(b, `${lit(b, '#fff2c8')}aa`, [
        [250, 366],
        [330, 366],
        [290, 450],
        [190, 450],
      ]);
    const wood = '#7d4526';
    const posts: Point[] = [
      [372, 60],
      [606, 60],
    ];
    for (const [x, y] of posts) {
      box(b, dim(b, wood), x - 5, y, 10, 330);
      for (let v = y + 24; v < 300; v += 34) disc(b, half(b, wood), x, v, 8, 6);
    }
    box(b, dim(b, wood), 366, 54, 246, 9);
    // Pairs of post and gather, not points: the first number is the post's x, the second how far
    // in the net is drawn at 190. Both halves meet at 489, midway between the posts, and the tests
    // against 400 turn the hem inwards: the left one goes to 386 and 392, the right one to 592 and
    // 586.
    for (const [x, u] of [
      [372, 420],
      [606, 560],
    ] as Point[]) {
      b.g.globalAlpha = 0.72;
      cut(b, lit(b, '#fffdf4'), [
        [x, 60],
        [489, 60],
        [u, 190],
        [x + (x < 400 ? 14 : -14), 240],
        [x + (x < 400 ? 20 : -20), 340],
        [x, 344],
      ]);
      // There is no save around the net, so the alpha must be set back by hand or the bed would be
      // see-through.
      b.g.globalAlpha = 1;
    }
    box(b, half(b, wood), 372, 270, 234, 50);
    cushion(b, 384, 316, 96, 40, '#fffaf0');
    cushion(b, 490, 316, 96, 40, '#fffaf0');
    box(b, lit(b, spread), 352, 316, 268, 58);
    box(b, lit(b, '#fbeed0'), 352, 316, 268, 12);
    for (const t of [344, 356]) box(b, mix(lit(b, spread), '#fff0cc', 0.5), 352, t, 268, 5);
    box(b, half(b, wood), 346, 372, 280, 14);
    for (const x of [352, 606]) box(b, dim(b, wood), x, 380, 14, 46);
    if (seat) pot(b, 316, 430, 54, 'palm');
    if (b.hour.lamps) lamp(b, 240, 70, 1.2);
  };

interface Arch {
  wall: Wall;
  view?: 'dhow' | 'village' | 'garden';
  props?: Prop[];
}

/** Through an arch out of the shade. */
export const archway =
  ({ wall, view = 'dhow', props = [] }: Arch) =>
  (b: Brush): void => {
    sky(b, 262, 0.56, 2);
    if (view === 'garden') {
      box(b, lit(b, '#9bc07a'), 0, 262, WIDTH, 218);
      for (const [x, h] of [
        [250, 150],
        [400, 190],
        [330, 110],
      ] as Point[])
        palm(b, x, 320 + h / 6, h, 0.06);
      // With a palm's foot at 320 + h / 6, taller trees also stand lower and look nearer: 110 high
      // gives about 338, 190 high about 352.
      bush(b, 260, 390, 170, 110, '#e0557a');
      bush(b, 420, 396, 150, 90, '#f0a03a');
    } else {
      shore(b, 262, 120, 560, 16);
      sea(b, 262, HEIGHT, 0.56);
      if (view === 'dhow') {
        dhow(b, 330, 338, 1.05);
        dhow(b, 420, 276, 0.3, true);
      } else {
        skyline(b, 300, 170, 480, 52);
        minaret(b, 350, 300, 130);
      }
    }
    const colour = WALLS[wall];
    const [x, w, spring] = [320, 158, 196];
    // The outline of the arch, from the lower right corner up, over the point at (320, 40) and
    // down the left. Each side curves on its own ellipse: the right one has its centre at about
    // 364 and a radius of about 114, so it starts at 478, the right jamb, and stops near (392,
    // 80), from where a straight edge runs to the point.
    const opening: Point[] = [
      [x + w, 440],
      [x + w, spring],
      ...arc(x + w * 0.28, spring, w * 0.72, 120, 0, -Math.PI * 0.42, 8),
      [x, 40],
      ...arc(x - w * 0.28, spring, w * 0.72, 120, -Math.PI * 0.58, -Math.PI, 8),
      [x - w, 440],
    ];
    const shadowed = mix(dim(b, colour), '#2b2238', 0.25);
    // One polygon in place of a wall with a hole: it comes along the bottom, goes up and around
    // the opening and leaves at the bottom again. The gap between the jambs below 440 is filled by
    // the floor painted next.
    cut(b, shadowed, [
      [-6, -6],
      [WIDTH + 6, -6],
      [WIDTH + 6, 490],
      [x + w, 490],
      ...opening,
      [x - w, 490],
      [-6, 490],
    ]);
    // Takes the first eleven points of the outline, so the bright edge starts on the right jamb.
    // The count leans on the 8 given to arc; change one and the line ends elsewhere.
    stroke(b, lit(b, colour), 9, [...opening.slice(0, 2), ...opening.slice(2, 11)]);
    cut(b, lit(b, '#e8cfa5'), [
      [x - w, 440],
      [x + w, 440],
      [x + w + 90, 490],
      [x - w - 90, 490],
    ]);
    // The inset of 32 keeps to the path's edge: at 458 the path is 18 down of 50, and 90 * 18 / 50
    // is about 32.
    cut(b, half(b, '#b3906a'), [
      [-6, 458],
      [x - w - 32, 458],
      [x - w - 90, 490],
      [-6, 490],
    ]);
    cut(b, half(b, '#b3906a'), [
      [646, 458],
      [x + w + 32, 458],
      [x + w + 90, 490],
      [646, 490],
    ]);
    // Two columns of diamonds, 16 wide and 20 high, mirrored by side: their centres lie at 124 and
    // 516 and run from 214 down to 410.
    for (let i = 0; i < 8; i++)
      for (const side of [-1, 1])
        cut(b, mix(shadowed, lit(b, colour), 0.28), [
          [x + side * (w + 30), 214 + i * 28],
          [x + side * (w + 38), 204 + i * 28],
          [x + side * (w + 46), 214 + i * 28],
          [x + side * (w + 38), 224 + i * 28],
        ]);
    for (const prop of props) prop(b, 462);
  };

interface Sill {
  wall: Wall;
  shutter: string;
  view?: 'sea' | 'roofs';
  props?: Prop[];
}

/** Out of a window with its shutters thrown open. */
export const sill =
  ({ wall, shutter, view = 'sea', props = [] }: Sill) =>
  (b: Brush): void => {
    sky(b, 236, 0.6, 2);
    if (view === 'sea') {
      shore(b, 236, 300, 640, 20);
      sea(b, 236, HEIGHT, 0.6);
      dhow(b, 400, 300, 0.86);
      dhow(b, 270, 250, 0.34, true);
    } else {
      sea(b, 216, 300);
      skyline(b, 290, 120, 560, 54);
      minaret(b, 390, 312, 170);
      palm(b, 250, 380, 170, 0.08);
      box(b, lit(b, WALLS.coral), 120, 312, 440, 100);
      skyline(b, 392, 120, 560, 74, ['lime', 'rose', 'cream']);
    }
    const colour = mix(WALLS[wall], '#7a5a58', 0.18);
    const tone = half(b, colour);
    // Four boxes leave an opening from 160 to 480 across and 54 to 392 down. The view is painted
    // wider than that and these hide the rest, so they must come after it.
    for (const [x, y, w, h] of [
      [-6, -6, 166, 492],
      [480, -6, 166, 492],
      [-6, -6, 652, 60],
      [-6, 392, 652, 96],
    ] as const)
      box(b, tone, x, y, w, h);
    dabs(b, lit(b, colour), [0, 0, 150, 480], 9, 60, 10);
    dabs(b, lit(b, colour), [490, 0, 150, 480], 9, 60, 10);
    // The shutters lie flat on the wall beside the opening, the left one in half tone and the
    // right one lit. Each slat is a dark line of 4 with a light one of 3 under it, repeated every
    // 15.
    for (const side of [0, 1]) {
      const x = side ? 486 : 34;
      box(b, dim(b, shutter), x - 3, 48, 126, 346);
      box(b, side ? lit(b, shutter) : half(b, shutter), x, 52, 120, 338);
      for (let y = 70; y < 376; y += 15) {
        box(b, dim(b, shutter), x + 12, y, 96, 4);
        box(b, mix(lit(b, shutter), '#ffffff', 0.2), x + 12, y + 4, 96, 3);
      }
    }
    box(b, dim(b, '#8a5a3a'), 154, 48, 10, 350);
    box(b, dim(b, '#8a5a3a'), 476, 48, 10, 350);
    box(b, half(b, '#8a5a3a'), 154, 44, 332, 12);
    box(b, lit(b, '#f3e2c0'), 130, 388, 380, 24);
    shade(b, 0.4, dark => box(b, dark, 130, 408, 380, 8));
    // The line of 394 is just below the top of the ledge at 388. Props with a negative default
    // lift need their own here: plant's -30 would put its pot at 424, under the board's end at
    // 412.
    for (const prop of props) prop(b, 394);
  };

/** Roofs from a higher roof: every house a small stage. */
export const roofs =
  (walls: Wall[], props: Prop[] = []) =>
  (b: Brush): void => {
    sky(b, 128, 0.75, 2);
    sea(b, 118, 210, 0.75);
    dhow(b, 480, 150, 0.34);
    // Farthest row first. Bases go from 190 to 486 and sizes from 62 to 150, so nearer houses are
    // lower, larger and cover those behind.
    for (let row = 0; row < 5; row++) {
      const base = 190 + row * 74;
      const size = 62 + row * 22;
      // The start is drawn anew for each row, so houses do not line up. The step of 1.75 sizes is
      // more than the widest house of 1.7, which keeps neighbours apart: in the back row 108.5
      // against at most 105.4.
      for (let x = -40 - b.rnd() * 60; x < WIDTH; x += size * 1.75) {
        const colour = WALLS[any(b, walls)];
        const [w, h, skew] = [
          size * between(b.rnd, 1.3, 1.7),
          size * between(b.rnd, 0.75, 1.05),
          size * 0.34,
        ];
        const top = base - h;
        // The walls run 80 below the base, 6 past the base line of the next row.
        cut(b, half(b, colour), [
          [x, top],
          [x + w * 0.62, top + skew * 0.3],
          [x + w * 0.62, base + 80],
          [x, base + 80],
        ]);
        cut(b, lit(b, colour), [
          [x + w * 0.62, top + skew * 0.3],
          [x + w, top - skew * 0.3],
          [x + w, base + 80],
          [x + w * 0.62, base + 80],
        ]);
        // The roof's four corners, from the near left one round by the back. The edges at top
        // share their points with both walls, so a change to skew there must be made here as well.
        const lid: Point[] = [
          [x, top],
          [x + w * 0.38, top - skew * 0.6],
          [x + w, top - skew * 0.3],
          [x + w * 0.62, top + skew * 0.3],
        ];
        cut(b, mix(lit(b, colour), '#ffffff', 0.35), lid);
        inside(b, lid, () =>
          shade(b, 0.5, dark =>
            cut(b, dark, [
              lid[0]!,
              lid[1]!,
              [x + w * 0.5, top - skew * 0.1],
              [x + w * 0.3, top + skew * 0.2],
            ]),
          ),
        );
        // One draw decides what the roof carries: below 0.34 a thatch, up to 0.55 a palm in a pot,
        // up to 0.75 a washing line, and above that nothing.
        const luck = b.rnd();
        if (luck < 0.34) thatch(b, x + w * 0.08, top + 2, w * 0.8, h * 0.5, 0.6);
        else if (luck < 0.55) pot(b, x + w * 0.6, top + 2, size * 0.24, 'palm');
        else if (luck < 0.75) {
          stroke(b, half(b, '#7a6650'), 1.4, [
            [x + w * 0.15, top - size * 0.4],
            [x + w * 0.8, top - size * 0.44],
          ]);
          for (let i = 0; i < 4; i++)
            cloth(
              b,
              x + w * (0.2 + i * 0.15),
              top - size * 0.41,
              size * 0.16,
              size * 0.24,
              CLOTHS[(i + row * 2) % CLOTHS.length]!,
            );
        }
        // Shares of the house's width and height: the first two windows are on the front, which
        // ends at 0.62, and the third on the side. The random draw happens only when lamps are
        // lit, and the yellow is used as it is, without toning.
        for (const [u, v] of [
          [0.14, 0.3],
          [0.38, 0.34],
          [0.74, 0.26],
        ] as Point[])
          box(
            b,
            b.hour.lamps && b.rnd() < 0.7 ? '#ffc566' : dim(b, '#6b5560'),
            x + w * u,
            top + h * v,
            size * 0.11,
            size * 0.2,
          );
      }
      // Placed between rows so that the houses painted next can hide its foot at 274. The palm
      // after row 2 works the same way, with its foot at 378.
      if (row === 1) minaret(b, 230, base + 10, 150);
      if (row === 2) palm(b, 452, base + 40, 150, 0.08);
    }
    birds(b, 330, 70, 5);
    for (const prop of props) prop(b, 470);
  };
