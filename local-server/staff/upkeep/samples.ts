import type { Samples, SamplesChanged } from '../../../src/staff/upkeep/types';
import { admin, allowed, staffOnly } from '../../accounts/rights';
import { promosIn } from '../../adverts/kept';
import type { Routes } from '../../asking/ask';
import { oneOf } from '../../asking/fields';
import { sailsOf } from '../../boats/sails/kept-sails';
import { isOpen } from '../../boats/sails/sails';
import { freeSlug } from '../../business/open-business';
import { workersOf } from '../../hire/records';
import { offersOf } from '../../market/offers/deals';
import { samplePackages } from '../../plan/packages/packages';
import { removeSamples } from '../../sample/boats/sample-sails';
import { fillSections } from '../../sample/staff/sample-sections';
import { type Business, type Listing, nextId, type Town } from '../../store/town';
import { parcelsOf } from '../../town/parcels/land';

/** What fills the sections of a town so that it can be shown. Guests see none of it, and it leaves nothing behind. */

export const sampleRoutes: Routes = {
  'GET team/samples': (ask): Samples => {
    allowed(ask, staffOnly);
    return samplesIn(ask.town);
  },
  'GET team/samples/all': (ask): Samples => {
    allowed(ask, admin);
    return samplesIn(ask.town);
  },
  'POST team/samples': (ask): SamplesChanged => {
    allowed(ask, admin);
    const adds = oneOf(ask.body, 'action', ['add', 'remove']) === 'add';
    const before = samplesIn(ask.town);
    if (adds) fillSections(ask.town);
    else remove(ask.town);
    const after = samplesIn(ask.town);
    const difference = (of: 'businesses' | 'listings' | 'people'): number =>
      Math.abs(after[of]! - before[of]!);
    return adds
      ? { listings: difference('listings'), people: difference('people') }
      : { businesses_removed: difference('businesses'), people_removed: difference('people') };
  },
  'POST team/samples/all/remove': (ask): { moved: number } => {
    allowed(ask, admin);
    return { moved: remove(ask.town) };
  },
};

/** A business that shows how one looks; a person's own is none, whatever they call it. */
export const isSampleShop = ({ slug, owners }: Business): boolean =>
  slug.startsWith('sample-') && !owners.length;

/** The listings of the town that are not real. */
const sampleItems = ({ items }: Town): Listing[] => items.filter(({ demo }) => demo);

const CALLED = /\bsample\b/i;

const samplesIn = (town: Town): Samples => ({
  businesses: town.businesses.filter(isSampleShop).length,
  listings: sampleItems(town).length,
  people: workersOf(town).filter(({ demo }) => demo).length,
  sails: sailsOf(town).filter(sail => sail.sample && isOpen(sail)).length,
  packages: samplePackages(town).length,
  airlines: town.airlines?.list.filter(({ name }) => CALLED.test(name)).length,
  left: [
    ...town.businesses.filter(business => !isSampleShop(business)).map(({ name }) => name),
    ...town.items.filter(({ demo }) => !demo).map(({ title }) => title),
    ...[...town.events, ...promosIn(town), ...offersOf(town).bundles].map(({ title }) => title),
  ].filter(name => CALLED.test(name)),
});

/**
 * What is beside the listings: sails and packages that nobody would ever keep, airlines that do not fly, captains whom
 * nobody can choose, land that nobody sells, posts and stories of nobody, and numbers that no office has given.
 */
function removeOffers(town: Town, gone: Set<Listing>): void {
  removeSamples(town);
  town.sample_packages = false;
  town.samples_away = true;
  town.sailors = town.sailors.filter(({ sample }) => !sample);
  town.parcels = parcelsOf(town).filter(({ sample }) => !sample);
  for (const business of town.businesses)
    if (CALLED.test(business.tourism?.no ?? '')) business.tourism = undefined;
  if (town.airlines) town.airlines.list = town.airlines.list.filter(({ name }) => !CALLED.test(name));
  const ids = new Set([...gone].map(({ id }) => id));
  const offers = offersOf(town);
  const bundles = offers.bundles.filter(({ items }) => !items.some(id => ids.has(id)));
  if (bundles.length < offers.bundles.length) town.offers = { ...offers, bundles };
}

/** Takes every sample away. Real listings that stood under one get a page of their own: so many are there. */
function remove(town: Town): number {
  const gone = new Set(sampleItems(town));
  const shops = new Set(town.businesses.filter(isSampleShop));
  const real = town.items.filter(
    item => !gone.has(item) && [...shops].some(({ id }) => id === item.business),
  );
  for (const item of real) ownPage(town, item);
  removeOffers(town, gone);
  town.items = town.items.filter(item => !gone.has(item));
  town.businesses = town.businesses.filter(shop => !shops.has(shop));
  town.hire_workers = workersOf(town).filter(({ demo }) => !demo);
  return real.length;
}

/** Gives a listing a business that nobody runs yet. */
export function ownPage(town: Town, item: Listing): void {
  const { title: name, sub = '', cat: category, area, lat, lng } = item;
  const business: Business = {
    id: nextId(town),
    slug: freeSlug(town, name),
    name,
    kind: sub,
    subcategory: sub,
    category,
    area,
    lat,
    lng,
    whatsapp: '',
    status: 'live',
    owners: [],
  };
  town.businesses.push(business);
  Object.assign(item, { business: business.id, changed: Date.now() });
}
