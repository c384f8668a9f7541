/*
 * Serves the heritage sites, their history and tours from the sample lists, and keeps what people
 * add in the town. A plan is a list of slugs under the person's id, read through planOf and
 * replaced as a whole when it changes; suggestions go to the team. A site's page joins its entry
 * with the eras that name it, the offers on sale, the nearest other sites and the reader's own
 * plan.
 */
import { kmApart } from '../../../src/map/units';
import type { HeritageSite, HeritageTours, SitePage, TownHistory } from '../../../src/places/heritage/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, text } from '../../asking/fields';
import { oneOn } from '../../market/booking/day-price';
import { onSale } from '../../places/on-sale';
import { SOURCES } from '../../sample/conditions/heritage/site';
import { KNOWN_SITES, SITES } from '../../sample/conditions/heritage/sites';
import { TOPICS } from '../../sample/conditions/heritage/topics';
import { TOURS } from '../../sample/conditions/heritage/tours';
import { ERAS } from '../../sample/conditions/sample-eras';
import { writeToTeam } from '../../server/usage/tell-team';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** The heritage sites that people plan to see, by person. */
    site_plans?: Record<number, string[]>;
  }
}

/** What the town keeps of its past. */
export const siteRoutes: Routes = {
  'GET heritage-sites': (): { sites: HeritageSite[] } => ({ sites: SITES }),
  'GET heritage-sites/history': (): TownHistory => ({
    eras: ERAS.map(([when, title, text, ...slugs]) => ({
      when,
      title,
      text,
      links: SITES.filter(({ slug }) => slugs.includes(slug)).map(({ slug, name }) => ({ slug, name })),
    })),
  }),
  'GET heritage-tours': (): HeritageTours => ({ tours: TOURS, topics: TOPICS }),
  'GET heritage-sites/:slug': sitePage,
  'GET me/heritage-sites': (ask): Pick<HeritageSite, 'slug' | 'name'>[] =>
    planOf(ask).map(slug => ({ slug, name: SITES.find(site => site.slug === slug)!.name })),
  'POST heritage-sites/:slug/plan': (ask): { in_plan: boolean; list: string } => {
    const { slug } = siteOf(ask);
    const on = flag(ask.body, 'on');
    // Taking the slug out first makes both answers repeatable: ticking twice leaves one entry,
    // moved to the end, and unticking an absent site changes nothing.
    const others = planOf(ask).filter(one => one !== slug);
    ask.town.site_plans = { ...ask.town.site_plans, [signedIn(ask).id]: on ? [...others, slug] : others };
    return { in_plan: on, list: 'My Zandrel trip' };
  },
  'POST heritage-sites/:slug/suggest': ask => {
    const told = text(ask.body, 'text', 'long') || refuse(400, 'Write what the page should say');
    writeToTeam(ask.town, {
      from: ask.person?.id ?? null,
      at: Date.now(),
      kind: 'heritage',
      site: siteOf(ask).slug,
      text: told,
      source: text(ask.body, 'source'),
    });
  },
};

/**
 * signedIn refuses a stranger here, so callers that also serve strangers must check the person
 * first, as sitePage does.
 */
const planOf = (ask: Ask): string[] => ask.town.site_plans?.[signedIn(ask).id] ?? [];

const siteOf = ({ params }: Ask) =>
  KNOWN_SITES.find(({ slug }) => slug === params.slug) ?? refuse(404, 'This place is not in the book');

function sitePage(ask: Ask): SitePage {
  // offers and gifts are split off so that the spread does not send them; the page gets the
  // finished book and donate in their place.
  const { offers = [], gifts, ...site } = siteOf(ask);
  return {
    ...site,
    donate: gifts ? { url: `${ask.base}/give/${site.slug}` } : undefined,
    in_plan: ask.person !== undefined && planOf(ask).includes(site.slug),
    eras: ERAS.filter(([, , , ...slugs]) => slugs.includes(site.slug)).map(([when, title]) => ({
      when,
      title,
    })),
    book: offersOf(ask.town, offers),
    near: nearTo(site),
    sources: SOURCES,
  };
}

/**
 * Offers are tied to a site by their exact title, so renaming an item takes it out of the book
 * until the site's list follows.
 */
const offersOf = (town: Town, titles: readonly string[]): SitePage['book'] =>
  town.items
    .filter(item => titles.includes(item.title) && onSale(town, item))
    .map(item => ({
      id: item.id,
      title: item.title,
      price: oneOn(town, item, townDay()),
      photo: item.photos?.[0],
      by: town.businesses.find(({ id }) => id === item.business)!.name,
    }));

/** So far one walks from one site to the next, metres. */
const SHORT_WALK = 900;
const MOST_NEAR = 4;

/**
 * Rounds to ten metres: 0.437 km becomes 43.7, then 44, then 440 m.
 */
const metres = (a: HeritageSite, b: HeritageSite): number =>
  Math.round(kmApart([a.lat, a.lng], [b.lat, b.lng]) * 100) * 10;

/**
 * The limit applies to the rounded distance, so 904 m counts as 900 and stays in. Sorting before
 * the cut keeps the nearest four, and a remote site gets an empty list.
 */
const nearTo = (site: HeritageSite): SitePage['near'] =>
  SITES.filter(({ slug }) => slug !== site.slug)
    .map(other => ({ slug: other.slug, name: other.name, m: metres(site, other) }))
    .filter(({ m }) => m <= SHORT_WALK)
    .sort((a, b) => a.m - b.m)
    .slice(0, MOST_NEAR);
