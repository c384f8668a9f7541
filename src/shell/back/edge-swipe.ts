/*
 * Turns a touch that begins at the left edge into one call of `qzBack`. `start` records the touch,
 * `move` waits until it is clearly sideways and then claims it, and `end` decides by distance or
 * speed. All three share `swipe`, where null means that no touch is being followed. A stacked view
 * moves with the finger and slides out before back runs; otherwise nothing moves and only the
 * distance counts.
 */
import { steady } from '../clock';
import { k22Calm, k22Tick } from '../motion';
import { $ } from '../page';
import { anySheet } from '../sheets/sheets';
import { takeTouch, touchTaken } from '../touch/touch';
import { V34 } from '../views/view-stack';
import { shownView } from '../views/views';
import { qzBack } from './back';
import { wanted } from './history';
import { overlayOpen } from './overlays';

/** A swipe in from the left edge goes back; a view that was opened from another follows the finger. */

const EDGE = 18;
/**
 * The wider band counts only where a view can follow: a touch at x 20 is ignored without one.
 */
const VIEW_EDGE = 26;

interface Swipe {
  x: number;
  y: number;
  at: number;
  dx: number;
  dy: number;
  /** The view that follows the finger, and the one under it. */
  view: HTMLElement | null;
  under: HTMLElement | null;
  following: boolean;
}
let swipe: Swipe | null = null;

function followingView(): HTMLElement | null {
  const view = shownView();
  const free = V34.stack.length && !anySheet() && !overlayOpen('v30R') && !k22Calm();
  return free && view && view.id !== 'v-ramani' && view.id !== 'v-quick' ? view : null;
}

function start(event: TouchEvent): void {
  swipe = null;
  const finger = event.touches[0]!;
  if (event.touches.length > 1 || finger.clientX >= VIEW_EDGE || !wanted()) return;
  const view = followingView();
  if (!view && finger.clientX >= EDGE) return;
  // Both stack entries may use the same element, which must not be styled as dragged and as lying
  // under at once.
  const under = view && $(V34.stack.at(-1)!.id);
  swipe = {
    x: finger.clientX,
    y: finger.clientY,
    at: steady(),
    dx: 0,
    dy: 0,
    view,
    under: under === view ? null : under,
    following: false,
  };
}

function move(event: TouchEvent): void {
  if (!swipe) return;
  if (touchTaken('edge')) {
    swipe = null;
    return;
  }
  const finger = event.touches[0]!;
  swipe.dx = finger.clientX - swipe.x;
  swipe.dy = Math.abs(finger.clientY - swipe.y);
  if (!swipe.following) {
    // 15 px down and 8 across is taken for scrolling and dropped for good; under 10 px across it
    // stays undecided.
    if (swipe.dy > 14 && swipe.dx < 14) {
      swipe = null;
      return;
    }
    if (swipe.dx < 10 || !takeTouch('edge')) return;
    swipe.following = true;
    swipe.under?.classList.add('v34-under');
    swipe.view?.classList.add('v34-drag');
  }
  if (event.cancelable) event.preventDefault();
  if (swipe.view) swipe.view.style.transform = `translateX(${Math.max(0, swipe.dx)}px)`;
}

function end(event: TouchEvent): void {
  const done = swipe;
  swipe = null;
  if (!done?.following) return;
  const ended = event.type === 'touchend';
  if (done.view) return slide(done, ended && far(done));
  if (!ended || done.dx <= 80 || done.dy >= 60) return;
  k22Tick(6);
  qzBack();
}

/**
 * On a screen 400 px wide, more than 132 px is enough. A flick of 60 px while `steady()` advances
 * by 120 also passes, at 0.5.
 */
const far = ({ dx, at }: Swipe): boolean =>
  dx > 0.33 * innerWidth || (dx > 40 && dx / Math.max(1, steady() - at) > 0.45);

function slide({ view, under }: Swipe, back: boolean): void {
  view!.style.transition = 'transform .2s ease-out';
  view!.style.transform = back ? 'translateX(100%)' : '';
  // Waits out the .2s transition, then clears the styles before `qzBack`, so the element is not
  // still shifted when it is shown again.
  setTimeout(() => {
    view!.style.transition = view!.style.transform = '';
    view!.classList.remove('v34-drag');
    under?.classList.remove('v34-under');
    if (!back) return;
    k22Tick(6);
    qzBack();
  }, 210);
}

export function installEdgeSwipe(): void {
  document.addEventListener('touchstart', start, { passive: true });
  // `move` calls `preventDefault`, which a passive listener could not do.
  document.addEventListener('touchmove', move, { passive: false });
  document.addEventListener('touchend', end);
  document.addEventListener('touchcancel', end);
}
