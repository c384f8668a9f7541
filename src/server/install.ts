import { after, around } from '../shell/hooks';
import { nothing } from '../shell/markup';
import { drawNav, picture } from '../shell/nav';
import { addOperations } from '../shell/operations-table';
import { rerender } from '../shell/views';
import { clearAccount, readAccount } from './account';
import { img } from './api';
import { settleBase } from './base';
import { catalogue, keepCatalogue } from './catalogue-layer';
import { keepCopies } from './kept-copies';
import { rowClosed } from './modules';
import { online } from './offline-banner';
import * as operations from './operations';
import { xOrdersCount } from './orders-count';
import { pilotLine } from './pilot-line';
import { cacheReads } from './read-cache';
import { keepReconnecting, v319Reconnect } from './reconnect';
import { v310Flush } from './resend';
import { retryReads } from './retry';
import { shareReads } from './shared-reads';
import { keyWrites } from './small-writes';
import { lastSeen, startOffline, svInit } from './start';
import { SV } from './state';

export function installServer(): void {
  settleBase();
  addOperations(operations);
  picture.give(img);
  around('api', 'retry', retryReads);
  around('api', 'outbox', keyWrites);
  around('api', 'catalogue copy', keepCatalogue);
  around('api', 'read cache', cacheReads);
  around('api', 'shared reads', shareReads);
  around('api', 'kept copies', keepCopies);
  around('xOffline', 'reconnect first', next => {
    if (!navigator.onLine) return next();
    v319Reconnect().then(up => up || next());
    return false;
  });
  around('xRow', 'closed modules', (next, emoji, title, action, sub) =>
    rowClosed(action) ? nothing : next(emoji, title, action, sub),
  );
  after('xsBlocks', 'pilot line', pilotLine);
  after('drawNav', 'open orders', () => void xOrdersCount());
}

/** Starts the server link. Done when the start has finished, whether or not the server answered. */
export function startServer(): Promise<void> {
  addEventListener('online', online);
  addEventListener('storage', ({ key }) => key === 'qz-token' && tokenChanged());
  if (SV.base) lastSeen();
  keepReconnecting();
  sendWhatWaits();
  for (const ms of [4200, 8000, 15_000]) setTimeout(readLate, ms);
  setTimeout(() => !SV.on && SV.base && startOffline(), 7000);
  setTimeout(() => SV.on && void import('./staging').then(({ stagingBanner }) => stagingBanner()), 5000);
  return svInit();
}

function sendWhatWaits(): void {
  setTimeout(v310Flush, 8000);
  setInterval(v310Flush, 60_000);
  addEventListener('online', () => setTimeout(v310Flush, 1500));
}

const readLate = async (): Promise<void> => {
  if (SV.on) (await catalogue()).v326Late();
};

/** Somebody signed in or out on another page of the app. */
async function tokenChanged(): Promise<void> {
  clearAccount();
  if (SV.token) await readAccount().catch(() => {});
  drawNav();
  rerender();
}
