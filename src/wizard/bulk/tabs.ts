/*
 * Draws the row of tabs, the visible section and the foot buttons from one shared state. A tap
 * runs bkTab, which writes the tab into that state and has drawTabs redraw from it.
 */
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import type { Word } from '../../words';
import { BK, type Bulk, type BulkTab, productsOf } from './state';

const TABS: Record<BulkTab, [section: string, name: Word]> = {
  photos: ['bkPhotos', 'From photos'],
  sheet: ['bkSheet', 'From a product sheet'],
  table: ['bkTable', 'Check & publish'],
};

export function bkTab(tab: BulkTab): void {
  BK().tab = tab;
  drawTabs(BK());
  // Only a change of tab goes back to the top; drawTabs alone leaves this scroll position as it
  // is.
  $('qzwB')!.scrollTop = 0;
}

/** Each tab keeps what was typed and chosen in it while another one shows. */
export function drawTabs(at: Bulk): void {
  const { tab, rows } = at;
  const all = Object.entries(TABS) as [BulkTab, [string, Word]][];
  // The table is offered once it has rows, or while it is open. It comes last in TABS, so the
  // others keep their numbers without it.
  draw(
    $('qzwTabs'),
    html`${all
      .filter(([one]) => one !== 'table' || rows.length > 0 || one === tab)
      .map(
        ([one, [, name]], i) =>
          html`<button ${one === tab && 'aria-current="step"'} ${tap('bkTab', one)}>${i + 1}. ${label(name)}${
            one === 'table' && ` (${rows.length})`
          }</button>`,
      )}`,
  );
  // Has to follow the draw, which makes the button. The filter keeps the open tab even without
  // rows, so one is marked.
  $('qzwTabs')!.querySelector('[aria-current]')!.scrollIntoView({ block: 'nearest', inline: 'center' });
  for (const [one, [section]] of all) $(section)!.hidden = one !== tab;
  draw($('qzwF'), FEET[at.tab](at));
}

const close = (): Html => html`<button class="btn" ${tap('qzwClose')}>Close</button>`;

export const choosePhotos = (text: Html, look: string): Html =>
  filePicker('image', text, on('change', 'bkAddPh', self), { many: true, look });

/** What comes next lies under the thumb. */
const FEET: Record<BulkTab, (at: Bulk) => Html> = {
  photos(at) {
    const products = productsOf(at).length;
    // The button names its form, so it need not stand inside it.
    return html`${close()}${
      products
        ? html`<button class="btn gold" id="bkGo" form="bkPhF">Make ${products} [product|products]</button>`
        : choosePhotos(html`📷 Choose photos`, 'btn gold')
    }`;
  },
  sheet: close,
  table: ({ rows }) =>
    html`${close()}${rows.length > 0 && html`<button class="btn gold" id="bkPub" ${tap('bkPub')}>Publish the ticked</button>`}`,
};
