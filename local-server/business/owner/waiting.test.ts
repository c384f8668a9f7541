/*
 * Moves the clock of a town and checks what becomes of something that nobody answers, pays, brings
 * or collects: how it stands after so many hours, which note tells of it and where the money has
 * gone. Every test starts from silentTown, at nine on a Monday, and shares its askers and readers.
 * Two tables, CASES and ENDS, say what begins and by which hour it has changed, and one test runs
 * over each of them. Their hours count from the beginning, while wait takes the hours since the
 * last wait. The other tests take up single rules that fit neither table.
 */
import { expect, test } from 'vitest';
import type { MyBoats } from '../../../src/boats/captains/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { MyHireRequest } from '../../../src/hire/types';
import type { Catch } from '../../../src/market/fish/types';
import type { Order, Payment } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { GroupTrip } from '../../../src/plan/group-trips/types';
import { momentOf, nice, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { TownToday } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const phone = '0712345678';
/** It is nine in the morning of the next Monday, whenever the test runs: some shops have a day off. */
const TODAY = 7 - weekdayOf(townDay());
/**
 * day(0) is that Monday, day(1) the Tuesday after it. Tests also call this after they have waited,
 * and count on it still naming the same dates.
 */
const day = (ahead: number): string => townDay(TODAY + ahead);

/** A town in which nobody answers by themselves: who has once looked at their orders does all by hand. */
async function silentTown() {
  const { ask, signIn } = freshTown('waiting');
  const { businesses, food_staff } = (await ask<Town>('GET test/town?businesses&food_staff')).body;
  // The emptied lists matter for the sums at the end of each case: every payment and every amount
  // sent back then belongs to the case itself. Staff without an account get account 1, by which a
  // later test finds somebody of the team other than its runner.
  await ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
    // Shops that are open on every day of the week.
    businesses: businesses.map(one => ({ ...one, hours: undefined, bookings_opened: true })),
    food_staff: food_staff?.map(one => ({ ...one, user_id: one.user_id ?? 1 })),
    ...{
      orders: [],
      payments: [],
      prompts: [],
      sent_back: [],
      rides: [],
      hires: [],
      sails: [],
      help_requests: [],
    },
  });
  const names = ['guest', 'captain', 'kitchen', 'nanny', 'runner', 'agent'] as const;
  const all = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
  // Finds the sign-in by the place of the name in names, so all must keep the same order. The type
  // of name is taken from that list, and a misspelt one does not compile.
  const as =
    (name: (typeof names)[number]) =>
    <T = unknown>(road: string, body?: object) =>
      ask<T>(road, body, all[names.indexOf(name)]);
  const wait = (hours: number) => ask('POST test/wait', { ms: hours * HOUR });
  // From here on every hour can be read as a time of day: 7 hours is 16:00 on Monday, 24 is 09:00
  // on Tuesday.
  await ask('POST test/wait', { ms: momentOf(`${day(0)} 09:00`) - Date.now() });
  // Cases set up a thing with this first and then call order, which asks for the same title
  // without settings. They count on the earlier settings, such as book_type, still holding.
  const item = async (title: string, more: object = {}) =>
    (await ask<{ id: number }>('POST test/item', { title, ...more })).body.id;
  const order = async (title: string, more: object) => {
    // What a test passes in more comes last, so it can replace the quantity or the phone as well
    // as add a date.
    const body = { item_id: await item(title), qty: 1, phone, ...more };
    return (await as('guest')<{ order: Order }>('POST api/orders', body)).body.order;
  };
  /** Paid with its way to the door. */
  const brought = async (title: string, when: string, more: object = {}) => {
    // The order is left unpaid here, because the next call pays for it and for its delivery
    // together.
    const { code } = await order(title, { pay_now: false, ...more });
    const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when };
    await as('guest')<Payment>('POST api/shop/pay', { codes: [code], deliver: [code], phone, drop });
    return code;
  };
  // Folds an order into one line that the tables can compare: its status, and what its guest may
  // do about it. That something can be missing is looked at first and hides that it can be
  // cancelled. comes_back is compared with undefined, so that an amount of 0 would count as well.
  const read = async (code: string) => {
    const { status, comes_back, took } = (await as('guest')<Order>(`GET api/orders/${code}`)).body;
    if (took?.may?.includes('not had')) return `${status}, can be missing`;
    return comes_back === undefined ? status : `${status}, can be cancelled`;
  };
  // Titles only, newest first: tests that ask for the latest note take the first.
  const notes = async (name: (typeof names)[number] = 'guest') =>
    (await as(name)<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes.map(({ title }) => title);
  // Reads the stored lists themselves, for what no answer to a guest shows. Two names become one
  // question, as in test/town?errands&food_staff.
  const records = async (...names: (keyof Town)[]) =>
    (await ask<Town>(`GET test/town?${names.join('&')}`)).body;
  const set = (more: object) => ask('POST test/town', more);
  return { as, wait, item, order, brought, read, notes, records, set };
}

type Kept = Awaited<ReturnType<typeof silentTown>>;

/**
 * What begin hands back to the test. late is left out where there is nothing that somebody could
 * still agree to or pay.
 */
interface Begun {
  /** How it stands. */
  read(): Promise<unknown>;
  /** Somebody says yes, or pays, when it is over. */
  late?(): Promise<{ status: number }>;
}

const MEAL = 'Chicken biryani';
const SAIL = 'Sunset dhow sail from Shela';

