import type { ProviderSummary } from '../server/types';

/** How a listing is taken: paid at once, confirmed by the host first, or information only. */
export type BookType = 'instant' | 'request' | 'info';

export type Tier = 'Essential' | 'Standard' | 'Premium' | 'Signature';

/** A packaged photo with its credit. */
export interface PhotoCredit {
  /** Its file. */
  f: string;
  /** The credit line. */
  c: string;
  /** The page that shows it whole; empty for drawings of our own. */
  u: string;
  /** 1 for a photo of something similar. */
  s: 0 | 1;
}

/** A short film with the picture that stands until it plays. */
export interface Clip {
  url: string;
  poster?: string;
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
  clips?: Clip[];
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
  clips?: Clip[];
  demo?: boolean;
}

/** A business, as the list of all of them gives it. */
export interface Provider {
  id: number;
  slug: string;
  name: string;
  /** What it is, in words: "Restaurant", "Captain". */
  kind?: string;
  /** The listing category it belongs to. */
  category?: string;
  subcategory?: string;
  area?: string;
  lat?: number | null;
  lng?: number | null;
  /** The number of its building on the street map. */
  building?: string | null;
  cover?: string;
  logo?: string;
  gallery?: string[];
  videos?: Clip[];
  bio?: string;
  tagline?: string;
  hours?: string;
  /** Absent when unknown. */
  open_now?: boolean | null;
  closes?: string;
  closed_today?: boolean;
  special?: { text: string; photo?: string } | null;
  /** International digits without "+". */
  phone?: string;
  whatsapp?: string;
  rating?: number;
  reviews?: number;
  followers?: number;
  verified?: boolean;
  /** Visited in person by the team. */
  checked?: boolean;
  /** False while the owner has not claimed the page. */
  claimed?: boolean;
  status?: string;
  /** The packaged place it stands for. */
  ref?: string;
  /** Given when the photos were taken from elsewhere. */
  photo_credit?: string;
}

/** What a business page shows beyond the list. */
export interface ProviderPage extends Provider {
  amenities?: string[];
  /** Language codes. */
  languages?: string[];
  closed?: { from: string; to: string; note?: string }[];
  urls?: { path?: string };
  items?: ProviderListing[];
}

export interface ProviderListing {
  id: number;
  title: string;
  photos?: string[];
  cat: string;
  price: number;
  offer_pct?: number | null;
  unit?: string;
  url?: string;
}

/** A useful point of the town that is no listing: a pharmacy, a jetty, a viewpoint. */
export interface PublicPlace {
  id?: number;
  ref?: string;
  name: string;
  /** What it is, in words. */
  kind?: string;
  /** Its type, a key of PL_CAT. */
  cat: string;
  emoji?: string;
  lat: number;
  lng: number;
  area?: string;
  phone?: string;
  hours?: string;
  note?: string;
  open_now?: boolean | null;
  status?: string;
  source?: string;
  added_by?: string;
  /** The business that stands here. */
  shop?: { slug: string; claimed: boolean };
  photos?: string[];
  about?: string;
  visit?: string;
}
