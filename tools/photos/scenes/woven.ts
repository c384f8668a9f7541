/*
 * Draws woven palm goods and a pair of sandal scenes. The basket, mat and fan makers take dye
 * colours and return a function that paints round its own origin; lying wraps each one and on
 * joins them into a scene. Basket and fan share one weave clipped to an outline, while the round
 * mat is built from dashed rings.
 */
import { arc, type Brush, cut, disc, each, half, inside, lit, type Point, stroke } from '../brush';
import { sandal } from './beach-life';
import { lying, on, type Thing } from './benches';

/** What is woven of palm leaf, and what is cut of leather. */

const PALM = ['#e8c98a', '#d6ad66'];
/** Leaves cross each other every so many units. */
const LEAF = 13;

/** Fills a form with crossed leaves; every few rows some are dyed. */
function weave(b: Brush, outline: Point[], dyes: readonly string[]): void {
  cut(b, half(b, PALM[1]!), outline);
  inside(b, outline, () => {
    // Leaves reach about 208 units from the origin on each side, so an outline larger than that
    // would show bare ground at its edges.
    for (let row = -16; row < 16; row++)
      for (let at = -16; at < 16; at++) {
        // Adding 16 keeps the remainder from going negative. Rows 0 and 1 of each six are dyed:
        // with two dyes, rows 0-1 take the first, 6-7 the second, 12-13 the first again. With no
        // dyes the index is NaN and the leaf stays plain.
        const dyed = (row + 16) % 6 < 2 ? dyes[Math.floor((row + 16) / 6) % dyes.length] : undefined;
        const tone = (row + at) % 2 ? (dyed ?? PALM[0]!) : PALM[1]!;
        const [x, y] = [at * LEAF, row * LEAF];
        cut(b, (row + at) % 2 ? lit(b, tone) : half(b, tone), [
          [x + 1, y + LEAF / 2],
          [x + LEAF / 2, y + 1],
          [x + LEAF + 3, y + LEAF / 2],
          [x + LEAF / 2, y + LEAF],
        ]);
      }
  });
}

export const basket =
  (...dyes: string[]): Thing =>
  b => {
    for (const [side, tone] of [
      [-8, half(b, PALM[1]!)],
      [8, lit(b, PALM[0]!)],
    ] as const)
      stroke(b, tone, 11, [
        [-58, -84 + side],
        [-50, -190 + side],
        [50, -190 + side],
        [58, -84 + side],
      ]);
    weave(
      b,
      [
        [-122, -92],
        [122, -92],
        [104, 60],
        [82, 116],
        [-82, 116],
        [-104, 60],
      ],
      dyes,
    );
    stroke(b, lit(b, PALM[0]!), 12, [
      [-122, -92],
      [122, -92],
    ]);
  };

/** A plait that goes round and round from the middle. */
const roundMat =
  (...dyes: string[]): Thing =>
  b => {
    disc(b, half(b, PALM[1]!), 0, 0, 196);
    each([186, 168, 150, 132, 114, 96, 78, 60, 42, 24, 8], (r, i) => {
      b.g.lineWidth = 16;
      // Each ring is stroked solid and dark, then dashed and light, so the dark shows as stitches.
      // Rings 1, 4, 7 and 10 are dyed, which needs at least one dye because there is no fallback
      // here.
      each(
        [half(b, PALM[1]!), lit(b, i % 3 === 1 ? dyes[Math.floor(i / 3) % dyes.length]! : PALM[0]!)],
        (tone, dash) => {
          b.g.strokeStyle = tone;
          b.g.setLineDash(dash ? [11, 5] : []);
          b.g.beginPath();
          b.g.arc(0, 0, r, i, i + 6.3);
          b.g.stroke();
        },
      );
      // The dash pattern stays on the shared context, so it is cleared for whatever is stroked
      // next.
      b.g.setLineDash([]);
    });
  };

const fan =
  (...dyes: string[]): Thing =>
  b => {
    // The stick goes first, under the blade; the blade ends at 90, which leaves 110 units free as
    // a grip.
    stroke(b, half(b, '#8a4b2c'), 15, [
      [-88, -130],
      [-88, 200],
    ]);
    weave(b, [[-92, -130], ...arc(-92, -20, 190, 110, -Math.PI / 2, Math.PI / 2), [-92, 90]], dyes);
    stroke(b, lit(b, '#b5793f'), 9, [
      [-92, -130],
      [-92, 90],
    ]);
  };

export const baskets = on(
  'cloth',
  '#2f7f8c',
  false,
  lying(214, 276, 1.2, -0.1, basket('#c1452f', '#7b4a78')),
  lying(470, 300, 1, 0.12, basket('#2f6f8f', '#6f9a54')),
);

export const mats = on(
  'wood',
  '#8a5a3a',
  false,
  lying(320, 240, 1.14, 0, roundMat('#c1452f', '#7b4a78', '#2f7f8c')),
);

export const fans = on(
  'cloth',
  '#e0a03a',
  true,
  lying(230, 220, 1.2, -0.3, fan('#c1452f', '#2f7f8c')),
  lying(500, 230, 0.95, 0.34, fan('#7b4a78', '#6f9a54')),
);

/** Two pairs, one for the beach and one for the wedding. */
export const sandals = on('wood', '#c99a5c', false, b => {
  for (const [x, colour] of [
    [140, '#9a5a30'],
    [396, '#6a3f2a'],
  ] as const)
    for (const side of [0, 1]) sandal(b, x + side * 112, 244 + side * 10, 2.3, colour, side ? 0.1 : -0.08);
});
