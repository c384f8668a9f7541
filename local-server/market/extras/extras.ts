/*
 * Finds what other businesses can add to a listing, and compares a house plus hired staff with a
 * house that has a cook already. Both start from contextOf, which sorts a listing into a setting.
 * The setting picks entries from OFFERS, and their titles lead to the listings that are on sale.
 * Prices are today's and are worked out anew for each request; nothing is stored.
 */
import type { BuiltPrice, Extra, Extras } from '../../../src/market/extras/types';
import { isLetWhole } from '../../../src/places/prices/price';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import type { Listing, Town } from '../../store/town';
import { oneOn } from '../booking/day-price';
import { type Context, OFFERS, type Offer } from './offers';

/** What can be bought together with a listing, and what a house costs with staff of one's own. */
export const goesWithRoutes: Routes = {
  'GET items/:id/extras': ({ town, params }): Extras => {
    const item = liveItem(town, params.id);
    const context = contextOf(town, item);
    return {
      extras: extrasOf(town, item),
      included: included(item),
      care_seat: Boolean(item.boat_id && item.helpers_free),
      ctx: context === 'house' ? context : undefined,
    };
  },
  'GET items/:id/compare': ({ town, params }): BuiltPrice | { ok: false } => {
    const item = liveItem(town, params.id);
    return contextOf(town, item) === 'house' ? built(town, item) : { ok: false };
  },
};

const CONTEXTS: Record<string, Context> = { stay: 'room', experience: 'land', service: 'service' };

/** A house is let whole, and nobody works in it yet. */
const isHouse = (town: Town, { id, kind, parent_id, amenities }: Listing): boolean =>
  isLetWhole(kind) &&
  !amenities?.includes('Cook') &&
  !parent_id &&
  !town.items.some(room => room.parent_id === id);

/**
 * The order decides: a boat is sea whatever its category, and a stay that is not a free whole
 * house falls through to room. A category outside CONTEXTS gives undefined, and offersWith then
 * finds nothing.
 */
function contextOf(town: Town, item: Listing): Context | undefined {
  if (item.boat_id) return 'sea';
  return isHouse(town, item) ? 'house' : CONTEXTS[item.cat];
}

function offersWith(town: Town, item: Listing): Offer[] {
  const context = contextOf(town, item);
  return OFFERS.filter(({ goes }) => context && goes.includes(context));
}

/** Whether another business offers one thing beside the other. */
export const isOfferedWith = (town: Town, one: Listing, other: Listing): boolean =>
  one.business !== other.business && offersWith(town, other).some(({ titles }) => titles.includes(one.title));

/** The kinds of things that other businesses offer beside a listing. */
export function extrasOf(town: Town, item: Listing): Extra[] {
  return offersWith(town, item).flatMap(offer => {
    // An offer that only the listing's own business has is dropped altogether, so package requests
    // cannot ask for its key.
    const items = offering(town, offer).filter(({ business }) => business !== item.business);
    return items.length ? [extra(town, offer, items)] : [];
  });
}

const offering = (town: Town, { titles }: Offer): Listing[] =>
  town.items.filter(item => titles.includes(item.title) && onSale(town, item));

const nameOf = (town: Town, { business }: Listing): string =>
  town.businesses.find(({ id }) => id === business)!.name;

function extra(town: Town, { key, label }: Offer, items: Listing[]): Extra {
  const today = townDay();
  // Items without a price are left out here but still count in n: 3,000, none and 2,000 give n 3
  // and from 2,000. With no price at all, Math.min would give Infinity, hence the check below.
  const prices = items.flatMap(item => oneOn(town, item, today) || []);
  return {
    key,
    label,
    n: items.length,
    from: prices.length ? Math.min(...prices) : undefined,
    items: items.map(item => ({
      id: item.id,
      title: item.title,
      photo: item.photos?.[0],
      by: nameOf(town, item),
      price: oneOn(town, item, today) || undefined,
      unit: item.unit,
    })),
  };
}

/** What a guest would otherwise think of bringing. */
const COMES_WITH = ['Breakfast', 'Wi-Fi', 'Cook', 'Pool', 'Kitchen'];

function included({ boat_id, food, amenities = [] }: Listing): string[] {
  if (boat_id) return ['Life-jackets', ...(food ? ['Food on board'] : [])];
  return COMES_WITH.filter(one => amenities.includes(one));
}

function built(town: Town, item: Listing): BuiltPrice {
  // Takes the first listing on sale in the town's order, not the cheapest. If there is none, the
  // part stays undefined and adds nothing: 20,000 for the house and 3,000 for a cook make 23,000.
  const [cook, help] = ['cook', 'help'].map(key => {
    const one = offering(town, OFFERS.find(offer => offer.key === key)!)[0];
    return one && { by: nameOf(town, one), per_day: oneOn(town, one, townDay()) };
  });
  const house = oneOn(town, item, townDay());
  const total = house + (cook?.per_day ?? 0) + (help?.per_day ?? 0);
  return { ok: true, house, cook, help, total, staffed: staffedLike(town, total) };
}

/** The house with a cook whose price is nearest. */
function staffedLike(town: Town, total: number): BuiltPrice['staffed'] {
  // Distance counts both ways: for a total of 23,000, a house at 24,000 comes before one at
  // 20,000. The sort works on the filtered copy, so town.items keeps its order.
  const away = (item: Listing): number => Math.abs(oneOn(town, item, townDay()) - total);
  const [nearest] = town.items
    .filter(item => item.cat === 'stay' && item.amenities?.includes('Cook') && onSale(town, item))
    .sort((one, other) => away(one) - away(other));
  return nearest && { id: nearest.id, title: nearest.title, price: oneOn(town, nearest, townDay()) };
}
