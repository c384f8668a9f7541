/*
 * Makes one common record out of listings, printed places, heritage sites, public places and
 * businesses. xPlaceData picks the maker by kind, and each maker looks up its id and gives null
 * when nothing is found. Makers can hand over to one another: a printed place that has moved
 * becomes a public place, and a public place with a claimed business becomes that business. After
 * the maker, withProfile lays the team's texts and photos over public places. A record is made on
 * each call and does not follow later changes of the lists.
 */
import { mcPlaceXY } from '../../map/ground/place-at';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { img } from '../../server/requests/api';
import { nice } from '../../shell/calendar/dates';
import { after, hookPoint } from '../../shell/hooks';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { joined, tenths } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { wayOver } from '../../town/boats/way-over';
import { HERITAGE, herXY } from '../../town/heritage/heritage';
import { apart, xOrigin, xXY } from '../../town/streets/distance';
import { walkMinutes } from '../../town/walking/on-foot';
import type { Word } from '../../words';
import { headLine } from '../card/place-head';
import { stars, wins } from '../card/stars';
import { bookable, forSale } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { hoursText, openingMark } from '../catalogue/opening-shown';
import { xPh } from '../catalogue/photos';
import { PL_CAT } from '../catalogue/place-types';
import { PV, providerOf } from '../catalogue/providers';
import { movedTo, openNow, plFind } from '../catalogue/public-places';
import { CATS, EMO, SM_EMO } from '../catalogue/tables';
import { eventDays } from '../events';
import { listingArt, photosOf } from '../listing-art/listing-art';
import { firstSum } from '../prices/first-sum';
import type { CatalogueItem, Clip, Provider, PublicPlace } from '../types';
import { smById, smMatchItem } from '../village/printed-map';

/** What can be opened as a place: a listing, a printed-map place, a heritage site, a public place, a business. */
type PlaceKind = 'item' | 'sm' | 'her' | 'plc' | 'shop';

/**
 * The file to show is f, and c takes the credit. For a business's photos s is 1 when a credited
 * picture is not from a business that has claimed its page, as shopData works it out.
 */
export interface PlacePhoto {
  f: string;
  c?: string;
  u?: string;
  s?: number;
}

/** The one record from which every place sheet and card is drawn. */
export interface PlaceData {
  name: string;
  cat?: string;
  emo: string;
  /**
   * Null when the position is not known; the map then gets no pin for the open place.
   */
  xy: MapPoint | null;
  /** The first is the big one. */
  photos: PlacePhoto[];
  /** Its drawing, for when there are none. */
  art?: Html;
  clip?: Clip;
  sub?: Html;
  /** The name of its area. */
  area?: string;
  rate?: Html;
  /** Open or closed, price, what is special now. */
  line?: Html | false;
  /** What else one has to know of the price, and the boats there. */
  beside?: Html;
  desc?: string;
  /** To dial, with "+". */
  phone?: string;
  wa?: string;
  /**
   * A listing uses its bare id and a business "shop:" before its slug, so the two stay apart. The
   * other kinds leave it out.
   */
  save?: string;
  /**
   * Missing when there is nothing to book here, as with an unclaimed business.
   */
  book?: Action;
  more?: Action;
  share: Action;
  /** It can be claimed: by the business that is known, if any. */
  claim?: Partial<Provider>;
  /** Facts, shown when there are no photos. */
  info?: [icon: string, text: string][];
  /** The public place that it was made from. */
  _pl?: PublicPlace;
}

const good = (word: Word): Html => html`<b class="good">${label(word)}</b>`;
const bad = (word: Word): Html => html`<b class="bad">${label(word)}</b>`;

/** The look of a heading that takes several lines. */
export const longName = (name: string): string | false => name.length > 36 && 'x-long';

/** Kiswahili names and texts from people are shared as plain text. */
const shared = (kind: string, id: string, name: string): Action =>
  call('shareThing', kind, id, name.replaceAll("'", ''));

