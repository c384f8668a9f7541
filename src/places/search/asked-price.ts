import { DB } from '../catalogue/db';
import { costFor, priceOn } from '../prices/day-prices';
import { countedBy, type Guests } from '../prices/price';
import type { CatalogueItem } from '../types';
import { beginsOn, guestsOf, kidsAmong, nightsToBook } from '../visit';
import { howManyFit } from '../who-comes';
import { countOf, isGoods, piecesOf } from './pieces';
import { dayCount, nightCount, nightsOf } from './sentence/when';
import type { SearchQuery } from './types';

/**
 * What a listing costs as somebody asks for it, on the day for which its booking opens from here: rows show it, and a sum or
 * "cheapest first" is compared with it.
 */

/** Works something out once for each search: all its listings ask for it. */
function onceFor<T>(work: (query: SearchQuery) => T): (query: SearchQuery) => T {
  const known = new WeakMap<SearchQuery, { value: T }>();
  return query => {
    const made = known.get(query) ?? { value: work(query) };
    known.set(query, made);
    return made.value;
  };
}

/** The day that was named, else the one that is known; none where nobody can know which was meant. */
const firstNight = onceFor(
  query => nightsOf(query).arrive || (query.day === undefined && beginsOn({ cat: 'stay' })) || undefined,
);
const dayOut = onceFor(query => (query.day ?? beginsOn({ cat: '' })) || undefined);

/** For whom, when and how long it is wanted. */
export function askedFor(query: SearchQuery, { cat }: Pick<CatalogueItem, 'cat'>): Guests {
  const { people = 1, kids } = query;
  return cat === 'stay'
    ? { people, nights: nightCount(query) || 1, date: firstNight(query) }
    : { people, kids, named: true, date: dayOut(query) };
}

/** The same with what was known before it: so its booking opens, each run of nights by itself. */
export function bookedAs(query: SearchQuery, item: CatalogueItem): Guests[] {
  const asked = askedFor(query, item);
  const { people } = query;
  const who = people ? { ...asked, kids: asked.kids ?? kidsAmong(people) } : guestsOf();
  const isVisit = item.cat === 'stay' && query.day === undefined && !nightCount(query);
  const runs = isVisit ? nightsToBook() : [];
  return runs.length
    ? runs.map(run => ({ ...who, date: run[0], nights: run.length }))
    : [{ ...who, date: asked.date, nights: nightCount(query) || 1 }];
}

/** Of so many houses one has to cost so little for all nights, else nobody means that. */
const FEW = 1 / 4;

/** For so many nights the sum is: for one, or for all of them where it pays for that. */
export const nightsPaid = onceFor((query): number => {
  const nights = nightCount(query) || 1;
  if (!query.max || query.sumFor === 'each' || nights < 2) return 1;
  if (query.sumFor === 'all') return nights;
  const houses = DB.items.filter(
    item => item.cat === 'stay' && item.price > 0 && (query.people ?? 1) <= howManyFit(item),
  );
  const paid = houses.filter(item => costFor(item, askedFor(query, item)) <= query.max);
  return paid.length > FEW * houses.length ? nights : 1;
});

/** Whoever is paid by the hour or lends by the day is paid for as long as was said. */
function lengthOf(item: CatalogueItem, query: SearchQuery): number | undefined {
  const { hours } = query;
  return { hour: hours && hours * dayCount(query), day: dayCount(query) }[countedBy(item)];
}

interface Price {
  one: number;
  /** What each costs of the samosas that were counted, and not their dozen. */
  each: number;
  /** What all pieces or hours cost, all people or all nights for which the sum is. */
  all: number;
  pieces: number;
  party: Guests;
}

const prices = onceFor(() => new Map<CatalogueItem, Price>());

export function priceFor(item: CatalogueItem, query: SearchQuery): Price {
  const known = prices(query).get(item);
  if (known) return known;
  const party = { ...askedFor(query, item), nights: nightsPaid(query) };
  const count = countOf(item, query);
  // Beds are slept in by so many, for so many nights.
  const pieces = item.cat === 'stay' ? 1 : (lengthOf(item, query) ?? piecesOf(item, count) ?? 1);
  const one = priceOn(item, party.date ?? '');
  const all = pieces > 1 ? one * pieces : costFor(item, party);
  const each = isGoods(item) && pieces && count ? all / count.pieces : one;
  const price = { one, each, all, pieces, party };
  prices(query).set(item, price);
  return price;
}

/** One of it costs no more than the sum that was named. */
export function costsAtMost(item: CatalogueItem, query: SearchQuery): boolean {
  if (!query.max) return true;
  const { one, each } = priceFor(item, query);
  return item.price > 0 && (query.sumFor === 'each' ? each : one) <= query.max;
}

/** A few shillings more are no matter. */
const HARDLY = 0.01;

/** How far it lies above that sum, for everybody unless it is for each: 0 not at all, 1 twice as much. */
export function costsOver(item: CatalogueItem, query: SearchQuery): number {
  if (!query.max) return 0;
  const { each, all } = priceFor(item, query);
  const over = (query.sumFor === 'each' ? each : all) / query.max - 1;
  return over > HARDLY ? over : 0;
}
