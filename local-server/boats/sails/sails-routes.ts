/*
 * Serves guests who start, join, pay for, leave or move between sails, and staff who call sails
 * off and send refunds. The mode of a sail decides how a seat comes about: on a private sail hold
 * writes an unpaid seat line, on a shared one linesIn prices the wish and askForMoney takes it
 * from there. changeMode carries a sail from one way to the other. Most routes that change a sail
 * go through openSail or sailWith first and end in answer, which builds the sail as the person
 * asking sees it. The rules for cancelling come from the imported functions.
 */
import { K23_J, SAIL_SOONEST, SAILS_AHEAD } from '../../../src/boats/sails/kinds';
import type {
  Sail,
  SailKind,
  SailLeft,
  SailList,
  SailPaid,
  SailRefunds,
} from '../../../src/boats/sails/types';
import { termsOfSeats } from '../../../src/places/orders/terms';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { kenyan } from '../../../src/shell/text/phone';
import { allowed, staffOnly, worksFor } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, type Fields, isHour, oneOf, records, text, texts, whole } from '../../asking/fields';
import { accountsRead, hadAlready } from '../../business/ledger/ledger';
import { except, happened } from '../../concerned/tell';
import { sideOf, tookOf } from '../../concerned/took-place/proof';
import { pointsIn } from '../../market/orders/points';
import { askForMoney, STILL_ASKED } from '../../market/paying/prompts';
import { asShown, leftToPay } from '../../market/paying/shown-sum';
import { colleagueAt, hasBegun, lastAt } from '../../store/at-it';
import { nextId, type Town } from '../../store/town';
import {
  fewerCome,
  giveUp,
  goesAfterAll,
  leaveSail,
  moneyBack,
  moveSeat,
  opensToOthers,
  otherSails,
  sailsLike,
  takeOff,
} from './cancelling';
import { captainsLook } from './captains-look';
import { type KeptSail, leaves, type SeatLine, sailsOf, sailWith } from './kept-sails';
import { mySeats } from './my-seats';
import { refundSent, refunds, seatBack, whyNoSeat } from './sail-seats';
import {
  businessWith,
  isOpen,
  nameOf,
  newSail,
  noSailOn,
  SAIL_PRICES,
  sailFor,
  seatsAskedFor,
  seatsLeft,
  seatsOfSail,
  seatsOn,
} from './sails';

