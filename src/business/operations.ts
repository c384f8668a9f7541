import { operations } from '../shell/operations-table';

export const studio = operations(
  () => import('./studio/studio'),
  ['studioOpen', 'stuDraw', 'stuAgain', 'stuTab', 'studioNewShop', 'stuShopOpen', 'stuKeep', 'stuCatTypes'],
);

export const profile = operations(
  () => import('./studio/profile'),
  ['stuTog', 'stuProfileSave', 'stuAiProfile'],
);
export const photos = operations(
  () => import('./studio/photos'),
  ['stuPhotosSave', 'stuGalAdd', 'stuGalDel', 'stuMv', 'stuPic', 'stuVidAdd', 'stuVidDel'],
);

export const place = operations(() => import('./studio/place'), ['stuPlaceSave']);
export const pin = operations(() => import('./studio/pin'), ['stuGps', 'stuPickMap', 'stuSeePin']);
export const hours = operations(() => import('./studio/hours'), ['stuHrSet', 'stuHrAdd', 'stuHrDel']);
export const closedDays = operations(
  () => import('./studio/closed-days'),
  ['stuClAdd', 'stuClDel', 'stuMonth', 'stuDayTog'],
);

export const pay = operations(() => import('./studio/pay'), ['stuPayM', 'stuPaySave']);

export const items = operations(() => import('./studio/items'), ['stuItemForm', 'stuItemsLoad']);

export const bookings = operations(
  () => import('./studio/bookings'),
  ['stuOf', 'stuOrd', 'stuShip', 'stuShipGo'],
);

export const settings = operations(() => import('./studio/settings'), ['stuFinGo', 'stuDelete']);
export const add = operations(() => import('./my-listings/add'), ['v322Add']);
export const quickBusiness = operations(
  () => import('./my-listings/quick-business'),
  ['v322Offer', 'v322QuickGo'],
);
export const myListings = operations(
  () => import('./my-listings/my-listings'),
  ['v322Listings', 'v322Again'],
);

export const hireHome = operations(() => import('./hire/home'), ['hireOpen']);
export const hireService = operations(
  () => import('./hire/service'),
  ['hireService', 'v4Cmp', 'v4Tick', 'v4Women'],
);
export const hireWorker = operations(() => import('./hire/worker'), ['hireWorker']);
export const hireMedia = operations(() => import('./hire/media'), ['v4Media']);
export const hireCompare = operations(() => import('./hire/compare'), ['v4Compare']);
export const hireForm = operations(() => import('./hire/form'), ['hireForm', 'hireSend']);
export const hireHelp = operations(() => import('./hire/add-help'), ['bookHelp']);
export const hireRequests = operations(
  () => import('./hire/requests'),
  ['k26Reqs', 'hireMine', 'k26ReqBook', 'k26ReqNo', 'k26ReqCancel'],
);
export const hireAsks = operations(() => import('./hire/asks'), ['k26Asks', 'k26Answer']);
export const workPage = operations(() => import('./hire/work/work-page'), ['v328WorkPage', 'askWorker']);

export const callOuts = operations(
  () => import('./hire/work/call-out'),
  ['v329Callout', 'v329CalloutGo', 'v329CallSee', 'v329Take'],
);

export const workStars = operations(() => import('./hire/work/rate'), ['v329Rate', 'v329RateGo']);

export const hireOffice = operations(() => import('./hire/office/console'), ['hireTeam', 'hireTeamSet']);

export const hireRates = operations(() => import('./hire/office/rates'), ['hireRatesSave']);

export const hireRegister = operations(
  () => import('./hire/office/register'),
  ['hireReg', 'hireRegPhoto', 'hireRegSave'],
);

export const sampleWorkers = operations(() => import('./hire/section/live'), ['v337WLive']);
