import { asReturn } from '../back/returning';
import { xsSnap } from '../explore/explore-sheet';
import { XS } from '../explore/explore-state';
import { k22Calm } from '../motion';
import { call, run } from '../operations-table';
import { $ } from '../page';
import { S } from '../state';
import { takeTouch, touchTaken } from '../touch/touch';
import { enter } from '../views/tab-keys';
import { go, shownView } from '../views/views';
import { V33, v33Sheet } from './quick-sheet';

/** The Quick sheet follows a finger that pulls it down by its head, or from the top of its list, and slides out. */

// ---- where it stands ----

/** So many px below its place, under the finger. */
function follow(by: number): void {
  const view = $('v-quick')!;
  view.style.transition = 'none';
  view.style.transform = `translateY(${by}px)`;
  $('v33Dim')!.style.opacity = String(Math.max(0, 1 - by / (0.8 * view.offsetHeight)));
}

/** It glides to its place, also when it was on its way out. */
export function stay(): void {
  clearTimeout(V33.closing);
  V33.closing = undefined;
  for (const id of ['v-quick', 'v33Dim']) $(id)?.removeAttribute('style');
  $('v-quick')?.classList.remove('v33-out');
}

const SLIDE = 220;

/** Closes the Quick screen and shows what it covered. */
export function v33QClose(): void {
  if (S.tab !== 'quick' || V33.closing) return;
  if (!v33Sheet() || k22Calm()) return uncover();
  stay();
  $('v-quick')!.classList.add('v33-out');
  V33.closing = setTimeout(() => {
    stay();
    // Another tab may have been chosen meanwhile.
    if (S.tab === 'quick') uncover();
  }, SLIDE);
}

function uncover(): void {
  const { prevTab } = V33;
  const byKeyboard = $('v-quick')!.contains(document.activeElement);
  if (prevTab === 'reels') return void run(call('v30Discover'));
  asReturn(() => go(prevTab));
  if (prevTab === 'ramani' && XS.mode === 'home') xsSnap('peek');
  if (byKeyboard) enter(shownView());
}

// ---- the finger ----

const FAR = 110;
/** A short pull closes as well when it is fast, px per ms. */
const FLICK = { px: 30, speed: 0.5 };

interface Pull {
  x: number;
  y: number;
  /** By the events' own clock: a busy page hears of them late. */
  at: number;
  byHead: boolean;
  /** How far it has come down; nothing yet while the touch may still be a scroll. */
  by?: number;
}
let pull: Pull | null = null;

function start(event: Event, { clientX: x, clientY: y }: Touch | MouseEvent, mouse: boolean): void {
  const target = event.target as Element;
  const byHead = target.closest('.xtab-h') !== null;
  const free = mouse ? byHead && !target.closest('button') : byHead || $('v-quick')!.scrollTop <= 0;
  pull = v33Sheet() && free ? { x, y, at: event.timeStamp, byHead } : null;
}

function move(event: Event, { clientX, clientY }: Touch | MouseEvent): void {
  if (!pull) return;
  const by = clientY - pull.y;
  if (pull.by === undefined) {
    const scrolls = Math.abs(clientX - pull.x) > Math.abs(by) || (by <= 0 && !pull.byHead);
    if (scrolls || touchTaken('quick')) pull = null;
    if (!pull || by <= 0 || !takeTouch('quick')) return;
  }
  if (event.cancelable) event.preventDefault();
  pull.by = Math.max(0, by);
  follow(pull.by);
}

function end({ timeStamp }: Event): void {
  const done = pull;
  pull = null;
  if (done?.by === undefined) return;
  const speed = done.by / Math.max(1, timeStamp - done.at);
  if (done.by > FAR || (done.by > FLICK.px && speed > FLICK.speed)) v33QClose();
  else stay();
}

/** Once for the view. */
export function bindPull(view: HTMLElement): void {
  const first = (event: TouchEvent): Touch => event.touches[0]!;
  view.addEventListener('touchstart', event => start(event, first(event), false), { passive: true });
  view.addEventListener('touchmove', event => move(event, first(event)), { passive: false });
  view.addEventListener('touchend', end);
  view.addEventListener('touchcancel', end);
  view.addEventListener('mousedown', event => start(event, event, true));
  addEventListener('mousemove', event => move(event, event));
  addEventListener('mouseup', end);
}
