/*
 * Gives the operations of the business screens their names and ties each name to the module that
 * has it. Screens, links and buttons refer to an operation by that name, as in `call('v3Week')`,
 * instead of importing its module. Each import stands inside a function, so listing a module here
 * does not load it. The list holds plain operations; the object after it holds those with a manner
 * of their own, such as asking before they act. A name has to match the module's export exactly,
 * and renaming one means changing its callers too.
 */
import { operations } from '../shell/operations-table';

/**
 * `studioOpen` takes the business first and the tab second. Links leave the business undefined and
 * give just a tab, such as "pay".
 */
export const studio = operations(
  () => import('./studio/studio'),
  [
    'studioOpen',
    'stuDraw',
    'stuAgain',
    'stuTab',
    'stuSaveAll',
    'studioNewShop',
    'stuShopOpen',
    'stuKeep',
    'stuCatTypes',
  ],
);

/**
 * `stuTog` stands in the list as a plain operation, while `stuAiProfile` has a manner and so
 * belongs in the object. The same split runs through the entries below.
 */
export const profile = operations(() => import('./studio/profile'), ['stuTog'], { stuAiProfile: 'quiet' });
export const photos = operations(() => import('./studio/photos'), ['stuGalDel', 'stuMv', 'stuPic'], {
  stuGalAdd: 'quiet',
  stuVidAdd: 'quiet',
  stuVidDel: 'asks',
});

export const pin = operations(() => import('./studio/pin'), ['stuGps', 'stuPickMap', 'stuSeePin']);
export const hours = operations(() => import('./studio/hours'), ['stuHrSet', 'stuHrAdd', 'stuHrDel']);
export const closedDays = operations(
  () => import('./studio/closed-days'),
  ['stuClAdd', 'stuClDel', 'stuMonth', 'stuDayTog'],
);

export const pay = operations(() => import('./studio/pay'), ['stuPayM', 'stuPayMine']);

export const items = operations(() => import('./studio/items'), ['stuItemForm', 'stuItemsLoad']);

/**
 * Taking money and warning guests of wind bring their own question, because the second tap has
 * consequences outside the app's screen. `stuCancel` makes do with the bare 'asks'.
 */
export const bookings = operations(
  () => import('./studio/bookings'),
  ['stuOf', 'stuDays', 'stuBooking', 'stuBookingsLoad', 'stuShip', 'stuShipGo'],
  {
    stuOrd: 'next step',
    stuCancel: 'asks',
    stuCash: { asks: 'Tap again: you have the money' },
    stuReady: 'next step',
    stuWindy: { asks: 'Tap again: guests will be told' },
    stuSails: 'taken back',
  },
);

/**
 * The empty list has to stay: manners are the third argument, and this module has no plain
 * operation.
 */
export const tripPart = operations(() => import('./studio/trip-part'), [], { tripPartOff: 'asks' });

export const settings = operations(() => import('./studio/settings'), ['stuFinGo'], { stuDelete: 'asks' });
/**
 * My listings also imports `v322Add` directly. The name is still needed, because the button and
 * the return after signing in hold a call, not the function.
 */
export const add = operations(() => import('./my-listings/add'), ['v322Add']);
/**
 * `v322QuickBiz` has no name here, since `add.ts` imports and calls it directly. Just the form's
 * submit goes by name.
 */
export const quickBusiness = operations(() => import('./my-listings/quick-business'), ['v322QuickGo']);
/**
 * `showMyListingsAgain` is named because the wizard is handed it as `onDone`, in the form of a
 * call.
 */
export const myListings = operations(
  () => import('./my-listings/my-listings'),
  ['v322Listings', 'showMyListingsAgain'],
);

export const page = operations(
  () => import('./page/page'),
  ['v31Biz', 'bizAgain', 'v31BizGrid', 'bizDraw', 'bizPlay', 'bizBook'],
);

export const agents = operations(() => import('./agents/agents'), ['agentSheet', 'agentNew', 'agentGo'], {
  agentCode: 'quiet',
});

export const editor = operations(
  () => import('./agents/editor'),
  [
    'v34BizEdit',
    'v34BizPin',
    'dropBusinessPhoto',
    'v34BizFiles',
    'v36Vid',
    'v36VidSave',
    'v36VidMove',
    'v34BizSave',
    'v34BizNew',
    'addBusiness',
  ],
);
export const inviteOwner = operations(
  () => import('./agents/invite'),
  ['sendBusinessInvite', 'copyBusinessInvite'],
  { v35Invite: 'quiet' },
);

