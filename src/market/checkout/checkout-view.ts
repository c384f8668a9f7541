/*
 * Draws the checkout screen from the state in `V42.ck` and the lines of the cart. `v42Ck` opens
 * the screen and hands over to `ckDraw`, which chooses between the last page, an empty cart, one
 * page for a single thing, and three steps. The markup names operations such as `ckDay` and
 * `ckPay`, so taps and typing reach their handlers through the operations table. Before a form is
 * replaced, `noteTyped` reads back what it holds, since the new one is written from `ck` alone.
 * Prices, sums and the rules of each way to pay come from the neighbouring modules.
 */
import { stillSays } from '../../server/link/standstill';
import '../cart/cart.css';
import './checkout-view.css';
import { isParcel } from '../../places/catalogue/buying';
import { isRide } from '../../places/categories/sections';
import { listingPicture } from '../../places/listing-art/listing-art';
import { landingOf } from '../../places/orders/booking-note';
import { comesIn, whoComes } from '../../places/orders/somebody-else';
import { packageCart } from '../../places/package-cart';
import { K26 } from '../../places/seat-cart';
import { ownNumber } from '../../server/account/mpesa-number';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw, drawAround } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { stepper } from '../../shell/parts/stepper';
import { S } from '../../shell/state';
import { sign } from '../../shell/text/sign';
import { enter } from '../../shell/views/tab-keys';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { airportBoat } from '../arriving/airport-boat';
import { isFetched } from '../booking/ride';
import { amountOf, isShop, leftOut, type Shown, shownLines, tickedLines } from '../cart/cart';
import { dayInput, fullNote, lineRow } from '../cart/line-row';
import { needsYes } from '../cart/paid-now';
import { copyNote } from '../cart/shared-cart';
import { isBrought, mealsOnly, readBooked, v337Quote } from '../delivery/delivery';
import { v337DLHTML } from '../delivery/delivery-view';
import { whereLine } from '../delivery/where-line';
import { giftCode } from '../gifts/gift-code';
import { usePoints } from '../gifts/own-points';
import { hasDay } from '../parts';
import { underWay } from '../paying/follow';
import { PROBLEM } from '../paying/problems';
import { cartUnanswered, readTry } from '../paying/try';
import { canPay, type Due, PAY_WAYS, type PayBy, waysFor, wayWith, whyNot } from '../paying/ways';
import { forWhom, typedPhone, V42 } from '../state';
import { bill } from './bill';
import { doneMoved, donePage, notHad } from './checkout-done';
import { due, foot, payBy, shopping, single, sums, withFriends } from './checkout-foot';
import { dearest, prices, toldOf } from './line-order';
import { lookNext, v45Xsell } from './what-else';

/** The screens of a checkout: three steps, or a single page for a single thing. */

const { ck } = V42;

// ---- your selection ----

const dayField = (shown: Shown): Html => dayInput(shown, townDay(), on('change', 'ckDay', shown.at, value));

/**
 * The tick hands over the element itself, while the day field hands over its value. Shop goods get
 * a stepper that changes the quantity by one; other things get a day field if `hasDay` says so,
 * and otherwise no tool.
 */
const selected = (shown: Shown, amount: number): Html => {
  const { line, item, at } = shown;
  return lineRow(shown, amount, {
    tick: on('change', 'ckTick', at, self),
    about: [fullNote(shown), whereLine(shown)],
    tools: isShop(shown)
      ? stepper(line.qty, tap('ckQty', at, -1), tap('ckQty', at, 1))
      : hasDay(item) && dayField(shown),
  });
};

/** Sail seats and packages lie in the same cart, but are paid or sent there. */
function elsewhere(): Html | false {
  // Both lists are joined by title, seats first. When both are empty the result is `false`, which
  // puts nothing into the page.
  const titles = [...K26.seats, ...packageCart()].map(({ title }) => title);
  return (
    titles.length > 0 &&
    html`<button type="button" class="btn ck-share" ${tap('v30Cart')}>${ki('bag')}<span>In your cart, not in this payment: ${titles.join(', ')}</span></button>`
  );
}

/** The boat from the airport, unless another boat fetches them already. */
function byPlane(lines: Shown[]): Html | false {
  const boat = airportBoat();
  // A ride counts once a landing is noted with it, the airport boat itself even without one. With
  // a landing the tap goes to `changeFlight` for that line, in the other cases to `v44Flight`.
  // With neither in the cart, the offer stands as long as `isFetched` says no.
  const ours = lines.find(({ line, item }) => (isRide(item) && landingOf(line) !== '') || item === boat);
  return (
    (ours || !isFetched()) &&
    html`<button type="button" class="btn ck-share" ${
      ours && landingOf(ours.line) ? tap('changeFlight', ours.at) : tap('v44Flight')
    }>${ki('plane')}<span>${
      ours ? html`Change my flight` : html`Arriving by plane? Add the airport boat`
    }</span></button>`
  );
}

