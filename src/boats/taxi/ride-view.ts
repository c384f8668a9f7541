/*
 * Draws a ride in two forms and opens or refreshes them. view is the full screen of the ride under
 * way, marked btRide; other is the sheet for a past or later ride, marked btOther with its code.
 * Both share the route, the boat card, the payment and the words of told. btOtherRide decides
 * which form a code gets, while rideRedraw and otherRedraw find the open one by its id and replace
 * it after new data has come.
 */
import { money } from '../../shell/text/money';
import { isAwaited } from '../../town/boats/ride-states';
import type { BoatRide } from './types';
import './ride.css';
import { words } from '../../places/orders/took-place-shown';
import { ownNumber } from '../../server/account/mpesa-number';
import { waTo } from '../../server/link/outside';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { callButton } from '../../shell/parts/parts';
import { openOutcome } from '../../shell/sheets/sheet-stack';
import { isOpen } from '../../shell/sheets/sheets';
import { sign } from '../../shell/text/sign';
import { tenths } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { BOAT_CLS } from '../../town/boats/fares';
import { owes } from '../../town/boats/ride-states';
import {
  boatSeen,
  canBeAfloat,
  isActive,
  isForLater,
  isNow,
  otherRides,
  ownRide,
  rideWith,
  takeUp,
} from './ride';
import { boatsBeside, ifNobodyComes, payText, share, told } from './ride-words';
import { offerBlock } from './share-offer';
import { calledLine } from './sos';

/** The ride as its rider sees it. */

const way = (ride: BoatRide): Html =>
  html`<div class="rd-way"><p><b>${wholeText(ride.from.name)}</b><b>${wholeText(ride.to.name)}</b></p><p><b>${money(ride.price)}</b><small>${share(
    ride,
  )} · ${payText(ride.pay)}${ride.paid && ' ✓'}</small></p></div>`;

function boatFacts({ boat, class: kind }: BoatRide): Html {
  // The boat is taken for granted here: boatCard has returned before this for a ride without one,
  // and another caller must check the same.
  const { hp, capacity, lifejackets, rating } = boat!;
  // A class that BOAT_CLS does not list is shown as the slow one, so a ride with an unfamiliar
  // class can still be drawn. boatCard does the same for the colour.
  const { name } = BOAT_CLS[kind] ?? BOAT_CLS.slow;
  return html`${label(name)}${hp && html` · ${html`${hp} hp`}`} · ${html`${capacity} [seat|seats]`} · ${
    lifejackets ? html`${lifejackets} [life jacket|life jackets]` : html`ask for life jackets`
  }${rating && ` · ★\u00a0${tenths(rating)}`}`;
}

function boatCard(ride: BoatRide): Html | false {
  const { boat, captain_phone: phone } = ride;
  // Without a boat the buttons to reach the captain are left out too, even if a phone number is
  // there.
  if (!boat) return false;
  const { col } = BOAT_CLS[ride.class] ?? BOAT_CLS.slow;
  // The background adds two digits to the colour as its opacity, which needs col in the form
  // #rrggbb: 22 is 34 of 255, about 13 %. The count on board needs a live boat and an active ride
  // that is not for later, and the call buttons need canBeAfloat.
  return html`<section class="rd-boat"><span class="x-square" style="background:${col}22;color:${col}">${ki('boat')}</span
  ><div><h3>${boat.name} <span class="plate">${boat.number}</span></h3><p class="mut">${boatFacts(ride)}</p><p>${html`Captain ${boat.captain}`}${
    boat.live &&
    isActive(ride) &&
    !isForLater(ride) &&
    html` · ${boat.live.passengers}/${boat.capacity} on board`
  }</p></div></section>${
    phone &&
    canBeAfloat(ride) &&
    html`<div class="x-two">${callButton(`+${phone}`)}<button class="btn" ${tap('btCaptainChat', ride.code)}>WhatsApp</button></div>`
  }`;
}