/**
 * "2547" and "+2547" both give "+2547"; an empty number gives undefined, so no phone is shown.
 */
const plus = (phone?: string): string | undefined => (phone ? `+${phone.replace(/^\+/, '')}` : undefined);

/** What a listing is, in its own words or else by its category. */
export const kindText = ({ sub, cat }: CatalogueItem): string =>
  serverText(sub || CATS.find(([key]) => key === cat)?.[2] || cat);

/**
 * Compares names by letters and digits alone: "Banana House" and "banana-house" are both
 * "bananahouse", and sellerLink then does not repeat the name after "by".
 */
const bare = (name: string): string => name.toLowerCase().replace(/[^\p{L}\d]/gu, '');

/** Who sells a listing; a tap opens the page with all that they sell. */
export const sellerLink = ({ shop, name }: CatalogueItem): Html | undefined =>
  shop &&
  html`<button class="x-link" ${tap('openShop', shop.slug)}>${
    bare(name) === bare(shop.name) ? html`See the business page` : html`by ${shop.name}`
  }&nbsp;›</button>`;

function itemData(id: string): PlaceData | null {
  const item = DB.items.find(one => one.id === id);
  if (!item) return null;
  // The credit belongs to the listing as a whole, so the same one goes with each of its photos.
  const { s, c } = item.imgCredit ?? {};
  const { sum, of, beside } = firstSum(item);
  const over = wayOver(item);
  // The days pass through a Set, so an event that begins and ends on the same day shows one date
  // and not a range. A price of 0 is left out of the line.
  return {
    name: item.name,
    cat: item.cat,
    emo: EMO[item.cat] ?? '📍',
    xy: xXY(item),
    photos: photosOf(item).map(f => ({ f, c, s })),
    art: listingArt(item),
    clip: item.clips?.[0],
    sub: dotted(wins(item), kindText(item), item.area),
    area: item.area,
    rate: stars(item.rating, item.nReviews),
    line: dotted(
      item.price > 0 && html`<b>${sum}</b>${of && html` <span class="mut">${of}</span>`}`,
      [...new Set(eventDays(item))].filter(Boolean).map(nice).join(' – '),
      item.live && good('● Live now'),
      item.halal && good('Halal'),
    ),
    beside: html`${headLine('beside', beside)}${headLine('beside', over && html`⛵ ${over}`)}`,
    desc: item.desc,
    phone: item.phone,
    save: id,
    book: bookable(item) ? call('openDetail', id) : undefined,
    // The detail of goods is the sheet that puts them into the cart.
    more: item.cat === 'shop' && forSale(item) ? call('v337Product', id) : call('openDetail', id),
    share: shared('place', id, item.name),
  };
}

/**
 * Looks for these words anywhere in the industry: "Food & Drink" can be claimed, "Landmark"
 * cannot.
 */
const CLAIMABLE = /Accommodation|Shop|Food|Service|Wellness/;

function printedData(id: string): PlaceData | null {
  const place = smById(id);
  // An id that the printed map does not know is followed to the public place that it moved to, so
  // older links to it still open.
  if (!place) return publicData(movedTo(id) ?? '');
  const listing = smMatchItem(place);
  const shop = PV.list?.find(one => one.ref === id);
  // Only an explicit false counts as unclaimed. An unclaimed business lends its hours and numbers,
  // but its own words and its page are held back.
  const owned = shop && shop.claimed !== false;
  // A matching listing is booked before the business is. The claim has three outcomes: the
  // business itself when it is unclaimed, an empty object when no business is known but the
  // industry allows one, and undefined otherwise.
  return {
    name: place.name,
    cat: place.industry,
    emo: SM_EMO[place.industry] ?? '📍',
    xy: mcPlaceXY(place),
    photos: printedPhotos(id, shop),
    sub: dotted(html`no. ${place.no} on the Shela map`, label(place.industry)),
    line: shop && dotted(openingMark(shop), hoursText(shop.hours)),
    desc: owned ? shop.tagline || shop.bio : '',
    phone: place.phone || plus(shop?.phone),
    wa: shop?.whatsapp,
    book: listing ? call('openDetail', listing.id) : owned ? call('openShop', shop.slug) : undefined,
    more: call('openShelaPlace', id),
    share: shared('sm', id, place.name),
    claim: shop ? (owned ? undefined : shop) : CLAIMABLE.test(place.industry) ? {} : undefined,
  };
}

