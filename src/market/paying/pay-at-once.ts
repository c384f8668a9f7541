import { needAccount } from '../../server/account/need-account';
import { SV } from '../../server/state';
import { fieldError, typed } from '../../shell/form';
import { html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text';
import { toast, xOffline } from '../../shell/toast';
import { redrawCart } from '../cart/cart';
import { leaveCart } from '../checkout/checkout';
import { linesToOrder, orderOf, prices } from '../checkout/line-order';
import { counted, needsDay } from '../parts';
import { isMpesa, NO_MPESA } from '../phone';
import { V42 } from '../state';
import type { Order } from '../types';
import { v30Poll } from './follow';
import { type Outcome, pay } from './pay';
import { problemOf } from './problems';

/** The cart's own pay button: the same orders as the checkout, without its steps. */
export async function v30Checkout(form: HTMLFormElement): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v30Cart'))) return toast(html`Sign in to pay — it keeps your bookings safe`);
  const phone = typed(form, 'phone');
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const lines = linesToOrder();
  const undated = lines.find(({ line, item }) => needsDay(item) && !line.date);
  if (undated) return toast(html`Pick a date for ${undated.item.name}`);

  openSheet(html`${sheetHead('🧺 Booking…')}<p role="status">Checking each one…</p>`);
  const price = prices();
  const out = await pay({
    items: lines.map(shown => ({
      line: shown.line.key!,
      name: shown.item.name,
      body: orderOf(shown, phone, ''),
    })),
    total: lines.reduce((sum, shown) => sum + price(shown), 0),
    ways: payable => [{ path: 'cart/pay', body: { codes: payable.map(({ code }) => code), phone } }],
  });
  if (!out) return closeSheet();
  leaveCart(out.lines);
  V42.trips.L = null;
  redrawCart();
  openSheet(result(out));
  if (out.payment && out.payment.mode !== 'mock' && out.payment.code) void v30Poll(out.payment.code);
}

const titled = (orders: Order[]) =>
  orders.map(({ item, code }) => html`<li><b class="no-sw">${item.title}</b> ${code}</li>`);

function headOf({ payment, placed, problem }: Outcome): string {
  if (payment) return payment.mode === 'mock' ? '✅ Paid (test mode)' : '📲 Check your phone';
  if (problem) return '⚠️ Not paid yet';
  return placed.length ? '📨 Sent' : '⚠️ Not booked';
}

function result(out: Outcome) {
  const { payment, payable, placed, refused, problem } = out;
  return html`${sheetHead(headOf(out))}${
    payment &&
    html`<p>${payment.message} — ${money0(payment.total ?? 0)} for ${counted(payable.length, 'booking')}.</p><ul>${titled(payable)}</ul>`
  }${problem && html`<p class="ck-e">${problemOf(out)}</p>`}${
    placed.length > 0 && html`<p>Sent to the business to confirm:</p><ul>${titled(placed)}</ul>`
  }${refused.length > 0 && html`<p>Could not book:</p><ul>${refused.map(([name, why]) => html`<li>${name} — ${why}</li>`)}</ul>`}<button class="btn wide" ${tap(
    call('closeSheet'),
    call('go', 'mimi'),
  )}>My bookings</button>`;
}
