/*
 * Checks that a payment holds for what its payer has read, and not for the sum alone. `SOLD`
 * prepares each kind of thing and gives the path, the body and a `reads` that fetches its terms.
 * The first test reads them, changes the town and then pays with the old terms, which must be
 * refused with words for what is different. The second changes nothing and must succeed. Each run
 * has a town of its own, as payments and changes leave their traces in it.
 */
import { expect, test } from 'vitest';
import type { SailList } from '../../../src/boats/sails/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { Bundle } from '../../../src/market/offers/types';
import type { ShareView, Split } from '../../../src/market/split/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import {
  asRead,
  type Terms,
  termsOf,
  termsOfBundle,
  termsOfRide,
  termsOfSeats,
  termsOfShare,
  termsOfTrip,
} from '../../../src/places/orders/terms';
import type { GroupTrip } from '../../../src/plan/group-trips/types';
import type { SharedTrip, SharedTripRow } from '../../../src/plan/shared-trips/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * `listing` finds the item by this title, so it has to be the one under which `guestTown` adds it.
 */
const SAIL = 'Sunset dhow sail from Shela';
const phone = '0712 345 678';
const [soon, later] = [townDay(9), townDay(10)];
const other = (day: string): string => `It is on ${nice(day)} now`;

/**
 * A town with a sail at 09:30 and a guest who is signed in, together with the helpers that act for
 * that guest.
 */
async function guestTown() {
  const { ask, signIn } = freshTown('terms');
  await ask('POST test/town', { playing: { host: 'silent' } });
  const guest = await signIn('guest@zandrel.example');
  const get = async <T>(path: string): Promise<T> => (await ask<T>(`GET api/${path}`, undefined, guest)).body;
  const post = <T>(path: string, body: object) => ask<T & { now?: number }>(`POST api/${path}`, body, guest);
  const more = { times: ['09:30'] };
  const { id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, more })).body;
  // `wish` is spread last, so a caller can replace the day or the number.
  const book = async (wish: object = {}) =>
    (await post<OrderAnswer>('orders', { item_id: id, qty: 2, date_for: soon, ...wish })).body.order;
  // Hands the whole present town to `news`, but sends only the fields that it returns.
  const change = async (news: (town: Town) => Partial<Town>) =>
    ask('POST test/town', news((await ask<Town>('GET test/town')).body));
  return { get, post, id, book, change };
}

type Guest = Awaited<ReturnType<typeof guestTown>>;

/**
 * `reads` is a function, so that the test decides when the terms are fetched: after the thing
 * exists and before the town changes.
 */
interface Sold {
  path: string;
  body?: object;
  /** As the app has read it. */
  reads(): Promise<Terms[]>;
}

/**
 * Takes the new fields first and the town later, so that a row of the table can hold the change
 * before there is a town. The other items go back as they were, since the list is sent as a whole.
 */
const listing = (more: Partial<Town['items'][0]>) => (town: Town) => ({
  items: town.items.map(one => (one.title === SAIL ? { ...one, ...more } : one)),
});
/**
 * Changes only the last order of the list, taken to be the one booked last. Of several orders the
 * earlier one therefore stays as it was read.
 */
const order = (more: Partial<Order>) => (town: Town) => ({
  orders: town.orders.map((one, at) => (at === town.orders.length - 1 ? { ...one, ...more } : one)),
});
/**
 * Every business gets the same rule, so nobody needs to know which one the sail belongs to.
 */
const rule =
  (key: string) =>
  ({ businesses, offers }: Town) => ({
    offers: { ...offers!, rules: Object.fromEntries(businesses.map(({ slug }) => [slug, key])) },
  });

/**
 * The keys are also the names in the test titles, and the rows of the first table refer to them.
 */
