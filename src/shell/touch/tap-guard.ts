import { steady } from '../clock';

/** Tells a real tap from what a finger does while it scrolls, flings or rests. */

const FAR = 10;
const LONG = 550;
/** Nobody has read a question sooner, ms: whoever taps twice out of habit has not answered it. */
const READ = 500;

/** Places with taps of their own: fields, the map, media that plays. */
const FREE =
  'input, textarea, select, [contenteditable], [type="range"], #mapwrap, .k30voice, [data-free], .k30media, .k30gal';
const CARD = '[data-card]';

const scrolls: [element: EventTarget, at: number][] = [];

interface Press {
  x: number;
  y: number;
  /** When the finger came and left by the event's own clock: a busy page hears of both late. */
  at: number;
  target: Element;
  touch: boolean;
  moved: boolean;
  scrolls: number;
  fling: boolean;
  /** It has done its work before the finger leaves. */
  done?: boolean;
  end?: number;
}
let press: Press | null = null;
/** The last finger left while it moved the page, which may glide on; any other scrolling is the app's own. */
let flung = false;

const around = (scrolled: EventTarget, el: Element): boolean =>
  scrolled === document || (scrolled as Element).contains(el);

/** The page or something around the element is being flung. */
function k37Fling(el: Element): boolean {
  const since = steady() - 260;
  const recent = scrolls.filter(([scrolled, at]) => at >= since && around(scrolled, el));
  return recent.length >= 3 && steady() - recent.at(-1)![1] < 140;
}

/** Whether the click that is being handled was meant. Clicks by keyboard and by script always are. */
export function k36Tap(event: MouseEvent): boolean {
  const target = event.target as Element;
  if (!press || !event.isTrusted || event.detail === 0) return true;
  if (press.done) return false;
  const asked = target.closest<HTMLElement>('[data-sure]')?.dataset.sure;
  if (press.touch && press.at - Number(asked) < READ) return false;
  if (target.closest(FREE)) return true;
  if (!press.touch) return !(press.moved && target.closest(CARD));
  const held = (press.end ?? event.timeStamp) - press.at;
  return !(press.moved || press.scrolls > 1 || press.fling || held > LONG);
}

/** The press has closed something: its click shall not open what comes to light there. */
export function pressDone(): void {
  if (press) press.done = true;
}

function down(event: PointerEvent): void {
  const target = event.target as Element;
  const touch = event.pointerType === 'touch';
  press = {
    x: event.clientX,
    y: event.clientY,
    at: event.timeStamp,
    target,
    touch,
    moved: false,
    scrolls: 0,
    fling: touch && flung && k37Fling(target),
  };
}

function move(event: PointerEvent): void {
  if (press && Math.hypot(event.clientX - press.x, event.clientY - press.y) > FAR) press.moved = true;
}

function up({ type, timeStamp }: PointerEvent): void {
  flung = type === 'pointercancel';
  if (press) press.end = timeStamp;
}

function scroll(event: Event): void {
  scrolls.push([event.target!, steady()]);
  if (scrolls.length > 60) scrolls.shift();
  if (press && !press.end && around(event.target!, press.target)) press.scrolls++;
}

export function installTapGuard(): void {
  const early = { capture: true, passive: true };
  document.addEventListener('pointerdown', down, early);
  document.addEventListener('pointermove', move, early);
  document.addEventListener('pointerup', up, early);
  document.addEventListener('pointercancel', up, early);
  document.addEventListener('scroll', scroll, early);
  document.addEventListener(
    'click',
    event => {
      const real = k36Tap(event);
      if (!(event.target as Element).closest(FREE)) press = null;
      if (real) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
