/*
 * Serves the public catalogue: listings, businesses, and what has changed since an earlier answer.
 * Listings pass through `live` first and are then shaped by `itemIn`, which puts a summary of the
 * business into each; `providerIn` does the like for businesses. Nothing here writes to the town.
 */
import type { Provider, ProviderPage, ServerItem } from '../src/places/types';
import type { CatalogueChanges } from '../src/server/types';
import { summaryOf } from './accounts';
import { type Routes, refuse } from './ask';
import type { Business, Listing, Town } from './town';

/** More changes than this are not worth sending one by one: the app then reads the whole list. */
const MOST_CHANGES = 100;

export const placesRoutes: Routes = {
  'GET items': ({ town, query }): ServerItem[] =>
    live(town)
      .slice(0, Number(query.limit) || 500)
      .map(itemIn(town)),
  'GET items/:id': ({ town, params }): ServerItem => {
    const item = live(town).find(({ id }) => id === Number(params.id));
    return itemIn(town)(item ?? refuse(404, 'This listing is not here any more'));
  },
  'GET catalogue/changes': ({ town, query }): CatalogueChanges => {
    const since = Date.parse(query.since ?? '');
    if (Number.isNaN(since)) refuse(400, '“since” must be the mark of an earlier answer');
    // `>=` sends a change made in the same millisecond as the mark a second time rather than
    // losing it.
    const changed = town.items.filter(item => item.changed >= since);
    const items = live(town);
    // `live_ids` names all live listings, so the app can also drop one that vanished because its
    // business is no longer live, though the listing itself did not change.
    return {
      items: items
        .filter(item => changed.includes(item))
        .slice(0, MOST_CHANGES)
        .map(itemIn(town)),
      gone: changed.filter(item => !items.includes(item)).map(({ id }) => id),
      live_ids: items.map(({ id }) => id),
      at: new Date().toISOString(),
      more: changed.length > MOST_CHANGES,
    };
  },
  'GET providers': ({ town }): Provider[] => town.businesses.filter(isLive).map(providerIn(town)),
  'GET providers/:slug': ({ town, params }): ProviderPage => {
    const business = town.businesses.find(({ slug }) => slug === params.slug);
    if (!business) refuse(404, 'This business is not here any more');
    const items = live(town).filter(item => item.business === business.id);
    return { ...providerIn(town)(business), items };
  },
};

const isLive = ({ status }: { status: string }): boolean => status === 'live';

/** What guests may see: live listings of live businesses. */
const live = (town: Town): Listing[] =>
  town.items.filter(
    item => isLive(item) && town.businesses.some(one => one.id === item.business && isLive(one)),
  );

/**
 * Keeps `status` and `changed` out of the answer. The `!` holds because callers pass only listings
 * from `live`, which has found their business.
 */
const itemIn =
  (town: Town) =>
  ({ business, status: _, changed: __, ...item }: Listing): ServerItem => ({
    ...item,
    provider: summaryOf(town.businesses.find(({ id }) => id === business)!),
  });

/**
 * The ids in `owners` stay here; guests learn only whether there are any.
 */
const providerIn =
  (town: Town) =>
  ({ owners, ...business }: Business): Provider => ({
    ...business,
    claimed: owners.length > 0,
    followers: town.people.filter(({ following }) => following.includes(business.slug)).length,
  });
