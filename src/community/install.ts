import { around, before, late } from '../shell/hooks';
import { addOperations, call } from '../shell/operations-table';
import { lateScreen } from '../shell/views/late-screen';
import * as operations from './operations';
import { K30 } from './state';

export function installCommunity(): void {
  addOperations(operations);
  lateScreen('jamii', call('renderJamii'));
  around(
    'renderJamii',
    'members gate',
    late(() => import('./feed/members'), 'membersOnly'),
  );
  before(
    'accountGone',
    'unfinished posts',
    late(() => import('./compose/draft'), 'forgetDraftsOf'),
  );
  // Who leaves the page has seen what a link has put first.
  before('go', 'community', tab => {
    if (tab !== 'jamii') K30.linked = 0;
  });
}
