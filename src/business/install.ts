import { addLinks } from '../places/sharing/link-table';
import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installBusiness(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  after(
    'quickSections',
    'my business',
    late(() => import('./quick-tiles'), 'withBusinessTiles'),
  );
  after(
    'xPlaceHTML',
    'edit listing',
    late(() => import('./edit-listing'), 'editListing'),
  );
  after(
    'bookFlow',
    'hired help',
    late(() => import('./hire/add-help'), 'addHelp'),
  );
  after(
    'v42BookHTML',
    'hired help',
    late(() => import('./hire/add-help'), 'withHelp'),
  );
  after(
    'v322MeGuest',
    'help now',
    late(() => import('./hire/me-rows'), 'helpForGuests'),
  );
  after(
    'v322MeBiz',
    'more for your business',
    late(() => import('./hire/me-rows'), 'workForBusinesses'),
  );
  after(
    'groupsOf',
    'people',
    late(() => import('./hire/section/section'), 'v337SvcSec'),
  );
  after(
    'workerBlocks',
    'sample person',
    late(() => import('./hire/section/live'), 'withTeamBox'),
  );
}
