/*
 * Gathers the route tables of exploring into one folder, which is what the server is given.
 * Importing a table is not enough: its roads belong to the folder once it stands in the array.
 */
import type { Folder } from '../asking/folder';
import { advertRoutes } from './adverts/adverts';
import { sharedRoutes } from './category/shared';
import { collectionRoutes } from './collections/collections';
import { learnRoutes } from './for-you/learn';
import { groupRoutes } from './groups/groups';
import { tileRoutes } from './home/tiles';
import { topPickRoutes } from './home/top-picks';
import { popularRoutes } from './listings/popular';
import { guideRoutes } from './yavo/guide';
import { photoRoutes } from './yavo/photo';
import { yavoRoutes } from './yavo/yavo';

export const explore: Folder = {
  routes: [
    advertRoutes,
    collectionRoutes,
    topPickRoutes,
    groupRoutes,
    learnRoutes,
    photoRoutes,
    popularRoutes,
    sharedRoutes,
    tileRoutes,
    guideRoutes,
    yavoRoutes,
  ],
};
