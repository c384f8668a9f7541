/*
 * Plays the turns of `WHO_HEARS` that name somebody, each on a small town of its own, and compares
 * who has a note afterwards with whom the table names. `SCENES` says for each kind how to put a
 * booking into the town and how each turn comes about; `ALL` flattens table and scenes into one
 * case for each way. `play` makes the booking, runs the act and works out the expected names. The
 * town is built once, before the tests, and cloned for each case. A second round takes the
 * accounts away from some of the people and looks for their phone numbers in the notes of the
 * others. Notes that come from preparing an act have to be cleared before the step that counts, or
 * they pass for its result.
 */
import { beforeAll, expect, test } from 'vitest';
import { add, townDay, weekdayOf } from '../../src/shell/calendar/dates';
import type { Ask, Routes } from '../asking/ask';
import type { KeptBoat } from '../boats/kept-boats';
import { giveBackSail, leaveSail, takeOff } from '../boats/sails/cancelling';
import { type KeptSail, seatsIn } from '../boats/sails/kept-sails';
import { seatsPaid } from '../boats/sails/sail-seats';
import { takeSail } from '../boats/sails/sail-times';
import { newSail } from '../boats/sails/sails';
import { sailRoutes } from '../boats/sails/sails-routes';
import { boatOfRun } from '../boats/taxi/departures';
import {
  acceptRide,
  cancelRide,
  giveBackRide,
  type KeptRide,
  rideWaits,
  timeChanged,
} from '../boats/taxi/rides';
import { callOff, type KeptSeat, runWith, standingEnds, standingTimes } from '../boats/taxi/runs';
import { stops } from '../business/owner/promised';
import { teamSays } from '../business/standing';
import { calledOff, callOutRoutes, callWaits, othersAsked } from '../hire/call-outs';
import type { KeptHire, KeptWorker } from '../hire/records';
import { done, hireRequestRoutes, hireWaits } from '../hire/requests';
import { confirm, takenBack as hireOff } from '../hire/states';
import type { KeptJob } from '../hire/work/shifts';
import { cannotWork, jobWithdrawn, shiftRoutes } from '../hire/work/shifts';
import type { KeptDelivery } from '../market/delivery/kept-deliveries';
import { collected, deliveryUnpaid, handedOn, handOver } from '../market/delivery/under-way';
import { errandHandedOn, errandRoutes } from '../market/errands/errands';
import { ended } from '../market/orders/ending';
import type { KeptOrder } from '../market/orders/kept-order';
import { orderWaits, takenBack } from '../market/orders/kinds/order-waits';
import { lackingTimes } from '../market/orders/lacking';
import { changeTimes } from '../market/orders/leaning/leans';
import { accepted, paid } from '../market/orders/orders';
import { fewerCome } from '../market/trips/too-few';
import { blownOff, moved } from '../market/trips/too-windy';
import {
  asksAgain,
  type Filling,
  groupTripTimes,
  type KeptPlaces,
  placesBack,
  placesOn,
  placesPaid,
  restTimes,
  tripOff,
} from '../plan/group-trips/places';
import { interestRoutes } from '../plan/interests/interests';
import { packageOff, packageRoutes, packageWaits } from '../plan/packages/packages';
import { PACKAGES } from '../plan/packages/town-packages';
import type { KeptPartnerTrip } from '../plan/shared-trips/kept-partner-trips';
import { partnerTripRoutes } from '../plan/shared-trips/partner-trips';
import type { Happening } from '../store/happenings';
import type { Business, Listing, Person, Town } from '../store/town';
import { nobodyCame, remindAll, type Waiting } from '../store/waiting';
import { freshTown } from '../testing/fresh-town';
import type { Bookings, Kind, Part } from './people';
import { wordsWait } from './took-place/word-waits';
import { say } from './took-place/words';
import { type Turn, WHO_HEARS } from './who-hears';

/** Everything that can happen to each kind of booking really happens here: whoever `WHO_HEARS` names has a note then, and nobody else. */

/** Two who pay, and one of each other part. */
const PEOPLE = { guest: 1, friend: 2, mother: 3, parent: 4, owner: 5, sailor: 6, runner: 7 };
/**
 * Ties each person to the one part that `play` looks up in the table. Guest and friend both pay,
 * so a turn that names 'pays' expects both of them where both are in the cast. A name without an
 * entry here would never be expected to hear anything.
 */
const PARTS: Record<string, Part> = {
  guest: 'pays',
  friend: 'pays',
  mother: 'comes',
  parent: 'follows',
  owner: 'provides',
  sailor: 'does',
  runner: 'brings',
};
type Name = keyof typeof PEOPLE;
/**
 * The order matters: the names told and the names expected are both filtered out of this list, so
 * `toEqual` can compare them without sorting.
 */
const NAMES = Object.keys(PEOPLE) as Name[];

/** A Monday: some boats stay ashore at weekends. */
const DAY = townDay(14 - weekdayOf(townDay()));
/**
 * Taken once, so that the times in the scenes are measured from the same moment. They are in
 * milliseconds: `now + 1e8` is nearly 28 hours ahead, `now + 1e9` about eleven and a half days.
 */
