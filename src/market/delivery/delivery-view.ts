/*
 * Draws the delivery section of the checkout as markup, from the choice and the quote in V337 and
 * the things that are brought now. It keeps no state of its own: buttons and fields name
 * operations such as v337DL, bringAllAt and dropText, which change the choice, and the section is
 * then drawn from it afresh. The open card decides which fields appear, and a meal in the cart
 * takes the choice of time away from them. The price is a separate piece in its own container,
 * because its answer arrives later than the rest.
 */
import './delivery-view.css';
import { isMpesa } from '../../server/account/mpesa-number';
import { nice } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { k29T, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { isMeal, joined, type Shown } from '../cart/cart';
import { broughtNow, paidNow } from '../cart/paid-now';
import { leaveOut, mealTime } from '../food/cart-box';
import { canPay } from '../paying/ways';
import { V42, V344 } from '../state';
import {
  allOpen,
  atChosenHouse,
  canBeCarried,
  canPickUp,
  chosenPlace,
  firstTime,
  goesByRound,
  hasMeal,
  itsRound,
  mealsOnly,
  noMealThere,
  timesToSettle,
  V337,
  v337Bk,
} from './delivery';
import { type BookedPlace, type How, V337_VIL } from './drop';
import { oneTime } from './one-time';

/** Where the shopping goes, as a part of checkout. */

const shopOf = ({ item }: Shown): string => {
  // The area is part of the text because the section removes duplicates by comparing these
  // strings: one name in two areas stays two shops.
  const name = item.shop?.name || k29T('the shop');
  return item.area ? `${name} (${item.area})` : name;
};

/**
 * Draws one way of delivery as a card that opens when chosen. The caller builds `more` before this
 * runs, so it checks the choice itself to avoid building a closed card's fields.
 */
const way = (how: How, title: Word, sub: Word | Html, more: Html | false): Html => {
  // This boolean hides the imported `on()` within the function, so an input handler cannot be
  // attached here.
  const on = V337.dl.how === how;
  return html`<div class="pick ${on && 'chosen'}"><button type="button" class="pick-h" aria-pressed="${String(on)}" ${tap('v337DL', 'how', how)}><b>${label(title)}</b><small>${label(sub)}</small></button>${
    on && more
  }</div>`;
};

/**
 * Both delivery cards use this field with the same stored text, so what was typed in one appears
 * in the other. Typing goes to dropText, which drops the phone's position and asks for a price
 * after 700 ms of rest.
 */
const placeField = (placeholder: Word): Html =>
  html`<label class="field">The place<input name="place" data-keeps autocomplete="street-address" maxlength="150" enterkeyhint="done" placeholder="${label(placeholder)}" value="${V337.dl.text}" ${on(
    'input',
    'dropText',
    value,
  )}></label>`;

/**
 * A village is pressed only when its name equals the stored area exactly, so other code has to
 * store a name from the same list.
 */
const villages = (): Html =>
  html`<fieldset class="chooser"><legend>The village</legend>${V337_VIL.map(
    (name: string) =>
      html`<button type="button" aria-pressed="${String(V337.dl.area === name)}" ${tap('v337DL', 'area', name)}>${name}</button>`,
  )}</fieldset>`;

/**
 * The default is read at each call, so it follows the present choice. The minimum includes 40
 * minutes for packing and walking: if the shops can hand over from 09:00, it is 09:40.
 */
const timeField = (chosen = V337.dl.when): Html =>
  html`<input type="datetime-local" name="when" aria-label="When" min="${firstTime()}" value="${chosen}" ${on(
    'change',
    'bringAllAt',
    value,
  )}>`;

function here(): Html {
  // Null means that no position was taken. Zero is a real latitude, so a plain truth test would
  // not do.
  const { lat } = V337.dl;
  // The time is not asked here when a meal sets it, nor while times are still to be settled, when
  // `dl.when` would show merely the first of them.
  return html`${placeField('House or hotel, and the room')}${villages()}<button type="button" class="link" ${tap(
    'v337Pos',
  )}>${lat === null ? html`Or use my position` : html`✓ Using my position`}</button>${!hasMeal() && !timesToSettle().length && whenField(V337.dl.when)}`;
}

/**
 * Reads `when` in three forms: empty for the default, 'soon', or a date with a time. At most one
 * button is pressed.
 */
function whenField(when: string): Html {
  const byRound = goesByRound();
  const open = allOpen();
  // Empty means soon only if no round comes and every shop is open; a stored 'soon' loses its
  // force once a shop is closed.
  const isSoon = open && (when === 'soon' || (!when && !byRound));
  // With an empty `when`, no round and a closed shop, this is true and the first possible time is
  // shown. With a round it is false, and the round's button is pressed.
  const chosen = !isSoon && (when ? when !== 'soon' : !byRound);
  // Tapping the last button again keeps the time already chosen. Otherwise it stores a real time,
  // since an empty one would mean the default.
  return html`<fieldset class="chooser"><legend>When</legend>${
    byRound &&
    html`<button type="button" aria-pressed="${String(!isSoon && !chosen)}" ${tap('bringAllAt', '')}>${itsRound()}</button>`
  }${open && html`<button type="button" aria-pressed="${String(isSoon)}" ${tap('bringAllAt', 'soon')}>As soon as it is ready (about an hour)</button>`}<button type="button" aria-pressed="${String(chosen)}" ${tap('bringAllAt', (chosen && when) || firstTime())}>At a time I choose</button>${
    chosen && timeField(when || firstTime())
  }</fieldset>`;
}

/** `why` nothing can be sent there. */
const booked = (place: BookedPlace, why = ''): Html => {
  // Places are built anew at each call, so they are compared by key and not as objects.
  const on = chosenPlace()?.key === place.key;
  return html`<button type="button" class="pick-b" aria-pressed="${String(on)}" ${why && 'disabled'} ${tap('v337DL', 'bk', place.key)}><b>${place.title}</b><small>${joined(
    nice(place.date),
    place.time,
    place.by,
    serverText(place.src),
  )}</small>${why && html`<small>${serverText(why)}</small>`}</button>`;
};

/**
 * Lists the places that can take everything, then those that cannot take the meal, disabled and
 * with the reason. Without a meal the second list is empty. The last button clears the key, which
 * brings back the typed place.
 */
function later(): Html {
  const places = v337Bk();
  // This is also undefined when the stored key belongs to a place that does not suit the meal's
  // hour; the fields for typing then return.
  const chosen = chosenPlace();
  return html`${places.map(place => booked(place))}${noMealThere().map(([place, why]) => booked(place, why))}<button type="button" class="pick-b" aria-pressed="${String(!chosen)}" ${tap('v337DL', 'bk', '')}><b>${
    places.length ? html`Another place and time` : html`A place and a time`
  }</b><small>A jetty, a beach, a friend's house</small></button>${
    chosen
      ? (!hasMeal() || chosen.cat !== 'stay') &&
        html`<p class="mut">It is handed over there about half an hour before, with your hand-over code.</p>`
      : html`${placeField('Shela jetty, the beach by the fort, Mama Halima’s house…')}${villages()}${
          !hasMeal() && html`<label class="field">When${timeField()}</label>`
        }`
  }`;
}

/** What is missing for a price. */
export const TELL_US: Word = 'Tell us the place and the village';

/** What bringing it costs, or why that cannot be told yet. */
export function feeBox(): Html | false {
  if (V337.dl.how === 'pickup') return false;
  const { quote } = V337;
  // v337Quote empties the quote before it asks, so an old price never stands beside a new choice.
  if (!quote) return html`<p class="x-rx fee mut" role="status">Working out the delivery price…</p>`;
  // The loose comparison catches null and undefined but lets a fee of 0 through as a price. A
  // failed request also arrives here, with its reason in the note.
  if (quote.fee == null)
    return html`<p class="x-rx fee" role="status">${quote.note ? serverText(quote.note) : label(TELL_US)}</p>`;
  const parts = joined(
    ...(quote.parts ?? []).map(part => serverText(part.label)),
    quote.to && k29T('to {1}', quote.to),
    k29T('by the Marhalo Zandrel delivery team'),
  );
  return html`<div class="x-rx fee" role="status"><p><b>Delivery</b><b>${money0(quote.fee)}</b></p><small>${parts}</small><small>The price follows the village, the tide and whether a boat is needed.</small></div>`;
}

/** Delivery is paid by M-Pesa: who has none learns it here, with what they can do. */
function noKenyanNumber(): Html | false {
  if (V337.dl.how === 'pickup' || isMpesa(V42.ck.phone)) return false;
  // Payment covers everything paid now, not just what is brought, so the card is checked against
  // that count.
  const byCard = canPickUp() && canPay('card', { things: paidNow().length });
  // The line about paying the carrier in cash depends on the card button above it, and shows only
  // where the rounds allow it.
  return html`<aside class="drop-n"><p>Delivery is paid by M-Pesa, from a Kenyan number. Without one, your host or a friend can pay: type their number below.</p>${
    byCard &&
    html`<button type="button" class="btn wide" ${tap('v337DL', 'how', 'pickup')}>Pick it up and pay by card</button>`
  }${byCard && V344.rounds?.cod && html`<p>What is paid by card can be brought afterwards: you pay the carrier in cash.</p>`}</aside>`;
}

export function v337DLHTML(): Html {
  // Things that wait for their maker are not among these lines, so they add neither to the count
  // nor to the shops named.
  const lines = broughtNow();
  const shops = [...new Set(lines.map(shopOf))].join(', ');
  // A meal's days are limited to the stay when a booked house is chosen. The cards shown follow
  // the same checks as settleHow, which moves the choice off a way that is not offered.
  return html`<section class="drop"><h3>${mealsOnly() ? html`Your food: where should it go?` : html`Your shopping: where should it go?`}</h3><p class="mut">${
    mealsOnly() ? html`From ${shops}.` : html`${lines.length} [product|products] from ${shops}.`
  } ${html`One list goes to one place.`}</p>${oneTime()}${lines.some(isMeal) && mealTime(atChosenHouse())}${lines.some(isMeal) && !mealsOnly() && html`<p class="mut">What you bought in shops comes together with your food: one delivery, one fee.</p>${leaveOut()}`}${
    canBeCarried() &&
    html`${way('here', 'Bring it to where I am', 'Your house, hotel or room', V337.dl.how === 'here' && here())}${way(
      'later',
      'Send it to where I will be',
      'Your sail, your stay, or a place and a time',
      V337.dl.how === 'later' && later(),
    )}`
  }${canPickUp() && way('pickup', 'I will pick it up', html`${shops}`, false)}${noKenyanNumber()}<div id="ckFee">${feeBox()}</div></section>`;
}
