import { townDay } from '../../src/shell/calendar/dates';
import type { ListingDraft } from '../../src/wizard/types';
import { businessesOf, changes, may, OWNER_KEEPS, team, worksFor } from '../accounts/rights';
import { type Ask, inField, refuse, signedIn } from '../asking/ask';
import { marked, stillAs } from '../asking/mark';
import { boatWaits } from '../boats/trips';
import { COMMISSION } from '../business/ledger/fee';
import { isVetted } from '../business/papers/papers';
import { standsAt } from '../business/stands';
import { askFirst, instead } from '../business/taken-away/taken-away';
import { seasonsOf } from '../market/booking/day-price';
import { stockLeft } from '../market/booking/stock';
import type { Business, Listing, Town } from '../store/town';
import { applyAnswers } from './answers';
import { checkOf, lacks } from './check';
import { FIELDS } from './fields';

/** A draft and its listing are one record: this is how its owner sees and changes it. */

export const businessOf = (town: Town, { business }: Listing): Business =>
  town.businesses.find(({ id }) => id === business)!;

/** The listing of a request, which belongs to the person or is looked after by the team; others get 404. */
function listingOf(ask: Ask, id: unknown = ask.params.id): Listing {
  const person = signedIn(ask);
  const item = ask.town.items.find(one => one.id === Number(id));
  const own = businessesOf(ask.town, person).some(business => business.id === item?.business);
  if (item && (own || may(ask, team))) return item;
  return refuse(404, 'This listing is not here any more');
}

/** The same to look at. It is a copy: only `ownListingToChange` gives what is kept. */
export const ownListing = (ask: Ask, id?: unknown): Readonly<Listing> => structuredClone(listingOf(ask, id));

/** The same to change it in any way: what an owner keeps agents change only where the team has allowed them to. */
export function ownListingToChange(ask: Ask, id?: unknown): Listing {
  const item = listingOf(ask, id);
  const prepared = item.status === 'draft' && item.more?.attrs?.prepared_at;
  return prepared || changes(ask, businessOf(ask.town, item)) ? item : refuse(403, OWNER_KEEPS);
}

/** What the team writes for a business that somebody runs waits for its owner, and until then the team changes it. */
export function preparedFor(ask: Ask, business: Business): Record<string, unknown> {
  const { id, name } = signedIn(ask);
  const prepared = business.owners.length > 0 && !worksFor(business, id, 'run');
  return prepared ? { prepared_by: name, prepared_at: townDay() } : {};
}

/** How a listing shows once its owner wants it to: what nobody has looked at, or what was refused, waits for the team. */
export function shownAs(town: Town, item: Listing): 'live' | 'pending' {
  const business = businessOf(town, item);
  if (boatWaits(town, item)) return 'pending';
  const looked = item.kind?.startsWith('pharm.') || item.more?.attrs?.papers;
  const trusted = isVetted(business) && business.status === 'live' && !looked;
  return item.status === 'live' || (item.more?.approved ?? trusted) ? 'live' : 'pending';
}

/** With the mark of what its owner can change; money, orders and checks change other things by themselves. */
export function draftOf(town: Town, item: Listing): ListingDraft {
  const draft = recordOf(town, item);
  return marked(draft, said(draft));
}

function said({ check, business, status, draft_step, attrs, ...rest }: ListingDraft): object {
  const { ai_price, ...answers } = attrs;
  return { ...rest, attrs: answers };
}

function recordOf(town: Town, item: Listing): ListingDraft {
  const business = businessOf(town, item);
  const { name, slug, share_reels } = business;
  const { attrs = {}, times = [], times_typed, ...more } = item.more ?? {};
  return {
    id: item.id,
    kind: item.kind ?? '',
    title: item.title,
    description: item.description ?? '',
    attrs: {
      ...attrs,
      ...(item.parent_id && { parent: item.parent_id }),
      ...(more.ai_price && { ai_price: more.ai_price }),
    },
    amenities: item.amenities ?? [],
    photos: item.photos ?? [],
    clips: item.clips ?? [],
    lat: item.lat ?? null,
    lng: item.lng ?? null,
    area: item.area ?? '',
    price: item.price || null,
    unit: item.unit ? `per ${item.unit}` : '',
    book_type: item.book_type,
    times: times_typed ?? times,
    per_day: more.per_day || null,
    stock: stockLeft(town, item) ?? null,
    offer_pct: item.offer_pct ?? null,
    offer_until: more.offer_until ?? null,
    seasons: seasonsOf(town, item),
    status: item.status,
    draft_step: more.draft_step ?? 0,
    check: checkOf(item, shownAs(town, item) === 'pending'),
    business: { name, slug, pinned: standsAt(town, business).lat != null, commission_pct: COMMISSION },
    share_reels: share_reels ?? false,
    cat: item.cat,
  };
}

/** Where a boat leaves is asked with its details and again with its pin: the later word holds. */
function leavesFrom({ more, area }: Listing, before: Listing): void {
  const { attrs } = more ?? {};
  if (attrs && typeof before.more?.attrs?.jetty === 'string' && area !== before.area) attrs.jetty = area;
}

/** Changes what a request names; one wrong value, and nothing changes. */
export function saveDraft(ask: Ask, item: Listing): ListingDraft {
  const now = recordOf(ask.town, item);
  stillAs(ask.body, now, said(now));
  const changed = structuredClone(item);
  for (const [name, read] of Object.entries(FIELDS)) {
    changed.more ??= {};
    if (name in ask.body) inField(name, () => read(ask, changed, changed.more!));
  }
  // Guests see it already: what they need to know can be changed, not taken away.
  const gone = item.status === 'draft' ? [] : lacks(changed).filter(name => !lacks(item).includes(name));
  if (gone.length) refuse(400, `Guests need this: ${gone[0]}`);
  leavesFrom(changed, item);
  applyAnswers(changed, item);
  askFirst(ask, businessOf(ask.town, item), { items: instead(ask.town.items, changed) });
  Object.assign(item, changed, { changed: Date.now() });
  // Its rooms cost something else, too.
  if ('seasons' in ask.body)
    for (const room of ask.town.items) if (room.parent_id === item.id) room.changed = item.changed;
  return draftOf(ask.town, item);
}