/** A WhatsApp chat with the captain. */
export function btCaptainChat(code: string): void {
  const ride = rideWith(code);
  // The ride is looked up again at the press, and nothing happens if it is gone or has no
  // captain's number.
  if (ride?.captain_phone)
    waTo(ride.captain_phone, `Hello captain, I booked your boat on Marhalo Zandrel (${code}).`);
}

const STARS = [1, 2, 3, 4, 5];

/**
 * A ride not rated yet counts as 0, so all stars are empty. A rating of 3 fills the first three
 * and leaves two. The press carries only the number of the star, not the code of the ride.
 */
const stars = ({ rating = 0 }: BoatRide): Html =>
  html`<div class="rd-stars" role="group" aria-label="How was the ride?">${STARS.map(
    n =>
      html`<button aria-pressed="${String(n <= rating)}" aria-label="${n} [star|stars]" ${tap('btRate', n)}>${
        n <= rating ? '★' : '☆'
      }</button>`,
  )}</div>`;

/** A boat for later is paid before it comes. */
function payment(ride: BoatRide): Html | false {
  const { payment: asked, price, code, status, pay } = ride;
  const back = status === 'requested' && html`<p class="mut">${ifNobodyComes(pay)}</p>`;
  // Nothing is left to pay unless the ride owes money or is one for later with a payment already
  // begun. Then only the promise about the money remains, and that only while the ride is
  // requested.
  if (!owes(ride) && !(asked && isForLater(ride))) return back;
  if (asked?.status === 'waiting')
    return html`<p class="ck-e" role="status"><b>Check your phone</b> ${serverText(asked.message)}</p>${back}`;
  // No payment was begun, so one button without a form is enough. This comes after the waiting
  // case, in which no second request is offered.
  if (!asked)
    return html`<button id="rdPay" class="btn gold wide" ${tap('btPay', code)}>Pay ${money(price)}</button>`;
  // A payment that is there but no longer waiting is offered again, with its message above. The
  // form starts with the number used last, or the person's own one.
  return html`<p class="ck-e" role="status">${serverText(asked.message)}</p><form novalidate ${on('submit', 'btPay', code, self)}>${field(
    'phone',
    'phone',
    'M-Pesa number',
    { value: asked.phone ?? ownNumber() },
  )}<button id="rdPay" class="btn gold wide">Pay ${money(price)}</button></form>`;
}

/**
 * After these two ends the party still has no boat, so again also hands over the number of seats.
 * After other rides only the two jetties are filled in.
 */
const NONE_CAME: BoatRide['status'][] = ['cancelled', 'expired'];

/** Those who got no boat ask for one, whatever else is on its way. */
const again = ({ from, to, status, seats }: BoatRide): Html =>
  tap('openBoat', from.id, to.id, { tab: 'now', ...(NONE_CAME.includes(status) && { seats }) });

/** Whether its rider was on board, as far as somebody has said so. */
const tookPlace = ({ code, took }: BoatRide): Html =>
  words({ code, took, about: 'boat', side: 'guest', again: call('rideAgain', code) });

function view(ride: BoatRide): Html {
  const { icon, look, title, line } = told(ride);
  // False for a ride that is over, so neither the offline line nor the one about the live map
  // appears there.
  const seen = isActive(ride) && boatSeen(ride);
  const { status, code } = ride;
  // The id btRide is what rideRedraw looks for. parent_told is compared with false itself, because
  // a missing value says nothing about a parent. After arrival "Book another boat" is gold only
  // when nothing is owed, so that it does not compete with the button for paying.
  return html`<div id="btRide" data-about="ride" data-status="${status}"><div class="dn-h" role="status">${sign(icon, look)}<h2>${title}</h2>${
    line && html`<p>${line}</p>`
  }${seen === 'offline' && html`<p class="mut">Offline — showing what you saw last</p>`}${
    ride.parent_told === false &&
    isActive(ride) &&
    html`<p class="mut">The parent’s number has no account here, so nobody was told. Send them the trip yourself: “Share trip”.</p>`
  }</div>${way(ride)}${boatsBeside(ride.from.id, ride.to.id, otherRides())}${status === 'requested' && html`<div class="rd-search" aria-hidden="true"><i></i></div>`}${boatCard(
    ride,
  )}${tookPlace(ride)}${payment(ride)}${status === 'completed' && stars(ride)}${offerBlock(ride)}${calledLine(code)}${
    canBeAfloat(ride) &&
    html`<div class="x-two"><button class="btn" ${tap('btShare')}>${ki('share')} Share trip</button><button class="btn rd-sos" ${tap(
      'btSOS',
    )}>${ki('sos')} SOS</button></div>`
  }${isAwaited(ride) && html`<button id="rdCancel" class="btn wide" ${tap('btCancel', code, self)}>Cancel ride</button>`}${
    status === 'completed' &&
    html`<button class="btn ${!owes(ride) && 'gold'} wide" ${tap('openBoat', undefined, undefined, { tab: 'now' })}>Book another boat</button>`
  }${NONE_CAME.includes(status) && html`<button class="btn gold wide" ${again(ride)}>Try again</button>`}<p class="mut rd-f">${html`Ride ${code}`}${
    seen === 'live' && html` · the boat shows live on the map`
  }</p></div>`;
}

