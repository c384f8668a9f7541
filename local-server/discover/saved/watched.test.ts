/*
 * Plays through saved listings and waiting lists by requests to a fresh town. Changes and bookings
 * are made first, then the clock moves an hour so that the town looks again, and then the notes
 * are read.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../../src/me/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * As long as the pause between two looks in `watchTimes`; a shorter wait could pass without a
 * look.
 */
const HOUR = 3_600_000;

test('people hear when what they saved changes, and the first on the list when a full day is free again', async () => {
  const { ask, signIn } = freshTown('saved');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, other] = await Promise.all(['guest', 'field'].map(name => signIn(`${name}@zandrel.example`)));
  const { items } = (await ask<Town>('GET test/town?items')).body;
  const room = items.find(({ title }) => title === 'Hammock on the roof')!;
  // Each call moves the time on, so it is a step of the test and not just a reading. Notes pile
  // up, with the newest first.
  const heard = async (who = guest) => {
    await ask('POST test/wait', { ms: HOUR });
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body;
    return notes.filter(({ link }) => link === `?item=${room.id}`).map(({ title }) => title);
  };
  // Each change starts from the listings as first read, not from the change before: hiding the
  // room also brings back its full price, and an empty change undoes everything.
  const change = (more: object) =>
    ask('POST test/town', { items: items.map(item => (item.id === room.id ? { ...item, ...more } : item)) });

  // Saving notes the present state, so the first look finds no difference.
  await ask('POST api/me/watch', { item_id: room.id }, guest);
  expect(await heard()).toEqual([]);
  await change({ price: Math.round(room.price / 2) });
  expect(await heard()).toEqual(['Something that you saved is cheaper']);
  await change({ status: 'hidden' });
  expect((await heard())[0]).toBe('Something that you saved is sold out');
  // Coming back is told before any difference in price is looked at.
  await change({});
  expect((await heard())[0]).toBe('Something that you saved is back');

  const wish = { item_id: room.id, qty: 1, date_for: townDay(9), phone: '0700000001', pay_now: true };
  const { order } = (await ask<{ order: { code: string } }>('POST api/orders', wish, guest)).body;
  // The guest's order has filled the day, so the other person hears nothing until it is cancelled.
  await ask(`POST api/items/${room.id}/waitlist`, { date_for: townDay(9) }, other);
  expect(await heard(other)).toEqual([]);
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, guest);
  expect(await heard(other)).toEqual(['A place is free again']);
  // They stay on the list, and hear once of each time that it is free.
  expect(await heard(other)).toEqual(['A place is free again']);
  const again = (await ask<{ order: { code: string } }>('POST api/orders', wish, guest)).body.order;
  // This look has to find the day full, which clears `told`. Without it, the second cancellation
  // would bring no note.
  await heard(other);
  await ask(`POST api/orders/${again.code}/status`, { status: 'cancelled' }, guest);
  expect(await heard(other)).toEqual(Array(2).fill('A place is free again'));
});

test('whoever waits for a house hears of it though it is let for three nights at least, and not while one of two places is free', async () => {
  const { ask, signIn } = freshTown('saved');
  const guest = await signIn('guest@zandrel.example');
  const house = { title: 'Hammock on the roof', more: { attrs: { min_nights: 3 } } };
  const sail = { title: 'Sunset dhow sail from Shela', more: { per_day: 1 } };
  // Nothing is booked in either case. One night is asked of the house, but the wish is raised to
  // its least stay, max(1, 3) = 3. The sail takes 1 a day and 2 are wanted, so that wish stays
  // unmet.
  for (const [item, qty] of [
    [house, 1],
    [sail, 2],
  ] as const) {
    const { id } = (await ask<{ id: number }>('POST test/item', item)).body;
    await ask(`POST api/items/${id}/waitlist`, { date_for: townDay(9), qty }, guest);
  }
  await ask('POST test/wait', { ms: HOUR });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  const free = notes.filter(({ title }) => title === 'A place is free again');
  expect(free.map(({ body }) => body)).toEqual([`Hammock on the roof · ${nice(townDay(9))}`]);
});
