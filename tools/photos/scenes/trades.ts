/*
 * Paints places of trade and public life: shops, a stable, public buildings, a gallery, a plot of
 * land and a taxi. Most exports take options and return a painter for a Brush, while `taxi` is
 * itself the painter. A shop picks its stock painter from a table keyed by the kind of goods and
 * runs it for every place on the shelves. Layers go on from far to near, and props from the caller
 * come last, at 450 in a shop and 440 elsewhere, so they stand in front.
 */
import {
  type Brush,
  box,
  cut,
  dabs,
  dim,
  disc,
  each,
  form,
  glow,
  half,
  lit,
  type Point,
  shade,
  stroke,
  WIDTH,
} from '../brush';
import { plaster, thatch, WALLS, type Wall, window } from '../buildings';
import { mix } from '../light';
import { cat, donkey } from '../living';
import { baobab, bush, palm, sea, sky } from '../nature';
import { baraza, CLOTHS, cloth, lamp, pot } from '../things';
import { type Prop, street } from './scene';

/**
 * The kinds of stock a shop can show. The table below is a Record over this type, so a name added
 * here will not compile until it has a painter there.
 */
type Goods =
  | 'kikoi'
  | 'beads'
  | 'silver'
  | 'store'
  | 'carvings'
  | 'books'
  | 'lamps'
  | 'ropes'
  | 'juice'
  | 'cafe'
  | 'spa';

/**
 * Each painter draws one item around x, standing on a shelf whose top is y. The last number varies
 * colour or shape; shops pass 0 to 10, so lookups take a remainder. Shelves are 52 apart and 6
 * thick, which leaves 46 for an item's height.
 */
