/*
 * Carries one drag from press to release, with the listing, its marker and the last finger
 * position held in a shared variable. Picking fills it, moving shifts the listing's map position
 * and its marker together, and putting down empties it and writes latitude and longitude. Each
 * step returns false when it had nothing to do.
 */
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { html } from '../../shell/markup';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { markOf } from '../moving/map-taps';
import type { MapPoint } from '../types';
import { xyLL } from '../units';
import { fx, vb, vis } from '../view';

/** With the switch "editMode" on, a press on a listing's pin drags the listing to where it belongs. */

let dragged: { item: CatalogueItem; pin: SVGElement; finger: MapPoint } | undefined;

/** Takes the pin under a press; false when there is none, or pins are not being edited. */
export function pickPin({ target, clientX, clientY }: PointerEvent): boolean {
  if (!S.flags.editMode) return false;
  const mark = markOf(target as Element);
  const item = mark?.kind === 'item' ? v30Item(mark.id) : undefined;
  if (!item) return false;
  const pin = (target as Element).closest<SVGElement>('.pin')!;
  pin.classList.add('editing');
  dragged = { item, pin, finger: [clientX, clientY] };
  return true;
}

const round = (n: number, decimals: number): number => Number(n.toFixed(decimals));

export function movePin({ clientX, clientY }: PointerEvent): boolean {
  if (!dragged) return false;
  const { item, pin, finger } = dragged;
  const k = vis(vb)[4];
  // Only the way since the last event is added, divided by pixels per map unit: 12 pixels at 4 per
  // unit move the listing 3 units.
  item.x = item.x! + (clientX - finger[0]) / k;
  item.y = item.y! + (clientY - finger[1]) / k;
  dragged.finger = [clientX, clientY];
  pin.setAttribute('transform', `translate(${fx(item.x)} ${fx(item.y)})`);
  return true;
}

export function putPin(): boolean {
  if (!dragged) return false;
  const { item, pin } = dragged;
  dragged = undefined;
  pin.classList.remove('editing');
  // Latitude and longitude are worked out only now, from the final position; five decimals are
  // about a metre of latitude.
  const [lat, lng] = xyLL([item.x!, item.y!]);
  Object.assign(item, { lat: round(lat, 5), lng: round(lng, 5) });
  toast(html`📍 ${item.name} moved — export positions from ⚙ when done`);
  return true;
}
