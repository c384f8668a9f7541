/** A sale, a delivery of stock, or money that was paid out. */
export type EntryKind = 'sale' | 'stock_in' | 'expense';

export interface BookEntry {
  kind: EntryKind;
  /** Only sales have one. */
  receipt_no?: string;
  item: string;
  qty: number;
  /** YYYY-MM-DD. */
  day: string;
  /** Whole shillings. */
  amount: number;
}

/** The answer of GET providers/<slug>/ledger. */
export interface DayBook {
  /** What is left of each thing; less than nothing when more was sold than came in. */
  stock: { item: string; qty: number }[];
  /** The newest first. */
  rows: BookEntry[];
  /** The business's link to the tax office; absent without one. */
  etims?: string;
}
