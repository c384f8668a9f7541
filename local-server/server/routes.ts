/*
 * Gathers the routes, the pages and the personal records kept under errors, feedback and reports
 * into one Folder value, so that they are taken in together.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { becameRoutes } from './requests/became';
import { settingsRoutes } from './settings';
import { townPages } from './town-pages';
import { usageRoutes } from './usage/usage';
import { wantedRoutes } from './usage/wanted';
import { sitePages } from './web-site';

export const server: Folder = {
  routes: [becameRoutes, settingsRoutes, usageRoutes, wantedRoutes],
  pages: [sitePages, townPages],
  personal: [goes('errors'), goes('feedback'), goes('reports')],
};
