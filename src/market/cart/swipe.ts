/*
 * Three touch phases share one gesture's state: the start picks a row, the moves settle once
 * whether it is being swiped and drag it, and the end or a cancel puts it back or slides it out.
 * Only inline styles change here; taking the row away is left to `leave`.
 */
import { k22Tick } from '../../shell/motion';
import { takeTouch } from '../../shell/touch/touch';

/** How far left a row must be let go to leave, px, and how long it takes to slide out, ms. */
const FAR = 90;
const OUT = 170;

/** Rows of a list leave when they are swiped to the left. */
export function swipeAway(list: HTMLElement, leave: (row: HTMLElement) => void): void {
  let row: HTMLElement | null = null;
  let from = { x: 0, y: 0 };
  let dx = 0;
  let swiping = false;

  const put = (x: number, opacity: number, ms = 0): void => {
    Object.assign(row!.style, {
      transition: ms ? `transform ${ms}ms, opacity ${ms}ms` : 'none',
      transform: x ? `translateX(${x}px)` : '',
      opacity: String(opacity),
    });
  };
  const start = ({ touches, target }: TouchEvent): void => {
    const el = target as Element;
    row = touches.length === 1 && !el.closest('input, select') ? el.closest('li') : null;
    from = { x: touches[0]!.clientX, y: touches[0]!.clientY };
    dx = 0;
    swiping = false;
  };
  const move = ({ touches }: TouchEvent): void => {
    if (!row) return;
    dx = touches[0]!.clientX - from.x;
    const dy = Math.abs(touches[0]!.clientY - from.y);
    // Up to 12 px nothing is decided. After that, 30 px left with 10 px down is a swipe (30 > 15),
    // but with 25 px down it is not (30 < 37.5), and the row is let go until the next touch.
    if (!swiping && Math.max(Math.abs(dx), dy) > 12) {
      if (-dx > 1.5 * dy && takeTouch('row')) swiping = true;
      else row = null;
    }
    // A drag to the right shows nothing. At 90 px left the opacity is 0.7, and from 210 px on it
    // stays at 0.3.
    if (swiping) put(Math.min(0, dx), Math.max(0.3, 1 + Math.min(0, dx) / 300));
  };
  const end = (): void => {
    if (!row || !swiping) return;
    if (dx > -FAR) return put(0, 1, 200);
    // A new touch may change `row` before the timer fires.
    const gone = row;
    put(-list.clientWidth, 0, 180);
    k22Tick(10);
    setTimeout(() => leave(gone), OUT);
  };
  list.addEventListener('touchstart', start, { passive: true });
  list.addEventListener('touchmove', move, { passive: true });
  list.addEventListener('touchend', end);
  list.addEventListener('touchcancel', end);
}
