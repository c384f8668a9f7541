/*
 * Binds names to the modules that hold them. `server` gets three functions imported at once, while
 * the other tables get an arrow around `import()`, so that reading this file loads none of those
 * modules; each loads once its arrow is called.
 */
import { operations, ready } from '../shell/operations-table';
import { openExt, waChat, waTo } from './link/outside';

export const server = ready({ openExt, waChat, waTo });

export const tellTeam = operations(
  () => import('./usage/tell-team'),
  ['v35Feedback', 'writeToTeam', 'feedbackSend', 'svReport', 'reportSend'],
);

export const page = operations(() => import('./requests/open-page'), ['pageAgain']);

export const newBuild = operations(() => import('./link/new-build'), ['leaveBuild']);

export const upToDate = operations(() => import('./link/up-to-date'), ['v343About']);

export const consent = operations(() => import('./usage/consent'), ['v350Ask', 'v350Say']);
export const wanted = operations(() => import('./usage/report'), ['v350Report']);

export const notTaken = operations(() => import('./requests/not-taken'), ['ntCopy', 'ntDrop']);

export const ownName = operations(() => import('./account/own-name'), ['askOwnName', 'ownNameGo']);

export const ownBusiness = operations(() => import('./account/own-business'), ['xShopSwitch', 'forBusiness']);

export const follow = operations(() => import('./account/follow'), [], { toggleFollow: 'quiet' });

/**
 * The same name stands as the export in paper-form and in its picker's `change` handler: a rename
 * has to reach all three.
 */
export const papers = operations(() => import('./papers/paper-form'), ['paperPicked']);
