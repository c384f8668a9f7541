import { townDay } from '../../src/shell/calendar/dates';
import { admin, allowed, businessesOf } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { secret } from '../asking/codes';
import { oneOf, text, whole } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { quick, wareOf } from '../business/own-lists';
import { mayGo } from '../business/owner/promised';
import { lacksConduct, NEEDS_CONDUCT } from '../business/papers/conduct';
import { askFirst, instead } from '../business/taken-away/taken-away';
import { keptFor, stockLeft } from '../market/booking/stock';
import { tellOwners, toListing } from '../me/notes/notes';
import { type Listing, nextId, type Town } from '../store/town';
import { checkOf } from './check';
import { businessOf, draftOf, ownListing, ownListingToChange, preparedFor, shownAs } from './drafts';
import { priceIn } from './fields';

declare module '../store/town' {
  interface Details {
    /** The team has approved it, so its owner may hide and show it; or refused it. */
    approved?: boolean;
    /** Who has sent it to the team. */
    sent_by?: number;
    /** The key of the page that shows it before it is live, and until when. */
    preview?: { key: string; until: number };
  }
}

/** What becomes of a whole listing: published, shown before it is live, copied, hidden, deleted. */
export const publishingRoutes: Routes = {
  'POST wiz/items/:id/publish': ask => {
    const item = ownListingToChange(ask);
    const { ok, ...rest } = checkOf(item);
    if (!ok) return { ok, ...rest };
    if (lacksConduct(ask.town, item)) refuse(409, `${NEEDS_CONDUCT}: send it under “Licences & checks”`);
    const status = publish(ask, item);
    return { ok, item: draftOf(ask.town, item), status };
  },
  'POST wiz/items/:id/preview-link': ask => {
    const item = ownListingToChange(ask);
    const preview = { key: secret(), until: Date.now() + WEEK };
    item.more = { ...item.more, preview };
    const url = `${ask.base}/preview/${preview.key}`;
    if (whole(ask.body, 'send', 0, 1)) tellOf(ask, item, `See it as guests will: ${url}`);
    return { url };
  },
  'POST wiz/items/:id/duplicate': ask => {
    const copy = copyOf(ask, ownListing(ask));
    ask.town.items.push(copy);
    return draftOf(ask.town, copy);
  },
  'POST wiz/items/:id/delete': ask => {
    const item = ownListingToChange(ask);
    if (item.status !== 'draft' && !isOwn(ask, item))
      allowed(ask, admin, 'Only admins delete what is on sale: you can hide it');
    offSale(ask, item);
    const booked = !mayGo(ask.town, `listing ${item.id}`);
    if (booked) set(ask, item, 'hidden');
    else remove(ask.town, item);
    return { hidden_instead: booked };
  },
  'PATCH items/:id': ask => {
    const item = ownListingToChange(ask);
    const status = 'status' in ask.body ? oneOf(ask.body, 'status', ['hidden', 'live']) : undefined;
    if (item.status === 'draft') refuse(409, 'Publish it first');
    const now = wareOf(ask.town, item);
    stillAs(ask.body, now, quick(now));
    if (status === 'hidden') offSale(ask, item);
    changeWares(ask, item);
    set(ask, item, status === 'live' ? shownAs(ask.town, item) : (status ?? item.status));
    const ware = wareOf(ask.town, item);
    return marked(ware, quick(ware));
  },
  'DELETE items/:id': ask => {
    const item = ownListingToChange(ask);
    if (item.status !== 'draft') refuse(409, 'Only a draft can be thrown away');
    remove(ask.town, item);
  },
};

/** Whoever has reserved it, or asked for it, is seen to first. */
const offSale = (ask: Ask, item: Listing): void =>
  askFirst(ask, businessOf(ask.town, item), {
    items: instead(ask.town.items, { ...item, status: 'hidden' }),
  });

/** Puts on sale what lacks nothing, or sends it on to whoever has to look at it first. */
export function publish(ask: Ask, item: Listing): 'live' | 'pending' | 'owner' {
  const status = waitsForOwner(ask, item) ? 'owner' : shownAs(ask.town, item);
  if (status === 'owner') tellOf(ask, item, 'Your listing is ready: check it and publish it');
  else set(ask, item, status);
  return status;
}

/** A quick change of what is on sale: its name, its price, and how much is left today. */
function changeWares({ town, body }: Ask, item: Listing): void {
  if ('title' in body) item.title = text(body, 'title') || refuse(400, 'Give it a name');
  if ('price' in body) item.price = priceIn(body);
  if (!('stock' in body)) return;
  const left = body.stock === null ? undefined : whole(body, 'stock', 0, 1_000_000);
  noOptions(item);
  item.more = { ...item.more, stock: keptFor(town, item, left), stock_day: undefined };
  if (left !== undefined && item.kind?.startsWith('food.')) item.more.stock_day = townDay();
}

/** What has options is counted by them. */
export function noOptions({ more }: Listing): void {
  if (more?.variants?.length) refuse(409, 'Its options have their own stock: open the steps');
}

const WEEK = 7 * 86_400_000;

/** Who hides a live listing may show it again. */
function set({ person }: Ask, item: Listing, status: Listing['status']): void {
  if (item.status === 'live') item.more = { ...item.more, approved: true };
  if (status === 'pending') item.more = { ...item.more, sent_by: person?.id };
  Object.assign(item, { status, changed: Date.now() });
}

/** The team prepares listings for businesses: their owners publish them. */
function waitsForOwner(ask: Ask, item: Listing): boolean {
  return item.status === 'draft' && !isOwn(ask, item) && businessOf(ask.town, item).owners.length > 0;
}

const isOwn = (ask: Ask, item: Listing): boolean =>
  businessesOf(ask.town, signedIn(ask)).includes(businessOf(ask.town, item));

function tellOf({ town }: Ask, item: Listing, body: string): void {
  const business = businessOf(town, item);
  if (!business.owners.length) refuse(409, 'Nobody runs this business in the app yet');
  tellOwners(town, business, item.title, body, toListing(item));
}

/** With its rooms and options. */
function remove(town: Town, { id }: Listing): void {
  town.items = town.items.filter(item => item.id !== id && item.parent_id !== id);
}

/** A copy begins as a draft, with nothing that belonged to the first one's life. */
export function copyOf(ask: Ask, item: Listing): Listing {
  const { town } = ask;
  const {
    approved: _,
    sent_by: _____,
    halal_seen: __,
    preview: ___,
    outside: ____,
    listed: ______,
    variants,
    ...more
  } = structuredClone(item.more ?? {});
  const { prepared_by, prepared_at, ...attrs } = more.attrs ?? {};
  more.attrs = { ...attrs, ...preparedFor(ask, businessOf(town, item)) };
  if (more.stock !== undefined) more.stock = stockLeft(town, item);
  const options = variants?.map(one => ({
    ...one,
    stock: one.stock === undefined ? undefined : stockLeft(town, item, one.id),
  }));
  return {
    ...structuredClone(item),
    id: nextId(town),
    ref: null,
    status: 'draft',
    changed: Date.now(),
    more: { ...more, variants: options },
  };
}
