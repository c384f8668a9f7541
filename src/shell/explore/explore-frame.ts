import type { Word } from '../../words';
import { leaveScreens } from '../back/overlays';
import { hookPoint } from '../hooks';
import { ki } from '../icons/icons';
import { X_LOGO, X_MIC } from '../icons/pictures';
import { laidOut } from '../laid-out';
import { type Html, html } from '../markup';
import { call, run, tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { closeSheet } from '../sheets/sheets';
import { S, type TabId } from '../state';
import { k29T } from '../text/words';
import { drawNav } from '../views/nav';
import { headView } from '../views/view-head';
import { go, shownView, viewOf } from '../views/views';
import { xsDragInit } from './explore-drag';
import { drawChips, guiding, xAreaName, xCat, xsRender, xsSnap } from './explore-sheet';
import { XS } from './explore-state';

/** The map tab's own frame: the search bar with its chips, and the explore sheet. */

const searchBar = (): Html =>
  html`<button class="x-logo" title="Marhalo Zandrel — home" ${tap('xHome')}><img src="${X_LOGO}" alt="Marhalo Zandrel"></button
  ><button class="x-find" ${tap('xSearchOpen')}>Search Zandrel or ask Yavo</button><button class="x-mic mic" title="Speak to Yavo" ${tap('xVoice')}>${X_MIC}</button>`;

const exploreSheet = (): Html =>
  html`<section id="xs"><div class="xs-fabs"><button class="x-me" ${tap('centreMe')}>${ki('locate')}</button></div
  ><button class="xs-grab" ${tap('xsStep')}><i></i></button><div id="xsBody"></div></section>`;

/** What screen readers call the parts of the frame. */
const NAMES: Record<string, Word> = {
  '#v-ramani': 'Map',
  '#nav': 'Main',
  '#xs': 'Explore',
  '.x-me': 'Centre on me',
  '.xs-grab': 'Move the sheet',
};

/** The views that stand in the page from the start, and where their back button leads. */
const VIEWS: [tab: TabId, title: Word, back?: TabId][] = [
  ['gundua', 'Listings'],
  ['mpango', 'Plan your Zandrel', 'ramani'],
  ['jamii', 'Community', 'ramani'],
  ['trips', 'Bookings', 'mimi'],
];

/** What stands around the map, in the current language. */
function drawBar(): void {
  draw($('xSearch'), searchBar());
  drawChips();
  for (const [part, name] of Object.entries(NAMES))
    for (const el of document.querySelectorAll(part)) el.ariaLabel = k29T(name);
}

/** The same for the screens beside it. */
export function drawHeads(): void {
  for (const [tab, title, back] of VIEWS)
    headView($(`v-${tab}`)!, title, back ? call('go', back) : undefined);
}

/** All that stands around the screens. */
export function drawFrame(): void {
  drawBar();
  drawHeads();
}

/** Looks whether the map now shows another area, ms. */
const AREA_CHECK = 2500;

/** The map shows another area: whatever names it says so. */
export const areaChanged = hookPoint('areaChanged', (): void => {
  const heading = $('xsBody')!.querySelector('.xs-area');
  if (heading) heading.textContent = XS.area;
});

function followArea(): void {
  const area = xAreaName();
  if (area === XS.area) return;
  XS.area = area;
  areaChanged();
}

/** Builds the frame, once. */
export function xShellInit(): void {
  const map = $('mapwrap');
  if (!map || $('xTop')) return;
  insert(
    map,
    'append',
    html`<div id="xTop"><div id="xSearch" role="search"></div><div id="xChips" class="chips"></div></div>`,
  );
  insert($('v-ramani')!, 'append', exploreSheet());
  insert(
    $('views')!,
    'append',
    html`<section class="view" id="v-trips"><div class="pad" id="tripsBody"></div></section>`,
  );
  drawBar();
  xsDragInit();
  drawNav();
  addEventListener('resize', () => {
    // Before its first picture there is nothing to measure.
    if ($('xs')!.dataset.at) xsSnap(XS.state, true);
  });
  setInterval(() => {
    if (S.tab === 'ramani' && XS.mode === 'home' && !XS.dragging) followArea();
  }, AREA_CHECK);
}

/** Fills the sheet, and puts it in its place once it can be measured. Until then it does not show. */
export async function showSheet(): Promise<void> {
  xsRender();
  await laidOut();
  xsSnap('peek', true);
}

function backToMap(): void {
  closeSheet();
  closeSheet('sheet2');
  leaveScreens();
  if (S.tab !== 'ramani' || shownView() !== viewOf('ramani')) go('ramani');
  XS.hist = [];
  if (XS.mode !== 'home') xCat(null);
  else xsRender();
  xsSnap('peek');
}

/** The Explore button of the bar. */
export const xExplore = hookPoint('xExplore', backToMap, ['map flown home', 'map layers', 'boats tab']);

/** The logo buttons: the same, and the map flies home. */
export function xHome(): void {
  backToMap();
  if (!guiding()) run(call('goHome', 500));
}
