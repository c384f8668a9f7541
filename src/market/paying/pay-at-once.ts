/*
 * Orders what is ticked in the cart with one tap, asks for the money by M-Pesa and tells on a
 * sheet how it went. The form and the lines are checked first; a number that M-Pesa cannot use
 * leads over to the full checkout if another way is open. The outcome of the payment is kept in
 * two module variables, one to draw the open sheet anew while the money is followed, the other to
 * fill the checkout's last screen for another try. Both are set before the sheet opens and hold
 * until the next outcome replaces them.
 */
import { lacksTime } from '../../places/catalogue/start-times';
import { isMpesa } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { leftOut, redrawCart } from '../cart/cart';
import { isPaidByFriend } from '../cart/shared-cart';
import { doneWith, lookAnew, v42Checkout } from '../checkout/checkout';
import { keepDone, toCart } from '../checkout/checkout-done';
import { due, shopping } from '../checkout/checkout-foot';
import { v42Ck } from '../checkout/checkout-view';
import { itemOf, linesToOrder, orderOf, prices, tickedSum } from '../checkout/line-order';
import type { Done } from '../checkout/types';
import { moneyOf } from '../orders/follow-orders';
import { lacksPlace, needsDay } from '../parts';
import { V42 } from '../state';
import type { Order } from '../types';
import { v30Poll } from './follow';
import { type Outcome, pay } from './pay';
import { problemOf, tellProblem } from './problems';
import { leftToPay } from './to-pay';
import { PAY_WAYS, withoutNumber, wrongNumber } from './ways';

/** The cart's own pay button: the same orders as the checkout, without its steps. */
export async function v30Checkout(sent: HTMLFormElement): Promise<void> {
  // A cart drawn anew meanwhile has taken over the field in which somebody typed.
  const form = $<HTMLFormElement>('ctPay') ?? sent;
  // The checks down to the place leave before anything is ordered, and the first one that fails is
  // the one told.
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v30Cart'))) return toast(html`Sign in to pay — it keeps your bookings safe`);
  const phone = typed(form, 'phone');
  const other = withoutNumber(due());
  const wrong = wrongNumber(phone, other);
  if (wrong) return fieldError(form, 'phone', wrong);
  const wanted = linesToOrder();
  const undated = wanted.find(({ line, item }) => needsDay(item) && !line.date);
  if (undated) return toast(html`Pick a date for ${undated.item.name}`);
  const untimed = wanted.find(({ line, item }) => lacksTime(line, item));
  if (untimed) return toast(html`Pick a time for ${untimed.item.name}`);
  const homeless = wanted.find(({ line, item }) => lacksPlace(line, item));
  if (homeless) return toast(html`Say where to come: ${homeless.item.name}`);

  // The button has spoken of M-Pesa: another way is shown before it takes anything.
  if (other && !isMpesa(phone)) {
    // The number goes along. Emptying `done` matters because ctAgain fills it to bring up the last
    // screen, and this checkout has yet to begin.
    Object.assign(V42.ck, { phone, pay: other, done: null });
    return v42Checkout(shopping() ? 0 : 2);
  }

  const booking = openWaiting(html`${sheetHead(html`🧺 Booking…`)}<p role="status">Checking each one…</p>`);
  if (await isPaidByFriend()) return stillOpen(booking) ? closeSheet() : undefined;
  // The button has named the whole price: a gift and points are chosen in the checkout.
  Object.assign(V42.ck, { voucher: '', points: 0 });
  // Read anew, as the cart may have changed during the wait above. The same lines then make the
  // items, the total and the last screen, so that these agree: lines of 1,500 and 2,000 give a
  // total of 3,500.
  const lines = linesToOrder();
  const price = prices();
  const wish = orderOf(phone, '');
  const out = await pay({
    without: leftOut(),
    items: lines.map(shown => itemOf(shown, wish)),
    total: lines.reduce((sum, shown) => sum + price(shown), 0),
    // A function, because the request for money needs orders that are there only once the lines
    // have been sent.
    ways: orders => PAY_WAYS.mpesa.askForCart({ orders, phone }),
  });
  if (!out) {
    tellProblem(out);
    return stillOpen(booking) ? closeSheet() : undefined;
  }
  // Awaited before anything is drawn, since the sheet takes the new total from tickedSum at that
  // moment.
  if (out.problem === 'other total') await lookAnew(lines);
  redrawCart();
  last = out;
  done = doneWith(out, lines);
  keepDone(done);
  if (stillOpen(booking)) openSheet(html`<div id="ctPaid">${result(out)}</div>`);
  else toast(label(headOf(out)), 4000);
  // A test payment has nothing to follow, and without a code there is nothing to ask about. The
  // polling is not awaited.
  if (out.payment && out.payment.mode !== 'mock' && out.payment.code)
    void v30Poll(out.payment.code, codesOf(out));
}

