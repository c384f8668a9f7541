import { expect, test } from 'vitest';
import type { ServerNote } from '../../src/me/types';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';

const [day, later] = [townDay(1), townDay(2)];
const phone = '0712345678';

test('when the wind comes after the booking, nobody is sent to a boat that stays in', async () => {
  const { ask, signIn } = freshTown('storm');
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'accept', host: 'accepts' } });
  const guest = await signIn('guest@zandrel.example');
  const order = async (title: string) => {
    const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const wish = { item_id, qty: 1, date_for: day, time: '09:00', pay_now: true, phone };
    return (await ask('POST api/orders', wish, guest)).status;
  };
  const kiwayu = { direction: 'arrive', to: 'kiwayu', at: `${day} 09:00`, class: 'speed', kind: 'private' };
  const sail = { kind: 'sunset', day, at: '09:30', jetty: 'Shela jetty', mode: 'private', my_seats: 2 };
  const booked = [
    await order('Ferry to Pate and Faza'),
    await order('Old town alley walk'),
    (await ask('POST api/airport', { ...kiwayu, people: 2, bags: 0, pay: 'cash' }, guest)).status,
    (await ask('POST api/sails', sail, guest)).status,
  ];
  expect(booked).toEqual([200, 200, 200, 200]);
  const told = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body.notes
      .filter(({ body }) => body.includes('Wind up to'))
      .map(({ title }) => title)
      .sort();
  await ask('POST test/wait', { ms: 60_000 });
  expect(await told()).toEqual([]);
  await ask('POST test/town', { fronts: [day, later] });
  // Each hears of it once.
  await ask('POST test/wait', { ms: 60_000 });
  await ask('POST test/wait', { ms: 60_000 });
  expect(await told()).toEqual([
    'Too windy for your trip',
    'Your boat does not sail',
    'Your sail is cancelled',
  ]);
});
