/*
 * Builds the table of sticker pictures, each pairing the hour 'noon' with a function that paints
 * it. Some shrink a boat, animal or tree drawn elsewhere and add to it, others are built from
 * paths here. Painting runs from back to front, so the order of calls decides what covers what.
 */
import { dhow } from './boats';
import { type Brush, cut, dim, disc, form, half, lit, type Point, stroke } from './brush';
import { mix } from './light';
import { donkey, fish } from './living';
import { palm } from './nature';
import type { Picture } from './pictures';

/** Two eyes and a smile. */
function smile(b: Brush, x: number, y: number, size = 1): void {
  for (const side of [-1, 1]) {
    disc(b, '#3a2320', x + side * 5.4 * size, y, 1.7 * size, 2.2 * size);
    // The appended 88 is a hex alpha of roughly one half, so the cheeks let the skin through. This
    // needs lit to return a six-digit hex colour.
    disc(b, `${lit(b, '#e8573f')}88`, x + side * 9 * size, y + 4.4 * size, 2.6 * size, 1.9 * size);
  }
  stroke(b, '#3a2320', 1.6 * size, [
    [x - 3.6 * size, y + 4.4 * size],
    [x, y + 8 * size],
    [x + 3.6 * size, y + 4.4 * size],
  ]);
}

/**
 * Gives a triangle pointing away from the centre (32, 32). Its base corners lie at radius 17, and
 * wide is half its angle in radians.
 */
const ray = (turn: number, wide: number, long: number): Point[] => [
  [32 + Math.cos(turn - wide) * 17, 32 + Math.sin(turn - wide) * 17],
  [32 + Math.cos(turn) * long, 32 + Math.sin(turn) * long],
  [32 + Math.cos(turn + wide) * 17, 32 + Math.sin(turn + wide) * 17],
];

