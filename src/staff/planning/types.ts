import type { OrderStatus } from '../../market/types';
import type { DayTrip } from '../../places/heritage/types';
import type { EventNeed } from '../../plan/types';

/** Whether guests see something of the town's calendar. */
export const SHOWN = ['live', 'draft', 'off'] as const;
export type Shown = (typeof SHOWN)[number];

/** What going to an event takes, in the order of the editor. */
export const NEEDS = ['boat', 'guide', 'photo', 'transfer', 'ticket'] as const satisfies readonly EventNeed[];

/** An event of the town or a season, as the team writes it. */
export interface TownEvent {
  /** 0 for a new one. */
  id: number;
  title: string;
  season: boolean;
  /** First day, YYYY-MM-DD; of what is yearly the next one. */
  starts: string;
  /** The first day as it was written, where it differs. */
  raw_starts?: string;
  ends: string;
  /** In words: "From 16:00". */
  time: string;
  venue: string;
  annual: boolean;
  body: string;
  /** Of a season, 1 to 12. */
  months: number[];
  needs: EventNeed[];
  /** Only the team sees it. */
  team_note: string;
  status: Shown;
  mark?: string;
}

/** Today's flights and trips: the answer of GET team/arrivals. */
export interface Arrivals {
  notes: FlightNote[];
  people: Traveller[];
}

export interface FlightNote {
  airline: string;
  flight: string;
  /** Minutes. */
  delay: number;
  note: string;
  mark?: string;
}

export interface Traveller {
  name: string;
  people: number;
  /** True for who arrives, false for who leaves. */
  in: boolean;
  area: string;
  airline: string;
  flight: string;
  time: string;
  /** Somebody fetches them. */
  boat: boolean;
}

/** One day of the answer of GET team/coming. */
export interface ComingDay {
  day: string;
  arrive: number;
  staying: number;
  /** Paid seats on shared sails. */
  seats: number;
  areas: { area: string; n: number }[];
}

/** Whose turn it is for jobs of a kind, the longest waiting first. */
export interface Turns {
  kind: string;
  label: string;
  order: { id: number; name: string; last: string }[];
}

/** The answer of GET team/gaps. */
export interface Gaps {
  n: number;
  /** `kept`: its owner keeps the page, and has to be told. */
  items: { id: number; title: string; by: string; missing: string[]; kept?: boolean }[];
}

/** A price that a guest asks for a house and what goes with it. */
export interface PackageAsk {
  id: number;
  title: string;
  nights: number;
  extras: string[];
  note: string;
  status: 'open' | 'answered' | 'over';
  price?: number;
  /** The viewer may give the price. */
  can_answer: boolean;
  /** For whoever may: who asks, and what all of it costs one by one. */
  who?: string;
  usual?: number;
}

/** A day among the heritage sites that a guest asks for: of the answer of GET team/heritage-days. */
export interface HeritageDay extends Omit<DayTrip, 'sites'> {
  id: number;
  /** Their names. */
  sites: string;
  hours: number;
  /** What the team has asked for it; 0 when its day is over. */
  price?: number;
  /** What its guest has said to the price. */
  agreed?: boolean;
  /** What its parts usually cost. */
  usual: number;
  who: string;
  phone: string;
}

// ---- the care desk ----

/** Whoever calls: the answer of GET care/find. */
export interface Caller {
  phone: string;
  user?: { name: string; since: string };
  trip?: { arrive: string; leave: string; area: string };
  orders: CallerBooking[];
  /** Several people have the name that was looked for. */
  named?: { name: string; phone: string }[];
}

/** Anything that a caller has booked. */
export interface CallerBooking {
  title: string;
  status: OrderStatus;
  /** Absent where nobody has named a price. */
  amount?: number;
  /** YYYY-MM-DD */
  day?: string;
  /** Opens its case file, where it has one. */
  code?: string;
}

/** Who is on duty: the answer of GET care/now. */
export interface OnDuty {
  groups: { group: string; who: { name: string }[] }[];
}

/** The answer of POST care/links. */
export interface CareLink {
  /** The town has sent it to the caller. */
  sent: boolean;
  url: string;
}

/** Services that need skill, by the kinds of their listings. */
export const SKILLS = [
  'services.cook',
  'services.househelp',
  'services.babysitter',
  'services.caregiver',
  'services.gardener',
  'services.plumber',
  'services.electrician',
  'services.mason',
  'services.carpenter',
  'services.painter',
  'services.foreman',
  'services.photographer',
  'services.driver',
] as const;
export type Skill = (typeof SKILLS)[number];

/** Businesses that take on larger jobs together. */
export interface WorkTeam {
  name: string;
  leader: string;
  members: { name: string; role: Skill; checked: number }[];
}
