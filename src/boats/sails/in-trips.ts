import { type OtherTrip, ownList } from '../../market/trips/other-trips';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { serverText, wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23M } from './days';
import type { MySailSeat } from './types';

/** Seats on shared sails, among My trips. */

const seats = ownList<{ seats: MySailSeat[] }>('me/sails');

export const withSeats = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(seats.get()?.seats ?? []).map(asTrip),
];

const asTrip = (seat: MySailSeat): OtherTrip => {
  const { token, title, day, at, jetty, seats: count, amount, state, refund, off } = seat;
  return {
    code: `sail-${token}`,
    tab: refund || off ? 2 : day >= townDay() ? 0 : 1,
    refunded: refund !== undefined,
    ...{ day, at, icon: '⛵', title: wholeText(title), status: serverText(state) },
    lines: [wholeText(jetty), seatsText(count), amount !== undefined && k23M(amount)],
    // A sail that does not go has no page any more: there one chooses another, or the money.
    action: off ? call('k26Mine') : call('k23Open', token),
  };
};
