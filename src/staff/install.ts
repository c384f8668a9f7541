import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installStaff(): void {
  addOperations(operations);
  after(
    'quickSections',
    'team',
    late(() => import('./quick-tiles'), 'withTeamTiles'),
  );
}
