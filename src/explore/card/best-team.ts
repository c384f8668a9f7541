/*
 * Lets the team search for a listing and write down its best months. k27BestTeam opens the sheet
 * with an empty result area, k27BestFind fills that area with one form for each match, and
 * k27BestSave sends a form. The values shown come from what best-months holds in memory, so they
 * must be loaded before the first form is drawn.
 */
import { searchField } from '../../shell/parts/search-field';
import './best-team.css';
import { DB } from '../../places/catalogue/db';
import { qzSec } from '../../places/categories/sections';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { bestMonths, k27ExtraLoad, setBest } from './best-months';

/** The team writes down which months the owners call the best. */

/** Opens once it is known what has been written already: a field that is empty by mistake would take it off. */
export async function k27BestTeam(): Promise<void> {
  if (!(await k27ExtraLoad())) return toast(html`No signal — try again in a moment`);
  openSheet(
    html`${sheetHead(html`Best months on a card`, {
      sub: html`Write the months as the owner says them, for example "Nov to Mar". The card then shows them. Leave it empty to show nothing.`,
    })}${searchField(
      'Find a listing',
      on('input', 'k27BestFind', value),
    )}<div id="k27b" aria-live="polite"></div>`,
  );
}

/** Nobody travels for the best month of a basket. */
const seasonal = (item: CatalogueItem): boolean =>
  item.cat === 'history' || ['stay', 'boats', 'exp'].includes(qzSec(item));
/**
 * The cut comes after the filter, so it limits what is drawn and not what is searched.
 */
const MOST = 6;

/**
 * Needs a listing with a server id, which the filter in k27BestFind sees to. The id of the listing
 * in the field's id ties each label to its own input.
 */
const row = (item: CatalogueItem): Html =>
  html`<form class="k27bm" ${on('submit', 'k27BestSave', item.srvId!, self)}><label for="k27b-${item.id}">${item.name}</label><div><input id="k27b-${item.id}" name="best" maxlength="40" autocomplete="off" placeholder="Nov to Mar" aria-label="Best months for ${item.name}" value="${bestMonths(
    item,
  )}"><button class="btn gold">Save</button></div></form>`;

export function k27BestFind(text: string): void {
  const name = text.trim().toLowerCase();
  // Fewer than two letters after trimming clear the results, so one letter does not list half the
  // catalogue.
  if (name.length < 2) return draw($('k27b'), html``);
  const found = DB.items.filter(
    item => item.srvId && item.name.toLowerCase().includes(name) && seasonal(item),
  );
  draw(
    $('k27b'),
    found.length
      ? html`${found.slice(0, MOST).map(row)}`
      : html`<p class="mut">No listing with that name.</p>`,
  );
}

export const k27BestSave = (srvId: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'best', async () => {
    // The copy in memory changes only after the server has accepted the text, as a failed request
    // throws before setBest. An empty text is saved like any other, and the card then shows no
    // months.
    const best = typed(form, 'best');
    await api('POST', `admin/items/${srvId}/extra`, { best });
    setBest(srvId, best);
    toast(best ? html`Saved. The card now shows it.` : html`Taken off the card`);
  });
