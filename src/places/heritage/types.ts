import type { BoatForecast } from '../orders/boat-forecast';

/** A picture of a site: where it lies, and who took it. */
export interface SitePhoto {
  f: string;
  c?: string;
  /** It shows a similar place. */
  similar?: boolean;
}

/** Where something is known from. */
export interface Source {
  t: string;
  /** Its address. */
  u?: string;
}

/** A fort, a mosque, an old town: a place whose history the town keeps. */
export interface HeritageSite {
  slug: string;
  name: string;
  /** What it is, in a few words. */
  kind: string;
  /** A century or a year. */
  period?: string;
  area: string;
  /** Sites of one zone fit into one day. */
  zone: 'town' | 'shela' | 'manda' | 'west' | 'pate';
  unesco?: boolean;
  summary: string;
  photo?: SitePhoto;
  lat: number;
  lng: number;
}

/** Everything that is known about one site. */
export interface SitePage extends HeritageSite {
  /** Short texts: what it is counted among. */
  marks?: string[];
  photos?: SitePhoto[];
  videos?: { f: string }[];
  /** Whoever asked has it in their plan. */
  in_plan?: boolean;
  donate?: { url: string; label?: string };
  /** Paragraphs. */
  history?: string[];
  timeline?: { y: string; t: string }[];
  /** When it is open, and how one behaves there. */
  visit?: string;
  /** The eras of the town's history in which it has a part. */
  eras?: Pick<Era, 'when' | 'title'>[];
  book?: SiteOffer[];
  near?: SiteNear[];
  /** The position is an estimate. */
  approx?: boolean;
  /** Little of it can be sourced. */
  thin?: boolean;
  sources?: Source[];
  /** What the entry costs, in words. */
  fee?: string;
  getting?: { how: string };
}

/** A guide, a walk or a boat for a site. */
export interface SiteOffer {
  /** The server's id of the listing. */
  id: number;
  title: string;
  /** Who offers it. */
  by: string;
  /** Shillings; 0 for one that is asked for. */
  price?: number;
  photo?: string;
}

/** A site that can be walked to from another. */
export interface SiteNear {
  slug: string;
  name: string;
  /** Metres. */
  m: number;
}

/** The boat for a day among the sites; empty when the team chooses. */
export type DayTripBoat = '' | 'speed' | 'dhow' | 'slow';

/** What is asked for with POST heritage-trip. */
export interface DayTrip {
  /** Slugs, in the order in which they were chosen. */
  sites: string[];
  boat: DayTripBoat;
  date: string;
  people: number;
  kind: 'private' | 'shared';
  note: string;
}

/** One that somebody has asked for, in the answer of GET me/heritage-days. */
export interface OwnDayTrip extends Pick<DayTrip, 'date' | 'people'> {
  id: number;
  /** Their names. */
  sites: string;
  /** What the team asks for it; 0 when it could not be arranged, none while it has not answered. */
  price?: number;
  /** What its guest has said to the price. */
  agreed?: boolean;
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  /** The team's number, in international digits. */
  phone: string;
}

/** How long a day among the sites takes, and the boat that it needs, in words. */
export interface TripEstimate {
  hours: number;
  boat: string;
}

/** One picture or film of a walk through a place, with its story. */
export interface TourSlide {
  /** The picture, the film. */
  f?: string;
  v?: string;
  t?: string;
  d?: string;
  c?: string;
  /** It shows a similar place. */
  similar?: boolean;
  /** The whole picture is shown, on this ground. */
  fit?: boolean;
  bg?: string;
}

/** Something that the town does or makes, and has for centuries. */
export interface CultureTopic {
  slug: string;
  name: string;
  summary: string;
  /** Paragraphs. */
  history: string[];
  sources: Source[];
  slides: TourSlide[];
}

/** The answer of GET heritage-tours: the walks by the slugs of their sites. */
export interface HeritageTours {
  tours: Record<string, TourSlide[]>;
  topics: CultureTopic[];
}

/** A stretch of the town's history. */
export interface Era {
  when: string;
  title: string;
  text: string;
  /** Sites that are left of it. */
  links: { slug: string; name: string }[];
}

/** The answer of GET heritage-sites/history. */
export interface TownHistory {
  eras: Era[];
}
