/*
 * Serves the listing that the team has chosen, together with the reason for the choice.
 */
import type { ReelOfTheWeek } from '../../../src/me/types';
import { type Routes, refuse } from '../../asking/ask';
import { onSale } from '../../places/on-sale';
import { itemIn } from '../../places/places';

/** What the team chose this week, and why. */
const CHOSEN = {
  title: 'Lantern dinner on deck',
  why: 'Nobody looked at a phone for two hours. Then everybody asked for the film.',
};

export const reelRoutes: Routes = {
  'GET reel-week': ({ town }): ReelOfTheWeek => {
    // The title is the only tie to the listing: once it is renamed or off sale, the answer is 404.
    const listing = town.items.find(item => item.title === CHOSEN.title && onSale(town, item));
    if (!listing) refuse(404, 'There is no reel of the week');
    const { id, title, photos = [], provider } = itemIn(town)(listing);
    return { item_id: id, title, photo: photos[0], provider: provider?.name, why: CHOSEN.why };
  },
};
