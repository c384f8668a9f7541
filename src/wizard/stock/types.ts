/** A product of a shop as whoever stands at the counter sees it. */
export interface StockRow {
  id: number;
  title: string;
  photo?: string;
  /** Barcode or the shop's own code. */
  sku?: string;
  status: string;
  /** YYYY-MM-DD. */
  expires?: string;
  /** What is left; absent when it is not counted. */
  stock?: number;
  /** At this count its owner wants to hear that it runs low. */
  low_at?: number;
  price: number;
  variants: { id: number; name: string; price_delta: number; stock?: number }[];
  /** Goes back with a typed price. */
  mark?: string;
}

/** One thing that changed at the counter. */
export interface StockChange {
  id: number;
  /** So many more, or fewer. */
  delta?: number;
  price?: string;
  low_at?: string;
  variants?: { id: number; delta: number }[];
}
