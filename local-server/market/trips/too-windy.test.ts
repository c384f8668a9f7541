/*
 * Tries out what happens when a captain calls a day too windy and later, perhaps, sails after all.
 * Most of the tests share `owner`, which sets up a town without orders and hands out small helpers
 * that act as the guest or as the captain. The last one builds its own town, since it needs a
 * shared trip. All bookings are for the same day, two days ahead, so that trips can get in each
 * other's way.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder } from '../../../src/business/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const SAIL = 'Sunset dhow sail from Shela';
const DAY = townDay(2);

/** An owner who sails the boat himself, and a guest with a day on which they can book two of his trips. */
async function owner() {
  const { ask, signIn } = freshTown('too windy');
  await ask('POST test/town', { orders: [], playing: { mode: 'mock', host: 'silent' } });
  const [guest, captain, other] = await Promise.all([
    signIn('guest@zandrel.example'),
    signIn('captain@zandrel.example'),
    signIn('field@zandrel.example'),
  ]);
  // The hour, where it matters, travels in the note, as in "Time 10:00". A refused booking has no
  // order in its answer, so reading the code makes `book` reject, which the tests below count on.
  const book = async (title: string, who = guest, note?: string) => {
    const item_id = (await ask<{ id: number }>('POST test/item', { title })).body.id;
    const wish = { item_id, qty: 1, date_for: DAY, pay_now: true, phone: '0712345678', note };
    return (await ask<OrderAnswer>('POST api/orders', wish, who)).body.order.code;
  };
  const sets = async (code: string, status: string) =>
    (await ask(`POST api/orders/${code}/status`, { status }, captain)).status;
  // Without `off` the captain stays in; with it he sails after all.
  const windy = (code: string, off = false) => ask(`POST api/orders/${code}/windy`, { off }, captain);
  const refund = (code: string) => ask(`POST api/orders/${code}/weather`, { action: 'refund' }, guest);
  const bookings = async () =>
    (await ask<BusinessOrder[]>('GET api/provider/orders', undefined, captain)).body.map(({ code }) => code);
  // Gives the titles of the notes that the captain got while `happens` ran, so notes from the
  // bookings before do not count.
  const hears = async (happens: () => Promise<unknown>) => {
    const read = async () =>
      (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, captain)).body.notes;
    const before = (await read()).length;
    await happens();
    // New notes stand in front, so the old ones are cut from the end: with 3 before and 5 now, the
    // first 2 remain. With none before, -0 would cut everything away, so `undefined` takes its
    // place and keeps the whole list.
    return (await read()).slice(0, -before || undefined).map(({ title }) => title);
  };
  return { ask, signIn, other, book, sets, windy, refund, bookings, hears };
}

test('nobody confirms a trip whose guest chooses another day, and it stands behind what has to be answered', async () => {
  const { book, sets, windy, bookings } = await owner();
  const [first, second] = [await book(SAIL), await book('Snorkel the coral garden')];
  await windy(first);
  // A trip called off for wind cannot be confirmed while its guest has still to choose.
  expect(await sets(first, 'confirmed')).toBe(409);
  expect(await bookings()).toEqual([second, first]);
});

test('nobody else books the day while its captain stays in, and others do once it sails after all', async () => {
  const { book, windy, other } = await owner();
  const first = await book(SAIL);
  await windy(first);
  await expect(book(SAIL, other)).rejects.toThrow();
  await windy(first, true);
  // Getting another code back shows that a new booking went through.
  expect(await book(SAIL, other)).not.toBe(first);
});

test('a sail that goes after all opens its day to nobody while it is too windy at another hour', async () => {
  const { ask, signIn, book, windy, other } = await owner();
  const third = await signIn('agent@zandrel.example');
  // With 8 places a day, a refusal below comes from the wind and not from a full trip.
  await ask('POST test/item', { title: SAIL, more: { per_day: 8, times: ['10:00', '16:00'] } });
  const [early, late] = [await book(SAIL, undefined, 'Time 10:00'), await book(SAIL, other, 'Time 16:00')];
  for (const code of [early, late]) await windy(code);
  // Only the sail at 10:00 is taken back. The one at 16:00 is still too windy, so a third guest
  // must not get in there yet.
  await windy(early, true);
  await expect(book(SAIL, third, 'Time 16:00')).rejects.toThrow();
  await windy(late, true);
  expect(await book(SAIL, third, 'Time 16:00')).not.toBe(late);
});

test('an owner who sails himself hears once that a guest has cancelled, and nothing of what he has done himself', async () => {
  const { book, sets, windy, refund, hears } = await owner();
  const [first, second] = [await book(SAIL), await book('Manda sandbank sail')];
  expect(await hears(() => windy(first))).toEqual([]);
  // The captain is both owner and sailor here, so the exact list also shows that he is not told
  // twice.
  expect(await hears(() => refund(first))).toEqual(['The guest has cancelled']);
  expect(await hears(() => sets(second, 'cancelled'))).toEqual([]);
});

test('a shared trip that sails after all goes with those who have paid, when it is too late for others to join', async () => {
  const { ask, signIn } = freshTown('sails after all');
  await ask('POST test/town', { orders: [], fronts: [], playing: { mode: 'mock', host: 'silent' } });
  const [guest, captain] = await Promise.all(
    ['guest', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // One guest books a trip that needs four, so it would end for lack of people if nobody said that
  // it goes.
  const more = { shared_from: 4, times: ['16:30'] };
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, more })).body;
  const wish = { item_id, qty: 1, date_for: DAY, pay_now: true, phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  await ask(`POST api/orders/${code}/windy`, {}, captain);
  // This is 15:30, an hour before the sail. `companyTimes` skips orders that are blown off, so the
  // shortage does not end the booking during this wait.
  await ask('POST test/wait', { ms: momentOf(`${DAY} 15:30`) - Date.now() });
  expect((await ask(`POST api/orders/${code}/windy`, { off: true }, captain)).status).toBe(200);
  // The extra minute gives the settling a chance to run. An order whose `goes` equals its
  // departure is left out of it, and so it stays paid with one person.
  await ask('POST test/wait', { ms: 60_000 });
  const { body } = await ask<OrderAnswer['order']>(`GET api/orders/${code}`, undefined, guest);
  expect(body.status).toBe('paid');
});
