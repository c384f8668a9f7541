/** The steps of a drawing on a canvas of 120 × 120 units; each paints over the earlier ones. */

/** Background, fill, dark, light and accent of a palette; white; or a colour that every palette keeps. */
export type Colour = 'b' | 'f' | 'd' | 'l' | 'a' | `#${string}`;
export type Paint = (colour: Colour) => string;
type Step = (paint: Paint) => string;
export type ArtRecipe = readonly Step[];

export const drawn = (steps: ArtRecipe, paint: Paint): string => steps.map(step => step(paint)).join('');

export const rect =
  (x: number, y: number, width: number, height: number, radius: number, colour: Colour): Step =>
  paint =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${paint(colour)}"/>`;

export const circle =
  (x: number, y: number, radius: number, colour: Colour): Step =>
  paint =>
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="${paint(colour)}"/>`;

export const ellipse =
  (x: number, y: number, rx: number, ry: number, colour: Colour): Step =>
  paint =>
    `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${paint(colour)}"/>`;

export const shape =
  (path: string, colour: Colour): Step =>
  paint =>
    `<path d="${path}" fill="${paint(colour)}"/>`;

/** A piece without length, such as "h0", is a dot as wide as the line. */
export const line =
  (path: string, colour: Colour, width = 3): Step =>
  paint =>
    `<path d="${path}" fill="none" stroke="${paint(colour)}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Positive angles turn clockwise. */
export const turned =
  (angle: number, x: number, y: number, steps: ArtRecipe): Step =>
  paint =>
    `<g transform="rotate(${angle} ${x} ${y})">${drawn(steps, paint)}</g>`;
