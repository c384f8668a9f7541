/*
 * Draws the sheet of a business from what the server says of it, or from what the phone keeps when
 * there is no network, and makes two quick lists from the phone's own data. openShop puts up a
 * waiting sheet, reads the business and then shows page in its place. The page read last is held
 * with its time in a shared variable, from which shopAgain can draw the open sheet again even if a
 * new read fails. The quick lists hand provNow a callback that draws them anew, but only while
 * they are still open.
 */
import './business.css';
import { llXY } from '../../map/units';
import { accountComes } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { api, img } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html, join, nothing, type Part } from '../../shell/markup';
import { call, tap, tellsHour } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead, tag, tags } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet, shownPart, stillOpen } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { langWord } from '../../shell/text/languages';
import { money } from '../../shell/text/money';
import { k29T, serverText } from '../../shell/text/words';
import { pictureRow } from '../card/row';
import { stars } from '../card/stars';
import { unitText } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { itemBySrv } from '../catalogue/find';
import { hoursText, k31Hours, openingMark, openingOf, openingText } from '../catalogue/opening-shown';
import { v35Seen } from '../catalogue/phone-lists';
import { isOld, providerOf, provNow } from '../catalogue/providers';
import { CAT_OK } from '../catalogue/tables';
import { photoRow } from '../lightbox/photo-row';
import { listingPicture } from '../listing-art/listing-art';
import { pictureOf } from '../listing-art/picture-of';
import { isForMany, sumLine } from '../prices/first-sum';
import { beforeOffer } from '../prices/price';
import { qzItemUrl, webBase } from '../sharing/links';
import type { CatalogueItem, Provider, ProviderListing, ProviderPage } from '../types';

/** The page of a business, and the two quick lists of those that are open. */

const plain = (name: string): string => name.replaceAll("'", '');

/**
 * A code without a word of its own is shown as it is, so the language does not vanish from the
 * line.
 */
function languageName(code: string): string {
  const name = langWord(code);
  return name ? k29T(name) : code;
}

/**
 * Where openingOf gives undefined there is no tag at all, rather than one that says closed. Any
 * answer other than open is drawn as bad.
 */
function openTag(shop: Provider, read?: number): Html | false {
  const opening = openingOf(shop, read);
  return opening !== undefined && tag(openingText(shop, opening)!, opening === 'open' ? 'good' : 'bad');
}

/**
 * A missing count is taken as 0, and 0 is not shown.
 */
const following = ({ followers = 0 }: Provider): Html | false =>
  followers > 0 && html`${followers} following`;

const head = (shop: ProviderPage, read?: number): Html =>
  html`${shop.cover && html`<img class="x-cover" src="${img(shop.cover)}" alt="" data-lost="remove">`}${sheetHead(
    shop.name,
    {
      picture:
        shop.logo &&
        html`<img class="x-logo56" src="${smallPhoto(img(shop.logo))}" alt="" data-lost="remove">`,
      sub: html`${shop.tagline && html`${shop.tagline}<br>`}${dotted(
        serverText(shop.kind),
        shop.area,
        stars(shop.rating, shop.reviews),
        following(shop),
      )}`,
    },
  )}${tags(shop.verified && tag(html`✓ Verified`, 'gold'), openTag(shop, read), shop.hours && html`<small class="mut">${hoursText(shop.hours)}</small>`)}`;

const special = ({ text, photo }: NonNullable<Provider['special']>): Html =>
  html`<aside class="ck-e x-special">${photo && html`<img src="${smallPhoto(img(photo))}" alt="" data-lost="remove">`}<p><b>★ TODAY'S SPECIAL</b> ${text}</p></aside>`;

/**
 * One day of rest has the same day at both ends and is written as a single date.
 */
const closure = ({ from, to, note }: { from: string; to: string; note?: string }): Html =>
  html`<p class="bad">${dotted(from === to ? html`🚫 Closed ${nice(from)}` : html`🚫 Closed ${nice(from)} → ${nice(to)}`, note)}</p>`;

