import { addLinks } from '../places/sharing/link-table';
import { SV } from '../server/state';
import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';
import { V342 } from './wizard/state';

export function installPlan(): void {
  addOperations(operations);
  installPackages();
  installTrips();
}

const onScreens = () => import('./packages/on-screens');
const meRows = () => import('./packages/me-rows');

/** Ready-made plans, wherever they are offered. */
function installPackages(): void {
  addLinks(() => import('./packages/links'));
  after('svInit', 'ready-made plans', () => {
    if (SV.on) void import('./packages/load').then(({ k25Load }) => k25Load());
  });
  after(
    'cartBlocks',
    'packages',
    late(() => import('./packages/package-cart'), 'withPackages'),
  );
  after('v341Blocks', 'ready-made plans', late(onScreens, 'onCategory'));
  after('searchScreen', 'ready-made plans', late(onScreens, 'inSearch'));
  after('v322MeGuest', 'plans and papers', late(meRows, 'guestPlans'));
  after('v322MeBiz', 'plans and papers', late(meRows, 'v355Menu'));
}

/** Trips that people take together. */
function installTrips(): void {
  addLinks(() => import('./group-trips/links'));
  after(
    'mimiBlocks',
    'shared trips',
    late(() => import('./shared-trips/me-rows'), 'sharedTripRows'),
  );
}
