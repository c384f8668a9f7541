import type { Stars } from '../types';

/** Checked people at work, and calls for help at once. */

/** What somebody answered about a trade: "years_at_sea", "own_tools". */
export type Skills = Record<string, string | number | boolean | string[] | null>;

interface WorkReview {
  /** 1 to 5. */
  stars: number;
  by: string;
  /** YYYY-MM-DD */
  at: string;
  text: string;
}

/** The public page of somebody who works in the town: the answer of GET work/<id>. */
export interface WorkPage {
  name: string;
  photo: string | null;
  /** Keys of the work catalogue, first the main one, and their names in the same order. */
  roles: string[];
  role_labels: string[];
  headline: string;
  available_now: boolean;
  badges: { l: string }[];
  trainings: { title: string }[];
  stars: Stars | null;
  bio: string;
  years: number | null;
  langs: string[];
  areas: string[];
  /** Whole shillings. */
  rates: { hour?: number; day?: number; month?: number; job?: number; note?: string };
  /** Days of the week ("Mon"), and hours. */
  avail: {
    days?: string[];
    from?: string;
    to?: string;
    live?: 'in' | 'out' | 'either';
    overnight?: boolean;
    short?: boolean;
    long?: boolean;
  };
  skills: Record<string, Skills>;
  photos: string[];
  video: string | null;
  crew: { id: number; name: string; photo: string | null; live: boolean }[];
  reviews: WorkReview[];
  /** As the office knows the person; none when they are not for hire. */
  worker_id: number | null;
}

/** What people do, and where: the answer of GET work/catalog. */
export interface WorkCatalog {
  roles: WorkRole[];
  areas: string[];
  langs: string[];
  /** Every paper that somebody can send, with its name. */
  docs: Record<string, string>;
}

export interface WorkRole {
  key: string;
  label: string;
  /** Roles of a group stand together. */
  group: string;
  fields: WorkQuestion[];
  /** The papers that it needs. */
  needs: string[];
}

export interface WorkQuestion {
  k: string;
  /** Its words. */
  l?: string;
  t: 'multi' | 'sel' | 'bool' | 'num' | 'text';
  o?: string[];
  req?: boolean;
}

/** A call for somebody who is free right now; the first to accept gets the number. */
export interface CallOut {
  id: number;
  role: string;
  area: string;
  place: string;
  note: string;
  /** Anything but "open" counts as closed. */
  status: 'open' | 'taken' | 'closed';
  /** Only for whoever may see it. */
  client_phone?: string;
  taken: { me?: boolean; name: string; photo: string | null; phone?: string } | null;
  /** The viewer asked for it. */
  mine: boolean;
}

export interface CallOutSent {
  id: number;
  message: string;
}

export type CallOutTaken = Pick<CallOut, 'place' | 'note'> & { client_phone: string };
