/** A business that pays to be seen. */
export type BusinessTier = 'premium' | 'featured';

/** A change of price for some days: of one listing, or of all that a business sells. */
export interface Deal {
  id: number;
  item_id?: number;
  provider_id?: number;
  /** A last-minute deal fills places of today and tomorrow. */
  kind: 'season' | 'lastminute';
  /** Percent; a discount is less than nothing. */
  pct: number;
  label: string;
  /** First and last day, YYYY-MM-DD; a last-minute deal may have neither. */
  starts: string;
  ends: string;
}

/** What guests get back when they cancel: the sentences, and which of them a business has chosen. */
export interface CancelRules {
  texts: Record<string, string>;
  /** By business slug; the others have "free48". */
  shops: Record<string, string>;
}

/** Things of several businesses for one price. */
export interface Bundle {
  id: number;
  title: string;
  line?: string;
  /** `times` when it begins, by its `id`, for what begins at certain hours; else `hour` where its guest says when. */
  items: {
    id?: number;
    title: string;
    times?: string[];
    hour?: boolean;
    /** Somebody comes to the guest, who says where to. */
    comes?: boolean;
    /** What its guest gets back when they cancel it. */
    rule?: string;
  }[];
  /** What it costs, what its things cost alone, and the percent between them. */
  price: number;
  full: number;
  pct: number;
  /** For the team, which changes it: its listings by their ids. */
  ids?: number[];
  mark?: string;
}

/** The answer of POST bundles/<id>/book. */
export interface BundleBooked {
  message: string;
  /** Followed at payments/<code>; none when nothing is asked for yet. */
  code?: string;
  orders: string[];
}
