/*
 * Ties the names of the planner's operations to the modules that hold them. Screens name an
 * operation as a string, as in tap('k29Tick', k) or call('k30Plan'), so the markup need not import
 * the code behind a button. Each import stands inside an arrow function and does not run while
 * this table is being built. A name stands either in the list or, with a word on how it is run, in
 * the object after it. Renaming an operation means changing it here, in its module and in each
 * string that names it.
 */
import { operations } from '../shell/operations-table';

export const calendar = operations(() => import('./calendar/months'), ['v30CalLoad']);
export const trip = operations(
  () => import('./trip/steps'),
  ['k32Trip', 'k32TripStep', 'nextTripStep', 'setTripAnswer', 'countTravellers', 'beThere'],
);
/**
 * planTrip stands only in the object, not in the list before it: whoever looks for an operation
 * has to search both.
 */
export const tripSentence = operations(() => import('./trip/sentence'), ['k32Yavo'], { planTrip: 'quiet' });
export const tripDays = operations(
  () => import('./trip/trip-view'),
  ['k32Plan', 'chooseTripBoat', 'tripIsKept'],
);
export const tripOffers = operations(
  () => import('./trip/offered'),
  ['k32AddEv', 'k32Sunset', 'k32FloatBar', 'k32Drop'],
);
export const nextSail = operations(() => import('./trip/next-sail'), ['k32Sail']);
export const welcomeDialog = operations(() => import('./trip/welcome'), ['k32WelcomeOff', 'k32Why']);
export const farVoyages = operations(() => import('./interests/voyages'), ['k33Plans', 'k33Join']);
export const sailReady = operations(() => import('./interests/ready-list'), ['k33Ready', 'k33Tick']);
export const siteDays = operations(() => import('./trip/site-days'), ['k34Add']);
export const dayWizard = operations(
  () => import('./wizard/wizard-operations'),
  [
    'v30Plan',
    'v342Plan',
    'v342Again',
    'v342Go',
    'v342Ready',
    'beginOwnPlan',
    'ownPlanBack',
    'planOneDay',
    'planFrom',
    'planTo',
    'countInPlan',
    'choosePace',
    'toggleLove',
    'v342Make',
    'v342Swap',
    'v342Set',
    'v342Free',
    'v342Book',
  ],
);
export const tripPlan = operations(
  () => import('./trip-plan/plan-operations'),
  ['v30PlanOpen', 'v30PlanToCart', 'v30PlanFromCart'],
  { v30PlanStore: 'quiet', v30PlanShare: 'quiet' },
);
/**
 * The planDay listed here belongs to the step planner. The planDay that the day picker calls is
 * another function, imported from the planner's parts, so a search for the name finds both.
 */
export const stepPlanner = operations(
  () => import('./steps/step-operations'),
  [
    'v30Step',
    'v30Next',
    'v30Num',
    'planChoose',
    'planDay',
    'planType',
    'planNotes',
    'planNeed',
    'planTick',
    'planSkip',
    'planTravel',
    'planFlight',
    'planBoat',
    'planStay',
    'planClear',
    'planRefill',
    'v30Swap',
    'planFind',
    'planPut',
    'planWrite',
    'v30Cust',
    'planWish',
    'planFit',
    'v30Agent',
    'v30AgentGo',
    'planAgain',
  ],
);
export const packageList = operations(() => import('./packages/load'), ['k25Load']);
export const packages = operations(
  () => import('./packages/package-sheet'),
  ['k25Open', 'packageAgain', 'k25Set', 'k25Ex'],
);
export const packageCart = operations(
  () => import('./packages/package-cart'),
  ['openPackageLine', 'k26RmPkg'],
);
/**
 * The word goes with the operation, not with the module: k25Send has one, while its three
 * neighbours from the same import have none.
 */