function selection(): Html {
  // `prices()` is called once and the function it returns is used for every line, so the work of
  // preparing prices is not repeated for a long cart.
  const price = prices();
  const lines = shownLines();
  // One line that is not from a shop is enough for sharing and the airport boat to be offered; a
  // cart of shop goods alone shows neither.
  return html`${copyNote(lines)}<ul class="ct-l">${lines.map(shown => selected(shown, price(shown)))}</ul>${elsewhere()}${
    !lines.every(isShop) &&
    html`<button type="button" class="btn ck-share" ${tap('v44Share')}>${ki('share')}<span>Share this trip — friends add to it, each pays what they tick</span></button>${byPlane(lines)}`
  }${v45Xsell()}`;
}

// ---- your details ----

/** Who has no number in their account is called at the one that pays. */
const phoneField = (): Html =>
  html`${field('phone', 'phone', 'Phone for M-Pesa and WhatsApp', {
    value: ck.phone,
    enter: 'next',
    more: on('input', 'ckSet', 'phone', value),
  })}${!SV.user?.phone && html`<p class="mut">Somebody else pays? Then write your own number into the note.</p>`}`;

const isTaken = (shown: Shown): boolean => isShop(shown) || isParcel(shown.item);

/** Shopping and parcels are taken at a door; to everything else somebody comes. */
const who = (): Html =>
  html`<div ${on('change', 'ckWho')}>${whoComes(shownLines().every(isTaken) ? 'Who receives it?' : 'Who comes?', ck.comes)}</div>`;

/** Keeps who comes as the form says it. */
export function ckWho(): void {
  // The first and the last of the three steps have no field `who`. Without this check, drawing
  // them would overwrite the answer that was given at the details.
  const form = $<HTMLFormElement>('ckForm');
  if (form?.elements.namedItem('who')) ck.comes = comesIn(form);
}

/**
 * The text of the textarea is `ck.note` as it was when drawn, which the browser also keeps as
 * `defaultValue`. `noteTyped` relies on that to tell an old form from a newer state.
 */
const noteField = (title: Html, placeholder: Word): Html =>
  html`<label class="field">${title}<textarea name="note" rows="2" maxlength="600" placeholder="${label(placeholder)}" ${on(
    'input',
    'ckSet',
    'note',
    value,
  )}>${ck.note}</textarea></label>`;

const signIn = (): Html =>
  html`<section class="x-rx ck-in"><p>Sign in to pay — your orders and receipts stay safe.</p></section>`;

function details(): Html {
  const shop = shopping();
  // Without a signed-in user there are no fields for name, phone or note. The place of delivery
  // can still be filled in, and the bill shows what signing in is for.
  if (!SV.user) return html`${shop && v337DLHTML()}${signIn()}${toPay()}`;
  return html`${shop && v337DLHTML()}<h3>Your details</h3>${who()}${phoneField()}${
    shop
      ? noteField(
          html`Anything the shop or the delivery team should know`,
          mealsOnly()
            ? 'Allergies, food needs, how to find you…'
            : 'The blue door after the mosque, call when you are near…',
        )
      : noteField(html`Anything the businesses should know`, 'Flight time, late arrival, food needs…')
  }`;
}

// ---- pay ----

/** One way to pay, and why it cannot be chosen. Where only a number is missing, it leads back to its field. */
function payWay(way: PayBy, now: Due): Html {
  // A barred way is disabled, except where a number would help: that button stays alive and
  // carries two calls, `ckPay` and `ckBack`. So M-Pesa tapped without a phone is already chosen
  // when the guest is back at the field.
  const { icon, name, forCart, needsNumber } = PAY_WAYS[way];
  const why = whyNot(way, now);
  return html`<button type="button" class="pick-b ck-way" aria-pressed="${String(payBy(now) === way)}" ${why && !needsNumber && 'disabled'} ${why && needsNumber ? tap(call('ckPay', way), call('ckBack')) : tap('ckPay', way)}>${ki(icon)}<span><b>${label(name)}</b><small>${why ?? forCart(ck.phone)}</small></span></button>`;
}

/** What pays a part beside the money. */
function beside(): Html | false {
  const shown = dearest();
  // Points are offered against the dearest line. Without such a line, or where a gift cannot pay
  // what is due, neither points nor a code are asked for.
  return (
    shown !== undefined &&
    canPay('gift', due()) &&
    html`${usePoints(amountOf(shown), ck.points, on('change', 'ckPoints', self))}${giftCode(ck.voucher, html`${on('input', 'ckSet', 'voucher', value)}`)}`
  );
}

