import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { meRoutes } from './me';
import { noteRoutes } from './notes/notes';
import { weeklyRoutes } from './settings/weekly';

export const me: Folder = {
  routes: [meRoutes, noteRoutes, weeklyRoutes],
  personal: [goes('notes')],
};