const SHELVES: Record<Goods, (b: Brush, x: number, y: number, i: number) => void> = {
  kikoi: (b, x, y, i) => {
    // Folded cloths 7 high are stacked every 8, so a thin line shows between them and the pile
    // ends 32 above the shelf.
    for (let k = 0; k < 4; k++)
      box(b, lit(b, CLOTHS[(i + k) % CLOTHS.length]!), x - 16, y - 8 - k * 8, 32, 7);
  },
  beads: (b, x, y, i) => {
    // Nine beads at ninths of a turn on a circle of radius 13. Stopping before k = 9 matters, as
    // that bead would fall back on the first.
    for (let k = 0; k < 9; k++)
      disc(
        b,
        lit(b, CLOTHS[(i + k) % CLOTHS.length]!),
        x + Math.cos((k / 9) * 6.28) * 13,
        y - 18 + Math.sin((k / 9) * 6.28) * 13,
        4.2,
      );
  },
  silver: (b, x, y, i) => {
    // This sets the stroke colour and width straight on the shared canvas context and does not put
    // them back, so code that strokes directly must set its own.
    b.g.strokeStyle = lit(b, i % 3 ? '#e8edf0' : '#e9c05a');
    b.g.lineWidth = 4;
    b.g.beginPath();
    // The arc stops short of a full turn and leaves an opening of about 1.2 radians on the right,
    // as in an open bangle.
    b.g.arc(x, y - 15, 11, 0.6, 5.7);
    b.g.stroke();
    disc(b, lit(b, CLOTHS[i % CLOTHS.length]!), x, y - 27, 4);
  },
  store: (b, x, y, i) => {
    for (let k = -1; k < 2; k++) {
      // The + 1 keeps the index from going below zero when i is 0 and k is -1. A negative
      // remainder would find no colour.
      box(b, lit(b, CLOTHS[(i * 2 + k + 1) % CLOTHS.length]!), x + k * 12 - 5, y - 26, 10, 26);
      box(b, lit(b, '#fbf1da'), x + k * 12 - 5, y - 18, 10, 8);
    }
  },
  carvings: (b, x, y, i) => {
    box(b, half(b, '#8a4b2c'), x - 17, y - 34, 34, 32);
    // The spokes are one radian apart and start at i radians, so the pattern is turned differently
    // from one panel to the next.
    for (let k = 0; k < 6; k++)
      stroke(b, lit(b, '#d99a5c'), 2.6, [
        [x, y - 18],
        [x + Math.cos(k + i) * 13, y - 18 + Math.sin(k + i) * 12],
      ]);
  },
  books: (b, x, y, i) => {
    // The same extra height is taken from the top and added to the length, so all books stand on
    // the shelf. For i = 0 and k = 1 it is 3 * 2.6 = 7.8: the book starts at y - 31.8 and is 31.8
    // tall.
    for (let k = 0; k < 7; k++)
      box(
        b,
        lit(b, CLOTHS[(i * 3 + k) % CLOTHS.length]!),
        x - 19 + k * 5.6,
        y - 24 - ((k * 7 + i) % 4) * 2.6,
        5,
        24 + ((k * 7 + i) % 4) * 2.6,
      );
  },
  lamps: (b, x, y) => lamp(b, x, y - 40, 0.72),
  ropes: (b, x, y) => {
    for (const r of [15, 11, 7]) {
      b.g.strokeStyle = r === 11 ? half(b, '#c79f60') : lit(b, '#e3c48b');
      b.g.lineWidth = 3.6;
      b.g.beginPath();
      // An end angle of 7 is more than a full turn, which the canvas draws as a closed ring. Radii
      // 4 apart with lines of 3.6 leave a fine gap between the coils.
      b.g.ellipse(x, y - 16, r, r, 0, 0, 7);
      b.g.stroke();
    }
  },
  juice: (b, x, y, i) => {
    form(
      b,
      lit(b, ['#f0a03a', '#d9532f', '#e9c93c', '#a8c24c', '#d9738a'][i % 5]!),
      'M-9,-26 L9,-26 L6,0 L-6,0 Z',
      x,
      y,
    );
    stroke(b, lit(b, '#fffaf0'), 2, [
      [x + 2, y - 24],
      [x + 8, y - 38],
    ]);
  },
  cafe: (b, x, y, i) => {
    // Odd places get a cup and even ones a loaf shape. Rows shift the index by 2, which keeps it
    // odd or even, so cups line up in columns.
    if (i % 2)
      form(
        b,
        lit(b, '#fbf4e4'),
        'M-11,-16 L11,-16 C11,-6 6,0 0,0 C-6,0 -11,-6 -11,-16 Z M11,-14 C20,-14 18,-4 8,-4 Z',
        x,
        y,
      );
    else form(b, lit(b, '#d99a5c'), 'M-16,0 L-16,-11 C-12,-20 12,-20 16,-11 L16,0 Z', x, y);
  },
  spa: (b, x, y, i) => {
    form(
      b,
      lit(b, ['#f3d9a6', '#a8c7a0', '#e8b4a8'][i % 3]!),
      'M-8,0 L-8,-20 L-3,-26 L-3,-33 L3,-33 L3,-26 L8,-20 L8,0 Z',
      x,
      y,
    );
    // The stopper reaches down to y - 32, one past the top of the neck at y - 33, so no gap shows.
    box(b, half(b, '#8a4b2c'), x - 4, y - 37, 8, 5);
  },
};

/**
 * What a shop needs. `awning` is a colour that alternates with cream in the stripes, and `props`
 * are painted in the order given, so later ones cover earlier ones.
 */
interface Shop {
  goods: Goods;
  wall: Wall;
  awning: string;
  props?: Prop[];
}

