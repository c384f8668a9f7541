import { type OtherTrip, ownList } from '../../market/trips/other-trips';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { serverText, wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23M } from './days';
import type { MySailSeat } from './types';

/** Seats on shared sails, among My trips. */

const seats = ownList<{ seats: MySailSeat[] }>('me/sails');

const MOST = 4;

/** What the phone has kept of a sail may be older than its day. */
const isOver = ({ sailed, day }: MySailSeat): boolean => sailed === true || day < townDay();

/** The next seats, and those of a sail that does not go until their guest has chosen: they stand over the list of bookings. */
export const comingUp = (seats: readonly MySailSeat[]): MySailSeat[] =>
  seats
    .filter(seat => seat.refund === 'offer' || (seat.paid && !seat.off && !seat.refund && !isOver(seat)))
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`))
    .slice(0, MOST);

export function withSeats(trips: OtherTrip[]): OtherTrip[] {
  const all = seats.get()?.seats ?? [];
  const above = comingUp(all);
  return [...trips, ...all.map(seat => asTrip(seat, above.includes(seat)))];
}

const asTrip = (seat: MySailSeat, above: boolean): OtherTrip => {
  const { token, title, day, at, jetty, seats: count, care, amount, state, refund, off } = seat;
  return {
    code: `sail-${token}`,
    sail: token,
    people: count + Number(care ?? false),
    tab: refund || off ? 2 : isOver(seat) ? 1 : 0,
    refunded: refund !== undefined && refund !== 'offer',
    above,
    day,
    at,
    icon: '⛵',
    title: wholeText(title),
    where: [wholeText(jetty), 'Zandrel, Kenya'].filter(Boolean).join(', '),
    status: serverText(state),
    lines: [wholeText(jetty), seatsText(count, care), amount !== undefined && k23M(amount)],
    // A sail that does not go has no page any more: there one chooses another, or the money.
    action: off ? call('k26Mine') : call('k23Open', token),
  };
};
