/*
 * Puts the answers on whether a boat may go through made-up seas, in which wind and high water are
 * plain functions of the day, so no forecast is loaded. The first table asks `whyNotGo` for each
 * class both ways; the later ones check the sentences that `refusal`, `caution` and `keptIn` build
 * on the same rules. Dates are fixed in January 2027, and only the sixth can be windy, so the next
 * day is the earliest way out of a wind.
 */
import { expect, test } from 'vitest';
import { momentOf } from '../../shell/calendar/dates';
import { BOAT_CLS, type BoatClass } from './fares';
import { BOAT_JETTIES, type Jetty } from './jetty-list';
import { caution, keptIn, outing, refusal, type Sea, type WhyNotGo, whyNotGo } from './may-go';
import { boatFor } from './which-boat';

const jetty = (id: string): Jetty => BOAT_JETTIES.find(one => one.id === id)!;
const town = jetty('zandrel-main');

/** High water at one o'clock, and a wind for that day; the next one is calm. */
const sea = (wind: number): Sea => ({
  wind: day => (day === '2027-01-06' ? wind : 15),
  highs: day => [momentOf(`${day} 13:00`)],
});
const unknown: Sea = { wind: () => undefined, highs: () => undefined };

/**
 * The expected lists below are matched to these rows by position. With high water at 13:00 the
 * creek has water from 11:30 to 14:30, so 08:00 is too early.
 */
const SEAS: [name: string, sea: Sea, time: string][] = [
  ['calm', sea(15), '12:00'],
  ['wind', sea(37), '12:00'],
  ['dark', sea(15), '21:00'],
  ['low water', sea(15), '08:00'],
  ['not known', unknown, '12:00'],
  ['dark and not known', unknown, '21:00'],
];

const all = (why: WhyNotGo) => ({ slow: why, speed: why, big: why, sail: why });
const far = { slow: 'far' };

/**
 * A wind of 37 stops the sail but stays under the 50 that engines stand in sheltered water.
 * Darkness counts only for creeks and the open sea.
 */
const CHANNEL = [{}, { sail: 'wind' }, {}, {}, {}, {}];
/**
 * At 21:00 the creek is dry as well, but darkness is asked before the tide and gives the reason.
 */
const CREEK = [{}, { sail: 'wind' }, all('dark'), all('tide'), {}, all('dark')];
/**
 * `far` is spread last because reach is checked before wind and darkness: a slow boat is refused
 * for that alone.
 */
const OPEN_SEA = [
  far,
  { ...all('wind'), ...far },
  { ...all('dark'), ...far },
  far,
  far,
  { ...all('dark'), ...far },
];

test.each<[string, object[]]>([
  ['shela', CHANNEL],
  ['manda-airport', CHANNEL],
  ['ras-kitau', CHANNEL],
  ['manda-beach', CHANNEL],
  ['mokowe', CHANNEL],
  ['matondoni', CHANNEL],
  ['kipungani', CHANNEL],
  ['takwa', CREEK],
  ['pate', OPEN_SEA],
  ['faza', OPEN_SEA],
])('each boat between the town and %s, on each sea', (id, expected) => {
  for (const [from, to] of [
    [town, jetty(id)],
    [jetty(id), town],
  ] as const)
    for (const [i, [name, known, time]] of SEAS.entries()) {
      const at = momentOf(`2027-01-06 ${time}`);
      // Only refused boats are collected, so an empty object means that all four classes may go.
      const answers = (Object.keys(BOAT_CLS) as BoatClass[]).flatMap(boat => {
        const why = whyNotGo({ from, to, boat, at }, known);
        return why ? [[boat, why]] : [];
      });
      expect([name, Object.fromEntries(answers)]).toEqual([name, expected[i]]);
    }
});

// The search moves in steps of ten minutes, so 06:20 is the first step after sunrise. A day that
// is open throughout is named without hours.
test.each<[to: string, boat: BoatClass, at: string, sea: Sea, says: string]>([
  ['pate', 'speed', '2027-01-06 21:00', sea(15), 'It can go on Thu 7 Jan, 06:20–'],
  // It would leave by daylight, and land in the dark.
  ['pate', 'speed', '2027-01-06 18:20', sea(15), 'It can go on Thu 7 Jan, 06:20–'],
  ['pate', 'speed', '2027-01-06 12:00', sea(37), 'It can go on Thu 7 Jan, 06:20–'],
  ['shela', 'sail', '2027-01-06 12:00', sea(37), 'no dhow sails. It can go on Thu 7 Jan.'],
  ['takwa', 'slow', '2027-01-06 08:00', sea(15), ', 11:00–13:'],
  ['pate', 'slow', '2027-01-06 12:00', sea(15), 'Slow boats (9–25 hp) do not cross the open sea'],
  ['shela', 'slow', '2027-01-06 23:00', sea(37), ''],
])('who cannot go to %s by %s boat at %s reads why, and when they can', (to, boat, at, known, says) => {
  const text = refusal({ from: town, to: jetty(to), boat, at: momentOf(at) }, known);
  // Any text contains an empty string, so silence needs an exact comparison.
  if (says) expect(text).toContain(says);
  else expect(text).toBe('');
});

// The 14:30 is high water at 13:00 plus the hour and a half that the creek keeps its water.
test.each<[to: string, sea: Sea, says: string]>([
  ['shela', sea(15), ''],
  ['shela', sea(37), 'Wind up to 37 km/h: some boats may stay in.'],
  ['shela', unknown, 'How windy it will be is not known now: ask your captain.'],
  ['takwa', sea(15), 'Be back in the boat by 14:30: the creek dries.'],
])('who goes to %s reads what they have to know', (to, known, says) => {
  const way = { from: town, to: jetty(to), boat: 'slow', at: momentOf('2027-01-06 12:00') } as const;
  expect(caution(way, known)).toBe(says);
});

test.each<[people: number, to: string, boat: BoatClass]>([
  [2, 'shela', 'slow'],
  [13, 'shela', 'big'],
  [2, 'pate', 'speed'],
  [11, 'pate', 'big'],
])('%i people to %s take the cheapest boat that goes there', (people, to, boat) => {
  expect(boatFor(people, town, jetty(to))).toBe(boat);
});

test('a trip that a storm keeps in names the next day on which it goes at its own hour', () => {
  // The storm ends that same evening, yet the search begins on the following day and keeps the
  // hour of 16:30.
  const storm = { ...sea(15), storm: () => momentOf('2027-01-06 20:00') };
  const trip = outing('2027-01-06', '16:30');
  const says = (day: string) => `There is a storm: all boats stay in. It can go on ${day}.`;
  expect(keptIn(trip, storm, () => true)).toBe(says('Thu 7 Jan'));
  expect(keptIn(trip, storm, day => day !== '2027-01-07')).toBe(says('Fri 8 Jan'));
});

test('whoever asks whether trips sail on a day hears of its wind, or that nobody knows it', () => {
  const today = outing('2027-01-06');
  expect(refusal(today, sea(37))).toBe('Wind up to 37 km/h: no dhow sails. It can go on Thu 7 Jan.');
  // That day is full.
  expect(keptIn(today, sea(37), day => day !== '2027-01-07')).toContain('It can go on Fri 8 Jan.');
  expect([refusal(today, sea(15)), caution(today, sea(15))]).toEqual(['', '']);
  expect(caution(today, unknown)).toContain('not known');
});
