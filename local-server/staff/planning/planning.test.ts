/*
 * Plays the work of the planning desk through the routes, as guests, staff and captains would use
 * them. Each test that needs a town starts a fresh one and signs its people in there, so no test
 * leans on what another has left behind. Most of them write as the agent and then read as somebody
 * else, because what matters is who gets to see a change. Days are counted from today in the town
 * wherever a route compares them with now.
 */
import { expect, test } from 'vitest';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { BasketAnswer, CareSession } from '../../../src/market/basket/types';
import type { Order } from '../../../src/market/types';
import type { CodeSent, ServerNote } from '../../../src/me/types';
import type { DaysOverview } from '../../../src/plan/my-days/types';
import type { DuringStay } from '../../../src/plan/trip/types';
import type { EventRecord, Me, SignIn } from '../../../src/server/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type {
  Arrivals,
  CareLink,
  PackageAsk,
  TownEvent,
  Turns,
  WorkTeam,
} from '../../../src/staff/planning/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { isSame } from './same-flight';

/**
 * A whole form for the tests to vary. The id 0 asks for a new entry, and the start lies years back
 * on purpose of being yearly: its next day has to be worked out.
 */
const EVENT = {
  id: 0,
  title: 'Kite night',
  season: false,
  starts: '2020-02-03',
  ends: '',
  time: '',
  venue: '',
  annual: true,
  body: '',
  months: [],
  needs: ['ticket'],
  team_note: 'Ask the school',
  status: 'live',
};

test('what the team writes shows in every list of guests, and what it keeps to itself in none', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const write = (event: object) => ask('POST api/team/zandrel-events', { ...EVENT, ...event }, agent);
  const all = async () =>
    (await ask<{ events: TownEvent[] }>('GET api/team/zandrel-events', undefined, agent)).body.events;
  // Both are refused before anything is kept: the first has no name, the second is a season while
  // EVENT brings an empty list of months.
  expect((await write({ title: '' })).status).toBe(400);
  expect((await write({ season: true })).body.error).toContain('months');
  await write({});
  await write({ title: 'Secret party', status: 'draft' });
  // The months are sent as 12 and 1 but kept as 1 and 12, so the text for guests further down has
  // to find by itself that the season runs across the new year.
  await write({ title: 'Octopus season', season: true, months: [12, 1] });

  const listed = (await ask<EventRecord[]>('GET api/events')).body;
  const kites = listed.find(({ title }) => title === 'Kite night')!;
  // Whatever day the test runs on, the next 3 February is today or later; only the year is cut off
  // before comparing.
  expect([kites.starts >= townDay(), kites.starts.slice(4)]).toEqual([true, '-02-03']);
  // Searching the whole answer as text finds a draft or a team note in any field, not just where
  // one would expect it.
  expect(JSON.stringify(listed)).not.toMatch(/Secret party|Ask the school/);
  // It is there in the year after, too.
  const later = `${Number(kites.starts.slice(0, 4)) + 1}-02-03`;
  const days = await ask<DaysOverview>(`GET api/days?from=${later}&to=${later}`);
  expect(days.body.events.map(({ title }) => title)).toContain('Kite night');
  const during = await ask<DuringStay>('GET api/events-during?from=2026-12-30&to=2027-01-02');
  // Nothing follows the colon because EVENT has an empty body.
  expect(during.body.seasons).toContainEqual({ title: 'Octopus season', body: 'December to January: ' });

  // Guests and the team see its next days: who moves the last of them means that one.
  const ends = add(kites.starts, 2);
  // The new end is two days after the next start, while the kept start is still in 2020. Reading
  // the event again must give both days in the coming year.
  await ask(`PATCH api/team/events/${kites.id}`, { ends }, agent);
  expect((await ask<EventRecord>(`GET api/events/${kites.id}`)).body).toMatchObject({
    starts: kites.starts,
    ends,
  });

  // A season that becomes an event is only that.
  const { id } = (await all()).find(({ title }) => title === 'Octopus season')!;
  // EVENT says season: false, so the same id now goes through eventIn. The entry has to leave the
  // seasons, or the list would show it twice.
  await write({ id, title: 'Octopus day', status: 'off' });
  const [octopus, ...others] = (await all()).filter(one => one.id === id);
  // The status makes a round trip: 'off' is kept as 'hidden' for an event and comes back to the
  // team as 'off'. The empty rest proves that the id stands in the list once.
  expect([octopus, others]).toMatchObject([{ title: 'Octopus day', season: false, status: 'off' }, []]);
});

