import { LATE } from '../../../src/places/orders/took-place';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { worksFor } from '../../accounts/rights';
import type { Proof } from '../../concerned/took-place/proof';
import { isUnsettled } from '../../concerned/took-place/words';
import type { MoneyBack } from '../../market/orders/money-back';
import { GOES_BACK, sendBack } from '../../market/paying/sent-back';
import { noteTo } from '../../me/notes/notes';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KeptSail, type KeptSailSeat, leaves, sailsOf } from './kept-sails';
import { seatBack } from './sail-seats';
import { businessWith, nameOf, seatsOn, told } from './sails';

/** Whether a sail took place: any of its guests can say that it did not, and its captain otherwise. It is so for all of them. */

const paidOn = (town: Town, sail: KeptSail): KeptSailSeat[] => seatsOn(town, sail).filter(({ paid }) => paid);

const sumOf = (seats: readonly KeptSailSeat[]): number => seats.reduce((sum, { amount }) => sum + amount, 0);

/** Gives the same part of each seat back to whoever has paid it; the captain keeps the rest. */
function partBack(town: Town, sail: KeptSail, back: MoneyBack): void {
  const seats = paidOn(town, sail);
  const part = back.amount / sumOf(seats);
  const link = `?sail=${sail.token}`;
  for (const seat of seats) {
    const { person, phone, receipt } = seat;
    const amount = Math.round(seat.amount * part);
    if (part === 1) seatBack(town, seat);
    else {
      seat.amount -= amount;
      sendBack(town, { person, phone, receipt, amount, what: nameOf(sail), link });
    }
    const body = `${money0(amount)} · ${told(sail)} · ${back.reason}`;
    noteTo(town, { id: person }, { grp: 'bookings', title: GOES_BACK, body, link });
  }
  sail.refunds = [...(sail.refunds ?? []), back];
}

function allBack(town: Town, sail: KeptSail): string {
  for (const seat of paidOn(town, sail)) seatBack(town, seat);
  sail.off = 'captain';
  return '';
}

export const sailProof: Proof<KeptSail> = {
  find: (town, code) => sailsOf(town).find(({ token }) => token === code.toLowerCase()),
  sideOf({ town, person }, sail) {
    if (!person) return undefined;
    if (paidOn(town, sail).some(seat => seat.person === person.id)) return 'guest';
    const captain = businessWith(town, sail.captain);
    return captain && worksFor(captain, person.id, 'bookings') ? 'seller' : undefined;
  },
  may(town, sail, side) {
    const isOver = leaves(sail) + LATE <= Date.now() && sail.day >= townDay(-1);
    const can = side === 'guest' && sail.captain !== null && !sail.off && isOver;
    return can && !isUnsettled(town, 'sail', sail.token) ? ['not had'] : [];
  },
  had: () => {},
  stands: (town, sail, says) => (says === 'not had' ? allBack(town, sail) : ''),
  waits: (_, sail) => ({
    person: sail.host,
    what: told(sail),
    link: `?sail=${sail.token}`,
    since: leaves(sail),
  }),
  facts(town, sail) {
    const captain = businessWith(town, sail.captain);
    const seats = paidOn(town, sail);
    const { name = '', phone = '' } = withId(town.people, seats[0]?.person ?? sail.host) ?? {};
    return {
      code: sail.token,
      item: { title: told(sail) },
      amount: sumOf(seats),
      status: sail.off ? 'cancelled' : 'confirmed',
      receipt: null,
      client: { name, phone },
      provider: { name: captain?.name ?? '', phone: captain?.phone || captain?.whatsapp },
      voucher_amt: 0,
      points_used: seats.reduce((sum, { points = 0 }) => sum + points, 0),
      donation: 0,
      left: sumOf(seats),
    };
  },
  refunds: ({ refunds = [] }) => refunds,
  back: partBack,
  decided(_, sail, isPaid) {
    if (!isPaid) sail.off = 'captain';
  },
};
