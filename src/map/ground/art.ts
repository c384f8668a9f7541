import { bbOver } from '../geometry';
import { MC } from '../mc';
import { mcPendingRedo } from '../tiles/tile-cache';
import type { CanvasHouse, MapArt, Plant, TileContext } from '../types';
import { clamp, metres } from '../units';

/** Drawings by hand, in place of houses and plants that the map would paint, or beside them. */

export const houseArt = ({ id }: CanvasHouse): string => `bld_${id}`;
export const plantArt = ({ id }: Plant): string => id;

/** What takes the place of nothing that stands in the town. */
export function artBeside(): string[] {
  const names = Object.keys(MC.art);
  if (!names.length) return names;
  const known = new Set([...MC.B.map(houseArt), ...MC.pid]);
  return names.filter(name => !known.has(name));
}

/** Pixels for each metre. */
const FINE = { lo: 10, hi: 48 };
type Fineness = keyof typeof FINE;

/** From so many device pixels for a metre on the fine picture is needed. */
const CLOSE = 12;

const pictures = new Map<string, { image: HTMLImageElement; ready: boolean }>();

/** The drawing fills its box, whatever size it was drawn in. */
function stretched({ bb, svg }: MapArt, fineness: Fineness): string {
  const [width, height] = [bb[2] - bb[0], bb[3] - bb[1]].map(units =>
    Math.round(clamp(metres(units) * FINE[fineness], 8, 4096)),
  );
  return svg.replace(/<svg\b([^>]*)/, (_, own: string) => {
    const others = own.replace(/\s(width|height|preserveAspectRatio)\s*=\s*("[^"]*"|'[^']*')/g, '');
    return `<svg width="${width}" height="${height}" preserveAspectRatio="none"${others}`;
  });
}

/** The picture of a drawing once it is ready; the first question has it made, unless only a ready one is wanted. */
function mcArtImg(name: string, fineness: Fineness, onlyReady = false): HTMLImageElement | undefined {
  const key = `${name}|${fineness}`;
  const known = pictures.get(key);
  if (known || onlyReady) return known?.ready ? known.image : undefined;
  const made = { image: new Image(), ready: false };
  pictures.set(key, made);
  made.image.onload = () => {
    made.ready = true;
    mcPendingRedo();
  };
  made.image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(stretched(MC.art[name]!, fineness))}`;
  return undefined;
}

/** Paints a drawing; until its picture is there the tile waits for it. */
export function mcArt(t: TileContext, name: string): void {
  const art = MC.art[name];
  if (!art || !bbOver(art.bb, t.bb)) return;
  const fineness = t.s / metres(1) > CLOSE ? 'hi' : 'lo';
  const exact = mcArtImg(name, fineness);
  if (!exact) t.pending = true;
  const image = exact ?? mcArtImg(name, 'lo', true);
  if (!image) return;
  const [x0, y0, x1, y1] = art.bb;
  t.g.drawImage(image, (x0 - t.ox) * t.s, (y0 - t.oy) * t.s, (x1 - x0) * t.s, (y1 - y0) * t.s);
  t.n++;
}
