/*
 * Keeps the team's collections on the town as lists of listing ids, and turns the ids into titles,
 * photos and prices at each reading. Guests and staff read through one route, which leaves out
 * hidden collections and unsold listings for those without the staff right. The writing routes
 * check that right before they touch anything, then change the kept collection in place or put a
 * new array on the town.
 */
import type { Collection, CollectionItem } from '../../../src/explore/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { allowed, may, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { oneOn } from '../../market/booking/day-price';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import { nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    collections?: KeptCollection[];
  }
}

/** Listings that the team put together under a title. */
interface KeptCollection {
  id: number;
  title: string;
  note: string;
  live: boolean;
  /** Ids of listings, also of some that are off the market for now. */
  items: number[];
}

/** Guests find only what they can have; the team sees what comes back, too. */
const itemsOf = (town: Town, { items }: KeptCollection, all: boolean): CollectionItem[] =>
  items.flatMap(id => {
    const item = town.items.find(one => one.id === id);
    // An id whose listing is gone is skipped for the team as well; one that is merely off sale is
    // skipped for guests and stays stored, so it shows again once it is on sale.
    if (!item || !(all || onSale(town, item))) return [];
    const price = oneOn(town, item, townDay());
    return { id, title: item.title, photo: item.photos?.[0] ?? '', area: item.area ?? '', price };
  });

/**
 * The mark is made from these three, without the items. Reading and saving must both use this
 * list, in this order.
 */
const written = ({ title, note, live }: KeptCollection) => [title, note, live];
const shown = (one: KeptCollection) =>
  marked({ ...one, live: one.live ? (1 as const) : (0 as const) }, written(one));

/**
 * Checks the right by itself, so the item and delete routes need no check of their own. An id that
 * is no number becomes NaN, which equals no kept id, and ends in the 404.
 */
const collectionWith = (ask: Ask, id: unknown): KeptCollection => {
  allowed(ask, staffOnly);
  return ask.town.collections?.find(one => one.id === Number(id)) ?? refuse(404, 'This collection is gone');
};

function wordsIn({ body }: Ask): Pick<KeptCollection, 'title' | 'note'> {
  const title = text(body, 'title') || refuse(400, 'Give it a name');
  return { title, note: text(body, 'note') };
}

export const collectionRoutes: Routes = {
  /** Hidden ones are for the team. */
  'GET collections': (ask): { collections: Collection[] } => ({
    collections: (ask.town.collections ?? [])
      .filter(({ live }) => live || may(ask, staffOnly))
      .map(one => ({ ...shown(one), items: itemsOf(ask.town, one, may(ask, staffOnly)) })),
  }),
  'POST admin/collections': (ask): { id: number } => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    if (body.id !== undefined) {
      const known = collectionWith(ask, whole(body, 'id', 1, 1e9));
      // Has to come before the assignment: that changes known in place, and the body would then be
      // held against its own new words.
      stillAs(body, shown(known), written(known));
      Object.assign(known, wordsIn(ask), { live: whole(body, 'live', 0, 1) === 1 });
      return { id: known.id };
    }
    // A new collection starts hidden and empty, whatever the body says about live; a later save
    // with its id can show it.
    const made = { id: nextId(town), ...wordsIn(ask), live: false, items: [] };
    town.collections = [...(town.collections ?? []), made];
    return { id: made.id };
  },
  'POST admin/collections/:id/item': ask => {
    const known = collectionWith(ask, ask.params.id);
    const id = whole(ask.body, 'item_id', 1, 1e9);
    // Without “on” the request is a switch: with items 3 and 5, sending 5 leaves one other, so it
    // goes out; sending 7 leaves both, so it is added. Adding to the others keeps an id from
    // standing twice, and moves a known one to the end.
    const others = known.items.filter(one => one !== id);
    // Whoever adds what a colleague has just added does not take it out.
    const adds = 'on' in ask.body ? flag(ask.body, 'on') : others.length === known.items.length;
    known.items = adds ? [...others, liveItem(ask.town, id).id] : others;
  },
  'POST admin/collections/:id/delete': ask => {
    const known = collectionWith(ask, ask.params.id);
    ask.town.collections = ask.town.collections!.filter(one => one !== known);
  },
};
