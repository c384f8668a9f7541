/*
 * Gathers the folder's routes, happenings and personal records into one value; a new handler or
 * happening has to be added to these lists to be part of it.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { praiseTimes } from './comments/said';
import { discoverRoutes } from './discover';
import { likeRecords, likeRoutes } from './likes';
import { listedTimes } from './news';
import { reelRoutes } from './reels/reel-week';
import { savedRoutes } from './saved/saved';
import { watchTimes } from './saved/watched';

export const discover: Folder = {
  routes: [discoverRoutes, likeRoutes, reelRoutes, savedRoutes],
  happenings: [watchTimes, praiseTimes, listedTimes],
  personal: [likeRecords, goes('said')],
};
