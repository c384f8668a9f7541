import '../cart/cart.css';
import './checkout.css';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { field } from '../../shell/form';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text';
import { v30View } from '../../shell/views/view-head';
import { isShop, joined, type Shown, shownLines, tickedLines } from '../cart/cart';
import { dayInput, lineRow } from '../cart/line-row';
import { quotedFee, readBooked, v337Quote } from '../delivery/delivery';
import { v337DLHTML } from '../delivery/delivery-view';
import { needsDay, smallPicture, stepper, told } from '../parts';
import { PROBLEM } from '../paying/problems';
import { readTry, unanswered } from '../paying/try';
import { ownNumber } from '../phone';
import { forWhom, V42 } from '../state';
import { bill } from './bill';
import { donePage } from './checkout-done';
import { foot, payBy, shopping, single } from './checkout-foot';
import { prices } from './line-order';

/** The screens of a checkout: three steps, or a single page for a single thing. */

const { ck } = V42;

// ---- your selection ----

const dayField = (shown: Shown): Html => dayInput(shown, townDay(), on('change', 'ckDay', shown.at, value));

const about = (shown: Shown): string =>
  isShop(shown) ? joined(shown.item.shop?.name, shown.line.note) : told(shown.line.note);

const selected = (shown: Shown, amount: number): Html => {
  const { line, item, at } = shown;
  return lineRow(shown, amount, {
    tick: on('change', 'ckTick', at, self),
    about: [about(shown)],
    tools: isShop(shown)
      ? stepper(line.qty, tap('ckQty', at, -1), tap('ckQty', at, 1))
      : needsDay(item) && dayField(shown),
  });
};

function selection(): Html {
  const price = prices();
  const lines = shownLines();
  return html`<ul class="ct-l">${lines.map(shown => selected(shown, price(shown)))}</ul>${
    !lines.every(isShop) &&
    html`<button type="button" class="btn plain ck-share" ${tap('v44Share')}>${ki('share')}<span>Share this trip — friends add to it, each pays what they tick</span></button>`
  }`;
}

// ---- your details ----

const phoneField = (): Html =>
  field('phone', 'phone', 'Phone for M-Pesa and WhatsApp', {
    value: ck.phone,
    placeholder: '07…',
    enter: 'next',
    more: on('input', 'ckSet', 'phone', value),
  });

const noteField = (label: Html | string, placeholder: string): Html =>
  html`<label class="field">${label}<textarea name="note" rows="2" maxlength="600" placeholder="${placeholder}" ${on(
    'input',
    'ckSet',
    'note',
    value,
  )}>${ck.note}</textarea></label>`;

const signIn = html`<section class="ck-in"><p>Sign in to pay — your orders and receipts stay safe.</p><button type="button" class="btn wide" ${tap('ckSignIn')}>Sign in</button></section>`;

function details(): Html {
  const shop = shopping();
  if (!SV.user) return html`${shop && v337DLHTML()}${signIn}`;
  return html`${shop && v337DLHTML()}<h2>Your details</h2>${
    SV.user.name && html`<p class="ck-name"><small>Name</small><b class="no-sw">${SV.user.name}</b></p>`
  }${phoneField()}${
    shop
      ? noteField(
          'Anything the shop or the delivery team should know',
          'The blue door after the mosque, call when you are near…',
        )
      : noteField('Anything the businesses should know', 'Flight time, late arrival, food needs…')
  }`;
}

// ---- pay ----

const payWay = (way: 'mpesa' | 'card', icon: string, title: string, sub: string): Html =>
  html`<button type="button" class="pick-b ck-way" aria-pressed="${String(payBy() === way)}" ${tap('ckPay', way)}>${ki(icon)}<span><b>${title}</b><small>${sub}</small></span></button>`;

/** What the payment is for, to be checked once more. */
function toPay(): Html {
  const price = prices();
  return bill(
    tickedLines().map(shown => ({
      title: shown.item.name,
      day: shown.line.date,
      amount: price(shown),
      asked: shown.item.bookType === 'request',
    })),
  );
}

