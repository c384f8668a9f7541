import { QZ_AREAS } from '../../places/catalogue/area-names';
import { type Html, html } from '../../shell/markup';
import { on, value } from '../../shell/operations-table';
import { choice, field } from '../../shell/parts/form';
import type { Word } from '../../words';
import { markUnsent, STU } from './state';

/** The fields of the studio: what is typed stays until it is saved, also when the studio is drawn anew. */

export function stuKeep(name: string, text: string): void {
  STU.typed[name] = text;
  markUnsent();
}

/** What a field shows: what was typed into it, else what is known. */
export const shown = (name: string, known: string): string => STU.typed[name] ?? known;

/** What stands in a field now; one of another tab has what was typed there, or what is known. */
export const fieldText = (name: string, known = ''): string =>
  (document.querySelector<HTMLInputElement>(`#stu [name="${name}"]`)?.value ?? shown(name, known)).trim();

/** The button that saves all tabs. */
export const saveButton = (does: Html, words: Html): Html =>
  html`<div class="ct-f"><p class="unsent">Not saved yet<span id="stuAlso"></span></p><button class="btn gold wide" ${does}>${words}</button></div>`;

export const keeping = (name: string): Html => on('input', 'stuKeep', name, value);

interface More {
  longest?: number;
  placeholder?: Word | Html;
  /** Any further attributes. */
  more?: Html;
  kind?: 'text' | 'phone' | 'email';
}

export const textField = (
  name: string,
  title: Word | Html,
  known: string,
  { longest = 200, placeholder, more, kind = 'text' }: More = {},
): Html =>
  field(kind, name, title, {
    value: shown(name, known),
    placeholder,
    enter: 'next',
    more: html`maxlength="${longest}" ${keeping(name)} ${more}`,
  });

/** Where a business is; an area that the list does not have is one more choice. */
export const areaField = (known?: string, more?: Html): Html =>
  choice(
    'area',
    'Area',
    [...new Set([...QZ_AREAS, known || QZ_AREAS[0]])].map((area: string) => [area, html`${area}`]),
    known,
    more,
  );
