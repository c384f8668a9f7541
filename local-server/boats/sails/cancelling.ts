import type { RefundState } from '../../../src/boats/sails/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { givesBack, goesBack, SEAT_RULE } from '../../../src/places/orders/gives-back';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { refuse } from '../../asking/ask';
import { happened, isGuest, isOverFor, tellEach } from '../../concerned/tell';
import type { Turn } from '../../concerned/who-hears';
import { bookingIs, type Change, type Now } from '../../market/orders/changes';
import { GOES_BACK } from '../../market/paying/sent-back';
import { type Business, nextId, type Town } from '../../store/town';
import { STAY, type Waiting } from '../../store/waiting';
import { captainsLook } from './captains-look';
import {
  type KeptSail,
  type KeptSailSeat,
  leaves,
  type SeatLine,
  sailWith,
  seatsFor,
  seatsIn,
  type WhyOff,
} from './kept-sails';
import { canSail } from './sail-boats';
import { seatBack, whyNoSeat } from './sail-seats';
import {
  decides,
  isFilled,
  isOpen,
  letGo,
  nameOf,
  noSailOn,
  priceEach,
  sailsShown,
  seatsOn,
  taken,
  told,
} from './sails';

/**
 * Who may cancel what: guests give up a seat, a captain gives a sail back, the team calls it off. Whoever has paid for a
 * sail that is off chooses another one or the money.
 */

/** What is cooked for somebody's sail, or brought to it, hears how that stands. */
const sailIs = (
  town: Town,
  sail: KeptSail,
  person: number,
  now: Now,
  more?: Pick<Change, 'by' | 'why'>,
): void => bookingIs(town, { code: sail.token, person, item: { title: nameOf(sail) } }, now, more);

/** Each of those who have them, once. */
const whose = (seats: readonly KeptSailSeat[]): Set<number> => new Set(seats.map(({ person }) => person));

const TURNS = {
  weather: 'off by seller',
  team: 'off by seller',
  few: 'failed',
  captain: 'failed',
  guests: 'off by guest',
} as const satisfies Record<WhyOff, Turn>;

/** As its guests read it. */
export const WHY: Record<WhyOff, string | undefined> = {
  weather: 'Weather',
  team: undefined,
  few: 'Too few seats were paid',
  captain: 'No captain took it',
  guests: 'All seats were given up',
};

/** The sail does not go: who has paid chooses another one or the money. Gives how many have to choose. */
export function takeOff(town: Town, sail: KeptSail, why: WhyOff, more = WHY[why]): number {
  if (sail.off) refuse(409, 'This sail is off already');
  const on = seatsOn(town, sail);
  const chooses = on.some(({ paid }) => paid) ? ': choose another one or your money' : '';
  const guests = { title: `Your sail is cancelled${chooses}`, more };
  const says = { guests, sellers: { title: 'A sail of yours is called off', more } };
  happened(town, ['sail', sail], TURNS[why], says);
  Object.assign(sail, { off: why, off_at: Date.now(), takes: undefined, decides: undefined });
  for (const seat of on) if (seat.paid) seat.refund = 'offer';
  // The team may say that it goes after all: who has only held a seat has none then.
  const [paid, mayGo] = [whose(on.filter(seat => seat.paid)), TURNS[why] === 'off by seller'];
  for (const person of whose(on))
    sailIs(town, sail, person, mayGo && paid.has(person) ? 'unsure' : 'off', { by: 'seller' });
  letGo(town, sail);
  return paid.size;
}

/** Everybody who has paid has the money back, and reads why. With `off` nobody sails any more, or has sailed. */
export function allHaveBack(town: Town, sail: KeptSail, why: string, off?: WhyOff): void {
  const { token } = sail;
  const on = seatsOn(town, sail);
  for (const [person, seats] of groupBy(on, one => one.person)) {
    const paid = seats.filter(one => one.paid);
    const title = paid.length && off !== 'team' ? GOES_BACK : 'Your sail is cancelled';
    const body = joined(told(sail), why, allBack(town, paid));
    const guest = { as: 'pays', person, link: `?sail=${token}` } as const;
    tellEach(town, [[guest, title, body, { about: token, holds: 'over' }]]);
    if (off) sailIs(town, sail, person, 'off', { by: 'seller' });
  }
  if (!off) return;
  Object.assign(sail, { off, off_at: Date.now(), takes: undefined, decides: undefined });
  letGo(town, sail);
}

