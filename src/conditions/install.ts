/*
 * Ties the app's screens for tides, heritage, help, trails and hunts to the rest of the program.
 * installConditions fills the operations table and hangs hooks on operations of other features;
 * startConditions then begins the work that goes on by itself, such as syncing the trail and
 * resuming a walk home. Much of the code is named by import functions, so a module is fetched when
 * it is wanted and not at the start.
 */
import { cardSoon } from '../places/pop/open-card';
import { addLinks } from '../places/sharing/link-table';
import { keepNumbers } from '../server/copies/emergency-numbers';
import { after, around, before, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { storedText } from '../shell/storage/stored';
import { installCulture, startCulture } from './culture/install';
import { installGuides } from './guides/install';
import { withHelpBar } from './help/bar';
import * as operations from './operations';

export function installConditions(): void {
  addOperations(operations);
  installGuides();
  installCulture();
  addLinks(() => import('./links'));
  after(
    'xPlaceHTML',
    'heritage',
    late(() => import('./heritage/block'), 'heritageBlock'),
  );
  after(
    'otherTrips',
    'heritage days',
    late(() => import('./heritage/own-days'), 'withHeritageDays'),
  );
  after(
    'cardBlocks',
    'history',
    late(() => import('./history/behind'), 'k36Behind', cardSoon),
  );
  // What the team has changed meanwhile shows when back returns to the book.
  after('sheetRestored', 'history book', (_, panel) => {
    // Other sheets come back through this hook too, so the book is redrawn only if the restored
    // panel holds it.
    if (panel.querySelector('#historyBook')) run(call('k36Draw'));
  });
  // A canvas comes back empty.
  after('sheetRestored', 'henna', (_, panel) => {
    if (panel.querySelector('#hnC')) run(call('funHnDraw'));
  });
  // withHelpBar is imported at the top, not through late, so this hook has no module to fetch.
  after('xsBlocks', 'help now', withHelpBar);
  after(
    'quickSections',
    'help now',
    late(() => import('./help/on-quick'), 'withHelp'),
  );
  around(
    'v9Prof',
    'heritage',
    late(() => import('./culture/instead-of-area'), 'tellOfArea'),
  );
  after(
    'walkGo',
    'prayer and tide',
    late(() => import('./today/setting-out'), 'settingOut'),
  );
  after(
    'v349Body',
    'hunts',
    late(() => import('./hunts/list'), 'huntsTab'),
  );
  after('positionChanged', 'passport', stampSoon);
  // Either sheet may be on the page, so each is looked for by its own id and redrawn only if it is
  // there.
  after('tidesArrived', 'today sheet', () => {
    if ($('k19b')) void run(call('todayAgain'));
    if ($('tdS')) void run(call('tideAgain'));
  });
  // The arrow matters: handed over directly, syncTrail could take a hook argument for its force.
  after('v34Done', 'trail', () => syncTrail(true));
  after('clearAccount', 'trail', () => void import('./today/sync').then(({ trailLeft }) => trailLeft()));
  // Runs before the operation, unlike the hooks around it, so it has its turn before accountGone
  // does its work.
  before(
    'accountGone',
    'trail',
    late(() => import('./today/sync'), 'forgetTrailOf'),
  );
}

/** Positions come each second; the passport looks at one of them every so often, ms. */
const LOOK = 5000;
/**
 * True while a look is waiting for its timer; stampSoon drops the positions that arrive meanwhile.
 */
let looking = false;

function stampSoon(): void {
  if (looking) return;
  looking = true;
  setTimeout(async () => {
    // Cleared before the import, so a module that fails to load does not stop later looks.
    looking = false;
    (await import('./today/stamping')).stampHere();
  }, LOOK);
}

const syncTrail = (force = false): void => void import('./today/sync').then(({ k21Sync }) => k21Sync(force));

const SYNC_AFTER = 7000;
const SYNC_EVERY = 60_000;

/** After the first screen. */
export function startConditions(): void {
  startCulture();
  // Called at once as well as after svInit, so it does not depend on the server having been
  // reached.
  keepNumbers();
  after('svInit', 'emergency numbers', keepNumbers);
  // Somebody on their way home has opened the app anew.
  if (storedText('qz-walk-home').get()) void import('./help/walk-home').then(({ goOnHome }) => goOnHome());
  if (storedText('qz-mechanic').get())
    void import('./help/breakdown').then(({ followMechanics }) => followMechanics());
  // The first sync is forced, 7 seconds after the start; the repeated ones, at 60 seconds, 120
  // seconds and so on, are not.
  setTimeout(() => syncTrail(true), SYNC_AFTER);
  setInterval(() => syncTrail(), SYNC_EVERY);
}
