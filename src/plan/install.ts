import { addLinks } from '../places/sharing/link-table';
import { visitParty } from '../places/visit';
import { after, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import * as operations from './operations';

/** The app was opened on something: nobody is greeted over it. */
let opened = false;

export function installPlan(): void {
  opened = location.search + location.hash !== '';
  addOperations(operations);
  addLinks(() => import('./links'));
  installTrip();
}

function installTrip(): void {
  after(
    'mimiBlocks',
    'trip',
    late(() => import('./trip/on-me'), 'withTrip'),
  );
  after('sheetRestored', 'trip', () => {
    if ($('k32t')) void run(call('k32Plan'));
  });
}

const GREET_AFTER = 350;

/** After the first picture of the map. */
export function startPlan(): void {
  void import('./stay').then(({ partyOfStay }) => visitParty.give(partyOfStay));
  if (!opened)
    setTimeout(() => void import('./trip/welcome').then(({ k32Welcome }) => k32Welcome()), GREET_AFTER);
}
