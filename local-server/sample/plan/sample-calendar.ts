/*
 * Works out on which days the town's recurring events begin and how long they last, so that no
 * year has to be written down. A rule takes a day such as 2026-02-13 and answers with a length on
 * the first day and with 0 on other days, the later days of the same event included. YEAR pairs
 * such rules with the words of the event, and several rows may answer for one day, as on the first
 * of January. Rules that need a real date read the day as midnight UTC, so the machine's time zone
 * plays no part.
 */
import type { CalendarEvent } from '../../../src/plan/calendar/types';
import { add } from '../../../src/shell/calendar/dates';
import { NEW_YEAR } from './sample-new-year';

/** How many days something lasts that begins on this day; 0 when nothing does. */
type Begins = (day: string) => number;

/** Every year on the same day: "08-14". */
const yearly =
  (date: string, days = 1): Begins =>
  day =>
    day.endsWith(date) ? days : 0;

/**
 * A date without a time is parsed as midnight UTC, so the weekday has to be read in UTC too. With
 * getDay a machine west of Greenwich would call a Friday a Thursday.
 */
const weekdayOf = (day: string): number => new Date(day).getUTCDay();
/**
 * Counted from Sunday as 0, as getUTCDay does. The week in monthly is the day of the month divided
 * by seven, rounded up: 13 February 2026 is a Friday and 13 / 7 gives 2, so it is the second
 * Friday.
 */
const [FRIDAY, SATURDAY] = [5, 6];

/** On one weekday of every month, the first or a later one; of one month only when that is given. */
const monthly =
  (weekday: number, week: 1 | 2 | 3, { month = '', days = 1 } = {}): Begins =>
  day =>
    weekdayOf(day) === weekday &&
    Math.ceil(Number(day.slice(8)) / 7) === week &&
    (!month || day.slice(5, 7) === month)
      ? days
      : 0;

/**
 * UTC has to match the midnight at which the day is parsed; a zone behind it would give the Muslim
 * date of the day before.
 */
const muslim = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', {
  month: 'numeric',
  day: 'numeric',
  timeZone: 'UTC',
});
/**
 * Month first and without leading zeros, unlike the "01-01" of yearly: "3/12" is the twelfth day
 * of the third month. Anything after a space is cut off, so that only the two numbers are
 * compared.
 */
const muslimDate = (day: string): string => muslim.format(new Date(day)).replace(/ .*/, '');

/** By the Muslim calendar: "10/1" is the first day of its tenth month. */
const faith =
  (date: string, days = 1): Begins =>
  day =>
    muslimDate(day) === date ? days : 0;

/** The month of fasting has 29 or 30 days. */
const ramadan: Begins = day =>
  muslimDate(day) !== '9/1' ? 0 : muslimDate(add(day, 29)) === '9/30' ? 30 : 29;

const DAY = 86_400_000;
/**
 * In milliseconds like DAY, about 29.53 days: the mean time from one new moon to the next.
 */
const MONTH = 2_551_443_000;
const A_NEW_MOON = Date.UTC(1970, 0, 7, 20, 35);
/**
 * Time since the last new moon, counted from the one of 7 January 1970. Half a month is about 14
 * days and 18 hours, so the first full moon after it falls on 22 January near 15:00: that day
 * begins below the half and ends above it, and fullMoon answers 1. For moments before the first
 * new moon the remainder is negative.
 */
const moonAge = (at: number): number => (at - A_NEW_MOON) % MONTH;

/** The moon is full on the day on which half of its month is over. */
const fullMoon: Begins = day =>
  moonAge(Date.parse(day)) < MONTH / 2 && moonAge(Date.parse(day) + DAY) >= MONTH / 2 ? 1 : 0;

/**
 * The event comes without id, days and source, because these differ from one occurrence to the
 * next.
 */
type Row = [begins: Begins, event: Omit<CalendarEvent, 'id' | 'starts' | 'ends' | 'src'>];

