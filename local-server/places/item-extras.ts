import type { ItemExtra } from '../../src/places/types';
import { allowed, staffOnly } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import { text } from '../asking/fields';
import { liveItem } from './places';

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
    allowed(ask, staffOnly);
    const item = liveItem(ask.town, ask.params.id);
    item.more = { ...item.more, best: text(ask.body, 'best', 40) };
  },
};
