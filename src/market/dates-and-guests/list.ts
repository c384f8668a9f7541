import { soldOut, v322Sample } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { whyTaken } from '../../places/catalogue/start-times';
import { v42Dated } from '../../places/categories/sections';
import { v43Sub } from '../../places/categories/sub-groups';
import { feedNow, itemEntry } from '../../places/feed/feed';
import { inArea, qzfOn, v331Pass } from '../../places/feed/filter';
import { type FoldedItem, k36Group } from '../../places/feed/folding';
import { costFor, costsBetween } from '../../places/prices/day-prices';
import { type Guests, placesNeeded } from '../../places/prices/price';
import { roomsMeant } from '../../places/rooms-together';
import { wordsOf } from '../../places/search/listing-words';
import { eatable, illFrom } from '../../places/search/makes-ill';
import { qzMatch } from '../../places/search/sentence/match';
import { v343Parse } from '../../places/search/sentence/query';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { chosenFor, guestsOf } from '../../places/visit';
import { k32Team } from '../../server/account/rights';
import { runs } from '../../shell/calendar/dates';
import type { Word } from '../../words';
import { party, roomsFor, visitNights } from '../booking/booked';
import { dayOut } from '../booking/day-out';
import { V42 } from '../state';
import { ROOM_FILTERS, V42_F } from './filters';
import { inTab, isTrade } from './tabs';

/** What the search finds in the catalogue on this phone. */

/** For whom and when a listing is looked for: runs of nights, or the day of something to do. */
export function wishesFor(item: CatalogueItem): Guests[] {
  const who = { ...guestsOf(party()), named: chosenFor(item).people > 0 };
  if (item.cat !== 'stay') return [{ ...who, date: v42Dated(item) ? dayOut() || V42.a : '' }];
  const nights = runs(visitNights()).map(run => ({ ...who, date: run[0], nights: run.length }));
  return nights.length ? nights : [{ ...who, nights: 0 }];
}

/** What a listing costs for the chosen nights and people, with the other rooms that they need. */
export function totalOf({ least, ...shown }: FoldedItem): number {
  const item = least ?? shown;
  const rooms = roomsFor(item);
  return (rooms.length ? rooms : [item])
    .flatMap(room => wishesFor(room).map(wish => costFor(room, wish)))
    .reduce((sum, cost) => sum + cost, 0);
}

/** Why a listing cannot be had on the chosen days, as far as the town was asked; empty when it can. */
export const whyNotThen = ({ least, ...shown }: FoldedItem): string => {
  const item = least ?? shown;
  return (
    wishesFor(item)
      .map(wish => wish.date && whyTaken(item, wish.date, '', placesNeeded(item, wish), wish.people))
      .find(Boolean) || ''
  );
};

/** What was typed: its words, the highest price and the area. */
function typedWish(): { words: string; fits: (item: CatalogueItem) => boolean } {
  const { words: all, max, area } = v343Parse(illFrom(V42.q).rest);
  const words = all.join(' ');
  const fits = (item: CatalogueItem): boolean =>
    (!max || costsBetween(item, 0, max)) &&
    inArea(item.area, area) &&
    (!words || qzMatch(wordsOf(item), words));
  return { words, fits };
}

/** What holds fewer people than asked for is no answer, nor what takes more rooms for them than others. */
function holdingAll(found: readonly CatalogueItem[]): CatalogueItem[] {
  const needed = found.map(item => roomsFor(item).length);
  const most = roomsMeant(V42.rooms, needed);
  return found.filter((_, at) => needed[at]! > 0 && needed[at]! <= most);
}

/** The entry under which the pages group a listing. */
const shownAs = (item: CatalogueItem): FeedEntry =>
  feedNow().find(({ t, id }) => t === 'item' && id === item.id) ?? itemEntry(item);

/**
 * What is made here has a shelf of its own, beside the group that it belongs to. The rooms of a house stand behind the
 * house, as on the page of the group, unless something is searched for.
 */
