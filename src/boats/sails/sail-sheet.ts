/*
 * Shows one sail in the second sheet and offers what can be done about it at that moment. k23Open
 * draws the copy that the phone has, asks the server and draws again; both go through show, which
 * settles the seat count, keeps the sail in K23.one and redraws or opens the sheet. What it holds
 * depends first on whether the sail is off or has left, then on shared or private. The count lives
 * outside the markup, so a redraw does not lose it.
 */
import { clockTime } from '../../shell/calendar/clock-time';
import { townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Sail } from './types';
import './sails.css';
import { mpesaOnly } from '../../market/paying/mpesa-only';
import { givesBack, SEAT_RULE } from '../../places/orders/gives-back';
import { reach } from '../../places/orders/reach';
import { words } from '../../places/orders/took-place-shown';
import { visitParty } from '../../places/visit';
import { k32Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { type Html, html, type Part } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { facts, sampleMark, sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { notOpened } from '../../shell/sheets/not-opened';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { serverText, wholeText } from '../../shell/text/words';
import { staying } from '../../shell/views/staying';
import { sailStart } from '../../town/boats/sail-start';
import { seatsText } from '../taxi/ride-words';
import { hasLeft, k23D, k23M, k23Nice } from './days';
import { giveUpSeats, seatOrMoney } from './my-seats';
import { isExample, seatLine, seatsAbout } from './sail-card';
import { isSaved } from './saved';
import { k26Find, k26InCart, mostSeats } from './seat-cart';
import { seatsBack } from './seat-rule';
import { K23 } from './state';

/** One sail, in the second sheet. */

/** Opens a sail. One that the phone knows shows at once, and then as the server has it. */
export async function k23Open(token: string, given?: Sail): Promise<void> {
  // A sail that is handed over is shown as it is and the server is not asked; one found by its
  // token is shown and then refreshed.
  const known = given ?? k26Find(token);
  if (known) show(known);
  if (given) return;
  const still = staying();
  try {
    const sail = await api<Sail>('GET', `sails/${token}`);
    // The answer may come late. If a copy was shown, it is drawn only while sheet2 still holds
    // this very sail; if nothing was shown, only while the person has stayed. Otherwise it would
    // open over something else.
    if (known ? $('k23one')?.dataset.token === token && isOpen('sheet2') : still()) show(sail);
  } catch (error) {
    // With a copy in view a failure stays silent and the copy remains. Only somebody who still
    // waits for an empty screen is told.
    if (known || !still()) return;
    notOpened(error instanceof RequestFailure ? html`${error.message}` : html`This sail is no longer listed`);
  }
}

/** Seats that the stepper of the open sheet counts. */
let wanted = 1;

function show(sail: Sail): void {
  // This is read before anything is drawn, because it decides whether the count of the stepper is
  // kept or begins anew.
  const again = isOpen('sheet2') && $('k23one')?.dataset.token === sail.token;
  const booked = k26InCart(sail.token)?.seats;
  // A redraw keeps the count, a new sheet begins with the seats in the cart, else with the party,
  // else with 1. A party of 6 with room for 2 begins at 2. If a fresh answer leaves fewer seats,
  // the count falls with it, but not below 1.
  wanted = Math.max(1, Math.min(mostSeats(sail), again ? wanted : (booked ?? (visitParty() || 1))));
  // k26N draws the booking part again from this sail, so it must be the one in the sheet.
  K23.one = sail;
  if (again) return redraw($('k23one'), sheet(sail));
  openSheet(sheet(sail), 'sheet2');
}

const sheet = (sail: Sail): Html =>
  html`<div id="k23one" data-token="${sail.token}">${head(sail)}${sail.off ? calledOff(sail) : offered(sail)}</div>`;

/** Whether it took place, as far as somebody has said so. */
const tookPlace = ({ token: code, took }: Sail): Html | undefined =>
  took && words({ code, took, about: 'visit', side: took.side, again: call('k23Open', code) });

/**
 * After the sail has left, the seat line, the rules and all booking fall away; prices, receipt and
 * saving stay. Guests can still reach the boat until the day is over.
 */
const offered = (sail: Sail): Html =>
  html`${sail.stays_in && html`<p class="ck-e" role="status">${serverText(sail.stays_in)}</p>`}${!hasLeft(sail) && seatLine(sail)}${prices(sail)}${!hasLeft(sail) && rules(sail)}${tookPlace(sail)}${
    hasLeft(sail)
      ? html`${sail.mine > 0 && !isPast(sail) && toTheBoat(sail)}<div class="x-buttons">${receipt(sail)}${save(sail)}</div>`
      : html`${mainAction(sail)}${more(sail)}${team(sail)}`
  }`;

/**
 * Only 'offer' still leaves a choice to the guest. Any other refund value just leads to the list
 * of seats, and without one there is no button at all. The team can bring the sail back while its
 * day is today or later.
 */
const calledOff = ({ token, refund, day }: Sail): Html =>
  html`<p class="ck-e" role="status"><b>This sail is cancelled</b></p>${
    refund === 'offer' ? seatOrMoney(token) : refund && small(html`My sail seats`, tap('k26Mine'))
  }${k32Team() && day >= k23D(0) && html`<section class="sl-team"><h3>Team</h3>${small(html`It goes after all`, tap('sailsAfterAll', token, self))}</section>`}`;

const HOUR = 3_600_000;

/**
 * It goes by the day alone: a sail that left this morning is not past until tomorrow.
 */
const isPast = ({ day }: Sail): boolean => day < k23D(0);

const head = ({ title, sample, day, at, jetty, captain }: Sail): Html =>
  sheetHead(html`${wholeText(title)} ${sampleMark(sample)}`, {
    sub: html`${k23Nice(day)} · ${clockTime(at, day)} · ${wholeText(jetty)}${captain && html` · ${captain}`}`,
  });

/** A fact whose name is already written. */
const line = (name: Html, value: Part): Html =>
  html`<div class="x-fact"><dt>${name}</dt><dd>${value}</dd></div>`;

function prices({ mode, boat_price, seat_price, mine, care }: Sail): Html {
  const price = k23M(seat_price);
  const own = mode === 'private';
  return facts(
    own
      ? line(html`Private: the whole boat`, html`${k23M(boat_price)} · ${price} each now`)
      : line(html`Shared: a seat each`, html`${price} a seat`),
    mine > 0 && line(own ? html`You hold` : html`Paid`, seatsText(mine, care)),
  );
}

function rules({ mode, has_captain }: Sail): Html {
  const own = mode === 'private';
  return html`${
    !has_captain &&
    html`<p class="mut">${
      own
        ? html`No captain has taken this sail yet. A registered boat business takes it once enough seats are held.`
        : html`No captain has taken this sail yet. A registered boat business takes it once enough seats are paid.`
    }</p>`
  }<p class="mut">${
    own
      ? html`Only people with your link can take a seat. Each one lowers everyone’s share of the boat.`
      : html`Seats your friends do not take stay open to others, so the sail still goes.`
  } ${html`A seat is one person. Nobody rides without one.`}</p>`;
}

// ---- what can be done ----

function mainAction(sail: Sail): Html | false {
  // The order matters: an example is never booked, a captain sees their own sail before any seat
  // in it, and who holds seats gets the way to the boat even when the sail is full.
  const { token, mode, mine, left, seat_price } = sail;
  if (isExample(sail)) return html`<p class="mut">This sail is only an example</p>`;
  if (sail.yours)
    return html`<p><b>You sail this one</b></p><button class="btn gold wide" ${tap(call('closeSheet', 'sheet2'), call('k25Capt', token))}>My sails</button>`;
  if (mine) return toTheBoat(sail);
  if (!left) return false;
  if (mode === 'shared') return html`<div id="k26n">${booking(sail)}</div>`;
  return html`<button class="btn gold wide" ${tap('k23Hold', token, 1)}>Hold my seat · ${k23M(seat_price)}</button>`;
}

/** Until a sail goes, friends are what it lacks; then its guests have to find it, and its captain. */
function toTheBoat(sail: Sail): Html {
  const { token, goes, jetty, provider, day, at } = sail;
  // Whoever is late still runs to the jetty; later they may have left something on board.
  const canCome = townMoment(day, at) + HOUR > now();
  // For a sail at 16:15 the starting place shows until just before 17:15, and only if the sail
  // goes. Without a place, the invitation becomes the gold button.
  const spot = goes && canCome && sailStart(jetty);
  const hello = `Hello, about my seats on your sail ${token} on Marhalo Zandrel`;
  return html`<div class="x-stack">${reach(provider, hello, spot && { spot, name: wholeText(jetty) })}${
    !hasLeft(sail) &&
    html`<button class="btn ${!spot && 'gold'} wide" ${tap('k23Invite', token)}>Invite friends</button>`
  }</div>`;
}

/** Why not all who come can have a seat now, and what the others do. */
function tooFew({ left }: Sail): Html | false {
  const [people, most] = [visitParty(), mostSeats({ left })];
  // The warning shows only at the upper limit. Six people with 2 seats left read it at 2; with 8
  // left the limit is 4, and it goes away once they step down to 3.
  if (people <= most || wanted < most) return false;
  return html`<p class="ck-e" role="status">${
    left < people
      ? html`You are ${people}, and only ${left} [seat is|seats are] left: look for another sail, or take a whole boat.`
      : html`You are ${people}, and ${most} seats can be booked at once: book the others when these are paid.`
  }</p>`;
}

/** How many seats, and the button that puts them into the cart. */
function booking(sail: Sail): Html {
  const { token, seat_price, left } = sail;
  const most = mostSeats({ left });
  // Each step carries the limit of this drawing with it, so k26N need not work it out again.
  const step = (by: number): Html => tap('k26N', by, most);
  return html`<div class="sl-c"><span>Seats</span>${stepper(wanted, step(-1), step(1), undefined, [
    html`One seat fewer`,
    html`One seat more`,
  ])}</div>${tooFew(sail)}<button class="btn gold wide" ${tap('k26Book', token, wanted)}>${
    wanted === 1
      ? html`Book a seat · ${k23M(seat_price)}`
      : html`Book ${wanted} seats · ${k23M(wanted * seat_price)}`
  }</button><p class="mut">Your seat is secure once you pay in your cart. If the sail does not go, you choose another sail or your money back.</p>${seatsBack(sail)}${mpesaOnly(seatsAbout(sail, wanted))}`;
}

export function k26N(by: number, most: number): void {
  wanted = Math.max(1, Math.min(most, wanted + by));
  // If the sheet is gone by now, only the number changes. Otherwise the booking part alone is
  // drawn again, with its new count and price.
  const place = $('k26n');
  if (place && K23.one) redraw(place, html`<div id="k26n">${booking(K23.one)}</div>`);
}

const small = (name: Html, action: Html): Html => html`<button class="btn" ${action}>${name}</button>`;

/**
 * The second sheet closes first, so that it does not lie over the receipt.
 */
const receipt = ({ token, paid }: Sail): Html | false =>
  paid && small(html`Receipt`, tap(call('closeSheet', 'sheet2'), call('seatReceipt', token)));

const save = ({ token }: Sail): Html =>
  small(isSaved(token) ? html`Saved ✓` : html`Save`, tap('k23Save', token));

/**
 * k23Hold is given the number to hold in the end, not a difference: who holds 3 and gives up 1
 * asks for 2. Paid seats on a shared sail go through giveUpSeats instead, and only while the rule
 * for the day still gives something back. Two seats at KES 1,500 pass on 3,000, of which it
 * reckons 1,500 for one.
 */
function more(sail: Sail): Html {
  const { token, mode, mine, left, host, paid, day } = sail;
  const own = mode === 'private';
  const giveUp = mine === 1 ? html`Give up my seat` : html`Give up my seats`;
  return html`<div class="x-buttons">${own && !mine && left > 1 && small(html`Hold 2 seats`, tap('k23Hold', token, 2))}${
    own && mine === 1 && left > 0 && small(html`Make it 2 seats`, tap('k23Hold', token, 2))
  }${receipt(sail)}${!own && mine > 0 && left > 0 && small(html`Book a seat for somebody else`, tap('k26Book', token, 1))}${!mine && small(html`Send to friends`, tap('k23Invite', token))}${save(sail)}${
    host &&
    (own
      ? small(html`Open to others`, tap('k23Flip', token, 'shared', self))
      : small(html`Make it private`, tap('k23Flip', token, 'private')))
  }${own && mine > 1 && small(html`Give up 1 seat`, tap('k23Hold', token, mine - 1))}${own && mine > 0 && small(giveUp, tap('k23Leave', token, self))}${
    !own &&
    mine > 0 &&
    paid &&
    givesBack(SEAT_RULE, day)!.pct > 0 &&
    giveUpSeats(token, mine, mine * sail.seat_price)
  }</div>`;
}

const team = ({ token, sample }: Sail): Html | false =>
  k32Team() &&
  !sample &&
  html`<section class="sl-team"><h3>Team</h3><div class="x-buttons">${small(
    html`Not going: weather`,
    tap('k26Off', token, 'weather'),
  )}${small(html`Not going: other`, tap('k26Off', token, 'team'))}</div></section>`;
