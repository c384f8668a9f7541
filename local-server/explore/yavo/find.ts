/*
 * Runs the app's own search on a sentence and reshapes the outcome into filters and at most twelve
 * listings.
 */
import type { Understood } from '../../../src/explore/yavo/types';
import { v30Item } from '../../../src/places/catalogue/find';
import { search } from '../../../src/places/search/search';
import { nightsOf } from '../../../src/places/search/sentence/when';
import { type Known, lookThrough } from '../look-through';

const MOST = 12;

/** What the sheet "Ask in your own words" shows. */
export function understood(known: Known, text: string): Understood {
  // Fills the search's shared catalogue and index with this town. No await may come between this
  // and the last use of them, or another town could take its place.
  lookThrough(known);
  const { query, sections } = search(text);
  const items = sections
    .flatMap(section => ('entries' in section ? section.entries : []))
    .flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || []);
  const { area, people, max, words } = query;
  const { arrive, leave } = nightsOf(query);
  // The first hit decides how dates are read: a stay gets arrival and leaving, anything else, or
  // no hit, gets the single day.
  const isStay = items[0]?.cat === 'stay';
  return {
    filters: {
      area,
      people,
      max_price: max || undefined,
      date: isStay ? arrive : query.day,
      until: isStay ? leave : undefined,
      words,
    },
    items: items.slice(0, MOST).map(({ srvId, name, area, price, unit, shop }) => ({
      id: srvId!,
      title: name,
      area,
      price: Math.round(price),
      unit,
      provider: { name: shop?.name ?? '' },
    })),
  };
}
