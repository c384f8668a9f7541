/*
 * Shows today's shared sails of every kind in one sheet, with buttons to start another. Opening
 * draws whatever is already kept for this day and person, then reads from the server and draws the
 * list part again. A tap on a sail first points the shared state at that sail's kind and day, then
 * opens it.
 */
import type { SailKind } from '../sails/types';
import './sails-around.css';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { k23D } from '../sails/days';
import { K23_K } from '../sails/kinds';
import { sailsComing, sailsUnread } from '../sails/list';
import { sailCard } from '../sails/sail-card';
import { k23Open } from '../sails/sail-sheet';
import { K23 } from '../sails/state';
import { kindOrTitle } from './sailing-today';
import { readToday, todaysSails } from './today';

/** Every sail of today with seats for anybody. */

const STARTS: SailKind[] = ['sunset', 'snorkel', 'fishing', 'lunch', 'day'];

function list(reading: boolean): Html {
  const sails = todaysSails()?.filter(({ mode }) => mode === 'shared');
  // Undefined means not read yet, which differs from an empty list: it gives the waiting
  // placeholder during a read, and otherwise a line with a button to try again.
  if (!sails) return reading ? sailsComing() : sailsUnread(tap('k23Today'));
  return sails.length
    ? html`${sails.map(sail => html`<h3 class="sl-k">${kindOrTitle(sail)}</h3><ul class="sls">${sailCard(sail)}</ul>`)}`
    : html`<p class="sl-none">No shared sail is listed for today yet.</p>`;
}

const start = (kind: SailKind): Html =>
  html`<button ${tap('k23Sail', kind, k23D(0), 'shared')}>Start: ${label(K23_K[kind].name)}</button>`;

/** Today's sails that sell single seats. */
export async function k23Today(): Promise<void> {
  // When the sheet is already open, as after Try again, its list alone is redrawn and no second
  // sheet is opened.
  if (isOpen('sheet') && $('k23td')) draw($('k23td'), list(SV.on));
  else show();
  if (!SV.on) return;
  // A failed read is swallowed here because the next draw tells of it: sails kept earlier for this
  // day and person stay, and without them the line to try again appears.
  await readToday().catch(() => {});
  draw($('k23td'), list(false));
}

const show = (): void =>
  openSheet(
    html`${sheetHead(html`Shared sails today`, {
      sub: html`Every sail with seats open today. Take a seat, or start one of your own.`,
    })}<div id="k23td">${list(SV.on)}</div><div class="chip-row wraps">${STARTS.map(start)}</div>`,
  );

/** Opens one of today's sails; its list is what lies behind it. */
export function openTodaysSail(token: string): void {
  const sail = todaysSails()?.find(one => one.token === token);
  // The old list may be of another kind or day, so it is dropped. Undefined makes the list sheet
  // show its placeholder until it has read again.
  if (sail) Object.assign(K23, { kind: sail.kind, day: sail.day, list: undefined });
  void k23Open(token);
}
