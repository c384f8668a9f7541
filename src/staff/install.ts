import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

const entrances = () => import('./content/entrances');

export function installStaff(): void {
  addOperations(operations);
  after('cmMenu', 'team', late(entrances, 'postTools'));
  after('xPlaceHTML', 'team content', late(entrances, 'placeTools'));
  after(
    'quickSections',
    'team',
    late(() => import('./quick-tiles'), 'withTeamTiles'),
  );
}
