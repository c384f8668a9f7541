/*
 * Ties the names of operations to the code that carries them out. The card operations are imported
 * outright and come with this module; the others stand behind an import() in a function, so their
 * modules are fetched only once that function is called. Markup refers to operations by these
 * names as plain strings, so renaming one means changing the export, its entry here and each
 * string that calls it.
 */
import { operations, ready } from '../shell/operations-table';
import { addContact, xSave } from './card/saved';
import { k30Like, k30Walk } from './pop/pop-actions';
import { k30FromMap, k30Open, k30Pop, k30PopClose } from './pop/pop-card';
import { k31Go } from './pop/pop-gallery';
/**
 * The shorthand makes each function's own name its key, so an alias in the imports above would
 * change the name of the operation.
 */
export const cards = ready({
  xSave,
  addContact,
  k30Pop,
  k30FromMap,
  k30Open,
  k30PopClose,
  k30Like,
  k30Walk,
  k31Go,
});

/**
 * The names must be exports of the module that the function loads. The path is written out so that
 * a bundler can split the module off.
 */
export const placeSheet = operations(
  () => import('./page/place-sheet'),
  ['xPlace', 'xPlaceClose', 'xPlaceAgain'],
);
/**
 * The guest marks call openDetail by name as the step to go on with when they ask for an account.
 */
export const detail = operations(() => import('./page/detail'), ['openDetail', 'guideAdd']);
export const business = operations(
  () => import('./page/business'),
  ['openShop', 'shopAgain', 'shopChat', 'openFoodNow', 'openOpenNow'],
);
export const area = operations(() => import('./page/area'), ['v9Prof', 'v9Like', 'v9Save']);
export const gallery = operations(
  () => import('./page/gallery'),
  ['openGallery', 'galStep', 'galAt', 'galClose'],
);
/**
 * The list is empty because the only operation stands in the third argument, which pairs a name
 * with a word about it. An operation is entered in one of the two places, not in both.
 */
export const words = operations(() => import('./orders/took-place-shown'), [], { sayWord: 'asks' });
export const village = operations(() => import('./village/village'), ['openShelaPlace', 'openBizCard'], {
  smInvite: 'next step',
});
export const directory = operations(
  () => import('./village/directory'),
  ['openShelaDirectory', 'smDirFilter', 'smDirRes'],
);
export const findIt = operations(() => import('./village/find-it'), ['startFindIt', 'findItEnd']);
export const credits = operations(() => import('./catalogue/credits'), ['xCredits']);
export const seenRow = operations(() => import('./card/seen-row'), ['clearSeenRow']);
export const whoComes = operations(() => import('./orders/somebody-else'), ['otherComes']);

export const cardButtons = operations(() => import('./card/card-actions'), ['v40Save']);
export const wishLink = operations(() => import('./sharing/wish-link'), ['linkWish']);
export const captions = operations(() => import('./pop/pop-caption'), ['k37SharePhoto']);
export const captionEdit = operations(() => import('./pop/caption-edit'), ['k37CapEdit', 'k37CapSave']);
export const popDetails = operations(() => import('./pop/details'), ['k31All', 'k31Tick', 'k31Gate']);
export const areaCard = operations(() => import('./pop/area-pop'), ['k30V9Pop']);
export const links = operations(() => import('./sharing/start-links'), ['v38Go']);
export const linked = operations(
  () => import('./sharing/open-linked'),
  ['openPicture', 'walkToBusiness', 'openArea', 'linkGone'],
);
export const share = operations(() => import('./sharing/share'), ['shareThing']);
export const extras = operations(() => import('./page/place-extras'), ['shopChecked', 'shopOwners']);
export const findByName = operations(() => import('./search/find-by-name'), ['v4Find']);
export const lightbox = operations(
  () => import('./lightbox/lightbox'),
  ['qzLight', 'v331LbGo', 'v331LbClose'],
);
/**
 * Only the operation in the third argument is marked quiet; the two in the list go without a word.
 */
export const describe = operations(() => import('./lightbox/describe'), ['v331LbEdit', 'v331LbSave'], {
  v331LbAI: 'quiet',
});
export const addPlace = operations(
  () => import('./adding/add-place'),
  ['meAdd', 'meAddPick', 'meAddGPS', 'meAddSave'],
);
export const myPlaces = operations(() => import('./adding/my-places'), ['meMine', 'meEditMine'], {
  meDel: 'taken back',
});
export const suggestFix = operations(
  () => import('./adding/suggest-fix'),
  ['meFix', 'meFixPick', 'meFixSend'],
);
export const swipeCard = operations(
  () => import('./swipe-card/swipe-card'),
  ['v34OnMap', 'v34PopClose', 'v34PopOpen', 'bookFromCard', 'v34PopWalk'],
);
export const reportPin = operations(() => import('./swipe-card/report-pin'), ['v37Report', 'sendPinReport']);
export const licences = operations(() => import('./licences/reminders'), ['k26RemLoad']);
/**
 * The function itself ignores a tap while the same tag of the same listing still awaits its
 * answer.
 */
export const marks = operations(() => import('./marks/marks'), [], { k25Mark: 'quiet' });
/**
 * Prefixes do not tell where an operation lives: k30NotFor comes from this module, k30Like from
 * the pop actions.
 */
export const hidden = operations(
  () => import('./hidden/hidden'),
  ['hideEntry', 'k30NotFor', 'k31Hidden', 'k31Unhide', 'k33Mute', 'pauseSeller'],
);

export const listed = operations(() => import('./sharing/listed'), ['openListed']);
