import './work-card.css';
import { emblem, type Html, html } from '../markup';

/** Something that somebody decides about, with its buttons; `code` names it among those who wait for the team. */
export const workCard = (
  icon: string,
  title: Html,
  line: Html,
  buttons: Html,
  { done = false, code, photos }: { done?: boolean; code?: string | number; photos?: Html | false } = {},
): Html =>
  html`<article class="x-box ap-c ${done && 'done'}" ${code !== undefined && html`data-code="${code}"`}><span class="ap-i">${emblem(icon)}</span><div><b>${title}</b><p class="mut">${line}</p></div>${photos}<div class="x-buttons">${buttons}</div></article>`;

/** It is decided: the card of the button stays, and takes no more taps. */
export function workDone(button: Element): void {
  const card = button.closest('.ap-c')!;
  card.classList.add('done');
  for (const one of card.querySelectorAll('button')) one.disabled = true;
}
