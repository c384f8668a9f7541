import './form.css';
import type { Word } from '../../words';
import { dotted, type Html, html, label, nothing } from '../markup';
import { insert } from '../page';
import { SHORT_TEXT, typedNumber, ungapped, wholeIn } from '../text/text';
import { toast } from '../toast';

/** What is typed into a field: it decides the phone's keyboard and what the phone fills in by itself. */
const KINDS = () => ({
  text: html`autocomplete="off" maxlength="${SHORT_TEXT}"`,
  name: html`autocomplete="name" autocapitalize="words" maxlength="80"`,
  phone: html`type="tel" inputmode="tel" autocomplete="tel" maxlength="20" placeholder="07…"`,
  email: html`type="email" inputmode="email" autocomplete="email" autocapitalize="none" maxlength="160"`,
  /** A phone number or an email address. */
  login: html`autocomplete="username" autocapitalize="none" spellcheck="false" maxlength="160"`,
  whole: WHOLE(),
  /** What others pay: its form asks once about one that halves or doubles. */
  price: WHOLE(),
  password: html`type="password" autocomplete="current-password"`,
  newPassword: html`type="password" autocomplete="new-password"`,
  /** The code of a message: the phone offers it as soon as it comes. There is room for gaps between its digits. */
  code: html`class="x-code" inputmode="numeric" autocomplete="one-time-code" maxlength="11" placeholder="6 digits"`,
  /** The four numbers that a guest says when something is handed over. */
  spoken: html`class="x-code" inputmode="numeric" autocomplete="off" maxlength="7" placeholder="0000"`,
});

type Kind = keyof ReturnType<typeof KINDS>;

/** Whole shillings or pieces, also "KES 1,500" and "80/-", which a number field of the browser would lose. */
export const WHOLE = (): Html => html`inputmode="numeric" autocomplete="off" maxlength="14"`;

/** When a field holds enough to be sent, and what it asks for otherwise. */
const ENOUGH: Partial<Record<Kind, [enough: RegExp, ask: Word]>> = {
  phone: [/(\d\D*){9}/, 'Your phone number please'],
  email: [/\S@\S/, 'Type your email address'],
  login: [/\S@\S|(\d\D*){9}/, 'Type your phone number or email address'],
  password: [/./, 'Type your password'],
  newPassword: [/.{8}/, 'Choose a password of 8 characters or more'],
  code: [/(\d\s*){6}/, 'Type the code'],
};

interface FieldMore {
  value?: string;
  placeholder?: Word | Html;
  /** What the keyboard's own key says; "go" sends the form. */
  enter?: 'next' | 'go';
  /** Any further attributes; they win over those of the kind. */
  more?: Html;
}

/** One labelled field. `name` is its name in the form. */
export const field = (
  kind: Kind,
  name: string,
  title: Word | Html,
  { value, placeholder, enter = 'go', more }: FieldMore = {},
): Html =>
  html`<label class="field">${label(title)}<input name="${name}" data-kind="${kind}" ${more} ${
    placeholder && html`placeholder="${label(placeholder)}"`
  } ${value && html`value="${value}"`} enterkeyhint="${enter}" ${KINDS()[kind]}></label>`;

/** One labelled choice out of a list. */
export const choice = (
  name: string,
  title: Word | Html,
  options: readonly (readonly [value: string, shown: Word | Html])[],
  chosen = '',
  more?: Html,
): Html =>
  html`<label class="field">${label(title)}<select name="${name}" ${more}>${options.map(
    ([value, shown]) =>
      html`<option value="${value}" ${value === chosen && html`selected`}>${label(shown)}</option>`,
  )}</select></label>`;

export const input = (form: HTMLFormElement, name: string): HTMLInputElement =>
  form.elements.namedItem(name) as HTMLInputElement;

/** A field, or a few choices of one name. */
type Typed = Pick<HTMLInputElement, 'value' | 'inputMode' | 'type'> & { dataset?: DOMStringMap };

const isCode = ({ dataset }: Typed): boolean => ['code', 'spoken'].includes(dataset?.kind ?? '');

/** The digits of a code or a PIN are no number. */
const asksNumber = (field: Typed): boolean =>
  ['numeric', 'decimal'].includes(field.inputMode) && !isCode(field) && field.type !== 'password';

/** The number in a field, as its keyboard has it: whole shillings and pieces, or kilos with their grams. */
export function numberIn(field: Typed): number | undefined {
  if (!field.value.trim() || !asksNumber(field)) return undefined;
  return (field.inputMode === 'decimal' ? typedNumber(field.value) : undefined) ?? wholeIn(field.value);
}

