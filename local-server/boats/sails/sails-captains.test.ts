/*
 * Tests sails from the captain's side, through the same requests that guests, captains and the
 * team send. Each test builds its own town with harbour, starts sails as the guest, takes them as
 * the captain and then reads what each side sees. Where no request leads to a state, a test reads
 * lists from the town, changes them and posts them back through the test road. The steps within a
 * test build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import type { MyBoats } from '../../../src/boats/captains/types';
import type { CaptainSails, MySailSeat, Sail, SailList } from '../../../src/boats/sails/types';
import type { ServerNote } from '../../../src/me/types';
import type { DaysOverview } from '../../../src/plan/my-days/types';
import type { Me } from '../../../src/server/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Tomorrow keeps the sails ahead of the clock at whatever hour the tests run.
 */
const TOMORROW = townDay(1);
/**
 * With this hour a sail counts as out from 16:45 to 19:45; tests that need a second one beside it
 * give another hour.
 */
const WISH = { kind: 'sunset', day: TOMORROW, at: '16:45', jetty: 'Shela jetty', mode: 'shared' };

/**
 * Gives a fresh town with three people signed in. Captains are set to silent, so that a sail stays
 * without one until a test takes it.
 */
async function harbour() {
  const { ask, signIn } = freshTown('captains-sails');
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'silent' } });
  const as = async (name: string) => {
    const who = await signIn(`${name}@zandrel.example`);
    return <T = Sail>(road: string, body?: object) => ask<T>(road, body, who);
  };
  const [guest, captain, admin] = await Promise.all(['guest', 'captain', 'admin'].map(as));
  // The guest starts the sail, and fields in more win over the wish: { at: '08:00' } moves only
  // the hour.
  const start = async (more: object = {}): Promise<Sail> =>
    (await guest!('POST api/sails', { ...WISH, my_seats: 1, ...more })).body;
  // Pays for one more seat as the guest; the answer is handed back, so a test can also look at a
  // refusal.
  const pay = (token: string) =>
    guest!('POST api/sails/pay', { lines: [{ token, seats: 1, care: 0 }], phone: '0712 345 678' });
  return { guest: guest!, captain: captain!, admin: admin!, as, start, pay };
}

// The refusal must leave nothing behind: after the 409 the sail still has no captain, and the seat
// still costs 1500 instead of 1700.
test('a seat costs what its guest is being asked for', async () => {
  const { admin, captain, guest, start, pay } = await harbour();
  const { token } = await start();
  await admin('POST test/town', { playing: { captains: 'silent' } });
  await pay(token);
  expect((await captain(`POST api/sails/${token}/take`, { seat_price: 1700 })).status).toBe(409);
  expect((await guest(`GET api/sails/${token}`)).body).toMatchObject({
    has_captain: false,
    seat_price: 1500,
  });
});

test('a captain names the price of a seat until one is paid, and guests do not see the list of captains', async () => {
  const { guest, captain, start, pay } = await harbour();
  // The hours lie far enough apart for one boat: out from 08:00 to 11:00, from 12:00 to 15:00 and
  // from 16:45 to 19:45. A refusal further down is therefore not for want of a boat.
  const [free, paid, own] = [
    await start(),
    await start({ at: '08:00' }),
    await start({ mode: 'private', at: '12:00' }),
  ];
  await pay(paid.token);
  expect((await guest('GET api/sails/for/captains')).status).toBe(403);
  expect((await guest(`POST api/sails/${free.token}/take`, {})).status).toBe(403);

  const take = async (sail: Sail, seat_price?: number) =>
    (await captain(`POST api/sails/${sail.token}/take`, { seat_price })).status;
  // The calls run one after the other. A price of 250 is refused and leaves the sail open, 1700
  // takes it, and a further take is refused even to the same captain.
  expect([await take(free, 250), await take(free, 1700), await take(free)]).toEqual([400, 200, 409]);
  // Once a seat is paid another price is refused, yet the sail can still be taken at the price it
  // has.
  expect([await take(paid, 1700), await take(paid)]).toEqual([409, 200]);
  // A private sail keeps its price too, although nobody has paid for it here.
  expect([await take(own, 1700), await take(own)]).toEqual([409, 200]);
  // Both boats of the business are out at that hour.
  expect(await take(await start())).toBe(409);
  expect((await guest(`GET api/sails/${free.token}`)).body).toMatchObject({
    seat_price: 1700,
    captain: 'Salim & Brothers',
  });

  // What was taken moves from the open list to the captain's own; other sails may stand in either,
  // so only these three tokens are looked for.
  const { body } = await captain<CaptainSails>('GET api/sails/for/captains');
  const tokens = [free, paid, own].map(({ token }) => token);
  expect(body.open.some(({ token }) => tokens.includes(token))).toBe(false);
  expect(body.mine.filter(({ token }) => tokens.includes(token))).toHaveLength(3);
});

