import { SV } from '../server/state';
import { after, around, before, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import { withWish } from './captains/chosen';
import { installJettyPins } from './map/jetty-pins';
import * as operations from './operations';
import { lastNumber } from './sails/number';
import { forgetPayment } from './sails/open-payment';

export function installBoats(): void {
  addOperations(operations);
  installTaxi();
  installJettyPins();
  installSails();
  around('api', 'captain choice', (next, method, path, body, extras) =>
    next(method, path, method === 'POST' && path === 'boats/rides' ? withWish(body as object) : body, extras),
  );
}

const taxi = () => import('./taxi/taxi');

function installTaxi(): void {
  const follow = (route?: string): void => {
    if ($('btBody') ?? $('btRide')) void taxi().then(({ btSoftRedraw }) => btSoftRedraw(route));
  };
  after('quoteArrived', 'boat taxi', (_, route) => follow(route));
  after('rideChanged', 'boat taxi', () => follow());
  after(
    'liveRides',
    'boat taxi',
    late(() => import('./taxi/live-ride'), 'withRide'),
  );
  after(
    'v322MeGuest',
    'at sea',
    late(() => import('./at-sea'), 'withGuestRows'),
  );
  after(
    'svInit',
    'ride under way',
    () => void import('./taxi/ride-poll').then(({ resumeRide }) => resumeRide()),
  );
  // The next one to sign in on this phone sees neither the ride nor the pass.
  before(
    'clearAccount',
    'boat taxi',
    () => void import('./taxi/ride').then(({ forgetRider }) => forgetRider()),
  );
  before('accountGone', 'boat taxi', id => {
    void import('./taxi/ride').then(({ forgetKept }) => forgetKept(id));
    void import('../server/requests/one-tap').then(({ forgetSent }) => forgetSent(id));
  });
}

function installSails(): void {
  after(
    'cartBlocks',
    'sail seats',
    late(() => import('./sails/seat-box'), 'withSeats'),
  );
  after('renderTrips', 'sail seats', () => {
    if (SV.user) void import('./sails/coming-up').then(({ k27Up }) => k27Up());
  });
  after('svInit', 'sail payment', () => {
    if (SV.user) void import('./sails/paying').then(({ resumePayment }) => resumePayment());
  });
  // The next one to sign in on this phone does not see the number.
  before('clearAccount', 'sail payment', () => lastNumber.remove());
  before('accountGone', 'sail payment', forgetPayment);
}

const LIVE_AFTER = 3000;

/** What the first screen does not need. */
export function startBoats(): void {
  setTimeout(
    () => void import('./map/live-boats').then(({ startLiveBoats }) => startLiveBoats()),
    LIVE_AFTER,
  );
}
