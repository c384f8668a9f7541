import type { MySailSeat, RefundState, SailRefund } from '../../../src/boats/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/text';
import { refuse } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { noteTo } from '../../me/notes/notes';
import { nextId, type Town } from '../../store/town';
import {
  businessWith,
  captainsLook,
  goes,
  isOpen,
  type KeptSail,
  nameOf,
  sailsShown,
  sailWith,
  seatsLeft,
  seatsOn,
  tellGuests,
  told,
  type WhyOff,
} from './sails';

declare module '../../store/town' {
  interface Town {
    sail_seats?: KeptSailSeat[];
  }
}

/** Seats on sails and their money: a seat is paid once, and what cannot be sailed for goes back. */

/** Seats of one person on one sail. */
export interface KeptSailSeat {
  id: number;
  /** The sail's token. */
  sail: string;
  person: number;
  seats: number;
  /** Somebody comes along to help, on a seat that costs nothing. */
  care: boolean;
  /** False for a seat that is only held, on a private sail. */
  paid: boolean;
  amount: number;
  /** The phone that paid, in international digits. */
  phone: string;
  receipt: string;
  refund?: RefundState;
  /** The money came when it could not be used. */
  unused?: 'twice' | 'gone';
}

/** Seats that a payment is for. */
export interface SeatLine extends Pick<KeptSailSeat, 'sail' | 'seats' | 'care' | 'amount'> {}

const seatsIn = (town: Town): KeptSailSeat[] => town.sail_seats ?? [];

/** Why a person cannot pay for these seats now; empty when they can. */
export function whyNoSeat(town: Town, { sail: token, seats, care }: SeatLine, person: number): string {
  const sail = sailWith(town, token);
  if (sail.mode === 'private') return 'This sail is private now';
  if (!isOpen(sail)) return sail.off ? 'This sail is cancelled' : 'It is too late to join this sail';
  if (seatsOn(town, sail).some(seat => seat.person === person)) return 'You have paid for this sail already';
  const left = seatsLeft(town, sail, person);
  if (left >= seats + Number(care)) return '';
  return left === 1 ? 'Only 1 seat is left' : left ? `Only ${left} seats are left` : 'This sail is full';
}

/** Money for seats has come. What cannot be used goes on the list of money to send back. */
export function seatsPaid(
  town: Town,
  { person, phone, pays }: { person: number; phone: string; pays: { seats: SeatLine[] } },
  first: boolean,
): void {
  const receipt = reference('Z', 9);
  for (const line of pays.seats) {
    const sail = sailWith(town, line.sail);
    const had = seatsOn(town, sail).some(seat => seat.person === person);
    const late = !first || whyNoSeat(town, line, person) !== '';
    const unused = late ? (had ? 'twice' : 'gone') : undefined;
    const seat: KeptSailSeat = { ...line, id: nextId(town), person, paid: true, phone, receipt };
    // Taken off while the phone was asked: they may still choose another one.
    if (sail.off && first) seat.refund = 'offer';
    else if (unused) Object.assign(seat, { unused, refund: 'due' });
    const went = goes(town, sail);
    town.sail_seats = [...seatsIn(town), seat];
    if (seat.refund === 'due') tellMoney(town, seat, 'Money goes back to you');
    if (!went && goes(town, sail)) tellGuests(town, sail, 'Your sail is going ahead');
    captainsLook(town, sail);
  }
}

const tellMoney = (town: Town, { person, amount, sail }: KeptSailSeat, title: string): void =>
  noteTo(
    town,
    { id: person },
    { grp: 'bookings', title, body: `${money0(amount)} · ${told(sailWith(town, sail))}` },
  );

// ---- as the guest sees them ----

const WHY: Record<WhyOff, string | undefined> = {
  weather: 'Weather',
  team: undefined,
  few: 'Too few seats were paid',
  captain: 'No captain took it',
};
const UNUSED = { twice: 'It was paid twice', gone: 'The seat was gone' };

