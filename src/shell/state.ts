import type { MapPoint } from '../map/types';

/** The name of a main screen; its view has the id "v-" and this name. */
export type TabId = string;

export type Currency = 'KES' | 'USD' | 'EUR' | 'GBP';

/** A notification as the unread count sees it. */
interface Alert {
  t: string;
  read: boolean;
}

/** A trip that is shared on this phone alone, or a day plan that was saved. */
export interface LocalTrip {
  id: string;
  name: string;
  kind: 'share' | 'plan';
  /** Who has the plan. */
  members?: string[];
  joined: number;
  seats: number;
  /** Shillings for the whole trip. */
  total?: number;
  session?: 'fishing';
}

export interface GpsFix {
  lat: number;
  lng: number;
  /** Metres. */
  acc: number;
  /** When the phone was there, ms. */
  at: number;
}

/** Switches of the team, in the order in which the settings list them. */
const flags = {
  editMode: false,
  streetCodes: false,
  treasure: false,
};

/** The one app state; lives as long as the page. */
export const S = {
  tab: 'ramani' as TabId,
  lang: 'en',
  cur: 'KES' as Currency,
  /** Units of each currency for a shilling, and of which day: the one table for whatever is shown or searched for in it. */
  curRates: { KES: 1, USD: 0.0077, EUR: 0.0067, GBP: 0.0059 } as Record<Currency, number>,
  curDay: '2026-12-23',
  /** Saved things: a listing's app id, or "shop:" and a business slug. */
  saves: new Set<string>(),
  trips: [] as LocalTrip[],
  alerts: [] as Alert[],
  flags,
  /** A chosen time of the day in minutes; none means now. */
  clock: null as number | null,
  party: 'couple',
  offlineReady: false,
  /** The listing category whose pins the map shows. */
  mapCat: 'all',
  /** The home point of the map. */
  focus: [915.6, 986.4] as MapPoint,
  myPos: null as { x: number; y: number; anchor: string } | null,
  contacts: [] as { name: string; phone: string; kind: string }[],
  gps: null as GpsFix | null,
  /** The running game: the place to find, and how often was tried. */
  findIt: null as { id: string; tries: number } | null,
  lookTemp: null as 'old' | 'night' | 'flat' | null,
  trail: null as unknown,
};
