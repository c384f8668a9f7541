import { isBought, isToPay, isUnderWay } from '../../../src/places/orders/states';
import { monthAfter, townDay } from '../../../src/shell/calendar/dates';
import { sharing } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Details {
    /** Pieces that came into the shop, of all its options and the sold ones too; absent when nobody counts them, or only by option. */
    stock?: number;
    /** The pieces are those of this one day: a pot is full again tomorrow. */
    stock_day?: string;
  }
}

/** Fish that is reserved keeps its kilos before it can be paid; other requests keep nothing. */
export const keepsItsPlace = (order: KeptOrder, at: number): boolean =>
  isBought(order) || (isToPay(order) && order.held > at);

/** The orders by the listing that they are for. */
const byListing = sharing(({ item }: KeptOrder) => item.id);

export const ordersOf = (town: Town, item: Listing, at: number, except = ''): KeptOrder[] =>
  byListing(town.orders, item.id).filter(order => order.code !== except && keepsItsPlace(order, at));

const sumOf = <T>(of: readonly T[], count: (one: T) => number): number =>
  of.reduce((sum, one) => sum + count(one), 0);

/** So many pieces of a listing, or of one of its options, are sold: of a dish, those of today. */
const soldOf = (town: Town, item: Listing, variant?: number): number =>
  sumOf(
    ordersOf(town, item, Date.now())
      .filter(order => variant === undefined || order.variant === variant)
      .filter(({ date_for }) => !item.kind?.startsWith('food.') || date_for === townDay()),
    ({ qty }) => qty,
  );

/** What has to be kept so that so many pieces are left. */
export const keptFor = (
  town: Town,
  item: Listing,
  left: number | undefined,
  variant?: number,
): number | undefined => (left === undefined ? undefined : left + soldOf(town, item, variant));

/** Its shop has looked: none is left, of this option where it has several. Nobody buys one until more have come in. */
export function ranOut(
  town: Town,
  item: Listing | undefined,
  { variant, qty }: Pick<KeptOrder, 'variant' | 'qty'>,
): void {
  if (!item) return;
  item.more ??= {};
  const option = item.more.variants?.find(({ id }) => id === variant);
  // Where all of them are counted together, what is missing was among them.
  if (option && item.more.stock) item.more.stock -= qty;
  (option ?? item.more).stock = keptFor(town, item, 0, option?.id);
  item.changed = Date.now();
}

/** A house that is let belongs to its tenants for the months that were paid, and until its owner says that they left. */
const isStillLet = (order: KeptOrder): boolean => {
  const day = order.date_for ?? townDay(0, order.made);
  return (
    !isBought(order) || isUnderWay(order) || monthAfter(day.slice(0, 7), order.qty) + day.slice(7) > townDay()
  );
};

/** Property is there once. */
const isTaken = (town: Town, item: Listing, except?: string): boolean => {
  const orders = ordersOf(town, item, Date.now(), except);
  return item.kind?.startsWith('property.rent') ? orders.some(isStillLet) : orders.length > 0;
};

/** Pieces left in the shop, of one option or of all together; none when nobody counts. */
export function stockLeft(town: Town, item: Listing, variant?: number, except?: string): number | undefined {
  if (item.cat === 'realestate') return isTaken(town, item, except) ? 0 : undefined;
  const { variants = [], stock, stock_day: day } = item.more ?? {};
  const counted = variants.filter(one => one.stock !== undefined);
  const pieces = counted.length && counted.length === variants.length ? undefined : stock;
  const option = counted.find(({ id }) => id === variant);
  if (counted.length && !option && pieces === undefined)
    return variant === undefined && counted.length === variants.length
      ? sumOf(variants, ({ id }) => stockLeft(town, item, id, except)!)
      : undefined;
  if (day && day !== townDay()) return undefined;
  const sold = ordersOf(town, item, Date.now(), except).filter(({ date_for }) => !day || date_for === day);
  const rest = (came = Number.POSITIVE_INFINITY, of = sold): number =>
    Math.max(0, came - sumOf(of, ({ qty }) => qty));
  const own = sold.filter(order => order.variant === variant);
  const left = Math.min(rest(pieces), rest(option?.stock, own));
  return Number.isFinite(left) ? left : undefined;
}
