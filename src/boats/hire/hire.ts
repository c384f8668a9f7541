/*
 * Builds the sheet of whole boats for hire from two lists already in memory: providers whose kind
 * or name speaks of boats, and catalogue listings whose name reads like a charter. xBoatHire
 * filters both each time it opens, turns them into picture rows, businesses first, and puts a
 * button for a private boat taxi above them. It keeps nothing between openings, so a changed
 * catalogue shows the next time.
 */
import { pictureRow } from '../../places/card/row';
import { DB } from '../../places/catalogue/db';
import { openingOf } from '../../places/catalogue/opening-shown';
import { PV } from '../../places/catalogue/providers';
import { qzExp } from '../../places/categories/sea-trips';
import { isRide } from '../../places/categories/sections';
import { listingPicture } from '../../places/listing-art/listing-art';
import { sumLine } from '../../places/prices/first-sum';
import type { CatalogueItem, Provider } from '../../places/types';
import { img } from '../../server/requests/api';
import { dotted, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';

/** Whole boats, with who sails them. */

const BOAT_BUSINESS = /captain|dhow|boat|sail|speed/i;
/**
 * Matches anywhere in a name, so "Open sail at noon" fits through "sail" too; isCharter needs
 * SEATS to take such shared trips out again.
 */
const CHARTER = /charter|transfer|private|hire|speedboat|taxi service|dhow trip|sail/i;
/** Trips that are shared with others. */
const SEATS = /\(open\)|join|open sail/i;

/** Who builds boats, mends or sells them takes nobody out; of a new business nobody knows that yet. */
function takesOut({ slug }: Provider): boolean {
  // An empty list makes some() false, so the case without listings has to be asked for separately.
  // One ride or sea trip among many other listings is enough.
  const sold = DB.items.filter(({ shop }) => shop?.slug === slug);
  return !sold.length || sold.some(item => isRide(item) || qzExp(item));
}

/**
 * The category comes first: a listing of another category stays out even with "private" or "hire"
 * in its name.
 */
const isCharter = ({ cat, name }: CatalogueItem): boolean =>
  (cat === 'transport' || cat === 'experience') && CHARTER.test(name) && !SEATS.test(name);

const businessRow = (shop: Provider): Html =>
  pictureRow(call('openShop', shop.slug), {
    name: shop.name,
    cat: 'transport',
    picture: shop.cover && img(shop.cover),
    line: dotted(serverText(shop.kind), openingOf(shop) === 'open' && html`Open now`),
  });

/**
 * A price of 0 puts no sum on the line, just the area.
 */
const listingRow = (item: CatalogueItem): Html => {
  const { id, name, cat, area, price } = item;
  const line = dotted(area, price > 0 && sumLine(item));
  return pictureRow(call('openDetail', id), { name, cat, picture: listingPicture(item), line });
};

export function xBoatHire(): void {
  // A missing kind becomes empty text, or the word "undefined" would be searched as well. takesOut
  // goes through all items, so it runs just for shops that passed the pattern.
  const businesses = (PV.list ?? []).filter(
    shop => BOAT_BUSINESS.test(`${shop.kind ?? ''} ${shop.name}`) && takesOut(shop),
  );
  const charters = DB.items.filter(isCharter);
  const rows = [...businesses.map(businessRow), ...charters.map(listingRow)];
  openSheet(
    html`${sheetHead(html`🛥 Hire a boat`, {
      sub: html`The whole boat for your group — a sunset dhow, a speedboat transfer, a day out to Kipungani or Pate.`,
    })}<div class="x-stack"><button class="btn gold wide" ${tap(
      call('closeSheet'),
      call('openBoat', undefined, undefined, { kind: 'private', tab: 'now' }),
    )}>🚤 A private boat now (Boat taxi)</button></div>${
      rows.length
        ? html`<div class="x-card">${rows}</div>`
        : empty(html`Captains list their boats here as they join Marhalo Zandrel.`)
    }`,
  );
}
