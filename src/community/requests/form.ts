/*
 * Draws the form for a new request, keeps its types in step with the category, and sends it.
 * reqForm fills in whatever it is given to start with, and the category of the board if that names
 * none. On submit postReq checks the two required fields, sends all six and goes over to the board
 * at the request's category, where the new one can be seen.
 */
import { QZ_AREAS } from '../../places/catalogue/area-names';
import { QZ_CATS } from '../../places/categories/business-categories';
import { LETTERS } from '../../places/limits';
import { needName } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { emblem, type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { k35Box } from '../../shell/parts/spoken-box';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { backToBoard, RQ } from './board';
import type { RequestSent, RequestStart } from './types';

/** Asking the town for something. */

const option = (value: string, name: Html | string, chosen: string): Html =>
  html`<option value="${value}" ${value === chosen && 'selected'}>${name}</option>`;

/**
 * The fourth entry of a category is its list of types. For an empty or unknown category nothing is
 * found, and 'Any' is the only option.
 */
const types = (cat: string, chosen = ''): Html =>
  html`${option('', html`Any`, chosen)}${QZ_CATS.find(([key]) => key === cat)?.[3].map(type =>
    option(type, serverText(type), chosen),
  )}`;

export function reqForm(start: RequestStart = {}): void {
  // The start values go along, so that the form opens with them again after the name is given.
  if (!needName(call('reqForm', start))) return;
  // If the board shows all, RQ.cat is empty and matches no category, so the line 'Choose a
  // category…' is the selected one. It is disabled and cannot be picked again later.
  const { cat = RQ.cat, sub, body, area = '', when, budget } = start;
  openSheet(
    html`${sheetHead(html`🙋 Ask for something`, {
      sub: html`Pick the category first — only businesses in it get your request. Everybody else reads what kind of thing is looked for, where and when.`,
    })}<form novalidate ${on('submit', 'postReq', self)}><label class="field">Category<select name="cat" ${on(
      'change',
      'reqTypes',
      self,
    )}><option value="" disabled ${!QZ_CATS.some(([key]) => key === cat) && 'selected'}>Choose a category…</option>${QZ_CATS.map(
      ([key, emoji, name]) => option(key, html`${emblem(emoji)} ${serverText(name)}`, cat),
    )}</select></label><label class="field">Type (optional)<select name="sub">${types(cat, sub)}</select></label><label class="field">${html`What do you need?`}${k35Box(
      html`<textarea name="body" rows="3" maxlength="${LETTERS.request}" placeholder="e.g. 30 kg of fresh tuna for a wedding on Saturday">${body}</textarea>`,
    )}</label><div class="x-two"><label class="field">Where<select name="area">${option('', html`Anywhere`, area)}${QZ_AREAS.map(
      one => option(one, one, area),
    )}</select></label>${field('text', 'when', 'When', {
      value: when,
      placeholder: 'Saturday 4 pm',
      more: html`maxlength="60"`,
    })}</div>${field('whole', 'budget', 'Budget in KES (optional)', { value: budget, placeholder: html`${'15000'}` })}<button class="btn gold wide">Send request</button></form>`,
  );
}

/** The types follow the category. */
export const reqTypes = (chosen: HTMLSelectElement): void =>
  draw(chosen.form!.elements.namedItem('sub') as HTMLElement, types(chosen.value));

/**
 * With 3 told the message ends in '— 3 businesses told'; with 0 this part is left out.
 */
const told = ({ notified }: RequestSent): Html | false =>
  notified > 0 && html` — ${notified} [business|businesses] told`;

export function postReq(form: HTMLFormElement): Promise<void> | void {
  if (!SV.on) return void xOffline();
  // Read once and kept: the same value is checked here and opens the board at the end. With both
  // fields empty only the category is complained about, because the first error returns.
  const cat = typed(form, 'cat');
  if (!cat) return fieldError(form, 'cat', 'Choose a category first');
  if (!typed(form, 'body')) return fieldError(form, 'body', 'Describe what you need');
  // These must be the names of the form's fields, as each value is looked up by them and sent
  // under the same key.
  const names = ['cat', 'sub', 'body', 'area', 'when', 'budget'];
  return sendForm(form, 'body', async () => {
    const sent = await oneTap<RequestSent>(
      'requests',
      Object.fromEntries(names.map(name => [name, typed(form, name)])),
    );
    // Without an answer there is no message and no change of sheet, so the form stays open.
    if (!sent) return;
    toast(html`🙋 Sent${told(sent)}`, 3500);
    // Waited for, so the sending is not over until the board has its list.
    await backToBoard(cat);
  });
}
