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
  ['stuOf', 'stuOrd', 'stuBooking', 'stuShip', 'stuShipGo'],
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

export const page = operations(() => import('./page/page'), ['v31Biz', 'v31BizGrid', 'bizDraw', 'bizPlay']);

export const agents = operations(
  () => import('./agents/agents'),
  ['agentSheet', 'agentNew', 'agentGo', 'agentCode'],
);

export const editor = operations(
  () => import('./agents/editor'),
  [
    'v34BizEdit',
    'v34BizPin',
    'v34BizDrop',
    'v34BizFiles',
    'v36Vid',
    'v36VidSave',
    'v36VidMove',
    'v34BizSave',
    'v34BizNew',
    'v34BizAdd',
    'v35Invite',
    'v35InviteGo',
    'v35InviteCopy',
  ],
);
