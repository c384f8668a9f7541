import { forSale } from '../../places/catalogue/buying';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import type { Word } from '../../words';
import { searchedDays } from '../booking/day-out';
import { cancelsFree } from '../offers/rules';
import { V316 } from '../state';

/** What a listing offers, and all that it says of itself. */
const amenities = ({ amenities = '', ftags = [] }: CatalogueItem): string =>
  `${amenities} ${ftags.join(' ')}`;
const words = (item: CatalogueItem): string => `${item.name} ${item.desc} ${amenities(item)}`;

const offers =
  (what: RegExp) =>
  (item: CatalogueItem): boolean =>
    what.test(amenities(item));
const says =
  (what: RegExp) =>
  (item: CatalogueItem): boolean =>
    what.test(`${item.desc} ${amenities(item)}`);

const FAMILY = /family|sleeps\D{0,9}([4-9]|\d\d)|(4|four) guests/i;

/** By the rule of the business, for the day that was chosen. */
const free = (item: CatalogueItem): boolean =>
  item.srvId !== undefined && item.cat !== 'shop' && cancelsFree(item, searchedDays().a);

/** The filters of the search: a key, its label, and whether a listing passes. */
export const V42_F: [key: string, label: Word, passes: (item: CatalogueItem) => boolean][] = [
  ['free', 'Free cancellation', free],
  ['instant', 'Instant confirmation', item => item.bookType === 'instant' && forSale(item)],
  ['r4', 'Rated 4+', ({ rating = 0 }) => rating >= 4],
  ['rev', 'Has reviews', ({ nReviews = 0 }) => nReviews > 0],
  ['offer', 'On offer|price', ({ offer = 0 }) => offer > 0],
  ['halal', 'Halal', ({ halal }) => halal],
  ['video', 'Has video', ({ clips = [] }) => clips.length > 0],
  ['pool', 'Pool', offers(/pool/i)],
  ['wifi', 'Wi-Fi', offers(/wi-?fi/i)],
  ['access', 'Easy access', ({ srvId }) => srvId !== undefined && V316.acc.has(srvId)],
  ['ac', 'Air conditioning', says(/air[ -]?con|a\/c|\bac\b/i)],
  ['sea', 'Sea view', says(/sea[ -]?view|ocean view/i)],
  ['ensuite', 'En-suite', says(/en[ -]?suite|private bath/i)],
  [
    'fam',
    'Sleeps 4 or more',
    item => item.cat === 'stay' && (item.guests ? item.guests > 3 : FAMILY.test(words(item))),
  ],
];

/** With one of them on, rooms are looked for, not houses. */
export const ROOM_FILTERS = ['ac', 'sea', 'ensuite', 'fam'];

/** Learns which listings can be reached and used without steps. */
export async function readAccess(): Promise<void> {
  const { items = {} } = await api<{ items?: Record<string, { access?: string[] }> }>('GET', 'badges').catch(
    () => ({ items: {} }),
  );
  const easy = Object.entries(items).filter(([, { access }]) => access?.length);
  V316.acc = new Set(easy.map(([id]) => Number(id)));
}
