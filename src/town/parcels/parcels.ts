import { renderMap } from '../../map/commit';
import { boxOf } from '../../map/geometry';
import { showOnMap, thenOpen } from '../../map/moving/fly-to';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { aspect } from '../../map/view';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { isOpen } from '../../shell/sheets/sheets';
import { QZV } from '../living/state';
import type { Parcel } from './types';

/** The land that is for sale, and which of it the map marks. */

/** Reads the list; without an answer the one that is there stays, and this is false. */
export async function parcelsLoad(): Promise<boolean> {
  const list = SV.on && (await api<Parcel[]>('GET', 'parcels').catch(() => undefined));
  if (!Array.isArray(list)) return false;
  QZV.parcels = list.filter(({ poly }) => poly?.length >= 3);
  renderMap();
  return true;
}

/** Ids may come as numbers or as text. */
export const isSame = (id: string | number | null, { id: own }: Pick<Parcel, 'id'>): boolean =>
  String(id) === String(own);

export const parcelById = (id: string | number): Parcel | undefined =>
  QZV.parcels.find(parcel => isSame(id, parcel));

/** The boundary on the map. */
export const cornersOf = ({ poly }: Pick<Parcel, 'poly'>): MapPoint[] =>
  poly.map(([lat, lng]) => llXY(lat, lng));

export function selectParcel(id: string | number | null): void {
  if (QZV.selP === id) return;
  QZV.selP = id;
  renderMap();
}

/** A parcel stays marked as long as its sheet is open. */
export function releaseParcel(): void {
  if (QZV.selP === null || (isOpen('sheet') && document.getElementById('parcelSheet'))) return;
  selectParcel(null);
}

/** The land has this much of the map around it, and the view is never narrower than this. */
const AROUND = 3.2;
const LEAST = 2.5;

/** Shows a parcel on the map and marks it. */
export function parcelFly(id: string | number): void {
  const parcel = parcelById(id);
  if (!parcel) return;
  const [x0, y0, x1, y1] = boxOf(cornersOf(parcel));
  const width = Math.max(AROUND * (x1 - x0), (AROUND * (y1 - y0)) / aspect(), LEAST);
  selectParcel(parcel.id);
  showOnMap([(x0 + x1) / 2, (y0 + y1) / 2], width, 700);
}

/** The same, and then its sheet. What a link names may have come after the list was read. */
export async function parcelOpen(id: string | number): Promise<void> {
  if (!parcelById(id)) await parcelsLoad();
  if (!parcelById(id)) return void run(call('linkGone'));
  parcelFly(id);
  thenOpen(call('parcelCard', id), 800);
}
