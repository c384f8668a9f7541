import { openingAt } from '../../src/places/catalogue/opening';
import { QZ_CATS0 } from '../../src/places/categories/business-category-table';
import { groupBy } from '../../src/places/feed/group-by';
import type { Provider, ProviderPage, ServerCategory, ServerItem } from '../../src/places/types';
import type { CatalogueChanges } from '../../src/server/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { BuildingLook } from '../../src/town/types';
import { summaryOf } from '../accounts/accounts';
import { admin, allowed, may, team } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { type Fields, flag, text, texts } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { boatOfTrip } from '../boats/trips';
import { isVetted } from '../business/papers/papers';
import { ratings } from '../discover/comments/said';
import { bookTypeOf } from '../market/booking/asked-first';
import { changedAt, fullOn, offerOf } from '../market/booking/day-price';
import { mostIn } from '../market/booking/same-thing';
import { stockLeft } from '../market/booking/stock';
import { restsToday } from '../market/food/kitchens';
import { goodsOf } from '../market/shop/goods';
import { lately } from '../store/lately';
import { withId } from '../store/lists';
import type { Business, Details, Listing, Town } from '../store/town';
import { standstillIn } from '../town/standstill';
import { isHalal } from '../wizard/halal';
import { isLive, live, onSale, onSaleNow } from './on-sale';

declare module '../store/town' {
  interface Town {
    /** What the team wrote about buildings and lanes, by their ids. */
    looks: Record<string, BuildingLook>;
  }
}

/** So many changed listings come with the news; of the others only the numbers, by which the app asks for them. */
const MOST_CHANGES = 100;

export const placesRoutes: Routes = {
  /** The first of all listings, or those with these numbers. */
  'GET items': ({ town, query: { ids, limit } }): ServerItem[] => {
    const asked = ids && new Set(ids.split(',').map(Number));
    if (asked)
      return [...asked]
        .flatMap(id => withId(town.items, id) ?? [])
        .filter(item => onSale(town, item))
        .map(itemIn(town));
    const most = Number(limit) || 500;
    return lately(town, `items ${most}`, () => first(live(town), most).map(itemIn(town)));
  },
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
  /** Numbers of all listings come only to a phone that asks for them (`live`), or was away since before the server began. */
  'GET catalogue/changes': ({ town, query }): CatalogueChanges => {
    const since = Date.parse(query.since ?? '');
    if (Number.isNaN(since)) refuse(400, '“since” must be the mark of an earlier answer');
    const before = townDay(0, since);
    const today = townDay();
    const { ids, moved, from } = onSaleNow(town);
    const changed = town.items.filter(
      item =>
        changedAt(item) >= since ||
        moved.get(item.id)! >= since ||
        // A season or a deal has begun or ended.
        (before < today && fullOn(town, item, before) !== fullOn(town, item, today)),
    );
    const sold = changed.filter(item => onSale(town, item));
    const later = sold.splice(MOST_CHANGES).map(({ id }) => id);
    const left = [...moved].flatMap(([id, at]) => (at >= since && !ids.has(id) ? [id] : []));
    return {
      items: sold.map(itemIn(town)),
      gone: [...new Set([...changed.filter(item => !onSale(town, item)).map(({ id }) => id), ...left])],
      live_ids: query.live || since < from ? [...ids] : undefined,
      at: new Date(Date.now()).toISOString(),
      more: later.length > 0,
      later,
      standstill: standstillIn(town),
    };
  },
  'GET providers': ({ town }): Provider[] =>
    lately(town, 'providers', () => town.businesses.filter(isLive).map(providerIn(town))),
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

/** When not all fit, everybody comes with their newest listing, then with the next: no seller fills the list alone. */
function first(items: Listing[], most: number): Listing[] {
  if (items.length <= most) return items;
  const newest = items.toSorted((a, b) => changedAt(b) - changedAt(a));
  const turns = [...groupBy(newest, ({ business }) => business).values()].flatMap(own =>
    own.map((item, turn) => ({ item, turn })),
  );
  const kept = new Set(
    turns
      .sort((a, b) => a.turn - b.turn)
      .slice(0, most)
      .map(({ item }) => item),
  );
  return items.filter(item => kept.has(item));
}

/** A listing that guests see. Whoever changes one gets it from `ownListingToChange`. */
export function liveItem(town: Town, id: unknown): Readonly<Listing> {
  const item = withId(town.items, Number(id));
  return item && onSale(town, item) ? item : refuse(404, 'This listing is not here any more');
}

/** Keeps what the team says of a listing, beside what its owner does. */
export function teamSays(town: Town, id: unknown, words: Pick<Details, 'tags' | 'best'>): void {
  const item = withId(town.items, liveItem(town, id).id)!;
  item.more = { ...item.more, ...words };
}

export function itemIn(town: Town): (listing: Listing) => ServerItem {
  const rated = ratings(town);
  return listing => {
    const { business, status: _, changed: __, more: ___, ...item } = listing;
    return {
      ...item,
      ...boatOfTrip(town, listing),
      max_people: mostIn(town, listing),
      ...goodsOf(listing),
      ...rated(`item:${item.id}`),
      price: fullOn(town, listing, townDay()),
      book_type: bookTypeOf(town, listing),
      offer_pct: offerOf(listing) || null,
      stock: stockLeft(town, listing),
      halal: isHalal(listing),
      provider: summaryOf(withId(town.businesses, business)!),
    };
  };
}

/** What guests may know of a business; all the rest is between its owner and the team. */
const OPEN = [
  ...(['id', 'slug', 'name', 'kind', 'category', 'subcategory', 'area', 'lat', 'lng', 'building'] as const),
  ...(['cover', 'logo', 'gallery', 'videos', 'photo_credit', 'bio', 'tagline', 'hours', 'special'] as const),
  ...(['phone', 'whatsapp', 'checked', 'checked_on', 'status', 'ref'] as const),
  ...(['amenities', 'languages', 'closed'] as const),
];

const shownOf = (business: Business): Pick<Business, (typeof OPEN)[number]> =>
  Object.fromEntries(OPEN.map(name => [name, business[name]])) as unknown as Business;

/** A business as the list has it. */
export function providerIn(town: Town): (business: Business) => Provider {
  const rated = ratings(town);
  const followers = followersOf(town);
  return business => ({
    ...shownOf(business),
    verified: isVetted(business),
    videos: business.videos?.filter(({ hidden }) => !hidden),
    ...rated(`vendor:${business.slug}`),
    ...openingAt(business.hours, Date.now(), business.closed),
    ...(restsToday(business) && { open_now: false, closed_today: true }),
    claimed: business.owners.length > 0 || business.verified === true || business.towns_own !== undefined,
    followers: followers(business),
  });
}

/** Those from before the app kept who follows whom count too. */
export function followersOf({ people }: Town): (business: Business) => number {
  const counted = new Map<string, number>();
  for (const { following } of people)
    for (const slug of following) counted.set(slug, (counted.get(slug) ?? 0) + 1);
  return ({ slug, followers = 0 }) => followers + (counted.get(slug) ?? 0);
}

const MARKS = ['garden', 'pool', 'terrace', 'makuti'] as const;

function lookIn(body: Fields): BuildingLook {
  const look: BuildingLook = {
    name: text(body, 'name'),
    desc: text(body, 'desc', 'long'),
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