/** What people answer with when words are too long; drawn in a square of 64 and cut out with a white edge. */
export const STICKERS: Record<string, Picture> = {
  dhow: [
    'noon',
    b => {
      b.g.save();
      // Without its reflection.
      b.g.beginPath();
      // The clip ends at y = 52, just below the hull. It must be undone by the restore before the
      // waves are drawn, since they lie on and below that line.
      b.g.rect(-10, -10, 90, 62);
      b.g.clip();
      dhow(b, 30, 49, 0.38, false, '#f6b94a', '#8a4b2c');
      b.g.restore();
      for (const [y, colour] of [
        [52, '#2f8fa6'],
        [56.5, '#5fbcc4'],
      ] as const)
        stroke(b, colour, 3.6, [
          [7, y],
          [15, y + 3.4],
          [24, y - 3],
          [32, y + 3.4],
          [41, y - 3],
          [49, y + 3.4],
          [57, y],
        ]);
    },
  ],
  donkey: [
    'noon',
    b => {
      donkey(b, 27, 59, 0.44, false, undefined, '#a9a4a8');
      form(b, lit(b, '#f7c531'), 'M17,31.4 L34,31 L36,46 L15,46 Z');
      form(b, half(b, '#d9952a'), 'M15.4,43 L35.6,43 L36,46 L15,46 Z');
      for (const x of [20, 25.5, 31]) disc(b, lit(b, '#c1452f'), x, 37, 1.9);
    },
  ],
  sun: [
    'noon',
    b => {
      // Long rays of 30 alternate with short ones of 26 round a full turn. The disc of radius 18.4
      // comes afterwards and hides their bases at 17.
      for (let i = 0; i < 12; i++)
        cut(b, i % 2 ? '#f08a24' : '#f5a52f', ray((i / 12) * 6.283, 0.2, i % 2 ? 26 : 30));
      disc(b, '#f7bd2b', 32, 32, 18.4);
      // Smaller and shifted up and left, so the darker disc shows as a rim that is thickest at the
      // lower right.
      disc(b, '#ffd95a', 31, 30.6, 16);
      smile(b, 32, 29.6, 1.15);
    },
  ],
  wave: [
    'noon',
    b => {
      // Three bodies of water, each lighter and lying further in, are stacked before the foam is
      // laid along the crest and the curl.
      form(
        b,
        '#2478b0',
        'M4,57 C4,30 18,8 39,9 C53,10 60,20 58,30 C55,22 46,19 41,24 C36,30 40,41 60,43 L60,57 Z',
      );
      form(b, '#3fa3cf', 'M11,57 C11,36 20,16 37,14 C28,22 26,44 44,57 Z');
      form(b, '#7fd0e0', 'M19,57 C18,42 22,28 29,21 C25,36 27,48 33,57 Z');
      stroke(b, '#ffffff', 4, [
        [8, 42],
        [14, 18],
        [36, 8],
        [55, 13],
        [57.6, 29],
      ]);
      for (const [x, y, r] of [
        [57, 30, 3.6],
        [51, 23, 3.4],
        [44, 22, 3],
        [60, 38, 2],
      ] as const)
        disc(b, '#ffffff', x, y, r);
    },
  ],
  mango: [
    'noon',
    b => {
      // The stalk comes before the fruit, which covers its lower end; the leaf comes last and
      // covers part of its top.
      stroke(b, '#7a4a2c', 3, [
        [36, 15],
        [38, 10],
        [37, 6],
      ]);
      form(
        b,
        '#f0892f',
        'M36,13 C54,12 62,30 55,44 C48,58 26,62 14,52 C4,43 8,28 18,21 C25,16 29,13 36,13 Z',
      );
      form(
        b,
        '#f9b93c',
        'M34,17 C48,16 55,30 49,41 C42,53 25,56 16,48 C9,41 12,30 20,24 C26,20 29,17 34,17 Z',
      );
      form(b, '#ffd978', 'M22,27 C27,22 34,21 37,22 C30,25 24,30 20,36 C18,33 19,30 22,27 Z');
      smile(b, 33, 36, 1.1);
      form(b, '#3f8f4a', 'M38,10 C44,1 56,2 61,8 C54,17 44,16 38,10 Z');
      stroke(b, '#7fc06a', 1.4, [
        [40, 10],
        [48, 8],
        [57, 8],
      ]);
    },
  ],
  fish: [
    'noon',
    b => {
      fish(b, 35, 36, 0.53, '#e0442f', -0.14, '#f9b08a');
      for (const [x, y, r] of [
        [56, 15, 3],
        [50, 8, 2],
      ] as const) {
        disc(b, '#7cc7d6', x, y, r);
        disc(b, '#ffffff', x - 0.6, y - 0.6, r * 0.4);
      }
    },
  ],
  palm: [
    'noon',
    b => {
      form(b, lit(b, '#f2cf8a'), 'M8,60 C14,48 50,48 56,60 Z');
      palm(b, 26, 55, 36, 0.12);
      form(b, dim(b, mix('#f2cf8a', '#a87a3c', 0.4)), 'M10,60 C22,55 44,55 54,60 Z');
    },
  ],
  marhalo: [
    'noon',
    b => {
      const { g } = b;
      // Moves the origin to the middle of the square, so the plate, its border and the word below
      // are all measured from there and tilt together.
      g.translate(32, 32);
      g.rotate(-0.12);
      for (const [colour, inset] of [
        ['#8f1f1c', 0],
        ['#cf3328', 1.6],
      ] as const) {
        g.fillStyle = colour;
        g.beginPath();
        // The top moves in by a quarter of the inset but the height shrinks by all of it. At 1.6
        // the red plate runs from -17.6 to 16.8, so the dark rim is 0.4 thick above and 1.2 below,
        // like a raised edge.
        g.roundRect(-31 + inset / 2, -18 + inset / 4, 62 - inset, 36 - inset, 13);
        g.fill();
      }
      g.strokeStyle = '#f7c15a';
      g.lineWidth = 1.1;
      g.beginPath();
      g.roundRect(-28.4, -15.6, 56.8, 30.4, 11);
      g.stroke();
      g.fillStyle = '#ffffff';
      g.font = 'bold 15.6px "Liberation Serif", Georgia, serif';
      g.textAlign = 'center';
      g.textBaseline = 'middle';
      // The last argument caps the width at 53, so a wider substitute font is squeezed to stay
      // within the border of 56.8.
      g.fillText('Marhalo!', 0, 0.6, 53);
    },
  ],
};
