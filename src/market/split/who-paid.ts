/*
 * Shows the shares of a split booking, with a button to send each unpaid friend's link and buttons
 * to pay. showShares opens the sheet with a heading for the moment, the pay-by line and a box that
 * carries the order's code. splitRedraw later finds the order again by that code and either draws
 * the box anew or moves on to the order's own sheet. Both draw the box through content, so its id
 * and its data-code must stay as splitRedraw reads them.
 */
import type { Split, SplitShare } from './types';
import './split.css';
import { ordersWith } from '../../places/orders/my-orders';
import { unpaid } from '../../places/orders/states';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead, tag } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { followOrders } from '../orders/follow-orders';
import { orderSheet } from '../orders/order-sheet';
import { paidShares, toPay } from '../paying/to-pay';
import type { Order } from '../types';
import { payByLine } from './pay-by';

/** The friends who pay a booking, and the links that they pay from. */

function share({ name, share, link, paid }: SplitShare, at: number): Html {
  const send = tap('v3Share', link, k29T('Your share of our Zandrel booking'));
  return html`<li><div><b>${at ? name : html`${name} (you)`}</b><small>${money(share)}</small></div>${
    paid
      ? tag(html`✓ ${html`Paid`}`, 'good')
      : at > 0 &&
        html`<button class="btn" aria-label="${html`Send the link to ${name}`}" ${send}>Send</button>`
  }</li>`;
}

/**
 * splitRedraw looks for the split before it casts to this type; content reads the shares without
 * asking again.
 */
type SplitOrder = Order & { split: Split };

function content(order: SplitOrder): Html {
  const { code, split } = order;
  const [own] = split.shares;
  const rest = toPay(order);
  // Paying the rest would then be the same sum as paying one's own share, so one button is enough.
  // With shares of 1,000 each and a friend's paid, a rest of 2,000 shows both buttons; a rest of
  // 1,000 with the own share open shows just the first.
  const onlyOwn = !own?.paid && rest === own?.share;
  return html`<ul class="sp-l">${split.shares.map(share)}</ul><div class="x-stack">${
    !own?.paid &&
    html`<button class="btn gold wide" ${tap('v3SplitOpen', own?.token ?? '')}>${dotted(html`Pay my share`, own && money(own.share))}</button>`
  }${
    paidShares(split) > 0 &&
    !onlyOwn &&
    html`<button class="btn wide" ${tap('payOrder', code)}>${html`Pay the rest: ${money(rest)}`}</button>`
  }</div>`;
}

/** What has been done once the cost is shared. */
export const SHARED = {
  sent: () => html`✅ Links sent`,
  made: () => html`✅ Your links are ready`,
};

/** What the sheet says first: right after the split, with or without messages to friends, or later. */
const HEADS = {
  sent: () =>
    html`${sheetHead(SHARED.sent())}<p>Friends with a phone number got an SMS. You can also send each link yourself.</p>`,
  made: () => html`${sheetHead(SHARED.made())}<p>Send each friend their own link.</p>`,
  later: (title: string) => html`${sheetHead(html`👥 Split — ${title}`)}`,
};

export function showShares(order: SplitOrder, when: keyof typeof HEADS = 'later'): void {
  const { code, item, split } = order;
  openSheet(
    html`${HEADS[when](item.title)}${payByLine(split.until)}<div id="splitS" data-about="${code}" data-code="${code}">${content(order)}</div>`,
  );
  followOrders();
}

/** Somebody has paid, or the booking has come to its end. */
export function splitRedraw(): void {
  const place = $('splitS');
  const [order] = ordersWith([place?.dataset.code ?? '']);
  if (!order?.split) return;
  // While money is missing just the box changes, and the heading stays as it was opened. After
  // that the order's sheet takes over, but not when the guest has closed the sheet meanwhile.
  if (unpaid(order)) draw(place, content(order as SplitOrder));
  else if (isOpen('sheet')) orderSheet(order);
}
