import { after } from '../shell/hooks';
import { KI_ROW } from '../shell/icons';
import { addOperations, call, run } from '../shell/operations-table';
import { screen } from '../shell/views';
import * as operations from './operations';
import { ROW_ICONS } from './row-icons';
import { inSecondCurrency } from './second-currency';

export function installMe(): void {
  addOperations(operations);
  Object.assign(KI_ROW, ROW_ICONS);
  screen('mimi', () => void run(call('renderMimi')));
  screen('trips', () => void run(call('renderTrips')));
  after('money', 'second currency', inSecondCurrency);
}

const PUSH_FIRST = 4000;
const PUSH_AGAIN = 60_000;

/** In the Android app, keeps the phone registered for notices. */
export function startMe(): void {
  if (!window.QZNative) return;
  const register = (): Promise<void> => import('./push').then(({ v7Push }) => v7Push());
  setTimeout(register, PUSH_FIRST);
  setInterval(register, PUSH_AGAIN);
}
