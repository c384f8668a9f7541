import type { ShelaPlace } from '../../places/types';
import { MC } from '../mc';
import type { MapPoint } from '../types';

/** Where a printed-map place stands on the canvas map: in its house, when it has one. */
export function mcPlaceXY(place: ShelaPlace): MapPoint {
  const house = MC.ready ? MC.byPlace.get(place.id) : undefined;
  return house ? house.c : [place.x, place.y];
}
