/*
 * Serves the page of one business, a score of how complete that page is, and the papers shown on
 * it. Each route first finds the business through shownBusiness, which hides one that is not live
 * from strangers. mayKeep then decides about the parts meant for its owner and the team: hidden
 * videos and the score. The score comes from the PARTS table, so adding a row there changes both
 * the total and the list of what is missing.
 */
import type { BizPapers, BizProfile, ProfileHealth } from '../../../src/business/page/types';
import { businessesOf, may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { captainOf } from '../../boats/captains/sailors';
import { boatsOf } from '../../boats/fleet/belongs';
import { sellsTrips } from '../../boats/kept-boats';
import { cultureOf } from '../../conditions/culture/kept';
import { live } from '../../places/on-sale';
import { providerIn } from '../../places/places';
import type { Business, Town } from '../../store/town';
import { badgesOf, isVetted } from '../papers/papers';

/**
 * Merges a field into the shared Business type; it adds nothing when the program runs.
 */
declare module '../../store/town' {
  interface Business {
    /** Whoever runs it knows the page, and has no account. */
    source?: string;
  }
}

/** The page of a business: what it gave for guests, and what the team has checked. */
export const bizPageRoutes: Routes = {
  'GET biz/:slug': (ask): BizProfile => {
    const { town } = ask;
    const business = shownBusiness(ask);
    const { email, socials, run_by, source, videos = [] } = business;
    return {
      ...providerIn(town)(business),
      email,
      socials,
      source,
      captains: captainsOf(town, business),
      // What its owner keeps as a draft is for them and the team.
      videos: mayKeep(ask, business) ? videos : videos.filter(({ hidden }) => !hidden),
      listings: live(town).filter(item => item.business === business.id).length,
      vetted: isVetted(business),
      women_owned: run_by?.women,
      youth_owned: run_by?.youth,
      story: cultureOf(town).stories.some(story => story.business === business.id),
    };
  },
  'GET biz/:slug/health': (ask): ProfileHealth => {
    // The order decides the answer: a stranger gets 404 here for a business that is not live, and
    // 403 below for a live one.
    const business = shownBusiness(ask);
    if (!mayKeep(ask, business)) refuse(403, 'This is for its owner and our team');
    const missing = PARTS.filter(([, has]) => !has(business, ask.town)).map(([key]) => key);
    return { score: PARTS.length - missing.length, of: PARTS.length, missing };
  },
  'GET biz/:slug/papers': (ask): BizPapers => {
    const business = shownBusiness(ask);
    // A health business that has not named its roles is shown with its plain kind instead. Without
    // health details the whole health part stays undefined.
    const { health, kind = '' } = business;
    return {
      badges: badgesOf(business),
      health: health && {
        roles: health.roles ?? [kind],
        level: health.level === undefined ? undefined : String(health.level),
        depts: health.depts ?? [],
        emergency_phone: health.emergency_phone,
        emergency_hours: health.emergency_hours,
      },
    };
  },
};

/**
 * The check with includes compares objects, not ids, so businessesOf has to hand back the very
 * objects kept in the town.
 */
const mayKeep = (ask: Ask, business: Business): boolean =>
  may(ask, team) || (ask.person !== undefined && businessesOf(ask.town, ask.person).includes(business));

/** The business of the path: guests see live ones. */
function shownBusiness(ask: Ask): Business {
  // An unknown slug and a business that is closed to this person end in the same 404, so the
  // answer does not tell them apart.
  const business = ask.town.businesses.find(({ slug }) => slug === ask.params.slug);
  const open = business && (business.status === 'live' || mayKeep(ask, business));
  return open ? business : refuse(404, 'This business is not here any more');
}

function captainsOf(town: Town, business: Business): BizProfile['captains'] {
  const boats = boatsOf(town, business).filter(sellsTrips);
  // Keyed by id, so a captain with three boats is listed once.
  const captains = new Map(boats.map(boat => captainOf(town, boat)).map(captain => [captain.id, captain]));
  // Just these four fields go out to guests; the rest of the captain's record stays here.
  return [...captains.values()].map(({ id, name, photo, headline }) => ({ id, name, photo, headline }));
}

/**
 * Each check is read as true or false, whatever it returns. With nine rows, a page lacking its
 * cover and its photos scores 7 of 9. The pin is tested against null because a latitude of 0 is a
 * real place, and a blank link does not count as a link.
 */
const PARTS: [key: string, has: (business: Business, town: Town) => unknown][] = [
  ['picture', ({ logo }) => logo],
  ['cover', ({ cover }) => cover],
  ['about', ({ bio = '' }) => bio.length >= 80],
  ['hours', ({ hours }) => hours],
  ['contact', ({ phone, whatsapp }) => phone || whatsapp],
  ['pin', ({ lat }) => lat != null],
  ['photos', ({ gallery = [] }) => gallery.length >= 3],
  ['links', ({ socials = {} }) => Object.values(socials).some(Boolean)],
  ['listing', ({ id }, town) => town.items.some(item => item.business === id && item.status === 'live')],
];
