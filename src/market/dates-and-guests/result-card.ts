/*
 * Turns a found listing, or an entry that stands for several of one business, into a card. A plain
 * record is made first, which hooked features can change, and the markup is then written from that
 * record. What is sold, its rooms and its quantity are read from the entry's least where it has
 * one, else from the entry itself.
 */
import { leastNote } from '../parts';
import './result-card.css';
import { pictureTap, titleTap } from '../../places/card/card-taps';
import { entryPicture } from '../../places/card/entry-card';
import { v31K } from '../../places/card/social';
import { unitText } from '../../places/catalogue/buying';
import { v343Word } from '../../places/catalogue/trust';
import { itemEntry } from '../../places/feed/feed';
import type { FoldedItem } from '../../places/feed/folding';
import { costsLeast } from '../../places/prices/day-prices';
import { boatsLine } from '../../places/prices/first-sum';
import { isBed, quantityOf } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { dotted, type Html, html, isEmpty, label, nothing } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';
import { nightsText, peopleText } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { party, roomsFor, searchedFor, v42Nights } from '../booking/booked';
import { V42 } from '../state';
import { totalOf, whyNotThen, wishesFor } from './list';
import { isTrade } from './tabs';

/** A result as a record; features change it before its markup is written. */
export interface ResultCard {
  picture: Html;
  clip?: string;
  /** Small labels over the picture. */
  marks: Html[];
  open: Action;
  more: Action;
  name: string;
  sub: Html;
  score: Html;
  price: Html;
  /** What the price is for. */
  basis: Html;
  /** What the boats there cost besides. */
  boats: Html;
}

/** Fewer reviews than that say little. */
export const ENOUGH = 3;

/**
 * A rating shows only from ENOUGH reviews on: 4.6 from 2 reviews falls through to the lines below.
 * A shop listing then tells its stock, where a missing stock counts as 1 and so as in stock;
 * anything else is called new.
 */
function score({ rating = 0, nReviews = 0, cat, shop, stock = 1 }: CatalogueItem): Html {
  if (rating > 0 && nReviews >= ENOUGH)
    return html`★ <b>${tenths(rating)}</b> ${label(v343Word(rating))} · ${html`${nReviews} [review|reviews]`}`;
  if (cat === 'shop' && shop) return stock < 1 ? html`Sold out` : html`In stock`;
  return html`New on Marhalo Zandrel`;
}

const priceFor = (what: Html): Html => html`Price for ${what}`;

/** Nobody has said for how many it is: the least that a trip costs stands beside the price of one. */
const onlyOne = ({ least, ...item }: FoldedItem): boolean =>
  item.cat !== 'stay' && !V42.nSet && costsLeast({ qty: 1 }, least ?? item);

function price(item: FoldedItem): Html {
  // While nobody has said how many come, this is the listed price of one; otherwise it is the sum
  // for the nights and people chosen. A sum of zero means that no price is known.
  const total = onlyOne(item) ? item.price : totalOf(item);
  if (!total) return html`Ask for a price`;
  return item.n ? html`from ${money(total)}` : html`${money(total)}`;
}

function basis(item: FoldedItem): Html {
  const fees = !isTrade(V42.tab) && html`fees included`;
  // Without a listed price there is nothing to explain, so the note on fees is left out too.
  if (!item.price) return nothing;
  const sold = item.least ?? item;
  const rooms = roomsFor(sold).length;
  // No chosen nights count as one here. People are named once their number was said, or when a bed
  // is sold, and rooms only from two on.
  if (V42.tab === 'stay')
    return dotted(
      html`${priceFor(nightsText(Math.max(1, v42Nights())))}${(searchedFor() > 0 || isBed(sold)) && html`, ${peopleText(party())}`}${
        rooms > 1 && html`, ${html`${rooms} [room|rooms]`}`
      }`,
      fees,
    );
  // wishesFor gives at least one wish, even without dates, so the first is there to be read. A
  // quantity above one means that the price is for the whole party.
  if (quantityOf(sold, wishesFor(sold)[0]!) > 1) return dotted(priceFor(peopleText(party())), fees);
  return dotted(item.unit && unitText(item.unit), onlyOne(item) && leastNote({ qty: 1 }, sold), fees);
}

export const searchCard = hookPoint(
  'searchCard',
  (item: FoldedItem): ResultCard => {
    const entry = { ...itemEntry(item), biz: item.biz };
    // One reason decides three fields: when it is not empty it takes the place of the basis, and
    // price and boats stay empty.
    const taken = whyNotThen(item);
    const { name, area, shop, offer, n = 0 } = item;
    return {
      picture: entryPicture(entry),
      clip: entry.clip,
      marks: offer ? [html`−${offer}%`] : [],
      open: pictureTap(entry),
      more: titleTap(entry),
      name,
      sub: n
        ? dotted(V42.tab === 'stay' ? html`${n} [room|rooms]` : html`${n} choices`, area)
        : dotted(area, shop?.name !== name && shop?.name),
      score: score(item),
      price: taken ? nothing : price(item),
      basis: taken ? html`${serverText(taken)}` : basis(item),
      boats: taken ? nothing : boatsLine(item.least ?? item),
    };
  },
  ['made here', 'offers'],
);

/** One result of the list, or of the grid. */
export function resultCard(item: FoldedItem): Html {
  const card = searchCard(item);
  // Picture and text are separate buttons, each with its own action from the record. The line for
  // boats is written only when it has something to say.
  return html`<article class="x-box rc" data-card><button class="rc-p" data-twice="${v31K({ t: 'item', id: item.id })}" aria-label="${card.name}" ${card.clip && html`data-clip="${card.clip}"`} ${tap(card.open)}>${card.picture}${card.marks.map(
    mark => html`<em>${mark}</em>`,
  )}</button><button class="rc-t" ${tap(card.more)}><b>${card.name}</b><span>${card.sub}</span><span class="rc-s">${card.score}</span><b class="rc-kes">${card.price}</b><small>${card.basis}</small>${!isEmpty(card.boats) && html`<small>${card.boats}</small>`}</button></article>`;
}
