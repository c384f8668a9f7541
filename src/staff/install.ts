import { addLinks } from '../places/sharing/link-table';
import { isSignedIn, meIsTeam, svyCan, v9Team } from '../server/account/rights';
import { after, around, late } from '../shell/hooks';
import { call, operationsFollow, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { isOpen } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { wantsIdeas } from './ideas/state';
import { V9, viewEnds } from './view-as/mode';

const entrances = () => import('./content/entrances');
const quickTiles = () => import('./quick-tiles');

export function installStaff(): void {
  operationsFollow(() => import('./operations'));
  addLinks(() => import('./links'));
  // Who looks at the app as somebody else does so as soon as it is known who they are.
  around('accountKnown', 'view as', async next => {
    await next();
    if (V9.as) (await import('./view-as/view-as')).lookAs(V9.as);
  });
  after('clearAccount', 'view as', viewEnds);
  around(
    'k30TeamBar',
    'team tools',
    late(() => import('./planning/team-row'), 'withTeamTools'),
  );
  after('sheetRestored', 'control panel', (_, sheet) => {
    if (sheet.querySelector('#v7today, #csHeld')) void run(call('officeAgain'));
    if (sheet.querySelector('#teamWaits')) void run(call('waitsAgain'));
  });
  // Whoever comes back to Me, from a sheet or from a page, has dealt with some of it meanwhile.
  const backOnMe = (): void => {
    if (meIsTeam() && S.tab === 'mimi' && !isOpen('sheet')) void run(call('meAgain'));
  };
  after('closeSheet', 'what waits', backOnMe);
  after('drawNav', 'what waits', backOnMe);
  after(
    'mimiBlocks',
    'what waits',
    late(() => import('./waits'), 'waitsOnMe', meIsTeam),
  );
  after('cmMenu', 'team', late(entrances, 'postTools'));
  after('xPlaceHTML', 'team content', late(entrances, 'placeTools'));
  // With each account that comes or goes the bar at the bottom is drawn again.
  after('drawNav', 'map survey', () => {
    if (svyCan() || $('svyGo')) run(call('svyButton'));
  });
  after('categoryBlocks', 'waiting', () => {
    if (v9Team()) void run(call('v344Waiting'));
  });
  after(
    'mimiBlocks',
    'pop-up ideas',
    late(() => import('./ideas/me-row'), 'ideasOnMe', isSignedIn),
  );
  // Another person has not been asked yet.
  after('clearAccount', 'pop-up ideas', () => wantsIdeas.remove());
  after('quickSections', 'control panel', late(quickTiles, 'withControlPanel'));
  after('quickSections', 'team', late(quickTiles, 'withTeamTiles'));
  after('quickSections', 'super admin', late(quickTiles, 'withSuperAdmin'));
}

/** After the first screen. */
export const startStaff = (): void => void import('./ideas/ask').then(({ startIdeas }) => startIdeas());