const now = Date.now();
/**
 * Ends in the id of the person, 6 for the sailor, so no two are the same. Bookings refer to the
 * mother, the parent and the sailor by such a number, and the last test recognises by it whom a
 * note speaks of.
 */
const phoneOf = (name: Name): string => `25470000990${PEOPLE[name]}`;

/**
 * Shared by the tests and never to be changed by them: each works on a `structuredClone`, or the
 * notes of one case would count in the next.
 */
let fresh: Town;
beforeAll(async () => {
  const { ask } = freshTown('hears');
  const town = (await ask<Town>('GET test/town')).body;
  const person = (name: Name) => ({
    id: PEOPLE[name],
    name,
    phone: phoneOf(name),
    email: '',
    role: 'client',
  });
  // What stands after `...town` replaces what the test town brings along, so the lists emptied
  // here hold nothing but what a scene puts in. The office has id 8, which is not in `PEOPLE`: its
  // notes are left out when names are compared, though their links are still looked at. The boat
  // knows its captain by the phone number of the sailor, and the runner is number 1 of the food
  // staff with the account 7.
  fresh = {
    ...town,
    people: [...NAMES.map(person), { id: 8, name: 'office', phone: '', role: 'agent' }] as Person[],
    businesses: [
      { id: 1, slug: 'us', name: 'Us', status: 'live', owners: [PEOPLE.owner], kind: 'Dhow' } as Business,
    ],
    items: [
      {
        id: 1,
        title: 'Sail',
        cat: 'experience',
        unit: 'person',
        boat_id: 1,
        business: 1,
        status: 'live',
      } as Listing,
    ],
    boats: [
      {
        ...{
          id: 1,
          name: 'Nyota',
          class: 'slow',
          status: 'live',
          capacity: 12,
          owner: PEOPLE.owner,
          business: 1,
        },
        captain: 1,
        captain_phone: phoneOf('sailor'),
      } as KeptBoat,
    ],
    sailors: [],
    food_staff: [
      {
        ...{ id: 1, name: 'runner', user_id: PEOPLE.runner, status: 'active' },
        ...{ age_band: '18+', call: phoneOf('runner') },
      },
    ] as Town['food_staff'],
    orders: [],
    deliveries: [],
    rides: [],
    sails: [],
    sail_seats: [],
    partner_trips: [],
    group_trips: [],
    places: [],
    notes: [],
    playing: { ...town.playing, host: 'silent', captains: 'silent' } as Town['playing'],
  };
});

/**
 * An `Ask` with just the fields given here; the cast hides that the others are absent. The person
 * is looked up in the town by id, so whoever acts through a route must still have an account
 * there.
 */
const as = (town: Town, name: Name, params: object, body: object = {}): Ask =>
  ({ town, params, body, person: town.people.find(({ id }) => id === PEOPLE[name]), query: {} }) as Ask;
/**
 * Runs the handler straight out of its table, without a request. A road that is not in the table
 * throws, so a misspelt one cannot pass as an act that tells nobody.
 */
const call = (routes: Routes, road: keyof Routes, ask: Ask): unknown => routes[road]!(ask);
/**
 * Carries out one happening, the first that is due at this moment. If nothing is due, this throws,
 * and the scene has not prepared what it should have.
 */
const happen = (town: Town, { due }: Happening): void => due!(town)[0]!.happen();
/**
 * Puts its own reminder and deadline over those of the booking, so the case does not depend on how
 * long that kind really waits.
 */
const late = (town: Town, one?: Waiting): unknown =>
  remindAll(town, [{ ...one!, remind: [1], until: now + 1e9 }]);
/**
 * Lets the deadline pass with no answer: what `ends` returns is handed on as the outcome.
 */
const fails = (town: Town, one?: Waiting): void => nobodyCame(town, one!, one!.ends());

/** What is done to a booking, and who does it; those are not told. */
type Act<B> = (town: Town, booked: B) => unknown;
/**
 * The pair form names who does it. `play` then takes that person out of the expected names, and
 * the second test lets them keep their account. With a bare function nobody is taken out, even
 * where the act asks in the name of somebody.
 */
type Done<B> = Act<B> | [by: Name, act: Act<B>];
interface Scene<B> {
  /** Who has a part in it. */
  cast: Name[];
  /**
   * Puts the booking into the town and returns what the acts work on. Where that is the very
   * object kept in the town, a status that an act sets on it is changed in the town as well.
   */
  make(town: Town): B;
  /** Some things can come about in several ways. */
  acts: Partial<Record<Turn, Done<B> | Record<string, Done<B>>>>;
}

const set = (booked: object, change: object): unknown => Object.assign(booked, change);
/**
 * A shared sail with two seats paid by the guest and two by the friend, so four of the twelve
 * places on the boat are taken. The seats are set after `newSail` and replace whatever list was
 * there, so these two are the only ones.
 */
