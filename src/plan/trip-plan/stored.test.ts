/*
 * Plays two phones that share a plan or a cart through a test server, and checks what each learns
 * of the other's payments. The friend writes with `friend.ask`; then this phone tells or asks with
 * the functions under test, and the result is read from the carts, the plan, the strip or the
 * server's record. Each test starts with a new town and a newly stored plan, but carts, orders,
 * picks and the open tab are shared state, which many tests empty or set back at their end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import type { OtherTrip } from '../../market/trips/other-trips';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import { K26 } from '../../places/seat-cart';
import { thingKey } from '../../places/sharing/same-thing';
import { keepShared } from '../../places/sharing/shared-carts';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { after } from '../../shell/hooks';
import { k26UndoGo } from '../../shell/parts/undo-bar';
import { S } from '../../shell/state';
import { bookedText, friendsBooked, isBooked } from '../booked';
import { toBookApart } from '../my-days/picked-lines';
import { dayPicks, k29Save } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { readDays } from './auto-days';
import { withFriends } from './friends-trips';
import { entryOf, thingOf } from './paid';
import { asPlan, changePlan, thePlan, v30PlanNew, v30PlanSave } from './plan';
import { replacing } from './replace';
import { planFriends, tellBooked, v30PlanStore, whatFriendsPaid } from './stored';
import { ordersOf, takeIn } from './together';
import type { TripPlan } from './types';

const DAY = townDay(2);
/**
 * Tests that share something else put its token here; `there` reads it at each call and so
 * follows.
 */
let token: string;
let friend: Awaited<ReturnType<ReturnType<typeof freshTown>['as']>>;
/**
 * Asks as the friend, so it shows what has reached the server and not what this phone merely
 * holds.
 */
const there = async () => ((await friend.ask('GET', `plans/t/${token}`)) as { data: Partial<TripPlan> }).data;

beforeEach(async () => {
  readPage();
  installServer();
  const town = freshTown();
  friend = await town.as('guest@zandrel.example');
  // What phones tell each other here, the town knows as paid.
  const [things, people] = [
    [71, 72, 74],
    [0, 7, 8, 9],
  ];
  // Four people times three things make twelve orders, and as many seats on sails. Person 0 is
  // this phone, 7 to 9 are friends. Thing 73 is left out on purpose of no test: an entry for it
  // has no paid order behind it here.
  await town.set({
    orders: people.flatMap(person =>
      things.map(id => ({
        code: `${id}-${person}`,
        person,
        date_for: DAY,
        status: 'completed',
        item: { id },
      })),
    ),
    sail_seats: people.flatMap(person => ['ours', 'theirs', 'held'].map(sail => ({ person, sail }))),
  });
  await svInit();
  // One thing with two names: slots and cart lines say `walk`, while entries on the server say 71,
  // as in `71@` and the date. A test that mixes them up finds no match.
  DB.items = [{ id: 'walk', srvId: 71, name: 'Lane walk', cat: 'experience' } as CatalogueItem];
  const days = [{ date: DAY, slots: { morning: { id: 'walk' } }, ev: [] }];
  v30PlanSave({ ...v30PlanNew(), from: DAY, to: DAY, title: 'Ours', days });
  // Comes last, as storing needs the running server and the plan saved just before. Its answer is
  // the token under which the friend reaches the plan.
  token = (await v30PlanStore())!;
});

test('what a friend cancels is told within a minute, also to who has gone on to the map', async () => {
  // Only `setTimeout` is faked: the minute can be skipped, while promises and the clock go on as
  // usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const paid = { [entryOf(`71@${DAY}`, 7)]: { by: 'Ali' } };
  await friend.ask('PUT', `plans/${token}`, { paid });
  S.tab = 'k12p';
  await planFriends(() => {});
  S.tab = 'ramani';
  // The same entry with null takes the payment back. It is sent after the tab has changed, so the
  // news has to reach somebody who no longer looks at the plan.
  await friend.ask('PUT', `plans/${token}`, { paid: { [Object.keys(paid)[0]!]: null } });
  const strip = () => document.querySelector('#toast');
  // Otherwise the next question could be answered from an earlier read, which still has the
  // payment.
  forgetReads();
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  await expect.poll(strip).toHaveTextContent('Your friend has cancelled this: Lane walk');
});

