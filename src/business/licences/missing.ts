/*
 * Lists live tourism businesses without a valid licence number and gives each a small form to
 * write it in. The form's submit carries the id of the business, so many forms can stand in one
 * sheet and each saves to its own. The fields and their reading come from number.ts, which the
 * business's own form uses as well. After a save the list is fetched anew.
 */
import '../tools.css';
import './licences.css';
import { k26TraLoad } from '../../places/licences/numbers';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { fieldError } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';
import { licenceIn, numberFields } from './number';
import type { MissingLicences, Unlicensed } from './types';

/** Live tourism businesses that show no valid number: the team writes it down once it has seen the licence. */

/** Tourism businesses that show no licence number. */
export const k26Missing = (): Promise<void> =>
  listSheet(
    'k26miss',
    html`Tourism listings with no licence number`,
    api<MissingLicences>('GET', 'admin/licences/missing'),
    ({ missing, with_number }) =>
      missing.length
        ? html`<p class="lic-head"><b>${missing.length} to follow up · ${with_number} already show a number.</b></p>${missing.map(business)}`
        : empty(html`Every live tourism business shows a licence number.`, false),
    html`The rules bar unlicensed tourism businesses from being listed online. These businesses are live and show no number, or one that has run out. Write the number once you have seen the licence.`,
  );

/**
 * The fields start empty even when an old number has run out; the why text tells the team what the
 * matter is.
 */
const business = ({ id, name, listings, kinds, why }: Unlicensed): Html =>
  html`<article class="x-box bt-c lic-far"><h3>${name}</h3><p class="mut">${html`${listings} [listing|listings]`}${kinds && html` · ${serverText(kinds)}`}</p><p class="lic-why">${serverText(why)}</p><form novalidate ${on(
    'submit',
    'k26TraTeam',
    id,
    self,
  )}><div class="x-two lic-no">${numberFields(html`Licence number`)}</div><button class="btn wide lic-hint">Save</button></form></article>`;

export async function k26TraTeam(id: number, form: HTMLFormElement): Promise<void> {
  const number = licenceIn(form);
  // Stops before anything is sent when the number is empty. The date isn't checked here, so a form
  // without one goes on to the server.
  if (!number.no) return fieldError(form, 'no', 'Write the licence number');
  await sendForm(form, 'no', async () => {
    await api('PUT', `admin/providers/${id}/tra`, number);
    toast(html`Saved`);
    // Runs after the PUT, so both reads can see the new number: one for this list, one for the
    // numbers the listings show.
    await Promise.all([k26Missing(), k26TraLoad()]);
  });
}
