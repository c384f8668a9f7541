/*
 * Builds the markup of one reel and the words to its slides. The key, the whereabouts and the
 * rating are worked out once for a page and handed on to its three parts: the slides, the caption
 * with its main button, and the column of actions. Several elements are drawn empty or with first
 * values only, and are filled later through their classes and data attributes, so these names are
 * shared with the code that plays, counts and opens the text. The crew line and the slide words
 * are also drawn again on their own, after the page stands.
 */
import './reel-page.css';
import { businessTap } from '../../places/card/card-taps';
import { entryLine } from '../../places/card/entry-card';
import { isLiked, v31K, v31N } from '../../places/card/social';
import { starText } from '../../places/card/stars';
import { boatOf, v331Cap } from '../../places/catalogue/boat-facts';
import { forSale, isBrought, soldOut } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { k31Hours } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { EMO } from '../../places/catalogue/tables';
import { qzExp } from '../../places/categories/sea-trips';
import { v331Hash } from '../../places/feed/tags';
import { V334, V336 } from '../../places/heritage/state';
import { firstSum } from '../../places/prices/first-sum';
import { priceForAll } from '../../places/prices/how-many';
import type { CatalogueItem, MediaSlide } from '../../places/types';
import { isPicked } from '../../places/visit';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { tenths } from '../../shell/text/text';
import { wayOver } from '../../town/boats/way-over';
import type { Word } from '../../words';
import { countsOf, starsOf } from '../comments/counts';
import { v336Geo, v336Media, type WhereAbouts } from '../feed/slides';
import type { ReelEntry } from '../types';

/** One reel: its films and pictures, who it is, and what can be done with it. */

/** Whether a heritage site takes gifts, as far as its page has been read. */
const takesGifts = (site: string): boolean => V334.pages[site]?.donate !== undefined;

/**
 * Addresses go into data-src and data-poster, not src, so drawing a page fetches no film or
 * picture; they are moved over when the slide is in view or next to it. The place in data-i also
 * serves to find the first film of the next reel for reading ahead.
 */
const slide = ({ u, v, p, fit, bg }: MediaSlide, at: number): Html =>
  html`<div class="k6s ${fit && 'fit'}" data-gone="${label(v ? 'Photos coming soon' : 'Photo not available')}" data-i="${at}" ${fit && bg && html`style="background:${bg}"`}>${
    v
      ? html`<video data-src="${v}" ${p && html`data-poster="${p}"`} muted loop playsinline preload="none"></video>`
      : html`<img data-src="${u}" alt="" decoding="async">`
  }</div>`;

/**
 * Counts as a slide of its own through the class k6s, so stepping on from a reel without pictures
 * finds one slide and goes to the next reel.
 */
const noMedia = ({ t, cat }: ReelEntry): Html =>
  html`<div class="k6s none" data-i="0"><i class="no-ki">${t === 'vendor' ? '🏪' : (EMO[cat ?? ''] ?? '📍')}</i><p>Photos and videos come from the owner</p></div>`;

function media(entry: ReelEntry): Html {
  const slides = v336Media(entry);
  // A single slide gets neither marks nor arrows. With several, the arrow back is hidden at the
  // first slide once the page is shown, while the arrow on stays at the last one, where it leads
  // to the next reel.
  const several = slides.length > 1;
  return html`<div class="k9top"><div class="k6car">${slides.length ? slides.map(slide) : noMedia(entry)}</div>${
    several &&
    html`<div class="k6segs" aria-hidden="true">${slides.map((_, at) => html`<i class="${at === 0 && 'on'}"></i>`)}</div>`
  }${
    several &&
    html`<button class="k6ar l" aria-label="Previous photo" ${tap('v336Step', self, -1)}>‹</button><button class="k6ar r" aria-label="Next photo" ${tap(
      'v336Step',
      self,
      1,
    )}>›</button>`
  }<div class="ig-burst" aria-hidden="true">${IGI.heart(true)}</div></div>`;
}

/** The listing that is booked from a reel. */
function booked({ bookId }: ReelEntry, item?: CatalogueItem): CatalogueItem | undefined {
  // A bookId goes before the entry's own listing and is not asked whether it is for sale; the own
  // listing steps in when the id finds nothing.
  if (bookId) return v30Item(bookId) ?? item;
  return item && forSale(item) ? item : undefined;
}

