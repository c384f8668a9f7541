import { afterEach, expect, test } from 'vitest';
import { clock } from '../../shell/clock';
import { firstPickup } from '../errands/errand';
import { V344 } from '../state';
import { v337Drop } from './delivery';
import { k22Round, v344Next } from './rounds';

const { now } = clock;
const at = (time: string): number => Date.parse(`2026-03-10T${time}:00+03:00`);

afterEach(() => {
  clock.now = now;
});

test.each([
  ['08:00', 'Today’s 9 am round', '09:00', '2026-03-10T09:30'],
  ['12:00', 'Today’s 1 pm round', '13:00', '2026-03-10T13:30'],
  ['12:01', 'Today’s 5:30 pm round', '17:30', '2026-03-10T18:00'],
  ['16:31', 'Tomorrow’s 9 am round', 'tomorrow 09:00', '2026-03-11T09:30'],
])(
  'at %s in town every screen names the same next round, and the checkout proposes it',
  (time, named, within, there) => {
    clock.now = () => at(time);
    V344.rounds = { rounds: ['17:30', '09:00', '13:00'], cutoff_min: 0 };
    expect([v344Next(), k22Round()]).toEqual([named, within]);
    expect(v337Drop()).toMatchObject({ when: there });
  },
);

test.each([
  ['06:00', '2026-03-10T08:00'],
  ['07:20', '2026-03-10T08:15'],
  ['10:52', '2026-03-10T11:45'],
  ['18:00', '2026-03-10T18:45'],
  ['21:00', ''],
])('at %s a runner can collect something at %s', (time, first) => {
  expect(firstPickup(at(time))).toBe(first);
});
