import { panelTitle } from '../../shell/panel/panel';
import { numberIn } from '../../shell/parts/form';
import { type Changes, holdTyped, qzwQueue } from '../queue';
import { qzwSess } from '../state';
import { qzwRender } from '../steps/render';
import { titleOf } from '../steps/title';
import type { ListingDraft } from '../types';

/** Takes what is typed, ticked and chosen into the draft and its queue. */

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

/** What a field holds: an emptied number is no zero. */
function answerIn(field: Field): boolean | number | string {
  if (field.type === 'checkbox') return (field as HTMLInputElement).checked;
  return numberIn(field) ?? field.value;
}

/** Saves one answer. */
const qzwQA = (key: string, value: unknown): void => qzwQueue({ attrs: { [key]: value } });

/** An answer that is typed or ticked. */
export const qzwAnswer = (key: string, field: Field): void => qzwQA(key, answerIn(field));

/** A field of the draft itself. */
export function qzwSet(name: keyof ListingDraft, field: Field): void {
  const value = answerIn(field);
  qzwQueue({ [name]: value } as Changes);
  if (name === 'title') panelTitle(titleOf(String(value)));
}

const press = (chip: Element, on: boolean): void => chip.setAttribute('aria-pressed', String(on));
const pressed = (chip: Element): boolean => chip.getAttribute('aria-pressed') === 'true';

/** Presses one chip of its row alone, or lets it go; tells whether it is pressed now. */
export function pressAlone(chip: HTMLElement): boolean {
  const on = !pressed(chip);
  for (const other of chip.parentElement!.querySelectorAll('[aria-pressed]'))
    press(other, other === chip && on);
  return on;
}

/** One of several; a second tap takes it back. */
export const qzwChoose = (key: string, value: string | number, chip: HTMLElement): void =>
  qzwQA(key, pressAlone(chip) ? value : '');

/** Any of several, in the order in which they stand. */
export function qzwTick(key: string, chip: HTMLElement): void {
  press(chip, !pressed(chip));
  const all = [...chip.parentElement!.querySelectorAll<HTMLElement>('[aria-pressed=true]')];
  qzwQA(
    key,
    all.map(({ dataset }) => dataset.v),
  );
}

/** Something is typed beside a button that takes it. */
export const qzwType = (name: string, text: string): void => holdTyped({ [name]: text });

/** Adds what somebody typed beside the choices. */
export function qzwOwn(key: string, button: HTMLElement): void {
  const typed = button.parentElement!.querySelector('input')!.value.trim().slice(0, 40);
  const chosen = qzwSess?.it?.attrs[key];
  const list = Array.isArray(chosen) ? chosen : [];
  if (!typed || list.includes(typed)) return;
  qzwQA(key, [...list, typed]);
  holdTyped({ [key]: '' });
  qzwRender();
}
