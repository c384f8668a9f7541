import { installEdgeSwipe } from '../back/edge-swipe';
import { startNoFingers } from '../explore/no-fingers';
import { startKeptScroll } from '../views/kept-scroll';
import { startChipRows } from './chip-rows';
import { startPulls } from './pull';
import { startSwipes } from './swipe';
import { startTabAgain } from './tab-again';

/** What a finger does beside tapping, and that scrolled screens stay so. */
export function startGestures(): void {
  // Before all others that follow a finger: at the edge of the screen it leads back.
  installEdgeSwipe();
  startPulls();
  startSwipes();
  startChipRows();
  startTabAgain();
  startKeptScroll();
  startNoFingers();
}
