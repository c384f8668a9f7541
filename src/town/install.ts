import { after } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { looksLoad } from './look-table';
import * as operations from './operations';
import { QZV } from './selection';
import { startTides } from './tides';

export function installTown(): void {
  addOperations(operations);
  after('svInit', 'map data', () => void looksLoad());
  // A marked house or lane stays marked as long as its sheet is open.
  after('closeSheet', 'selection', () => {
    if (QZV.selB || QZV.selSt) run(call('releaseSelection'));
  });
}

export function startTown(): void {
  startTides();
  void looksLoad();
}
