/*
 * Lists which module answers which operation, so that markup and other modules can name an
 * operation without importing its code. Each group pairs an import function with its names, and
 * install.ts hands all exports of this module to addOperations at once. A name here must match the
 * string given to call or tap elsewhere.
 */
import { operations, ready } from '../shell/operations-table';
import { panelClose } from './feed/panel';

/**
 * discoverFresh is also called from install.ts, after the feed was dropped.
 */
export const screen = operations(
  () => import('./feed/discover'),
  ['v30Discover', 'chooseFeedTag', 'v40DTab', 'playNew', 'discoverFresh'],
);

export const search = operations(() => import('./feed/of-words'), ['typeFeedWords']);

export const reels = operations(() => import('./reels/reels'), ['v31ReelsTab', 'v30RClose']);

export const choice = operations(
  () => import('./reels/reel-choice'),
  ['k30Reels', 'v31RTab', 'businessReels'],
);

/**
 * Links to a reel end here, through links.ts.
 */
export const linked = operations(() => import('./reels/linked'), ['playLinked']);

export const moving = operations(() => import('./reels/reel-window'), ['v336Step']);

export const bar = operations(() => import('./reels/reel-bar'), ['v36Mute']);

/**
 * Back runs v339Close while the text of a reel is open.
 */
export const text = operations(() => import('./reels/reel-text'), ['v339Open', 'v339Close']);

export const picker = operations(
  () => import('./reels/reel-picker'),
  ['v36Pick', 'jumpToReel', 'setReelPrices', 'v36Filt'],
);

export const actions = operations(
  () => import('./reels/reel-actions'),
  [
    'v30Reels',
    'v336View',
    'v336Tour',
    'v336Prof',
    'reelBook',
    'v336Go',
    'v336Plan',
    'reelPlanned',
    'v336Give',
    'v336More',
    'reportReel',
    'howToAddTourPhotos',
  ],
);

export const profile = operations(() => import('./saved/profile'), ['v339Find']);

export const counts = operations(() => import('./comments/counts'), ['v31Like', 'v31Soc']);

export const follow = operations(() => import('./comments/follow'), ['v31Follow', 'followToo']);

/**
 * Names with a mode of their own stand in the third argument and not in the list.
 */
export const reviews = operations(
  () => import('./comments/reviews'),
  ['v336Reviews', 'v336RPost', 'answerReview', 'saidReport'],
  { v336RDel: 'asks' },
);

export const share = operations(() => import('./saved/share'), ['v31Share', 'shareCopy', 'shareMore']);

/**
 * The function itself is passed, since its module is imported above and needs no loading.
 */
export const panels = ready({ panelClose });

export const saved = operations(() => import('./saved/saved-view'), ['v30Saved', 'savedOff', 'savedToCart']);

export const savedLists = operations(
  () => import('./saved/saved-lists'),
  ['v344ListNew', 'v344ListMake', 'v344ListPick'],
  { v344ListAdd: 'quiet' },
);

/**
 * The list is empty because the one operation of this module has a mode.
 */
export const tags = operations(() => import('./feed/tag-editor'), [], { v30TagEdit: 'quiet' });

export const more = operations(() => import('./saved/pop-more'), ['k36More']);