/**
 * Both questions say what the second tap will do: one sends somebody a message, the other closes
 * the entry.
 */
export const board = operations(() => import('./board/board'), ['k21Board', 'k21Post'], {
  k21Reply: { asks: 'Tap again: they get a message from you' },
  k21Close: { asks: 'Tap again to close it' },
});
/**
 * The "till" tab of the web dashboard lands here, as `v350Biz` with "rec".
 */
export const dayBook = operations(() => import('./day-book/day-book'), ['v350Biz', 'v350Rec', 'v350Copy']);
export const comingNext = operations(() => import('./day-book/coming-next'), ['v350Samples']);

export const papers = operations(
  () => import('./papers/papers'),
  ['qzwPapers', 'p3Jump', 'p3MakeH', 'p3Health', 'choosePaperCheck', 'p3Verify', 'p3Doc'],
);

export const week = operations(() => import('./owner/week'), ['v3Week']);
/**
 * `v7Day` is what a tap on a single day runs. `laterDays` lengthens the calendar that `v7Days` has
 * opened, so it makes no sense on its own.
 */
export const days = operations(() => import('./owner/days'), ['v7Days', 'laterDays'], { v7Day: 'quiet' });
export const prices = operations(() => import('./owner/prices'), ['v3Prices', 'v3PriceGo'], {
  removePriceRule: { asks: 'Tap again to remove' },
});
export const staff = operations(() => import('./owner/staff'), ['v3Staff', 'addStaff'], {
  removeStaff: { asks: 'Remove? Tap again' },
});
export const jobs = operations(() => import('./owner/jobs'), ['v3MyJobs', 'postJob'], {
  closeJob: { asks: 'Tap again to close it' },
});
export const plans = operations(() => import('./owner/plans'), ['v3Tiers', 'buyPlan']);
/**
 * `catchLanded` and `catchLater` both reach the buyers, so both ask first, in the same words.
 */
export const smallTools = operations(
  () => import('./owner/small-tools'),
  ['v3Landed', 'v5Today', 'v5Link', 'v5Refs', 'v5Pol', 'v5Season'],
  {
    saveCancelPolicy: 'quiet',
    catchLanded: { asks: 'Tap again: your buyers will be told' },
    catchLater: { asks: 'Tap again: your buyers will be told' },
  },
);
/**
 * Takes a tab and then the business, the other way round from `studioOpen`: My listings passes
 * "rules" first.
 */
export const dashboard = operations(() => import('./dashboard'), ['v311Dash']);
/**
 * `v331Today` is the goal of two links, the "tasks" tab and "go=today", so a new name would have
 * to be carried into both.
 */
export const toDo = operations(
  () => import('./owner/to-do'),
  ['v331Today', 'showToDoAgain', 'v331TodayBadge'],
);
export const googleKit = operations(() => import('./owner/google-kit'), ['v330GKit', 'v330Copy']);
/**
 * `v330DataGo` needs the sheet that `v330Data` opens, as it reads the dates from the form around
 * its button.
 */
export const download = operations(() => import('./owner/download'), ['v330Data', 'v330DataGo']);
export const ramadan = operations(() => import('./owner/ramadan'), ['v330Ram'], { saveRamadan: 'quiet' });
export const meeter = operations(() => import('./owner/meeter'), ['v330Meeter', 'v330MeeterGo']);

/**
 * `k25Lic` is also what the link "go=licence" opens.
 */
export const licenceHelp = operations(() => import('./licences/help'), ['k25Lic', 'k25LicDraw', 'licHave'], {
  k25LicAsk: 'next step',
});
export const licenceDesk = operations(() => import('./licences/team'), ['k25LicTeam', 'k25LicStep'], {
  takeLicenceBack: { asks: 'Take the confirmation back?' },
});
export const licenceEditor = operations(() => import('./licences/editor'), ['k25LicEdit', 'k25LicSave']);
export const licenceList = operations(() => import('./licences/list'), ['k26List'], {
  k26Draft: 'asks',
  k26Conf: 'quiet',
});
export const licenceNumber = operations(() => import('./licences/number'), ['k26Tra', 'k26TraSave']);
export const noLicence = operations(() => import('./licences/missing'), ['k26Missing', 'k26TraTeam']);
export const countyReport = operations(() => import('./licences/report'), ['k26Report', 'k26RepCopy']);