// Two checks stand in the way, and the test lifts them one at a time: a live business without a
// live boat still gets 403, and only both together give 200.
test('who has opened a boat business takes sails once the team has checked it and a boat', async () => {
  const { admin, as, start } = await harbour();
  const { token } = await start();
  const newcomer = await as('newcomer');
  await newcomer('POST api/quick-business', { name: 'Upepo', category: 'transport', phone: '0711000222' });
  const number = 'ZNU 777';
  const boat = { number, class: 'slow', capacity: 8, lifejackets: 8, home_jetty: 'shela' };
  await newcomer('POST api/boats', boat);
  const take = async () => (await newcomer(`POST api/sails/${token}/take`, {})).status;
  expect(await take()).toBe(403);

  // Both lists are read at once but posted back one by one, so that the take in between meets a
  // checked business with an unchecked boat.
  const { businesses, boats } = (await admin<Town>('GET test/town?businesses&boats')).body;
  businesses.find(({ name }) => name === 'Upepo')!.status = 'live';
  await admin('POST test/town', { businesses });
  expect(await take()).toBe(403);
  boats.find(one => one.number === number)!.status = 'live';
  await admin('POST test/town', { boats });
  const { open } = (await newcomer<CaptainSails>('GET api/sails/for/captains')).body;
  expect(open).toContainEqual(expect.objectContaining({ token }));
  expect(await take()).toBe(200);
});

/** Nobody pays for an example any more: this guest did before. */
const paidEarlier = async (who: Awaited<ReturnType<typeof harbour>>['guest'], sail: string) => {
  // The seat is written straight into the town, because whyNoSeat refuses to sell one on an
  // example. The person's id has to be asked for first, as a seat belongs to an id.
  const person = (await who<Me>('GET api/me')).body.user.id;
  const seat = {
    id: 1,
    sail,
    person,
    seats: 1,
    care: false,
    paid: true,
    amount: 1500,
    phone: '',
    receipt: '',
  };
  await who('POST test/town', { sail_seats: [seat] });
};

