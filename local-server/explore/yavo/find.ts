import type { Understood } from '../../../src/explore/yavo/types';
import { qzMatch } from '../../../src/places/search/match';
import { v343Parse } from '../../../src/places/search/query';
import type { SearchQuery } from '../../../src/places/search/types';
import type { ServerItem } from '../../../src/places/types';
import { itemIn, onSale } from '../../places/places';
import type { Listing, Town } from '../../store/town';

/** The listings that answer a wish, read as the app's own search reads it. */

export interface Found {
  query: SearchQuery;
  items: ServerItem[];
  /** They answer only a part of it. */
  near: boolean;
}

/** What a listing is called, and which kind of thing it is, weigh more than what is said about it. */
const IN_NAME = 3;

function rated({ title, cat, sub, kind, description, amenities = [] }: Listing, words: readonly string[]) {
  const about = [title, cat, sub, kind, description, ...amenities].join(' ');
  const fits = words.map(word => (qzMatch(`${title} ${cat}`, word) ? IN_NAME : qzMatch(about, word) ? 1 : 0));
  return { lacks: fits.filter(fit => !fit).length, score: fits.reduce<number>((sum, fit) => sum + fit, 0) };
}

export function find(town: Town, text: string, most = 6): Found {
  const query = v343Parse(text);
  const { words, max, area, cheap } = query;
  const all = town.items
    .filter(item => onSale(town, item) && !item.demo)
    .filter(({ price }) => !max || (price > 0 && price <= max))
    .filter(item => !area || qzMatch(item.area ?? '', area))
    .map(item => ({ item, ...rated(item, words) }))
    .filter(({ score }) => score > 0 || (!words.length && (max || area)));
  const least = Math.min(...all.map(({ lacks }) => lacks));
  const best = all
    .filter(({ lacks }) => lacks === least)
    .sort((a, b) => (cheap ? a.item.price - b.item.price : b.score - a.score));
  return { query, near: least > 0, items: best.slice(0, most).map(({ item }) => itemIn(town)(item)) };
}

/** What the sheet "Ask in your own words" shows. */
export function understood(town: Town, text: string): Understood {
  const { query, items } = find(town, text, 12);
  const { area, people, max, day, words } = query;
  return {
    filters: { area, people, max_price: max || undefined, date: day, words },
    items: items.map(({ id, title, provider, area = '', price, unit }) => ({
      ...{ id, title, area, price, unit },
      provider: { name: provider?.name ?? '' },
    })),
  };
}
