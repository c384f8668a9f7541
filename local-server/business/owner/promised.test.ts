/*
 * Checks that nothing promised to a guest vanishes silently when a business, boat, helper, runner,
 * listing or booking goes away. `promisedTown` builds a town in which one guest depends on one
 * business in many ways, `STANDS` reads how each promise stands, and `ENDINGS` lists the ways in
 * which something can end. One loop plays each ending and compares promises, notes and money with
 * the table; what the table does not name must stay as it was. The tests after it follow accounts,
 * closed businesses and money that arrives late.
 */
import { expect, test } from 'vitest';
import type { CaptainSails } from '../../../src/boats/sails/types';
import type { CountsOn, Way } from '../../../src/server/taken-away/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Most promises fall on `DAY`, three days ahead, while the boat seat and the delivery fall on
 * `SOON`, so closing `DAY` alone must leave those two untouched.
 */
const [DAY, SOON] = [townDay(3), townDay(1)];
const phone = '254700000001';

/** A town in which the guest counts on all that one business, its boat, its helper and its runner can promise. */
async function promisedTown() {
  const { ask, signIn } = freshTown();
  // The names and the variables on the left have to keep the same order, as the sign-ins are
  // matched by position.
  const [guest, captain, admin] = await Promise.all(
    ['guest', 'captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const before = (await ask<Town>('GET test/town?people&businesses&items&hire_workers&food_staff')).body;
  const idOf = (name: string) => before.people.find(({ email }) => email === `${name}@zandrel.example`)!.id;
  const person = idOf('guest');
  const { id: business, slug, name } = before.businesses.find(one => one.owners.includes(idOf('captain')))!;
  // The first two listings that have a boat carry the bookings. PAID and HELD are for the first,
  // ABOARD and the joint trip for the second, so a change to one listing or boat can be told apart
  // from a change to the other.
  const sold = before.items.filter(item => item.business === business && item.boat_id);
  // The ride, the sail and the second listing are all put on this boat, which is what makes them
  // end together when it goes.
  const boat = 20;
  const worker = before.hire_workers!.find(one => one.name === 'Mwanaidi Bakari')!.id;
  const runner = before.food_staff!.find(one => one.name === 'Hamisi Bakari')!.id;
  // Each order costs 5000 unless `more` says otherwise, and the sums expected in the table rest on
  // that. The fields in `more` come last and so win over those above, as with business 0 for food
  // and errands.
  const order = (code: string, status: string, more: object = {}) => ({
    code,
    status,
    person,
    business,
    phone,
    qty: 1,
    amount: 5000,
    made: 1,
    held: momentOf(`${DAY} 00:00`),
    item: sold[0],
    provider: { slug, name },
    cat: 'experience',
    cancel_rule: 'free24',
    date_for: DAY,
    time: '16:00',
    note: '',
    ...more,
  });
  // `trip` names the booking PAID, which ties the food to it: cancelling that booking has to
  // cancel the food as well.
  const food = { stage: 'accepted', trip: 'PAID', drop_code: '1234', by_hand: true };
  // These stand for payments that have already come through, and `pays` says for what. Money can
  // go back for the plan and the advert because a paid prompt for each is found here.
  const paid = (code: string, total: number, pays: object) => ({
    code,
    person,
    phone,
    total,
    pays,
    status: 'paid',
    message: '',
    steps: [],
  });
  await ask('POST test/town', {
    playing: { captains: 'silent', host: 'silent', beat: 3_600_000 },
    orders: [
      order('PAID', 'confirmed'),
      order('HELD', 'awaiting_payment'),
      order('ABOARD', 'confirmed', { item: sold[1], time: '08:00' }),
      order('FOOD', 'confirmed', { cat: 'food', item: { id: 0, title: 'Pilau' }, business: 0, food }),
      order('ERRAND', 'on_the_way', { business: 0, item: { id: 0, title: 'Medicine' } }),
      order('SHOPPING', 'on_the_way', { business: 0, item: { id: 0, title: 'Mangoes' } }),
    ],
    sails: [
      {
        token: 'sail',
        kind: 'sunset',
        day: DAY,
        at: '16:15',
        jetty: 'Shela jetty',
        mode: 'shared',
        seats: 8,
        min: 4,
        seat_price: 1500,
        boat_price: 9000,
        captain: business,
        boat,
        host: person,
        hoped: [],
        others: 0,
        decides: momentOf(`${DAY} 15:15`),
      },
    ],
    sail_seats: [{ id: 1, sail: 'sail', person, seats: 4, paid: true, amount: 6000, phone, receipt: 'Z' }],
    rides: [
      {
        code: 'RIDE',
        token: 't',
        person,
        status: 'accepted',
        from: 'shela',
        to: 'zandrel-main',
        class: 'slow',
        kind: 'private',
        seats: 2,
        price: 800,
        pay: 'mpesa',
        paid: true,
        boat,
        captain: null,
        made: Date.now(),
      },
    ],
    seats: [
      {
        ...{ code: 'SEAT', person, run: 1, date: SOON, seats: 2, pay: 'pass' },
        from_pass: { person, phone: 'pass', total: 200 },
      },
    ],
    standing: [{ person, run: 1, days: 'daily', seats: 1, date: DAY, due: momentOf(`${DAY} 00:00`) }],
    passes: [{ person, balance: 0, until: momentOf(`${townDay(30)} 00:00`) }],
    partner_trips: [
      {
        id: 9001,
        token: 'trip',
        title: 'Pate',
        starts: DAY,
        ends: DAY,
        min: 1,
        max: 9,
        others: 0,
        intro: '',
        parts: [
          {
            ...{ day: 1, what: 'Sail', business: slug, normal: 900, partner: 700, agreed: true, give: false },
            item: sold[1]!.id,
          },
        ],
      },
    ],
    places: [{ trip: 9001, person, people: 1, amount: 700, paid: 700, link: '?trip=trip' }],
    hires: [
      {
        code: 'HIRE',
        person,
        service: 'babysitter',
        worker,
        date_from: DAY,
        days: 1,
        status: 'confirmed',
        hours: '',
        place: '',
        note: '',
        phone,
        reply: null,
        by_hand: true,
        made: 1,
        est_kes: 900,
      },
    ],
    work_jobs: [
      {
        id: 9002,
        business,
        kind: 'shift',
        title: 'Deck hand',
        starts: `${DAY} 08:00`,
        ends: `${DAY} 18:00`,
        status: 'closed',
        people: 1,
        pay: 900,
        apps: [{ id: 1, worker, note: '', status: 'picked' }],
      },
    ],
    callouts: [
      {
        id: 9003,
        person,
        phone,
        role: 'nanny',
        area: 'Shela',
        place: '',
        note: '',
        made: Date.now(),
        taken: worker,
      },
    ],
    deliveries: [
      {
        code: 'BRING',
        person,
        orders: ['SHOPPING'],
        packed: ['SHOPPING'],
        status: 'on_the_way',
        fee: 200,
        when_at: `${SOON} 12:00`,
        drop: { text: 'Shela' },
        drop_code: '1',
        kg: 1,
        made: 1,
        to: 'Shela',
        runner,
      },
    ],
    errands: [
      {
        id: 9004,
        code: 'ERRAND',
        person,
        place: 'Pharmacy',
        name_on: '',
        drop: 'Shela',
        pickup: Date.now(),
        status: 'picked',
        staff: runner,
      },
    ],
    promos: [
      {
        id: 9005,
        title: 'Moonrise',
        advertiser: name,
        status: 'live',
        starts: townDay(-14),
        ends: townDay(13),
        booked: { business, weeks: 4, paid: true, ran: true },
        counted: {},
        places: [],
        action: `shop:${slug}`,
      },
    ],
    items: before.items.map(one => {
      // The items are compared as objects, which works because `sold` was filtered from this same
      // list. The first listing gets the hours 09:00 and 16:00, so that an owner who drops 16:00
      // touches the bookings made for that hour.
      if (one === sold[1]) return { ...one, boat_id: boat };
      return one === sold[0] ? { ...one, more: { ...one.more, times: ['09:00', '16:00'] } } : one;
    }),
    businesses: before.businesses.map(one =>
      one.id === business ? { ...one, plan_until: townDay(180) } : one,
    ),
    offers: { ...before.offers, tiers: { ...before.offers?.tiers, [slug]: 'premium' } },
    prompts: [
      paid('P3', 48_000, { plan: 'premium', business, months: 12 }),
      paid('P1', 800, { ride: 'RIDE' }),
      paid('P2', 10_000, { advert: 9005, weeks: 4 }),
    ],
    payments: [],
    notes: [],
    sent_back: [],
  });
  const item = sold[0]!.id;
  // The ids are handed out along with the sign-ins, because roads and bodies in the table can be
  // made up only once the town exists.
  return { ask, signIn, guest, captain, admin, person, business, slug, name, boat, worker, runner, item };
}

/**
 * Taken from what `promisedTown` returns, so a field added there can be used in the table at once.
 */
type Kept = Awaited<ReturnType<typeof promisedTown>>;

/** How each promise stands afterwards. */
const STANDS: Record<string, (town: Town) => unknown> = {
  // The readers compare by plain values: a status, a count, or true while the promise still holds.
  // A status read through `?.` becomes undefined when the record itself has gone, which is how a
  // deleted advert is told from a hidden one.
  booking: town => town.orders.find(({ code }) => code === 'PAID')?.status,
  'booking on the boat': town => town.orders.find(({ code }) => code === 'ABOARD')?.status,
  reserved: town => town.orders.find(({ code }) => code === 'HELD')?.status,
  'food for the trip': town => town.orders.find(({ code }) => code === 'FOOD')?.status,
  // A sail stands while it has a captain and has not been called off. Losing the captain alone
  // makes this false, though the sail itself may still be there for another one.
  sail: town => town.sails![0]!.captain !== null && !town.sails![0]!.off,
  ride: town => town.rides![0]!.status,
  seat: town => town.seats!.length,
  'seat for every day': town => town.standing!.length,
  'joint trip': town => !town.partner_trips![0]!.off,
  work: town => town.hires![0]!.status,
  shift: town => town.work_jobs![0]!.apps[0]!.status,
  'call-out': town => town.callouts![0]!.taken !== undefined,
  shopping: town => town.deliveries![0]!.runner !== undefined,
  errand: town => town.errands![0]!.staff !== undefined,
  advert: town => town.promos!.find(({ id }) => id === 9005)?.status,
  // The exact last day is compared, so a plan that was merely shortened or lengthened would show
  // up as changed too.
  plan: town => town.businesses.some(({ plan_until }) => plan_until === townDay(180)),
};

/** Who is named before something is taken from them, and what can become of each; the first way is taken. */
type Asked = Record<string, Way[]>;

/**
 * One row of the table: who does it, with which request, and what must follow. A promise that is
 * missing from `ends` is expected to stay unchanged, a missing `back` means that no money goes
 * back, and without `asks` the step with the unanswered question is left out.
 */
interface Ending {
  by: 'captain' | 'admin' | 'guest';
  road(kept: Kept): string;
  body?(kept: Kept): object;
  /** What does not go on, how it stands then, and the word that somebody reads. */
  ends: Record<string, [stands: unknown, says: string]>;
  /** All that goes back. */
  back?: number;
  /** Whoever does it reads that first. */
  asks?: Asked;
}

/**
 * The plan has 180 of its 360 paid days left, so half of 48,000 goes back, which is 24,000. The
 * advert has run 14 of its 28 days, so half of 10,000 goes back, which is 5,000. Together that
 * makes 29,000.
 */
const closed: Pick<Ending, 'ends' | 'back'> = {
  ends: {
    reserved: ['cancelled', 'Your booking was cancelled'],
    advert: ['hidden', 'Your advert cannot run'],
    plan: [false, 'Your plan has ended'],
  },
  // Half of the weeks of the advert are still to run, and half of the year.
  back: 29_000,
};
/**
 * The sail and the ride are kept open for another captain, so what was paid for them is not in the
 * sum. The 200 is what the seat had cost.
 */
const ashore: Pick<Ending, 'ends' | 'back'> = {
  ends: {
    sail: [false, 'Your captain cannot sail: another one is being looked for'],
    ride: ['requested', 'Your captain cannot come'],
    seat: [0, 'Your boat does not sail'],
    'seat for every day': [0, 'Your seat is no longer booked for you: its boat has stopped'],
  },
  // From the Boat Pass, which has it at once.
  back: 200,
};
/**
 * The keys are the codes by which each promise is named in the answer: a seat by its run and date,
 * the rest by a token or code. `standing` is a short name that the test puts in place of a code
 * with a changing person id.
 */
const ONBOARD: Asked = {
  sail: ['others'],
  RIDE: ['others'],
  [`1 ${SOON}`]: ['others'],
  standing: ['others'],
};
/**
 * Kept apart from `ashore`, because deleting or pausing a boat leaves the joint trip standing by
 * default, while suspending it does not.
 */
const TRIP_OFF: Ending['ends'] = {
  'joint trip': [false, 'Your trip is off: your money goes back to you'],
};
/** Nobody is there any more for those who have paid. */
const stopped: Pick<Ending, 'ends' | 'back' | 'asks'> = {
  ends: {
    ...{ ...closed.ends, ...ashore.ends, ...TRIP_OFF },
    booking: ['confirmed', 'Your booking is not sure any more'],
    shift: ['declined', 'Not this time · Deck hand'],
  },
  back: closed.back! + ashore.back!,
  asks: {
    ...{ ...ONBOARD, PAID: ['unsure'], HELD: ['off'], ABOARD: ['unsure'], advert: ['off'], plan: ['off'] },
    ...{ 'trip 1': ['off'], job: ['off'] },
  },
};
/**
 * A paid booking can also be moved to another day; one that is still unpaid can be kept or called
 * off. As `keep` stands first in both, endings that use them expect no change to these bookings.
 */
const PAID: Way[] = ['keep', 'day', 'off'];
const UNPAID: Way[] = ['keep', 'off'];
/**
 * The call-out ends as well, though it is not among the promises asked about: `asks` and `ends`
 * are separate lists and need not match. The shift is worded differently from the one in
 * `stopped`, because here the business is told that its helper cannot come.
 */
const helper: Pick<Ending, 'ends' | 'asks'> = {
  asks: { HIRE: ['off'], job: ['off'] },
  ends: {
    work: ['cancelled', 'Mwanaidi cannot come'],
    shift: ['declined', 'Mwanaidi Bakari cannot come · Deck hand'],
    'call-out': [false, 'Nobody can come this time'],
  },
};
/**
 * Builds the request with which the team acts on some kind of content. The id is a function
 * because it is known only after the town has been set up; callers add the expected results next
 * to it.
 */
const content = (
  kind: string,
  id: (kept: Kept) => number,
  action: string,
): Pick<Ending, 'by' | 'road' | 'body'> => ({
  by: 'admin',
  road: kept => `POST api/team/content/${kind}/${id(kept)}`,
  body: () => ({ action, reason: '' }),
});

/**
 * Each key is put into the title of a test. Where an entry spreads a shared part and then names a
 * field of its own, the later one wins, so the order inside an entry matters.
 */
const ENDINGS: Record<string, Ending> = {
  'its owner deletes the business': {
    by: 'captain',
    road: ({ slug }) => `POST api/provider/${slug}/delete`,
    // The owner has to type the name of the business to confirm, so the body depends on the town
    // that was built.
    body: ({ name }) => ({ confirm: name }),
    ...closed,
    asks: { PAID: ['keep', 'off'], HELD: ['off'], ABOARD: ['keep', 'off'] },
  },
  'the team deletes the business': {
    ...content('business', ({ business }) => business, 'delete'),
    ...stopped,
  },
  'the team hides the business': { ...content('business', ({ business }) => business, 'hide'), ...stopped },
  'the team suspends the business': {
    by: 'admin',
    road: ({ business }) => `POST api/team/providers/${business}/status`,
    // Unlike the owner's own closing, this leaves no way to keep the bookings: they stay
    // confirmed, but the guest is told that they are not sure any more.
    body: () => ({ status: 'suspended' }),
    ...stopped,
  },
  'the team deletes a listing': {
    ...content('listing', ({ item }) => item, 'delete'),
    ends: { reserved: ['cancelled', 'Your booking was cancelled'] },
    asks: { HELD: ['off'] },
  },
  'its owner hides a listing': {
    by: 'captain',
    road: ({ item }) => `PATCH api/items/${item}`,
    body: () => ({ status: 'hidden' }),
    ends: {},
    asks: { HELD: UNPAID },
  },
  'its owner changes the hours of a listing': {
    by: 'captain',
    road: ({ item }) => `PATCH api/wiz/items/${item}`,
    // This leaves out 16:00, the hour of PAID and HELD. ABOARD is at 08:00 on the other listing
    // and must not be asked about.
    body: () => ({ times: '09:00' }),
    ends: {},
    asks: { PAID, HELD: UNPAID },
  },
  'its owner has less of a listing': {
    by: 'captain',
    road: ({ item }) => `PATCH api/wiz/items/${item}`,
    // PAID and HELD together take two on `DAY`, so with one a day both are over what is left and
    // both are named.
    body: () => ({ per_day: 1 }),
    ends: {},
    asks: { PAID, HELD: UNPAID },
  },
  'its owner closes a day': {
    by: 'captain',
    road: () => 'PATCH api/provider/profile',
    // The closure is one day long, with the same first and last day. What falls on `SOON` is not
    // asked about, and the sail, the joint trip and the bookings on `DAY` are kept by default.
    body: () => ({ closures: [{ from: DAY, to: DAY }] }),
    ends: {},
    asks: { PAID, HELD: UNPAID, ABOARD: PAID, sail: ['keep', 'others'], 'trip 1': ['keep', 'off'] },
  },
  'a boat is deleted': {
    by: 'captain',
    // The booking on the boat can only be called off here, so its 5000 goes back together with the
    // 200 for the seat, which makes 5,200. The joint trip may be kept and therefore stays.
    road: ({ boat }) => `DELETE api/fleet/boats/${boat}`,
    ends: { ...ashore.ends, 'booking on the boat': ['cancelled', 'Money goes back to you'] },
    back: 5_200,
    asks: { ...ONBOARD, ABOARD: ['off'], 'trip 1': ['keep', 'off'] },
  },
  'the team suspends a boat': {
    by: 'admin',
    road: ({ boat }) => `POST api/team/boats/${boat}/status`,
    // The booking on the boat stays confirmed with a warning, so its money is not returned and the
    // sum is 200, not 5,200.
    body: () => ({ status: 'suspended' }),
    ends: {
      ...{ ...ashore.ends, ...TRIP_OFF },
      'booking on the boat': ['confirmed', 'Your booking is not sure any more'],
    },
    back: 200,
    asks: { ...ONBOARD, ABOARD: ['unsure'], 'trip 1': ['off'] },
  },
  'its owner pauses a boat': {
    by: 'captain',
    road: ({ boat }) => `PATCH api/fleet/boats/${boat}`,
    // For a pause the first way for ABOARD is `repair`, which leaves it confirmed; that is why the
    // shared part is enough and the booking is missing from `ends`.
    body: () => ({ photos: [], active: false }),
    ...ashore,
    asks: { ...ONBOARD, ABOARD: ['repair', 'day', 'off'], 'trip 1': ['keep', 'off'] },
  },
  'the office removes a helper': {
    by: 'admin',
    road: ({ worker }) => `PATCH api/team/workers/${worker}`,
    // The helper's three promises end, yet no money is expected back, as `helper` names none.
    body: () => ({ status: 'removed' }),
    ...helper,
  },
  'the team deletes a helper': { ...content('worker', ({ worker }) => worker, 'delete'), ...helper },
  'the team hides a helper': { ...content('worker', ({ worker }) => worker, 'hide'), ...helper },
  'a runner leaves the team': {
    by: 'admin',
    road: ({ runner }) => `PATCH api/team/staff/${runner}`,
    // The whole staff record is sent with the new status, not the status alone. Both tasks lose
    // their runner without being called off, and nothing is asked beforehand.
    body: () => ({ name: 'Hamisi', role: 'night', age_band: '18+', policy_signed: true, status: 'left' }),
    ends: {
      shopping: [false, 'Somebody else brings it to you'],
      errand: [false, 'Somebody else brings it to you'],
    },
  },
  'a paid advert is deleted': {
    ...content('promo', () => 9005, 'delete'),
    ends: { advert: [undefined, 'Your advert cannot run'] },
    back: 5_000,
    asks: { advert: ['off'] },
  },
  'the guest cancels the trip': {
    by: 'guest',
    road: () => 'POST api/orders/PAID/status',
    // The empty word means that no note about the booking is looked for, since the guest cancelled
    // it personally. The booking and its food cost 5000 each, so 10,000 goes back.
    body: () => ({ status: 'cancelled' }),
    ends: { booking: ['cancelled', ''], 'food for the trip': ['cancelled', 'Money goes back to you'] },
    back: 10_000,
  },
  'the business cancels the trip': {
    by: 'captain',
    road: () => 'POST api/orders/PAID/status',
    // The same request as the guest's, sent by the business: the money is the same, but now the
    // guest has to be told about the booking too.
    body: () => ({ status: 'cancelled' }),
    ends: {
      booking: ['cancelled', 'Money goes back to you'],
      'food for the trip': ['cancelled', 'Money goes back to you'],
    },
    back: 10_000,
  },
};

test.each(Object.entries(ENDINGS))(
  'when %s, each promise is kept, or ends with a word and the money',
  async (_, ending) => {
    // Every ending gets a town of its own, because it destroys promises that the next one would
    // need.
    const kept = await promisedTown();
    const { ask } = kept;
    const now = async () => (await ask<Town>('GET test/town')).body;
    // Turns a town into one plain object, a value for each promise, so that two moments can be
    // compared with a single check.
    const stands = (town: Town) =>
      Object.fromEntries(Object.entries(STANDS).map(([promise, state]) => [promise, state(town)]));
    const before = stands(await now());
    const { by, road, body, ends, back = 0, asks } = ending;
    if (asks) {
      // An empty `promised` says that the person has seen none of what others count on. The
      // request must then answer with the list and change nothing, which the comparison with
      // `before` proves.
      const refused = { ...body?.(kept), promised: {} };
      const { body: read } = await ask<{ now: CountsOn[] }>(road(kept), refused, kept[by]);
      expect(stands(await now())).toEqual(before);
      // Codes that hold ids are cut to stable names, so `advert 9005` becomes `advert`. `trip 1`
      // is not in the pattern and keeps its number.
      const named = ({ code }: CountsOn) =>
        code === `1 ${kept.person}` ? 'standing' : code.replace(/^(advert|plan|job) \d+$/, '$1');
      // The comparison is exact in both directions: a promise that is missing from the question
      // fails, and so does one that is named without need.
      expect(Object.fromEntries(read.now.map(one => [named(one), one.ways]))).toEqual(asks);
    }
    // Now the request is sent without `promised`, goes through, and takes the first way for each
    // promise.
    expect(await ask(road(kept), body?.(kept), kept[by])).toMatchObject({ status: 200 });
    // Whoever looks next finds it settled.
    await ask('GET api/me/notes', undefined, kept.guest);
    const after = await now();
    const changed = Object.fromEntries(Object.entries(ends).map(([promise, [state]]) => [promise, state]));
    // The expected state is the old one with the changes from the table laid over it, so a promise
    // that ends unexpectedly fails here as well.
    expect(stands(after)).toEqual({ ...before, ...changed });
    const said = after.notes!.map(({ title }) => title);
    for (const [, says] of Object.values(ends)) if (says) expect(said).toContain(says);
    // The sum has to match exactly, so money sent back twice or for something still standing is
    // noticed too. No list counts as zero.
    expect((after.sent_back ?? []).reduce((sum, { amount }) => sum + amount, 0)).toBe(back);
    // Nobody’s screen misses whoever has gone.
    for (const page of [
      'catches',
      'recipes',
      'stories',
      'creators/offers',
      'me/sails',
      'me/requests',
      'boats/runs',
    ])
      expect([page, (await ask(`GET api/${page}`, undefined, kept.guest)).status]).toEqual([page, 200]);
  },
);

// Two separate obstacles to deleting an account are tried in turn: promises that others have paid
// for, and a payment still being asked for on a phone. Then a payment is let through after the
// account has gone.
test('an account waits for what others count on, and for a phone that is asked; money that comes later goes back', async () => {
  const { ask, guest, captain } = await promisedTown();
  const end = (who = guest) => ask('POST api/me/delete', { confirm: 'DELETE' }, who);
  expect((await end(captain)).body.error).toContain('Guests have paid your business');
  await ask('POST test/town', {
    orders: [],
    rides: [],
    sails: [],
    partner_trips: [],
    places: [],
    qcards: [],
    errands: [],
  });
  // With a beat of a minute the prompt is still waiting when the guest tries to leave, which is
  // what the refusal below needs.
  await ask('POST test/town', { playing: { prompt: 'paid', beat: 60_000 } });
  await ask('POST api/boats/pass/buy', { kind: 'month', amount: 2000, phone: '0712345678' }, guest);
  const { prompts } = (await ask<Town>('GET test/town?prompts')).body;
  expect((await end(guest)).body.error).toContain('Your phone is being asked');
  // The app was told that it failed, and the money is still on its way.
  const late = prompts!.map(one => ({ ...one, status: one.status === 'waiting' ? 'failed' : one.status }));
  // Prompts that were waiting are marked as failed, so nothing holds the account back any more,
  // while the payment behind them can still arrive.
  await ask('POST test/town', { prompts: late });
  expect((await end(guest)).status).toBe(200);
  // Ten beats are long enough for the late money to come in.
  await ask('POST test/wait', { ms: 600_000 });
  const { sent_back, callouts } = (await ask<Town>('GET test/town?sent_back&callouts')).body;
  // Exactly one return is expected, to the phone that paid, written in its international form and
  // not as it was typed.
  expect(sent_back).toMatchObject([{ phone: '254712345678', amount: 2000 }]);
  // The open call for help belonged to the guest and has to go with the account.
  expect(callouts).toEqual([]);
});

test('who has closed their business still has the sail that guests have paid for, and can give it back', async () => {
  const { ask, signIn, captain, slug, name } = await promisedTown();
  // Sent without answers, so the first ways apply. The sail is not among the promises asked about
  // when an owner closes, and it stays with the captain.
  await ask(`POST api/provider/${slug}/delete`, { confirm: name }, captain);
  // Nobody else pays for what a closed business was to do.
  const other = await signIn('field@zandrel.example');
  const seat = { lines: [{ token: 'sail', seats: 1, care: 0 }], phone };
  // The sail is still there, so it answers 409 to a new payment, while the joint trip is not found
  // at all by somebody new.
  expect((await ask('POST api/sails/pay', seat, other)).status).toBe(409);
  expect((await ask('POST api/shared-trips/trip/join', { people: 1, phone }, other)).status).toBe(404);
  const { body } = await ask<CaptainSails>('GET api/sails/for/captains', undefined, captain);
  // The captain still sees the sail already taken, but none that are open to take.
  expect([body.mine.map(({ token }) => token), body.open]).toEqual([['sail'], []]);
  // Taking on a sail is forbidden to a closed business, while giving one back must go on working,
  // or the guests would be left with a captain who cannot be replaced.
  expect((await ask('POST api/sails/sail/take', {}, captain)).status).toBe(403);
  expect((await ask('POST api/sails/sail/giveback', {}, captain)).status).toBe(200);
});

// The payments are started while the business is still open and arrive after it was suspended. For
// the plan this is the case in which `planPaid` returns false and the plan does not begin.
test('a business that was suspended earns nothing new: its boats take nobody, and money for its advert or plan goes back', async () => {
  const { ask, captain, admin, business, boat } = await promisedTown();
  await ask('POST test/town', { playing: { prompt: 'paid', beat: 60_000, captains: 'silent' }, rides: [] });
  const advert = { title: 'Dusk', weeks: 2, anim: 'scene', scene: 'dhow', phone: '0712345678' };
  const plan = { tier: 'premium', months: 1 };
  expect((await ask('POST api/provider/promo', advert, captain)).status).toBe(200);
  expect((await ask('POST api/provider/tier', plan, captain)).status).toBe(200);
  await ask(`POST api/team/providers/${business}/status`, { status: 'suspended' }, admin);
  // Suspending returns money by itself, for the old advert and plan, so that number is noted here
  // and skipped below.
  const before = (await ask<Town>('GET test/town?sent_back')).body.sent_back!.length;
  await ask('POST test/wait', { ms: 600_000 });
  const { sent_back, prompts } = (await ask<Town>('GET test/town?sent_back&prompts')).body;
  // The advert and the plan were asked for last, so they are the last two prompts, in that order.
  // Each must be returned in full, with amounts equal to their totals.
  const asked = prompts!.slice(-2);
  expect(asked.map(({ back }) => back)).toEqual([true, true]);
  expect(sent_back!.slice(before).map(({ amount }) => amount)).toEqual(asked.map(({ total }) => total));
  const online = { online: true, lat: -2.27, lng: 40.9 };
  // Going online is how a boat offers itself for rides, so it has to be refused as well.
  expect((await ask(`POST api/boats/${boat}/live`, online, captain)).status).toBe(409);
});