/** A captain takes a ride, and taps so much of it. */
async function ride({ as }: Kept, ...taps: string[]): Promise<Begun> {
  const { boats } = (await as('captain')<MyBoats>('GET api/boats/mine')).body;
  const boat = boats.find(({ status }) => status === 'live')!;
  // The boat goes online at a place before the guest asks, and the wish names its class, so that
  // this captain can accept it.
  await as('captain')(`POST api/boats/${boat.id}/live`, { online: true, lat: -2.2935, lng: 40.9134 });
  const way = { from: 'shela', to: 'zandrel-main', class: boat.class };
  const wish = { ...way, kind: 'private', seats: 1, pay: 'cash' };
  const { code } = (await as('guest')<BoatRide>('POST api/boats/rides', wish)).body;
  await as('captain')(`POST api/boats/rides/${code}/accept`, { boat: boat.id });
  // One tap after the other, since each status follows from the one before. Without taps the ride
  // stays accepted.
  for (const status of taps) await as('captain')(`POST api/boats/rides/${code}/status`, { status });
  return { read: async () => (await as('guest')<BoatRide>(`GET api/boats/rides/${code}`)).body.status };
}

/** Somebody asks for a sail so many days ahead. */
async function asked({ as, item, order, read }: Kept, ahead: number): Promise<Begun> {
  // Makes the sail one that has to be asked for. Otherwise the order would not begin as requested.
  await item(SAIL, { book_type: 'request' });
  const { code } = await order(SAIL, { date_for: day(ahead) });
  return {
    read: () => read(code),
    late: () => as('captain')(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }),
  };
}

/** Somebody asks for a ready-made plan so many days ahead. */
async function planned({ as, records }: Kept, ahead: number): Promise<Begun> {
  const plan = { day: day(ahead), time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2 };
  const sent = await as('guest')('POST api/packages/sunset-sail-with-dinner/request', {
    ...plan,
    menu: '',
    extras: [],
  });
  expect(sent).toMatchObject({ status: 200 });
  // The newest request is the one just sent. Its id is kept, so that later reads find the same one
  // wherever it stands in the list.
  const { id } = (await records('package_requests')).package_requests!.at(-1)!;
  return {
    read: async () =>
      (await records('package_requests')).package_requests!.find(one => one.id === id)!.status,
    late: () => as('agent')(`POST api/admin/packages/requests/${id}`, { status: 'confirmed' }),
  };
}

/**
 * Each entry is one thing that somebody lets lie. To add one, begin it in a silent town, name a
 * state shortly before its end and one after it, and the title of the note that tells of the end.
 */
const CASES: Record<
  string,
  {
    begin(kept: Kept): Promise<Begun>;
    /**
     * Hours since the beginning, in rising order, because the test waits for the difference
     * between one and the next.
     */
    stands: [hours: number, so: unknown][];
    says: string;
    /** Who waits, where it is not the guest. */
    who?: 'nanny' | 'captain';
    /** What the kitchen reads. */
    cook?: string;
  }
