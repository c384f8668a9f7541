/*
 * Ties the names of operations to the modules that carry them out, one group for one module. Each
 * group hands `operations` a function that imports the module, a list of names and, in some
 * groups, a record that pairs further names with a manner such as 'asks' or 'quiet'. Because the
 * import stands inside a function, evaluating these declarations does not itself load the modules.
 * Markup reaches an operation through its name, as `tap('v327Person', id)` does on the page of a
 * boat, so a renamed operation has to change both here and wherever that string is used.
 */
import { operations } from '../shell/operations-table';

export const taxi = operations(
  () => import('./taxi/taxi'),
  [
    'boatAgain',
    'openBoat',
    'boatTo',
    'btTab',
    'btDay',
    'btHour',
    'btEnd',
    'btSwap',
    'btClass',
    'btKind',
    'btSeats',
    'btPayBy',
    'btFold',
    'btTyped',
    'btComes',
  ],
);

/**
 * This group and the two after it import separate modules, so needing a name from one does not by
 * itself request the other two.
 */
export const ride = operations(
  () => import('./taxi/ride-view'),
  ['btRideView', 'btOtherRide', 'btCaptainChat'],
);

export const ridePoll = operations(() => import('./taxi/ride-poll'), ['btPoll', 'btRideOpen', 'rideAgain']);

/**
 * A name with a manner stands in the record and is not repeated in the list: btPay, btShare and
 * sendRide have none, while btCancel has 'asks'.
 */
export const rideActions = operations(() => import('./taxi/ride-actions'), ['btPay', 'btShare', 'sendRide'], {
  btRequest: 'taken back',
  btCancel: 'asks',
  btRate: 'taken back',
});

/**
 * The empty list keeps the record in third place; without it the record would be passed where the
 * names belong.
 */
export const shareOffer = operations(() => import('./taxi/share-offer'), [], { v343ShareAsk: 'taken back' });

/**
 * A manner can also be an object that brings its own wording, as btSosOff does; the five names in
 * the list are given no manner.
 */
export const sos = operations(
  () => import('./taxi/sos'),
  ['btSOS', 'btAlert', 'btSosAgain', 'btSosChat', 'btSosGoesOn'],
  { btSosOff: { asks: 'Tap again to cancel' } },
);

export const followTrip = operations(() => import('./taxi/follow-trip'), ['btFollowTrip', 'btFollowRide']);

export const sharedRuns = operations(() => import('./taxi/runs'), ['btStanding', 'btStandingGo'], {
  btBookRun: 'taken back',
  btStandingEnds: 'taken back',
});

export const boatPass = operations(
  () => import('./taxi/pass'),
  ['btBuy', 'btAmount', 'btBuyGo', 'btPayBoat'],
);

export const onMap = operations(() => import('./map/live-boats'), ['btJettyTap', 'btBoatTap']);

export const captains = operations(
  () => import('./captains/console'),
  ['btCapSignIn', 'btCapBoat', 'btCapOnline', 'btRegister'],
);

/**
 * All names here have a manner, so the list is empty. btCapBack and btCapLate carry the same
 * question as two separate strings: changing one leaves the other as it was.
 */
export const captainFeed = operations(() => import('./captains/feed'), [], {
  btCapAccept: 'taken back',
  btCapBack: { asks: 'Tap again: the rider will be told' },
  btCapLate: { asks: 'Tap again: the rider will be told' },
  btCapSt: 'next step',
  btCapCash: { asks: 'Tap again: you have the money' },
  btCapRun: 'next step',
  btCapOff: { asks: 'Tap again: guests will be told' },
});

export const captainAboard = operations(() => import('./captains/online'), [], {
  btCapAboard: 'quiet',
  btCapLocate: 'quiet',
});

export const boatRecords = operations(() => import('./captains/records'), ['btRecords']);

export const crewTrip = operations(() => import('./captains/crew-trip'), ['v330TripGo'], {
  v330Trip: 'quiet',
  v330TripEnd: { asks: 'Tap again: nobody follows you then' },
});

export const logCatch = operations(() => import('./captains/log-catch'), ['v330Catch', 'v330CatchGo']);

/**
 * The constant and the first name in its list are spelled alike but are different things: the
 * export is the whole group, the string is one operation in it.
 */
export const rideTime = operations(
  () => import('./airport/pickup-time'),
  ['rideTime', 'rideTimeGo', 'boatTime', 'boatTimeGo'],
);

export const captainChoice = operations(
  () => import('./captains/choice'),
  ['chooseAnyCaptain', 'chooseCaptain', 'v316Capts'],
);

export const captainProfile = operations(
  () => import('./captains/profile'),
  ['v316CaptEdit', 'v316CaptSave', 'v316Photo'],
);

export const sailList = operations(
  () => import('./sails/list'),
  ['k23Sail', 'sailsAgain', 'chooseSailMode', 'k23Draw', 'openOpenSail'],
);

export const seatSheet = operations(() => import('./taxi/seat-sheet'), ['openSeat']);
export const sailSheet = operations(() => import('./sails/sail-sheet'), ['k23Open', 'k26N']);

