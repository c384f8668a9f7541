/*
 * Paints food and tabletops seen straight from above. A dish painter gets a centre and a radius
 * and builds its food in layers, usually on a shared plate and often with randomly scattered
 * pieces. The table scene lays the ground first, then the leaves, and then looks up each dish by
 * name and places it at a spot chosen by how many dishes there are. Two further scenes reuse these
 * parts, one for a catch of fish and one for bowls beside folded cloths. Positions, colours and
 * pieces draw on the same `b.rnd`, so adding or removing one draw changes the random values that
 * come after it.
 */
import { between } from '../../town/random';
import {
  any,
  at,
  type Brush,
  cut,
  dabs,
  disc,
  each,
  form,
  HEIGHT,
  half,
  lit,
  type Point,
  round,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { mix } from '../light';
import { fish } from '../living';
import { frond } from '../nature';
import { CLOTHS } from '../things';

/**
 * Centre and radius of the place a dish may fill. Sizes are mostly fractions of `r`, so one
 * painter suits spots of 58 and of 150. Nothing is clipped to `r`: the pizza reaches 1.04 of it,
 * and shadows go further.
 */
type Dish = (b: Brush, x: number, y: number, r: number) => void;

/** A plate or a bowl from above, with its shadow. */
function plate(b: Brush, x: number, y: number, r: number, colour = '#fbf4e4', rim = '#2f6f8f'): void {
  // The shadow goes first, moved right and down, so that only a crescent of it shows beside the
  // plate.
  shade(b, 0.55, dark => disc(b, dark, x + r * 0.09, y + r * 0.12, r * 1.02));
  disc(b, lit(b, colour), x, y, r);
  b.g.strokeStyle = lit(b, rim);
  b.g.lineWidth = r * 0.06;
  b.g.beginPath();
  // An end angle of 7 is more than a full turn, 6.283, so the canvas draws the whole circle. The
  // line sits between 0.87 and 0.93 of the radius.
  b.g.arc(x, y, r * 0.9, 0, 7);
  b.g.stroke();
  // The hollow of the plate, a little darker than the rim. Many dishes fill it to about 0.7, which
  // leaves a thin ring visible.
  disc(b, mix(lit(b, colour), half(b, colour), 0.35), x, y, r * 0.72);
}

/**
 * Strews small flat pieces over a circle. `r` limits their centres, not their outlines, so a piece
 * may stick out by up to 1.2 × `size`.
 */
function scatter(
  b: Brush,
  x: number,
  y: number,
  r: number,
  many: number,
  colours: readonly string[],
  size: number,
): void {
  for (let i = 0; i < many; i++) {
    // The square root spreads the pieces evenly over the area. A draw of 0.25 lands at half the
    // radius, and the inner half of a circle does hold a quarter of its area. Without the root
    // they would crowd in the middle.
    const [turn, far] = [b.rnd() * 6.283, Math.sqrt(b.rnd()) * r];
    const tone = any(b, colours);
    disc(
      b,
      b.rnd() < 0.5 ? lit(b, tone) : half(b, tone),
      x + Math.cos(turn) * far,
      y + Math.sin(turn) * far,
      size * between(b.rnd, 0.7, 1.2),
      size * between(b.rnd, 0.5, 0.8),
      turn,
    );
  }
}

/**
 * A cut lime: rind, pale pith, then the segments.
 */
function lime(b: Brush, x: number, y: number, r: number): void {
  disc(b, half(b, '#7fae3c'), x, y, r);
  disc(b, lit(b, '#f3f2b8'), x, y, r * 0.86);
  for (let i = 0; i < 8; i++) {
    // An eighth of a turn is 0.785, but each wedge covers only 0.1 to 0.66 of it, so pith shows as
    // a spoke between neighbours.
    const turn = (i / 8) * 6.283;
    cut(b, lit(b, '#c3d65c'), [
      [x, y],
      [x + Math.cos(turn + 0.1) * r * 0.74, y + Math.sin(turn + 0.1) * r * 0.74],
      [x + Math.cos(turn + 0.66) * r * 0.74, y + Math.sin(turn + 0.66) * r * 0.74],
    ]);
  }
}

/**
 * Makes a dish painter for loose food in a bowl. `fill` needs at least one colour: the first also
 * forms the solid layer beneath, so gaps between the 46 pieces do not show the plate. `size` is a
 * fraction of the radius.
 */
const bowl =
  (colour: string, fill: readonly string[], size = 0.07): Dish =>
  (b, x, y, r) => {
    plate(b, x, y, r, colour, mix(colour, '#5a3320', 0.5));
    disc(b, half(b, fill[0]!), x, y, r * 0.7);
    scatter(b, x, y, r * 0.6, 46, fill, r * size);
  };

/**
 * The `satisfies` at the end checks each entry as a Dish yet keeps the exact keys, so the type of
 * dish names below follows this object and a new entry can be used at once.
 */
const DISHES = {
  rice: (b, x, y, r) => {
    plate(b, x, y, r);
    disc(b, lit(b, '#f7e8b0'), x, y, r * 0.7);
    scatter(b, x, y, r * 0.64, 110, ['#fff6d8', '#f3cf6a', '#fbeec0'], r * 0.045);
    scatter(b, x, y, r * 0.5, 9, ['#5f8a3c', '#8a4b2c'], r * 0.04);
  },
  fish: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#c1452f');
    // This calls the imported painter, not this entry: a property name creates no variable, so
    // there is no recursion. The limes come afterwards and lie over the fish.
    fish(b, x, y + r * 0.06, r * 0.0128, '#c9834a', -0.3, '#f0c88a');
    lime(b, x - r * 0.34, y - r * 0.42, r * 0.17);
    lime(b, x + r * 0.4, y + r * 0.4, r * 0.17);
  },
  beans: bowl('#c1683f', ['#c98743', '#e8d3a0', '#a85a32'], 0.09),
  greens: bowl('#2f7f8c', ['#4f8f4d', '#77ab58', '#2f6b45'], 0.12),
  curry: bowl('#8a4b2c', ['#e0892f', '#f0b04f', '#c1562b', '#f6dfae'], 0.12),
  prawns: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#2f7f8c');
    // Three skewers, each rising by 0.2 of the radius from left to right.
    for (let row = -1; row <= 1; row++) {
      stroke(b, half(b, '#c79a5c'), r * 0.035, [
        [x - r * 0.78, y + row * r * 0.34 + r * 0.1],
        [x + r * 0.78, y + row * r * 0.34 - r * 0.1],
      ]);
      for (let i = -2; i <= 2; i++) {
        b.g.strokeStyle = i % 2 ? lit(b, '#ee8a5a') : lit(b, '#f5a878');
        b.g.lineWidth = r * 0.13;
        b.g.lineCap = 'round';
        b.g.beginPath();
        // The small rise per step keeps the prawns on the tilted stick: two steps out they are
        // 0.06 of the radius higher, and the stick there about 0.062. The arc covers roughly two
        // thirds of a circle, which gives the curl.
        b.g.arc(x + i * r * 0.24, y + row * r * 0.34 - i * r * 0.03, r * 0.1, 0.4, 4.6);
        b.g.stroke();
      }
    }
  },
  chapati: (b, x, y, r) => {
    plate(b, x, y, r, '#e9d3a0', '#b5793f');
    for (const [u, v] of [
      [-0.1, 0.08],
      [0.08, -0.06],
    ] as Point[]) {
      // Each bread is a brown disc under a smaller pale one moved up and left, so a browned edge
      // remains, thickest at the lower right. The second bread overlaps the first.
      disc(b, half(b, '#d9a860'), x + u * r, y + v * r, r * 0.72);
      disc(b, lit(b, '#f0cf8c'), x + u * r - 2, y + v * r - 2, r * 0.69);
    }
    scatter(b, x, y, r * 0.58, 16, ['#b5793f', '#c98f4c'], r * 0.07);
  },
  mahamri: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#e0a03a');
    for (const [u, v, turn] of [
      [-0.3, 0.2, 0.2],
      [0.28, 0.24, 1.4],
      [0, -0.3, 2.6],
    ] as const)
      at(
        b,
        x + u * r,
        y + v * r,
        r * 0.011,
        false,
        () => {
          // Drawn around 0,0 in units of its own, about 35 each way; at 0.011 of the radius that
          // comes to roughly 0.39 of the plate's radius.
          form(
            b,
            half(b, '#b5703a'),
            'M-34,24 C-30,-10 -8,-34 2,-34 C14,-30 34,-2 36,22 C20,34 -18,36 -34,24 Z',
          );
          form(
            b,
            lit(b, '#dd9a55'),
            'M-28,18 C-24,-10 -6,-29 2,-29 C10,-26 28,-2 29,15 C16,25 -16,28 -28,18 Z',
          );
        },
        turn,
      );
  },
  cake: (b, x, y, r) => {
    plate(b, x, y, r, '#f6ecd8', '#d9738a');
    at(b, x, y, r * 0.011, false, () => {
      form(b, half(b, '#a8683a'), 'M-44,26 L30,-42 C48,-20 52,8 44,34 Z');
      // The same outline as the line before but 8 units higher, so the dark one stays visible
      // below as the side of the slice.
      form(b, lit(b, '#e3b470'), 'M-44,18 L30,-50 C48,-28 52,0 44,26 Z');
      for (const [u, v] of [
        [10, 4],
        [26, -14],
        [24, 12],
        [0, 10],
        [32, 2],
      ] as Point[])
        disc(b, lit(b, '#7fae4c'), u, v, 3);
    });
  },
  coffee: (b, x, y, r) => {
    plate(b, x, y, r * 0.8, '#fbf4e4', '#c1452f');
    disc(b, lit(b, '#fffaf0'), x, y, r * 0.5);
    disc(b, half(b, '#5a3320'), x, y, r * 0.42);
    disc(b, lit(b, '#8a5a3a'), x - r * 0.08, y - r * 0.08, r * 0.26, r * 0.2);
    // The handle starts at 0.46, inside the cup's radius of 0.5, so that no gap appears between
    // them.
    round(b, lit(b, '#fffaf0'), [
      [x + r * 0.46, y - r * 0.12],
      [x + r * 0.72, y - r * 0.16],
      [x + r * 0.74, y + r * 0.14],
      [x + r * 0.46, y + r * 0.12],
    ]);
  },
  juice: (b, x, y, r) => {
    // Picked once and kept, so the drink has a single colour.
    const tone = any(b, ['#f0892f', '#e9b93c', '#d9532f', '#d9738a']);
    shade(b, 0.55, dark => disc(b, dark, x + r * 0.14, y + r * 0.18, r * 0.6));
    disc(b, lit(b, '#f2fffa'), x, y, r * 0.58);
    disc(b, lit(b, tone), x, y, r * 0.5);
    lime(b, x + r * 0.28, y - r * 0.22, r * 0.24);
    stroke(b, lit(b, '#c1452f'), r * 0.08, [
      [x - r * 0.1, y + r * 0.1],
      [x - r * 0.5, y - r * 0.5],
    ]);
  },
  pizza: (b, x, y, r) => {
    disc(b, half(b, '#9a6a3f'), x, y, r * 1.04);
    disc(b, lit(b, '#dd9f58'), x, y, r * 0.95);
    disc(b, lit(b, '#e0653a'), x, y, r * 0.83);
    scatter(b, x, y, r * 0.74, 26, ['#fbeec0', '#f6dfae'], r * 0.14);
    scatter(b, x, y, r * 0.68, 9, ['#c1452f'], r * 0.12);
    scatter(b, x, y, r * 0.7, 12, ['#4f8f4d', '#2f6b45'], r * 0.07);
    // Four lines right across, 0.785 or an eighth of a turn apart, make eight slices. They come
    // last because the cuts run through the topping.
    for (let i = 0; i < 4; i++)
      stroke(b, half(b, '#9a5a34'), 2, [
        [x + Math.cos(i * 0.785) * r, y + Math.sin(i * 0.785) * r],
        [x - Math.cos(i * 0.785) * r, y - Math.sin(i * 0.785) * r],
      ]);
  },
  mango: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#7fae4c');
    // The slices sit one radian apart, so six of them nearly close the ring, with a slightly wider
    // gap of about 1.28 between the last and the first.
    for (let i = 0; i < 6; i++)
      disc(
        b,
        i % 2 ? lit(b, '#f7b23c') : half(b, '#f7b23c'),
        x + Math.cos(i) * r * 0.36,
        y + Math.sin(i) * r * 0.36,
        r * 0.34,
        r * 0.13,
        i + 0.5,
      );
    scatter(b, x, y, r * 0.5, 12, ['#c1452f'], r * 0.035);
  },
  biryani: (b, x, y, r) => {
    plate(b, x, y, r, '#e3b04c', '#8a4b2c');
    disc(b, half(b, '#f0b04f'), x, y, r * 0.74);
    // Rice first, then the large pieces, then the small garnish: in another order the 150 grains
    // would bury the rest.
    scatter(b, x, y, r * 0.7, 150, ['#fff6d8', '#f3b23c', '#e8832f', '#fbeec0'], r * 0.045);
    scatter(b, x, y, r * 0.42, 8, ['#7d4526', '#9a5a34'], r * 0.15);
    scatter(b, x, y, r * 0.6, 16, ['#4f8f4d', '#6b2f20'], r * 0.045);
  },
  salad: bowl('#fbf4e4', ['#d9532f', '#f6f1e8', '#77ab58', '#d9738a'], 0.1),
  soup: (b, x, y, r) => {
    plate(b, x, y, r, '#2f7f8c', '#173a63');
    disc(b, lit(b, '#e8a23c'), x, y, r * 0.72);
    disc(b, lit(b, '#f3c66a'), x - r * 0.12, y - r * 0.14, r * 0.44, r * 0.3, -0.5);
    scatter(b, x, y, r * 0.56, 18, ['#4f8f4d', '#fbeec0', '#c1562b'], r * 0.07);
  },
  cashews: (b, x, y, r) => {
    plate(b, x, y, r, '#8a4b2c', '#5a3320');
    for (let i = 0; i < 46; i++) {
      // The same even spread as in the scattering helper, which only makes discs. Here each piece
      // is a thick short arc of 2.7 radians, and its direction from the centre also decides which
      // way it opens.
      const [turn, far] = [b.rnd() * 6.283, Math.sqrt(b.rnd()) * r * 0.58];
      b.g.strokeStyle = i % 3 ? lit(b, '#f0d49a') : half(b, '#dba860');
      b.g.lineWidth = r * 0.085;
      b.g.lineCap = 'round';
      b.g.beginPath();
      b.g.arc(x + Math.cos(turn) * far, y + Math.sin(turn) * far, r * 0.085, turn, turn + 2.7);
      b.g.stroke();
    }
  },
  samosas: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#2f6f8f');
    // The middle one is last in the list and so lies on top of the other four.
    for (const [u, v, turn] of [
      [-0.34, -0.2, 0.3],
      [0.3, -0.28, 1.9],
      [-0.3, 0.34, 4.4],
      [0.32, 0.28, 3.1],
      [0, 0.02, 5.6],
    ] as const)
      at(
        b,
        x + u * r,
        y + v * r,
        r * 0.0095,
        false,
        () => {
          shade(b, 0.4, dark => form(b, dark, 'M-30,26 L4,-28 L38,28 Z'));
          form(b, half(b, '#b5703a'), 'M-34,22 Q-32,26 -26,26 L28,26 Q36,26 32,18 L4,-30 Q0,-36 -4,-30 Z');
          form(b, lit(b, '#e3a04f'), 'M-28,18 L26,18 L0,-28 Z');
          stroke(b, half(b, '#b5703a'), 2.4, [
            [-14, 14],
            [4, -16],
          ]);
        },
        turn,
      );
  },
  sweets: (b, x, y, r) => {
    plate(b, x, y, r, '#fbf4e4', '#d9738a');
    for (let i = 0; i < 10; i++) {
      // Seven sweets at 0.9 radians make 6.3, almost exactly one turn, so the outer ring closes.
      // The remaining three go near the centre and are painted over it.
      const far = i < 7 ? r * 0.46 : r * 0.14;
      const [u, v] = [x + Math.cos(i * 0.9) * far, y + Math.sin(i * 0.9) * far];
      disc(b, half(b, '#a8582c'), u, v, r * 0.17);
      disc(b, lit(b, '#d98a3f'), u - 2, v - 2, r * 0.145);
      disc(b, lit(b, '#fbdfa8'), u - r * 0.05, v - r * 0.06, r * 0.045);
    }
  },
  box: (b, x, y, r) => {
    at(b, x, y, r / 100, false, () => {
      shade(b, 0.5, dark => form(b, dark, 'M-96,-66 H112 V86 H-96 Z'));
      form(b, half(b, '#b98a50'), 'M-104,-76 H104 V76 H-104 Z');
      form(b, lit(b, '#e6c48c'), 'M-96,-68 H96 V68 H-96 Z');
      form(b, half(b, '#b98a50'), 'M10,-68 h6 V68 h-6 Z M16,-4 H96 v6 H16 Z');
    });
    // The box itself is drawn in hundredths of `r`, but the food is placed in picture coordinates
    // outside that scaling, so the same factor is applied by hand. The centres match the
    // compartments: the left one spans -96 to 10, hence -42, and the right ones 16 to 96, hence
    // 56.
    const size = r / 100;
    scatter(b, x - 42 * size, y, 46 * size, 90, ['#fff6d8', '#f3cf6a', '#fbeec0'], 4.5 * size);
    scatter(b, x - 42 * size, y, 30 * size, 9, ['#9a5a34', '#4f8f4d'], 9 * size);
    scatter(b, x + 56 * size, y - 36 * size, 24 * size, 22, ['#d9532f', '#77ab58', '#f6f1e8'], 8 * size);
    for (const side of [-16, 14])
      disc(b, lit(b, '#dd9a55'), x + (56 + side) * size, y + 36 * size, 17 * size);
  },
  parcel: (b, x, y, r) => {
    at(b, x, y, r / 100, false, () => {
      shade(b, 0.5, dark => form(b, dark, 'M-98,-60 L108,-72 L118,84 L-90,96 Z'));
      form(b, half(b, '#b98a50'), 'M-104,-70 L100,-82 L108,74 L-98,86 Z');
      form(b, lit(b, '#dcb57a'), 'M-98,-64 L94,-76 L102,66 L-92,78 Z');
      form(b, half(b, '#c99c5f'), 'M-98,-64 L94,-76 L96,-44 L-96,-30 Z');
      for (const points of [
        [
          [-2, -74],
          [6, 78],
        ],
        [
          [-99, 8],
          [104, -6],
        ],
      ] as Point[][])
        stroke(b, lit(b, '#fbf4e4'), 6, points);
    });
    // The seal sits on the centre, where the two strings cross, and hides the crossing. It must
    // follow them.
    disc(b, half(b, '#93201a'), x + r * 0.02, y + r * 0.02, r * 0.2);
    disc(b, lit(b, '#c1452f'), x, y, r * 0.18);
    disc(b, lit(b, '#e0723a'), x - r * 0.04, y - r * 0.05, r * 0.08, r * 0.05, -0.6);
  },
  cloves: bowl('#e9d3a0', ['#6b3a26', '#8a4b2c', '#4f2b20'], 0.08),
  cardamom: bowl('#c1683f', ['#a8c27a', '#c9d69a', '#7f9a54'], 0.11),
  saffron: bowl('#2f7f8c', ['#d9532f', '#f0892f', '#b5341f'], 0.06),
  turmeric: bowl('#8a4b2c', ['#eeb02c', '#f7c84c', '#d9952a'], 0.05),
  chilli: bowl('#fbf4e4', ['#c1271d', '#e0482f', '#93201a'], 0.12),
  petals: bowl('#fbf4e4', ['#d9738a', '#f0a8b4', '#c1456a', '#fbdfe0'], 0.16),
  salt: bowl('#c1683f', ['#ffffff', '#f6f1e8', '#e8e4dc'], 0.06),
  oil: (b, x, y, r) => {
    plate(b, x, y, r, '#e9d3a0', '#8a5a3a');
    disc(b, lit(b, '#e3b04c'), x, y, r * 0.7);
    disc(b, lit(b, '#f7dc98'), x - r * 0.2, y - r * 0.22, r * 0.26, r * 0.14, -0.6);
  },
} satisfies Record<string, Dish>;