const SOLD: Record<string, (guest: Guest) => Promise<Sold>> = {
  async 'a booking'({ id, change }) {
    // Set before the reading, so that `none` in the table is a real change of the rule.
    await change(rule('free48'));
    const body = { item_id: id, qty: 2, date_for: soon, note: 'Time 09:30', pay_now: true, phone };
    // No order exists yet to be read, so the terms are written by hand. 5,000 for two is 2,500
    // each; with the new price of 3,000 the same booking costs 6,000, as the table expects.
    const read = { what: SAIL, sum: 5000, day: soon, time: '09:30', rule: 'free48' };
    return { path: 'orders', body, reads: async () => [read] };
  },
  async 'an order in My trips'({ book, get }) {
    const { code } = await book();
    return { path: `orders/${code}/pay`, reads: async () => [termsOf(await get<Order>(`orders/${code}`))] };
  },
  async 'several orders'({ book, get }) {
    const codes = [(await book()).code, (await book({ date_for: townDay(11) })).code];
    // Reads all orders of the guest, while `codes` names two: this fits only as long as the guest
    // has no others.
    const reads = async () => (await get<Order[]>('orders')).map(termsOf);
    return { path: 'cart/pay', body: { codes }, reads };
  },
  async 'a share'({ book, post, get }) {
    const people = [{ name: 'Asha', phone: '0712 000 001' }];
    const { shares } = (await post<Split>(`orders/${(await book()).code}/split`, { people })).body;
    const path = `split/${shares[1]!.token}`;
    // The terms come from the share's own view, so a change to the order behind it has to show
    // there too.
    return { path: `${path}/pay`, reads: async () => [termsOfShare(await get<ShareView>(path))] };
  },
  async 'a group trip'({ get }) {
    const [{ slug }] = (await get<GroupTrip[]>('trips')) as [GroupTrip];
    const reads = async () => {
      const trip = await get<GroupTrip>(`trips/${slug}`);
      // The sum must fit the body below: a party of 2 that pays in full.
      return [termsOfTrip(trip, 2 * trip.price_pp)];
    };
    return {
      path: `trips/${slug}/join`,
      body: { party: 2, pay: 'full', kind: 'friends', private: [] },
      reads,
    };
  },
  async 'a shared trip'({ get }) {
    const [{ token }] = (await get<SharedTripRow[]>('shared-trips')) as [SharedTripRow];
    const reads = async () => {
      const trip = await get<SharedTrip>(`shared-trips/${token}`);
      // This trip calls its days `start` and `end`, while `termsOfTrip` is given `starts` and
      // `ends`.
      return [termsOfTrip({ ...trip, starts: trip.start, ends: trip.end }, trip.price)];
    };
    return { path: `shared-trips/${token}/join`, body: { people: 1 }, reads };
  },
  async 'seats on a sail'({ get }) {
    const { sails } = await get<SailList>(`sails?day=${townDay(1)}`);
    const { token } = sails.find(({ sample, left }) => !sample && left)!;
    const reads = async () => {
      const sail = await get<SailList['sails'][0]>(`sails/${token}`);
      // One seat at its plain price, to match `seats: 1` and `care: 0` in the body.
      return [termsOfSeats(sail, 1, sail.seat_price)];
    };
    return { path: 'sails/pay', body: { lines: [{ token, seats: 1, care: 0 }] }, reads };
  },
  async 'a package'({ get }) {
    // Read for the day that the body books. The id comes from the list without a day, so the same
    // package has to stand first in both.
    const reads = async () => [termsOfBundle((await get<Bundle[]>(`bundles?date=${soon}`))[0]!)];
    return {
      path: `bundles/${(await get<Bundle[]>('bundles'))[0]!.id}/book`,
      body: { date_for: soon },
      reads,
    };
  },
  async 'a boat ride'({ post, get, change }) {
    const wish = {
      class: 'slow',
      kind: 'private',
      seats: 1,
      pay: 'mpesa',
      from: 'shela',
      to: 'zandrel-main',
    };
    const { code } = (await post<BoatRide>('boats/rides', wish)).body;
    // The ride gets the first boat, so that there is one to read and the table can move it to the
    // second.
    await change(town => ({ rides: town.rides!.map(one => ({ ...one, boat: town.boats[0]!.id })) }));
    const reads = async () => {
      const ride = await get<BoatRide>(`boats/rides/${code}`);
      return [termsOfRide(ride.price, ride.boat)];
    };
    return { path: `boats/rides/${code}/pay`, body: { pay: 'mpesa' }, reads };
  },
};

/**
 * Changes every trip under the key, and so surely the one that is being paid.
 */
