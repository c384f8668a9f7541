import { now } from '../clock';
import { html } from '../markup';
import { hush, toast } from '../toast';
import { closeSheet, type Layer, panelOf } from './sheets';

/** Words that somebody has typed into the form of a sheet and not sent yet: only who means it closes the sheet over them. */

/** What people write; a search, or one short line alone, is typed again at once. */
const LINES =
  'input:is(:not([type]), [type="text"], [type="tel"], [type="email"], [type="url"], [type="number"])';
const WRITTEN = `.sheet form :is(textarea, ${LINES})`;

const isWork = (field: HTMLInputElement): boolean =>
  field.matches('textarea') || field.form!.querySelectorAll(`textarea, ${LINES}`).length > 1;

type Field = HTMLInputElement;

function typed({ target }: Event): void {
  const field = target as Field;
  // A form or field that listens keeps by itself what is typed.
  if (!field.matches(WRITTEN) || field.closest('[data-on-input]')) return;
  field.dataset.was ??= field.defaultValue;
  asked = undefined;
}

/** The form has arrived: nothing of it can be lost. */
export function formSent(form: HTMLFormElement): void {
  for (const field of form.querySelectorAll<Field>('[data-was]')) delete field.dataset.was;
}

/** Where its person was asked, and when. */
let asked: { field: Field; at: number } | undefined;

/** A second tap of the same finger is no answer, ms. */
const TOO_SOON = 500;

/** Whether a sheet may close. With words in it that were not sent it asks at first; closing it once more means it. */
export function mayLeave(layer: Layer): boolean {
  const field = [...panelOf(layer)!.querySelectorAll<Field>('[data-was]')].find(
    one => one.value !== one.dataset.was && isWork(one),
  );
  if (!field) return true;
  if (asked?.field === field && now() - asked.at > TOO_SOON) {
    hush();
    return true;
  }
  if (asked?.field !== field) asked = { field, at: now() };
  toast(html`This is not saved yet. Close it again to leave it.`, 4000);
  return false;
}

/** What a person does who closes a sheet. */
export function leaveSheet(layer: Layer = 'sheet'): void {
  if (mayLeave(layer)) closeSheet(layer);
}

export const installUnsent = (): void => addEventListener('input', typed);