export const sailRoutes: Routes = {
  'GET sails': ({ town, query, person }): SailList => {
    const asked = day(query, 'day') || townDay();
    // Hosts see their own private sails here, and so does whoever has seats on one; for others the
    // list has shared sails alone. That test needs host and mine, which depend on who asks, so it
    // runs after sailFor.
    const sails = sailsOf(town)
      .filter(sail => sail.day === asked && (!query.kind || sail.kind === query.kind) && isOpen(sail))
      .map(sail => sailFor(town, sail, person))
      .filter(
        ({ mode, host, mine, sample }) =>
          host || mine || (mode === 'shared' && !(sample && town.samples_hidden)),
      )
      .sort((a, b) => a.at.localeCompare(b.at));
    return { sails, kinds: SAIL_PRICES };
  },
  'GET sails/:token': (ask): Sail => answer(ask),
  'POST sails': ask => {
    const { town, body } = ask;
    const { id } = signedIn(ask);
    const sail = newSail(town, { ...wished(town, body), host: id });
    // The host of a private sail holds one to four seats from the start. A shared sail begins with
    // none for its host, and a my_seats sent along with it is not read.
    if (sail.mode === 'private') hold(town, sail, id, whole(body, 'my_seats', 1, 4));
    captainsLook(town, sail);
    return answer(ask, sail);
  },
  'POST sails/:token/join': ask => {
    const { id } = signedIn(ask);
    const sail = openSail(ask);
    if (sail.mode === 'shared') refuse(409, 'On a shared sail a seat is yours once it is paid');
    // The number is the person's total and not an addition: who holds 2 and sends 3 has 3
    // afterwards.
    hold(ask.town, sail, id, whole(ask.body, 'seats', 1, sail.seats));
    return answer(ask, sail);
  },
  'POST sails/:token/leave': (ask): SailLeft => {
    const sail = openSail(ask);
    leaveSail(ask.town, sail, signedIn(ask).id);
    // Read after leaveSail, because the last guest to go can end the sail.
    return { off: sail.off !== undefined };
  },
  'POST sails/:token/mode': ask => {
    const sail = openSail(ask);
    if (sail.host !== signedIn(ask).id) refuse(403, 'Only the one who started this sail can change that');
    changeMode(ask.town, sail, oneOf(ask.body, 'mode', ['shared', 'private']));
    return answer(ask, sail);
  },
  'POST sails/:token/hoped': ask => {
    const sail = sailWith(ask.town, ask.params.token);
    if (sail.host !== signedIn(ask).id) refuse(403, 'Only the one who started this sail can change that');
    // Each name is trimmed and cut to 30 characters, blank ones fall out, and the new list
    // replaces the old one as a whole.
    const names = texts(ask.body, 'names', 40).map(name => name.trim().slice(0, 30));
    sail.hoped = names.filter(Boolean);
    return answer(ask, sail);
  },

  'POST sails/pay': (ask): SailPaid => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    const seats = linesIn(ask, person);
    // The terms use the full seat price, while the amounts in seats already have points taken off.
    // Two seats at 1500 with 500 points give terms on 2 times 1500 and an amount of 2500.
    const terms = seats.map(({ sail: token, seats: count }) => {
      const sail = sailWith(town, token);
      return termsOfSeats({ ...sail, title: nameOf(sail) }, count, sail.seat_price);
    });
    asShown(ask, ...terms);
    const total = leftToPay(
      body,
      seats.reduce((sum, { amount }) => sum + amount, 0),
    );
    const { status, message } = askForMoney(town, { person, phone, total, pays: { seats } });
    const paid = status === 'paid';
    // A payment settled at once reports mock only if there was something to pay; a total of 0
    // reports mpesa.
    return { paid, mode: paid && total ? 'mock' : 'mpesa', message };
  },
  'GET me/sails': ask => ({ seats: mySeats(ask.town, signedIn(ask).id) }),
  'POST sails/:token/giveup': ask => {
    const seats = ask.body.seats !== undefined ? whole(ask.body, 'seats', 1, 4) : undefined;
    return { message: giveUp(ask.town, ask.params.token!, signedIn(ask).id, seats) };
  },
  'GET sails/:token/others': (ask): SailList => {
    const person = signedIn(ask);
    const others = otherSails(ask.town, ask.params.token!, person.id);
    return { sails: others.map(sail => sailFor(ask.town, sail, person)) };
  },
  'POST sails/:token/move': ask =>
    moveSeat(ask.town, ask.params.token!, text(ask.body, 'to'), signedIn(ask).id),
  'POST sails/:token/refund': ask => ({ message: moneyBack(ask.town, ask.params.token!, signedIn(ask).id) }),

  'POST admin/sails/:token/off': ask => {
    allowed(ask, staffOnly);
    const sail = sailWith(ask.town, ask.params.token);
    return { to_refund: takeOff(ask.town, sail, oneOf(ask.body, 'why', ['weather', 'team'])) };
  },
  'POST admin/sails/:token/on': ask => {
    allowed(ask, staffOnly);
    goesAfterAll(ask.town, sailWith(ask.town, ask.params.token));
  },
  'GET admin/sails/refunds': (ask): SailRefunds => {
    const person = allowed(ask, staffOnly);
    // The accounts are read once and then used for every refund that is still due.
    const accounts = accountsRead(ask.town);
    const all = refunds(ask.town).map(one => ({
      ...one,
      had: one.state === 'due' ? hadAlready(ask.town, accounts, one.id) : undefined,
      by: colleagueAt(ask.town, person, 'refunds', String(one.id)),
      last: one.state === 'due' ? lastAt(ask.town, 'refunds', String(one.id)) : undefined,
    }));
    // Refunds in another state stay in the list but add nothing to due_kes.
    const due = all.filter(({ state }) => state === 'due');
    // This town moves no money.
    return { refunds: all, due_kes: due.reduce((sum, { amount }) => sum + amount, 0), mode: 'mock' };
  },
  'POST admin/sails/refunds/:id': ask => {
    const person = allowed(ask, staffOnly);
    const { id = '' } = ask.params;
    const by = colleagueAt(ask.town, person, 'refunds', id);
    // A colleague who is at this refund blocks it, unless this person has begun it as well.
    if (by && !hasBegun(ask.town, person, 'refunds', id)) refuse(409, `${by} is sending this now`, 'changed');
    // Only an explicit false means not sent, so a request with an empty body marks the refund as
    // sent.
    refundSent(ask.town, Number(id), ask.body.sent !== false);
  },
};

