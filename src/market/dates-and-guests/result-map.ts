import './result-map.css';
import { type Room, take } from '../../map/labels/room';
import { type FoldedItem, k36Group } from '../../places/feed/folding';
import { SV } from '../../server/state';
import { below } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import { type MapFit, V42 } from '../state';
import { totalOf } from './list';

/** The results on a picture of the town. */

/** Where the picture and its fit are: beside the page, else at the town's server. */
let home = '';

const fitAt = async (base: string): Promise<MapFit> =>
  ((await (await fetch(`${base}home/data.json`)).json()) as { fit: MapFit }).fit;

/** Learns where positions lie on the picture; without signal there is no map. */
export async function readFit(): Promise<void> {
  for (const base of ['', `${SV.base ?? ''}/`]) {
    V42.fit ??= await fitAt(base).catch(() => null);
    if (V42.fit) {
      home = base;
      return;
    }
  }
}

/** Pins keep this far from the edge of the picture, per cent. */
const EDGE = 2;

type Pinned = FoldedItem & { more?: number };
type Placed = [item: Pinned, x: number, y: number];

/** The results that lie on the picture, with their place on it, per cent. */
export function placed(list: readonly Pinned[], { x, y }: MapFit): Placed[] {
  const at = ([a, b, c]: MapFit['x'], { lng = 0, lat = 0 }: FoldedItem): number => a * lng + b * lat + c;
  const inside = (share: number): boolean => share > EDGE && share < 100 - EDGE;
  return list
    .filter(({ lat }) => lat !== undefined)
    .map((item): Placed => [item, at(x, item), at(y, item)])
    .filter(([, left, top]) => inside(left) && inside(top));
}

const LONGEST = 14;

/** An amount without what it is in another currency. */
const amount = (item: FoldedItem): string => {
  const total = totalOf(item);
  return total ? below('money', 'second currency')(total).trim() : item.name.slice(0, LONGEST);
};

/** The card of a business leads to all that it has. */
const opens = ({ id, biz }: FoldedItem): Action => (biz ? call('k30Pop', 'shop', biz) : call('v42Open', id));

const pin = ([item, x, y]: Placed): Html =>
  html`<button class="rm-pin" style="left:${x.toFixed(2)}%;top:${y.toFixed(2)}%" aria-label="${item.name}, ${amount(
    item,
  )}" ${tap(opens(item))}><span>${amount(item)}${item.more && ` +${item.more}`}</span></button>`;

/** Results of one business lie at one place: they share a pin, which says how many more there are. */
const sharing = (list: readonly FoldedItem[]): Pinned[] =>
  k36Group(list, false, item => totalOf(item) || Number.MAX_VALUE).map(item =>
    list.includes(item) ? item : { ...item, more: item.n! - 1 },
  );

/** How wide the picture is shown, px; first as wide as the screen. */
const WIDTHS = [0, 760, 1140, 1710];
let level = 0;

const zoom = (by: 1 | -1, name: Word): Html =>
  html`<button aria-label="${label(name)}" ${WIDTHS[level + by] === undefined && 'disabled'} ${tap('resultsZoom', by)}>${ki(
    by > 0 ? 'plus' : 'minus',
  )}</button>`;

const picture = (list: readonly FoldedItem[], fit: MapFit): Html =>
  html`<div class="rm-in" style="width:${WIDTHS[level]}px;aspect-ratio:${shape(fit).toFixed(4)}"><img src="${home}home/map.jpg" alt="" draggable="false">${placed(
    sharing(list),
    fit,
  ).map(pin)}</div>`;

/** Both directions of the picture have the same scale. */
const shape = ({ x, y }: MapFit): number => Math.abs(y[1] / x[0]);

export const resultMap = (list: readonly FoldedItem[]): Html =>
  html`<div class="rm"><div class="rm-v" tabindex="0" role="group" aria-label="Map">${
    V42.fit && picture(list, V42.fit)
  }</div><div class="rm-z">${zoom(1, 'Zoom in')}${zoom(-1, 'Zoom out')}</div><p class="rm-n" hidden>A dot is a result too: zoom in for its price.</p></div>`;

type Point = [x: number, y: number];

/** The middle of a view that shows the most pins: it lies between two of them. */
function middleOf(pins: readonly Point[], width: number, height: number): Point {
  const seen = ([x, y]: Point): number =>
    pins.filter(pin => Math.abs(pin[0] - x) < width / 2 && Math.abs(pin[1] - y) < height / 2).length;
  let best: Point = [0, 0];
  let most = 0;
  for (const [at, a] of pins.entries())
    for (const b of pins.slice(at)) {
      const middle: Point = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
      const count = seen(middle);
      if (count > most) [best, most] = [middle, count];
    }
  return best;
}

/** How far a pin rises over its point, px. */
const PIN = 34;
/** A pin is seen whole when it stays so far from the edge, px. */
const MARGIN = 90;

/** The map that has been moved to its pins: from then on it stays where people move it. */
let seen: Element | null = null;

/** Where amounts would cover each other, the later ones are points. */
export function arrangePins(): void {
  const view = document.querySelector('.rm-v');
  if (!view) return;
  const pins = [...view.querySelectorAll<HTMLElement>('.rm-pin')];
  for (const pin of pins) pin.classList.remove('point');
  const places = pins.map(({ offsetLeft: x, offsetTop: y, offsetWidth: w }) => ({ x, y, w }));
  const room: Room = [];
  for (const [at, { x, y, w }] of places.entries())
    pins[at]!.classList.toggle('point', !take(room, [x - w / 2, y - PIN, x + w / 2, y]));
  // Only where there are dots.
  view.parentElement!.querySelector<HTMLElement>('.rm-n')!.hidden = !view.querySelector('.point');
  if (view === seen || !pins.length) return;
  seen = view;
  const points = places.map(({ x, y }): Point => [x, y]);
  lookAt(view, ...middleOf(points, view.clientWidth - MARGIN, view.clientHeight - MARGIN));
}

function lookAt(view: Element, x: number, y: number): void {
  view.scrollLeft = x - view.clientWidth / 2;
  view.scrollTop = y - view.clientHeight / 2;
}

/** Shows more of the picture or less. Its middle stays; from the whole picture it goes to where the most pins are. */
export function zoomMap(by: number, redraw: () => void): void {
  const { scrollLeft, scrollTop, clientWidth, clientHeight, scrollWidth } = document.querySelector('.rm-v')!;
  const whole = scrollWidth <= clientWidth;
  if (whole) seen = null;
  level += by;
  redraw();
  if (whole) return;
  const view = document.querySelector('.rm-v')!;
  const k = view.scrollWidth / scrollWidth;
  lookAt(view, (scrollLeft + clientWidth / 2) * k, (scrollTop + clientHeight / 2) * k);
}