/** A shop open to the lane, shelves and all. */
export const shop =
  ({ goods, wall, awning, props = [] }: Shop) =>
  (b: Brush): void => {
    const colour = WALLS[wall];
    plaster(b, colour, [
      [-6, -6],
      [WIDTH + 6, -6],
      [WIDTH + 6, 414],
      [-6, 414],
    ]);
    window(b, 320, 14, 46, 58, { colour: '#8a5a3a' });
    box(b, half(b, '#7d4a2f'), 128, 150, 384, 266);
    box(b, mix(dim(b, '#6b4236'), '#2b2238', 0.2), 142, 160, 356, 254);
    // The glow lies on the dark back wall before the shelves and goods go on, so it does not wash
    // over them. With lamps it is more than twice as strong.
    glow(b, b.hour.lamps ? '#ffb34d' : '#e9b77a', 320, 260, 220, b.hour.lamps ? 0.8 : 0.35);
    for (let row = 0; row < 3; row++) {
      const y = 226 + row * 52;
      box(b, half(b, '#a8703f'), 150, y, 340, 6);
      // The shift of 2 per row keeps a column from repeating the same number. The column at 178
      // gets 0, 2 and 4 on shelves at 226, 278 and 330.
      for (let i = 0; i < 7; i++) SHELVES[goods](b, 178 + i * 47, y, i + row * 2);
    }
    box(b, lit(b, '#b5793f'), 128, 356, 384, 14);
    box(b, half(b, '#9a5f33'), 136, 368, 368, 48);
    for (let i = 0; i < 7; i++) box(b, dim(b, '#9a5f33'), 148 + i * 52, 378, 40, 30);
    street(b, 412);
    // Twelve stripes, each 35.4 wide at the lower edge and 33.2 at the top. Each starts where the
    // last ended on both edges, so the awning runs from 108 to 532.8 below and from 122 to 520.4
    // above.
    for (let i = 0; i < 12; i++) {
      const x = 108 + i * 35.4;
      const tone = lit(b, i % 2 ? '#fbf1da' : awning);
      cut(b, tone, [
        [x + 14 - i * 2.2, 112],
        [x + 14 - (i + 1) * 2.2 + 35.4, 112],
        [x + 35.4, 168],
        [x, 168],
      ]);
      // A scallop half a stripe wide on each side hangs to 179. The 17.7 is half of 35.4 and must
      // change with it.
      disc(b, tone, x + 17.7, 168, 17.7, 11);
    }
    // The awning's shadow comes after the goods, so that it also falls on whatever stands on the
    // top shelf.
    shade(b, 0.4, dark => box(b, dark, 142, 178, 356, 15));
    // Shops for cloth or beads hang four cloths beside the frame, which spans 128 to 512. Other
    // shops use that space for a plant and a bench.
    if (goods === 'kikoi' || goods === 'beads')
      each([52, 92, 528, 570], (x, i) =>
        cloth(b, x - 14, 178, 36, 140, CLOTHS[(i * 2) % CLOTHS.length]!, i % 2 === 1),
      );
    else {
      pot(b, 70, 430, 66, 'palm');
      baraza(b, 530, 418, 120, 42, colour);
    }
    for (const prop of props) prop(b, 450);
  };

/** A yard with donkeys and hay. */
export const stable =
  ({ many = 3, who }: { many?: number; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 200, 0.8, 2);
    palm(b, 566, 300, 230, 0.05);
    plaster(b, WALLS.lime, [
      [-6, 170],
      [WIDTH + 6, 170],
      [WIDTH + 6, 320],
      [-6, 320],
    ]);
    cut(b, dim(b, '#5a4246'), [
      [70, 320],
      [70, 206],
      [330, 206],
      [330, 320],
    ]);
    thatch(b, 40, 214, 320, 96);
    // The posts come after the thatch and cross it, and their feet at 322 vanish under the street
    // laid from 316.
    for (const x of [78, 196, 316]) box(b, half(b, '#8a6546'), x, 210, 10, 112);
    box(b, lit(b, '#2f7f8c'), 420, 212, 108, 108);
    box(b, half(b, '#2f7f8c'), 472, 212, 4, 108);
    street(b, 316, '#ead2a6');
    for (const [x, w] of [
      [110, 90],
      [164, 70],
    ] as Point[]) {
      // The pair is a centre and a width. For 110 and 90 the heap is an oval 108 wide, with straw
      // strokes scattered over 65 to 155.
      disc(b, half(b, '#d9b04c'), x, 330, w * 0.6, 20);
      dabs(b, lit(b, '#f3d880'), [x - w * 0.5, 314, w, 26], 22, 24, 2.4, -0.5);
    }
    const coats = ['#a89a90', '#8a6f60', '#cbbfb0', '#6f6268'];
    const spots: [number, number, number][] = [
      [250, 376, 1.15],
      [470, 396, 1.35],
      [140, 436, 1.5],
      [372, 450, 0.86],
    ];
    // The spots run from far to near, so taking the first few keeps the nearer animals on top.
    // There are four places, and a larger `many` adds nothing. Coats match spots by index, so keep
    // both lists in the same order.
    each(spots.slice(0, many), ([x, y, size], i) => donkey(b, x, y, size, i % 2 === 1, undefined, coats[i]));
    who?.(b, 440);
  };

