import { svyCan } from '../server/account/rights';
import { after, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import * as operations from './operations';

const entrances = () => import('./content/entrances');

export function installStaff(): void {
  addOperations(operations);
  after('cmMenu', 'team', late(entrances, 'postTools'));
  after('xPlaceHTML', 'team content', late(entrances, 'placeTools'));
  // With each account that comes or goes the bar at the bottom is drawn again.
  after('drawNav', 'map survey', () => {
    if (svyCan() || $('svyGo')) run(call('svyButton'));
  });
  after(
    'quickSections',
    'team',
    late(() => import('./quick-tiles'), 'withTeamTiles'),
  );
}
