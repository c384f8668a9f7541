/*
 * Draws the page of one shared trip and takes somebody from joining to the end of the payment.
 * v336Open reads the trip into `deal`, which the later handlers use for prices, terms and sharing,
 * while the number of people and the phone live in TRIPS.shared. v336Join checks account and
 * phone, asks for the money and hands over to toItsEnd, which redraws the page as the payment
 * moves on. Since the person may close the sheet or open another trip meanwhile, the late steps
 * compare the token on the sheet before they draw.
 */
import { words } from '../../places/orders/took-place-shown';
import { sailStart } from '../../town/boats/sail-start';
import '../group-trips/group-trips.css';
import './shared-trips.css';
import { noneBack } from '../../market/offers/rules';
import { mpesaOnly } from '../../market/paying/mpesa-only';
import type { Payment } from '../../market/types';
import { type Terms, termsOfTrip } from '../../places/orders/terms';
import { fullPage } from '../../places/page/full-page';
import { webBase } from '../../places/sharing/links';
import { visitParty } from '../../places/visit';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm, tell } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { v3Share } from '../../shell/copy';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { callButton, fact, facts, peopleText, sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { wholeIn } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { staying } from '../../shell/views/staying';
import { TRIPS } from '../group-trips/state';
import { daysText, photo, placesText } from './list';
import type { SharedTrip, SharedTripPart } from './types';

/** One shared trip: who looks after the guests, what it costs, and joining it. */

/** The trip whose page was opened last. */
let deal: SharedTrip | undefined;

/**
 * Opening, looking again and following a payment all read through here. The token is encoded
 * because it becomes a piece of the path.
 */
const read = (token: string): Promise<SharedTrip> =>
  api<SharedTrip>('GET', `shared-trips/${encodeURIComponent(token)}`);

/** The page of a shared trip. */
export async function v336Open(token: string): Promise<void> {
  const still = staying();
  try {
    // Only another trip resets the number of people. Opening the same one again, as after signing
    // in on the way to joining, keeps the number that was chosen. The comparison must come before
    // `deal` is replaced; with no party known it starts at 1.
    if (deal?.token !== token) TRIPS.shared.people = visitParty() || 1;
    const found = await read(token);
    if (!still()) return;
    // Set only after the check above, so a late answer does not replace the trip that the other
    // handlers work with.
    deal = found;
    openSheet(html`<div id="v336t" data-token="${token}">${page(deal)}</div>`);
  } catch (error) {
    tell(error);
  }
}

const prices = ({ normal, price, save, save_pct }: SharedTrip): Html =>
  facts(
    fact('Standard prices', html`<s>${money(normal)}</s>`),
    fact('This trip, a person', money(price)),
    save > 0 && fact('You save', `${money(save)} · ${save_pct}%`),
  );

/** Whoever has joined finds the way to where they are met, and calls whoever expects them. */
function toMeet({ by, where = '', phone }: SharedTripPart): Html | false {
  // The phone decides whether the block is there at all: undefined means no block and no spot
  // looked up. An empty phone still allows the way, but gives no call button.
  const spot = phone !== undefined && sailStart(where);
  return (
    phone !== undefined &&
    html`<div class="x-buttons">${spot && html`<button class="btn" ${tap('xRoute', ...spot, where)}>Show me the way</button>`}${
      phone && callButton(`+${phone}`, html`Call ${by}`)
    }</div>`
  );
}

/**
 * A business gets a button to its page only with both a slug and `on_app`. The buttons of toMeet
 * follow after the row and not inside it, as a button cannot hold another one.
 */
function part(one: SharedTripPart): Html {
  const { what, time, where, by, slug, on_app, normal, guest } = one;
  const text = html`<span><b>${what}</b><small>${by}${Boolean(slug) && on_app && ' ›'}</small>${time && html`<small>${dotted(time, where)}</small>`}</span><span class="shr-p"><s>${money(
    normal,
  )}</s><b>${money(guest)}</b></span>`;
  return html`${
    slug && on_app
      ? html`<button class="shr-r" ${tap(fullPage('shop', slug))}>${text}</button>`
      : html`<div class="shr-r">${text}</div>`
  }${toMeet(one)}`;
}

function whoLooks({ parts }: SharedTrip): Html {
  // The Set leaves each day once, and the comparison sorts by number: parts on days 10, 2, 2 give
  // 2, 10, where a plain sort would compare as text and put 10 first.
  const days = [...new Set(parts.map(({ day }) => day))].sort((a, b) => a - b);
  // A single provider without `vetted`, whether false or absent, switches the note to the wording
  // that does not mention vetting.
  return html`<h3>Who looks after you</h3>${days.map(
    day => html`<h4 class="shr-d">Day ${day}</h4>${parts.filter(one => one.day === day).map(part)}`,
  )}<p class="mut shr-n">${
    parts.every(({ vetted }) => vetted)
      ? html`Every provider here is on Marhalo Zandrel, vetted, and has agreed this price for the trip. The prices crossed out are their standard prices.`
      : html`Every provider here has agreed this price for the trip. The prices crossed out are their standard prices.`
  }</p>`;
}

/**
 * Null, an absent community and an empty list of causes all end here as false; the `!` marks after
 * it rely on this check.
 */
const community = ({ community: gives }: SharedTrip): Html | false =>
  Boolean(gives?.causes.length) &&
  html`<button class="x-aside shr-g" ${tap('v336Giving')}><b>${serverText(gives!.line)}</b><small>${gives!.causes.join(
    ' · ',
  )} — ${html`see where it goes ›`}</small></button>`;

const state = ({ taken, left, going, min }: SharedTrip): Html =>
  html`<p><b>${html`${taken} joined`} · ${placesText(left)}</b></p><p class="${going ? 'good' : 'mut'}">${
    going
      ? html`This trip is going ahead.`
      : html`It goes ahead with ${min} people. If it does not, everyone gets all their money back.`
  }</p>`;

/**
 * Reads the shared number at the moment of drawing, so whoever changes it must do so first. At
 * 1500 a person and 3 people the button says 4500.
 */
const payText = ({ price }: SharedTrip): Html => html`Join and pay ${money(price * TRIPS.shared.people)}`;

/** `more`: whoever is on it pays for others, too. */
function joining(trip: SharedTrip, said?: Html, more = false): Html {
  const { mine, left, token, start } = trip;
  // Whoever is on the trip sees their booking in place of the form, unless `more` is set. Paying
  // for others is offered only while places are left and the start lies after today: a trip that
  // starts today no longer offers it.
  if (mine && !more)
    return html`<p class="x-aside gt-in"><b>You are on this trip: ${peopleText(mine.people)} · ${serverText(mine.status)}</b></p>${words({ ...mine, about: 'visit', side: 'guest', again: call('v336Open', token) })}${
      left > 0 &&
      start > townDay() &&
      html`<button class="btn wide" ${tap('moreOnShared')}>Pay for somebody else</button>`
    }`;
  // With a message in `said` the form is drawn even for a full trip, so that the reason a payment
  // did not go through is still seen.
  if (left < 1 && !said) return html`<p class="x-aside gt-in"><b>This trip is full.</b></p>`;
  // Typing a number calls countTripPeople, which redraws the pay button alone; the form itself
  // stays, and with it the field being typed in. The phone starts with the one used last, or else
  // the person's own.
  return html`<form novalidate ${on('submit', 'v336Join', token, self)}><div class="gt-w">${field(
    'whole',
    'people',
    'People',
    {
      value: String(TRIPS.shared.people),
      more: html`min="1" max="${left}" ${on('input', 'countTripPeople', value)}`,
    },
  )}${field('phone', 'phone', html`M-Pesa phone`, { value: TRIPS.shared.phone || ownNumber() })}</div>${mpesaOnly(trip.title)}${said}${noneBack()}<button class="btn gold wide" id="v336p">${payText(
    trip,
  )}</button></form>`;
}

/**
 * The photo gets 0 as its saving, since the prices below already tell it. The end date shows only
 * when it is later than the start, so a one-day trip has a single date. `v336j` is a box of its
 * own so that the joining part can change without the rest.
 */
const page = (trip: SharedTrip): Html => {
  const { title, days, start, end } = trip;
  return html`${photo(trip.photo, 0)}${sheetHead(title, {
    sub: html`${daysText(days)} · ${nice(start)}${end > start && html` ${k29T('to {1}|day', nice(end))}`}`,
  })}${prices(trip)}<p class="x-text">${trip.intro}</p>${whoLooks(trip)}${community(trip)}${state(
    trip,
  )}<div id="v336j">${joining(trip)}</div><button class="btn wide shr-s" ${tap(
    'v336Share',
  )}>Share with friends so they can join ›</button>`;
};

/**
 * The number goes back to 1 before drawing, because the form and its button both read it.
 */
export function moreOnShared(): void {
  if (!deal) return;
  TRIPS.shared.people = 1;
  draw($('v336j'), joining(deal, undefined, true));
}

/** The button says what so many pay. */
export function countTripPeople(count: string): void {
  if (!deal) return;
  // An emptied field or a 0 counts as one person, so the button does not show a price of nothing.
  TRIPS.shared.people = wholeIn(count) || 1;
  draw($('v336p'), payText(deal));
}

// ---- joining ----

const shown = (token: string): boolean => isOpen('sheet') && $('v336t')?.dataset.token === token;

/**
 * The terms are worked out on the whole sum, for all the people being paid for, and not on the
 * price for one.
 */
const termsFor = ({ title, start, end, price }: SharedTrip, people: number): Terms =>
  termsOfTrip({ title, starts: start, ends: end }, price * people);

export async function v336Join(token: string, given: HTMLFormElement): Promise<void> {
  // Kept before the account check, so the number is filled in again when the trip is reopened
  // after signing in.
  TRIPS.shared.phone = typed(given, 'phone');
  if (!needAccount(call('v336Open', token))) return;
  if (!isMpesa(TRIPS.shared.phone)) return fieldError(given, 'phone', NO_MPESA);
  await sendForm(given, 'phone', async () => {
    const { people, phone } = TRIPS.shared;
    // How many this person is on the trip for before paying, undefined for a newcomer. It goes
    // along with the request, and toItsEnd later compares against it to see whether the booking
    // has changed.
    const had = deal?.mine?.people;
    // When the price is no longer the one shown, lookAgain reads the trip afresh and redraws it.
    // No answer then means that no payment was begun, and the function stops.
    const answer = await orNewPrice(
      oneTap<{ total: number; pay: Payment }>(
        `shared-trips/${encodeURIComponent(token)}/join`,
        { people, phone, had },
        { what: html`${deal?.title ?? ''}`, pays: deal ? termsFor(deal, people) : null },
      ),
      () => lookAgain(token),
    );
    if (!answer) return;
    const asked = html`<div class="ck-e" role="status"><b>📲 Check your phone</b><p>${serverText(answer.pay.message)}</p></div>`;
    if (shown(token)) draw($('v336j'), asked);
    // Not awaited: the form is done once the payment was asked for, while following it goes on in
    // the background.
    void toItsEnd(token, answer, had);
  });
}

/** Draws the trip as it stands now, where it is still looked at. */
async function lookAgain(token: string): Promise<void> {
  // `deal` is replaced before drawing, since the pay button and the terms must go by the new price
  // as well.
  deal = await read(token);
  if (shown(token)) draw($('v336t'), page(deal));
}

/** It is booked once the money has come. */
async function toItsEnd(
  token: string,
  { total, pay }: { total: number; pay: Payment },
  had?: number,
): Promise<void> {
  const late = html`No answer yet. As soon as it is paid, you are on this trip.`;
  // Without a payment code the trip itself is asked: the payment counts as done as soon as the
  // number of people differs from `had`. Somebody who had 2 stays unpaid while it reads 2; a
  // newcomer is paid once there is any booking.
  await followMoney(pay.code || (async () => (await read(token)).mine?.people !== had && 'paid'), {
    paid: html`Booked for ${money(total)}`,
    late,
    async shows(status, why = late) {
      // A failed read becomes undefined and ends in the false below, so a lost connection here
      // does not break off the following.
      const trip = await read(token).catch(() => undefined);
      // `deal` changes only while it is still this trip; another one opened meanwhile must keep
      // its own.
      if (trip && deal?.token === token) deal = trip;
      if (!trip || !shown(token)) return false;
      draw($('v336t'), page(trip));
      // Hides the imported isOpen inside this function. The form comes back only when the payment
      // is not done and the booking has not changed either, so a booking that arrived already is
      // not asked to pay again.
      const isOpen = status !== 'paid' && trip.mine?.people === had;
      // This has to follow the drawing of the page, which has just put a fresh `v336j` in place.
      // `more` is true for whoever was on the trip before, since they would otherwise see their
      // booking and not the reason.
      if (isOpen)
        draw($('v336j'), joining(trip, html`<p class="ck-e" role="status">${why}</p>`, had !== undefined));
      $('v336j')?.scrollIntoView({ block: 'center' });
      // True tells that the page has said itself how an unpaid attempt stands; after a paid one,
      // as with a page no longer shown, it is false.
      return status !== 'paid';
    },
  });
}

export function v336Share(): void {
  if (!deal) return;
  const { token, title, save_pct } = deal;
  const text = k29T('{1}: save {2}% with Marhalo Zandrel', title, save_pct);
  // The link carries the token as a query value, so it is encoded here too. Sharing is not waited
  // for.
  void v3Share(`${webBase()}/shared-trips/?t=${encodeURIComponent(token)}`, title, text);
}
