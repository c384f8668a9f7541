/*
 * Plays whole bookings through the routes of a fresh town and reads which notes reach whom. Each
 * test signs in its people with `people`, changes the town where the case needs it, and then lets
 * them book, answer or cancel. Notes are read through `heard`, which gives each of them only once,
 * so a test calls it beforehand to drop what does not matter. Where somebody has no account, the
 * words to look for are "Pass it on to", with a name and number, in the note of whoever stands in.
 */
import { expect, test } from 'vitest';
import type { AirportBooked } from '../../src/boats/airport/types';
import type { CaptainFeed } from '../../src/boats/captains/types';
import type { BoatRide } from '../../src/boats/taxi/types';
import type { NewVendor } from '../../src/business/agents/types';
import type { CareSession } from '../../src/market/basket/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import type { CodeSent, ServerNote } from '../../src/me/types';
import type { TeamWait } from '../../src/server/account/desks';
import type { Me, SignIn } from '../../src/server/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { CareLink } from '../../src/staff/planning/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/** Who has no account hears of it through somebody else; and what is theirs does not become that other one's. */

const DAY = townDay(4);
const HOUR = 3_600_000;
/**
 * Belongs to no account that these tests sign in, so what is meant for this number has to go
 * through somebody else.
 */
const COUSIN = '254799000111';