/**
 * The sail defaults to the one named in the address. A route without a token there, such as the
 * one that starts a sail, has to hand its sail in.
 */
function answer(ask: Ask, sail = sailWith(ask.town, ask.params.token)): Sail {
  const { town, person } = ask;
  const side = sideOf(ask, { kind: 'sail', booked: sail });
  const took = side && tookOf(town, ['sail', sail], side);
  const sails = businessWith(town, sail.captain);
  // A missing person, a sail without a captain's business and a lack of rights all end as
  // undefined, so the field drops out of the JSON.
  const yours = (person && sails && worksFor(sails, person.id, 'bookings')) || undefined;
  return { ...sailFor(town, sail, person), yours, took: took && { ...took, side } };
}

function openSail({ town, params }: Ask): KeptSail {
  const sail = sailWith(town, params.token);
  return isOpen(sail) ? sail : refuse(409, 'This sail can no longer be changed');
}

/**
 * Checks the wish for a new sail before anything is stored, and returns only the fields a guest
 * may choose. Kinds come from the keys of SAIL_PRICES, so a kind without a price is refused.
 */
function wished(town: Town, body: Fields): Pick<KeptSail, 'kind' | 'day' | 'at' | 'jetty' | 'mode'> {
  const kind = oneOf(body, 'kind', Object.keys(SAIL_PRICES) as SailKind[]);
  const [on, at] = [day(body, 'day'), text(body, 'at')];
  if (!isHour(at)) refuse(400, 'Choose when it leaves');
  if (!on || on > townDay(SAILS_AHEAD)) refuse(400, 'Choose a day in the next four months');
  // This compares the moment of leaving and not the day, so it also turns away days that have
  // passed.
  if (leaves({ day: on, at }) < Date.now() + SAIL_SOONEST)
    refuse(400, 'That is too soon: choose a time at least two hours ahead');
  const staysIn = noSailOn(town, { day: on, at });
  if (staysIn) refuse(409, staysIn);
  return {
    kind,
    day: on,
    at,
    jetty: oneOf(body, 'jetty', K23_J),
    mode: oneOf(body, 'mode', ['shared', 'private']),
  };
}

/** Holds so many seats in all for a person on a private sail; whoever comes along to help has another one. */
function hold(town: Town, sail: KeptSail, person: number, seats: number, care = false): void {
  const mine = seatsOn(town, sail).find(seat => seat.person === person);
  // The person's present seats count as free for them, since the new number replaces the old. With
  // 3 left and 2 of their own, 4 seats and a helper just fit, as 5 is not less than 5; 5 seats and
  // a helper do not.
  if (seatsLeft(town, sail, person) + (mine?.seats ?? 0) < seats + Number(care))
    refuse(409, 'This sail is full');
  // Only a growing number is checked against the day. Who keeps or lowers their seats can do so
  // even when noSailOn has an objection.
  const staysIn = seats > (mine?.seats ?? 0) && noSailOn(town, sail);
  if (staysIn) refuse(409, staysIn);
  if (mine) {
    // Compared before the line is overwritten; fewerCome runs afterwards, when the line already
    // has the lower number.
    const fewer = seats < mine.seats;
    mine.seats = seats;
    if (fewer) fewerCome(town, sail, false, person);
  } else
    town.sail_seats = [
      ...(town.sail_seats ?? []),
      {
        id: nextId(town),
        sail: sail.token,
        person,
        seats,
        care,
        paid: false,
        amount: 0,
        phone: '',
        receipt: '',
      },
    ];
}

/** What its captain agreed to was a price for the whole boat. */
const SEAT_BY_SEAT = 'This sail is open to others now: its guests pay for each seat. You can give it back';

const seatPrice = ({ seat_price, min }: KeptSail): string =>
  `${money0(seat_price)} a seat · at least ${min} seats`;

