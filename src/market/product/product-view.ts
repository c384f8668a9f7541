/*
 * Draws the page of one product as markup from two things: the catalogue item, and the state of
 * the open page with its details, options, chosen option and quantity. Small functions each return
 * one block, or something empty when it does not apply; parts puts them in order, and page wraps
 * each one and adds the foot for buying. Nothing is changed here: the buttons carry named
 * operations, and what they do shows when the page is drawn again. The cart is read too, since a
 * product that lies in it gets another foot.
 */
import './product.css';
import { K27_HEART, v30IsSaved } from '../../places/card/saved';
import { isFollowed } from '../../places/card/social';
import { buying, soldOut, unitText } from '../../places/catalogue/buying';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { licencePlace } from '../../places/licences/numbers';
import { listingArt, photosOf } from '../../places/listing-art/listing-art';
import { k25MarksHTML } from '../../places/marks/marks';
import { fullPage } from '../../places/page/full-page';
import { teamOnly } from '../../places/page/team-only';
import { beforeOffer, lessOffer } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, type Part } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { stepper } from '../../shell/parts/stepper';
import { sheetBehind } from '../../shell/sheets/sheet-stack';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { alsoSaid } from '../booking/asked-of';
import { gift, question } from '../booking/booking-extras';
import { lineOf } from '../cart/cart';
import { v346IsKitchen } from '../food/kitchens';
import { reviewBox } from '../reviews/review-box';
import { v337Prods } from '../shop/products';
import { madeHere, priceOf, tile } from '../shop/tiles';
import type { Variant } from '../state';
import { attributeRows, firstFacts } from './details';
import { v344With } from './goes-with';
import type { OpenProduct } from './state';

/** The page of a product, from top to bottom. */

const plain = (name: string): string => name.replaceAll("'", '');

/**
 * Falls back to drawn art when there is no photo. Only the first photo carries the name as its
 * alternative text and loads at once; the later ones load lazily. Sharing uses the server's id
 * where there is one, else the local id.
 */
const photos = (item: CatalogueItem): Html => {
  const { id, srvId, name } = item;
  const all = photosOf(item);
  const saved = v30IsSaved('item', id);
  return html`<div class="pr-p"><div class="pr-ps">${
    all.length
      ? all.map(
          (photo, i) =>
            html`<img src="${photo}" alt="${i === 0 && name}" ${i > 0 && html`loading="lazy"`} data-lost="remove" data-of="${id}">`,
        )
      : listingArt(item)
  }</div><div class="pr-on"><button aria-label="Save ${name}" data-sv="item:${id}" class="k27hrt" aria-pressed="${String(saved)}" ${tap('v40Save', 'item', id)}>${K27_HEART(
    saved,
  )}</button><button aria-label="Share" ${tap('shareThing', 'item', String(srvId ?? id), plain(name))}>${ki('share')}</button></div></div>`;
};

/**
 * The order of the checks decides: sold out comes before made to order, and that before any count.
 * A stock of 3 reads "3 in stock", while 4 or an unknown stock reads just "In stock".
 */
function stockText(item: CatalogueItem): Html {
  if (soldOut(item)) return html`<span class="x-tag bad">Sold out</span>`;
  if (item.mto) return html`<span class="x-tag gold">Made to order, so it takes a few days</span>`;
  return item.stock !== undefined && item.stock <= 3
    ? html`<span class="x-tag gold">${item.stock} in stock</span>`
    : html`<span class="x-tag good">In stock</span>`;
}

function seller({ shop, sub, area }: CatalogueItem): Html {
  // Without a slug there is no shop page to open or follow, so only the subtitle and area are
  // drawn.
  const on = shop?.slug ? isFollowed(shop.slug) : false;
  return html`${
    shop?.slug &&
    html`<div class="pr-by"><button class="link" ${tap(fullPage('shop', shop.slug))}>by ${shop.name} ›</button><button class="v40-f shop" data-fol="${shop.slug}" aria-pressed="${String(on)}" ${tap(
      'v31Follow',
      shop.slug,
      self,
    )}>${on ? html`Following` : html`Follow this shop`}</button></div>`
  }<p class="mut">${joined(serverText(sub), area)}</p>`;
}

