/*
 * Hands out the `best` text of the listings that have one, by listing id, and lets staff set it
 * through `teamSays`.
 */
import type { ItemExtra } from '../../src/places/types';
import { allowed, staffOnly } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import { text } from '../asking/fields';
import { teamSays } from './places';

declare module '../store/town' {
  interface Details {
    /** The months that its owner calls the best. */
    best?: string;
  }
}

/** What the team adds to listings. */
export const extraRoutes: Routes = {
  'GET item-extras': ({ town }): { extras: Record<number, ItemExtra> } => ({
    extras: Object.fromEntries(
      town.items.flatMap(({ id, more }) => (more?.best ? [[id, { best: more.best }]] : [])),
    ),
  }),
  'POST admin/items/:id/extra': ask => {
    // Has to stand before the write, so that only those it lets through can change a listing.
    allowed(ask, staffOnly);
    teamSays(ask.town, ask.params.id, { best: text(ask.body, 'best') });
  },
};