test('what comes back as it was sent is no news, also where a part of a day is empty', async () => {
  // An empty part can be null or absent. If the comparison took these for different, each answer
  // of the server would look like a change and redraw the screen.
  changePlan(({ days }) => Object.assign(days[0]!.slots, { evening: null }));
  await v30PlanStore();
  const redraw = vi.fn();
  await planFriends(redraw);
  expect(redraw).not.toHaveBeenCalled();
});

test('all screens that ask at once what friends have changed are drawn by the answer', async () => {
  const title = 'Our week';
  await friend.ask('PUT', `plans/${token}`, { title, data: { ...(await there()), title } });
  const screens = [vi.fn(), vi.fn()];
  // Both ask before either has an answer. Each redraw has to run exactly once: a screen whose
  // question was joined to the other's must not be forgotten, nor drawn twice.
  await Promise.all(screens.map(planFriends));
  expect(thePlan()?.title).toBe(title);
  expect(screens.map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test('what a friend is known to have booked leaves the cart, also when their link brings it again', async () => {
  const booked = { [`71@${DAY}`]: { by: 'Ali' } };
  await friend.ask('PUT', `plans/${token}`, { title: 'Ours', data: { ...(await there()), booked } });
  await planFriends();
  // The booking is already known from the first `planFriends`, and the record does not change
  // again. The line has to go all the same, so the cart must be compared at each asking and not
  // only when there is news.
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: DAY, tick: true, note: '', copied: 1 }];
  await planFriends();
  expect(V30.cart).toEqual([]);
});

/**
 * Its `k` has the form under which the server's record names a sail, so the same text serves as
 * pick and as thing in entries.
 */
const sail = (ref: string): DayPick => ({
  k: `sail:${ref}`,
  kind: 'sail',
  ref,
  d: DAY,
  t: 'Sunset sail',
  s: '16:00',
  p: 1500,
  unit: '',
  free: false,
});

/** Things by what the server says is booked of them, whoever has. */
const toldThere = async (): Promise<string[]> => Object.keys((await there()).booked!).map(thingOf);

const ordered = (code: string, id: number, date_for: string | null): Order =>
  ({ code, date_for, status: 'paid', item: { id, title: 'Lane walk' } }) as Order;

test('friends who share only a cart learn what the other has paid, and both pay once', async () => {
  v30PlanSave(null);
  const data = { title: 'Our trip', days: [], booked: { [`71@${DAY}`]: { by: 'Ali' } } };
  ({ token } = (await friend.ask('POST', 'plans', { title: data.title, data })) as { token: string });
  keepOrders([ordered('OLD', 73, null)]);
  // `before` names orders from before the sharing. OLD is for 73, which is shared, yet friends
  // must not hear of it as if it had been paid for them.
  keepShared(token, { things: [`71@${DAY}`, `72@${DAY}`, '73@'], before: ['OLD'] });
  const line = { id: 'walk', sid: 71, qty: 1, date: DAY, tick: true, note: '' };
  V30.cart = [{ ...line, copied: 1 }];
  await whatFriendsPaid();
  expect(V30.cart).toEqual([]);
  // What somebody wants for themselves beside that stays.
  V30.cart = [line];
  await whatFriendsPaid();
  expect(V30.cart).toHaveLength(1);

  // Only A is to be told: OLD came before the sharing, and 74 of order B is not among the shared
  // things.
  keepOrders([ordered('OLD', 73, null), ordered('A', 72, DAY), ordered('B', 74, DAY)]);
  await tellBooked();
  expect(await toldThere()).toEqual([`71@${DAY}`, `72@${DAY}`]);
  // Its hour has changed since.
  keepOrders([{ ...ordered('A', 72, DAY), time: '16:00' }]);
  await tellBooked();
  // The new hour has to land in the entry that person 0 already has for this thing.
  expect((await there()).booked![entryOf(`72@${DAY}`, 0)]).toMatchObject({ time: '16:00' });
  // Before the orders are read again, nobody hears that nothing is booked.
  const session = SV.token;
  // Under another session the kept orders say nothing about who is signed in now. If `tellBooked`
  // took them as the whole truth, it would withdraw the entry for 72.
  SV.token = friend.token;
  await tellBooked();
  SV.token = session;
  expect(await toldThere()).toHaveLength(2);

  // What a phone tells wrongly is left out.
  const booked = { [`71@${DAY}`]: null, '72@never': { by: 'Ali' }, [`73@${DAY}`]: { by: {} } };
  // An entry that is null, a thing whose date is no date, and a name that is an object: none of
  // the three may show up among the bookings of friends.
  await friend.ask('PUT', `plans/${token}`, { title: '', data: { ...data, booked } });
  await whatFriendsPaid();
  expect(friendsBooked()).toEqual({});
  keepOrders([]);
});

test('two who pay for the same thing at once are both in the record, and hear of one another', async () => {
  v30PlanSave(null);
  const thing = `71@${DAY}`;
  ({ token } = (await friend.ask('POST', 'plans', { title: '', data: { days: [] } })) as { token: string });
  keepShared(token, { things: [thing], many: { [thing]: 1 } });
  keepOrders([{ ...ordered('A', 71, DAY), qty: 1 }]);
  const paid = (who: number) => ({ [entryOf(thing, who)]: { by: `Friend ${who}`, qty: 1 } });
  // Three friends and this phone write at the same time for a thing wanted once. The person is
  // part of each entry's key, so no payment overwrites another, and the record ends with four
  // entries for one thing.
  const told = [7, 8, 9].map(who => friend.ask('PUT', `plans/${token}`, { paid: paid(who) }));
  await Promise.all([tellBooked(), ...told]);
  expect(await toldThere()).toEqual(Array(4).fill(thing));
  await whatFriendsPaid();
  // Whoever was heard first is named first.
  const says = /Already paid by (Friend [789](, |: )){3}Lane walk/;
  // The pattern leaves the order of the friends open, since the requests race. It fits "Already
  // paid by Friend 8, Friend 7, Friend 9: Lane walk" as well as any other order.
  await expect.poll(() => document.querySelector('#toast')).toHaveTextContent(says);

  // A server that keeps the record as the last phone has sent it: what was told here is told again.
  await friend.ask('PUT', `plans/${token}`, { title: '', data: { days: [], booked: paid(7) } });
  await whatFriendsPaid();
  await expect.poll(toldThere).toEqual([thing, thing]);
  keepOrders([]);
});

test('children and helpers come with one of two friends who each pay for some of them', async () => {
  const thing = `71@${DAY}`;
  keepShared(token, { things: [thing], many: { [thing]: 4 } });
  const paid = { by: 'Ali', qty: 2, kids: 2 };
  await friend.ask('PUT', `plans/${token}`, { paid: { [entryOf(thing, 7)]: paid } });
  const line = { id: 'walk', sid: 71, qty: 4, date: DAY, tick: true, note: '' };
  V30.cart = [{ ...line, kids: 3, helpers: 1, copied: 1 }];
  // Children are counted apart from the total: of 4 people 2 are paid, which leaves 2, and of 3
  // children 2 are paid, which leaves 1. The friend named no helpers, so the one helper stays.
  await whatFriendsPaid();
  expect(V30.cart).toMatchObject([{ qty: 2, kids: 1, helpers: 1 }]);
});

test('a friend who pays one of two boats of a day leaves the other one in the cart, and both are told apart', async () => {
  v30PlanSave(null);
  const data = { title: 'Our boats', days: [] };
  ({ token } = (await friend.ask('POST', 'plans', { title: data.title, data })) as { token: string });
  const hours = ['07:00', '16:00'];
  const line = { id: 'walk', sid: 71, qty: 1, date: DAY, note: '', copied: 1 };
  keepShared(token, { things: hours.map(time => thingKey(71, DAY, time)) });
  // Theirs leaves a little later by now.
  const paid = { [entryOf(`71@${DAY}`, 7)]: { by: 'Ali', qty: 1, time: '07:20' } };
  await friend.ask('PUT', `plans/${token}`, { paid });
  V30.cart = hours.map(time => ({ ...line, time }));
  // 07:20 equals neither hour in the cart. It is 20 minutes from the first boat and 8 hours 40
  // from the second, so the first has to leave.
  await whatFriendsPaid();
  expect(V30.cart).toMatchObject([{ time: '16:00' }]);

  // Same thing, same day and same person: only the hour tells these two orders apart, and still
  // each needs an entry of its own beside the friend's.
  keepOrders(hours.map((time, i) => ({ ...ordered(`${i}`, 71, DAY), time })));
  await tellBooked();
  const told = Object.values((await there()).booked!).map(({ time }) => time);
  expect(told).toEqual(['07:20', ...hours]);
  keepOrders([]);
  V30.cart = [];
});

test('of two boats the one that a friend has paid leaves, also where they have changed its hour', async () => {
  const lines = ['09:00', '17:00'].map(time => ({ id: 'walk', sid: 71, qty: 1, date: DAY, time, key: time }));
  keepShared(token, { things: lines.map(({ time }) => thingKey(71, DAY, time)) });
  V30.cart = lines.map(line => ({ ...line, note: '', copied: 1 }));
  // By the hour alone 15:30 would point to the wrong boat, being nearer to 17:00 than to 09:00.
  // `line` names the cart line that was paid and has to outweigh the hour.
  const paid = { [entryOf(`71@${DAY}`, 7)]: { by: 'Ali', time: '15:30', line: '09:00' } };
  await friend.ask('PUT', `plans/${token}`, { paid });
  await whatFriendsPaid();
  expect(V30.cart).toMatchObject([{ time: '17:00' }]);
  V30.cart = [];
});

test('two boats for one landing leave the cart once a friend has paid both', async () => {
  const lines = ['one', 'two'].map(key => ({ id: 'walk', sid: 71, qty: 1, date: DAY, time: '12:00', key }));
  keepOrders(lines.map(({ key, time }) => ({ ...ordered(key, 71, DAY), time, line: key })));
  // The orders are kept here only to let `ordersOf` build the entry, which is then sent as the
  // friend's. Just its first value is sent, so that one entry has to stand for both boats,
  // although thing and hour are the same.
  const paid = ordersOf(() => true);
  keepOrders([]);
  keepShared(token, { things: [thingKey(71, DAY, '12:00')] });
  V30.cart = lines.map(line => ({ ...line, note: '', copied: 1 }));
  await friend.ask('PUT', `plans/${token}`, { paid: { [entryOf(`71@${DAY}`, 7)]: Object.values(paid)[0] } });
  await whatFriendsPaid();
  expect(V30.cart).toEqual([]);
});

test('what a friend has paid leaves the cart, also when theirs calls it otherwise: it came from the plan, or was put there anew', async () => {
  // The names of the lines differ, but there is just one line for this thing. A `line` that
  // matches nothing must not keep it in the cart.
  const booked = { [`71@${DAY}`]: { by: 'Ali', line: 'theirs' } };
  await friend.ask('PUT', `plans/${token}`, { title: 'Ours', data: { ...(await there()), booked } });
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: DAY, note: '', copied: 1, key: 'ours' }];
  await planFriends();
  expect(V30.cart).toEqual([]);
});

