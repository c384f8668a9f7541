import type { ItemArt } from '../../../src/places/types';
import type { Routes } from '../../asking/ask';

declare module '../../store/town' {
  interface Details {
    /** It is drawn whatever photos it has, as this kind of thing; empty for what its name says. */
    drawn?: string;
  }
}

/** Photos of the sample town that the app shows as drawings. */
const TILES: ItemArt['tiles'] = {
  'dish-cashews.webp': ['Nuts', null, 'shop'],
  'dish-sweets.webp': ['', 'food.sweet', 'shop'],
};

/** Which listings and photos are drawn. */
export const artRoutes: Routes = {
  'GET item-art': ({ town }): ItemArt => ({
    art: Object.fromEntries(
      town.items.flatMap(({ id, more }) => (more?.drawn === undefined ? [] : [[id, more.drawn]])),
    ),
    tiles: TILES,
  }),
};
