/*
 * Opens a sheet with a search field and lists the things on the map that contain the typed text.
 * Each input event runs msRes with the field's value; it asks mapFinds for matches from three
 * sources and redraws the result box. Every match carries its own flight as an action, so a row
 * needs no knowledge of what kind of thing it shows.
 */
import { shela } from '../data/shela';
import { square } from '../places/card/square';
import { DB } from '../places/catalogue/db';
import { COLORS, EMO, SM_COLORS, SM_EMO } from '../places/catalogue/tables';
import { shelaPlaces } from '../places/village/printed-map';
import { type Html, html, label } from '../shell/markup';
import { type Action, call, on, tap, value } from '../shell/operations-table';
import { $, clear, draw } from '../shell/page';
import { empty, sheetHead } from '../shell/parts/parts';
import { searchField } from '../shell/parts/search-field';
import { openSheet } from '../shell/sheets/sheets';

/** Finds what stands on the map by its name. */

export function openMapSearch(): void {
  openSheet(
    html`${sheetHead(html`🔍 Search the map`)}${searchField('Search the map', on('input', 'msRes', value), {
      id: 'msQ',
      placeholder: 'Place, business, activity, street…',
    })}<div id="msRes"></div>`,
  );
  // The sheet may be gone again after the delay, hence the optional call.
  setTimeout(() => $('msQ')?.focus(), 150);
}

interface Found {
  emoji: string;
  colour: string;
  name: string;
  line: Html;
  fly: Action;
}

const MOST = { listings: 6, places: 8, businesses: 6 };

/** What fits the text: listings first, then the printed map, then the business directory. */
function mapFinds(text: string): Found[] {
  const wanted = text.toLowerCase();
  // The words are joined before the comparison, so numbers can be searched too: '12' finds place
  // 12 as well as 112.
  const fits = (...words: (string | number)[]): boolean => words.join(' ').toLowerCase().includes(wanted);
  // Businesses get their index before the filter, because flyToBiz looks the row up in the whole
  // list.
  return [
    ...DB.items
      .filter(({ name, area, cat }) => fits(name, area, cat))
      .slice(0, MOST.listings)
      .map(({ id, name, area, cat }) => ({
        emoji: EMO[cat] ?? '📍',
        colour: COLORS[cat] ?? '#333333',
        name,
        line: html`${area} · on the map`,
        fly: call('flyToItem', id),
      })),
    ...shelaPlaces()
      .filter(({ name, industry, no }) => fits(name, industry, no))
      .slice(0, MOST.places)
      .map(({ id, no, name, industry }) => ({
        emoji: SM_EMO[industry] ?? '📍',
        colour: SM_COLORS[industry] ?? '#9e5a26',
        name: `${no}. ${name}`,
        line: html`${label(industry)} · Shela printed map`,
        fly: call('flyToShela', id),
      })),
    ...shela
      .map((row, index) => ({ ...row, index }))
      .filter(({ name, industry }) => fits(name, industry))
      .slice(0, MOST.businesses)
      .map(({ name, industry, index }) => ({
        emoji: '🏪',
        colour: '#2b5da0',
        name,
        line: html`${label(industry)} · Shela street`,
        fly: call('flyToBiz', index),
      })),
  ];
}

/**
 * Closing comes before the flight: thenOpen gives up when a sheet is open on arrival, so the card
 * of a place or business would not appear.
 */
const row = ({ emoji, colour, name, line, fly }: Found): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), fly)}>${square(colour, emoji)}<span class="x-row-t"><b>${name}</b><small>${line}</small></span><span class="x-row-go" aria-hidden="true">➤</span></button>`;

/** Draws the results for the typed text. */
export function msRes(text: string): void {
  // Spaces around the text don't count, so 's ' is still too short and empties the box.
  if (text.trim().length < 2) return clear($('msRes'));
  const found = mapFinds(text.trim());
  draw(
    $('msRes'),
    found.length
      ? html`<div class="x-card">${found.map(row)}</div>`
      : empty(html`Nothing found — try another word.`, false),
  );
}
