/*
 * Turns a fixed list of events into records whose dates move with the day of the call. Each row
 * holds offsets instead of dates, and sampleEvents replaces them with a start and an end and
 * numbers the records by their place in the list. The rows themselves are not changed, so a call
 * on a later day gives later dates from the same data.
 */
import type { EventRecord } from '../../../src/server/types';
import { townDay } from '../../../src/shell/calendar/dates';

/**
 * The id and both dates are left out because they are worked out per call. A row with first 20 and
 * days 4 starts on day 20 and ends on day 20 + 4 - 1 = 23, since the first day counts as one of
 * the four. A one-day event gets an empty end instead of its own start.
 */
interface Row extends Omit<EventRecord, 'id' | 'starts' | 'ends'> {
  /** Days from today. */
  first: number;
  /** How many days it lasts; one when left out. */
  days?: number;
}

/**
 * Ids follow this order from 1 on, so a row put in the middle shifts the ids of the rows after it.
 * Lists such as needs and tickets are handed on as they are, not copied, and are shared by the
 * records of every call.
 */
const EVENTS: Row[] = [
  {
    first: 0,
    days: 2,
    title: 'Sunrise yoga on the dunes',
    kind: 'wellness',
    time: 'From 06:15',
    venue: 'Shela beach',
    price: 500,
    body: 'Mats are there. The sun comes by itself.',
    lat: -2.3006,
    lng: 40.9131,
  },
  {
    first: 1,
    title: 'Evening market of the sewing group',
    kind: 'market',
    time: 'From 16:00',
    venue: 'Fort square',
    price: 0,
    body: 'Kikois, baskets, and samosas that never last until five.',
    lat: -2.2694,
    lng: 40.9021,
  },
  {
    first: 2,
    title: 'Dhow race of the two villages',
    photo: '/img/p/ev-ev3.webp',
    kind: 'race',
    time: 'From 14:00',
    venue: 'The channel, before Shela',
    needs: ['boat', 'photo'],
    price: 0,
    body: 'Eleven boats, one cup, and a year of talking about it.',
    lat: -2.293,
    lng: 40.9195,
  },
  {
    first: 4,
    title: 'Beach football: village against town',
    kind: 'sport',
    time: 'At low tide',
    venue: 'Shela beach',
    price: 0,
    body: 'Bare feet, no offside, and the sea as the twelfth player.',
    lat: -2.2991,
    lng: 40.9146,
  },
  {
    first: 6,
    title: 'Taarab night',
    photo: '/img/p/ev-ev6.webp',
    kind: 'music',
    time: 'From 20:30',
    venue: 'Zandrel House roof',
    price: 800,
    body: 'Violin, qanun, and everybody’s grandmother singing along.',
    lat: -2.2658,
    lng: 40.9013,
  },
  {
    first: 20,
    days: 4,
    title: 'Zandrel Cultural Festival',
    photo: '/img/p/ev-ev1.webp',
    kind: 'culture',
    time: 'All day',
    venue: 'Old town',
    needs: ['boat', 'guide'],
    price: 0,
    body: 'Donkey races, poems, henna and boats, in no fixed order.',
    link: 'https://festival.zandrel.example/',
    tickets: [
      {
        name: 'Seafront pass',
        sub: 'All four days, from the benches by the water',
        prices: [
          ['Visitor', 4500, 'for all days'],
          ['Resident', 1000],
        ],
        has: ['A seat at the dhow race', 'The poetry evening', 'Coffee and halwa'],
        not: ['The closing dinner'],
      },
    ],
    lat: -2.271,
    lng: 40.902,
  },
];

/** Events around today, so that there is always something on. */
export const sampleEvents = (): EventRecord[] =>
  EVENTS.map(({ first, days = 1, ...event }, index) => ({
    id: index + 1,
    ...event,
    starts: townDay(first),
    ends: days > 1 ? townDay(first + days - 1) : '',
  }));
