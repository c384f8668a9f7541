/*
 * Follows a captain's boat through registration, its check, going online, rides, payment and the
 * records, with a fresh town for each test. Most tests start from harbour(), where the boat is
 * still pending, so they call checked() before live(). It has an owner and a separate captain,
 * which lets them show who may do what and who hears of it. The tests about fixed times and a
 * checked licence use the town's own captain instead. Time moves through POST test/wait, and a
 * ride that has begun needs such a wait before it can be completed.
 */
import { expect, test } from 'vitest';
import type {
  BoatRecords,
  Captain,
  CaptainFeed,
  CaptainList,
  MyBoats,
  TaxiBoat,
} from '../../../src/boats/captains/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { LiveBoat } from '../../../src/boats/types';
import type { Earnings } from '../../../src/hire/work/shift-types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { PendingWork } from '../../../src/staff/types';
import type { SharedRun } from '../../../src/town/boats/boat-runs';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Typed as in a form: numbers are strings and the boat's number is in small letters. The first
 * test expects them back as 40 and "ZNU 214".
 */
const NEW = {
  number: 'znu 214',
  name: 'Bahari Yetu',
  class: 'speed',
  hp: '40',
  capacity: '12',
  lifejackets: '12',
};
/**
 * Close enough to the Shela jetty that the distance to a pickup there, rounded to one decimal, is
 * 0.
 */
const SHELA = { online: true, lat: -2.295, lng: 40.916 };
/**
 * Has no hour, so it asks for a boat now, and its class is that of NEW, without which the boat
 * would not suit the ride.
 */
const WISH = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };

