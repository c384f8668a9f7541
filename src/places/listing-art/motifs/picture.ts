import { K28_ART } from './motifs';
import { K28_PAL } from './palettes';
import { k28Pick } from './pick';
import { type ArtRecipe, type Colour, circle, drawn, ellipse, line, type Paint, rect } from './steps';

/** The drawn picture of a listing: always the same for the same name, kind, category and id. */

type Palette = (typeof K28_PAL)[keyof typeof K28_PAL];

const ROLES = 'bfdla';

const painter =
  (palette: Palette): Paint =>
  (colour: Colour) =>
    palette[ROLES.indexOf(colour)] ?? colour;

/** Spreads texts over the numbers below 2^32. */
export function k28Hash(text = ''): number {
  let sum = 7;
  for (let i = 0; i < text.length; i++) sum = (sum * 31 + text.charCodeAt(i)) >>> 0;
  return sum;
}

const ROSETTE: ArtRecipe = [
  line('M84 20a16 16 0 1 0 32 0a16 16 0 1 0-32 0M91 20a9 9 0 1 0 18 0a9 9 0 1 0-18 0', 'l', 1.6),
  line('M100 4v32M84 20h32M89 9l22 22M111 9L89 31', 'l', 1.6),
];

const WAVES: ArtRecipe = [line('M-4 20q8-7 16 0t16 0 16 0M76 14q8-7 16 0t16 0 16 0', 'l', 2)];

const DOTS: ArtRecipe = [0, 1, 2, 3, 4].flatMap(k => [
  circle(12 + 9 * k, 14, 1.8, 'l'),
  circle(16.5 + 9 * k, 22, 1.8, 'l'),
]);

const ARCH: ArtRecipe = [
  line('M86 34V20q0-12 12-12t12 12v14', 'l', 2),
  line('M92 34V21q0-6 6-6t6 6v13', 'l', 1.5),
];

/** The faint ornament over the motif. */
const k28Back = (palette: Palette, number: number): string =>
  `<g opacity=".5">${drawn([ROSETTE, WAVES, DOTS][number % 4] ?? ARCH, painter(palette))}</g>`;

const SHEET = rect(0, 0, 120, 120, 0, 'b');
const SHADOW = ellipse(60, 101, 32, 4.5, 'd');

type Told = string | number | null | undefined;

/** Makes each picture once. */
function once(make: (name: string, kind: string, category: string, id: string) => string) {
  const kept = new Map<string, string>();
  return (...about: [name?: Told, kind?: Told, category?: Told, id?: Told]): string => {
    const key = about.join('|');
    let made = kept.get(key);
    if (made === undefined) {
      const [name = '', kind = '', category = '', id = ''] = about.map(told => String(told ?? ''));
      made = make(name, kind, category, id);
      kept.set(key, made);
    }
    return made;
  };
}

/** It fills a box of any shape with its ground, and the sunset with its sea; the motif stands in the middle. */
export const k28Svg = once((name, kind, category, id) => {
  const [motif, picked] = k28Pick(name, kind, category);
  const seed = k28Hash(id || name);
  // One listing in five has the colours of its number, so that a shelf of the same things is not all alike.
  const palette = seed % 5 ? K28_PAL[picked] : Object.values(K28_PAL)[seed % 8]!;
  const paint = painter(palette);
  // The sea of the sunset reaches to the edges, and nothing stands on it.
  const [fit, shadow] =
    motif === 'sunset' ? ['slice', ''] : ['meet', `<g opacity=".12">${SHADOW(paint)}</g>`];
  const picture = [SHEET(paint), k28Back(palette, seed >> 3), shadow, drawn(K28_ART[motif], paint)];
  return `<svg xmlns="http://www.w3.org/2000/svg" class="x-drawn" viewBox="0 0 120 120" preserveAspectRatio="xMidYMid ${fit}" style="background:${palette[0]}" aria-hidden="true">${picture.join('')}</svg>`;
});

/** The same picture as an address, which may stand wherever the address of a photo stands. */
export const k28Uri = once((...about) => `data:image/svg+xml,${encodeURIComponent(k28Svg(...about))}`);
