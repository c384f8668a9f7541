import { addOperations } from '../shell/operations-table';
import { installJettyPins } from './map/jetty-pins';
import * as operations from './operations';

export function installBoats(): void {
  addOperations(operations);
  installJettyPins();
}

const LIVE_AFTER = 3000;

/** What the first screen does not need. */
export function startBoats(): void {
  setTimeout(
    () => void import('./map/live-boats').then(({ startLiveBoats }) => startLiveBoats()),
    LIVE_AFTER,
  );
}
