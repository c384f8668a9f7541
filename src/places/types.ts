import type { Word } from '../words';
import type { WayToGet } from './catalogue/ways-to-get';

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

/** A film on the page of a business; its owner may keep it as a draft. */
export interface BusinessClip extends Clip {
  caption?: string;
  hidden?: boolean;
}

/** A business as listings and account answers name it. */
export interface ProviderSummary {
  id: number;
  slug: string;
  name: string;
  /** International digits. */
  whatsapp: string;
}

/** Days on which a business is closed, the first and the last. */
export interface ClosedDays {
  from: string;
  to: string;
  note: string;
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
  /** Its own place lies in the water: it is shown on the shore. */
  wet?: boolean;
  /** What one costs today in Kenya shillings, season, deal and offer counted; 0 is free or on request. */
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
  /** The kind of sea trip: what the server says, else what was read out of its words; empty for none. */
  exp?: string;
  /** The category that a sea trip had before it was moved to the things to do. */
  cat0?: string;
  boatId?: number;
  boatName?: string;
  boatKind?: string;
  captainId?: number;
  /** The kind of sea trip in which it is put first. */
  featuredIn?: string;
  /** The boat that makes the trip; only listings with one have the fields below. */
  boat?: TripBoat;
  minutes?: number;
  /** Seats are sold, not the whole boat. */
  shared?: boolean;
  /** The guests' own helpers pay nothing. */
  helpersFree?: boolean;
  /** Food is served on board. */
  food?: boolean;
  maxPeople?: number;
  /** The least that the trip costs, shillings. */
  minCharge?: number;
  /** The server's fine kind, a section and a type: "store.market". */
  k6?: string;
  /** What it carries, in words. */
  load?: string;
  /** Price for residents; 0 for none. */
  resPrice?: number;
  /** How many are left; none when the seller does not count. */
  stock?: number;
  /** Made, grown or prepared in the islands, as the seller says. */
  zandrel?: boolean;
  /** A sample, shown to the team only. */
  demo?: boolean;
  /** Sold against a prescription only. */
  rx?: boolean;
  /** Products: what it is in a word or two, who made it, whether it can be sent home, whether it is made to order. */
  what?: string;
  madeBy?: string;
  ships?: boolean;
  /** How buyers get it, when its shop has said so. */
  ways?: WayToGet[];
  mto?: boolean;
}

/** An answer of the owner of a listing, under the words for guests; what is only true says nothing more. */
export interface Told {
  name: string;
  said: string[];
}

/** How complete the page of a listing is, for whoever looks after it. */
export interface PageCheck {
  photos: number;
  /** So many it should have. */
  need: number;
  /** Photos that say what they show. */
  caps: number;
  amenities: number;
  /** Lines of "Good to know". */
  know: number;
  priced: boolean;
}

/** One picture or film of a page that is looked through. */
export interface MediaSlide {
  u?: string;
  v?: string;
  /** The picture that stands until the film plays. */
  p?: string;
  t?: string;
  d?: string;
  c?: string;
  /** The picture only resembles the place. */
  sim?: boolean;
  /** The whole picture is shown, on this ground. */
  fit?: boolean;
  bg?: string;
  /** Its own key for likes. */
  k?: string;
}

/** A listing, a business or an area, as every list to look through shows it. */
export interface FeedEntry {
  t: 'item' | 'vendor' | 'place';
  /** App id, business slug, or key of the area. */
  id: string;
  title: string;
  /** What it is, in words of the app or of the server. */
  kind?: string;
  /** Names only: whose it is, and where. */
  sub: string;
  imgs: string[];
  /** The address of its first film, and the picture that stands until it plays. */
  clip?: string;
  poster?: string;
  price?: number;
  /** What the cheapest costs, where it stands for several, and which that is. */
  from?: number;
  least?: string;
  unit?: string;
  rating?: number;
  /** Number of reviews. */
  nr?: number;
  tags: string[];
  cat?: string;
  credit?: PhotoCredit;
  /** Score: higher comes first. */
  s: number;
  /** New since the last visit. */
  nw?: 1;
  media?: MediaSlide[];
  /** A heritage place: its site or topic, the label of its kind, its number in the book, its area. */
  her?: string;
  topic?: string;
  hk?: Word;
  ho?: number;
  ar?: string;
  /** The listing that books this place. */
  bookId?: string;
  /** It stands for several boats that sell one kind of trip in one area. */
  expKey?: string;
  expArea?: string;
  expN?: number;
  /** Its sub-group in the list that shows it, and the name of that where the list has groups of its own. */
  sk?: string;
  skn?: Word;
  /** Its category, in a row that mixes several. */
  ck?: string;
  /** Why it is suggested, in the language of the app. */
  why?: string;
  /** It stands for all listings of this business. */
  biz?: string;
}

