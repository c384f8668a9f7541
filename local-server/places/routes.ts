/*
 * Gathers the routes, the shared pages and the rules for personal data of everything around places
 * into one Folder, adding to its own three personal lists the rules that the public places bring
 * along.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { pauseRoutes } from './hidden/pauses';
import { extraRoutes } from './item-extras';
import { itemRoutes } from './items';
import { artRoutes } from './listing-art/item-art';
import { markRoutes } from './marks/marks';
import { placesRoutes } from './places';
import { publicPersonal, publicRoutes } from './public/suggested';
import { publicPages } from './sharing/public-pages';

export const places: Folder = {
  routes: [artRoutes, extraRoutes, itemRoutes, markRoutes, pauseRoutes, placesRoutes, publicRoutes],
  pages: [publicPages],
  personal: [goes('marks'), goes('pauses'), goes('waiting'), ...publicPersonal],
};
