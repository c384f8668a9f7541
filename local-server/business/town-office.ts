import { looksLikeOffice } from '../accounts/names';
import { reached } from '../market/orders/kept-order';
import { withId } from '../store/lists';
import { type Business, nextId, type Town } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** The town's own: nobody takes it over or closes it, and no name leads to it. */
    towns_own?: 'office' | 'runners';
  }
}

/** What the team finds and arranges, such as the packages, is booked at the town's own office. */
export const officeOf = (town: Town): Business =>
  town.businesses.find(({ towns_own }) => towns_own === 'office') ?? openOffice(town);

export const OFFICE_NUMBER = '254700000499';

/**
 * Older files know it only by its address, which anybody could take first: what was booked there goes to the office. Who
 * has its name in them gets another one, and a business is looked at once more.
 */
export function knowOffice(town: Town): void {
  const { businesses, people } = town;
  if (businesses.some(({ towns_own }) => towns_own === 'office')) return;
  const own = (address: string): Business | undefined =>
    businesses.find(({ slug, opened, owners }) => slug === address && !opened && !owners.length);
  Object.assign(own('zandrel-runners') ?? {}, { towns_own: 'runners' });
  const office = Object.assign(own('marhalo-zandrel') ?? openOffice(town), { towns_own: 'office' });
  const asked = (town.package_requests ?? []).map(({ order }) => order);
  for (const order of town.orders.filter(({ code }) => asked.includes(code))) {
    Object.assign(order, { business: office.id, provider: reached(office) });
    Object.assign(withId(town.items, order.item.id) ?? {}, { business: office.id });
  }
  for (const person of people) if (looksLikeOffice(person.name)) person.name = '';
  for (const business of businesses)
    if (!business.towns_own && looksLikeOffice(business.name) && business.status === 'live')
      business.status = 'pending';
}

export function openOffice(town: Town): Business {
  const isFree = town.businesses.every(({ slug }) => slug !== 'marhalo-zandrel');
  const id = nextId(town);
  const office: Business = {
    id,
    slug: isFree ? 'marhalo-zandrel' : `marhalo-zandrel-${id}`,
    name: 'Marhalo Zandrel',
    kind: 'Packages',
    category: 'service',
    area: 'Zandrel Town',
    whatsapp: OFFICE_NUMBER,
    status: 'live',
    owners: [],
    towns_own: 'office',
  };
  town.businesses.push(office);
  return office;
}
