import './place-head.css';
import { dotted, filled, type Html, html, label, nothing, type Part } from '../../shell/markup';
import type { Word } from '../../words';

/** What is told first of a place and what can be done with it, on its card, its sheets and its page alike. */

/** In this order: what it is, where and how good; what it costs, and what is paid beside it; what holds now, such as till when it is open. */
export function headLine(about: 'is' | 'costs' | 'beside' | 'now', ...parts: Part[]): Html {
  const own = parts.filter(filled).map(part => html`<span>${part}</span>`);
  return own.length ? html`<span class="ph-${about}">${dotted(...own)}</span>` : nothing;
}

/** One button of the row below. */
export const act = (icon: Html, word: Word | Html, action: Html, main = false): Html =>
  html`<button class="${main && 'gold'}" ${action}>${icon}<span>${label(word)}</span></button>`;

export const actRow = (...buttons: Part[]): Html => html`<div class="acts hscroll">${buttons}</div>`;