/** A business's own photos, else the packaged one. */
function printedPhotos(id: string, shop?: Provider): PlacePhoto[] {
  const packaged = xPh(`sm:${id}`);
  // A cover that carries a credit does not count as the business's own, and the packaged photo is
  // used instead if there is one.
  const own = shop?.cover && !shop.photo_credit;
  const first = own ? [{ f: img(shop.cover!) }] : packaged ? [packaged] : [];
  // Four gallery pictures at most, so with the first there are never more than five.
  const more = shop && shop.photo_credit == null ? (shop.gallery ?? []).slice(0, 4) : [];
  return [...first, ...more.map(path => ({ f: img(path) }))];
}

const SITE_EMO: Record<string, string> = {
  fort: '🏰',
  museum: '🏛',
  mosque: '🕌',
  ruins: '🗿',
  ruin: '🗿',
  house: '🏠',
  tomb: '🕌',
  beach: '🏖',
  door: '🚪',
};

function siteData(id: string): PlaceData | null {
  // The name serves as the id, also in the key of the photo and in the shared link, so renaming a
  // site breaks all of these.
  const site = HERITAGE.find(one => one.n === id);
  if (!site) return null;
  const photo = xPh(`her:${id}`);
  return {
    name: site.n,
    cat: 'history',
    emo: SITE_EMO[site.t] ?? '🏛',
    xy: herXY(site),
    photos: photo ? [photo] : [],
    sub: html`Heritage · Zandrel Old Town, UNESCO World Heritage`,
    area: 'Zandrel Old Town',
    desc: k29T(site.d),
    share: call('shareThing', 'walk', site.n, site.n),
  };
}

function howFar(at: MapPoint, place: PublicPlace): string {
  const from = xOrigin();
  const metres = apart(from, at);
  // No distance, or one of 0, gives the coordinates instead.
  if (!metres) return `${place.lat.toFixed(5)}, ${place.lng.toFixed(5)}`;
  // 234 m reads "230 m" and 1234 m reads "1.2 km". The limit is tested before rounding, so 996 m
  // reads "1000 m".
  const away = metres < 1000 ? `${Math.round(metres / 10) * 10} m` : `${tenths(metres / 1000)} km`;
  const minutes = walkMinutes(from, at);
  return joined(k29T('{1} away', away), minutes && k29T('about {1} min walk', minutes));
}

/**
 * A source that mentions OpenStreetMap is replaced by the full credit line; others are shown as
 * they are.
 */
const SOURCE = (source: string): string =>
  source.includes('OpenStreetMap')
    ? k29T('Map data © OpenStreetMap contributors — the team checks it on the ground')
    : source;

function publicData(id: string): PlaceData | null {
  const place = plFind(id);
  if (!place) return null;
  const shop = place.shop && providerOf(place.shop.slug);
  // The claim is read from the place's own entry, and the business must be known too. Otherwise
  // the place keeps its own name and the business adds only a cover, a booking or a claim.
  if (shop && place.shop!.claimed) return shopData(shop.slug);
  const xy = llXY(place.lat, place.lng);
  // Rows without a text are filtered out below. The first and the distance always have one, so the
  // facts are never empty.
  const info: [string, string | false | undefined][] = [
    ['📍', joined(serverText(place.kind), place.area) || k29T('On the map')],
    ['🕒', hoursText(place.hours)],
    ['📞', plus(place.phone)],
    ['🧭', howFar(xy, place)],
    ['ℹ️', place.source && SOURCE(place.source)],
  ];
  // openNow is held against true and against false, because it may also not know; then neither
  // mark appears and only the hours remain.
  return {
    name: wholeText(place.name),
    cat: place.cat,
    emo: place.emoji || '📍',
    xy,
    photos: shop?.cover ? [{ f: img(shop.cover), c: shop.photo_credit, s: shop.photo_credit ? 1 : 0 }] : [],
    sub: dotted(serverText(place.kind || PL_CAT[place.cat] || 'Place'), place.area),
    area: place.area,
    line: dotted(
      openNow(place) === true && good('Open now'),
      openNow(place) === false && bad('Closed now'),
      hoursText(place.hours),
    ),
    desc: place.note,
    phone: plus(place.phone),
    info: info.filter((row): row is [string, string] => Boolean(row[1])),
    book: shop && shop.claimed !== false ? call('openShop', shop.slug) : undefined,
    claim: shop?.claimed === false ? shop : undefined,
    share: call('shareThing', 'walk', place.name, place.name),
  };
}