/** Opens any ride: one that needs its rider now is the one under way from then on. */
export function btOtherRide(code: string): void {
  const ride = rideWith(code);
  if (!ride) return;
  if (code !== ownRide()?.code) {
    // A ride that does not need its rider now opens as a sheet and leaves the ride under way as it
    // is.
    if (!isNow(ride)) return openOutcome(other(ride));
    // This has to come before btRideView, which takes no code and draws whatever ownRide gives.
    takeUp(ride);
  }
  btRideView();
}

/** One of before can be asked for again, one for later be cancelled. */
function other(ride: BoatRide): Html {
  const { icon, look, title, line } = told(ride);
  const { code } = ride;
  // An active ride can be sent on, moved or cancelled, and one that is over can be booked again.
  // The code in data-code lets otherRedraw tell whether the open sheet shows this very ride.
  return html`<div id="btOther" data-about="${code}" data-code="${code}"><div class="dn-h">${sign(icon, look)}<h2>${title}</h2>${line && html`<p>${line}</p>`}</div>${way(ride)}${boatCard(
    ride,
  )}${tookPlace(ride)}${payment(ride)}${
    isActive(ride)
      ? html`<div class="x-stack">${
          ride.comes &&
          html`<button class="btn wide" ${tap('sendRide', code)}>Send it to ${ride.comes.name}</button>`
        }${
          isForLater(ride) && html`<button class="btn wide" ${tap('rideTime', code)}>Change the time</button>`
        }<button id="rdCancel" class="btn wide" ${tap('btCancel', code, self)}>Cancel ride</button></div>`
      : html`<button class="btn gold wide" ${again(ride)}>Book again</button>`
  }<p class="mut rd-f">${html`Ride ${code}`}</p></div>`;
}

/** Draws such a ride anew where it is open; tells whether it was. */
export function otherRedraw(ride: BoatRide): boolean {
  const place = $('btOther');
  // The element alone is not enough: the sheet must be open and carry the same code, or another
  // ride would be drawn over it. followLater shows its message as a toast when this gives false.
  const shown = isOpen('sheet') && place?.dataset.code === ride.code;
  if (shown) redraw(place!, other(ride));
  return shown;
}

/** Opens the ride; without one the boat taxi. Back leads neither to the request for it nor to a call for help. */
export function btRideView(): void {
  const ride = ownRide();
  if (!ride) return void run(call('openBoat'));
  openOutcome(view(ride));
  // Polling is started through the operations table, since ride-poll already imports from here and
  // a direct import would close a circle. Opening the ride twice does no harm, because btPoll
  // clears its earlier timer first.
  run(call('btPoll'));
}

/** The ride has changed: where it shows, it is drawn anew in place. */
export function rideRedraw(): void {
  // Either may be missing, when another screen is open or no ride is under way. Then nothing
  // happens, so look may call this at any time.
  const [place, ride] = [$('btRide'), ownRide()];
  if (place && ride) redraw(place, view(ride));
}
