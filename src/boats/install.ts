/*
 * Ties the boat code to the rest of the app while loading little of it. installBoats fills the
 * tables of operations and links and hangs handlers on named hooks; most of these fetch their
 * module with import() when they run. Several first look for an element on the page, a signed-in
 * user or a stored key, so that nothing is fetched without need. startBoats then picks up a ride
 * or a crew trip under way and starts the live boats after a delay.
 */
import { addLinks } from '../places/sharing/link-table';
import { SV } from '../server/state';
import { after, around, before, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { storedKeys, storedText } from '../shell/storage/stored';
import { withWish } from './captains/chosen';
import { installJettyPins } from './map/jetty-pins';
import * as operations from './operations';
import { boatFields } from './pages/boat-fields';
import { lastNumber } from './sails/number';
import { forgetPayment } from './sails/open-payment';
import { withRideCard } from './taxi/ride-card';

export function installBoats(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  installPages();
  installBooking();
  installJettyPins();
  installTaxi();
  installCaptains();
  installSails();
  installAirlines();
}

/**
 * These are functions, so nothing loads until one is called. Repeated import() calls yield the
 * same module, with its state, so handlers may call them freely.
 */
const taxi = () => import('./taxi/taxi');
const booked = () => import('./taxi/live-ride');

function installTaxi(): void {
  const follow = (route?: string): void => {
    // Either element means that something of the boat taxi is on the page. Without them a quote or
    // a tide has nothing to redraw, and the module is left alone.
    if ($('btBody') ?? $('btRide')) void taxi().then(({ btSoftRedraw }) => btSoftRedraw(route));
  };
  // The route goes along with a quote; tides and a changed ride redraw without one.
  after('quoteArrived', 'boat taxi', (_, route) => follow(route));
  after('tidesArrived', 'boat taxi', () => follow());
  // A changed ride touches the open taxi page, the ride card and the list of other trips. Only the
  // first depends on what is on the page.
  after('rideChanged', 'boat taxi', () => {
    follow();
    void booked().then(({ showRideCard }) => showRideCard());
    void import('../market/trips/other-trips').then(({ tripsChanged }) => tripsChanged());
  });
  after('xsBlocks', 'boat taxi', withRideCard);
  // The last argument is a condition, asked anew when called: is there at least one stored key
  // that begins with 'qz-ride:'?
  after(
    'liveRides',
    'boat taxi',
    late(booked, 'withRide', () => storedKeys('qz-ride:').length > 0),
  );
  after('otherTrips', 'boat taxi', late(booked, 'withRides'));
  after(
    'otherTrips',
    'sail seats',
    late(() => import('./sails/in-trips'), 'withSeats'),
  );
  // The next one to sign in on this phone sees neither the ride nor the pass.
  before(
    'clearAccount',
    'boat taxi',
    () => void import('./taxi/ride').then(({ forgetRider }) => forgetRider()),
  );
  // Here the id of the account is handed on, while forgetRider above takes none. The four imports
  // run side by side and finish after the handler has returned.
  before('accountGone', 'boat taxi', id => {
    void import('./taxi/ride').then(({ forgetKept }) => forgetKept(id));
    void import('./taxi/run-seats').then(({ forgetSeats }) => forgetSeats(id));
    void import('./fleet/drafts').then(({ forgetDrafts }) => forgetDrafts(id));
    void import('../server/requests/sent-once').then(({ forgetSent }) => forgetSent(id));
  });
}

function installCaptains(): void {
  // Only a POST to exactly 'boats/rides' has its body passed through withWish. A longer path such
  // as 'boats/rides/5', or a GET, goes on unchanged.
  around('api', 'captain choice', (next, method, path, body, extras) =>
    next(method, path, method === 'POST' && path === 'boats/rides' ? withWish(body as object) : body, extras),
  );
}

function installSails(): void {
  after(
    'cartBlocks',
    'sail seats',
    late(() => import('./sails/seat-box'), 'withSeats'),
  );
  // A search with "sunset" in it, in capitals or not, opens the sails instead: next is not called,
  // so the usual search does not run. Other words go through as they are.
  around('v4Find', 'sunset sails', (next, words) =>
    /sunset/i.test(words) ? void run(call('k23Sail', 'sunset')) : next(words),
  );
  after(
    'categoryBlocks',
    'sailing today',
    late(() => import('./sails-around/sailing-today'), 'withSailingToday'),
  );
  // Redraws the boat day only while it is on the page.
  after('tidesArrived', 'boat day', () => {
    if ($('k23day')) void run(call('k23DayRe'));
  });
  after('renderTrips', 'sail seats', () => {
    if (SV.user) void import('./sails/coming-up').then(({ k27Up }) => k27Up());
  });
  after('svInit', 'sail payment', () => {
    if (SV.user) void import('./sails/paying').then(({ resumePayment }) => resumePayment());
  });
  // The next one to sign in on this phone does not see the number.
  before('clearAccount', 'sail payment', () => lastNumber.remove());
  // Passed as it is, so it receives the hook's own arguments, the account id first.
  before('accountGone', 'sail payment', forgetPayment);
}

const airlines = () => import('./airport/airlines');

/** Who flies to the island, where the airport is looked at. */
function installAirlines(): void {
  after('xPlaceHTML', 'airlines', late(airlines, 'onAirportPlace'));
  // The hook runs for other ids as well; the module is fetched for 'airport' alone.
  after('v9Prof', 'airlines', (_, id) => {
    if (id === 'airport') void airlines().then(({ k30AirProf }) => k30AirProf());
  });
}

const LIVE_AFTER = 3000;

const followRide = (): void => void import('./taxi/ride-poll').then(({ resumeRide }) => resumeRide());

/** What the first screen does not need. */
export function startBoats(): void {
  // Looked for at once, and again after each of the two hooks below, so resumeRide has to bear
  // several calls in one session.
  followRide();
  // A crew under way has opened the app anew.
  if (storedText('qz-crew-trip').get())
    void import('./captains/crew-trip').then(({ goOnTrip }) => goOnTrip());
  after('svInit', 'ride under way', followRide);
  after('v34Done', 'ride under way', followRide);
  // The jetties are on the map already through installJettyPins; the boats join them once this
  // module is there. startLiveBoats registers hooks and begins a loop of requests, so it belongs
  // in a place that runs once.
  setTimeout(
    () => void import('./map/live-boats').then(({ startLiveBoats }) => startLiveBoats()),
    LIVE_AFTER,
  );
}

const blocks = () => import('./pages/place-blocks');

/** The pages of boats, where their trips and jetties are looked at. */
function installPages(): void {
  after('mergeServerItems', 'boat fields', boatFields);
  after('xPlaceHTML', 'on the boat', late(blocks, 'onTheBoat'));
  after('xPlaceHTML', 'boats from here', late(blocks, 'boatsFromHere'));
  around(
    'v30Grid',
    'boats row',
    late(() => import('./pages/discover-row'), 'withBoats'),
  );
  // The wait counts from svInit, not from the start of the app. FLEET_AFTER stands further down,
  // which works because it is read when the hook fires, after the whole module has run.
  after('svInit', 'boats that sell trips', () => {
    setTimeout(() => void import('./pages/fleet').then(({ v327Fleet }) => v327Fleet()), FLEET_AFTER);
  });
}

const FLEET_AFTER = 2500;

const aboard = () => import('./booking/aboard');
/**
 * Apart from aboard, so that drawing the booking page does not fetch what only adding to the cart
 * uses.
 */
const note = () => import('./booking/aboard-note');

/** What booking a trip of a boat asks, and what its business reads. */
function installBooking(): void {
  after('timesLeft', 'before a flight', late(aboard, 'beforeFlight'));
  // Two handlers share this hook, each under a name of its own.
  after('v42BookHTML', 'people and food on board', late(aboard, 'peopleAndFood'));
  after('v42BookHTML', 'children on board', late(aboard, 'childrenOnBoard'));
  before('v42CartAdd', 'people and food on board', late(note, 'notePeopleAndFood'));
}