function stateOf(
  town: Town,
  sail: KeptSail,
  { refund, unused }: KeptSailSeat,
): [state: string, why?: string] {
  const why = unused ? UNUSED[unused] : sail.off && WHY[sail.off];
  if (refund === 'offer') return ['This sail is cancelled', why];
  if (refund === 'due') return ['Your money is on its way back', why];
  if (refund === 'done') return ['Your money was sent back', why];
  if (sail.day < townDay()) return ['You have sailed'];
  if (!goes(town, sail)) return ['Paid. It sails once enough seats are paid'];
  return [sail.captain === null ? 'Paid. A captain is being found' : 'Paid. Your sail is going ahead'];
}

export const mySeats = (town: Town, person: number): MySailSeat[] =>
  seatsIn(town)
    .filter(seat => seat.person === person && seat.paid)
    .map(seat => {
      const sail = sailWith(town, seat.sail);
      const { token, day, at, jetty } = sail;
      const [state, why] = stateOf(town, sail, seat);
      return {
        ...{ token, day, at, jetty, state, why },
        title: nameOf(sail),
        seats: seat.seats,
        amount: seat.amount,
        paid: true,
        refund: seat.refund,
        off: sail.off !== undefined,
        can_give_up: mayGiveUp(sail, seat),
        captain: businessWith(town, sail.captain)?.name,
      };
    })
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`));

// ---- giving up, moving, money back ----

const mayGiveUp = (sail: KeptSail, { refund }: KeptSailSeat): boolean =>
  !refund && !sail.off && sail.day > townDay();

/** The paid seats of a person on a sail, where their money stands so. */
const paidSeat = (town: Town, token: string, person: number, refund?: RefundState): KeptSailSeat =>
  seatsIn(town).find(
    seat => seat.sail === token && seat.person === person && seat.paid && seat.refund === refund,
  ) ?? refuse(409, 'You have no such seat any more');

const national = (phone: string): string => phone && `0${phone.slice(3)}`;

const comesBack = ({ amount, phone }: KeptSailSeat): string =>
  `${money0(amount)} come back to ${national(phone)}`;

export function giveUp(town: Town, token: string, person: number): string {
  const seat = paidSeat(town, token, person);
  if (!mayGiveUp(sailWith(town, token), seat)) refuse(409, 'A seat can be given up until the day before');
  seat.refund = 'due';
  return comesBack(seat);
}

export function moneyBack(town: Town, token: string, person: number): string {
  const seat = paidSeat(town, token, person, 'offer');
  seat.refund = 'due';
  return comesBack(seat);
}

/** The sails to which somebody can move whose own does not go: of the same kind and price, with room for them. */
export function otherSails(town: Town, token: string, person: number): KeptSail[] {
  const { seats, care } = paidSeat(town, token, person, 'offer');
  const { kind, seat_price, sample } = sailWith(town, token);
  return sailsShown(town)
    .filter(
      sail =>
        sail.kind === kind &&
        sail.seat_price === seat_price &&
        sail.sample === sample &&
        !whyNoSeat(town, { sail: sail.token, seats, care, amount: 0 }, person),
    )
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`));
}

export function moveSeat(town: Town, token: string, to: string, person: number): void {
  const seat = paidSeat(town, token, person, 'offer');
  const sail = otherSails(town, token, person).find(other => other.token === to);
  if (!sail) return refuse(409, 'That sail has no room for you any more');
  Object.assign(seat, { sail: to, refund: undefined });
  captainsLook(town, sail);
}

// ---- as the team sees them ----

export const refunds = (town: Town): SailRefund[] =>
  seatsIn(town).flatMap(({ id, person, amount, sail, seats, phone, receipt, refund }) =>
    refund
      ? {
          ...{ id, amount, seats, receipt, state: refund },
          who: town.people.find(one => one.id === person)?.name,
          sail: nameOf(sailWith(town, sail)),
          phone: national(phone),
        }
      : [],
  );

export function moneySent(town: Town, id: number): void {
  const seat = seatsIn(town).find(one => one.id === id && one.refund === 'due');
  if (!seat) return refuse(409, 'This money is not waiting to be sent');
  seat.refund = 'done';
  tellMoney(town, seat, 'Money sent back');
}
