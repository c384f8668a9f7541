/*
 * Lists the town's pharmacies with distance, opening and phone, and below them their products,
 * grouped by shelf and narrowed by a search. HELP is the shared state: typing writes HELP.search,
 * and drawShelves builds its markup anew from HELP.last and HELP.search. Handlers therefore change
 * the state first and leave the redraw to drawHelp. Products carry server ids while the cart holds
 * catalogue ids, so itemBySrv translates between them wherever the two meet.
 */
import { itemBySrv } from '../../places/catalogue/find';
import { openOrWhen } from '../../places/catalogue/opening-shown';
import { groupBy } from '../../places/feed/group-by';
import { fullPage } from '../../places/page/full-page';
import { fits, readWords } from '../../places/search/fits';
import { V30 } from '../../places/state';
import { img } from '../../server/requests/api';
import { after } from '../../shell/hooks';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, drawAround } from '../../shell/page';
import { dial } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { drawHelp } from './help-now';
import { type Mapped, nightLine, pharmacies } from './nearby';
import { away } from './parts';
import { HELP } from './state';
import type { HealthNow, PharmacyProduct } from './types';

/** What the pharmacies have, shelf by shelf. */

const SHELVES = [
  'Skin care',
  'Hygiene',
  'Pharmacy',
  'First aid',
  'Mother & baby',
  'Supplements',
  'Medical devices',
  'Animal health',
];

/**
 * A listed shelf gets its index, any other the number after the last one. 'First aid' is at 3, so
 * 3 + 1 - 1 = 3; an unlisted name gives -1 + 1 = 0, falls through to 8 + 1, and ranks 8.
 */
const rank = (shelf: string): number => (SHELVES.indexOf(shelf) + 1 || SHELVES.length + 1) - 1;

/** The products that fit a search in any of the languages, by their shelves. */
export function onShelves(
  products: readonly PharmacyProduct[],
  search: string,
): [shelf: string, products: PharmacyProduct[]][] {
  // The shelf name goes in twice, as the server sent it and as serverText gives it, so either
  // wording finds the product. The seller's name counts too.
  const found = products.filter(({ title, sub = '', by }) =>
    fits([title, sub, serverText(sub), by].join(' '), search),
  );
  // Products without a shelf, or with an empty one, gather under 'Other'. That is not in SHELVES,
  // so it ranks 8 like other unlisted shelves, and localeCompare puts those in alphabetical order
  // among themselves.
  return [...groupBy(found, ({ sub }) => sub || 'Other')].sort(
    ([a], [b]) => rank(a) - rank(b) || a.localeCompare(b),
  );
}

/** What a product has instead of a button, or the button. */
function buy({ id, rx, out }: PharmacyProduct): Html {
  // Checked before the stock: a prescription product that is also out still shows the prescription
  // note.
  if (rx) return html`<small class="hn-note">Bring your prescription</small>`;
  if (out) return html`<small class="hn-note">Out of stock</small>`;
  const item = itemBySrv(id);
  // Cart lines are compared by catalogue id, not by the product's server id. A product this phone
  // does not know yet gets the active button, and v335Cart deals with it.
  return V30.cart.some(line => line.id === item?.id)
    ? html`<button class="btn" disabled>In your cart ✓</button>`
    : html`<button class="btn gold" ${tap('v335Cart', id)}>Add to cart</button>`;
}

const tile = (product: PharmacyProduct): Html => {
  const { id, title, by, slug, photo, price } = product;
  // The seller's link closes the sheet before it opens the shop page. The price is tested against
  // undefined, so a price of 0 is still shown.
  return html`<li><button class="hn-pic" ${tap('v334Book', id)}>${
    photo &&
    html`<img src="${smallPhoto(img(photo))}" alt="" loading="lazy" decoding="async" data-lost="remove">`
  }<b>${title}</b></button><button class="x-link" ${tap(call('closeSheet'), fullPage('shop', slug))}>${by} ›</button>${
    price !== undefined && html`<span>${money(price)}</span>`
  }${buy(product)}</li>`;
};

/**
 * Tells a search without a match from an answer that held no products at all; only the first is
 * worth another word.
 */
const nothingThere = ({ products }: HealthNow): Html =>
  html`<p class="mut">${
    products.length
      ? html`No pharmacy has this. Try another word.`
      : html`No pharmacy has listed products yet. They appear here as soon as a licensed pharmacy adds them.`
  }</p>`;

const shop = (one: Mapped): Html => {
  const { name, km, area, phone, place } = one;
  return html`<li><span><button class="x-link" ${tap(call('closeSheet'), call('xPlace', 'plc', place))}>${name} ›</button><small>${dotted(
    away(km),
    area,
    openOrWhen(one),
  )}</small></span>${phone && dial(phone, html`Call`, name)}</li>`;
};

/** The pharmacies of the town, and below them what they have on their shelves. */
function shelves(known?: HealthNow): Html {
  const shops = pharmacies();
  const there = html`${nightLine(shops)}${shops.length > 0 && html`<ul class="hn-call hn-rx">${shops.map(shop)}</ul>`}`;
  // Before any answer the shops stand alone, without search field or shelves.
  if (!known) return there;
  // Chips and headings are both drawn from this one list, so the index in a chip's tap matches the
  // id k335g plus index of its heading. Sorting or filtering only one of them would send taps to
  // the wrong shelf.
  const all = onShelves(known.products, HELP.search);
  return html`${there}${searchField('Search the pharmacies', on('input', 'searchHelp', value), {
    value: HELP.search,
    placeholder: 'Sunscreen, plasters, baby oil…',
  })}${
    all.length > 1 &&
    html`<div class="hscroll chip-row">${all.map(
      ([shelf, products], at) =>
        html`<button ${tap('v335Shelf', at)}>${serverText(shelf)}<i>${products.length}</i></button>`,
    )}</div>`
  }${all.map(
    ([shelf, products], at) =>
      html`<h3 id="k335g${at}">${serverText(shelf)}</h3><ul class="k335pr">${products.map(tile)}</ul>`,
  )}${
    all.length === 0
      ? nothingThere(known)
      : html`<p class="mut">Add from any pharmacy: you pay once, each pharmacy is paid for its own items, and the delivery team collects them and brings one package.</p>`
  }`;
}

/** Whoever types on goes on typing. */
export const drawShelves = (list: Element): void => drawAround(list, shelves(HELP.last));

const PAUSE = 350;
let typing: ReturnType<typeof setTimeout> | undefined;

export function searchHelp(typed: string): void {
  // Stored at once, before the pause, so a redraw for another reason in the meantime already uses
  // the new words.
  HELP.search = typed;
  // Each keystroke cancels the one before: "oil" typed quickly starts three timers, and only the
  // last one draws, 350 ms after the "l".
  clearTimeout(typing);
  typing = setTimeout(() => void readWords().then(drawHelp), PAUSE);
}

/**
 * The index holds for the shelves as they are drawn now; when the heading is gone, nothing
 * happens.
 */
export const v335Shelf = (at: number): void =>
  $(`k335g${at}`)?.scrollIntoView({ behavior: 'smooth', block: 'start' });

/** Puts a product into the cart; one that this phone does not know yet has its page. */
export function v335Cart(id: number): void {
  const item = itemBySrv(id);
  if (!item) return void run(call('v334Book', id));
  // Its button says so as soon as it lies there.
  after('saveCart', 'help now', drawHelp);
  // Runs after the saveCart hook is registered, so the save finds it. It takes the catalogue id,
  // not the server id that came in.
  void run(call('v30Add', item.id));
}
