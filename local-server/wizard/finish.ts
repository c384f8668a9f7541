/*
 * Works out what a business or a listing still lacks, and how much of it is done. The tables pair
 * a label and a place in the app with a test on the business or the listing, and stepsOf runs them
 * and adds steps for options, drafts or rooms. Nothing is stored: each request derives the answer
 * from the present data.
 */
import type { Finishing, FinishStep } from '../../src/business/types';
import { ownBusiness } from '../accounts/rights';
import type { Ask, Routes } from '../asking/ask';
import type { Business, Listing, Town } from '../store/town';
import { businessOf, ownListing } from './drafts';
import { kindOf, sectionOf } from './kinds';
import { unitsOf } from './units/units';

/** What finishes a business, and with `item` also one of its listings. */
export const finishRoutes: Routes = {
  'GET provider/finish': (ask): Finishing => {
    const item = ask.query.item ? ownListing(ask, ask.query.item) : undefined;
    const steps = stepsOf(ask, item);
    const done = steps.filter(step => step.done).length;
    // The four steps of the business are in every list, so this never divides by zero. With 3 of 8
    // done it gives 38.
    return { done, of: steps.length, pct: Math.round((100 * done) / steps.length), steps };
  },
};

/**
 * The last entry returns the value itself, and stepsOf makes it a boolean, so an empty text counts
 * as not done.
 */
const BUSINESS: [label: string, tab: string, there: (business: Business) => unknown][] = [
  ['A cover photo', 'photos', ({ cover }) => cover],
  ['A few words about you', 'profile', ({ bio }) => bio],
  ['Opening hours', 'place', ({ hours }) => hours],
  ['How you get paid', 'pay', ({ payout }) => payout?.method],
];

type Finished = [label: string, way: Pick<FinishStep, 'step' | 'key'>, there: (item: Listing) => unknown];

const LISTING: Finished[] = [
  ['Five photos or more', { step: 5 }, ({ photos }) => (photos?.length ?? 0) >= 5],
  ['A short video', { step: 5 }, ({ clips }) => clips?.length],
];

/**
 * Kept apart from LISTING because goods do not get this step. An empty record of seasons has no
 * keys and counts as not done.
 */
const SEASONS: Finished = [
  'Prices through the year',
  { key: 'calendar' },
  ({ more }) => Object.keys(more?.seasons ?? {}).length,
];

function stepsOf(ask: Ask, item: Listing | undefined): FinishStep[] {
  // With a listing, the business is the one it belongs to; without one, it is looked up for
  // whoever asks.
  const business = item ? businessOf(ask.town, item) : ownBusiness(ask, 'prepare');
  const steps = BUSINESS.map(([label, tab, there]) => ({ label, tab, done: Boolean(there(business)) }));
  // Each draft adds a step that is not done: a business with its four steps done and one draft
  // stands at 4 of 5, or 80, if it has no houses.
  if (!item) return [...steps, ...unfinished(ask.town, business), ...houses(ask.town, business)];
  const ware = isWare(item);
  const own = (ware ? LISTING : [...LISTING, SEASONS]).map(([label, way, there]) => ({
    label,
    ...way,
    done: Boolean(there(item)),
  }));
  // Goods end up with 2 + 4 = 6 steps, other listings with 3 + 1 + 4 = 8.
  return [...own, ...(ware ? [] : [partsOf(ask.town, item)]), ...steps];
}

/** Goods have colours and sizes instead, and one price all year. */
const isWare = (item: Listing): boolean => item.cat === 'shop' || kindOf(item.kind ?? '')?.shop === true;

const PARTS: Record<string, string> = {
  stay: 'Rooms and suites',
  boats: 'Packages',
  food: 'Set menus and platters',
};

const partsOf = (town: Town, item: Listing): FinishStep => ({
  label: PARTS[sectionOf(item)] ?? 'Options',
  key: 'units',
  done: unitsOf(town, item).length > 0,
});

/** Guests look for a room, not only for the house. */
const houses = (town: Town, { id }: Business): FinishStep[] =>
  town.items
    .filter(item => item.business === id && item.status === 'live' && item.cat === 'stay' && !item.parent_id)
    .map(item => ({ ...partsOf(town, item), label: `Rooms of “${item.title}”`, item: item.id }));

/** Listings that were begun. */
const unfinished = ({ items }: Town, { id }: Business): FinishStep[] =>
  items
    .filter(({ business, status }) => business === id && status === 'draft')
    .map(item => ({
      label: `Finish “${item.title}”`,
      done: false,
      item: item.id,
      step: item.more?.draft_step,
    }));
