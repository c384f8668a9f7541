/*
 * Builds the sheet of one parcel and reports views and messages to the server. `parcelCard` takes
 * the parcel from the list in memory, marks it and opens the sheet with what is already known. It
 * then fetches the whole record, merges it into the same object and draws the sheet again if it
 * still shows that parcel. The builders in between each make one section, and several of them
 * yield nothing when their data is missing, so the first drawing may be shorter than the second.
 */
import './parcel-sheet.css';
import { pictureRow } from '../../places/card/row';
import { itemBySrv } from '../../places/catalogue/find';
import { CAT_OK } from '../../places/catalogue/tables';
import { photoRow } from '../../places/lightbox/photo-row';
import { listingPicture } from '../../places/listing-art/listing-art';
import { pictureOf } from '../../places/listing-art/picture-of';
import { qzItemUrl } from '../../places/sharing/links';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { callButton, fact, facts, sheetHead, tag, tags } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, mixedText, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { landRow, landTile } from './land-row';
import { parcelById, selectParcel } from './parcels';
import { ACRE, dimsText, kesShort, parcelArea, priceOf, SQUARE_FEET, sizeText, sizeTextLong } from './size';
import type { Parcel, ParcelChecks, SellersOthers } from './types';

/** What is known about a parcel, who sells it, and what to look out for. */

const plain = (title: string): string => title.replaceAll("'", '');

/** Where the sale stands, when the land is not simply for sale. */
const STATUS: Partial<Record<Parcel['status'], Word>> = {
  under_offer: 'under offer',
  sold: 'sold',
  withdrawn: 'no longer for sale',
};

/**
 * `STATUS` has no entry for `live`, so such land shows the price alone. A sold parcel without a
 * price reads "On request · sold".
 */
function price(parcel: Parcel): Html {
  const [asked, status] = [priceOf(parcel), STATUS[parcel.status]];
  return html`${asked > 0 ? money0(asked) : html`On request`}${status && html` · ${label(status)}`}`;
}

function perAcre(parcel: Parcel): Html | false {
  const asked = priceOf(parcel);
  // Square metres become square feet and then acres before dividing: 929 m² is about 10,000 sq ft
  // or 0.23 acre, so KES 4,900,000 comes to roughly 21.3 million per acre. Without a price there
  // is no such fact.
  return asked > 0 && fact('Per acre', `≈ ${money0(asked / ((parcelArea(parcel) * SQUARE_FEET) / ACRE))}`);
}

/**
 * Only the exact text `leasehold` counts; a missing or different tenure reads as freehold. A lease
 * of 0 or unknown years is named without a length.
 */
function tenure({ tenure: kind, lease_years }: Parcel): Html {
  if (kind !== 'leasehold') return html`Freehold`;
  return lease_years ? html`Leasehold · ${lease_years} years` : html`Leasehold`;
}

/**
 * The shape appears only for a boundary of four corners, since `dimsText` gives an empty text for
 * others.
 */
const known = (parcel: Parcel): Html =>
  facts(
    fact('Size|land', sizeTextLong(parcelArea(parcel))),
    dimsText(parcel) && fact('Shape', dimsText(parcel)),
    fact('Price', price(parcel)),
    perAcre(parcel),
    fact('Tenure', tenure(parcel)),
    parcel.land_use && fact('Use', mixedText(parcel.land_use)),
  );

/** A sample was checked by nobody, nor was land of which no check is told. */
const wasChecked = ({ sample, verified = {} }: Parcel): boolean =>
  !sample && Object.values(verified).some(Boolean);

/** The server's days come as YYYY-MM-DD, perhaps with a time. */
const dated = (at: string): string => (/^\d{4}-\d\d-\d\d/.test(at) ? dayIn(at.slice(0, 10), 'dated') : at);

function checks({ search_date, advocate, advocate_firm, lsk, surveyor, verified_at }: ParcelChecks): Html {
  // Absent parts leave no stray comma: advocate "Amina" with firm "Juma" and number "P1" gives
  // "Amina, Juma (P1)", and without a firm "Amina (P1)". It is used only when there is an
  // advocate.
  const named = [advocate, advocate_firm].filter(Boolean).join(', ') + (lsk ? ` (${lsk})` : '');
  const all = [
    search_date && html`✔ Official search dated ${dated(search_date)}`,
    advocate && html`✔ Confirmed by advocate ${named}`,
    surveyor && html`✔ Boundary from ${surveyor}`,
    verified_at
      ? html`✔ Seller signed the Marhalo Zandrel declaration · checked ${dated(verified_at)}`
      : html`✔ Seller signed the Marhalo Zandrel declaration`,
  ];
  return html`<h3>Checked by Marhalo Zandrel</h3><ul class="lp-checks">${all.map(
    one => one && html`<li>${one}</li>`,
  )}</ul><p class="mut">Title documents stay private. Ask the seller's advocate for copies and do your own search.</p>`;
}

/**
 * A parcel without a seller still gets the heading and the word "Seller", but no buttons. The
 * WhatsApp button runs two operations in order, first the report to the server and then the
 * message. The phone number is cut down to its digits, so exactly one plus stands before it
 * however it was written.
 */
function seller({ id, title, code, seller: { name, shop, whatsapp, phone } = {} }: Parcel): Html {
  // The title loses its apostrophes here: "Juma's plot" with code A1 becomes "Jumas plot (A1)".
  const about = code ? `${plain(title)} (${code})` : plain(title);
  const hello = `Hello, I saw ${about} on Marhalo Zandrel.`;
  return html`<h3>Seller</h3><p class="lp-seller"><b>${name || html`Seller`}</b>${
    shop && html`<button class="link" ${tap('openShop', shop)}>Visit their shop ›</button>`
  }</p><div class="x-two">${
    whatsapp &&
    html`<button class="btn" ${tap(call('parcelAsked', id), call('waTo', whatsapp, hello))}>💬 WhatsApp</button>`
  }${phone && callButton(`+${phone.replace(/\D/g, '')}`)}</div>`;
}