/** Nobody writes to their own business. */
const toMessage = ({ slug, name }: ProviderPage): Html | false =>
  SV.shops.every(own => own.slug !== slug) &&
  html`<button class="btn wide" ${tap('chatStart', slug, plain(name))}>💬 Message ${name}</button>`;

function way(shop: ProviderPage): Html {
  // Both coordinates are needed; null and undefined count as missing, while a latitude of 0 is a
  // real value. Without them x is 0, and the button for the way, which asks for x above 0, stays
  // away.
  const [x, y] = shop.lat != null && shop.lng != null ? llXY(shop.lat, shop.lng) : [0, 0];
  return html`<div class="x-stack">${toMessage(shop)}${
    shop.building &&
    html`<button class="btn wide" ${tap(call('closeSheet'), call('bldFly', shop.building))}>📍 Find us · building ${shop.building}</button>`
  }${
    x > 0 &&
    html`<button class="btn gold wide" ${tap('xRoute', x, y, plain(shop.name))}>🚶 Walk me there</button>`
  }</div>`;
}

/**
 * A tap on WhatsApp runs two actions in order: shopChat reports it to the server without waiting,
 * then waTo gets the number and the greeting.
 */
function buttons(shop: ProviderPage): Html {
  const follows = SV.following.includes(shop.slug);
  const hello = `Hello ${plain(shop.name)}, I found you on Marhalo Zandrel.`;
  return html`<div class="x-buttons"><button class="btn" aria-pressed="${String(follows)}" ${tap('toggleFollow', shop.slug)}>${
    follows ? html`✓ Following` : html`+ Follow`
  }</button>${
    shop.whatsapp &&
    html`<button class="btn" ${tap(call('shopChat', shop.slug), call('waTo', shop.whatsapp, hello))}>💬 WhatsApp</button>`
  }<button class="btn" ${tap('shareThing', 'shop', shop.slug, plain(shop.name))}>Share</button>${
    shop.urls?.path && html`<button class="btn" ${tap('openExt', shop.urls.path)}>Web shop</button>`
  }</div>`;
}

function price({ price: full, offer_pct, unit }: ProviderListing): Html {
  // A price of 0 counts as no price, just like a missing one.
  if (!full) return html`on request`;
  // An offer of 0 or null becomes undefined, so neither the crossed-out price nor the percentage
  // is drawn.
  const off = offer_pct || undefined;
  // Rounded to whole units: 333 with 10 percent off is 299.7 and becomes 300. Within this function
  // the name now is this price and hides the imported clock.
  const now = off ? Math.round((full * (100 - off)) / 100) : full;
  return html`${off && html`<s>${money(full)}</s> `}<span class="${off && 'bad'}">${money(now)}</span>${off && ` −${off}%`}${
    unit && ` ${unitText(unit)}`
  }`;
}

function offerRow(offer: ProviderListing): Html {
  // If the phone has the listing in its catalogue, the row opens it in the app. Otherwise it leads
  // outside, to the offer's own address or to one made from its id.
  const listing = itemBySrv(offer.id);
  const cat = CAT_OK(offer.cat);
  const action = listing ? call('openDetail', listing.id) : call('openExt', offer.url ?? qzItemUrl(offer.id));
  const picture = pictureOf(offer.id, offer.title, cat, smallPhoto(offer.photos?.[0] ?? ''));
  // Beside it what it comes to for those who read it.
  const forThem = listing && isForMany(listing) && sumLine(listing, true);
  return pictureRow(action, { picture, cat, name: offer.title, line: dotted(price(offer), forThem) });
}

function page(shop: ProviderPage, read?: number): Html {
  // The cover stands above the head already, so it is taken out of the gallery.
  const gallery = (shop.gallery ?? []).filter(path => path !== shop.cover);
  const films = (shop.videos ?? []).map(({ url: u, poster }) => ({ u, poster }));
  return html`${head(shop, read)}${shop.special && special(shop.special)}${way(shop)}${photoRow([...gallery, ...films])}${shop.bio && html`<p class="x-text">${shop.bio}</p>`}${tags((shop.amenities ?? []).map(one => tag(`✓ ${serverText(one)}`)))}${
    (shop.languages?.length ?? 0) > 0 && html`<p>🗣 ${shop.languages!.map(languageName).join(', ')}</p>`
  }${(shop.closed ?? []).slice(0, 3).map(closure)}${buttons(shop)}<h3>On offer</h3>${
    shop.items?.length
      ? html`<div class="x-card">${shop.items.map(offerRow)}</div>`
      : empty(html`Nothing listed yet.`)
  }`;
}

