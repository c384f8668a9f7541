import { operations } from '../shell/operations-table';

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

export const profile = operations(() => import('./studio/profile'), ['stuTog', 'stuAiProfile']);
export const photos = operations(
  () => import('./studio/photos'),
  ['stuGalAdd', 'stuGalDel', 'stuMv', 'stuPic', 'stuVidAdd', 'stuVidDel'],
);

export const pin = operations(() => import('./studio/pin'), ['stuGps', 'stuPickMap', 'stuSeePin']);
export const hours = operations(() => import('./studio/hours'), ['stuHrSet', 'stuHrAdd', 'stuHrDel']);
export const closedDays = operations(
  () => import('./studio/closed-days'),
  ['stuClAdd', 'stuClDel', 'stuMonth', 'stuDayTog'],
);

export const pay = operations(() => import('./studio/pay'), ['stuPayM']);

export const items = operations(() => import('./studio/items'), ['stuItemForm', 'stuItemsLoad']);

export const bookings = operations(
  () => import('./studio/bookings'),
  ['stuOf', 'stuDays', 'stuBooking', 'stuShip', 'stuShipGo'],
  {
    stuOrd: 'next step',
    stuCancel: 'asks',
    stuCash: { asks: 'Tap again: you have the money' },
    stuReady: 'next step',
    stuWindy: 'taken back',
    stuSails: 'taken back',
  },
);

export const tripPart = operations(() => import('./studio/trip-part'), [], { tripPartOff: 'asks' });

export const settings = operations(() => import('./studio/settings'), ['stuFinGo', 'stuDelete']);
export const add = operations(() => import('./my-listings/add'), ['v322Add']);
export const quickBusiness = operations(() => import('./my-listings/quick-business'), ['v322QuickGo']);
export const myListings = operations(
  () => import('./my-listings/my-listings'),
  ['v322Listings', 'showMyListingsAgain'],
);

export const page = operations(
  () => import('./page/page'),
  ['v31Biz', 'bizAgain', 'v31BizGrid', 'bizDraw', 'bizPlay', 'bizBook'],
);

export const agents = operations(
  () => import('./agents/agents'),
  ['agentSheet', 'agentNew', 'agentGo', 'agentCode'],
);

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
  ['v35Invite', 'sendBusinessInvite', 'copyBusinessInvite'],
);

export const board = operations(
  () => import('./board/board'),
  ['k21Board', 'k21Post', 'k21Reply', 'k21Close'],
);
export const dayBook = operations(() => import('./day-book/day-book'), ['v350Biz', 'v350Rec', 'v350Copy']);
export const comingNext = operations(() => import('./day-book/coming-next'), ['v350Samples']);

export const papers = operations(
  () => import('./papers/papers'),
  ['qzwPapers', 'p3Jump', 'p3MakeH', 'p3Health', 'choosePaperCheck', 'p3Verify', 'p3Doc'],
);

export const week = operations(() => import('./owner/week'), ['v3Week']);
export const days = operations(() => import('./owner/days'), ['v7Days', 'v7Day']);
export const prices = operations(
  () => import('./owner/prices'),
  ['v3Prices', 'v3PriceGo', 'removePriceRule'],
);
export const staff = operations(() => import('./owner/staff'), ['v3Staff', 'addStaff', 'removeStaff']);
export const jobs = operations(() => import('./owner/jobs'), ['v3MyJobs', 'postJob', 'closeJob']);
export const plans = operations(() => import('./owner/plans'), ['v3Tiers', 'buyPlan']);
export const smallTools = operations(
  () => import('./owner/small-tools'),
  ['v3Landed', 'v5Today', 'v5Link', 'v5Refs', 'v5Pol', 'saveCancelPolicy', 'v5Season'],
  {
    catchLanded: { asks: 'Tap again: your buyers will be told' },
    catchLater: { asks: 'Tap again: your buyers will be told' },
  },
);
export const dashboard = operations(() => import('./dashboard'), ['v311Dash']);
export const toDo = operations(
  () => import('./owner/to-do'),
  ['v331Today', 'showToDoAgain', 'v331TodayBadge'],
);
export const googleKit = operations(() => import('./owner/google-kit'), ['v330GKit', 'v330Copy']);
export const download = operations(() => import('./owner/download'), ['v330Data', 'v330DataGo']);
export const ramadan = operations(() => import('./owner/ramadan'), ['v330Ram', 'saveRamadan']);
export const meeter = operations(() => import('./owner/meeter'), ['v330Meeter', 'v330MeeterGo']);

export const licenceHelp = operations(
  () => import('./licences/help'),
  ['k25Lic', 'k25LicDraw', 'k25LicAsk', 'licHave'],
);
export const licenceDesk = operations(
  () => import('./licences/team'),
  ['k25LicTeam', 'k25LicStep', 'takeLicenceBack'],
);
export const licenceEditor = operations(() => import('./licences/editor'), ['k25LicEdit', 'k25LicSave']);
export const licenceList = operations(() => import('./licences/list'), ['k26List', 'k26Draft', 'k26Conf']);
export const licenceNumber = operations(() => import('./licences/number'), ['k26Tra', 'k26TraSave']);
export const noLicence = operations(() => import('./licences/missing'), ['k26Missing', 'k26TraTeam']);
export const countyReport = operations(() => import('./licences/report'), ['k26Report', 'k26RepCopy']);
