import { polyArea } from '../../map/geometry';
import type { MapPoint } from '../../map/types';
import { grouped } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Parcel } from './types';

/** How large land is, as people here read it. */

/** Square feet in a square metre and in an acre, feet in a metre, and square metres in a hectare. */
export const SQUARE_FEET = 10.7639;
export const ACRE = 43_560;
const FEET = 3.28084;
const HECTARE = 10_000;
/** From so many square feet on one decimal is enough. */
const TEN_ACRES = 10 * ACRE;

/** The boundary in metres from its first corner. */
function inMetres(poly: Parcel['poly']): MapPoint[] {
  const [lat0, lng0] = poly[0]!;
  const east = 111_320 * Math.cos((lat0 * Math.PI) / 180);
  return poly.map(([lat, lng]) => [(lng - lng0) * east, (lat - lat0) * 110_574]);
}

/** Square metres. */
export const parcelArea = ({ area_m2, poly }: Pick<Parcel, 'area_m2' | 'poly'>): number =>
  Number(area_m2) || Math.abs(polyArea(inMetres(poly).flat()));

export const isSmall = (parcel: Parcel): boolean => parcelArea(parcel) * SQUARE_FEET < ACRE;

export function sizeText(squareMetres: number): string {
  const feet = squareMetres * SQUARE_FEET;
  if (feet < ACRE) return k29T('{1} sq ft', grouped(feet));
  return k29T('{1} acres', grouped(feet / ACRE, feet < TEN_ACRES ? 2 : 1));
}

export function sizeTextLong(squareMetres: number): string {
  const feet = squareMetres * SQUARE_FEET;
  const acres = grouped(feet / ACRE, 2);
  return feet < ACRE
    ? k29T('{1} sq ft · {2} acre · {3} m²', grouped(feet), acres, grouped(squareMetres))
    : k29T('{1} acres · {2} sq ft · {3} ha', acres, grouped(feet), grouped(squareMetres / HECTARE, 2));
}

/** About how long the sides of a plot with four corners are; of another nothing. */
export function dimsText({ poly }: Pick<Parcel, 'poly'>): string {
  if (poly.length !== 4) return '';
  const corners = inMetres(poly);
  const side = (i: number): number => {
    const [[ax, ay], [bx, by]] = [corners[i]!, corners[(i + 1) % 4]!];
    return Math.hypot(bx - ax, by - ay) * FEET;
  };
  const sides = [side(0) + side(2), side(1) + side(3)].map(both => Math.round(both / 2));
  return k29T('≈ {1} × {2} ft', Math.min(...sides), Math.max(...sides));
}

const MILLION = 1_000_000;

/** A price as short as a label needs it. */
export const kesShort = (shillings: number): string =>
  shillings < MILLION
    ? `KES ${grouped(Math.round(shillings / 1000))}k`
    : `KES ${grouped(shillings / MILLION, shillings < 10 * MILLION ? 1 : 0)}M`;

/** Shillings; 0 when the seller names no price. */
export const priceOf = ({ asking_price }: Pick<Parcel, 'asking_price'>): number => Number(asking_price) || 0;