// Each row gives the answer, two flight numbers and, where needed, their airlines. Capitals,
// blanks and dashes make no difference, and a bare number fits one with letters. Different
// letters, or a bare number with two different airlines, part them, though 'Other' does not. Two
// empty numbers are not one flight.
test.each<[boolean, string, string, string?, string?]>([
  [true, 'JM 8150', 'jm8150'],
  [true, 'JM 8150', '8150'],
  [true, '5Y 210', '5y-210', 'Jambojet', 'Other'],
  [false, 'JM 8150', 'F2 8150'],
  [false, 'JM 8150', 'JM 815'],
  [false, '8150', '8150', 'Jambojet', 'Safarilink'],
  [false, '', ''],
])('%s: “%s” and “%s” are one flight', (same, one, other, airline, other_airline) => {
  expect(isSame({ flight: one, airline }, { flight: other, airline: other_airline })).toBe(same);
});

test('a late flight is told once to whoever is on it, and their boat comes later', async () => {
  const { ask, signIn } = freshTown();
  const [agent, guest, other, rider] = await Promise.all(
    ['agent', 'visitor', 'other', 'rider'].map(who => signIn(`${who}@zandrel.example`)),
  );
  // Tomorrow, so that the boats have not been sent yet: boatsOn() looks only at rides that are
  // still for later.
  const day = townDay(1);
  const trip = { arrive: day, leave: add(day, 3), flight: 'JM 8150', airline: 'Jambojet', people: 2 };
  await ask('POST api/me/trip', { trip }, guest);
  // The same flight number a day later: the first note must pass this guest by. They give an hour
  // of landing and order no boat, which the end of the test needs.
  await ask('POST api/me/trip', { trip: { ...trip, arrive: add(day, 1), land: '17:25' } }, other);
  const boat = {
    direction: 'arrive',
    flight: '8150',
    at: `${day} 17:40`,
    jetty: 'shela',
    people: 2,
    bags: 2,
    kind: 'private',
    class: 'slow',
    sign: '',
    pay: 'cash',
    phone: '',
  };
  // The guest has a trip and a boat, the rider only a boat with the bare number 8150. So the rider
  // is found by the ride alone, and the guest, found twice, must count once.
  for (const who of [guest, rider]) await ask('POST api/airport', boat, who);
  const note = { day, airline: 'Jambojet', flight: 'JM 8150', delay: 90, note: '' };
  expect((await ask('POST api/team/flights/notes', { ...note, flight: '' }, agent)).status).toBe(400);
  expect((await ask('POST api/team/flights/notes', note, agent)).body).toEqual({ told: 2 });
  // Delay and note are as before, so the route answers 0 and writes to nobody; the lengths below
  // confirm that each has one note.
  expect((await ask('POST api/team/flights/notes', note, agent)).body).toEqual({ told: 0 });
  const heard = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  expect([(await heard(guest)).length, (await heard(rider)).length, await heard(other)]).toEqual([1, 1, []]);

  const [{ link, title }] = (await heard(guest)) as [ServerNote];
  expect(title).toBe('Jambojet JM 8150 is 90 min late');
  // The link leads to the guest's own ride and carries the delay; its code is used to move that
  // boat.
  const [, code] = /^\?ride=(\w+)&late=90$/.exec(link)!;
  const later = (who: typeof guest) =>
    ask<BoatRide>(`POST api/airport/${code}/time`, { at: `${day} 19:25`, late: true }, who);
  // Somebody else's ride looks as if it were not there.
  expect((await later(other)).status).toBe(404);
  // The next delay is counted from the flight's own hour again.
  expect((await later(guest)).body.planned).toBe(Date.parse(`${day}T17:55:00+03:00`));
  const { rides } = (await ask<Town>('GET test/town?rides')).body;
  expect(rides!.find(ride => ride.code === code)!.for_at).toBe(Date.parse(`${day}T19:25:00+03:00`));

  // It was another flight: whoever has moved their boat is led back to its own hour.
  await ask('POST api/team/flights/notes', { ...note, delay: 0 }, agent);
  // A delay of 0 is news only because 90 stood before it. The link keeps late=0, so that the way
  // back to the old hour stays open.
  expect((await heard(guest))[0]).toMatchObject({
    title: 'Jambojet JM 8150 is on time again',
    link: `?ride=${code}&late=0`,
  });

  // Who has no boat yet is led to one for the hour at which they land now.
  await ask('POST api/team/flights/notes', { ...note, day: add(day, 1) }, agent);
  // With no ride and no order to lead to, the link opens the way to a new boat. Its hour is the
  // landing at 17:25 with 90 minutes added: 18:55.
  const [{ link: toBoat }] = (await heard(other)) as [ServerNote];
  expect(Object.fromEntries(new URLSearchParams(toBoat))).toEqual({
    go: 'arrive',
    flight: 'Jambojet JM 8150',
    day: add(day, 1),
    at: '18:55',
  });
});

