/*
 * Plays whole stories of group trips and shared trips against a practice town: joining, paying,
 * moving, calling off and having money back. Every test gets its own town from town(), with
 * signed-in people and short helpers around the api. Time is moved on with wait and the outcome of
 * payments is chosen with play, so deadlines and late money can be tried without real delay.
 * Routes under "test/" look into the store or change it directly, to reach states that would take
 * long to build up.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder } from '../../../src/business/types';
import type { PaymentState } from '../../../src/market/types';
import type { Timeline } from '../../../src/me/trips/types';
import type { ServerNote } from '../../../src/me/types';
import type { BookedTrip, GroupTrip, TripJoined, TripPerson } from '../../../src/plan/group-trips/types';
import type { SharedTripRow, TripAsks } from '../../../src/plan/shared-trips/types';
import type { TeamWaits } from '../../../src/server/account/desks';
import { add, momentOf } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import type { Entry } from '../../business/ledger/entries';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** Places on trips are paid once, and come back as money when a trip does not fill. */

const BEAT = 4000;
/**
 * Long enough to carry a trip past the day on which it is decided.
 */
const MONTH = 31 * 86_400_000;
const TRIP = 'festival-from-nairobi';

/**
 * Signs four people in and ties each to a client of their own, so that a test reads as who does
 * what. The helpers share the one town, and its time moves for everybody.
 */