test('who pays for what a friend is known to have paid hears of it once', async () => {
  const thing = `71@${DAY}`;
  const strip = document.querySelector<HTMLElement>('#toast')!;
  await friend.ask('PUT', `plans/${token}`, { paid: { [entryOf(thing, 7)]: { by: 'Ali', qty: 2 } } });
  await whatFriendsPaid();
  // Nothing of theirs is in the cart or paid yet, so there is nothing to say.
  expect(strip).toHaveTextContent('');
  // Their card page was open.
  keepOrders([{ ...ordered('A', 71, DAY), qty: 2 }]);
  await whatFriendsPaid();
  expect(strip).toHaveTextContent('Already paid by Ali: Lane walk. You have paid for it, too.');
  // Emptied by hand, so that any text found after the next asking would be a second telling.
  strip.textContent = '';
  await whatFriendsPaid();
  expect(strip).toHaveTextContent('');
  keepOrders([]);
});

test('seats on a sail that a friend has paid leave their cart; who takes one again wants it beside those', async () => {
  const seat = {
    token: 'ours',
    title: 'Sunset sail',
    day: DAY,
    at: '16:00',
    jetty: '',
    price: 1500,
    boat: 0,
  };
  const pay = (who: number) =>
    friend.ask('PUT', `plans/${token}`, { paid: { [entryOf('sail:ours', who)]: { by: 'Ali', people: 1 } } });
  K26.seats = [{ ...seat, seats: 2 }];
  // `leaveSeatsToFriends` notes the friends' count in `seen` only while the cart is open. The last
  // step of this test depends on that note.
  S.tab = 'cart';
  await pay(7);
  await whatFriendsPaid();
  expect(K26.seats).toMatchObject([{ seats: 1 }]);
  // What leaves the other cart at the same time is told with them.
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: DAY, note: '', copied: 1 }];
  await friend.ask('PUT', `plans/${token}`, { paid: { [entryOf(`71@${DAY}`, 8)]: { by: 'Ali' } } });
  // Now friends have two seats, which differs from the one in `seen`, so the remaining seat is
  // weighed again and goes.
  await pay(8);
  await whatFriendsPaid();
  expect([V30.cart, K26.seats]).toEqual([[], []]);
  expect(document.querySelector('#toast')).toHaveTextContent(
    'Your friend has booked this: Lane walk, Sunset sail',
  );
  // The count is still two, as noted in `seen`, so a seat taken now is meant as an extra one and
  // stays.
  K26.seats = [{ ...seat, seats: 1 }];
  await whatFriendsPaid();
  expect(K26.seats).toHaveLength(1);
  K26.seats = [];
  S.tab = 'ramani';
});