test('the office sees who travels today and who has no boat', async () => {
  const { ask, signIn } = freshTown('travel');
  const agent = await signIn('agent@zandrel.example');
  const { people, notes } = (await ask<Arrivals>('GET api/team/arrivals', undefined, agent)).body;
  // The list must have just this one note, as a match on an array also asks for its length.
  expect(notes).toMatchObject([{ flight: 'JM 8150', delay: 50 }]);
  // Only arrivals can be counted here, since a row for somebody who leaves has an empty flight.
  expect(people.filter(({ flight }) => flight === 'JM 8150')).toHaveLength(2);
  expect(people.filter(({ boat }) => !boat).map(({ name }) => name)).toEqual(['Tom Keller']);
});

test('jobs go round, each kind for itself', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const turns = async () =>
    (await ask<{ turns: Turns[] }>('GET api/team/turns', undefined, agent)).body.turns;
  const [before] = await turns();
  // Whoever stands first has had no job yet, which an empty last tells.
  const { id, last } = before!.order[0]!;
  expect(last).toBe('');
  await ask('POST api/team/turns', { kind: before!.kind, provider_id: id }, agent);
  const [after, ...others] = await turns();
  // Taking a job sends them to the end with a day beside their name, and the one who was second
  // moves up to the front.
  expect(after!.order.at(-1)).toMatchObject({ id, last: expect.stringMatching(/\d/) });
  expect(after!.order[0]!.id).toBe(before!.order[1]!.id);
  expect(others).toHaveLength(2);
});

