/*
 * Plays rides, boat passes, timetable boats and kept seats through the same requests that guests,
 * captains and staff send. Each test builds a town with `water`, which sets how the town plays,
 * signs three people in and hands back one caller per person. From there the path is book, let
 * town time pass with `wait`, then read the state again, so the order of the waits is part of what
 * is tested. Where a test needs a state that requests would not give it directly, it reads the
 * stored town through `test/town`, changes it and posts it back.
 */
import { expect, test } from 'vitest';
import type { MyBoats } from '../../../src/boats/captains/types';
import type { SailRefunds } from '../../../src/boats/sails/types';
import type { BoatPass, BoatRide } from '../../../src/boats/taxi/types';
import type { Timeline } from '../../../src/me/trips/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, nice, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { TownToday } from '../../../src/staff/reports/types';
import type { SharedRun } from '../../../src/town/boats/boat-runs';
import { canBeAfloat } from '../../../src/town/boats/ride-states';
import { TIMETABLE } from '../../../src/town/boats/timetable';
import type { Person, Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * The waits for captains and payments are counted in this unit: two beats are 8 seconds, by which
 * a willing captain has accepted, and one beat is enough for an M-Pesa payment to be settled.
 */
const BEAT = 4000;
const MINUTE = 60_000;
/** So many days ahead: boats with fixed times stay ashore at weekends. */
const MONDAY = 7 - weekdayOf(townDay());
/**
 * The plain order that the tests start from. They spread it into a new object and put their own
 * fields after it, since the later key wins: `{ ...WISH, seats: 11 }` asks for 11 seats and leaves
 * this one at 1 for the next test.
 */
const WISH = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };

/**
 * `playing` has to reach the town before anybody books, as it decides how captains answer: with
 * `captains: 'silent'` a request stays open until the test itself plays the captain or the time
 * runs out.
 */
async function water(playing: object = {}) {
  const { ask, signIn } = freshTown('boats');
  await ask('POST test/town', { playing });
  // The three sign in at the same time, but `Promise.all` keeps the order of the names and not the
  // order of the answers, so each caller gets the right person.
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Moves the time of the town and does not sleep: one test below lets 45 days go by. It takes a
  // duration, so a test that wants a certain moment subtracts `Date.now()` from it.
  const wait = (ms: number) => ask('POST test/wait', { ms });
  // Binds a person first and takes the road later. The answer is typed as a ride unless the call
  // names another type; that type is only a promise to the compiler, and nothing checks the body
  // against it.
  const as =
    (who: typeof guest) =>
    <T = BoatRide>(road: string, body?: object) =>
      ask<T>(road, body, who);
  return { ask, signIn, wait, guest: as(guest), other: as(other), captain: as(captain) };
}