test('what a friend has booked for some leaves the rest to the others, also to who wanted less', async () => {
  v30PlanSave(null);
  DB.items[0]!.unit = 'person';
  const thing = `71@${DAY}`;
  const data = { days: [], booked: { [entryOf(thing, 7)]: { by: 'Ali', qty: 1, people: 1 } } };
  ({ token } = (await friend.ask('POST', 'plans', { title: '', data })) as { token: string });
  keepShared(token, { things: [thing], many: { [thing]: 4 } });
  const line = { id: 'walk', sid: 71, date: DAY, note: '', copied: 1 };
  // Four are wanted and Ali has paid for one, so three are open. Who had 4 keeps 3; who had 2
  // keeps both, as that is within the three.
  for (const [had, left] of [
    [4, 3],
    [2, 2],
  ]) {
    V30.cart = [{ ...line, qty: had!, people: had }];
    await whatFriendsPaid();
    expect(V30.cart).toMatchObject([{ qty: left, people: left }]);
  }
  // One of four is not the whole, so the thing does not count as booked yet.
  expect(isBooked(DB.items[0]!, DAY)).toBe(false);
  // Bea's entry has no `people`, only a `qty` of 3. With Ali's one that makes the four wanted, so
  // nothing is left to pay.
  await friend.ask('PUT', `plans/${token}`, { paid: { [entryOf(thing, 8)]: { by: 'Bea', qty: 3 } } });
  await whatFriendsPaid();
  expect(V30.cart).toEqual([]);
  expect(bookedText(DB.items[0]!, DAY)?.text).toBe('Booked by Ali, Bea');
});

