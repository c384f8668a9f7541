import { xsSnap } from '../explore/explore-sheet';
import type { SheetPosition } from '../explore/explore-state';
import { XS } from '../explore/explore-state';
import { around, before } from '../hooks';
import { xIsWide } from '../motion';
import { $ } from '../page';
import { S, type TabId } from '../state';
import { shownView } from './views';

/** A screen to which back returns stands as far down as it was left. */

/** How far each was scrolled down, px, and where the explore sheet stood. */
const left = new Map<TabId, { y: number; sheet: SheetPosition }>();

const scroller = (): Element | null =>
  S.tab === 'ramani' ? $('xsBody') : (shownView()?.querySelector('.k11body') ?? shownView());

const keep = (): void => void left.set(S.tab, { y: scroller()?.scrollTop ?? 0, sheet: XS.state });

function leave(tab: TabId): void {
  if (tab !== S.tab) keep();
}

/** A long screen is drawn in several turns, ms. */
const TURNS = [0, 60, 320, 700];
const NEAR = 4;

function comeBack(): void {
  const { tab } = S;
  const { y, sheet } = left.get(tab) ?? { y: 0 };
  if (!y || (tab === 'ramani' && (XS.mode !== 'home' || xIsWide()))) return;
  if (tab === 'ramani') xsSnap(sheet!, true);
  let there = false;
  const put = (): void => {
    const list = scroller();
    if (there || !list || S.tab !== tab) return;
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
  before('go', 'kept scroll', tab => leave(tab));
  around('qzBack', 'scroll keep', next => {
    const from = S.tab;
    const closed = next();
    if (S.tab !== from) comeBack();
    return closed;
  });
}