/** What the payment is for, to be checked once more. */
function toPay(): Html {
  // The bill goes through the ticked lines, while the selection goes through the shown ones. What
  // was unticked therefore stays in the list of the first step but not in the sum to be paid.
  const price = prices();
  const asked = needsYes();
  return bill(
    tickedLines().map(shown => ({
      title: shown.item.name,
      note: toldOf(shown, price(shown)),
      // The note of a meal names its day.
      day: shown.line.slot === undefined ? shown.line.date : '',
      amount: price(shown),
      asked: asked(shown),
    })),
  );
}

function payment(): Html {
  // `due()` is read once, so that the buttons are all judged against the same amount.
  const now = due();
  return html`<h3>How you pay</h3>${waysFor().map(way => payWay(way, now))}${withFriends()}<p class="mut">${
    isBrought()
      ? html`One payment covers your shopping and its delivery.`
      : html`Things the business must confirm first are sent as requests — you pay when they say yes.`
  }</p>${notHad(leftOut())}${toPay()}${beside()}`;
}

// ---- the screens ----

/** What became of the last tap on Pay, also when that was before a reload. */
const trouble = (): Html | false => {
  // The first source that has something to say wins: the trouble noted in `ck`, then a try that
  // got no answer, then what M-Pesa still says. The second is passed over while `ck.busy` is set,
  // because an answer may yet come. An empty text from `ck.trouble` ends the search too, and then
  // no box is drawn.
  const text =
    ck.trouble?.() ??
    ((!ck.busy && cartUnanswered(readTry()) && label(PROBLEM['no answer'])) || stillSays('mpesa'));
  return Boolean(text) && html`<aside class="ck-e" id="ckTrouble" role="status">${text}</aside>`;
};

/**
 * `STEPS` and `STEP` are read with the same index, `ck.step` from 0 to 2, so their order has to
 * agree.
 */
const STEPS: Word[] = ['Your selection', 'Your details', 'Pay'];

/**
 * The marks fill up to the present step: with `ck.step` 1 the first two are on and the line reads
 * "Step 2 of 3". `ckDraw` gives the focus to this line.
 */
const head = (): Html =>
  html`<header class="ck-h"><div aria-hidden="true">${STEPS.map(
    (_, i) => html`<i class="${i <= ck.step && 'on'}"></i>`,
  )}</div><p>Step ${ck.step + 1} of 3 · ${html`<b>${
    ck.step === 1 && shopping() ? html`Where it goes, and your details` : label(STEPS[ck.step]!)
  }</b>`}</p></header>`;

const STEP = [selection, details, payment];

const steps = (): Html => html`${head()}${ck.step === 2 && trouble()}${STEP[ck.step]!()}`;

function onePage(): Html {
  // There has to be a line here. `ckDraw` sees to that by drawing the empty cart before it comes
  // to this page.
  const shown = shownLines()[0]!;
  const { item } = shown;
  const price = prices()(shown);
  const now = due();
  // `wayWith` answers with another way when the one asked about cannot be used with this phone and
  // sum. The first way that is swapped like that gets a disabled button, and its reason stands
  // below the row. With one way to pay there is no row at all.
  const barred = waysFor().find(way => wayWith(way, ck.phone, now) !== way);
  return html`<p class="ck-one">One page · check and pay</p>${trouble()}<ul class="ct-l"><li class="ct one"><span class="ct-p">${listingPicture(
    item,
  )}</span><div class="ct-n"><b>${item.name}</b><small>${toldOf(shown, price, true)}</small></div>${
    hasDay(item) && html`<div class="ct-c">${dayField(shown)}</div>`
  }</li></ul>${elsewhere()}${who()}${phoneField()}${noteField(html`Anything the business should know ${html`<span class="mut">(optional)</span>`}`, 'Arrival time, food needs…')}${beside()}${
    waysFor().length > 1 &&
    html`<div class="seg ck-seg">${waysFor().map(
      way =>
        html`<button type="button" aria-pressed="${String(payBy(now) === way)}" ${way === barred && 'disabled'} ${tap('ckPay', way)}>${label(PAY_WAYS[way].name)}</button>`,
    )}</div>${barred && html`<p class="mut">${whyNot(barred, now)}</p>`}`
  }${withFriends()}<p class="mut">If the business must confirm first, it is sent as a request and you pay when they say yes.</p>${v45Xsell()}`;
}

