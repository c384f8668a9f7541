import { closeOverlay, type OverlayId } from '../back/overlays';
import { now } from '../clock';
import { hookPoint } from '../hooks';
import { html } from '../markup';
import { $ } from '../page';
import { hush, toast } from '../toast';
import { closeSheet, type Layer, panelOf } from './sheets';

/**
 * What somebody has typed, ticked or chosen and not sent yet: only who means it leaves the screen over it. A form tells
 * it by `data-unsent`, and so does whatever else waits for a button; a form or field with `data-keeps` keeps by itself
 * what stands in it.
 */

/** What people write; a search, or one short line alone, is typed again at once. */
const LINES =
  'input:is(:not([type]), [type="text"], [type="tel"], [type="email"], [type="url"], [type="number"])';
export const WORDS = `:is(textarea, ${LINES})`;
const CHOICES =
  ':is(select, input:is([type="checkbox"], [type="radio"], [type="date"], [type="time"], [type="datetime-local"]))';

type Field = HTMLInputElement;

const isTicked = ({ type }: Field): boolean => type === 'checkbox' || type === 'radio';

const standsIn = (field: Field): string => (isTicked(field) ? String(field.checked) : field.value);

/** What stood in a field when it was drawn. */
function drawnIn(field: Field | HTMLSelectElement): string {
  if (field instanceof HTMLSelectElement)
    return ([...field.options].find(option => option.defaultSelected) ?? field.options[0])?.value ?? '';
  return isTicked(field) ? String(field.defaultChecked) : field.defaultValue;
}

/** One thing alone is typed or chosen again at once. */
const isWork = (field: Field, form: HTMLFormElement): boolean =>
  field.matches('textarea') ||
  form.querySelectorAll(field.matches(WORDS) ? WORDS : `:is(${WORDS}, ${CHOICES})`).length > 1;

/** A choice that the screen answers at once, with a price or a list, is looked at and not saved. */
const isTry = (field: Field): boolean =>
  !field.matches(WORDS) && field.closest('[data-on-input], [data-on-change]') !== null;

function changed({ target }: Event): void {
  const field = target as Field;
  const form = field.closest?.('form');
  if (!form || field.closest('[data-keeps]')) return;
  asked = undefined;
  if (field.type === 'file') {
    // Its field is emptied or drawn anew at once.
    if (field.files?.length) form.dataset.unsent = 'file';
    return;
  }
  if (!field.matches(`${WORDS}, ${CHOICES}`) || isTry(field)) return;
  field.dataset.was ??= drawnIn(field);
  if (form.dataset.unsent === 'file') return;
  const all = [...form.querySelectorAll<Field>('[data-was]')];
  form.toggleAttribute(
    'data-unsent',
    all.some(one => standsIn(one) !== one.dataset.was && isWork(one, form)),
  );
}

/** The form has arrived, or its person has left it: nothing of it waits any more. */
export const formSent = hookPoint('formSent', (form: HTMLFormElement): void => {
  delete form.dataset.unsent;
  for (const field of form.querySelectorAll<Field>('[data-was]')) delete field.dataset.was;
});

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
  const unsent = [...(screen?.querySelectorAll(UNSENT) ?? [])];
  if (screen?.matches(UNSENT)) unsent.push(screen);
  const [about] = unsent;
  if (!about) return true;
  if (asked?.about === about && now() - asked.at > TOO_SOON) {
    hush();
    for (const form of unsent.filter(one => one instanceof HTMLFormElement)) {
      form.reset();
      formSent(form);
    }
    return true;
  }
  if (asked?.about !== about) asked = { about, at: now() };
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

export function installUnsent(): void {
  for (const event of ['input', 'change']) addEventListener(event, changed);
}
