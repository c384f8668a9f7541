import './filter-button.css';
import { QZF, qzfLabel, qzfOn, v331When } from '../../places/feed/filter';
import { type Block, putAfter, xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { tap } from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';

/** The button that opens the filter and says what it leaves; with it a way out. */
export const v331FBtn = (): Html =>
  html`<div class="qzf"><button class="qzf-b" ${tap('v331Filter')}>${ki('filter')}<span>${
    qzfOn() ? html`<b>${qzfLabel()}</b> ${QZF.now?.until !== 0 && v331When()}` : html`Filter`
  }</span></button>${
    qzfOn() &&
    html`<button class="qzf-x" aria-label="Reset the filter" ${tap('qzfReset')}>${ki('close')}</button>`
  }</div>`;

/** On the map the filter shows only while it is on; there it leads to what it has found. */
const onMap = (): Html =>
  html`<div class="qzf"><button class="qzf-b" ${tap('v331Results')}>${ki('filter')}<span><b>${qzfLabel()}</b></span></button><button class="qzf-x" aria-label="Reset the filter" ${tap(
    'qzfReset',
  )}>${ki('close')}</button></div>`;

/** Draws the filter wherever it stands. */
export function v331Bar(): void {
  const search = $('xSearch');
  const place = $('qzfTop') ?? (search && insert(search, 'after', html`<div id="qzfTop"></div>`));
  draw(place, qzfOn() ? onMap() : nothing);
  if (!xIsWide() && !XS.dragging) xsSnap(XS.state);
  redraw($('qzfDv'), inFeed());
}

const inFeed = (): Html => html`<div id="qzfDv" class="${qzfOn() && 'on'}">${v331FBtn()}</div>`;

export const withFilter = (blocks: Block[]): Block[] =>
  putAfter(blocks, 'search', { name: 'filter', markup: inFeed() });
