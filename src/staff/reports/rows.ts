import './rows.css';
import { type Html, html, type Part } from '../../shell/markup';

/** A row of a report: what it is, how much, and more about it in a second line. */
export const row = (what: Part, much: Part, more?: Part): Html =>
  html`<div class="x-fact"><dt>${what}${more && html`<small>${more}</small>`}</dt><dd>${much}</dd></div>`;

/** Rows, or why there are none. */
export const rows = (all: readonly Html[], none?: Html): Html | undefined =>
  all.length ? html`<dl class="x-facts rp-l">${all}</dl>` : none && html`<p class="mut">${none}</p>`;

/** The same under a heading. */
export const list = (title: Html, all: readonly Html[], none?: Html): Html =>
  html`<section class="x-group"><h3>${title}</h3>${rows(all, none)}</section>`;
