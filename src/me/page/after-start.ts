import { readRates } from '../settings/second-currency';
import { v313Stay } from '../stay/stay';
import { readReel } from '../zandrel/more';

/** What the tab shows of the town and of the person, read once after the start. */
export function readMore(): void {
  void readReel();
  // They count from the next start.
  void readRates();
  void v313Stay();
}
