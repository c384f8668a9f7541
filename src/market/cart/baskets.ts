/*
 * Groups the lines of the cart by seller and gives the first line of each group a heading that
 * says whose it is and how it comes. The result stays one flat list, so whoever draws it only has
 * to put a heading before a line that has one.
 */
import { v344IsShop } from '../../places/catalogue/buying';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { groupBy } from '../../places/feed/group-by';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { itsRound, ownTime } from '../delivery/delivery';
import { isMeal, type Shown, tickedLines } from './cart';

/** The lines of the cart, seller by seller: what one business brings stands together. */

interface InBasket {
  shown: Shown;
  /** Begins a basket: whose it is, and how it comes. */
  head?: Html;
}

/**
 * Without a seller the position serves as the key, so two such lines never share a basket.
 */
const sellerOf = ({ item, at }: Shown): string => item.shop?.slug ?? `line ${at}`;

const nameOf = ({ shop }: CatalogueItem): string => shop?.name || 'Marhalo Zandrel';

/**
 * The order of the questions decides: a single meal makes the whole basket a kitchen delivery, and
 * only after the bookings are sorted out is it asked how products come.
 */
function comes(basket: readonly Shown[]): Html | false {
  if (basket.some(isMeal)) return html`${html`Zandrel kitchen delivery`} · delivery fee at checkout`;
  if (!basket.some(({ item }) => v344IsShop(item))) return html`Booked with its own date`;
  // Each line says it of itself.
  if (basket.every(({ item }) => item.mto)) return false;
  // One item that can be carried is enough for the basket to count as brought.
  if (basket.every(({ item }) => !comesBy(item, 'carried'))) return html`You collect it at the shop`;
  // This looks at the ticked lines of the whole cart, not just at this basket: a meal from another
  // seller changes the text here.
  if (tickedLines().some(isMeal)) return html`Comes together with your food`;
  const round = ownTime(basket) || itsRound(basket.map(({ item }) => item));
  return round
    ? html`${round} · delivery fee at checkout`
    : html`Delivery round shown at checkout · delivery fee at checkout`;
}

/**
 * Reads the name from the first line, so a basket must not be empty.
 */
function headOf(basket: readonly Shown[]): Html {
  const how = comes(basket);
  return html`<h3>From ${nameOf(basket[0]!.item)}</h3>${how && html`<small>${how}</small>`}`;
}

/** The bookings of one business need no heading. */
export const needBaskets = (lines: readonly Shown[]): boolean =>
  lines.some(({ item }) => v344IsShop(item)) || new Set(lines.map(sellerOf)).size > 1;

export function v344Baskets(lines: readonly Shown[]): InBasket[] {
  const heads = needBaskets(lines);
  return [...groupBy(lines, sellerOf).values()].flatMap(basket =>
    basket.map((shown, i) => ({ shown, head: heads && i === 0 ? headOf(basket) : undefined })),
  );
}