const trips = (key: 'group_trips' | 'partner_trips', more: object) => (town: Town) => ({
  [key]: town[key]!.map(one => ({ ...one, ...more })),
});
const sails = (more: object) => (town: Town) => ({ sails: town.sails!.map(one => ({ ...one, ...more })) });

// `says` needs to be only a part of the refusal, which is why some rows give just its end or its
// beginning.
test.each<[sold: keyof typeof SOLD, term: string, change: (town: Town) => Partial<Town>, says: string]>([
  ['a booking', 'name', listing({ title: 'Moonlight sail' }), 'It is “Moonlight sail” now'],
  [
    'a booking',
    'hour',
    listing({ more: { times: ['08:00', '14:00'] } }),
    'It begins at 08:00 now, not at 09:30',
  ],
  ['a booking', 'rule', rule('none'), 'The rule for cancelling has changed · No refund after payment'],
  ['a booking', 'price', listing({ price: 3000 }), 'The price has changed from KES 5,000 to KES 6,000'],
  ['an order in My trips', 'day', order({ date_for: later }), other(later)],
  ['an order in My trips', 'hour', order({ time: '08:00' }), 'It begins at 08:00 now'],
  ['an order in My trips', 'price', order({ amount: 7000 }), 'to KES 7,000'],
  ['several orders', 'hour', order({ time: '08:00' }), `${SAIL} · It begins at 08:00 now`],
  ['a share', 'day', order({ date_for: later }), other(later)],
  ['a share', 'hour', order({ time: '08:00' }), 'It begins at 08:00 now'],
  [
    'a group trip',
    'days',
    trips('group_trips', { starts: later, ends: townDay(15) }),
    `${other(later).replace(' now', '')} – `,
  ],
  ['a group trip', 'name', trips('group_trips', { title: 'Another week' }), 'It is “Another week” now'],
  ['a shared trip', 'days', trips('partner_trips', { starts: later, ends: later }), other(later)],
  ['seats on a sail', 'hour', sails({ at: '08:00' }), 'It begins at 08:00 now'],
  ['seats on a sail', 'day', sails({ day: later }), other(later)],
  ['seats on a sail', 'jetty', sails({ jetty: 'Manda jetty' }), 'The place is Manda jetty now'],
  [
    'a package',
    'things',
    ({ offers }) => ({
      offers: { ...offers!, bundles: offers!.bundles.map(one => ({ ...one, title: 'Half a day' })) },
    }),
    'It is “Half a day',
  ],
  [
    'a boat ride',
    'boat',
    ({ rides, boats }) => ({ rides: rides!.map(one => ({ ...one, boat: boats[1]!.id })) }),
    'It is with ',
  ],
])('nobody pays for %s whose %s is another one than they have read', async (sold, _, change, says) => {
  const guest = await guestTown();
  const { path, body, reads } = await SOLD[sold]!(guest);
  // `body` comes after `phone` and may bring its own; the terms come last, so nothing in the body
  // replaces them.
  const pay = (terms: Terms[]) =>
    guest.post<{ error?: string; reason?: string }>(path, { phone, ...body, ...asRead(...terms) });
  // The order matters: the terms are fetched before the change, and the payment still carries them
  // afterwards.
  const read = await reads();
  await guest.change(change);
  const refused = await pay(read);
  // The reason is `price` even where only a day, an hour or a name is different and the sum has
  // stayed the same.
  expect([refused.status, refused.body.reason]).toEqual([409, 'price']);
  expect(refused.body.error).toContain(says);
  // With an equal sum `asShown` adds this sentence itself; with another sum it has to be part of
  // what `otherSum` says.
  expect(refused.body.error).toContain('Nothing has been paid yet');
});

test.each(Object.keys(SOLD))(
  '%s is paid as it was read, also by a page that sends the sum alone',
  async sold => {
    // Each round starts in a new town, because the first one has paid for the thing already.
    for (const isOld of [true, false]) {
      const guest = await guestTown();
      const { path, body, reads } = await SOLD[sold]!(guest);
      const read = asRead(...(await reads()));
      // Without `terms`, `asShown` compares an empty list with those of now, and that must not
      // count as a change.
      const sent = isOld ? { shown: read.shown } : read;
      expect(await guest.post(path, { phone, ...body, ...sent })).toMatchObject({ status: 200 });
    }
  },
);
