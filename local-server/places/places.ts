import { openingAt } from '../../src/places/catalogue/opening';
import { QZ_CATS0 } from '../../src/places/categories/business-category-table';
import type { Provider, ProviderPage, ServerCategory, ServerItem } from '../../src/places/types';
import type { CatalogueChanges } from '../../src/server/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { BuildingLook } from '../../src/town/types';
import { summaryOf } from '../accounts/accounts';
import { admin, allowed, may, team } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { type Fields, flag, text, texts } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { boatWaits } from '../boats/fleet/checking';
import { boatOfTrip } from '../boats/trips';
import { ratings } from '../discover/comments/said';
import { changedAt, fullOn, offerOf } from '../market/booking/day-price';
import { stockLeft } from '../market/booking/rooms';
import { goodsOf } from '../market/shop/goods';
import type { Business, Listing, Town } from '../store/town';

declare module '../store/town' {
  interface Town {
    /** What the team wrote about buildings and lanes, by their ids. */
    looks: Record<string, BuildingLook>;
  }
}

/** More changes than this are not worth sending one by one: the app then reads the whole list. */
const MOST_CHANGES = 100;

export const placesRoutes: Routes = {
  'GET items': ({ town, query }): ServerItem[] =>
    newest(live(town), Number(query.limit) || 500).map(itemIn(town)),
  'GET categories': (): ServerCategory[] =>
    QZ_CATS0.map(([key, emoji, name, types]) => ({ key, emoji, name, types })),
  'GET looks': (ask): Town['looks'] =>
    may(ask, admin)
      ? Object.fromEntries(Object.entries(ask.town.looks).map(([id, look]) => [id, marked(look)]))
      : ask.town.looks,
  'PUT looks/:id': (ask): BuildingLook => {
    allowed(ask, admin);
    const { looks } = ask.town;
    const id = ask.params.id!;
    if (looks[id]) stillAs(ask.body, looks[id]);
    looks[id] = lookIn(ask.body);
    return marked(looks[id]);
  },
  'GET catalogue/changes': ({ town, query }): CatalogueChanges => {
    const since = Date.parse(query.since ?? '');
    if (Number.isNaN(since)) refuse(400, '“since” must be the mark of an earlier answer');
    const before = townDay(0, since);
    const today = townDay();
    const changed = town.items.filter(
      item =>
        changedAt(item) >= since ||
        // A season or a deal has begun or ended.
        (before < today && fullOn(town, item, before) !== fullOn(town, item, today)),
    );
    const items = live(town);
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
  'GET providers/:slug': (ask): ProviderPage => {
    const { town, params, person } = ask;
    const business = town.businesses.find(({ slug }) => slug === params.slug);
    const shown =
      business && (isLive(business) || business.owners.includes(person?.id ?? 0) || may(ask, team));
    if (!shown) refuse(404, 'This business is not here any more');
    const items = live(town).filter(item => item.business === business.id);
    return { ...providerIn(town)(business), items: items.map(itemIn(town)) };
  },
};

/** When not all fit, what was touched longest ago stays out: a new listing is always seen. */
function newest(items: Listing[], most: number): Listing[] {
  if (items.length <= most) return items;
  const kept = new Set(items.toSorted((a, b) => changedAt(b) - changedAt(a)).slice(0, most));
  return items.filter(item => kept.has(item));
}

const isLive = ({ status }: { status: string }): boolean => status === 'live';

/** Guests may see and buy it: a live listing of a live business, and a trip only while its boat sails. */
export const onSale = (town: Town, item: Listing): boolean =>
  isLive(item) &&
  !boatWaits(town, item) &&
  town.businesses.some(one => one.id === item.business && isLive(one));

export const live = (town: Town): Listing[] => town.items.filter(item => onSale(town, item));

export const liveItem = (town: Town, id: unknown): Listing =>
  live(town).find(item => item.id === Number(id)) ?? refuse(404, 'This listing is not here any more');

export function itemIn(town: Town): (listing: Listing) => ServerItem {
  const rated = ratings(town);
  return listing => {
    const { business, status: _, changed: __, more: ___, ...item } = listing;
    return {
      ...item,
      ...boatOfTrip(town, listing),
      ...goodsOf(listing),
      ...rated(`item:${item.id}`),
      price: fullOn(town, listing, townDay()),
      offer_pct: offerOf(listing) || null,
      stock: stockLeft(town, listing),
      provider: summaryOf(town.businesses.find(({ id }) => id === business)!),
    };
  };
}

/** What guests may know of a business; all the rest is between its owner and the team. */
const OPEN = [
  ...(['id', 'slug', 'name', 'kind', 'category', 'subcategory', 'area', 'lat', 'lng', 'building'] as const),
  ...(['cover', 'logo', 'gallery', 'videos', 'photo_credit', 'bio', 'tagline', 'hours', 'special'] as const),
  ...(['phone', 'whatsapp', 'verified', 'checked', 'checked_on', 'status', 'ref'] as const),
  ...(['amenities', 'languages', 'closed'] as const),
];

const shownOf = (business: Business): Pick<Business, (typeof OPEN)[number]> =>
  Object.fromEntries(OPEN.map(name => [name, business[name]])) as unknown as Business;

/** A business as the list has it. */
export function providerIn(town: Town): (business: Business) => Provider {
  const rated = ratings(town);
  return business => ({
    ...shownOf(business),
    videos: business.videos?.filter(({ hidden }) => !hidden),
    ...rated(`vendor:${business.slug}`),
    ...openingAt(business.hours, Date.now(), business.closed),
    ...(business.kitchen?.paused && { open_now: false, closed_today: true }),
    claimed: business.owners.length > 0 || business.verified === true,
    followers: followersOf(town, business),
  });
}

/** Those from before the app kept who follows whom count too. */
export const followersOf = ({ people }: Town, { slug, followers = 0 }: Business): number =>
  followers + people.filter(({ following }) => following.includes(slug)).length;

const MARKS = ['garden', 'pool', 'terrace', 'makuti'] as const;

function lookIn(body: Fields): BuildingLook {
  const look: BuildingLook = {
    name: text(body, 'name', 100),
    desc: text(body, 'desc', 2000),
    mood: text(body, 'mood'),
    roof: colour(body, 'roof'),
    wall: colour(body, 'wall'),
    photos: body.photos ? texts(body, 'photos', 20) : [],
  };
  // A mark that was not sent stays open: the size of the house decides.
  for (const mark of MARKS) if (mark in body) look[mark] = flag(body, mark);
  return look;
}

function colour(body: Fields, name: string): string {
  const value = text(body, name);
  return /^(#[\da-f]{6})?$/i.test(value) ? value : refuse(400, `“${name}” must be a colour like #a1b2c3`);
}
