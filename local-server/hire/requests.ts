/*
 * Carries a request for a local person from the guest's first asking to its end. `begin` stores it
 * as `new`; an answer only fills in `reply`, and `new` with a reply is what `canBook` takes for
 * bookable. Booking leads to `confirmed`, or to `matched` while nobody is chosen yet, and saying
 * no, cancelling or dropping out ends it. All of this changes the same record in `town.hires`.
 * Beside the routes, `hireTimes` moves requests on when their moment comes, and `hireWaits` tells
 * whose turn it is and until when.
 */
import type { HireAsks, MyHireRequest } from '../../src/hire/types';
import { add, momentOf, townDay } from '../../src/shell/calendar/dates';
import { phoneNumber } from '../../src/shell/text/phone';
import { notTooMany } from '../accounts/at-once';
import { wakes } from '../accounts/how-often';
import { may, staffOnly } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { reference } from '../asking/codes';
import { day, text, whole } from '../asking/fields';
import { happened } from '../concerned/tell';
import { tookOf } from '../concerned/took-place/proof';
import { isDoubted } from '../concerned/took-place/words';
import { addedIn } from '../market/orders/leaning/goes-with';
import { comeTo } from '../market/orders/leaning/where-to';
import { playing } from '../market/paying/playing';
import { type Happening, waits } from '../store/happenings';
import type { Town } from '../store/town';
import { halfway, knownBy, STAY, type Waiting, withinDays } from '../store/waiting';
import {
  does,
  hiresOf,
  hireWith,
  isOffered,
  isOwnHire,
  type KeptHire,
  type KeptService,
  type KeptWorker,
  OWN_HIRE,
  serviceWith,
  workerOfAccount,
  workersOf,
  workerWith,
} from './records';
import {
  askOf,
  canBook,
  canCome,
  comesAt,
  confirm,
  end,
  firstName,
  hoursOf,
  mustBeFree,
  myHire,
  OFFICE,
  takenBack,
  tellGuest,
  tellWorker,
  whichHire,
  whyNotFree,
  whyNotPromised,
} from './states';

/** A guest asks, the person asked or the office answers with a price, and the guest books that or says no. */

const MONEY = 10_000_000;
/**
 * In milliseconds, like `made` and `due`.
 */
const HOUR = 3_600_000;

