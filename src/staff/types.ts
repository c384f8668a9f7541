import type { PublicPlace } from '../places/types';
import type { CheckedChange, Standstill } from '../server/types';
import type { BoatClass } from '../town/boats/fares';

/** What people can hear about by SMS. */
export const ALERT_TOPICS = ['fish', 'boats', 'events', 'offers', 'tide'] as const;
export type AlertTopic = (typeof ALERT_TOPICS)[number];

export interface SentAlert {
  topic: AlertTopic;
  text: string;
  /** Who of the team. */
  by: string;
  at: number;
}

/** The answer of GET team/broadcast: how many phones hear of each topic, and what has gone out today. */
export interface AlertDesk {
  phones: Partial<Record<AlertTopic, number>>;
  today: SentAlert[];
  mark?: string;
}

/** The answer of GET team/standstill. */
export interface StandstillDesk extends Standstill {
  mark?: string;
}

/** What waits for the team's approval: the answer of GET team/pending. */
export interface PendingWork {
  /** Places on the map that people have added. */
  places?: PublicPlace[];
  shops: PendingShop[];
  items: PendingListing[];
  boats: PendingBoat[];
}

export interface PendingShop {
  id: number;
  slug: string;
  name: string;
  kind: string;
  area: string;
  owner: { name: string; phone: string };
  /** How many listings it has. */
  items: number;
  /** What was changed since the team gave its badge: guests read the old until it has looked. */
  changes?: CheckedChange[];
  /** Live businesses whose name reads the same. */
  same?: { name: string; area: string; slug: string }[];
  /** The reader has a part in it, as the others below: a colleague decides. */
  own?: boolean;
  mark?: string;
}

export interface PendingListing {
  id: number;
  title: string;
  cat: string;
  price: number | null;
  shop_name: string;
  shop_status: string;
  /** The number of its business, while that waits, too. */
  shop?: number;
  photos: string[];
  /** Its kitchen says that all of it is halal, and guests do not read so yet. */
  halal?: boolean;
  own?: boolean;
  mark?: string;
}

/** A decision can be taken back by whoever made it, as long as nobody has decided after them. */
export interface Decided {
  mark?: string;
  /** It is approved, and guests see it only once this is settled too. */
  waits_for?: 'business' | 'papers';
}

/** A boat as somebody sees it who decides about it: the answer of GET team/boats/:id. */
export interface BoatToCheck {
  name: string;
  number: string;
  hp: number | null;
  home_jetty: string;
  owner: { name: string; phone: string };
  captain: {
    name: string;
    phone: string;
    photo: string;
    years: number | null;
    languages: string;
    bio: string;
  };
}

export interface PendingBoat {
  id: number;
  name: string;
  number: string;
  class: BoatClass;
  capacity: number;
  lifejackets: number;
  /** What guests read of it until the team has looked at the new numbers. */
  was?: { capacity: number; lifejackets: number };
  /** Its captain has another face since the team has seen the licence. */
  changes?: CheckedChange[];
  captain_name: string;
  captain_phone: string;
  own?: boolean;
  mark?: string;
  /** The business in whose fleet it is. */
  shop_name?: string;
}

/** What somebody told the team. */
export interface PeopleNote {
  id: number;
  kind: string;
  /** Empty for somebody who was not signed in. */
  name: string;
  contact: string;
  /** In town time. */
  created_at: string;
  /** The screen that it is about, and the version of the app. */
  view: string;
  ver: string;
  body: string;
  /** The path of a recording, and the token of a plan, that came with it. */
  audio?: string;
  plan?: string;
  done: boolean;
}

/** What broke on people's phones. */
export interface AppError {
  /** How often. */
  n: number;
  msg: string;
  last_at: string;
  view: string;
  ver: string;
  /** What the last browser said that it is. */
  ua: string;
  stack: string;
}

/** The answer of GET admin/problems, the newest first. */
export interface Problems {
  feedback: PeopleNote[];
  errors: AppError[];
}
