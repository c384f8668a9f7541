/*
 * Plays short stories of booking, delaying and cancelling through the server's own requests, and
 * compares how the guest's orders stand at the end. A trip supplies its bookings and two possible
 * endings. For each ending one town goes through a detour first and another does not, and both
 * must come out the same. Steps share a town only through the object that `visit` returns, which
 * keeps the code of each booking by name, so a booking must come before the steps that use its
 * name.
 */
import { expect, test } from 'vitest';
import type { AirportBooked } from '../../../../src/boats/airport/types';
import type { Order, OrderAnswer } from '../../../../src/market/types';
import { townDay } from '../../../../src/shell/calendar/dates';
import type { Town } from '../../../store/town';
import { freshTown } from '../../../testing/fresh-town';

/**
 * What is changed and changed back, or cancelled and booked anew, leaves all as it was: whatever happens next happens as
 * without that. Nothing here says what is right: each town is held against one in which there was no such detour.
 */

const [DAY, NEXT] = [townDay(3), townDay(4)];
const phone = '0712345678';
/**
 * These must match the titles of the listings exactly, for `book` finds an item by its title.
 */
const [SNORKEL, PHOTOS, PORTER] = [
  'Snorkel the coral garden',
  'Family photos on the dunes',
  'Porter from the jetty',
] as const;

/**
 * `line` and `along` go into the order itself, while flight, landing hour and place travel in its
 * facts.
 */
interface Wish {
  /** A line of the cart, and the one with which it goes along. */
  line?: string;
  along?: string;
  qty?: number;
  flight?: string;
  lands?: string;
  place?: string;
}

