import './work-card.css';
import { emblem, type Html, html } from '../markup';

/** Something that somebody decides about, with its buttons. */
export const workCard = (icon: string, title: Html, line: Html, buttons: Html, done = false): Html =>
  html`<article class="ap-c ${done && 'done'}"><span class="ap-i">${emblem(icon)}</span><div><b>${title}</b><p class="mut">${line}</p></div><div class="ap-b">${buttons}</div></article>`;

/** It is decided: the card of the button stays, and takes no more taps. */
export function workDone(button: Element): void {
  const card = button.closest('.ap-c')!;
  card.classList.add('done');
  for (const one of card.querySelectorAll('button')) one.disabled = true;
}
