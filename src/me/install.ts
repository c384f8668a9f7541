import { after } from '../shell/hooks';
import { KI_ROW } from '../shell/icons/icons';
import { html } from '../shell/markup';
import { type Action, addOperations, call, run } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { V38_SK } from '../shell/skeleton';
import { screen } from '../shell/views/views';
import * as operations from './operations';
import { ROW_ICONS } from './page/row-icons';
import { inSecondCurrency } from './settings/second-currency';

export function installMe(): void {
  addOperations(operations);
  Object.assign(KI_ROW, ROW_ICONS);
  screen('mimi', () => show('mimiBody', call('renderMimi')));
  screen('trips', () => show('tripsBody', call('renderTrips')));
  after('money', 'second currency', inSecondCurrency);
}

/** Draws a screen; one whose code is still on its way, or does not come, says so. */
function show(body: string, drawn: Action): void {
  const coming = run(drawn);
  if (!coming) return;
  draw($(body), V38_SK);
  coming.catch(() => draw($(body), html`<p class="xt-empty">No signal — try again in a moment</p>`));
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
