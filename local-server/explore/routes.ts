import type { Folder } from '../asking/folder';
import { sharedRoutes } from './category/shared';
import { learnRoutes } from './for-you/learn';
import { groupRoutes } from './groups/groups';
import { tileRoutes } from './home/tiles';

export const explore: Folder = {
  routes: [groupRoutes, learnRoutes, sharedRoutes, tileRoutes],
};