const sailOf = (town: Town, more: Partial<KeptSail> = {}): KeptSail => {
  const about = { kind: 'sunset', day: DAY, at: '16:00', jetty: 'Shela jetty', mode: 'shared' } as const;
  const sail = newSail(town, { ...about, host: PEOPLE.guest, captain: 1, boat: 1, ...more });
  const held = { sail: sail.token, care: false, paid: true, amount: 3000, phone: '', receipt: '' };
  town.sail_seats = [
    { ...held, id: 1, person: PEOPLE.guest, seats: 2 },
    { ...held, id: 2, person: PEOPLE.friend, seats: 2 },
  ];
  return sail;
};
/**
 * One person who has paid 50 of 100, so half is still open. Such places have neither code nor
 * token: `codeIn` names those of the guest on trip 1 `P1-1` and those of the friend `P1-2`.
 */
const joins = (trip: Filling, name: Name): KeptPlaces => ({
  ...{ trip: trip.id, person: PEOPLE[name], people: 1, amount: 100, paid: 50, link: '?trip=x' },
});

/** Whoever has the account of the sailor, as they stand in the register. */
const workerIn = (): KeptWorker =>
  ({
    ...{ id: 1, name: 'sailor', phone: phoneOf('sailor'), account: PEOPLE.sailor, status: 'live', jobs: 0 },
    ...{ service: 'cook', available_now: false, person_id: 9 },
  }) as unknown as KeptWorker;

/**
 * Takes the status first and gives back an act, so that a scene can list it as it is or call it
 * with the town. The id is text, as it would be in a path.
 */
const fetches = (status: string) => (town: Town) =>
  call(errandRoutes, 'POST runner/errands/:id', as(town, 'runner', { id: '1' }, { status }));

/**
 * `teamSays` comes before `stops`, so the business already has its new standing when its bookings
 * are dealt with. `stops` is told what has stopped as a kind and a number in one text, as in 'boat
 * 1' or 'worker 2'.
 */
function businessStops(town: Town): void {
  teamSays(town.businesses[0]!, 'suspended');
  stops(town, 'business 1');
}

/**
 * The owner answers here for the team, which works because the scene of packages makes them an
 * agent first. As the act names nobody, the owner is not taken out of those expected to hear.
 */
const answers =
  (status: string): Act<object> =>
  town => {
    const asked = as(town, 'owner', { id: '1' }, { status });
    return call(packageRoutes, 'POST admin/packages/requests/:id', asked);
  };

/**
 * The type asks for a scene for each kind, so a new kind does not compile without one. Turns are
 * optional in `acts`: one that the table gives hearers but that has no act here throws while `ALL`
 * is built, before any test runs.
 */