test('a care link is for its number alone, costs what the listings cost, and opens no account of the team', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const text = 'sunset sail for 4 tomorrow, 30 samosas, a unicorn';
  const { lines, missing } = (await ask<BasketAnswer>('POST api/basket/parse', { text, planned: true })).body;
  // What counts is quantity times pack, so 30 samosas come out as 30 however many are in a pack.
  // What the town does not sell is named as missing instead of being dropped.
  expect([lines.map(({ qty, item }) => qty * item.pack!), missing]).toEqual([[4, 30], ['unicorn']]);
  // A price of 1 goes along with each line to show that it has no effect: the lines that come back
  // below have no price at all.
  const plan = lines.map(({ item, qty, day }) => ({ item_id: item.id, qty, date_for: day, price: 1 }));
  expect(plan[0]).toMatchObject({ date_for: townDay(1) });
  const link = (body: object) =>
    ask<CareLink>(
      'POST api/care/links',
      { name: 'Zuhura', note: 'See you at five', lines: plan, ...body },
      agent,
    );

  // The first number belongs to the team, whose people sign in by themselves; the second request
  // has no lines.
  expect((await link({ phone: '0700000005' })).status).toBe(409);
  expect((await link({ phone: '0712345678', lines: [] })).status).toBe(400);
  const { sent, url } = (await link({ phone: '0712345678' })).body;
  expect(sent).toBe(false);
  // The link's id stands in its care parameter, and opening it answers with a token for a session
  // and the lines of the plan.
  const open = () => ask<CareSession>(`POST api/care/links/${new URL(url).searchParams.get('care')}/session`);
  const { token, lines: cart } = (await open()).body;
  expect(cart).toEqual(plan.map(({ price, ...line }) => line));
  const { body: me } = await ask<{ user: object }>('GET api/me', undefined, { 'X-QZ-Token': token });
  // The number was typed as 0712345678 and is kept with the country in front.
  expect(me.user).toMatchObject({ phone: '254712345678', name: 'Zuhura', role: 'client' });
  // A link opens once; after that it is gone.
  expect((await open()).status).toBe(410);
});

