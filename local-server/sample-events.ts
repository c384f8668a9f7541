/*
 * Turns a fixed list of happenings into event records whose dates move with the clock, so each
 * call of sampleEvents counts from the present day. townDay adds three hours before it cuts the
 * date out of the UTC text: at 22:00 UTC it is already 01:00 of the next day in town.
 */
import type { EventRecord } from '../src/server/types';

/** Days from today, for how many days. */
type When = [first: number, days: number];

/**
 * The order matters, because an event's id is its place in this list plus one. The pair [20, 4]
 * starts in 20 days and ends in 20 + 4 - 1 = 23; [1, 1] lasts a single day and gets an empty end.
 */
const EVENTS: [
  title: string,
  kind: string,
  When,
  time: string,
  venue: string,
  price: number,
  body: string,
  lat: number,
  lng: number,
][] = [
  [
    'Sunrise yoga on the dunes',
    'wellness',
    [0, 2],
    'From 06:15',
    'Shela beach',
    500,
    'Mats are there. The sun comes by itself.',
    -2.3006,
    40.9131,
  ],
  [
    'Evening market of the sewing group',
    'market',
    [1, 1],
    'From 16:00',
    'Fort square',
    0,
    'Kikois, baskets, and samosas that never last until five.',
    -2.2694,
    40.9021,
  ],
  [
    'Dhow race of the two villages',
    'race',
    [2, 1],
    'From 14:00',
    'The channel, before Shela',
    0,
    'Eleven boats, one cup, and a year of talking about it.',
    -2.293,
    40.9195,
  ],
  [
    'Taarab night',
    'music',
    [6, 1],
    'From 20:30',
    'Zandrel House roof',
    800,
    'Violin, qanun, and everybody’s grandmother singing along.',
    -2.2658,
    40.9013,
  ],
  [
    'Zandrel Cultural Festival',
    'culture',
    [20, 4],
    'All day',
    'Old town',
    0,
    'Donkey races, poems, henna and boats, in no fixed order.',
    -2.271,
    40.902,
  ],
];

/** The date in town, so many days from now. */
export const townDay = (days = 0): string =>
  new Date(Date.now() + 3 * 3_600_000 + days * 86_400_000).toISOString().slice(0, 10);

/** Events around today, so that there is always something on. */
export const sampleEvents = (): EventRecord[] =>
  EVENTS.map(([title, kind, [first, days], time, venue, price, body, lat, lng], index) => ({
    id: index + 1,
    title,
    kind,
    starts: townDay(first),
    ends: days > 1 ? townDay(first + days - 1) : '',
    time,
    venue,
    price,
    body,
    lat,
    lng,
  }));