test('a boat comes, boards, crosses and arrives by itself, and is paid once', async () => {
  const { guest, wait } = await water();
  const { code } = (await guest('POST api/boats/rides', { ...WISH, pay: 'mpesa' })).body;
  // The waits add up, since each call starts where the last one ended: 2, 10, 3 and 12 beats put
  // the readings at 8, 48, 60 and 108 seconds after the booking. The array below awaits its items
  // from left to right, which keeps that order.
  const seen = async (beats: number) => {
    await wait(beats * BEAT);
    return (await guest(`GET api/boats/rides/${code}`)).body;
  };
  expect(await seen(2)).toMatchObject({ status: 'accepted', eta_min: 1, boat: { number: /^ZNU/ } as never });
  expect([(await seen(10)).status, (await seen(3)).status, (await seen(12)).status]).toEqual([
    'arriving',
    'onboard',
    'completed',
  ]);
  // The second request arrives while the first is still waiting and must not start another
  // payment. After one beat the ride is paid, and from then on both paying and cancelling are
  // answered with 409.
  await guest(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' });
  await guest(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' });
  expect((await seen(0)).payment?.status).toBe('waiting');
  expect(await seen(1)).toMatchObject({ paid: true });
  expect((await guest(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' })).status).toBe(409);
  expect((await guest(`POST api/boats/rides/${code}/cancel`)).status).toBe(409);
});

// The waits differ because the endings do: busy captains refuse within 8 seconds, while silent
// ones let the request run until its time is up, which has happened after 11 minutes.
test.each([
  ['busy', 2 * BEAT],
  ['silent', 11 * MINUTE],
])('when all captains are %s, the request ends and the pass has its money again', async (captains, ms) => {
  const { guest, wait } = await water({ captains, mode: 'mock' });
  const balance = async () => (await guest<BoatPass>('GET api/boats/pass')).body.balance;
  // Without a pass there is nothing to pay from, so the same order that succeeds two lines later
  // is refused here.
  expect((await guest('POST api/boats/rides', { ...WISH, pay: 'pass' })).status).toBe(409);
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 3000, phone: '0712345678' });
  const { code, price } = (await guest('POST api/boats/rides', { ...WISH, pay: 'pass' })).body;
  // A month pass bought for 3000 holds 3300, as 300 of credit come on top. The fare leaves the
  // pass at the booking, before any captain has answered, so a request that ends without a boat
  // has to put it back.
  expect(await balance()).toBe(3300 - price);
  await wait(ms);
  expect((await guest(`GET api/boats/rides/${code}`)).body.status).toBe('expired');
  expect(await balance()).toBe(3300);
});

test('a ride answers its rider alone, and a share link tells neither phone nor note', async () => {
  const { ask, guest, other, wait } = await water();
  const ride = (await guest('POST api/boats/rides', { ...WISH, note: 'Blue door' })).body;
  await wait(2 * BEAT);
  // Another rider gets 404 for reading and for cancelling alike, which does not tell whether the
  // ride exists. That the cancelling had no effect shows further down, where the shared ride still
  // reads `accepted`.
  for (const road of [`GET api/boats/rides/${ride.code}`, `POST api/boats/rides/${ride.code}/cancel`])
    expect((await other(road)).status).toBe(404);
  // The link carries its token in `trip`. The request after it goes through the bare `ask` with no
  // person, as whoever receives such a link need not be signed in.
  const token = new URL(ride.share_url!).searchParams.get('trip');
  const { status, body } = await ask<BoatRide>(`GET api/boats/share/${token}`);
  expect([status, body.status]).toEqual([200, 'accepted']);
  // The whole answer is searched as text, so a phone or note would be found at any depth, as the
  // name of a field or inside a value.
  expect(JSON.stringify(body)).not.toMatch(/phone|Blue door|share_url/);
});

// Each case spoils one thing in an order that is otherwise good: `to: 'shela'` makes both ends the
// same jetty, and 11 seats are one more than a speed boat takes, whether the ride is private or
// shared. Only a part of the message is compared, so the words around it may change.
test.each([
  [{ to: 'shela' }, 'two different jetties'],
  [{ kind: 'shared', seats: 11 }, 'seats and life-jackets for 10 people'],
  [{ seats: 11 }, 'seats and life-jackets for 10 people'],
  [{ captain: 10 }, 'no such captain'],
  [{ to: 'pate', class: 'slow' }, 'Slow boats (9–25 hp) do not cross the open sea'],
])('a ride with %o is refused', async (wrong, why) => {
  const { guest } = await water();
  expect((await guest('POST api/boats/rides', { ...WISH, ...wrong })).body).toMatchObject({
    error: expect.stringContaining(why),
  });
});

test('the steps of a trip count minutes to a boat that comes now, and none to one for another day', async () => {
  const { guest, wait } = await water();
  // Takes the last event of the timeline, so the test depends on the boat from the airport being
  // the latest thing this guest has planned.
  const step = async () => (await guest<Timeline>('GET api/me/timeline')).body.events!.at(-1)!;
  const flight = { direction: 'arrive', jetty: 'shela', at: `${townDay(9)} 12:00`, people: 4, bags: 4 };
  await guest('POST api/airport', { ...flight, kind: 'private', class: 'slow', pay: 'cash' });
  await wait(2 * BEAT);
  expect(await step()).toMatchObject({ status: 'Booked', who: expect.any(String) });
  expect(await step()).not.toHaveProperty('eta_min');
  // Goes on to 14 minutes after the landing at 12:00, nine days ahead. Up to then the step names
  // who comes but has no `eta_min`, since minutes counted from now would mean nothing for a boat
  // of another day.
  await wait(momentOf(`${townDay(9)} 12:14`) - Date.now());
  expect(await step()).toMatchObject({ status: 'Your boat is coming', eta_min: 1 });
});

test('a rider reads who is asked: the captain whom they chose, and later all', async () => {
  const { ask, wait, guest } = await water({ captains: 'silent' });
  const { boats, sailors } = (await ask<Town>('GET test/town?boats&sailors')).body;
  // The captain is taken from a live boat of the class that `WISH` asks for; one with a slow boat
  // could not serve this order.
  const { captain } = boats.find(one => one.class === 'speed' && one.status === 'live')!;
  const { code, first } = (await guest('POST api/boats/rides', { ...WISH, captain })).body;
  expect(first).toBe(sailors.find(({ id }) => id === captain)!.name);
  // Four minutes without an answer end the time that the chosen captain has for themselves.
  // `first` is then absent, which is how the rider's page knows that all are asked.
  await wait(4 * MINUTE);
  expect((await guest(`GET api/boats/rides/${code}`)).body.first).toBeUndefined();
});

test('who needs two boats and has chosen a captain waits for nobody else’s answer once that one is on the way', async () => {
  const { ask, wait, guest } = await water();
  const { boats } = (await ask<Town>('GET test/town?boats')).body;
  const { captain } = boats.find(one => one.class === 'speed' && one.status === 'live')!;
  const rides = [];
  // Ordered one after the other, so that the first ride is there when the second asks for the same
  // captain. Both must be accepted within 16 seconds, well before the four minutes after which an
  // unanswered choice is dropped.
  for (const seats of [4, 3]) rides.push(await guest('POST api/boats/rides', { ...WISH, seats, captain }));
  await wait(4 * BEAT);
  const now = await Promise.all(rides.map(({ body }) => guest(`GET api/boats/rides/${body.code}`)));
  expect(now.map(({ body }) => body.status)).toEqual(['accepted', 'accepted']);
});

test('a captain can look at a past ride whose rider has left the app', async () => {
  const { ask, wait, other, captain } = await water();
  const { code } = (await other('POST api/boats/rides', WISH)).body;
  await wait(2 * BEAT);
  const { boats, rides, people } = (await ask<Town>('GET test/town?boats&rides&people')).body;
  const { id: owner } = people.find(({ email }) => email === 'captain@zandrel.example')!;
  const boat = boats.find(one => one.owner === owner)!.id;
  // Another captain may have taken the ride, so it is put on the boat of the captain who will look
  // at it, and closed. Leaving the app afterwards must keep the ride and empty only the name of
  // its rider.
  await ask('POST test/town', { rides: rides!.map(ride => ({ ...ride, boat, status: 'completed' })) });
  expect((await other('POST api/me/delete', { confirm: 'DELETE' })).status).toBe(200);
  expect((await captain(`GET api/boats/rides/${code}`)).body).toMatchObject({ rider: { name: '' } });
});

test('the boat is said to be at the jetty only where it is, and help stays near for who may be in it', async () => {
  // Silent captains leave the accepting to the test, which needs this one captain on this one boat
  // to check each step by hand.
  const { guest, captain } = await water({ captains: 'silent' });
  const { boats } = (await captain<MyBoats>('GET api/boats/mine')).body;
  const boat = boats.find(({ status }) => status === 'live')!;
  // Only the latitude changes. From -2.26 to -2.2935 are 0.0335 degrees, about 3.7 km, so the
  // first place is far from the jetty and `arriving` is refused there with 409, while the second
  // is near enough.
  const isAt = (lat: number) =>
    captain(`POST api/boats/${boat.id}/live`, { online: true, lat, lng: 40.9134 });
  await isAt(-2.26);
  // The order takes its class from the boat that was found, or the captain could not accept it
  // with that boat.
  const { code } = (await guest('POST api/boats/rides', { ...WISH, class: boat.class })).body;
  expect((await captain(`POST api/boats/rides/${code}/accept`, { boat: boat.id })).status).toBe(200);
  const says = async (status: string) =>
    (await captain(`POST api/boats/rides/${code}/status`, { status })).status;
  expect(await says('arriving')).toBe(409);
  await isAt(-2.2935);
  expect([await says('arriving'), await says('onboard')]).toEqual([200, 200]);
  await guest(`POST api/words/${code}`, { says: 'otherwise' });
  const ride = (await guest(`GET api/boats/rides/${code}`)).body;
  // The same cancelled ride is judged at two moments. Its status alone would say that nobody is on
  // the water, but it was `onboard` shortly before, so it counts as possibly afloat now and no
  // longer does three hours later.
  const later = Date.now() + 180 * MINUTE;
  expect([ride.status, canBeAfloat(ride, Date.now()), canBeAfloat(ride, later)]).toEqual([
    'cancelled',
    true,
    false,
  ]);
});

test('for twelve people comes a boat with twelve seats, though a smaller one is nearer', async () => {
  const { guest, wait } = await water();
  const wish = { ...WISH, from: 'zandrel-mkomani', to: 'shela', class: 'slow' };
  // Gives the seats of the boat that came, not the seats asked for. A party of 2 gets the boat
  // with 8, which shows that this one is chosen when size does not matter; 12 people must pass it
  // over. Twelve are allowed here because the class is slow, while a speed boat stops at 10.
  const boat = async (seats: number) => {
    const { code } = (await guest('POST api/boats/rides', { ...wish, seats })).body;
    await wait(2 * BEAT);
    return (await guest(`GET api/boats/rides/${code}`)).body.boat!.capacity;
  };
  expect([await boat(2), await boat(12)]).toEqual([8, 12]);
});

// The second party has 5 people in both cases. 5 + 5 = 10 just fills a speed boat, 6 + 5 = 11 is
// one too many, so the offer has to look at the sum and not at each party.
test.each([
  [5, true],
  [6, false],
])('two parties of %i go the same way: one boat for both is offered: %s', async (seats, found) => {
  const { guest, other } = await water();
  const { code } = (await guest('POST api/boats/rides', { ...WISH, seats })).body;
  await other('POST api/boats/rides', { ...WISH, seats: 5 });
  expect((await guest(`GET api/boats/share-offer?ride=${code}`)).body).toMatchObject({ found });
});

test('two riders who agree share one boat and its fare; when one cancels, the other has it alone', async () => {
  const { guest, other, wait } = await water();
  const mine = (await guest('POST api/boats/rides', WISH)).body.code;
  const theirs = (await other('POST api/boats/rides', WISH)).body.code;
  const asked = await guest<object>('POST api/boats/share-offer', { ride: mine, other: theirs });
  expect(asked.body).toMatchObject({ status: 'asked' });
  // Sharing needs both riders: the first request only asks, and the same request from the other
  // side, with `ride` and `other` swapped, turns it into an agreement. Both come before the wait,
  // while no boat has been given to either.
  await other('POST api/boats/share-offer', { ride: theirs, other: mine });
  expect((await guest(`GET api/boats/share-offer?ride=${mine}`)).body).toMatchObject({ status: 'agreed' });
  await wait(2 * BEAT);
  const both = async () => [
    (await guest(`GET api/boats/rides/${mine}`)).body,
    (await other(`GET api/boats/rides/${theirs}`)).body,
  ];
  const [own, shared] = await both();
  expect(own).toMatchObject({
    status: 'accepted',
    price: shared!.price,
    boat: { number: shared!.boat!.number },
  });
  // `own` was read before the cancelling and still holds the half, so twice its price is the full
  // fare that the remaining rider now carries. Their boat stays accepted.
  await guest(`POST api/boats/rides/${mine}/cancel`);
  expect((await both())[1]).toMatchObject({ status: 'accepted', price: 2 * own!.price });
});

test('two who share a boat and have still to pay their halves read so when the storm is over', async () => {
  const { ask, signIn, guest, other, wait } = await water({ mode: 'mock', captains: 'silent' });
  const book = async (who: typeof guest) => {
    const { code } = (await who('POST api/boats/rides', { ...WISH, pay: 'mpesa' })).body;
    await who(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa', phone: '0712345678' });
    return code;
  };
  // One books and starts to pay, then the other. No town time passes in between or after, so both
  // payments are still open when the two agree to share.
  const [mine, theirs] = [await book(guest), await book(other)];
  await guest('POST api/boats/share-offer', { ride: mine, other: theirs });
  await other('POST api/boats/share-offer', { ride: theirs, other: mine });
  const read = async () => (await guest(`GET api/boats/rides/${mine}`)).body;
  expect((await read()).paid).toBe(false);
  const agent = await signIn('agent@zandrel.example');
  const says = async (until: string) => {
    await ask('POST api/team/standstill', { what: 'boats', until }, agent);
    // The minute lets the town act on the standstill before the ride is read.
    await wait(MINUTE);
  };
  await says(`${townDay(1)}T18:00`);
  expect((await read()).status).toBe('cancelled');
  await says('');
  // What matters is that the ride is alive again and that the unpaid half still reads as unpaid;
  // which status it has come back to is left open.
  expect([(await read()).status, (await read()).paid]).toEqual([
    expect.not.stringMatching('cancelled'),
    false,
  ]);
});

test('who is on board already pays their half when the other rider does not come', async () => {
  const { ask, guest, other, wait } = await water();
  const mine = (await guest('POST api/boats/rides', WISH)).body.code;
  const theirs = (await other('POST api/boats/rides', WISH)).body.code;
  await guest('POST api/boats/share-offer', { ride: mine, other: theirs });
  await other('POST api/boats/share-offer', { ride: theirs, other: mine });
  await wait(2 * BEAT);
  const { rides = [] } = (await ask<Town>('GET test/town?rides')).body;
  const own = rides.find(({ code }) => code === mine)!;
  // `own` is an object inside `rides`, so changing it here changes the list that is posted back.
  // Its price is the half agreed on, and it stays so after the other cancels: the fare doubles for
  // a rider who is still waiting, as tested above, but not for one already on board.
  own.status = 'onboard';
  await ask('POST test/town', { rides });
  expect((await other(`POST api/boats/rides/${theirs}/cancel`)).status).toBe(200);
  expect((await guest(`GET api/boats/rides/${mine}`)).body).toMatchObject({
    status: 'onboard',
    price: own.price,
  });
});

test('the parent whose number was given follows the boat, and nobody else; a kept seat tells them as well', async () => {
  const { ask, guest, wait } = await water({ mode: 'mock' });
  const { people } = (await ask<Town>('GET test/town?people')).body;
  // Two people of the town get new numbers. The father's is stored as bare digits, while the ride
  // gives it with a plus and spaces, so the two match only if the writing of a number is levelled
  // out first.
  const [father, stranger] = people.slice(-2) as [Person, Person];
  Object.assign(father, { phone: '393331234567' });
  Object.assign(stranger, { phone: '254711000222', email: '' });
  await ask('POST test/town', { people });
  // Collects who was told, one entry for each note, so a person told twice appears twice and a
  // wrong person would show up in the list.
  const told = async () => {
    const { notes = [] } = (await ask<Town>('GET test/town?notes')).body;
    return notes.filter(({ title }) => title === 'You can follow a boat').map(({ person }) => person);
  };
  const ride = async (guardian_phone: string) =>
    (await guest('POST api/boats/rides', { ...WISH, guardian_phone })).body;
  // `parent_told` has three states: absent, `false` for a number that neither of the two people
  // has, and `true` once the father was found. Only the last may leave a note.
  expect([(await ride('')).parent_told, (await ride('+49 170 1234567')).parent_told]).toEqual([
    undefined,
    false,
  ]);
  expect(await told()).toEqual([]);
  expect((await ride('+39 333 123 4567')).parent_told).toBe(true);
  expect(await told()).toEqual([father.id]);

  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  const keep = { days: 'daily', seats: 1, guardian_phone: '+39 333 123 4567' };
  await guest('POST api/boats/runs/5/standing', keep);
  // In 36 hours each time of day comes by at least once, so the daily booking of kept seats has
  // run whatever the hour at which the test starts.
  await wait(36 * 60 * MINUTE);
  expect((await told()).length).toBeGreaterThan(1);
  const { notes = [] } = (await ask<Town>('GET test/town?notes')).body;
  // The last note for the father belongs to the kept seat, as the earlier one came from the ride.
  // Its link is `?trip=` and a token, and without that beginning the token opens the shared view
  // with no sign-in.
  const { link } = notes.findLast(({ person }) => person === father.id)!;
  const seat = (await ask<BoatRide>(`GET api/boats/share/${link.replace('?trip=', '')}`)).body;
  expect(seat).toMatchObject({ kind: 'shared', seats: 1, from: { name: expect.any(String) } });
});

test('no seat is sold twice on a boat with fixed times, and a kept seat is booked by itself', async () => {
  const { ask, guest, other, wait } = await water({ mode: 'mock' });
  const [run] = (await guest<{ id: number; date: string; left: number }[]>('GET api/boats/runs?from=shela'))
    .body;
  const { id, date, left } = run!;
  // Thirteen bookings of one seat each, sent together by two guests in turn, race for the same
  // places. Exactly `left` of them may succeed; this holds only while the boat has no more than 13
  // seats free, so a larger boat needs more tries.
  const tries = Array.from({ length: 13 }, (_, i) => (i % 2 ? guest : other));
  const booked = await Promise.all(
    tries.map(who => who(`POST api/boats/runs/${id}/book`, { date, seats: 1, pay: 'cash' })),
  );
  expect(booked.filter(({ status }) => status === 200).length).toBe(left);

  // Asked twice on purpose: a kept seat is paid from the pass, so it is refused until one has been
  // bought.
  const keep = () => guest('POST api/boats/runs/5/standing', { days: 'daily', seats: 2, guardian_phone: '' });
  expect((await keep()).body).toMatchObject({ error: expect.stringContaining('Boat Pass') });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  expect((await keep()).status).toBe(200);
  await wait(36 * 60 * MINUTE);
  const town = (await ask<{ seats: { run: number }[] }>('GET test/town')).body;
  expect(town.seats.filter(seat => seat.run === 5).length).toBeGreaterThan(0);
});

test('who has got all of their fare back from the team has no seat any more', async () => {
  const { ask, signIn, guest } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  // Finds the nearest listed day of run 1 anew each time, so that `left` is the present count and
  // not the one from before the booking.
  const next = async () => (await guest<SharedRun[]>('GET api/boats/runs')).body.find(({ id }) => id === 1)!;
  const { id, date, left } = await next();
  const { code } = (await guest(`POST api/boats/runs/${id}/book`, { date, seats: 2, pay: 'pass' })).body;
  expect((await next()).left).toBe(left - 2);
  // Two seats on this run cost 200, so this is the whole fare and not a part of it. With all of it
  // returned, both seats are free for others again.
  const refund = { amount: 200, reason: 'Late' };
  await ask(`POST api/team/orders/${code}/refund`, refund, await signIn('admin@zandrel.example'));
  expect((await next()).left).toBe(left);
});

test('a seat is kept until its guest says that it is not', async () => {
  const { ask, guest, wait } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  await guest('POST api/boats/runs/5/standing', { days: 'daily', seats: 1, guardian_phone: '' });
  const kept = async () =>
    (await guest<SharedRun[]>('GET api/boats/runs')).body.flatMap(({ id, kept }) => (kept ? id : []));
  expect(await kept()).toEqual([5]);
  await guest('DELETE api/boats/runs/5/standing');
  expect(await kept()).toEqual([]);
  await wait(36 * 60 * MINUTE);
  // The wait shows that the daily booking has stopped too, and not just the mark in the list. The
  // town may leave out `seats` when there are none, hence the fallback.
  expect((await ask<Town>('GET test/town?seats')).body.seats ?? []).toEqual([]);
});

test('a kept seat is not booked a second time by whoever has it already', async () => {
  const { ask, guest, wait } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  const keep = { days: 'daily', seats: 1, guardian_phone: '' };
  const { body } = await guest<{ message: string }>('POST api/boats/runs/5/standing', keep);
  // The answer names the day of the first kept seat in its text. Booking that very day by hand
  // puts the guest on the boat before the daily booking gets there, which must then leave the day
  // alone.
  const [date] = /\d{4}-\d\d-\d\d/.exec(body.message)!;
  await guest('POST api/boats/runs/5/book', { date, seats: 1, pay: 'pass' });
  await wait(36 * 60 * MINUTE);
  const { seats } = (await ask<{ seats: { date: string }[] }>('GET test/town?seats')).body;
  expect(seats.filter(seat => seat.date === date)).toHaveLength(1);
});

test('a shared boat that does not sail gives the seats their money back', async () => {
  const { ask, guest, captain } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  const run = TIMETABLE.find(({ id }) => id === 1)!;
  const seat = { code: 'SB', run: run.id, date: townDay(), seats: 2, pay: 'pass' };
  const { id: person } = (await guest<{ user: { id: number } }>('GET api/me')).body.user;
  const from_pass = { person, phone: 'pass', total: 200 };
  // The seat is written straight into the town, since today's boat may not be open for booking at
  // the hour of the test. `from_pass` says what to give back and to whom; nothing was taken from
  // the pass for it.
  await ask('POST test/town', { seats: [{ ...seat, person, from_pass }] });
  const off = () => captain(`POST api/boats/runs/${run.id}/depart`, { status: 'off' });
  // Calling the boat off a second time is refused, or the money would go back twice. The pass was
  // bought for 1000 and holds 1100 with its credit; one return of 200 makes 1300, two would make
  // 1500.
  expect([(await off()).status, (await off()).status]).toEqual([200, 409]);
  expect((await guest<BoatPass>('GET api/boats/pass')).body.balance).toBe(1300);
  expect((await guest<{ notes: object[] }>('GET api/me/notes')).body.notes[0]).toMatchObject({
    title: 'Your boat does not sail',
    body: expect.stringMatching(new RegExp(`^${nice(townDay())} .+ KES 200 is back on your Boat Pass`)),
  });
});

test('a captain who never says that a shared boat has sailed is asked, then its guests, and a day later their fare is back on the pass', async () => {
  const { ask, guest, captain, wait } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  const balance = async () => (await guest<BoatPass>('GET api/boats/pass')).body.balance;
  const before = await balance();
  const { id, depart } = TIMETABLE.find(run => run.id === 1)!;
  const date = townDay(MONDAY);
  expect((await guest(`POST api/boats/runs/${id}/book`, { date, seats: 2, pay: 'pass' })).status).toBe(200);
  expect(await balance()).toBe(before - 200);
  // An hour and a minute after the departure the captain has been asked, but no money has moved. A
  // day later it still has not, as it is then the guests' turn to answer; only after the second
  // day without a word is the fare back.
  await wait(momentOf(`${date} ${depart}`) + 61 * MINUTE - Date.now());
  const { notes } = (await captain<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  expect(notes.map(({ title }) => title)).toContain(
    'Has your boat sailed? Say so, or its guests get their money back',
  );
  expect(await balance()).toBe(before - 200);
  await wait(24 * 60 * MINUTE);
  expect(await balance()).toBe(before - 200);
  await wait(24 * 60 * MINUTE);
  expect(await balance()).toBe(before);
  // The captain's side of the same rule: with the fare returned, nothing may stand in the ledger
  // as earned by the shared boat.
  const entries = (await ask<{ what: string }[]>('GET test/ledger')).body;
  expect(entries.filter(({ what }) => what === 'shared boat')).toEqual([]);
});

test('a ride that M-Pesa has paid is cancelled: its money stands on the list of the team, until it is sent', async () => {
  const { ask, signIn, guest, wait } = await water({ captains: 'silent' });
  const { code, price } = (await guest('POST api/boats/rides', { ...WISH, pay: 'mpesa' })).body;
  await guest(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' });
  // The payment needs this beat to arrive. Cancelled any sooner, the ride would have no money to
  // return.
  await wait(BEAT);
  await guest(`POST api/boats/rides/${code}/cancel`);
  const staff = await signIn('agent@zandrel.example');
  const list = async () => (await ask<SailRefunds>('GET api/admin/sails/refunds', undefined, staff)).body;
  const { refunds, due_kes } = await list();
  // The sum and the list must agree: one refund over the full price, due to the phone that paid.
  // Once it is marked as sent it leaves the sum due and is counted among the refunds of the week
  // instead.
  expect([due_kes, refunds]).toMatchObject([price, [{ amount: price, phone: '0700000001', state: 'due' }]]);
  await ask(`POST api/admin/sails/refunds/${refunds[0]!.id}`, {}, staff);
  expect((await list()).due_kes).toBe(0);
  expect((await ask<TownToday>('GET api/team/today', undefined, staff)).body.refunds_week).toBe(price);
});

test('the extra credit of a month pass pays rides, and is paid out to no boat, also after a cancelled ride', async () => {
  const { ask, guest } = await water({ captains: 'silent', mode: 'mock' });
  const [boat] = (await ask<{ boats: { number: string }[] }>('GET test/town?boats')).body.boats;
  // Pays a boat directly from the pass, where only the 3000 really paid in may go out and not the
  // 300 of credit.
  const pay = (amount: number) => guest('POST api/boats/pay', { boat: boat!.number, amount });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 3000, phone: '0712345678' });
  const { code } = (await guest('POST api/boats/rides', { ...WISH, pay: 'pass' })).body;
  await guest(`POST api/boats/rides/${code}/cancel`);
  expect((await guest<BoatPass>('GET api/boats/pass')).body.balance).toBe(3300);
  // The pass holds 3300 again, yet 3001 is refused and 3000 goes through. The cancelled ride lies
  // in between because its return must not turn credit into money that can be paid out. The
  // refused try comes first, while the full amount is still there.
  expect([(await pay(3001)).status, (await pay(3000)).status]).toEqual([409, 200]);
});

test('money that comes back to a pass that is over can be spent until midnight', async () => {
  const { guest, captain, wait } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'day', amount: 500, phone: '0712345678' });
  const date = townDay(MONDAY);
  await guest('POST api/boats/runs/1/book', { date, seats: 2, pay: 'pass' });
  await wait(momentOf(`${date} 06:00`) - Date.now());
  const pass = async () => (await guest<BoatPass>('GET api/boats/pass')).body;
  // The pass has ended by 06:00 but keeps what is left: 500 less 200 for two seats. A day pass has
  // no credit on top.
  expect(await pass()).toMatchObject({ active: false, balance: 300 });
  expect((await captain('POST api/boats/runs/1/depart', { status: 'off' })).status).toBe(200);
  // The returned 200 opens the pass again for the rest of that day, and the 300 that were locked
  // in it can be spent as well. `toEqual` allows no further fields in the answer.
  expect(await pass()).toEqual({
    active: true,
    balance: 500,
    kind: 'day',
    expires_at: `${townDay(MONDAY + 1)} 00:00`,
  });
});

test('whoever has left the island is not told every morning that no seat was booked', async () => {
  const { guest, wait } = await water({ mode: 'mock' });
  await guest('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone: '0712345678' });
  await guest('POST api/boats/runs/5/standing', { days: 'daily', seats: 2, guardian_phone: '' });
  // 45 days are longer than the month of the pass, so kept seats go on being due for about two
  // weeks after it has ended.
  for (let day = 0; day < 45; day++) await wait(24 * 60 * MINUTE);
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  const seat = notes.map(({ title }) => title).filter(title => title.startsWith('Your seat '));
  // The list is taken to start with the newest note. If the daily booking had gone on trying
  // without a pass, a later note about a seat would stand here in place of this last one.
  expect(seat[0]).toBe('Your seat is no longer booked for you: your Boat Pass has ended');
});
