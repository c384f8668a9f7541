import { whenIdle } from '../../shell/storage/offline';
import { MC } from '../mc';
import type { Sprite } from '../types';
import { MC_FONT, mcMeasure } from './measure';

/** How badges and words of the labels are drawn. */

/** Labels are as sharp as the screen is, up to twice. */
export const sharpness = (): number => Math.min(2, Math.max(1, devicePixelRatio || 1));

const MOST = 300;

/** The picture kept under a key, else drawn now; `w` and `h` in screen pixels. */
function mcSprite(key: string, w: number, h: number, paint: (g: CanvasRenderingContext2D) => void): Sprite {
  const kept = MC.sprites.get(key);
  if (kept) return kept;
  const cv = document.createElement('canvas');
  const ratio = sharpness();
  Object.assign(cv, { width: Math.ceil(w * ratio), height: Math.ceil(h * ratio) });
  const g = cv.getContext('2d', { willReadFrequently: true })!;
  g.scale(ratio, ratio);
  paint(g);
  const sprite = { cv, w, h };
  MC.sprites.set(key, sprite);
  if (MC.sprites.size > MOST) MC.sprites.delete(MC.sprites.keys().next().value!);
  return sprite;
}

const EMOJI = '"Apple Color Emoji", "Noto Color Emoji", "Segoe UI Emoji", sans-serif';

/** Badges are drawn at a few sizes and scaled to the exact one: an emoji of a new size costs time. */
const SIZES = [30, 48, 96, 160];

/** A white disc with a coloured ring and an emoji. */
export function mcBadge(colour: string, emoji: string, exact: number, selected: boolean): Sprite {
  const size = SIZES.find(known => known >= exact) ?? SIZES.at(-1)!;
  const side = size + 4;
  const drawn = mcSprite(['b', colour, emoji, size, selected].join('|'), side, side, g => {
    const [c, ring] = [side / 2, Math.max(2, 0.11 * size)];
    const disc = (r: number): void => {
      g.beginPath();
      g.arc(c, c, r, 0, 7);
    };
    g.save();
    Object.assign(g, { shadowColor: 'rgba(0,0,0,.28)', shadowBlur: 3, shadowOffsetY: 1 });
    g.fillStyle = selected ? '#f9c200' : '#fff';
    disc(size / 2);
    g.fill();
    g.restore();
    g.strokeStyle = colour;
    g.lineWidth = ring;
    disc((size - ring) / 2);
    g.stroke();
    Object.assign(g, { font: `${0.52 * size}px ${EMOJI}`, textAlign: 'center', textBaseline: 'middle' });
    g.fillStyle = '#000';
    g.fillText(emoji, c, c + 0.04 * size);
  });
  const scale = exact / size;
  return { cv: drawn.cv, w: side * scale, h: side * scale };
}

/** Draws the badges that names on the map will need, one at a time while nothing else is to be done. */
export function drawBadgesAhead(kinds: [colour: string, emoji: string][]): void {
  const [next, ...rest] = kinds;
  if (!next) return;
  whenIdle(() => {
    mcBadge(...next, SIZES[0]!, false);
    drawBadgesAhead(rest);
  });
}

const SERIF = 'Georgia, "Times New Roman", serif';

export interface TextLook {
  size: number;
  fill: string;
  halo: string;
  weight: number;
  serif?: boolean;
}

const fontOf = ({ weight, serif }: TextLook, size: number): string =>
  `${weight} ${size}px ${serif ? SERIF : MC_FONT}`;

/** Widths of texts at a size of 100 px. */
const widths = new Map<string, number>();
const MEASURED = 100;
const KNOWN = 4000;

/** Width and height of a text with its halo. */
export function textSize(text: string, look: TextLook): [w: number, h: number] {
  const key = `${look.weight}${look.serif ? 's' : ''}${text}`;
  let width = widths.get(key);
  if (width === undefined) {
    width = mcMeasure(text, fontOf(look, MEASURED));
    if (widths.size > KNOWN) widths.clear();
    widths.set(key, width);
  }
  return [(width * look.size) / MEASURED + 6, 1.3 * look.size + 2];
}

/** Writes a text around a point, with a halo that sets it off from the map. */
export function mcText(
  g: CanvasRenderingContext2D,
  text: string,
  look: TextLook,
  x: number,
  y: number,
): void {
  g.font = fontOf(look, look.size);
  g.strokeStyle = look.halo;
  g.lineWidth = Math.max(3, 0.3 * look.size);
  g.strokeText(text, x, y);
  g.fillStyle = look.fill;
  g.fillText(text, x, y);
}