/** Seats are paid on shared sails and held on private ones: none of one sort lasts in the other. */
function changeMode(town: Town, sail: KeptSail, mode: KeptSail['mode']): void {
  if (mode === sail.mode) return;
  // The sail is the town's own record, so the new mode counts from here on. The refusal below must
  // therefore put shared back before it ends the request.
  sail.mode = mode;
  if (mode === 'shared') {
    const guests = 'This sail is open to others now: pay for your seat';
    happened(town, ['sail', sail], 'moved', {
      guests,
      sellers: { title: SEAT_BY_SEAT, more: seatPrice(sail) },
    });
    return opensToOthers(town, sail, guests);
  }
  const own = seatsOn(town, sail).filter(({ person }) => person === sail.host);
  const seats = own.reduce((sum, one) => sum + one.seats, 0);
  const helpers = own.filter(({ care }) => care).length;
  // Each line with a helper takes one seat more than it says. On a sail of 8 where the host paid
  // for 4 and a helper, 3 are left: 5 taken is not above 4 + 1, so the change goes ahead. One more
  // paid by somebody else makes it 6, and the sail stays shared.
  if (seatsOfSail(town, sail) - seatsLeft(town, sail) > seats + helpers) {
    sail.mode = 'shared';
    refuse(409, 'Others have paid for their seats, so this sail stays open');
  }
  const more = money0(sail.boat_price);
  const guests = 'This sail is private now';
  happened(
    town,
    ['sail', sail],
    'moved',
    { guests, sellers: { title: 'This sail is private now: its guests pay for the whole boat', more } },
    except(sail.host),
  );
  // The paid lines go back first. hold looks for a line of the host and would change the number on
  // a paid one instead of starting an unpaid one.
  for (const one of own) seatBack(town, one);
  if (seats) hold(town, sail, sail.host, seats, helpers > 0);
}

/** What is to be paid, at the town's own prices. */
function linesIn({ town, body }: Ask, person: number): SeatLine[] {
  const lines = records(body, 'lines', 20);
  if (!lines.length) refuse(400, 'Choose your seats first');
  const seats = lines.map((line): SeatLine => {
    const sail = sailWith(town, text(line, 'token'));
    const count = whole(line, 'seats', 1, 4);
    const care = whole(line, 'care', 0, 1) === 1;
    const had = line.had ? whole(line, 'had', 0, sail.seats) : undefined;
    // The amount comes from the price on the sail, never from the request.
    return { sail: sail.token, seats: count, care, had, amount: count * sail.seat_price };
  });
  // Points are used up line by line, in the order sent. With 3500 points, lines of 3000 and 1500
  // become 0 and 1000: the first takes 3000, the second the last 500. Math.min keeps a line from
  // going below zero.
  let points = pointsIn(town, person, body, Number.POSITIVE_INFINITY);
  for (const line of seats) {
    line.points = Math.min(points, line.amount) || undefined;
    line.amount -= line.points ?? 0;
    points -= line.points ?? 0;
  }
  // whyNoSeat looks at one line at a time, so two lines for one sail could each fit while their
  // sum does not.
  if (new Set(seats.map(({ sail }) => sail)).size < seats.length)
    refuse(400, 'Each sail can stand there once');
  const asked = seatsAskedFor(town, who => who === person);
  // Lines that match an open payment exactly, as JSON, are the same wish asked again and may pass.
  // Any other open payment of this person for one of these sails stops the request.
  const others = asked.filter(lines => JSON.stringify(lines) !== JSON.stringify(seats)).flat();
  if (seats.some(({ sail }) => others.some(line => line.sail === sail))) refuse(409, STILL_ASKED);
  for (const line of seats) {
    // The first line without a seat refuses the whole payment, so nobody pays for a part of their
    // choice. If a similar sail has room, the message names its day, time and jetty.
    const why = whyNoSeat(town, line, person);
    if (!why) continue;
    const [next] = sailsLike(town, line.sail, line, person);
    const other = next && ` · There are seats on ${nice(next.day)} at ${next.at} from ${next.jetty}`;
    refuse(409, `${nameOf(sailWith(town, line.sail))}: ${why}${other ?? ''}`);
  }
  return seats;
}