/** A public house with a flag: a school, an office, a clinic. */
export const civic =
  ({ wall, trim, sign, who }: { wall: Wall; trim: string; sign?: 'cross' | 'post' | 'book'; who?: Prop }) =>
  (b: Brush): void => {
    sky(b, 300, 0.2, 3);
    palm(b, 600, 350, 270, 0.04);
    const colour = WALLS[wall];
    plaster(b, colour, [
      [60, 170],
      [560, 170],
      [560, 356],
      [60, 356],
    ]);
    cut(b, lit(b, '#b5603f'), [
      [40, 176],
      [100, 108],
      [520, 108],
      [580, 176],
    ]);
    // Each roof line maps its place along the eaves, 40 to 580, onto the ridge, 100 to 520. The
    // line at 60 ends at about 115.6. If the roof corners move, these numbers have to follow.
    for (let x = 60; x < 560; x += 16)
      stroke(b, half(b, '#9a4a32'), 1.4, [
        [x, 174],
        [100 + ((x - 40) / 540) * 420, 110],
      ]);
    shade(b, 0.4, dark => box(b, dark, 60, 176, 500, 10));
    box(b, lit(b, trim), 60, 300, 500, 56);
    for (const x of [110, 190, 430, 510]) window(b, x, 212, 34, 56, { colour: trim });
    // The dark frame goes first. The leaves cover 290 to 319 and 321 to 350, and the strip of 2
    // left between them shows as the seam at 320.
    box(b, dim(b, trim), 284, 226, 72, 130);
    box(b, half(b, trim), 290, 232, 29, 124);
    box(b, lit(b, trim), 321, 232, 29, 124);
    if (sign) {
      box(b, lit(b, '#fffaf0'), 276, 186, 88, 34);
      if (sign === 'cross') {
        // Both bars are centred on 320, 203, which is also the middle of the board.
        box(b, lit(b, '#c9362b'), 315, 190, 10, 26);
        box(b, lit(b, '#c9362b'), 307, 198, 26, 10);
      }
      if (sign === 'post') {
        cut(b, lit(b, '#e0a03a'), [
          [302, 192],
          [338, 192],
          [338, 214],
          [302, 214],
        ]);
        stroke(b, dim(b, '#8a5a3a'), 2, [
          [302, 192],
          [320, 206],
          [338, 192],
        ]);
      }
      if (sign === 'book')
        form(
          b,
          lit(b, trim),
          'M320,196 C310,190 300,192 298,193 L298,211 C304,210 312,211 320,215 C328,211 336,210 342,211 L342,193 C340,192 330,190 320,196 Z',
        );
    }
    street(b, 354, '#ead2a6');
    stroke(b, half(b, '#d8d2c8'), 5, [
      [92, 372],
      [92, 60],
    ]);
    cut(b, lit(b, '#c1452f'), [
      [94, 62],
      [150, 70],
      [144, 86],
      [150, 102],
      [94, 94],
    ]);
    who?.(b, 440);
  };

