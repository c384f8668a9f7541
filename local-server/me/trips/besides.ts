import { ERRAND_STATUS } from '../../../src/market/errands/states';
import type { TimelineEvent } from '../../../src/me/trips/types';
import { seaKindIn } from '../../../src/places/categories/sea-trips';
import { peopleNote } from '../../../src/places/orders/booking-note';
import { add, nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { sailWith } from '../../boats/sails/kept-sails';
import { mySeats } from '../../boats/sails/my-seats';
import { hiresOf } from '../../hire/records';
import { myHire } from '../../hire/states';
import { myErrands } from '../../market/errands/errands';
import { tripWithId } from '../../plan/group-trips/places';
import { packagesOf } from '../../plan/packages/packages';
import type { Town } from '../../store/town';

/** Something that somebody has booked, joined or hired, and that is no order. */
export interface Beside {
  kind: TimelineEvent['kind'];
  title: string;
  /** The captain, or who else comes. */
  who?: string;
  status: string;
  /** YYYY-MM-DD; the last one where it goes on, and HH:MM where it begins at one. */
  day: string;
  until?: string;
  at?: string;
  /** People, or seats. */
  qty: number;
  /** Its code, and what a camera reads on arrival: an address of the app begins with "?". Not when it is unpaid or over. */
  code?: string;
  says?: string;
  /** Which kind of sea trip it is; empty ashore. */
  sea?: string;
}

/** All of it, whichever list shows it: the steps of the trip, the wallet, what to pack. */
export const besidesOrders = (town: Town, person: number): Beside[] => [
  ...sails(town, person),
  ...places(town, person),
  ...hired(town, person),
  ...packages(town, person),
  ...errands(town, person),
];

/** A captain knows a seat by the money service's code for its payment. */
const sails = (town: Town, person: number): Beside[] =>
  mySeats(town, person)
    .filter(({ off, refund }) => !off && !refund)
    .map(({ token, day, at, title, captain: who, state: status, seats: qty }) => {
      const code = town.sail_seats!.find(seat => seat.sail === token && seat.person === person)!.receipt;
      const { kind: sea } = sailWith(town, token);
      return { kind: 'boat', title, who, status, day, at, qty, sea, code, says: code };
    });

/** A place on a trip that people take together opens that trip. */
const places = (town: Town, person: number): Beside[] =>
  (town.places ?? [])
    .filter(one => one.person === person && !one.back)
    .map(({ trip, people: qty, link: says }) => {
      const { title, starts: day, goes } = tripWithId(town, trip);
      return { kind: 'booking', title, status: goes ? 'Confirmed' : 'Paid', day, qty, says };
    });

/** People who come to help. */
const hired = (town: Town, person: number): Beside[] =>
  hiresOf(town)
    .filter(hire => hire.person === person && hire.status === 'confirmed')
    .map(hire => {
      const { code, date: day, days, service_name: title, who, state: status, reply } = myHire(town, hire);
      return {
        kind: 'booking',
        title,
        who: who ?? undefined,
        status,
        day,
        until: add(day, days - 1),
        at: /^\d\d:\d\d$/.exec(reply?.time ?? '')?.[0],
        qty: hire.people ?? 1,
        code,
        says: '?go=asks',
      };
    });

/** Ready-made plans that the team has confirmed. */
const packages = (town: Town, person: number): Beside[] =>
  packagesOf(town, person)
    .filter(({ status }) => status === 'confirmed')
    .map(({ title, choices: { day, time: at, people: qty } }) => ({
      kind: 'booking',
      title,
      status: 'Confirmed',
      day,
      at,
      qty,
      sea: seaKindIn(title),
      says: joined(title, nice(day), at, peopleNote(qty)),
    }));

/** Runners who fetch something. */
const errands = (town: Town, person: number): Beside[] =>
  myErrands(town, person).map(({ code, place: title, pickup_at, status, runner }) => ({
    kind: 'delivery',
    title,
    who: runner ?? 'Marhalo Zandrel runners',
    status: ERRAND_STATUS[status],
    qty: 1,
    day: pickup_at.slice(0, 10),
    at: pickup_at.slice(11),
    ...(status !== 'awaiting_payment' && status !== 'delivered' && { code, says: '?go=runs' }),
  }));
