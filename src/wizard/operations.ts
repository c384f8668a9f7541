/*
 * Ties the names of the wizard's operations to the modules that carry them out. Each entry hands
 * `operations` a loader with a dynamic import, a list of names and, in some entries, a record that
 * gives further names a word: 'quiet', 'asks' or 'taken back'. A module is imported when its
 * loader is called. The names are plain strings, and markup such as that of options/options.ts
 * repeats them in `tap` and `on`, so a rename has to reach the export, this table and the markup
 * together.
 */
import { operations } from '../shell/operations-table';

export const wizard = operations(() => import('./wizard'), ['qzwOpen'], { qzwPick: 'quiet' });

export const catalog = operations(() => import('./catalog'), ['qzwForgetHealth']);

/**
 * options/options.ts also imports this module directly, for qzwStatus, so whoever loads the
 * options loads the panel with them.
 */
export const panel = operations(() => import('../shell/panel/panel'), ['qzwClose']);

export const steps = operations(() => import('./steps/render'), ['qzwGo', 'qzwNext', 'qzwSaveHeld']);

export const kind = operations(() => import('./steps/kind'), ['qzwFind', 'qzwAllKinds']);

export const name = operations(() => import('./steps/name'), ['qzwTitle', 'qzwText']);

export const amenities = operations(() => import('./steps/amenities'), ['qzwAm', 'qzwAmAdd']);

/**
 * The list of plain names is empty because a name that carries a word stands in the record
 * instead.
 */
export const publish = operations(() => import('./steps/publish'), [], { qzwPublish: 'taken back' });

export const actions = operations(() => import('./steps/actions'), [], {
  qzwPreview: 'quiet',
  qzwDup: 'quiet',
  qzwHide: 'taken back',
  qzwDel: 'asks',
  qzwDelLive: 'asks',
});

export const finish = operations(() => import('./steps/finish'), ['qzwFinGo']);

export const writing = operations(() => import('./writing/writing'), ['qzwSay'], {
  qzwAi: 'quiet',
  qzwAiAll: 'quiet',
});

export const speech = operations(() => import('./writing/speech'), ['qzwMic']);

export const sameName = operations(() => import('./steps/same-name'), [], {
  qzwPage: 'asks',
  qzwMove: 'taken back',
});

export const answers = operations(
  () => import('./fields/answers'),
  ['qzwAnswer', 'qzwSet', 'qzwChoose', 'qzwTick', 'qzwType', 'qzwOwn'],
);

export const media = operations(
  () => import('./media/adding'),
  ['qzwAddPh', 'qzwPh', 'qzwAddVid', 'qzwClipDel'],
  { qzwShareReels: 'quiet' },
);

/**
 * It has an entry of its own beside `media`, since a loader imports one module and this one is
 * ./media/sending.
 */
export const refused = operations(() => import('./media/sending'), ['qzwLeaveOut']);

export const captions = operations(() => import('./media/captions'), [], {
  qzwCapType: 'quiet',
  qzwCapAI: 'quiet',
});

export const place = operations(
  () => import('./steps/place'),
  ['qzwArea', 'qzwSetLL', 'qzwTypeLL', 'qzwGps', 'qzwBizPin', 'qzwPickMap'],
);

export const price = operations(() => import('./price/price'), ['qzwPrice']);

export const seasons = operations(() => import('./price/seasons'), ['qzwSeason', 'qzwSeasonDay']);

export const outsideCalendar = operations(() => import('./price/outside-calendar'), ['qzwIcCopy'], {
  qzwIcSave: 'quiet',
  qzwIcType: 'quiet',
});

export const stock = operations(
  () => import('./stock/stock'),
  ['qzwStock', 'skTyped', 'skFind', 'skSave', 'skMany', 'skEdit', 'skScan'],
  { skSet: 'quiet', skAdd: 'quiet' },
);

/**
 * Each name here is an export of options/options.ts; its helpers, such as `combined` and
 * `holdOptions`, are called directly by other code and need no entry. The markup there gives
 * varSet the position of the row, then the field, then the value, so its parameters have to keep
 * that order.
 */
export const options = operations(() => import('./options/options'), ['varOwn', 'varAdd'], {
  qzwVarLoad: 'quiet',
  varMake: 'quiet',
  varSet: 'quiet',
  varDel: 'quiet',
  varSave: 'quiet',
});

export const bulk = operations(() => import('./bulk/bulk'), ['qzwBulk']);

export const bulkTabs = operations(() => import('./bulk/tabs'), ['bkTab']);

export const bulkPhotos = operations(() => import('./bulk/photos'), ['bkAddPh', 'bkJoin', 'bkDel'], {
  bkMake: 'quiet',
});

export const bulkTable = operations(() => import('./bulk/table'), ['bkOne', 'bkAll'], {
  bkOpen: 'quiet',
  bkSet: 'quiet',
  bkPhoto: 'quiet',
  bkPub: 'taken back',
});

export const bulkSheet = operations(() => import('./bulk/sheet'), ['bkTpl', 'bkSheetPh', 'bkCsv'], {
  bkSheet: 'quiet',
});

export const fromPhotos = operations(() => import('./photos/from-photos'), [], {
  qzwStartPhoto: 'quiet',
  qzwAiPhoto: 'quiet',
});

export const units = operations(() => import('./units/units'), ['unEdit', 'unTag', 'unAdd']);

export const unitPhotos = operations(() => import('./units/new-photos'), ['unPhAdd', 'unPhDel']);

export const photoSorter = operations(() => import('./units/sorter'), ['bkAdd', 'bkTgt', 'bkPick'], {
  bkSave: 'quiet',
});

export const sizeGuides = operations(
  () => import('./size-guides/guides'),
  ['qzwGuides', 'sgAdd', 'sgEdit', 'qzwSgPick'],
  { sgSave: 'quiet' },
);

export const feed = operations(() => import('./feed/feed'), ['qzwFeed', 'fdAll'], { fdSet: 'quiet' });
