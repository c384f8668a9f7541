import { DB } from '../../places/catalogue/db';
import { smState } from '../../places/village/printed-state';
import { now } from '../../shell/clock';
import { hookPoint, provider } from '../../shell/hooks';
import { type Html, html, join } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import type { Rect } from '../rect';
import type { Box, MapPoint } from '../types';
import { fx, vb, vis, zoomLevel } from '../view';
import { itemPin, plate } from './pin-art';
import { importance, isMajor, tierVisible } from './pin-rules';

/** The vector overlay: everything on the map that is tapped or moves as a marker. */

/** A drawing in screen pixels around the point of a marker, and what it covers there. */
export interface Drawing {
  art: Html;
  box: Readonly<Box>;
}

/** A marker keeps its size on the screen: its drawing is in screen pixels around its point. */
export interface Pin {
  /** What a tap on it opens: the mark it carries (item, plc, her, jetty, …) and which one. */
  kind: string;
  id: string;
  at: Readonly<MapPoint>;
  art: Html;
  /** What it is called for those who cannot see it, when its drawing does not say so. */
  says?: string;
  /** What the drawing covers at its largest; only pins that say so make room for each other. */
  box?: Readonly<Box>;
  /** Shown where there is room for it; it may also step in from the edge of the screen, or stand above the pin. */
  name?: Drawing & { slides?: boolean; orAbove?: boolean };
  /** Of pins that share this, none shows its name once an earlier one has no room for its own. */
  namedWith?: string;
  /** It shows in any case, small where it has no room. */
  always?: boolean;
  /** Its size; 1 if left out. */
  size?: number;
  look?: string;
}

/** A layer is a list of pins, or a drawing in map units. Later layers lie on top. */
export interface MapLayer {
  name: string;
  pins?: Pin[];
  art?: Html;
}

/** What was searched for is pointed out for a while. */
const hitNow = (): typeof smState.hit => (smState.hit && smState.hit.until > now() ? smState.hit : null);

/** The islands as a whole are shown, without the pins of listings. */
export const showsIslands = provider(() => false);

export const mapLayers = hookPoint(
  'mapLayers',
  (part?: Rect): MapLayer[] => [
    { name: 'waters', pins: zoomLevel() >= 4 && zoomLevel() <= 6 ? waterNames() : [] },
    { name: 'listings', pins: zoomLevel() <= 5 && !showsIslands() ? listingPins(part) : [] },
    { name: 'found', art: pulse() },
    { name: 'position', art: html`<g id="gpsLayer"></g>` },
  ],
  ['parcels', 'plaques', 'heritage', 'places', 'open place', 'survey', 'overview', 'boats'],
);

/** Puts a layer under the one that is named, or on top. */
export function putUnder(layers: MapLayer[], name: string, layer: MapLayer): MapLayer[] {
  const at = layers.findIndex(known => known.name === name);
  return at < 0 ? [...layers, layer] : layers.toSpliced(at, 0, layer);
}

function pinMarkup({ kind, id, at: [x, y], art, name, size = 1, look = '' }: Pin): Html {
  const drawing = html`${art}${name && html`<g class="pin-name">${name.art}</g>`}`;
  return html`<g class="pin ${look}" data-${kind}="${id}" transform="translate(${fx(x)} ${fx(y)})"><g class="fx">${
    size === 1 ? drawing : html`<g transform="scale(${size})">${drawing}</g>`
  }</g></g>`;
}

let workshop: Element | undefined;

/** Markup becomes vector shapes only inside an svg element, so the overlay takes over the children of one. */
export function shapesOf(markup: Html): Element[] {
  workshop ??= document.createElement('div');
  draw(workshop, html`<svg xmlns="http://www.w3.org/2000/svg">${markup}</svg>`);
  return [...workshop.firstElementChild!.children];
}

/** What stands on the map, by its markup: to leave it there costs nothing. */
let standing = new Map<string, Element>();

