import { XS } from '../shell/explore/explore-state';
import { actionsOf } from '../shell/operations-table';
import { S } from '../shell/state';
import { byButton, type SwipeArea, swipeAreas } from '../shell/touch/swipe';
import { categories } from './category/swipe';

const tabs = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('#xs .v39-tabs [data-k]')];

/** From the explore sheet a swipe leads on to the first category. */
const sheet: SwipeArea = {
  holds: target =>
    S.tab === 'ramani' && XS.mode === 'home' && !!target.closest('#xs') && !target.closest('.xs-fabs'),
  next: dir => (dir > 0 ? byButton(tabs().find(tab => actionsOf(tab)[0]?.[0] === 'v341Home')) : undefined),
};

/** The way to all of its section, at the end of the row under the finger. */
let seeAll: HTMLElement | null | undefined;

/** A row of cards that is swiped past its end leads on to all of them. */
const rows: SwipeArea = {
  holds(target) {
    seeAll = target.closest('#xs .v39-row')?.querySelector<HTMLElement>('.k35end');
    return !!seeAll;
  },
  next: dir => byButton(dir > 0 ? seeAll! : undefined),
};

export const startSwipes = (): void => void swipeAreas.push(categories, rows, sheet);