async function town() {
  const { ask, signIn } = freshTown('trips');
  const people = await Promise.all(
    ['guest', 'field', 'agent', 'captain'].map(one => signIn(`${one}@zandrel.example`)),
  );
  const [guest, friend, staff, captain] = people.map(
    who =>
      <T>(road: string, body?: object) =>
        ask<T>(road, body, who),
  );
  // Without more, this is one person with a deposit, no private part and no group; more overwrites
  // single fields.
  const join = (who: typeof guest, more: object = {}) =>
    who!<TripJoined>(`POST api/trips/${TRIP}/join`, {
      party: 1,
      kind: 'friends',
      private: [],
      needs: '',
      phone: '0712345678',
      pay: 'deposit',
      group: '',
      ...more,
    });
  return {
    ask,
    signIn,
    guest: guest!,
    friend: friend!,
    staff: staff!,
    captain: captain!,
    join,
    play: (playing: object) => ask('POST test/town', { playing }),
    wait: (ms: number) => ask('POST test/wait', { ms }),
    ledger: async () => (await ask<Entry[]>('GET test/ledger')).body,
    parts: async () =>
      (await ask<Town>('GET test/town?partner_trips')).body.partner_trips!.find(
        ({ token }) => token === 'islands-together',
      )!.parts,
    /** All trips were long ago. */
    async over() {
      // Writes the trips back with a start in the past and no day of decision, leaving the places
      // people have paid for untouched.
      const { group_trips } = (await ask<{ group_trips: GroupTrip[] }>('GET test/town?group_trips')).body;
      const past = group_trips.map(trip => ({ ...trip, starts: '2026-01-01', decides: undefined }));
      await ask('POST test/town', { group_trips: past });
    },
    trip: async (who = guest!) => (await who<GroupTrip>(`GET api/trips/${TRIP}`)).body,
    state: async (who: typeof guest, code: string) =>
      (await who!<PaymentState>(`GET api/payments/${code}`)).body.status,
    notes: async (who: typeof guest) =>
      (await who!<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes.map(({ title }) => title),
  };
}

test('who has paid for a trip that is moved says whether they still come; the others have their money back', async () => {
  const { guest, friend, staff, join, play, trip, notes } = await town();
  await play({ mode: 'mock' });
  // The link to share carries the group in "g". The friend who joins with it travels in the same
  // group.
  const group = new URL((await join(guest, { private: ['p1'] })).body.share).searchParams.get('g')!;
  await join(friend, { group });
  // Reading a trip gives min and max, while saving it wants min_people and max_people. The old
  // start is dropped because the new one is set by hand.
  const { id, min, max, starts: _, ...rest } = await trip(staff);
  const move = { ...rest, min_people: min, max_people: max, starts: '2027-08-20', ends: '2027-08-23' };
  const sponsor = { sponsor_name: '', sponsor_logo: '', sponsor_link: '' };
  expect((await staff(`PATCH api/team/trips/${id}`, { ...move, ...sponsor })).status).toBe(200);
  expect(await notes(guest)).toContain('Your trip is on other days');
  expect((await trip()).mine).toMatchObject({ asked: true });
  const says = (who: typeof guest, comes: boolean) => who(`POST api/trips/${TRIP}/along`, { comes });
  expect((await says(friend, true)).status).toBe(200);
  // What one of them has paid for both goes with them: the other one is asked again.
  expect((await says(guest, false)).status).toBe(200);
  // The guest had paid for the private part. With them it is gone, so the friend, who had already
  // agreed, must be asked a second time.
  expect(await notes(friend)).toContain('Your group has no private part any more');
  expect((await says(friend, true)).status).toBe(200);
  // The yes before has settled the question, and an answer without an open question is refused.
  expect((await says(friend, false)).status).toBe(409);
  expect([(await trip()).mine, (await trip(friend)).mine?.asked]).toEqual([undefined, undefined]);
  // The money has gone back although the trip itself still takes place.
  const [own] = (await guest<BookedTrip[]>('GET api/me/trips')).body;
  expect(own).toMatchObject({ back: true, off: false });
});

test('a trip that was moved or closed by mistake and put right keeps all who have paid, also who never answers', async () => {
  const { guest, staff, join, play, trip, notes, wait } = await town();
  await play({ mode: 'mock' });
  await join(guest, { party: 2 });
  const { id, min, max, ...rest } = await trip(staff);
  const sponsor = { sponsor_name: '', sponsor_logo: '', sponsor_link: '' };
  const save = (more: object) =>
    staff(`PATCH api/team/trips/${id}`, { ...rest, ...sponsor, min_people: min, max_people: max, ...more });
  // Two slips, each followed by a save of the first values: a week later, and closed. Every save
  // starts from the same first reading with its mark emptied, since the trip has changed in
  // between.
  for (const slip of [{ starts: add(rest.starts, 7), ends: add(rest.ends, 7) }, { status: 'closed' }]) {
    await save({ ...slip, mark: undefined });
    expect((await trip()).mine!.asked).toBe(true);
    await save({ mark: undefined });
    expect((await trip()).mine!.asked).toBeUndefined();
    // The newest note comes first, so this one was written by the save that put things right.
    expect((await notes(guest))[0]).toBe('Your trip is as it was: you need not answer');
  }
  // This moves to one hour before midnight at the start of the first day. The guest has never
  // answered and still has both places.
  await wait(momentOf(`${rest.starts} 00:00`) - Date.now() - 3_600_000);
  expect((await trip()).mine).toMatchObject({ party: 2 });
});

test('who gives up their places while their phone is asked for the rest reads so, and has all of it back', async () => {
  const { ask, guest, join, play, wait, trip } = await town();
  await play({ mode: 'mock' });
  await join(guest);
  const { places } = (await ask<Pick<Town, 'places'>>('GET test/town?places')).body;
  // The question is set straight into the store, which spares the test from moving the trip.
  await ask('POST test/town', { places: places!.map(one => ({ ...one, asked: true })) });
  // The deposit went through at once; from here a payment stays open until time moves on, which
  // leaves room to give up the places in between.
  await play({ mode: 'prompt' });
  const { paid, amount } = (await trip()).mine!;
  const { code } = (await guest<TripJoined>(`POST api/trips/${TRIP}/rest`, { phone: '0712345678' })).body;
  // The order matters: the places go while the phone is still being asked, and the money comes
  // after that.
  await guest(`POST api/trips/${TRIP}/along`, { comes: false });
  await wait(BEAT);
  const { message } = (await guest<PaymentState>(`GET api/payments/${code}`)).body;
  expect(message).toBe(`You have given up your places · ${money0(amount - paid)} goes back to you`);
  const { sent_back } = (await ask<Town>('GET test/town?sent_back')).body;
  // Both payments return one by one: the deposit of 11,550, then the rest of 26,950, together the
  // full 38,500.
  expect(sent_back!.map(one => one.amount)).toEqual([paid, amount - paid]);
});

test('nobody has their money back by saying afterwards that they do not come', async () => {
  const { ask, guest, join, play, trip, over } = await town();
  await play({ mode: 'mock' });
  await join(guest);
  const { places } = (await ask<Pick<Town, 'places'>>('GET test/town?places')).body;
  await ask('POST test/town', { places: places!.map(one => ({ ...one, asked: true })) });
  await over();
  // Once the trip is over the question is no longer put, even though the store still says that it
  // was asked.
  expect((await trip()).mine?.asked).toBeUndefined();
  expect((await guest(`POST api/trips/${TRIP}/along`, { comes: false })).status).toBe(409);
});

test('two friends join by one link: one payment fails, one comes late, and the trip does not fill', async () => {
  const { guest, friend, staff, join, play, wait, trip, state, notes } = await town();
  await play({ prompt: 'failed' });
  const first = (await join(guest)).body;
  // The deposit is 30 % of the price: 11,550 of 38,500.
  expect(first).toMatchObject({ amount: 38_500, paying: 11_550 });
  await wait(BEAT);
  expect(await state(guest, first.code!)).toBe('failed');
  // Four were on the trip from the beginning, and a failed payment adds nobody.
  expect((await trip()).joined).toBe(4);

  await play({ prompt: 'late' });
  const again = (await join(guest)).body;
  const group = new URL(again.share).searchParams.get('g')!;
  await wait(2 * BEAT);
  // A late payment first reads as failed. After two more beats the money is there, and the guest
  // has their place after all.
  expect(await state(guest, again.code!)).toBe('failed');
  await wait(2 * BEAT);
  expect((await trip()).mine).toMatchObject({ party: 1, paid: 11_550 });

  await play({ prompt: 'paid' });
  expect((await friend<GroupTrip>(`GET api/trips/${TRIP}?g=${group}`)).body.group).toEqual([
    { name: 'Amina', party: 1 },
  ]);
  // The minimum goes up to nine. Four from the beginning, the guest and the friend make six, so
  // the trip cannot fill.
  await staff(`PATCH api/team/trips/${(await trip()).id}`, {
    ...(await trip()),
    min_people: 9,
    max_people: 12,
    status: 'live',
  });
  await join(friend, { group, private: ['p1'] });
  await wait(BEAT);
  const { body: people } = await staff<TripPerson[]>(`GET api/team/trips/${(await trip()).id}/people`);
  // The private sail costs 6,000 on top: 38,500 + 6,000 = 44,500. It stands with the friend who
  // chose it, though both are in one group.
  expect(people.map(one => [one.group, one.private, one.amount])).toEqual([
    [group, [], 38_500],
    [group, ['Sunset sail'], 44_500],
  ]);

  await wait(MONTH);
  for (const who of [guest, friend])
    expect(await notes(who)).toContain('Your trip did not fill: your money goes back to you');
  // After the trip has failed to fill it cannot be joined any more, and the answer is the same as
  // for one that does not exist.
  expect((await join(guest)).status).toBe(404);
});

test('of a trip that does not fill, whoever has had a part back reads what still comes', async () => {
  const { ask, signIn, guest, join, play, wait, trip } = await town();
  await play({ mode: 'mock' });
  await join(guest, { pay: 'full' });
  const { code } = (await trip()).mine!;
  const admin = await signIn('admin@zandrel.example');
  await ask(`POST api/team/orders/${code}/refund`, { amount: 10_000, reason: 'Late' }, admin);
  await wait(MONTH);
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // Paid in full, 38,500, less the 10,000 that came back before, leaves 28,500. The note must name
  // what is still to come and not the whole price.
  expect(notes.find(({ title }) => title.startsWith('Your trip did not fill'))!.body).toContain('KES 28,500');
});

test('the last places are kept while a phone is asked, and are sold once', async () => {
  const { guest, friend, join, wait, trip, notes } = await town();
  expect((await join(guest, { party: 10 })).status).toBe(200);
  // The same tap again asks for the same money, another wish does not.
  expect((await join(guest, { party: 10 })).status).toBe(200);
  // Ten places are being held under the first request. Asking for nine is a different purchase and
  // is refused while that one is open.
  expect((await join(guest, { party: 9 })).status).toBe(409);
  expect((await join(friend)).body.error).toBe('This trip is full');
  // Ten held places fill the trip for the friend, while the guest who holds them still sees them
  // as theirs to take.
  expect([(await trip(friend)).left, (await trip()).left]).toEqual([0, 10]);
  await wait(BEAT);
  // The held places count as joined when the money has come: 4 + 10 = 14.
  expect(await trip()).toMatchObject({ joined: 14, mine: { party: 10 } });
  expect((await join(guest)).body.error).toBe('You are on this trip already');
  expect(await notes(guest)).toContain('Your trip goes ahead');
});

test('money that comes after the team has closed a trip goes back', async () => {
  const { guest, staff, join, wait, trip, notes } = await town();
  await join(guest);
  const { id, min, max, ...rest } = await trip(staff);
  const edit = { ...rest, min_people: min, max_people: max, status: 'closed' };
  // The team closes the trip while the phone of the guest is still being asked, so the payment
  // arrives at a closed trip.
  expect((await staff(`PATCH api/team/trips/${id}`, edit)).status).toBe(200);
  await wait(BEAT);
  // The money has not brought a place: the count is as before, and the guest has no booking.
  expect((await trip(staff)).joined).toBe(4);
  expect((await guest<BookedTrip[]>('GET api/me/trips')).body).toEqual([]);
  expect(await notes(guest)).toContain('Money goes back to you');
});

test('a trip that is over stays with those who paid for it, when new ones are listed', async () => {
  const { guest, join, wait, over } = await town();
  await join(guest);
  await wait(BEAT);
  const paid = async () => (await guest<BookedTrip[]>('GET api/me/trips')).body;
  const [booked] = await paid();
  await over();
  const listed = (await guest<GroupTrip[]>('GET api/trips')).body.map(({ slug }) => slug);
  // The trip is listed anew under a slug that begins the same, so the comparison looks at the
  // beginning.
  expect(listed.some(slug => slug.startsWith(TRIP))).toBe(true);
  // Apart from the start that the test itself has moved, the booking reads as it did before.
  expect(await paid()).toEqual([{ ...booked, starts: '2026-01-01' }]);
});

test('a shared trip opens when every business has said yes, each for itself', async () => {
  const { guest, captain, friend, staff } = await town();
  const open = async () =>
    (await guest<SharedTripRow[]>('GET api/shared-trips')).body.map(({ token }) => token);
  // One yes is still missing here. That of the captain alone opens the trip below, so the other
  // businesses have agreed already.
  expect(await open()).not.toContain('cooks-and-captains');
  const { list } = (await captain<TripAsks>('GET api/provider/shared-trips')).body;
  const { id, mine } = list.find(({ title }) => title === 'Cooks and captains')!;
  const yes = { i: mine[0]!.i, ok: true, give: true };
  // A friend without a part in the trip gets a 404, and so does the staff member who answers in
  // the name of another business.
  expect((await friend(`POST api/provider/shared-trips/${id}`, yes)).status).toBe(404);
  expect((await staff(`POST api/provider/shared-trips/${id}?as=asali-spa`, yes)).status).toBe(404);
  expect((await captain(`POST api/provider/shared-trips/${id}`, yes)).status).toBe(200);
  expect(await open()).toContain('cooks-and-captains');
});

test('who has paid a deposit is asked for the rest in time, and can still pay it on the trip', async () => {
  const { guest, join, wait, over, trip, notes } = await town();
  await join(guest, { party: 8 });
  await wait(BEAT);
  // Right after the deposit it is too early for the reminder; a month later it is there.
  expect(await notes(guest)).not.toContain('Pay the rest of your trip');
  await wait(MONTH);
  expect(await notes(guest)).toContain('Pay the rest of your trip');
  await over();
  // The trip has begun by now, and the rest is still accepted.
  expect((await guest(`POST api/trips/${TRIP}/rest`, { phone: '0712345678' })).status).toBe(200);
  await wait(BEAT);
  const { paid, amount } = (await trip()).mine!;
  expect(paid).toBe(amount);
});

test('the part of a shared trip that businesses give reaches good causes', async () => {
  const { guest, play, ledger, parts } = await town();
  await play({ mode: 'mock' });
  await guest('POST api/shared-trips/islands-together/join', { people: 2, phone: '0712345678' });
  // Each business that gives pays 5 % of its price for two people. With a price of 2,800 that
  // would be 2 × 2,800 × 0.05 = 280.
  const given = (await parts()).filter(({ give }) => give).map(({ partner }) => partner * 2 * 0.05);
  // Without this, two empty lists would agree and the test would prove nothing.
  expect(given.length).toBeGreaterThan(0);
  const causes = (await ledger()).filter(({ ref, to }) => to === 'good causes' && ref.includes('trip'));
  expect(causes.map(({ paid }) => paid)).toEqual(given.map(Math.round));
});

test('a trip of several businesses is a booking for each of them, with its hour, its place and its seats', async () => {
  const { ask, guest, friend, captain, play } = await town();
  await play({ mode: 'mock', host: 'silent' });
  const asks = async () =>
    (await captain<TripAsks>('GET api/provider/shared-trips')).body.list.find(
      ({ title }) => title === 'Cooks and captains',
    )!;
  const { id, mine, start } = await asks();
  // The trip opens with this yes, so it must come before the guest can join.
  await captain(`POST api/provider/shared-trips/${id}`, { i: mine[0]!.i, ok: true, give: false });
  await guest('POST api/shared-trips/cooks-and-captains/join', { people: 7, phone: '0712345678' });
  const { notes } = (await captain<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // The business learns all it needs from the note alone: what, when, where, how many, and whom to
  // call.
  expect(notes.find(({ title }) => title === 'A trip of yours goes ahead')!.body).toMatch(
    /Sunset sail from Shela · .+ · 16:30 · Shela jetty · 7 people · Amina Yusuf · \+254/,
  );
  expect((await asks()).going).toMatchObject({ people: 7, guests: [{ name: 'Amina Yusuf', people: 7 }] });
  // Its boat has twelve seats.
  const item = await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' });
  const wish = { item_id: item.body.id, date_for: add(start, 1), time: '16:30' };
  // Seven of the twelve seats belong to the trip, which leaves five at that hour. Six more ordered
  // through the ordinary listing are too many.
  expect((await guest('POST api/orders', { ...wish, qty: 6 })).body.error).toMatch(/Only \d left/);

  const bookings = async () =>
    (await captain<BusinessOrder[]>('GET api/provider/orders?status=confirmed')).body.filter(
      ({ trip }) => trip,
    );
  const [booking] = await bookings();
  // The sail is on the second day of the trip, hence start plus one, and its amount is 7 × 2,800 =
  // 19,600.
  expect(booking).toMatchObject({
    ...{ date_for: add(start, 1), time: '16:30', qty: 7, amount: 7 * 2800 },
    trip: { where: 'Shela jetty', guests: [{ name: 'Amina Yusuf', people: 7 }] },
  });
  const opens = new URLSearchParams(notes.find(({ title }) => title === 'A trip of yours goes ahead')!.link);
  // The link in the note leads to the same booking that the list of orders shows.
  expect(opens.get('booking')).toBe(booking!.code);
  // One that cannot come ends it for everybody, with the money.
  expect((await friend(`POST api/provider/shared-trips/${id}/off`)).status).toBe(404);
  // Called off without a code, the whole trip ends: the booking is gone for the business, and the
  // guest reads that it is off with the money back.
  expect((await captain(`POST api/provider/shared-trips/${id}/off`)).status).toBe(200);
  expect(await bookings()).toEqual([]);
  expect((await guest<BookedTrip[]>('GET api/me/trips')).body).toMatchObject([{ back: true, off: true }]);
});

test('a later day of a trip that has begun is called off alone, and its price goes back', async () => {
  const { ask, guest, captain, play, wait, ledger, notes } = await town();
  await play({ mode: 'mock', host: 'silent' });
  const { list } = (await captain<TripAsks>('GET api/provider/shared-trips')).body;
  const { id, mine, start } = list.find(({ title }) => title === 'Cooks and captains')!;
  await captain(`POST api/provider/shared-trips/${id}`, { i: mine[0]!.i, ok: true, give: false });
  await guest('POST api/shared-trips/cooks-and-captains/join', { people: 7, phone: '0712345678' });
  // At nine in the evening of the first day the trip is under way, but the sail of the next day
  // still lies ahead.
  await wait(momentOf(`${start} 21:00`) - Date.now());
  const steps = async () => (await guest<Timeline>('GET api/me/timeline')).body.events!.length;
  const before = await steps();
  const [booked] = (await captain<BusinessOrder[]>('GET api/provider/orders?status=confirmed')).body.filter(
    ({ trip }) => trip,
  );
  expect(booked!.trip).toMatchObject({ ahead: true, begun: true });
  // The code names one booking, so this part is called off and the rest of the trip goes on.
  const off = () => captain(`POST api/provider/shared-trips/${id}/off`, { code: booked!.code });
  // The second try finds the part off already and must not send the money back again.
  expect([(await off()).status, (await off()).status]).toEqual([200, 409]);
  expect((await notes(guest))[0]).toBe('A part of your trip is off: its price goes back to you');
  expect(await steps()).toBe(before - 1);
  const sum = 7 * 2800;
  const { sent_back = [] } = (await ask<Town>('GET test/town?sent_back')).body;
  const back = sent_back.filter(({ link }) => link === '?trip=cooks-and-captains');
  // What goes back is the price of this part, 7 × 2,800 = 19,600, and it goes to the phone that
  // paid.
  expect(back).toMatchObject([{ amount: sum, phone: expect.stringMatching(/712345678$/) }]);
  const parts = (await ledger()).filter(({ what }) => what === 'trip');
  expect(parts.filter(({ back }) => back)).toMatchObject([{ paid: sum, back: sum, fee: 0 }]);
  // The entries of the other parts stay in the ledger beside the one that was returned.
  expect(parts.length).toBeGreaterThan(1);
});

test('a storm on a later day of a trip that has begun is over: its boat sails, also for guests who have paid elsewhere', async () => {
  const { ask, staff, wait } = await town();
  const trips = async () => (await ask<Town>('GET test/town?partner_trips')).body.partner_trips!;
  const trip = (await trips()).find(({ token }) => token === 'cooks-and-captains')!;
  // As many others as the minimum needs are set here, so the trip goes ahead although nobody has
  // booked through the app.
  await ask('POST test/town', { partner_trips: [{ ...trip, others: trip.min }] });
  await wait(momentOf(`${trip.starts} 21:00`) - Date.now());
  const isOff = [];
  // The first standstill lasts until 18:00 of the second day and covers the sail; the empty one
  // lifts it again.
  for (const until of [`${add(trip.starts, 1)}T18:00`, '']) {
    await staff('POST api/team/standstill', { what: 'boats', until });
    // A minute passes so that the change reaches the trip before it is read.
    await wait(60_000);
    isOff.push((await trips())[0]!.parts[1]!.off);
  }
  expect(isOff).toEqual([true, undefined]);
});

test('a deposit whose rest is missing on its last day waits for the team', async () => {
  const { guest, staff, join, play, wait, trip } = await town();
  await play({ mode: 'mock' });
  await join(guest, { party: 8 });
  const { starts } = await trip();
  // This is one in the afternoon on the day before the trip begins.
  await wait(momentOf(`${add(starts, -1)} 13:00`) - Date.now());
  const { waits } = (await staff<TeamWaits>('GET api/team/waits')).body;
  // Eight places cost 8 × 38,500 = 308,000. The deposit of 30 % is 92,400, and 215,600 is missing.
  expect(waits.map(({ what }) => what)).toContainEqual(expect.stringContaining('KES 215,600'));
});

test('what one of a group has paid for all of them is not paid twice', async () => {
  const { guest, friend, join, play } = await town();
  await play({ mode: 'mock' });
  const first = (await join(guest, { private: ['p1'], pay: 'full' })).body;
  const group = new URL(first.share).searchParams.get('g')!;
  const second = (await join(friend, { private: ['p1'], pay: 'full', group })).body;
  // The first has paid 38,500 and 6,000 for the private part of the group. The second asks for the
  // same part and pays just their own place.
  expect([first.amount, second.amount]).toEqual([44_500, 38_500]);
});

test('who is on a trip pays for others as well, who come and go with them', async () => {
  const { guest, join, play, trip } = await town();
  await play({ mode: 'mock' });
  const { joined } = await trip();
  const all = [];
  // Somebody who is on the trip must say in "had" how many places they hold. Two more without it
  // are refused, with had 1 they are added, and the same request again is refused because three
  // are held by then.
  for (const more of [{}, { party: 2 }, { party: 2, had: 1 }, { party: 2, had: 1 }])
    all.push((await join(guest, { pay: 'full', ...more })).status);
  expect(all).toEqual([200, 409, 200, 409]);
  // One place and two more make three, paid with 3 × 38,500 = 115,500. The refused requests have
  // added neither places nor money.
  expect(await trip()).toMatchObject({ joined: joined + 3, mine: { party: 3, paid: 3 * 38_500 } });
});
