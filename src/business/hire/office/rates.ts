/*
 * Shows the town's rate card as a form and saves it as a whole. Drawing and saving meet in the
 * field names, which are made from each rate's id: the save step walks through the card in OFFICE
 * and looks up the field of each rate by that name.
 */
import { modAdmin } from '../../../server/account/rights';
import { api } from '../../../server/requests/api';
import { sendForm } from '../../../server/requests/send-form';
import { emblem, type Html, html } from '../../../shell/markup';
import { call, on, run, self } from '../../../shell/operations-table';
import { fieldError, typed } from '../../../shell/parts/form';
import { serverText } from '../../../shell/text/words';
import { toast } from '../../../shell/toast';
import { forgetServices } from '../services';
import { OFFICE, type OfficeHire, type OfficeRate } from './state';

/** What work costs by the hour, the day or the piece: one card for the whole town. */

const nameOf = ({ id }: OfficeRate): string => `rate-${id}`;

/**
 * Everyone who gets here sees the prices, but without admin rights the fields are disabled and the
 * Save button is left out.
 */
export function rates({ services, rates: card }: OfficeHire): Html {
  const mayChange = modAdmin();
  const row = (rate: OfficeRate): Html =>
    html`<label class="field of-r"><span>${emblem(services.find(({ id }) => id === rate.service)?.emoji)} ${serverText(
      rate.task,
    )} <small class="mut">· ${serverText(rate.unit)}</small></span><input name="${nameOf(rate)}" inputmode="numeric" autocomplete="off" maxlength="7" value="${
      rate.price
    }" ${!mayChange && 'disabled'}></label>`;
  return html`<p class="mut x-text">${
    mayChange
      ? html`Change a price and Save — every phone sees the new rate card.`
      : html`Only admins change the rates.`
  }</p><form novalidate ${on('submit', 'hireRatesSave', self)}>${card.map(row)}${
    mayChange && html`<div class="of-foot"><button class="btn wide">Save rates</button></div>`
  }</form>`;
}

/**
 * One to seven digits, in step with the field's maxlength: 0 and 9999999 fit, an empty text or a
 * decimal point does not.
 */
const PRICE = /^\d{1,7}$/;

export function hireRatesSave(form: HTMLFormElement): Promise<void> | void {
  const { rates: card } = OFFICE;
  const wrong = card.find(rate => !PRICE.test(typed(form, nameOf(rate))));
  if (wrong) return fieldError(form, nameOf(wrong), 'Type the price in whole shillings');
  // Every rate is sent, including those whose price stayed the same, with its other properties
  // copied from the card.
  const changed = card.map(rate => ({ ...rate, price: Number(typed(form, nameOf(rate))) }));
  return sendForm(form, nameOf(card[0]!), async () => {
    await api('PUT', 'team/rates', { rates: changed });
    // Must come before the card is opened again, or services read in the last five minutes would
    // still be served with the old rates.
    forgetServices();
    toast(html`Rates saved`);
    await run(call('hireTeam', 'rates'));
  });
}
