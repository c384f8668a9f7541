/*
 * Lets the team find businesses and listings that bear the same name as a draft, and then file the
 * draft under another business or pour it into a listing that exists. Names are compared by their
 * letters and digits alone. Filing moves a listing together with its parts; replacing keeps the
 * identity of the other listing and takes the content of the draft.
 */
import { allowed, changes, OWNER_KEEPS, team } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { changesHands } from '../market/orders/changes-hands';
import type { Business, Listing } from '../store/town';
import { businessOf, draftOf, ownListing, ownListingToChange, preparedFor } from './drafts';

/** The team lists for others: it learns what bears the same name, and files a listing where it belongs. */
export const sameNameRoutes: Routes = {
  'GET wiz/items/:id/same': ask => {
    allowed(ask, team);
    const { town, query } = ask;
    const item = ownListing(ask);
    // The title comes from the query, so a name still being typed can be looked up before it is
    // saved.
    const same = (name: string): boolean => isSameName(name, query.title ?? '');
    const own = businessOf(town, item);
    return {
      businesses: town.businesses
        .filter(one => one !== own && same(one.name))
        .map(({ id, name, area = '', owners, slug }) => ({
          name,
          area,
          slug,
          claimed: owners.length > 0,
          listings: town.items.filter(({ business }) => business === id).length,
        })),
      listings: town.items
        .filter(one => one.id !== item.id && one.status !== 'draft' && same(one.title))
        .map(one => ({
          id: one.id,
          title: one.title,
          business: businessOf(town, one).name,
          claimed: !changes(ask, businessOf(town, one)),
          status: one.status,
        })),
      page: { auto: false, slug: own.slug },
    };
  },
  'POST wiz/items/:id/page': ask => {
    allowed(ask, team);
    const item = ownListingToChange(ask);
    // “new” changes nothing: the item stays where it is and is simply returned.
    const mode = oneOf(ask.body, 'mode', ['use', 'replace', 'new']);
    if (mode === 'use') fileUnder(ask, item, text(ask.body, 'slug'));
    return { item: draftOf(ask.town, mode === 'replace' ? replace(ask, item) : item) };
  },
  'POST wiz/items/:id/move': ask => {
    allowed(ask, team);
    const item = ownListingToChange(ask);
    const { name } = fileUnder(ask, item, text(ask.body, 'to'));
    return { item: draftOf(ask.town, item), provider: name };
  },
};

/**
 * “Moon-Rise  Villa!” becomes “moon rise villa”. Letters of any script stay, accents included, so
 * “Café” and “Cafe” remain two names.
 */
const plain = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

/** People read both names as one. */
export const isSameName = (one: string, other: string): boolean => plain(one) === plain(other);

/** Where an owner keeps the page, only a draft comes from others: it waits for the owner. */
function fileUnder(ask: Ask, item: Listing, slug: string): Business {
  const to =
    ask.town.businesses.find(one => one.slug === slug) ??
    refuse(404, 'There is no business with this address');
  // Checked before anything is written, so a refusal leaves the listing where it was.
  if (item.status !== 'draft' && !changes(ask, to)) refuse(403, OWNER_KEEPS);
  const attrs = { ...item.more?.attrs, ...preparedFor(ask, to) };
  // Rooms and options listed under it have to move along, or they would belong to another business
  // than their parent.
  const parts = ask.town.items.filter(({ parent_id }) => parent_id === item.id);
  for (const one of [item, ...parts]) Object.assign(one, { business: to.id, changed: Date.now() });
  item.more = { ...item.more, attrs };
  changesHands(ask.town, [item, ...parts], to);
  return to;
}

/** What was typed goes into the other listing, which keeps its bookings, its place and its life. */
function replace(ask: Ask, draft: Listing): Listing {
  const other = ownListingToChange(ask, ask.body.item_id);
  if (other === draft) refuse(400, 'Choose another listing');
  // Whatever is named here is held back from the copy below, so the other listing keeps its own
  // id, business, status and parent.
  const { id, business, status, ref, parent_id, changed: _, ...typed } = structuredClone(draft);
  // These two live inside “more”, which is replaced whole, so they have to be carried over by
  // hand.
  const { approved, preview } = other.more ?? {};
  Object.assign(other, typed, { changed: Date.now(), more: { ...typed.more, approved, preview } });
  // A draft has served its purpose now; a listing already published stays.
  if (draft.status === 'draft') ask.town.items = ask.town.items.filter(item => item !== draft);
  return other;
}
