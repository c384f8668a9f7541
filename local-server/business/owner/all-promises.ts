import { isToPay, isUnderWay } from '../../../src/places/orders/states';
import { add, nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { isAwaited } from '../../../src/town/boats/ride-states';
import { advertEnds, advertsRun, advertsWait, isOwed, promosIn } from '../../adverts/kept';
import { businessWith } from '../../boats/fleet/belongs';
import { giveBackSail, seatsWait, takeOff } from '../../boats/sails/cancelling';
import { leaves, sailsOf } from '../../boats/sails/kept-sails';
import { changeBoat } from '../../boats/sails/sail-boats';
import { seatsOn, told } from '../../boats/sails/sails';
import { boatOfRun } from '../../boats/taxi/departures';
import { passesWait } from '../../boats/taxi/pass';
import { giveBackRide, ridesOf, rideText, rideWaits } from '../../boats/taxi/rides';
import { callOff, isAhead, runWith, seatsOf, seatsOnTime, standingEnds, wayOn } from '../../boats/taxi/runs';
import { requestsWait } from '../../community/requests/requests';
import { wordsWait } from '../../concerned/took-place/word-waits';
import { dayTripsWait } from '../../conditions/heritage/day-trips';
import { daysWanted } from '../../discover/saved/watched';
import { calledOff, callsWait, isOver as isClosed, othersAsked } from '../../hire/call-outs';
import { hiresOf, workerWith } from '../../hire/records';
import { hireWaits, takenBack } from '../../hire/requests';
import { whichHire } from '../../hire/states';
import { applicationsWait, cannotWork, jobsOf, jobWithdrawn } from '../../hire/work/shifts';
import { deliveriesOf, isOpen } from '../../market/delivery/kept-deliveries';
import { deliveryWaits, handedOn } from '../../market/delivery/under-way';
import { errandHandedOn, errandWaits } from '../../market/errands/errands';
import { errandsOf } from '../../market/errands/kept-errands';
import { priceWaits } from '../../market/extras/package-asks';
import { foodHandedOn } from '../../market/food/stages';
import { isWork } from '../../market/food/work';
import { wasHad } from '../../market/orders/kept-order';
import { orderOff } from '../../market/orders/not-offered';
import { openOrders } from '../../market/orders/open-orders';
import { orderWaits, unsaidWaits } from '../../market/orders/order-waits';
import { restsWait } from '../../market/shipping/rest';
import { act, dealsIn, dealWaits, offerOf } from '../../me/creators/creators';
import { helpCallsWait } from '../../me/notes/help-calls';
import { tellOwners } from '../../me/notes/notes';
import { isOver, joinedOn, placesOn, placesWait } from '../../plan/group-trips/places';
import { packageOff, packageWaits, requestsOf } from '../../plan/packages/packages';
import { sentToTeam } from '../../staff/sent-to-team';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { endOver, remindAll, type Waiting, withQuestion } from '../../store/waiting';
import { entriesOf } from '../ledger/entries';
import { accountsOf, balanceOf } from '../ledger/ledger';
import { helpOf, helpWaits } from '../licences/help';
import { isPlanOwed, planEnds, plansWait } from './plans';

/**
 * All that is promised or owed in the town, by whom and to whom. Whatever can end asks here, through promised.ts; a new
 * kind of promise is one entry.
 */

/** Whoever can end while somebody counts on them; guests too, for what they have asked for. A boat may end its rides alone. */
export type Party =
  `${'business' | 'boat' | 'rides' | 'listing' | 'worker' | 'carrier' | 'advert' | 'guest'} ${number}`;

/** What is no booking of a business, as it is read before somebody takes something away. */
export interface Called {
  code: string;
  says: string;
  /** Empty where it has many. */
  day: string;
  /** Nobody else does it then. */
  ends?: true;
}

export interface Owed {
  what: What;
  /** All who are needed for it, or stand in its records. */
  by: Party[];
  /** The accounts of those who count on it. */
  to?: number[];
  called?: Called;
  /** Nobody has joined it yet: when the business closes on this day, nobody can any more. */
  open_on?: string;
  /** Without one of these it cannot go on. `off` tells everybody, and gives the money back or the work to somebody else. */
  needs?: Party[];
  off?(gone: Party): void;
}

/** Why somebody who leaves has to see to it first: whoever gives it, and whoever gets it. What names no reason ends with them. */
export const FIRST = {
  order: [
    'Guests have paid your business for what is still ahead: have them first, or give their money back',
    'You have paid bookings that aren’t finished yet',
  ],
  ride: [
    'Somebody counts on your boat: bring them over, or give the ride back first',
    'You have a boat that isn’t over yet: sail with it or cancel it first',
  ],
  sail: [
    'Guests have paid for a sail with you: sail it, or give it back first',
    'You have paid for a sail that is still ahead: give your seat up first',
  ],
  trip: ['Guests have paid for a trip with you that is still ahead: it has to be over first'],
  work: ['A guest counts on you: do the work, or say that you cannot come first'],
  shift: ['You have a shift that is still ahead: it has to be over first'],
  carrying: ['You carry something to a guest: bring it first'],
  money: ['Your business has earned money that is not sent yet: wait for your next payout first'],
  /** Nobody has paid for it or agreed to it yet. */
  asked: [],
  seat: [],
  deal: [],
  /** It is over, and stays readable for the guest and the books. */
  past: [],
} satisfies Record<string, [by?: string, to?: string]>;
type What = keyof typeof FIRST;

export const business = (id: number): Party => `business ${id}`;
export const worker = (id: number): Party => `worker ${id}`;
export const carrier = (id: number): Party => `carrier ${id}`;
export const guest = (id: number): Party => `guest ${id}`;

function afloat(town: Town, id: number): Party[] {
  const boat = town.boats.find(one => one.id === id);
  const fleet = boat && businessWith(town, boat);
  return [`boat ${id}`, ...(fleet ? [business(fleet.id)] : [])];
}

/** What a ride needs: the boat, and that it takes rides. */
const carrying = (boat: number): Party[] => [`boat ${boat}`, `rides ${boat}`];

function orders(town: Town): Owed[] {
  const listings = new Map([...town.items, ...(town.unlisted ?? [])].map(item => [item.id, item]));
  return town.orders.map(order => {
    const { parent_id, boat_id } = listings.get(order.item.id!) ?? {};
    const by: Party[] = [business(order.business), `listing ${order.item.id!}`];
    if (parent_id) by.push(`listing ${parent_id}`);
    if (boat_id) by.push(`boat ${boat_id}`);
    // What it needs is seen to in orders/lacking.ts, by whichever road it goes.
    if (!isToPay(order))
      return { what: isUnderWay(order) && !wasHad(order) ? 'order' : 'past', by, to: [order.person] };
    // What is no longer offered ends by itself: orders/not-offered.ts.
    return {
      what: 'asked',
      by,
      needs: [guest(order.person)],
      off: () => orderOff(town, order, 'Cancelled'),
    };
  });
}

/** What nobody else counts on. */
const alone = { what: 'asked', by: [] } satisfies Owed;

const sailsAhead = (town: Town): Owed[] =>
  sailsOf(town)
    .filter(sail => !sail.off && leaves(sail) > Date.now())
    .flatMap((sail): Owed[] => {
      const { captain, boat, host, mode, others } = sail;
      const sailing = town.businesses.find(({ id }) => id === captain);
      const seats = seatsOn(town, sail);
      const aboard: Party[] = boat ? [`boat ${boat}`] : [];
      const by = sailing ? [business(sailing.id), ...aboard] : [];
      const counts = seats.filter(({ paid }) => paid).map(({ person }) => person);
      const isPrivate = mode === 'private';
      const isPromised = counts.length > 0 || others > 0 || (isPrivate && sailing !== undefined);
      const off = (gone: Party): void => {
        const lacksBoat = aboard.includes(gone);
        if (!sailing || (lacksBoat && changeBoat(town, sail))) return;
        const says = 'You have no boat for this sail: it was given back';
        if (lacksBoat) tellOwners(town, sailing, says, told(sail), `?sail=${sail.token}`);
        giveBackSail(town, sail, sailing);
      };
      return [
        isPromised
          ? {
              what: 'sail',
              by,
              to: counts,
              called: { code: sail.token, says: told(sail), day: sail.day },
              needs: aboard,
              off,
            }
          : { what: 'asked', by, needs: by, off },
        ...(isPrivate
          ? [{ ...alone, needs: [guest(host)], off: () => void takeOff(town, sail, 'team') }]
          : []),
      ];
    });

const rides = (town: Town): Owed[] =>
  ridesOf(town).flatMap((ride): Owed[] => {
    const { boat, status, person } = ride;
    const to = [person];
    if (status === 'requested') return [{ what: 'ride', by: [], to }];
    if (boat === null) return [];
    const by = afloat(town, boat);
    if (status === 'onboard') return [{ what: 'ride', by, to }];
    if (status !== 'accepted' && status !== 'arriving') return [{ what: 'past', by }];
    const called = { code: ride.code, says: rideText(ride), day: townDay(0, ride.for_at ?? ride.made) };
    return [{ what: 'ride', by, to, called, needs: carrying(boat), off: () => giveBackRide(town, ride) }];
  });

/** Seats on boats with fixed times, booked for a day or for every day. */
function runs(town: Town): Owed[] {
  const seat = (run: number, to: number[], off: () => void, day = ''): Owed => {
    const boat = boatOfRun(runWith(run));
    const called = { code: `${run} ${day || to}`, says: wayOn(runWith(run), day), day };
    return { what: 'seat', by: afloat(town, boat), to, called, needs: carrying(boat), off };
  };
  const ahead = (town.seats ?? []).filter(one => isAhead(town, one));
  return [
    // All who sail together are told together.
    ...ahead
      .filter(({ run, date }, at) => ahead.findIndex(one => one.run === run && one.date === date) === at)
      .map(({ run, date }) =>
        seat(
          run,
          seatsOf(town, run, date).map(({ person }) => person),
          () => callOff(town, runWith(run), date),
          date,
        ),
      ),
    ...(town.standing ?? []).map(one => seat(one.run, [one.person], () => standingEnds(town, one))),
  ];
}

/** Trips that businesses offer together: one that nobody has joined goes without them. */
const together = (town: Town): Owed[] =>
  (town.partner_trips ?? [])
    .filter(trip => !isOver(trip))
    .flatMap(trip =>
      trip.parts.flatMap((part): Owed[] => {
        const by = town.businesses.filter(({ slug }) => slug === part.business).map(({ id }) => business(id));
        const day = add(trip.starts, part.day - 1);
        if (joinedOn(town, trip)) {
          const called = {
            code: `${trip.token} ${part.day}`,
            says: joined(trip.title, part.what, nice(day)),
            day,
          };
          return [{ what: 'trip', by, to: placesOn(town, trip).map(({ person }) => person), called }];
        }
        const off = () => {
          part.agreed = false;
        };
        return part.agreed ? [{ what: 'asked', by, open_on: day, needs: by, off }] : [];
      }),
    );

const hires = (town: Town): Owed[] =>
  hiresOf(town).flatMap((hire): Owed[] => {
    const by = hire.worker === null ? [] : [worker(hire.worker)];
    if (hire.status === 'done' || hire.status === 'cancelled') return [{ what: 'past', by }];
    const needs = [...by, guest(hire.person)];
    const called: Called = { code: hire.code, says: whichHire(town, hire), day: hire.date_from, ends: true };
    const what = hire.status === 'confirmed' ? 'work' : 'asked';
    return [{ what, by, to: [hire.person], called, needs, off: () => takenBack(town, hire) }];
  });

const shifts = (town: Town): Owed[] =>
  jobsOf(town)
    .filter(({ status }) => status !== 'done')
    .flatMap(job => {
      const picked = job.apps.filter(({ status }) => status === 'picked');
      const by = business(job.business);
      const open: Owed = { ...alone, needs: [by], off: () => jobWithdrawn(town, job) };
      return [
        ...(job.status === 'open' ? [open] : []),
        ...picked.map((app): Owed => {
          const needs = [worker(app.worker)];
          const what = job.kind === 'shift' ? 'shift' : 'asked';
          const called: Called = { code: `job ${job.id}`, says: job.title, day: '', ends: true };
          return { what, by: [by, ...needs], called, needs, off: () => cannotWork(town, job, app) };
        }),
      ];
    });

const DAY = 86_400_000;

/** Who was called and has accepted is there within the day. */
const calls = (town: Town): Owed[] =>
  (town.callouts ?? [])
    .filter(call => !isClosed(call) && call.made > Date.now() - DAY)
    .map((call): Owed => {
      const coming = workerWith(town, call.taken ?? null);
      const by = coming ? [worker(coming.id)] : [];
      const off = (gone: Party) =>
        coming && gone === by[0] ? othersAsked(town, call, coming) : calledOff(town, call);
      return { what: 'work', by, needs: [...by, guest(call.person)], off };
    });

/** Shopping, errands and meals in somebody's hands. */
function carried(town: Town): Owed[] {
  const by = (id: number | undefined, off: () => void): Owed[] =>
    id === undefined ? [] : [{ what: 'carrying', by: [carrier(id)], needs: [carrier(id)], off }];
  const meals = town.orders.filter(isWork).filter(order => isUnderWay(order));
  const errands = errandsOf(town).filter(({ status }) => status !== 'delivered');
  return [
    ...deliveriesOf(town)
      .filter(isOpen)
      .flatMap(one => by(one.runner, () => handedOn(town, one))),
    ...errands.flatMap(one => by(one.staff, () => errandHandedOn(town, one))),
    ...meals.flatMap(one => by(one.food.runner, () => foodHandedOn(town, one))),
  ];
}

const deals = (town: Town): Owed[] =>
  dealsIn(town)
    .filter(({ status }) => status !== 'done' && status !== 'declined')
    .map((deal): Owed => {
      const by = [business(offerOf(town, deal).business)];
      return deal.status === 'applied'
        ? { what: 'asked', by, needs: by, off: () => act(town, deal, 'business', 'decline') }
        : { what: 'deal', by, to: [deal.person] };
    });

/** Ready-made plans: the team has ordered what is in them. */
const packages = (town: Town): Owed[] =>
  requestsOf(town)
    .filter(({ status, choices, order }) => status === 'confirmed' && !order && choices.day >= townDay())
    .map(one => ({ ...alone, needs: [guest(one.person)], off: () => packageOff(town, one) }));

const adverts = (town: Town): Owed[] =>
  promosIn(town)
    .filter(isOwed)
    .map((promo): Owed => {
      const by: Party[] = [business(promo.booked!.business), `advert ${promo.id}`];
      const called: Called = { code: `advert ${promo.id}`, says: promo.title, day: '', ends: true };
      return { what: 'asked', by, called, needs: by, off: () => advertEnds(town, promo) };
    });

const plans = (town: Town): Owed[] =>
  town.businesses
    .filter(one => isPlanOwed(town, one))
    .map(one => {
      const called: Called = { code: `plan ${one.id}`, says: `Plan of ${one.name}`, day: '', ends: true };
      return { ...alone, called, needs: [business(one.id)], off: () => planEnds(town, one) };
    });

/** Money that was earned: what is not sent yet, and what stands in the books. */
function earnings(town: Town): Owed[] {
  const isBusiness = (to: string): to is Party => to.startsWith('business ');
  return [
    ...[...accountsOf(town).values()].flatMap((account): Owed[] => {
      if (!isBusiness(account.to)) return [];
      return [{ what: balanceOf(account).balance > 0 ? 'money' : 'past', by: [account.to] }];
    }),
    ...entriesOf(town).flatMap(({ boat }): Owed[] => (boat ? [{ what: 'past', by: [`boat ${boat}`] }] : [])),
  ];
}

interface Kind {
  /** Who needs whom for it. */
  owed(town: Town): Owed[];
  /** Who waits for somebody, and until when; it ends by itself then. */
  waits(town: Town): (Waiting | undefined)[];
}

/** Both sides have agreed to it, or it is over. */
const nobody = (): [] => [];

/**
 * Every kind of promise. Whatever ends asks here, so a new kind is known to all of it; and none is left without saying
 * until when somebody waits for it.
 */
const KINDS: Kind[] = [
  { owed: orders, waits: town => openOrders(town).map(order => orderWaits(town, order)) },
  {
    owed: rides,
    waits: town =>
      ridesOf(town)
        .filter(isAwaited)
        .map(ride => rideWaits(town, ride)),
  },
  { owed: sailsAhead, waits: seatsWait },
  { owed: runs, waits: seatsOnTime },
  { owed: together, waits: placesWait },
  { owed: hires, waits: town => hiresOf(town).map(hire => hireWaits(town, hire)) },
  { owed: shifts, waits: applicationsWait },
  { owed: calls, waits: callsWait },
  {
    owed: carried,
    waits: town => [
      ...deliveriesOf(town).map(one => deliveryWaits(town, one)),
      ...errandsOf(town).map(one => errandWaits(town, one)),
    ],
  },
  { owed: deals, waits: town => dealsIn(town).map(deal => dealWaits(town, deal)) },
  { owed: packages, waits: town => requestsOf(town).map(packageWaits) },
  { owed: nobody, waits: town => (town.package_asks ?? []).map(ask => priceWaits(town, ask)) },
  { owed: nobody, waits: restsWait },
  { owed: nobody, waits: unsaidWaits },
  { owed: nobody, waits: wordsWait },
  { owed: nobody, waits: town => helpOf(town).map(helpWaits) },
  { owed: nobody, waits: helpCallsWait },
  { owed: nobody, waits: dayTripsWait },
  { owed: nobody, waits: sentToTeam },
  { owed: adverts, waits: town => [...advertsWait(town), ...advertsRun(town)] },
  { owed: plans, waits: plansWait },
  { owed: nobody, waits: passesWait },
  { owed: nobody, waits: requestsWait },
  { owed: nobody, waits: daysWanted },
  { owed: earnings, waits: nobody },
];

export const allOwed = (town: Town): Owed[] => KINDS.flatMap(({ owed }) => owed(town));

/** All that somebody waits for, the first to end first. */
export const waitingOf = (town: Town): Waiting[] =>
  KINDS.flatMap(({ waits }) => waits(town))
    .filter(one => one !== undefined)
    .flatMap(withQuestion)
    .sort((one, other) => one.until - other.until);

/** Whoever lets somebody wait for long is reminded, and what is over ends: nothing can be agreed to later than that. */
export const waitingTimes: Happening = {
  tend(town) {
    town.reminded = remindAll(town, endOver(town, waitingOf));
  },
};
