/*
 * Sets the clock to an hour of today and checks which tab, day and time taxiAsked takes from a
 * sentence.
 */
import { afterEach, expect, test } from 'vitest';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { taxiAsked } from './asked-way';

const { now } = clock;
afterEach(() => {
  clock.now = now;
});

const [TODAY, TOMORROW] = [townDay(), townDay(1)];

// At 10:45 “at 4” means 16:00, as 04:00 is over; at 21:00 both sixes are over, so it is 06:00
// tomorrow. Ten minutes ahead is within SOON and counts as now.
test.each([
  ['10:45', 'Boot nach Manda um 4', { tab: 'runs', day: TODAY, time: '16:00' }],
  ['10:45', 'bateau pour Manda à 4h', { tab: 'runs', day: TODAY, time: '16:00' }],
  ['10:45', 'boat to Manda tomorrow at 6', { tab: 'runs', day: TOMORROW, time: '06:00' }],
  ['21:00', 'boat to Manda at 6', { tab: 'runs', day: TOMORROW, time: '06:00' }],
  ['03:50', 'boat to Manda at 4', { tab: 'now', day: '', time: '' }],
  ['15:50', 'boat to Manda at 4', { tab: 'now', day: '', time: '' }],
  ['10:45', 'boat to Manda', { tab: 'now', day: '', time: '' }],
])('at %s “%s” is a boat for then', (at, typed, asked) => {
  clock.now = () => townMoment(TODAY, at);
  expect(taxiAsked(typed)).toMatchObject(asked);
});
