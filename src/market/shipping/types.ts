import type { Order } from '../types';

/** What sending a parcel costs; without a fee the team quotes the freight. */
export interface ParcelQuote {
  /** None for a heavy parcel: the team says what its freight costs. */
  fee?: number | null;
  kg: number;
}

/** The answer of GET team/shop. */
export interface TeamShop {
  /** Old things that wait for a check. */
  antiques: { id: number; title: string; photos: string[]; price: number; provider: { name: string } }[];
  shipping: (Pick<Order, 'code' | 'status' | 'ship_fee' | 'carrier' | 'tracking'> & {
    item: { title: string };
    ship_to: { name: string; country: string; kg?: number };
  })[];
}