const SCENES: { [K in Kind]: Scene<Bookings[K]> } = {
  order: {
    cast: ['guest', 'friend', 'mother', 'owner', 'sailor', 'runner'],
    make(town) {
      const order = {
        ...{
          code: 'A1',
          status: 'confirmed',
          item: { id: 1, title: 'Sail' },
          qty: 2,
          amount: 5000,
          shared: 5000,
        },
        ...{
          date_for: DAY,
          time: '16:00',
          cat: 'experience',
          person: PEOPLE.guest,
          business: 1,
          made: now,
          held: 0,
        },
        ...{ phone: '', note: '', comes: { name: 'mother', phone: phoneOf('mother') } },
      } as KeptOrder;
      // The amount of 5000 is split in two shares of 2500. The friend is tied to theirs by
      // `asked`, which holds the id of their account.
      const share = { token: 't', name: 'friend', share: 2500, asked: PEOPLE.friend };
      town.orders = [order];
      town.splits = [
        { order: 'A1', until: now + 1e8, shares: [{ token: 'g', name: 'guest', share: 2500 }, share] },
      ];
      // This brings the runner into it: the delivery carries order A1, and `runner: 1` is the
      // number among the food staff, not the id of the person.
      town.deliveries = [
        {
          ...{ code: 'D', orders: ['A1'], status: 'packing', runner: 1, packed: [] },
          when_at: `${DAY} 16:00`,
        } as unknown as KeptDelivery,
      ];
      return order;
    },
    acts: {
      paid: (town, order) => paid(town, order, now, null),
      confirmed(town, order) {
        // The scene leaves the order confirmed already, so it goes back to 'paid' for the
        // acceptance to be a real step.
        order.status = 'paid';
        accepted(town, order, now);
      },
      moved: {
        'to another day': [
          'guest',
          (town, order) => {
            blownOff(as(town, 'owner', {}), order);
            // The owner calling off the day for wind has told people already. Without clearing
            // this, their notes would count as news of the new day.
            town.notes = [];
            // A day that cannot be had makes `moved` throw, which counts as a no, and the search
            // stops at the first day for which it returns something truthy. Trying several keeps
            // the case from hanging on one day.
            const calm = [3, 4, 5, 6, 7, 8, 10, 11, 12].some(day => {
              try {
                return moved(as(town, 'guest', {}, { date: townDay(day) }), order);
              } catch {
                return false;
              }
            });
            // If none of the days would do, the case stops here instead of failing later over
            // notes that nobody got.
            expect(calm).toBe(true);
            happen(town, changeTimes);
          },
        ],
        'not sure any more, by the team'(town) {
          // The boat is suspended by hand and not through `stops`, so that it is the regular look
          // at the orders which finds it lacking.
          town.boats[0]!.status = 'suspended';
          lackingTimes.tend!(town);
        },
        'by the wind, as the forecast has it': (town, order) => blownOff({ town }, order),
        'by the wind, as its owner says': ['owner', (town, order) => blownOff(as(town, 'owner', {}), order)],
      },
      fewer(town, order) {
        // With two places ordered, the trip now needs four to be shared. The order that drops out
        // is a copy with another code and no real person, so the guest's own order stays as it is
        // and its two places fall short of four.
        town.items.find(({ id }) => id === order.item.id)!.more = { shared_from: 2 * order.qty };
        fewerCome(town, { ...order, code: 'B2', person: 0, status: 'cancelled' });
      },
      'off by guest': ['guest', takenBack],
      'off by seller': (town, order) => ended(town, order, now, 'The business cancelled it'),
      // Reminds twice, first while the payment is awaited and then while the order waits for an
      // answer. The notes are not cleared in between, so those expected are whoever is reminded in
      // either state.
      late(town, order) {
        late(
          town,
          orderWaits(
            town,
            Object.assign(order, { status: 'awaiting_payment', pay_by: DAY, held: now + 1e9 }),
          ),
        );
        late(town, orderWaits(town, Object.assign(order, { status: 'requested' })));
      },
      failed(town, order) {
        order.status = 'requested';
        fails(town, orderWaits(town, order));
      },
    },
  },
  sail: {
    cast: ['guest', 'friend', 'owner', 'sailor'],
    make: sailOf,
    acts: {
      paid(town, sail) {
        // The friend's seats go away first, so that the payment that follows brings them in anew.
        town.sail_seats!.pop();
        const seats = [{ sail: sail.token, seats: 2, care: false, amount: 3000 }];
        seatsPaid(town, { person: PEOPLE.friend, phone: '', pays: { seats } });
      },
      confirmed(town, sail) {
        // The sail must be without captain and boat before a business can take it; the scene gives
        // it both.
        Object.assign(sail, { captain: null, boat: undefined });
        takeSail(town, sail, town.businesses[0]!);
      },
      moved(town, sail) {
        // Starts as private so that asking for 'shared' is a change. The guest asks, but the act
        // names nobody, so the guest is expected to hear of it too wherever the table names those
        // who pay.
        sail.mode = 'private';
        call(
          sailRoutes,
          'POST sails/:token/mode',
          as(town, 'guest', { token: sail.token }, { mode: 'shared' }),
        );
      },
      fewer: [
        'guest',
        (town, { token }) =>
          call(sailRoutes, 'POST sails/:token/giveup', as(town, 'guest', { token }, { seats: 1 })),
      ],
      'off by guest'(town, sail) {
        // The friend leaves first, and the notes about that are dropped: what counts is the last
        // one leaving, which is what takes the sail off. The seats are marked as unpaid
        // beforehand, so no payment is left on them.
        for (const seat of seatsIn(town)) seat.paid = false;
        leaveSail(town, sail, PEOPLE.friend);
        town.notes = [];
        leaveSail(town, sail, PEOPLE.guest);
      },
      'off by seller': {
        'by the wind': (town, sail) => takeOff(town, sail, 'weather'),
        'by the team': (town, sail) => takeOff(town, sail, 'team'),
        'by its captain': (town, sail) => giveBackSail(town, sail, town.businesses[0]!),
        'by its boat': town => stops(town, 'boat 1'),
        'by a business that the team has stopped': businessStops,
      },
      failed: (town, sail) => takeOff(town, sail, 'few'),
    },
  },
  ride: {
    cast: ['guest', 'parent', 'sailor'],
    make(town) {
      const ride = {
        ...{
          code: 'R',
          token: 'r',
          person: PEOPLE.guest,
          status: 'accepted',
          from: 'shela',
          to: 'ras-kitau',
        },
        ...{
          class: 'slow',
          kind: 'private',
          seats: 1,
          price: 1500,
          pay: 'cash',
          paid: false,
          boat: 1,
          captain: null,
        },
        ...{ guardian_phone: phoneOf('parent'), note: '', made: now },
      } as KeptRide;
      town.rides = [ride];
      return ride;
    },
    acts: {
      confirmed(town, ride) {
        // Undoes what the scene has settled, so that the boat has a request to accept.
        set(ride, { status: 'requested', boat: null });
        acceptRide(town, 'R', town.boats[0]!);
      },
      moved: ['guest', (town, ride) => timeChanged(town, ride, now)],
      'off by guest': ['guest', cancelRide],
      'off by seller': {
        'by its captain': (town, ride) => giveBackRide(town, ride),
        'by its boat': town => stops(town, 'boat 1'),
        'by a business that the team has stopped': businessStops,
      },
      late: (town, ride) => late(town, rideWaits(town, ride)),
      failed: (town, ride) => fails(town, rideWaits(town, ride)),
    },
  },
  seat: {
    cast: ['guest', 'parent'],
    make(town) {
      const guardian_phone = phoneOf('parent');
      const seat = { code: 'S', person: PEOPLE.guest, guardian_phone, run: 1, date: DAY, seats: 1 };
      town.seats = [{ ...seat, pay: 'cash' } satisfies KeptSeat];
      const standing = {
        person: PEOPLE.guest,
        run: 1,
        days: 'daily',
        seats: 1,
        date: DAY,
        due: now,
      } as const;
      // A standing booking for the same run and day, due now. The seat's own acts use it where
      // `standingTimes` has to book: with a pass that has enough on it the seat is confirmed, and
      // 'failed' runs the same happening without giving one.
      town.standing = [{ ...standing, guardian_phone }];
      return town.seats[0]!;
    },
    acts: {
      confirmed(town) {
        town.boats.push({ ...town.boats[0]!, id: 20 });
        town.passes = [{ person: PEOPLE.guest, kind: 'month', balance: 9999, until: now + 1e10 }];
        happen(town, standingTimes);
        // Whoever follows it is told by its link.
        town.notes = town.notes!.filter(({ title }) => title !== 'You can follow a boat');
      },
      'off by seller': {
        'by its captain': (town, { run, date }) => callOff(town, runWith(run), date),
        'by its boat'(town, { run }) {
          // The standing booking would be hit by the same boat and tell the same people. Without
          // it, the notes can come from the seat alone.
          town.standing = [];
          stops(town, `boat ${boatOfRun(runWith(run))}`);
        },
      },
      failed: town => happen(town, standingTimes),
    },
  },
  delivery: {
    cast: ['guest', 'mother', 'runner'],
    make(town) {
      const order = {
        code: 'B',
        comes: { name: 'mother', phone: phoneOf('mother') },
        status: 'confirmed',
        item: { id: 1, title: 'Bag' },
        business: 1,
        cat: 'shop',
        note: '',
      };
      town.orders = [{ ...order, person: PEOPLE.guest, date_for: null, phone: '' } as KeptOrder];
      const delivery = {
        code: 'D',
        orders: ['B'],
        packed: ['B'],
        status: 'packing',
        person: PEOPLE.guest,
        runner: 1,
      };
      const goes = {
        when_at: `${DAY} 10:00`,
        drop: { text: 'Blue door' },
        to: '',
        made: now,
        drop_code: '1',
        fee: 0,
        kg: 1,
      };
      town.deliveries = [{ ...delivery, ...goes } as KeptDelivery];
      return town.deliveries[0]!;
    },
    acts: {
      confirmed: (town, delivery) => collected(town, delivery, now),
      moved: {
        'by its runner'(town, delivery) {
          // A delivery changes hands here while it is on the way, once directly and once because
          // its carrier is stopped. 'carrier 1' is the same number as `runner: 1`.
          delivery.status = 'on_the_way';
          handedOn(town, delivery);
        },
        'by the team'(town, delivery) {
          delivery.status = 'on_the_way';
          stops(town, 'carrier 1');
        },
      },
      failed(town, delivery) {
        // Set back to waiting for its money, as `deliveryUnpaid` is about one that was never paid
        // for.
        delivery.status = 'awaiting_payment';
        deliveryUnpaid(town, 'D', '');
      },
      done: handOver,
    },
  },
  errand: {
    cast: ['guest', 'mother', 'runner'],
    make(town) {
      const comes = { name: 'mother', phone: phoneOf('mother') };
      const order = { code: 'E', comes, status: 'confirmed', item: { id: 1, title: 'Bag' }, business: 1 };
      town.orders = [{ ...order, person: PEOPLE.guest, date_for: null, phone: '', note: '' } as KeptOrder];
      const goes = { place: 'Pharmacy', name_on: 'Guest', drop: 'Blue door', pickup: now, staff: 1 };
      // The errand itself names only the guest. The mother stands in the order with the same code
      // 'E', so the two codes have to stay equal.
      town.errands = [{ id: 1, code: 'E', person: PEOPLE.guest, status: 'assigned', ...goes }];
      return town.errands[0]!;
    },
    acts: {
      confirmed: ['runner', fetches('picked')],
      'off by seller'(town, errand) {
        errand.status = 'picked';
        errandHandedOn(town, errand);
        // Whoever has it in their hands gives it to the next one.
        town.notes = town.notes!.filter(({ person }) => person !== PEOPLE.runner);
      },
      done: [
        'runner',
        (town, errand) => {
          // Set by hand and not through the route, which would write the notes of the pick-up into
          // those of the delivery.
          errand.status = 'picked';
          fetches('delivered')(town);
        },
      ],
    },
  },
  standing: {
    cast: ['guest', 'parent'],
    make(town) {
      const standing = {
        person: PEOPLE.guest,
        run: 1,
        days: 'daily',
        seats: 1,
        date: DAY,
        due: now,
      } as const;
      town.standing = [{ ...standing, guardian_phone: phoneOf('parent') }];
      return town.standing[0]!;
    },
    acts: {
      'off by seller': {
        'with its pass': (town, one) => standingEnds(town, one),
        'by its boat': (town, { run }) => stops(town, `boat ${boatOfRun(runWith(run))}`),
      },
    },
  },
  call: {
    cast: ['guest', 'sailor'],
    make(town) {
      town.hire_workers = [workerIn()];
      // The page has the number that `workerIn` gives as `person_id`, 9, and carries the role that
      // the call asks for. If one of them changes, the other has to follow.
      town.work_pages = [{ id: 9, roles: ['plumber'] }] as unknown as Town['work_pages'];
      const about = { role: 'plumber', area: 'Shela', place: 'Blue door', note: '', made: now };
      // Two sorts of number meet in a call-out: `asked` lists accounts, here 6 for the sailor,
      // while `taken`, which the acts set, holds the number of a worker, 1 for the same sailor.
      town.callouts = [{ id: 1, person: PEOPLE.guest, phone: '', asked: [PEOPLE.sailor], ...about }];
      return town.callouts[0]!;
    },
    acts: {
      confirmed: [
        'sailor',
        town => call(callOutRoutes, 'POST callouts/:id/take', as(town, 'sailor', { id: '1' })),
      ],
      'off by guest': {
        'before anybody comes': calledOff,
        'on the way': (town, one) => calledOff(town, Object.assign(one, { taken: 1 })),
      },
      'off by seller': {
        'by whoever was coming': (town, one) => othersAsked(town, one, { ...workerIn(), id: 2 }),
        'by the team'(town, one) {
          // Somebody else was coming, a second worker without an account, and it is that one whom
          // the team stops. The sailor stays in the register and can be asked again.
          town.hire_workers!.push({ ...workerIn(), id: 2, account: undefined });
          one.taken = 2;
          stops(town, 'worker 2');
        },
      },
      failed: (town, one) => fails(town, callWaits(town, one)),
    },
  },
  shift: {
    cast: ['owner', 'sailor'],
    make(town) {
      town.hire_workers = [workerIn()];
      // The sides are the other way round from a booking: the business that offers the work counts
      // as the guest, and the worker who applies as the seller. So 'off by guest' is the business
      // withdrawing, and 'off by seller' the worker who cannot come.
      const job = { id: 1, business: 1, kind: 'job', title: 'Deck hand', starts: '', ends: '', people: 1 };
      const apps = [{ id: 1, worker: 1, note: '', status: 'applied' }];
      town.work_jobs = [{ ...job, status: 'open', apps } as unknown as KeptJob];
      return town.work_jobs[0]!;
    },
    acts: {
      confirmed: [
        'owner',
        town => call(shiftRoutes, 'POST provider/work-jobs/:id', as(town, 'owner', { id: '1' }, { pick: 1 })),
      ],
      'off by guest': {
        'by its business': jobWithdrawn,
        'by a business that the team has stopped'(town, job) {
          // The application is only 'applied' in the scene; it has to be 'picked' for somebody to
          // lose the shift.
          job.apps[0]!.status = 'picked';
          businessStops(town);
        },
      },
      'off by seller': {
        'by themselves': (town, job) => cannotWork(town, job, job.apps[0]!),
        'by the team'(town, job) {
          job.apps[0]!.status = 'picked';
          stops(town, 'worker 1');
        },
      },
    },
  },
  package: {
    cast: ['guest', 'owner'],
    make(town) {
      // Requests for packages are answered on a page of the team, so the owner gets the role of an
      // agent before any act.
      town.people.find(({ id }) => id === PEOPLE.owner)!.role = 'agent';
      const choices = { day: DAY, time: '16:00', jetty: '', people: 2, servings: 2, menu: '', extras: [] };
      const about = { id: 1, slug: PACKAGES[0]!.slug, person: PEOPLE.guest, total: 0 };
      town.package_requests = [{ ...about, choices, status: 'new' }];
      return town.package_requests[0]!;
    },
    acts: {
      confirmed: answers('confirmed'),
      'off by guest': packageOff,
      'off by seller': answers('declined'),
      failed(town, one) {
        fails(town, packageWaits(one));
        // The team sees to it, and reads who has waited.
        town.notes = town.notes!.filter(({ person }) => person !== PEOPLE.owner);
      },
    },
  },
  hire: {
    cast: ['guest', 'sailor'],
    make(town) {
      town.hire_workers = [workerIn()];
      const hire = {
        code: 'H',
        person: PEOPLE.guest,
        service: 'cook',
        worker: 1,
        date_from: DAY,
        days: 1,
        hours: '',
      };
      town.hires = [
        { ...hire, status: 'new', reply: null, made: now, place: '', phone: '', rate: null } as KeptHire,
      ];
      return town.hires[0]!;
    },
    acts: {
      confirmed: confirm,
      'off by guest': [
        'guest',
        town => call(hireRequestRoutes, 'POST hire/:code/no', as(town, 'guest', { code: 'H' })),
      ],
      'off by seller': {
        'by themselves': hireOff,
        'by the team': (town, hire) => stops(town, `worker ${hire.worker!}`),
      },
      late: (town, hire) => late(town, hireWaits(town, hire)),
      failed: (town, hire) => fails(town, hireWaits(town, hire)),
      done,
    },
  },
  trip: {
    cast: ['guest', 'friend', 'owner', 'sailor'],
    make(town) {
      const trip = {
        id: 1,
        title: 'Cooks',
        starts: DAY,
        min: 2,
        max: 9,
        others: 0,
        goes: true,
        decides: now + 1e8,
      };
      const part = {
        day: 1,
        what: 'Sail',
        business: 'us',
        item: 1,
        time: '16:00',
        normal: 2,
        partner: 1,
        agreed: true,
        give: false,
      };
      town.partner_trips = [{ ...trip, parts: [part] } as unknown as KeptPartnerTrip];
      // Two people have places and `min` is 2, so the trip has exactly as many as it needs. The
      // acts move it to either side of that number.
      town.places = [joins(trip as Filling, 'guest'), joins(trip as Filling, 'friend')];
      return town.partner_trips[0]!;
    },
    acts: {
      // Each reads of their own money.
      paid(town, trip) {
        town.places = [];
        for (const name of ['guest', 'friend'] as const) placesPaid(town, joins(trip, name));
      },
      confirmed(town, trip) {
        // Goes back to one person on a trip that is not yet sure. The friend then pays and makes
        // it two, which reaches `min`; the note about their own place is dropped, since it is not
        // the news that the trip goes ahead.
        town.places!.pop();
        trip.goes = undefined;
        placesPaid(town, joins(trip, 'friend'));
        town.notes = town.notes!.filter(({ title }) => title !== 'You are on the trip');
      },
      moved: (town, trip) => asksAgain(town, trip, 'Your trip is on other days', now),
      fewer: ['guest', (town, trip) => placesBack(town, trip, placesOn(town, trip)[0]!)],
      'off by seller': {
        'by one of its businesses': (town, trip) => tripOff(town, trip, 0),
        'on the day itself': [
          'owner',
          (town, trip) => {
            // The trip starts today and its part is at 23:58, so that it is the day itself and the
            // part is still to come.
            trip.starts = townDay();
            town.partner_trips![0]!.parts[0]!.time = '23:58';
            const asked = as(town, 'owner', { id: '1' });
            return call(partnerTripRoutes, 'POST provider/shared-trips/:id/off', asked);
          },
        ],
        'on a later day': [
          'owner',
          (town, trip) => {
            // The trip began yesterday, so its day 2 is today: the part is again still to come,
            // but this time it is not on the first day.
            trip.starts = townDay(-1);
            Object.assign(town.partner_trips![0]!.parts[0]!, { day: 2, time: '23:58' });
            const asked = as(town, 'owner', { id: '1' });
            return call(partnerTripRoutes, 'POST provider/shared-trips/:id/off', asked);
          },
        ],
        'by its boat': town => stops(town, 'boat 1'),
        'by a business that the team has stopped': businessStops,
      },
      late(town) {
        // One call carries out one happening, and two people have something left to pay, so it
        // takes two.
        happen(town, restTimes);
        happen(town, restTimes);
      },
      failed(town, trip) {
        // Asks for five where two have places, so the trip falls short.
        trip.min = 5;
        happen(town, groupTripTimes);
      },
    },
  },
  places: {
    cast: ['guest', 'owner', 'sailor'],
    make(town) {
      SCENES.trip.make(town);
      // Takes the friend's places away, so that only those of the guest remain, and the friend is
      // not in the cast.
      town.places!.pop();
      return town.places![0]!;
    },
    acts: {
      failed(town, places) {
        // The word is kept under `places P1-1` and tells the other side at once. Those notes are
        // cleared, so what remains is what people hear when the time to answer runs out.
        say(town, ['places', places], 'not had', 'guest');
        town.notes = [];
        fails(town, wordsWait(town)[0]);
      },
    },
  },
  voyage: {
    cast: ['guest', 'friend', 'owner'],
    make(town) {
      // The team finds the boat.
      town.people.find(({ id }) => id === PEOPLE.owner)!.role = 'agent';
      // What is returned is not kept in the town: topic and month are what the wishes have in
      // common. The month is cut from a day 330 days after `DAY`, so it lies ahead whenever the
      // tests run.
      const voyage = { topic: 'kiwayu', month: add(DAY, 330).slice(0, 7) } as const;
      const wish = { ...voyage, people: 2, kids: 0, mode: 'share' } as const;
      town.interests = [{ ...wish, person: PEOPLE.guest, prefs: [] }];
      return voyage;
    },
    acts: {
      // The guest wishes for two places. Five more make seven and here the voyage is confirmed; in
      // 'moved' the friend adds one, which makes three. Apart from who is named as acting, the
      // number of people is all that differs.
      confirmed: (town, voyage) =>
        call(
          interestRoutes,
          'POST interests',
          as(town, 'friend', {}, { ...voyage, people: 5, kids: 0, mode: 'share', prefs: [] }),
        ),
      moved: [
        'friend',
        (town, voyage) =>
          call(
            interestRoutes,
            'POST interests',
            as(town, 'friend', {}, { ...voyage, people: 1, kids: 0, mode: 'share', prefs: [] }),
          ),
      ],
    },
  },
};

