import { closeOverlay, type OverlayId } from '../back/overlays';
import { steady } from '../clock';
import { hookPoint } from '../hooks';
import { type Html, html } from '../markup';
import { $, draw, firstChoice } from '../page';
import { hush, toast } from '../toast';
import { closeSheet, type Layer, panelOf } from './sheets';

/**
 * What somebody has typed, ticked or chosen and not sent yet: only who means it leaves the screen over it. A form tells
 * it by `data-unsent`, and so does whatever else waits for a button; a form or field with `data-keeps` keeps by itself
 * what stands in it.
 */

/** What people write; a search, or one short line alone, is typed again at once. */
const LINES = 'input:is(:not([type]), [type="text"], [type="tel"], [type="email"], [type="url"])';
export const WORDS = `:is(textarea, ${LINES})`;
const CHOICES =
  ':is(select, input:is([type="hidden"], [type="color"], [type="checkbox"], [type="radio"], [type="date"], [type="time"], [type="datetime-local"]))';

type Field = HTMLInputElement;

/** What stands in fields, by their names: "true" where one is ticked. */
export type Typed = Record<string, string>;

const isTicked = ({ type }: Field): boolean => type === 'checkbox' || type === 'radio';

const standsIn = (field: Field): string => (isTicked(field) ? String(field.checked) : field.value);

/** What stood in a field when it was drawn. */
function drawnIn(field: Field | HTMLSelectElement): string {
  if (field instanceof HTMLSelectElement) return firstChoice(field);
  return isTicked(field) ? String(field.defaultChecked) : field.defaultValue;
}

/** A line that takes so many letters is a message to somebody. */
const MESSAGE = 300;

/** One short thing alone is typed or chosen again at once. */
const isWork = (field: Field, form: HTMLFormElement): boolean =>
  field.matches('textarea') ||
  field.maxLength >= MESSAGE ||
  form.querySelectorAll(field.matches(WORDS) ? WORDS : `:is(${WORDS}, ${CHOICES})`).length > 1;

/** A choice that the screen answers at once, with a price or a list, is looked at and not saved. */
const isTry = (field: Field): boolean =>
  !field.matches(WORDS) && field.closest('[data-on-input], [data-on-change]') !== null;

function changed({ target }: Event): void {
  const field = target as Field;
  asked = undefined;
  const form = field.closest?.('form');
  if (!form || field.closest('[data-keeps]')) return;
  if (field.type === 'file') {
    // Its field is emptied or drawn anew at once.
    if (field.files?.length) form.dataset.unsent = 'file';
    return;
  }
  if (!field.matches(`${WORDS}, ${CHOICES}`)) return;
  field.dataset.was ??= drawnIn(field);
  if (!isChosen(form)) form.toggleAttribute('data-unsent', isTyped(form));
}

/** A photo or paper was chosen for it. */
export const isChosen = ({ dataset }: HTMLElement): boolean => dataset.unsent === 'file';

const changedIn = (form: HTMLFormElement): Field[] =>
  [...form.querySelectorAll<Field>('[data-was]')].filter(one => standsIn(one) !== one.dataset.was);

const isTyped = (form: HTMLFormElement): boolean =>
  changedIn(form).some(field => !isTry(field) && isWork(field, form));

/** Forms that are sent in a way of their own empty their fields by themselves. */
function submitted({ target }: Event): void {
  const form = target as HTMLFormElement;
  if (isChosen(form)) form.dataset.unsent = '';
}

// ---- a form that is drawn anew ----

/** The fields of a form by their names; of several with the same name each has its value or its number, too. */
function byName(form: HTMLFormElement): Map<string, Field> {
  const all = new Map<string, Field>();
  for (const field of form.elements as HTMLCollectionOf<Field>) {
    const name = field.type === 'radio' ? `${field.name} ${field.value}` : field.name || field.id;
    if (name) all.set(all.has(name) ? `${name} ${all.size}` : name, field);
  }
  return all;
}

/** What was typed into a form and not sent; `whole` tells also what the screen has answered at once. */
export function typedIn(form: HTMLFormElement, whole = false): Typed {
  if (!isTyped(form)) return {};
  const changed = changedIn(form).filter(field => whole || !isTry(field));
  const typed = [...byName(form)].filter(([, field]) => changed.includes(field));
  return Object.fromEntries(typed.map(([name, field]) => [name, standsIn(field)]));
}

/** Puts it back, as if it had just been typed. */
export function typeAgain(form: HTMLFormElement, typed: Typed): void {
  const fields = byName(form);
  for (const [name, text] of Object.entries(typed)) {
    const field = fields.get(name);
    if (!field) continue;
    // With its value a hidden field loses what stood there when it was drawn.
    field.dataset.was ??= drawnIn(field);
    if (isTicked(field)) field.checked = text === 'true';
    else field.value = text;
    typedAgain(field);
    // The screen answers it, as it did before.
    if (isTry(field)) field.dispatchEvent(new Event('change', { bubbles: true }));
    if (field.value !== text && field instanceof HTMLSelectElement) chooseLater(field, text);
  }
}

