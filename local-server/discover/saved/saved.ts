/*
 * Keeps two lists with each person: listings by id and businesses by slug. Both grow through
 * `plus`, and what is added has to exist, while removing asks for no such thing.
 */
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { liveItem } from '../../places/places';
import { seenNow } from './watched';

declare module '../../store/town' {
  interface Person {
    /** Listings they want to hear about, and the businesses on their list. */
    watching?: number[];
    vendors?: string[];
  }
}

/** What people keep on their lists, so that their next phone has it too. */
export const savedRoutes: Routes = {
  'GET me/watch': ask => (signedIn(ask).watching ?? []).map(item_id => ({ item_id })),
  'POST me/watch': ask => {
    const person = signedIn(ask);
    const item = liveItem(ask.town, whole(ask.body, 'item_id', 1, 1e9));
    person.watching = plus(person.watching, item.id);
    // The later look compares with this. Without it, the first look would only take note of the
    // state, and a price that fell before then would go unheard.
    person.seen = { ...person.seen, [item.id]: seenNow(ask.town, item) };
  },
  'DELETE me/watch/:id': ask => {
    const person = signedIn(ask);
    person.watching = person.watching?.filter(id => id !== Number(ask.params.id));
  },
  'GET me/vendors': ask => (signedIn(ask).vendors ?? []).map(slug => ({ slug })),
  'POST me/vendors': ask => {
    const person = signedIn(ask);
    const slug = text(ask.body, 'slug');
    if (!ask.town.businesses.some(one => one.slug === slug))
      refuse(404, 'This business is not here any more');
    person.vendors = plus(person.vendors, slug);
  },
  'DELETE me/vendors/:slug': ask => {
    const person = signedIn(ask);
    person.vendors = person.vendors?.filter(slug => slug !== ask.params.slug);
  },
};

/**
 * The set keeps the first place of an entry: 3 added to [3, 5] leaves [3, 5]. A missing list
 * counts as empty.
 */
const plus = <T>(list: T[] = [], entry: T): T[] => [...new Set([...list, entry])];