type DishName = keyof typeof DISHES;

/**
 * From one to six dishes can be laid, because that is how many layouts exist. The same name may
 * appear more than once.
 */
interface Table {
  /** The largest first. */
  dishes: DishName[];
  /**
   * The mat and the cloth use `colour`; wood and tray ignore it.
   */
  ground?: 'mat' | 'wood' | 'tray' | 'cloth';
  colour?: string;
  leaves?: boolean;
}

/**
 * One layout for each number of dishes, so the index is the count less one. An entry holds x, y
 * and radius, and the first is the largest. Dishes are later nudged a little, so leave room
 * between them: the tightest pair, in the layout of six, is 174 apart with radii adding up to 164.
 */
const SPOTS: [number, number, number][][] = [
  [[320, 240, 150]],
  [
    [220, 240, 132],
    [472, 236, 104],
  ],
  [
    [236, 262, 132],
    [474, 166, 96],
    [486, 372, 82],
  ],
  [
    [312, 238, 118],
    [112, 122, 84],
    [532, 128, 86],
    [520, 372, 92],
  ],
  [
    [320, 240, 116],
    [112, 124, 84],
    [530, 116, 82],
    [114, 366, 84],
    [528, 368, 88],
  ],
  [
    [320, 240, 106],
    [112, 108, 78],
    [530, 104, 76],
    [108, 372, 80],
    [532, 372, 84],
    [322, 66, 58],
  ],
];

