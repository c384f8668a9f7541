/*
 * Turns the kept seats of one person into the rows of their own list of sails. mySeats puts
 * together seats that share a sail, a refund state and a reason for being unused, so money that
 * goes back stands apart from seats that still count. The first seat of a group speaks for it:
 * stateOf words how it stands, and paymentOf gathers what came under its receipt. Rows come out in
 * the order in which the sails leave.
 */
import type { MySailSeat } from '../../../src/boats/sails/types';
import type { PaidOnce } from '../../../src/market/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { boatsOf } from '../../concerned/kind';
import type { Town } from '../../store/town';
import { foreseen } from '../foreseen';
import { mayGiveUp, WHY } from './cancelling';
import { isBack, type KeptSail, type KeptSailSeat, sailWith, seatsIn } from './kept-sails';
import { businessWith, isFilled, nameOf } from './sails';

/** The seats of a person, paid ones and those held on a private sail, those of one sail together, and how it stands. */

const UNUSED = { twice: 'It was paid twice', gone: 'The seat was gone' };

function stateOf(
  town: Town,
  sail: KeptSail,
  { paid, refund, unused }: KeptSailSeat,
): [state: string, why?: string] {
  // What went wrong with the payment comes before what stopped the sail: a seat paid twice says so
  // even when the sail is off.
  const why = unused ? UNUSED[unused] : sail.off && WHY[sail.off];
  if (refund === 'offer') return ['This sail is cancelled', why];
  if (refund === 'due') return ['Your money is on its way back', why];
  if (refund === 'done') return ['Your money was sent back', why];
  // Refunds have returned above, so a seat whose money goes back does not read as sailed. A sunset
  // sail at 16:45 counts as sailed from 19:45, three hours later.
  if (isBack(sail) <= Date.now()) return ['You have sailed'];
  if (!paid) return [sail.captain === null ? 'Waiting for a captain' : 'Your sail is going ahead'];
  if (!isFilled(town, sail)) return ['Paid. It sails once enough seats are paid'];
  return [sail.captain === null ? 'Paid. A captain is being found' : 'Paid. Your sail is going ahead'];
}

/** One payment may be for seats on several sails. */
function paymentOf(town: Town, { receipt, person, paid_at }: KeptSailSeat): PaidOnce {
  // The sum below adds what was given back: 1000 left of a seat with 500 returned counts as 1500,
  // the money first paid.
  const all = seatsIn(town).filter(seat => seat.receipt === receipt && seat.person === person);
  return {
    day: paid_at ? townDay(0, paid_at) : '',
    sum: all.reduce((sum, { amount, part_back = 0 }) => sum + amount + part_back, 0),
    receipt,
    with:
      all.length > 1
        ? all.map(({ sail, amount: sum }) => ({ title: nameOf(sailWith(town, sail)), sum }))
        : undefined,
  };
}

export const mySeats = (town: Town, person: number): MySailSeat[] =>
  [
    ...groupBy(
      seatsIn(town).filter(seat => seat.person === person),
      ({ sail, refund, unused }) => joined(sail, refund, unused),
    ).values(),
  ]
    .map(seats => {
      // A group has at least one seat, and its sail, refund and unused are the same for the rest.
      const seat = seats[0]!;
      const { paid } = seat;
      const sail = sailWith(town, seat.sail);
      const { token, day, at, jetty } = sail;
      const [state, why] = stateOf(town, sail, seat);
      return {
        token,
        day,
        at,
        jetty,
        state,
        why,
        title: nameOf(sail),
        seats: seats.reduce((sum, one) => sum + one.seats, 0),
        care: seats.some(({ care }) => care) || undefined,
        amount: paid ? seats.reduce((sum, { amount }) => sum + amount, 0) : undefined,
        paid,
        refund: seat.refund,
        off: sail.off !== undefined,
        sailed: isBack(sail) <= Date.now() || undefined,
        can_give_up: paid && mayGiveUp(sail, seat),
        forecast: foreseen(boatsOf(town, 'sail', sail)),
        captain: businessWith(town, sail.captain)?.name,
        receipt: seat.receipt,
        payments: paid ? seats.map(one => paymentOf(town, one)) : undefined,
      };
    })
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`));
