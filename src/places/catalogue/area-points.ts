import { kmApart } from '../../map/units';
import { v36Area } from './area-names';

export type Degrees = [lat: number, lng: number];

/** The points of the areas, from which distances are told as long as nobody knows where the phone is. */
export const K27_AREA: Record<string, Degrees> = {
  Shela: [-2.2945, 40.9148],
  'Zandrel Town': [-2.2696, 40.902],
  Manda: [-2.276, 40.926],
  'Ras Kitau': [-2.301, 40.926],
  Matondoni: [-2.258, 40.833],
  Kipungani: [-2.322, 40.829],
  Langoni: [-2.274, 40.903],
  Mkomani: [-2.267, 40.9015],
  Mararani: [-2.29, 40.908],
};

export const areaPoint = (area: string): Degrees | undefined => K27_AREA[v36Area(area)];

/** Further away than this a point belongs to none of them, km. */
const NEAR = 3;

/** The nearest of some named points; empty when none is near. */
function nearest(at: Degrees, points: readonly (readonly [name: string, point: Degrees])[]): string {
  const all = points.map(([name, point]) => ({ name, km: kmApart(at, point) }));
  const first = all.reduce((best, one) => (one.km < best.km ? one : best));
  return first.km < NEAR ? first.name : '';
}

/** The area in which a point lies; empty outside them all. */
export const nearestArea = (at: Degrees): string => nearest(at, Object.entries(K27_AREA));

/** Further than this from its own point a place is in another area, km. */
const APART = 1.5;

/** The area of a pin: the one that was said, unless that lies elsewhere. What is brought from there is paid by its way. */
export function areaOfPin(said: string, at: Degrees): string {
  const point = said && areaPoint(said);
  const isThere = point ? kmApart(point, at) < APART : said !== '';
  return isThere ? said : nearestArea(at) || said;
}

/** Where the channel is narrow, the other island is nearer than the next area of the same one: its two banks, and Takwa. */
const BANKS: [area: string, point: Degrees][] = [
  ['Mkomani', [-2.2586, 40.9087]],
  ['Manda', [-2.2532, 40.9097]],
  ['Manda', [-2.2795, 40.956]],
];

/** The shore on which a point lies; none where nobody knows. */
export function shoreAt(at: Degrees): string | undefined {
  const area = nearest(at, [...Object.entries(K27_AREA), ...BANKS]);
  if (area === '') return undefined;
  return area === 'Manda' || area === 'Ras Kitau' ? 'Manda' : 'Zandrel';
}