export const holding = operations(() => import('./sails/holding'), ['k23Make'], {
  k23Hold: 'taken back',
  k23Leave: 'asks',
  k23Flip: 'asks',
});

export const startSail = operations(() => import('./sails/start'), ['k23Start']);

export const seatCart = operations(
  () => import('./sails/seat-cart'),
  ['k26Book', 'k26Cart', 'k26Q', 'seatForCaregiver', 'k26RmSeat'],
);

export const seatBox = operations(() => import('./sails/seat-box'), ['k26CartRedraw', 'k26Points']);

export const paySeats = operations(() => import('./sails/paying'), ['k26Pay']);

export const mySeats = operations(() => import('./sails/my-seats'), ['k26Mine']);

export const seatReceipt = operations(() => import('./sails/receipt'), ['seatReceipt']);

/**
 * Both forms of asking meet here: k26GiveUp has a plain 'asks' without words of its own, while
 * k26Back says what the second tap will do.
 */
export const moneyBack = operations(() => import('./sails/cancelling'), ['k26Others'], {
  k26GiveUp: 'asks',
  k26Move: 'taken back',
  k26Back: { asks: 'Tap again to get your money back' },
});

/**
 * The question of k26Off is also written out for btCapOff and giveSailBack, so new wording has to
 * be entered in three places.
 */
export const sailTeam = operations(() => import('./sails/team'), ['k26Refunds'], {
  k26Sent: 'asks',
  sendsMoney: 'quiet',
  k26Off: { asks: 'Tap again: guests will be told' },
  sailsAfterAll: 'taken back',
});

export const sharedToday = operations(
  () => import('./sails-around/shared-today'),
  ['k23Today', 'openTodaysSail'],
);

export const invitation = operations(
  () => import('./sails-around/invitation'),
  ['k23Invite', 'selectWholeLink', 'k23Share', 'k23HopeAdd'],
  { k23HopeDel: 'quiet' },
);

export const voyages = operations(() => import('./sails-around/voyages'), ['k23Voy']);

export const sailsToTake = operations(() => import('./sails-around/sails-to-take'), ['k25Capt', 'k25Take'], {
  k26TakeGo: 'taken back',
  giveSailBack: { asks: 'Tap again: guests will be told' },
});

export const sampleSails = operations(() => import('./sails-around/samples'), ['k26Samples'], {
  k23Samples: 'quiet',
  k26SamplesSet: 'quiet',
});

export const savedSails = operations(() => import('./sails-around/saved-sails'), ['k23Save', 'k23Saved']);
/**
 * The names are spelled like the functions that the module exports. Their numbers differ in kind:
 * v327Boat takes the id of a boat, v327BookAct the server's id of a listing.
 */
export const boatPage = operations(() => import('./pages/boat-page'), ['v327Boat', 'v327BookAct']);

/**
 * The pages of boats and of people open each other through these names, so neither module has to
 * import the other.
 */
export const personPage = operations(() => import('./pages/person-page'), ['v327Person']);

export const boatsNow = operations(() => import('./now/boats-now'), ['v44BoatsNow']);

export const airport = operations(
  () => import('./airport/airport'),
  ['airportOpen', 'airportFlies', 'airportWho', 'airportChosen', 'airportBook'],
);

export const airlines = operations(() => import('./airport/airlines'), ['k30AirTo']);
export const airlineTeam = operations(() => import('./airport/airlines-team'), ['k30AirTeam', 'k30AirSave']);

export const aboard = operations(() => import('./booking/aboard'), ['aboardTyped', 'v327Help', 'v327Kids']);

export const chooser = operations(() => import('./hire/chooser'), ['xBoats']);

export const hire = operations(() => import('./hire/hire'), ['xBoatHire']);

export const fishing = operations(() => import('./hire/open-fishing'), ['openOpenFish', 'mkFish', 'joinT']);

/**
 * Only what is reached by name is entered here; planDay and arrangeDay in the planner's folder are
 * plain functions that their callers import.
 */
export const planner = operations(
  () => import('./planner/planner'),
  ['k23Day', 'k23DayRe', 'k23Blk', 'dayStartsAt', 'k23Arrange'],
);

/**
 * Not to be confused with the module of the same name under pages: its v327Fleet is imported
 * directly by the code that reads the list of boats, and has no entry in this table.
 */
export const fleet = operations(
  () => import('./fleet/fleet'),
  [
    'qzwFleet',
    'qzwFNew',
    'qzwFOpen',
    'qzwFGo',
    'qzwFBack',
    'qzwFNext',
    'qzwFDraw',
    'qzwFDel',
    'qzwFKeep',
    'qzwFSave',
    'qzwFChip',
    'qzwFPhAdd',
    'qzwFPhDel',
    'qzwFDoc',
    'qzwFSearch',
    'qzwFCrew',
    'qzwFCrewDel',
    'qzwFPersonAdd',
    'qzwFPerson',
    'qzwFPersonDoc',
    'qzwFActPick',
    'qzwFActEdit',
    'qzwFFix',
  ],
  { qzwFVid: 'quiet', qzwFActAdd: 'quiet' },
);
