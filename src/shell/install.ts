/*
 * Connects the parts of the shell in stages. `installShell` registers operations, the map screen
 * and the steps on hook points; `startShell` then attaches the listeners and draws the frame, and
 * `startFirstScreen` fills it and opens the current tab. What can wait is imported by
 * `startShellLater`. The stages share the registries and the page, so their order matters.
 */
import { qzBack } from './back/back';
import { installHistory } from './back/history';
import { keepHere } from './back/keep-here';
import { installKeyboard } from './back/keyboard';
import { installListLeft } from './back/list-left';
import { installTabTrail } from './back/tab-trail';
import { installDayKeys } from './calendar/day-keys';
import { installDesk } from './desk/desk';
import { drawHeads, showSheet, xShellInit } from './explore/explore-frame';
import { refitSheet, xsRender } from './explore/explore-sheet';
import { readEnvironment } from './first-use/environment';
import { greet, greeting } from './first-use/greeting';
import { watchUse } from './hands-off';
import { after } from './hooks';
import { dropLostPicture } from './lost-pictures';
import * as operations from './operations';
import { addOperations, call, listen, run } from './operations-table';
import { $ } from './page';
import { installFullField } from './parts/full-field';
import { markPaper } from './parts/on-paper';
import { sure } from './parts/sure';
import { installQuickSheet } from './quick/quick-sheet';
import { installSheetDrag } from './sheets/sheet-drag';
import { installSheetStack } from './sheets/sheet-stack';
import { installUnsent } from './sheets/unsent';
import { S } from './state';
import { hearNotes } from './system-notes';
import { installTapGuard } from './touch/tap-guard';
import { installTouch } from './touch/touch';
import { tellWhyNot } from './views/late-screen';
import { installNewScreen } from './views/new-screen';
import { installTabKeys } from './views/tab-keys';
import { v31HeadIcons } from './views/view-head';
import { installViewStack } from './views/view-stack';
import { go, screen } from './views/views';

declare global {
  interface Window {
    /** The Android app's back key calls it: 1 means handled, 0 means nothing was left. */
    qzBack: typeof qzBack;
  }
}

export function installShell(): void {
  readEnvironment();
  // Before all others that listen for taps: they hear only of those that were meant.
  installTapGuard();
  // The whole module is handed over, so a new export in `operations` reaches the table without a
  // change here.
  addOperations(operations);
  screen('ramani', () => {
    xsRender();
    refitSheet();
  });
  installViewStack();
  installSheetStack();
  installTabTrail();
  installKeyboard();
  installTabKeys();
  installNewScreen();
  installQuickSheet();
  installDesk();
  after('langApply', 'greeting', () => {
    // Only when the tour card or the app invitation is on the page is there anything to draw again
    // in the new language.
    if ($('k26tr0') ?? $('v34Get')) greet(0, 'greetAnew');
  });
  after('drawNav', 'header icons', () => v31HeadIcons());
  // What an `after` step returns replaces the result of the call, unless it is null or undefined.
  // `void` keeps the result of `sheetRestored` as it was.
  after('sheetRestored', 'long lists', () => void run(call('listsAgain')));
  window.qzBack = qzBack;
}

/** So long after the greeting the invitation to install the app follows, ms. */
const APP_AFTER = 9000;

/** After the first screen. */
export async function startShellLater(): Promise<void> {
  // The three modules load side by side, and nothing below starts until all have come.
  const [{ startGestures }, { startDays }, { watchNumbers }] = await Promise.all([
    import('./touch/gestures'),
    import('./new-day'),
    import('./parts/form'),
  ]);
  startGestures();
  startDays();
  watchNumbers();
  // The first minute without a touch is counted from here, not from the start of the app.
  watchUse();
}

/** Draws the frame and starts to listen; everything has been installed before. */
export function startShell(): void {
  // Error events of pictures do not bubble; only the capture phase brings them to the document.
  document.addEventListener('error', dropLostPicture, true);
  addEventListener('beforeprint', markPaper);
  installTouch();
  installSheetDrag();
  installUnsent();
  installHistory();
  installListLeft();
  installDayKeys();
  installFullField();
  listen(document, tellWhyNot, keepHere, sure);
  hearNotes();
  addEventListener('keydown', event => {
    // While an input method composes text, Escape belongs to it. `qzBack` acts as it is asked, so
    // it comes last, and the browser's own reaction is stopped only if something was handled.
    if (event.key === 'Escape' && !event.isComposing && qzBack()) event.preventDefault();
  });
  xShellInit();
  // Not awaited, so the start goes on; the delay of 9 s is handed over only once the greeting has
  // ended.
  void greeting.over.then(() => greet(APP_AFTER, 'offerApp'));
}

/** What the frame shows first. */
export async function startFirstScreen(): Promise<void> {
  // The heads and their icons are drawn only after the sheet is ready.
  await showSheet();
  drawHeads();
  v31HeadIcons();
  if (S.tab !== 'ramani') go(S.tab);
}
