/*
 * Hands the swipe handler the neighbour of the category in V341, in the order of the top bar's
 * buttons. While the finger moves, two pages stand side by side and V341 already describes the new
 * one, since drawPage and drawTop read that shared state. The swipe then ends in arrive, which
 * drops the old page, or in leave, which puts the former state back.
 */
import './swipe.css';
import { type CategoryKey, tabOf, V39 } from '../../places/categories/category-tabs';
import { k22Tick } from '../../shell/motion';
import { call, run } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { k27TopBtn } from '../../shell/parts/back-to-top';
import { S } from '../../shell/state';
import { type Beside, byButton, type Dir, type SwipeArea, slideFor } from '../../shell/touch/swipe';
import { v341Prof } from '../for-you/taste';
import { drawPage, keepVisit, newPage, page, settle, visit } from './page';
import { V341 } from './state';
import { drawTop } from './top-bar';

/** A sideways swipe on a category page brings in the next category, which is drawn beside it. */

const buttons = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('#k11top [data-k]')];

export const categories: SwipeArea = {
  holds: target => S.tab === 'k11h' && page()!.contains(target),
  next(dir) {
    const all = buttons();
    const at = all.findIndex(({ dataset }) => dataset.k === V341.k);
    if (at < 0) return undefined;
    // Before the first category lies Explore; past the last one there is no button, so the result
    // is undefined.
    if (at + dir < 0) return { show: () => void run(call('xExplore')) };
    const button = all[at + dir];
    return button && { ...byButton(button)!, beside: () => besides(button.dataset.k!, dir) };
  },
};

const SLIDE = 160;

/** Draws a category at that side of the page that is shown. */
function besides(k: string, dir: Dir): Beside {
  const old = page()!;
  const before = { ...V341, tab: V39.tab };
  // Has to be taken before choose overwrites V341, or the history would record the new category as
  // the one left.
  const left = visit();
  const fresh = insert(old, 'after', newPage());
  const width = old.clientWidth;
  fresh.style.top = `${old.offsetTop}px`;
  const choose = ({ tab, ...chosen }: Partial<typeof before>): void => {
    Object.assign(V341, chosen);
    if (tab) V39.tab = tab;
  };
  const place = (x: number): void => {
    old.style.transform = `translateX(${x}px)`;
    // With dir 1 and a width of 390, x = -100 puts the old page at -100 and the new one at 290.
    fresh.style.transform = `translateX(${x + dir * width}px)`;
  };

  choose({ k, sub: '', area: '', q: '', taste: v341Prof(), tab: tabOf(k) && (k as CategoryKey) });
  drawPage(true);
  drawTop();

  const arrive = (): void => {
    old.remove();
    fresh.removeAttribute('style');
    keepVisit(left);
    k27TopBtn(fresh.querySelector<HTMLElement>('.k11body'));
    settle();
    k22Tick(10);
  };
  const leave = (): void => {
    fresh.remove();
    old.removeAttribute('style');
    choose(before);
    drawPage();
    drawTop();
  };
  return {
    move: place,
    end(comes) {
      for (const one of [old, fresh]) one.classList.add('slides');
      place(comes ? -dir * width : 0);
      slideFor(SLIDE, () => {
        for (const one of [old, fresh]) one.classList.remove('slides');
        (comes ? arrive : leave)();
      });
    },
  };
}
