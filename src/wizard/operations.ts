import { operations } from '../shell/operations-table';

export const wizard = operations(() => import('./wizard'), ['qzwOpen', 'qzwPick']);

export const catalog = operations(() => import('./catalog'), ['qzwForgetHealth']);

export const panel = operations(() => import('../shell/panel/panel'), ['qzwClose']);

export const steps = operations(() => import('./steps/render'), ['qzwGo', 'qzwNext', 'qzwSaveHeld']);

export const kind = operations(() => import('./steps/kind'), ['qzwFind', 'qzwAllKinds']);

export const name = operations(() => import('./steps/name'), ['qzwTitle', 'qzwText']);

export const amenities = operations(() => import('./steps/amenities'), ['qzwAm', 'qzwAmAdd']);

export const publish = operations(() => import('./steps/publish'), ['qzwPublish']);

export const actions = operations(
  () => import('./steps/actions'),
  ['qzwPreview', 'qzwDup', 'qzwHide', 'qzwDel', 'qzwDelLive'],
);

export const finish = operations(() => import('./steps/finish'), ['qzwFinGo']);

export const writing = operations(() => import('./writing/writing'), ['qzwSay', 'qzwAi', 'qzwAiAll']);

export const speech = operations(() => import('./writing/speech'), ['qzwMic']);

export const sameName = operations(() => import('./steps/same-name'), ['qzwPage', 'qzwMove']);

export const answers = operations(
  () => import('./fields/answers'),
  ['qzwAnswer', 'qzwSet', 'qzwChoose', 'qzwTick', 'qzwType', 'qzwOwn'],
);

export const media = operations(
  () => import('./media/adding'),
  ['qzwAddPh', 'qzwPh', 'qzwAddVid', 'qzwClipDel', 'qzwShareReels'],
);

export const captions = operations(() => import('./media/captions'), ['qzwCapType', 'qzwCapAI']);

export const place = operations(
  () => import('./steps/place'),
  ['qzwArea', 'qzwSetLL', 'qzwTypeLL', 'qzwGps', 'qzwBizPin', 'qzwPickMap'],
);

export const seasons = operations(() => import('./price/seasons'), ['qzwSeason', 'qzwSeasonDay']);

export const outsideCalendar = operations(
  () => import('./price/outside-calendar'),
  ['qzwIcSave', 'qzwIcType', 'qzwIcCopy'],
);

export const stock = operations(
  () => import('./stock/stock'),
  ['qzwStock', 'skTyped', 'skFind', 'skSet', 'skSave', 'skMany', 'skAdd', 'skEdit', 'skScan'],
);

export const options = operations(
  () => import('./options/options'),
  ['qzwVarLoad', 'varOwn', 'varMake', 'varSet', 'varAdd', 'varDel', 'varSave'],
);

export const bulk = operations(() => import('./bulk/bulk'), ['qzwBulk']);

export const bulkTabs = operations(() => import('./bulk/tabs'), ['bkTab']);

export const bulkPhotos = operations(() => import('./bulk/photos'), ['bkAddPh', 'bkJoin', 'bkDel', 'bkMake']);

export const bulkTable = operations(
  () => import('./bulk/table'),
  ['bkSet', 'bkPhoto', 'bkOpen', 'bkOne', 'bkAll', 'bkPub'],
);

export const bulkSheet = operations(() => import('./bulk/sheet'), ['bkTpl', 'bkSheetPh', 'bkCsv', 'bkSheet']);

export const fromPhotos = operations(() => import('./photos/from-photos'), ['qzwStartPhoto', 'qzwAiPhoto']);

export const units = operations(
  () => import('./units/units'),
  ['unEdit', 'unTag', 'unPhAdd', 'unPhDel', 'unAdd'],
);

export const photoSorter = operations(() => import('./units/sorter'), ['bkAdd', 'bkTgt', 'bkPick', 'bkSave']);

export const sizeGuides = operations(
  () => import('./size-guides/guides'),
  ['qzwGuides', 'sgAdd', 'sgEdit', 'sgSave', 'qzwSgPick'],
);

export const feed = operations(() => import('./feed/feed'), ['qzwFeed', 'fdSet', 'fdAll']);