/** What the sheet tells about; it follows these orders. */
let last: Outcome | undefined;
/** The same for the last screen of a checkout: what has failed is paid again there, together. */
let done: Done | undefined;

export function ctAgain(): void {
  if (!done) return;
  V42.ck.done = { ...done, money: 'failed', msg: '' };
  v42Ck();
}

/**
 * The outcome stays the same here; what may have changed is the answer of moneyOf, which is looked
 * up at each drawing.
 */
export function paidRedraw(): void {
  if (last) draw($('ctPaid'), result(last));
}

/**
 * Orders in `placed` need no money now, so they are not followed.
 */
const codesOf = ({ payable }: Outcome): string[] => payable.map(({ code }) => code);

const titled = (orders: Order[]) =>
  orders.map(({ item, code }) => html`<li><b>${item.title}</b> ${code}</li>`);

const ENDS = {
  paid: '✅ Paid — the businesses know of it',
  failed: '⚠️ The payment did not go through',
  over: 'Cancelled',
  waits: '📲 Check your phone',
} satisfies Record<string, Word>;

/**
 * The first match wins: a payment speaks before a problem, and a problem before the orders.
 * Without either, two placed and one refused still read as sent.
 */
function headOf(out: Outcome): Word {
  const { payment, placed, problem } = out;
  if (payment?.mode === 'mock') return '✅ Paid (test mode)';
  if (payment) return ENDS[moneyOf(codesOf(out)) ?? 'waits'];
  if (problem) return '⚠️ Not paid yet';
  return placed.length ? '📨 Sent' : '⚠️ Not booked';
}

function asked({ payment, payable }: Outcome): Html {
  const { message, total = 0 } = payment!;
  return html`<p>${serverText(message)} — ${html`${money0(total)} for ${payable.length} [booking|bookings].`}</p>`;
}

/**
 * `end` stays undefined for a test payment and while no answer is known, and then the sum asked
 * for is shown. After a failure the gold goes from the bookings button to the one for trying
 * again.
 */
function result(out: Outcome): Html {
  const { payment, payable, placed, refused, problem } = out;
  const end = payment && payment.mode !== 'mock' ? moneyOf(codesOf(out)) : undefined;
  return html`${sheetHead(label(headOf(out)))}${payment && html`${!end && asked(out)}<ul>${titled(payable)}</ul>`}${
    problem &&
    html`<p class="ck-e">${
      problem === 'other total' && !out.said
        ? html`The total is now ${html`<b>${money0(tickedSum())}</b>`}. Nothing has been paid yet.`
        : problemOf(out)
    }</p>`
  }${
    placed.length > 0 && html`<p>Sent to the business to confirm:</p><ul>${titled(placed)}</ul>`
  }${refused.length > 0 && html`<p>Could not book:</p><ul>${refused.map(([name, why]) => html`<li>${name} — ${why}</li>`)}</ul>${toCart(call('closeSheet'), call('v30Cart'))}`}${
    end === 'failed' &&
    html`<button class="btn gold wide" ${tap(call('closeSheet'), call('ctAgain'))}>${dotted(html`Try paying again`, money0(leftToPay(codesOf(out))))}</button>`
  }<button class="btn wide ${end !== 'failed' && 'gold'}" ${tap(call('closeSheet'), call('go', 'mimi'))}>My bookings</button>`;
}
