/*
 * Checks how many people a booking may bring, both when it is made and when its boat later becomes
 * smaller. The tests set up a town, send orders as different guests and read the answers, where
 * the order of requests matters because places already paid for count against the next guest.
 * boatFor serves the two tests in which a captain lowers the capacity and has to say what becomes
 * of those who booked before. The last two look at a trip whose boat was sold meanwhile, and at
 * the head count that a captain reads in the morning.
 */
import { expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** Nobody books for more people than fit: everybody counts who sits, sleeps or stands there. */

const DAY = townDay(9);
const phone = '0712345678';
/**
 * The refusal when others have taken places, as opposed to 'At most …', which is about a party too
 * big even for an empty boat or dorm.
 */
const left = (count: number, wanted: number) =>
  `Only ${count} left on ${nice(DAY)}: not enough for ${wanted}`;

// The wishes of a row build on each other. On the shared sail 6 people and 3 helpers take nine
// places; that just one is left then means that ten count, fewer than the listing's max_people of
// 12. In the dorm of 4, the refused 8 take nothing, 3 leave one bed, 2 are too many and 1 fits.
test.each([
  [
    'a whole boat',
    { cat: 'experience', unit: 'boat', max_people: 8 },
    [
      [{ people: 8, kids: 6 }, 'At most 8 people go together'],
      [{ people: 6, kids: 1, helpers: 2 }, 'At most 8 people go together'],
      [{ people: 6, kids: 2 }, ''],
    ],
  ],
  [
    'a shared sail',
    { cat: 'experience', unit: 'person', max_people: 12, boat_id: 13 },
    [
      [{ people: 6, helpers: 3 }, ''],
      [{ people: 2 }, left(1, 2)],
      [{ people: 1 }, ''],
    ],
  ],
  [
    'a dorm',
    { cat: 'stay', unit: 'person', guests: 4 },
    [
      [{ people: 8 }, 'At most 4 people go together'],
      [{ people: 3 }, ''],
      [{ people: 2 }, left(1, 2)],
      [{ people: 1 }, ''],
    ],
  ],
] as const)('%s takes as many as fit, whoever has paid', async (_, its, wishes) => {
  const { ask, signIn } = freshTown('fits');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const about = { id: 1, title: 'It', price: 900, business: 1, status: 'live', changed: 0 };
  const items = [{ ...about, book_type: 'instant', more: {}, ...its }];
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items });
  for (const [at, [facts, why]] of wishes.entries()) {
    const guest = await signIn(`guest${at}@zandrel.example`);
    // Only the shared sail is sold by the head. A boat is one piece and a dorm is booked for one
    // night, so there the number of people is known from the facts alone.
    const qty = its.cat === 'experience' && its.unit === 'person' ? facts.people : 1;
    const wish = { item_id: 1, qty, people: facts.people, facts, date_for: DAY, pay_now: true, phone };
    // An accepted order has no error and gives '', the text that the table expects for it.
    expect((await ask('POST api/orders', wish, guest)).body.error ?? '').toBe(why);
  }
});

/** Its captain says that the boat of a listing takes five from now on. */
async function boatFor(
  ask: ReturnType<typeof freshTown>['ask'],
  id: number,
  captain?: Record<string, string>,
) {
  const { items, boats } = (await ask<Town>('GET test/town')).body;
  const boat = boats.find(one => one.id === items.find(item => item.id === id)!.boat_id)!;
  const { name, lifejackets, home_jetty, page } = boat;
  const { photos: _, ...story } = page!;
  const form = { ...story, name, lifejackets, home_jetty, capacity: '5', taxi_on: true };
  // The form is built once and sent again with each call; promised says by order code what becomes
  // of that booking: 'keep', 'day' or 'off'.
  return (promised: object = {}) =>
    ask<{ now: { code: string; ways: string[] }[]; error?: string }>(
      `PATCH api/fleet/boats/${boat.id}`,
      { ...form, promised },
      captain,
    );
}

// Two parties of 4 make 8 on a boat that will take 5, so both cannot be kept. With one of them
// moved to another day, 4 remain and the change goes through.
test('of those who share a boat only as many can be kept as it takes from now on', async () => {
  const { ask, signIn } = freshTown('kept');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, orders: [] });
  const title = 'Sunset dhow sail from Shela';
  const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  const codes: string[] = [];
  for (const name of ['guest', 'field']) {
    const who = await signIn(`${name}@zandrel.example`);
    const wish = { item_id: id, qty: 4, date_for: DAY, pay_now: true, phone };
    codes.push((await ask<OrderAnswer>('POST api/orders', wish, who)).body.order.code);
  }
  const captain = await signIn('captain@zandrel.example');
  const smaller = await boatFor(ask, id, captain);
  const [first, second] = codes as [string, string];
  // The refused change comes first and must leave both orders as they were, or the second answer
  // would have nothing to decide.
  expect((await smaller({ [first]: 'keep', [second]: 'keep' })).body.error).toContain(`on ${nice(DAY)}`);
  expect((await smaller({ [first]: 'keep', [second]: 'day' })).status).toBe(200);
});