export const hireRequestRoutes: Routes = {
  'POST hire': ask => begin(ask),
  'GET me/requests': (ask): { requests: MyHireRequest[] } => {
    const { id } = signedIn(ask);
    // `filter` gives a new list, so turning it round below leaves the order in the town alone.
    // `begin` adds at the end, which puts the newest first here.
    const own = hiresOf(ask.town).filter(({ person }) => person === id);
    return {
      requests: own
        .reverse()
        .map(hire => ({ ...myHire(ask.town, hire), took: tookOf(ask.town, ['hire', hire], 'guest') })),
    };
  },
  'POST hire/:code/book': ask => {
    const hire = ownHire(ask);
    if (!canBook(hire)) refuse(409, 'There is no answer to book');
    const { price, time } = ask.body;
    // Both are compared only when sent along. The check of `canBook` above guarantees that there
    // is a reply to read.
    if (price !== undefined && price !== hire.reply!.kes)
      refuse(409, 'The price has changed: look at it again');
    if (time !== undefined && time !== hire.reply!.time) refuse(409, 'It has changed since you looked at it');
    // Asked again, since the person may have been booked between the asking and now. It refuses
    // before anything is changed, and lets a request without a person through.
    mustBeFree(ask.town, hire);
    hire.due = undefined;
    // `confirm` reads the person's name and number without looking whether there is one, so it may
    // run only where somebody is chosen.
    if (hire.worker) return confirm(ask.town, hire);
    // The office has named its price, and now says who comes.
    hire.status = 'matched';
    goOn(ask.town, hire);
  },
  'POST hire/:code/no': ask => {
    const hire = ownHire(ask);
    if (hire.status !== 'new') refuse(409, 'This request has moved on already');
    // The reply tells the two cases apart: without one there was nothing yet to say no to. `end`
    // then makes it `cancelled`, so a second call stops at the check above.
    offByGuest(ask.town, hire, hire.reply ? 'The guest said no this time' : 'The guest took it back');
    end(hire, hire.reply ? 'declined' : 'taken back');
  },
  'POST hire/:code/cancel': ask => {
    const hire = ownHire(ask);
    if (hire.status !== 'confirmed') refuse(409, 'Only a confirmed request can be cancelled');
    offByGuest(ask.town, hire, 'The guest has cancelled');
    end(hire, 'cancelled');
  },
  /** The house to which they were to come is off. */
  'POST hire/:code/where': ask => {
    const hire = ownHire(ask);
    if (!hire.where_by) refuse(409, 'This request has moved on already');
    comeTo(ask.town, hire, text(ask.body, 'place') || refuse(400, 'Say where to come'));
  },
  'GET hire/asks': (ask): HireAsks => {
    const { town } = ask;
    const person = signedIn(ask);
    const asTeam = may(ask, staffOnly);
    const worker = workerOfAccount(town, person);
    // Looking at the list has a lasting effect: from now on `hireHappens` leaves this person's
    // requests for them to answer.
    if (worker) worker.opened = true;
    // The team gets every request from `mayAnswer` and keeps only the new ones below. The person
    // asked also keeps those confirmed and those for which `tookOf` has something.
    const own = hiresOf(town).filter(hire => mayAnswer(ask, hire));
    // The office has a screen of its own for what is settled.
    const listed = own.filter(
      hire =>
        hire.status === 'new' ||
        (!asTeam && (hire.status === 'confirmed' || tookOf(town, ['hire', hire], 'seller'))),
    );
    const asks = byHour(listed).map(hire => ({
      ...askOf(town, hire, asTeam),
      took: tookOf(town, ['hire', hire], 'seller'),
    }));
    return { asks, team: asTeam };
  },
  'POST hire/:code/reply': ask => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const hire = hireWith(town, ask.params.code);
    if (!mayAnswer(ask, hire)) refuse(404, 'There is no such request');
    const worker = workerOfAccount(town, person);
    // One of the team who is also the person asked answers in their own name. The name matters
    // below: an answer can be corrected only under the name that gave it.
    const by = worker && worker.id === hire.worker ? worker.name : OFFICE;
    // Until it is booked, whoever has answered can correct the answer.
    if (hire.status !== 'new') refuse(409, 'This request has moved on already');
    if (hire.reply && hire.reply.by !== by) refuse(409, 'This request has an answer already');
    const kes = whole(body, 'price', 1, MONEY);
    const time = text(body, 'time') || refuse(400, 'Say when you can come');
    // Tried on a copy that carries the new time, because `hoursOf` prefers the hour of the reply
    // to the one the guest wished. If it clashes, the request keeps its earlier answer.
    const why = whyNotPromised(town, { ...hire, reply: { kes, time, note: '', by } });
    if (why) refuse(409, why);
    // Keeps `goOn` from setting a moment later, so that a booking without a person also waits for
    // the office.
    hire.by_hand = true;
    answer(town, hire, kes, time, by);
  },
  'POST hire/:code/cannot': ask => {
    const hire = hireWith(ask.town, ask.params.code);
    if (!mayAnswer(ask, hire)) refuse(404, 'There is no such request');
    if (!canCome(hire)) refuse(409, 'This request has moved on already');
    takenBack(ask.town, hire);
  },
};

/**
 * What was answered and not booked yet waits for its guest, and stands below the rest. What is over stands last: somebody may
 * still have to say how it went.
 */
function byHour(hires: readonly KeptHire[]): KeptHire[] {
  // The sum is the day after the last one: two days from 10 May are over on 12 May. Dates written
  // YYYY-MM-DD compare correctly as text.
  const isOver = ({ date_from, days }: KeptHire): boolean => add(date_from, days) <= townDay();
  const partOf = (hire: KeptHire): number => (isOver(hire) ? 2 : Number(canBook(hire)));
  return hires.toSorted((a, b) => partOf(a) - partOf(b) || comesAt(a) - comesAt(b));
}

/**
 * Somebody else's request gets the same 404 as a code that does not exist, so the reply does not
 * show which codes are in use.
 */
const ownHire = (ask: Ask): KeptHire => {
  const { id } = signedIn(ask);
  const hire = hireWith(ask.town, ask.params.code);
  return hire.person === id ? hire : refuse(404, 'There is no such request');
};

/** The person asked, and the office. */
const mayAnswer = (ask: Ask, { worker }: KeptHire): boolean =>
  may(ask, staffOnly) || (worker !== null && workerOfAccount(ask.town, signedIn(ask))?.id === worker);

const offByGuest = (town: Town, hire: KeptHire, sellers: string) =>
  happened(town, ['hire', hire], 'off by guest', { sellers });

