/*
 * Builds the two sheets that order and narrow the results. A choice is written to V42 and the
 * results are redrawn from it. Choosing an order closes its sheet, while ticking a filter leaves
 * the sheet open and renews only the number on its button.
 */
import '../../shell/parts/steps.css';
import { type Html, html, label } from '../../shell/markup';
import { on, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { V42 } from '../state';
import { filtersHere, v42List } from './list';
import { resultsFilter, resultsRedraw } from './results';

/** The sheets that put the results in order and leave out what nobody wants. */

const SORTS: [key: typeof V42.sort, label: Word][] = [
  ['top', 'Our top picks'],
  ['pl', 'Price: lowest first'],
  ['ph', 'Price: highest first'],
  ['rv', 'Best reviewed'],
];

export const v42Sort = (): void =>
  openSheet(
    html`${sheetHead(html`Sort by`)}${SORTS.map(
      ([key, name]) =>
        html`<button class="pick-b" aria-pressed="${String(key === V42.sort)}" ${tap('sortBy', key)}><b>${label(name)}</b></button>`,
    )}`,
  );

export function sortBy(key: string): void {
  V42.sort = key as typeof V42.sort;
  closeSheet();
  resultsRedraw();
}

const filters = (): Html =>
  html`${sheetHead(html`Filters`, {
    tools: html`<button type="button" class="link" ${tap('filterNone')}>Clear all</button>`,
  })}${filtersHere().map(
    filter =>
      html`<label class="check"><input type="checkbox" ${filter.on && 'checked'} ${on('change', 'filterTick', filter.key)}><span>${label(
        filter.label,
      )} <small class="mut">${filter.count}</small></span></label>`,
  )}<div class="ct-f"><button class="btn gold wide" id="k42fb" ${tap('closeSheet')}>${showText()}</button></div>`;

function showText(): Html {
  // Called without a base, the list is reckoned anew from V42. Its length counts cards, so a
  // business folded into one entry counts once.
  const { length } = v42List();
  return html`Show ${length} [result|results]`;
}

export const v42Filter = (): void => openSheet(html`<div id="k42ff">${filters()}</div>`);

const v42FilterBtn = (): void => draw($('k42fb'), showText());

export function filterTick(key: string): void {
  // This flips the key in V42.f and must come first, as the button counts with the filters that
  // are then on.
  resultsFilter(key);
  v42FilterBtn();
}

export function filterNone(): void {
  V42.f = {};
  // Ticks and the counts beside them both depend on V42.f, so the sheet is drawn whole here.
  draw($('k42ff'), filters());
  resultsRedraw();
}
