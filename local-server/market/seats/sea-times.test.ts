/*
 * Tries seats, tides, least prices and package requests by sending requests to a fresh town, not
 * by calling the functions behind them. Each case calls sea() for itself, which signs in two
 * people and hands back helpers. A test first shapes a listing through id(), then orders from it
 * and reads the answer, the seat map or the notes.
 */
import { expect, test } from 'vitest';
import type { Extras } from '../../../src/market/extras/types';
import type { SeatMap, TideTimes } from '../../../src/market/seats/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';
import { seaLevel } from '../../town/conditions/tides';

const SOON = townDay(9);
const HOPPING = 'Island hopping to Kiwayu bay';

async function sea(playing: object = {}) {
  const { ask, signIn } = freshTown('sea');
  await ask('POST test/town', { playing });
  const [guest, other] = [await signIn('guest@zandrel.example'), await signIn('field@zandrel.example')];
  // order() calls this again with the title alone, so what a test has put into `more` must outlast
  // that second call.
  const id = async (title: string, change: object = {}): Promise<number> =>
    (await ask<{ id: number }>('POST test/item', { title, ...change })).body.id;
  const order = async (title: string, wish: object, who = guest) => {
    const { body } = await ask<OrderAnswer & { error?: string }>(
      'POST api/orders',
      { item_id: await id(title), qty: 1, date_for: SOON, ...wish },
      who,
    );
    // A refusal comes back as its text and an accepted order as its amount, so one expect can
    // check either.
    return body.error ?? body.order.amount;
  };
  return { ask, guest, other, id, order };
}

test('a seat is sold once on a departure, and no boat leaves against the tide', async () => {
  const { ask, other, id, order } = await sea();
  const times = ['08:00', '13:00'];
  // Between the two heights of the sea: one of the times is possible.
  const tide_from = times.reduce((sum, time) => sum + seaLevel(momentOf(`${SOON} ${time}`)) / 2, 0);
  const seats = { rows: 7, cols: 2, gap: [] };
  const trip = `GET api/items/${await id(HOPPING, { more: { times, tide_from, seats } })}`;
  const limits = (await ask<TideTimes>(`${trip}/times?date=${SOON}`)).body.times;
  // Which of the two hours has enough water changes with the day, so both are read from the answer
  // instead of being written down.
  const [leaves, stays] = [limits.find(({ ok }) => ok)!.time, limits.find(({ ok }) => !ok)!.time];
  expect(await order(HOPPING, { note: `Time ${leaves} · Seats 1A, 1B`, qty: 2 })).toBe(17_000);
  const sold = await ask<SeatMap>(`${trip}/seats?date=${SOON}&time=${leaves}`);
  expect(sold.body.taken).toEqual(['1A', '1B']);
  const two = { note: `Time ${leaves} · Seats 1B, 2B` };
  // The quantity is 1 unless a wish says otherwise, so two seats are one too many. With a quantity
  // of 2 the count fits, and it is the sold seat 1B that stops the order.
  expect(await order(HOPPING, two, other)).toContain('more seats than people come');
  expect(await order(HOPPING, { ...two, qty: 2 }, other)).toContain('Seat 1B is taken');
  // Seat 2B is still free, because neither refused order kept it. One person pays 8500, half of
  // the 17,000 for two.
  expect(await order(HOPPING, { note: `Time ${leaves} · Seats 2B` }, other)).toBe(8500);
  expect(await order(HOPPING, { note: `Time ${stays}` }, other)).toContain('The tide does not allow');
});

test('a departure that is full has no free seat, though nobody has picked one', async () => {
  const { ask, other, id, order } = await sea();
  const seats = { rows: 2, cols: 2, gap: [] };
  // Three people a day fit on a plan of four seats, so 2 + 1 people fill the trip while one seat
  // stays empty.
  const trip = await id(HOPPING, { more: { times: ['08:00'], seats, per_day: 3 } });
  const taken = async () =>
    (await ask<SeatMap>(`GET api/items/${trip}/seats?date=${SOON}&time=08:00`)).body.taken;
  await order(HOPPING, { note: 'Time 08:00', qty: 2 });
  expect(await taken()).toEqual([]);
  await order(HOPPING, { note: 'Time 08:00' }, other);
  expect(await taken()).toEqual(['1A', '1B', '2A', '2B']);
});

test.each([
  [1, 11_200],
  [4, 11_200],
  [5, 14_000],
])('%i people pay %i where a trip has a least price', async (qty, amount) => {
  // At 2800 a head, 5 people pay 14,000 and 4 pay 11,200; one person alone pays the same 11,200,
  // which is the least price.
  const { order } = await sea();
  expect(await order('Night fishing with lamps', { qty })).toBe(amount);
});

test.each([
  ['accepts', 'Your package price is here'],
  ['declines', 'No package price this time'],
])('a business that %s tells who asked for a package price', async (host, title) => {
  const { ask, guest, id } = await sea({ host });
  const item_id = await id('Fort Lane House');
  const { body } = await ask<Extras>(`GET api/items/${item_id}/extras`);
  const extras = body.extras.map(({ key }) => key).slice(0, 2);
  const wish = { item_id, nights: 3, extras, note: '' };
  expect((await ask('POST api/package-requests', wish)).status).toBe(401);
  expect((await ask('POST api/package-requests', wish, guest)).status).toBe(200);
  // The business answers some time after the request, so 8000 ms have to pass before the guest's
  // notes are read.
  await ask('POST test/wait', { ms: 8000 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  expect(notes[0]!.title).toBe(title);
});
