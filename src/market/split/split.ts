import '../../shell/parts/steps.css';
import './split.css';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { nice, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { followOrders, lookAtOrders, ordersWith } from '../orders/follow-orders';
import { orderSheet } from '../orders/order-sheet';
import { toPay, unpaid } from '../paying/try';
import type { Order, Split, SplitShare } from '../types';

/** Friends share the cost of a booking: the guest names them, and each pays from a link. */

const HOUR = 3_600_000;
const USUAL = 48 * HOUR;

/** A moment as a date-and-time field holds it, on the town's clocks. */
const fieldTime = (at: number): string => `${townDay(0, at)}T${townClock(at)}`;

/** Two days from now; the place is kept until the day before the booking at most. */
export function usualEnd(day = '', at = now()): string {
  const usual = fieldTime(at + USUAL);
  const last = day && `${townDay(-1, Date.parse(`${day}T12:00:00Z`))}T23:59`;
  return last && last < usual ? last : usual;
}

/** One friend; who has a number gets the link by SMS. */
export const v3PRow = (n: number): Html =>
  html`<div class="field sp-f"><input name="name${n}" aria-label="Friend's name" placeholder="Friend's name" maxlength="60" autocomplete="off" autocapitalize="words" enterkeyhint="next"><input name="phone${n}" type="tel" inputmode="tel" aria-label="Phone (07…)" placeholder="Phone (07…)" maxlength="20" autocomplete="off" enterkeyhint="next"></div>`;

const rows = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('.sp-f')];

export function splitFriend(): void {
  const n = rows().length;
  const row = insert(rows().at(-1)!, 'after', v3PRow(n));
  row.querySelector('input')!.focus();
}

export const PAID_BACK = (): Html =>
  html`If not everyone has paid by then, the booking is cancelled and everyone who paid gets their money back.`;

/** Shares the cost of an order that waits for its money; one that is shared already shows who has paid. */
export function v3Split(order: Order): void {
  const { code, amount, item, date_for } = order;
  const split = ordersWith([code])[0]?.split ?? order.split;
  if (split) return showSplit({ ...order, split });
  openSheet(
    html`${sheetHead(html`👥 Split — ${item.title}`)}<p>${html`${money(amount)} shared equally between you and your friends. Each gets an SMS link to pay their share by M-Pesa. When everyone has paid, the booking is confirmed.`}</p><form novalidate ${on(
      'submit',
      'v3SplitGo',
      order,
      self,
    )}>${[0, 1].map(v3PRow)}<button type="button" class="link" ${tap('splitFriend')}>+ Add a friend</button><label class="field">Everyone pays by<input type="datetime-local" name="until" id="v321Pot" min="${fieldTime(now())}" value="${usualEnd(
      date_for ?? '',
    )}"></label><p class="mut sp-n">${PAID_BACK()}${awayFromTown() && html` ${html`This is Zandrel time.`}`}</p><button class="btn gold wide">Split and send links</button></form>`,
  );
}

/** The clock of this phone shows another hour than those of the town. */
const awayFromTown = (): boolean => new Date(now()).getTimezoneOffset() !== -180;

const TOO_EARLY = (): Html => html`Pick a time that is still to come`;

export function v3SplitGo(order: Order, form: HTMLFormElement): Promise<void> | void {
  const friends = rows().map((_, n) => ({ name: typed(form, `name${n}`), phone: typed(form, `phone${n}`) }));
  const nameless = friends.findIndex(({ name, phone }) => phone && !name);
  if (nameless >= 0) return fieldError(form, `name${nameless}`, 'What is your friend called?');
  const until = typed(form, 'until');
  if (until && until <= fieldTime(now())) return fieldError(form, 'until', TOO_EARLY());
  return sendForm(form, 'name0', async () => {
    const people = friends.filter(({ name }) => name);
    const split = await oneTap<Split>(`orders/${order.code}/split`, { people });
    if (!split) return;
    const sent = people.some(({ phone }) => phone);
    showSplit({ ...order, split }, sent ? 'sent' : 'made');
    if (until) await splitUntil(order.code, until);
    await lookAtOrders();
  });
}

/** "2026-12-26 18:30" as people say it. */
export const moment = (time: string): string => `${nice(time.slice(0, 10))}, ${time.slice(11, 16)}`;

/** Sets the time by which everybody pays. When that fails the sheet says which one holds, and offers to try again. */
export async function splitUntil(code: string, wanted: string): Promise<void> {
  const line = $('spUntil');
  try {
    const body = { until: wanted.replace('T', ' ') };
    const { until } = await api<{ until: string }>('POST', `orders/${code}/pot`, body, inTime());
    draw(line, payBy(until));
    toast(html`Everyone pays by ${moment(until)}`, 4000);
  } catch {
    const { until = '' } = line?.dataset ?? {};
    draw(
      line,
      html`<div class="ck-e" role="alert"><span>Your time could not be set.</span>${payBy(until)}<button class="link" ${tap('splitUntil', code, wanted)}>Try again</button></div>`,
    );
  }
}

const payBy = (until: string): Html => html`<p>${html`Everyone pays by ${moment(until)}`}</p>`;

// ---- who has paid ----

const HEADS = {
  sent: () => html`✅ Links sent`,
  made: () => html`✅ Your links are ready`,
  later: (title: string) => html`👥 Split — ${title}`,
};

function share({ name, share, link, paid }: SplitShare, at: number): Html {
  return html`<li><div><b>${at ? name : html`${name} (you)`}</b><small>${money(share)}</small></div>${
    paid
      ? html`<span class="x-tag good">✓ ${html`Paid`}</span>`
      : at > 0 &&
        html`<button class="btn plain" aria-label="${html`Send the link to ${name}`}" ${tap('v3Share', link, k29T('Your share of our Zandrel booking'))}>Send</button>`
  }</li>`;
}

function shares(order: Order): Html {
  const all = order.split!.shares;
  const [own] = all;
  return html`<ul class="sp-l">${all.map(share)}</ul><div class="x-stack">${
    !own!.paid && html`<button class="btn gold wide" ${tap('v3SplitOpen', own!.token)}>Pay my share</button>`
  }${
    all.some(({ paid }) => paid) &&
    html`<button class="btn plain wide" ${tap(call('payOrder', order.code))}>${html`Pay the rest: ${money(toPay(order))}`}</button>`
  }</div>`;
}

function showSplit(order: Order, when: keyof typeof HEADS = 'later'): void {
  const { code, item, split } = order;
  openSheet(
    html`${sheetHead(HEADS[when](item.title))}${
      when === 'sent'
        ? html`<p>Friends with a phone number got an SMS. You can also send each link yourself.</p>`
        : html`<p>Send each friend their own link.</p>`
    }<div id="spUntil" data-until="${split!.until}">${payBy(split!.until)}</div><div id="splitS" data-code="${code}">${shares(order)}</div>`,
  );
  followOrders();
}

/** Somebody has paid, or the booking has come to its end. */
export function splitRedraw(): void {
  const place = $('splitS')!;
  const [order] = ordersWith([place.dataset.code!]);
  if (!order?.split) return;
  if (unpaid(order)) draw(place, shares(order));
  else if (isOpen('sheet')) orderSheet(order);
}
