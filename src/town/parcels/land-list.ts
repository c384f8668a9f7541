/*
 * Builds the sheet of land for sale and answers its size chips and the button for sellers.
 * `landList` shows the parcels already held in `QZV.parcels` at once and reads them from the
 * server only when there are none. The chosen size and whether the last read here succeeded live
 * in module variables, so they outlast the sheet. `landSize` changes the choice and redraws only
 * the `landList` element, not the whole sheet. Opening the list and selling both stop at a "coming
 * soon" sheet while the `land` module is off.
 */
import '../../shell/parts/steps.css';
import { webBase } from '../../places/sharing/links';
import { qzMod } from '../../server/link/modules';
import { openExt } from '../../server/link/outside';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { QZV } from '../living/state';
import { landRow } from './land-row';
import { parcelsLoad } from './parcels';
import { isSmall, kesShort, parcelArea, priceOf, sizeText } from './size';
import type { Parcel } from './types';

/** All land that is for sale, and how to sell one's own. */

const SIZES: Record<'all' | 'small' | 'big', [name: Word, fits: (parcel: Parcel) => boolean]> = {
  all: ['All', () => true],
  small: ['Under 1 acre', isSmall],
  big: ['1 acre +', parcel => !isSmall(parcel)],
};

type Size = keyof typeof SIZES;

/** Which sizes the list shows. */
let LANDF: Size = 'all';
/** The list was read. */
let isKnown = true;

const chip = (size: Size): Html =>
  html`<button class="xc ${size === LANDF && 'on'}" aria-pressed="${String(size === LANDF)}" ${tap('landSize', size)}>${label(SIZES[size][0])}</button>`;

/**
 * `onMap` in layer.ts rules out the two other statuses instead of naming these two. With the four
 * statuses of `Parcel` both give the same land, but a fifth would show on the map and not in this
 * list.
 */
const forSale = ({ status }: Parcel): boolean => status === 'live' || status === 'under_offer';

function row(parcel: Parcel): Html {
  const asked = priceOf(parcel);
  const line = joined(
    sizeText(parcelArea(parcel)),
    parcel.location,
    parcel.status === 'under_offer' && k29T('under offer'),
    parcel.sample && k29T('sample'),
  );
  return landRow(parcel, line, asked > 0 && html`<span class="lp-price">${kesShort(asked)}</span>`);
}

function list(): Html {
  // Status goes first, then size: a sold plot of 0.2 acre stays out even under "Under 1 acre".
  const shown = QZV.parcels.filter(forSale).filter(SIZES[LANDF][1]);
  // The chips follow the key order of `SIZES`. "Could not load" needs both a failed read and an
  // empty `QZV.parcels`; when parcels are there but none fits the size, the text is "No parcels
  // listed yet."
  return html`<div id="landList"><div class="chips">${(Object.keys(SIZES) as Size[]).map(chip)}</div>${
    shown.length
      ? html`<div class="x-card">${shown.map(row)}</div>`
      : empty(isKnown || QZV.parcels.length ? html`No parcels listed yet.` : html`Could not load`, false)
  }</div>`;
}

const soon = (): void => openSheet(sheetHead(html`Coming soon to Marhalo Zandrel`));

const page = (): Html =>
  html`${sheetHead(html`🏷 Land for sale · Shela Ward`, {
    sub: html`Every parcel is checked by Marhalo Zandrel: official search, advocate, survey and the seller's declaration.`,
  })}${list()}<div class="ct-f"><button class="btn wide" ${tap('sellLand')}>Sell your land on Marhalo Zandrel</button></div>`;

/** Opens the land that is for sale. */
export async function landList(): Promise<void> {
  if (!qzMod('land')) return soon();
  if (QZV.parcels.length) openSheet(page());
  else
    await openPage(parcelsLoad, read => {
      // Has to be set before `page()` runs, because `list()` reads it to choose between the two
      // empty texts.
      isKnown = read;
      return page();
    });
}

export function landSize(size: Size): void {
  // `list()` and `chip` read this variable, so it must change before the redraw.
  LANDF = size;
  redraw($('landList'), list());
}

/** Shows how to sell land: on the server's page, else as the steps. */
export function sellLand(): void {
  if (!qzMod('land')) return soon();
  // Without a server or a connection the steps below are shown, which need no request.
  if (SV.on && navigator.onLine) return openExt(`${SV.base}/land/`);
  openSheet(html`${sheetHead(html`Sell land on Marhalo Zandrel`)}<ol class="lp-steps">
    <li>Open your seller account at ${`${webBase()}/dashboard`}, section Land.</li>
    <li>Add the parcel: location, price, photos, and the boundary from your survey plan (or ask our surveyor).</li>
    <li>Upload a recent official search, the title or lease, the survey plan, and your advocate's signed confirmation.</li>
    <li>Sign the seller's declaration.</li>
    <li>Marhalo Zandrel checks everything and confirms the market value.</li>
    <li>Pay the marketing fee by M-Pesa — your parcel goes live on the map straight away.</li></ol>
    <p class="mut">The fee is a percentage of the confirmed market value, paid before the parcel is posted. Asking a higher price than the market value costs nothing extra.</p>`);
}
