/*
 * Lets the team create or change a package in one sheet. `v5PackNew` fills the module's state and
 * draws the form; searching and ticking then redraw just the list or the price line, so that the
 * typed fields stay. `v5PackSave` joins those fields with the ticked ids and sends them.
 * `v5PackNew` has to run first, since the others use its state and its sheet.
 */
import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { itemBySrv } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { wholeIn } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { Bundle } from '../offers/types';
import { listed, v5Packs } from './packages';

/** The team puts a package together. */

/** Server ids in the order in which they were ticked. */
let pick: number[] = [];
/** The package that is changed; none for a new one. */
let edited: Bundle | undefined;
let wanted = '';

/**
 * Limits the found listings that are drawn; the ticked ones come on top of that.
 */
const MOST = 20;
const USUAL = '10';

export function v5PackNew(id?: number): void {
  // Without an id, or with one that is not in `listed`, this is undefined and the form starts
  // empty at the usual discount.
  edited = listed.find(bundle => bundle.id === id);
  const { title, line, pct = USUAL, ids = [] } = edited ?? {};
  pick = [...ids];
  wanted = '';
  openSheet(
    html`${sheetHead(edited ? html`Edit` : html`+ Package`, { back: tap('v5Packs') })}<form novalidate ${on(
      'submit',
      'v5PackSave',
      self,
    )}>${field('text', 'title', html`Title`, {
      value: title,
      placeholder: html`Sunset sail + dinner + boat back`,
      enter: 'next',
      more: html`maxlength="100"`,
    })}${field('text', 'line', html`Line`, { value: line, enter: 'next', more: html`maxlength="200"` })}${field(
      'whole',
      'pct',
      html`Discount %`,
      { value: String(pct), enter: 'next', more: html`min="0" max="90" ${on('input', 'showPackPrice')}` },
    )}${field('text', 'find', html`Find listings`, {
      placeholder: html`sunset, dinner, boat…`,
      more: on('input', 'v5PackFind', value),
    })}<div id="pkFound"></div><p id="pkSum" role="status"></p><button class="btn gold wide">Save package</button></form>`,
  );
  // Both draw into the sheet, so it has to be open by now. The empty search shows what the package
  // holds already.
  v5PackFind('');
  showPackPrice();
}

/**
 * Read from the open sheet at each call; where `wholeIn` gives nothing it counts as 0.
 */
const discount = (): number =>
  wholeIn(document.querySelector<HTMLInputElement>('#sheetInner [name="pct"]')!.value) ?? 0;

/** Guests can book it as soon as it is saved: its price stands here before that. */
export function showPackPrice(): void {
  // A listing that is not found adds 0. Listings of 3000 and 4500 at 10% give 7500 and 6750; while
  // the sum is 0 the line stays empty.
  const full = pick.reduce((sum, id) => sum + (itemBySrv(id)?.price ?? 0), 0);
  const price = Math.round((full * (100 - discount())) / 100);
  draw($('pkSum'), html`${full > 0 && html`Guests pay ${money(price)} instead of ${money(full)}`}`);
}

const tick = ({ srvId, name, price }: CatalogueItem): Html =>
  html`<label class="check"><input type="checkbox" ${pick.includes(srvId!) && 'checked'} ${on('change', 'tickPackItem', srvId!)}><span>${name} · ${money(price)}</span></label>`;

/** What has been ticked stays on top, whatever is looked for next. */
export function v5PackFind(text: string): void {
  wanted = text.trim().toLowerCase();
  const chosen = pick.flatMap(id => itemBySrv(id) ?? []);
  // An empty search has to find nothing, though every name includes the empty text. Ticked
  // listings are left out here because they stand in `chosen` already.
  const found = DB.items.filter(
    ({ srvId, name, price }) =>
      srvId && price > 0 && !pick.includes(srvId) && wanted && name.toLowerCase().includes(wanted),
  );
  draw($('pkFound'), html`${[...chosen, ...found.slice(0, MOST)].map(tick)}`);
}

/**
 * The list is not redrawn, so an unticked row keeps its place until the next search.
 */
export function tickPackItem(id: number): void {
  pick = pick.includes(id) ? pick.filter(one => one !== id) : [...pick, id];
  showPackPrice();
}

const NAMES: Names<{ title: string; line: string; pct: number; items: number[] }> = {
  title: 'Title',
  line: 'Line',
  pct: 'Discount %',
  items: ['Listings', ids => ids.map(id => itemBySrv(id)?.name ?? String(id)).join(', ')],
};

const HALF = 50;

export function v5PackSave(form: HTMLFormElement): Promise<void> | void {
  const button = form.querySelector<HTMLButtonElement>('button:not([type])')!;
  // Exactly 50 is saved without this question.
  if (discount() > HALF && !sure(button, 'More than half off: save it?')) return;
  const bundle = { title: typed(form, 'title'), line: typed(form, 'line'), pct: discount(), items: pick };
  // `items` becomes the ids, to have the same shape as in `bundle`. For a new package there is no
  // `id`, which leads to POST below.
  const from = { ...edited, items: edited?.ids };
  return sendForm(form, 'find', async () => {
    const saved = await saveShared(from, bundle, NAMES, async body => {
      await (from.id ? api('PATCH', `team/bundles/${from.id}`, body) : api('POST', 'team/bundles', body));
      return true;
    });
    if (!saved) return;
    toast(html`Saved`);
    // Reads the packages afresh, so `listed` holds the saved one before it can be edited again.
    await v5Packs();
  });
}
