/*
 * Draws one reply card, either as a row that can be tapped or, for the type "book", as a booking
 * already filled in. yavoCard takes the line, the action and the category of the other types from
 * KINDS, and a tap runs the caller's `first` actions before the one that opens. A listing is
 * looked up by its id, so the price the phone holds goes before the price on the card, while a
 * photo on the card goes before drawn art. The two functions at the end open a listing or a parcel
 * when only its id is at hand.
 */
import { pictureRow } from '../../places/card/row';
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { k31Hours } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { listingArt } from '../../places/listing-art/listing-art';
import { priceOn } from '../../places/prices/day-prices';
import { firstSum } from '../../places/prices/first-sum';
import { beforeOffer } from '../../places/prices/price';
import { beginsOn } from '../../places/visit';
import { openExt } from '../../server/link/outside';
import { img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, type Part } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { jetties } from '../../town/boats/jetties';
import { sizeText } from '../../town/parcels/size';
import type { YavoReplyCard } from './types';

/** What stands under an answer and can be opened. */

/** What the phone knows of a listing costs here what it does on its card, for those who were named. */
function priceOf(card: YavoReplyCard): Part {
  const { type, id, price, offer_pct = 0, unit, people, kids, date, until } = card;
  // Only these two types carry the id of a listing; the id of a shop or a parcel must not be
  // looked up among the listings.
  const item = type === 'item' || type === 'book' ? v30Item(String(id)) : undefined;
  if (item?.price) {
    const { sum, of, isMany, boats } = firstSum(item, { people, kids, date, until });
    // The old price is struck out only where the day costs the item's plain price. On a day with a
    // price of its own, or for a sum over several, beforeOffer(item) would not be the counterpart
    // of the sum shown.
    const isOff = Boolean(item.offer) && !isMany && priceOn(item, date || beginsOn(item)) === item.price;
    return dotted(html`${isOff && html`<s>${money(beforeOffer(item))}</s> `}${sum} ${of}`, boats);
  }
  if (!price) return false;
  // A price of 2000 with 15 percent off gives 2000 × 85 / 100 = 1700, and 2000 is struck out
  // before it. Without an offer both are equal, so nothing is struck out and nothing is marked.
  const now = Math.round((price * (100 - offer_pct)) / 100);
  return html`${now < price && html`<s>${money(price)}</s> `}<span class="${now < price && 'bad'}">${money(now)}</span> ${unit && unitText(unit)}`;
}

/**
 * A listing unknown to the phone is still drawn, from its id and title as an "experience". The
 * other types give undefined without a photo, and the category from KINDS stands in.
 */
const pictureOf = ({ photo, id, title, type }: YavoReplyCard): string | Html | undefined =>
  photo
    ? smallPhoto(img(photo))
    : type === 'item' || type === 'book'
      ? listingArt(v30Item(String(id)) ?? { id: String(id), name: title, cat: 'experience' })
      : undefined;

/** The booking, filled in. */
const booking = (card: YavoReplyCard, first: Action[]): Html =>
  html`<article class="yv-book">${pictureRow([...first, call('yavoOpenItem', String(card.id))], {
    picture: pictureOf(card),
    cat: v30Item(String(card.id))?.cat ?? 'experience',
    name: card.title,
    line: dotted(
      card.shop,
      card.date && [card.date, card.until].flatMap(day => (day ? nice(day) : [])).join(' – '),
      card.time,
      card.people && peopleText(card.people),
    ),
  })}<small>From ${priceOf(card)}</small><button class="btn gold wide" ${tap(
    ...first,
    call('v316Book', String(card.id), card.date ?? null, card.people ?? 0, card.time ?? '', card.until ?? ''),
  )}>Check &amp; book</button><small>Nothing is booked until you confirm and pay.</small></article>`;

/** All that is known of a business that this phone has never read. */
const openMark = (open?: boolean): Html | false =>
  open !== undefined && (open ? html`<span class="good">open now</span>` : html`closed now`);

/**
 * Boat cards name their jetties, but openBoat takes ids. A missing or unknown name becomes an
 * empty id.
 */
const jetty = (name?: string): string => jetties().find(one => one.name === name)?.id ?? '';

/**
 * "book" is answered before KINDS is read. Any other type added to YavoReplyCard must get an entry
 * there, or this does not compile.
 */
type Kind = Exclude<YavoReplyCard['type'], 'book'>;

/** The line under the title of each kind, what a tap opens, and the category whose sign stands for a picture. */
const KINDS: Record<
  Kind,
  { line(card: YavoReplyCard): Part; opens(card: YavoReplyCard): Action; cat: string }
> = {
  item: {
    // A shop that lists itself under its own name is not named twice.
    line: card => dotted(priceOf(card), card.shop !== card.title && card.shop),
    opens: ({ id }) => call('yavoOpenItem', String(id)),
    cat: 'experience',
  },
  shop: {
    // Hours from the provider the phone knows go first; the card's own open_now counts only where
    // they give nothing, and says nothing when it is undefined.
    line: ({ slug = '', kind, area, open_now }) =>
      dotted(serverText(kind), area, k31Hours(providerOf(slug)) || openMark(open_now)),
    opens: ({ slug = '' }) => call('openShop', slug),
    cat: 'shop',
  },
  boat: {
    // `private` is a reserved word in a module, so the field needs another name here.
    line: ({ price = 0, private: whole = 0 }) =>
      html`Boat taxi · from ${money(price)} a seat · ${money(whole)} whole slow boat`,
    opens: ({ from, to }) => call('openBoat', jetty(from), jetty(to)),
    cat: 'transport',
  },
  land: {
    line: ({ area_m2, price, area }) => dotted(area_m2 && sizeText(area_m2), price && money(price), area),
    opens: ({ id = '' }) => call('yavoOpenLand', id),
    cat: 'realestate',
  },
};

/** `first` is done before it opens. */
export function yavoCard(card: YavoReplyCard, first: Action[] = []): Html {
  if (card.type === 'book') return booking(card, first);
  // A type that is not in the table at run time is drawn as land, since taking the fields of
  // undefined would throw.
  const { line, opens, cat } = KINDS[card.type] ?? KINDS.land;
  return pictureRow([...first, opens(card)], {
    picture: pictureOf(card),
    cat,
    name: card.title,
    line: line(card),
  });
}

/** A listing that the phone does not know has a page on the web. */
export function yavoOpenItem(id: string): void {
  // The id is encoded for the web address, so that a slash or a question mark in it stays within
  // the last part of the path.
  const item = v30Item(id);
  if (item) run(call('openDetail', item.id));
  else openExt(`${SV.base ?? ''}/i/${encodeURIComponent(id)}`);
}

/** Land is shown on the map. */
export const yavoOpenLand = (id: string | number): void =>
  void run([call('yavoLeave'), call('go', 'ramani'), call('parcelOpen', id)]);
