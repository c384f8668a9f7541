/*
 * Ties the server link into the shell. `installServer` hangs its steps on the hooks for requests,
 * sign-in, rows and drawing; `startServer` then sets the listeners and timers and begins the first
 * connection; `startServerLater` adds what the first picture can do without. Most of the repeated
 * work looks at `SV.on` at the moment it runs, so a timer that fires without a link does nothing.
 * Rarely needed parts are imported only when their case comes up.
 */
import { tourSoon } from '../shell/first-use/greeting';
import { after, around, before } from '../shell/hooks';
import { nothing } from '../shell/markup';
import { addOperations, tapReads } from '../shell/operations-table';
import { drawNav, picture } from '../shell/views/nav';
import { rerender } from '../shell/views/views';
import { clearAccount, forgetPerson, readAccount } from './account/account';
import { accountComes } from './account/need-account';
import { countOrders, xOrdersCount } from './account/orders-count';
import { goesOnWriting, whose } from './account/person';
import { catalogue } from './copies/catalogue';
import { keepCopies } from './copies/kept-copies';
import { settleBase } from './link/base';
import { rowClosed } from './link/modules';
import { online } from './link/offline-banner';
import { pilotLine } from './link/pilot-line';
import { keepReconnecting, v319Reconnect } from './link/reconnect';
import { standstillLine } from './link/standstill-line';
import { lastSeen, startOffline, svInit } from './link/start';
import * as operations from './operations';
import { img } from './requests/api';
import { bringInForm } from './requests/layers/in-form';
import { cacheReads } from './requests/layers/read-cache';
import { retryReads } from './requests/layers/retry';
import { shareReads } from './requests/layers/shared-reads';
import { keyWrites } from './requests/layers/small-writes';
import { readTogether } from './requests/layers/start-bundle';
import { notTaken } from './requests/outbox';
import { openPrompts } from './requests/prompts';
import { sendWaiting } from './requests/resend';
import { openWishes } from './requests/sent-once';
import { SV } from './state';

export function installServer(): void {
  settleBase();
  addOperations(operations);
  picture.give(img);
  around('api', 'tap', (next, method, ...more) => {
    const answer = next(method, ...more);
    // The promise itself is handed over, and the caller gets the same one without waiting for the
    // tap.
    if (method === 'GET') tapReads(answer);
    return answer;
  });
  around('api', 'in form', bringInForm);
  around('api', 'retry', retryReads);
  around('api', 'outbox', keyWrites);
  around('api', 'read cache', cacheReads);
  around('api', 'shared reads', shareReads);
  around('api', 'kept copies', keepCopies);
  // What takes something away that somebody counts on is sent once more, with what becomes of them.
  around('api', 'promised', (next, method, path, body, extras) =>
    next(method, path, body, extras).catch(async error => {
      // Only a refusal that lists what is affected can be shown to somebody; other errors go on
      // unchanged.
      if (error.reason !== 'promised' || !Array.isArray(error.answer.now)) throw error;
      const { seeFirst } = await import('./taken-away/taken-away');
      // The same request with `promised` added to its body. It goes to `next`, so a second refusal
      // is not asked about again but reaches the caller.
      return seeFirst(error, promised => next(method, path, { ...(body as object), promised }));
    }),
  );
  before('sessionEnds', 'person', sessionOver);
  around('xOffline', 'reconnect first', next => {
    // Without signal a reconnect is pointless, and the usual offline answer comes at once.
    if (!navigator.onLine) return next();
    if (accountComes()) return false;
    // The hook has to answer immediately, so it says false and the usual answer follows later,
    // only if the reconnect fails.
    v319Reconnect().then(up => up || next());
    return false;
  });
  around('xRow', 'closed modules', (next, emoji, title, action, sub) =>
    rowClosed(action) ? nothing : next(emoji, title, action, sub),
  );
  after('svInit', 'tour', () => {
    // Asked after the start has run, when it is known whether the server answered.
    if (SV.on) tourSoon();
  });
  after('xsBlocks', 'pilot line', pilotLine);
  after('xsBlocks', 'standstill', standstillLine);
  after('drawNav', 'open orders', () => void xOrdersCount());
  after('ordersChanged', 'open orders', (_, orders) => countOrders(orders));
}

