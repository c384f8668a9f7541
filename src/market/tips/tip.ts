/*
 * Lets a guest leave a tip for an order and tells them how the payment ended. v311Tip reads the
 * crew and opens the form, whose chips, amount buttons and submit call v321Who, tipAmount and
 * v311TipGo by name through the operations table. v311TipGo checks the fields, asks for the
 * payment on one of two paths, closes the sheet and, for a real payment, follows it to its end.
 * The value 0 stands for the business throughout, so a crew id counts as true wherever it is
 * tested.
 */
import { LEAST_KES } from '../../places/limits';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { chips } from '../../shell/parts/chips';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { putIn } from '../../shell/sheets/unsent';
import { grouped } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { Payment } from '../types';
import type { CrewMember } from './types';

/** A tip for an order that is done, for its business or for somebody there by name. */

const AMOUNTS = [100, 200, 500, 1000];
const USUAL = '200';

/** Nobody's id: the business itself. */
const BUSINESS = 0;

const whoToThank = (crew: CrewMember[], business: string): Html =>
  html`<fieldset class="chooser"><legend>Who to thank</legend>${chips(
    'radio',
    'crew',
    [
      [BUSINESS, business ? html`${business}` : html`The business`],
      ...crew.map(
        ({ id, name, role }) =>
          [id, html`${name}${role && html` <small>${serverText(role)}</small>`}`] as const,
      ),
    ],
    [BUSINESS],
    on('change', 'v321Who', self),
  )}</fieldset>`;

/** A note goes to the business alone. */
export const v321Who = ({ form, value }: HTMLInputElement): void => {
  // The field is hidden but not emptied: a note typed before stays there if the guest goes back to
  // the business, and v311TipGo leaves it out for a crew member.
  input(form!, 'note').closest<HTMLElement>('.field')!.hidden = Number(value) !== BUSINESS;
};

export async function v311Tip(code: string, business: string): Promise<void> {
  if (!SV.on) return void xOffline();
  const still = staying();
  // A crew that cannot be read counts as none: the form then opens without the choice, and the tip
  // goes to the business.
  const crew = await api<CrewMember[]>('GET', `orders/${code}/crew`, undefined, inTime()).catch(() => []);
  // The guest may have gone elsewhere while the crew was being read; a sheet must not open over
  // that.
  if (!still()) return;
  openSheet(
    html`${sheetHead(html`Leave a tip`, {
      sub: crew.length
        ? html`All of it goes to whom you choose: Marhalo Zandrel keeps nothing.`
        : business
          ? html`Everything goes to ${business} — Marhalo Zandrel keeps nothing.`
          : html`Everything goes to the team — Marhalo Zandrel keeps nothing.`,
    })}<form novalidate ${on('submit', 'v311TipGo', code, self)}>${crew.length > 0 && whoToThank(crew, business)}<div class="chooser">${AMOUNTS.map(
      amount => html`<button type="button" ${tap('tipAmount', amount)}>${grouped(amount)}</button>`,
    )}</div>${field('whole', 'amount', 'Amount (KES)', {
      value: USUAL,
      enter: 'next',
      more: html`id="tipV"`,
    })}${field('text', 'note', 'A note (optional)|message', {
      placeholder: html`Asante sana!`,
      enter: 'next',
      more: html`maxlength="120"`,
    })}${field('phone', 'phone', html`M-Pesa number`, { value: ownNumber(), more: html`id="tipP"` })}<button class="btn gold wide">Send the tip</button></form>`,
  );
}

export const tipAmount = (amount: number): void =>
  putIn(document.querySelector<HTMLInputElement>('#tipV')!, String(amount));

export function v311TipGo(code: string, form: HTMLFormElement): Promise<void> | void {
  const amount = Number(typed(form, 'amount'));
  const phone = typed(form, 'phone');
  // Written as a negated comparison so that text which is no number is refused too: NaN fails
  // every comparison, and an empty field counts as 0.
  if (!(amount >= LEAST_KES.tip)) return fieldError(form, 'amount', html`KES ${LEAST_KES.tip} or more`);
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  // Without a crew the form has no such field: get gives null, and Number turns that into 0, the
  // business.
  const crew = Number(new FormData(form).get('crew'));
  return sendForm(form, 'phone', async () => {
    const called = { what: html`A tip of KES ${grouped(amount)}`, pays: null };
    const payment = crew
      ? await oneTap<Payment>(`orders/${code}/crew-tip`, { crew_id: crew, amount, phone }, called)
      : await oneTap<Payment>(
          `orders/${code}/tip`,
          { amount, note: input(form, 'note').value.trim(), phone },
          called,
        );
    // Without a payment the sheet stays open with what was typed.
    if (!payment) return;
    closeSheet();
    const { message, mode, code: asked } = payment;
    // There is something to follow when the answer has a code and the payment is not a mock one.
    const follows = Boolean(asked) && mode !== 'mock';
    // The server's message is shown while a payment is followed, or for the business; a mock tip
    // to a crew member gets the thanks by name at once, and so does any answer without a message,
    // in the words that fit who was chosen.
    if (message && (follows || !crew)) toast(html`${serverText(message)}`, 4000);
    else toast(thanks(crew), 4000);
    // Not awaited: the form is done with as soon as the payment is asked for, while the guest may
    // take a while to confirm it.
    if (follows) void toItsEnd(asked!, crew);
  });
}

const thanks = (crew: number): Html => (crew ? html`Asante! It goes to them by name.` : html`Asante!`);

/** Thanks are said once the money has come. */
const toItsEnd = (code: string, crew: number): Promise<unknown> =>
  followMoney(code, { paid: thanks(crew), unpaid: html`The tip did not go through.` });
