import type { Action } from '../shell/operations-table';

/** How a banner moves. */
export type Movement = 'scene' | 'photo' | 'video' | 'offer';

export type Scene = 'dhow' | 'boat' | 'food' | 'palms' | 'stay' | 'shop' | 'plane' | 'fish' | 'lantern';

/** Where adverts can be put. */
export type Space = 'top' | 'plan';

/** What one banner shows. */
export interface Advert {
  /** The headline and the line under it. */
  t: string;
  s?: string;
  anim?: Movement | '';
  scene?: Scene | '';
  /** Whole addresses. */
  img?: string;
  clip?: string;
  /** Two colours, # and six hex digits each. */
  c1?: string;
  c2?: string;
  paid?: boolean;
}

/** An advert that takes its turn in a space. */
export interface Entry extends Advert {
  /** What a tap opens. */
  f: Action;
  /** Comes before the others. */
  hot?: boolean;
  /** Of a promotion: its id, the spaces that it is aimed at, its offer and what its button says. */
  pid?: number;
  places?: string[];
  offer?: string;
  cta?: string;
}

/** A festival, a good cause, a partner or a paid advert, as it runs now. */
export interface Promotion {
  id: number;
  title: string;
  line: string;
  /** A short label: "Festival", "Donate". */
  tag: string;
  /** Stands in lists where there is no picture. */
  emoji: string;
  /** Server paths; the picture is also the film's first one. */
  image: string;
  clip: string;
  color1: string;
  color2: string;
  /** What it opens: a kind, a colon and a value, as in "event:12". */
  action: string;
  paid: boolean;
  anim: Movement | '';
  scene: Scene | '';
  offer: string;
  cta: string;
  /** Spaces that it is aimed at; none for all. */
  places: string[];
}

/** The same for the team, with what has run and what is to come. */
export interface TeamPromotion extends Promotion {
  /** The team's own name for it. */
  name: string;
  /** Who pays for it; empty for the town's own notices. */
  advertiser: string;
  status: 'live' | 'hidden';
  /** First and last day, empty for open. */
  starts: string;
  ends: string;
  pinned: boolean;
  /** The rest follow this number. */
  sort: number;
  clicks: number;
  /** `paid`, as editors send it. */
  paid_flag?: number;
  /** A business has booked it and it has not run yet: what it waits for. */
  waits?: 'payment' | 'team';
  mark?: string;
}

/** Each phone counts once a day. */
export interface PromotionNumbers {
  views30: number;
  clicks30: number;
  /** The last 14 days. */
  days: [day: string, views: number, taps: number][];
}

/** What a business sends to book. */
export interface AdvertBooking {
  title: string;
  line: string;
  starts: string;
  weeks: number;
  anim: Movement;
  scene: Scene;
  phone: string;
}

/** What the plan of a business has for its adverts. */
export interface AdvertPlan {
  /** Weeks that it does not pay for in its next booking. */
  free: number;
}

export interface AdvertBooked {
  message: string;
  /** Followed at payments/<code>; none when nothing has to be paid. */
  code?: string;
}
