import { v341Who } from '../shell/explore/explore-sheet';
import { after } from '../shell/hooks';
import { KI_ROW } from '../shell/icons/icons';
import { addOperations, call } from '../shell/operations-table';
import { lateScreen } from '../shell/views/late-screen';
import { greeted } from './business-mode';
import * as operations from './operations';
import { ROW_ICONS } from './page/row-icons';
import { inSecondCurrency } from './settings/second-currency';

export function installMe(): void {
  addOperations(operations);
  Object.assign(KI_ROW, ROW_ICONS);
  lateScreen('mimi', call('renderMimi'));
  lateScreen('trips', call('renderTrips'));
  v341Who.give(greeted);
  after('money', 'second currency', inSecondCurrency);
}

const PUSH_FIRST = 4000;
const PUSH_AGAIN = 60_000;

/** Saves data where the person or the connection asks for it; in the Android app, keeps the phone registered for notices. */
export function startMe(): void {
  void import('../shell/storage/data-saver').then(({ startSaver }) => startSaver());
  if (!window.QZNative) return;
  const register = (): Promise<void> => import('./settings/push').then(({ v7Push }) => v7Push());
  setTimeout(register, PUSH_FIRST);
  setInterval(register, PUSH_AGAIN);
}
