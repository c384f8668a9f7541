import { operations } from '../shell/operations-table';

export const notes = operations(
  () => import('./notes/panel'),
  ['v38Open', 'openAlerts', 'v38Close', 'v38Pick', 'v38Ignore', 'v38Tab', 'v38ReadAll'],
);

export const alerts = operations(() => import('./notes/notes'), ['pushAlert']);

export const waysIn = operations(
  () => import('./sign-in/ways-in'),
  [
    'openAccount',
    'doAccount',
    'v34Email',
    'v34EmailGo',
    'xOtp',
    'xOtpGo',
    'socialStart',
    'socialStop',
    'claimSheet',
    'claimGo',
    'v310PkIn',
  ],
);

export const care = operations(
  () => import('./page/care'),
  [
    'signOut',
    'carePhone',
    'carePhoneGo',
    'carePrivacy',
    'careExport',
    'careDelete',
    'careDeleteGo',
    'careTwoStep',
    'careTsSend',
    'careTsGo',
  ],
);

export const settingsSheets = operations(
  () => import('./settings/sheets'),
  [
    'v37Settings',
    'v37Weekly',
    'v37WeeklySave',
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

export const tab = operations(
  () => import('./page/tab'),
  [
    'renderMimi',
    'xSetMode',
    'xShopSwitch',
    'v322MoreOpen',
    'v331MgSave',
    'v331MeFind',
    'allQuickLinks',
    'renderTrips',
    'openBookings',
    'tripsTab',
    'v42Settings',
    'v42Cur',
    'v42Alert',
    'chooseSaver',
    'pkAdd',
    'pkDel',
  ],
);

export const converter = operations(() => import('./trips/currency'), ['k27Money', 'k27Mx']);

export const zandrel = operations(() => import('./zandrel/more'), ['v321Reel']);

export const currency = operations(() => import('./settings/currency-sheet'), ['v5Cur', 'currencyPick']);
