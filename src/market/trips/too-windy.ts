import { lookAtOrders } from '../../places/orders/my-orders';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';

/** A boat that cannot sail: another day, or the money back. */
export function v312Weather(code: string): void {
  openSheet(
    html`${sheetHead(html`Too windy for your trip`)}<p>Move it to another day for free, or get all your money back.</p><form novalidate ${on(
      'submit',
      'v312WGo',
      code,
      'move',
      self,
    )}><label class="field">New day<input type="date" name="day" min="${townDay(1)}"></label><button class="btn gold wide">Move it — free</button></form
    ><form ${on('submit', 'v312WGo', code, 'refund', self)}><button class="btn plain wide">Refund me</button></form>`,
  );
}

export async function v312WGo(code: string, action: 'move' | 'refund', form: HTMLFormElement): Promise<void> {
  const date = action === 'move' ? typed(form, 'day') : undefined;
  if (date === '') return fieldError(form, 'day', 'Pick the new day first');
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
