/*
 * Lists the catches that are still expected and reserves kilos of them without paying. v3Fish
 * opens the page from the same reading as the fresh fish sheet, but keeps only what swims lets
 * through. Each row is a small form of its own that sends its kilos through v3Pre, which then
 * opens the sheet of the new order.
 */
import { needAccount } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap, tellsDay } from '../../shell/operations-table';
import { typed, WHOLE } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { orderSheet } from '../orders/order-sheet';
import type { Order } from '../types';
import { fishPhoto, isLate, landsAt, readCatches } from './catches';
import type { Catch } from './types';

/** Fish that still swims: reserved now, paid when it has landed. */

const row = (one: Catch): Html =>
  html`<li class="x-box">${fishPhoto(one)}<div><p><b>${one.species}</b></p><small>${dotted(
    `${money(one.price_kg).trim()}/kg`,
    wholeText(one.landing),
    landsAt(one),
    one.by.name,
  )}</small><form class="fi-k" novalidate ${on('submit', 'v3Pre', one.id, self)}><label><input name="kg" ${WHOLE()} min="1" max="${one.left_kg}" value="1" aria-label="Kilos of ${one.species}">kg</label><button class="btn gold">Reserve</button></form></div></li>`;

/**
 * A catch expected at 18:30 drops out at 18:30 itself, landed or not. Kilos are compared with 0
 * exactly, because null means uncounted and has to stay in the list.
 */
const swims = (one: Catch): boolean => !one.landed && !isLate(one) && one.left_kg !== 0;

/** Tonight's catch, to be reserved before it lands. */
export async function v3Fish(): Promise<void> {
  if (!SV.base) return toast(html`Connect to the internet first`);
  await openPage(readCatches, all => {
    const catches = all.filter(swims);
    return html`${sheetHead(html`Order tonight's catch`, {
      sub: html`Fishermen post what they expect to land. Reserve your kilos now — you pay when it lands and get an SMS.`,
    })}${
      catches.length
        ? html`<ul class="fi-l" ${tellsDay('v3Fish')}>${catches.map(row)}</ul>`
        : empty(html`Nothing expected yet tonight.`, false)
    }<button class="btn wide" ${tap(call('closeSheet'), call('fishOpen'))}>Fish landed now</button>`;
  });
}

export async function v3Pre(id: number, form: HTMLFormElement): Promise<void> {
  // What is handed over is the call that opens the list, not this reservation, so the kilos typed
  // here are not carried along.
  if (!needAccount(call('v3Fish'))) return;
  await sendForm(form, 'kg', async () => {
    // An empty field or a 0 counts as 1 kilo.
    const kg = Number(typed(form, 'kg')) || 1;
    const answer = await oneTap<{ order: Order }>(`catches/${id}/preorder`, { kg });
    // The payment is null because a reservation starts none.
    if (answer) orderSheet(answer.order, null);
  });
}
