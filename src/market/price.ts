import { v42Person } from '../places/categories/sections';
import type { CartLine } from './types';

interface Priced {
  price: number;
  cat: string;
  unit?: string;
  offer?: number;
}

/** A bed: each person pays for every night. */
export const isBed = (listing: Pick<Priced, 'cat' | 'unit'>): boolean =>
  listing.cat === 'stay' && v42Person(listing);

/** What a line of the cart costs: the one rule for cart, checkout and server. */
export function lineAmount(
  line: Pick<CartLine, 'qty' | 'delta' | 'wrap' | 'people' | 'gift'>,
  listing: Priced,
): number {
  const people = isBed(listing) ? (line.people ?? 1) : 1;
  const full = (listing.price + (line.delta ?? 0)) * line.qty * people;
  return Math.round((full * (100 - (listing.offer ?? 0))) / 100) + (line.gift ? (line.wrap ?? 0) : 0);
}