const payment = (): Html =>
  html`<h2>How you pay</h2>${payWay('mpesa', 'phone', 'M-Pesa', `A prompt comes to ${ck.phone || 'your phone'}`)}${
    quotedFee() === null &&
    SV.cfg?.card === true &&
    payWay('card', 'card', 'Card', 'Visa or Mastercard — one booking at a time')
  }<p class="mut">${
    quotedFee() === null
      ? 'Things the business must confirm first are sent as requests — you pay when they say yes.'
      : 'One payment covers your shopping and its delivery.'
  }</p>${toPay()}`;

// ---- the screens ----

/** What became of the last tap on Pay, also when that was before a reload. */
const trouble = (): Html | false => {
  const text = ck.trouble ?? (!ck.busy && unanswered(readTry()) && html`${PROBLEM['no answer']}`);
  return text && html`<aside class="ck-e" role="alert">${text}</aside>`;
};

const STEPS = ['Your selection', 'Your details', 'Pay'];

const head = (): Html =>
  html`<header class="ck-h"><div aria-hidden="true">${STEPS.map(
    (_, i) => html`<i class="${i <= ck.step && 'on'}"></i>`,
  )}</div><p>Step ${ck.step + 1} of 3 · <b>${
    ck.step === 1 && shopping() ? 'Where it goes, and your details' : STEPS[ck.step]!
  }</b></p></header>`;

const STEP = [selection, details, payment];

const steps = (): Html => html`${head()}${ck.step === 2 && trouble()}${STEP[ck.step]!()}`;

function onePage(): Html {
  const shown = shownLines()[0]!;
  const { line, item } = shown;
  const price = prices()(shown);
  return html`<p class="ck-one">One page · check and pay</p>${trouble()}<ul class="ct-l"><li class="ct one"><span class="ct-p">${smallPicture(
    item,
  )}</span><div class="ct-n"><b class="no-sw">${item.name}</b><small>${joined(`${line.qty} × ${money0(price / line.qty)}`, told(line.note))}</small></div>${
    needsDay(item) && html`<div class="ct-c">${dayField(shown)}</div>`
  }</li></ul>${phoneField()}${noteField(html`Anything the business should know <span class="mut">(optional)</span>`, 'Arrival time, food needs…')}${
    SV.cfg?.card === true &&
    html`<div class="seg ck-seg">${(['mpesa', 'card'] as const).map(
      way =>
        html`<button type="button" aria-pressed="${String(payBy() === way)}" ${tap('ckPay', way)}>${way === 'card' ? 'Card' : 'M-Pesa'}</button>`,
    )}</div>`
  }<p class="mut">If the business must confirm first, it is sent as a request and you pay when they say yes.</p>`;
}

const EMPTY = html`<div class="ct-none"><span class="no-ki" aria-hidden="true">🧺</span><h2>Your cart is empty</h2><p class="mut">Add sails, stays, chefs and crafts — then pay once.</p
  ><button class="btn" ${tap('v42Search')}>Search Zandrel</button><button class="btn plain" ${tap('shopZandrel')}>Shop Zandrel</button></div>`;

/** Draws the checkout as it stands. */
export function v42Ck(): void {
  forWhom();
  const opens = S.tab !== 'k42c';
  const body = v30View('k42c', 'Checkout');
  const title = document.querySelector('#v-k42c h1');
  if (title) title.textContent = ck.done?.money === 'paid' ? 'Booked' : 'Checkout';
  if (ck.done) return draw(body, donePage(ck.done));
  if (!shownLines().length) return draw(body, EMPTY);
  ck.phone ||= ownNumber();
  if (single()) ck.step = 2;
  const page = single() ? onePage() : steps();
  const anew = opens || $('ckForm')?.dataset.step !== String(ck.step);
  draw(
    body,
    html`<form class="ck" id="ckForm" data-step="${ck.step}" novalidate ${on('submit', 'v42CkNext')}>${page}<div class="ct-f ${anew && 'anew'}" id="ckFoot">${foot()}</div></form>`,
  );
  if (anew) body.parentElement!.scrollTop = 0;
  if (ck.step !== 1 || !shopping()) return;
  void readBooked();
  void v337Quote();
}