> = {
  'a ride whose captain never says that it has landed': {
    // The guest is on board and the captain taps nothing more. The ride counts as completed
    // somewhere between half an hour and an hour and a half later.
    begin: kept => ride(kept, 'onboard'),
    stands: [
      [0.5, 'onboard'],
      [1.5, 'completed'],
    ],
    says: 'Your boat is coming',
  },
  'a ride whose captain does not come': {
    // Nobody has boarded here, so the ride must not count as completed: it expires between two and
    // four hours after it was accepted.
    begin: kept => ride(kept),
    stands: [
      [2, 'accepted'],
      [4, 'expired'],
    ],
    says: 'Nobody can come this time',
  },
  'a trip that its captain has called off for the wind': {
    // The sail is for Wednesday. After 24 hours, on Tuesday, its guest can still choose; after 72,
    // on Thursday morning, the day is over and the money goes back without a choice.
    async begin({ as, order, read }) {
      const { code } = await order(SAIL, { pay_now: true, date_for: day(2) });
      await as('captain')(`POST api/orders/${code}/windy`, {});
      return {
        read: () => read(code),
        late: () => as('guest')(`POST api/orders/${code}/weather`, { action: 'refund' }),
      };
    },
    stands: [
      [24, 'paid, can be cancelled'],
      [72, 'cancelled'],
    ],
    says: 'Your trip does not sail',
  },
  'a meal that no kitchen accepts': {
    // The meal is for 19:00. At 17:00, after 8 hours, the kitchen can still accept; at 19:00,
    // after 10, it is off. The last hour for an answer is 18:00, as the reminder to the kitchen
    // says in a later test.
    async begin({ as, brought, read }) {
      const code = await brought(MEAL, `${day(0)}T19:00`, { food_slot: `${day(0)} 19:00` });
      return {
        read: () => read(code),
        late: () => as('kitchen')(`POST api/food/${code}/stage`, { to: 'accepted' }),
      };
    },
    stands: [
      [8, 'paid'],
      [10, 'cancelled'],
    ],
    says: 'The kitchen has not answered in time',
  },
  'a meal that was accepted and does not come': {
    // Accepting turns the order to confirmed. At 18:00 nothing is late; at 20:00 the guest may
    // cancel but need not; at 20:00 on the next day it is cancelled for them.
    async begin({ as, brought, read }) {
      const code = await brought(MEAL, `${day(0)}T19:00`, { food_slot: `${day(0)} 19:00` });
      expect((await as('kitchen')(`POST api/food/${code}/stage`, { to: 'accepted' })).status).toBe(200);
      return { read: () => read(code) };
    },
    stands: [
      [9, 'confirmed'],
      [11, 'confirmed, can be cancelled'],
      [35, 'cancelled'],
    ],
    says: 'Your food did not come',
    cook: 'An order is off: its guest has the money back',
  },
  'shopping that nobody packs': {
    // Promised for 16:00. At 15:00 it is merely paid, at 17:00 its guest can cancel, and by 17:00
    // on Tuesday it has ended by itself.
    async begin({ brought, read }) {
      const code = await brought('Palm-leaf basket', `${day(0)}T16:00`);
      return { read: () => read(code) };
    },
    stands: [
      [6, 'paid'],
      [8, 'paid, can be cancelled'],
      [32, 'cancelled'],
    ],
    says: 'Your delivery did not come',
  },
  'a bag that its shop has confirmed and never hands over': {
    async begin({ as, order, read }) {
      const { code } = await order('Palm-leaf basket', { pay_now: true });
      await as('agent')(`POST api/orders/${code}/status`, { status: 'confirmed' });
      // This read also acts: once the bag can be missing, it says so for the guest. It gives back
      // the state from before that word, so the check on the eighth day still sees that it can be
      // missing, and the cancelling shows on the fifteenth.
      const seen = async () => {
        const stands = await read(code);
        // Its guest says so as soon as they can: else it counts as fetched.
        if (stands.endsWith('missing')) await as('guest')(`POST api/words/${code}`, { says: 'not had' });
        return stands;
      };
      return { read: seen };
    },
    stands: [
      [6 * 24, 'confirmed'],
      [8 * 24, 'confirmed, can be missing'],
      [15 * 24, 'cancelled'],
    ],
    says: 'Your shopping waits for you in the shop',
  },
  'a parcel that nobody sends': {
    // The same days as for the bag above, but here the guest never says a word: a parcel that was
    // not sent is cancelled all the same, and does not count as received.
    async begin({ item, order, read }) {
      await item('Little sea chest', { stock: 9, more: { goods: { ships: true, weight_g: 900 } } });
      const ship_to = { name: 'Ana', address: 'Rua 1', country: 'Portugal', phone: '351900000000' };
      const { code } = await order('Little sea chest', { pay_now: true, ship_zone: 3, ship_to });
      return { read: () => read(code) };
    },
    stands: [
      [6 * 24, 'paid'],
      [8 * 24, 'paid, can be missing'],
      [15 * 24, 'cancelled'],
    ],
    says: 'What you have ordered did not come',
  },
  'somebody for this evening who never answers': {
    // Work begins at 17:00, and the request ends at 16:00, exactly 7 hours in. At 6.9 hours, some
    // minutes before, it still stands. The list of hires was emptied, so the first request is this
    // one.
    async begin({ as }) {
      const wish = { service: 'babysitter', date_from: day(0), days: 1, hours: '17:00–21:00', phone };
      const { code } = (await as('guest')<{ code: string }>('POST api/hire', wish)).body;
      const read = async () =>
        (await as('guest')<{ requests: MyHireRequest[] }>('GET api/me/requests')).body.requests[0]!.status;
      return { read, late: () => as('agent')(`POST api/hire/${code}/reply`, { price: 900, time: '17:00' }) };
    },
    // An hour before, there is still time to find somebody else.
    stands: [
      [6.9, 'new'],
      [7, 'cancelled'],
    ],
    says: 'Nobody can come this time',
  },
  'an errand whose runner does not go': {
    async begin({ as, read, records }) {
      const errand = { place: 'Pharmacy', drop_text: 'Blue door', pickup_at: `${day(0)} 12:00` };
      const { code } = (await as('guest')<{ order: Order }>('POST api/errands', errand)).body.order;
      const { errands = [], food_staff = [] } = await records('errands', 'food_staff');
      const { id } = errands.find(one => one.code === code)!;
      const runners = food_staff.filter(({ role }) => role === 'runner');
      // Every runner is tried, as not each of them need be free to take it. One answer of 200 is
      // enough for the errand to be in somebody's hands.
      const given = await Promise.all(
        runners.map(one => as('agent')(`POST api/team/errands/${id}`, { staff_id: one.id })),
      );
      expect(given.map(({ status }) => status)).toContain(200);
      return { read: () => read(code) };
    },
    // They may have it, and have forgotten to say so.
    stands: [
      [2, 'paid'],
      [4, 'paid, can be cancelled'],
      [28, 'cancelled'],
    ],
    says: 'Nobody can come this time',
  },
  'what is reserved and never paid': {
    async begin({ as, order, read }) {
      // For a stay on the ninth day the last day to pay is the sixth, three days before. On that
      // morning it can still be paid, and on the next it is cancelled.
      const { code, pay_by } = await order('Fort Lane House', { reserve: true, date_for: day(9) });
      expect(pay_by).toBe(day(6));
      return { read: () => read(code), late: () => as('guest')(`POST api/orders/${code}/pay`, { phone }) };
    },
    stands: [
      [6 * 24, 'awaiting_payment'],
      [7 * 24, 'cancelled'],
    ],
    says: 'It was not paid in time',
  },
  'fish that was kept and never paid': {
    async begin({ as, read }) {
      const fish = { species: 'Tuna', kg: 5, price_kg: 500, landing: 'Shela', ready_at: `${day(0)} 11:00` };
      const { id } = (await as('captain')<Catch>('POST api/catches', fish)).body;
      const { code } = (await as('guest')<{ order: Order }>(`POST api/catches/${id}/preorder`, { kg: 2 }))
        .body.order;
      // The fish has landed, so the guest could fetch and pay it. At 14:00 it is still kept for
      // them, at 18:00 no longer. The third check, nine days on, shows that the order stays
      // cancelled.
      await as('captain')(`POST api/catches/${id}/landed`, {});
      return { read: () => read(code), late: () => as('guest')(`POST api/orders/${code}/pay`, { phone }) };
    },
    stands: [
      [5, 'awaiting_payment'],
      [9, 'cancelled'],
      [9 * 24, 'cancelled'],
    ],
    says: 'It was not paid in time',
  },
  'a booking that its host never answers': {
    // The day asked for sets the end: on Tuesday the host can still answer, on Thursday the
    // Wednesday of the sail is past.
    begin: kept => asked(kept, 2),
    stands: [
      [24, 'requested'],
      [72, 'cancelled'],
    ],
    says: 'Nobody has answered in time',
  },
  'a booking for a day far ahead that its host never answers': {
    // With 200 days to go the day itself is no limit. The guest still gets a word between two and
    // four days after asking.
    begin: kept => asked(kept, 200),
    stands: [
      [48, 'requested'],
      [96, 'cancelled'],
    ],
    says: 'Nobody has answered in time',
  },
  'an answer that nobody books': {
    // Compare the sitter who never answers, whose request is off at 16:00. With an answer in hand
    // the guest has longer: at 16:00 the request still stands, and at 18:00, with the work begun
    // at 17:00, it is over.
    async begin({ as }) {
      const wish = { service: 'babysitter', date_from: day(0), days: 1, hours: '17:00–21:00', phone };
      const { code } = (await as('guest')<{ code: string }>('POST api/hire', wish)).body;
      await as('agent')(`POST api/hire/${code}/reply`, { price: 900, time: '17:00' });
      const read = async () =>
        (await as('guest')<{ requests: MyHireRequest[] }>('GET api/me/requests')).body.requests[0]!.status;
      return { read, late: () => as('guest')(`POST api/hire/${code}/book`, {}) };
    },
    stands: [
      [7, 'new'],
      [9, 'cancelled'],
    ],
    says: 'The answer was not booked in time',
  },
  'a ready-made plan without an answer': {
    // The plan is for Tuesday at 16:45. It is still open that morning and declined by Wednesday
    // morning.
    begin: kept => planned(kept, 1),
    stands: [
      [24, 'new'],
      [48, 'declined'],
    ],
    says: 'This package is not possible',
  },
  'a ready-made plan for a day far ahead without an answer': {
    // Sixty days ahead, the wait for an answer ends between two and four days after asking, as
    // with a booking far ahead.
    begin: kept => planned(kept, 60),
    stands: [
      [48, 'new'],
      [96, 'declined'],
    ],
    says: 'This package is not possible',
  },
  'a shift for which its business chooses nobody': {
    // The shift begins on Tuesday at 08:00, which is 23 hours in. One hour before, the choice is
    // still open; one hour after, whoever applied is told no.
    async begin({ as, records }) {
      const times = { starts: `${day(1)} 08:00`, ends: `${day(1)} 16:00` };
      const job = { kind: 'shift', title: 'Deck hand', role: '', people: 1, pay: 900, pay_unit: 'shift' };
      const { id } = (
        await as('captain')<{ id: number }>('POST api/provider/work-jobs', { ...job, ...times })
      ).body;
      await as('nanny')(`POST api/work/jobs/${id}/apply`, { note: '' });
      // Read anew each time, since the status changes in the town. The first application is the
      // only one, as the nanny alone has applied.
      const app = async () => (await records('work_jobs')).work_jobs!.find(one => one.id === id)!.apps[0]!;
      const { id: pick } = await app();
      return {
        read: async () => (await app()).status,
        late: () => as('captain')(`POST api/provider/work-jobs/${id}`, { pick }),
      };
    },
    stands: [
      [22, 'applied'],
      [24, 'declined'],
    ],
    who: 'nanny',
    says: 'Not this time',
  },
  'a group trip that was moved, while nobody says whether they still come': {
    async begin({ as, records }) {
      const road = 'festival-from-nairobi';
      const join = { party: 1, kind: 'friends', private: [], needs: '', phone, pay: 'full', group: '' };
      expect((await as('guest')(`POST api/trips/${road}/join`, join)).status).toBe(200);
      const { body: trip } = await as('agent')<GroupTrip>(`GET api/trips/${road}`);
      const sponsor = { sponsor_name: '', sponsor_logo: '', sponsor_link: '' };
      // Stands after the trip's own fields in the request and so replaces them. The new first day
      // is Friday: on Thursday morning the place is still held, on Friday morning it has been
      // given back.
      const moved = { starts: day(4), ends: day(6), min_people: 1, max_people: trip.max, ...sponsor };
      expect((await as('agent')(`PATCH api/team/trips/${trip.id}`, { ...trip, ...moved })).status).toBe(200);
      return {
        // The field is missing until the place is given back, and the comparison turns that into
        // false.
        read: async () => (await records('places')).places!.at(-1)!.back === true,
        late: () => as('guest')(`POST api/trips/${road}/along`, { comes: true }),
      };
    },
    stands: [
      [3 * 24, false],
      [4 * 24, true],
    ],
    says: 'You have not said that you still come',
  },
  'a creator who was chosen and falls silent': {
    // Three steps have to come in this order: the nanny becomes a creator, applies for the offer,
    // and is accepted by the captain. Then she is the one to agree, and falls silent. The captain
    // is told after about a week, because the place on the offer is free again.
    async begin({ as, records, set }) {
      const offer = { title: 'Three reels', offer: 'Two nights', wants: 'Reels', rights: 'A year', spots: 1 };
      const { id } = (await as('captain')<{ id: number }>('POST api/provider/creator-offers', offer)).body;
      await as('nanny')('POST api/creators/apply', { name: 'Mwanaidi', links: ['example.org'] });
      const { creators = [] } = await records('creators');
      await set({ creators: creators.map(one => ({ ...one, read: 0 })) });
      await as('nanny')(`POST api/creators/offers/${id}/apply`, {});
      const deal = async () => (await records('creator_deals')).creator_deals!.find(one => one.offer === id)!;
      const road = `POST api/creator-deals/${(await deal()).id}`;
      await as('captain')(road, { action: 'accept' });
      return { read: async () => (await deal()).status, late: () => as('nanny')(road, { action: 'agree' }) };
    },
    stands: [
      [6 * 24, 'accepted'],
      [8 * 24, 'declined'],
    ],
    who: 'captain',
    says: 'Not agreed in time: the place is free again',
  },
  'a price for a package that no house gives': {
    // Nothing is booked or paid yet; the guest has only asked for a price. told is unset while the
    // house can still answer, and true once the guest has heard that none will come.
    async begin({ as, item, records }) {
      const wish = { item_id: await item('Fort Lane House'), nights: 2, extras: ['photographer'], note: '' };
      expect((await as('guest')('POST api/package-requests', wish)).status).toBe(200);
      const { id } = (await records('package_asks')).package_asks!.at(-1)!;
      return {
        read: async () => (await records('package_asks')).package_asks!.find(one => one.id === id)!.told,
        late: () => as('agent')(`POST api/package-requests/${id}/answer`, { price: 9000 }),
      };
    },
    stands: [
      [6 * 24, undefined],
      [8 * 24, true],
    ],
    says: 'No package price this time',
  },
};

