/*
 * Builds the markup of a listing's marker and of its name plate from the listing alone, keeping no
 * state between calls. A listing that counts as major gets a picture chosen by words in its name,
 * or a tile with its category's emoji when no word fits; others get a plain coloured disc. Marker
 * and plate are separate results, so a plate can be moved or hidden while its marker stays.
 */
import { COLORS, EMO } from '../../places/catalogue/tables';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { mcMeasure } from '../labels/measure';
import type { Drawing } from './overlay';
import { isMajor } from './pin-rules';

/** Drawings of the listing pins, in units of a sixteenth of a pin; the point of the map is at 0, 0. */

const FORT = html`<path fill="#d9b777" d="M-7 3V-5h2v2h2v-2h2v2h2v-2h2v2h2v-2h2V3z"/><path fill="#b8925a" d="M-7 1H7V3H-7z"/><path fill="#5b3a1e" d="M-1.6 3V0a1.6 1.6 0 0 1 3.2 0V3z"/><path stroke="#5b3a1e" stroke-width=".5" d="M0-5V-9.5"/><path fill="#c1272d" d="M0-9.5 4-8.3 0-7z"/>`;
const MOSQUE = html`<path fill="#fffdf7" stroke="#c9b48a" stroke-width=".4" d="M-6-2H4V3H-6zM5-7H7V3H5z"/><path fill="#2e9c6a" d="M-5-2a4 4.4 0 0 1 8 0zM4.7-7 6-9.4 7.3-7z"/><path stroke="#e9b21a" stroke-width=".6" d="M-1-6.3V-8.4"/><path fill="#2e9c6a" d="M-2.2 3V.8a1.2 1.2 0 0 1 2.4 0V3z"/>`;
const DHOW = html`<path fill="#6b4423" d="M-7 0H7L4.6 3H-4.6z"/><path stroke="#4a2e16" stroke-width=".6" d="M-1 0V-9"/><path fill="#e9b21a" d="M-.4-9C4-6.5 6-3.4 6.4-.9H-.4z"/><path fill="#c1272d" d="M-1.6-7.6-6-.9H-1.6z"/>`;
const QUAY = html`<path fill="#8b95a1" d="M-7 0H7V3H-7z"/><path fill="#6d7783" d="M-5.5 3h1.4v1.6h-1.4zM4 3h1.4v1.6H4z"/><path fill="none" stroke="#4c5661" stroke-width=".9" d="M-4 0V-8H4M-4-5-1-8M3-8V-5"/><path fill="#c1272d" d="M1.4-5H4.6V-2H1.4z"/>`;
const MUSEUM = html`<path fill="#fffdf7" stroke="#c9b48a" stroke-width=".4" d="M-6-4H6V3H-6z"/><path fill="#9e5a26" d="M-7.4-4 0-8.6 7.4-4z"/><path fill="#d9c7a0" d="M-4.4-3h1.6V3h-1.6zM-.8-3H.8V3H-.8zM2.8-3h1.6V3H2.8z"/>`;
const DUNE = html`<path fill="#f0d594" d="M-8 3C-5-1-2.4-4.6 1-4.6S5.4 0 8 3z"/><path fill="#dcb96d" d="M1-4.6C4.4-4.6 5.4 0 8 3H2.4C4 .4 3.2-2.6 1-4.6z"/><path fill="none" stroke="#4f8a45" stroke-width=".7" stroke-linecap="round" d="M-4.4-.8-5.4-3.6M-4.2-.9-4-4M-4-.8-2.8-3.4"/>`;

/** The first name that fits decides. */
const GLYPHS: [name: RegExp, art: Html][] = [
  [/fort/, FORT],
  [/mosque|riyadha/, MOSQUE],
  [/sail|dhow/, DHOW],
  [/port|jetty/, QUAY],
  [/museum|swahili house/, MUSEUM],
  [/dune|beach/, DUNE],
];

const tile = ({ cat }: CatalogueItem): Html =>
  html`<rect x="-6.4" y="-8.4" width="12.8" height="12" rx="3" fill="#fffaf0" stroke="#d9c08a" stroke-width=".6"/><text class="emo" y=".6" font-size="7.4">${EMO[cat] ?? '📍'}</text>`;

/**
 * The patterns match anywhere in the lowercased name and the order of the rows settles ties: "Lamu
 * Fort Museum" gets the fort, since that row comes before the museum.
 */
const glyphArt = (item: CatalogueItem): Html =>
  GLYPHS.find(([name]) => name.test(item.name.toLowerCase()))?.[1] ?? tile(item);

/** Screen pixels per drawing unit of a large pin. */
const UNIT = 2.1;
/**
 * The plate is sized by measuring in this font, so it has to agree with the one the plate's text
 * is drawn in, or the text would not fit.
 */
const PLATE_FONT = '700 10.5px system-ui';
const LONGEST = 17;

/**
 * A name of 20 characters becomes its first 17 and an ellipsis; a space left at the cut is dropped
 * first.
 */
const onPlate = ({ name }: CatalogueItem): string =>
  name.length > LONGEST ? `${name.slice(0, LONGEST).trimEnd()}…` : name;

/** The name of a listing, under its pin. */
export function plate(item: CatalogueItem): Drawing {
  // Half the text's width and 6 pixels of padding: a text 80 wide gives 46, so the plate runs from
  // -46 to 46. The box below repeats the rectangle's edges, 9 to 25 downwards, because room for
  // names is sought by the box; change both together.
  const half = mcMeasure(onPlate(item), PLATE_FONT) / 2 + 6;
  return {
    art: html`<rect class="plate" x="${-half}" y="9" width="${2 * half}" height="16" rx="8"/><text class="plate-text" y="20.6">${onPlate(item)}</text>`,
    box: [-half, 9, half, 25],
  };
}

const ring = (item: CatalogueItem): Html =>
  html`<circle class="swells" r="14.5" fill="${COLORS[item.cat] ?? '#333'}" opacity=".28"/>`;

/** A listing's pin in screen pixels: a drawing of what it is when it matters, else a disc of its category. */
export function itemPin(item: CatalogueItem): Html {
  // Only the picture is scaled, so a tile 12.8 units wide comes out about 27 pixels wide; the
  // shadow and the disc are in pixels already.
  const art = isMajor(item)
    ? html`<ellipse cy="7" rx="14" ry="3.4" fill="#173a63" opacity=".16"/><g transform="scale(${UNIT})">${glyphArt(item)}</g>`
    : html`<circle class="disc" r="11" fill="${COLORS[item.cat] ?? '#333'}"/><text class="emo" y="4.2" font-size="11.5">${EMO[item.cat] ?? '📍'}</text>`;
  // The ring comes first so that it lies beneath the marker.
  return html`${item.live && ring(item)}${art}`;
}