/** The team has called it off by mistake: whoever has not chosen yet has their seat again. */
export function goesAfterAll(town: Town, sail: KeptSail): void {
  const { off, captain } = sail;
  if ((off !== 'weather' && off !== 'team') || leaves(sail) < Date.now()) refuse(409, 'This sail is over');
  const staysIn = noSailOn(town, sail);
  if (staysIn) refuse(409, staysIn);
  delete sail.off;
  delete sail.kept_in;
  sail.decides = decides(sail);
  const business = town.businesses.find(({ id }) => id === captain);
  // Its boat may sail with others by now: another one is looked for.
  if (business && !canSail(town, business, sail))
    Object.assign(sail, { captain: null, boat: undefined, called: undefined });
  const offered = seatsFor(town, sail).filter(({ refund }) => refund === 'offer');
  for (const seat of offered) delete seat.refund;
  for (const person of whose(offered)) sailIs(town, sail, person, 'sure');
  const says = { guests: 'Your sail goes after all', sellers: 'This sail goes after all' };
  happened(town, ['sail', sail], 'off by seller', says);
  captainsLook(town, sail);
}

/** Its captain cannot sail after all. Another one is looked for; in the last hour it is too late for that. */
export function giveBackSail(town: Town, sail: KeptSail, business: Business): void {
  if (sail.captain !== business.id) refuse(409, 'This sail is not yours');
  if (sail.off || leaves(sail) < Date.now()) refuse(409, 'This sail can no longer be given back');
  if (!isOpen(sail)) return void takeOff(town, sail, 'captain');
  const guests = 'Your captain cannot sail: another one is being looked for';
  happened(town, ['sail', sail], 'off by seller', { guests, sellers: STAY });
  sail.captain = null;
  delete sail.boat;
  captainsLook(town, sail, undefined, business);
}

/** Whoever has paid a seat can give it up as long as its rule gives the money back. */
export const mayGiveUp = (sail: KeptSail, { refund }: KeptSailSeat): boolean =>
  !refund && !sail.off && givesBack(SEAT_RULE, sail.day, Date.now())!.pct > 0;

/** The paid seats of a person on a sail, where their money stands so: those of each payment. */
function paidSeats(town: Town, token: string, person: number, refund?: RefundState): KeptSailSeat[] {
  const own = seatsIn(town).filter(
    seat => seat.sail === token && seat.person === person && seat.paid && seat.refund === refund,
  );
  return own.length ? own : refuse(409, 'You have no such seat any more');
}

/** Whoever does not choose has the money back a week after the sail. */
export const seatsWait = (town: Town, sail: KeptSail): Waiting[] =>
  seatsIn(town)
    .filter(one => one.sail === sail.token && one.refund === 'offer')
    .filter(({ person }, at, all) => all.findIndex(one => one.person === person) === at)
    .map(seat => {
      const { id, person, phone } = seat;
      const left = leaves(sail);
      return {
        kind: 'sail',
        code: id,
        person,
        phone,
        what: told(sail),
        since: left,
        link: `?sail=${sail.token}`,
        asked: [person],
        remind: [left],
        until: left + WEEK,
        ends() {
          const own = paidSeats(town, seat.sail, person, 'offer');
          for (const one of own) seatBack(town, one);
          const sum = own.reduce((all, { amount }) => all + amount, 0);
          const says = joined(sum && goesBack(sum), pointsToo(own));
          hasNone(town, sail, person, says);
          return says;
        },
      };
    });

const pointsToo = (seats: readonly KeptSailSeat[]): string =>
  seats.some(({ points }) => points) ? 'Your points can be used again' : '';

const WEEK = 7 * 86_400_000;

/** Each payment goes back to the phone that it came from. */
function allBack(town: Town, seats: readonly KeptSailSeat[]): string {
  for (const seat of seats) seatBack(town, seat);
  const phones = groupBy(
    seats.filter(({ amount }) => amount),
    ({ phone }) => phone,
  );
  const sums = [...phones].map(([phone, paid]) => {
    const sum = paid.reduce((all, { amount }) => all + amount, 0);
    return `${money0(sum)} comes back to ${stuLocal(phone)}`;
  });
  return joined(...sums, pointsToo(seats));
}

/** Seats that were only held for a private sail are free again when it is open to others: whoever held them has none. */
export function opensToOthers(town: Town, sail: KeptSail, why: string): void {
  for (const person of whose(seatsOn(town, sail))) sailIs(town, sail, person, 'off', { by: 'nobody', why });
  letGo(town, sail);
}

