import { steady } from '../clock';
import { justCame, notYet, tapTaken, watchDrawn } from './just-came';

/** Tells a real tap from what a finger does while it scrolls, flings or rests. */

const FAR = 10;
const LONG = 550;

/** Places with taps of their own: fields, the map, media that plays. */
const FREE =
  'input, textarea, select, [contenteditable], [type="range"], #mapwrap, .k30voice, [data-free], .k30media, .k30gal';
const CARD = '[data-card]';
const BUTTON = 'button, a';
/** The browser's own click comes sooner, ms. */
const CLICKS = 60;

const scrolls: [element: EventTarget, at: number][] = [];

interface Press {
  x: number;
  y: number;
  /** When the finger came and left by the event's own clock: a busy page hears of both late. */
  at: number;
  target: Element;
  /** What takes the tap, as it was drawn then. */
  button: Element | null;
  touch: boolean;
  moved: boolean;
  scrolls: number;
  fling: boolean;
  /** A sheet was still on its way out above what the finger has found. */
  leaving: boolean;
  /** It has done its work before the finger leaves. */
  done?: boolean;
  clicked?: boolean;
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
  if (target.closest(FREE)) return true;
  if (!press.touch) return !(press.moved && target.closest(CARD));
  if (!isStill(press, press.end ?? event.timeStamp)) return false;
  const button = target.closest(BUTTON);
  if (!button) return true;
  if (justCame(button, press)) {
    notYet(button);
    return false;
  }
  tapTaken(button, press);
  return true;
}

const isStill = ({ moved, scrolls, fling, touch, at }: Press, end: number): boolean =>
  !(moved || scrolls > 1 || fling || (touch && end - at > LONG));

/** The press has closed something: its click shall not open what comes to light there. */
export function pressDone(): void {
  if (press) press.done = true;
}

const sheetLeaves = (): boolean =>
  [...document.querySelectorAll('.sheet:not(.on)')].some(sheet =>
    sheet.checkVisibility({ visibilityProperty: true }),
  );

function down(event: PointerEvent): void {
  const target = event.target as Element;
  const touch = event.pointerType === 'touch';
  press = {
    x: event.clientX,
    y: event.clientY,
    at: event.timeStamp,
    target,
    button: target.closest(BUTTON),
    touch,
    moved: false,
    scrolls: 0,
    fling: touch && flung && k37Fling(target),
    leaving: touch && sheetLeaves(),
  };
}

function move(event: PointerEvent): void {
  if (press && Math.hypot(event.clientX - press.x, event.clientY - press.y) > FAR) press.moved = true;
}

function up({ type, timeStamp }: PointerEvent): void {
  flung = type === 'pointercancel';
  if (!press) return;
  press.end = timeStamp;
  if (!flung) setTimeout(tapAnew, CLICKS, press);
}

/**
 * Something came and its screen was drawn anew while the finger lay on a button: iPhones and mice give no click then. The same
 * button takes it, where it still lies there.
 */
function tapAnew(lost: Press): void {
  const { button, x, y, end = 0, clicked, done } = lost;
  if (!button || button.isConnected || clicked || done || !isStill(lost, end)) return;
  const there = document.elementFromPoint(x, y)?.closest<HTMLElement>(BUTTON);
  if (!there?.isEqualNode(button) || (lost.touch && justCame(there, lost))) return;
  there.click();
  // A click that comes late all the same is no second one.
  lost.done = true;
  press ??= lost;
}

function scroll(event: Event): void {
  scrolls.push([event.target!, steady()]);
  if (scrolls.length > 60) scrolls.shift();
  if (press && !press.end && around(event.target!, press.target)) press.scrolls++;
}

export function installTapGuard(): void {
  const early = { capture: true, passive: true };
  watchDrawn();
  document.addEventListener('pointerdown', down, early);
  document.addEventListener('pointermove', move, early);
  document.addEventListener('pointerup', up, early);
  document.addEventListener('pointercancel', up, early);
  document.addEventListener('scroll', scroll, early);
  document.addEventListener(
    'click',
    event => {
      const real = k36Tap(event);
      if (press) press.clicked = true;
      if (!(event.target as Element).closest(FREE)) press = null;
      if (real) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
