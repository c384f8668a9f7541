/*
 * Ties the names of operations to the modules that hold them, so that other code can reach them by
 * text, as the panel does with tap('v38Pick', id), without importing the module. Each import()
 * stands inside a function, so defining an entry loads nothing; the module is fetched when that
 * function is called. Names are listed plainly, or as keys of a third argument that gives them a
 * setting of their own: 'quiet', 'taken back' or a text under asks. No name stands twice.
 */
import { operations } from '../shell/operations-table';

/**
 * The panel's own markup uses these names as text, so renaming one means changing the export, this
 * list and each tap() or call() together.
 */
export const notes = operations(
  () => import('./notes/panel'),
  ['v38Open', 'openAlerts', 'v38Close', 'v38Pick', 'v38Ignore', 'chooseNotesTab', 'v38ReadAll'],
);

/**
 * The two names with settings are those that send something and are tapped with self, so they get
 * their button for sendOnce. The button for urgentCannot is drawn in the panel's rows too, so this
 * entry serves both places.
 */
export const urgent = operations(() => import('./notes/urgent'), ['urgentLater', 'urgentRead'], {
  urgentAnswer: 'taken back',
  urgentCannot: { asks: 'Tap again: they will be told' },
});

/**
 * Only what is called by name is listed; the panel imports v38Mark, drop and readOlder directly.
 */
export const alerts = operations(() => import('./notes/notes'), ['pushAlert', 'v38Load']);

/**
 * The panel's "Sign in" button runs openAccount with 'in' from here, after v38Close in the same
 * tap.
 */
export const waysIn = operations(
  () => import('./sign-in/ways-in'),
  [
    'openAccount',
    'doAccount',
    'v34Email',
    'signInByEmail',
    'xOtp',
    'xOtpGo',
    'socialStart',
    'socialStop',
    'claimSheet',
    'claimGo',
  ],
  { v310PkIn: 'quiet' },
);

export const care = operations(
  () => import('./page/care'),
  ['carePhone', 'carePhoneGo', 'carePrivacy', 'careDelete', 'careDeleteGo', 'careTsSend', 'careTsGo'],
  { signOut: 'quiet', careExport: 'quiet', careTwoStep: 'quiet' },
);

/**
 * One entry is one module: an operation that moves to another module has to move to the entry with
 * that module's loader.
 */
export const settingsSheets = operations(
  () => import('./settings/sheets'),
  [
    'v37Settings',
    'v37Weekly',
    'saveWeekly',
    'v37Follow',
    'openFollow',
    'openSettings',
    'flipFlag',
    'exportPositions',
    'openSadaka',
    'xUssdInfo',
    'xContacts',
  ],
);

export const page = operations(() => import('./page/page'), ['renderMimi', 'v322MoreOpen', 'v331MgSave']);
export const foundTools = operations(() => import('./page/found-tools'), ['v331MeFind', 'foundAgain']);
/**
 * The empty list holds the second place, since settings are the third argument.
 */
export const work = operations(() => import('./page/work-asked'), [], {
  workAnswer: { asks: 'Tap again: they will be told' },
});
/**
 * Run from v38Paint when the number of unread notes changes while the tab is 'mimi'. Its loader
 * names promised-today alone, apart from the sheet below.
 */
export const today = operations(() => import('./page/promised-today'), ['promisedAgain']);

export const promised = operations(() => import('./page/promised-sheet'), ['promisedToday']);
export const mode = operations(() => import('./page/mode'), ['xSetMode']);

export const bookings = operations(
  () => import('./trips/bookings-view'),
  ['renderTrips', 'openBookings', 'tripsTab'],
);

export const appSettings = operations(() => import('./settings/settings'), ['v42Settings', 'chooseSaver'], {
  v42Cur: 'quiet',
});
export const passkeys = operations(() => import('./sign-in/passkeys'), [], {
  pkAdd: 'quiet',
  pkDel: { asks: 'Tap again to remove' },
});

export const converter = operations(() => import('./trips/currency'), ['k27Money', 'k27Mx']);

/**
 * readMore imports the same module directly; a module is evaluated once, so both ways share its
 * state. The same holds for stay.
 */
export const zandrel = operations(() => import('./zandrel/more'), ['v321Reel']);

/**
 * Loads the sheet in settings; the module trips/currency belongs to converter.
 */
export const currency = operations(() => import('./settings/currency-sheet'), ['v5Cur', 'currencyPick']);

export const creators = operations(
  () => import('./creators/creators'),
  ['v330Creators', 'v330CrApply', 'v330Deal', 'v330OfferGo'],
  { v330CrAsk: { asks: 'Tap again: they get a message from you' } },
);
export const bizOffers = operations(() => import('./creators/biz-offers'), ['v330BizOffers']);

export const stay = operations(() => import('./stay/stay'), ['v313StaySheet', 'v313Order']);
export const emergency = operations(() => import('./stay/emergency'), ['v313Sos']);
export const elderStory = operations(
  () => import('./stay/elder-story'),
  ['v313Oral', 'keepElderWords', 'v313Rec', 'pickElderRecording', 'dropElderRecording', 'v313Send'],
);
export const club = operations(() => import('./club/club'), ['v314Club', 'v314Share', 'v314Sw']);
export const tonight = operations(() => import('./club/tonight'), ['v314Tonight']);
export const wallet = operations(() => import('./trips/wallet'), ['v314Wallet']);
export const timeline = operations(() => import('./trips/timeline'), ['v317Timeline'], {
  v317Share: 'quiet',
});
export const packing = operations(() => import('./trips/packing'), ['v330Pack', 'v330PackTick']);
export const card = operations(
  () => import('./cards/card'),
  ['v321Card', 'v321CardNew', 'v321Top', 'topUpCard'],
);
export const youth = operations(() => import('./zandrel/youth'), ['v321Youth']);
export const morning = operations(() => import('./settings/morning'), ['v321Morning'], {
  v321MorningSet: 'quiet',
});
export const reminder = operations(() => import('./settings/reminder'), [], { v321Mem: 'quiet' });
export const menuActions = operations(() => import('./page/menu-actions'), ['howToPay', 'openMangrove']);
export const profile = operations(
  () => import('./profile/edit-profile'),
  ['xProfileEdit', 'xProfileGo', 'xPfPhoto', 'pfNoPhoto'],
);
export const smsAlerts = operations(() => import('./settings/sms-alerts'), ['xAlerts'], {
  v42Alert: 'quiet',
});
export const subscribers = operations(
  () => import('./settings/sms-subscribers'),
  ['xShopAlert', 'xShopAlertGo'],
);
export const liveSales = operations(() => import('./zandrel/live-sales'), ['v316Live']);
export const picks = operations(() => import('./zandrel/picks'), ['v316Picks']);
/**
 * Within this module the name hides the browser's global history.
 */
export const history = operations(() => import('./trips/history'), ['k30History']);
export const freeNow = operations(() => import('./trips/free-now'), ['k35Free']);
export const sharedTrip = operations(() => import('./trips/share-trip'), ['shareTrip']);

export const channels = operations(() => import('./settings/channels'), ['qzwChannels'], {
  channelsSave: 'quiet',
});
