/*
 * Draws the My listings screen of the person's own business: drafts to go on with, listings, and
 * ways to the settings for all of them. `v322Listings` reads both lists page by page, collects a
 * drawing function for each row and draws the screen once the first pages are there; after that
 * the long lists call `readOn` and `draftsOn` for more. Listings have to be read before drafts are
 * sorted, since a draft that is already listed is left out. `asked` and `known` outlive one
 * drawing: the first lets a newer call overrule an older one, the second keeps the lists at their
 * length.
 */
import './my-listings.css';
import { pictureRow } from '../../places/card/row';
import { CAT_OK } from '../../places/catalogue/tables';
import { hasHeld, listingState } from '../../places/listing-state';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { pagesOf } from '../../server/requests/pages';
import { SV } from '../../server/state';
import { dotted, type Html, html, join, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { drawnOf, goesOn, TEXTS } from '../../shell/parts/long-list';
import { empty } from '../../shell/parts/parts';
import { xGroup, xNew, xRow } from '../../shell/parts/rows';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { v30View } from '../../shell/views/view-head';
import type { ListingDraft } from '../../wizard/types';
import { stuT } from '../studio/photo';
import type { OwnItem } from '../types';
import { v322Add } from './add';

/** Everything that a business offers, and what it has begun to write. */

const VIEW = 'k322l';

/**
 * The fields that a listing and a wizard draft have in common, so that `row` can draw both.
 */
type Row = Pick<OwnItem, 'id' | 'title' | 'cat' | 'status'> & {
  price: ListingDraft['price'];
  /** A list, or a text that holds one. */
  photos: string[] | string;
};

/**
 * Goes up with each reading of the screen. A reading whose number is no longer the latest throws
 * its result away.
 */
let asked = 0;

const LIST = 'k322ll';
const DRAFTS = 'k322ld';
/** How many listings and drafts were read last: drawn anew, the lists are as long as they were. */
const known = { listings: 0, drafts: 0 };

const isListed = ({ status }: Row): boolean => status !== 'draft';

/** What the person's business has on sale, with drafts. */
export async function v322Listings(): Promise<void> {
  // Without a business there is nothing to list, so adding the first listing takes over.
  if (!SV.shop) return v322Add();
  SV.as = '';
  const body = v30View(VIEW, 'My listings');
  const mine = ++asked;
  // An empty body means that the screen is being opened: it shows "Loading…" and reads from the
  // start. Otherwise the old rows stay until the new ones are ready.
  const opens = !body.childElementCount;
  if (opens) draw(body, html`<p class="mut" role="status">Loading…</p>`);
  const of = workedOn();
  const items = pagesOf<OwnItem>(ofBusiness(of, 'provider/items'), ({ id }) => id);
  const rows: (() => Html)[] = [];
  const readOn = async (many?: number): Promise<void> => {
    let page: OwnItem[];
    // A page may hold nothing but drafts.
    do {
      page = await items.next(many);
      for (const item of page.filter(isListed)) rows.push(() => row(item));
    } while (page.length && !page.some(isListed));
    // Counts every item read, drafts too, unlike `rows`: the number goes back into `items.next`
    // when the list is read anew.
    known.listings = items.all.length;
    draw($('k322n'), count());
  };
  // While more pages are left the number is a lower bound: "50+" becomes "63" once all are read.
  const count = (): Html => html`${rows.length}${items.more && '+'}`;
  const first = readOn(opens ? 0 : known.listings);
  const drafts = pagesOf<ListingDraft>(ofBusiness(of, 'wiz/drafts'), ({ id }) => id);
  const begun: (() => Html)[] = [];
  const draftsOn = async (many?: number): Promise<void> => {
    const page = await drafts.next(many);
    // Without this wait the set below could be empty, and a listing would also turn up among the
    // drafts.
    await first;
    const listed = new Set(items.all.filter(isListed).map(({ id }) => id));
    for (const draft of page) if (!listed.has(draft.id)) begun.push(() => row(draft));
    known.drafts = drafts.all.length;
  };
  try {
    // Drafts that fail to load are left out and the listings are still shown; if the listings
    // fail, the whole screen gives way to the message and "Try again".
    await Promise.all([first, draftsOn(opens ? 0 : known.drafts).catch(() => {})]);
    if (mine !== asked) return;
    const drawn = (id: string, all: typeof rows): Html | false =>
      all.length > 0 && drawnOf(id, all, opens, { look: 'x-card', part: TEXTS });
    draw(body, content(of, drawn(DRAFTS, begun), count(), drawn(LIST, rows)));
    // Comes after `draw`, as the lists have to be on the page before they can go on.
    goesOn(DRAFTS, body.parentElement, draftsOn);
    goesOn(LIST, body.parentElement, readOn);
  } catch (error) {
    if (mine !== asked) return;
    const again = html`<button class="btn" ${tap('v322Listings')}>Try again</button>`;
    draw(body, empty((error as Error).message, again));
  }
}

/** Shows what came of the wizard, where My listings is on the screen. */
export const showMyListingsAgain = (): unknown => S.tab === VIEW && v322Listings();

const content = (of: string, begun: Html | false, count: Html, list: Html | false): Html =>
  join([
    whichBusiness(of) && html`<p class="mut">${whichBusiness(of)}</p>`,
    xNew(
      'Add a listing',
      call('v322Add'),
      'A room, a boat trip, a dish, a craft or a service — step by step, saved as you go',
    ),
    begun ? html`<section class="x-group"><h3>Continue a draft</h3>${begun}</section>` : nothing,
    html`<section class="x-group"><h3>Your listings (${html`<span id="k322n">${count}</span>`})</h3>${
      list || html`<p class="mut">Nothing yet — tap Add a listing.</p>`
    }</section>`,
    forAll(of),
  ]);

/**
 * Each call is given `of`, so these screens open for the same business as the list above.
 */
const forAll = (of: string): Html =>
  xGroup('For all your listings', [
    xRow('🗓', 'Bookings & closed days', call('studioOpen', of, 'bookings'), 'See bookings, close a day'),
    xRow(
      '📷',
      'Photos & reels of the business',
      call('studioOpen', of, 'photos'),
      'Cover, logo, gallery, videos',
    ),
    xRow(
      '🌐',
      'Rules, prices & extras',
      call('v311Dash', 'rules', of),
      'Seasons, deposits, seats, the tide — on the website',
    ),
    xRow('🧺', 'Shop profile', call('studioOpen', of, 'profile'), 'Name, about, hours, payments'),
  ]);

const row = ({ id, title, cat, price, status, photos }: Row): Html => {
  // The first photo stands for the listing; without photos this is undefined and the row has no
  // picture.
  const photo = listOf(photos)[0];
  return pictureRow(call('qzwOpen', { id, onDone: call('showMyListingsAgain') }), {
    picture: photo && stuT(photo),
    cat: CAT_OK(cat),
    name: title,
    line: dotted(price && money(price), listingState(status), hasHeld(id) && html`<b>Not saved yet</b>`),
    end: html`<span class="ml-e">Edit</span>`,
  });
};

/**
 * Takes both shapes and gives an empty list for text that is not JSON or holds something else:
 * '["a.jpg"]' gives one photo, '{}' and '' give none.
 */
function listOf(photos: Row['photos']): string[] {
  if (typeof photos !== 'string') return photos;
  try {
    const list: unknown = JSON.parse(photos);
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}