/**
 * One case for each way in which a turn can come about: 'off by seller' of a ride gives three, its
 * 'moved' one with an empty name. Turns that nobody hears of are left out and need no act.
 */
const ALL = (Object.keys(WHO_HEARS) as Kind[]).flatMap(kind =>
  (Object.keys(WHO_HEARS[kind]) as Turn[])
    .filter(turn => WHO_HEARS[kind][turn].length)
    .flatMap(turn => {
      const done = (SCENES[kind] as Scene<unknown>).acts[turn]!;
      // The pair has to be recognised as an array, or `Object.entries` would take its name and its
      // act for two ways called 0 and 1.
      const isOne = typeof done === 'function' || Array.isArray(done);
      const ways = isOne ? [['', done] as const] : Object.entries(done);
      return ways.map(([way, one]) => [kind, turn, way, one] as const);
    }),
);

/** Lets it happen, and says who should hear of it. */
function play(town: Town, kind: Kind, turn: Turn, done: Done<unknown>, leave: (town: Town) => void): Name[] {
  const { cast, make } = SCENES[kind] as Scene<unknown>;
  const booked = make(town);
  // Comes after `make` and before the act, so that it can also take accounts away from the workers
  // whom the scene has just put in.
  leave(town);
  const [by, act] = Array.isArray(done) ? done : [undefined, done];
  act(town, booked);
  const hears: readonly Part[] = WHO_HEARS[kind][turn];
  // The table names parts, not people, so the cast decides who really has one here: a friend pays
  // for a sail but has no place in the scene of a ride.
  return NAMES.filter(name => cast.includes(name) && name !== by && hears.includes(PARTS[name]!));
}

