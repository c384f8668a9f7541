/*
 * Shows the sheet where a person sees how many opened things the phone remembers, and lets them
 * set a spending limit or clear that memory. Both the form and the forget button change the stored
 * taste first, then go through one shared step that closes the sheet and redraws what depends on
 * it.
 */
import { html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { redrawForYou } from './home-section';
import { budget, forgetOpened, openedCount, v341Budget } from './taste';

/** What the suggestions follow, and how to change it. */
export function v341Mine(): void {
  const count = openedCount();
  const remembered =
    count === 0
      ? html`Nothing is remembered yet.`
      : count === 1
        ? html`This phone remembers the last 1 thing you opened, to avoid showing them again and to find more like them.`
        : html`This phone remembers the last ${count} things you opened, to avoid showing them again and to find more like them.`;
  openSheet(
    html`${sheetHead(html`My picks`, {
      sub: html`Suggestions follow the hour, where you are and what you open. The town only counts which kinds of things and which areas are opened, without a name.`,
    })}<form novalidate ${on('submit', 'saveMyPicks', self)}>${field(
      'whole',
      'budget',
      'My budget for one thing (KES) — leave empty for any',
      { value: v341Budget() ? String(v341Budget()) : '', placeholder: 'For example 5000' },
    )}<p class="mut">${remembered}</p><div class="x-two">${
      count > 0 &&
      html`<button type="button" class="btn" ${tap('forgetMyOpened')}>Forget what I opened</button>`
    }<button class="btn gold">Save</button></div></form>`,
  );
}

/** Closes the sheet; what follows the taste is drawn anew. */
function changed(): void {
  closeSheet();
  // The budget isn't among the things that drawForYou compares, so redrawForYou is needed below:
  // it clears that comparison and the section is built again.
  run(call('v341Refresh'));
  redrawForYou();
}

/**
 * The marks go before the redraw, so the new suggestions are made from an empty taste.
 */
export function forgetMyOpened(): void {
  forgetOpened();
  changed();
  toast(html`Forgotten`);
}

export function saveMyPicks(form: HTMLFormElement): void {
  // An empty field gives 0 and words give NaN; neither is above 0, so the limit is removed. 5000
  // is stored as 5000.
  const most = Number(typed(form, 'budget'));
  if (most > 0) budget.set(most);
  else budget.remove();
  changed();
}
