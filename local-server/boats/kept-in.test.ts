import { expect, test } from 'vitest';
import type { Sail } from '../../src/boats/sails/types';
import type { ServerItem } from '../../src/places/types';
import { nice, townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';

const [calm, windy, next] = [1, 2, 3].map(day => townDay(day)) as [string, string, string];
const phone = '0700000001';

async function windyTown() {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { fronts: [windy], playing: { mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  return <T>(road: string, body?: object) => ask<T>(road, body, guest);
}

test('in strong wind no boat trip and no boat for the open sea can be booked, and it is said when one can', async () => {
  const ask = await windyTown();
  const { body: items } = await ask<ServerItem[]>('GET api/items?limit=500');
  const cases: [title: string, says?: RegExp][] = [
    ['Sunset dhow sail from Shela', /no dhow sails/],
    ['Overnight sail to Kiwayu', /no boat crosses the open sea/],
    ['Private speedboat to Kiwayu', /no boat crosses the open sea/],
    ['Kayaks in the mangroves', /no boat trip goes out/],
    ['Airport boat to Shela'],
    ['Old town alley walk'],
  ];
  for (const [title, says] of cases) {
    const { id: item_id } = items.find(item => item.title === title)!;
    const book = async (date_for: string) =>
      (await ask('POST api/orders', { item_id, qty: 1, date_for, phone })).body.error ?? '';
    const why = await book(windy);
    if (says) expect([why, why.includes(nice(next))], title).toEqual([expect.stringMatching(says), true]);
    else expect(why, title).toBe('');
    expect(await book(calm), title).toBe('');
  }
});

test('seats on sails are neither sold, held nor offered for a day on which no dhow sails', async () => {
  const ask = await windyTown();
  const says = expect.stringContaining('no dhow sails');
  const sailsOn = async (day: string) =>
    (await ask<{ sails: Sail[] }>(`GET api/sails?day=${day}`)).body.sails;
  const wish = { kind: 'sunset', at: '16:30', jetty: 'Shela jetty' };
  const start = (mode: string, day: string) =>
    ask<Sail>('POST api/sails', { ...wish, mode, day, my_seats: 1 });
  expect((await start('shared', windy)).body.error).toEqual(says);
  const [shared, own] = [(await start('shared', calm)).body, (await start('private', calm)).body];
  expect((await sailsOn(calm)).find(({ token }) => token === shared.token)).toMatchObject({ left: 8 });
  // The forecast has changed since.
  await ask('POST test/town', { fronts: [calm] });
  expect((await sailsOn(calm)).find(({ token }) => token === shared.token)).toMatchObject({
    left: 0,
    stays_in: says,
  });
  const line = { token: shared.token, seats: 1, care: 0 };
  expect((await ask('POST api/sails/pay', { phone, lines: [line] })).body.error).toEqual(says);
  expect((await ask(`POST api/sails/${own.token}/join`, { seats: 2 })).body.error).toEqual(says);
});

test('a package on the water is asked for only on a day on which its boat goes', async () => {
  const ask = await windyTown();
  const wish = { time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: '', extras: [] };
  const request = async (day: string) =>
    (await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, day })).body.error;
  expect(await request(windy)).toContain('no dhow sails');
  expect(await request(calm)).toBeUndefined();
});
