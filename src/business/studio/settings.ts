/*
 * Shows what a business still lacks and lets its owner delete it. stuSettings leaves an empty box
 * that stuFinLoad fills, so the markup must be on the page first. The loaded steps stay in
 * STU.fin, and a tap on one carries only its index back to stuFinGo. Deletion asks for the typed
 * name and then for a yes before anything is sent.
 */
import { DB } from '../../places/catalogue/db';
import { dropFeed } from '../../places/feed/feed-state';
import { finishing } from '../../places/finishing/finishing';
import { readAccount } from '../../server/account/account';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { isSure } from '../../shell/parts/ask';
import { closeSheet, closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';
import type { Finishing, FinishStep, ProviderProfile } from '../types';
import { fieldText } from './fields';
import { STU } from './state';

/** What is still missing, and the end of a business. */

export const stuSettings = ({ name, reach }: ProviderProfile): Html =>
  html`<div id="stuFin"></div>${!reach && end(name)}`;

const end = (name: string): Html =>
  html`<h3>Delete this business</h3><section class="ck-e bad"><p>Deletes ${name}, its page and all its listings, rooms and options for good. If it has bookings it is closed instead, so the money records stay.</p><label class="field">Type the business name to confirm<input name="confirm" autocomplete="off" placeholder="${name}"></label><button class="btn wide danger" ${tap(
    'stuDelete',
    self,
  )}>Delete this business</button></section>`;

// ---- what finishes it ----

export async function stuFinLoad(): Promise<void> {
  const box = $('stuFin');
  // Without an answer the rest of the tab still works.
  STU.fin = await api<Finishing>('GET', ofBusiness(STU.p!.slug, 'provider/finish')).catch(() => null);
  if (STU.fin) draw(box, finishing(STU.fin, lead));
}

/**
 * A tab wins over an item; a step with neither gets no tap.
 */
function lead({ tab, item }: FinishStep, index: number): Html | undefined {
  if (tab) return tap('stuTab', tab);
  return item ? tap('stuFinGo', index) : undefined;
}

const LAST_STEP = 9;

export function stuFinGo(index: number): void {
  // The index points into the list that was drawn, so STU.fin must keep its order. A step without
  // a number opens at LAST_STEP.
  const { item: id, step = LAST_STEP, key } = STU.fin!.steps[index]!;
  closeSheet();
  void run(call('qzwOpen', { id, step, as: STU.p!.slug, units: key === 'units' }));
}

// ---- the end ----

export async function stuDelete(button: HTMLButtonElement): Promise<void> {
  const { name, slug } = STU.p!;
  const typed = fieldText('confirm');
  // Case and outer spaces of the saved name do not matter: "blue dhow" confirms "Blue Dhow ".
  if (typed.toLowerCase() !== name.trim().toLowerCase())
    return toast(html`Type the business name exactly to confirm`);
  if (!(await isSure(html`Delete ${name} for good?`, { yes: html`Delete it` }))) return;
  const done = await sendOnce(button, async () => {
    const path = ofBusiness(slug, `provider/${encodeURIComponent(slug)}/delete`);
    const { hidden_instead } = await api<{ hidden_instead?: boolean }>('POST', path, { confirm: typed });
    // The listings are removed from memory at once, also when the business was closed instead of
    // deleted.
    DB.items = DB.items.filter(({ shop }) => shop?.slug !== slug);
    dropFeed();
    toast(hidden_instead ? html`It has bookings, so it is closed instead` : html`Deleted for good`);
  });
  // Without success the sheet stays open and the account is not read again.
  if (!done) return;
  closeSheetOf(button);
  SV.as = '';
  // The business is gone, whether or not this answers.
  await readAccount().catch(() => {});
  rerender();
}
