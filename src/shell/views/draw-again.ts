import { type Action, run } from '../operations-table';
import { S, type TabId } from '../state';

/** Draws a screen again if it is the one that is shown, also by then when its code had to be loaded first. */
export function drawAgain(tab: TabId, action: Action): void {
  const shown = (): boolean => S.tab === tab;
  if (shown()) void run(action, undefined, shown);
}
