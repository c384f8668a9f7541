/*
 * Plays through choosing trip days in the calendar as a visitor would, by pressing buttons in the
 * drawn page, then checks two helpers with plain values. The clock stands at 24 December 2026 in
 * every test, so past days and the first month shown do not depend on the real date. `beforeEach`
 * also fills December in `V30.cal`, and `v30CalDraw` therefore asks the server for nothing.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EVENTS } from '../../places/events';
import { V30 } from '../../places/state';
import { clock } from '../../shell/clock';
import { addOperations, listen } from '../../shell/operations-table';
import * as operations from '../operations';
import { thePlan, v30PlanNew } from '../trip-plan/plan';
import { v30CalOpen } from './calendar';
import { knownMonth } from './months';
import { V30_SEASON, V30_WX, v30Moon } from './sky';
import type { CalendarEvent } from './types';

const festival: CalendarEvent = {
  id: 1,
  title: 'Boat days',
  starts: '2026-12-28',
  ends: '2026-12-30',
  kind: 'race',
  src: 'cal',
};

// For 25 December the wind of 26 in the morning is enough for the wind sign, next to the signs of
// the two halves.
beforeEach(() => {
  localStorage.clear();
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse('2026-12-24T12:00:00+03:00'));
  V30.cal = {
    '2026-12': { events: [festival], weather: { '2026-12-25': { am: [0, 26], pm: [80, 25] } } },
  };
});
afterEach(() => vi.restoreAllMocks());

/**
 * Looks only in layers that are shown (`on`), because a hidden layer stays in the document with
 * its old buttons.
 */
const button = (name: string): HTMLButtonElement =>
  [...document.querySelectorAll<HTMLButtonElement>('.cl-l.on button')].find(
    one => one.ariaLabel?.startsWith(name) || one.textContent?.includes(name),
  )!;
const press = async (name: string): Promise<void> => {
  await vi.waitFor(() => expect(button(name)).toBeTruthy());
  button(name).click();
};
const says = (text: string): Promise<void> =>
  vi.waitFor(() => expect(document.querySelector('.cl-c')?.textContent).toBe(text));

test('two taps choose the days of a trip, and a festival makes it longer', async () => {
  addOperations(operations);
  listen(document, () => {});
  v30PlanNew();
  v30CalOpen({ pick: 1 });
  expect(button('Wed 23 Dec').disabled).toBe(true);
  expect(button('Done').disabled).toBe(true);
  expect(button('Fri 25 Dec').textContent).toContain('☀️🌦💨');

  await press('Sat 26 Dec');
  await says('26 Dec — now tap your last day (or Done for one day)');
  await press('Tue 29 Dec');
  await says('26 Dec → 29 Dec · 3 nights');
  // The festival runs from 28 to 30 December: the first day stays the 26th, as it is earlier, and
  // only the last moves from 29 to 30.
  await press('Boat days');
  await press('Plan around it');
  await says('26 Dec → 30 Dec · 4 nights');
  expect(thePlan()).toMatchObject({ from: '2026-12-26', to: '2026-12-30', events: ['Boat days'] });
  // A range of several days is complete, so the next tap starts a new one.
  await press('Fri 25 Dec');
  await says('25 Dec — now tap your last day (or Done for one day)');
  await press('Done');
  await vi.waitFor(() => expect(document.querySelector('.cl-l.on')).toBeNull());
});

test('until a month has been read, it holds the events that the phone knows', () => {
  V30.cal = {};
  EVENTS.all = [
    { id: 3, title: 'Boat race', kind: 'race', starts: '2026-12-31', ends: '2027-01-02', price: 0 },
  ];
  // The race lasts from 31 December to 2 January and so counts in both months.
  expect(['2026-11', '2026-12', '2027-01'].map(month => knownMonth(month)?.events.length)).toEqual([
    undefined,
    1,
    1,
  ]);
});

test('the sky of a day', () => {
  expect([undefined, 1, 2, 45, 61, 80, 95].map(V30_WX).join(' ')).toBe(' ☀️ ⛅ 🌫 🌧 🌦 ⛈');
  expect(['2027-05', '2027-12'].map(month => V30_SEASON(month).sign).join('')).toBe('🌧☀️');
  expect(['2027-01-08', '2027-01-15', '2027-01-22'].map(v30Moon)).toEqual(['🌑', '', '🌕']);
});