async function people() {
  const { ask, signIn } = freshTown('stands-in');
  await ask('POST test/town', { playing: { captains: 'silent', host: 'silent', mode: 'mock' } });
  // Signs somebody in and ties their head to `say`, so that several people can act in turn in one
  // town; the bare `ask` sends no head.
  const person = async (name: string) => {
    const head = await signIn(`${name}@zandrel.example`);
    const say = <T = object>(road: string, body?: object) => ask<T>(road, body, head);
    const { user } = (await say<Me>('GET api/me')).body;
    /** The notes that have come since the last look. */
    let seen = new Set<number>();
    const notes = async () => (await say<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes;
    // Gives what is new since the last call, told apart by id alone, as "title: body". The second
    // of two calls in a row gives an empty list, so keep the result if it is needed twice.
    const heard = async () => {
      const all = await notes();
      const fresh = all.filter(({ id }) => !seen.has(id)).map(({ title, body }) => `${title}: ${body}`);
      seen = new Set(all.map(({ id }) => id));
      // The tests compare in the order in which things happened, the oldest first.
      return fresh.reverse();
    };
    // Whatever is there right after signing in counts as seen; the first look in a test starts
    // from here.
    await heard();
    return { say, user, heard };
  };
  // `town` asks anew each time. What a test changes in the answer has to go back with `POST
  // test/town` before the routes are asked again.
  return { ask, person, town: async () => (await ask<Town>('GET test/town')).body };
}

/** A boat of the captain that is to fetch somebody from the airport, sailed under this number. */
async function fetched(captain_phone: string, more: object = {}) {
  // Leads a ride up to the point where it has a captain: the boat gets its number first, then the
  // guest books, and the owner goes online and accepts. The notes of all this are left unread, for
  // the tests to look at.
  const { ask, person, town } = await people();
  const [owner, guest] = [await person('captain'), await person('visitor')];
  const { boats } = await town();
  const own = boats.filter(one => one.owner === owner.user.id && one.status === 'live');
  const boat = own.find(one => one.class === 'slow')!;
  boat.captain_phone = captain_phone;
  await ask('POST test/town', { boats });
  const flight = { direction: 'arrive', flight: '8150', at: `${DAY} 12:00`, jetty: 'shela' };
  const wish = { ...flight, people: 2, bags: 2, kind: 'private', class: 'slow', sign: '', pay: 'cash' };
  // `more` comes last, so that a test can add to the wish, as with `comes`, or replace a part of
  // it.
  const { body } = await guest.say<AirportBooked>('POST api/airport', { ...wish, phone: '', ...more });
  const { code } = body.ride;
  await owner.say(`POST api/boats/${boat.id}/live`, { online: true, lat: -2.27, lng: 40.9 });
  await owner.say(`POST api/boats/rides/${code}/accept`, { boat: boat.id });
  return { ask, owner, guest, boat, code };
}

// The owner accepts the ride himself and still reads "You are booked", since that word is meant
// for the cousin, who has no account.
test('the owner of a boat hears for the cousin who sails it, whatever becomes of the ride', async () => {
  const { owner, guest, code } = await fetched(COUSIN);
  await guest.say(`POST api/airport/${code}/time`, { at: `${DAY} 16:00` });
  await guest.say(`POST api/boats/rides/${code}/cancel`);
  const passedOn = ['You are booked', 'Your guest comes at another time', 'Ride cancelled'];
  // Exactly four notes, in this order: the request, which is for the owner himself, then one each
  // for the booking, the new hour and the cancellation, all three with the cousin's number.
  expect(await owner.heard()).toEqual([
    expect.stringContaining('A boat is wanted'),
    ...passedOn.map(title => expect.stringMatching(new RegExp(`^${title}: .*Pass it on to .* \\+${COUSIN}`))),
  ]);
});

test('a mother for whom her son has asked for the boat is called, and her link tells the hour and the captain', async () => {
  const comes = { name: 'Mama Asha', phone: '0799 000 222' };
  const { ask, owner, guest: son, boat, code } = await fetched('', { comes });
  // One note and not two: the son has a letter of his own, with the money in it, and `tellEach`
  // adds his mother's line to that instead of sending another. Her 0799 000 222 is read as
  // +254799000222.
  expect(await son.heard()).toEqual([
    expect.stringMatching(/KES [\d,]+ in cash to the captain.*Pass it on to Mama Asha · \+254799000222/),
  ]);
  const { share_url } = (await son.say<BoatRide>(`GET api/boats/rides/${code}`)).body;
  // Asked without anybody's head: the `trip` in the link is enough for her to read the ride.
  const { body } = await ask<BoatRide>(`GET api/boats/share/${new URL(share_url!).searchParams.get('trip')}`);
  const told = { flight: '8150', for_at: expect.any(Number), captain_phone: owner.user.phone };
  expect(body).toMatchObject(told);
  // The captain's feed names her who stands at the jetty, not the son who has booked.
  const { active } = (await owner.say<CaptainFeed>(`GET api/boats/${boat.id}/feed`)).body;
  expect(active).toMatchObject([{ guest: { name: 'Mama Asha', phone: '254799000222' } }]);
});

test('when whoever has booked has left, the town’s team hears for the guest without an account', async () => {
  const { ask, person, town } = await people();
  const [agent, captain] = [await person('agent'), await person('captain')];
  const son = await person('visitor');
  const item = (await town()).items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const comes = { name: 'Mama Asha', phone: '0799 000 222' };
  const wish = { item_id: item.id, qty: 1, date_for: DAY, pay_now: true, phone: '0700000001', comes };
  const { code } = (await son.say<OrderAnswer>('POST api/orders', wish)).body.order!;
  const { orders } = await town();
  // No account has the number -1, so the order looks as if the son had left. `standsIn` then finds
  // nobody who is still here and falls back on the town's staff.
  await ask('POST test/town', {
    orders: orders.map(one => (one.code === code ? { ...one, person: -1 } : one)),
  });
  // Drops what the agent has heard of the order so far; what is found below comes from the
  // cancellation.
  await agent.heard();
  await captain.say(`POST api/orders/${code}/status`, { status: 'cancelled' });
  expect((await agent.heard()).join()).toContain('Pass it on to Mama Asha · +254799000222');
});

// The same rule as for the airport, for a ride that is asked for directly: whoever comes is the
// one to call.
test('who sails with a boat taxi that somebody else has asked for is called by its captain', async () => {
  const { person, town } = await people();
  const [owner, son] = [await person('captain'), await person('visitor')];
  const way = { from: 'shela', to: 'zandrel-main', kind: 'private', class: 'slow', seats: 1, pay: 'cash' };
  const comes = { name: 'Mama Asha', phone: '0799 000 222' };
  const { code } = (await son.say<BoatRide>('POST api/boats/rides', { ...way, comes })).body;
  const boat = (await town()).boats.find(one => one.owner === owner.user.id && one.class === 'slow')!;
  await owner.say(`POST api/boats/${boat.id}/live`, { online: true, lat: -2.27, lng: 40.9 });
  // The ride was asked for without naming a boat; accepting it ties it to this one, in whose feed
  // it is then looked up.
  await owner.say(`POST api/boats/rides/${code}/accept`, { boat: boat.id });
  const { active } = (await owner.say<CaptainFeed>(`GET api/boats/${boat.id}/feed`)).body;
  expect(active).toMatchObject([{ guest: { name: 'Mama Asha', phone: '254799000222' } }]);
});

test('a child reads whom to tell when their seat could not be booked and the parent has no account', async () => {
  const { ask, person } = await people();
  const child = await person('visitor');
  await child.say('POST api/boats/pass/buy', { kind: 'month', amount: 3000, phone: '0712345678' });
  await child.say('POST api/boats/runs/5/standing', { days: 'daily', seats: 1, guardian_phone: COUSIN });
  const { passes } = (await ask<Town>('GET test/town?passes')).body;
  // Emptied only after the standing seat has been agreed on, so that the booking fails later for
  // want of money and not at once.
  await ask('POST test/town', { passes: passes!.map(pass => ({ ...pass, balance: 0, bonus: 0 })) });
  await child.heard();
  await ask('POST test/wait', { ms: 24 * HOUR });
  // The guardian was given by number alone, so `tellEach` writes "them" in place of a name.
  expect((await child.heard())[0]).toMatch(
    /Your seat could not be booked.*Pass it on to them · \+254799000111/,
  );
});

test('what a captain suggests goes with its allergies to who can approve it, and a no comes back', async () => {
  const { ask, person, town } = await people();
  const [captain, guest] = [await person('captain'), await person('guest')];
  const { items } = await town();
  const named = (title: string) => items.find(item => item.title === title)!;
  // Takes a box that is live and has a price, whatever it is called; the sail is found by its
  // title.
  const box = items.find(({ kind, price, status }) => kind === 'food.box' && price > 0 && status === 'live')!;
  const sail = { item_id: named('Sunset dhow sail from Shela').id, qty: 1, date_for: DAY, pay_now: true };
  const { code } = (await guest.say<OrderAnswer>('POST api/orders', { ...sail, phone: '0700000001' })).body
    .order!;
  const suggest = () =>
    captain.say<{ id: number }>(`POST api/food/${code}/asks`, { item_id: box.id, qty: 2, note: 'No nuts' });
  await guest.heard();
  const { id } = (await suggest()).body;
  expect(await guest.heard()).toEqual([expect.stringContaining('No nuts')]);
  // Clears what the captain has heard of the order itself, so that the next look holds nothing but
  // the answer.
  await captain.heard();
  await guest.say(`POST api/food/asks/${id}`, { action: 'decline' });
  expect(await captain.heard()).toEqual([expect.stringMatching(/^Your guest does not want this: .*No nuts/)]);
  const { orders } = await town();
  // 0 stands for a guest without an account. Nobody could approve the suggestion then, so the same
  // request is refused with 409.
  await ask('POST test/town', {
    orders: orders.map(one => (one.code === code ? { ...one, person: 0 } : one)),
  });
  expect((await suggest()).status).toBe(409);
});

test('who has signed up a business without the app hears of its guests, and the team sees that nobody has answered', async () => {
  const { ask, person, town } = await people();
  const [field, agent, guest] = [await person('field'), await person('agent'), await person('guest')];
  const shop = { owner_name: 'Zuhura', phone: '0712000111', name: 'Zuhura Massage', category: 'service' };
  const { slug } = (await field.say<NewVendor>('POST api/agent/vendors', shop)).body.shop;
  const { businesses } = await town();
  const business = businesses.find(one => one.slug === slug)!;
  business.status = 'live';
  // Hosts are played as accepting here, and the order still has to stay unanswered: a business
  // that somebody has signed up is not answered for by the town.
  await ask('POST test/town', { businesses, playing: { host: 'accepts', mode: 'mock' } });
  const title = 'Sunset dhow sail from Shela';
  const { id } = (
    await ask<{ id: number }>('POST test/item', { title, business: business.id, boat_id: undefined })
  ).body;
  const wish = { item_id: id, qty: 1, date_for: DAY, pay_now: true, phone: '0700000001' };
  const { code } = (await guest.say<OrderAnswer>('POST api/orders', wish)).body.order!;
  // `peopleOf` finds neither owner nor staff for the shop and gives it with its own number
  // `through` whoever signed it up.
  expect(await field.heard()).toEqual([
    expect.stringMatching(/Pass it on to Zuhura Massage · \+254712000111/),
  ]);
  // After four hours the order is still only paid. The field agent is reminded, and the team finds
  // its code among those that wait.
  await ask('POST test/wait', { ms: 4 * HOUR });
  expect((await guest.say<Order>(`GET api/orders/${code}`)).body.status).toBe('paid');
  expect((await field.heard())[0]).toMatch(/^A guest waits for your answer/);
  const { waits } = (await agent.say<{ waits: TeamWait[] }>('GET api/team/today')).body;
  expect(waits.map(one => one.code)).toContain(code);
});

test('the front desk hears of a booking as its owner does', async () => {
  const { ask, person, town } = await people();
  const [owner, desk, guest] = [await person('captain'), await person('visitor'), await person('guest')];
  const { businesses, items } = await town();
  const item = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  // `peopleOf` takes in staff only where `worksFor` lets them work on bookings; this role has to
  // be one of those.
  businesses.find(({ id }) => id === item.business)!.staff = [{ person: desk.user.id, role: 'front desk' }];
  await ask('POST test/town', { businesses });
  const wish = { item_id: item.id, qty: 1, date_for: DAY, pay_now: true, phone: '0700000001' };
  const { code } = (await guest.say<OrderAnswer>('POST api/orders', wish)).body.order!;
  await guest.say(`POST api/orders/${code}/status`, { status: 'cancelled' });
  const heard = await desk.heard();
  // One note for the booking and one for its cancellation. The owner must have read the very same
  // words.
  expect(heard).toHaveLength(2);
  expect(await owner.heard()).toEqual(heard);
});

test('a plan that was made with a host’s number stays its guest’s, whoever signs in with that number', async () => {
  const { ask, person, town } = await people();
  const [agent, host] = [await person('agent'), await person('captain')];
  const { id: item_id } = (await town()).items.find(({ title }) => title === 'Bag cut from an old sail')!;
  const { phone } = host.user;
  // Makes a plan with the host's number and opens it, giving the head of that session. Whoever
  // orders with this head is the plan's guest, not the host.
  const opened = async (plan: object) => {
    const wish = { phone, lines: [{ item_id, qty: 1 }], ...plan };
    const { url } = (await agent.say<CareLink>('POST api/care/links', wish)).body;
    const link = new URL(url).searchParams.get('care');
    // It is opened on the host's own phone.
    const { token } = (await host.say<CareSession>(`POST api/care/links/${link}/session`)).body;
    return { 'X-QZ-Token': token };
  };
  // One plan carries a name and the other is marked as lent; both have the same number, and
  // neither may end up with the host.
  const guests = [await opened({ name: 'Ingrid' }), await opened({ lent: true })];
  for (const guest of guests) await ask('POST api/orders', { item_id, qty: 1, pay_now: false, phone }, guest);
  // The answer itself holds the code, so the test can sign in with the number as its holder would.
  const { dev_code: code } = (await ask<CodeSent>('POST api/auth/otp', { phone, channel: 'sms' })).body;
  const { token } = (await ask<SignIn>('POST api/auth/otp/verify', { phone, code })).body;
  const orders = async (who: Record<string, string>) =>
    (await ask<Order[]>('GET api/orders', undefined, who)).body;
  // Only this item is looked for, as the host may have other orders.
  expect((await orders({ 'X-QZ-Token': token })).filter(({ item }) => item.id === item_id)).toEqual([]);
  // One each: the two guests do not see each other's order either, though all gave the same
  // number.
  for (const guest of guests) expect(await orders(guest)).toHaveLength(1);
});
