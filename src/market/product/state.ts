import type { Variant } from '../state';

/** What the server tells of a product beyond the list of all. */
export interface ProductRecord {
  attrs?: Record<string, unknown>;
  stock?: number | null;
  gift_wrap_kes?: number | null;
}

/** Its options and the seller's returns rule. */
export interface ProductDetail {
  variants: Variant[];
  returns?: string;
}

/** A product whose page was opened. */
export interface OpenProduct {
  /** App id. */
  id: string;
  /** How many, and which option, until it lies in the cart: then its line knows. */
  q: number;
  v: Variant | null;
  D: ProductRecord;
  P: ProductDetail;
}

/** By app id: back brings an earlier page back, and its buttons still speak of its own product. */
export const OPENED = new Map<string, OpenProduct>();
