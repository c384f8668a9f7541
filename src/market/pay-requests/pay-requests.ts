/*
 * Carries a payment request from the business that asks to the guest who pays. The first half
 * sends the request and returns to the chat; the second opens it, starts the payment and follows
 * the money to its end. The status is read from the server before each drawing. Which request is
 * on screen is known from the `payReq` element and its data, so an answer that comes late is
 * checked against it before it is drawn.
 */
import type { PayRequest } from './types';
import './pay-requests.css';
import { lookAtOrders } from '../../places/orders/my-orders';
import type { Terms } from '../../places/orders/terms';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { fact, facts, sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { followOrders } from '../orders/follow-orders';
import type { Payment } from '../types';

/** A business asks its guest for an amount in their chat, and the guest pays it there. */

const toChat = (chat: number): Html =>
  html`<p class="pr-b"><button class="btn wide" ${tap('chatOpen', chat)}>‹ Back to chat</button></p>`;

// ---- asking ----

/** Where a business asks for money inside a chat. */
export function v3AskPay(chat: number): void {
  openSheet(
    html`${sheetHead(html`💳 Ask for a payment`, {
      sub: html`The guest pays inside this chat with M-Pesa. It counts as a normal booking.`,
    })}<form novalidate ${on('submit', 'v3AskGo', chat, self)}>${field('text', 'title', html`For`, {
      placeholder: html`e.g. Dinner for 4 on Friday`,
      enter: 'next',
      more: html`maxlength="120"`,
    })}${field('price', 'amount', 'Amount (KES)', { placeholder: html`6000` })}<button class="btn gold wide">Send request</button></form>${toChat(chat)}`,
  );
}

export function v3AskGo(chat: number, form: HTMLFormElement): Promise<void> | void {
  const title = typed(form, 'title');
  const amount = Number(typed(form, 'amount'));
  if (!title) return fieldError(form, 'title', 'Write what the payment is for');
  // Put this way round it also refuses text that is no number: NaN is neither above 0 nor below
  // it. An empty field gives 0 and is refused too.
  if (!(amount > 0)) return fieldError(form, 'amount', 'Type the amount');
  return sendForm(form, 'amount', async () => {
    // Without an answer the form stays as it is, and neither the toast nor the chat follows.
    if (!(await oneTap(`chats/${chat}/payreq`, { title, amount }))) return;
    toast(html`💳 Sent`);
    await run(call('chatOpen', chat));
  });
}

// ---- paying ----

const STATUS: Record<PayRequest['status'], Word> = {
  open: 'Waiting for payment',
  paid: '✅ Paid',
  cancelled: 'Cancelled',
};

/** What is said over the form, and whether the money is being asked for just now. */
interface Said {
  text: Html;
  /**
   * Turns the gold Pay button into a plain one that sends the request once more.
   */
  asked?: boolean;
}

/**
 * The title and the sum shown here travel with the submit and arrive in `v3PayReqGo` as `pays`.
 * The phone is handed in, so that a redraw keeps the number that was typed.
 */
const payForm = ({ id, title, amount }: PayRequest, chat: number, phone: string, said?: Said): Html =>
  html`${said?.text}<form novalidate ${on('submit', 'v3PayReqGo', id, chat, { what: title, sum: amount }, self)}>${field('phone', 'phone', html`M-Pesa number`, { value: phone })}${
    said?.asked
      ? html`<button class="btn wide">${dotted(html`Send M-Pesa request`, money0(amount))}</button>`
      : html`<button class="btn gold wide">${dotted(html`Pay with M-Pesa`, money0(amount))}</button>`
  }</form>`;

/**
 * An open request shows the form to the one who is asked and the cancel button to the other side.
 * Once it is paid or cancelled, just the facts and the way back remain.
 */
function content(request: PayRequest, chat: number, phone = ownNumber(), said?: Said): Html {
  const { id, title, amount, status, mine } = request;
  const open = status === 'open';
  return html`${sheetHead(html`💳 ${title}`)}${facts(fact('Amount', money(amount)), fact('Status', label(STATUS[status])))}${
    open && mine && payForm(request, chat, phone, said)
  }${
    open &&
    !mine &&
    html`<button class="btn wide" ${tap('withdrawPayRequest', id, chat, self)}>Cancel request</button>`
  }${toChat(chat)}`;
}

const read = (id: string): Promise<PayRequest> => api<PayRequest>('GET', `payreq/${id}`, undefined, inTime());

/** What was asked for in a chat, to be paid. */
export const v3PayReq = (id: string, chat: number): Promise<void> =>
  openPage(
    () => read(id),
    request =>
      html`<div id="payReq" data-id="${id}" data-chat="${chat}" data-status="${request.status}">${content(request, chat)}</div>`,
  ).then(followOrders);

/**
 * The id is compared because the sheet may show another request by now.
 */
const shown = (id: string): HTMLElement | false => {
  const place = $('payReq');
  return place?.dataset.id === id && stillOpen(place) && place;
};

/** Draws the request as it stands now, where it is still looked at. */
async function redraw(id: string, chat: number, phone: string, said?: Said): Promise<void> {
  // A failed read leaves the sheet as it stands.
  const request = await read(id).catch(() => undefined);
  // Looked up after the read, not before: the guest may have closed the sheet or opened another
  // request while it was under way.
  const place = shown(id);
  if (request && place) draw(place, content(request, chat, phone, said));
}

/** The orders have changed, and this may be one of them: money that came late has paid it. */
export async function payReqRedraw(): Promise<void> {
  const place = $('payReq');
  const { id = '', chat, status } = place?.dataset ?? {};
  // Asks the server only while the sheet was opened with an open request. If it is still open
  // there, nothing is drawn, so a number that is being typed is not lost.
  const request = status === 'open' && (await read(id).catch(() => undefined));
  if (!place || !request || request.status === 'open') return;
  // Later calls stop at the check above and do not read again.
  place.dataset.status = request.status;
  draw(place, content(request, Number(chat)));
}

/**
 * `pays` is what the form showed when it was drawn, not what the server says now.
 */
export function v3PayReqGo(
  id: string,
  chat: number,
  pays: Terms,
  form: HTMLFormElement,
): Promise<void> | void {
  const phone = typed(form, 'phone');
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  return sendForm(form, 'phone', async () => {
    const payment = await orNewPrice(
      oneTap<Payment>(`payreq/${id}/pay`, { phone }, { what: html`What was asked for in your chat`, pays }),
      () => redraw(id, chat, phone),
    );
    if (!payment) return;
    const message = html`${serverText(payment.message)}`;
    // In this mode there is no prompt to wait for, so the request is read again at once and
    // nothing is followed.
    if (payment.mode === 'mock') {
      toast(message, 4000);
      void lookAtOrders();
      return redraw(id, chat, phone);
    }
    const text = html`<div class="ck-e" role="status"><b>📲 Check your phone</b><p>${message}</p></div>`;
    // Awaited before the following starts; otherwise this text could be drawn over the end of a
    // quick payment.
    await redraw(id, chat, phone, { text, asked: true });
    // Not awaited, so the form's own sending is over while the money is still under way. A payment
    // without a code is followed by the status of the request itself.
    void toItsEnd(id, chat, payment, phone);
  });
}

/** Whoever does something else by then is not led away. */
const toItsEnd = (id: string, chat: number, { code }: Payment, phone: string): Promise<unknown> =>
  followMoney(code || (async () => (await read(id)).status === 'paid' && 'paid'), {
    paid: html`✅ Paid — the businesses know of it`,
    // Gives false when the request is no longer looked at, and then leaves the sheet alone; true
    // says that the end stands there. The orders are looked up in both cases.
    async shows(_, why) {
      void lookAtOrders();
      if (!shown(id)) return false;
      // A reason is drawn without `asked`, so the gold Pay button is back for another try.
      await redraw(id, chat, phone, why && { text: html`<p class="ck-e" role="status">${why}</p>` });
      return true;
    },
  });

/** The business no longer asks for it. */
export async function withdrawPayRequest(id: string, chat: number, button: HTMLButtonElement): Promise<void> {
  // The chat opens only after the server has taken the cancellation; otherwise the sheet stays.
  if (await sendOnce(button, () => api('POST', `payreq/${id}/cancel`))) await run(call('chatOpen', chat));
}
