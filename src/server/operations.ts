import { operations, ready } from '../shell/operations-table';
import { openExt, waChat, waTo } from './link/outside';

export const server = ready({ openExt, waChat, waTo });

export const follow = operations(() => import('./account/follow'), ['toggleFollow']);