/** What the phone itself knows of a business: its row of the list, and its listings. */
function keptPage(slug: string): ProviderPage | undefined {
  // A business missing from the phone's list gives undefined, even if some of its listings are in
  // the catalogue.
  const shop = providerOf(slug);
  const items = DB.items.flatMap(item => {
    // The fields get the names that a listing from the server has, and those without a server id
    // are dropped. The price must be the one before the offer, because the row takes the
    // percentage off itself: 850 with 15 percent off would be cut a second time, to 723.
    const { srvId: id, shop: by, name: title, offer: offer_pct } = item;
    return id && by?.slug === slug ? { ...item, id, title, offer_pct, price: beforeOffer(item) } : [];
  });
  return shop && { ...shop, items };
}

/** `read` says when this was known; what the phone kept is as old as its list. */
const sheet = (shop: ProviderPage, note?: Html, read?: number): Html =>
  html`<div id="shopSheet" data-shop="${shop.slug}" ${tellsHour('shopAgain', shop.slug)}>${note}${page(shop, read)}</div>`;

function failed(slug: string, error: Error): Html {
  // Only a missing network leads to the kept page. Any other error, or a business the phone does
  // not know, ends in a sheet with nothing but the message.
  const kept = noNetwork(error) && keptPage(slug);
  return kept
    ? sheet(kept, html`<p class="x-kept">${error.message}</p>`)
    : html`${sheetHead(html`Business`)}${empty(error.message, false)}`;
}

/**
 * The slug is encoded so that a slash or question mark in it cannot change the path.
 */
const readShop = (slug: string): Promise<ProviderPage> => api('GET', `providers/${encodeURIComponent(slug)}`);

/** The page that was read last, and when. */
let last: { shop: ProviderPage; read: number } | undefined;

/** Draws the open page again as time goes on: it says whether somebody is there now. */
export async function shopAgain(slug: string): Promise<void> {
  // A failed read becomes undefined and leaves the page read last in place, so the sheet can still
  // be drawn for the present hour.
  const shop = await readShop(slug).catch(() => undefined);
  if (shop) last = { shop, read: now() };
  // Looked up only after the read, since the sheet may have been closed or replaced during the
  // wait.
  const page = shownPart('shopSheet');
  // Both the page read last and the sheet on screen must belong to this slug, as another business
  // may have been opened meanwhile. The time of the last read goes along, so older data is not
  // passed off as new.
  if (last?.shop.slug === slug && page?.dataset.shop === slug)
    redraw(page, sheet(last.shop, undefined, last.read));
}

/** Opens the page of a business; without the server what the phone knows of it, else its page on the web. */
export async function openShop(slug: string): Promise<void> {
  // A business that the phone knows goes on even without the server, and failed can then show the
  // kept page. For an unknown one the web page opens, unless accountComes answers yes; then
  // nothing more happens here.
  if (!SV.on && !providerOf(slug)) {
    if (!accountComes()) openExt(`${webBase()}/${slug}`);
    return;
  }
  // Opened before the read so that a tap has an effect at once. What it returns is used after the
  // wait to ask whether this very sheet is still open.
  const loading = openWaiting();
  const content = await readShop(slug).then(
    shop => {
      v35Seen('biz', slug);
      // Counted only after a successful read. It is not awaited and its failure is swallowed, so
      // it neither delays the page nor turns it into an error.
      api('POST', 'track', { kind: 'view', shop: slug }).catch(() => {});
      last = { shop, read: now() };
      return sheet(shop, undefined, last.read);
    },
    (error: Error) => failed(slug, error),
  );
  // Whoever has closed the sheet or gone on does not get it back.
  if (stillOpen(loading)) openSheet(content);
}

/**
 * Nobody waits for this report, and if it fails the chat is not disturbed.
 */
export const shopChat = (slug: string): void =>
  void api('POST', 'track', { kind: 'wa', shop: slug }).catch(() => {});

