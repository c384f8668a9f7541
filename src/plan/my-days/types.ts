export interface DayPick {
  /** "ev:<event>@<day>", "sail:<token>" or "it:<listing>@<day>". */
  k: string;
  /** An event, a shared sail or a listing ("ev", "sail", "it"), else what the map calls such a place. */
  kind: string;
  ref: number | string;
  d: string;
  t: string;
  s: string;
  /** Whole shillings, for each seat on a sail; 0 for none. */
  p: number;
  unit: string;
  free: boolean;
  /** When it begins, where somebody has chosen that. */
  time?: string;
  /** The day for which it was picked, when the event has moved since. */
  was?: string;
}

/** What is on in the town, day by day: the answer of GET days. */
export interface DaysOverview {
  /** How much there is on a day; one without anything is left out. */
  days: Record<string, { ev: number; sail: number }>;
  events: DayEvent[];
  /** Shared sails that still have a seat. */
  sails: DaySail[];
}

export interface DayEvent {
  id: number;
  title: string;
  starts: string;
  /** The last day, where it lasts longer than one. */
  ends?: string;
  time?: string;
  venue?: string;
  /** Whole shillings, 0 for none. */
  price: number;
  /** Tickets come from the organiser. */
  book?: boolean;
}

export interface DaySail {
  token: string;
  day: string;
  title: string;
  at: string;
  jetty: string;
  /** Whole shillings for each seat. */
  price: number;
}