test('a care link opens its plan and nothing else of a caller, who finds what was bought once they sign in', async () => {
  const { ask, signIn } = freshTown();
  const [agent, captain] = await Promise.all(
    ['agent', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { id: item_id } = (await ask<Town>('GET test/town?items')).body.items.find(
    ({ title }) => title === 'Bag cut from an old sail',
  )!;
  const { user } = (await ask<Me>('GET api/me', undefined, captain)).body;
  // Makes a link to the captain's number without giving a name, so the known name is used. The
  // agent tries it first and is refused, and that try must not use the link up, as the next call
  // still opens it.
  const session = async (who?: typeof agent) => {
    const plan = { phone: user.phone, lines: [{ item_id, qty: 1 }] };
    const { url } = (await ask<CareLink>('POST api/care/links', plan, agent)).body;
    const road = `POST api/care/links/${new URL(url).searchParams.get('care')}/session`;
    expect((await ask(road, undefined, agent)).status).toBe(403);
    return { 'X-QZ-Token': (await ask<CareSession>(road, undefined, who)).body.token };
  };
  const opened = await session();
  const me = async (who: typeof agent) => (await ask<Me>('GET api/me', undefined, who)).body;
  // The session shows the captain's name and number, yet none of their shops, ledger or orders: it
  // runs on an account of its own.
  expect(await me(opened)).toMatchObject({ user: { name: user.name, phone: user.phone }, shops: [] });
  expect((await ask('GET api/provider/ledger', undefined, opened)).status).toBe(404);
  expect((await ask('GET api/orders', undefined, opened)).body).toEqual([]);
  await ask('POST api/orders', { item_id, qty: 1, pay_now: false, phone: user.phone }, opened);
  expect((await ask('GET api/orders', undefined, opened)).body).toHaveLength(1);
  const pass = { kind: 'day', balance: 200, until: Date.now() + 3_600_000 };
  // A pass of 200 for each of the two accounts, the captain's own and the one behind the link, so
  // that the sum at the end shows whether they came together.
  const people = [user.id, (await me(opened)).user.id];
  await ask('POST test/town', { passes: people.map(person => ({ ...pass, person })) });
  // On a phone where they are signed in, the plan is for their own account.
  expect((await me(await session(captain))).user.id).toBe(user.id);

  // A code sent to the number proves whose it is. From then on the own account holds what was
  // bought through the link.
  const { dev_code: code } = (await ask<CodeSent>('POST api/auth/otp', { phone: user.phone, channel: 'sms' }))
    .body;
  const { token } = (await ask<SignIn>('POST api/auth/otp/verify', { phone: user.phone, code })).body;
  const own = { 'X-QZ-Token': token };
  const orders = (await ask<Order[]>('GET api/orders', undefined, own)).body;
  expect(orders.filter(({ item }) => item.id === item_id)).toHaveLength(1);
  // Both passes count now: 200 and 200 make 400.
  expect((await ask('GET api/boats/pass', undefined, own)).body).toMatchObject({ balance: 400 });
});

test('a skill that was checked shows in the work teams', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const unchecked = async () =>
    (await ask<{ teams: WorkTeam[] }>('GET api/teams', undefined, agent)).body.teams
      .flatMap(({ members }) => members)
      .filter(({ checked }) => !checked);
  // The first unchecked member gets the proof, and the others must stay as they were, in the same
  // order.
  const [first, ...rest] = await unchecked();
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  const skill = { provider_id: businesses.find(({ name }) => name === first!.name)!.id, kind: first!.role };
  // A skill without a proof is refused.
  expect((await ask('POST api/team/skills', { ...skill, proof: '' }, agent)).status).toBe(400);
  await ask('POST api/team/skills', { ...skill, proof: 'A wall that stands' }, agent);
  expect(await unchecked()).toEqual(rest);
});

test('a package price reaches its guest once the team has looked at it', async () => {
  const { ask, signIn } = freshTown('travel');
  const agent = await signIn('agent@zandrel.example');
  const guest = await signIn('amani.odhiambo@zandrel.example');
  const asks = async (who: typeof agent) =>
    (await ask<{ requests: PackageAsk[] }>('GET api/package-requests', undefined, who)).body.requests;
  const [{ id }] = (await asks(agent)) as [PackageAsk];
  expect(await asks(guest)).toMatchObject([{ status: 'open', can_answer: false }]);
  await ask(`POST api/package-requests/${id}/answer`, { price: 85_000 }, agent);
  // A request takes one answer; a second price comes too late and must not replace the first.
  expect((await ask(`POST api/package-requests/${id}/answer`, { price: 1 }, agent)).status).toBe(409);
  expect(await asks(agent)).toMatchObject([{ status: 'answered', price: 85_000, can_answer: false }]);
  const heard = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body.notes;
  // The answer alone tells the guest nothing. It has made a listing, found below by its price, and
  // the note goes out when the team sets that listing live.
  expect(await heard()).toEqual([]);
  const listing = (await ask<Town>('GET test/town?items')).body.items.find(({ price }) => price === 85_000)!;
  await ask(`POST api/team/items/${listing.id}/status`, { status: 'live' }, agent);
  expect(await heard()).toMatchObject([{ title: 'Your package price is here', link: `?item=${listing.id}` }]);
});

test('of a package for a week, the house is counted by its nights and a photographer once', async () => {
  const { ask, signIn } = freshTown('package');
  // Offers are emptied, so that no deal or rule changes the sum at the end.
  await ask('POST test/town', { playing: { host: 'silent' }, offers: { deals: [], rules: {} } });
  const { id: item_id } = (
    await ask<{ id: number }>('POST test/item', { title: 'Fort Lane House', price: 10_000 })
  ).body;
  await ask('POST test/item', { title: 'Family photos on the dunes', price: 9000 });
  const wish = { item_id, nights: 7, extras: ['photographer'], note: '' };
  await ask('POST api/package-requests', wish, await signIn('guest@zandrel.example'));
  const agent = await signIn('agent@zandrel.example');
  const { requests } = (await ask<{ requests: PackageAsk[] }>('GET api/package-requests', undefined, agent))
    .body;
  // Seven nights at 10,000 make 70,000, and the photographer adds 9,000 once: 79,000. Counted by
  // nights as well, the photos would bring it to 133,000.
  expect(requests.find(({ nights }) => nights === 7)?.usual).toBe(79_000);
});