/** What comes again and again. */
export const YEAR: Row[] = [
  [
    yearly('01-01'),
    {
      title: 'New Year’s dhow race',
      kind: 'race',
      part: 'morning',
      time: 'From 09:00',
      venue: 'Seafront',
      annual: true,
      needs: ['boat', 'photo'],
      body: 'Those who went to bed early win.',
    },
  ],
  [
    monthly(FRIDAY, 2, { month: '02', days: 3 }),
    {
      title: 'Painters’ week on the seafront',
      kind: 'culture',
      venue: 'Fort square',
      annual: true,
      body: 'Easels in every lane. The cats charge nothing for posing.',
    },
  ],
  [
    monthly(FRIDAY, 2, { month: '03', days: 4 }),
    {
      title: 'Yoga festival',
      kind: 'wellbeing',
      venue: 'Shela beach',
      annual: true,
      body: 'Four days of breathing out, at sunrise and again at sunset.',
    },
  ],
  [
    monthly(SATURDAY, 3, { month: '04', days: 2 }),
    {
      title: 'Taste of the islands',
      kind: 'culture',
      part: 'afternoon',
      venue: 'Seafront',
      annual: true,
      body: 'Every village cooks what it says the others cannot.',
    },
  ],
  [
    yearly('06-01'),
    {
      title: 'Madaraka Day',
      kind: 'holiday',
      annual: true,
      body: 'Public holiday: offices rest, boats do not.',
    },
  ],
  [
    monthly(SATURDAY, 1, { month: '07', days: 2 }),
    {
      title: 'Regatta of the villages',
      kind: 'race',
      venue: 'The channel, before Shela',
      annual: true,
      body: 'Old dhows, new rivalries, and a cup that nobody has ever polished.',
    },
  ],
  [
    monthly(SATURDAY, 3, { month: '08' }),
    {
      title: 'Donkey race',
      kind: 'race',
      part: 'afternoon',
      time: 'From 16:00',
      venue: 'Seafront',
      annual: true,
      body: 'The riders want to win. The donkeys have been asked, too.',
    },
  ],
  [
    monthly(SATURDAY, 2, { month: '10', days: 2 }),
    {
      title: 'Big-fish days',
      kind: 'sport',
      venue: 'Shela jetty',
      annual: true,
      body: 'Weighed at five, grilled at seven, twice as long by nine.',
    },
  ],
  [
    yearly('12-12'),
    {
      title: 'Jamhuri Day regatta',
      kind: 'race',
      part: 'afternoon',
      venue: 'Seafront',
      annual: true,
      body: 'The republic has its birthday, and the sails are ironed.',
    },
  ],
  [
    faith('3/12', 3),
    {
      title: 'Maulid',
      kind: 'faith',
      venue: 'Riyadha Mosque and its square',
      approx: true,
      body: 'The birthday of the Prophet, with drums, poems and visitors from the whole coast. Book your bed early.',
    },
  ],
  [
    ramadan,
    {
      title: 'Ramadan',
      kind: 'faith',
      approx: true,
      body: 'The town fasts from dawn to sunset. Please eat and drink indoors by day, and come hungry in the evening.',
    },
  ],
  [
    faith('10/1', 3),
    {
      title: 'Eid al-Fitr',
      kind: 'faith',
      approx: true,
      body: 'New clothes, sweet dishes, and children who collect coins at every door.',
    },
  ],
  [
    faith('12/10', 2),
    {
      title: 'Eid al-Adha',
      kind: 'faith',
      approx: true,
      body: 'Prayers in the morning, and meat for every neighbour.',
    },
  ],
  [
    monthly(SATURDAY, 1),
    {
      title: 'Farmers’ market',
      kind: 'market',
      part: 'morning',
      time: 'From 06:30',
      venue: 'Fort square',
      body: 'Mangoes, limes, honey and eggs from the mainland. After nine there are only opinions left.',
    },
  ],
  [
    monthly(SATURDAY, 3),
    {
      title: 'Makers’ market',
      kind: 'market',
      part: 'afternoon',
      time: 'From 15:00',
      venue: 'Shela square',
      body: 'Baskets, doors and sails, sold by those who made them.',
    },
  ],
  [
    fullMoon,
    {
      title: 'Full moon',
      kind: 'other',
      part: 'night',
      body: 'Big tides by day, and enough light to sail home by.',
    },
  ],
  ...NEW_YEAR.map((event): Row => [yearly('01-01'), event]),
];
