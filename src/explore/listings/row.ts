/*
 * Makes one row of the Listings tab in two steps. lsRow gathers the changeable parts as a record,
 * which hooks may alter, and listingRow turns the result into markup with the buttons to open,
 * share and save. Whoever needs a row as it is shown has to go through listingRow or lsRow, since
 * the record before the hooks may differ.
 */
import '../../places/card/row.css';
import './row.css';
import { v30IsSaved } from '../../places/card/saved';
import { stars } from '../../places/card/stars';
import { listingPicture } from '../../places/listing-art/listing-art';
import { kindText } from '../../places/page/place-data';
import { firstSum, underSum } from '../../places/prices/first-sum';
import type { CatalogueItem } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { dotted, type Html, html, isEmpty, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';

/** A row of the Listings tab as a record; features change it before its markup is written. */
export interface ListingRow {
  /** Behind its name. */
  marks: Html;
  /** What it is and where, and how guests rate it. */
  about: Html;
  /**
   * The first sum and what it is for, or the request to ask, then whether it is halal.
   */
  cost: Html;
  /** What else one has to know of the price. */
  beside: Html[];
}

export const lsRow = hookPoint(
  'lsRow',
  (item: CatalogueItem): ListingRow => {
    // Read once for both cost and beside, so that the sum and the notes under it belong together.
    const first = firstSum(item);
    const rated = stars(item.rating, item.nReviews);
    // marks begins empty for hooks to fill; left empty, it gets no element in the row. A price of
    // 0 means that none is known, so the row says to ask.
    return {
      marks: nothing,
      about: dotted(kindText(item), item.area, rated && html`<span class="ls-s">${rated}</span>`),
      cost: dotted(
        item.price > 0 ? html`<b>${first.sum}</b>${first.of && html` ${first.of}`}` : html`Ask for a price`,
        item.halal && html`Halal`,
      ),
      beside: underSum(first),
    };
  },
  ['offers'],
);

/**
 * The saved state is read once per drawing, so aria-pressed and the icon agree. data-sv names the
 * same kind and id that v40Save is called with. Apostrophes are taken out of the name that is
 * shared: "Ali's" goes as "Alis".
 */
export function listingRow(item: CatalogueItem): Html {
  const { id, name } = item;
  const { marks, about, cost, beside } = lsRow(item);
  const saved = v30IsSaved('item', id);
  return html`<article class="x-box ls-r"><button class="ls-o" ${tap('xPlace', 'item', id)}><span class="x-row-p">${listingPicture(item)}</span><span class="ls-t"><b>${name}</b>${
    !isEmpty(marks) && html`<small class="ls-m">${marks}</small>`
  }<small>${about}</small><small class="ls-kes">${cost}</small>${beside}</span></button><button aria-label="Share ${name}" ${tap(
    'shareThing',
    'place',
    id,
    name.replaceAll("'", ''),
  )}>${ki('share')}</button><button data-sv="item:${id}" aria-label="Save ${name}" aria-pressed="${String(saved)}" ${tap(
    'v40Save',
    'item',
    id,
  )}>${IGI.save(saved)}</button></article>`;
}
