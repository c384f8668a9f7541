/*
 * Answers the routes by which a business reads and changes its own profile. A read builds the page
 * from the business with the owner's unconfirmed changes in it, marks it, and cuts out the payout
 * for people without the owner's right. A change first picks the right that it needs, compares
 * with the page as it stands, lets changeProfile do the work, and then builds the page anew for
 * the answer.
 */
import type { Payout, ProviderProfile } from '../../src/business/types';
import type { ClosedDays } from '../../src/places/types';
import type { CheckedChange, ShopWork } from '../../src/server/types';
import { ownBusiness, reaches } from '../accounts/rights';
import type { Ask, Routes } from '../asking/ask';
import { marked, stillAs } from '../asking/mark';
import { asWritten, changesOf } from '../server/checked-anew';
import { levelsOf } from '../staff/upkeep/levels';
import type { Business, Town } from '../store/town';
import { AMENITIES, SPOKEN } from './choices';
import { completenessOf } from './completeness';
import { COMMISSION } from './ledger/fee';
import { isVetted } from './papers/papers';
import { changeProfile } from './profile-fields';
import { standsAt } from './stands';

/**
 * Adds to the shared type only. All these fields are optional, so whoever reads them has to cope
 * with their absence, as profileAs does with its defaults.
 */
declare module '../store/town' {
  interface Business {
    // What only its owner and the team see and change.
    email?: string;
    socials?: Record<string, string>;
    languages?: string[];
    amenities?: string[];
    closed?: ClosedDays[];
    payout?: Payout;
    /** Who has said last where its money goes. */
    payout_by?: number;
    /** What the team wrote about its page. */
    check?: { state: string; note: string };
  }
}

/** A business as its owner sees and changes it. */
export const businessRoutes: Routes = {
  'GET provider/profile': ask => profileFor(ask, ownBusiness(ask, 'look')),
  'GET provider': (ask): Pick<ProviderProfile, 'slug' | 'name' | 'lat' | 'lng'> => {
    const business = ownBusiness(ask, 'look');
    // Without a pin of its own, and with listings that disagree about the place, standsAt gives an
    // empty object. The defaults turn that into null, so both keys are still sent.
    const { lat = null, lng = null } = standsAt(ask.town, business);
    return { slug: business.slug, name: business.name, lat, lng };
  },
  'PATCH provider/profile': (ask): ProviderProfile => {
    // One payout field among those sent is enough to ask for the owner's right for the whole
    // change; anything else needs only 'run'.
    const business = ownBusiness(ask, Object.keys(ask.body).some(isPayout) ? 'own' : 'run');
    // Has to be read before changeProfile, which writes into this same business object.
    const now = profileFor(ask, business);
    // The field is sent as closures but shown as closed, so the present value is passed under both
    // names.
    stillAs(ask.body, { ...now, closures: now.closed }, said(now));
    const saved = changeProfile(ask, business);
    // Listings carry the name and the number of their business.
    if (saved.some(name => ['name', 'phone', 'whatsapp'].includes(name))) listingsChanged(ask, business);
    return { ...profileFor(ask, business), saved };
  },
};

/**
 * Stamps the listings with the present time in milliseconds; their other fields stay as they are.
 */
export function listingsChanged({ town }: Ask, { id }: Business): void {
  for (const item of town.items) if (item.business === id) item.changed = Date.now();
}

const isPayout = (field: string): boolean => field.startsWith('payout');

/** What its people write; checks, films and payouts change by themselves. */
const said = ({
  status,
  verified,
  completeness,
  check,
  choices,
  videos,
  most,
  payout,
  changes,
  ...rest
}: ProviderProfile) => {
  // Page objects come here before and after they are marked. Without dropping mark, reach and
  // saved, the same words would give a different result the second time.
  const { mark: _, reach: _reach, saved: _saved, ...words } = rest;
  return words;
};

const SHOP_WORK: ShopWork[] = ['run', 'bookings', 'till'];

/** Its staff learn nothing of how it is paid. */
function profileFor(ask: Ask, business: Business): ProviderProfile {
  // The mark is made from the full page, before the cuts below. As said leaves out payout,
  // completeness and reach, staff and owner get the same one.
  const shown = profileOf(ask.town, business);
  const profile = marked(shown, said(shown));
  if (reaches(ask, business, 'own')) return profile;
  const { score, missing } = profile.completeness;
  const reach = SHOP_WORK.filter(work => reaches(ask, business, work));
  return {
    ...profile,
    payout: {},
    completeness: { score, missing: missing.filter(({ key }) => !isPayout(key)) },
    // Agents see a page that its owner keeps, and cannot save it.
    reach: reach.length ? reach : ['run'],
  };
}

/**
 * Name and phone come from what the owner wrote last, even while the team has yet to confirm it;
 * changesOf is passed along beside them.
 */
const profileOf = (town: Town, business: Business): ProviderProfile =>
  profileAs(town, asWritten(business), changesOf(business));

/**
 * Fills gaps with empty values, so a new business still gives a whole page. An empty phone falls
 * back to the WhatsApp number, and amenities outside the standard list stay among the choices,
 * once each.
 */
const profileAs = (town: Town, business: Business, changes: CheckedChange[]): ProviderProfile => ({
  slug: business.slug,
  name: business.name,
  status: business.status,
  verified: isVetted(business),
  kind: business.kind ?? '',
  category: business.category ?? '',
  subcategory: business.subcategory ?? '',
  tagline: business.tagline ?? '',
  bio: business.bio ?? '',
  choices: {
    languages: SPOKEN,
    amenities: [...new Set([...Object.keys(AMENITIES), ...(business.amenities ?? [])])],
  },
  languages: business.languages ?? [],
  amenities: business.amenities ?? [],
  phone: business.phone || business.whatsapp,
  whatsapp: business.whatsapp,
  email: business.email ?? '',
  socials: business.socials ?? {},
  logo: business.logo ?? '',
  cover: business.cover ?? '',
  gallery: business.gallery ?? [],
  videos: business.videos ?? [],
  most: { photos: levelsOf(town).upload_gallery_max, videos: levelsOf(town).upload_video_max },
  lat: business.lat ?? null,
  lng: business.lng ?? null,
  building: business.building ?? '',
  area: business.area ?? '',
  hours: business.hours ?? '',
  closed: business.closed ?? [],
  payout: business.payout ?? {},
  commission_pct: COMMISSION,
  completeness: completenessOf(town, business),
  check: business.check ?? { state: '', note: '' },
  changes,
});
