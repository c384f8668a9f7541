/*
 * Lets a business enter its tourism licence number and its last day, and holds the two fields and
 * their reading for the team's form too. The business is settled when the sheet is asked for and
 * handed through to the submit, so reading and saving use the same one. After a save the numbers
 * and the reminders are loaded again.
 */
import './licences.css';
import { k26TraLoad } from '../../places/licences/numbers';
import { k26RemLoad } from '../../places/licences/reminders';
import type { TourismLicence } from '../../places/licences/types';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';

/** A business writes its tourism licence down once, and its listings show it. */

type Written = Pick<TourismLicence, 'no' | 'until'>;

/** The number and its last day. */
export const numberFields = (title: Html, { no, until }: Partial<Written> = {}, placeholder?: Html): Html =>
  html`${field('text', 'no', title, { value: no, placeholder, enter: 'next', more: html`maxlength="40"` })}<label class="field">Valid until<input type="date" name="until" value="${until}"></label>`;

/**
 * The names must stay the same as in numberFields. A date input gives year, month and day, such as
 * 2031-04-09, or empty text while no full date is chosen.
 */
export const licenceIn = (form: HTMLFormElement): Written => ({
  no: typed(form, 'no'),
  until: typed(form, 'until'),
});

/** The tourism licence number of a business. */
export const k26Tra = (of = workedOn()): Promise<void> =>
  listSheet(
    'k26tra',
    html`My tourism licence`,
    api<Written>('GET', ofBusiness(of, 'provider/tra')),
    own =>
      html`<p>The tourism rules ask every licensed business to show its licence number wherever it advertises online. Write it here and it shows on your listings.</p><form novalidate ${on(
        'submit',
        'k26TraSave',
        of,
        self,
      )}>${numberFields(html`Licence number, as printed`, own, html`From your Tourism Regulatory Authority licence`)}<button class="btn gold wide">Save</button></form><p class="mut lic-hint">No licence yet? <button class="link" ${tap(
        'k25Lic',
      )}>Open Licence help</button> and an agent walks you through it.</p>`,
    whichBusiness(of) || undefined,
  );

/**
 * The business comes from the drawn form, not from workedOn again, so a switch in the meantime
 * can't send the number to another one.
 */
export const k26TraSave = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'no', async () => {
    await api('PUT', ofBusiness(of, 'provider/tra'), licenceIn(form));
    toast(html`Saved. It shows on your listings.`);
    // Comes after the PUT, so a refused save leaves the form open with what was typed.
    closeSheetOf(form);
    await Promise.all([k26TraLoad(), k26RemLoad()]);
  });