export const sending = operations(
  () => import('./packages/sending'),
  ['k25Add', 'stopPackageOffer', 'k25Offer'],
  { k25Send: 'taken back' },
);
export const packageRequests = operations(() => import('./packages/requests'), ['k25Mine']);
/**
 * One module can mix kinds: k25ReqSet is marked 'asks' and k25Samples 'quiet', beside k25Reqs
 * without a mark.
 */
export const packageTeam = operations(() => import('./packages/team'), ['k25Reqs'], {
  k25ReqSet: 'asks',
  k25Samples: 'quiet',
});
export const groupTrips = operations(
  () => import('./group-trips/trip-sheet'),
  ['v30Trip', 'v30TPriv', 'v30TSum'],
);
export const anyTrip = operations(() => import('./group-trips/any-trip'), ['openAnyTrip']);
export const joinTrip = operations(
  () => import('./group-trips/joining'),
  ['v30TJoin', 'payTripRest', 'moreOnTrip'],
  { tripAlong: 'asks' },
);
export const tripTeam = operations(
  () => import('./group-trips/team'),
  ['v30TripEdit', 'v30TripSave', 'v30TripPeople'],
);
export const sharedTrips = operations(() => import('./shared-trips/list'), ['v336List']);
export const sharedTrip = operations(
  () => import('./shared-trips/trip-page'),
  ['v336Open', 'countTripPeople', 'v336Join', 'moreOnShared', 'v336Share'],
);
export const giving = operations(() => import('./shared-trips/giving'), ['v336Giving']);
export const tripAsks = operations(() => import('./shared-trips/asks'), ['v336Mine'], {
  v336Agree: 'taken back',
});
/**
 * Here the mark is an object that brings its own question, where tripAlong and k25ReqSet have the
 * bare word 'asks'. The text belongs to v30CalDel alone.
 */
export const townCalendar = operations(
  () => import('./calendar/calendar-operations'),
  [
    'v30CalOpen',
    'v30CalClose',
    'v30CalMove',
    'v30CalPick',
    'v30EvPop',
    'closeEventCard',
    'v30PlanEvent',
    'v30CalEdit',
    'v30CalSave',
  ],
  { v30CalDel: { asks: 'Delete this from the calendar?' } },
);
/**
 * The strip in the Today sheet reaches v44Plan by name, right after closeSheet, from its "Plan my
 * days" button.
 */
export const datesPlanner = operations(
  () => import('./dates/dates-operations'),
  ['v44Plan', 'showDatesPlanAgain', 'proposeOthers', 'planForPeople', 'v44PlanAdd', 'v316Swap'],
);
export const planTab = operations(
  () => import('./tab/tab-operations'),
  [
    'renderMpango',
    'doPlan',
    'swapStep',
    'submitPlan',
    'mpStyle',
    'mpParty',
    'mpBound',
    'mpArea',
    'mpPick',
    'mpAll',
    'mpLiked',
    'mpNights',
    'mpRemove',
  ],
  { saveTripPlan: 'quiet' },
);
/**
 * These four are exports of the day picker. Its k29Draw is exported too but is not listed, as it
 * is called directly and no markup names it. The module is evaluated once, so the chosen days in
 * K29 last from one call to the next.
 */
export const pickDays = operations(
  () => import('./my-days/pick-days'),
  ['k29Days', 'pickDaysAgain', 'k29Tick', 'k30Plan'],
);
export const pickedDays = operations(() => import('./my-days/edit'), ['k29Edit', 'k29Out', 'movePick']);
/**
 * The day picker's own buttons lead here: k29Plan and k29Cart from its bar, k29More2 from the
 * details button of a row, which passes kind, ref and day in that order.
 */
export const bookPicks = operations(
  () => import('./my-days/booking'),
  ['k29Plan', 'k29Cart', 'k29Rest', 'k29BookOne', 'k29More2'],
);
export const pickPlaces = operations(() => import('./my-days/add'), ['k30AddPlan', 'askDay', 'pickOn']);
export const pickEvents = operations(() => import('./my-days/events'), ['k29EvSave', 'k29EvPick']);
