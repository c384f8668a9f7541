import type { SizeGuide, Told } from '../../places/types';
import type { Variant } from '../state';

/** What the server tells of a product beyond the list of all. */
export interface ProductRecord {
  attrs?: Record<string, unknown>;
  told?: Told[];
  stock?: number | null;
  gift_wrap_kes?: number | null;
}

/** Its options, the seller's returns rule, and the chart of its sizes. */
export interface ProductDetail {
  variants: Variant[];
  returns?: string;
  size_guide?: SizeGuide;
}

/** A product whose page was opened. */
export interface OpenProduct {
  /** App id. */
  id: string;
  /** How many (0 as long as nobody knows), and which option, until it lies in the cart: then its line knows. */
  q: number;
  v: Variant | null;
  D: ProductRecord;
  P: ProductDetail;
}

/** By app id: back brings an earlier page back, and its buttons still speak of its own product. */
export const OPENED = new Map<string, OpenProduct>();
