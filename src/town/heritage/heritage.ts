/*
 * Keeps the heritage sites in a fixed table and works out the point of each on the map. Each entry
 * has its own latitude and longitude, and some also name a printed-map place or a listing. herXY
 * follows those links at the moment of the call, so its answer depends on what the catalogue holds
 * by then. The mosque pins use the same points to leave out a mosque that a heritage site already
 * stands for.
 */
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { shelaPlaces } from '../../places/village/printed-map';
import type { Word } from '../../words';

export interface HeritagePin {
  n: string;
  /**
   * The mosque pins pick their sites by 'mosque', so a mosque given another type here would no
   * longer hide the ordinary pin beside it.
   */
  t: 'fort' | 'museum' | 'mosque' | 'house' | 'ruin';
  /**
   * Decimal degrees, negative south of the equator; used when neither link below gives a point.
   */
  lat: number;
  lng: number;
  d: Word;
  /** The name of the printed-map place that stands for it. */
  sm?: string;
  /** The listing that stands for it. */
  item?: string;
}

export const HERITAGE: HeritagePin[] = [
  {
    n: 'Zandrel Fort',
    t: 'fort',
    lat: -2.2716,
    lng: 40.9022,
    d: 'Finished in 1821; it has been a garrison, a prison and, at last, a library.',
    item: 'hist-fort',
  },
  {
    n: 'Zandrel Museum',
    t: 'museum',
    lat: -2.2706,
    lng: 40.9031,
    d: 'A seafront house of 1892 with model dhows, carved chairs and the great wedding horn.',
    item: 'hist-museum',
  },
  {
    n: 'German Post Office Museum',
    t: 'museum',
    lat: -2.2725,
    lng: 40.9024,
    d: 'Open for letters from 1888 to 1891; the stamps are still talked about.',
  },
  {
    n: 'Swahili House Museum',
    t: 'museum',
    lat: -2.2689,
    lng: 40.9012,
    d: 'A family house of the 18th century, plaster niches, rope beds and all.',
  },
  {
    n: 'Riyadha Mosque',
    t: 'mosque',
    lat: -2.2758,
    lng: 40.9013,
    d: 'Founded about 1900; at Maulid its square fills with drums and visitors from the whole coast.',
  },
  {
    n: 'Pwani Mosque',
    t: 'mosque',
    lat: -2.2711,
    lng: 40.9021,
    d: 'The oldest mosque in town, from the 14th century, worn smooth beside the fort.',
  },
  {
    n: 'Donkey Sanctuary',
    t: 'house',
    lat: -2.276,
    lng: 40.903,
    d: "Since 1987 a clinic and a resting place for the town's hardest workers.",
    item: 'hist-donkey',
  },
  {
    n: 'Shela Friday Mosque',
    t: 'mosque',
    lat: -2.2945,
    lng: 40.91626,
    d: 'Built in 1829; its round white minaret is how boats find the village.',
    sm: 'Friday Mosque',
  },
  {
    n: 'Takwa Ruins',
    t: 'ruin',
    lat: -2.2793,
    lng: 40.9616,
    d: 'A walled town on Manda, lived in until the 17th century and then left to the baobabs.',
    item: 'hist-takwa',
  },
  {
    n: 'Manda Town ruins',
    t: 'ruin',
    lat: -2.263,
    lng: 40.958,
    d: 'A port of the 9th century on Manda; the tide still turns up bits of its pots.',
  },
  {
    n: 'Siyu Fort',
    t: 'fort',
    lat: -2.100248,
    lng: 41.059581,
    d: 'A fort of the 19th century on Pate Island that held out longer than anybody expected.',
  },
  {
    n: 'Nabahani ruins, Pate',
    t: 'ruin',
    lat: -2.14111,
    lng: 40.99874,
    d: "The sultans' town of the 13th century on Pate, now with tobacco growing between its walls.",
  },
];

/** Where a site stands on the map: with its printed-map place or its listing when there is one. */
export function herXY({ sm, item, lat, lng }: HeritagePin): MapPoint {
  // The name has to match exactly. Without sm, or with a name that shelaPlaces does not give, the
  // search goes on to the listing.
  const place = sm && shelaPlaces().find(({ name }) => name === sm);
  if (place) return [place.x, place.y];
  const row = item && DB.items.find(({ id }) => id === item);
  // The test is for undefined, not for truth, because 0 is a coordinate too. A listing that lacks
  // x or y counts as none.
  return row && row.x !== undefined && row.y !== undefined ? [row.x, row.y] : llXY(lat, lng);
}
