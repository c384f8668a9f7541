/*
 * Plays out wind and a standstill over a town where one guest holds a booking of each sort.
 * `booked` builds that town through the same requests a client sends, moves the clock to the day
 * before, and hands back helpers that read the guest's notes and money. Each test then changes the
 * weather or the team's word, lets a minute pass so that the town reacts, and compares notes and
 * money with what was there before.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../src/me/types';
import type { Me } from '../../src/server/types';
import { momentOf, townDay, weekdayOf } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';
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
  // Gives back only the status, so that all bookings can be checked in one list.
  const order = async (title: string) => {
    const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const wish = { item_id, qty: 1, date_for: day, time: '09:00', pay_now: true, phone };
    return (await ask('POST api/orders', wish, guest)).status;
  };
  const person = (await ask<Me>('GET api/me', undefined, guest)).body.user.id;
  await ask('GET api/shared-trips');
  const { partner_trips } = (await ask<Town>('GET test/town?partner_trips')).body;
  // `decides` falls twelve hours before the trip's day begins, so within the day before.
  const starts = { starts: day, ends: townDay(MONDAY + 2), decides: momentOf(`${day} 00:00`) - DAY / 2 };
  // The pass runs until `later` begins, so it still covers the whole of `day`.
  const passes = [{ person, kind: 'month', balance: 1000, until: momentOf(`${later} 00:00`) }];
  await ask('POST test/town', {
    passes,
    partner_trips: partner_trips!.map(trip => ({ ...trip, ...starts })),
  });
  const kiwayu = { direction: 'arrive', to: 'kiwayu', at: `${day} 09:00`, class: 'speed', kind: 'private' };
  const sail = { kind: 'sunset', day, at: '09:30', jetty: 'Shela jetty', mode: 'private', my_seats: 2 };
  const made = [
    await order('Ferry to Pate and Faza'),
    await order('Airport speedboat'),
    await order('Old town alley walk'),
    await order('Kiwayu Ridge Camp'),
    (await ask('POST api/airport', { ...kiwayu, people: 2, bags: 0, pay: 'cash' }, guest)).status,
    (await ask('POST api/sails', sail, guest)).status,
    (await ask('POST api/boats/runs/2/book', { date: day, seats: 1, pay: 'pass' }, guest)).status,
    (await ask('POST api/shared-trips/islands-together/join', { people: 2, phone }, guest)).status,
  ];
  // A booking that fails stops the test here, and not further on as a note that is missing.
  expect(made).toEqual(Array(8).fill(200));
  const ruins = { sites: ['siyu-fort'], boat: 'speed', date: day, people: 2, kind: 'private', note: '' };
  await ask('POST api/heritage-trip', ruins, guest);
  await ask('POST test/wait', { ms: 60_000 });
  const { days } = (await ask<{ days: { id: number }[] }>('GET api/me/heritage-days', undefined, guest)).body;
  expect((await ask(`POST api/me/heritage-days/${days[0]!.id}`, { yes: true }, guest)).status).toBe(200);
  // With `MONDAY` at 3, two days and a minute pass, and `day` is tomorrow: `stormTimes` looks for
  // wind only today and tomorrow.
  await ask('POST test/wait', { ms: (MONDAY - 1) * DAY + 60_000 });
  // Titles come back sorted and with their duplicates: expected lists must be in that order, and a
  // note sent twice shows.
  const told = async (word: string) => {
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
    const about = notes.filter(({ title, body }) => `${title} ${body}`.includes(word));
    return about.map(({ title }) => title).sort();
  };
  /** What their pass holds, and what goes back to them. */
  const money = async () => {
    // The balance comes first, then each amount sent back. Entries whose phone is `pass` are left
    // out, as the balance already speaks for the pass.
    const { passes, sent_back = [] } = (await ask<Town>('GET test/town?passes&sent_back')).body;
    return [passes![0]!.balance, ...sent_back.flatMap(one => (one.phone === 'pass' ? [] : one.amount))];
  };
  const says = async (what: string, until: string) =>
    (await ask('POST api/team/standstill', { what, until }, agent)).status;
  return { ask, guest, agent, told, money, says };
}

const [TRIP, BOAT, SAIL] = ['Too windy for your trip', 'Your boat does not sail', 'Your sail is cancelled'];
const RUINS = 'No boat goes on your heritage day: ask for another day';
const LEAVES = 'No boat goes on the day you leave: ask your house for another night';
const BED = 'No boat goes to your house on that day: agree with it when you come';

test('when the wind comes after the booking, nobody is sent to a boat that stays in', async () => {
  const { ask, told } = await booked();
  // Nothing is told before the wind comes, so the notes below stem from it.
  expect(await told('Wind up to')).toEqual([]);
  await ask('POST test/town', { fronts: [day, later] });
  // Each hears of it once.
  for (const _ of [1, 2]) await ask('POST test/wait', { ms: 60_000 });
  expect(await told('Wind up to')).toEqual([RUINS, BED, TRIP, BOAT, SAIL]);
});

test('the team says once that boats stay in, and everybody who counts on one hears it; so too that they sail again', async () => {
  const { ask, guest, told, money, says } = await booked();
  const paid = await money();
  // The standstill ends after `later` has begun, so it reaches past all of `day`, even what leaves
  // more than 24 hours from now.
  expect(await says('boats', `${later}T18:00`)).toBe(200);
  await ask('POST test/wait', { ms: 60_000 });
  // Those in sheltered water, too.
  expect(await told('There is a storm')).toEqual([LEAVES, RUINS, BED, TRIP, TRIP, BOAT, BOAT, SAIL]);
  expect(await money()).not.toEqual(paid);
  const taxi = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };
  // A function, since the same ride is asked for twice: refused during the standstill, taken once
  // an empty `until` has ended it.
  const now = () => ask('POST api/boats/rides', taxi, guest);
  expect((await now()).body.error).toContain('There is a storm');
  await says('boats', '');
  expect((await now()).status).toBe(200);
  const [there, boat, trip] = ['Boats go on that day', 'Your boat sails', 'Your trip takes place'];
  // Nine titles against the eight above, so the two lists do not match one to one.
  const again = [
    there,
    there,
    boat,
    boat,
    'Your heritage day takes place',
    'Your sail goes',
    trip,
    trip,
    trip,
  ];
  expect(await told('after all')).toEqual(again.map(one => `${one} after all`));
  // The pass is charged again and the amounts waiting to go back are gone.
  expect(await money()).toEqual(paid);
});

test('whose money was sent before the team says that boats sail again has it, and no boat', async () => {
  const { ask, agent, told, money, says } = await booked();
  const [, ...others] = await money();
  await says('boats', `${later}T18:00`);
  await ask('POST test/wait', { ms: 60_000 });
  const { sent_back, passes } = (await ask<Town>('GET test/town?sent_back&passes')).body;
  // Only this refund is marked as sent before the standstill ends; the others are still open.
  const { id, amount } = sent_back!.find(({ link }) => link === '?trip=islands-together')!;
  expect((await ask(`POST api/admin/sails/refunds/${id}`, {}, agent)).status).toBe(200);
  // They have spent what was on their pass, too.
  await ask('POST test/town', { passes: passes!.map(pass => ({ ...pass, balance: 10 })) });
  await says('boats', '');
  // The pass stays at 10 and is not charged again, and the amount already sent stays on the list.
  expect(await money()).toEqual([10, ...others, amount]);
  // Three, where the test before has five such titles: two boats and three trips.
  expect((await told('after all')).filter(title => /^Your (trip|boat)/.test(title))).toHaveLength(3);
});
