/*
 * Hooks hiring into the rest of the app. The parts are named through import() inside functions, so
 * installing does not load them.
 */
import { addLinks } from '../places/sharing/link-table';
import { keptKeys } from '../server/account/kept';
import { SV } from '../server/state';
import { after, late } from '../shell/hooks';
import { operationsFollow } from '../shell/operations-table';

export function installHire(): void {
  operationsFollow(() => import('./operations'));
  addLinks(() => import('./links'));
  after('sendWaiting', 'work', () => {
    // The cheap tests come first, so the module is loaded only when the server is on, a user is
    // signed in and something is kept to send. A failed sending is swallowed, since nobody is
    // waiting for it here.
    if (SV.on && SV.user && keptKeys('qz-work').length)
      void import('./work/own-profile').then(({ sendOwnWork }) => sendOwnWork().catch(() => {}));
  });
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
