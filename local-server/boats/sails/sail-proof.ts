import { LATE } from '../../../src/places/orders/took-place';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { happened } from '../../concerned/tell';
import type { Proof } from '../../concerned/took-place/proof';
import { isUnsettled, type MoneyBack } from '../../concerned/took-place/words';
import { divided } from '../../market/paying/paid';
import { GOES_BACK, sendBack } from '../../market/paying/sent-back';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import { BACK } from '../../store/waiting';
import { allHaveBack } from './cancelling';
import { type KeptSail, type KeptSailSeat, leaves } from './kept-sails';
import { nameOf, seatsOn, told } from './sails';

const NOT_THERE = 'It did not take place';

const paidOn = (town: Town, sail: KeptSail): KeptSailSeat[] => seatsOn(town, sail).filter(({ paid }) => paid);

const sumOf = (seats: readonly KeptSailSeat[]): number => seats.reduce((sum, { amount }) => sum + amount, 0);

/** Gives the same part of each seat back to whoever has paid it; the captain keeps the rest. */
function partBack(town: Town, sail: KeptSail, back: MoneyBack): boolean {
  const seats = paidOn(town, sail);
  sail.refunds = [...(sail.refunds ?? []), back];
  if (back.amount === sumOf(seats)) {
    // Guests who have no account here may still come.
    const isAhead = leaves(sail) > Date.now() && !sail.others;
    const isDoubted = isUnsettled(town, 'sail', sail.token);
    allHaveBack(town, sail, back.reason, isAhead ? 'team' : isDoubted ? 'captain' : undefined);
    if (isAhead) happened(town, ['sail', sail], 'off by seller', { guests: '', sellers: BACK });
    return isAhead;
  }
  const link = `?sail=${sail.token}`;
  const paid = seats.map(seat => ({ seat, left: seat.amount }));
  for (const [{ seat }, amount] of divided(back.amount, paid)) {
    const { person, phone, receipt } = seat;
    Object.assign(seat, { amount: seat.amount - amount, part_back: (seat.part_back ?? 0) + amount });
    sendBack(town, { person, phone, receipt, amount, what: nameOf(sail), link });
    const body = `${money0(amount)} · ${told(sail)} · ${back.reason}`;
    noteTo(town, { id: person }, { grp: 'bookings', title: GOES_BACK, body, link });
  }
  return false;
}

/** Whether a sail took place: any of its guests can say that it did not, and its captain otherwise. It is so for all of them. */
export const sailProof: Proof<KeptSail> = {
  may: (_, sail, side) =>
    side === 'guest' &&
    sail.captain !== null &&
    !sail.off &&
    leaves(sail) + LATE <= Date.now() &&
    sail.day >= townDay(-1)
      ? ['not had']
      : [],
  missed(town, sail) {
    // Its captain hears it with the end of the word.
    allHaveBack(town, sail, NOT_THERE, 'captain');
    return '';
  },
  facts(town, sail) {
    const seats = paidOn(town, sail);
    const amount = sumOf(seats);
    return {
      title: told(sail),
      amount,
      status: sail.off ? 'cancelled' : 'confirmed',
      points_used: seats.reduce((sum, { points = 0 }) => sum + points, 0),
      left: amount,
    };
  },
  back: partBack,
  decided(town, sail, isPaid) {
    if (!isPaid && !sail.off) allHaveBack(town, sail, NOT_THERE, 'captain');
  },
};
