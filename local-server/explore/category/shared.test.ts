/*
 * Plays requests against a fresh town for each test, checking how bookings change a shared
 * departure and which ranges the calendar accepts.
 */
import { expect, test } from 'vitest';
import type { JoinableDeparture } from '../../../src/explore/types';
import type { CalendarMonth } from '../../../src/plan/calendar/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('whoever books brings a departure nearer to its start, until it is full', async () => {
  const { ask, signIn } = freshTown();
  // Asks the open list anew at each call, so every expectation sees the bookings made just before
  // it.
  const sail = async (): Promise<JoinableDeparture | undefined> =>
    (await ask<JoinableDeparture[]>('GET api/shared/open')).body.find(
      ({ title }) => title === 'Manda sandbank sail',
    );
  const guest = await signIn('guest@zandrel.example');
  const book = async (qty: number) =>
    ask('POST api/orders', { item_id: (await sail())!.id, qty, date_for: townDay(2) }, guest);
  // With 4 taken and 2 still needed, this sail goes ahead from 6 people. Three more make 7, where
  // the need stops at 0 and does not become -1.
  expect(await sail()).toMatchObject({ date: townDay(2), taken: 4, seats: 10, need: 2 });
  await book(3);
  expect(await sail()).toMatchObject({ taken: 7, need: 0 });
  // 7 + 3 fills all 10 seats, so the sail leaves the open list.
  await book(3);
  expect(await sail()).toBeUndefined();
});

test('a month of the calendar has what began before it, and refuses days that are none', async () => {
  const { ask } = freshTown();
  const { body } = await ask<CalendarMonth>('GET api/calendar?from=2027-03-01&to=2027-03-31');
  expect(body.events[0]).toMatchObject({ title: 'Ramadan', starts: '2027-02-08', ends: '2027-03-08' });
  // In turn: a day that February does not have, a range without an end, and a span of ten years.
  for (const days of ['from=2027-02-30&to=2027-03-31', 'from=2027-03-01', 'from=2027-01-01&to=2037-01-01'])
    expect((await ask(`GET api/calendar?${days}`)).status).toBe(400);
});
