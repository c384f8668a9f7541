import { xsSnap } from '../explore/explore-sheet';
import type { SheetPosition } from '../explore/explore-state';
import { XS } from '../explore/explore-state';
import { around, before } from '../hooks';
import { xIsWide } from '../motion';
import { $ } from '../page';
import { S } from '../state';
import { shownView, viewOf } from './views';

/** A screen to which back returns stands as far down as it was left. */

/** How far each was scrolled down, px, and where the explore sheet stood. */
const left = new Map<string, { y: number; sheet: SheetPosition }>();

const isMap = (view: Element): boolean => view.id === 'v-ramani';

const scroller = (view: Element): Element | null =>
  isMap(view) ? $('xsBody') : (view.querySelector('.k11body') ?? view);

function keep(): void {
  const view = shownView();
  if (view) left.set(view.id, { y: scroller(view)?.scrollTop ?? 0, sheet: XS.state });
}

/** A long screen is drawn in several turns, ms. */
const TURNS = [0, 60, 320, 700];
const NEAR = 4;

function comeBack(): void {
  const view = shownView();
  const { y, sheet } = (view && left.get(view.id)) ?? { y: 0 };
  if (!view || !y || (isMap(view) && (XS.mode !== 'home' || xIsWide()))) return;
  if (isMap(view)) xsSnap(sheet!, true);
  let there = false;
  const put = (): void => {
    const list = scroller(view);
    if (there || !list || shownView() !== view) return;
    list.scrollTop = y;
    there = Math.abs(list.scrollTop - y) < NEAR;
  };
  for (const ms of TURNS) setTimeout(put, ms);
}

/** Draws the screen again under somebody's eyes: it stays as far down as it is. */
export function inPlace(work: () => void): void {
  keep();
  work();
  if (S.tab !== 'ramani') comeBack();
}

export function startKeptScroll(): void {
  before('go', 'kept scroll', tab => {
    if (viewOf(tab) !== shownView()) keep();
  });
  around('qzBack', 'scroll keep', next => {
    // What only lay over a screen, such as reels, has left it where it is.
    const from = shownView();
    const closed = next();
    if (shownView() !== from) comeBack();
    return closed;
  });
}
