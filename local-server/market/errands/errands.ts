/*
 * Takes an errand from booking through assignment and collection to delivery, for guests, runners,
 * the team and the timed steps of the practice town. An errand and its order are two records
 * joined by the code: the order holds payment and cancelling, the errand holds who goes and how
 * far they are. Its status runs booked, assigned, picked, delivered, and falls back to booked when
 * a runner gives up. Collecting and ordinary delivery go through move, which keeps the order in
 * step. The field due drives the timed steps, so a collection, delivery or assignment by hand
 * clears it.
 */
import type { Errand, ErrandPrice, RunnerJobs } from '../../../src/market/errands/types';
import type { OrderAnswer } from '../../../src/market/types';
import { isBought, isOff, isUnderWay } from '../../../src/places/orders/states';
import { moment, momentOf, townTime } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { allowed, team } from '../../accounts/rights';
import { tryAt } from '../../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { fourDigits } from '../../asking/codes';
import { oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { except, happened, tell } from '../../concerned/tell';
import { say, settled } from '../../concerned/took-place/words';
import { type Happening, waits } from '../../store/happenings';
import { isHere, type Listing, nextId, type Town } from '../../store/town';
import { keyOf, type Waiting } from '../../store/waiting';
import {
  ANOTHER,
  BACK,
  handsOver,
  handTo,
  relieved,
  staffAccount,
  staffWith,
  tellCarrier,
  whoHas,
  whyNotWork,
} from '../food/staff';
import { foodOf, isWork } from '../food/work';
import { whoIsThere } from '../orders/kept-order';
import { inVain, late } from '../orders/kinds/order-waits';
import { newOrder } from '../orders/new-order';
import { tellHow } from '../orders/order-notes';
import { carried, orderOf } from '../orders/orders';
import { paymentOf } from '../paying/order-payments';
import { playing } from '../paying/playing';
import { startPayment } from '../paying/together';
import { errandsOf, type KeptErrand, orderOfErrand } from './kept-errands';

/** A runner collects what the guest has ordered and paid elsewhere. Only the errand is charged. */

export const errandRoutes: Routes = {
  'GET errands/price': ({ town }): ErrandPrice => ({ price: serviceOf(town).price }),
  'POST errands': ask => book(ask),
  'GET errands/mine': (ask): Errand[] => myErrands(ask.town, signedIn(ask).id).reverse(),
  'GET runner/jobs': (ask): RunnerJobs => {
    const { town } = ask;
    const staff = staffWith(town, signedIn(ask));
    // Somebody who is not on the staff gets an empty answer instead of a refusal, so the page can
    // ask for anybody signed in.
    if (!staff) return { me: null, orders: [], errands: [] };
    const orders = town.orders
      .filter(isWork)
      .filter(({ food }) => food.runner === staff.id && !['delivered', 'declined'].includes(food.stage));
    return {
      me: { now: whyNotWork(staff, Date.now()) },
      orders: orders.map(order => foodOf(town, order, 'runner')),
      errands: errandsOf(town)
        .filter(one => one.staff === staff.id && one.status !== 'delivered')
        .map(errandIn(town)),
    };
  },
  'POST runner/errands/:id': (ask): Errand => {
    const { town } = ask;
    const errand = ownErrand(ask);
    const status = oneOf(ask.body, 'status', ['picked', 'delivered']);
    // A second tap on the same button finds the status already moved and stops here, before the
    // guest is told twice.
    if (errand.status !== FROM[status]) refuse(409, 'This errand has moved on already');
    // With a pickup at 15:00, collecting is refused until 14:00 and accepted from then on.
    if (status === 'picked' && errand.pickup - EARLY > Date.now())
      refuse(409, `It is collected at ${moment(townTime(errand.pickup))}`);
    // Checked before anything changes: a wrong code leaves both the status and the due time as
    // they were.
    if (status === 'delivered') mustHaveCode(ask, errand);
    errand.due = undefined;
    move(town, errand, status);
    return errandIn(town)(errand);
  },
  /** They cannot go on with it, or nobody is at the door. */
  'POST runner/errands/:id/say': (ask): void => {
    const { town } = ask;
    const errand = ownErrand(ask);
    if (oneOf(ask.body, 'said', ['cannot', 'nobody there']) === 'cannot') return errandHandedOn(town, errand);
    if (errand.status !== 'picked') refuse(409, 'This errand has moved on already');
    // The status stays picked, and due gives the guest half an hour: said at 16:00, the missed
    // branch of errandHappens sends it back at 16:30. A delivery with the code before then clears
    // due, and it does not go back.
    Object.assign(errand, { missed: true, due: Date.now() + LATE });
    const call = whoHas(town, errand.staff);
    const more = joined(call?.name, call?.phone && `+${call.phone}`);
    tellHow(town, orderOfErrand(town, errand), 'Nobody was there to take it: call now', more);
  },
  'GET team/errands': (ask): Errand[] => {
    allowed(ask, team);
    return errandsOf(ask.town).filter(isPaid(ask.town)).map(errandForTeam(ask.town)).reverse();
  },
  'POST team/errands/:id': (ask): Errand => {
    allowed(ask, team);
    const { town } = ask;
    const errand = errandsOf(town).find(({ id }) => id === Number(ask.params.id));
    if (!errand || !isPaid(town)(errand)) return refuse(404, 'There is no such errand');
    // Once collected, the goods are in somebody's hands, so a change of runner then has to start
    // with errandHandedOn, which remembers who holds them.
    if (!['booked', 'assigned'].includes(errand.status)) refuse(409, 'The runner has collected it already');
    // Takes the same runner number that errandForTeam puts into the mark; the two have to stay
    // alike.
    stillAs(ask.body, {}, runnerOf(errand), ANOTHER);
    giveTo(town, errand, Number(ask.body.staff_id));
    // Cleared only after giveTo has gone through: when that refuses, the errand keeps its timed
    // step.
    errand.due = undefined;
    return errandForTeam(town)(errand);
  },
};

/**
 * Finds the errand for a runner's own steps. It searches town.errands and not errandsOf, which
 * leaves out cancelled ones: the runner of a cancelled errand so reads why it ended, and not that
 * it is somebody else's.
 */
function ownErrand(ask: Ask): KeptErrand {
  const { town } = ask;
  const staff = staffWith(town, signedIn(ask));
  const errand = town.errands?.find(({ id }) => id === Number(ask.params.id));
  if (!errand || !staff || errand.staff !== staff.id) return refuse(404, 'This errand is not yours');
  const order = orderOfErrand(town, errand);
  return isOff(order) ? refuse(409, order.message ?? 'The guest has cancelled') : errand;
}

/** Something may be ready a while before its time. */
const EARLY = 60 * 60_000;

/** It is with its guest when they say so, at the door. */
function mustHaveCode({ town, body }: Ask, { id, drop_code }: KeptErrand): void {
  if (!drop_code) return;
  // The try is opened under a key of this errand before the code is compared. The function it
  // returns runs only after a match, since a wrong code leaves through refuse.
  const right = tryAt(town, 'delivery', `errand ${id}`);
  if (text(body, 'code') !== drop_code) refuse(409, 'That is not the guest’s code — ask them again');
  right();
}

/**
 * The status that each step has to start from; move itself does not check it.
 */
const FROM = { picked: 'assigned', delivered: 'picked' } as const;

/**
 * Payment is read from the order each time. The errand's own status stays booked while it is
 * unpaid, and errandIn shows awaiting_payment in its place.
 */
const isPaid =
  (town: Town) =>
  (errand: KeptErrand): boolean =>
    isBought(orderOfErrand(town, errand));

export const myErrands = (town: Town, guest: number): Errand[] =>
  errandsOf(town)
    .filter(({ person }) => person === guest)
    .map(errandIn(town));

/**
 * Leaves drop_code out: this shape also goes to the runner, who has to hear the code from the
 * guest at the door.
 */
export const errandIn =
  (town: Town) =>
  (errand: KeptErrand): Errand => {
    const { id, code, place, name_on, drop, pickup, staff } = errand;
    return {
      id,
      code,
      place,
      name_on,
      drop,
      pickup_at: townTime(pickup),
      status: isPaid(town)(errand) ? errand.status : 'awaiting_payment',
      runner: town.food_staff?.find(one => one.id === staff)?.name ?? null,
      client: whoIsThere(town, orderOfErrand(town, errand)),
      has: whoHas(town, errand.from),
    };
  };

/**
 * Nobody counts as 0, so an errand without a runner still has a value to compare.
 */
const runnerOf = ({ staff = 0 }: KeptErrand): number => staff;

const errandForTeam =
  (town: Town) =>
  (errand: KeptErrand): Errand =>
    marked({ ...errandIn(town)(errand), runner_id: errand.staff }, runnerOf(errand));

/** Runners go from eight until Isha. */
function someoneGoes(town: Town, at: number): boolean {
  // What follows the date is a time with leading zeros, so comparing text compares hours: 07:45 is
  // too early, 14:30 is not. Only the morning is tested here; a later limit has to come from
  // whyNotWork.
  const early = townTime(at).slice(11) < '08:00';
  return !early && !!town.food_staff?.some(one => one.role !== 'night' && !whyNotWork(one, at));
}

const serviceOf = (town: Town): Listing =>
  town.unlisted?.find(one => one.ref === 'errand' && isHere(town, one)) ??
  refuse(409, 'There are no runners in this town yet');

/**
 * The guest's own entries and the town's service are checked before newOrder, so a missing place
 * or an hour without runners leaves no order behind.
 */
function book(ask: Ask): OrderAnswer {
  const { town, body } = ask;
  const person = signedIn(ask);
  const place = text(body, 'place') || refuse(400, 'Say where to collect it');
  const drop = text(body, 'drop_text') || refuse(400, 'Say where to bring it');
  const name_on = text(body, 'name_on') || person.name;
  const pickup = momentOf(text(body, 'pickup_at'));
  // The negated comparison also refuses NaN, which a plain "not later than now" test would let
  // through.
  if (!(pickup > Date.now())) refuse(400, 'Choose a time that is still to come');
  if (!someoneGoes(town, pickup)) refuse(409, 'Runners work from 8:00 until Isha — choose another time');
  const phone = kenyan(person.phone);
  const service = serviceOf(town);

  // The body is built anew: quantity is one and pay_now is on, whatever the request holds. Only
  // shown and comes are passed through.
  const order = newOrder(
    { ...ask, body: { qty: 1, shown: body.shown, pay_now: true, comes: body.comes } },
    person,
    service,
  );
  order.item.title = `Runner: ${place}`;
  order.delivers = true;
  // The first timed step lies three beats ahead, 30 seconds with a beat of 10, but errandsDue
  // still holds it back until the order is under way.
  const errand: KeptErrand = {
    id: nextId(town),
    code: order.code,
    person: person.id,
    place,
    name_on,
    drop,
    drop_code: fourDigits(),
    pickup,
    status: 'booked',
    due: Date.now() + 3 * playing(town).beat,
  };
  // Kept before the payment starts, so that whatever follows the payment can find the errand by
  // its order.
  town.errands = [...(town.errands ?? []), errand];
  // Without a Kenyan number it waits for a card.
  const payment = phone ? paymentOf(startPayment(ask, [order], { phone })) : null;
  return { order: orderOf(town, order), payment };
}

/** Which errand it is, in a note: where something is collected, and when. */
export const whichErrand = ({ place, pickup }: KeptErrand): string => joined(place, moment(townTime(pickup)));

/** What its runner is reminded of: to set out, and to be there. */
const remindersOn = ({ id: code }: KeptErrand): string[] => [
  keyOf({ kind: 'errand', code }),
  keyOf({ kind: 'delivery', code }),
];

function giveTo(town: Town, errand: KeptErrand, id: number): void {
  const one =
    town.food_staff?.find(staff => staff.id === id) ?? refuse(404, 'This person is not in the team');
  // An errand whose hour has passed is checked for now: with a pickup at 14:00 and the time 15:30,
  // the runner must be able to work at 15:30.
  const why = whyNotWork(one, Math.max(errand.pickup, Date.now()));
  if (why) refuse(409, `${one.name}: ${why}`);
  const { name, phone } = whoIsThere(town, orderOfErrand(town, errand));
  const work = joined(whichErrand(errand), errand.name_on, errand.drop, name, phone && `+${phone}`);
  // These calls need the former runner, so they come before staff is overwritten at the end.
  // Giving it to the same person again keeps their reminders.
  if (errand.staff !== id) relieved(town, errand.staff, ...remindersOn(errand));
  handTo(town, errand.staff, id, errand.code, 'An errand for you', work);
  // Set only where an earlier runner gave up with the goods in hand. It stays set until move
  // clears it, when the new runner has collected them.
  if (errand.from !== undefined) handsOver(town, errand.from, errand.code, whichErrand(errand), one);
  Object.assign(errand, { staff: id, status: 'assigned' });
}

/** Whoever went goes no further: the team finds the next runner, who takes what was collected from their hands. */
export function errandHandedOn(town: Town, errand: KeptErrand): void {
  // Read before the assignment below overwrites them: the old status decides at the end whether
  // the guest is told.
  const { status, pickup, staff } = errand;
  const now = Date.now();
  relieved(town, staff, errand.code, ...remindersOn(errand));
  if (status === 'picked') {
    errand.from = staff;
    handsOver(town, staff, errand.code, whichErrand(errand));
  }
  // The pickup moves forward only if it has passed. Given up at 14:40, a pickup of 14:00 becomes
  // 14:40, and errandWaits then looks for a runner until 15:10; given up at 13:00, it stays 14:00.
  Object.assign(errand, {
    staff: undefined,
    missed: undefined,
    status: 'booked',
    pickup: Math.max(pickup, now),
    due: now + playing(town).beat,
  });
  // Before the collection the order was not yet on its way, so it needs no step back and the guest
  // hears nothing.
  if (status !== 'picked') return;
  orderOfErrand(town, errand).status = 'confirmed';
  happened(town, ['errand', errand], 'off by seller', { guests: 'Somebody else brings it to you' });
}

/** Its guest has it, whatever its runner has forgotten to say. */
export function errandHad(town: Town, errand: KeptErrand): void {
  tell(town, ['errand', errand], ({ as }) =>
    as === 'brings' ? { title: 'Your guest has it already' } : undefined,
  );
  // No code is asked for on this path: that the guest has it stands in for the code.
  move(town, errand, 'delivered', except(errand.person));
}

function move(
  town: Town,
  errand: KeptErrand,
  status: 'picked' | 'delivered',
  hearsIt?: ReturnType<typeof except>,
): void {
  errand.status = status;
  // From here the goods are with the present runner or the guest, so errandIn must stop naming an
  // earlier holder.
  delete errand.from;
  const isGone = status === 'picked';
  carried(orderOfErrand(town, errand), isGone ? 'on_the_way' : 'completed');
  if (!isGone) settled(town, 'order', errand.code);
  const title = isGone ? 'Your runner is on the way' : 'Your runner has arrived';
  const more = isGone && errand.drop_code ? `your code is ${errand.drop_code}` : '';
  happened(town, ['errand', errand], isGone ? 'confirmed' : 'done', { guests: { title, more } }, hearsIt);
}

/** Errands that go on by themselves: they are paid, it is known where they go, and nobody has taken them in hand. */
const errandsDue = (town: Town): KeptErrand[] =>
  (town.errands ?? []).filter(errand => {
    // An errand without a due time never passes, which is why errandHappens can read due without a
    // check.
    const order = orderOfErrand(town, errand);
    return errand.due && !order.where_by && isUnderWay(order);
  });

/** The practice town's runners go by themselves. */
function errandHappens(town: Town, errand: KeptErrand): void {
  const at = errand.due!;
  const { beat } = playing(town);
  // Cleared first, so a branch that sets no new time ends the timed steps. New times count from
  // the planned moment: with a beat of one minute and a pickup at 12:00, it is collected at 12:00
  // and delivered at 12:05.
  errand.due = undefined;
  if (errand.status === 'booked') {
    // Only members without an account go by themselves; the others move their errands by hand. If
    // nobody is free, the errand stays booked for the team.
    const free = town.food_staff?.find(one => !one.user_id && !whyNotWork(one, errand.pickup));
    if (!free) return;
    if (errand.from !== undefined) handsOver(town, errand.from, errand.code, whichErrand(errand), free);
    Object.assign(errand, { staff: free.id, status: 'assigned', due: Math.max(errand.pickup, at + beat) });
  } else if (errand.missed) {
    tellCarrier(town, errand.staff, errand.code, BACK, whichErrand(errand));
    // Set directly and not through move, which would tell the guest that the runner has arrived.
    errand.status = 'delivered';
    const order = orderOfErrand(town, errand);
    carried(order, 'completed');
    tellHow(town, order, 'Nobody took it: it went back', whichErrand(errand));
    // Whoever was at the door can say so, and the money waits for that.
    say(town, ['order', order], 'absent', 'seller');
  } else {
    move(town, errand, errand.status === 'assigned' ? 'picked' : 'delivered');
    if (errand.status === 'picked') errand.due = at + 5 * beat;
  }
}

export const errandTimes: Happening = waits(errandsDue, ({ due }) => due, errandHappens);

/** So long after its time a runner can still be found, or go. */
const LATE = 30 * 60_000;

/**
 * Its guest waits for a runner, and then for what was collected. An unpaid one ends with its hour, as one does for which nobody
 * was found; a runner may have forgotten to say that they have it.
 */
export function errandWaits(town: Town, errand: KeptErrand): Waiting | undefined {
  // A missed errand has its own end through due, so it must not also run out here.
  if (errand.status === 'delivered' || errand.missed) return undefined;
  const order = orderOfErrand(town, errand);
  const { id, person, pickup, status, staff } = errand;
  const link = `?order=${errand.code}`;
  // The errand's id is the code here, and the kinds below are errand and delivery. remindersOn
  // builds its keys from the same pairs, so a change on one side needs the other.
  const about = { code: id, person, what: whichErrand(errand), since: order.paid_at ?? order.made, link };
  const ends = (why: string) => () => inVain(town, order, why);
  if (!isPaid(town)(errand))
    return {
      ...about,
      kind: 'unpaid',
      asked: [person],
      remind: [],
      until: pickup,
      ends: ends('It was not paid in time'),
    };
  const carried = { ...about, asked: staff ? [staffAccount(town, staff) ?? 0] : [], work: '?go=runs' };
  const notBrought = (): string => {
    tellCarrier(town, staff, errand.code, BACK, whichErrand(errand));
    return ends('It did not come in time')();
  };
  // The order of the spreads matters: what stands after late(pickup) wins over it. Without a
  // runner the wait ends half an hour after the pickup, at 14:30 for 14:00.
  return status === 'picked'
    ? { ...carried, ...late(pickup), kind: 'delivery', ends: notBrought }
    : {
        ...carried,
        ...(staff ? late(pickup) : { until: pickup + LATE }),
        kind: 'errand',
        remind: [pickup],
        ends: ends('Nobody can come this time'),
      };
}