/** The same by pin, the lowest layer first. */
export const drawn = new Map<Pin, Element>();

/** Whether a position lies in a part of the map. */
export const within = ([x, y, w, h]: Rect, at: Readonly<MapPoint>): boolean =>
  at[0] > x && at[0] < x + w && at[1] > y && at[1] < y + h;

/** Draws everything in a part of the map. */
export function drawOverlay(part: Rect): void {
  const pins = new Map<string, Pin>();
  const parts = mapLayers(part).flatMap(layer => {
    if (layer.art) return html`<g>${layer.art}</g>`;
    return (layer.pins ?? [])
      .filter(({ at }) => within(part, at))
      .map(pin => {
        const markup = pinMarkup(pin);
        pins.set(markup.text, pin);
        return markup;
      });
  });
  const wanted = [...new Map(parts.map(part => [part.text, part])).values()];
  const made = shapesOf(join(wanted.filter(({ text }) => !standing.has(text))));
  const shapes = wanted.map(({ text }) => [text, standing.get(text) ?? made.shift()!] as const);
  const next = new Map(shapes);
  for (const [text, shape] of standing) if (!next.has(text)) shape.remove();
  standing = next;
  drawn.clear();
  for (const [text, pin] of pins) drawn.set(pin, next.get(text)!);
  putInOrder(
    $('mapsvg')!,
    shapes.map(([, shape]) => shape),
  );
}

/** Moves only what is not in its place. */
function putInOrder(parent: Element, children: Element[]): void {
  let place = parent.firstElementChild;
  for (const child of children)
    if (child === place) place = place.nextElementSibling;
    else parent.insertBefore(child, place);
}

// ---- the map's own layers ----

/** Names that lie along the seafront of the village. */
const ALONG: [text: Word, at: MapPoint, turn: number, look: string][] = [
  ['the dunes', [905.7, 983.3], 46.1, 'dunes'],
  ['Manda channel', [924, 976.25], -43.9, 'channel'],
];

const waterNames = (): Pin[] =>
  ALONG.map(([text, at, turn, look]) => ({
    kind: 'name',
    id: look,
    at,
    look: 'map-name',
    box: [-34, -32, 34, 32],
    art: html`<text class="${look}" transform="rotate(${turn})">${k29T(text)}</text>`,
  }));

const ITEM_BOX: Box = [-16, -20, 16, 9];

/** The listings with a position that the chosen category and the zoom let through, the most important first. */
function listingPins(part?: Rect): Pin[] {
  const hit = hitNow();
  return DB.items
    .filter(
      item =>
        item.x !== undefined &&
        (S.mapCat === 'all' || item.cat === S.mapCat) &&
        tierVisible(item) &&
        (!part || within(part, [item.x, item.y!])),
    )
    .sort((a, b) => importance(b) - importance(a))
    .map(item => {
      const found = hit?.kind === 'item' && hit.id === item.id;
      return {
        kind: 'item',
        id: item.id,
        at: [item.x!, item.y!],
        art: itemPin(item),
        box: ITEM_BOX,
        name: isMajor(item) ? { ...plate(item), orAbove: true } : undefined,
        always: found,
        size: found ? 1.55 : sizeOf(),
      };
    });
}

/** Pins grow smaller once the view is so wide that they would cover the islands. */
const FULL_SIZE_W = 1500;
const sizeOf = (): number => Math.min(1, FULL_SIZE_W / vb[2]);

/** A golden ring that swells around what was searched for. */
function pulse(): Html | undefined {
  const hit = hitNow();
  if (!hit) return undefined;
  const m = Math.max(14 / vis(vb)[4], vb[2] / 26);
  return html`<circle class="found swells" cx="${fx(hit.at[0])}" cy="${fx(hit.at[1])}" r="${fx(2.2 * m)}" stroke-width="${fx(
    0.32 * m,
  )}"/>`;
}
