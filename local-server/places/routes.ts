import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { extraRoutes } from './item-extras';
import { itemRoutes } from './items';
import { artRoutes } from './listing-art/item-art';
import { markRoutes } from './marks/marks';
import { placesRoutes } from './places';
import { publicPages } from './sharing/public-pages';

export const places: Folder = {
  routes: [artRoutes, extraRoutes, itemRoutes, markRoutes, placesRoutes],
  pages: [publicPages],
  personal: [goes('marks'), goes('questions'), goes('waiting')],
};