/** What a list offers may depend on another choice, and comes a moment later. */
function chooseLater(list: HTMLSelectElement, value: string): void {
  new MutationObserver((_, coming) => {
    list.value = value;
    if (list.value !== value) return;
    coming.disconnect();
    list.dispatchEvent(new Event('input', { bubbles: true }));
  }).observe(list, { childList: true });
}

/** What is typed in the forms of a screen, by what each of them calls. */
export type TypedForms = [call: string, typed: Typed][];

export const typedForms = (screen: Element | null): TypedForms =>
  [...(screen?.querySelectorAll<HTMLFormElement>(`form${UNSENT}`) ?? [])].map(form => [
    form.dataset.onSubmit ?? '',
    typedIn(form),
  ]);

/** The same screen was drawn anew: whoever has typed there goes on. */
export function typeFormsAgain(screen: Element | null, forms: TypedForms): void {
  for (const [call, typed] of forms) {
    const form = call && screen?.querySelector<HTMLFormElement>(`form[data-on-submit="${CSS.escape(call)}"]`);
    if (form) typeAgain(form, typed);
  }
}

/** Draws a part of a screen anew; whoever is typing in its forms goes on. */
export function drawOver(part: Element | null, markup: Html): void {
  const typed = typedForms(part);
  draw(part, markup);
  typeFormsAgain(part, typed);
}

/** The form is on its way, or will be once its photos are there: until it has arrived, no word of it is forgotten. */
export const formSends = hookPoint('formSends', (form: HTMLFormElement, _isOut: boolean): void => {
  form.dataset.sending = '';
});

/** The form was not sent, or nobody knows whether it was: its person has it before them again. */
export const formReturns = hookPoint('formReturns', (form: HTMLFormElement, _isUnclear: boolean): void => {
  delete form.dataset.sending;
});

/** The form has arrived, or its person has left it: nothing of it waits any more. */
export const formSent = hookPoint('formSent', (form: HTMLFormElement): void => {
  delete form.dataset.unsent;
  for (const field of form.querySelectorAll<Field>('[data-was]')) delete field.dataset.was;
});

/** Somebody has left a screen over what they had changed in it: what keeps that forgets it. */
export const screenLeft = hookPoint('screenLeft', (_screen: Element): void => {});

/** A message could not be sent: what stands in its field counts as typed again. */
export const typedAgain = (field: HTMLElement): unknown =>
  field.dispatchEvent(new Event('input', { bubbles: true }));

/** Somebody has chosen what stands in a field instead of typing it; nobody has to see the field. */
export function putIn(field: HTMLInputElement, text: string): void {
  field.dataset.was ??= drawnIn(field);
  field.value = text;
  typedAgain(field);
}

const UNSENT = '[data-unsent]:not([data-sending])';

/** Where its person was asked, and when. */
let asked: { about: Element; at: number } | undefined;

/** A second tap of the same finger is no answer, ms. */
const TOO_SOON = 500;

/**
 * Whether a screen may be left. With something in it that was not sent it asks at first; leaving once more means it, and
 * then all is as it was before.
 */
export function mayLeave(screen: Element | null | undefined): boolean {
  const waits = (one: Element): boolean => !(one instanceof HTMLFormElement) || isChosen(one) || isTyped(one);
  const unsent = [...(screen?.querySelectorAll(UNSENT) ?? [])].filter(waits);
  if (screen?.matches(UNSENT)) unsent.push(screen);
  const [about] = unsent;
  if (!about) return true;
  if (asked?.about === about && steady() - asked.at > TOO_SOON) {
    hush();
    for (const one of unsent) {
      if (one instanceof HTMLFormElement) {
        one.reset();
        formSent(one);
      } else screenLeft(one);
    }
    return true;
  }
  if (asked?.about !== about) asked = { about, at: steady() };
  toast(html`This is not saved yet. Close it again to leave it.`, 4000);
  return false;
}

/** What a person does who closes a sheet. */
export function leaveSheet(layer: Layer = 'sheet'): void {
  if (mayLeave(panelOf(layer))) closeSheet(layer);
}

/** The same for what covers the whole screen; false when it asked. */
export function leaveOverlay(id: OverlayId): boolean {
  const leaves = mayLeave($(id));
  if (leaves) closeOverlay(id);
  return leaves;
}

/** Whoever goes on to another tab leaves the view, too. */
function byTab(event: Event): void {
  const tab = (event.target as Element).closest('#nav button');
  if (tab && !mayLeave(document.querySelector('#views > .view.on'))) event.stopImmediatePropagation();
}

export function installUnsent(): void {
  addEventListener('click', byTab, true);
  for (const event of ['input', 'change']) addEventListener(event, changed);
  addEventListener('submit', submitted);
}