test('whoever no longer fits on a smaller boat is asked about, and hears of it; nobody else can book for as many', async () => {
  const { ask, signIn } = freshTown('smaller');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, orders: [] });
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const title = 'Sunset dhow sail from Shela';
  const { id } = (await ask<{ id: number }>('POST test/item', { title, unit: 'boat', max_people: 12 })).body;
  // The boat is sold whole, so qty stays 1 and facts.people carries the size of the party.
  const book = (who: typeof guest, date_for: string, people: number) => {
    const wish = { item_id: id, qty: 1, date_for, facts: { people }, pay_now: true, phone };
    return ask<OrderAnswer & { error?: string }>('POST api/orders', wish, who);
  };
  const most = 12;
  const all = (await book(guest, DAY, most)).body.order.code;
  await book(other, townDay(10), 4);
  const smaller = await boatFor(ask, id, captain);
  // Asked without promises, the change answers with those who need one. The list has to match in
  // length as well, so the party of 4 on the other day, which still fits on a boat for 5, must not
  // be in it.
  expect((await smaller()).body.now).toMatchObject([{ code: all, ways: ['off'] }]);
  expect((await smaller({ [all]: 'off' })).status).toBe(200);
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  const told = notes.find(({ title }) => title === 'Money goes back to you');
  expect(told!.body).toContain('The boat takes fewer people now');
  // The listing was made with max_people 12, but the smaller boat now sets the limit.
  expect((await book(guest, DAY, most)).body.error).toBe('At most 5 people go together');
});

test('who pays late for a trip of several businesses has the money back when its boat was sold meanwhile', async () => {
  const { ask, signIn } = freshTown('late');
  await ask('POST test/town', { playing: { host: 'silent' }, orders: [] });
  const [guest, other] = await Promise.all(['guest', 'field'].map(name => signIn(`${name}@zandrel.example`)));
  await ask('GET api/shared-trips');
  const { partner_trips = [], items } = (await ask<Town>('GET test/town')).body;
  const trip = partner_trips.find(({ token }) => token === 'islands-together')!;
  const sold = items.find(({ id }) => id === trip.parts[0]!.item)!;
  const join = () => ask(`POST api/shared-trips/${trip.token}/join`, { people: 2, phone }, guest);
  expect((await join()).status).toBe(200);
  const { time } = trip.parts[0]!;
  // The listing is given the trip's own hour, so that the other guest can buy the very departure
  // that the trip relies on.
  await ask('POST test/item', { title: sold.title, more: { ...sold.more, times: [time] } });
  const wish = { item_id: sold.id, qty: 12, date_for: trip.starts, facts: { time }, pay_now: true, phone };
  expect((await ask('POST api/orders', wish, other)).status).toBe(200);
  // By now the trip was joined and its boat sold to somebody else, in this order; the time that
  // passes lets the outcome show in the town.
  await ask('POST test/wait', { ms: 10_000 });
  const { places = [], sent_back = [] } = (await ask<Town>('GET test/town')).body;
  // No place of this trip may be left that has not gone back. An empty list would pass too, so the
  // next line asks for money that was really returned.
  expect(places.filter(one => one.trip === trip.id && !one.back)).toEqual([]);
  expect(sent_back.length).toBeGreaterThan(0);
});

test('whoever gets a boat ready in the morning reads how many come', async () => {
  const { ask, signIn } = freshTown('morning');
  const captain = await signIn('captain@zandrel.example');
  const { id } = (await ask<{ user: { id: number } }>('GET api/me', undefined, captain)).body.user;
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [id] };
  const about = { cat: 'experience', price: 900, business: 1, status: 'live', changed: 0 };
  const items = ['boat', 'person'].map((unit, at) => ({ ...about, id: at + 1, title: `By ${unit}`, unit }));
  const order = {
    status: 'confirmed',
    person: 0,
    business: 1,
    cat: 'experience',
    date_for: townDay(),
    note: '',
  };
  // A is one boat with 9 + 2 + 1 = 12 people. B is sold by the head, so its qty of 2 counts as
  // people and one kid makes 3. C says nothing about people, so its 3 boats are shown instead.
  const orders = [
    {
      ...order,
      code: 'A',
      item: { id: 1, title: 'By boat' },
      qty: 1,
      facts: { people: 9, kids: 2, helpers: 1 },
    },
    { ...order, code: 'B', item: { id: 2, title: 'By person' }, qty: 2, facts: { kids: 1 } },
    { ...order, code: 'C', item: { id: 1, title: 'By boat' }, qty: 3 },
  ];
  await ask('POST test/town', { businesses: [host], items, orders });
  const { preview } = (await ask<{ preview: string }>('GET api/provider/morning', undefined, captain)).body;
  expect(preview.match(/.*By.*/g)).toEqual(['By boat · 12 people', 'By person · 3 people', '3 × By boat']);
});
