/*
 * Shows the rate card as one form, grouped by service, and saves its prices. The name from nameOf
 * ties a rate to its input and to its row in the comparison that saveRows makes, so the three must
 * keep using it. Admins can edit and save, while others see the same prices in disabled fields.
 * After a save the services are forgotten and the tab is read again.
 */
import { modAdmin } from '../../server/account/rights';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { emblem, type Html, html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { typed, WHOLE } from '../../shell/parts/form';
import { stillOpen } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { forgetServices } from '../services';
import type { HireService } from '../types';
import { OFFICE, type OfficeHire, type OfficeRate } from './state';

/** What work costs by the hour, the day or the piece: one card for the whole town. */

const nameOf = ({ id }: OfficeRate): string => `rate-${id}`;

const row = (rate: OfficeRate): Html =>
  html`<label class="field of-r"><span>${serverText(rate.task)}<small class="mut">${serverText(rate.unit)}</small></span><input name="${nameOf(
    rate,
  )}" data-kind="price" ${WHOLE()} required value="${rate.price}" ${!modAdmin() && 'disabled'}></label>`;

const ofService = ({ id, emoji, ...service }: HireService, card: readonly OfficeRate[]): Html | false => {
  const own = card.filter(rate => rate.service === id);
  // A service without rates gives false, so no lonely heading is drawn.
  return own.length > 0 && html`<h3>${emblem(emoji)} ${serverText(service.name)}</h3>${own.map(row)}`;
};

export const rates = ({ services, rates: card }: OfficeHire): Html =>
  html`<p class="mut x-text">${
    modAdmin()
      ? html`Change a price and Save — every phone sees the new rate card.`
      : html`Only admins change the rates.`
  }</p><form novalidate ${on('submit', 'hireRatesSave', self)}>${services.map(service => ofService(service, card))}${
    modAdmin() && html`<div class="of-foot"><button class="btn gold wide">Save rates</button></div>`
  }</form>`;

/**
 * A rate with id 7 gets the key rate-7. Such keys keep the order of the card in Object.values,
 * whereas bare whole numbers would be sorted.
 */
const byName = ({ rates: card }: Pick<OfficeHire, 'rates'>): Rows<OfficeRate> =>
  Object.fromEntries(card.map(rate => [nameOf(rate), rate]));

export function hireRatesSave(form: HTMLFormElement): Promise<void> | void {
  // Card and mark are taken together before sending, so a later refill of OFFICE does not mix
  // another reading into this save.
  const { rates: card, mark } = OFFICE;
  // The fields are read at each submit, so a price corrected from 13 to 1300 between two taps goes
  // on as 1300.
  const changed = card.map(rate => ({ ...rate, price: Number(typed(form, nameOf(rate))) }));
  return sendForm(form, nameOf(card[0]!), async () => {
    const saved = await saveRows(
      { rates: card, mark },
      byName({ rates: changed }),
      byName,
      name => {
        const rate = card.find(one => nameOf(one) === name);
        return [html`${rate && serverText(rate.task)}`, one => one?.price];
      },
      async (rates, seen) => {
        await api('PUT', 'team/rates', { rates: Object.values(rates), mark: seen });
        return true;
      },
    );
    // Without a saved result the form stays as it is and no success is announced.
    if (!saved) return;
    forgetServices();
    toast(html`Rates saved`);
    if (stillOpen(form)) await run(call('hireTeam', 'rates'));
  });
}
