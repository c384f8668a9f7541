import { qzBack } from './back/back';
import { installEdgeSwipe } from './back/edge-swipe';
import { installHistory } from './back/history';
import { installTabTrail } from './back/tab-trail';
import { xShellInit } from './explore/explore-frame';
import { refitSheet, xsRender } from './explore/explore-sheet';
import { after } from './hooks';
import { html } from './markup';
import * as operations from './operations';
import { addOperations, listen, planFirst } from './operations-table';
import { plannedScreens } from './planned';
import { installQuickSheet } from './quick/quick-sheet';
import { installSheetDrag } from './sheets/sheet-drag';
import { installSheetStack } from './sheets/sheet-stack';
import { S } from './state';
import { toast } from './toast';
import { installTapGuard } from './touch/tap-guard';
import { installTouch } from './touch/touch';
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
  addOperations(operations);
  planFirst(plannedScreens);
  screen('ramani', () => {
    xsRender();
    refitSheet();
  });
  installViewStack();
  installSheetStack();
  installTabTrail();
  installTabKeys();
  installQuickSheet();
  after('drawNav', 'header icons', () => v31HeadIcons());
  window.qzBack = qzBack;
}

/** A picture or film that cannot be loaded takes itself, or what stands around it, out of the screen. */
function dropLostPicture({ target }: Event): void {
  if (!(target instanceof HTMLElement) || !target.dataset.lost) return;
  (target.dataset.lost === 'parent' ? target.parentElement : target)?.remove();
}

/** Draws the frame and starts to listen; everything has been installed before. */
export function startShell(): void {
  document.addEventListener('error', dropLostPicture, true);
  installTouch();
  installTapGuard();
  installSheetDrag();
  installEdgeSwipe();
  installHistory();
  listen(document, () => toast(html`No signal — try again in a moment`));
  addEventListener('keydown', event => {
    if (event.key === 'Escape' && !event.isComposing && qzBack()) event.preventDefault();
  });
  xShellInit();
  if (S.tab !== 'ramani') go(S.tab);
}