/** The one thing that most people want to do here. */
function mainAction(entry: ReelEntry, { item, place }: WhereAbouts): Html | false {
  const listing = booked(entry, item);
  // Has to come before the other two buttons, or a listing that is sold out would still offer the
  // cart or a booking.
  if (listing && soldOut(listing))
    return html`<button class="btn gold" data-buy="${listing.id}" disabled>Sold out</button>`;
  if (listing && isBrought(listing))
    return html`<button class="btn gold" data-buy="${listing.id}" aria-label="Add to cart: ${listing.name}" ${tap('v344Add', listing.id)}>Add to cart · ${priceForAll(listing)}</button>`;
  if (listing) {
    const { sum, of } = firstSum(listing);
    return html`<button class="btn gold" ${tap('reelBook', listing.id)}>Book · ${sum} <small>${of}</small><span class="unseen"> · ${entry.title}</span></button>`;
  }
  // Giving is offered only where there is no listing to buy or book, and only at a heritage site.
  // Otherwise this gives false, and the caption has no main button.
  return (
    place?.her !== undefined &&
    takesGifts(place.her) &&
    html`<button class="btn gold" ${tap('v336Give', place.her)}>Give</button>`
  );
}

const beginsWith = (title: string, name: string): boolean => {
  // Turns everything but letters, digits, underscores and spaces into a dot, so that a bracket in
  // a name can't break the pattern and either form of an apostrophe fits: "Ali's" becomes "Ali.s".
  const like = name.replace(/[^\w ]/g, '.');
  return new RegExp(`^${like}`, 'i').test(title);
};

function subLine(entry: ReelEntry, { item }: WhereAbouts, rating?: number): string {
  const shop = item?.shop?.name;
  // A shop whose name already begins the title is not said twice, but its area still follows: the
  // title "Baraka Sunset Sail" by the shop "Baraka" leaves out the name and keeps the area. Parts
  // that are missing or empty fall out before the dots are set, and so does a rating of 0.
  const parts = [
    // The line is cut at its end, and this has to be paid, too.
    item && wayOver(item),
    shop && !beginsWith(entry.title, shop) && shop,
    shop ? item?.area : entryLine(entry),
    rating && starText(rating),
  ];
  return parts.filter(Boolean).join(' · ');
}

/** The tags of a thing lead to more of them. */
const tags = (entry: ReelEntry): Html =>
  html`<p class="k9tags">${v331Hash(entry.tags).map(
    ([tag, written]) => html`<button ${tap(call('v30RClose'), call('v30Discover', tag))}>${written}</button>`,
  )}</p>`;

/** A trip is known by its boat and by who sails it. */
export function crew(item?: CatalogueItem): Html {
  const boat = item && boatOf(item);
  const captain = item && v331Cap(item);
  // Draws nothing unless the listing is a trip and at least a boat, a boat's name or a captain is
  // known. Boats may be loaded after the page was drawn, and then this line is drawn again with
  // what they add.
  if (!item || !qzExp(item) || !(boat || item.boatName || captain)) return nothing;
  const photo = boat?.photo ?? captain?.photo;
  // The name of the known boat goes first, then the one written in the listing, then the shop, and
  // the title of the listing last.
  const name = boat?.name ?? item.boatName ?? item.shop?.name ?? item.name;
  const stars = captain?.rating?.stars;
  // A business page takes the reels away itself, and gives them back.
  const page = boat
    ? [call('v30RClose'), call('v327Boat', boat.id)]
    : item.shop && [businessTap(item.shop.slug)];
  return html`<button ${page && tap(...page)}>${
    photo ? html`<img src="${img(photo)}" alt="">` : html`<i>${ki('dhow')}</i>`
  }<span><b>${name}</b>${captain && html` · ${html`Capt. ${captain.name}`}`}${stars && ` ${starText(stars)}`}</span></button>`;
}

/**
 * The like button starts with the key of the entry and is given that of the slide in view when a
 * slide is shown; the holder of the reviews keeps the entry's key. The spaces for the slide's
 * words, the full text, the views and the reviews are left empty here.
 */
