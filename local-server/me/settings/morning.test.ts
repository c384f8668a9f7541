/*
 * Each test starts a fresh town, moves its bookings to a chosen day through the test routes, sets
 * one switch as the signed-in person and counts the notes under one exact title. The switches are
 * the morning summary of a business and the word a year after a trip.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../../src/me/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import type { KeptOrder } from '../../market/orders/kept-order';
import { freshTown } from '../../testing/fresh-town';

const DAY = 24 * 3_600_000;

async function stay() {
  const { ask, signIn } = freshTown('stay');
  const titles = async (who: Record<string, string>) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.map(
      ({ title }) => title,
    );
  // Reads the orders out and posts them all back, so every booking of the town falls on that one
  // day, whoever made it.
  const move = async (day: string) => {
    const { orders } = (await ask<{ orders: KeptOrder[] }>('GET test/town?orders')).body;
    await ask('POST test/town', { orders: orders.map(order => ({ ...order, cat: 'food', date_for: day })) });
  };
  return { ask, signIn, titles, move };
}

test.each([
  ['a day with bookings', 'captain', 1],
  ['a day without', 'kitchen', 0],
])('the summary comes in the morning of %s', async (_, who, count) => {
  const { ask, signIn, titles, move } = await stay();
  const owner = await signIn(`${who}@zandrel.example`);
  await move(townDay(1));
  await ask('PATCH api/provider/morning', { on: true }, owner);
  // The next six o'clock is at most 24 hours away, so the summary falls due whatever hour the test
  // starts at.
  await ask('POST test/wait', { ms: DAY });
  expect((await titles(owner)).filter(title => title === `Your day · ${nice(townDay(1))}`)).toHaveLength(
    count,
  );
});

test.each([
  [false, 1],
  [true, 0],
])('a year after a trip comes one word, or none: %s', async (off, count) => {
  const { ask, signIn, titles, move } = await stay();
  const guest = await signIn('guest@zandrel.example');
  await ask('PATCH api/me/memory', { off }, guest);
  await move(townDay(-365));
  await ask('GET api/items');
  expect((await titles(guest)).filter(title => title === 'Zandrel misses you')).toHaveLength(count);
});
