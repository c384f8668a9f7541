/*
 * Lets a buyer pay what is still open on an order, with M-Pesa. `restButton` leads to `payRest`,
 * which draws a form with the sum, and `payRestGo` sends the number, follows the payment and reads
 * the orders again. All three rely on `restOf`, so the sum comes from the orders as they were last
 * read.
 */
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { restOf } from '../../places/orders/states';
import { type Terms, termsOf } from '../../places/orders/terms';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Order, Payment } from '../types';

/** A piece made to a wish is paid in two steps: what the deposit has left is due before the piece leaves its maker. */

export function payRest(code: string): void {
  const [order] = ordersWith([code]);
  const rest = order && restOf(order);
  // An unknown order and one with nothing left to pay both end here without a sheet.
  if (!rest || !needAccount(call('payRest', code))) return;
  openSheet(
    html`${sheetHead(html`Pay with M-Pesa`, { sub: dotted(order.item.title, money(rest)) })}<form novalidate ${on(
      'submit',
      'payRestGo',
      code,
      { ...termsOf(order), sum: rest },
      self,
    )}>${field('phone', 'phone', html`M-Pesa number`, { value: ownNumber() })}<button class="btn gold wide">${dotted(
      html`Send M-Pesa request`,
      money0(rest),
    )}</button></form>`,
  );
}

/**
 * `pays` holds the terms as they were when the form was drawn, with `sum` set to the rest and not
 * the full price.
 */
export function payRestGo(code: string, pays: Terms, form: HTMLFormElement): Promise<void> | void {
  const phone = typed(form, 'phone');
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  return sendForm(form, 'phone', async () => {
    // When the price has changed, the orders are read first and the form is drawn again from them,
    // so the buyer sees the new rest before paying.
    const payment = await orNewPrice(
      oneTap<Payment>(`orders/${code}/rest`, { phone }, { what: dotted(pays.what, money0(pays.sum)), pays }),
      () => lookAtOrders().then(() => payRest(code)),
    );
    // Without a payment the sheet stays open and nothing is followed.
    if (!payment) return;
    closeSheetOf(form);
    toast(html`${serverText(payment.message)}`, 4000);
    if (payment.code && payment.mode !== 'mock')
      await followMoney(payment.code, { paid: html`✅ Payment received` });
    // Comes after the payment has been followed, so that the orders are read with its outcome.
    await lookAtOrders();
  });
}

/**
 * Gives `false`, and so no button, once nothing is left to pay.
 */
export const restButton = (order: Order): Html | false =>
  restOf(order) > 0 &&
  html`<button class="btn gold wide" ${tap('payRest', order.code)}>Pay ${money(restOf(order))}</button>`;