/** A town whose own captains are silent; the agent has registered a boat that the field worker sails. */
async function harbour() {
  const { ask, signIn } = freshTown('captains');
  await ask('POST test/town', { playing: { captains: 'silent' } });
  const [guest, owner, captain, admin] = await Promise.all(
    ['guest', 'agent', 'field', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // The phone number ties the boat to the field worker's account; nothing else in the request
  // names the captain.
  const boat = { ...NEW, home_jetty: 'shela', captain_phone: '0700 000 003' };
  const { body } = await ask<TaxiBoat>('POST api/boats', boat, owner);
  // Reports a position as the captain at Shela unless a test says otherwise. Sent again, it moves
  // the boat or brings it back online.
  const live = (who = captain, at: object = SHELA) => ask(`POST api/boats/${body.id}/live`, at, who);
  // Approves the boat at once in the name of the team, so that no test has to wait for it.
  const checked = (id = body.id) => ask(`POST api/team/boats/${id}/status`, { status: 'live' }, admin);
  return { ask, signIn, guest, owner, captain, boat: body, live, checked };
}

test('a new boat waits for its check; then its owner and its captain go online with it, and nobody else', async () => {
  const { ask, guest, owner, captain, boat, live, checked } = await harbour();
  expect(boat).toMatchObject({ number: 'ZNU 214', status: 'pending', hp: 40 });
  // The captain may run this boat, so the refusal is about its missing check: 409, where a
  // stranger gets 403 below.
  expect((await live()).status).toBe(409);
  await checked();
  expect((await live(guest)).status).toBe(403);
  expect([(await live(owner)).status, (await live()).status]).toEqual([200, 200]);
  const afloat = async () =>
    (await ask<{ number: string }[]>('GET api/boats/live')).body.map(one => one.number);
  expect(await afloat()).toContain('ZNU 214');
  await live(captain, { online: false });
  expect(await afloat()).not.toContain('ZNU 214');
  for (const road of ['feed', 'records'])
    expect((await ask(`GET api/boats/${boat.id}/${road}`, undefined, guest)).status).toBe(403);
  // The captain has the boat in their list without being its owner.
  expect((await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body).toMatchObject({
    is_owner: false,
    boats: [{ number: 'ZNU 214' }],
  });
});

/** By now any boat can have crossed. */
const CROSSED = { ms: 20 * 60_000 };

test('the first captain to accept has the ride, and alone moves it on', async () => {
  const { ask, guest, owner, captain, boat, live, checked } = await harbour();
  // Registered without a captain's phone, so the owner sails it and competes for the same ride.
  const other = await ask<TaxiBoat>(
    'POST api/boats',
    { ...NEW, number: 'ZNU 215', home_jetty: 'shela' },
    owner,
  );
  await checked();
  await checked(other.body.id);
  await live();
  await ask(`POST api/boats/${other.body.id}/live`, SHELA, owner);
  const { code } = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body;
  const feed = async () => (await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body;
  expect((await feed()).requests).toMatchObject([{ code, pickup_km: 0 }]);

  const accept = (id: number, who: typeof captain) =>
    ask(`POST api/boats/rides/${code}/accept`, { boat: id }, who);
  // The guest asked for the ride but runs no boat, and so cannot accept it for one.
  expect((await accept(boat.id, guest)).status).toBe(403);
  expect((await accept(boat.id, captain)).status).toBe(200);
  // Whom to call when nobody is at the jetty.
  expect((await feed()).active).toMatchObject([{ code, guest: { phone: expect.stringMatching(/^254/) } }]);
  // The other boat was online and suited the ride as well; it loses just because the first has
  // accepted.
  expect(await accept(other.body.id, owner)).toMatchObject({
    status: 409,
    body: { error: 'Another captain has taken this ride' },
  });
  // A captain who is late says so, and the rider reads it where they wait.
  const comes = async () =>
    (await ask<BoatRide>(`GET api/boats/rides/${code}`, undefined, guest)).body.eta_min!;
  const late = async () => (await ask(`POST api/boats/rides/${code}/late`, {}, captain)).status;
  const before = await comes();
  // The array is worked out from left to right, so the delay is reported before the time is read
  // again. One report adds ten minutes.
  expect([await late(), await comes()]).toEqual([200, before + 10]);
  const move = (status: string, who: typeof captain) =>
    ask(`POST api/boats/rides/${code}/status`, { status }, who);
  expect((await move('arriving', guest)).status).toBe(403);
  // A captain may go straight from accepted to onboard; saying that they are arriving is not
  // required.
  expect((await move('onboard', captain)).status).toBe(200);
  // A ride does not go backwards, and it cannot be completed in the moment it began either: the
  // same call succeeds after the wait for the crossing.
  expect((await move('arriving', captain)).status).toBe(409);
  expect((await move('completed', captain)).status).toBe(409);
  // With the guest aboard there is nobody left to warn, so a delay is refused.
  expect(await late()).toBe(409);
  await ask('POST test/wait', CROSSED);
  await move('completed', captain);
  expect((await feed()).active).toEqual([]);
  const [mine] = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body.boats;
  expect(mine!.today).toMatchObject({ trips: 1, passengers: 1 });
});

test('a boat is where its captain is, who hears what its owner decides ashore', async () => {
  const { ask, guest, owner, captain, boat, live, checked } = await harbour();
  await checked();
  await live();
  // The owner reports a place about 2.8 km further north, 0.025 degrees, while the captain is
  // online at Shela. The ride below must still show the captain's place.
  await live(owner, { ...SHELA, lat: -2.27 });
  const { code } = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body;
  await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, owner);
  // The owner going offline must not take the boat from under its captain, so the ride stays
  // accepted.
  await live(owner, { online: false });
  const ride = async () => (await ask<BoatRide>(`GET api/boats/rides/${code}`, undefined, guest)).body;
  expect(await ride()).toMatchObject({ status: 'accepted', boat: { live: { lat: SHELA.lat } } });
  await ask(`POST api/boats/rides/${code}/giveback`, {}, owner);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, captain)).body;
  // Looks for these two titles in any order, since the captain may have other notes.
  expect(notes.map(({ title }) => title)).toEqual(
    expect.arrayContaining(['You are booked', 'This request is off: you need not go']),
  );
  // It lies there when its captain goes home, and its owner takes requests from theirs.
  await live(captain, { online: false });
  const house = { ...SHELA, lat: -2.27 };
  const lies = async () =>
    (await ask<LiveBoat[]>('GET api/boats/live')).body.find(({ number }) => number === boat.number)?.live;
  expect(await lies()).toBeUndefined();
  // From the house, the owner's position does not move the boat: the answer says ashore, and the
  // boat appears where its captain left it.
  expect((await live(owner, house)).body).toEqual({ ashore: true });
  expect(await lies()).toMatchObject({ lat: SHELA.lat });
  // Saying that they are aboard makes the owner's position the boat's.
  await live(owner, { ...house, aboard: true });
  expect(await lies()).toMatchObject({ lat: house.lat });
  await live();
  const next = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body.code;
  await ask(`POST api/boats/rides/${next}/accept`, { boat: boat.id }, captain);
  await ask(`POST api/boats/rides/${next}/cancel`, {}, guest);
  // The captain acts on a ride that was cancelled meanwhile and is told why it fails, not merely
  // that it does.
  const { body } = await ask(`POST api/boats/rides/${next}/status`, { status: 'arriving' }, captain);
  expect(body.error).toBe('The guest has cancelled');
});

test('one phone of a captain says where the boat is: another takes over, and the first neither moves nor stops it', async () => {
  const { ask, signIn, owner, captain, boat, live, checked } = await harbour();
  await checked();
  // The same account signed in a second time stands for a second device of one captain.
  const tablet = await signIn('field@zandrel.example');
  // A report with starts takes the boat over; one without it just continues, and is refused while
  // another device has the boat.
  const here = (lat: number, starts = false) => ({ ...SHELA, lat, starts });
  const at = async (who = owner) =>
    (await ask<MyBoats>('GET api/boats/mine', undefined, who)).body.boats.find(({ id }) => id === boat.id)!;
  await live(captain, here(-2.29, true));
  // The tablet has not taken over yet, so its plain report is refused. With starts it succeeds,
  // and then it is the phone's turn to be refused.
  expect((await live(tablet, here(-2.25))).status).toBe(409);
  await live(tablet, here(-2.25, true));
  expect((await live(captain, here(-2.29))).status).toBe(409);
  // Comes from the device that has lost the boat, so the boat must stay online at the tablet's
  // place.
  await live(captain, { online: false });
  expect(await at(captain)).toMatchObject({ live: { lat: -2.25 }, elsewhere: true });
  expect(await at(tablet)).toMatchObject({ elsewhere: false });
  await live(tablet, { online: false });
  // A late report from the first phone, without starts, must not bring back a boat that the tablet
  // has taken offline.
  await live(captain, here(-2.29));
  expect(await at()).toMatchObject({ live: null });
});

test('a captain says who they are, and what is not sent stays', async () => {
  const { ask, guest, captain, boat, checked } = await harbour();
  await checked();
  const save = (change: object, who = captain) => ask(`PATCH api/boats/${boat.id}/captain`, change, who);
  expect((await save({ bio: 'Mine now' }, guest)).status).toBe(403);
  // "0" has to arrive as the number 0 and not as nothing, and the tag that is not on the list is
  // dropped without an error.
  await save({ bio: 'Early riser', years: '0', languages: 'Kiswahili', tags: ['calm', 'no such tag'] });
  // Sends the text alone. Years and tags must survive it, which the last check reads.
  await save({ bio: 'Early riser, with coffee' });
  // Finding the boat by class and tag shows that the saved tag is used by the search, too.
  const { captains } = (await ask<CaptainList>('GET api/captains?class=speed&tag=calm')).body;
  expect(captains.map(({ number }) => number)).toEqual(['ZNU 214']);
  expect((await ask<Captain>(`GET api/captains/${boat.id}`)).body).toMatchObject({
    bio: 'Early riser, with coffee',
    years: 0,
    tags: ['calm'],
  });
});

test.each(['giveback', 'offline'])(
  'after %s the rider is asked for among other captains, and hears of it',
  async how => {
    const { ask, guest, captain, boat, live, checked } = await harbour();
    await checked();
    await live();
    const { code } = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body;
    await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, captain);
    // Both ways of leaving an accepted ride must end the same for the rider. This ride is for now;
    // one for another day is kept when its captain goes offline.
    if (how === 'offline') await live(captain, { online: false });
    else await ask(`POST api/boats/rides/${code}/giveback`, {}, captain);
    // Back online on purpose: an offline boat has no requests in its feed, so the empty list below
    // would prove nothing. Here it shows that the ride is not offered again to the boat that gave
    // it up.
    await live();
    const ride = (await ask<BoatRide>(`GET api/boats/rides/${code}`, undefined, guest)).body;
    expect(ride).toMatchObject({ status: 'requested', boat: null });
    const { notes } = (await ask<{ notes: { title: string }[] }>('GET api/me/notes', undefined, guest)).body;
    // The first note in the list has to be this one, so nothing else may have been added above it.
    expect(notes[0]!.title).toBe('Your captain cannot come');
    expect((await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body).toMatchObject({
      active: [],
      requests: [],
    });
  },
);

test('a ride that nobody has paid is not among the takings, and its captain sees that', async () => {
  const { ask, guest, owner, captain, boat, live, checked } = await harbour();
  await checked();
  await live();
  const { code } = (await ask<BoatRide>('POST api/boats/rides', { ...WISH, pay: 'mpesa' }, guest)).body;
  await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, captain);
  for (const status of ['onboard', 'completed']) {
    // The wait after onboard lets the boat cross, so that completed is accepted next.
    await ask(`POST api/boats/rides/${code}/status`, { status }, captain);
    await ask('POST test/wait', CROSSED);
  }
  const today = async () =>
    (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body.boats[0]!.today;
  // The trip counts as sailed although its money is missing; takings follow the payment, not the
  // ride.
  expect(await today()).toMatchObject({ trips: 1, takings: 0 });
  const unpaid = async () =>
    (await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body.unpaid;
  expect(await unpaid()).toMatchObject([{ code }]);
  // From here on payments go through, so the same ride can be paid after it has ended.
  await ask('POST test/town', { playing: { mode: 'mock' } });
  await ask(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' }, guest);
  const { takings } = await today();
  expect(takings).toBeGreaterThan(0);
  expect(await unpaid()).toEqual([]);
  const { balance } = (await ask<MyBoats>('GET api/boats/mine', undefined, owner)).body;
  // What the boat took in the app is owed to the owner, whose balance grows by exactly that sum.
  expect(balance).toBe(takings);
});

test('a fare that was given in the boat is not asked for again, and stays with whoever took it', async () => {
  const { ask, signIn, guest, owner, captain, boat, live, checked } = await harbour();
  await checked();
  await live();
  const { code, price } = (await ask<BoatRide>('POST api/boats/rides', { ...WISH, pay: 'mpesa' }, guest))
    .body;
  await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, captain);
  for (const status of ['onboard', 'completed']) {
    await ask(`POST api/boats/rides/${code}/status`, { status }, captain);
    await ask('POST test/wait', CROSSED);
  }
  const inCash = async (who: typeof guest) =>
    (await ask(`POST api/boats/rides/${code}/cash`, {}, who)).status;
  // Three calls in a row: the guest may not say that the cash was received, the captain may, and a
  // second time is refused because the fare is settled.
  expect([await inCash(guest), await inCash(captain), await inCash(captain)]).toEqual([403, 200, 409]);
  // Settled in cash also closes the other way to pay, so the guest cannot be charged twice.
  expect((await ask(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' }, guest)).status).toBe(409);
  expect((await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body.unpaid).toEqual(
    [],
  );

  // Another owner with another captain sails it from now on.
  const [buyer, earnings] = [await signIn('admin@zandrel.example'), 'GET api/me/work/earnings'];
  await ask('POST test/wait', { ms: 2 * 86_400_000 });
  const { boats, people } = (await ask<Town>('GET test/town?boats&people')).body;
  const { id, phone } = people.find(({ email }) => email === 'admin@zandrel.example')!;
  // The owner and the phone change while the sailor's profile stays the same. The records must
  // therefore keep to who had the boat at the time of the ride.
  const sold = { owner: id, captain_phone: phone, captain: boats[0]!.captain };
  // The list of boats is replaced as a whole, so the others are sent back unchanged.
  await ask('POST test/town', { boats: boats.map(one => (one.id === boat.id ? { ...one, ...sold } : one)) });
  const { months } = (await ask<BoatRecords>(`GET api/boats/${boat.id}/records`, undefined, buyer)).body;
  // The buyer can read the old month, but the cash stays under the name of the person who took it.
  expect(months).toMatchObject([{ cash: price, cash_with: ['Khadija Omar'] }]);
  const earned = async (who: typeof guest) =>
    Object.values((await ask<Earnings>(earnings, undefined, who)).body.months);
  // The first owner keeps the fare in their earnings, and the buyer has no month at all from
  // before the sale.
  expect([await earned(owner), await earned(buyer)]).toEqual([[price], []]);
});

test('a rider who pays the boat by its number has paid the ride, and no cash is with its captain', async () => {
  const { ask, guest, captain, boat, live, checked } = await harbour();
  // Silent captains are named again beside the new mode, so that none of the town's own takes the
  // ride.
  await ask('POST test/town', { playing: { captains: 'silent', mode: 'mock' } });
  await checked();
  await live();
  const { code, price } = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body;
  await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, captain);
  // Puts money on the guest's pass, from which the boat is paid in the next step.
  await ask('POST api/boats/pass/buy', { kind: 'day', amount: 5000, phone: '0712345678' }, guest);
  // Names the boat and the sum but no ride. The town has to find the open ride itself, although
  // that was booked as cash.
  await ask('POST api/boats/pay', { boat: boat.number, amount: price }, guest);
  expect(
    (await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body.active,
  ).toMatchObject([{ paid: true }]);
  for (const status of ['onboard', 'completed']) {
    await ask(`POST api/boats/rides/${code}/status`, { status }, captain);
    await ask('POST test/wait', CROSSED);
  }
  const { months } = (await ask<BoatRecords>(`GET api/boats/${boat.id}/records`, undefined, captain)).body;
  // The fare must move from cash to app as a whole; counted in both, the month would be too high
  // by one price.
  expect(months).toMatchObject([{ app: price, cash: 0 }]);
});

test('guests of a boat with fixed times are in its records, with what they paid', async () => {
  const { ask, signIn } = freshTown('captains');
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const runs = (await ask<SharedRun[]>('GET api/boats/runs?from=shela')).body;
  const { id, date } = runs.find(({ depart }) => depart === '06:45')!;
  const seats = { date, seats: 2, pay: 'cash' };
  expect((await ask(`POST api/boats/runs/${id}/book`, seats, guest)).status).toBe(200);
  // Moves to five minutes after the departure at 06:45, so that the captain can report the boat as
  // under way and then as arrived.
  await ask('POST test/wait', { ms: momentOf(`${date} 06:50`) - Date.now() });
  for (const status of ['onboard', 'completed'])
    await ask(`POST api/boats/runs/${id}/depart`, { status }, captain);
  const { boats } = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body;
  const salama = boats.find(({ name }) => name === 'Salama')!;
  const { days } = (await ask<BoatRecords>(`GET api/boats/${salama.id}/records`, undefined, captain)).body;
  // Two guests on one departure are one trip with two passengers, and 200 for two seats makes 100
  // each.
  expect(days).toEqual([{ day: date, trips: 1, passengers: 2, takings: 200 }]);
});

const SAIL = 'Sunset dhow sail from Shela';

test('a captain reads what guests have booked on the boat, and is offered no ride at that hour', async () => {
  const { ask, signIn, guest, captain, boat, live, checked } = await harbour();
  await checked();
  await live();
  const owner = await signIn('captain@zandrel.example');
  // The item belongs to the boat through boat_id, which brings its orders into the day of whoever
  // sails it.
  const { id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, boat_id: boat.id })).body;
  // The boat of a trip never changes while its town is open.
  await ask('POST test/restart');
  const wish = { item_id: id, qty: 6, date_for: townDay(), time: '16:30', phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', { ...wish, pay_now: true }, guest)).body.order;
  // Gives the payment time to go through before the order is confirmed.
  await ask('POST test/wait', { ms: 8000 });
  await ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, owner);
  const { today } = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body;
  expect(today).toMatchObject([
    { item: { title: SAIL }, time: '16:30', client: { phone: expect.stringMatching(/^254/) } },
  ]);

  // Reports the position anew, asks for a ride and looks for it in the feed. Being online each
  // time rules out the other reason for an empty list.
  const offered = async () => {
    await live();
    const { code: ride } = (await ask<BoatRide>('POST api/boats/rides', WISH, guest)).body;
    const { requests } = (await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body;
    return { ride, isOffered: requests.some(one => one.code === ride) };
  };
  // Shows first that such a ride does reach this boat, so that the refusal later can be put down
  // to the hour.
  expect(await offered()).toMatchObject({ isOffered: true });
  // Ten minutes before the trip at 16:30, too close for another ride to fit in.
  await ask('POST test/wait', { ms: momentOf(`${townDay()} 16:20`) - Date.now() });
  const { ride, isOffered } = await offered();
  expect(isOffered).toBe(false);
  // Leaving the ride out of the feed is not enough: a captain who knows its code is refused as
  // well.
  expect(await ask(`POST api/boats/rides/${ride}/accept`, { boat: boat.id }, captain)).toMatchObject({
    status: 409,
    body: { error: 'You have promised something else for that time' },
  });
});

test('a month adds up: what was paid in the app and in cash, what the town keeps, and who has the cash', async () => {
  const { ask, guest, owner, captain, boat, live, checked } = await harbour();
  await ask('POST test/town', { playing: { captains: 'silent', mode: 'mock' } });
  await checked();
  await live();
  let price = 0;
  // One ride in cash and two in the app, all with the same wish. The sums below use the last price
  // for all three, so they need the fares to be equal.
  for (const pay of ['cash', 'mpesa', 'mpesa']) {
    const ride = (await ask<BoatRide>('POST api/boats/rides', { ...WISH, pay }, guest)).body;
    price = ride.price;
    await ask(`POST api/boats/rides/${ride.code}/accept`, { boat: boat.id }, captain);
    for (const status of ['onboard', 'completed']) {
      await ask(`POST api/boats/rides/${ride.code}/status`, { status }, captain);
      await ask('POST test/wait', CROSSED);
    }
    // Each round has waited forty minutes, twice the crossing, so the position is reported again
    // before the next ride.
    await live();
    if (pay === 'mpesa') await ask(`POST api/boats/rides/${ride.code}/pay`, { pay }, guest);
  }
  const { months, days } = (await ask<BoatRecords>(`GET api/boats/${boat.id}/records`, undefined, owner))
    .body;
  const [month] = months!;
  expect(month).toMatchObject({ app: 2 * price, cash: price, cash_with: [expect.any(String)] });
  // At a price of 1,000 and a fee of 150, yours would be 2,850: the cash counts in full, and the
  // fee comes off the whole.
  expect(month!.yours).toBe(3 * price - month!.fee);
  expect(month!.fee).toBeGreaterThan(0);
  // The day, the month and the owner's own earnings have to name one and the same sum.
  expect(days[0]!.takings).toBe(month!.yours);
  const own = (await ask<Earnings>('GET api/me/work/earnings', undefined, owner)).body;
  expect(Object.values(own.months)).toEqual([month!.yours]);
});

test('another face of a captain whose licence was checked waits for the team, and its captain reads the new one', async () => {
  const { ask, signIn } = freshTown('captains');
  const [captain, agent] = [await signIn('captain@zandrel.example'), await signIn('agent@zandrel.example')];
  const { people, sailors } = (await ask<Town>('GET test/town?people&sailors')).body;
  const { id: person } = people.find(({ email }) => email === 'captain@zandrel.example')!;
  const { boats } = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body;
  const boat = boats[0]!.id;
  const face = '/uploads/face.jpg';
  // Makes the picture an upload of this captain and marks the licences as seen. A new face waits
  // for the team because of that.
  await ask('POST test/town', {
    uploads: { [face]: person },
    sailors: sailors.map(one => ({ ...one, licence_seen: true, sample: false })),
  });
  // Without a person this reads the profile as a visitor who is not signed in.
  const seen = async (who?: typeof captain) =>
    (await ask<Captain>(`GET api/captains/${boat}`, undefined, who)).body.photo;
  const old = await seen();
  // The captain sends back the mark of the profile they have read, together with the change.
  const { mark } = (await ask<Captain>(`GET api/captains/${boat}`, undefined, captain)).body;
  expect((await ask(`PATCH api/boats/${boat}/captain`, { photo: face, mark }, captain)).status).toBe(200);
  // Until the team has agreed, guests keep seeing the old face while the captain already sees the
  // one they sent.
  expect([await seen(), await seen(captain)]).toEqual([old, face]);
  const asked = async () =>
    (await ask<PendingWork>('GET api/team/pending', undefined, agent)).body.boats.find(
      ({ id }) => id === boat,
    );
  const waits = await asked();
  expect(waits!.changes).toMatchObject([{ now: face, picture: true }]);
  // The mark ties the approval to the change that the agent has looked at.
  await ask(`POST api/team/boats/${boat}/status`, { status: 'live', mark: waits!.mark }, agent);
  // Both must follow from the approval: everyone sees the new face, and the boat no longer waits.
  expect([await seen(), await asked()]).toEqual([face, undefined]);
});

test('a boat with fixed times stands in the day of its captain until it is over', async () => {
  const { ask, signIn } = freshTown('captains');
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const runs = (await ask<SharedRun[]>('GET api/boats/runs?from=shela')).body;
  const { id, date, depart } = runs.find(one => one.depart === '06:45')!;
  await ask(`POST api/boats/runs/${id}/book`, { date, seats: 1, pay: 'cash' }, guest);
  for (const [ms, isAhead] of [
    [momentOf(`${date} 06:00`) - Date.now(), true],
    [6 * 3_600_000, false],
  ] as const) {
    // The waits add up: first to 06:00, 45 minutes before the departure, then six hours on to
    // noon, when the boat is no longer in the day.
    await ask('POST test/wait', { ms });
    const { today = [] } = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body;
    expect(today.some(({ time }) => time === depart)).toBe(isAhead);
  }
});

test('a boat that is wanted later stands in the list that its note opens, and can be promised ashore', async () => {
  const { ask, guest, captain, boat, checked } = await harbour();
  await checked();
  // A day ahead. The boat never goes online in this test, as the list of wanted rides is meant for
  // boats that are ashore.
  const when = { for_at: Date.now() + 86_400_000 };
  const { code } = (await ask<BoatRide>('POST api/boats/rides', { ...WISH, ...when }, guest)).body;
  const { rides } = (await ask<Town>('GET test/town?rides')).body;
  // The hour is written onto the stored rides too, since the list takes those whose for_at is
  // still to come.
  await ask('POST test/town', { rides: rides!.map(ride => ({ ...ride, ...when })) });
  const wanted = async () => (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body.wanted!;
  const [one] = await wanted();
  // The entry also says which boat it is for, as a person may run several, and the answer below
  // needs that id.
  expect(one).toMatchObject({ code, boat: boat.id });
  const sent = { boat: boat.id, mark: one!.mark };
  const taken = await ask(`POST api/boats/rides/${code}/accept`, sent, captain);
  // The list is read after the ride was accepted, so it must be empty: a ride that is taken is no
  // longer wanted.
  expect([taken.status, await wanted()]).toEqual([200, []]);
});
