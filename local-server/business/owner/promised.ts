import type { Apart, Promised } from '../../../src/places/orders/promised';
import { countsOn, isOff, isUnderWay, lastDay, unpaid } from '../../../src/places/orders/states';
import { add, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { boatsOf, businessWith } from '../../boats/fleet/belongs';
import { jettyOf, type KeptBoat } from '../../boats/kept-boats';
import { type KeptSail, sailsOf } from '../../boats/sails/kept-sails';
import { nameOf, seatsOn } from '../../boats/sails/sails';
import { isOff as isCalledOff } from '../../boats/taxi/departures';
import { takenBy } from '../../boats/taxi/rides';
import { runsOf, seatsOf } from '../../boats/taxi/runs';
import { isDoneBy } from '../../concerned/tell';
import { hiresOf, workerOfAccount, workersOf } from '../../hire/records';
import { serviceName, taskOf } from '../../hire/states';
import { deliveriesOf, deliveryWith, isOpen, thereBy } from '../../market/delivery/kept-deliveries';
import { broughtBy, leaves } from '../../market/delivery/under-way';
import { errandsOf } from '../../market/errands/kept-errands';
import { staffWith } from '../../market/food/staff';
import { isWork } from '../../market/food/work';
import { mealAt } from '../../market/orders/begins';
import { guestFor, guestOf, type KeptOrder } from '../../market/orders/kept-order';
import { placesOn } from '../../plan/group-trips/places';
import { landsAt } from '../../staff/planning/late-flights';
import { type Personal, runAlone } from '../../store/personal';
import type { Business, Person, Town } from '../../store/town';

import { allOwed, business, carrier, FIRST, guest, type Party, worker } from './all-promises';

/** All that is promised in the town: what still counts on whom, what ends with them, and what a day brings. */

/** What has no hour comes last. */
const END = '99';

/** Rooms are made ready before their next guests come. */
const STAYS = ['leaves', 'arrives', 'stays'];
const turnOf = ({ time, stay }: Promised): string => (time || END) + (stay ? STAYS.indexOf(stay.does) : '');

const byTime = (list: Promised[]): Promised[] =>
  list.sort((one, other) => turnOf(one).localeCompare(turnOf(other), 'en', { numeric: true }));

type Other = Pick<Promised, 'qty' | 'time'> & {
  of: [kind: Apart, id: string];
  title: string;
  person?: number;
  phone?: string;
  paid: boolean;
};

/** What is no booking of a business; without a person it is for people who have no account. */
const apart = (town: Town, { of, title, person = 0, phone = '', paid, ...more }: Other): Promised => ({
  item: { title },
  ...more,
  note: '',
  apart: of,
  status: paid ? 'paid' : 'confirmed',
  client: guestOf(town, { person, phone, guest: 'By telephone' }),
});

/** Seats on one thing: those of each guest, and the rest of them together. */
const aboard = (
  town: Town,
  trip: Pick<Other, 'of' | 'title' | 'time'>,
  seats: Omit<Other, 'of' | 'title'>[],
  others: number,
) => [
  ...seats.map(seat => apart(town, { ...seat, ...trip })),
  ...(others ? [apart(town, { ...trip, qty: others, paid: true })] : []),
];

/** What is brought leaves its business when its round goes. */
function booking(town: Town, order: KeptOrder, day: string): Promised[] {
  const delivery = deliveryWith(town, order);
  const [date_for, time] = delivery ? townTime(leaves(delivery)).split(' ') : [order.date_for, order.time];
  const { item, qty, status, cat, code } = order;
  const last_day = delivery || !date_for ? undefined : lastDay({ cat, date_for, qty });
  const hasLeft = status === 'on_the_way';
  if (isOff(order) || unpaid(order) || hasLeft || !countsOn({ status, date_for, last_day }, day)) return [];
  const promised = {
    item: { title: item.title },
    qty,
    time,
    status,
    code,
    ...guestFor(town, order),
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
): Promised[] =>
  sailsOf(town)
    .filter(sail => sail.day === day && !sail.off && isTheirs(sail))
    .flatMap(sail =>
      aboard(
        town,
        {
          of: of(sail),
          title: joined(nameOf(sail), town.boats.find(({ id }) => id === sail.boat)?.name),
          time: sail.at,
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
const trips = (town: Town, { slug }: Business, day: string): Promised[] =>
  (town.partner_trips ?? [])
    .filter(({ off }) => !off)
    .flatMap(trip =>
      trip.parts
        .filter(part => part.business === slug && add(trip.starts, part.day - 1) === day)
        .flatMap(({ what, time }) => {
          const places = placesOn(town, trip).map(({ person, people }) => ({
            person,
            qty: people,
            paid: true,
          }));
          return aboard(town, { of: ['trip', trip.token], title: what, time }, places, trip.others);
        }),
    );

/** What a business has promised for a day besides its own bookings: seats on sails and places on trips. */
export const besidesBookings = (town: Town, business: Business, day: string): Promised[] => [
  ...sails(town, day, ({ captain }) => captain === business.id),
  ...trips(town, business, day),
];

/** What somebody sails for a business in which they do not work: its bookings are not theirs to open. */
function sailedFor(town: Town, businesses: readonly Business[], person: Person, day: string): Promised[] {
  const isOthers = (business: number | null): boolean => !businesses.some(({ id }) => id === business);
  return [
    ...town.orders
      .filter(order => isUnderWay(order) && isOthers(order.business))
      .filter(order => isDoneBy(town, ['order', order], person))
      .flatMap(order => booking(town, order, day))
      .map(({ code: _, ...promised }) => promised),
    ...sails(
      town,
      day,
      sail => isOthers(sail.captain) && isDoneBy(town, ['sail', sail], person),
      ({ boat }) => ['boat', String(boat)],
    ),
  ];
}

/** What somebody of the town's team carries to its guests. */
function carries(town: Town, person: Person, day: string): Promised[] {
  const staff = staffWith(town, person)?.id;
  if (staff === undefined) return [];
  const brings = (
    at: number,
    what: string,
    order: Pick<KeptOrder, 'person' | 'guest' | 'phone'>,
  ): Promised[] => {
    const [date, time] = townTime(at).split(' ');
    const client = guestOf(town, order);
    return date === day
      ? [{ item: { title: what }, qty: 1, time, status: 'on_the_way', note: '', client }]
      : [];
  };
  return [
    ...deliveriesOf(town)
      .filter(one => isOpen(one) && one.runner === staff)
      .flatMap(one =>
        brings(thereBy(one), broughtBy(town, one).map(titleOf).join(', '), { ...one, phone: '' }),
      ),
    ...town.orders
      .filter(isWork)
      .filter(order => isUnderWay(order) && order.food.runner === staff)
      .flatMap(order => brings(mealAt(order, order.paid_at ?? order.made), titleOf(order), order)),
    ...errandsOf(town)
      .filter(one => one.status !== 'delivered' && one.staff === staff)
      .flatMap(one => brings(one.pickup, one.place, { ...one, phone: '' })),
  ];
}

const titleOf = ({ item }: KeptOrder): string => item.title;

/** Rides and shared boats. */
const onBoats = (town: Town, boats: readonly KeptBoat[], day: string): Promised[] =>
  boats.flatMap(boat => {
    const of: Other['of'] = ['boat', String(boat.id)];
    return [
      ...takenBy(town, boat)
        .map(ride => ({ ...ride, at: townTime(ride.for_at ?? ride.made) }))
        .filter(({ at }) => at.startsWith(day))
        .map(({ from, to, seats: qty, person, paid, at }) =>
          apart(town, { of, title: wayOf(from, to), time: at.slice(11), qty, person, paid }),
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
          return aboard(town, { of, title: wayOf(from, to), time }, own, others);
        }),
    ];
  });

const wayOf = (from: string, to: string): string => `${jettyOf(from).name} → ${jettyOf(to).name}`;

/** Work for which guests have booked this person. */
function work(town: Town, person: Person, day: string): Promised[] {
  const worker = workerOfAccount(town, person);
  return hiresOf(town)
    .filter(({ status, worker: by }) => worker && status === 'confirmed' && by === worker.id)
    .filter(({ date_from, days }) => date_from <= day && day < add(date_from, days))
    .map(hire => ({
      ...apart(town, {
        of: ['work', hire.code],
        title: joined(serviceName(town, hire), taskOf(town, hire)?.task),
        time: hire.reply?.time || hire.hours,
        qty: 1,
        person: hire.person,
        phone: hire.phone,
        paid: false,
      }),
      note: hire.note,
    }));
}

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
    ...(person
      ? [
          ...sailedFor(town, businesses, person, day),
          ...work(town, person, day),
          ...carries(town, person, day),
        ]
      : []),
  ]);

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
      if (boat.status === 'draft') continue;
      if (boat.status !== 'resting')
        Object.assign(boat, { paused: boat.status, status: 'resting', out: undefined });
      boat.given_up = true;
    }
  },
};