test.each(Object.keys(CASES))('%s: it ends with a word, and nobody says yes later', async name => {
  const { begin, stands, says, who, cook } = CASES[name]!;
  const kept = await silentTown();
  const { read, late } = await begin(kept);
  let now = 0;
  for (const [hours, so] of stands) {
    // Waits for what is still missing: for 2, 4 and 28 hours it waits 2, then 2, then 24.
    await kept.wait(hours - now);
    now = hours;
    expect(await read()).toEqual(so);
  }
  expect(await kept.notes(who)).toContain(says);
  if (cook) expect(await kept.notes('kitchen')).toContain(cook);
  // The late yes has to be refused, either because the thing is gone or because its state no
  // longer allows it. A 200 here would mean that somebody is booked or charged for what its guest
  // was told is off.
  if (late) expect([404, 409]).toContain((await late()).status);
  // Of all that it had cost nothing is with anybody else.
  const { sent_back = [], payments, prompts = [] } = await kept.records('sent_back', 'payments', 'prompts');
  // Money comes in as payments that have come and as prompts that were paid. Both together must
  // equal what was sent back, down to the last shilling of a delivery fee. Where nothing was paid,
  // both sides are 0.
  const back = sent_back.reduce((sum, { amount }) => sum + amount, 0);
  const came = [...payments.filter(one => one.came), ...prompts.filter(({ status }) => status === 'paid')];
  expect(back).toBe(came.reduce((sum, { total }) => sum + total, 0));
});