const price = (item: CatalogueItem, delta: number): Html => {
  // The struck price rises by the whole surcharge of the option: with one of 200 it stands 200
  // higher, whatever the offer. It is shown only for a priced item with an offer above zero.
  const full = beforeOffer(item) + delta;
  return html`<p class="pr-m"><b>${priceOf(item, delta)}</b>${
    item.price > 0 && (item.offer ?? 0) > 0 && html` <s>${money(full)}</s>`
  }${item.price > 0 && item.unit && html` <span class="mut">${unitText(item.unit)}</span>`}</p>`;
};

/**
 * Only the plus is added by hand, so 200 gives " (+KES 200)". Zero gives nothing, which still
 * matters after the caller's own check, as an offer can bring a surcharge down to zero.
 */
const change = (delta: number): string => (delta ? ` (${delta > 0 ? '+' : ''}${money(delta).trim()})` : '');

/**
 * Only a stock of exactly 0 disables an option; one without a stock figure can still be chosen.
 * With nothing chosen, no button is pressed.
 */
const options = (variants: readonly Variant[], chosen: Variant | null, { offer }: CatalogueItem): Html =>
  html`<fieldset class="chooser pr-o"><legend>Option</legend>${variants.map(
    ({ id, name, price_delta = 0, stock }) =>
      html`<button type="button" aria-pressed="${String(id === chosen?.id)}" ${stock === 0 && 'disabled'} ${tap('chooseOption', id)}>${name}${price_delta !== 0 && html`<span>${change(lessOffer(price_delta, offer))}</span>`}${stock === 0 && html` — sold out`}</button>`,
  )}</fieldset>`;

const prescription = ({ shop }: CatalogueItem): Html =>
  html`<aside class="x-rx warn"><p><b>Prescription only.</b> ${
    shop?.name
      ? html`It is shown so you know the pharmacy has it. Take your prescription to ${shop.name}; it is not sold in the app.`
      : html`It is shown so you know the pharmacy has it. Take your prescription to the pharmacy; it is not sold in the app.`
  }</p></aside>`;

/** How many, and into the cart: always under the thumb. */
function foot(item: CatalogueItem, open: OpenProduct): Html {
  // A line in the cart takes precedence over the quantity held by the open page, so the stepper
  // shows what will really be bought.
  const line = lineOf(item.id)?.line;
  // No quantity is assumed when the page has none: the stepper shows "?", the foot asks how many,
  // and adding stays disabled until a number is set.
  const asks = !line && !open.q;
  // For a product in the cart, the button closes the sheet first and then opens the checkout.
  // Otherwise it adds, unless the item is sold out, has no price, lacks a quantity, or has options
  // of which none is chosen.
  const main = line
    ? html`<button class="btn" ${tap(call('closeSheet'), call('v42Checkout'))}><span><i>${html`In your cart ✓`} ·</i> <i>${html`View cart ›`}</i></span></button>`
    : html`<button class="btn gold" ${(soldOut(item) || !item.price || asks || allGone(open)) && 'disabled'} ${tap('v337PAdd')}>Add to cart</button>`;
  return html`<div class="ct-f pr-f">${asks && html`<p>${dotted(html`<span class="bad">How many</span>`, html`“${alsoSaid(item)}”`)}</p>`}${stepper(line?.qty ?? (open.q || '?'), tap('v337PQ', -1), tap('v337PQ', 1))}${main}</div>`;
}

/**
 * A product without options passes; one with options needs a chosen one before it can be added.
 */
const allGone = ({ P: { variants }, v }: OpenProduct): boolean => variants.length > 0 && !v;

/** Beside its being brought, or as the only way. */
function pickedUp(where: string, isOther: boolean): Html {
  // The flag is true when the item can also be carried to the buyer, which turns the sentence into
  // an alternative. An empty place still leaves a full sentence.
  if (!isOther) return where ? html`You collect it: ${where}` : html`You collect it at the shop`;
  return where ? html`Or pick it up at ${where}.` : html`Or pick it up.`;
}

