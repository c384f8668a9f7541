import type { ProviderSummary } from '../server/types';

/** How a listing is taken: paid at once, confirmed by the host first, or information only. */
export type BookType = 'instant' | 'request' | 'info';

export type Tier = 'Essential' | 'Standard' | 'Premium' | 'Signature';

export interface PhotoCredit {
  by: string;
  url?: string;
  similar?: boolean;
}

/** A listing, packaged or from the server. */
export interface CatalogueItem {
  /** The listing's identity on the phone; never changes once given. */
  id: string;
  /** The server's id, once a server listing stands for it. */
  srvId?: number;
  cat: string;
  name: string;
  area: string;
  lat?: number;
  lng?: number;
  x?: number;
  y?: number;
  /** Whole Kenya shillings; 0 is free or on request. */
  price: number;
  /** Popularity, 0 to 100. */
  pop: number;
  halal: boolean;
  phone: string;
  desc: string;
  tier: Tier;
  bookType: BookType;
  littleWins: number;
  /** Whom an experience suits: keys joined by "|". */
  expTypes: string;
  live: boolean;
  /** Joined by ";". */
  amenities?: string;
  sub?: string;
  img?: string;
  imgCredit?: PhotoCredit;
  photos?: string[];
  shop?: ProviderSummary;
  rating?: number;
  nReviews?: number;
  unit?: string;
  /** Percent off. */
  offer?: number;
  parentId?: number;
  unitTag?: string;
  ftags?: string[];
  guests?: number;
}

/** A row of the village's business directory; its index is its identity. */
export interface ShelaBusiness {
  name: string;
  industry: string;
  phone: string;
}

/** A numbered place of the printed street map of the village. */
export interface ShelaPlace {
  id: string;
  no: number;
  name: string;
  industry: string;
  cat: string;
  lat: number;
  lng: number;
  x: number;
  y: number;
  /** The position is an estimate. */
  approx: boolean;
  /** The name still needs checking on the ground. */
  unsure: boolean;
  phone: string;
  _hide?: boolean;
  /** The building it was linked to. */
  _bid?: string;
  /** The surveyed building it is pinned to. */
  _pin?: string;
}

/** A listing as the server sends it. */
export interface ServerItem {
  id: number;
  ref?: string | null;
  title: string;
  cat: string;
  area?: string;
  price: number;
  halal?: boolean;
  description?: string;
  book_type: BookType;
  sub?: string;
  unit?: string;
  provider?: ProviderSummary;
  rating?: number;
  reviews?: number;
  photos?: string[];
  offer_pct?: number | null;
  lat?: number | null;
  lng?: number | null;
  parent_id?: number | null;
  unit_tag?: string | null;
  ftags?: string[];
  guests?: number | null;
  clips?: { url: string; poster?: string }[];
  demo?: boolean;
}
