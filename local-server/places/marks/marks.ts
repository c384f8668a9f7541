import { groupBy } from '../../../src/places/feed/group-by';
import type { GuestMarks } from '../../../src/places/marks/load';
import { type Routes, signedIn } from '../../asking/ask';
import { flag, oneOf } from '../../asking/fields';
import { lately } from '../../store/lately';
import type { Town } from '../../store/town';
import { onSale } from '../on-sale';
import { liveItem } from '../places';

declare module '../../store/town' {
  interface Town {
    /** Tags that guests have given to listings. */
    marks?: KeptMark[];
  }
}

/** What guests say of listings in a word: each of them counts once for a tag and a listing. */

interface KeptMark {
  person: number;
  item: number;
  tag: string;
}

const TAGS: GuestMarks['tags'] = {
  family: 'Good for families',
  quiet: 'Quiet',
  groups: 'Good for groups',
  easy: 'Easy to reach',
};

/** Marks of guests who have no account here: how many, by the listing's packaged id. */
const SAMPLE: Record<string, Record<string, number>> = {
  family: { 'stay-fort-house': 9, 'kip-beach': 7, 'food-swahili-mama': 6, 'hist-donkey': 5, 'sail-manda': 4 },
  quiet: { 'stay-shella-banda': 8, 'kiwayu-escape': 6, 'mangrove-plant': 4 },
  groups: { 'sail-sunset': 11, 'fnb-0002': 7, 'pate-tour': 5, 'stay-velora': 3 },
  easy: { 'hist-museum': 8, 'fnb-0001': 6, 'stay-zandrel-house': 5 },
};

const MOST = 20;

function top(town: Town, tag: string): { id: number }[] {
  const given = groupBy(
    (town.marks ?? []).filter(one => one.tag === tag),
    ({ item }) => item,
  );
  return town.items
    .map(item => ({
      item,
      count: (SAMPLE[tag]?.[item.ref ?? ''] ?? 0) + (given.get(item.id)?.length ?? 0),
    }))
    .filter(({ item, count }) => count > 0 && onSale(town, item))
    .sort((a, b) => b.count - a.count)
    .slice(0, MOST)
    .map(({ item }) => ({ id: item.id }));
}

/** The listings that have each tag from the most guests. */
const tops = (town: Town): GuestMarks['top'] =>
  lately(town, 'marks', () => Object.fromEntries(Object.keys(TAGS).map(tag => [tag, top(town, tag)])));

export const markRoutes: Routes = {
  'GET marks': ({ town, person }): GuestMarks => {
    const mine: GuestMarks['mine'] = {};
    for (const one of town.marks ?? [])
      if (one.person === person?.id) mine[one.item] = [...(mine[one.item] ?? []), one.tag];
    return { tags: TAGS, top: tops(town), mine };
  },
  'POST items/:id/mark': ask => {
    const { town, params, body } = ask;
    const { id: person } = signedIn(ask);
    const { id: item } = liveItem(town, Number(params.id));
    const tag = oneOf(body, 'tag', Object.keys(TAGS));
    const others = (town.marks ?? []).filter(
      one => one.person !== person || one.item !== item || one.tag !== tag,
    );
    town.marks = flag(body, 'on') ? [...others, { person, item, tag }] : others;
  },
};