// These lines have no `copied`. What ties them to the friend is either `inCart` of the plan, which
// uses the phone's name `walk`, or a pick on My days with the same `ref`.
test.each([
  ['the shared plan', () => void changePlan(plan => Object.assign(plan, { inCart: [`walk@${DAY}`] }))],
  ['My days', () => k29Save([{ ...sail('walk'), kind: 'it' }])],
])('what a friend has paid leaves the cart, too, when %s has put it there', async (_, put) => {
  const booked = { [`71@${DAY}`]: { by: 'Ali' } };
  await friend.ask('PUT', `plans/${token}`, { title: 'Ours', data: { ...(await there()), booked } });
  put();
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: DAY, tick: true, note: '' }];
  await whatFriendsPaid();
  expect(V30.cart).toEqual([]);
});

test('who looks hears what a friend has cancelled, also a seat on a sail', async () => {
  k29Save([sail('theirs')]);
  // A cancellation shows only as a difference between two askings: the first round makes both
  // bookings known, the second sends an empty record. The pick is what carries the title "Sunset
  // sail" here.
  for (const booked of [{ [`71@${DAY}`]: { by: 'Ali' }, 'sail:theirs': { by: 'Ali' } }, {}]) {
    await friend.ask('PUT', `plans/${token}`, { title: 'Ours', data: { ...(await there()), booked } });
    await whatFriendsPaid();
  }
  expect(document.querySelector('#toast')).toHaveTextContent(
    'Your friend has cancelled this: Lane walk, Sunset sail',
  );
  k29Save([]);
});