/** A table, a tray or a mat from above, laid for somebody. */
export const table =
  ({ dishes, ground = 'mat', colour = '#2f7f8c', leaves = true }: Table) =>
  (b: Brush): void => {
    const { g } = b;
    const base = { mat: '#e3c48b', wood: '#a8683f', tray: '#7d4526', cloth: colour }[ground];
    g.fillStyle = lit(b, base);
    g.fillRect(0, 0, WIDTH, HEIGHT);
    if (ground === 'mat')
      for (let x = 0; x < WIDTH; x += 32)
        for (let y = 0; y < HEIGHT; y += 32) {
          // Both coordinates are multiples of 32, so this test gives a chequerboard. Bands four
          // squares wide alternate between plain straw and straw mixed with `colour`: at 160, 32
          // the sum 192 divides by 64 and the band is odd, so the square is tinted.
          const on = (x + y) % 64 === 0;
          const band = Math.floor(x / 128) % 2 === 0;
          g.fillStyle = on ? half(b, band ? '#d9b06c' : mix('#d9b06c', colour, 0.55)) : lit(b, '#ecd09a');
          // One short of the step, so the base shows through as a fine line between squares.
          g.fillRect(x, y, 31, 31);
        }
    if (ground === 'wood')
      for (let y = 0; y < HEIGHT; y += 80) {
        // A slightly slanting seam at the top of each board; the grain below starts 8 lower and
        // ends before the next seam.
        cut(b, half(b, '#7d4526'), [
          [0, y],
          [WIDTH, y + 2],
          [WIDTH, y + 5],
          [0, y + 3],
        ]);
        dabs(b, half(b, '#8f5636'), [0, y + 8, WIDTH, 66], 9, 170, 3);
      }
    if (ground === 'cloth')
      for (const t of [24, 44, 420, 440]) {
        // 24 and 44 leave a remainder of 4, 420 and 440 leave 0, so the two upper stripes are
        // cream and the two lower ones a paler `colour`.
        g.fillStyle = lit(b, t % 20 === 4 ? '#fbeed0' : mix(colour, '#ffffff', 0.4));
        g.fillRect(0, t, WIDTH, 9);
      }
    if (ground === 'tray') {
      shade(b, 0.5, dark => disc(b, dark, 328, 252, 292, 236));
      // The lighter disc that follows is smaller and 2 higher, so this one shows as a rim, 12 deep
      // at the bottom and 8 at the top.
      disc(b, half(b, '#c98d33'), 320, 240, 292, 236);
      disc(b, lit(b, '#e3b04c'), 320, 238, 280, 226);
      g.strokeStyle = half(b, '#c98d33');
      g.lineWidth = 4;
      g.beginPath();
      g.ellipse(320, 238, 262, 210, 0, 0, 7);
      g.stroke();
    }
    // The leaves are down before any dish, so plates that reach them lie on top.
    if (leaves) {
      shade(b, 0.5, dark => frond(b, dark, -24, 500, -0.62, 250, 0.1));
      frond(b, half(b, '#4f8f4d'), -30, 492, -0.62, 250, 0.1);
      frond(b, lit(b, '#6aa653'), 668, -16, 2.5, 220, 0.1);
    }
    const spots = SPOTS[dishes.length - 1]!;
    // Each dish is moved by up to 8 sideways and 6 up or down, so the layout does not look ruled.
    // Its radius stays as listed.
    each(dishes, (dish, i) =>
      DISHES[dish](
        b,
        spots[i]![0] + between(b.rnd, -8, 8),
        spots[i]![1] + between(b.rnd, -6, 6),
        spots[i]![2],
      ),
    );
  };

