import { recentOrders } from '../../places/orders/my-orders';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { $, redraw } from '../../shell/page';
import { v341H } from '../../shell/parts/section-head';
import { v349When } from '../../town/conditions/moment';
import { bookedOn, inOrder } from '../booked-days';

/** What the guest has booked for the day of the Today sheet, hour by hour, over everything else. */

function ownDay(): Html {
  const lines = inOrder(bookedOn(townDay(0, v349When())));
  return html`<div id="ownDay">${
    lines.length > 0 && html`<section class="pn-d">${v341H('Your day')}<ol>${lines}</ol></section>`
  }</div>`;
}

export function withOwnDay(body: Html, tab: string): Html | undefined {
  if (tab !== 'today') return undefined;
  void recentOrders();
  return html`${ownDay()}${body}`;
}

export const ownDayAgain = (): void => redraw($('ownDay'), ownDay());
