/*
 * Gathers the hospitals, doctors and pharmacy products of the town into one answer, with the
 * emergency numbers. `inOrder` sorts the businesses once, by distance or by area, and the three
 * lists are built by walking through that order, so they all inherit it. Whether a business
 * appears is decided by its live listings, not by its health facts.
 */
import type { Doctor, HealthNow, Hospital, PharmacyProduct } from '../../../src/conditions/help/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { townDay } from '../../../src/shell/calendar/dates';
import { spoken } from '../../../src/shell/text/phone';
import { btKm } from '../../../src/town/boats/jetty-list';
import type { Ask, Routes } from '../../asking/ask';
import { healthLicences } from '../../business/papers/papers';
import { oneOn } from '../../market/booking/day-price';
import { stockLeft } from '../../market/booking/stock';
import { live } from '../../places/on-sale';
import type { Business, Listing, Town } from '../../store/town';
import { kindOf } from '../../wizard/kinds';
import { EMERGENCY_NUMBERS } from './numbers';

declare module '../../store/town' {
  interface Business {
    health?: HealthFacts;
  }
}

/** What is known of a place that treats people. */
interface HealthFacts {
  /** What is done there. */
  roles?: string[];
  level?: number;
  /** Departments of a hospital. */
  depts?: string[];
  emergency_phone?: string;
  emergency_hours?: string;
}

/** Whoever sells a visit to a clinic is a place to go to. */
const CLINIC = 'care.clinic';
/**
 * This also starts with 'care.', so vets stand among the doctors and are told apart by `vet`.
 */
const VET = 'care.vet';
/**
 * Tested against the kind of the business in either case, not against the product.
 */
const PHARMACY = /pharmac|chemist/i;

export const healthRoutes: Routes = {
  'GET health/now': (ask): HealthNow => {
    const { town } = ask;
    const items = live(town);
    const sellers = inOrder(ask);
    const of = (fits: (item: Listing) => boolean) => {
      // Grouping first lets the sellers set the order; a seller with nothing fitting yields an
      // empty list and drops out.
      const fitting = groupBy(items.filter(fits), ({ business }) => business);
      return sellers.flatMap(seller =>
        (fitting.get(seller.business.id) ?? []).map(item => ({ item, ...seller })),
      );
    };
    // A set, so that a business with several clinic listings is still one hospital.
    const clinics = new Set(items.filter(({ kind }) => kind === CLINIC).map(({ business }) => business));
    return {
      hospitals: sellers.filter(({ business }) => clinics.has(business.id)).map(hospital),
      doctors: of(({ kind }) => kind?.startsWith('care.') === true).map(doctor),
      products: of(({ cat }) => cat === 'shop')
        .filter(({ business }) => PHARMACY.test(business.kind ?? ''))
        .map(product(town)),
      numbers: EMERGENCY_NUMBERS,
      general: ['999', '112'],
    };
  },
};

interface Seller {
  business: Business;
  km?: number;
}

/** Businesses, the nearest first; while nobody knows where the phone is, those of its area come first. */
function inOrder({ town, query }: Ask): Seller[] {
  const [lat, lng] = [Number.parseFloat(query.lat ?? ''), Number.parseFloat(query.lng ?? '')];
  // The sum is NaN as soon as either number is missing or unreadable, so half a position counts as
  // none.
  if (Number.isNaN(lat + lng)) {
    // Gives 1 for the same area and 0 otherwise. The sort is stable, so within each group
    // businesses keep their order.
    const here = ({ business }: Seller): number => Number(business.area === query.area);
    return town.businesses.map(business => ({ business })).sort((a, b) => here(b) - here(a));
  }
  // Loose equality catches null and undefined but lets a coordinate of 0 through.
  const away = ({ lat: y, lng: x }: Business): number | undefined =>
    y == null || x == null ? undefined : btKm({ lat, lng }, { lat: y, lng: x });
  // Businesses without a position go last and keep `km` undefined. MAX_VALUE minus itself is 0,
  // where two infinities would give the sort NaN.
  return town.businesses
    .map(business => ({ business, km: away(business) }))
    .sort((a, b) => (a.km ?? Number.MAX_VALUE) - (b.km ?? Number.MAX_VALUE));
}

const hospital = ({ business, km }: Seller): Hospital => {
  const { slug, name, kind = '', area, phone, hours, closed, health = {} } = business;
  // Without stated roles the kind of the business is its only role. The other facts, such as level
  // and departments, pass into the answer as they are.
  const { roles = [kind], ...more } = health;
  const licensed = healthLicences(business);
  return { slug, name, km, area, roles, licensed, phone: spoken(phone), hours, closed, ...more };
};

/**
 * `item.kind!` holds because the route lets only items through whose kind starts with 'care.'.
 */
const doctor = ({ item, business, km }: Seller & { item: Listing }): Doctor => ({
  id: item.id,
  title: item.title,
  km,
  by: business.name,
  area: business.area,
  who: [kindOf(item.kind!)?.T.label ?? business.kind ?? ''],
  hours: business.hours,
  closed: business.closed,
  phone: spoken(business.phone),
  licensed: healthLicences(business),
  home: item.more?.attrs?.comes === true,
  vet: item.kind === VET,
});

/**
 * Takes the town first so that the result fits `map`. A price of 0 is sent as no price, and only a
 * stock of exactly 0 counts as out.
 */
const product =
  (town: Town) =>
  ({ item, business }: Seller & { item: Listing }): PharmacyProduct => ({
    id: item.id,
    title: item.title,
    sub: item.sub,
    by: business.name,
    slug: business.slug,
    photo: item.photos?.[0],
    price: oneOn(town, item, townDay()) || undefined,
    rx: item.more?.attrs?.rx === true,
    out: stockLeft(town, item) === 0,
  });