/** Things behind glass: a ship, a chair, the great horn. */
export const gallery =
  ({ show }: { show: 'horn' | 'post' }) =>
  (b: Brush): void => {
    plaster(b, show === 'horn' ? '#e8d3b0' : '#a9c4bd', [
      [-6, -6],
      [WIDTH + 6, -6],
      [WIDTH + 6, 360],
      [-6, 360],
    ]);
    for (let x = 10; x < WIDTH; x += 66) box(b, half(b, '#7a5638'), x, -6, 14, 30);
    box(b, lit(b, '#b5734a'), -6, 358, WIDTH + 12, 130);
    dabs(b, half(b, '#8f5636'), [0, 362, WIDTH, 110], 26, 130, 3);
    window(b, 564, 80, 60, 120, { colour: '#8a5a3a' });
    // A patch of daylight on the floor, skipped when the lamps are lit. The added `77` makes it a
    // little under half opaque, so the boards show through.
    if (!b.hour.lamps)
      cut(b, `${lit(b, '#fff2c8')}77`, [
        [440, 362],
        [540, 362],
        [450, 480],
        [310, 480],
      ]);
    if (show === 'horn') {
      box(b, half(b, '#7d4526'), 60, 330, 210, 60);
      box(b, lit(b, '#9a5a34'), 52, 322, 226, 13);
      // The horn is a chain of ovals, drawn once dark and once lighter, narrower and moved 4 to
      // the right to look round.
      for (const [colour, shift, size] of [
        [half(b, '#c9ab78'), 0, 1],
        [lit(b, '#f6e8c8'), 4, 0.72],
      ] as const)
        for (let i = 0; i <= 60; i++) {
          // t runs from the tip at 0 to the mouth at 1. The centre climbs 236 in steps of about 4,
          // far less than an oval's height, so the chain looks solid. The radius across grows from
          // 7 to 41, mostly near the mouth.
          const t = i / 60;
          disc(
            b,
            colour,
            150 + shift + Math.sin(t * 3.4) * 46 + t * t * 40,
            306 - t * 236,
            (7 + t ** 2.4 * 34) * size,
            (9 + t ** 2.4 * 22) * size,
          );
        }
      disc(b, dim(b, '#8a6a48'), 178, 64, 34, 17, -0.2);
      for (const t of [0.16, 0.38, 0.6, 0.78]) {
        // The bands repeat the curve above so that they sit on it, with a half width 3 larger than
        // the horn's. Change the two formulas together.
        const [x, y, w] = [150 + Math.sin(t * 3.4) * 46 + t * t * 40, 306 - t * 236, 10 + t ** 2.4 * 34];
        stroke(b, half(b, '#c98d33'), 8, [
          [x - w, y + 2],
          [x, y + 6],
          [x + w, y + 2],
        ]);
      }
      box(b, half(b, '#7d4526'), 330, 346, 200, 50);
      box(b, lit(b, '#9a5a34'), 322, 338, 216, 12);
      form(
        b,
        half(b, '#7d4a2f'),
        'M-50,-10 C-44,10 26,15 46,3 L66,-14 C50,-7 10,-4 -50,-10 Z',
        426,
        326,
        1.35,
      );
      // Sail and hull share the anchor 426, 326 and the scale 1.35. The spar after them is in
      // plain canvas coordinates and has to be moved by hand.
      form(b, lit(b, '#fbf3df'), 'M52,-15 Q14,-62 -27,-128 Q-25,-62 -43,-13 Q2,-25 52,-15 Z', 426, 326, 1.35);
      stroke(b, dim(b, '#5d3a26'), 3, [
        [498, 310],
        [444, 240],
        [386, 144],
      ]);
    } else {
      form(b, lit(b, '#c1452f'), 'M90,392 L90,200 C90,150 210,150 210,200 L210,392 Z');
      form(b, dim(b, '#c1452f'), 'M90,392 L90,200 C90,176 108,166 124,164 L124,392 Z');
      box(b, dim(b, '#5a2a26'), 122, 216, 66, 9);
      box(b, lit(b, '#fbf1da'), 130, 250, 52, 40);
      for (let i = 0; i < 6; i++) {
        // Three columns and two rows: i = 4 gives column 1 and row 1, so x = 344 and y = 182.
        const [x, y] = [262 + (i % 3) * 82, 78 + Math.floor(i / 3) * 104];
        box(b, half(b, '#7d4526'), x - 5, y - 5, 70, 88);
        box(b, lit(b, '#fffaf0'), x, y, 60, 78);
        box(b, lit(b, CLOTHS[i % CLOTHS.length]!), x + 8, y + 8, 44, 62);
        disc(b, lit(b, '#fbf1da'), x + 30, y + 32, 12, 14);
        box(b, lit(b, '#fbf1da'), x + 14, y + 56, 32, 5);
      }
      box(b, half(b, '#7d4526'), 270, 322, 250, 14);
      for (const x of [284, 496]) box(b, dim(b, '#7d4526'), x, 334, 11, 76);
      for (const [x, turn] of [
        [330, -0.1],
        [382, 0.12],
        [440, -0.06],
      ] as Point[])
        cut(b, lit(b, '#fbf1da'), [
          [x - 24, 318 + turn * 20],
          [x + 24, 318 - turn * 20],
          [x + 26, 324],
          [x - 26, 324],
        ]);
      cat(b, 470, 322, 1);
    }
  };

