import { kmApart } from '../../map/units';

/** A place where boats stop. */
export interface Jetty {
  id: string;
  name: string;
  lat: number;
  lng: number;
}

/** The jetty of the airport. */
export const AIRPORT = 'manda-airport';

export const BOAT_JETTIES: readonly Jetty[] = (
  [
    ['zandrel-main', 'Zandrel main jetty', -2.269155, 40.902951],
    ['zandrel-mkomani', 'Zandrel Mkomani jetty', -2.258633, 40.908715],
    ['shela', 'Shela jetty', -2.295074, 40.916253],
    [AIRPORT, 'Manda airport jetty', -2.2532, 40.9097],
    ['ras-kitau', 'Ras Kitau (Manda)', -2.290128, 40.925176],
    ['manda-beach', 'Manda beach', -2.262, 40.925],
    ['mokowe', 'Mokowe jetty', -2.242909, 40.86963],
    ['matondoni', 'Matondoni', -2.267397, 40.837947],
    ['kipungani', 'Kipungani', -2.3077914, 40.8163339],
    ['takwa', 'Takwa ruins', -2.2795, 40.956],
    ['pate', 'Pate (Mtangawanda)', -2.094906, 40.996401],
    ['faza', 'Faza', -2.055955, 41.111676],
    ['kiwayu', 'Kiwayu', -1.99, 41.29],
  ] as const
).map(([id, name, lat, lng]) => ({ id, name, lat, lng }));

/** What people call the places where boats stop. The name of a place stands first. */
export const CALLED: [jetty: string, names: string][] = [
  [AIRPORT, 'airport airstrip'],
  ['shela', 'shela'],
  ['ras-kitau', 'kitau'],
  ['takwa', 'takwa'],
  ['manda-beach', 'manda'],
  ['mokowe', 'mokowe mainland festland terraferma continent bara'],
  ['matondoni', 'matondoni'],
  ['kipungani', 'kipungani'],
  ['pate', 'pate'],
  ['pate', 'siyu'],
  ['faza', 'faza'],
  ['kiwayu', 'kiwayu'],
  ['zandrel-main', 'zandrel town stadt altstadt citta ville mjini mji'],
];

/** The jetty of a place that goes by one of these names, by its id. */
export const landingOf = (called: readonly string[]): string | undefined =>
  CALLED.find(([, names]) => names.split(' ').some(name => called.includes(name)))?.[0];

/** Kilometres over the water between two places. */
export const btKm = (a: Pick<Jetty, 'lat' | 'lng'>, b: Pick<Jetty, 'lat' | 'lng'>): number =>
  kmApart([a.lat, a.lng], [b.lat, b.lng]);
