import type { TileWords } from '../../../src/explore/home/tile-words';
import type { Routes } from '../../asking/ask';

declare module '../../store/town' {
  interface Town {
    /** The team's words for the quick tiles. */
    tiles: TileWords;
  }
}

export const tileRoutes: Routes = {
  'GET tiles': ({ town }): { tiles: TileWords } => ({ tiles: town.tiles }),
};
