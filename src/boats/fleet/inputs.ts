/*
 * Draws the controls of a form from field descriptions and reads them back from the page. The
 * drawing functions put a field's id into the markup as its name, its id or both, and `drawn`
 * looks it up again inside #flt, so both halves must keep to that. Chips are read differently:
 * their choice comes from `marked` instead of the control. `typedInto` gathers the values for
 * sending, and `isWhole` looks through such values for a gap before anything goes out.
 */
import '../../shell/parts/steps.css';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { qzwFlag } from '../../shell/panel/panel';
import { field, valueIn } from '../../shell/parts/form';
import { asWritten } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { marked } from './drafts';
import { type Field, type Fields, lacking } from './fields';

/** How the fields of the fleet are drawn and read. */

interface More {
  value?: string | number | null;
  placeholder?: Word | Html;
  more?: Html;
}

/**
 * Only null and undefined become an empty box; a value of 0 is written as "0". The maxlength is
 * left out where the field sets no `most`.
 */
export const text = (
  { id, most }: Field,
  title: Word | Html,
  { value, placeholder, more }: More = {},
): Html =>
  field('text', id, title, {
    value: String(value ?? ''),
    placeholder,
    enter: 'next',
    more: html`id="${id}" ${most && html`maxlength="${most}"`} ${more}`,
  });

/**
 * Builds on `text`: a number goes through `asWritten` first, while a string, such as one half
 * typed, is shown as it stands. The inputmode comes after the spread, so it takes the place of a
 * `more` from the caller.
 */
export const number = (of: Field, title: Word | Html, { value, ...rest }: More = {}): Html =>
  text(of, title, {
    ...rest,
    value: typeof value === 'number' ? asWritten(value) : value,
    more: html`inputmode="decimal"`,
  });

/** What guests pay. */
export const priceField = ({ id }: Field, title: Word, placeholder?: Html): Html =>
  field('price', id, title, { placeholder, enter: 'next', more: html`id="${id}"` });

export const area = ({ id, most }: Field, title: Word | Html, value = '', placeholder?: Word): Html =>
  html`<label class="field">${label(title)}<textarea name="${id}" rows="3" maxlength="${most}" ${
    placeholder && html`placeholder="${label(placeholder)}"`
  }>${value}</textarea></label>`;

export const tick = ({ id }: Field, title: Html, ticked: boolean): Html =>
  html`<label class="check"><input type="checkbox" name="${id}" ${ticked && 'checked'}><span>${title}</span></label>`;

/** Names that the server gives, as chips. */
export const chips = (
  { id, is }: Field,
  title: Html,
  all: readonly { k: string; label: string }[],
  chosen: readonly string[],
  does = tap('qzwFChip', self, is === 'one'),
): Html =>
  html`<fieldset id="${id}" class="chooser"><legend>${title}</legend>${all.map(
    ({ k, label }) =>
      html`<button type="button" data-v="${k}" aria-pressed="${String(chosen.includes(k))}" ${does}>${serverText(label)}</button>`,
  )}</fieldset>`;

/** Lets somebody choose a photo, and a PDF too where it is a paper. */
export const file = ({ id }: Field, title: Html, accept: 'image/*' | 'image/*,application/pdf'): Html =>
  html`<div class="field">${title}<label class="btn file-p pp-pick"><input id="${id}" type="file" accept="${accept}" ${on(
    'change',
    'paperPicked',
    self,
  )}><span>📷 Choose a photo</span></label></div>`;

/**
 * Searches by name and by id, because a tick or a textarea carries only a name, while chips and
 * the file input carry only an id. Gives null when the field is not on the page.
 */
const drawn = ({ id }: Field): HTMLInputElement | null =>
  document.querySelector(`#flt [name="${id}"], #flt #${id}`);

/** What a field of the open tab says. */
export function said(field: Field): string {
  const input = drawn(field);
  // An absent field and an empty one both give ''. Where the difference matters, ask `drawn`
  // first, as `typedInto` does.
  return input ? valueIn(input) : '';
}

export function write(field: Field, value: string | number | boolean): void {
  // The field has to be on the page already, otherwise the assignment below throws.
  const input = drawn(field)!;
  if (typeof value === 'boolean') input.checked = value;
  else input.value = String(value);
}

export const fileIn = (field: Field): File | undefined => drawn(field)?.files?.[0];

/**
 * One reader for each kind of field, picked by its `is`; a field without one is read as text.
 */
const READ = {
  text: said,
  one: ({ id }) => marked(id)[0],
  some: ({ id }) => marked(id),
  tick: field => drawn(field)?.checked,
  // A file is not among the typed values; `fileIn` hands it over separately.
  file: () => undefined,
} satisfies Record<string, (field: Field) => string | string[] | boolean | undefined>;

/** All that was typed into a form, as it is sent. */
export const typedInto = (fields: Fields): Record<string, ReturnType<(typeof READ)[keyof typeof READ]>> =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, field]) =>
      drawn(field) ? [[name, READ[field.is ?? 'text'](field)]] : [],
    ),
  );

/** Leads to the first field that must be there and isn't, and says what it asks for. */
export function isWhole(fields: Fields, typed: Record<string, unknown>): boolean {
  const field = lacking(fields, typed);
  if (field) qzwFlag(field.id, field.must);
  return !field;
}
