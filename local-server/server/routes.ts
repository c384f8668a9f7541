import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { settingsRoutes } from './settings';
import { townPages } from './town-pages';
import { mediaPages, uploadRoutes } from './uploads';
import { usageRoutes } from './usage/usage';

export const server: Folder = {
  routes: [settingsRoutes, uploadRoutes, usageRoutes],
  pages: [mediaPages, townPages],
  personal: [goes('errors'), goes('feedback'), goes('reports')],
};
