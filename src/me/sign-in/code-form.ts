import './sign-in.css';
import { type Html, html, label, type Part } from '../../shell/markup';
import { draw } from '../../shell/page';
import { field, input } from '../../shell/parts/form';
import { type Layer, panelOf } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import type { CodeSent } from '../types';

/** Forms that first send a code to somebody and then ask for it. */

/** The part that shows once the code is on its way, and the form's button. */
export const codePart = (button: Word, more?: Part): Html =>
  html`<div data-code hidden>${more}${field('code', 'code', 'Code')}</div><p class="in-note" role="status"></p
  ><button class="btn gold wide">${label(button)}</button>`;

/** Who makes an account with a code says their name: others read it on what they book, sell or sail. */
export const newName = (): Html => field('name', 'name', 'Your name (new accounts)', { enter: 'next' });

const part = (form: HTMLFormElement): HTMLElement => form.querySelector('[data-code]')!;

/** Where the code is: who has asked often goes on with the one that they have. */
export const whereCodeIs = (
  { to, earlier }: Pick<CodeSent, 'to' | 'earlier'>,
  sent = html`Code sent to ${to}.`,
): Html => (earlier ? html`Your code from ${earlier} still works: look for it in your messages.` : sent);

/** Whether the form has come to the code. */
export const waitsForCode = (form: HTMLFormElement): boolean => !part(form).hidden;

/** Goes on to the code. `given` is the code itself, where the server sends none. */
export function askCode(
  form: HTMLFormElement,
  given: string | undefined,
  note: Html,
  button: Word = 'Sign in',
): void {
  part(form).hidden = false;
  draw(form.querySelector('.in-note'), note);
  draw(form.querySelector('.btn.wide'), label(button));
  const code = input(form, 'code');
  if (given) code.value = given;
  setTimeout(() => {
    // Whoever writes their name already goes on with it.
    if (!part(form).contains(document.activeElement)) code.focus({ preventScroll: true });
  }, 50);
}

/** Puts the keyboard into a sheet's field when the sheet has come up. */
export function focusSoon(layer: Layer, name: string): void {
  setTimeout(
    () => panelOf(layer)?.querySelector<HTMLInputElement>(`[name="${name}"]`)?.focus({ preventScroll: true }),
    80,
  );
}
