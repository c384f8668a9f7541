import { installEdgeSwipe } from '../back/edge-swipe';
import { startNoFingers } from '../explore/no-fingers';
import { startKeptScroll } from '../views/kept-scroll';
import { startChipRows } from './chip-rows';
import { startPulls } from './pull';
import { pullBack } from './pull-back';
import { pullExplore, pullRefresh } from './pull-refresh';
import { startSwipes } from './swipe';
import { startTabAgain } from './tab-again';

/** What a finger does beside tapping, and that scrolled screens stay so. */
export function startGestures(): void {
  // Before all others that follow a finger: at the edge of the screen it leads back.
  installEdgeSwipe();
  startPulls(pullBack, pullRefresh, pullExplore);
  startSwipes();
  startChipRows();
  startTabAgain();
  startKeptScroll();
  startNoFingers();
}
