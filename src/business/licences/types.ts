/** One licence that a trade needs. */
export interface LicenceLine {
  name: string;
  /** Who issues it. */
  office: string;
  /** As published, in words. */
  fee: string;
  /** What to bring. */
  needs: string;
  /** Roughly what it costs in a year, whole shillings; 0 while that is not known. */
  kes: number;
  /** "national" for a national office; anything else is the county. */
  who: string;
  /** Where the line comes from. */
  src: string;
  /** 1 until an admin has confirmed it with the office. */
  tbc: 0 | 1;
}

/** What each trade needs. */
export type Checklist = Record<string, LicenceLine[]>;

/** The answer of GET licences/checklist. */
export interface LicenceChecklist {
  /** The trades to choose from; not all of them have lines. */
  trades: string[];
  checklist: Checklist;
  mark?: string;
}

/** The steps of a request in their order, and what each is called. */
export type LicenceSteps = Record<string, string>;

/** The step at which somebody has their licence. */
export const CONFIRMED = 'confirmed';

interface LicenceHelp {
  id: number;
  trade: string;
  licence: string;
  status: string;
  /** What that step is called. */
  step: string;
  note: string;
}

/** The answer of GET me/licences. */
export interface OwnLicences {
  steps: LicenceSteps;
  help: (LicenceHelp & { agent: string })[];
}

/** Somebody whom the team helps. */
export interface HelpedPerson extends LicenceHelp {
  who: string;
  phone: string;
  /** The end of the licence's number, and when the team saw it. */
  last4: string;
  seen_on: string;
  /** The colleague who sees to it just now. */
  at_it?: string;
}

/** The answer of GET admin/licences. */
export interface LicenceDesk {
  steps: LicenceSteps;
  by_trade: { trade: string; licensed: number; asked: number }[];
  help: HelpedPerson[];
}

/** A live tourism business that shows no valid number. */
export interface Unlicensed {
  id: number;
  name: string;
  /** How many live listings it has. */
  listings: number;
  kinds: string;
  why: string;
}

/** The answer of GET admin/licences/missing. */
export interface MissingLicences {
  missing: Unlicensed[];
  with_number: number;
}

/** The answer of GET admin/licences/report; amounts are whole shillings a year. */
export interface CountyReport {
  as_of: string;
  people: number;
  /** `unknown` counts confirmed licences without an amount. */
  total: { asked: number; licensed: number; county: number; national: number; unknown: number };
  by_trade: { trade: string; asked: number; licensed: number; county: number }[];
  note: string;
  lines_to_confirm: number;
}
