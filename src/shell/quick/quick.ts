import '../parts/tiles.css';
import './quick.css';
import { ki } from '../icons/icons';
import { type Html, html, join, label } from '../markup';
import { call, tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { countBadge } from '../parts/count-badge';
import { v341H } from '../parts/section-head';
import { S } from '../state';
import { v30View } from '../views/view-head';
import { screen, shownView } from '../views/views';
import { countUse, isOwn, sectionsNow, unfolded, v35QNames, v35Tiles } from './first-tiles';
import { coverView, newBehind, V33 } from './quick-sheet';
import type { QuickSection, QuickTile } from './sections';
import { bindPull, stay } from './slide';

/** The Quick screen: what people do most, one tap away. */

const tileButton = ({ icon, name, action }: QuickTile): Html =>
  html`<button data-k="${String(name)}" ${tap(call('quickUsed', name), action)}>${ki(icon)}<b>${label(name)}</b>${countBadge(newBehind(name))}</button>`;

const grid = (tiles: readonly QuickTile[]): Html | false =>
  tiles.length > 0 && html`<div class="qk-grid">${tiles.map(tileButton)}</div>`;

const section = ({ title, tiles, more }: QuickSection): Html =>
  html`<section>${title && v341H(title)}${grid(tiles)}${more}</section>`;

const moreButton = (count: number): Html =>
  html`<button class="v35-more" aria-expanded="${String(!!unfolded.get())}" ${tap('v35QAll')}>${
    unfolded.get() ? html`${ki('close')}Show less` : html`${ki('more')}View more (${count})`
  }</button>`;

/** The tiles that stand first, and the button for the long list. */
function shortcuts(tiles: Map<string, QuickTile>): Html {
  const first = v35QNames(tiles).map(name => tiles.get(name)!);
  return html`${v341H(
    isOwn(tiles) ? 'Your shortcuts' : 'Most used in Zandrel',
    html`<button ${tap('v35QEdit')}>Customise</button>`,
  )}${grid(first)}${moreButton(tiles.size)}`;
}

const at = (place: QuickSection['place'], sections: readonly QuickSection[]): Html[] =>
  sections.filter(one => one.place === place).map(section);

/** It is drawn only while it shows. */
const longList = (sections: readonly QuickSection[]): Html[] =>
  unfolded.get() ? at(undefined, sections) : [];

function drawQuick(): void {
  const sections = sectionsNow();
  draw(
    $('quickBody'),
    html`${at('top', sections)}<section id="v35Q8">${shortcuts(v35Tiles(sections))}</section><div id="v35All">${longList(
      sections,
    )}</div>${at('foot', sections)}`,
  );
}

export const v35Q8 = (): void => draw($('v35Q8'), shortcuts(v35Tiles()));

/** Shows or folds the long list. */
export function v35QAll(): void {
  unfolded.set(unfolded.get() ? 0 : 1);
  v35Q8();
  draw($('v35All'), join(longList(sectionsNow())));
  if (unfolded.get()) $('v35All')!.scrollIntoView({ behavior: 'smooth' });
}

export const quickUsed = countUse;

/** Opens the Quick screen; on a phone it comes as a sheet over the view that is shown. */
export function quickOpen(): void {
  if (S.tab !== 'quick') Object.assign(V33, { prev: shownView(), prevTab: S.tab });
  stay();
  screen('quick', drawQuick);
  v30View('quick', 'Quick actions').parentElement!.scrollTop = 0;
  if (!$('v33Dim')) makeSheet($('v-quick')!);
}

/** The same with its long list. */
export function allQuickLinks(): void {
  unfolded.set(1);
  quickOpen();
}

function makeSheet(view: HTMLElement): void {
  insert(
    view,
    'after',
    html`<button id="v33Dim" aria-label="Close" tabindex="-1" ${tap('v33QClose')}></button>`,
  );
  bindPull(view);
  // A phone that is turned may be wide enough for both.
  addEventListener('resize', coverView);
}
