import { startKeptScroll } from '../views/kept-scroll';
import { startChipRows } from './chip-rows';
import { startPulls } from './pull';
import { startSwipes } from './swipe';
import { startTabAgain } from './tab-again';

/** What a finger does beside tapping, and that scrolled screens stay so. */
export function startGestures(): void {
  startPulls();
  startSwipes();
  startChipRows();
  startTabAgain();
  startKeptScroll();
}
