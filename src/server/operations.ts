import { operations, ready } from '../shell/operations-table';
import { openExt, waChat, waTo } from './outside';

export const server = ready({ openExt, waChat, waTo });

export const follow = operations(() => import('./follow'), ['toggleFollow']);
