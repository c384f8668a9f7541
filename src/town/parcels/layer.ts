import './layer.css';
import { bbOver, boxOf, pInPoly } from '../../map/geometry';
import { mcMeasure } from '../../map/labels/measure';
import { type MapTap, markTaps } from '../../map/moving/map-taps';
import { v8Ov } from '../../map/overview/overview';
import { type Drawing, type MapLayer, type Pin, putUnder } from '../../map/pins/overlay';
import { grown } from '../../map/rect';
import type { Box, MapPoint } from '../../map/types';
import { fx, vb, vis } from '../../map/view';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { QZV } from '../living/state';
import { cornersOf, isSame, parcelsLoad, releaseParcel } from './parcels';
import { kesShort, parcelArea, priceOf, sizeText } from './size';
import type { Parcel } from './types';

/** Land for sale on the map: its boundary, and a label with price and size. */

/** In a wider view it is not shown. */
const WIDEST = 700;
/** The size stands on the label of land that is wider than this on the screen, px. */
const WIDE = 60;
const FONT = '700 11px system-ui';

interface Drawn {
  parcel: Parcel;
  corners: MapPoint[];
  box: Box;
}

const onMap = ({ status }: Parcel): boolean => status !== 'sold' && status !== 'withdrawn';

/** What the overlay may show: it reaches beyond the view by its size. */
function near(): Drawn[] {
  const [x, y, w, h] = grown(vis(vb), 1);
  return QZV.parcels
    .filter(onMap)
    .map(parcel => {
      const corners = cornersOf(parcel);
      return { parcel, corners, box: boxOf(corners) };
    })
    .filter(({ box }) => bbOver(box, [x, y, x + w, y + h]));
}

const lookOf = ({ status, sample }: Parcel): string =>
  `${status === 'under_offer' ? 'lp-offer' : ''} ${sample ? 'lp-sample' : ''}`;

const boundary = ({ parcel, corners }: Drawn): Html =>
  html`<polygon class="lp-land ${lookOf(parcel)} ${isSame(QZV.selP, parcel) && 'lp-on'}" points="${corners
    .map(([x, y]) => `${fx(x)},${fx(y)}`)
    .join(' ')}"/>`;

function textOf({ parcel, box }: Drawn): string {
  const price = priceOf(parcel);
  return joined(
    price > 0 && kesShort(price),
    (box[2] - box[0]) * vis(vb)[4] > WIDE && sizeText(parcelArea(parcel)),
    parcel.status === 'under_offer' && k29T('under offer'),
    parcel.sample && k29T('sample'),
  );
}

/** A price tag, its hole cut out. */
const TAG = html`<path class="lp-tag" fill-rule="evenodd" d="M0-5.5H5.5V0L0 5.5-5.5 0zM3-4.2a1.2 1.2 0 1 0 .01 0z"/>`;

function pill(one: Drawn): Drawing {
  const text = textOf(one);
  const half = (mcMeasure(text, FONT) + (text ? 32 : 24)) / 2;
  return {
    art: html`<rect class="lp-pill" x="${-half}" y="-10" width="${2 * half}" height="20" rx="10"/><g transform="translate(${
      text ? 13 - half : 0
    } 0)">${TAG}</g><text class="lp-text" x="8" y="3.9">${text}</text>`,
    box: [-half, -11, half, 11],
  };
}

const middle = (corners: readonly MapPoint[]): MapPoint =>
  [0, 1].map(i => corners.reduce((sum, corner) => sum + corner[i]!, 0) / corners.length) as MapPoint;

const DOT = html`<circle class="lp-dot" r="7"/>`;

/** On the overview, where all of a village is a finger wide, one dot stands for those around it, px. */
const APART = 28;

function thinned(shown: Drawn[]): Drawn[] {
  const k = vis(vb)[4];
  const kept: MapPoint[] = [];
  return shown.filter(({ corners }) => {
    const [x, y] = middle(corners);
    const free = kept.every(([kx, ky]) => Math.hypot(kx - x, ky - y) * k > APART);
    if (free) kept.push([x, y]);
    return free;
  });
}

const pin = ({ parcel, corners }: Drawn, art: Html, box?: Drawing['box']): Pin => ({
  kind: 'parcel',
  id: String(parcel.id),
  at: middle(corners),
  look: lookOf(parcel),
  art,
  box,
  says: joined(parcel.title, sizeText(parcelArea(parcel))),
});

const dots = (shown: Drawn[]): MapLayer => ({ name: 'land dots', pins: shown.map(one => pin(one, DOT)) });

/** A label that finds room lies over the dot of its land; the marked land has the first choice. */
function withLand(layers: MapLayer[]): MapLayer[] {
  if (vb[2] > WIDEST || !QZV.parcels.length) return layers;
  const shown = near();
  if (v8Ov()) return [dots(thinned(shown)), ...layers];
  const marked = ({ parcel }: Drawn): number => Number(isSame(QZV.selP, parcel));
  const labels = shown
    .toSorted((a, b) => marked(b) - marked(a))
    .map(one => {
      const { art, box } = pill(one);
      return pin(one, art, box);
    });
  const land: MapLayer[] = [{ name: 'land', art: html`${shown.map(boundary)}` }, dots(shown), ...layers];
  return putUnder(land, 'found', { name: 'land labels', pins: labels });
}

/** A tap on free land that nothing else had use for. */
function landAt({ at: [x, y] }: MapTap): boolean {
  const tapped = vb[2] <= WIDEST && near().find(({ corners }) => pInPoly(x, y, corners.flat()));
  if (tapped) void run(call('parcelCard', tapped.parcel.id));
  return !!tapped;
}

/** Puts land for sale on the map, and reads what is for sale now. */
export async function showLand(): Promise<void> {
  markTaps.parcel = id => call('parcelCard', id);
  after('mapLayers', 'parcels', withLand);
  after('mapTap', 'land', (used, tap) => used || landAt(tap));
  after('closeSheet', 'parcel', releaseParcel);
  await parcelsLoad();
}
