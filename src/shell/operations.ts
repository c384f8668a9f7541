/*
 * Lists the names that markup may call and where each one's code lives, in the shape
 * `addOperations` reads from an object's values, so the export names do not matter there. The
 * first list is here from the start; the others load their module when one of their names is first
 * needed. None gives `sends`, so the table holds no question for these names.
 */
import { qzBack } from './back/back';
import { copyLink, v3Share } from './copy';
import { xsStep } from './explore/explore-drag';
import { xExplore, xHome } from './explore/explore-frame';
import { xCat, xListBack, xsSnap } from './explore/explore-sheet';
import { operations, ready } from './operations-table';
import { closeSheet } from './sheets/sheets';
import { leaveOverlay, leaveSheet } from './sheets/unsent';
import { openAppAgain } from './storage/builds';
import { go } from './views/views';

/**
 * Imported above, so `run` has nothing to wait for and calls them within the tap itself. The keys
 * are the very names that markup must carry.
 */
export const frame = ready({
  go,
  qzBack,
  closeSheet,
  leaveOverlay,
  leaveSheet,
  openAppAgain,
  copyLink,
  v3Share,
  xCat,
  xListBack,
  xsSnap,
  xsStep,
  xExplore,
  xHome,
});

export const backToTop = operations(() => import('./parts/back-to-top'), ['k27Up']);

export const quick = operations(
  () => import('./quick/quick'),
  ['quickOpen', 'allQuickLinks', 'quickUsed', 'v35QAll'],
);
/**
 * Apart from `quick`: a tap on `quickOpen` makes all four names there ready, while `v35QEdit`
 * still has this module to load.
 */
export const quickTiles = operations(
  () => import('./quick/customise'),
  ['v35QEdit', 'v35QTick', 'saveQuick', 'resetQuick'],
);
export const quickSlide = operations(() => import('./quick/slide'), ['v33QClose']);

export const lists = operations(() => import('./parts/long-list'), ['listOn', 'listsAgain']);
export const searching = operations(() => import('./parts/search-field'), ['v340Clear']);

export const welcome = operations(() => import('./first-use/welcome'), ['v34GetX', 'k26Tour']);

/**
 * The type check refuses a name that the module does not export.
 */
export const mainAction = operations(() => import('./parts/main-action'), ['pressMainAction']);
export const undo = operations(() => import('./parts/undo-bar'), ['k26UndoGo']);
export const printing = operations(() => import('./parts/print'), ['printPage']);
export const voice = operations(() => import('./speech/voice'), ['say', 'xSpeak']);
export const newDay = operations(() => import('./new-day'), ['shownAnew']);
export const calendar = operations(() => import('./calendar/calendar'), ['calAgain']);
export const chipChoice = operations(() => import('./parts/chips'), ['showChosen']);
export const stars = operations(() => import('./parts/star-choice'), ['starAgain']);
export const dictation = operations(() => import('./parts/spoken-box'), ['k35Mic']);
