import { operations, ready } from '../shell/operations-table';
import { openExt, waChat, waTo } from './link/outside';

export const server = ready({ openExt, waChat, waTo });

export const tellTeam = operations(
  () => import('./usage/tell-team'),
  ['v35Feedback', 'feedbackSend', 'svReport', 'reportSend'],
);

export const follow = operations(() => import('./account/follow'), ['toggleFollow']);
