import type { Folder } from '../asking/folder';
import { langRoutes } from './lang';

export const lang: Folder = {
  routes: [langRoutes],
};
