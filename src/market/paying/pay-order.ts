import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { SV } from '../../server/state';
import { field, fieldError, typed } from '../../shell/form';
import { html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { orderSheet } from '../orders/order-sheet';
import { isMpesa, NO_MPESA, ownNumber } from '../phone';
import { type Outcome, pay } from './pay';
import { problemOf, tellProblem } from './problems';

/** Paying an order that waits for its money. */

export function payOrder(code: string): void {
  if (!needAccount(call('payOrder', code))) return;
  if (SV.cfg?.card !== true) return payByPhone(code);
  openSheet(
    html`${sheetHead('How do you want to pay?')}<div class="x-stack"><button class="btn gold wide" ${tap('payByPhone', code)}>📲 M-Pesa</button><button class="btn plain wide" ${tap(
      'payCard',
      code,
    )}>💳 Card (Visa, Mastercard)</button></div>`,
  );
}

export function payByPhone(code: string): void {
  openSheet(
    html`${sheetHead('Pay with M-Pesa', { sub: `Order ${code}` })}<form novalidate ${on('submit', 'payOrderGo', code, self)}>${field(
      'phone',
      'phone',
      'M-Pesa number',
      { value: ownNumber(), placeholder: '07…' },
    )}<button class="btn gold wide">Send M-Pesa request</button></form>`,
  );
}

/** Asks for the money of one order; it may have been paid elsewhere meanwhile, then nothing is asked. */
export const payOne = (code: string, path: string, body: object): Promise<Outcome | undefined> =>
  pay({ items: [], codes: [code], ways: () => [{ path: `orders/${code}/${path}`, body }] });

export async function payOrderGo(code: string, form: HTMLFormElement): Promise<void> {
  const phone = typed(form, 'phone');
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  const button = form.querySelector('button')!;
  button.disabled = true;
  const out = await payOne(code, 'pay', { phone }).finally(() => {
    button.disabled = false;
  });
  const order = out?.payment?.order ?? out?.payable[0] ?? out?.placed[0];
  const why = problemOf(out);
  if (why) fieldError(form, 'phone', why);
  else if (out && order) orderSheet(order, out.payment);
}

/** Leaves for the page that takes a card; it brings the person back with the order in the address. */
export async function payCard(code: string): Promise<void> {
  openSheet(html`${sheetHead('Opening the secure card page…', { picture: '💳' })}`);
  const out = await payOne(code, 'card', {});
  const page = out?.payment?.redirect_url;
  if (page) return openExt(page);
  closeSheet();
  if (out?.placed[0]) orderSheet(out.placed[0]);
  else tellProblem(out);
}
