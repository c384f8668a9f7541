import './pull.css';
import { openOverlays } from '../back/overlays';
import { XS } from '../explore/explore-state';
import { xIsWide } from '../motion';
import { $ } from '../page';
import { anySheet } from '../sheets/sheets';
import { takeTouch, touchTaken } from './touch';

/** A screen that stands at its top can be pulled down. What that does, each pull says. */

export interface Pull {
  /** The screens by their ids, each with what scrolls in it. */
  screens: Record<string, string>;
  /** It does its work from so many px on. */
  far: number;
  follow(screen: HTMLElement, down: number): void;
  /** The finger has left; `works` when it came far enough. */
  end(screen: HTMLElement, works: boolean): void;
}

interface Pulling {
  x: number;
  y: number;
  down: number;
  locked: boolean;
  screen: HTMLElement;
  pull: Pull;
}
let pulling: Pulling | null = null;

/** Nothing between the finger and the screen has been scrolled down. */
function atTop(target: Element, screen: Element, scroller: string): boolean {
  if ((screen.matches(scroller) ? screen : screen.querySelector(scroller))?.scrollTop) return false;
  for (let el: Element | null = target; el && el !== screen; el = el.parentElement)
    if (el.scrollTop > 0) return false;
  return true;
}

/** The explore sheet is a screen while it is drawn up whole. */
const shows = (screen: Element): boolean =>
  screen.id === 'xs' ? XS.state === 'full' && !xIsWide() : screen.classList.contains('on');

/** The search lies over a view of its own; anything else that is open keeps the pull for itself. */
const covered = (screen: Element): boolean =>
  anySheet() || $('v38N') !== null || openOverlays().some(id => id !== screen.id);

function start({ touches, target }: TouchEvent, pulls: readonly Pull[]): void {
  pulling = null;
  if (touches.length > 1) return;
  const { clientX: x, clientY: y } = touches[0]!;
  for (const pull of pulls)
    for (const [id, scroller] of Object.entries(pull.screens)) {
      const screen = $(id);
      if (!screen || !shows(screen) || !screen.contains(target as Element)) continue;
      if (covered(screen) || !atTop(target as Element, screen, scroller)) return;
      pulling = { x, y, down: 0, locked: false, screen, pull };
    }
}

const LOCK = 16;

function move(event: TouchEvent): void {
  if (!pulling) return;
  const { clientX, clientY } = event.touches[0]!;
  const aside = Math.abs(clientX - pulling.x);
  pulling.down = clientY - pulling.y;
  if (!pulling.locked) {
    const other = pulling.down < -6 || (aside > 12 && aside > pulling.down) || touchTaken('pull');
    if (other) pulling = null;
    if (!pulling || pulling.down < LOCK || pulling.down < 1.5 * aside || !takeTouch('pull')) return;
    pulling.locked = true;
  }
  if (event.cancelable) event.preventDefault();
  pulling.pull.follow(pulling.screen, Math.max(0, pulling.down));
}

function end({ type }: TouchEvent): void {
  const done = pulling;
  pulling = null;
  if (done?.locked) done.pull.end(done.screen, type === 'touchend' && done.down > done.pull.far);
}

export function startPulls(...pulls: Pull[]): void {
  document.addEventListener('touchstart', event => start(event, pulls), { passive: true });
  document.addEventListener('touchmove', move, { passive: false });
  document.addEventListener('touchend', end);
  document.addEventListener('touchcancel', end);
}
