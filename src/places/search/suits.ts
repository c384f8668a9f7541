import { forSale } from '../catalogue/buying';
import { qzExp, seaKindIn } from '../categories/sea-trips';
import { countedBy } from '../prices/price';
import type { CatalogueItem } from '../types';
import { howManyFit } from '../who-comes';
import { MEAT } from './diets';
import { countOf, isGoods } from './pieces';
import { isRaw, soldAsOne } from './sentence/amounts';
import { ENGLISH } from './sentence/english-words';
import { qzMatch } from './sentence/match';
import { nightCount } from './sentence/when';
import { isItself } from './typed-words';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';
import { isMended, type Wish } from './wish';

/** What speaks for or against a listing, whatever it is called. To have another reason count, add its row to `suits`. */

/** Whoever stays so many nights rents. */
const MONTH = 28;

/** A room by the month is for no weekend, one by the night for nobody who rents, and whoever looks for a shop rents none. */
function isForOtherStay(item: CatalogueItem, { query, says }: Wish): boolean {
  const nights = nightCount(query);
  const isRent =
    nights >= MONTH ||
    (says('rent', 'hire') && !nights) ||
    query.beside.some(word => ENGLISH.get(word) === 'month');
  const isByMonth = countedBy(item) === 'month' || item.cat === 'realestate';
  return (
    (nights > 0 || isRent || query.people !== undefined || says('shop')) &&
    (item.cat === 'stay' || isByMonth) &&
    isRent !== isByMonth
  );
}

/** Fish by the kilo is not cooked, nor is fresh fish, and a plate of it is. */
function isCookedOtherwise({ cat, k6 }: CatalogueItem, { query, says }: Wish): boolean {
  const isRawFish = says('fresh', 'buy') && says(...MEAT);
  const raw = isRaw(query) ?? (isRawFish || undefined);
  const isForLater = k6 === 'food.takehome';
  if (cat === 'food' && raw) return !isForLater;
  if (cat === 'food' && isForLater) return raw === false || Boolean(query.people || query.time);
  return raw === false && k6 === 'store.kitchen';
}

/** What is bought is no longer somebody else's. */
const isSold = (item: CatalogueItem): boolean => isGoods(item) || /\bsale/.test(item.k6 ?? '');

/** Whether all who come find a seat; those who sleep somewhere may take several rooms. */
export const holdsAll = (item: CatalogueItem, { people = 0 }: SearchQuery): boolean =>
  item.cat === 'stay' || people <= howManyFit(item);

/** Whether it lasts as long: paid by the hour, slept in at night. */
const lastsSo = (item: CatalogueItem, query: SearchQuery): boolean =>
  (query.hours !== undefined && countedBy(item) === 'hour') || (item.cat === 'stay' && nightCount(query) > 0);

/** A tray of thirty for who wants thirty. */
function isJustSo(item: CatalogueItem, query: SearchQuery): boolean {
  const { pieces = 0, measure } = (isGoods(item) && countOf(item, query)) || {};
  return pieces > 1 && soldAsOne(item.name, measure) === pieces;
}

/** A trip on the water, dinner on deck included, or a day at the beach; who only has to get somewhere goes in the rain, too. */
const needsSun = (item: CatalogueItem): boolean =>
  item.cat === 'experience' &&
  (qzExp(item) !== '' ||
    seaKindIn(item.name) !== '' ||
    /^boats\b/.test(item.k6 ?? '') ||
    qzMatch(item.name, 'beach'));

/** Ruins and festivals are sold by nobody, and there all the same. */
const VISITED = ['event', 'experience', 'history'];
/** Nobody sleeps, eats or buys to have something to do. */
const DONE = [...VISITED, 'service'];

/** All reasons together. */
export function suits(item: CatalogueItem, at: number, wish: Wish, near: number): number {
  const { query, main, parts, says, isRide } = wish;
  const { people = 0, tonight } = query;
  const isOfOtherKind =
    isForOtherStay(item, wish) ||
    isCookedOtherwise(item, wish) ||
    // Who sleeps there buys no bed, and who wants fish tonight does not sleep there.
    (item.cat === 'shop' && nightCount(query) > 0 && !tonight) ||
    // A jetty is no boat.
    (item.cat === 'transport' && !forSale(item) && !isItself(main, at));
  const reasons: [isSo: boolean, weighs: number][] = [
    [isOfOtherKind, -WEIGHTS.ofOtherKind],
    // Whoever wants a boat mended neither buys one nor sails with it, and who buys one goes nowhere with it yet.
    [isMended(wish) && item.cat !== 'service', -WEIGHTS.ofOtherKind],
    [says('buy', 'sell') && !isSold(item), -WEIGHTS.ofOtherKind],
    [isRide && item.cat !== 'transport' && near <= 0, -WEIGHTS.ofOtherKind],
    // Whoever asks what to do in the rain does not mean to sail.
    [says('rain') && says('activity') && needsSun(item), -WEIGHTS.ofOtherKind],
    [says('children', 'family') && says('activity') && !DONE.includes(item.cat), -WEIGHTS.ofOtherKind],
    [people > howManyFit(item), -WEIGHTS.tooSmall],
    [!forSale(item) && !VISITED.includes(item.cat), -WEIGHTS.notHere],
    [parts.some(({ how }) => how[at]) || lastsSo(item, query), WEIGHTS.asSaid],
    [isItself(main, at) && isJustSo(item, query), WEIGHTS.justSo],
  ];
  return reasons.reduce((sum, [isSo, weighs]) => sum + (isSo ? weighs : 0), 0);
}
