/*
 * Starts a business's draft listings, lists and saves them, and proposes what a kind of listing
 * usually offers. A new listing gets its blank values and its business from newListing; the route
 * then applies a kind if one was sent and pushes the item onto the town's items. The list of
 * drafts relies on that order to put later ones first.
 */
import { ownBusiness } from '../accounts/rights';
import type { Ask, Routes } from '../asking/ask';
import { text } from '../asking/fields';
import { pageOf } from '../asking/pages';
import { type Listing, nextId } from '../store/town';
import { CATALOG } from './catalog/catalog';
import { draftOf, ownListing, ownListingToChange, preparedFor, saveDraft } from './drafts';
import { UNTITLED } from './fields';
import { becomes, kindOf } from './kinds';

/** What the wizard asks and saves. */
export const wizardRoutes: Routes = {
  'GET catalog': () => CATALOG,
  'GET wiz/suggest': ({ town, query }) => suggestion(town.items, query.kind ?? ''),
  'GET wiz/drafts': ask => {
    const { id } = ownBusiness(ask, 'prepare');
    // The filter makes a new array, so reversing it leaves the order of the town's items alone.
    const drafts = ask.town.items.filter(item => item.business === id && item.status === 'draft').reverse();
    return pageOf(ask, drafts, (draft, before) => draft.id === Number(before)).map(draft =>
      draftOf(ask.town, draft),
    );
  },
  'POST wiz/items': ask => {
    const item = newListing(ask);
    const kind = text(ask.body, 'kind');
    if (kind) becomes(item, kind);
    ask.town.items.push(item);
    return draftOf(ask.town, item);
  },
  'GET wiz/items/:id': ask => draftOf(ask.town, ownListing(ask)),
  'PATCH wiz/items/:id': ask => saveDraft(ask, ownListingToChange(ask)),
};

/** A new listing stands where its business is. */
export function newListing(ask: Ask): Listing {
  const business = ownBusiness(ask, 'prepare');
  return {
    id: nextId(ask.town),
    title: UNTITLED,
    cat: '',
    area: business.area,
    price: 0,
    book_type: 'instant',
    business: business.id,
    status: 'draft',
    changed: Date.now(),
    more: { per_day: 0, attrs: preparedFor(ask, business) },
  };
}

const SIMILAR = 3;

/** What most live listings of a kind offer; with too few of them, what is usual. */
function suggestion(all: Listing[], kind: string): { common: string[]; based_on: number } {
  const similar = all.filter(item => item.kind === kind && item.status === 'live' && item.amenities?.length);
  // Two similar listings are too few to judge by: the catalogue answers, and based_on 0 tells that
  // no listing was counted.
  if (similar.length < SIMILAR) return { common: kindOf(kind)?.common ?? [], based_on: 0 };
  const times = new Map<string, number>();
  for (const name of similar.flatMap(({ amenities = [] }) => amenities))
    times.set(name, (times.get(name) ?? 0) + 1);
  // More than half is strict: of four listings, a name found twice is left out and one found three
  // times stays.
  const common = [...times].filter(([, n]) => n > similar.length / 2).sort(([, a], [, b]) => b - a);
  return { common: common.map(([name]) => name), based_on: similar.length };
}
