/*
 * Paints small business signs, each a coloured ground with a few flat shapes on top. The table at
 * the end pairs an id with a Picture built by one shared wrapper, which fills the ground and then
 * runs the sign's own strokes. Nothing is drawn while the table is built; drawing waits until the
 * stored function gets a Brush.
 */
import { type Brush, disc, form, stroke } from './brush';
import type { Picture } from './pictures';

/** The signs of businesses, drawn in a square of 100 that is shown round. */

type Sign = (b: Brush) => void;

const on = (ground: string, sign: Sign): Picture =>
  // A sign has the colours of its paint at any hour.
  [
    'noon',
    b => {
      // The ground goes down first because it would cover the sign. Its 100 units fill the square:
      // page.ts gives logos 160 pixels at 1.6 pixels a unit.
      b.g.fillStyle = ground;
      b.g.fillRect(0, 0, 100, 100);
      sign(b);
    },
  ];

/** A sail on its hull, the foot of the mast at a point. */
const sail = (b: Brush, x: number, y: number, size: number, cloth: string, hull: string): void => {
  form(b, cloth, 'M-2,-4 L-2,-54 C14,-40 24,-22 26,-4 Z', x, y, size);
  form(b, hull, 'M-24,0 L30,0 C24,12 14,14 2,14 C-12,14 -20,10 -24,0 Z', x, y, size);
};

const waves = (b: Brush, y: number, colour: string): void =>
  stroke(b, colour, 3.6, [
    [14, y],
    [26, y + 5],
    [38, y - 4],
    [50, y + 5],
    [62, y - 4],
    [74, y + 5],
    [86, y],
  ]);

const STAR = 'M0,-10 L2.9,-3.4 L10,-3 L4.6,1.8 L6.2,9 L0,5 L-6.2,9 L-4.6,1.8 L-10,-3 L-2.9,-3.4 Z';

export const LOGOS: Record<string, Picture> = {
  brothers: on('#2b7f8a', b => {
    sail(b, 29, 62, 0.5, '#f7e3b4', '#173a63');
    sail(b, 70, 62, 0.5, '#f7e3b4', '#173a63');
    // The larger middle boat is drawn last, so it lies over its two neighbours.
    sail(b, 48, 68, 0.86, '#f2b33d', '#fff6e2');
    waves(b, 86, '#bfe0e6');
  }),
  nyota: on('#173a63', b => {
    sail(b, 46, 70, 0.98, '#fff6e2', '#c98743');
    form(b, '#f2b33d', STAR, 26, 30, 1.05);
    waves(b, 88, '#5fa9bd');
  }),
  coffee: on('#a8502f', b => {
    form(b, '#fff6e2', 'M24,46 L70,46 C70,70 62,80 47,80 C32,80 24,70 24,46 Z');
    stroke(b, '#fff6e2', 5, [
      [69, 52],
      [84, 50],
      [80, 66],
      [65, 68],
    ]);
    for (const x of [38, 54])
      stroke(b, '#f2b33d', 4, [
        [x, 38],
        [x - 6, 30],
        [x + 5, 24],
        [x, 15],
      ]);
  }),
  kikoi: on('#fff1d6', b => {
    // Stripes start 17 apart, at 8, 25, 42 and so on to 93. Their ends at -4 and 104 lie outside
    // the square, so no stripe end shows.
    for (const [i, colour] of ['#c1452f', '#f2b33d', '#2b7f8a', '#173a63', '#d9738a', '#6f9a54'].entries())
      stroke(b, colour, 9, [
        [-4, 8 + i * 17],
        [30, 20 + i * 17],
        [66, 0 + i * 17],
        [104, 14 + i * 17],
      ]);
  }),
  door: on('#e9d3a6', b => {
    form(b, '#7a4526', 'M24,92 L24,44 C24,22 76,22 76,44 L76,92 Z');
    form(b, '#a86a3b', 'M31,92 L31,46 C31,32 48,30 48,30 L48,92 Z M52,92 L52,30 C52,30 69,32 69,46 L69,92 Z');
    // Both columns lie 10.5 from the middle line at 50.
    for (const y of [52, 64, 76]) for (const x of [39.5, 60.5]) disc(b, '#f2b33d', x, y, 3);
  }),
  raft: on('#2f8fa6', b => {
    form(b, '#c1452f', 'M18,46 L50,18 L82,46 Z');
    form(b, '#fff6e2', 'M28,46 L72,46 L72,66 L28,66 Z');
    for (const x of [36, 56]) form(b, '#f2b33d', 'M0,0 L8,0 L8,9 L0,9 Z', x, 51);
    form(b, '#7a4526', 'M14,66 L86,66 L82,75 L18,75 Z');
    waves(b, 85, '#d3eef0');
  }),
  clinic: on('#fff6e2', b => {
    form(
      b,
      '#3f8f66',
      'M40,18 L60,18 L60,40 L82,40 L82,60 L60,60 L60,82 L40,82 L40,60 L18,60 L18,40 L40,40 Z',
    );
    // The heart repeats the ground colour, so it looks cut out of the cross; change both together.
    form(
      b,
      '#fff6e2',
      'M50,62 C36,52 36,38 45,38 C48,38 50,41 50,43 C50,41 52,38 55,38 C64,38 64,52 50,62 Z',
    );
  }),
};