// The network goes at 13:00, and the kitchen has until 18:00 to answer. Back at 14:00, it had four
// hours left and has let its guest down. Gone until 23:00, it could not answer: the meal is
// cancelled just the same, but let_down stays unset.
test.each([
  ['until the evening', '23:00', undefined],
  ['for an hour', '14:00', true],
])('a kitchen that has no network %s, and does not answer', async (_, until, let_down) => {
  const { as, brought, wait } = await silentTown();
  const code = await brought(MEAL, `${day(0)}T19:00`, { food_slot: `${day(0)} 19:00` });
  await wait(4);
  await as('agent')('POST api/team/standstill', { what: 'mpesa', until: `${day(0)}T${until}` });
  await wait(6);
  const { body } = await as('guest')<Order>(`GET api/orders/${code}`);
  expect([body.status, body.let_down]).toEqual(['cancelled', let_down]);
});

test('a parcel on its way is asked after, and counts as arrived when nobody says otherwise', async () => {
  const { as, item, order, read, notes, wait } = await silentTown();
  await item('Little sea chest', { stock: 9, more: { goods: { ships: true, weight_g: 900 } } });
  const ship_to = { name: 'Ana', address: 'Rua 1', country: 'Portugal', phone: '351900000000' };
  const { code } = await order('Little sea chest', { pay_now: true, ship_zone: 3, ship_to });
  const ship = (tracking: string) =>
    as('agent')(`POST api/orders/${code}/ship`, { carrier: 'Island Post', tracking });
  await ship('IP 1');
  // A wrong number is put right, and so is a parcel that was called delivered by mistake.
  await ship('IP 2');
  expect(await notes()).toContain('Your parcel has another tracking number');
  // Sets the status as the team does and reads what the guest sees afterwards.
  const says = async (status: string) => {
    await as('agent')(`POST api/orders/${code}/status`, { status });
    return read(code);
  };
  const asked = 'Has your parcel come? If not, write to its shop or to us';
  await wait(29 * 24);
  // The calls in the list run one after the other, so the parcel is completed first and then put
  // back on its way.
  expect([await says('completed'), await says('on_the_way')]).toEqual(['completed', 'on_the_way']);
  expect([await read(code), (await notes()).includes(asked)]).toEqual(['on_the_way', false]);
  // Day 31. Being put back on its way two days before has not started the wait anew: the guest is
  // asked now.
  await wait(2 * 24);
  expect([await read(code), (await notes()).includes(asked)]).toEqual(['on_the_way', true]);
  // Day 45. Two weeks without an answer to the question, and the parcel counts as arrived.
  await wait(14 * 24);
  expect(await read(code)).toBe('completed');
});