/** What stands in a field, without outer blanks. Where numbers are typed they have a point and no other marks, in any language. */
export function valueIn(field: Typed): string {
  const text = field.value.trim();
  return isCode(field) ? ungapped(text) : String(numberIn(field) ?? text);
}

/** What a field for a number asks for when something else stands in it, or more than it takes. */
export function noNumber(field: HTMLInputElement): Word | Html | undefined {
  const { value, min, max, required, inputMode, dataset } = field;
  if (!asksNumber(field) || !(value.trim() || required)) return undefined;
  const number = numberIn(field) ?? Number.NaN;
  if (number >= Number(min) && !(max && number > Number(max))) return undefined;
  if (max) return html`Type a whole number from ${min} to ${max}`;
  if (dataset.kind === 'price') return 'Type the price in whole shillings';
  return inputMode === 'numeric' ? 'Type a whole number' : 'Type a number';
}

/** The same of a form's field, by its name. */
export const typed = (form: HTMLFormElement, name: string): string => valueIn(input(form, name));

/** Puts back what was typed before. */
export function refill(form: HTMLFormElement, before: object): void {
  for (const [name, value] of Object.entries(before))
    if (value && form.elements.namedItem(name)) input(form, name).value = String(value);
}

/** What a field asks for before it can be sent. */
function lacks(field: HTMLInputElement): Word | Html | undefined {
  const [enough, ask] = ENOUGH[field.dataset.kind as Kind] ?? [];
  return enough && !enough.test(field.value) ? ask : noNumber(field);
}

/** Whether every field that shows holds enough to be sent; the first that doesn't says what it asks for. */
export function filled(form: HTMLFormElement, asks = lacks): boolean {
  for (const one of form.querySelectorAll('input')) {
    const ask = asks(one);
    if (!ask || !one.checkVisibility()) continue;
    fieldError(form, one.name || one.id, ask);
    return false;
  }
  return true;
}

/** What is typed for a number and is none stands in its field with the reason under it, on every screen, and no form is sent. */
export function watchNumbers(): void {
  addEventListener('change', ({ target: field }) => {
    const ask = field instanceof HTMLInputElement && noNumber(field);
    if (ask) errorUnder(field, field.form ?? document.body, ask);
  });
  addEventListener(
    'submit',
    event => {
      if (filled(event.target as HTMLFormElement, noNumber)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    true,
  );
}

/**
 * Says under a field what is wrong with it, until it is typed in again. `form` holds all fields. Who is led to a field
 * hears its error there.
 */
export function errorUnder(
  wrong: HTMLInputElement,
  form: HTMLElement,
  text: Word | Html,
  leads = false,
): void {
  clearErrors(form);
  const note = insert(
    wrong.closest('.field, .check, .x-buttons, .chooser') ?? wrong,
    'after',
    html`<p class="field-e" ${!(leads && document.activeElement !== wrong) && html`role="alert"`}>${label(text)}</p>`,
  );
  note.id = `${wrong.name}-e`;
  note.parentElement!.classList.add('has-wrong');
  wrong.setAttribute('aria-invalid', 'true');
  wrong.setAttribute('aria-describedby', note.id);
  // Any of a few choices will do.
  (wrong.closest('.chooser') ?? wrong).addEventListener('input', () => clearErrors(form), { once: true });
}

/** The same for a form that was sent: its person is led back to the field. Where it has none, a message says so. */
export function fieldError(form: HTMLFormElement, name: string, text: Word | Html): void {
  const found = form.elements.namedItem(name);
  const wrong = (found instanceof RadioNodeList ? found[0] : found) as HTMLInputElement | null;
  if (!wrong) return toast(label(text), 3500);
  errorUnder(wrong, form, text, true);
  wrong.focus({ preventScroll: true });
  // In a long form it may be out of sight.
  wrong.closest('.field, .chooser')?.scrollIntoView({ block: 'nearest' });
}

export function clearErrors(form: HTMLElement): void {
  // A reason without a name is no field's, but that of a whole list.
  for (const note of form.querySelectorAll('.field-e[id]')) note.remove();
  for (const wrong of form.querySelectorAll('[aria-invalid]')) wrong.removeAttribute('aria-invalid');
}

/** One button saves all tabs: it names the others, so that nothing half typed goes out unseen. */
export const alsoSaves = (tabs: readonly { label: Word }[]): Html =>
  tabs.length
    ? html`<small class="also">This also saves: ${dotted(...tabs.map(one => label(one.label)))}</small>`
    : nothing;
