/*
 * Asks for the money of one order that exists already and shows what came of it. A tap leads from
 * the choice of ways to the phone form or the card page; both end in `payOne`, which hands `pay` a
 * wish with no items and just this code. The terms on which a sheet was drawn travel with the tap
 * into the request, so that a price changed meanwhile comes back as the problem 'other total'. The
 * code also stands on the sheet itself, where a redraw finds it again.
 */
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { unpaid } from '../../places/orders/states';
import { sumOf, type Terms } from '../../places/orders/terms';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { backOf } from '../orders/cancelling';
import { paidFor } from '../orders/order-row';
import { orderAnswer, orderSheet } from '../orders/order-sheet';
import type { Order } from '../types';
import { type Outcome, pay } from './pay';
import { problemOf, tellProblem } from './problems';
import { paidWith, termsToPay, toPay } from './to-pay';
import { PAY_WAYS, waysFor, wayWith } from './ways';

/** Paying an order that waits for its money. */

export function payOrder(code: string): void {
  if (!needAccount(call('payOrder', code))) return;
  const [order] = ordersWith([code]);
  // While the place is still being asked for, that question comes before any way to pay.
  if (order?.where?.at === 'asked') return void run(call('sayWhere', code));
  const ways = waysFor({ delivery: order?.brings !== undefined });
  // With a single way there is nothing to choose; the phone form can still switch to another way
  // once a number is typed.
  if (ways.length < 2) return payByPhone(code);
  paySheet(
    code,
    html`${sheetHead(html`How do you want to pay?`, { sub: order && dotted(paidFor(order), money(toPay(order))) })}${back(order)}<div class="x-stack">${ways.map(
      (way, i) =>
        html`<button class="btn ${!i && 'gold'} wide" ${tap(PAY_WAYS[way].askForOne(code, order && termsToPay(order)))}>${PAY_WAYS[way].fullName()}</button>`,
    )}</div>`,
  );
}

/** A sheet that asks for the money of an order, until that has come. */
const paySheet = (code: string, content: Html): void =>
  openSheet(html`<div id="ordPay" data-about="${code}" data-code="${code}">${content}</div>`);

/**
 * Swaps the sheet that asks for money for the order's own sheet once the order is paid or gone. It
 * does so only while a sheet is open, so that a closed one is not brought back.
 */
export function payRedraw(): void {
  const [order] = ordersWith([$('ordPay')?.dataset.code ?? '']);
  if (order && (!unpaid(order) || order.gone) && isOpen('sheet')) orderSheet(order);
}

const back = (order?: Order): Html | false =>
  order !== undefined && html`<p class="mut">${backOf(...paidWith(order))}</p>`;

export function payByPhone(code: string): void {
  const [order] = ordersWith([code]);
  // Read once for both the sum on the button and the submit call: what is sent is what was shown.
  const terms = order && termsToPay(order);
  paySheet(
    code,
    html`${sheetHead(html`Pay with M-Pesa`, { sub: dotted(order && paidFor(order), html`Order ${code}`) })}${back(order)}<form novalidate ${on('submit', 'payOrderGo', code, terms, self)}>${field(
      'phone',
      'phone',
      html`M-Pesa number`,
      { value: ownNumber() },
    )}<button class="btn gold wide">${dotted(html`Send M-Pesa request`, terms && money0(sumOf(terms)))}</button></form>`,
  );
}

/** Asks for the money of one order; it may have been paid elsewhere meanwhile, then nothing is asked. */
export const payOne = (
  code: string,
  way: 'pay' | 'card',
  terms: Terms[] | undefined,
  body = {},
): Promise<Outcome | undefined> =>
  pay({ items: [], codes: [code], ways: () => [{ path: `orders/${code}/${way}`, terms, body }] });

export async function payOrderGo(
  code: string,
  terms: Terms[] | undefined,
  form: HTMLFormElement,
): Promise<void> {
  const phone = typed(form, 'phone');
  const by = wayWith('mpesa', phone, { delivery: ordersWith([code])[0]?.brings !== undefined });
  // The typed number may call for another way. That way takes over with the same terms, before the
  // number is judged as an M-Pesa number.
  if (by !== 'mpesa') return run(PAY_WAYS[by].askForOne(code, terms));
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const button = form.querySelector('button')!;
  button.disabled = true;
  // The button comes back even when the request throws.
  const out = await payOne(code, 'pay', terms, { phone }).finally(() => {
    button.disabled = false;
  });
  // The form is drawn anew from freshly read orders before the message appears; the old one would
  // send the old terms again.
  if (out?.problem === 'other total' && stillOpen(form)) {
    await lookAtOrders();
    payByPhone(code);
    return tellProblem(out);
  }
  // An order that needs no payment now stands in `placed`, so that is looked at last.
  const order = out?.payment?.order ?? out?.payable[0] ?? out?.placed[0];
  const why = problemOf(out);
  if (why && !stillOpen(form)) tellProblem(out);
  else if (why) fieldError(form, 'phone', html`${why}`);
  else if (out && order) orderAnswer(form, order, out.payment);
}

/**
 * Leaves for the page that takes a card; it brings the person back with the order in the address. Where that page
 * opens beside the app, the order's sheet stays here and follows it.
 */
export async function payCard(code: string, terms: Terms[] | undefined): Promise<void> {
  const opening = openWaiting(sheetHead(html`Opening the secure card page…`));
  // Taken before the request, so that there is an order to show even when the answer names none.
  const [known] = ordersWith([code]);
  const out = await payOne(code, 'card', terms);
  const order = out?.payable[0] ?? out?.placed[0] ?? known;
  const page = out?.payment?.redirect_url;
  if (order && page) {
    // Whoever has closed the waiting sheet is not sent off to the card page.
    if (stillOpen(opening)) openExt(page);
    return orderAnswer(opening, { ...order, status: 'awaiting_payment' }, out.payment);
  }
  tellProblem(out);
  if (!stillOpen(opening)) return;
  if (order) orderSheet(order);
  else closeSheet();
}
