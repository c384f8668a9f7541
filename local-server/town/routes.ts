/*
 * Gathers the routes and pages of the town into one Folder, and names friendships, through goes,
 * as its personal part.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { forecastPages } from './conditions/forecast';
import { actorRoutes } from './living/actors';
import { friendRoutes } from './living/friends';
import { presenceRoutes } from './living/presence';
import { landPages, landRoutes } from './parcels/land';

export const town: Folder = {
  routes: [actorRoutes, friendRoutes, landRoutes, presenceRoutes],
  pages: [forecastPages, landPages],
  personal: [goes('friendships')],
};