/** Nobody goes to what is off: the table names all who would. */
const WOULD_GO: Partial<Record<Turn, Name[]>> = {
  'off by guest': ['sailor', 'runner'],
  'off by seller': ['guest', 'mother'],
};

/** Where guests act: whoever provides, does or brings something has other pages. */
const FOR_GUESTS = /^\?(order|split|weather|booked|ride|boat|go=(requests|bring|packages))\b/;

test.each(ALL)('%s, %s %s: all those hear of it who are named, and nobody else', (kind, turn, _, done) => {
  const town = structuredClone(fresh);
  const named = play(town, kind, turn, done, () => undefined);
  const told = new Set(town.notes!.map(({ person }) => person));
  expect(NAMES.filter(name => told.has(PEOPLE[name]))).toEqual(named);
  // The expected names come from the table, so a gap in the table itself would go unnoticed by the
  // comparison above. This asks for those who would set out in vain, as far as they are in the
  // cast: for a sail that its guests call off that is the sailor, since no runner belongs to it.
  const go = WOULD_GO[turn]?.filter(name => SCENES[kind].cast.includes(name)) ?? [];
  expect(named).toEqual(expect.arrayContaining(go));
  // Each note opens the thing, for whoever reads it.
  expect(
    town.notes!.filter(({ link, grp }) => !link || (grp === 'business' && FOR_GUESTS.test(link))),
  ).toEqual([]);
});

