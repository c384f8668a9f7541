import './search-field.css';
import type { Word } from '../../words';
import { ki } from '../icons/icons';
import { type Html, html, label } from '../markup';
import { self, tap } from '../operations-table';

/** A field that searches; once something stands in it, a button empties it. */
export const searchField = (
  name: Word | Html,
  typed: Html,
  { id, value, placeholder = name }: { id?: string; value?: string; placeholder?: Word | Html } = {},
): Html =>
  html`<span class="x-q">${ki('search')}<input type="search" name="q" ${id && html`id="${id}"`} aria-label="${label(name)}" placeholder="${label(
    placeholder,
  )}" ${value && html`value="${value}"`} maxlength="80" autocomplete="off" enterkeyhint="search" ${typed}><button type="button" aria-label="Clear" ${tap(
    'v340Clear',
    self,
  )}>${ki('close')}</button></span>`;

/** Empties the field before the button; whoever listens hears of it as of typing. */
export function v340Clear(button: HTMLElement): void {
  const field = button.previousElementSibling as HTMLInputElement;
  field.value = '';
  for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  field.focus();
}