/** What the team adds to a listing. */
export interface ItemExtra {
  /** The months that are best for it, as its owner says them: "Nov to Mar". Empty for none. */
  best: string;
}

/** What the town says of pictures. */
export interface ItemArt {
  /** Listings that are drawn whatever photos they have, by their server ids, and their fine kinds. */
  art: Record<string, string | null>;
  /** Sample photos that stand for drawings, by their file names. */
  tiles: Record<string, [name: string | null, kind: string | null, category: string | null]>;
}

/** The boat of a trip, as its listing knows it. */
interface TripBoat {
  id: number;
  name: string;
  /** What it is, in words. */
  kind: string;
  seats: number;
  photo?: string;
  /** Life-jackets for children on board. */
  kids_jackets?: number;
  captain?: Pick<CaptainCard, 'id' | 'name' | 'photo' | 'rating'> | null;
}

/** Who sails a boat. */
export interface CaptainCard {
  id: number;
  name: string;
  photo?: string;
  rating?: { stars: number };
  trips?: number;
  headline?: string;
}

/** A boat as the lists of trips show it. */
export interface BoatSummary {
  id: number;
  name: string;
  kind?: string;
  photo?: string;
  captain?: CaptainCard;
  badges?: string[];
}

/** A row of the village's business directory; its index is its identity. */
export interface ShelaBusiness {
  name: string;
  industry: Word;
  phone: string;
}

/** A numbered place of the printed street map of the village. */
export interface ShelaPlace {
  id: string;
  no: number;
  name: string;
  industry: Word;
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
  /** The surveyed building it is pinned to, and where it stood before. */
  _pin?: string;
  _x0?: number;
  _y0?: number;
  _ll0?: [lat: number, lng: number];
  _a0?: boolean;
}

/** A listing as the server sends it. */
export interface ServerItem {
  id: number;
  ref?: string | null;
  title: string;
  cat: string;
  area?: string;
  /** Of today, season and deal counted; `offer_pct` is still to be taken off. */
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
  amenities?: string[];
  guests?: number | null;
  clips?: Clip[];
  demo?: boolean;
  /** Sea trips: the kind (empty for none), the boat and who sails it. */
  exp?: string | null;
  boat_id?: number | null;
  boat_name?: string | null;
  boat_kind?: string | null;
  captain_id?: number | null;
  featured_in?: string | null;
  boat?: TripBoat | null;
  minutes?: number | null;
  shared?: boolean;
  helpers_free?: boolean;
  food?: boolean;
  max_people?: number | null;
  min_charge?: number | null;
  min_people?: number | null;
  kind?: string | null;
  load?: string | null;
  resident?: number | null;
  stock?: number | null;
  zandrel?: boolean;
  /** Products. */
  what?: string;
  made_by?: string;
  rx?: boolean;
  ships?: boolean;
  ways?: WayToGet[];
  made_to_order?: boolean;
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
  videos?: BusinessClip[];
  bio?: string;
  tagline?: string;
  hours?: string;
  amenities?: string[];
  /** Language codes. */
  languages?: string[];
  /** Absent when unknown. */
  open_now?: boolean | null;
  /** When that changes today, HH:MM. */
  closes?: string;
  opens?: string;
  closed_today?: boolean;
  /** Days on which it is closed whatever its hours say. */
  closed?: ClosedDays[];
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
  checked_on?: string | null;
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
  /** The place of the printed map that the team has moved here: "sm:" and its id. */
  was?: string;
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
  /** For the team, which changes it. */
  mark?: string;
}

/** What somebody says is wrong with a place; only what they gave is there. */
export interface PlaceSuggestion {
  id: number;
  /** "sm:" and the place of the printed map, or "p" and the number of a public place. */
  ref: string;
  place_name: string;
  name?: string;
  /** An industry of the printed map, or a type of public places. */
  cat?: string;
  note?: string;
  lat?: number;
  lng?: number;
  /** Who sent it. */
  by?: string;
}

/** A category of businesses: its key, emoji, name and types. */
export type BusinessCategory = [key: string, emoji: string, name: string, types: string[]];

/** The same in the answer of GET categories. */
export interface ServerCategory {
  key: string;
  emoji: string;
  name: string;
  types: string[];
}

/** A size chart of a shop, which buyers see beside a product. */
export interface SizeGuide {
  /** None until it was saved. */
  id?: number;
  name: string;
  /** The headings of its columns. */
  cols: string[];
  /** A text for each column. */
  rows: string[][];
  /** How to measure. */
  note: string;
}
