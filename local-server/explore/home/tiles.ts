import type { TileWords } from '../../../src/explore/home/tile-words';
import type { Routes } from '../../asking/ask';

export const tileRoutes: Routes = {
  'GET tiles': ({ town }): { tiles: TileWords } => ({ tiles: town.tiles }),
};
