/*
 * Turns pointer, click and key events on the reel list into slide steps, rolls, likes and pauses.
 * A sideways drag lives in one shared variable from down through move to up, which decides whether
 * the slide turns. The time of its end is kept so that the click following a swipe is not taken
 * for a tap. Keys go the same way through step and v336Roll, starting from the page in view.
 */
import './reel-gestures.css';
import { steady } from '../../shell/clock';
import { v31Like } from '../comments/counts';
import { panelOpen } from '../feed/panel';
import { v336Media } from '../feed/slides';
import { entryOf, placeOf, shownPage } from './reel-pages';
import { filmIn, slideKey } from './reel-play';
import { openText, v339Close } from './reel-text';
import { step, v336Roll } from './reel-window';

/** Fingers, mouse and keys on the reels. Up and down scrolls the page's own list; the rest is here. */

interface Drag {
  page: HTMLElement;
  strip: HTMLElement;
  x: number;
  y: number;
  at: number;
  /** Sideways so far; none until it is clear that the slide is meant. */
  by: number | null;
}
let drag: Drag | null = null;
let swiped = -Infinity;

const LEAVE_ALONE = 'button, a, input, textarea, .k9cap, .k9side';

function down(event: PointerEvent): void {
  const target = event.target as Element;
  const page = target.closest<HTMLElement>('.v30-media');
  const strip = page?.querySelector<HTMLElement>('.k6car');
  if (!page || !strip || target.closest(LEAVE_ALONE) || event.button !== 0 || !event.isPrimary) return;
  drag = { page, strip, x: event.clientX, y: event.clientY, at: steady(), by: null };
}

function move(event: PointerEvent): void {
  if (!drag) return;
  const [dx, dy] = [event.clientX - drag.x, Math.abs(event.clientY - drag.y)];
  if (drag.by === null) {
    // Needs a clear direction before acting: 14 across and 13 down is given up as scrolling (14 ≤
    // 14.95), 20 across and 15 down starts a swipe (20 > 17.25). Smaller moves stay undecided.
    if (dy > 12 && Math.abs(dx) <= dy * 1.15) drag = null;
    else if (Math.abs(dx) > 9 && Math.abs(dx) > dy * 1.15) begin(event);
    if (!drag || drag.by === null) return;
  }
  drag.by = dx;
  const at = Number(drag.page.dataset.i);
  const last = v336Media(entryOf(drag.page)).length - 1;
  const beyond = (dx > 0 && at === 0) || (dx < 0 && at >= last);
  // Past the first or last slide the strip follows at 0.4 of the way, so 50px of finger moves it
  // 20px.
  drag.strip.style.transform = `translateX(calc(${-100 * at}% + ${dx * (beyond ? 0.4 : 1)}px))`;
}

function begin(event: PointerEvent): void {
  drag!.by = 0;
  drag!.strip.classList.add('held');
  // Capture keeps the moves coming when the finger leaves the strip.
  drag!.strip.setPointerCapture(event.pointerId);
}

/**
 * On a page 360 wide, a drag must pass 72px to turn the slide; within 320 ms more than 34px is
 * enough. So 40px turns in 200 ms but not in 500 ms.
 */
const FAR = 0.2;
const QUICK = 320;
const FLICK = 34;

/** Whether a finger that went so far sideways in so many ms turns to the next slide. */
export const turns = (by: number, width: number, ms: number): boolean =>
  by > width * FAR || (ms < QUICK && by > FLICK);

function up(): void {
  const done = drag;
  drag = null;
  // A drag that never became a swipe leaves no trace, so its click still counts as a tap.
  if (!done || done.by === null) return;
  swiped = steady();
  done.strip.classList.remove('held');
  done.strip.style.transform = `translateX(${-100 * Number(done.page.dataset.i)}%)`;
  if (turns(Math.abs(done.by), done.page.clientWidth || 360, steady() - done.at))
    step(done.page, done.by < 0 ? 1 : -1);
}

// ---- taps ----

const AFTER_SWIPE = 350;
const DOUBLE = 300;
let tapped = -Infinity;
let single: ReturnType<typeof setTimeout> | undefined;

function tap({ target }: Event): void {
  const page = (target as Element).closest<HTMLElement>('.v30-media');
  if (!page || (target as Element).closest(LEAVE_ALONE) || steady() - swiped < AFTER_SWIPE) return;
  if (openText() === page) return v339Close();
  clearTimeout(single);
  if (steady() - tapped < DOUBLE) {
    // Cleared so that a quick third tap starts a new count instead of liking again.
    tapped = 0;
    void v31Like(slideKey(page), undefined, true);
    burst(page);
    return;
  }
  tapped = steady();
  // Play or pause waits 310 ms, just longer than a double tap may take, so that a second tap can
  // still cancel it.
  const film = filmIn(page);
  if (film)
    single = setTimeout(() => (film.paused ? film.play().catch(() => {}) : film.pause()), DOUBLE + 10);
}

/** The heart over a picture that was tapped twice. */
function burst(page: HTMLElement): void {
  const heart = page.querySelector<HTMLElement>('.ig-burst')!;
  heart.classList.remove('on');
  // Reading the width forces a layout between removing and adding the class; without it the
  // animation would not start again.
  void heart.offsetWidth;
  heart.classList.add('on');
}

// ---- keys ----

const KEYS: Record<string, (page: HTMLElement) => void> = {
  ArrowRight: page => step(page, 1),
  ArrowLeft: page => step(page, -1),
  ArrowDown: page => v336Roll(placeOf(page) + 1, true),
  PageDown: page => v336Roll(placeOf(page) + 1, true),
  ArrowUp: page => v336Roll(placeOf(page) - 1, true),
  PageUp: page => v336Roll(placeOf(page) - 1, true),
};

function key(event: KeyboardEvent): void {
  const work = KEYS[event.key];
  const page = shownPage();
  if (!work || !page || panelOpen('krPick') || panelOpen('k6rv')) return;
  // The target of a key event can be the document, which has no closest, hence the optional call.
  if ((event.target as Element).closest?.('input, textarea, .k9cap')) return;
  event.preventDefault();
  work(page);
}

const ALMOST = 0.3;

/** A finger that comes before the list has come to rest starts from the page in view, else its flick ends there. */
function arrive({ currentTarget }: Event): void {
  const list = currentTarget as HTMLElement;
  // With pages 800 high and the list at 1700, rest is 1600 and the 100 left are jumped at once. At
  // 2000 the distance is 400, over the limit of 240, and the list is left alone.
  const rest = Math.round(list.scrollTop / list.clientHeight) * list.clientHeight;
  const left = Math.abs(rest - list.scrollTop);
  if (left > 1 && left < list.clientHeight * ALMOST) list.scrollTo({ top: rest, behavior: 'instant' });
}

export function listenToFingers(list: HTMLElement): void {
  list.addEventListener('touchstart', arrive, { passive: true });
  list.addEventListener('pointerdown', down);
  list.addEventListener('pointermove', move);
  list.addEventListener('pointerup', up);
  list.addEventListener('pointercancel', up);
  list.addEventListener('click', tap);
  list.addEventListener('dragstart', event => event.preventDefault());
  // Keys are heard on the document, so the list needs no focus. Adding the same function again
  // does not make it run twice.
  document.addEventListener('keydown', key);
}