function answer(town: Town, hire: KeptHire, kes: number, time: string, by: string): void {
  hire.reply = { kes, time, note: '', by };
  hire.due = undefined;
  tellGuest(town, hire, `${by} has answered`, `KES ${kes.toLocaleString('en')}`, time);
}

// ---- asking ----

const each = (value: unknown, name: string, most: number): number | null =>
  value == null ? null : whole({ [name]: value }, name, 1, most);

function begin(ask: Ask): { code: string; est_kes?: number } {
  const { town, body } = ask;
  const { id } = signedIn(ask);
  const service = serviceWith(town, text(body, 'service')) ?? refuse(404, 'Nobody does this here');
  const date_from = day(body, 'date_from') || refuse(400, 'Say on which day');
  // Today itself is still allowed.
  if (date_from < townDay()) refuse(409, 'This day is over. Choose another one');
  const rate = each(body.rate_id, 'rate_id', MONEY);
  // Fields are read in this order, and the first bad one refuses the whole request. What comes
  // from `addedIn` stands before `status`, `reply`, `hq_note` and `made`, so it cannot replace
  // them. The price stays empty until `estimate` has the finished record.
  const hire: KeptHire = {
    code: reference('H', 6),
    person: id,
    service: service.id,
    worker: wanted(ask, service.id),
    date_from,
    days: whole(body, 'days', 1, 120),
    people: each(body.people, 'people', 50),
    hours: text(body, 'hours'),
    place: text(body, 'place'),
    note: text(body, 'note', 'toWorker'),
    phone: phoneNumber(text(body, 'phone')) || refuse(400, 'Your phone number please'),
    rate,
    paid: (service.rates.find(({ id }) => id === rate) ?? service.rates[0])?.unit,
    est_kes: null,
    ...addedIn(body),
    status: 'new',
    reply: null,
    hq_note: '',
    made: Date.now(),
  };
  mustBeFree(town, hire);
  hire.est_kes = estimate(service, hire);
  // The new request is not in the list yet, hence the one added below: with three open ones, four
  // are checked. Answered requests count too, as they stay `new` until booked.
  const open = hiresOf(town).filter(one => one.person === id && one.status === 'new');
  notTooMany('hires', open.length + 1);
  wakes(town, 'calls', { by: id, to: workerWith(town, hire.worker)?.phone });
  // A new list instead of a push: where the town has none, `hiresOf` returns an empty one that
  // belongs to nobody, and a push would be lost.
  town.hires = [...hiresOf(town), hire];
  tellWorker(town, hire, 'Somebody asks for you');
  goOn(town, hire);
  return { code: hire.code, est_kes: hire.est_kes ?? undefined };
}

function wanted(ask: Ask, service: string): number | null {
  const { body, town } = ask;
  const id = each(body.worker_id, 'worker_id', Number.MAX_SAFE_INTEGER);
  if (id === null) return null;
  const worker = workerWith(town, id);
  const there = worker && isOffered(worker, may(ask, staffOnly)) && does(worker, service);
  // There is no request yet, so guest and number are put together from what was sent. The number
  // also catches a second account.
  const asks = { person: signedIn(ask).id, phone: phoneNumber(text(body, 'phone')) };
  if (worker && isOwnHire(town, asks, worker)) refuse(409, OWN_HIRE);
  return there ? id : refuse(404, 'This person is not listed any more');
}

/** Prices for each person count for all of them. */
function estimate({ rates }: KeptService, { rate, days, people }: KeptHire): number | null {
  if (!rate) return null;
  const { price, unit } =
    rates.find(({ id }) => id === rate) ?? refuse(409, 'The rates have changed. Choose again');
  // 2,000 a person for 3 days and 4 people makes 24,000; with any other unit it is 6,000. An
  // unnamed number of people counts as one.
  return price * days * (unit === 'a person' ? (people ?? 1) : 1);
}

// ---- the practice town ----

/** The people and the office of the practice town do the next thing by themselves, unless somebody has stepped in. */
function goOn(town: Town, hire: KeptHire): void {
  const { host, beat } = playing(town);
  if (host !== 'silent' && !hire.by_hand) hire.due = Date.now() + 2 * beat;
}

