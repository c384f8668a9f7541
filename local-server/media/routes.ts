/*
 * Joins the upload routes and the media pages into one folder.
 */
import type { Folder } from '../asking/folder';
import { mediaPages, uploadRoutes } from './uploads';

export const media: Folder = {
  routes: [uploadRoutes],
  pages: [mediaPages],
};
