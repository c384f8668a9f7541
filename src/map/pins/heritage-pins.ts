/*
 * Turns the heritage sites into pins for the map's overlay. Sites too far from the view, and those
 * that canvas lettering or a listing's pin already shows, drop out; the rest get a drawing, a box
 * and, from close by, a name. The view, the canvas state and the catalogue are read anew on each
 * call, so a site comes and goes with them.
 */
import { DB } from '../../places/catalogue/db';
import { shelaPlaces } from '../../places/village/printed-map';
import { after, hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { HERITAGE, type HeritagePin, herXY } from '../../town/heritage/heritage';
import { overlayOn } from '../looks/looks';
import { MC } from '../mc';
import type { MapPoint } from '../types';
import { vb, vis, zoomLevel } from '../view';
import { type Pin, putUnder } from './overlay';
import { nameUnder } from './pin-names';
import { tierVisible } from './pin-rules';

/** The heritage sites on the map. */

const BLOCK = html`<path fill="#fffdf7" stroke="#c9b48a" stroke-width=".8" d="M-8-6H8V4H-8z"/>`;

/** About 20 pixels square, standing on its point. */
const GLYPHS: Record<HeritagePin['t'], Html> = {
  fort: html`<path fill="#dcb878" d="M-10 4V-12h4v3h4v-3h4v3h4v-3h4V4z"/><path fill="#b8925a" d="M-10 1H10V4H-10z"/><path fill="#5b3a1e" d="M-2.6 4V-.6a2.6 2.6 0 0 1 5.2 0V4z"/><path fill="#8a6a3c" d="M-7-5h1.6v3H-7zM5.4-5H7v3H5.4z"/>`,
  mosque: html`<path fill="#fffdf7" stroke="#c9b48a" stroke-width=".8" d="M-9-4H5V4H-9zM7-14h3V4H7z"/><path fill="#2e9c6a" d="M-8-4a6 6.4 0 0 1 12 0zM6.6-14 8.5-18l1.9 4z"/><path stroke="#e9b21a" stroke-width="1" d="M-2-10.4V-13"/><path fill="#2e9c6a" d="M-3.8 4V.6a1.8 1.8 0 0 1 3.6 0V4z"/>`,
  museum: html`${BLOCK}<path fill="#c98f4e" d="M-10-6 0-12.6 10-6z"/><path fill="#d9c7a0" d="M-6.8-4.8h2V4h-2zM-2.9-4.8h2V4h-2zM1-4.8h2V4H1zM4.9-4.8h2V4h-2z"/>`,
  ruin: html`<g fill="none" stroke="#8a5a30" stroke-width="2" stroke-linejoin="round"><path d="M-9 4V-7l2.6-2v3.4l2.4 1V4M3 4V-3a5 5 0 0 1 5-5v3M8-5V4"/></g><path stroke="#b8925a" stroke-width="1.4" d="M-11 4H11"/>`,
  house: html`${BLOCK}<path fill="#9e5a26" d="M-10-6-5-12H5l5 6z"/><path fill="#6b4423" d="M-1.8 4V-1.4h3.6V4z"/>`,
};

/**
 * A type without a glyph gets the house. Moved up by 5, a glyph's foot at 4 comes to -1, inside
 * the disc, which reaches from -23 to 7.
 */
const drawing = (type: HeritagePin['t']): Html =>
  html`<circle class="her-disc" cy="-8" r="15"/><g transform="translate(0 -5)">${GLYPHS[type] ?? GLYPHS.house}</g>`;

/** From this zoom on the sites show; closer than that width their pins are larger. */
const FROM_LEVEL = 2;
/**
 * Pins grow by 1.2 below this width. The disc, centred at -8 with radius 15, then reaches 18 to
 * each side and from about -27.6 to 8.4: the fixed box of the pin is made for this larger size.
 */
const CLOSE_W = 30;
const NAMES_W = 120;
const LABELLED_W = 250;

/** The canvas writes the name of the same place there already. */
function onCanvas({ n }: HeritagePin, [x, y]: MapPoint): boolean {
  if (!MC.on || vb[2] > LABELLED_W) return false;
  const name = n.toLowerCase();
  // Both have to hold: the points lie within 2 map units, and the site's name contains the printed
  // one, so a longer heritage name still matches a short label.
  return shelaPlaces().some(
    place => Math.hypot(place.x - x, place.y - y) < 2 && name.includes(place.name.toLowerCase()),
  );
}

/** The listing that stands for the site has a pin of its own. */
function hasListing({ item }: HeritagePin): boolean {
  // A site without a listing keeps its own pin, and so does one whose listing is not visible at
  // the moment.
  const listing = DB.items.find(({ id }) => id === item);
  return listing !== undefined && tierVisible(listing);
}

/** The pins of the heritage sites. */
export const heritageSVG = hookPoint('heritageSVG', (): Pin[] => {
  if (!overlayOn('heritage') || zoomLevel() < FROM_LEVEL) return [];
  const [x, y, w, h] = vis(vb);
  const near = ([px, py]: MapPoint): boolean =>
    px > x - 50 && px < x + w + 50 && py > y - 50 && py < y + h + 50;
  return HERITAGE.flatMap(site => {
    const at = herXY(site);
    if (!near(at) || onCanvas(site, at) || hasListing(site)) return [];
    return {
      kind: 'her',
      id: site.n,
      at,
      art: drawing(site.t),
      size: vb[2] < CLOSE_W ? 1.2 : 1,
      box: [-18, -27.5, 18, 8.5],
      name: vb[2] < NAMES_W ? nameUnder(site.n, 'her-name', 18) : undefined,
      always: true,
    };
  });
}, ['overview']);

export function installHeritagePins(): void {
  after('mapLayers', 'heritage', layers =>
    putUnder(layers, 'position', { name: 'heritage', pins: heritageSVG() }),
  );
}
