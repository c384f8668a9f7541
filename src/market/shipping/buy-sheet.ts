/*
 * Draws the form for buying the piece that `SHIP` holds and turns what is typed there into an
 * order. `shopBuy` opens the form, and changes to its number or delivery run `shipTotals`, which
 * works out the sum. The form's own button and the other buttons all end in `shopPay`; it checks
 * the step and the fields, lets `request` build the body and hands that to `send`. What comes next
 * depends on the answer: another way of paying, the sheet of the order, or a message about the
 * problem.
 */
import './shipping.css';
import { itemBySrv } from '../../places/catalogue/find';
import { LETTERS, MOST_PIECES } from '../../places/limits';
import { readPrices } from '../../places/prices/day-prices';
import type { CatalogueItem } from '../../places/types';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, tap } from '../../shell/operations-table';
import { clearErrors, field, fieldError, filled, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { orderSheet } from '../orders/order-sheet';
import { order } from '../paying/pay-choice';
import { refusedFor, tellProblem } from '../paying/problems';
import { termsToPay } from '../paying/to-pay';
import { PAY_BY, PAY_WAYS, type PayBy, wayWith, whyNot } from '../paying/ways';
import type { OrderRequest } from '../types';
import { type Craft, craftOf, SHIP } from './craft';
import { depositOf, payNow, quantity, shipForm, shipStep, shipTotals, zoneOf } from './ship-totals';

export { shipSums, shipTotals } from './ship-totals';

/** Buying a piece that is sent home: wishes, number, address, and how it is paid. */

const wishes = (craft: Craft): Html =>
  html`<label class="field">Your own version? (optional)<textarea name="custom" rows="2" maxlength="${LETTERS.ownVersion}" dir="auto" placeholder="Size, wood, finish, your initials…" ${on(
    'input',
    'shipSums',
  )}></textarea></label><p class="mut">${
    craft.ships
      ? html`With a custom order you pay a ${depositOf(craft)}% deposit now; the maker sends photos before it ships.`
      : html`With a custom order you pay a ${depositOf(craft)}% deposit now, and the rest when you collect it.`
  }</p>`;

/**
 * No option is marked, so the browser starts with the first one: the first zone for a piece that
 * ships, otherwise collecting. The empty value of collecting is what `request` takes to mean that
 * no address is needed.
 */
const where = ({ ships }: Craft): Html =>
  html`<label class="field">Delivery<select name="zone" ${on('change', 'shipTotals')}>${
    ships &&
    SHIP.zones.map(
      ({ id, name, days }) =>
        html`<option value="${id}">✈ ${serverText(name)} · ${serverText(days)}</option>`,
    )
  }<option value="">Collect in Zandrel</option></select></label>`;

/**
 * The courier's number is called `courier` here because `phone` is already the M-Pesa number of
 * the same form; `addressOf` sends it as `ship_to.phone`. The email is not among `NEEDED` and may
 * stay empty.
 */
const address = (): Html =>
  html`<div id="shTo">${field('name', 'name', html`Send to — full name`, { enter: 'next' })}<label class="field">Address<textarea name="address" rows="2" maxlength="400" autocomplete="street-address" placeholder="Street, number, postcode, city"></textarea></label>${field(
    'text',
    'country',
    html`Country`,
    { enter: 'next', more: html`maxlength="60" autocomplete="country-name"` },
  )}${field('text', 'courier', html`Phone for the courier`, {
    enter: 'next',
    more: html`type="tel" inputmode="tel" maxlength="30" autocomplete="tel"`,
  })}${field('text', 'email', html`Email for tracking`, {
    value: SV.user?.email,
    more: html`type="email" inputmode="email" maxlength="160" autocomplete="email"`,
  })}</div>`;

/** M-Pesa has the form's own button, below its number. */
function otherWay(id: number, way: PayBy): Html {
  // A way that cannot be used now shows its reason in place of a button. The button that is drawn
  // otherwise has `type="button"`, without which it would submit the form and so pay with M-Pesa.
  const why = whyNot(way);
  return why
    ? html`<p class="mut">${why}</p>`
    : html`<button type="button" class="btn wide" ${tap('shopPay', id, way)}>${label(PAY_WAYS[way].fullPay)}</button>`;
}

/**
 * The M-Pesa button has no type, so it submits the form, which runs `shopPay` with 'mpesa'. The
 * request without payment starts hidden.
 */
const buttons = (id: number): Html =>
  html`<div id="shPay">${field('text', 'phone', html`M-Pesa number (Kenya)`, {
    value: ownNumber(),
    more: html`type="tel" inputmode="tel" maxlength="20" placeholder="07…"`,
  })}<button class="btn gold wide">${label(PAY_WAYS.mpesa.fullPay)}</button>${PAY_BY.filter(
    way => way !== 'mpesa',
  ).map(way =>
    otherWay(id, way),
  )}</div><button type="button" id="shAsk" class="btn gold wide" hidden ${tap('shopPay', id, 'ask')}>Send request — no payment yet</button>`;

export function shopBuy(id: number): void {
  // Nothing opens when `SHIP` holds another piece or none, so `v337Ship` has to have filled it for
  // this id before.
  const craft = craftOf(id);
  if (!craft || !needAccount(call('shopBuy', id))) return;
  openSheet(
    html`${sheetHead(craft.title, { sub: SHIP.option?.name, back: tap('shopItem', id) })}<form id="shBuy" data-id="${id}" novalidate ${on('submit', 'shopPay', id, 'mpesa')}>${
      craft.made_to_order && wishes(craft)
    }${field('whole', 'qty', 'How many', { value: '1', more: html`min="1" max="${MOST_PIECES}" ${on('change', 'shipTotals')}` })}${where(craft)}${address()}<dl class="sh-s" id="shSum" aria-live="polite"></dl>${buttons(id)}</form>`,
  );
  // The list `shSum` is drawn empty and gets its sums once the form is in the page.
  void shipTotals();
}

// ---- sending the order ----

const NEEDED = ['name', 'address', 'country', 'courier'];

/** None when something is missing, which the form then says. */
function addressOf(form: HTMLFormElement): OrderRequest['ship_to'] | undefined {
  // One field is marked at a time, in the order of `NEEDED`: with name and country both empty, the
  // name is marked first.
  const missing = NEEDED.find(name => !typed(form, name));
  if (missing) return void fieldError(form, missing, html`The parcel needs this`);
  const text = (name: string): string => typed(form, name);
  return {
    name: text('name'),
    address: text('address'),
    country: text('country'),
    phone: text('courier'),
    email: text('email'),
  };
}

/** What the form asks for; none when something is missing. */
function request(form: HTMLFormElement, craft: Craft, how: string): Partial<OrderRequest> | undefined {
  // A zone without an address means that `addressOf` has already marked what is missing, so there
  // is nothing more to say and nothing is sent.
  const zone = zoneOf(form);
  const ship_to = zone ? addressOf(form) : undefined;
  if (zone && !ship_to) return undefined;
  const phone = typed(form, 'phone');
  // The number has to be a valid one for M-Pesa alone; for the other ways it goes along as it was
  // typed.
  if (how === 'mpesa' && !isMpesa(phone)) return void fieldError(form, 'phone', NO_MPESA);
  // `shown` is the amount that the buyer has seen, left out where nothing is paid yet. A wish
  // counts for pieces made to order and is left out when empty. Zone "2" becomes `ship_zone: 2`
  // with its address, an empty zone becomes `collect: true`.
  return {
    qty: quantity(form),
    phone,
    pay_now: how === 'mpesa',
    shown: how === 'ask' ? undefined : payNow(craft, form),
    custom: (craft.made_to_order && typed(form, 'custom')) || undefined,
    variant_id: SHIP.option?.id,
    ...(zone ? { ship_zone: Number(zone), ship_to } : { collect: true }),
  };
}

/**
 * Kept outside the form, so that one order at a time is on its way whichever button was pressed
 * and even if the form is drawn again.
 */
let sending = false;

export async function shopPay(id: number, wish: PayBy | 'ask'): Promise<void> {
  const form = shipForm();
  const craft = craftOf(id);
  const listing = itemBySrv(id);
  if (sending || !form || !craft || !listing) return;
  // The number that was typed can change the way of paying, so from here on `how` counts and not
  // `wish`.
  const how = wish === 'ask' ? wish : wayWith(wish, typed(form, 'phone'));
  // A button that does not fit the step of the form does nothing: 'ask' is ignored while the step
  // is 'pay', and paying while it is 'ask'. This comes before the old errors are cleared, so they
  // stay in sight.
  if (shipStep(form) !== (how === 'ask' ? 'ask' : 'pay')) return;
  clearErrors(form);
  if (!filled(form)) return;
  const body = request(form, craft, how);
  if (!body) return;
  // Set after the last check and before the first wait, so a second press finds it set.
  sending = true;
  form.ariaBusy = 'true';
  try {
    await send(listing, body, how);
  } catch (error) {
    tell(error);
  } finally {
    // Runs after a failure as well; otherwise no further order could be sent until the page is
    // loaded anew.
    sending = false;
    form.ariaBusy = null;
  }
}

async function send(listing: CatalogueItem, body: Partial<OrderRequest>, how: PayBy | 'ask'): Promise<void> {
  const out = await order(listing, body);
  // An order that can be paid goes before one that was merely placed. Without an answer, or with
  // both lists empty, there is none.
  const made = out && (out.payable[0] ?? out.placed[0]);
  // After a refusal for the price, today's price is read first and the sums are drawn from it, so
  // that the next try sends the new amount as `shown`.
  if (out && refusedFor('price', out)) {
    await readPrices([{ item: listing, days: [townDay()] }]);
    await shipTotals();
  }
  if (!made) return tellProblem(out);
  // M-Pesa was asked for with the order.
  if (how !== 'ask' && how !== 'mpesa' && made.status === 'awaiting_payment')
    return run(PAY_WAYS[how].askForOne(made.code, termsToPay(made)));
  // Reached with M-Pesa, with a request, and with an order that does not wait for payment; the
  // other ways have gone on to their own payment above.
  orderSheet(made, out.payment ?? null);
}
