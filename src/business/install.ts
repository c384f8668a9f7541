/*
 * Connects the business code to the app through operations, links and named hooks. The larger
 * modules sit behind import() inside functions, so they are loaded when they are first needed and
 * not at the start. Redraws go through run and call for the same reason: a direct import would
 * pull those modules in here.
 */
import { addLinks } from '../places/sharing/link-table';
import { isSignedIn } from '../server/account/rights';
import { after, late } from '../shell/hooks';
import { call, operationsFollow, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { S } from '../shell/state';
import { shownBusiness } from '../shell/views/view-stack';
import { SHOWN } from './page/shown';

export function installBusiness(): void {
  operationsFollow(() => import('./operations'));
  addLinks(() => import('./links'));
  // An empty slug is turned into null, so no business is shown as being open.
  shownBusiness.give(() => SHOWN.slug || null);
  // The catalogue may come after the page that shows it.
  after('dropFeed', 'business page', () => {
    if (S.tab === 'biz') void run(call('bizDraw'));
  });
  after(
    'quickSections',
    'my business',
    late(() => import('./quick-tiles'), 'withBusinessTiles'),
  );
  after(
    'quickSections',
    'list something',
    late(() => import('./quick-tiles'), 'withAdding'),
  );
  after('sheetRestored', 'to do today', () => {
    if ($('tdL')) void run(call('showToDoAgain'));
  });
  // What was open may have answered some of it.
  after('sheetsSettled', 'to do count', () => {
    // Both refreshes belong to this one tab; elsewhere a closing sheet costs no work.
    if (S.tab !== 'mimi') return;
    void run(call('v331TodayBadge'));
    void run(call('promisedAgain'));
  });
  after(
    'mimiBlocks',
    'to do today',
    late(() => import('./owner/to-do'), 'toDoToday', isSignedIn),
  );
  after(
    'xPlaceHTML',
    'edit listing',
    late(() => import('./edit-listing'), 'editListing'),
  );
}
