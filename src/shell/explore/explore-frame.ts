import { closeOverlay, overlayOpen } from '../back/overlays';
import { hookPoint } from '../hooks';
import { ki } from '../icons/icons';
import { X_LOGO, X_MIC } from '../icons/pictures';
import { html } from '../markup';
import { allBuilt, built, call, run, tap } from '../operations-table';
import { $, insert } from '../page';
import { closeSheet } from '../sheets/sheets';
import { S } from '../state';
import { L } from '../text';
import { drawNav } from '../views/nav';
import { viewHead } from '../views/view-head';
import { go, shownView, viewOf } from '../views/views';
import { xsDragInit } from './explore-drag';
import { drawChips, guiding, xAreaName, xCat, xsRender, xsSnap } from './explore-sheet';
import { XS } from './explore-state';

/** The map tab's own frame: the search bar with its chips, and the explore sheet. */

function topBar(map: HTMLElement): void {
  insert(
    map,
    'append',
    html`<div id="xTop"><div id="xSearch" role="search"><button class="x-logo" title="Marhalo Zandrel — home" ${tap(
      'xHome',
    )}><img src="${X_LOGO}" alt="Marhalo Zandrel"></button><button class="x-find" ${tap('xSearchOpen')}
      >Search Zandrel or ask Yavo</button>${
        !built('xSearchOpen') &&
        html`<p class="x-name"><b>Marhalo Zandrel</b> The soul of the Swahili coast</p>`
      }<button class="x-mic" title="Speak to Yavo" ${tap('xVoice')}>${X_MIC}</button></div
      ><div id="xChips" class="chips"></div></div>`,
  );
  drawChips();
}

function exploreSheet(view: HTMLElement): void {
  insert(
    view,
    'append',
    html`<section id="xs" aria-label="Explore"><div class="xs-fabs"><button title="Centre on me" ${tap('centreMe')}>${ki(
      'locate',
    )}</button></div><button class="xs-grab" aria-label="Move the sheet" ${tap('xsStep')}><i></i></button
      ><div id="xsBody"></div></section>`,
  );
}

/** Headers of the views that stand in the page from the start. */
function viewHeads(): void {
  const heads: [tab: string, title: string, back?: string][] = [
    ['gundua', L('Listings', 'Orodha')],
    ['mpango', 'Plan your Zandrel', 'ramani'],
    ['jamii', 'Community', 'ramani'],
    ['trips', 'Bookings', 'mimi'],
  ];
  for (const [tab, title, back] of heads) {
    const view = $(`v-${tab}`)!;
    if (!view.querySelector('.xtab-h'))
      insert(view, 'prepend', viewHead(title, back ? call('go', back) : undefined));
  }
}

/** Looks whether the map now shows another area, ms. */
const AREA_CHECK = 2500;

/** Builds the frame, once. */
export function xShellInit(): void {
  const map = $('mapwrap');
  if (!map || $('xTop')) return;
  topBar(map);
  exploreSheet($('v-ramani')!);
  insert(
    $('views')!,
    'append',
    html`<section class="view" id="v-trips" aria-label="Bookings"><div class="pad" id="tripsBody"></div></section>`,
  );
  viewHeads();
  xsDragInit();
  drawNav();
  xsRender();
  xsSnap('peek', true);
  addEventListener('resize', () => xsSnap(XS.state, true));
  setInterval(() => {
    if (S.tab === 'ramani' && XS.mode === 'home' && !XS.dragging && xAreaName() !== XS.area) xsRender();
  }, AREA_CHECK);
}

function backToMap(): void {
  closeSheet();
  closeSheet('sheet2');
  for (const id of ['xsrch', 'xyavo'] as const) if (overlayOpen(id)) closeOverlay(id);
  if (S.tab !== 'ramani' || shownView() !== viewOf('ramani')) go('ramani');
  XS.hist = [];
  if (XS.mode !== 'home') xCat(null);
  else xsRender();
  xsSnap('peek');
}

/** The Explore button of the bar. */
export const xExplore = hookPoint('xExplore', backToMap, [
  'map flown home',
  'saved map view',
  'map layers',
  'boats tab',
  'tab of interest',
]);

/** The logo buttons: the same, and the map flies home. */
export function xHome(): void {
  backToMap();
  const home = call('goHome', 500);
  if (!guiding() && allBuilt(home)) run(home);
}
