/*
 * Hooks the plan screens into the shell: saved plans, the day wizard, My days, trips, packages and
 * group trips. installPlan registers handlers under the names of shell operations, and most of
 * them import their module when first needed, so starting up stays light. startPlan comes later,
 * once the map stands: it loads ready-made plans and schedules the greeting. The two share `busy`,
 * which holds the greeting back, and `greeted`, which tells whoever waits on greeting.over that
 * its turn has passed. Changes to orders or trips run through tellFriends, which redraws the day
 * before it reports bookings.
 */
import { sailsAhead } from '../map/overview/now-pills';
import { friendsPaid, leftCart } from '../places/sharing/friends-paid';
import { addLinks } from '../places/sharing/link-table';
import { areaToStay } from '../places/the-stay';
import { isPicked } from '../places/visit';
import { emptied, goesWithPerson } from '../server/account/account';
import { SV } from '../server/state';
import { trail } from '../shell/back/tab-trail';
import { greeting } from '../shell/first-use/greeting';
import { after, around, before, late } from '../shell/hooks';
import { call, operationsFollow, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { isOpen } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { refreshes } from '../shell/touch/refreshes';
import { drawAgain } from '../shell/views/draw-again';
import { lateScreen } from '../shell/views/late-screen';
import { K25 } from './packages/state';
import { areaOn } from './stay';
import { V342 } from './wizard/state';

/** The app was opened on something, or somebody uses it already: nobody is greeted over that. */
let busy = false;
/**
 * Stands empty until installPlan swaps in the resolver of greeting.over, so startPlan can call it
 * whether or not a greeting is due.
 */
let greeted = (): void => {};

/** Back leads from question to question before it leaves the wizard. */
function backInWizard(next: () => 0 | 1): 0 | 1 {
  // Only steps 1 to 3 go back inside the wizard, and only with no sheet open: from step 3 it goes
  // to step 2, from step 1 to step 0. Step 0 and step 4 pass the press on to next().
  const asks = S.tab === 'k12p' && !isOpen('sheet') && V342.step > 0 && V342.step < 4;
  if (!asks) return next();
  // Returning 1 without calling next() ends the press here; otherwise one press would both change
  // the question and leave the tab.
  run(call('v342Go', V342.step - 1));
  return 1;
}

export function installPlan(): void {
  // Any query or fragment in the address counts as opened on something: "?a=1" makes this true, a
  // bare address leaves it false.
  busy = location.search + location.hash !== '';
  operationsFollow(() => import('./operations'));
  before(
    'renderTrips',
    'saved plans',
    late(() => import('./tab/saved-plans'), 'listPlans'),
  );
  refreshes.set('plan', () => import('./steps/fresh').then(({ readPlan }) => readPlan()));
  trail.MAIN.push('k12p');
  trail.OPEN.k12p = call('v342Again');
  around('qzBack', 'day wizard', backInWizard);
  installPackages();
  installGroupTrips();
  lateScreen('mpango', call('renderMpango'));
  after('mergeServerItems', 'plan tab', () => {
    drawAgain('mpango', call('renderMpango'));
  });
  addLinks(() => import('./links'));
  // What was changed without signal reaches friends with the same plan.
  after('svInit', 'shared plan', () => drawAgain('k12p', call('v342Again')));
  after('ordersChanged', 'shared plan', () => void tellFriends());
  after('tripsChanged', 'shared plan', () => void tellFriends());
  friendsPaid.give(() => import('./trip-plan/stored').then(({ whatFriendsPaid }) => whatFriendsPaid()));
  // Capturing on the window sees the first touch even where a handler further down stops the
  // event, and `once` removes the listener after it.
  addEventListener('pointerdown', () => (busy = true), { once: true, capture: true });
  // A promise runs its executor at once, so `greeted` is the resolver by the time this line ends.
  // When busy, no promise is set and nobody waits.
  if (!busy) greeting.over = new Promise(done => (greeted = done));
  installTrip();
  installMyDays();
  sailsAhead.give(() => import('./my-days/whats-on').then(({ readSails }) => readSails()));
}

/** Something was booked, or is known by now: the day tells it, and friends with the same plan or cart learn of it. */
async function tellFriends(): Promise<void> {
  drawAgain('k12p', call('v342Again'));
  if ($('ownDay')) void import('./my-days/own-day').then(({ ownDayAgain }) => ownDayAgain());
  // Both modules load side by side, since the test below needs the plan as well as the shared
  // carts.
  const [{ thePlan }, { sharedCarts }] = await Promise.all([
    import('./trip-plan/plan'),
    import('../places/sharing/shared-carts'),
  ]);
  // Without a plan token and without a shared cart there is nobody to tell, so the module that
  // sends is not even loaded.
  if (thePlan()?.token || sharedCarts().length) await (await import('./trip-plan/stored')).tellBooked();
}

/**
 * An import that is repeated yields the same module, so the hooks that use this share one copy and
 * its state.
 */
const waysIn = () => import('./my-days/ways-in');
const events = () => import('./my-days/events');

/** What somebody picks for single days, on the screens where they look for it. */
function installMyDays(): void {
  trail.MAIN.push('k29d');
  trail.OPEN.k29d = call('pickDaysAgain');
  after(
    'interestRow',
    'days ahead',
    late(() => import('./my-days/today-strip'), 'withDaysAhead'),
  );
  after('v349Body', 'plan my day', late(waysIn, 'onToday'));
  after(
    'v349Body',
    'own day',
    late(() => import('./my-days/own-day'), 'withOwnDay'),
  );
  after('quickSections', 'plan my day', late(waysIn, 'onQuick'));
  after('cartBlocks', 'plan my day', late(waysIn, 'onCart'));
  after('evTools', 'my days', late(events, 'k29EvActs'));
  after('evPlan', 'my days', late(events, 'onEventPage'));
  after(
    'tripsTop',
    'my days',
    late(() => import('./my-days/on-bookings'), 'withMyDays'),
  );
}

function installTrip(): void {
  areaToStay.give(areaOn);
  before(
    'accountGone',
    'plans',
    late(() => import('../server/account/kept'), 'forgetPlansOf'),
  );
  after(
    'mimiBlocks',
    'trip',
    late(() => import('./trip/on-me'), 'withTrip'),
  );
  // A restored sheet has its markup back; if the trip's element is in it, k32Plan runs again to
  // bring it up to date.
  after('sheetRestored', 'trip', () => {
    if ($('k32t')) void run(call('k32Plan'));
  });
}

/**
 * In milliseconds. A touch within this time still sets `busy` and so cancels the greeting.
 */
const GREET_AFTER = 350;

function readPackages(): void {
  // Does nothing while SV.on is false, which is why startPlan also runs it after svInit.
  if (SV.on) void import('./packages/load').then(({ k25Load }) => k25Load());
}

/** Once the map stands. */
export function startPlan(): void {
  readPackages();
  after('svInit', 'ready-made plans', readPackages);
  void import('./my-days/picks').then(({ isAmong }) => isPicked.give(isAmong));
  // Passed for success and failure alike: if the welcome fails to load, greeting.over still
  // resolves and those waiting go on.
  setTimeout(() => greet().then(greeted, greeted), GREET_AFTER);
}

async function greet(): Promise<void> {
  if (busy) return;
  const { k32Welcome } = await import('./trip/welcome');
  // Asked a second time because somebody may have touched the screen while the import was loading.
  if (!busy) await k32Welcome();
}

const onScreens = () => import('./packages/on-screens');

/** Ready-made plans, wherever they are offered. */
function installPackages(): void {
  after(
    'cartBlocks',
    'packages',
    late(() => import('./packages/package-cart'), 'withPackages'),
  );
  after('categoryBlocks', 'ready-made plans', late(onScreens, 'onCategory'));
  after('searchScreen', 'ready-made plans', late(onScreens, 'inSearch'));
  after(
    'startScreen',
    'ready-made plans',
    late(() => import('./packages/in-start'), 'inStart'),
  );
  after('k24IntBody', 'ready-made plans', late(onScreens, 'forToday'));
}

/** Trips that people take together. */
function installGroupTrips(): void {
  after(
    'otherTrips',
    'group trips',
    late(() => import('./group-trips/booked'), 'withBooked'),
  );
  after(
    'otherTrips',
    'shared plan',
    late(() => import('./trip-plan/friends-trips'), 'withFriends'),
  );
  // The next one to sign in on this phone sees neither needs nor number of the last one.
  before('clearAccount', 'left cart', () => {
    leftCart.says = undefined;
  });
  goesWithPerson('packages', () => emptied(K25, { cur: undefined }));
  goesWithPerson('trips', () => import('./group-trips/state').then(({ forgetJoining }) => forgetJoining()));
}