test('friends know what is booked also when its line has left the plan', async () => {
  let seats = [{ sail: 'held', tab: 0 } as OtherTrip];
  // The hook reads `seats` each time it runs, so the later assignment is enough to change what it
  // adds.
  after('otherTrips', 'sail seats', trips => [...trips, ...seats]);
  k29Save([sail('held')]);
  keepOrders([ordered('A', 71, DAY)]);
  await tellBooked();
  // Slots and picks are emptied, but order and seat still exist. Storing the plan must not drop
  // their entries.
  changePlan(({ days }) => Object.assign(days[0]!, { slots: {} }));
  k29Save([]);
  await v30PlanStore();
  expect(await toldThere()).toEqual([`71@${DAY}`, 'sail:held']);
  keepOrders([]);
  // With the order gone and the seat under another `tab`, nothing is held any more and both
  // entries have to go.
  seats = [{ ...seats[0]!, tab: 2 }];
  await tellBooked();
  expect((await there()).booked).toEqual({});
});

test('a friend’s plan brings its picks and its seats on a sail, and takes them along when it is given back', async () => {
  const [own, theirs] = [sail('own'), sail('theirs')];
  const data = {
    ...(await there()),
    picks: [theirs],
    booked: { [entryOf(theirs.k, 7)]: { by: 'Ali', people: 2 } },
  };
  const { token: other } = (await friend.ask('POST', 'plans', { title: 'Theirs', data })) as {
    token: string;
  };
  k29Save([own]);
  const keys = (): string[] => dayPicks().map(({ k }) => k);
  await replacing(
    () => takeIn(asPlan(data)!, other),
    () => {},
  );
  expect(keys()).toEqual([theirs.k, own.k]);
  // Who has booked nothing of it has not made it their own.
  await tellBooked();
  // `isOwn` counts a lent plan as own once `told` is set. Set without any booking, it would make a
  // plan merely looked at push the real one aside.
  expect(thePlan()?.told).toBeUndefined();
  // The friend's sail is booked by Ali, so only the own one is left to book.
  expect(toBookApart(dayPicks())).toEqual([own]);
  expect(withFriends([])).toMatchObject([{ title: 'Sunset sail', day: DAY, tab: 0 }]);
  // Runs what `offerBack` has kept. The brought picks leave before the old plan is saved, because
  // their list is in the plan that goes.
  k26UndoGo();
  expect(keys()).toEqual([own.k]);
  k29Save([]);
});

test('a plan that is opened before the server is there keeps what is on that day', async () => {
  const ev = ['Taarab night'];
  changePlan(({ days }) => Object.assign(days[0]!, { ev }));
  SV.on = false;
  await readDays(() => {});
  // Set back before the check, so that a failing one does not leave the server off for the next
  // test.
  SV.on = true;
  expect(thePlan()?.days).toMatchObject([{ ev }]);
});

test('a booking that is told while the plan is saved leaves it as it was saved', async () => {
  changePlan(plan => Object.assign(plan, { title: 'Our day' }));
  // Not awaited, so that saving and telling overlap. Neither may send back an older copy of the
  // other's part.
  const saved = v30PlanStore();
  keepOrders([ordered('A', 71, DAY)]);
  await Promise.all([saved, tellBooked()]);
  expect(await there()).toMatchObject({ title: 'Our day' });
  expect(await toldThere()).toEqual([`71@${DAY}`]);
  keepOrders([]);
});

test('what a friend sends between reading the plan and sending it stays', async () => {
  const { fetch } = window;
  const title = 'Our week';
  const theirs = { title, data: { ...(await there()), title } };
  changePlan(plan => Object.assign(plan, { pace: 'full' }));
  // Lets the friend write in the gap: the first PUT of this phone is held until theirs is through.
  // The pace from here and the title from there must both survive.
  window.fetch = async (what, how) => {
    if (how?.method === 'PUT') {
      // Put back first, or a PUT of the friend through the same `fetch` would land here again
      // without end.
      window.fetch = fetch;
      await friend.ask('PUT', `plans/${token}`, theirs);
    }
    return fetch(what, how);
  };
  await v30PlanStore();
  expect(await there()).toMatchObject({ pace: 'full', title });
});