/** Nothing is left to buy. A payment that waits for somebody is not forgotten over that. */
const nothing = (): Html =>
  underWay()
    ? html`<div class="dn-h ck-open">${sign('phone', 'wait')}<h2>A payment is under way</h2><p class="mut">Your cart is empty. Your order is waiting for payment.</p
      ><button class="btn gold" ${tap('followOn')}>See the payment</button><button class="btn" ${tap('v42Search', lookNext())}>Search Zandrel</button></div>`
    : html`${copyNote([])}<div class="xt-empty"><i aria-hidden="true">🧺</i><h2>Your cart is empty</h2><p>Add sails, stays, chefs and crafts — then pay once.</p
      ><button class="btn gold" ${tap('v42Search', lookNext())}>Search Zandrel</button><button class="btn" ${tap('shopZandrel')}>Shop Zandrel</button></div>`;

/** Opens the checkout as it stands. */
export function v42Ck(): void {
  forWhom();
  // Read before `v30View` is called, so that it tells whether the guest comes from another screen.
  // That decides whether the page starts at the top and whether an old form is read back.
  const opens = S.tab !== 'k42c';
  v30View('k42c', 'Checkout');
  ckDraw(opens);
}

/** What was typed a moment ago and not noted yet is not lost when the form is drawn anew. */
function noteTyped(): void {
  for (const name of ['note', 'voucher'] as const) {
    const field = $<HTMLFormElement>('ckForm')?.elements.namedItem(name) as HTMLInputElement | null;
    // The field is taken over as long as `ck` still holds what the form was drawn with. Drawn with
    // an empty note and now reading "Blue door", it gives "Blue door" to `ck`. If `ck.voucher` has
    // meanwhile become "GIFT" while the form was drawn without it, the state is the newer one and
    // stays.
    if (field?.defaultValue === ck[name]) ck[name] = field.value;
  }
  ckWho();
}

/** Draws it where it is, also under another screen. */
export function ckDraw(opens = false): void {
  const body = $('k42cBody');
  const title = document.querySelector('#v-k42c .xtab-h h2');
  // Others may ask for a drawing before the screen has been built; then there is nothing to draw
  // into.
  if (!body || !title) return;
  draw(title, ck.done?.money === 'paid' ? html`Booked` : html`Checkout`);
  const toTop = (): void => {
    body.parentElement!.scrollTop = 0;
  };
  // Asked before the cart is, because a finished checkout must show its end even when no line is
  // left to buy. Whether a form is still there has to be read before the drawing replaces it: the
  // page jumps to the top then, but keeps its place when a finished page is merely drawn again.
  if (ck.done) {
    // It says on top what became of the money.
    const ends = opens || $('ckForm') !== null;
    drawAround(body, donePage(ck.done));
    return ends ? toTop() : undefined;
  }
  if (!shownLines().length) return draw(body, nothing());
  // This has to come before anything is built, as the new form takes its values from `ck`.
  if (!opens) noteTyped();
  // A number that is already there is kept. An empty one is filled with what was typed earlier,
  // and failing that with the guest's own, but just when the chosen way needs a number.
  if (PAY_WAYS[payBy()].needsNumber) ck.phone ||= typedPhone.get() || ownNumber();
  // The single page counts as the last step, so a cart that shrinks to one thing leaves the
  // earlier steps behind.
  if (single()) ck.step = 2;
  const page = single() ? onePage() : steps();
  // Compared with the old form before it is replaced. From step 1 to step 2, "1" is not "2", so
  // the page starts at the top; a changed tick within a step leaves the scrolling alone. No form
  // at all counts as new.
  const anew = opens || $('ckForm')?.dataset.step !== String(ck.step);
  drawAround(
    body,
    html`<form class="ck" id="ckForm" data-keeps data-step="${ck.step}" novalidate ${on('submit', 'v42CkNext')}>${page}<div id="ckSums">${sums()}</div><div class="ct-f ${anew && 'anew'}" id="ckFoot">${foot()}</div></form>`,
  );
  if (anew) toTop();
  // Who goes by keyboard or by ear begins where the step says which it is.
  if (anew && !opens) enter(body.querySelector('.ck-h p'));
  // Only shopping needs a delivery. Bookings are read for the step that asks for the place, the
  // quote on each drawing. Neither is waited for, so the screen stands before the answers come.
  if (!shopping()) return;
  if (ck.step === 1) void readBooked();
  void v337Quote();
}

/** Orders have changed: what this screen says of their money follows them. */
export function ckRedraw(): void {
  // While the checkout is open it is drawn on each change. A finished one is drawn again only when
  // `doneMoved` finds that something in it has moved.
  if (!ck.done || doneMoved(ck.done)) ckDraw();
}
