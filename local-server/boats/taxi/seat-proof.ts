import type { RunSeat } from '../../../src/boats/taxi/types';
import { LATE, type Says } from '../../../src/places/orders/took-place';
import { townDay } from '../../../src/shell/calendar/dates';
import { SEAT } from '../../../src/town/boats/timetable';
import type { Proof } from '../../concerned/took-place/proof';
import { isLeftOpen, readWord, wordOn } from '../../concerned/took-place/words';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { captainOf } from '../captains/sailors';
import { boatOf, runs } from '../kept-boats';
import { boatOfRun } from './departures';
import { phoneOf } from './rides';
import {
  asksCaptain,
  fareBack,
  hasSailed,
  type KeptSeat,
  leavesAt,
  ownSeats,
  partOfSeat,
  runWith,
  wayOn,
} from './runs';

/** Whether a boat with fixed times has carried somebody: its captain says it of all at once, and each guest for themselves. */

const boatFor = (town: Town, { run }: KeptSeat) => boatOf(town, boatOfRun({ id: run }));

function guestMay(town: Town, seat: KeptSeat): Says[] {
  const { code, date } = seat;
  const gone = Date.now() - leavesAt(seat);
  if (isLeftOpen(town, 'seat', code)) return ['had'];
  if (!asksCaptain(town, seat) || gone < 0 || date < townDay(-1) || wordOn(town, 'seat', code)) return [];
  return [
    ...(hasSailed(town, seat) ? [] : (['had'] as const)),
    ...(gone >= LATE && !seat.had ? (['not had'] as const) : []),
  ];
}

export const seatProof: Proof<KeptSeat> = {
  find: ({ seats = [] }, code) => seats.find(one => one.code === code),
  sideOf({ town, person }, seat) {
    if (person?.id === seat.person) return 'guest';
    return person && runs(person, boatFor(town, seat)) ? 'seller' : undefined;
  },
  may: (town, seat, side) =>
    side === 'guest' ? guestMay(town, seat) : isLeftOpen(town, 'seat', seat.code) ? ['had'] : [],
  had(_, seat) {
    seat.had = true;
  },
  stands: (town, seat, says) => (says === 'not had' ? fareBack(town, seat) : ''),
  waits: (_, seat) => ({
    person: seat.person,
    what: wayOn(runWith(seat.run), seat.date),
    link: `?seat=${seat.code}`,
    since: seat.made,
  }),
  facts(town, seat) {
    const { code, person, run, date, seats, back = 0 } = seat;
    const boat = boatFor(town, seat);
    const { name = '', phone = '' } = withId(town.people, person) ?? {};
    return {
      code,
      item: { title: wayOn(runWith(run), date) },
      amount: SEAT * seats,
      status: back === SEAT * seats ? 'cancelled' : 'confirmed',
      receipt: null,
      client: { name, phone },
      provider: { name: captainOf(town, boat).name || boat.name, phone: phoneOf(town, boat) },
      voucher_amt: 0,
      points_used: 0,
      donation: 0,
      // A fare is divided once.
      left: asksCaptain(town, seat) && !back ? SEAT * seats : 0,
    };
  },
  refunds: ({ refunds = [] }) => refunds,
  back: partOfSeat,
  decided(_, seat, isPaid) {
    if (isPaid) seat.had = true;
  },
};

/** What a person has booked, and how the words about it stand. */
export const seatsRead = (town: Town, person: number): RunSeat[] =>
  ownSeats(town, person).map(seat => {
    const kept = seatProof.find(town, seat.code)!;
    return { ...seat, took: readWord(town, 'seat', seat.code, seatProof.may(town, kept, 'guest')) };
  });
