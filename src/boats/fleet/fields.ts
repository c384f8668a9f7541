import '../../shell/parts/steps.css';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field } from '../../shell/parts/form';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';

/** The fields of the fleet. The name of each is also the one under which the phone keeps what is typed. */

interface More {
  value?: string | number | null;
  placeholder?: Word | Html;
  more?: Html;
}

export const text = (name: string, title: Word | Html, { value, placeholder, more }: More = {}): Html =>
  field('text', name, title, {
    ...{ value: String(value ?? ''), placeholder, enter: 'next' },
    more: html`id="${name}" ${more}`,
  });

export const number = (name: string, title: Word | Html, { more, ...rest }: More = {}): Html =>
  text(name, title, { ...rest, more: html`type="number" inputmode="decimal" min="0" ${more}` });

export const area = (name: string, title: Word | Html, value = '', placeholder?: Word): Html =>
  html`<label class="field">${label(title)}<textarea name="${name}" rows="3" maxlength="2000" ${
    placeholder && html`placeholder="${label(placeholder)}"`
  }>${value}</textarea></label>`;

export const tick = (name: string, title: Html, ticked: boolean): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${ticked && 'checked'}><span>${title}</span></label>`;

/** Names that the server gives, as chips. */
export const chips = (
  id: string,
  title: Html,
  all: readonly { k: string; label: string }[],
  chosen: readonly string[],
  does: 'one' | 'some' | 'activity',
): Html =>
  html`<fieldset id="${id}" class="chooser"><legend>${title}</legend>${all.map(
    ({ k, label }) =>
      html`<button type="button" data-v="${k}" aria-pressed="${String(chosen.includes(k))}" ${
        does === 'activity' ? tap('qzwFActPick', self) : tap('qzwFChip', self, does === 'one')
      }>${serverText(label)}</button>`,
  )}</fieldset>`;

/** Lets somebody choose a photo, and a PDF too where it is a paper. */
export const file = (id: string, title: Html, accept: 'image/*' | 'image/*,application/pdf'): Html =>
  html`<div class="field">${title}<label class="btn plain file-p pp-pick"><input id="${id}" type="file" accept="${accept}" ${on(
    'change',
    'paperPicked',
    self,
  )}><span>📷 Choose a photo</span></label></div>`;

/** What a field of the open tab says. */
export const said = (name: string): string =>
  (document.querySelector<HTMLInputElement>(`#flt [name="${name}"]`)?.value ?? '').trim();
export const isTicked = (name: string): boolean =>
  document.querySelector<HTMLInputElement>(`#flt [name="${name}"]`)?.checked ?? false;

export const fileIn = (id: string): File | undefined =>
  document.querySelector<HTMLInputElement>(`#${id}`)?.files?.[0];
