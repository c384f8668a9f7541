/*
 * Gathers the language route tables into the one folder that is exported.
 */
import type { Folder } from '../asking/folder';
import { langRoutes } from './lang';
import { missingRoutes } from './missing';
import { translateRoutes } from './translate';

export const lang: Folder = {
  routes: [langRoutes, missingRoutes, translateRoutes],
};