/** Whoever has booked it has an account, and so has the owner. */
const WITHOUT: Name[] = ['mother', 'parent', 'sailor', 'runner'];
/**
 * Keeps the cases in which somebody who can be without an account should hear of it. Whoever acts
 * does not count, as nobody has to tell them; where no one is named, `by` is false or undefined
 * and equals no name.
 */
const PASSED_ON = ALL.filter(([kind, turn, way, done]) => {
  // All who are free hear it in the app.
  if (kind === 'call' && way !== 'on the way') return false;
  const hears: readonly Part[] = WHO_HEARS[kind][turn];
  const by = Array.isArray(done) && done[0];
  const { cast } = SCENES[kind];
  return WITHOUT.some(name => cast.includes(name) && name !== by && hears.includes(PARTS[name]!));
});

test.each(PASSED_ON)('%s, %s %s: whoever has no account is called by somebody', (kind, turn, _, done) => {
  const town = structuredClone(fresh);
  const named = play(town, kind, turn, done, ({ people, hire_workers = [], food_staff = [] }) => {
    const by = Array.isArray(done) ? done[0] : undefined;
    // Whoever acts keeps their account, because a route looks for them among the people. The rest
    // of `WITHOUT` are removed, while guest, friend and owner stay to be told in their place.
    town.people = people.filter(({ name }) => name === by || !WITHOUT.includes(name as Name));
    // The link from the register goes as well, or it would point to a person who is no longer in
    // the town.
    for (const one of hire_workers) if (by !== 'sailor') delete one.account;
    for (const one of food_staff) if (by !== 'runner') one.user_id = null;
  });
  // It does not matter whose note has the number: one of them with it is enough, for its reader
  // can then call whoever has no account.
  const bodies = town.notes!.map(({ body }) => body).join();
  for (const name of named.filter(one => WITHOUT.includes(one))) expect(bodies).toContain(phoneOf(name));
});
