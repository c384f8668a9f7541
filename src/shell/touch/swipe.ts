import { openOverlays } from '../back/overlays';
import { k22Calm, k22Tick, xIsWide } from '../motion';
import { actionsOf, prepare } from '../operations-table';
import { $ } from '../page';
import { anySheet, panelOf } from '../sheets/sheets';
import { S } from '../state';
import { shownView } from '../views/views';
import { k22Row } from './chip-rows';
import { takeTouch } from './touch';

/** A sideways swipe leads to the neighbouring screen, which comes in after the finger. */

/** To the next screen or to the one before it. */
export type Dir = 1 | -1;

/** A screen that is drawn beside what is shown and moves with the finger. */
export interface Beside {
  move(dx: number): void;
  /** The finger has left: it comes in, or goes again. */
  end(comes: boolean): void;
}

interface Neighbour {
  show(): void;
  /** Without this it comes when the finger has left. */
  beside?(): Beside;
  /** It comes in by a way of its own: nothing moves aside for it. */
  byItself?: boolean;
}

/** A part of the screen in which a sideways swipe leads on. */
export interface SwipeArea {
  holds(target: Element, x: number): boolean;
  next(dir: Dir): Neighbour | undefined;
  /** It lies in a sheet: what is open over the screen does not stop it. */
  over?: boolean;
}

interface Swipe {
  x: number;
  y: number;
  /** By the events' own clock: a busy page hears of them late. */
  at: number;
  target: Element;
  area: SwipeArea;
  dx: number;
  /** Known once the touch is a swipe. */
  dir?: Dir;
  neighbour?: Neighbour;
  beside?: Beside;
  /** The view that gives way under the finger. */
  view?: HTMLElement | null;
}

export const K22 = {
  t: null as Swipe | null,
  /** Ends the slide that is under way; nobody waits for it. */
  fin: null as (() => void) | null,
};

/** Lets a slide run for so many ms. A new touch ends it at once. */
export function slideFor(ms: number, done: () => void): void {
  const fin = (): void => {
    clearTimeout(timer);
    K22.fin = null;
    done();
  };
  const timer = setTimeout(fin, ms);
  K22.fin = fin;
}

/** Screens change without a slide: beside the map there is nothing to slide in from. */
const still = (): boolean => k22Calm() || xIsWide();

// ---- where ----

const EDGE = 16;

/** The neighbour that a button shows. */
export function byButton(button: HTMLElement | undefined): Neighbour | undefined {
  if (!button) return undefined;
  void prepare(actionsOf(button)).catch(() => {});
  return { show: () => button.click() };
}

/** The main tabs, on their bar and in from the right edge; the left edge leads back. */
const tabs: SwipeArea = {
  holds: (target, x) =>
    $('nav')!.contains(target) || (x > innerWidth - EDGE && shownView()?.contains(target) === true),
  next(dir) {
    const buttons = [...$('nav')!.querySelectorAll('button')];
    const at = buttons.findIndex(button => button.classList.contains('on'));
    const button = at < 0 ? undefined : buttons[at + dir];
    const quick = S.tab === 'quick' || button?.classList.contains('kn-quick');
    return button && { ...byButton(button)!, byItself: quick };
  },
};

/** A sheet that is one of several: in its `data-leaves` part a swipe presses its own `data-leaf` buttons. */
const leaves: SwipeArea = {
  over: true,
  holds: (target, x) => x > EDGE && target.closest('#sheetInner [data-leaves]') !== null,
  next(dir) {
    const button = panelOf('sheet')!.querySelector<HTMLElement>(`[data-leaf="${dir}"]:enabled`);
    return button ? { ...byButton(button)!, byItself: true } : undefined;
  },
};

/** The first that holds the touch leads it; features add theirs. */
export const swipeAreas: SwipeArea[] = [leaves, tabs];

/** What moves sideways, or is written in, has its touches for itself. */
const OWN = '#mapwrap, #k15w, #k13lay, [type="range"], textarea, [data-free]';

const covered = (): boolean => anySheet() || openOverlays().length > 0 || $('v38N') !== null;

// ---- the finger ----

