import type { Closed } from '../back/back';
import { openOverlays } from '../back/overlays';
import { asReturn, returning } from '../back/returning';
import { allAside } from '../back/step-aside';
import { XS } from '../explore/explore-state';
import { after, around, below, provider } from '../hooks';
import { ki } from '../icons/icons';
import { html } from '../markup';
import { call, run, tap } from '../operations-table';
import { $, insert } from '../page';
import { anySheet } from '../sheets/sheets';
import { mayLeave } from '../sheets/unsent';
import { S, type TabId } from '../state';
import { drawNav } from './nav';
import { redraw } from './redraw';
import { shownView, showView, viewOf } from './views';

/** A full-screen view as it was left. */
interface ViewSnapshot {
  /** The view element's id. */
  id: string;
  tab: TabId;
  /** Scroll offset of the view and of the body that scrolls in it, px. */
  y: number;
  y2: number;
  /** The business that the business page showed. */
  biz: string | null;
  /** Brings back what lay over it. */
  again?: () => void;
  /** That made way for a sheet: back from the sheet leads to it at once. */
  behind?: boolean;
}

/** The views that were left, newest last, those that back has left behind for the forward button, and the device. */
export const V34 = {
  stack: [] as ViewSnapshot[],
  fwd: [] as ViewSnapshot[],
  /** Where the app runs: in the Android app, installed from the browser, or as a page. */
  env: 'web' as 'app' | 'pwa' | 'web',
  phone: false,
};

/** Back leads to none of the pages that were left: they were another person's. */
export const forgetPages = (): void => void Object.assign(V34, { stack: [], fwd: [] });

const KEEP = 40;

/** Views that never show a back button in their header. */
const V34_MAIN: TabId[] = ['ramani', 'discover', 'plan', 'mimi', 'quick', 'reels'];

/** The slug of the business that the business page holds. */
export const shownBusiness = provider((): string | null => null);

const scroller = (view: Element): Element | null => view.querySelector('.pad, .v30-pad');

export function v34Snap(): ViewSnapshot | null {
  const view = shownView();
  if (!view) return null;
  const biz = view.id === 'v-biz' ? shownBusiness() : null;
  return { id: view.id, tab: S.tab, y: view.scrollTop, y2: scroller(view)?.scrollTop ?? 0, biz };
}

function keep(left: ViewSnapshot): void {
  V34.stack.push(left);
  V34.stack.splice(0, V34.stack.length - KEEP);
  V34.fwd = [];
}

function record(tab: TabId): void {
  const from = shownView();
  const to = viewOf(tab);
  if (returning.on || !from || from === to || from.id === 'v-quick' || to.id === 'v-quick') return;
  keep(v34Snap()!);
}

/** Shows a page that is opened from anywhere: back leads to the view as it was, with all that lay over it. */
export function openFromHere(show: () => void): void {
  if (returning.on) return show();
  const again = allAside();
  const left = v34Snap();
  const before = V34.stack.at(-1);
  show();
  // The same view may show another business now.
  if (left && left.id === shownView()?.id && (again || left.biz !== shownBusiness())) keep(left);
  const kept = V34.stack.at(-1);
  if (!kept || kept === before) return;
  kept.again = again;
  kept.behind = kept === left && anySheet();
  // Whoever closes the place has what lay over the map again.
  if (S.tab === 'ramani' && XS.mode === 'place') opened = { places: XS.hist.length, views: V34.stack.length };
}

let follows = false;
/** A link is followed, from wherever somebody is: the view that it opens comes before what lies over it. */
export const linkFollowed = (): void => {
  follows = true;
};

function scrollBack(view: HTMLElement, snap: ViewSnapshot): void {
  const put = (): void => {
    view.scrollTop = snap.y;
    const body = scroller(view);
    if (body) body.scrollTop = snap.y2;
  };
  put();
  requestAnimationFrame(put);
  setTimeout(put, 120);
}

/** Puts a page back as it was left. */
export function v34Restore(snap: ViewSnapshot): void {
  asReturn(() => {
    const view = $(snap.id);
    if (!view || snap.id === 'v-ramani') {
      below('go', 'view back stack')('ramani');
      return snap.again?.();
    }
    S.tab = snap.tab;
    view.style.transform = '';
    showView(view);
    drawNav();
    if (snap.biz && snap.biz !== shownBusiness()) run(call('v31Biz', snap.biz));
    scrollBack(view, snap);
    snap.again?.();
  });
  // It was left in another language, or with another cart.
  if ($(snap.id)?.lang !== S.lang || snap.tab === 'k42c') redraw();
  v34Head();
}

/** Moves to the newest view of one list and puts the present one on the other. */
function move(from: ViewSnapshot[], to: ViewSnapshot[]): Closed {
  const snap = from.pop();
  if (!snap) return 0;
  const here = v34Snap();
  if (here) to.push(here);
  v34Restore(snap);
  return 1;
}

const v34Back = (): Closed => move(V34.stack, V34.fwd);
export const v34Fwd = (): Closed => move(V34.fwd, V34.stack);

/** A back button in the header of a view that was opened from another. */
export function v34Head(): void {
  const view = shownView();
  const head = view?.querySelector('.xtab-h');
  if (!head || view!.id === 'v-ramani' || view!.id === 'v-quick') return;
  const wanted = V34.stack.length > 0 && !V34_MAIN.includes(view!.id.slice(2));
  const button = head.querySelector('.v34-bk');
  head.classList.toggle('v34-hb', wanted);
  if (wanted && !button)
    insert(
      head,
      'prepend',
      html`<button class="v34-bk" aria-label="Back" ${tap('qzBack')}>${ki('back')}</button>`,
    );
  if (!wanted) button?.remove();
}

function back(next: () => Closed): Closed {
  const covered = anySheet() || openOverlays().length > 0;
  const view = shownView()?.id;
  const inExplore = view === 'v-ramani' && XS.mode !== 'home';
  if (covered || view === 'v-quick' || inExplore) {
    const closed = next();
    const isClosed = covered && !inExplore && !anySheet() && !openOverlays().length;
    if (isClosed && V34.stack.at(-1)?.behind) v34Back();
    return closed;
  }
  if (!mayLeave(shownView())) return 1;
  return v34Back() || next();
}

/** A place that was opened from another view, by how many places and views lay behind it then. */
let opened: { places: number; views: number } | null = null;

function noteWhence(next: (kind: string, id: string) => void, kind: string, id: string): void {
  const { tab } = S;
  if (tab === 'ramani' && XS.mode !== 'place') opened = null;
  next(kind, id);
  if (tab !== 'ramani' && S.tab === 'ramani') opened = { places: XS.hist.length, views: V34.stack.length };
}

/** Who closes that place is back in the view that it was opened from. */
function returnWhence(): void {
  if (!opened || XS.hist.length >= opened.places) return;
  const { views } = opened;
  opened = null;
  if (S.tab === 'ramani' && V34.stack.length === views) v34Back();
}

export function installViewStack(): void {
  around('go', 'view back stack', (next, tab) => {
    const show = (): void => {
      record(tab);
      next(tab);
      v34Head();
    };
    // Places on the map see to that by themselves.
    const comesForward =
      follows && tab !== S.tab && tab !== 'ramani' && (anySheet() || openOverlays().length > 0);
    follows = false;
    if (comesForward) openFromHere(show);
    else show();
  });
  around('qzBack', 'view back stack', back);
  around('xPlace', 'view it came from', noteWhence);
  after('xPlaceClose', 'view it came from', returnWhence);
}
