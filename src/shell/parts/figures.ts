import './figures.css';
import type { Word } from '../../words';
import { type Html, html, label, type Part } from '../markup';
import { type Action, tap } from '../operations-table';

/** A number that is read at a glance, with a note under it. `warns`: something waits for somebody. */
export const figure = (
  name: Word,
  value: Part,
  note?: Part,
  { warns, opens }: { warns?: boolean; opens?: Action | false } = {},
): Html =>
  html`<div class="${warns && 'warn'}"><dt>${
    opens ? html`<button ${tap(opens)}>${label(name)}</button>` : label(name)
  }</dt><dd>${value}${note && html`<small>${note}</small>`}</dd></div>`;

export const figures = (...all: Part[]): Html => html`<dl class="figs">${all}</dl>`;
