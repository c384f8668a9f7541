import { addLinks } from '../places/sharing/link-table';
import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installHire(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  after(
    'bookFlow',
    'hired help',
    late(() => import('./add-help'), 'addHelp'),
  );
  after(
    'v42BookHTML',
    'hired help',
    late(() => import('./add-help'), 'withHelp'),
  );
  after(
    'otherTrips',
    'hired help',
    late(() => import('./in-trips'), 'withHired'),
  );
  after(
    'groupsOf',
    'people',
    late(() => import('./section/section'), 'v337SvcSec'),
  );
  after(
    'workerBlocks',
    'sample person',
    late(() => import('./section/live'), 'withTeamBox'),
  );
}