// ---- the quick lists ----

const shopRow = ({ slug, name, cover, category = 'shop' }: Provider, line: Html, end?: Part): Html =>
  pictureRow(call('openShop', slug), {
    picture: cover && smallPhoto(img(cover)),
    cat: CAT_OK(category),
    name,
    line,
    end,
  });

function listingRow(item: CatalogueItem): Html {
  const { id, cat, name, area, price, halal } = item;
  return pictureRow(call('openDetail', id), {
    picture: listingPicture(item),
    cat,
    name,
    line: dotted(area, price > 0 && sumLine(item, true), halal && html`halal`),
  });
}

/** A row with a second button that shows the house on the map. */
const withFind = (row: Html, building: string): Html =>
  html`<div class="x-row-w">${row}<button class="link" ${tap(call('closeSheet'), call('bldFly', building))}>Find</button></div>`;

/**
 * The sheet must be open and also hold the list in question, since all pages share the one sheet.
 */
const showing = (sheet: string): boolean => isOpen('sheet') && $(sheet) !== null;
/**
 * Tried on kind and name together, so a shop of some other kind gets in when only its name has the
 * word kitchen.
 */
const FOOD = /food|kitchen|restaurant|cafe|chakula/i;

export function openFoodNow(again = false): void {
  // A call to draw again stops here once the list is gone. Without this, news that comes late
  // would bring back a sheet its reader has left.
  if (again && !showing('foodSheet')) return;
  const kitchens = provNow(() => openFoodNow(true)).filter(shop => FOOD.test(`${shop.kind} ${shop.name}`));
  // The filter has made a new array, so the sort does not disturb DB.items. A dish without pop
  // counts as 0 and goes to the end, and the sheet takes the first 14.
  const dishes = DB.items.filter(item => item.cat === 'food').sort((a, b) => (b.pop ?? 0) - (a.pop ?? 0));
  openSheet(
    html`<div id="foodSheet" ${tellsHour('openFoodNow', true)}>${sheetHead(html`🍽 Order food`, {
      sub: html`Swahili kitchens, cafés and seafood — order to collect or for delivery in Shela and Zandrel.`,
    })}<div class="x-card">${kitchens.map(shop =>
      shopRow(shop, dotted(k31Hours(shop), shop.special ? `★ ${shop.special.text}` : shop.area)),
    )}${dishes.slice(0, 14).map(listingRow)}</div></div>`,
  );
}

export function openOpenNow(again = false): void {
  if (again && !showing('openNowSheet')) return;
  // A special is enough to be listed, even outside opening hours; the row then starts with the
  // opening mark, so nobody takes it for open.
  const shops = provNow(() => openOpenNow(true)).filter(shop => openingOf(shop) === 'open' || shop.special);
  const rows = shops.map(shop => {
    const row = shopRow(
      shop,
      dotted(
        // Some stand here for what they have today, and may be closed by now.
        openingOf(shop) !== 'open' && openingMark(shop),
        serverText(shop.kind),
        shop.special && `★ ${shop.special.text}`,
      ),
      shop.building ? nothing : undefined,
    );
    // Only with a building is there something for Find to show on the map. That button stands next
    // to the row and not within it, as the row has a tap of its own.
    return shop.building ? withFind(row, shop.building) : row;
  });
  // An empty list is explained in two ways. With the server there and a list that is not old, no
  // business counts as open or has a special; otherwise the phone cannot know, and the text says
  // so.
  openSheet(
    html`<div id="openNowSheet" ${tellsHour('openOpenNow', true)}>${sheetHead(html`🛍 Open now`, {
      sub: html`Shops, kitchens and captains open right now, and today’s specials.`,
    })}${
      rows.length
        ? html`<div class="x-card">${join(rows)}</div>`
        : empty(
            SV.on && !isOld()
              ? html`Opening hours show here once shops add them on Marhalo Zandrel.`
              : html`Who is open now could not be read. It shows here as soon as there is signal.`,
            html`<button class="btn" ${tap('openShelaDirectory')}>Browse the Shela directory</button>`,
          )
    }</div>`,
  );
}
