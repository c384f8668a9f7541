/** The answer of GET youth. */
export interface YouthCorner {
  services: { id: string; name: string }[];
  people: YoungPerson[];
}

export interface YoungPerson {
  name: string;
  photo?: string;
  /** The id of a service. */
  service: string;
  school?: string;
  languages?: string;
}

/** An entry of GET live-sales: a sale that runs for an hour or two. */
export interface LiveSale {
  id: number;
  /** It runs now. */
  live: boolean;
  title: string;
  business?: { name: string };
  /** YYYY-MM-DD HH:MM in town time. */
  starts: string;
  ends: string;
}

/** An entry of GET picks: a business that stands out. */
export interface BusinessPick {
  slug: string;
  name: string;
  /** What it was picked as, and the reason in a line. */
  label: string;
  why: string;
}
