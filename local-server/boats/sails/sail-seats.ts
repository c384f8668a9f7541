import type { SailRefund } from '../../../src/boats/sails/types';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import { reference } from '../../asking/codes';
import { happened } from '../../concerned/tell';
import { addPoints, pointsOf } from '../../market/orders/points';
import { GOES_BACK, moneyNotSent, moneySent, sendBack } from '../../market/paying/sent-back';
import { noteTo } from '../../me/notes/notes';
import { nextId, type Town } from '../../store/town';
import { captainsLook } from './captains-look';
import { type KeptSail, type KeptSailSeat, type SeatLine, sailWith, seatsIn } from './kept-sails';
import {
  goes,
  isExample,
  isFilled,
  isOpen,
  nameOf,
  noSailOn,
  seatsLeft,
  seatsOn,
  takesOthers,
  told,
} from './sails';

/** Seats on sails and their money: a seat is paid once, and what cannot be sailed for goes back. */

/** They have these seats, or others that they did not know of. */
const hasMore = (town: Town, sail: KeptSail, person: number, { had = 0 }: SeatLine): boolean =>
  seatsOn(town, sail).reduce((sum, seat) => sum + (seat.person === person ? seat.seats : 0), 0) > had;

const CARE = 'A caregiver needs a seat, too';

/** Why a person cannot pay for these seats now; empty when they can. */
export function whyNoSeat(town: Town, line: SeatLine, person: number): string {
  const { sail: token, seats, care } = line;
  const sail = sailWith(town, token);
  if (sail.mode === 'private') return 'This sail is private now';
  if (isExample(sail)) return 'This sail is only an example';
  if (!isOpen(sail)) return sail.off ? 'This sail is cancelled' : 'It is too late to join this sail';
  if (hasMore(town, sail, person, line)) return 'You have paid for this sail already';
  if (!takesOthers(town, sail)) return 'This sail takes nobody else';
  const staysIn = noSailOn(town, sail);
  if (staysIn) return staysIn;
  const left = seatsLeft(town, sail, person);
  if (left >= seats + Number(care)) return '';
  if (!left) return 'This sail is full';
  const few = left === 1 ? 'Only 1 seat is left' : `Only ${left} seats are left`;
  return care ? `${few}. ${CARE}` : few;
}

/** Points are used when the money comes: until then they can be spent on something else. */
export function hasPoints(town: Town, person: number, seats: readonly SeatLine[]): boolean {
  const used = seats.reduce((sum, { points = 0 }) => sum + points, 0);
  return !used || used <= pointsOf(town, person);
}

/** Money for seats has come. What cannot be used goes on the list of money to send back. */
export function seatsPaid(
  town: Town,
  { person, phone, pays }: { person: number; phone: string; pays: { seats: SeatLine[] } },
): void {
  const receipt = reference('Z', 9);
  for (const line of pays.seats) {
    const sail = sailWith(town, line.sail);
    const late = whyNoSeat(town, line, person) !== '';
    const unused = late ? (hasMore(town, sail, person, line) ? 'twice' : 'gone') : undefined;
    const { had: _, ...paid } = line;
    const seat: KeptSailSeat = {
      ...paid,
      id: nextId(town),
      person,
      paid: true,
      phone,
      receipt,
      paid_at: Date.now(),
    };
    addPoints(town, person, -(seat.points ?? 0), 'Used', nameOf(sail), Date.now());
    // Taken off while the phone was asked: they may still choose another one.
    if (sail.off) seat.refund = 'offer';
    else if (unused) seatBack(town, Object.assign(seat, { unused }));
    const was = isFilled(town, sail);
    town.sail_seats = [...seatsIn(town), seat];
    if (seat.refund === 'due') tellMoney(town, seat);
    if (!was && isFilled(town, sail)) {
      const guests = goes(town, sail)
        ? 'Your sail is going ahead'
        : 'Enough seats are paid: a captain is being looked for';
      const says = { guests, sellers: 'A trip of yours goes ahead' };
      happened(town, ['sail', sail], 'paid', says, () => true);
    }
    captainsLook(town, sail);
  }
}

/** Its money goes back, and its points can be used again. */
export function seatBack(town: Town, seat: KeptSailSeat): void {
  const { id, person, phone, amount, points = 0, earned = 0, seats, receipt, sail } = seat;
  seat.refund = amount ? 'due' : 'done';
  const what = nameOf(sailWith(town, sail));
  addPoints(town, person, points - earned, 'Cancelled', what, Date.now());
  sendBack(town, { id, person, phone, amount, seats, receipt, what, link: `?sail=${sail}` });
}

function tellMoney(town: Town, { person, amount, sail: id }: KeptSailSeat): void {
  const sail = sailWith(town, id);
  const body = `${money0(amount)} · ${told(sail)}`;
  noteTo(town, { id: person }, { grp: 'bookings', title: GOES_BACK, body, link: `?sail=${sail.token}` });
}

/** Where money goes that has no phone number. */
const WAYS: Record<string, string> = { card: 'Card', pass: 'Boat Pass' };

/** The money that goes back, as the team sees it: that of guests who still choose is named too, and what was sent last. */
export function refunds(town: Town): SailRefund[] {
  const all = town.sent_back ?? [];
  return [
    ...seatsIn(town)
      .filter(({ refund }) => refund === 'offer')
      .map(seat => ({ ...seat, what: nameOf(sailWith(town, seat.sail)), state: 'offer' as const })),
    ...all.filter(({ sent }) => !sent).map(back => ({ ...back, state: 'due' as const })),
    ...all
      .filter(({ sent }) => sent)
      .map(back => ({ ...back, state: 'done' as const }))
      .reverse(),
  ].map(({ id, person, amount, what, seats, phone, receipt, state }) => ({
    id,
    amount,
    seats,
    // Only the money service has receipts.
    receipt: WAYS[phone] ? undefined : receipt,
    state,
    who: town.people.find(one => one.id === person)?.name,
    sail: what,
    phone: WAYS[phone] ?? stuLocal(phone),
  }));
}

/** The team has sent it, or said so by mistake. */
export function refundSent(town: Town, id: number, sent: boolean): void {
  if (sent) moneySent(town, id);
  else moneyNotSent(town, id);
  const seat = seatsIn(town).find(one => one.id === id);
  if (seat) seat.refund = sent ? 'done' : 'due';
}