function shopData(slug: string): PlaceData | null {
  const shop = providerOf(slug);
  if (!shop) return null;
  const { photo_credit: credit, claimed } = shop;
  // Repeats go before the cut, so they take no place among the five: cover a with gallery b, a
  // gives a, b.
  const files = [...new Set([shop.cover, ...(shop.gallery ?? [])])].filter(Boolean).slice(0, 5) as string[];
  // Without a mark for open or closed the hours are left out as well.
  const open = openingMark(shop);
  // Today's special stands in for the tagline, and the tagline for the bio.
  return {
    name: shop.name,
    cat: 'shop',
    emo: '🏪',
    xy: shop.lat != null && shop.lng != null ? llXY(shop.lat, shop.lng) : null,
    photos: files.map(file => ({ f: img(file), c: credit, s: credit && !claimed ? 1 : 0 })),
    sub: dotted(serverText(shop.kind), shop.area),
    rate: stars(shop.rating, shop.reviews),
    line: open && dotted(open, hoursText(shop.hours)),
    desc: shop.special ? k29T('★ Today: {1}', shop.special.text) : shop.tagline || shop.bio,
    phone: plus(shop.phone),
    wa: shop.whatsapp,
    save: `shop:${slug}`,
    book: claimed === false ? undefined : call('openShop', slug),
    more: call('openShop', slug),
    share: shared('shop', slug, shop.name),
    claim: claimed === false ? shop : undefined,
  };
}

/**
 * The type demands a maker for each kind. xPlaceData is called with plain strings, and one that is
 * not in this table ends as null.
 */
const MAKE: Record<PlaceKind, (id: string) => PlaceData | null> = {
  item: itemData,
  sm: printedData,
  her: siteData,
  plc: publicData,
  shop: shopData,
};

/** The record of a place; none when it is unknown or gone. */
export const xPlaceData = hookPoint(
  'xPlaceData',
  (kind: string, id: string): PlaceData | null => MAKE[kind as PlaceKind]?.(id) ?? null,
  ['place profile', 'visitor notes'],
);

// ---- what the team has written about a public place, and what visitors should know ----

function withProfile(data: PlaceData | null, kind: string, id: string): PlaceData | undefined {
  // Undefined leaves the record as the maker made it, which is what happens for the other kinds.
  const place = kind === 'plc' && data ? plFind(id) : undefined;
  if (!place || !data) return undefined;
  // "Old" with the visiting note "Ask the keeper" becomes two paragraphs, the second beginning
  // "Visiting:". Missing texts leave no gap.
  const texts = [place.about, place.visit && k29T('Visiting: {1}', place.visit), place.note].filter(Boolean);
  // Spread first, so that the team's photos and texts win. Their photos replace the others and are
  // not added to them.
  return {
    ...data,
    photos: place.photos?.length ? place.photos.map(path => ({ f: img(path) })) : data.photos,
    desc: texts.length ? texts.join('\n\n') : data.desc,
    _pl: place,
  };
}

/**
 * Until this has run, public places come without the texts and photos of the team.
 */
export function installPlaceData(): void {
  after('xPlaceData', 'place profile', withProfile);
}
