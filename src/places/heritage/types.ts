/** A picture of a site: where it lies, and who took it. */
export interface SitePhoto {
  f: string;
  c?: string;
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
  sources: { t: string; u?: string }[];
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
