/*
 * Builds the parts that drawings share, as steps or lists of steps on the canvas of 120 units. A
 * list has to be spread into a drawing, while the waves, the steam and the dots are single steps
 * and go in as they are. Nothing is painted here: colours are settled when a paint function is
 * handed to the steps, so one piece can serve many pictures.
 */
import { type ArtRecipe, type Colour, circle, ellipse, line, rect, shape, turned } from './steps';

/** What several drawings are made of. */

export const WHITE = '#fff';
/**
 * Hex colours pass through the painter unchanged. This one equals the fill of the mint palette, so
 * there a leaf on an "f" shape cannot be seen.
 */
export const LEAF = '#3d8a69';
export const RED = '#c0392b';
export const ORANGE = '#e0902f';
export const YELLOW = '#f2c53d';
export const WATER = '#bcdcf0';
export const SEA = '#2c6396';
export const WOOD = '#8a5a34';
export const SKIN = '#8d5a3a';

/**
 * The cap ends at 36, where the shoulders begin, and the label is as wide as the body, from 46 to
 * 74.
 */
export const bottle = (cap: Colour, body: Colour, label: Colour): ArtRecipe => [
  rect(52, 24, 16, 12, 3, cap),
  shape('M46 44q0-8 8-8h12q8 0 8 8v48q0 6-6 6H52q-6 0-6-6z', body),
  rect(46, 58, 28, 20, 0, label),
];

/**
 * The content is painted last and so lies on the front, which spans about 40 to 80 across and 44
 * to 94 down.
 */
export const sack = (...content: ArtRecipe): ArtRecipe => [
  shape('M40 44q-4 26 0 50q20 6 40 0q4-24 0-50q-20-6-40 0z', 'l'),
  shape('M46 40q14-10 28 0l-4 6q-10-4-20 0z', 'f'),
  line('M52 44q8 3 16 0', 'd', 2),
  ...content,
];

/**
 * The front's outline takes in the top face as well, so the top has to be painted after it.
 */
export const cube = (front: Colour, top: Colour): ArtRecipe => [
  shape('M34 50l26-10 26 10v40l-26 10-26-10z', front),
  shape('M34 50l26 10 26-10-26-10z', top),
  line('M60 60v40', 'd', 2),
];

export const plate: ArtRecipe = [ellipse(60, 82, 34, 12, WHITE), ellipse(60, 80, 26, 8, 'l')];

/**
 * The stripe at 84 runs from 26 to 94, about the width of the hull at that height.
 */
export const boat = (hull: Colour): ArtRecipe => [
  shape('M22 78h76l-10 16H34z', hull),
  line('M26 84h68', 'l', 2),
];

export const waves = line('M20 102q8-5 16 0t16 0 16 0 16 0', 'f', 2.5);

/** A deep bowl whose rim lies at the height 64. */
export const bowlOf = (colour: Colour): ArtRecipe => [
  rect(48, 90, 24, 9, 3, 'd'),
  shape('M28 64h64q-2 30-32 30T28 64z', colour),
];

export const wheel = (x: number, y: number, radius: number): ArtRecipe => [
  circle(x, y, radius, 'd'),
  circle(x, y, radius * 0.45, 'l'),
];

/**
 * The point lies low in the flame, not at its foot: at y = 40 the flame reaches from 20 down to
 * 47.
 */
export const flame = (x: number, y: number): ArtRecipe => [
  shape(`M${x} ${y - 20}q12 11 9 20-3 7-9 7t-9-7q-1-6 4-10 3-4 5-10z`, ORANGE),
  shape(`M${x} ${y - 8}q5 5 4 10-1 4-4 4t-4-4q-1-5 4-10z`, YELLOW),
];

export const steam = line('M50 46q-5-6 0-12t0-12M64 46q-5-6 0-12t0-12', 'l', 3.5);

/** A palm whose foot stands at the point. */
export const palm = (x: number, y: number): ArtRecipe => [
  line(`M${x} ${y}q4-18-2-36`, WOOD, 5),
  line(
    `M${x - 2} ${y - 36}q-10-10-20 0M${x - 2} ${y - 36}q-14-1-16 13M${x - 2} ${y - 36}q8-12 20-3M${x - 2} ${y - 36}q14 0 15 14M${x - 2} ${y - 36}q-2-11 7-15`,
    LEAF,
    5,
  ),
];

/** Petals around a point, the first one upwards. */
export const petals = (
  count: number,
  [x, y]: readonly [number, number],
  [far, rx, ry]: readonly [number, number, number],
  colour: Colour,
): ArtRecipe =>
  Array.from({ length: count }, (_, i) =>
    turned((360 / count) * i, x, y, [ellipse(x, y - far, rx, ry, colour)]),
  );

/** Bubbles, buttons, seeds: equal dots at the given points. */
export const dots = (points: string, colour: Colour, width: number) =>
  line(
    points
      .split(' ')
      .map(point => `M${point}h0`)
      .join(''),
    colour,
    width,
  );
