import { XS } from '../explore/explore-state';
import { after, around } from '../hooks';
import { type Action, call, run } from '../operations-table';
import { $ } from '../page';
import { anySheet } from '../sheets/sheets';
import { S, type TabId } from '../state';
import { V34, v34Fwd, v34Snap } from '../views/view-stack';
import { go, shownView } from '../views/views';
import type { Closed } from './back';
import { openOverlays } from './overlays';
import { asReturn, returning } from './returning';

/** The main tabs that were looked at before this one, so that back returns to them. */
export const trail = {
  /** Tabs that are recorded. */
  MAIN: ['ramani', 'discover', 'plan', 'mimi', 'cart', 'trips'] as TabId[],
  /** How a tab is drawn again when back returns to it; the others are just shown. */
  OPEN: {
    ramani: call('xExplore'),
    discover: call('v30Discover'),
    plan: call('planAgain'),
    cart: call('v30Cart'),
  } as Record<TabId, Action>,
  cur: 'ramani' as TabId,
  tabs: [] as TabId[],
};

const KEEP = 20;
/** These count as the tab from which they were opened. */
const PASSING = ['reels', 'biz', 'quick'];

function remember(tab: TabId): void {
  const { tabs, MAIN } = trail;
  if (MAIN.includes(tab) && tabs.at(-1) !== tab) tabs.push(tab);
  tabs.splice(0, tabs.length - KEEP);
}

function record(): void {
  const { cur, MAIN } = trail;
  if (PASSING.includes(S.tab) || S.tab === cur || !MAIN.includes(S.tab)) return;
  if (!returning.on) remember(cur);
  trail.cur = S.tab;
}

const COVERS = ['v38N', 'k327pk', 'k331lb', 'krPick', 'k6rv', 'v31Sh'];

/** The screen is a plain main tab with nothing open over it. */
export const v338Base = (): boolean =>
  !anySheet() &&
  !openOverlays().length &&
  !COVERS.some(id => $(id)?.classList.contains('on')) &&
  shownView()?.id === `v-${S.tab}` &&
  trail.MAIN.includes(S.tab) &&
  (S.tab !== 'ramani' || XS.mode === 'home');

function back(next: () => Closed): Closed {
  // What was left last comes before the tab under it: results, the checkout, the page of a business, and a list that lay over
  // the view.
  const left = V34.stack.at(-1);
  const isPage = left && ![...trail.MAIN, 'reels'].includes(left.tab);
  // A page that back has just led from does not come a second time: it would show the same.
  const isSeen = V34.fwd.some(({ id, biz }) => id === left?.id && biz === left.biz);
  const fromPage = (isPage && !isSeen) || left?.again !== undefined;
  if (fromPage || !v338Base()) return next();
  let tab = trail.tabs.pop();
  while (tab === S.tab) tab = trail.tabs.pop();
  if (!tab) return next();
  const open = trail.OPEN[tab];
  const here = v34Snap();
  // The map comes back with the place or the list that stood open on it, and with the sheet that led to a category.
  const asLeft = tab === 'ramani' && (XS.mode !== 'home' || S.tab === 'k11h');
  asReturn(() => (open && !asLeft ? void run(open) : go(tab)));
  const at = V34.stack.findLastIndex(view => view.tab === tab);
  if (at >= 0) V34.stack.length = at;
  if (here) V34.fwd.push(here);
  return 1;
}

/** The browser's forward button: what back has left is shown again, and back leads here once more. */
export function forward(): void {
  const { cur } = trail;
  v34Fwd();
  if (trail.cur !== cur) remember(cur);
}

export function installTabTrail(): void {
  after('drawNav', 'tab trail', record);
  around('qzBack', 'tab trail', back);
}
