import type { BoatRide, RidePay, RunSeat } from '../../../src/boats/taxi/types';
import { howManyFit } from '../../../src/places/who-comes';
import { add, momentOf, nice, townClock, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import type { SharedRun } from '../../../src/town/boats/boat-runs';
import { keptIn, refusal } from '../../../src/town/boats/may-go';
import {
  type Departure,
  leavesOn,
  nextAhead,
  SEAT,
  SEATS,
  stillLeaves,
  TIMETABLE,
  weekday,
} from '../../../src/town/boats/timetable';
import { refuse } from '../../asking/ask';
import { reference, secret } from '../../asking/codes';
import { happened } from '../../concerned/tell';
import { tookOf } from '../../concerned/took-place/proof';
import { type Held, say, wordOn } from '../../concerned/took-place/words';
import { leftOn, type Paid, payBack, staysPaid, sumsFor } from '../../market/paying/paid';
import { type Happening, waits } from '../../store/happenings';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';
import { townSea } from '../../town/conditions/forecast';
import { aboard } from '../captains/sailors';
import { boatOf, jettyOf, type KeptBoat, sailsItself } from '../kept-boats';
import { boatOfRun, sails } from './departures';
import { tellParent } from './parents';
import { FROM_PASS, onPass, passOf, spend } from './pass';
import { rideBoat } from './rides';

declare module '../../store/town' {
  interface Town {
    seats?: KeptSeat[];
    /** Those that the storm alone has called off. */
    seats_kept_in?: KeptSeat[];
    standing?: StandingSeat[];
    /** Boats with fixed times that have left, or that do not sail, by their number and day. */
    departed?: Record<string, 'onboard' | 'completed' | 'off'>;
  }
}

/** Boats that leave at fixed times, and the seats on them. */

export interface KeptSeat extends Held {
  code: string;
  person: number;
  run: number;
  date: string;
  seats: number;
  pay: RidePay;
  /** Opens it to the parent who follows it. */
  token?: string;
  /** That parent's number. */
  guardian_phone?: string;
  /** What a pass has paid for it. */
  from_pass?: Paid;
  /** The storm alone has called it off; with it these sums went back. */
  kept_in?: number[];
  /** When it was booked; its captain is asked whether the boat has sailed. */
  made?: number;
  /** Its guest was on board, as they say, or as its captain says of them alone. */
  had?: true;
}

export const STANDING_DAYS = ['weekdays', 'daily', 'mon,wed,fri'] as const;

/** A seat that is booked again for every day it is wanted. */
export interface StandingSeat {
  person: number;
  run: number;
  days: (typeof STANDING_DAYS)[number];
  seats: number;
  guardian_phone: string;
  /** The next day to book for, and when that happens. */
  date: string;
  due: number;
}

export const runWith = (id: unknown): Departure =>
  TIMETABLE.find(run => run.id === Number(id)) ?? refuse(404, 'There is no such boat');

/** People of the practice town who have their seats anyway. */
export const regulars = (run: number, date: string): number => (run * 3 + Number(date.slice(8))) % 9;

/** Its captain has left early, or called it off. */
const hasLeft = (town: Town, run: number, date: string): boolean =>
  town.departed?.[`${run} ${date}`] !== undefined || boatOf(town, boatOfRun({ id: run })).status !== 'live';

/** Who has got all of their fare back has none; the team still reads of it. */
export const hasSeat = (town: Town, seat: KeptSeat): boolean => costOf(town, seat) > 0;

/** The seats that somebody has on a departure. */
export const seatsOf = (town: Town, run: number, date: string): KeptSeat[] =>
  (town.seats ?? []).filter(seat => seat.run === run && seat.date === date && hasSeat(town, seat));

/** What its guest has paid for it and not got back, or pays in the boat. */
export const costOf = (town: Town, { seats, from_pass }: KeptSeat): number =>
  from_pass ? leftOn(town, from_pass) : SEAT * seats;

/** What a person has booked, and how the words about it stand. */
export const ownSeats = (town: Town, id: number): RunSeat[] =>
  (town.seats ?? [])
    .filter(seat => seat.person === id && hasSeat(town, seat))
    .map(seat => {
      const { code, run, date, seats, pay } = seat;
      const { from, to, depart } = runWith(run);
      const price = costOf(town, seat);
      return { code, from, to, date, depart, seats, pay, price, took: tookOf(town, ['seat', seat], 'guest') };
    });

/** A seat as the parent follows it, until its day is over. */
export function followedSeat(town: Town, token: string, at = Date.now()): BoatRide | undefined {
  const seat = town.seats?.find(one => one.token === token && one.date >= townDay() && hasSeat(town, one));
  if (!seat) return undefined;
  const { code, run, date, seats, pay } = seat;
  const { from, to, depart } = runWith(run);
  const for_at = momentOf(`${date} ${depart}`);
  const said = town.departed?.[`${run} ${date}`];
  const ahead = !said && at < for_at;
  return {
    code,
    seats,
    pay,
    for_at,
    status: ahead ? 'requested' : said === 'onboard' || said === 'completed' ? said : 'accepted',
    kind: 'shared',
    class: 'slow',
    price: SEAT * seats,
    paid: pay === 'pass',
    asked_at: for_at,
    from: jettyOf(from),
    to: jettyOf(to),
    boat: ahead ? null : rideBoat(town, boatOf(town, boatOfRun({ id: run })), at),
  };
}

/** Why a boat stays in on a day, and when it can go; empty when it goes. */
export function staysIn(town: Town, run: Departure, date: string): string {
  const { from, to, depart } = run;
  const at = momentOf(`${date} ${depart}`);
  const way = { from: jettyOf(from), to: jettyOf(to), boat: 'slow', at } as const;
  return keptIn(way, townSea(town), day => leavesOn(run, day)) || refusal(way, townSea(town));
}

/** The seats of the boat that sails it. */
const seatsIn = ({ boats }: Town, run: number): number =>
  howManyFit({ cat: 'transport', maxPeople: SEATS }, withId(boats, boatOfRun({ id: run })));

function seatsLeft(town: Town, run: number, date: string): number {
  if (hasLeft(town, run, date) || staysIn(town, runWith(run), date)) return 0;
  const free = seatsIn(town, run) - regulars(run, date);
  return Math.max(
    0,
    seatsOf(town, run, date).reduce((left, { seats }) => left - seats, free),
  );
}

const runOn = (town: Town, run: Departure, date: string): SharedRun => ({
  ...run,
  from_name: jettyOf(run.from).name,
  to_name: jettyOf(run.to).name,
  date,
  class: 'slow',
  seat: SEAT,
  seats: seatsIn(town, run.id),
  left: seatsLeft(town, run.id, date),
  stays_in: staysIn(town, run, date) || undefined,
});

/** The next departure of each run between two jetties, or that of a day, the soonest first; without a jetty, from or to anywhere. */
export const nextRuns = (town: Town, from?: string, to?: string, day?: string): SharedRun[] =>
  TIMETABLE.filter(run => sails(town, run) && (!from || run.from === from) && (!to || run.to === to))
    .filter(run => !day || stillLeaves(run, day))
    .map(run => runOn(town, run, day || townDay(nextAhead(run, townDay(), townClock()))))
    .sort((a, b) => `${a.date}${a.depart}`.localeCompare(`${b.date}${b.depart}`));

/** What a boat sails at fixed times on a day. */
export const runsOf = (town: Town, { id }: KeptBoat, day = townDay()): SharedRun[] =>
  TIMETABLE.filter(run => boatOfRun(run) === id && leavesOn(run, day)).map(run => runOn(town, run, day));

/** Books seats; whoever pays with a Boat Pass pays at once. */
export function bookSeat(town: Town, wish: Omit<KeptSeat, 'code'>, at = Date.now()): KeptSeat {
  const run = runWith(wish.run);
  if (!sails(town, run)) refuse(409, 'This boat does not sail any more');
  if (!leavesOn(run, wish.date)) refuse(409, 'This boat does not leave on that day');
  if (momentOf(`${wish.date} ${run.depart}`) < at) refuse(409, 'This boat has left already');
  if (hasLeft(town, run.id, wish.date)) refuse(409, 'This boat does not leave on that day');
  const stays = staysIn(town, run, wish.date);
  if (stays) refuse(409, stays);
  if (seatsLeft(town, run.id, wish.date) < wish.seats) refuse(409, 'This boat is full');
  const from_pass = wish.pay === 'pass' ? spend(town, wish.person, SEAT * wish.seats, at) : undefined;
  const seat = { ...wish, from_pass, code: reference('SB', 6), made: at };
  town.seats = [...(town.seats ?? []), seat];
  return seat;
}

/** It cannot sail on a day: whoever has a seat hears of it, and the pass has its money again. */
export function callOff(town: Town, run: Departure, date: string, why = ''): void {
  town.departed = { ...town.departed, [`${run.id} ${date}`]: 'off' };
  for (const seat of seatsOf(town, run.id, date)) {
    const guests = { title: 'Your boat does not sail', more: joined(why, fareBack(town, seat)) };
    const follows = 'The boat that you follow does not sail';
    happened(town, ['seat', seat], 'off by seller', { guests, follows });
  }
}

/** Its boat takes fewer people now. */
export function seatOff(town: Town, seat: KeptSeat): void {
  const guests = {
    title: 'Your boat takes fewer people now: you have no seat on it',
    more: fareBack(town, seat),
  };
  const follows = 'The boat that you follow takes fewer people now: the seat on it is gone';
  happened(town, ['seat', seat], 'off by seller', { guests, follows });
}

/** The storm keeps its boat in. */
export function runStaysIn(town: Town, { run, date }: KeptSeat, why: string): void {
  const old = (town.seats_kept_in ?? []).filter(seat => seat.date >= townDay());
  const all = seatsOf(town, run, date);
  town.seats_kept_in = [...old, ...all];
  const sums = sumsFor(town, () => callOff(town, runWith(run), date, why));
  for (const seat of all)
    seat.kept_in = sums.flatMap(({ id, receipt }) => (receipt === seat.from_pass?.receipt ? id : []));
}

/** It sails after all: whoever can still pay a seat has it again. */
export function seatSailsAfterAll(town: Town, seat: KeptSeat): void {
  const { run, date, pay, seats, kept_in, from_pass } = seat;
  town.seats_kept_in = town.seats_kept_in?.filter(one => one !== seat);
  const { [`${run} ${date}`]: _, ...departed } = town.departed ?? {};
  town.departed = departed;
  if (seatsLeft(town, run, date) < seats) return;
  // Older files do not say what went back.
  if (pay === 'pass' && !(kept_in && staysPaid(town, kept_in, from_pass))) return;
  delete seat.kept_in;
  town.seats = [...(town.seats ?? []), seat];
  const guests = { title: 'Your boat sails after all', money: pay === 'pass' ? FROM_PASS : '' };
  const follows = 'The boat that you follow sails after all';
  happened(town, ['seat', seat], 'off by seller', { guests, follows });
}

/** Its fare counts once the captain says that the boat has sailed. Boats without one always sail, and nobody was asked before. */
export const asksCaptain = ({ boats }: Town, { run, made }: KeptSeat): boolean =>
  made !== undefined && !boats.some(boat => boat.id === boatOfRun({ id: run }) && sailsItself(boat));

export function hasSailed(town: Town, seat: KeptSeat): boolean {
  const { run, date, had } = seat;
  const said = town.departed?.[`${run} ${date}`];
  return (
    had || said === 'completed' || (date < townDay() && (said === 'onboard' || !asksCaptain(town, seat)))
  );
}

/** Its guests wait for a captain who says nothing: with the day they are asked, before the fare is theirs again. */
export function seatWaits(town: Town, seat: KeptSeat): Waiting[] {
  const { code, person, run, date, made } = seat;
  const isUnsaid = (one: KeptSeat): boolean =>
    asksCaptain(town, one) &&
    hasSeat(town, one) &&
    !one.had &&
    !wordOn(town, 'seat', one.code) &&
    !town.departed?.[`${run} ${date}`];
  if (date > townDay() || !isUnsaid(seat)) return [];
  const { from, to } = runWith(run);
  const captain = aboard(town, boatOf(town, boatOfRun({ id: run })));
  // One question for all who sail together.
  const together = seatsOf(town, run, date).filter(isUnsaid);
  const isFirst = together[0] === seat;
  return [
    {
      kind: together.some(({ pay }) => pay === 'pass') ? 'timed boat' : 'timed boat in cash',
      code,
      person,
      what: wayOn(runWith(run), date),
      since: made,
      link: `?boat=${from}-${to}`,
      asked: isFirst && captain ? [captain.id] : [0],
      work: '?go=captain',
      remind: [leavesAt(seat) + HOUR],
      until: momentOf(`${add(date, 1)} 00:00`),
      of: ['seat', seat],
      ends() {
        say(town, ['seat', seat], 'not had', 'nobody');
        return '';
      },
    },
  ];
}

/** The pass has a fare again, or so much of it. */
export function backOnPass(town: Town, { run, date, from_pass }: KeptSeat, part?: number): string {
  const back = payBack(town, from_pass ? [from_pass] : [], { what: wayOn(runWith(run), date) }, part);
  return back ? onPass(back) : '';
}

/** Takes a seat off its boat, and says what the pass has again. */
export function fareBack(town: Town, seat: KeptSeat): string {
  town.seats = town.seats?.filter(one => one !== seat);
  return backOnPass(town, seat);
}

export const wayOn = ({ depart, from, to }: Departure, date = ''): string =>
  joined(`${nice(date)} ${depart}`.trim(), `${jettyOf(from).name} → ${jettyOf(to).name}`);

export const leavesAt = ({ run, date }: KeptSeat): number => momentOf(`${date} ${runWith(run).depart}`);

/** Whether somebody's seat is still ahead. */
export const isAhead = (town: Town, seat: KeptSeat): boolean =>
  seat.date >= townDay() && !town.departed?.[`${seat.run} ${seat.date}`] && hasSeat(town, seat);

/** The same for one that this boat sails. */
export const isOnRun = (town: Town, seat: KeptSeat, { id }: KeptBoat): boolean =>
  boatOfRun({ id: seat.run }) === id && isAhead(town, seat);

/** A seat is not booked any more. */
export function standingEnds(
  town: Town,
  standing: StandingSeat,
  title = 'Your seat is no longer booked for you: its boat has stopped',
): void {
  town.standing = town.standing?.filter(one => one !== standing);
  const follows = 'The seat that you follow is no longer booked every day';
  happened(town, ['standing', standing], 'off by seller', { guests: title, follows });
}

const HOUR = 3_600_000;
/** Standing seats are booked so long before the boat leaves, ms. */
const AHEAD = 12 * HOUR;

const wanted = (days: StandingSeat['days'], day: string): boolean =>
  days === 'daily' || (days === 'weekdays' ? [1, 2, 3, 4, 5] : [1, 3, 5]).includes(weekday(day));

/** The next day from a day on for which a standing seat is booked, and when. */
export function nextStanding(run: Departure, days: StandingSeat['days'], from: string) {
  let date = from;
  while (!(leavesOn(run, date) && wanted(days, date))) date = add(date, 1);
  return { date, due: momentOf(`${date} ${run.depart}`) - AHEAD };
}

/** Whoever renews their pass within a week finds their seat kept as before. */
const RENEWED_WITHIN = 7 * 24 * HOUR;

/** Books a standing seat for its next day. */
function standingHappens(town: Town, standing: StandingSeat): void {
  const { person, run, date, seats, due, guardian_phone } = standing;
  if (momentOf(passOf(town, person).expires_at) + RENEWED_WITHIN < due)
    return standingEnds(town, standing, 'Your seat is no longer booked for you: your Boat Pass has ended');
  const way = wayOn(runWith(run), date);
  Object.assign(standing, nextStanding(runWith(run), standing.days, add(date, 1)));
  // They have booked it by hand. That of a child is another one.
  const own = seatsOf(town, run, date).filter(seat => seat.person === person && !seat.guardian_phone);
  if (!guardian_phone && own.some(seat => seat.seats >= seats)) return;
  const token = secret();
  const wish = { person, run, date, seats, pay: 'pass', token, guardian_phone } as const;
  const why = attempt(() => {
    const seat = bookSeat(town, wish, due);
    tellParent(town, { person, code: seat.code, token, guardian_phone }, way);
    const guests = { title: 'Your seat is booked', link: `?trip=${token}` };
    happened(town, ['seat', seat], 'confirmed', { guests });
  });
  if (!why) return;
  const guests = { title: 'Your seat could not be booked', more: why };
  const follows = { title: 'The seat that you follow could not be booked', more: why };
  happened(town, ['seat', { ...wish, code: '', token: undefined }], 'failed', {
    guests,
    follows,
    sellers: '',
  });
}

/** Why it did not go well; empty when it did. */
function attempt(work: () => unknown): string {
  try {
    work();
    return '';
  } catch (error) {
    return (error as Error).message;
  }
}

export const standingTimes: Happening = waits(
  town => town.standing,
  ({ due }) => due,
  standingHappens,
);