// The second column gives the voucher to pay with, or nothing when the guest pays. With a gift the
// payer is somebody else, and the question must still go to whoever sails.
test.each([
  ['its guest', () => undefined],
  [
    'a gift',
    async ({ as }: Kept) => {
      const gift = { amount: 9000, to_name: 'Amina', to_phone: phone, phone };
      return (await as('nanny')<{ voucher: { code: string } }>('POST api/vouchers', gift)).body.voucher.code;
    },
  ],
])(
  'the morning after a trip that %s has paid, and of which its business has never said a word, both are asked',
  async (_, pays) => {
    const kept = await silentTown();
    const { order, notes, wait } = kept;
    await order(SAIL, { pay_now: true, date_for: day(1), voucher: await pays(kept) });
    const asked = async () =>
      [...(await notes()), ...(await notes('captain'))].filter(title =>
        /^(Did it take place|Was your guest there)\?/.test(title),
      ).length;
    // The trip is on Tuesday. Wednesday at 08:00 is too early to ask; by Thursday at 08:00 there
    // is one question to the guest and one to the captain, never two to the same person.
    await wait(47);
    expect(await asked()).toBe(0);
    await wait(24);
    expect(await asked()).toBe(2);
  },
);

test('whoever has to act is reminded, and the team reads who waits, and what for, before it calls them', async () => {
  const { as, brought, notes, wait } = await silentTown();
  await brought(MEAL, `${day(0)}T19:00`, { food_slot: `${day(0)} 19:00` });
  // Placing the order may itself have left notes, so the next check compares with these and not
  // with an empty list.
  const before = await notes('kitchen');
  await wait(2);
  expect(await notes('kitchen')).toEqual(before);
  // Now it is 13:00, five hours before the kitchen's time runs out.
  await wait(2);
  const { notes: cook } = (await as('kitchen')<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // Whoever reads only this knows which meal it is, and how long there is to answer.
  expect(cook[0]).toMatchObject({
    title: 'A guest waits for your answer',
    body: expect.stringMatching(/^Chicken biryani · .+ · 19:00 · until .+, 18:00 \(Zandrel time\)$/),
  });
  const { body } = await as('agent')<{ notes: ServerNote[] }>('GET api/me/notes');
  expect(body.notes).toContainEqual(
    expect.objectContaining({
      title: 'A guest is still waiting',
      body: expect.stringMatching(/^Chicken biryani · .+ · 19:00 · Amina/),
      // Their own number, whoever has paid.
      link: expect.stringMatching(/^\?go=waits&desk=food&which=\w+&call=%2B254700000001$/),
    }),
  );
  // Once is enough.
  const told = await notes('kitchen');
  await wait(1);
  expect(await notes('kitchen')).toEqual(told);
});

// Hours before paying, days until the sail, and hours of quiet after paying. The reminders come
// within the hour after that: on Thursday by 16:00 for a sail on Friday, at 07:00 for one paid at
// 22:00 the evening before, and at 12:00 for one paid at 09:00 on the same day.
test.each([
  ['days before', 0, 4, 78],
  ['the evening before', 13, 1, 8],
  ['on the same morning', 0, 0, 2],
])(
  'whoever has paid for a sail %s finds somebody there who has read it: captain and team are reminded in time',
  async (_, from, ahead, quiet) => {
    const { as, item, wait } = await silentTown();
    await wait(from);
    const sail = { item_id: await item(SAIL), qty: 1, phone, date_for: day(ahead), pay_now: true };
    // Two guests pay for the same sail, and the captain confirms the second. Exactly one reminder
    // for the captain and one for the team then shows that an order already read calls nobody.
    const [, other] = await Promise.all(
      (['guest', 'nanny'] as const).map(name => as(name)<{ order: Order }>('POST api/orders', sail)),
    );
    // This one has been read.
    await as('captain')(`POST api/orders/${other!.body.order.code}/status`, { status: 'confirmed' });
    const told = async (name: 'captain' | 'agent') =>
      (await as(name)<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes
        .filter(({ title, body }) => title.startsWith('A guest') && body.startsWith(SAIL))
        .map(({ title }) => title);
    const all = async () => [...(await told('captain')), ...(await told('agent'))];
    await wait(quiet);
    expect(await all()).toEqual([]);
    await wait(1);
    expect(await all()).toEqual(['A guest waits for your answer', 'A guest is still waiting']);
  },
);

test('what is reserved to be paid later is called to mind the day before its last day, and that morning', async () => {
  const { as, order, wait } = await silentTown();
  await order('Fort Lane House', { reserve: true, date_for: day(9) });
  /** Among the guest's bookings: they run no business. */
  const told = async () =>
    (await as('guest')<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes
      .filter(({ title }) => title === 'Pay to keep your booking')
      .map(({ grp }) => grp);
  const read: string[][] = [];
  // Days to wait each time, which makes the fourth, fifth and sixth day. The sixth is the last day
  // to pay for a stay on the ninth, so the notes number none, one and two.
  for (const days of [4, 1, 1]) {
    await wait(days * 24);
    read.push(await told());
  }
  expect(read).toEqual([[], ['bookings'], ['bookings', 'bookings']]);
});

/** What ends by itself, who counts on it, and between which hours they read what: not before, and never twice. */
const ENDS: Record<
  string,
  { begin(kept: Kept): Promise<unknown>; who?: 'captain'; told: [after: number, by: number, title: string][] }
> = {
  'the place of a booking that a business has agreed to': {
    // Agreed at 09:00 on Monday, the place is called to mind early on Tuesday, between 05:00 and
    // 07:00, while the guest can still pay for it.
    async begin({ as, item, order }) {
      await item(SAIL, { book_type: 'request' });
      const { code } = await order(SAIL, { date_for: day(9) });
      await as('captain')(`POST api/orders/${code}/status`, { status: 'awaiting_payment' });
    },
    told: [[20, 22, 'Pay to keep your booking']],
  },
  'a Boat Pass with money on it': {
    begin: ({ as }) => as('guest')('POST api/boats/pass/buy', { kind: 'month', amount: 3000, phone }),
    told: [
      [27 * 24, 29 * 24, 'Your Boat Pass ends soon: renew it to go on'],
      [30 * 24, 32 * 24, 'Your Boat Pass has ended'],
    ],
  },
  'the plan of a business': {
    begin: ({ as }) => as('captain')('POST api/provider/tier', { tier: 'featured', months: 1 }),
    who: 'captain',
    told: [
      [23 * 24, 24 * 24, 'Your plan ends soon: pay on to keep it'],
      [30 * 24, 31 * 24, 'Your plan has ended'],
    ],
  },
  'an advert that was paid for a week': {
    // The week runs from when the team sets the advert live, not from when it was booked; here
    // both happen in the same hour. It has ended by the next Monday morning.
    async begin({ as, records }) {
      const advert = { title: 'Moonrise', weeks: 1, anim: 'scene', scene: 'dhow', phone: '0700000002' };
      await as('captain')('POST api/provider/promo', advert);
      const { id } = (await records('promos')).promos!.at(-1)!;
      await as('agent')(`PATCH api/team/promos/${id}`, { status: 'live' });
    },
    who: 'captain',
    told: [
      [4 * 24, 5 * 24, 'Your advert ends soon: book more weeks to go on'],
      [6 * 24, 7 * 24, 'Your advert has ended'],
    ],
  },
  'a wish for which nobody makes an offer': {
    // The time is written in words, and the end follows from it: Thursday at 16:00 is 79 hours in.
    // The guest hears a day before that, and again when it is reached.
    begin: ({ as }) =>
      as('guest')('POST api/requests', { cat: 'food', body: '30 kg of tuna', when: `${nice(day(3))} 4 pm` }),
    told: [
      [53, 55, 'Nobody has made you an offer yet: ask elsewhere, too'],
      [77, 79, 'Nobody has made you an offer in time'],
    ],
  },
  'a wish for which nobody is chosen': {
    // Without a time the wish lasts about thirty days. Its first window closes at the hour at
    // which the second opens, so the test waits 0 hours there and finds the same single note.
    async begin({ as }) {
      const wish = { cat: 'experience', body: 'A sail for ten', when: '' };
      const { id } = (await as('guest')<{ id: number }>('POST api/requests', wish)).body;
      expect((await as('captain')(`POST api/requests/${id}/offers`, { note: 'Gladly' })).status).toBe(200);
    },
    told: [
      [28 * 24, 29.5 * 24, 'Choose an offer before your request ends'],
      [29.5 * 24, 31 * 24, 'Your request has ended: you have chosen nobody'],
    ],
  },
  'an offer that is not chosen': {
    async begin({ as }) {
      const wish = { cat: 'experience', body: 'A sail for ten', when: `${nice(day(1))}` };
      // A day without an hour lasts until its end: 37 to 39 hours in is Tuesday between 22:00 and
      // midnight.
      const { id } = (await as('guest')<{ id: number }>('POST api/requests', wish)).body;
      await as('captain')(`POST api/requests/${id}/offers`, { note: 'Gladly' });
    },
    who: 'captain',
    told: [[37, 39, 'A request has ended: your offer was not chosen']],
  },
  'the wait for a day on which no place becomes free': {
    async begin({ as, item }) {
      // Closing the Wednesday leaves no place on it, so the guest can do no more than wait. They
      // hear on that day itself, between 10:00 and noon.
      const id = await item(SAIL, { more: { closed_days: [day(2)] } });
      await as('guest')(`POST api/items/${id}/waitlist`, { date_for: day(2), qty: 2 });
    },
    told: [[49, 51, 'No place is free: choose another day']],
  },
};

test.each(Object.keys(ENDS))('%s ends: whoever counts on it hears in time', async name => {
  const { begin, who, told } = ENDS[name]!;
  const kept = await silentTown();
  await begin(kept);
  const titles = told.map(([, , title]) => title);
  // Other notes are left out, and the rest is turned round to stand in the order in which it was
  // told. A note told twice stays in twice, and the comparison then fails.
  const heard = async () => (await kept.notes(who)).filter(title => titles.includes(title)).reverse();
  let now = 0;
  for (const [i, [after, by]] of told.entries()) {
    // Before its window a note must be missing, after it present. With two notes the counts are 0,
    // 1, 1 and 2.
    for (const [hours, many] of [
      [after, i],
      [by, i + 1],
    ] as const) {
      await kept.wait(hours - now);
      now = hours;
      expect(await heard(), `after ${hours} hours`).toEqual(titles.slice(0, many));
    }
  }
});

test('who has not paid for what a business has agreed to hears at once that somebody else has it', async () => {
  const { as, item, order, notes, read, wait } = await silentTown();
  const house = 'Fort Lane House';
  await item(house, { book_type: 'request' });
  const { code } = await order(house, { date_for: day(9) });
  expect((await as('agent')(`POST api/orders/${code}/status`, { status: 'awaiting_payment' })).status).toBe(
    200,
  );
  // A day later the guest has still not paid, but keeps the place as long as nobody else wants it.
  await wait(25);
  expect(await read(code)).toBe('awaiting_payment');
  // The same house can now be booked at once, so the nanny pays without asking first. That alone
  // takes the place from the guest, with no further waiting.
  const item_id = await item(house, { book_type: 'instant' });
  await as('nanny')('POST api/orders', { item_id, qty: 1, phone, date_for: day(9), pay_now: true });
  expect(await read(code)).toBe('cancelled');
  expect((await notes())[0]).toBe('Your booking was cancelled');
});

test('what somebody has taken and does not bring, others of the team may bring an hour later', async () => {
  const { as, brought, notes, records, wait, set } = await silentTown();
  await brought('Palm-leaf basket', `${day(0)}T16:00`);
  const { deliveries = [], food_staff = [] } = await records('deliveries', 'food_staff');
  const { code } = deliveries.at(-1)!;
  const [other] = food_staff.filter(({ user_id }) => user_id === 1);
  // Gives the delivery to the staff member on account 1, whoever had it before. The others are
  // sent along unchanged, because the list is set as a whole.
  await set({ deliveries: deliveries.map(one => (one.code === code ? { ...one, runner: other!.id } : one)) });
  const take = async () => (await as('runner')(`POST api/work/deliveries/${code}/take`, {})).status;
  // 16:00, the promised hour: the delivery still belongs to whoever took it, and another runner is
  // refused. At 17:12 it is free to take.
  await wait(7);
  expect(await take()).toBe(409);
  await wait(1.2);
  expect(await take()).toBe(200);
  expect((await records('deliveries')).deliveries!.at(-1)!.runner).not.toBe(other!.id);
  // Somebody brings it after all, so the guest must not have read that it failed.
  expect(await notes()).not.toContain('Your delivery did not come');
});

test('the team hears of whoever needs a licence, and they of each step', async () => {
  const { as, notes } = await silentTown();
  const { id } = (
    await as('nanny')<{ id: number }>('POST api/licences/help', { trade: 'Cook', licence: 'Food' })
  ).body;
  expect((await notes('agent'))[0]).toBe('Somebody needs help with a licence');
  const { body } = await as('agent')<TownToday>('GET api/team/today');
  expect(body.waits).toContainEqual(expect.objectContaining({ desk: 'licences', what: 'Cook · Food' }));
  await as('agent')(`POST api/admin/licences/${id}`, { status: 'papers' });
  expect((await notes('nanny'))[0]).toBe('Getting the papers ready');
});

test('what is written on a meal reaches its cook, and the answer its guest', async () => {
  const { as, brought, notes } = await silentTown();
  const code = await brought(MEAL, `${day(0)}T19:00`, { food_slot: `${day(0)} 19:00` });
  // One after the other, the guest first. Both notes bear the same title, as it names the meal and
  // not who wrote.
  for (const who of ['guest', 'kitchen'] as const)
    await as(who)(`POST api/food/${code}/msgs`, { body: 'No nuts, please' });
  expect([(await notes('kitchen'))[0], (await notes())[0]]).toEqual(Array(2).fill(`A message about ${MEAL}`));
});

test('what was asked for later, and does not come, gives back the money for the way, too', async () => {
  const { as, wait, order, records } = await silentTown();
  // The order is paid at once and its delivery by a second payment. Both amounts must come back,
  // each on its own, the goods before the way.
  const { code, amount } = await order('Palm-leaf basket', { pay_now: true });
  const drop = { drop_kind: 'room', drop_text: 'Blue room', area: 'Shela' };
  const sent = await as('guest')<{ delivery: { fee: number } }>('POST api/deliveries', {
    orders: [code],
    mode: 'direct',
    phone,
    ...drop,
  });
  expect(sent.status).toBe(200);
  await wait(30);
  const back = (await records('sent_back')).sent_back?.map(one => one.amount);
  expect(back).toEqual([amount, sent.body.delivery.fee]);
});

test('what a business agrees to shortly before it begins is to be paid by then, not later', async () => {
  const { as, wait, item, order } = await silentTown();
  await item(SAIL, { book_type: 'request' });
  const { code } = await order(SAIL, { date_for: day(1) });
  // It is 21:00 on the evening before the sail. The time to pay has to end when the sail begins,
  // or the guest could pay for a trip that has already left.
  await wait(12);
  await as('captain')(`POST api/orders/${code}/status`, { status: 'awaiting_payment' });
  const { pay_until, time } = (await as('guest')<Order>(`GET api/orders/${code}`)).body;
  expect(pay_until).toBe(momentOf(`${day(1)} ${time}`));
});

test('a room is missed late in the evening, but not by who has only just paid', async () => {
  const { order, read, wait } = await silentTown();
  const tonight = () =>
    order('Garden house for four', { date_for: day(0), nights: 1, people: 2, pay_now: true });
  const early = await tonight();
  // At 14:00 a guest who paid in the morning may simply not have arrived yet. At 22:00 the room
  // can be reported as missing.
  await wait(5);
  const atTwo = await read(early.code);
  await wait(8);
  // Paid at 22:00, when the first room already counts as missed. This one must not, until its
  // guest has had time to get there: at 01:30 it can be missing too.
  const late = await order('Room over the quiet lane', {
    date_for: day(0),
    nights: 1,
    people: 1,
    pay_now: true,
  });
  const atTen = [await read(early.code), await read(late.code)];
  await wait(3.5);
  expect([atTwo, ...atTen, await read(late.code)].map(stands => stands.endsWith('missing'))).toEqual([
    false,
    true,
    false,
    true,
  ]);
});
