import { provNow } from '../../places/catalogue/providers';
import { type Html, html } from '../../shell/markup';
import { field, typed } from '../../shell/parts/form';
import type { Word } from '../../words';

/** A business by its number; whoever does not know that types its name. */
export const businessField = (title: Word): Html =>
  html`${field('text', 'provider_id', title, { enter: 'next', more: html`list="plBiz" maxlength="80"` })}<datalist id="plBiz">${provNow().map(
    ({ id, name }) => html`<option value="${id}">${name}</option>`,
  )}</datalist>`;

/** The number of the business that was typed; 0 for none. */
export function businessIn(form: HTMLFormElement): number {
  const asked = typed(form, 'provider_id').toLowerCase();
  return Number(asked) || (provNow().find(({ name }) => name.toLowerCase() === asked)?.id ?? 0);
}
