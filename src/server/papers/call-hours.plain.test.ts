/*
 * Runs `nextCall` at a set time and puts its result through `takesCalls`.
 */
import { expect, test, vi } from 'vitest';
import { townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { nextCall, takesCalls } from './call-hours';

// The second day is a Saturday: Sunday the 3rd is passed over for Monday.
test.each([
  ['2027-01-01', '2027-01-02 10:00'],
  ['2027-01-02', '2027-01-04 10:00'],
])('the call that is proposed on %s is one that the team takes: %s', (today, call) => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(townMoment(today, '09:00'));
  expect([nextCall(), takesCalls(nextCall())]).toEqual([call, true]);
  now.mockRestore();
});