function caption(entry: ReelEntry, where: WhereAbouts, key: string, rating?: number): Html {
  const liked = isLiked(key);
  return html`<div class="k9cap"><button class="k10grab" aria-label="Close" ${tap('v339Close')}></button><div class="k10r1">${
    entry.nw && html`<em>NEW</em>`
  }<span></span><button class="k6lk" data-lk="${key}" aria-label="Like ${entry.title}" aria-pressed="${String(liked)}" ${tap('v31Like', key, self)}>${IGI.heart(
    liked,
  )}<span>${v31N(countsOf(key).likes)}</span></button>${mainAction(entry, where)}</div><div class="k9crew">${crew(where.item)}</div><button class="k9who" ${tap('v336Prof', entry.k)}><b>${
    entry.title
  }</b><span>${subLine(entry, where, rating)}</span></button>${
    where.item?.cat === 'food' &&
    html`<p class="k9when" data-dish="${where.item.id}">${k31Hours(providerOf(where.item.shop?.slug ?? ''))}</p>`
  }<button class="k9line" ${tap(
    'v339Open',
    self,
    false,
  )}><span class="k6st"></span><i>… more</i></button><div class="k9full"></div>${tags(entry)}<p class="k6vw" aria-label="Views"></p><div class="k9said" data-said="${key}" data-title="${
    entry.title
  }"></div></div>`;
}

const button = (icon: Html, name: Word | Html, action: Html, extra: Html | false = false): Html =>
  html`<button ${extra} ${action}>${icon}<span>${label(name)}</span></button>`;

/** What plans call a listing, a business and an area. */
export const PICKED_AS: Record<ReelEntry['t'], string> = { item: 'it', vendor: 'shop', place: 'v9' };

export const planWord = (on: boolean): Word => (on ? 'In my plan' : 'Add to Plan');

function actions(entry: ReelEntry, { xy, walk, place }: WhereAbouts, key: string, rating?: number): Html {
  const site = place?.her !== undefined;
  // Heritage sites keep their plan in V336 under the reel's key, everything else is asked for by
  // its type and id, so the two must not be mixed.
  const on = site ? V336.plan[key] === true : isPicked(PICKED_AS[entry.t], entry.id);
  const way = walk ? 'Walk me there' : 'Get me there';
  // The star and the comment button both lead to reviews, by different ways: the star calls
  // v336Reviews, the comment button opens the text of this page and scrolls down to them. The way
  // there is shown only with a known position, and not for a topic.
  return html`<div class="k9side">${button(IGI.star(Boolean(rating)), rating ? html`${tenths(rating)}` : 'New', tap('v336Reviews', key, entry.title), html`aria-label="Rating"`)}${button(
    IGI.comment(),
    'Reviews',
    tap('v339Open', self, true),
    html`data-ck="${key}"`,
  )}${xy && !place?.topic && button(ki(walk ? 'walk' : 'boat'), way, tap('v336Go', entry.k))}${button(
    ki('plan'),
    planWord(on),
    tap('v336Plan', entry.k, self),
    html`class="k9pl" data-plan="${entry.k}" aria-pressed="${String(on)}" aria-label="Add ${entry.title} to my plan"`,
  )}${button(IGI.send(), 'Share', tap('v31Share', entry.t, entry.id, entry.title))}${button(IGI.more(), html``, tap('v336More', entry.k), html`class="k9more" aria-label="More"`)}</div>`;
}

export function v336Page(entry: ReelEntry): Html {
  const key = v31K(entry);
  const where = v336Geo(entry);
  // Stars from the counts go before the rating that came with the entry.
  const rating = starsOf(key) ?? entry.rating;
  return html`${media(entry)}${caption(entry, where, key, rating)}${actions(entry, where, key, rating)}`;
}

/** What is said about an entry when its pictures say nothing themselves. */
export function entryText(entry: ReelEntry): string {
  const { item, shop, place } = v336Geo(entry);
  // Only a missing text passes the question on; an empty one counts as the answer.
  return item?.desc ?? place?.about ?? shop?.tagline ?? shop?.bio ?? '';
}

/** The words to a slide. */
export function slideText(entry: ReelEntry, at: number): Html {
  const slides = v336Media(entry);
  // A reel without slides gives an empty object here, so its words come from the entry.
  const { t, d, c, sim } = slides[at] ?? {};
  // A slide without words borrows those of the entry if it is the first, or if no slide has any.
  // With words on the third of three slides only, the first shows the entry's text, the second
  // nothing and the third its own.
  const words = d || (at === 0 || !slides.some(one => one.d) ? entryText(entry) : '');
  return html`${t && t !== entry.title && html`<b>${t}</b>`}${words && html`<p>${words}</p>`}${
    c && html`<small>${sim && html`Similar photo · `}📷 ${c}</small>`
  }${slides.length > 1 && html`<small>${at + 1} / ${slides.length}</small>`}`;
}