test('sample sails are added once and taken away whole; who had paid for one chooses', async () => {
  const { guest, captain, admin, pay } = await harbour();
  // Asked anew at each call, since the test adds and removes samples in between.
  const samples = async () =>
    (await guest<SailList>(`GET api/sails?day=${TOMORROW}`)).body.sails.filter(({ sample }) => sample);
  const change = (action: string) => admin<{ sails: number }>('POST api/admin/sails/samples', { action });
  expect(await samples()).toHaveLength(7);
  // Days offer only what can be booked: no example, with a captain or without.
  const { sails } = (await guest<DaysOverview>(`GET api/days?from=${TOMORROW}&to=${TOMORROW}`)).body;
  const examples = (await samples()).map(({ token }) => token);
  // Every example is tried, whether it has a captain or not, and each payment has to be refused.
  expect(await Promise.all(examples.map(async token => (await pay(token)).status))).toEqual(
    examples.map(() => 409),
  );
  expect(sails.filter(({ token }) => examples.includes(token))).toEqual([]);
  // The samples are there from the start, so adding them again adds none.
  expect((await change('add')).body.sails).toBe(0);
  expect((await captain('POST api/admin/sails/samples', { action: 'remove' })).status).toBe(403);
  // The seat must be there before the samples go: it is what turns the removal into an offer for
  // this guest.
  await paidEarlier(guest, (await samples())[0]!.token);
  await change('remove');
  expect(await samples()).toEqual([]);
  // Nobody was to sail them.
  const { notes } = (await captain<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // The captain's notes are read after the removal, so a note sent by it would show here.
  expect(notes.map(({ title }) => title)).not.toContain('A sail of yours is called off');
  expect((await guest<{ seats: MySailSeat[] }>('GET api/me/sails')).body.seats).toMatchObject([
    { refund: 'offer' },
  ]);
  // The count covers more than one day, hence at least 14, while tomorrow is back at its 7.
  expect((await change('add')).body.sails).toBeGreaterThanOrEqual(14);
  expect(await samples()).toHaveLength(7);
});

test('one switch hides every sample sail and package; who is on one still sees it', async () => {
  const { guest, captain, admin } = await harbour();
  await admin('POST api/admin/packages/samples', { action: 'add' });
  const samples = async (who: typeof guest) => {
    const { sails } = (await who<SailList>(`GET api/sails?day=${TOMORROW}`)).body;
    const { packages } = (await who<{ packages: { sample?: true }[] }>('GET api/packages')).body;
    // Gives two counts, sample sails first and sample packages second; the expectations below read
    // in that order.
    return [sails, packages].map(list => list.filter(({ sample }) => sample).length);
  };
  const { sails } = (await guest<SailList>(`GET api/sails?day=${TOMORROW}`)).body;
  // The guest gets a seat before the switch is turned, on a sample that is still in the list.
  await paidEarlier(guest, sails.find(({ sample }) => sample)!.token);
  await admin('POST api/admin/samples', { hide: true });
  // The guest keeps the one sail they have a seat on and loses the other six; the captain has no
  // seat and sees none.
  expect([await samples(guest), await samples(captain)]).toEqual([
    [1, 0],
    [0, 0],
  ]);
  // Hiding deletes nothing: the team still counts 8 packages, and turning the switch back shows
  // all of them again.
  expect((await admin('GET api/admin/samples')).body).toMatchObject({ packages: 8, hidden: true });
  await admin('POST api/admin/samples', { hide: false });
  expect(await samples(captain)).toEqual([7, 8]);
});

test('a captain gives a sail back, and one who is to sail hears when it is called off', async () => {
  const { guest, captain, admin, start, pay } = await harbour();
  const { token } = await start();
  await pay(token);
  const titles = async (who: typeof guest) =>
    (await who<{ notes: { title: string }[] }>('GET api/me/notes')).body.notes.map(({ title }) => title);
  await captain(`POST api/sails/${token}/take`, {});
  expect((await guest(`POST api/sails/${token}/giveback`)).status).toBe(403);
  expect((await captain(`POST api/sails/${token}/giveback`)).status).toBe(200);
  expect((await titles(guest))[0]).toContain('Your captain cannot sail');
  // Giving back takes away the captain only: the guest's seat stays paid, and the sail can be
  // taken again.
  expect((await guest(`GET api/sails/${token}`)).body).toMatchObject({ has_captain: false, paid: true });
  await captain(`POST api/sails/${token}/take`, {});
  // The captain had to take the sail a second time, or nobody would be there to hear that it is
  // off.
  await admin(`POST api/admin/sails/${token}/off`, { why: 'weather' });
  expect((await titles(captain))[0]).toBe('A sail of yours is called off');
});

test('of two who run a business the other hears which sail was taken, and that it was given back', async () => {
  const { captain, admin, start } = await harbour();
  const { businesses, people } = (await admin<Town>('GET test/town?businesses&people')).body;
  const other = people.find(({ email }) => email === 'admin@zandrel.example')!.id;
  // The admin becomes a second owner, so that one business has somebody who acts and somebody who
  // only hears of it.
  businesses.find(({ slug }) => slug === 'salim-and-brothers')!.owners.push(other);
  await admin('POST test/town', { businesses });
  const { token } = await start();
  await captain(`POST api/sails/${token}/take`, {});
  await captain(`POST api/sails/${token}/giveback`);
  const heard = async (who: typeof admin) =>
    (await who<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes
      .filter(({ link }) => link === `?sail=${token}`)
      .map(({ title }) => title);
  // Notes come newest first, so the one about giving back stands before the one about taking.
  // Whoever did both hears of neither.
  expect(await heard(admin)).toEqual(['This request is off: you need not go', 'You are booked']);
  expect(await heard(captain)).toEqual([]);
});

test('a boat with a sail is sold for nothing else then; without it, another one sails or another captain', async () => {
  const { guest, captain, start } = await harbour();
  const { items, boats, businesses } = (await guest<Town>('GET test/town?items&boats&businesses')).body;
  const trip = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  // The live boats of the business; the last part of the test expects the sail to pass through
  // each of them.
  const fleet = boats.filter(({ status, owner }) => owner === businesses[0]!.owners[0] && status === 'live');
  const book = async (day: string) =>
    (await guest('POST api/orders', { item_id: trip.id, qty: 1, date_for: day, phone: '0712345678' })).status;
  const take = async (day: string) => {
    const { token } = await start({ day, at: '16:00' });
    return { token, status: (await captain(`POST api/sails/${token}/take`, {})).status };
  };
  const [booked, empty, third] = [townDay(4), townDay(6), townDay(7)];
  expect(await book(booked)).toBe(200);
  // The booked trip holds one boat and the first sail the other, so the second sail finds none.
  expect([(await take(booked)).status, (await take(booked)).status]).toEqual([200, 409]);
  // The other way round: two sails hold both boats, and the trip cannot be sold that day.
  expect([(await take(empty)).status, (await take(empty)).status, await book(empty)]).toEqual([
    200, 200, 409,
  ]);

  const { token } = await take(third);
  const sails = async () => (await guest<Town>('GET test/town?sails')).body.sails!;
  const sail = async () => (await sails()).find(one => one.token === token)!.boat;
  // A file of an older version names no boats.
  await guest('POST test/town', { sails: (await sails()).map(({ boat: _, ...older }) => older) });
  await guest('POST test/restart');
  const pause = async () => {
    // The boat is read before it is paused, because afterwards the sail is already on another one
    // or has none.
    const boat = await sail();
    await captain(`PATCH api/fleet/boats/${boat}`, { photos: [], active: false });
    return boat;
  };
  // The first pause moves the sail to the second boat, and pausing that one leaves nothing to
  // change to, so the sail loses its captain.
  expect(new Set([await pause(), await pause()])).toEqual(new Set(fleet.map(({ id }) => id)));
  expect((await guest(`GET api/sails/${token}`)).body).toMatchObject({ has_captain: false });
});

test('a sail is ahead in the day of its captain until it is back, and opens as theirs', async () => {
  const { admin, captain, guest, start } = await harbour();
  const { token } = await start();
  await guest('POST api/sails/pay', { lines: [{ token, seats: 4, care: 0 }], phone: '0712 345 678' });
  await captain(`POST api/sails/${token}/take`, {});
  expect((await captain(`GET api/sails/${token}`)).body.yours).toBe(true);
  expect((await guest(`GET api/sails/${token}`)).body.yours).toBeUndefined();
  // The waits add up: the first goes to 16:00, 45 minutes before the sail leaves, and five more
  // hours lead to 21:00, past 19:45 when it is back.
  for (const [ms, status] of [
    [momentOf(`${TOMORROW} 16:00`) - Date.now(), 'paid'],
    [5 * 3_600_000, 'completed'],
  ] as const) {
    await admin('POST test/wait', { ms });
    const { today = [] } = (await captain<MyBoats>('GET api/boats/mine')).body;
    expect(today.find(({ apart }) => apart?.[1] === token)?.status).toBe(status);
  }
});
