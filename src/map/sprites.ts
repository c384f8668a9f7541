import { MC } from './mc';
import { MC_FONT, mcMeasure } from './measure';
import type { Sprite } from './types';

/** Small pictures of the labels, drawn once and kept. */

const MOST = 1500;

/** Labels are drawn as sharp as the screen is, up to twice. */
export const sharpness = (): number => Math.min(2, Math.max(1, devicePixelRatio || 1));

/** The picture kept under a key, else drawn now; `w` and `h` in screen pixels. */
export function mcSprite(
  key: string,
  w: number,
  h: number,
  paint: (g: CanvasRenderingContext2D) => void,
): Sprite {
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

const SERIF = 'Georgia, "Times New Roman", serif';

export interface TextLook {
  size: number;
  fill: string;
  halo: string;
  weight: number;
  serif?: boolean;
}

/** A text with a halo around its letters. */
export function mcText(text: string, { size, fill, halo, weight, serif = false }: TextLook): Sprite {
  const font = `${weight} ${size}px ${serif ? SERIF : MC_FONT}`;
  const key = ['t', text, size, fill, halo, weight, serif].join('|');
  const kept = MC.sprites.get(key);
  if (kept) return kept;
  const w = mcMeasure(text, font) + Math.max(6, size * 0.4);
  const h = Math.ceil(1.35 * size) + 4;
  return mcSprite(key, w, h, g => {
    Object.assign(g, { font, textAlign: 'center', textBaseline: 'middle', lineJoin: 'round' });
    g.strokeStyle = halo;
    g.lineWidth = Math.max(3, 0.3 * size);
    g.strokeText(text, w / 2, h / 2);
    g.fillStyle = fill;
    g.fillText(text, w / 2, h / 2);
  });
}

const EMOJI = '"Apple Color Emoji", "Noto Color Emoji", "Segoe UI Emoji", sans-serif';

/** A white disc with a coloured ring and an emoji. */
export function mcBadge(colour: string, emoji: string, size: number, selected: boolean): Sprite {
  const side = size + 4;
  return mcSprite(['b', colour, emoji, size, selected].join('|'), side, side, g => {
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
}
