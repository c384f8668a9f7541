import type { Promised } from '../../../src/places/orders/promised';
import { countsOn, isOff, isUnderWay, LASTS, lastDay, unpaid } from '../../../src/places/orders/states';
import { momentOf, townClock, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { worksFor } from '../../accounts/rights';
import { boatsOf, businessWith } from '../../boats/fleet/belongs';
import { boatsRunBy, giveUp, sails as isCaptainOf, jettyOf, type KeptBoat } from '../../boats/kept-boats';
import { isBack, type KeptSail, sailsOf, leaves as setsOut } from '../../boats/sails/kept-sails';
import { nameOf, seatsOn } from '../../boats/sails/sails';
import { isOff as isCalledOff } from '../../boats/taxi/departures';
import { takenBy } from '../../boats/taxi/rides';
import { runsOf, seatsOf } from '../../boats/taxi/runs';
import { business, carrier, guest, type Party, worker } from '../../concerned/kind';
import { peopleOf } from '../../concerned/people';
import { isDoneBy } from '../../concerned/tell';
import { workersOf } from '../../hire/records';
import type { Stretch } from '../../market/booking/same-thing';
import { deliveryWith } from '../../market/delivery/kept-deliveries';
import { leaves } from '../../market/delivery/under-way';
import { isWork } from '../../market/food/work';
import { mealAt } from '../../market/orders/begins';
import { guestFor, type KeptOrder } from '../../market/orders/kept-order';
import { placesOn } from '../../plan/group-trips/places';
import { dayOfPart, partsFor } from '../../plan/shared-trips/booked-parts';
import { landsAt } from '../../staff/planning/late-flights';
import { withId } from '../../store/lists';
import { type Personal, runAlone } from '../../store/personal';
import type { Business, Person, Town } from '../../store/town';
import { allOwed, FIRST } from './all-promises';
import { apart, type Kept, type Other } from './apart';
import { ownWork } from './own-work';

/** All that is promised in the town: what still counts on whom, what ends with them, and what a day brings. */

/** What has no hour comes last. */
const END = '99';

/** Rooms are made ready before their next guests come. */
const STAYS = ['leaves', 'arrives', 'stays'];
const turnOf = ({ time, stay }: Promised): string => (time || END) + (stay ? STAYS.indexOf(stay.does) : '');

const byTime = (list: Kept[]): Kept[] =>
  list.sort((one, other) => turnOf(one).localeCompare(turnOf(other), 'en', { numeric: true }));

/** Seats on one thing: those of each guest, and the rest of them together. */
const aboard = (
  town: Town,
  trip: Pick<Other, 'of' | 'code' | 'title' | 'time' | 'takes'>,
  seats: Omit<Other, 'of' | 'title'>[],
  others: number,
) => [
  ...seats.map(seat => apart(town, { ...seat, ...trip })),
  ...(others ? [apart(town, { ...trip, qty: others, paid: true })] : []),
];

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const starts = (day: string, time: string, minutes: number): Kept['takes'] => {
  const begins = momentOf(`${day} ${time}`);
  return { from: begins, until: begins + minutes * MINUTE };
};

/** When somebody has to be there for a booking; a house and a shop need nobody at an hour. */
function takenFor(order: KeptOrder): Kept['takes'] {
  const { cat = '', date_for, time, minutes = LASTS, delivers } = order;
  if (!isUnderWay(order) || cat === 'stay' || cat === 'shop') return undefined;
  if (isWork(order)) {
    const until = mealAt(order, order.paid_at ?? order.made);
    return { from: until - HOUR, until };
  }
  return date_for && time && !delivers ? starts(date_for, time, minutes) : undefined;
}

/** What is brought leaves its business when its round goes. */
function booking(town: Town, order: KeptOrder, day: string): Kept[] {
  const delivery = deliveryWith(town, order);
  const [date_for, time] = delivery ? townTime(leaves(delivery)).split(' ') : [order.date_for, order.time];
  const { item, qty, status, cat, code } = order;
  const last_day = delivery || !date_for ? undefined : lastDay({ cat, date_for, qty });
  const hasLeft = status === 'on_the_way';
  // What is made for its guest takes weeks: it counts once it is ready.
  const isInTheMaking = order.custom && !order.finished;
  if (
    isOff(order) ||
    unpaid(order) ||
    hasLeft ||
    isInTheMaking ||
    !countsOn({ status, date_for, last_day }, day)
  )
    return [];
  const promised = {
    item: { title: item.title },
    qty,
    time,
    status,
    code,
    of: withId(town.businesses, order.business)?.slug,
    ...guestFor(town, order),
    takes: takenFor(order),
    packed: delivery?.packed.includes(code),
  };
  return [cat === 'stay' && last_day ? { ...promised, ...stayOn(town, order, last_day, day) } : promised];
}

/** What the guests of a house do on a day. */
function stayOn(town: Town, { date_for, person }: KeptOrder, until: string, day: string): Partial<Promised> {
  if (day === until) return { stay: { does: 'leaves', until } };
  if (day !== date_for) return { stay: { does: 'stays', until } };
  return { stay: { does: 'arrives', until }, lands: landsAt(town, person, day)?.[1] };
}

const sails = (
  town: Town,
  day: string,
  isTheirs: (sail: KeptSail) => boolean,
  of = (sail: KeptSail): Other['of'] => ['sail', sail.token],
): Kept[] =>
  sailsOf(town)
    .filter(sail => sail.day === day && !sail.off && isTheirs(sail))
    .flatMap(sail =>
      aboard(
        town,
        {
          of: of(sail),
          title: joined(nameOf(sail), town.boats.find(({ id }) => id === sail.boat)?.name),
          time: sail.at,
          takes: { from: setsOut(sail), until: isBack(sail) },
        },
        seatsOn(town, sail).map(({ seats, care, person, phone, paid }) => ({
          person,
          phone,
          paid,
          qty: seats + Number(care),
        })),
        sail.others,
      ),
    );

/** Places on trips that businesses offer together. */
const trips = (town: Town, business: Business, day: string): Kept[] =>
  partsFor(town, business)
    .filter(({ trip, part }) => dayOfPart(trip, part) === day)
    .flatMap(({ trip, part: { what, time }, code }) => {
      const places = placesOn(town, trip).map(({ person, people }) => ({ person, qty: people, paid: true }));
      const takes = time ? starts(day, time, LASTS) : undefined;
      return aboard(town, { code, title: what, time, takes }, places, trip.others);
    });

/** What a business has promised for a day besides its own bookings: seats on sails and places on trips. */
export const besidesBookings = (town: Town, business: Business, day: string): Kept[] => [
  ...sails(town, day, ({ captain }) => captain === business.id),
  ...trips(town, business, day),
];

/** What somebody sails for a business in which they do not work: its bookings are not theirs to open. */
function sailedFor(town: Town, businesses: readonly Business[], person: Person, day: string): Kept[] {
  const isOthers = (business: number | null): boolean => !businesses.some(({ id }) => id === business);
  return [
    ...town.orders
      .filter(order => isUnderWay(order) && isOthers(order.business))
      .filter(order => isDoneBy(town, ['order', order], person))
      .flatMap(order => booking(town, order, day))
      .map(({ code: _, of: __, ...promised }) => promised),
    ...sails(
      town,
      day,
      sail => isOthers(sail.captain) && isDoneBy(town, ['sail', sail], person),
      ({ boat }) => ['boat', String(boat)],
    ),
  ];
}

/** Rides and shared boats. */
const onBoats = (town: Town, boats: readonly KeptBoat[], day: string): Kept[] =>
  boats.flatMap(boat => {
    const of: Other['of'] = ['boat', String(boat.id)];
    return [
      ...takenBy(town, boat)
        .map(ride => ({ ...ride, at: ride.for_at ?? ride.made }))
        .filter(({ at }) => townDay(0, at) === day)
        .map(({ from, to, seats: qty, person, paid, at }) =>
          apart(town, {
            of,
            title: wayOf(from, to),
            time: townClock(at),
            qty,
            person,
            paid,
            takes: { from: at, until: at + HOUR },
          }),
        ),
      ...runsOf(town, boat, day)
        .filter(({ id }) => !isCalledOff(town, id, day))
        .flatMap(({ id, from, to, depart: time, seats, left }) => {
          const own = seatsOf(town, id, day).map(({ person, seats: qty, pay }) => ({
            person,
            qty,
            paid: pay !== 'cash',
          }));
          const others = seats - left - own.reduce((sum, { qty }) => sum + qty, 0);
          return aboard(
            town,
            { of, title: wayOf(from, to), time, takes: starts(day, time, 60) },
            own,
            others,
          );
        }),
    ];
  });

const wayOf = (from: string, to: string): string => `${jettyOf(from).name} → ${jettyOf(to).name}`;

export const promisedOn = (
  town: Town,
  { businesses, boats, person }: { businesses: Business[]; boats: readonly KeptBoat[]; person?: Person },
  day = townDay(),
): Promised[] =>
  byTime([
    ...businesses.flatMap(business => [
      ...town.orders
        .filter(order => order.business === business.id)
        .flatMap(order => booking(town, order, day)),
      ...besidesBookings(town, business, day),
    ]),
    ...onBoats(town, boats, day),
    ...(person ? [...sailedFor(town, businesses, person, day), ...ownWork(town, person, day)] : []),
  ]).map(({ takes: _, ...promised }) => promised);

/** The one list of somebody's day: all that names them, their boats, or the businesses whose bookings they see to. */
export const promisedTo = (town: Town, person: Person, day = townDay()): Promised[] =>
  promisedOn(
    town,
    {
      boats: boatsRunBy(town, person),
      person,
      businesses: town.businesses.filter(business => worksFor(business, person.id, 'bookings')),
    },
    day,
  );

/** They are its captain, or have no other boat that could be without one. */
const isAboard = (town: Town, person: Person, boat: KeptBoat): boolean => {
  const own = town.boats.filter(({ owner, captain_phone }) => owner === person.id && !captain_phone);
  return isCaptainOf(person, boat) || (own.length === 1 && own[0] === boat);
};

/** Of that list, what nobody can do in their place. */
function onlyTheirs(town: Town, person: Person, day: string): Kept[] {
  const boats = town.boats.filter(boat => isAboard(town, person, boat));
  const alone = town.businesses.filter(one => {
    const [first, other] = peopleOf(one, '');
    return first?.person === person.id && !other;
  });
  const theirs = (business: number | null, boat?: number | null): boolean =>
    boat ? boats.some(({ id }) => id === boat) : alone.some(({ id }) => id === business);
  return [
    ...town.orders
      .filter(
        order => isUnderWay(order) && theirs(order.business, withId(town.items, order.item.id)?.boat_id),
      )
      .flatMap(order => booking(town, order, day)),
    ...sails(town, day, ({ captain, boat }) => theirs(captain, boat)),
    ...alone.flatMap(one => trips(town, one, day)),
    ...onBoats(town, boats, day),
    ...ownWork(town, person, day),
  ];
}

/** Whether somebody has to be somewhere then, but for one thing: "boat 7". */
export function isPromised(
  town: Town,
  id: number,
  { from, until }: Pick<Stretch, 'from' | 'until'>,
  except = '',
): boolean {
  const person = withId(town.people, id);
  const days = new Set([townDay(0, from), townDay(0, until - 1)]);
  return [...days]
    .flatMap(day => (person ? onlyTheirs(town, person, day) : []))
    .some(
      ({ takes, apart }) => takes && takes.from < until && from < takes.until && apart?.join(' ') !== except,
    );
}

/** Who and what a business and its boats wait for today: neither guests who stay nor who has got it already. */
export const wantedToday = (town: Town, business: Business): Promised[] =>
  promisedOn(town, { businesses: [business], boats: boatsOf(town, business) }).filter(
    ({ stay, status }) => isUnderWay({ status }) && stay?.does !== 'stays',
  );

// ---- what is still promised or owed when somebody goes ----

/** What cannot go on without somebody ends with a word to everybody and the money, or is given to others. */
export function stops(town: Town, gone: Party): void {
  for (const { needs, off } of allOwed(town)) if (needs?.includes(gone)) off?.(gone);
}

/** Whether nothing stands in its name any more, now that it stops: else it is closed or switched off, not deleted. */
export function mayGo(town: Town, gone: Party): boolean {
  stops(town, gone);
  return !allOwed(town).some(({ by }) => by.includes(gone));
}

/** The boats that nobody runs any more when this person leaves. */
const boatsAlone = (town: Town, person: number): KeptBoat[] => {
  const own = runAlone(town, person).map(({ id }) => id);
  return town.boats.filter(boat =>
    boat.business === undefined ? boat.owner === person : own.includes(boat.business),
  );
};

/** All that ends with an account. */
const partiesOf = (town: Town, person: number): Party[] => [
  ...runAlone(town, person).map(({ id }) => business(id)),
  ...boatsAlone(town, person).map(({ id }): Party => `boat ${id}`),
  ...workersOf(town).flatMap(({ id, account }) => (account === person ? worker(id) : [])),
  ...(town.food_staff ?? []).flatMap(({ id, user_id }) => (user_id === person ? carrier(id) : [])),
  guest(person),
];

/** An account ends once what others count on, or what was paid for, is seen to; the rest ends with it. */
export const promises: Personal = {
  holds(town, person) {
    const own = partiesOf(town, person);
    for (const { what, by, to } of allOwed(town)) {
      const [giving, getting]: [by?: string, to?: string] = FIRST[what];
      if (getting && to?.includes(person)) return getting;
      if (giving && by.some(party => own.includes(party))) return giving;
    }
    return '';
  },
  forgets(town, person) {
    for (const party of partiesOf(town, person)) stops(town, party);
    for (const boat of boatsAlone(town, person)) {
      // Whoever goes on with the business finds its fleet.
      boat.business ??= businessWith(town, boat)?.id;
      if (boat.status !== 'draft') giveUp(boat);
    }
  },
};
