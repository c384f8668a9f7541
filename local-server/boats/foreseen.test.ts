/*
 * Books boat trips by five roads and one walk for the same day while the weather is fine, then
 * lets a front come and checks who reads of it. The guest has to see the forecast on the heritage
 * trip, the timeline and the order, the captain on the day sheet and the list of orders. At the
 * end the guest moves the order to an offered date, and the forecast has to be gone from it.
 */
import { expect, test } from 'vitest';
import type { DaySheet } from '../../src/business/owner/types';
import type { BusinessOrder } from '../../src/business/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import type { Timeline } from '../../src/me/trips/types';
import type { OwnDayTrip } from '../../src/places/heritage/types';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';

const phone = '0712345678';
const day = townDay(5);

test('days ahead whoever has booked a boat reads that the forecast keeps it in, and so does who sails', async () => {
  const { ask, signIn } = freshTown();
  // No front yet: with one on that day the dhow sail could not be booked at all.
  await ask('POST test/town', { fronts: [], playing: { mode: 'mock', captains: 'accept', host: 'accepts' } });
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const read = async <T>(road: string, who = guest) => (await ask<T>(`GET api/${road}`, undefined, who)).body;
  const order = async (title: string) => {
    const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const wish = { item_id, qty: 1, date_for: day, time: '09:00', pay_now: true, phone };
    return (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order.code;
  };
  // Only the code of the dhow sail is kept, since that order is followed to the end; the camp just
  // has to appear in the timeline.
  const [code] = [await order('Sunset dhow sail from Shela'), await order('Kiwayu Ridge Camp')];
  // The counterexample: it needs no boat, so its title must be missing from the list of warned
  // events below.
  await order('Old town alley walk');
  const kiwayu = { direction: 'arrive', to: 'kiwayu', at: `${day} 09:00`, class: 'speed', kind: 'private' };
  await ask('POST api/airport', { ...kiwayu, people: 2, bags: 0, pay: 'cash' }, guest);
  const sail = { kind: 'sunset', day, at: '16:30', jetty: 'Shela jetty', mode: 'shared', my_seats: 1 };
  const { token } = (await ask<{ token: string }>('POST api/sails', sail, guest)).body;
  await ask('POST api/sails/pay', { phone, lines: [{ token, seats: 1, care: 0 }] }, guest);
  const ruins = { sites: ['siyu-fort'], boat: 'speed', date: day, people: 2, kind: 'private', note: '' };
  await ask('POST api/heritage-trip', ruins, guest);
  await ask('POST test/wait', { ms: 60_000 });
  // A function, because the trip is read twice: for its id now, and for its forecast once the
  // front is there.
  const heritage = async () => (await read<{ days: OwnDayTrip[] }>('me/heritage-days')).days[0]!;
  await ask(`POST api/me/heritage-days/${(await heritage()).id}`, { yes: true }, guest);

  await ask('POST test/town', { fronts: [day] });
  expect(await heritage()).toMatchObject({ forecast: { day } });
  const { events = [] } = await read<Timeline>('me/timeline');
  // Keeps the titles of events whose forecast is for this very day, sorted so that the order of
  // the timeline does not matter.
  expect(events.flatMap(({ title, forecast }) => (forecast?.day === day ? title : [])).sort()).toEqual([
    'Kiwayu Ridge Camp',
    'Manda airport jetty → Kiwayu',
    'Sunset dhow sail from Shela',
    'Sunset sail',
  ]);
  const told = { forecast: { day, why: expect.stringContaining('no dhow sails') } };
  const booked = await read<Order>(`orders/${code}`);
  expect(booked).toMatchObject(told);
  const { list } = await read<DaySheet>(`provider/today?date=${day}`, captain);
  const orders = await read<BusinessOrder[]>('provider/orders', captain);
  // The captain's two lists come from different roads, and both must carry the same day and reason
  // as the guest's order.
  for (const all of [list, orders]) expect(all.find(one => one.code === code)).toMatchObject(told);

  // Nobody has to wait until it is sure.
  const [date] = booked.moves_to!;
  // Takes the first date the order itself offers, so the test also shows that such a date is
  // accepted.
  await ask(`POST api/orders/${code}/weather`, { action: 'move', date }, guest);
  expect(await read(`orders/${code}`)).toMatchObject({ date_for: date });
  expect(await read(`orders/${code}`)).not.toHaveProperty('forecast');
});
