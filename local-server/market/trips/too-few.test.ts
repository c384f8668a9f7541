/*
 * Checks what becomes of a shared trip that needs four people when fewer have booked or when some
 * leave. The first test books for a far day and then moves the orders close to now, so that the
 * hour of settling is past or still to come. The second keeps the trip nine days off and lets
 * guests cancel one after the other. Both look at the notes as well as the orders.
 */
import { expect, test } from 'vitest';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const SAIL = 'Sunset dhow sail from Shela';

// Two people book first, so one more makes three of four and two more make four. At 2 hours
// before, the trip is settled; at 4 it is still open. At 30 hours past, its day is neither today
// nor tomorrow, so `companyTimes` leaves it alone and it stays paid.
test.each([
  ['too few, and it is settled', 1, 2, 'cancelled'],
  ['too few, and others may still join', 1, 4, 'paid'],
  ['enough', 2, 2, 'paid'],
  ['too few, and nothing was settled until the day after', 1, -30, 'paid'],
])('a shared trip with %s: two and %i people, %i hours before', async (_, others, hours, status) => {
  const { ask, signIn } = freshTown('too-few');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const [guest, other] = [await signIn('guest@zandrel.example'), await signIn('field@zandrel.example')];
  const captain = await signIn('captain@zandrel.example');
  // Day and hour are taken from the same moment, so a trip two hours ahead may rightly fall on
  // tomorrow.
  const [day, time] = townTime(Date.now() + hours * HOUR).split(' ');
  const more = { shared_from: 4, times: [time] };
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, more })).body;
  const book = (qty: number, date_for: string, who: typeof guest) =>
    ask('POST api/orders', { item_id, qty, date_for, pay_now: true, phone: '0712 345 678' }, who);
  await book(2, townDay(9), guest);
  await book(others, townDay(9), other);
  // Their day has come.
  const { orders } = (await ask<{ orders: Order[] }>('GET test/town?orders')).body;
  // Nothing else has the boat at that hour.
  const own = orders.filter(({ item, date_for }) => item.id === item_id && date_for === townDay(9));
  // Only the date changes. The listing already has the matching hour in `times`, so the departure
  // lands exactly `hours` from now.
  await ask('POST test/town', { orders: own.map(one => ({ ...one, date_for: day })), sails: [] });
  // A wait of zero keeps the distance to the departure as the table gives it.
  await ask('POST test/wait', { ms: 0 });
  for (const who of [guest, other])
    expect((await ask<Order[]>('GET api/orders', undefined, who)).body[0]).toMatchObject({ status });
  const told = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.some(
      ({ title, body }) => `${title} ${body}`.includes('Too few people have booked'),
    );
  // Guest and captain get differently worded notes that share these words. Both hear of it exactly
  // when the trip is cancelled.
  expect([await told(guest), await told(captain)]).toEqual(Array(2).fill(status === 'cancelled'));
  // Who comes later alone is not let pay for what does not go.
  const late = await signIn('host@zandrel.example');
  // The late guest is refused where the trip was cancelled or its day is past, and let in for the
  // other two rows.
  expect((await book(1, day!, late)).status).toBe(status === 'cancelled' || hours < 0 ? 409 : 200);
});

test('whoever still comes hears that a guest has left a shared trip which then lacks people', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { fronts: [], playing: { mode: 'mock', host: 'silent' } });
  const more = { shared_from: 4, times: ['16:30'] };
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, more })).body;
  const [stays, ...others] = [
    await signIn('guest@zandrel.example'),
    await signIn('field@zandrel.example'),
    await signIn('host@zandrel.example'),
  ];
  const book = async (qty: number, who: typeof stays) => {
    const wish = { item_id, qty, date_for: townDay(9), pay_now: true, phone: '0712 345 678' };
    return (await ask<OrderAnswer>('POST api/orders', wish, who)).body.order.code;
  };
  // With the two bookings below, five people come to a trip that needs four.
  await book(2, stays!);
  const codes = [await book(2, others[0]!), await book(1, others[1]!)];
  const told = async () => {
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, stays)).body;
    return notes.filter(({ title }) => title.startsWith('Somebody has left your trip')).length;
  };
  // `codes` and `others` stand in the same order, so one index gives both the booking and its
  // guest.
  const leaves = (at: number) =>
    ask(`POST api/orders/${codes[at]}/status`, { status: 'cancelled' }, others[at]);
  // Four are still enough.
  await leaves(1);
  expect(await told()).toBe(0);
  // Now four become two. `fewerCome` writes only when there were enough before and too few after,
  // so this is the first note.
  await leaves(0);
  expect(await told()).toBe(1);
});
