import type { BookType, Clip } from '../places/types';

/** One question about a listing. */
export interface WizardField {
  /** The key of its answer in the draft's `attrs`. */
  k: string;
  /** The question. */
  l: string;
  t: 'num' | 'text' | 'area' | 'bool' | 'dur' | 'sel' | 'date' | 'multi';
  /** Needed before the listing can go live. */
  req?: boolean;
  /** A hint below the question. */
  h?: string;
  /** The unit of a number. */
  u?: string;
  /** What can be chosen. */
  o?: string[];
  /** What counts for "bool" without an answer. */
  d?: boolean;
  /** "multi": people may add entries of their own. */
  own?: boolean;
}

/** One type of listing: "Sunset sail" among the boats. */
export interface WizardType<Field = WizardField> {
  key: string;
  label: string;
  h?: string;
  sub?: string;
  /** It is sold as a whole: its price is for no month and no piece. */
  once?: boolean;
  /** What it may be priced for, the usual first, where that is not as in the rest of its section. */
  units?: string;
  /** No longer offered; listings that have it keep it. */
  off?: boolean;
  fields?: Field[];
  /** Keys of the section's questions that it doesn't ask. */
  drop?: string[];
  amen?: Record<string, string[]>;
  pol?: Field[];
  cat?: string;
}

export interface WizardSection<Field = WizardField> {
  key: string;
  label: string;
  name?: { l: string; h?: string };
  types: WizardType<Field>[];
  fields?: Field[];
  amen?: Record<string, string[]>;
  /** Amenities that are usually included. */
  common?: string[];
  pol?: Field[];
  steps?: string[];
  /** "shop": products that are sold and sent. */
  cat?: string;
  /** Its things are made by hand: one without a stock is made to order. */
  crafts?: boolean;
  health?: boolean;
}

/** The answer of GET catalog: what is asked about each kind of listing. */
export interface WizardCatalog<Field = WizardField> {
  sections: WizardSection<Field>[];
  policies: Field[];
}

/** A period with another price, or quiet weekdays. */
export interface Season {
  /** "MM-DD" for what comes back each year, a whole day for a festival. */
  from?: string;
  to?: string;
  /** Percent more; less when negative. */
  pct?: number;
  /** Weekdays of the weekday deal, Monday 1 to Sunday 7. */
  days?: number[];
}
export type Seasons = Partial<Record<'high' | 'low' | 'festival' | 'weekday', Season>>;

/** Something that a listing lacks or could do better, and the step of the wizard where it is mended. */
export interface CheckLine {
  l: string;
  step: number;
  /** So many photos are enough; else one is. */
  photos?: number;
}

export interface DraftCheck {
  ok: boolean;
  missing: CheckLine[];
  tips: CheckLine[];
  /** 0 to 100. */
  score: number;
}

export type ListingStatus = 'draft' | 'pending' | 'live' | 'hidden';

/** A listing as its owner edits it. */
export interface ListingDraft {
  id: number;
  /** Section and type, joined by a dot. */
  kind: string;
  title: string;
  description: string;
  /** Answers by their keys; `ai_price` {low, high} is what the price might be, judged by the photos. */
  attrs: Record<string, unknown>;
  amenities: string[];
  photos: string[];
  clips: Clip[];
  lat: number | null;
  lng: number | null;
  area: string;
  /** Whole shillings; empty while nothing is typed. */
  price: number | '' | null;
  unit: string;
  book_type: BookType;
  times: string | string[];
  per_day: number | '' | null;
  stock: number | '' | null;
  offer_pct: number | '' | null;
  offer_until: string | null;
  seasons: Seasons;
  status: ListingStatus;
  /** The furthest step reached while it is a draft. */
  draft_step: number;
  check: DraftCheck;
  business: {
    name: string;
    slug: string;
    /** It has said where it is. */
    pinned?: boolean;
    /** What the town keeps of a price, percent. */
    commission_pct?: number;
  };
  /** Whether the town may feature the business's films; none when that is not asked. */
  share_reels: boolean | null;
  cat: string;
  /** Goes back with a change: the server tells by it whether somebody else has changed the listing since. */
  mark?: string;
}

/** The answer of provider/items/<id>/calendar: the days that other sites have sold, and this listing's own calendar. */
export interface OutsideCalendar {
  /** The calendar that is read here. */
  import_url: string | null;
  /** Why it could not be read the last time. */
  error: string | null;
  /** It has been out of reach for so long that guests ask before they book. */
  asks: boolean;
  /** When it was last read, YYYY-MM-DD HH:MM. */
  checked: string | null;
  /** First day, and the day on which it is free again. */
  busy: [from: string, to: string][];
  /** For the other sites. */
  export_url: string;
}

/** An option of a product as its owner edits it. */
export interface ProductOption {
  /** None until it was saved. */
  id?: number;
  name: string;
  /** Whole shillings more, or fewer. */
  price_delta: number;
  /** What is left; null when it is not counted. */
  stock: number | null;
  /** Goes back with a change: what was left when it was read. */
  was?: number | null;
  /** The path of one of the listing's photos. */
  photo?: string | null;
  /** Of all options together, as they were read. */
  mark?: string;
}

/** The options of a product after they were saved. */
export interface SavedOptions {
  variants: ProductOption[];
  /** What is left of them all; none while one is not counted. */
  stock?: number;
  mark?: string;
}
