/*
 * Tells staff what in the town needs their attention: single listings with their faults, listings
 * that wait for approval, and a page of checks by subject. The checks are worked out from the town
 * at each request and not kept. Faults come from faultyListings for both the list and the page, so
 * the two agree on what is wrong.
 */
import { fieldTime, townDay } from '../../../src/shell/calendar/dates';
import type { DataCheck, SiteAdvice, SiteCheck } from '../../../src/staff/upkeep/types';
import { allowed, staffOnly } from '../../accounts/rights';
import { promosIn } from '../../adverts/kept';
import { type Routes, refuse } from '../../asking/ask';
import type { Business, Town } from '../../store/town';
import { toApprove } from '../sent-to-team';
import { faultyListings } from './listing-faults';
import { isSampleShop } from './samples';

declare module '../../store/town' {
  interface Town {
    /** What the agent has advised last. */
    site_advice?: SiteAdvice;
  }
}

/** What in the town's data is to be put right. */
export const siteCheckRoutes: Routes = {
  'GET admin/datacheck': (ask): DataCheck => {
    allowed(ask, staffOnly);
    const { town } = ask;
    // The count is of listings, not of faults: one with two faults counts once here, but stands in
    // two groups of listingChecks.
    const found = faultyListings(town);
    return {
      count: found.length,
      items: found.map(({ item, faults }) => ({
        title: item.title,
        cat: item.cat,
        area: item.area ?? '',
        business: town.businesses.find(({ id }) => id === item.business)?.name ?? '',
        why: faults.map(({ why }) => why),
      })),
    };
  },
  'GET team/svc-waiting': (ask): number[] => {
    allowed(ask, staffOnly);
    const { businesses, items } = ask.town;
    // One waiting paper is enough to bring in all listings of that business, whatever their own
    // status. As the listings themselves are filtered, none is named twice.
    const toCheck = businesses.filter(({ papers = [] }) => papers.some(({ status }) => status === 'waiting'));
    const waits = new Set(toCheck.map(({ id }) => id));
    return items.filter(item => item.status === 'pending' || waits.has(item.business)).map(({ id }) => id);
  },
  'GET team/site-check': (ask): SiteCheck => {
    allowed(ask, staffOnly);
    return { at: fieldTime(), ai: false, agent: ask.town.site_advice, checks: checksOf(ask.town) };
  },
  'POST team/site-agent': ask => {
    // Rights are looked at first, so that only staff get as far as the answer that there is no
    // key.
    allowed(ask, staffOnly);
    refuse(503, 'There is no AI key here, so nobody can be asked');
  },
};

type Check = SiteCheck['checks'][number];

/** Examples under each. */
const FEW = 12;

/**
 * The number is taken before the list is cut: 30 titles give n = 30 with 12 examples.
 */
const check = (
  [level, where]: [level: string, where: Check['where']],
  title: string,
  why: string,
  list: string[],
): Check => ({ level, where, title, why, n: list.length, list: list.slice(0, FEW) });

function checksOf(town: Town): Check[] {
  // The checks on owners, money and phone numbers look at these shops only; the others go through
  // lists of their own.
  const shops = town.businesses.filter(one => one.status === 'live' && !isSampleShop(one));
  const names = (fits: (business: Business) => unknown): string[] =>
    shops.filter(fits).map(({ name }) => name);
  // The page keeps this order, as nothing sorts it later. Errors with the same message count once,
  // however many phones sent them, and so does an English text that several languages lack. A text
  // that has been translated since drops out. An advert whose last day is today is not over yet.
  const all = [
    check(
      ['high', 'vendors'],
      'Businesses that cannot be paid',
      'They have an owner, but nobody knows where their money goes',
      names(({ owners, payout }) => owners.length > 0 && !payout?.method),
    ),
    check(
      ['high', 'problems'],
      'Errors on phones',
      'The app broke there: whoever maintains it has to see them',
      [...new Set(town.errors.map(({ message }) => String(message)))],
    ),
    ...listingChecks(town),
    check(
      ['warn', 'vetting'],
      'Waiting for approval',
      'Guests see them once somebody has looked at them',
      Object.values(toApprove(town))
        .flat()
        .map(one => ('title' in one ? one.title : one.name)),
    ),
    check(
      ['warn', 'problems'],
      'Notes that nobody has answered',
      'People told the team about a problem or an idea',
      town.feedback.filter(({ done }) => !done).map(({ text }) => String(text)),
    ),
    check(
      ['warn', 'vendors'],
      'Businesses that cannot be reached',
      'They have no phone number and no WhatsApp',
      names(({ phone, whatsapp }) => !phone && !whatsapp),
    ),
    check(
      ['info', 'words'],
      'Texts without a translation',
      'Phones in other languages showed them in English',
      [
        ...new Set(
          Object.entries(town.missing_words ?? {}).flatMap(([code, words]) =>
            Object.keys(words).filter(english => !town.words[code]?.[english]),
          ),
        ),
      ],
    ),
    check(
      ['info', 'ads'],
      'Adverts that are over',
      'Their last day has passed, but they are still switched on',
      promosIn(town)
        .filter(({ status, ends }) => status === 'live' && ends && ends < townDay())
        .map(({ name, title }) => name || title),
    ),
  ];
  // Groups with nothing in them fall away here, so no check above needs a condition of its own.
  return all.filter(({ n }) => n > 0);
}

/** What is wrong with listings, by what it is. */
function listingChecks(town: Town): Check[] {
  // The sentence itself is the key, so listings with the same fault come together under one
  // heading.
  const byFault = new Map<string, string[]>();
  for (const { item, faults } of faultyListings(town))
    for (const { why } of faults) byFault.set(why, [...(byFault.get(why) ?? []), item.title]);
  // The fault with the most listings comes first. Sorting goes by the full number, not by the
  // examples that are shown, and equal ones stay in the order in which they were found.
  return [...byFault]
    .map(([why, titles]) =>
      check(['warn', 'items'], why, 'Guests see these listings as they are now', titles),
    )
    .sort((one, other) => other.n - one.n);
}
