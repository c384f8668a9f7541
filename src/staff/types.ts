import type { BoatClass } from '../town/boats/fares';

/** What people can hear about by SMS. */
export const ALERT_TOPICS = ['fish', 'boats', 'events', 'offers', 'tide'] as const;
export type AlertTopic = (typeof ALERT_TOPICS)[number];

/** What waits for the team's approval: the answer of GET team/pending. */
export interface PendingWork {
  /** Further places on the map. */
  places?: { id: number; name: string }[];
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
}

export interface PendingListing {
  id: number;
  title: string;
  cat: string;
  price: number | null;
  shop_name: string;
  shop_status: string;
  photos: string[];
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
  captain_name: string;
  captain_phone: string;
}
