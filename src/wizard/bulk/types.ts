/** A product on its way into a shop, as the table shows it. */
export interface BulkRow {
  id: number;
  title: string;
  photo?: string;
  /** Whole shillings; absent while nothing is typed. */
  price?: number;
  stock?: number;
  /** Section and type of the catalogue, joined by a dot. */
  kind?: string;
  /** Only a draft waits here. */
  status: string;
  /** What similar things cost. */
  ai_price?: { low?: number; high?: number };
  /** What its kind asks for besides. */
  wants: WareDetail[];
  a: Partial<Record<WareDetail | 'sku', string>>;
  /** What the shop sells already under the same barcode. */
  dup?: string;
  /** It can be published. */
  ok: boolean;
  missing: { l: string }[];
  mark?: string;
}

/** What was typed into a row, as it was typed. */
export type TableChanges = Partial<Record<'title' | 'price' | 'stock' | 'kind', string>> & {
  a?: BulkRow['a'];
  photos?: string[];
};

/** `expiry` is YYYY-MM-DD. */
export type WareDetail = 'expiry' | 'batch' | 'pack';

/** What became of a product sheet. */
export interface SheetAnswer {
  /** So many products were made of it; none when it was only checked. */
  added: number;
  errors: number;
  rows: SheetRow[];
}

export interface SheetRow {
  /** The number that the spreadsheet gives it. */
  line: number;
  name: string;
  kind?: string;
  price?: string;
  /** So many of its photos were found. */
  photos: number;
  options?: number;
  error?: string;
}