/** A piece of land with pegs and string. */
export const plot =
  ({ sea: water = true }) =>
  (b: Brush): void => {
    sky(b, 210, 0.7, 3);
    if (water) sea(b, 196, 250, 0.7);
    box(b, lit(b, '#b8bd74'), -6, 240, WIDTH + 12, 250);
    dabs(b, half(b, '#8f9f56'), [0, 244, WIDTH, 230], 80, 30, 4, -1.3);
    for (const [x, y, h] of [
      [70, 300, 220],
      [566, 290, 250],
      [480, 268, 160],
    ] as const)
      palm(b, x, y, h, x < 300 ? 0.1 : -0.08);
    // The corners go round the plot in order: far left, far right, near right, near left. Both the
    // fill and the string rely on this; a swap would cross the lines.
    const corners: Point[] = [
      [210, 292],
      [450, 286],
      [560, 430],
      [96, 440],
    ];
    cut(b, lit(b, '#ecd39c'), corners);
    dabs(b, half(b, '#d3b070'), [180, 300, 300, 120], 26, 60, 3);
    stroke(b, lit(b, '#fffaf0'), 2.4, [...corners.slice(0, 2)]);
    for (let i = 0; i < 4; i++) {
      // The remainder ties the last corner back to the first, which closes the string. It runs 26
      // above the ground, below the tops of the pegs at 38.
      const [[x, y], [u, v]] = [corners[i]!, corners[(i + 1) % 4]!];
      stroke(b, lit(b, '#c1452f'), 2, [
        [x, y - 26],
        [u, v - 26],
      ]);
    }
    for (const [x, y] of corners) {
      box(b, half(b, '#8a5a3a'), x - 4, y - 38, 8, 42);
      cut(b, lit(b, '#c1452f'), [
        [x + 4, y - 38],
        [x + 26, y - 31],
        [x + 4, y - 23],
      ]);
    }
    // The tree stands inside the plot and comes after the string, so the far string passes behind
    // it.
    baobab(b, 320, 322, 130);
  };

/** A taxi on the mainland road. */
export const taxi = (b: Brush): void => {
  sky(b, 230, 0.8, 4);
  for (let x = -20; x < 680; x += 60) bush(b, x, 258, 120, 70);
  // Bushes and baobab come before the ground, which starts at 250 and hides their feet. They seem
  // to stand beyond the field's edge.
  baobab(b, 120, 290, 210);
  box(b, lit(b, '#cdb86f'), -6, 250, WIDTH + 12, 240);
  cut(b, lit(b, '#d98f5c'), [
    [-6, 330],
    [646, 310],
    [646, 440],
    [-6, 470],
  ]);
  dabs(b, half(b, '#b56f42'), [0, 330, WIDTH, 110], 26, 120, 4, -0.03);
  palm(b, 580, 320, 230, -0.08);
  shade(b, 0.6, dark => disc(b, dark, 330, 418, 190, 13));
  // The car is drawn in canvas coordinates, so body, windows, stripe, wheels and lamp have to be
  // moved together.
  form(
    b,
    lit(b, '#fbf4e4'),
    'M150,400 C140,350 160,336 214,330 L256,270 C262,262 270,260 282,260 L400,260 C414,260 420,264 428,274 L462,328 C510,332 520,346 518,400 Z',
  );
  form(
    b,
    dim(b, '#5f8a9a'),
    'M232,326 L268,278 L326,276 L326,326 Z M338,276 L398,276 C406,276 410,280 414,286 L440,326 L338,326 Z',
  );
  form(b, lit(b, '#e0a03a'), 'M148,366 L519,366 L519,382 L148,382 Z');
  // The wheels follow the stripe and body, so that their upper parts cover them.
  for (const x of [230, 440]) {
    disc(b, dim(b, '#3a3238'), x, 402, 33);
    disc(b, lit(b, '#d8d2c8'), x, 402, 15);
  }
  box(b, lit(b, '#e0a03a'), 306, 240, 56, 20);
  for (const [x, colour] of [
    [282, '#c1452f'],
    [318, '#2f7f8c'],
    [376, '#8a5a3a'],
  ] as const)
    box(b, lit(b, colour), x, 222 + (x % 3) * 4, 34, 20);
  disc(b, lit(b, '#ffe9a8'), 508, 352, 9, 12);
};
