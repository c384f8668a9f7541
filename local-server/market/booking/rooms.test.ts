import { expect, test } from 'vitest';
import { add, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const DAY = townDay(9);
const HOUSE = 1;
const ROOM = 2;

const stay = (id: number, more: object) => ({
  id,
  title: `Stay ${id}`,
  cat: 'stay',
  price: 9000,
  unit: 'night',
  business: 1,
  status: 'live',
  changed: 0,
  book_type: 'instant',
  ...more,
});

test('children sit on a boat like everybody, and the next family reads how many have a life-jacket', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const trip = stay(1, { cat: 'experience', unit: 'person', boat_id: 13, more: { per_day: 10 } });
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [trip] });
  const guest = await signIn('guest@zandrel.example');
  const book = (kids: number) => {
    const note = `2 people · ${kids} children under 12`;
    const wish = { item_id: 1, qty: 2, date_for: DAY, note, pay_now: true, phone: '0700000001' };
    return ask('POST api/orders', wish, guest);
  };
  expect((await book(6)).status).toBe(200);
  expect((await ask(`GET api/items/1/shared?date=${DAY}`)).body).toMatchObject({ taken: 8, kids: { '': 6 } });
  expect((await book(3)).body.error).toContain('Only 2 left');
});

test.each([
  ['a whole house is not let with its room', 'stay.villa', HOUSE, ROOM, true],
  ['a room is not let with its house', 'stay.villa', ROOM, HOUSE, true],
  ['a hotel lets its rooms one by one', 'stay.hotel', HOUSE, ROOM, false],
])('%s, and the calendar and the order say the same', async (_, kind, first, second, taken) => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const items = [stay(HOUSE, { kind }), stay(ROOM, { kind, parent_id: HOUSE })];
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items });
  const guest = await signIn('guest@zandrel.example');
  const book = async (item_id: number) =>
    (
      await ask(
        'POST api/orders',
        { item_id, qty: 2, date_for: DAY, pay_now: true, phone: '0700000001' },
        guest,
      )
    ).status;
  expect(await book(first)).toBeLessThan(300);
  await ask('POST test/wait', { ms: 60_000 });
  const { body } = await ask<{ days: Record<string, string> }>(`GET api/items/${second}/availability`);
  expect([DAY, add(DAY, 1), add(DAY, 2)].map(day => body.days[day])).toEqual(
    taken ? ['full', 'full', undefined] : [undefined, undefined, undefined],
  );
  expect(await book(second)).toBe(taken ? 409 : 200);
});
