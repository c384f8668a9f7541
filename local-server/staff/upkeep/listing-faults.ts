import { X_AREAS } from '../../../src/map/areas';
import { kmApart } from '../../../src/map/units';
import { live } from '../../places/on-sale';
import type { Listing, Town } from '../../store/town';
import { lacks } from '../../wizard/check';

/** Something wrong with a listing. */
interface Fault {
  /** In a few words: "The pin lies far from the area". */
  why: string;
  /** What is to be added, where something is missing: "A photo". */
  missing?: string;
}

/** What is said of a listing that lacks something. */
const WITHOUT: Record<string, string> = {
  'A name': 'No name',
  'A description of a sentence or two': 'Hardly any description',
  'A photo': 'No photo',
  'The area': 'No area',
  'The pin on the map': 'No pin on the map',
  'The price': 'It can be booked, but has no price',
};

const CONTRADICTIONS: [why: string, holds: (item: Listing) => unknown][] = [
  ['The pin lies far from the area', farOff],
  ['Residents pay more than guests', ({ price, resident }) => (resident ?? 0) > price],
  ['An offer without a price', ({ price, offer_pct }) => offer_pct && !price],
  [
    'It needs more people than it takes',
    ({ min_people, max_people }) => min_people && max_people && min_people > max_people,
  ],
];

/** What is wrong with a listing; nothing for a good one. */
export const faultsOf = (item: Listing): Fault[] => [
  ...lacks(item).map(missing => ({ missing, why: WITHOUT[missing] ?? missing })),
  ...CONTRADICTIONS.filter(([, holds]) => holds(item)).map(([why]) => ({ why })),
];

/** The real listings on sale that have something wrong. */
export const faultyListings = (town: Town): { item: Listing; faults: Fault[] }[] =>
  live(town)
    .filter(({ demo }) => !demo)
    .map(item => ({ item, faults: faultsOf(item) }))
    .filter(({ faults }) => faults.length);

const FAR_KM = 8;

/** The larger islands are some kilometres long; areas that the app has no place for are believed. */
function farOff({ area = '', lat, lng }: Listing): boolean {
  const named = X_AREAS.filter(([name]) => area.startsWith(name));
  if (!named.length || lat == null || lng == null) return false;
  return named.every(([, y, x]) => kmApart([lat, lng], [y, x]) > FAR_KM);
}