async function visit() {
  const { ask, signIn } = freshTown('detours');
  const [guest, admin] = await Promise.all(['guest', 'admin'].map(name => signIn(`${name}@zandrel.example`)));
  const { items } = (await ask<Town>('GET test/town?items')).body;
  await ask('POST test/town', {
    fronts: [],
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
  });
  // Booking again under the same name replaces the code, so later steps and `stands` follow the
  // new booking and no longer see the cancelled one.
  const codes: Record<string, string> = {};
  const say = (road: string, body: object = {}, by = guest) =>
    ask<OrderAnswer & AirportBooked>(road, body, by);
  const book = async (
    name: string,
    title: string,
    time: string,
    { line, along, qty = 1, ...facts }: Wish,
  ) => {
    const item_id = items.find(item => item.title === title)!.id;
    const about = { item_id, line, along, qty, date_for: DAY, time };
    const wish = { ...about, facts: { time, ...facts }, pay_now: true, phone };
    const { body } = await say('POST api/orders', wish);
    // A refused booking stops the test here with its error.
    expect(body.error).toBeUndefined();
    codes[name] = body.order.code;
  };
  const ride = async (at: string, flight: string) => {
    const way = { direction: 'arrive', jetty: 'shela', people: 2, bags: 2, kind: 'private', class: 'slow' };
    const wish = { ...way, at: `${DAY} ${at}`, flight, sign: '', pay: 'cash', phone };
    codes.ride = (await say('POST api/airport', wish)).body.ride.code;
  };
  return {
    book,
    ride,
    rideAt: (time: string, late = false, day = DAY) =>
      say(`POST api/airport/${codes.ride}/time`, { at: `${day} ${time}`, late }),
    porterRests: () => ask('POST test/item', { title: PORTER, more: { closed_days: [NEXT] } }),
    rideOff: () => say(`POST api/boats/rides/${codes.ride}/cancel`),
    boatAt: (time: string) => say(`POST api/orders/${codes.boat}/time`, { at: `${DAY} ${time}` }),
    off: (name: string, by = guest) =>
      say(`POST api/orders/${codes[name]}/status`, { status: 'cancelled' }, by),
    noBoats: () => say('POST api/team/standstill', { what: 'boats', until: `${DAY} 22:00` }, admin),
    admin,
    wait: () => ask('POST test/wait', { ms: 2000 }),
    // Codes are left out of the result, since they say nothing of how an order stands and a new
    // booking has another one.
    async stands() {
      const all: Record<string, unknown> = {};
      for (const [name, code] of Object.entries(codes)) {
        // A ride is no order and has its own requests; it counts here only by what it does to the
        // porter.
        if (name === 'ride') continue;
        const order = (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
        const { status, time, refunded, comes_back, part_off } = order;
        all[name] = { status, time, refunded, comes_back, why: part_off?.why };
      }
      return all;
    },
  };
}

type Step = (town: Awaited<ReturnType<typeof visit>>) => unknown;
interface Trip {
  book: Step[];
  ends: Step[];
}

const lands = '12:00';
const porter =
  (flight: string): Step =>
  town =>
    town.book('porter', PORTER, '12:40', { flight, lands, place: 'the airport boat' });
const boat = (town: Parameters<Step>[0]) =>
  town.book('boat', 'Airport speedboat', '12:15', { flight: 'F540', lands });
/**
 * Each booking has a cart line of its own, by which something else can name it in `along`.
 */
const snorkel =
  (name: string, time: string, line: string): Step =>
  town =>
    town.book(name, SNORKEL, time, { qty: 2, line });

/**
 * With an empty flight number the porter can be matched by the hour: he names a landing at 12:00,
 * and beside a ride up to an hour's difference is accepted.
 */
const fetched = (flight: string): Trip => ({
  book: [porter(flight), town => town.ride(lands, flight)],
  ends: [town => town.rideAt('17:15'), town => town.noBoats()],
});
const BY_LISTING: Trip = {
  book: [boat, porter('F540')],
  ends: [town => town.boatAt('16:15'), town => town.off('boat', town.admin)],
};
/**
 * The photos name line 'two', the sail at 13:00. Calling off either sail shows which one they go
 * with.
 */
const PHOTOGRAPHED: Trip = {
  book: [
    snorkel('early', '08:00', 'one'),
    snorkel('late', '13:00', 'two'),
    town => town.book('photos', PHOTOS, '13:00', { along: 'two', place: 'Shela jetty' }),
  ],
  ends: [town => town.off('late', town.admin), town => town.off('early', town.admin)],
};

/** How all stands in the end, and that the end has changed something. */
async function after({ book }: Trip, steps: readonly Step[], end: Step) {
  const town = await visit();
  for (const step of [...book, ...steps]) {
    await step(town);
    await town.wait();
  }
  // Taken after the detour, so that only what the ending does counts as a change.
  const before = await town.stands();
  await end(town);
  await town.wait();
  const now = await town.stands();
  // Without this, two towns in which the ending did nothing would be equal and prove nothing.
  expect(now).not.toEqual(before);
  return now;
}

// `other` is the detour and `one` what the compared town does instead, by default nothing. Where
// the porter rests, both towns have that, so only the delay differs.
test.each<[what: string, trip: Trip, other: Step[], one?: Step[]]>([
  ['a flight is late, and on time after all', fetched(''), [t => t.rideAt('16:15'), t => t.rideAt('12:15')]],
  [
    'a flight is a day late, when no porter can come, and on time after all',
    fetched(''),
    [t => t.porterRests(), t => t.rideAt('12:15', true, NEXT), t => t.rideAt('12:15')],
    [t => t.porterRests()],
  ],
  ['a late flight comes earlier', fetched(''), [t => t.rideAt('11:00', true), t => t.rideAt('12:15')]],
  [
    'a boat is booked anew for a later hour, or comes later',
    fetched('F540'),
    [t => t.rideOff(), t => t.ride('16:00', 'F540')],
    [t => t.rideAt('16:15')],
  ],
  ['a boat from a listing is booked anew', BY_LISTING, [t => t.off('boat'), boat]],
  [
    'the later one of two boats is booked anew',
    PHOTOGRAPHED,
    [t => t.off('late'), snorkel('late', '13:00', 'three')],
  ],
])('%s: then all goes on as without that', async (_, trip, other, one = []) => {
  // Each ending gives two neighbours, detour first: indexes 0 and 2 are the detours, 1 and 3 their
  // counterparts. A trip therefore needs exactly two endings, as a third would run but never be
  // compared.
  const ends = await Promise.all(trip.ends.flatMap(end => [after(trip, other, end), after(trip, one, end)]));
  expect([ends[0], ends[2]]).toEqual([ends[1], ends[3]]);
});
