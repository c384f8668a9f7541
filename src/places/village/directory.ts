/*
 * Shows the places of the printed map as a searchable sheet with one chip for each industry.
 * Opening it builds the frame once; after that, typing redraws only the rows, and a chip redraws
 * the chips, the rows and the map. The text and the industry live in smState, so they outlast the
 * sheet and the next opening starts from them.
 */
import { searchField } from '../../shell/parts/search-field';
import './directory.css';
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { square } from '../card/square';
import { SM_COLORS, SM_EMO } from '../catalogue/tables';
import type { ShelaPlace } from '../types';
import { shelaPlaces } from './printed-map';
import { placeMarked, smState } from './printed-state';

/** Every place of the printed village map, to search and to filter by industry. */

const chip = (industry: string, text: Word, emoji?: string): Html =>
  html`<button aria-pressed="${String(smState.filter === industry)}" ${tap(
    'smDirFilter',
    industry,
  )}>${emoji && html`${emblem(emoji)} `}${label(text)}</button>`;

function chips(): Html {
  // Taken from the places themselves, so no chip leads to an empty industry; their order is that
  // of first appearance.
  const industries = [...new Set(shelaPlaces().map(({ industry }) => industry))];
  return html`${chip('all', 'All')}${industries.map(one => chip(one, one, SM_EMO[one] ?? '📍'))}`;
}

export function openShelaDirectory(): void {
  openSheet(
    html`<div id="smDir">${sheetHead(html`📖 Shela directory`, {
      sub: html`Every place on the printed Shela map — ${shelaPlaces().length} of them.`,
    })}${searchField('Search the directory', on('input', 'smDirRes', value), {
      value: smState.q,
      placeholder: 'Search a house, hotel, shop…',
    })}<div class="x-card">${xRow('🎮', 'Find it on the map', call('startFindIt'), 'A game: one place is named, you tap it')}</div><div id="smDirC" class="chip-row hscroll">${chips()}</div><div id="smDirRes"></div></div>`,
  );
  // The frame holds an empty result box, which has to be on the page before the rows can be drawn
  // into it.
  smDirRes(smState.q);
}

/** Narrows the directory, and the names on the map, to one industry. */
export function smDirFilter(industry: string): void {
  smState.filter = industry;
  // Only the chips are drawn again, not the sheet, so the search field stays as it is with what
  // was typed in it.
  draw($('smDirC'), chips());
  smDirRes(smState.q);
  // The marked place is the same as before; this is called because the map has to be redrawn for
  // the new industry.
  placeMarked();
}

const row = ({ id, no, name, industry, unsure }: ShelaPlace): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('flyToShela', id))}>${square(
    SM_COLORS[industry],
    SM_EMO[industry],
  )}<span class="x-row-t"><b>${no}. ${name}</b><small>${label(industry)}${
    unsure && html` · name to verify`
  }</small></span><span class="x-row-go" aria-hidden="true">➤</span></button>`;

/** The rows that fit the text and the chosen industry. */
export function smDirRes(text: string): void {
  smState.q = text;
  // Blanks at the ends and capitals do not count, and empty text fits every row.
  const wanted = text.trim().toLowerCase();
  // Both filters must hold. The number is matched as text, so "3" finds 3, 13 and 30.
  const rows = shelaPlaces()
    .filter(({ industry }) => smState.filter === 'all' || industry === smState.filter)
    .filter(({ name, industry, no }) => `${name} ${industry} ${no}`.toLowerCase().includes(wanted));
  draw(
    $('smDirRes'),
    rows.length ? html`<div class="x-card">${rows.map(row)}</div>` : empty(html`Nothing matches.`, false),
  );
}
