import '../../shell/parts/steps.css';
import { DB } from '../../places/catalogue/db';
import { itemBySrv } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { v5Packs } from './packages';

/** The team puts a package together. */

/** Server ids in the order in which they were ticked. */
let pick: number[] = [];
let wanted = '';

const MOST = 20;
const USUAL = '10';

export function v5PackNew(): void {
  pick = [];
  wanted = '';
  openSheet(
    html`<button class="link" ${tap('v5Packs')}>‹ Back</button>${sheetHead(html`+ Package`)}<form novalidate ${on(
      'submit',
      'v5PackSave',
      self,
    )}>${field('text', 'title', html`Title`, {
      placeholder: html`Sunset sail + dinner + boat back`,
      enter: 'next',
      more: html`maxlength="100"`,
    })}${field('text', 'line', html`Line`, { enter: 'next', more: html`maxlength="200"` })}${field(
      'text',
      'pct',
      html`Discount %`,
      { value: USUAL, enter: 'next', more: html`type="number" inputmode="numeric" min="0" max="90"` },
    )}${field('text', 'find', html`Find listings`, {
      placeholder: html`sunset, dinner, boat…`,
      more: on('input', 'v5PackFind', value),
    })}<div id="pkFound"></div><button class="btn gold wide">Save package</button></form>`,
  );
}

const tick = ({ srvId, name, price }: CatalogueItem): Html =>
  html`<label class="check"><input type="checkbox" ${pick.includes(srvId!) && 'checked'} ${on('change', 'v5PackTick', srvId!)}><span>${name} · ${money(price)}</span></label>`;

/** What has been ticked stays on top, whatever is looked for next. */
export function v5PackFind(text: string): void {
  wanted = text.trim().toLowerCase();
  const chosen = pick.flatMap(id => itemBySrv(id) ?? []);
  const found = DB.items.filter(
    ({ srvId, name, price }) =>
      srvId && price > 0 && !pick.includes(srvId) && wanted && name.toLowerCase().includes(wanted),
  );
  draw($('pkFound'), html`${[...chosen, ...found.slice(0, MOST)].map(tick)}`);
}

export function v5PackTick(id: number): void {
  pick = pick.includes(id) ? pick.filter(one => one !== id) : [...pick, id];
}

export const v5PackSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'find', async () => {
    await api('POST', 'team/bundles', {
      title: typed(form, 'title'),
      line: typed(form, 'line'),
      pct: Number(typed(form, 'pct')),
      items: pick,
    });
    toast(html`Saved`);
    await v5Packs();
  });