// ---- what else the seller has ----

const otherLand = (parcel: NonNullable<SellersOthers['parcels']>[number]): Html =>
  landRow(parcel, joined(sizeText(parcelArea(parcel)), priceOf(parcel) > 0 && kesShort(priceOf(parcel))));

function otherListing({
  id,
  title,
  cat,
  price: asked,
  url,
}: NonNullable<SellersOthers['items']>[number]): Html {
  // A listing that the catalogue holds opens inside the app under its own id, which `itemBySrv`
  // finds from the server's id. Any other opens as an outside page, at the address it came with or
  // else one made from its id.
  const listing = itemBySrv(id);
  const own = CAT_OK(cat);
  return pictureRow(listing ? call('openDetail', listing.id) : call('openExt', url ?? qzItemUrl(id)), {
    picture: listing ? listingPicture(listing) : pictureOf(id, title, own),
    cat: own,
    name: title,
    line: asked > 0 ? money(asked) : html`on request`,
  });
}

/**
 * `more` is optional, and the sheet passes an empty object when it is missing, so this section may
 * appear only once the whole record has come.
 */
function others({ parcels = [], items = [] }: SellersOthers): Html | false {
  if (!parcels.length && !items.length) return false;
  return html`<h3>More from this seller</h3><div class="x-card">${parcels.map(otherLand)}${items.map(otherListing)}</div>`;
}

const warning = (): Html => html`<section class="ck-e lp-warning"><h3>Before you pay anything</h3><ul>
  <li>Do your own official search at the Lands registry and use your own advocate.</li>
  <li>Visit the land and see the beacons with a licensed surveyor.</li>
  <li>Agricultural land may need Land Control Board consent; non-citizens can hold land on leasehold only (up to 99 years).</li>
  <li>Never send money to anyone other than through your advocate.</li></ul>
  <p><b>Marhalo Zandrel advertises verified parcels. Any deal, payment or contract after this listing is between the buyer and the seller.</b></p></section>`;

function buttons(parcel: Parcel): Html {
  const { id, title, sample } = parcel;
  const shared = k29T('{1} — {2} · land for sale in Zandrel', plain(title), sizeText(parcelArea(parcel)));
  // Closing must come before flying. Closing the sheet releases the mark through `releaseParcel`,
  // and `parcelFly` then sets it again; the other way round the land would end up unmarked.
  return html`<div class="x-buttons"><button class="btn" ${tap(call('closeSheet'), call('parcelFly', id))}>⌖ Show on map</button><button class="btn" ${tap(
    'shareThing',
    'land',
    String(id),
    shared,
  )}>Share</button>${!sample && html`<button class="btn" ${tap('svReport', 'parcel', id)}>⚑ Report</button>`}</div>`;
}

/**
 * `parcelSheet` and `data-id` are more than styling: `releaseParcel` looks for the element to
 * decide whether the mark stays, and `parcelCard` compares the id before it redraws. `verified!`
 * holds because `wasChecked` is true only when some check has a value.
 */
const sheet = (parcel: Parcel): Html =>
  html`<div id="parcelSheet" data-id="${parcel.id}">${
    parcel.sample &&
    html`<p class="ck-e x-special">SAMPLE — not a real listing. Real parcels appear once checked by Marhalo Zandrel.</p>`
  }${sheetHead(parcel.title, { picture: landTile(), sub: joined(parcel.location, parcel.code) })}${photoRow(parcel.photos)}${known(parcel)}${tags((parcel.features ?? []).map(one => tag(serverText(one))))}${
    parcel.description && html`<p class="x-text">${parcel.description}</p>`
  }${wasChecked(parcel) && checks(parcel.verified!)}${seller(parcel)}${others(parcel.more ?? {})}${warning()}${buttons(parcel)}</div>`;

const track = (kind: 'parcel' | 'parcel_wa', parcel: number | string): void => {
  // Nobody waits for this request and a failure is dropped, so counting never disturbs the sheet.
  if (SV.on) api('POST', 'track', { kind, parcel }).catch(() => {});
};

/** Opens the sheet of a parcel; the map marks it as long as the sheet is open. The rest of its record comes after. */
export async function parcelCard(id: string | number): Promise<void> {
  const parcel = parcelById(id);
  if (!parcel) return;
  // The record's own id is stored, not the argument, which may be text. `selectParcel` compares
  // strictly, so "1" and 1 would count as a change and draw the map again.
  selectParcel(parcel.id);
  openSheet(sheet(parcel));
  // A sample ends here: its record is not fetched and its view is not counted.
  if (!SV.on || parcel.sample) return;
  const whole = await api<Parcel>('GET', `parcels/${encodeURIComponent(parcel.id)}`).catch(() => undefined);
  if (!whole) return;
  // This is the object in `QZV.parcels`, so the list and the map see the fuller record too, and
  // the details are there at once on the next opening.
  Object.assign(parcel, whole);
  const shown = $('parcelSheet');
  // During the wait the sheet may have been closed or may show another parcel, and must then be
  // left alone. `dataset` holds text, hence `String`.
  if (shown?.dataset.id === String(parcel.id)) redraw(shown, sheet(parcel));
  track('parcel', parcel.id);
}

/** Somebody writes to the seller. */
export const parcelAsked = (id: string | number): void => track('parcel_wa', String(id));