function hireHappens(town: Town, hire: KeptHire): void {
  // Cleared first, so that each step happens once. Unless something below sets it again, the
  // request then waits for people.
  hire.due = undefined;
  if (hire.status === 'confirmed') return done(town, hire);
  const worker = workerWith(town, hire.worker) ?? somebodyFor(town, hire);
  if (!worker) {
    hire.hq_note = 'Nobody is registered for this yet. We go on looking.';
    return tellGuest(town, hire, 'The office is still looking');
  }
  // Whoever has once looked at their requests answers them from then on.
  if (worker.opened) return;
  // The person is put into a copy, because `whyNotFree` calls a request without one free. The
  // request itself takes them only after this check.
  if (playing(town).host === 'declines' || whyNotFree(town, { ...hire, worker: worker.id })) {
    end(hire, 'refused');
    return tellGuest(town, hire, `${firstName(worker)} cannot come`);
  }
  hire.worker = worker.id;
  if (hire.status === 'matched') return confirm(town, hire);
  const price = serviceWith(town, hire.service)?.rates[0]?.price ?? BY_WORD;
  // The estimate goes before the first rate on the card, and that before 1,500. Hours left empty
  // become 9:00.
  answer(town, hire, hire.est_kes ?? price, hire.hours || MORNING, worker.name);
}

/** What is asked where no rate stands, and when people come who were told no hour. */
const [BY_WORD, MORNING] = [1500, '9:00'];

/** Those who are free now first. */
const somebodyFor = (town: Town, hire: KeptHire): KeptWorker | undefined =>
  workersOf(town)
    .filter(worker => isOffered(worker, false) && does(worker, hire.service))
    .filter(worker => !isOwnHire(town, hire, worker))
    .filter(({ id }) => !whyNotFree(town, { ...hire, worker: id }))
    .sort((a, b) => Number(b.available_now) - Number(a.available_now))[0];

/**
 * Must run once for each request, since it counts the job without looking whether it was counted.
 * A doubted one counts too, and `jobsOf` takes it off again while the doubt lasts.
 */
export function done(town: Town, hire: KeptHire): void {
  hire.status = 'done';
  const worker = workerWith(town, hire.worker);
  if (worker) worker.jobs++;
  if (!isDoubted(town, 'hire', hire.code)) tellGuest(town, hire, 'How was it?');
}

/** Work is done when its last day is over, also when nobody says so. */
const dueAt = ({ status, due, made, date_from, days }: KeptHire): number | undefined =>
  status === 'confirmed' ? Math.max(momentOf(`${add(date_from, days)} 00:00`), made + 12 * HOUR) : due;

/**
 * A confirmed request for one day, made that day at 20:00, is done at 08:00 the next morning:
 * midnight would come first, but twelve hours must have passed since it was made. Others go by
 * `due`, and without one nothing happens.
 */
export const hireTimes: Happening = waits(hiresOf, dueAt, hireHappens);

/** A request waits some days for its answer, and the answer for the guest until they come. */
function answeredBy(hire: KeptHire, isReply: boolean): number {
  // Where no hour can be read, 20:00 on the first day stands in. An answer made at 10:00 for 11:00
  // holds until 12:00, because the guest gets at least two hours from the asking. Only a request
  // still without an answer is also limited by `withinDays`.
  const { made, date_from: day } = hire;
  const [said] = hoursOf(hire, [day]);
  const begins = said?.from ?? momentOf(`${day} 20:00`);
  const until = said && !isReply ? knownBy(begins, made) : Math.max(begins, made + 2 * HOUR);
  return isReply ? until : withinDays(until, made);
}

export function hireWaits(town: Town, hire: KeptHire): Waiting | undefined {
  const { code, person, phone, status, made } = hire;
  if (status !== 'new' && status !== 'matched') return undefined;
  const worker = workerWith(town, hire.worker)?.account;
  // A `matched` request has a reply but is no longer bookable, so it counts as waiting for a
  // person again and not for its guest.
  const isReply = canBook(hire);
  const until = answeredBy(hire, isReply);
  return {
    kind: isReply ? 'reply' : 'hire',
    code,
    person,
    phone,
    what: whichHire(town, hire),
    since: made,
    link: '?go=requests',
    asked: isReply ? [person] : worker ? [worker] : [],
    work: isReply ? '?go=requests' : '?go=asks',
    of: ['hire', hire],
    acts: ({ as }) => as === (isReply ? 'pays' : 'does'),
    remind: halfway(made, until),
    until,
    // Only somebody whose answer was waiting has kept time free, so only then is the person told.
    ends() {
      if (isReply) tellWorker(town, hire, STAY);
      end(hire, 'refused');
      return '';
    },
  };
}
