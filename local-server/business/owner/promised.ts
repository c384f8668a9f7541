import { peopleNote } from '../../../src/places/orders/booking-note';
import type { Apart, Promised } from '../../../src/places/orders/promised';
import { isUnderWay } from '../../../src/places/orders/states';
import { countedText } from '../../../src/places/prices/counted';
import { townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { SEAT } from '../../../src/town/boats/timetable';
import { worksFor } from '../../accounts/rights';
import { aboard } from '../../boats/captains/sailors';
import { boatsOf, businessWith } from '../../boats/fleet/belongs';
import { foreseen } from '../../boats/foreseen';
import { boatsRunBy, giveUp, sails as isCaptainOf, type KeptBoat } from '../../boats/kept-boats';
import { isOff as isCalledOff } from '../../boats/taxi/departures';
import { wayOf } from '../../boats/taxi/rides';
import { runsOf, seatsOf } from '../../boats/taxi/runs';
import {
  askSome,
  business,
  type CountedOn,
  carrier,
  guest,
  kindNames,
  type Party,
  worker,
} from '../../concerned/kind';
import { worksAlone } from '../../concerned/people';
import { toldOf } from '../../concerned/took-place/proof';
import { isLeftOpen } from '../../concerned/took-place/words';
import type { Who } from '../../concerned/whose-time';
import { workersOf } from '../../hire/records';
import type { Stretch } from '../../market/booking/same-thing';
import { withId } from '../../store/lists';
import { type Personal, runAlone } from '../../store/personal';
import type { Business, Person, Town } from '../../store/town';
import { allOwed, FIRST } from './all-promises';
import { eachGuest, type Kept, starts, type Whose } from './apart';

/** All that is promised in the town: what still counts on whom, what ends with them, and what a day brings. */

/** What has no hour comes last, and rooms are made ready before their next guests come. */
const STAYS = ['leaves', 'arrives', 'stays'];
const turnOf = ({ time, stay }: Promised): string => (time || '99') + (stay ? STAYS.indexOf(stay.does) : '');

const byTime = (list: Planned[]): Planned[] =>
  list.sort((one, other) => turnOf(one).localeCompare(turnOf(other), 'en', { numeric: true }));

/** What boats sail at fixed times, whoever is on board: no booking, and a part of their day until it is over. */
function sailings(town: Town, day: string): Kept[] {
  const runs = town.boats.flatMap(boat => runsOf(town, boat, day).map(run => ({ ...run, boat: boat.id })));
  return runs.flatMap(({ id, depart: time, seats, left, boat, ...way }) => {
    const takes = starts(day, time)!;
    if (isCalledOff(town, id, day) || takes.until <= Date.now()) return [];
    const own = seatsOf(town, id, day).map(seat => {
      const { person, seats: qty, pay, code } = seat;
      const paid = pay !== 'cash';
      // What their guest says stands above the list.
      const told = isLeftOpen(town, 'seat', code) ? undefined : toldOf(town, ['seat', seat], 'seller');
      return { person, qty, paid, cash: paid || told?.took?.says ? undefined : qty * SEAT, told };
    });
    const others = seats - left - own.reduce((sum, { qty }) => sum + qty, 0);
    const of: [Apart, string] = ['boat', String(boat)];
    return eachGuest(town, { of, title: wayOf(way), time, takes, whose: { boat } }, own, others);
  });
}

/** With the boats that it counts on. */
type Planned = Kept & { boats?: () => CountedOn[] };

const allOn = (town: Town, day: string, onlyOpen = false): Planned[] => [
  ...askSome(kindNames(), town, 'day', [day], (kept, boats) => ({ ...kept, boats }), onlyOpen),
  ...sailings(town, day),
];

/** What a business has promised for a day besides its own bookings: seats on sails and places on trips. */
export const besidesBookings = (town: Town, { id }: Business, day: string): Kept[] =>
  allOn(town, day).filter(({ whose, of }) => whose.business === id && !of);

const isIn = (all: readonly { id: number }[], id: number | null | undefined): boolean =>
  all.some(one => one.id === id);

const accountOf = (town: Town, who?: Who): number | undefined =>
  typeof who === 'string' ? workersOf(town).find(({ id }) => worker(id) === who)?.account : who;

function isDoneBy(town: Town, { hands = [] }: Whose, who: Who): boolean {
  const account = accountOf(town, who);
  return hands.some(one => one === who || (account !== undefined && accountOf(town, one) === account));
}

export function promisedOn(
  town: Town,
  { businesses, boats, person }: { businesses: Business[]; boats: readonly KeptBoat[]; person?: Person },
  day = townDay(),
): Promised[] {
  const sailed = town.boats.filter(boat => person && aboard(town, boat)?.id === person.id);
  const list = allOn(town, day).flatMap((kept): Planned | [] => {
    const { business, boat } = kept.whose;
    if (business ? isIn(businesses, business) : isIn(boats, boat)) return kept;
    if (person && isDoneBy(town, kept.whose, person.id)) return kept;
    // What somebody sails for a business in which they do not work is not theirs to open.
    const { code: _, of: __, apart, ...promised } = kept;
    return business && isIn(sailed, boat) && isUnderWay(kept)
      ? { ...promised, apart: apart && ['boat', String(boat)] }
      : [];
  });
  return byTime(list).map(({ takes: _, whose: __, boats, ...promised }) => ({
    ...promised,
    forecast: boats && foreseen(boats(), day),
  }));
}

/** The one list of somebody's day: all that names them, their boats, or the businesses whose bookings they see to. */
export function promisedTo(town: Town, person: Person, day = townDay()): Promised[] {
  const businesses = town.businesses.filter(business => worksFor(business, person.id, 'bookings'));
  return promisedOn(town, { boats: boatsRunBy(town, person), person, businesses }, day);
}

/** They are its captain, or have no other boat that could be without one. */
const isAboard = (town: Town, person: Person, boat: KeptBoat): boolean => {
  const own = town.boats.filter(({ owner, captain_phone }) => owner === person.id && !captain_phone);
  return isCaptainOf(person, boat) || (own.length === 1 && own[0] === boat);
};

/** Tells of a promise whether nobody can keep it in somebody's place. */
function onlyTheirs(town: Town, who: Who): (promised: Kept) => boolean {
  const person = withId(town.people, accountOf(town, who) ?? 0);
  const boats = town.boats.filter(boat => person && isAboard(town, person, boat));
  return ({ status, whose }) =>
    isUnderWay({ status }) &&
    (isDoneBy(town, whose, who) ||
      (whose.boat
        ? isIn(boats, whose.boat)
        : worksAlone(withId(town.businesses, whose.business ?? 0), person?.id)));
}

/** Whether somebody has to be somewhere then, but for one thing: "boat 7". */
export function isPromised(
  town: Town,
  who: Who,
  { from, until }: Pick<Stretch, 'from' | 'until'>,
  except = '',
): boolean {
  // What has begun the evening before may still go on.
  const days = new Set([townDay(-1, from), townDay(0, from), townDay(0, until - 1)]);
  const isThen = ({ takes, apart }: Kept): boolean =>
    takes !== undefined && takes.from < until && from < takes.until && apart?.join(' ') !== except;
  return [...days]
    .flatMap(day => allOn(town, day, true))
    .filter(isThen)
    .some(onlyTheirs(town, who));
}

/** Who and what a business and its boats wait for today: neither guests who stay nor who has got it already. */
export const wantedToday = (town: Town, business: Business): Promised[] =>
  promisedOn(town, { businesses: [business], boats: boatsOf(town, business) }).filter(
    ({ stay, status }) => isUnderWay({ status }) && stay?.does !== 'stays',
  );

/** How much of it, and who comes where that says something else: "Your own dhow · 12 people". Rooms are counted by their nights. */
export const muchOf = ({ item: { title }, qty, counts, come, stay }: Promised): string =>
  stay
    ? title
    : joined(
        counts || (come && qty === 1) ? title : `${qty} × ${title}`,
        countedText({ counts, qty }),
        come && peopleNote(come),
      );

// ---- what is still promised or owed when somebody goes ----

/** What cannot go on without somebody ends with a word to everybody and the money, or is given to others. */
export function stops(town: Town, gone: Party): void {
  for (const { needs, off } of allOwed(town)) if (needs.includes(gone)) off?.(gone);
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
      const [giving, getting]: [by?: string, to?: string] = what ? FIRST[what] : [];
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