/** Starts the server link. Done when the start has finished, whether or not the server answered. */
export function startServer(): Promise<void> {
  addEventListener('online', online);
  // Browsers send this event only to the other pages of the app, so a page does not react to its
  // own sign-in.
  addEventListener('storage', ({ key }) => key === 'qz-token' && tokenChanged());
  if (SV.base) lastSeen();
  keepReconnecting();
  sendWhatWaits();
  // Three tries, as the link may come up late; each one without it is skipped.
  for (const ms of [4200, 8000, 15_000]) setTimeout(readLate, ms);
  setInterval(readChanges, 60_000);
  document.addEventListener('visibilitychange', readChanges);
  addEventListener('online', readChanges);
  // A start still without a link after 7 s goes on offline, provided a server address is set.
  setTimeout(() => !SV.on && SV.base && startOffline(), 7000);
  setTimeout(() => SV.on && void import('./link/staging').then(({ stagingBanner }) => stagingBanner()), 5000);
  // Comes last, so the listeners and timers already stand however long the connection takes.
  return svInit();
}

/** The first picture needs little; what all folders ask for after it comes as one answer. */
export function startServerLater(): void {
  around('api', 'start bundle', readTogether);
  void import('./usage/usage').then(({ startUsage }) => startUsage());
  void import('./account/kept-words').then(({ keepWords }) => keepWords());
  void import('./link/new-build').then(({ watchBuilds }) => watchBuilds());
}

const WAITS_AFTER = 1500;

function sendWhatWaits(): void {
  // Taken before anything is sent: these are the questions left from before this start, not ones
  // that open later.
  const asked = openPrompts();
  const send = async (): Promise<void> => {
    await sendWaiting();
    // `splice(0)` empties the list, so each is told once. Without a link the list stays for the
    // next round.
    if (SV.on && asked.length) void (await import('./requests/left-open')).tellPrompts(asked.splice(0));
    if (SV.on && openWishes().length) await (await import('./requests/left-open')).tellLeftOpen();
  };
  const sendAndTell = async (): Promise<void> => {
    // Sending goes first, so that what is refused in this round is told as well.
    await send();
    if (notTaken().length) await (await import('./requests/not-taken')).tellNotTaken();
  };
  setTimeout(sendAndTell, 8000);
  // The round of each minute sends without telling what was not taken; that is told after the
  // start and after a change of person.
  setInterval(send, 60_000);
  // Waits a moment, as a signal that has just returned is often not usable yet.
  addEventListener('online', () => setTimeout(send, WAITS_AFTER));
  // Whoever comes back sends what they could not.
  after('otherPerson', 'what waits', () => void setTimeout(sendAndTell, WAITS_AFTER));
}

const readLate = async (): Promise<void> => {
  if (SV.on) (await catalogue()).v326Late();
};

/** What businesses change reaches an app that stays open, and one that somebody comes back to. */
const readChanges = async (): Promise<void> => {
  // The event also fires when the page is hidden, and then nothing is read. A failed read is
  // dropped, since the next minute brings another.
  if (SV.on && !document.hidden) await (await catalogue()).readItems(true).catch(() => {});
};

/** The server has ended the sign-in: as much goes as with a sign-out, and its person is told. */
function sessionOver(): void {
  // Read before the person is forgotten, because both the waiting writes and the message below
  // need to know who it was.
  const who = whose();
  goesOnWriting(who);
  forgetPerson();
  void import('./account/session-over').then(({ tellSessionOver }) => tellSessionOver(who));
}

/** Somebody signed in or out on another page of the app: what is open here was for whoever was signed in before. */
async function tokenChanged(): Promise<void> {
  // What belongs to the last person goes before the new account is read. If that read fails, the
  // page is still drawn again, without the old person's data.
  clearAccount();
  (await import('./account/session-over')).leaveAll();
  if (SV.token) await readAccount().catch(() => {});
  drawNav();
  rerender();
}
