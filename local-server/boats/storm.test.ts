import { expect, test } from 'vitest';
import type { ServerNote } from '../../src/me/types';
import { townDay, weekdayOf } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';

const DAY = 86_400_000;
const phone = '0712345678';
/** So many days ahead: boats with fixed times stay ashore at weekends. */
const MONDAY = 7 - weekdayOf(townDay());
const [day, later] = [townDay(MONDAY), townDay(MONDAY + 1)];

/** Somebody has booked all kinds of boats for a day, and it is the day before. */
async function booked() {
  const { ask, signIn } = freshTown('storm');
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'accept', host: 'accepts' } });
  const [guest, agent] = [await signIn('guest@zandrel.example'), await signIn('agent@zandrel.example')];
  const order = async (title: string) => {
    const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const wish = { item_id, qty: 1, date_for: day, time: '09:00', pay_now: true, phone };
    return (await ask('POST api/orders', wish, guest)).status;
  };
  const kiwayu = { direction: 'arrive', to: 'kiwayu', at: `${day} 09:00`, class: 'speed', kind: 'private' };
  const sail = { kind: 'sunset', day, at: '09:30', jetty: 'Shela jetty', mode: 'private', my_seats: 2 };
  const made = [
    await order('Ferry to Pate and Faza'),
    await order('Airport speedboat'),
    await order('Old town alley walk'),
    await order('Kiwayu Ridge Camp'),
    (await ask('POST api/airport', { ...kiwayu, people: 2, bags: 0, pay: 'cash' }, guest)).status,
    (await ask('POST api/sails', sail, guest)).status,
    (await ask('POST api/boats/runs/2/book', { date: day, seats: 1, pay: 'cash' }, guest)).status,
  ];
  expect(made).toEqual(Array(7).fill(200));
  const ruins = { sites: ['siyu-fort'], boat: 'speed', date: day, people: 2, kind: 'private', note: '' };
  await ask('POST api/heritage-trip', ruins, guest);
  await ask('POST test/wait', { ms: 60_000 });
  const { days } = (await ask<{ days: { id: number }[] }>('GET api/me/heritage-days', undefined, guest)).body;
  expect((await ask(`POST api/me/heritage-days/${days[0]!.id}`, { yes: true }, guest)).status).toBe(200);
  await ask('POST test/wait', { ms: (MONDAY - 1) * DAY + 60_000 });
  const told = async (word: string) => {
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
    const about = notes.filter(({ title, body }) => `${title} ${body}`.includes(word));
    return about.map(({ title }) => title).sort();
  };
  const says = async (what: string, until: string) =>
    (await ask('POST api/team/standstill', { what, until }, agent)).status;
  return { ask, guest, told, says };
}

const [TRIP, BOAT, SAIL] = ['Too windy for your trip', 'Your boat does not sail', 'Your sail is cancelled'];
const RUINS = 'No boat goes on your heritage day: ask for another day';
const LEAVES = 'No boat goes on the day you leave: ask your house for another night';
const BED = 'No boat goes to your house on that day: agree with it when you come';

test('when the wind comes after the booking, nobody is sent to a boat that stays in', async () => {
  const { ask, told } = await booked();
  expect(await told('Wind up to')).toEqual([]);
  await ask('POST test/town', { fronts: [day, later] });
  // Each hears of it once.
  for (const _ of [1, 2]) await ask('POST test/wait', { ms: 60_000 });
  expect(await told('Wind up to')).toEqual([RUINS, BED, TRIP, BOAT, SAIL]);
});

test('the team says once that boats stay in, and everybody who counts on one hears it; so too that they sail again', async () => {
  const { ask, guest, told, says } = await booked();
  expect(await says('boats', `${later}T18:00`)).toBe(200);
  await ask('POST test/wait', { ms: 60_000 });
  // Those in sheltered water, too.
  expect(await told('There is a storm')).toEqual([LEAVES, RUINS, BED, TRIP, TRIP, BOAT, BOAT, SAIL]);
  const taxi = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };
  const now = () => ask('POST api/boats/rides', taxi, guest);
  expect((await now()).body.error).toContain('There is a storm');
  await says('boats', '');
  expect((await now()).status).toBe(200);
  const again = 'Your trip takes place after all';
  expect(await told('after all')).toEqual(['Your sail goes after all', again, again]);
});