function start(event: TouchEvent): void {
  K22.t = null;
  K22.fin?.();
  const target = event.target as Element;
  const { clientX: x, clientY: y } = event.touches[0]!;
  if (event.touches.length > 1 || target.closest(OWN)) return;
  const area = swipeAreas.find(one => one.holds(target, x));
  if (area && (area.over || !covered())) K22.t = { x, y, at: event.timeStamp, target, area, dx: 0 };
}

const LOCK = 14;

function move(event: TouchEvent): void {
  const swipe = K22.t;
  if (!swipe) return;
  const { clientX, clientY } = event.touches[0]!;
  swipe.dx = clientX - swipe.x;
  if (!swipe.dir) {
    const aside = Math.abs(swipe.dx);
    const down = Math.abs(clientY - swipe.y);
    const scrolls = down > LOCK && down > aside;
    if (!scrolls && (aside < LOCK || aside < 1.6 * down)) return;
    if (scrolls || rowMoves(swipe) || !takeTouch('swipe')) {
      K22.t = null;
      return;
    }
    begin(swipe);
  }
  if (event.cancelable) event.preventDefault();
  follow(swipe);
}

/** The row under the finger has more to show on that side. */
function rowMoves({ target, dx }: Swipe): boolean {
  const row = k22Row(target);
  if (!row) return false;
  return dx < 0 ? row.scrollWidth - row.clientWidth - row.scrollLeft > 2 : row.scrollLeft > 2;
}

function begin(swipe: Swipe): void {
  swipe.dir = swipe.dx < 0 ? 1 : -1;
  swipe.neighbour = swipe.area.next(swipe.dir);
  if (still()) return;
  swipe.beside = swipe.neighbour?.beside?.();
  if (!swipe.neighbour?.byItself && !swipe.area.over) swipe.view = shownView();
}

const toward = ({ dx, dir }: Swipe): boolean => dx * dir! < 0;

function follow(swipe: Swipe): void {
  const { dx, beside, view, neighbour } = swipe;
  if (beside) beside.move(toward(swipe) ? dx : 0.2 * dx);
  else if (view) view.style.transform = `translateX(${dx * (neighbour && toward(swipe) ? GIVES : 0.18)}px)`;
}

/** The part of the finger's way that a view goes with it. */
const GIVES = 0.55;

const FAR = 0.18;
const FLICK = { px: 30, ms: 280 };

function end(event: TouchEvent): void {
  const swipe = K22.t;
  K22.t = null;
  if (!swipe?.dir) return;
  const way = Math.abs(swipe.dx);
  const far = way > FAR * innerWidth || (way > FLICK.px && event.timeStamp - swipe.at < FLICK.ms);
  const comes = event.type === 'touchend' && far && toward(swipe);
  if (swipe.beside) swipe.beside.end(comes);
  else if (comes && swipe.neighbour) slideOver(swipe, swipe.neighbour);
  else if (swipe.view) springBack(swipe.view);
}

function springBack(view: HTMLElement): void {
  const from = view.style.transform;
  view.style.transform = '';
  view.animate({ transform: [from, 'none'] }, { duration: 180, easing: 'ease-out' });
}

const SLIDE = 180;
const EASE = 'cubic-bezier(.25, .8, .3, 1)';

/** The neighbour comes in where the view before it goes out. */
function slideOver({ dx, dir, view }: Swipe, neighbour: Neighbour): void {
  neighbour.show();
  k22Tick(10);
  if (!view) return;
  view.style.transform = '';
  const fresh = shownView();
  if (!fresh || fresh === view) return;
  const width = view.parentElement!.clientWidth;
  const slide = (one: HTMLElement, from: number, to: number): Animation =>
    one.animate(
      { transform: [`translateX(${from}px)`, `translateX(${to}px)`] },
      { duration: SLIDE, easing: EASE, fill: 'forwards' },
    );
  view.classList.add('v34-under');
  const slides = [slide(view, GIVES * dx, -dir! * width), slide(fresh, dir! * width + GIVES * dx, 0)];
  slideFor(SLIDE, () => {
    view.classList.remove('v34-under');
    for (const one of slides) one.cancel();
  });
}

export function startSwipes(): void {
  document.addEventListener('touchstart', start, { passive: true });
  document.addEventListener('touchmove', move, { passive: false });
  document.addEventListener('touchend', end);
  document.addEventListener('touchcancel', end);
}
