/*
 * Checks how events are matched to a day and to words, how long a stated interest lasts, and how
 * the Today sheet swaps its dial for the answer. Storage, the event list and the clock are shared
 * by the tests, so they are put back around each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { EVENTS } from '../../places/events';
import type { EventRecord } from '../../server/types';
import { clock } from '../../shell/clock';
import { loadWhole } from '../../shell/hooks';
import { addOperations, call, operations, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installExplore } from '../install';
import { k24Events } from './interests';
import { interest, setInterest } from './state';

openWith(installExplore, () =>
  addOperations({
    today: operations(() => loadWhole(() => import('../../conditions/today/today')), ['v349Today']),
  }),
);

const { now } = clock;
beforeEach(() => {
  localStorage.clear();
  EVENTS.all = [];
});
afterEach(() => {
  clock.now = now;
});

const event = (title: string, starts: string, ends = ''): EventRecord => ({
  id: 1,
  title,
  kind: 'culture',
  starts,
  ends,
  price: 0,
});

test('an event lasts until its last day, and fits by its words', () => {
  const all = [event('Dhow race', '2027-01-03', '2027-01-05'), event('Dhow regatta', '2027-01-03')];
  // On the 4th the race (3rd to 5th) still runs; the regatta has no last day, so its first counts
  // as its last, and the 3rd is over.
  expect(k24Events(all, '2027-01-04', /race|regatta/i)).toEqual([all[0]]);
  expect(k24Events(all, '2027-01-03', /food/i)).toEqual([]);
});

test('what somebody feels like holds for the day', () => {
  clock.now = () => Date.parse('2026-12-24T20:00:00+03:00');
  setInterest('boats');
  expect(interest()).toBe('boats');
  // Half past midnight at +03:00 is still 21:30 of the 24th in UTC, so this holds only if the day
  // turns by the town's time.
  clock.now = () => Date.parse('2026-12-25T00:30:00+03:00');
  expect(interest()).toBe('');
});

test('a choice takes the place of the dial; the same again brings it back', async () => {
  await run(call('v349Today', 'today'));
  const sheet = (): string => $('sheetInner')!.innerHTML;
  expect(sheet()).toContain('class="dial"');
  await press('Events');
  await vi.waitFor(() => expect(sheet()).toContain('No events today.'));
  expect(sheet()).not.toContain('class="dial"');
  await press('Events');
  await vi.waitFor(() => expect(sheet()).toContain('class="dial"'));
});
