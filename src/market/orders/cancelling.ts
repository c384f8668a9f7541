import { itemBySrv } from '../../places/catalogue/find';
import { k31Det } from '../../places/catalogue/item-record';
import { isWithSeller } from '../../places/orders/states';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { backUntil, ruleLine } from '../offers/rules';
import type { Order } from '../types';

/** What comes back when a paid booking is cancelled, until when, and how that is done. */

const PLACE = 'ordRule';

export const cancelling = (order: Order): Html => html`<p class="mut" id="${PLACE}">${rule(order)}</p>`;

function rule(order: Order): Html | false {
  const { date_for: day, provider } = order;
  const listing = itemBySrv(order.item.id);
  const item = listing && { ...listing, rule: order.cancel_rule };
  const line = item && day && isWithSeller(order) && !order.stage && ruleLine(item, day);
  if (!line) return false;
  const last = backUntil(item, day);
  return dotted(
    line,
    last >= townDay() && html`until ${nice(last)}`,
    provider && html`To cancel, write to ${provider.name}`,
  );
}

/** The listing may have a rule of its own. */
export async function readRule(order: Order): Promise<void> {
  const item = itemBySrv(order.item.id);
  if (!item || !(await k31Det(item))) return;
  if ($('ordS')?.dataset.code === order.code) draw($(PLACE), html`${rule(order)}`);
}
