import type { EventRecord } from '../server/types';

/** What the town celebrates, as the app brings it: it serves until the list of the town has been read. */

type Row = Omit<EventRecord, 'id' | 'price' | 'lat' | 'lng'> & { at: [lat: number, lng: number] };

const ROWS: Row[] = [
  {
    title: 'New Year dhow race',
    photo: '/img/p/ev-ev3.webp',
    kind: 'race',
    starts: '2027-01-01',
    venue: 'Shela seafront',
    at: [-2.2905, 40.919],
  },
  {
    title: 'Sunrise stretch on the dunes',
    photo: '/img/p/ev-ev4.webp',
    kind: 'wellness',
    starts: '2027-02-06',
    venue: 'Shela beach',
    at: [-2.3002, 40.9105],
  },
  {
    title: 'Night of taarab and food',
    photo: '/img/p/ev-ev6.webp',
    kind: 'music',
    starts: '2027-03-20',
    venue: 'Shela square',
    at: [-2.29318, 40.91437],
  },
  {
    title: 'Maulidi by the sea',
    photo: '/img/p/ev-ev2.webp',
    kind: 'religious',
    starts: '2027-08-15',
    venue: 'Riyadha Mosque square',
    at: [-2.2742, 40.9008],
  },
  {
    title: 'Zandrel Cultural Festival',
    photo: '/img/p/ev-ev1.webp',
    kind: 'culture',
    starts: '2027-11-25',
    venue: 'Zandrel Fort square',
    at: [-2.2699, 40.90205],
  },
  {
    title: 'Donkey derby',
    photo: '/img/p/ev-ev5.webp',
    kind: 'race',
    starts: '2027-11-26',
    venue: 'Zandrel seafront',
    at: [-2.272, 40.9025],
  },
];

/** Their ids lie below those that the town's calendar has, which begin at -1. */
const FIRST = -1_000_000;

export const events: EventRecord[] = ROWS.map(({ at: [lat, lng], ...row }, index) => ({
  id: FIRST - index,
  price: 0,
  lat,
  lng,
  ...row,
}));
