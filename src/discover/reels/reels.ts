import './reels.css';
import type { FeedEntry } from '../../places/types';
import {
  closeOverlay,
  coverLower,
  hideOverlay,
  overlayCloser,
  overlayOpen,
  showOverlay,
} from '../../shell/back/overlays';
import { stepsAside } from '../../shell/back/step-aside';
import { type Html, html, join } from '../../shell/markup';
import { $, clear, draw, insert } from '../../shell/page';
import { S, type TabId } from '../../shell/state';
import { storedJson } from '../../shell/storage/stored';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { shownView } from '../../shell/views/views';
import { v36Seen } from '../feed/news';
import { hidePanel } from '../feed/panel';
import { fitAll, v336Fit } from '../feed/wide-picture';
import { V36 } from '../state';
import { barMarkup, paintSound, v36Hint } from './reel-bar';
import { v36Build, v36Find } from './reel-groups';
import { pages, v36Open } from './reel-pages';
import { emptyAll, scrolled, v336Roll } from './reel-window';

/** Reels: one thing a screen, one flick each. Opens and closes them. */

const lastSeen = storedJson<Pick<FeedEntry, 't' | 'id'> | null>('qz36-at', null);

const frame = (): Html =>
  html`<section id="v30R" role="dialog" aria-modal="true" aria-label="Reels">${barMarkup()}<div id="krBar"></div><div id="v30RP" role="group" tabindex="-1"></div><p id="krHint" hidden></p><p id="k6x" role="status"></p></section>`;

const slots = (from: number, to?: number): Html =>
  join(
    V36.flat.slice(from, to).map(({ k }) => html`<article class="v30-media" data-k="${k}" inert></article>`),
  );

/** So many reels after the first one are there at once; the others come a moment later. */
const AT_ONCE = 30;

/** Opens the reels at a place of the list; false when there is nothing to play. Discover has a place for them even then. */
export function openAt(place: number): boolean {
  const k = Math.min(Math.max(0, place), V36.flat.length - 1);
  if (k < 0 && V36.from !== 'discover') {
    toast(html`Nothing to show here yet`);
    return false;
  }
  if (!$('v30R')) {
    insert($('frame')!, 'append', frame());
    listen(pages());
  }
  S.tab = 'reels';
  showOverlay('v30R');
  // The tap is answered at once; the reels follow in turns short enough for the next finger.
  setTimeout(() => drawList(k));
  return true;
}

function drawList(k: number): void {
  if (!v36Open()) return;
  emptyAll();
  V36.cur = -1;
  void import('./reel-choice').then(({ k30ReelBar }) => k30ReelBar());
  if (k < 0) return draw(pages(), html`<p class="rl-none">Nothing here yet.</p>`);
  draw(pages(), slots(0, k + AT_ONCE));
  fitAll(pages());
  v336Roll(k, true);
  setTimeout(() => opened(k + AT_ONCE));
}

/** What has time until the first reel is seen. */
function opened(rest: number): void {
  if (!v36Open()) return;
  pages().focus({ preventScroll: true });
  insert(pages(), 'append', slots(rest));
  coverLower();
  drawNav();
  paintSound();
  v36Hint();
  v36Seen('discover');
}

/** Opens the reels at an entry of a group. */
export function v36Reels(group = 0, at = 0): boolean {
  const groups = v36Build();
  const chosen = groups[Math.min(Math.max(0, group), groups.length - 1)];
  return openAt((chosen?.k0 ?? 0) + Math.min(Math.max(0, at), (chosen?.l.length ?? 1) - 1));
}

/** Opens the reels where they were left. */
export function v31ReelsTab(): void {
  V36.from = 'discover';
  v36Build();
  const last = lastSeen.get();
  openAt(last ? v36Find(last) : 0);
}

/** Opens the reels at a thing; false when it has none. */
export function openEntry(entry: Pick<FeedEntry, 't' | 'id'>): boolean {
  v36Build();
  const k = v36Find(entry);
  return k >= 0 && openAt(k);
}

/** Closes the reels. */
export function v30RClose(): void {
  if (!v36Open()) return;
  const entry = V36.flat[V36.cur];
  if (entry) lastSeen.set({ t: entry.t, id: entry.id });
  hidePanel('krPick');
  emptyAll();
  clear($('krBar')!);
  Object.assign(V36, { cur: -1, from: '' });
  S.tab = (shownView()?.id.slice(2) ?? 'ramani') as TabId;
  hideOverlay('v30R');
  if (!goingBack && overlayOpen('xsrch')) closeOverlay('xsrch');
  drawNav();
}

/** Back leads to the search that found them; whoever goes on to something else leaves that too. */
let goingBack = false;
function backOut(): void {
  goingBack = true;
  v30RClose();
  goingBack = false;
}

/** The same reel comes back, with the same ones around it. */
function aside(): (() => void) | undefined {
  if (!v36Open()) return undefined;
  const { from, flat, cur } = V36;
  const f = { ...V36.f };
  const entry = flat[cur];
  backOut();
  return () => {
    Object.assign(V36, { from, f });
    v36Build();
    openAt(entry ? v36Find(entry) : 0);
  };
}

// ---- what the list of pages tells ----

const pictureOf = ({ target }: Event): HTMLImageElement | null =>
  target instanceof HTMLImageElement && target.closest('.k6s') ? target : null;

/** A film may have a picture under it, which then stands alone. */
function lost({ target }: Event): void {
  const slide = (target as Element).closest<HTMLElement>('.k6s');
  const under = target instanceof HTMLVideoElement && (target.poster || slide?.style.backgroundImage);
  if (!under) slide?.classList.add('bad');
}

let resizing: ReturnType<typeof setTimeout> | undefined;

/** The reel in view stays in view when the phone is turned. */
function resized(): void {
  if (!v36Open()) return;
  v336Roll(V36.cur, true);
  clearTimeout(resizing);
  resizing = setTimeout(() => fitAll(pages()), 250);
}

function listen(list: HTMLElement): void {
  overlayCloser('v30R', backOut);
  stepsAside('v30R', aside);
  list.addEventListener('scroll', ({ target }) => target === list && scrolled(), { passive: true });
  list.addEventListener(
    'load',
    event => {
      const picture = pictureOf(event);
      if (picture) v336Fit(picture);
    },
    true,
  );
  list.addEventListener('error', lost, true);
  addEventListener('resize', resized);
  // The first finger waits for nothing: this small module comes with the reels.
  void import('./reel-gestures').then(({ listenToFingers }) => listenToFingers(list));
}