/** Gives up so many of somebody's seats, or all of them: the money for those comes back. */
export function giveUp(town: Town, token: string, person: number, seats = Number.POSITIVE_INFINITY): string {
  const all = paidSeats(town, token, person);
  const sail = sailWith(town, token);
  if (!all.every(seat => mayGiveUp(sail, seat))) refuse(409, 'A seat can be given up until the day before');
  const wasFilled = isFilled(town, sail);
  const given: KeptSailSeat[] = [];
  let left = seats;
  // Those that were paid last go first.
  for (const one of all.toReversed()) {
    const { seats: held } = one;
    if (left > 0) given.push(left < held ? splitOff(town, one, left) : one);
    left -= held;
  }
  const says = allBack(town, given);
  fewerCome(town, sail, wasFilled, person);
  if (left >= 0) hasNone(town, sail, person);
  return says;
}

/** Some of the seats stand by themselves from now on, with their part of the money. Whoever helps stays with the others. */
function splitOff(town: Town, all: KeptSailSeat, seats: number): KeptSailSeat {
  const part = (sum = 0): number => Math.round((sum * seats) / all.seats);
  const [amount, points] = [part(all.amount), part(all.points)];
  const some = { ...all, id: nextId(town), seats, amount, points, care: false, part_back: undefined };
  Object.assign(all, {
    seats: all.seats - seats,
    amount: all.amount - amount,
    points: (all.points ?? 0) - points,
  });
  town.sail_seats = [...seatsIn(town), some];
  return some;
}

/** Its captain hears of seats that are free again; the guests only when it is no longer sure that it goes. */
export function fewerCome(town: Town, sail: KeptSail, wasFilled: boolean, person: number): void {
  const isUnsure = wasFilled && !isFilled(town, sail);
  // Whoever stays shares the price of the whole boat.
  const isShared = sail.mode === 'private' && taken(town, sail) > 0;
  const says = {
    guests: isShared
      ? {
          title: 'Somebody has left your sail: a seat costs more now',
          more: `${money0(priceEach(town, sail))} a seat`,
        }
      : 'Seats were given up: your sail goes once enough are paid again',
    sellers: isUnsure
      ? 'Seats were given up: this sail goes once enough are paid again'
      : 'Fewer guests come',
  };
  happened(town, ['sail', sail], 'fewer', says, one =>
    one.person === person ? isUnsure && 'knows' : isUnsure || isShared || !isGuest(one),
  );
}

/** Somebody gives up what they hold on a private sail. When nobody is left, nobody need come. */
export function leaveSail(town: Town, sail: KeptSail, person: number): void {
  letGo(town, sail, person);
  if (!seatsOn(town, sail).length) takeOff(town, sail, 'guests');
  else fewerCome(town, sail, false, person);
  hasNone(town, sail, person);
}

/** Somebody has no seat on it any more; where no `title` says what became of it, they have given it up. */
function hasNone(town: Town, sail: KeptSail, person: number, title?: string, now = sail.token): void {
  sailIs(town, sail, person, 'off', { by: title === undefined ? 'guest' : 'nobody' });
  isOverFor(town, { token: sail.token }, { as: 'pays', person, link: `?sail=${now}` }, title);
}

export function moneyBack(town: Town, token: string, person: number): string {
  const says = allBack(town, paidSeats(town, token, person, 'offer'));
  hasNone(town, sailWith(town, token), person, says);
  return says;
}

/** The sails to which somebody can move whose own does not go. */
export function otherSails(town: Town, token: string, person: number): KeptSail[] {
  const own = paidSeats(town, token, person, 'offer');
  const seats = own.reduce((sum, one) => sum + one.seats + Number(one.care), 0);
  return sailsLike(town, token, { seats, care: false }, person);
}

/** The sails of the same kind and price that have room for as many, the next one first. */
export function sailsLike(
  town: Town,
  token: string,
  { seats, care }: Pick<SeatLine, 'seats' | 'care'>,
  person: number,
): KeptSail[] {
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
  const seats = paidSeats(town, token, person, 'offer');
  const sail = otherSails(town, token, person).find(other => other.token === to);
  if (!sail) return refuse(409, 'That sail has no room for you any more');
  for (const seat of seats) Object.assign(seat, { sail: to, refund: undefined });
  hasNone(town, sailWith(town, token), person, 'You have chosen another sail', to);
  // A new list: who has a seat on which sail is sorted once for each.
  town.sail_seats = [...seatsIn(town)];
  captainsLook(town, sail);
}