/** The catch on palm leaves, just out of the boat. */
export const haul = (b: Brush): void => {
  b.g.fillStyle = lit(b, '#9a7658');
  b.g.fillRect(0, 0, WIDTH, HEIGHT);
  dabs(b, half(b, '#b5a58f'), [0, 0, WIDTH, HEIGHT], 30, 120, 5);
  for (const [x, y, turn] of [
    [-30, 120, 0.05],
    [670, 250, 3.1],
    [-30, 400, -0.1],
  ] as const) {
    // The shadow is the same leaf moved 5 right and 9 down, and has to be painted before it.
    shade(b, 0.4, dark => frond(b, dark, x + 5, y + 9, turn, 420, 0.02));
    // Only the middle leaf, which comes in from the right with a turn of 3.1, passes this test and
    // gets the lighter green.
    frond(b, turn > 1 ? lit(b, '#6aa653') : half(b, '#4f8f4d'), x, y, turn, 420, 0.02);
  }
  for (const [x, y, size, colour, turn] of [
    [200, 110, 1.6, '#5f8fa8', 0.2],
    [440, 130, 1.5, '#d9738a', -0.15],
    [180, 250, 1.4, '#e0a03a', -0.05],
    [430, 270, 1.9, '#7a9aa0', 0.1],
    [220, 390, 1.7, '#c1562b', 0.06],
  ] as const) {
    // The shadow is scaled and turned with its fish, so it stays underneath whatever the values in
    // the list.
    shade(b, 0.5, dark => disc(b, dark, x + 6, y + 12, 52 * size, 17 * size, turn));
    fish(b, x, y, size, colour, turn);
  }
  for (const [x, y] of [
    [560, 390],
    [520, 420],
    [590, 430],
  ] as Point[])
    lime(b, x, y, 22);
};

/** Bowls, flowers and folded cloths of a quiet hour. */
export const quietHour =
  (colour: string) =>
  (b: Brush): void => {
    // The factory returns a painter, which is run at once on the same brush. Three dishes select
    // the third layout, whose left bowl leaves the two left corners free for the cloths below.
    table({ dishes: ['petals', 'oil', 'salt'], ground: 'cloth', colour, leaves: true })(b);
    // The third number only selects the colour of a pile; the remainder wraps it around when the
    // list of cloths is short.
    for (const [x, y, i] of [
      [96, 96, 0],
      [120, 420, 2],
    ] as const) {
      shade(b, 0.4, dark => disc(b, dark, x + 6, y + 8, 46, 32));
      // Three layers of one colour, each 5 higher, narrower by 6 and paler than the one below: the
      // share of cream goes 0.5, 0.66, 0.82.
      for (let k = 0; k < 3; k++)
        disc(
          b,
          lit(b, mix(CLOTHS[(i + 1) % CLOTHS.length]!, '#fffaf0', 0.5 + k * 0.16)),
          x,
          y - k * 5,
          44 - k * 6,
          30 - k * 4,
        );
    }
  };