const ways = (item: CatalogueItem): Html => {
  const { shop, area, ships, srvId } = item;
  // Written for the middle of a sentence: "Weavers · Shela" becomes "Weavers, Shela".
  const where = joined(shop?.name, area).replace(' · ', ', ');
  // Each way is tested by itself, so several can stand in the list. The buttons that lead to an
  // order need the server's id and are left out without it; the line for made to order goes
  // altogether.
  return html`<section class="pr-x">${v341H('How you get it')}<ul class="pr-w">${
    comesBy(item, 'carried') &&
    html`<li>${ki('donkey')}<span>Brought to where you are, or sent to where you will be (your sail, your stay), by the Marhalo Zandrel delivery team. You see the price before you pay.</span></li>`
  }${
    // Nobody picks a meal up at the kitchen.
    !v346IsKitchen(item) &&
    comesBy(item, 'pickup') &&
    html`<li>${ki('shop')}<span>${pickedUp(where, comesBy(item, 'carried'))}</span></li>`
  }${
    ships &&
    html`<li>${ki('box')}<span>${comesBy(item, 'abroad') ? html`Sent to your home in Kenya or abroad.` : html`Sent to your home in Kenya.`} ${
      srvId !== undefined && html`<button class="link" ${tap('v337Ship', srvId)}>Ship it home ›</button>`
    }</span></li>`
  }${
    item.mto &&
    srvId !== undefined &&
    html`<li>${ki('star')}<span>Made to your measures and wishes, too. <button class="link" ${tap('v337Ship', srvId)}>Order your own version ›</button></span></li>`
  }</ul></section>`;
};

/**
 * A shop with a slug is asked in a chat. Without one, the question needs the server's id, and with
 * neither there is no button.
 */
const ask = (item: CatalogueItem): Html | false =>
  item.shop?.slug
    ? html`<button class="btn wide" ${tap('chatStart', item.shop.slug, plain(item.shop.name))}>${
        item.shop.name ? html`Ask ${item.shop.name} a question` : html`Ask the shop a question`
      }</button>`
    : item.srvId !== undefined && question(item);

const MORE = 6;

function moreFrom({ id, shop }: CatalogueItem): Html | false {
  // Compared by slug, so an item without one gets an empty list rather than all other items that
  // lack one. A non-empty list therefore proves that the shop and its slug exist, which the link
  // below relies on.
  const others = shop?.slug ? v337Prods().filter(one => one.shop?.slug === shop.slug && one.id !== id) : [];
  return (
    others.length > 0 &&
    html`<section class="pr-x">${v341H(
      shop?.name ? html`More from ${shop.name}` : html`More from this shop`,
      html`<button ${tap(fullPage('shop', shop!.slug))}>The shop ›</button>`,
    )}<div class="pr-row hscroll">${others
      .slice(0, MORE)
      .map(one =>
        tile(one, call('v337Product', one.id), html`<span class="sz-m">${priceOf(one)}</span>`),
      )}</div></section>`
  );
}

/** Who stands behind it. */
const maker = ({ shop, zandrel, area }: CatalogueItem): Html | false =>
  shop?.name !== undefined &&
  html`<aside class="x-aside pr-k"><span><small>${zandrel ? html`Made in Zandrel by` : html`Sold by`}</small><b>${shop.name}</b><small>${area}</small></span>${
    shop.slug && html`<button class="btn" ${tap(fullPage('shop', shop.slug))}>Meet the maker</button>`
  }</aside>`;

/** Its parts in their order; each keeps its place when the page is drawn again, also while it is empty. */
const parts = (item: CatalogueItem, { D, P, v }: OpenProduct): Part[] => [
  sheetBehind('k7shop') && html`<button class="link" ${tap('v337ShopBack')}>‹ Shop Zandrel</button>`,
  teamOnly(item),
  photos(item),
  html`<p class="x-tags">${item.zandrel && madeHere()}${stockText(item)}</p><h2>${item.name}</h2>`,
  seller(item),
  price(item, v?.price_delta ?? 0),
  P.variants.length > 0 && options(P.variants, v, item),
  P.size_guide && html`<button class="link" ${tap('showSizeChart')}>Size guide</button>`,
  firstFacts(item, D),
  item.rx ? prescription(item) : gift(D, item.id),
  ways(item),
  item.desc && html`<p class="x-text">${item.desc}</p>`,
  attributeRows(D),
  P.returns && html`<section class="pr-x">${v341H('Returns')}<p>${wholeText(P.returns)}</p></section>`,
  ask(item),
  reviewBox(item),
  moreFrom(item),
  v344With(item),
  maker(item),
  licencePlace(item.shop?.slug),
  k25MarksHTML(item.srvId),
];

/**
 * An empty part still gets its own div, so the parts after it do not move up. The foot stays
 * outside that list, and is missing when the item cannot be bought at all, as opposed to being
 * there with its button disabled.
 */
export const page = (item: CatalogueItem, open: OpenProduct): Html =>
  html`<article id="k7p" data-id="${item.id}">${parts(item, open).map(
    part => html`<div>${part}</div>`,
  )}${buying(item) !== 'no' && foot(item, open)}</article>`;
