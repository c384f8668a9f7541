/*
 * Asks a fresh town over its API for more than one person may have open at a time: unpaid stays
 * and seats, boats, callouts and hires. The tests share tooOften, which goes up to a limit and one
 * step beyond, so that the last allowed answer stands next to the first refused one. Limits come
 * from AT_ONCE, but the expected sentences spell out their numbers and must change with them. The
 * last test turns to the hourly count instead.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../src/market/types';
import type { ServerNote } from '../../src/me/types';
import { AN_HOUR, AT_ONCE } from '../../src/places/limits';
import type { ServerItem } from '../../src/places/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { SharedRun } from '../../src/town/boats/boat-runs';
import { freshTown } from '../testing/fresh-town';

type Answer = { status: number; body: { error?: string } };

/** Does it as often as somebody may, and once more. */
async function tooOften(most: number, once: (at: number) => Promise<Answer>): Promise<(number | string)[]> {
  const answers: Answer[] = [];
  for (let at = 0; at <= most; at++) answers.push(await once(at));
  const [last, next] = answers.slice(-2);
  // A limit that is too low shows in the answer before the last, one that is too high in the last.
  // With a most of 3 these are the third and the fourth.
  return [last!.body.error ?? last!.status, next!.status, next!.body.error ?? ''];
}

test('somebody holds a few houses without paying, for a while, and their owners know', async () => {
  const { ask, signIn } = freshTown('reserving');
  const guest = await signIn('guest@zandrel.example');
  const host = await signIn('captain@zandrel.example');
  const items = (await ask<ServerItem[]>('GET api/items?limit=500')).body;
  const stays = items.filter(
    ({ cat, price, book_type }) => cat === 'stay' && price && book_type === 'instant',
  );
  const orders: Order[] = [];
  // Every turn takes another house, so that a refusal comes from what the guest holds and not from
  // a house that is taken.
  const reserve = async (at: number) => {
    const wish = {
      item_id: stays[at]!.id,
      qty: 7,
      date_for: townDay(60),
      reserve: true,
      phone: '0712345678',
    };
    const answer = await ask<{ order: Order }>('POST api/orders', wish, guest);
    if (answer.status === 200) orders.push(answer.body.order);
    return answer;
  };
  expect(await tooOften(AT_ONCE.stays, reserve)).toEqual([
    ...[200, 409, 'You hold 3 stays that are not paid: pay one or let one go'],
  ]);
  expect(orders.map(({ pay_by }) => pay_by)).toEqual(orders.map(() => townDay(14)));
  await ask(`POST api/orders/${orders[0]!.code}/status`, { status: 'cancelled' }, guest);
  // Index 3 is the house that was refused above: cancelling one order has made room for it.
  expect((await reserve(AT_ONCE.stays)).status).toBe(200);
  // Fifteen days go past the 14 within which to pay, so the second order, which the guest left
  // alone, has ended by itself.
  await ask('POST test/wait', { ms: 15 * 86_400_000 });
  expect((await ask<Order>(`GET api/orders/${orders[1]!.code}`, undefined, guest)).body.status).toBe(
    'cancelled',
  );

  const own = items.find(
    ({ provider, price, book_type, cat }) =>
      provider?.slug === 'salim-and-brothers' && price && book_type === 'instant' && cat !== 'food',
  )!;
  const wish = { item_id: own.id, qty: 1, date_for: townDay(40), reserve: true, phone: '0712345678' };
  expect((await ask('POST api/orders', wish, guest)).body.error).toBeUndefined();
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, host)).body;
  expect(notes.map(({ title }) => title)).toContain('Reserved, not paid yet');
});

test('boats, seats and people are called by one person a few at a time', async () => {
  const { ask, signIn } = freshTown('calling');
  await ask('POST test/town', { playing: { beat: 3_600_000 } });
  const guest = await signIn('guest@zandrel.example');
  const way = { from: 'shela', to: 'zandrel-main', class: 'sail', kind: 'private', seats: 1, pay: 'cash' };
  const rides = () => ask('POST api/boats/rides', way, guest);
  expect(await tooOften(AT_ONCE.rides, rides)).toEqual([
    ...[200, 409, 'You have asked for 3 boats: wait for them, or cancel one'],
  ]);

  // Each booking below takes six seats; on a fuller boat the lack of seats could be the reason for
  // a refusal.
  const runs = (await ask<SharedRun[]>(`GET api/boats/runs?date=${townDay(1)}`)).body.filter(
    ({ left }) => left >= 6,
  );
  const seat = (at: number) =>
    ask(`POST api/boats/runs/${runs[at]!.id}/book`, { seats: 6, date: townDay(1), pay: 'cash' }, guest);
  // Twelve seats at six a booking make two bookings. The third would bring the guest to 18, and as
  // each is on another run, the seats count across runs.
  expect(await tooOften(AT_ONCE.seats / 6, seat)).toEqual([
    ...[200, 409, expect.stringContaining('up to 12 seats without paying')],
  ]);

  const call = { role: 'plumber', place: 'The blue door', phone: '0712345678', area: 'Shela' };
  expect(await tooOften(AT_ONCE.calls, () => ask('POST api/callouts', call, guest))).toEqual([
    ...[200, 409, 'You have called 3 people: wait for them, or call one off'],
  ]);

  const family = await signIn('family@zandrel.example');
  const wish = { service: 'babysitter', days: 1, place: 'The blue door', phone: '0712345678' };
  // Each request has a day of its own, from tomorrow on, so that the ninth fails by number and not
  // for a day asked twice.
  const hires = (at: number) => ask('POST api/hire', { ...wish, date_from: townDay(at + 1) }, family);
  expect(await tooOften(AT_ONCE.hires, hires)).toEqual([
    ...[200, 409, 'You have asked 8 people to come: wait for an answer, or take one back'],
  ]);
});

test('whoever calls people and calls them off again has an end, too', async () => {
  const { ask, signIn } = freshTown('calling off');
  const guest = await signIn('guest@zandrel.example');
  const wish = { service: 'babysitter', date_from: townDay(3), days: 1, phone: '0712345678' };
  // Each request is taken back at once, so hardly anything is open and the limit of AT_ONCE cannot
  // be what stops this.
  const again = async () => {
    const answer = await ask<{ code: string }>('POST api/hire', wish, guest);
    await ask(`POST api/hire/${answer.body.code}/no`, {}, guest);
    return answer;
  };
  // 429 and not 409: requests that were called off still count within the hour.
  expect(await tooOften(AN_HOUR.calls.by, again)).toEqual([
    ...[200, 429, expect.stringContaining('often within an hour')],
  ]);
});
