import { operations, ready } from '../shell/operations-table';
import { panelClose } from './panel';

export const screen = operations(
  () => import('./discover'),
  ['v30Discover', 'v30Type', 'v30Tag', 'v40DTab', 'v36PlayNew', 'discoverFresh'],
);

export const reels = operations(() => import('./reels'), ['v36Reels', 'v31ReelsTab', 'v30RClose']);

export const moving = operations(() => import('./reel-window'), ['v336Step']);

export const bar = operations(() => import('./reel-bar'), ['v36Mute', 'v36HintGo']);

export const text = operations(() => import('./reel-text'), ['v339Open', 'v339Close']);

export const picker = operations(
  () => import('./reel-picker'),
  ['v36Pick', 'v36Jump', 'v36Price', 'v36Filt'],
);

export const actions = operations(
  () => import('./reel-actions'),
  [
    'v30Reels',
    'v336View',
    'v336Tour',
    'v336Prof',
    'v336Go',
    'v336Plan',
    'v336Give',
    'v336More',
    'v31Hide',
    'v31Report',
    'v336TeamNote',
  ],
);

export const profile = operations(() => import('./profile'), ['v339Find']);

export const counts = operations(() => import('./counts'), ['v31Like', 'v31Soc', 'v31View']);

export const follow = operations(() => import('./follow'), ['v31Follow']);

export const comments = operations(
  () => import('./comments'),
  ['v31Comments', 'v31Emoji', 'v31CPost', 'v31CDel', 'saidReport'],
);

export const reviews = operations(
  () => import('./reviews'),
  ['v336Reviews', 'v336Star', 'v336RPost', 'v336RDel'],
);

export const share = operations(() => import('./share'), ['v31Share', 'shareCopy', 'shareMore']);

export const panels = ready({ panelClose });

export const saved = operations(() => import('./saved-view'), ['v30Saved', 'savedOff', 'savedToCart']);

export const tags = operations(() => import('./tag-editor'), ['v30TagEdit']);

export const more = operations(() => import('./pop-more'), ['k36More']);
