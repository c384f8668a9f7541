/*
 * Ties the Me tab to the shell: installMe registers its operations, links, screens and hooks, and
 * startMe sets going what runs by itself afterwards. Screens, tools and settings are mostly
 * fetched by import() when they are needed, which keeps them out of the first load. The hooks work
 * on state shared with the shell, such as SV.after and the open notifications.
 */
import { addLinks } from '../places/sharing/link-table';
import { SV } from '../server/state';
import { countInHistory } from '../shell/back/history';
import { v341Who } from '../shell/explore/explore-sheet';
import { after, around, late } from '../shell/hooks';
import { KI_ROW } from '../shell/icons/icons';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { refreshes } from '../shell/touch/refreshes';
import { lateScreen } from '../shell/views/late-screen';
import { unreadNotes } from '../shell/views/nav';
import { greeted } from './business-mode';
import { V38 } from './notes/state';
import * as operations from './operations';
import { ROW_ICONS } from './page/row-icons';
import { registered } from './settings/push';
import { inSecondCurrency, useRates } from './settings/second-currency';

export function installMe(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  Object.assign(KI_ROW, ROW_ICONS);
  lateScreen('mimi', call('renderMimi'));
  lateScreen('trips', call('renderTrips'));
  refreshes.set('mimi', () => import('./page/fresh').then(({ readMe }) => readMe()));
  v341Who.give(greeted);
  unreadNotes.give(() => V38.total);
  // An open notifications panel counts as one step in the history, a missing one as none.
  countInHistory(() => Number($('v38N') !== null));
  // With the panel open, back closes it and answers 1 without calling next, so the same press does
  // not also move what lies under it. Without the panel the press is passed on untouched.
  around('qzBack', 'notifications', next => {
    if (!$('v38N')) return next();
    run(call('v38Close'));
    return 1;
  });
  // Whoever closes the sign-in no longer wants what it was for.
  after('closeSheet', 'sign-in left', (_, layer) => {
    // Only the layer sheet2 clears what was to follow the sign-in; closing another sheet leaves it
    // waiting.
    if (layer === 'sheet2') SV.after = null;
  });
  after('clearAccount', 'push', () => registered.remove());
  useRates();
  after('money', 'second currency', inSecondCurrency);
  after(
    'searchScreens',
    'tools',
    late(() => import('./page/every-tool'), 'withTools'),
  );
  after(
    'settingsSections',
    'reminders',
    late(() => import('./settings/reminder'), 'reminders'),
  );
}

const REEL_AFTER = 2500;

/**
 * In milliseconds. Both timers are set at the same moment, so registering runs 4 seconds after
 * that, and then at 60, 120 and so on.
 */
const PUSH_FIRST = 4000;
const PUSH_AGAIN = 60_000;

/** Saves data where the person or the connection asks for it; in the Android app, keeps the phone registered for notices. */
export function startMe(): void {
  void import('../shell/storage/data-saver').then(({ startSaver }) => startSaver());
  void import('./notes/notes').then(({ startNotes }) => startNotes());
  setTimeout(() => void import('./page/after-start').then(({ readMore }) => readMore()), REEL_AFTER);
  // Where the page has no QZNative, it ends here and neither timer for registering is set.
  if (!window.QZNative) return;
  const register = (): Promise<void> => import('./settings/push').then(({ v7Push }) => v7Push());
  setTimeout(register, PUSH_FIRST);
  setInterval(register, PUSH_AGAIN);
}
