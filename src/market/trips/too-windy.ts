import { lookAtOrders } from '../../places/orders/my-orders';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Order } from '../types';

/** A boat that cannot sail: another day, or the money back. */
export const v312Weather = (code: string): Promise<void> =>
  openPage(`orders/${encodeURIComponent(code)}`, choice);

const choice = ({ code, item, date_for, unsure }: Order): Html =>
  html`${sheetHead(unsure === 'choose' ? html`Choose another day or your money` : html`Too windy for your trip`, { sub: dotted(item.title, date_for && nice(date_for)) })}<p>Move it to another day for free, or get all your money back.</p><div class="x-stack"><form novalidate ${on(
    'submit',
    'v312WGo',
    code,
    'move',
    self,
  )}><label class="field">New day<input type="date" name="day" min="${townDay(1)}"></label><button class="btn gold wide">Move it — free</button></form
  ><form ${on('submit', 'v312WGo', code, 'refund', self)}><button class="btn wide">Refund me</button></form></div>`;

export async function v312WGo(code: string, action: 'move' | 'refund', form: HTMLFormElement): Promise<void> {
  const date = action === 'move' ? typed(form, 'day') : undefined;
  if (date === '') return fieldError(form, 'day', 'Pick the new day first');
  if (action === 'refund' && !sure(form.querySelector('button')!, 'Tap again to get your money back')) return;
  try {
    const { message } = await api<{ message: string }>('POST', `orders/${encodeURIComponent(code)}/weather`, {
      action,
      date,
    });
    closeSheet();
    toast(html`${serverText(message)}`, 4000);
    run(call('v42Trips'));
    await lookAtOrders();
  } catch (error) {
    tell(error);
  }
}
