import { startChipRows } from './chip-rows';
import { startPulls } from './pull';
import { startSwipes } from './swipe';

/** What a finger does beside tapping and scrolling. */
export function startGestures(): void {
  startPulls();
  startSwipes();
  startChipRows();
}
