import type { CartLine } from '../../market/types';
import { from } from '../../shell/calendar/dates';
import type { CatalogueItem } from '../types';

interface Priced {
  price: number;
  cat: string;
  unit?: string;
  offer?: number;
  /** The least that it costs, however few come. */
  minCharge?: number;
}

type Line = Pick<CartLine, 'qty'> & Partial<CartLine>;

type Unit = Pick<Priced, 'unit'>;
const unit = (listing: Unit): string => listing.unit ?? '';

/** Priced for a night, and for a person. */
const v42Night = (item: CatalogueItem): boolean => item.cat === 'stay' || /night|usiku/i.test(unit(item));
export const v42Person = (item: Unit): boolean => /person|pax|guest|head|people|mtu/i.test(unit(item));

/** A room of their own for so many, not beds among others. */
export const roomFor = (room: CatalogueItem, people: number): boolean =>
  !v42Person(room) && (room.guests ?? 0) >= people;

/** A bed: each person pays for every night. */
export const isBed = (listing: Pick<Priced, 'cat' | 'unit'>): boolean =>
  listing.cat === 'stay' && v42Person(listing);

/** The nights of a stay, or the day of everything else; none while it has no date. */
export const daysOf = ({ qty, date }: Line, cat: string): string[] =>
  date ? from(date, cat === 'stay' ? qty : 1) : [];

/** What one costs today, its offer taken off: every list, picture and page says the same. */
export const priceNow = ({ price, offer = 0 }: Pick<Priced, 'price' | 'offer'>): number =>
  Math.round((price * (100 - offer)) / 100);

/** The price of a listing for so many nights and people, its offer taken off; a boat may have a least price. */
export function v42Total(item: CatalogueItem, nights: number, people: number): number {
  let total = item.price || 0;
  if (v42Night(item) && nights > 0) total *= nights;
  if (v42Person(item)) total *= people;
  const price = item.offer ? Math.round((total * (100 - item.offer)) / 100) : total;
  return price && Math.max(price, item.minCharge ?? 0);
}

/**
 * What a line of the cart costs: the one rule for cart, checkout and server. `prices` is what one costs on single days,
 * seasons and deals counted; on others it costs `price` less `offer`.
 */
export function lineAmount(line: Line, listing: Priced, prices: Record<string, number> = {}): number {
  const people = isBed(listing) ? (line.people ?? 1) : 1;
  // Hundredths of a shilling: sums of fractions would drift.
  const off = (price: number): number => price * (100 - (listing.offer ?? 0));
  const onDay = (day: string): number => {
    const price = prices[day];
    return price === undefined ? off(listing.price) : Math.round(price * 100);
  };
  const days = daysOf(line, listing.cat);
  const each = days.length ? days.map(onDay) : [off(listing.price)];
  const usual = each.reduce((sum, price) => sum + price, 0) * (line.qty / each.length);
  const full = (usual + off(line.delta ?? 0) * line.qty) * people;
  return (
    Math.max(Math.round(full / 100), full > 0 ? (listing.minCharge ?? 0) : 0) +
    (line.gift ? (line.wrap ?? 0) : 0)
  );
}
