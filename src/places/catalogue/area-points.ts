import { kmApart } from '../../map/units';
import { v36Area } from './area-names';

type Degrees = [lat: number, lng: number];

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

/** The area in which a point lies; empty outside them all. */
export function nearestArea(at: Degrees): string {
  const all = Object.entries(K27_AREA).map(([area, point]) => ({ area, km: kmApart(at, point) }));
  const first = all.reduce((best, one) => (one.km < best.km ? one : best));
  return first.km < NEAR ? first.area : '';
}

/** The shore on which a point lies; none where nobody knows. */
export function shoreAt(at: Degrees): string | undefined {
  const area = nearestArea(at);
  if (area === '') return undefined;
  return area === 'Manda' || area === 'Ras Kitau' ? 'Manda' : 'Zandrel';
}