function inGroup(item: CatalogueItem): boolean {
  if (item.parentId && !V42.q.trim()) return false;
  return V42.sub === 'zandrel' ? item.zandrel === true : v43Sub(shownAs(item), V42.tab) === V42.sub;
}

/** Every listing of the current tab, group, area and text that has room for everybody. */
export function v42Base(): readonly CatalogueItem[] {
  const { tab, sub, area } = V42;
  const { fits } = typedWish();
  const found = DB.items.filter(
    item =>
      inTab(item, tab, sub) &&
      inArea(item.area, area) &&
      (!sub || inGroup(item)) &&
      fits(item) &&
      (!qzfOn() || v331Pass(itemEntry(item), item)),
  );
  return eatable(V42.q, holdingAll(found), item => item).all;
}

interface FilterHere {
  key: string;
  label: Word;
  /** So many results it gives together with the filters that are on. */
  count: number;
  on: boolean;
}

/** The filters that say something here. */
export const filtersHere = (base = v42Base()): FilterHere[] =>
  V42_F.filter(([key]) => key !== 'instant' || !isTrade(V42.tab))
    .map(([key, label]) => ({
      key,
      label,
      count: passing(base, { ...V42.f, [key]: true }).length,
      on: V42.f[key] === true,
    }))
    .filter(({ count, on }) => count > 0 || on);

const many = ({ nReviews }: CatalogueItem): number => Math.min(nReviews || 1, 50);

const score = (item: CatalogueItem): number =>
  (item.rating || 3.6) * many(item) + (item.img ? 8 : 0) + (item.srvId ? 6 : 0) + (item.pop || 0) / 20;

/** What has no price comes last, and after it what is taken. */
const cost = (item: CatalogueItem): number =>
  whyNotThen(item) ? Number.POSITIVE_INFINITY : totalOf(item) || Number.MAX_VALUE;

type Order = (a: CatalogueItem, b: CatalogueItem, total: (item: CatalogueItem) => number) => number;

/** In the shop what is made here comes first. */
const madeHere = ({ zandrel }: CatalogueItem): number => (V42.tab === 'shop' && zandrel ? 1 : 0);

const ORDERS: Record<typeof V42.sort, Order> = {
  top: (a, b) => madeHere(b) - madeHere(a) || score(b) - score(a),
  pl: (a, b, total) => (total(a) || Number.MAX_VALUE) - (total(b) || Number.MAX_VALUE),
  ph: (a, b, total) => total(b) - total(a),
  rv: (a, b) => (b.rating ?? 0) - (a.rating ?? 0) || (b.nReviews ?? 0) - (a.nReviews ?? 0),
};

/** What passes these filters. A business with several shows once, unless things of one kind are looked for. */
function passing(base: readonly CatalogueItem[], on: typeof V42.f): FoldedItem[] {
  const filters = V42_F.filter(([key]) => on[key]);
  const shown = base
    .filter(item => filters.every(([, , passes]) => passes(item)))
    .filter(item => V42.tab !== 'shop' || k32Team() || !v322Sample(item));
  if (V42.sub) return shown;
  const { words } = typedWish();
  const narrow = V42.q.trim() !== '' || ROOM_FILTERS.some(key => on[key]);
  return k36Group(shown, narrow, cost, business => words !== '' && qzMatch(business, words));
}

const gone = (item: CatalogueItem): number => Number(soldOut(item) || whyNotThen(item) !== '');

/** What passes every filter that is on, in the chosen order; what is sold out or taken on the chosen days comes last. */
export function v42List(base = v42Base()): FoldedItem[] {
  // Reckoned once, however often they are compared.
  const totals = new Map(base.map(item => [item, totalOf(item)]));
  const last = new Map(base.map(item => [item, gone(item)]));
  return passing(
    base.toSorted((a, b) => last.get(a)! - last.get(b)! || ORDERS[V42.sort](a, b, item => totals.get(item)!)),
    V42.f,
  );
}
