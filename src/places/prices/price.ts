import { from } from '../../shell/calendar/dates';
import type { CartLine } from '../cart';
import { atTable } from '../catalogue/buying';
import { isDoneSo, workGroup } from '../manner';
import type { CatalogueItem } from '../types';

interface Priced {
  /** What one costs today, its offer taken off. */
  price: number;
  cat: string;
  unit?: string;
  offer?: number;
  /** The least that it costs, however few come. */
  minCharge?: number;
}

type Line = Pick<CartLine, 'qty'> & Partial<CartLine>;

type Unit = Pick<Priced, 'unit'> & Pick<CatalogueItem, 'k6'>;
const unit = (listing: Unit): string => listing.unit ?? '';

/** It is done to one person, and priced for one unless it says otherwise. */
export const isPersonal = (item: Pick<CatalogueItem, 'k6'>): boolean =>
  workGroup(item) === 'beauty' && isDoneSo(item, 'in person');

/** Priced for a person. */
export const v42Person = (item: Unit): boolean =>
  unit(item) ? /person|pax|guest|head|people|mtu/i.test(unit(item)) : isPersonal(item);

/** What the price of a listing is for, where it is for no person. */
export const countedBy = (listing: Unit): string => unit(listing).replace(/^per /i, '');

/** A trip by the boat is that one boat; sand comes by as many as somebody wants. */
export const isWholeBoat = (listing: Unit & Pick<Priced, 'cat'>): boolean =>
  countedBy(listing) === 'boat' && ['experience', 'transport'].includes(listing.cat);

/** Sold for one party: what comes along is counted by itself. */
export const isForParty = (item: Unit): boolean => ['boat', 'day', 'trip', 'visit'].includes(countedBy(item));

/** Whoever takes such a house has all its rooms; a hotel lets them one by one. */
export const isLetWhole = (kind?: string | null): boolean =>
  ['stay.villa', 'stay.apartment', 'stay.banda'].includes(kind ?? '');

/** A bed: each person pays for every night. */
export const isBed = (listing: Pick<Priced, 'cat' | 'unit'>): boolean =>
  listing.cat === 'stay' && v42Person(listing);

export interface Guests {
  people: number;
  /** Those among them who are under twelve. */
  kids?: number;
  /** So many were said for this very thing, and not for the visit. */
  named?: boolean;
  /** Where it is a place to stay. */
  nights?: number;
  /** The day, or the first night; seasons and deals change prices. */
  date?: string;
  /** Its hour, HH:MM, where that is known. */
  time?: string;
}

/** One of them, or a plate, is a meal for one; what is sold by the dozen, the jar or the pot is not. */
const DISH = /^food\.(meal|seafood|dish|home|restaurant|cafe|street)$/;
type Sold = Pick<CatalogueItem, 'cat' | 'k6' | 'unit'> &
  Partial<Pick<CatalogueItem, 'maxPeople'>> & { boat?: unknown };
export const isDish = ({ cat, k6, unit }: Sold): boolean =>
  cat === 'food' && ['', 'plate'].includes(countedBy({ unit })) && (!k6 || DISH.test(k6));

/** Each of them pays: for a place on a trip, or for what they eat at a table. */
export const isForEach = (item: Sold): boolean => v42Person(item) || (isDish(item) && atTable(item));

/** Children who come along on a boat are counted beside those who pay. */
export const kidsAboard = ({ boat }: Partial<Sold>, { people, kids = 0 }: Guests): number =>
  boat && kids < people ? kids : 0;

/**
 * How many of a thing a party takes: nights of a stay, people where each of them pays or eats, else one. A family on a
 * visit wants one massage, unless it has said how many.
 */
export function quantityOf(item: Sold, party: Guests): number {
  if (item.cat === 'stay') return Math.max(1, party.nights ?? 1);
  if (isPersonal(item) && !party.named) return 1;
  return v42Person(item) || isDish(item) ? party.people - kidsAboard(item, party) : 1;
}

/** So many places that party needs: a child that pays nothing takes one, too. */
export const placesNeeded = (item: Sold, party: Guests): number => quantityOf(item, { ...party, kids: 0 });

/** Lists show whole shillings; what is reckoned with has its fractions. */
export const lessOffer = (price: number, offer: number | null = 0): number =>
  (price * (100 - (offer ?? 0))) / 100;

/** What one would cost today without its offer. */
export const beforeOffer = ({ price, offer = 0 }: Pick<Priced, 'price' | 'offer'>): number =>
  Math.round((price * 100) / (100 - offer));

/** The nights of a stay, or the day of everything else; none while it has no date. */
export const daysOf = ({ qty, date }: Line, cat: string): string[] =>
  date ? from(date, cat === 'stay' ? qty : 1) : [];

/**
 * What a line of the cart costs: the one rule for cart, checkout and server. `prices` is what one costs on single days,
 * seasons and deals counted; without a day, or where nothing is known of it, one costs what it does today.
 */
export function lineAmount(line: Line, listing: Priced, prices: Record<string, number> = {}): number {
  const people = isBed(listing) ? (line.people ?? 1) : 1;
  // Hundredths of a shilling: sums of fractions would drift.
  const onDay = (day: string): number => Math.round((prices[day] ?? listing.price) * 100);
  const days = daysOf(line, listing.cat);
  const each = days.length ? days.map(onDay) : [onDay('')];
  const usual = each.reduce((sum, price) => sum + price, 0) * (line.qty / each.length);
  const full = (usual + lessOffer(line.delta ?? 0, listing.offer) * 100 * line.qty) * people;
  return (
    Math.max(Math.round(full / 100), full > 0 ? (listing.minCharge ?? 0) : 0) +
    (line.gift ? (line.wrap ?? 0) : 0)
  );
}
