/*
 * Adds dishes to a food order that already exists. v346AddExtra offers the dishes of the order's
 * kitchen, and v346Ask sends the chosen one as a request. If the guest asked, it goes straight on
 * to v346Approve, which orders it and opens the payment; a request by anybody else waits until it
 * is approved or declined. The order is taken from V346.o, which must be set before the sheet is
 * opened or a dish is sent.
 */
import { MOST_PIECES } from '../../places/limits';
import type { FoodOrder } from './types';
import './food.css';
import { DB } from '../../places/catalogue/db';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { typed, WHOLE } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import type { OrderAnswer } from '../types';
import { foodAgain } from './follow';
import { v346IsKitchen } from './kitchens';
import { V346 } from './state';

/** Something more from the same kitchen: suggested by anybody who works on the order, ordered when the guest says yes. */

/** How many of a dish. */
export const howMany = (name: string, title: string, from: number, most: number): Html =>
  html`<input name="${name}" ${WHOLE()} aria-label="${html`How many: ${title}`}" min="${from}" max="${most}" value="${from}">`;

/**
 * The dishes come from the catalogue already in memory and nothing is fetched, so an empty list is
 * described as a menu that is not loaded.
 */
export function v346AddExtra(): void {
  const { kitchen, role } = V346.o!;
  const dishes = DB.items.filter(item => v346IsKitchen(item) && item.shop?.slug === kitchen.slug);
  openSheet(
    html`${sheetHead(html`Add from ${kitchen.name}`, {
      sub:
        role === 'guest'
          ? html`Added to this order; you approve and pay the difference.`
          : html`The guest gets a prompt to approve and pay.`,
    })}${
      dishes.length
        ? dishes.map(
            ({ srvId, name, price }) =>
              html`<form class="fo-d" novalidate ${on('submit', 'v346Ask', srvId!, price, self)}><div><b>${name}</b><small>${money0(price)}</small></div>${howMany('qty', name, 1, MOST_PIECES)}<button class="btn gold">Add</button></form>`,
          )
        : empty(html`This kitchen's menu is not loaded yet.`, false)
    }`,
  );
}

export async function v346Ask(item: number, price: number, form: HTMLFormElement): Promise<void> {
  // Code and role are taken before the first await, so the steps after it keep to the order the
  // request was made for, even if V346.o changes meanwhile.
  const { code, role } = V346.o!;
  const qty = Number(typed(form, 'qty')) || 1;
  try {
    const asked = await oneTap<{ id: number }>(`food/${code}/asks`, { item_id: item, qty });
    if (!asked) return;
    closeSheetOf(form);
    // Only a guest's order is read again. If that fails, the request itself still stands, and the
    // guest goes the same way as everybody else: it waits for approval.
    const order =
      role === 'guest' ? await api<FoodOrder>('GET', `food/${code}`).catch(() => undefined) : undefined;
    // Approves only a request that the order really lists. The guest has seen the price of one, so
    // the total is worked out here: 3 at 250 make 750.
    if (order?.asks.some(({ id }) => id === asked.id))
      return v346Approve(asked.id, code, Math.round(price * qty));
    toast(html`Added — the guest is asked to approve`);
    foodAgain();
  } catch (error) {
    tell(error);
  }
}

/** Says yes: it is ordered, and its payment begins. */
export async function v346Approve(id: number, _code: string, shown: number): Promise<void> {
  try {
    // The total the guest saw travels along with the approval, and orNewPrice gets the redraw of
    // the open screen as its second argument.
    const answer = await orNewPrice(
      oneTap<Partial<OrderAnswer>>(`food/asks/${id}`, { action: 'approve' }, { along: { shown } }),
      () => void foodAgain(),
    );
    // The order sheet is not waited for, so the screen beneath is read again at once. That reading
    // also happens when no answer came.
    if (answer?.order) void run(call('orderSheet', answer.order, answer.payment));
    else if (answer) toast(html`Approved`);
    foodAgain();
  } catch (error) {
    tell(error);
  }
}

export async function v346Decline(id: number, _code = ''): Promise<void> {
  try {
    // Without an answer there is neither a message nor a redraw, and the request stays on the
    // screen.
    if (!(await oneTap(`food/asks/${id}`, { action: 'decline' }))) return;
    toast(html`Declined`);
    foodAgain();
  } catch (error) {
    tell(error);
  }
}
