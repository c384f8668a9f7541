import type { MapPoint } from '../map/types';

/** The name of a main screen; its view has the id "v-" and this name. */
export type TabId = string;

export type Currency = 'KES' | 'USD' | 'EUR' | 'GBP';

/** A notification as the unread count sees it. */
interface Alert {
  t: string;
  read: boolean;
}

interface TownEvent {
  id: string;
  name: string;
  /** YYYY-MM-DD */
  date: string;
  venue: string;
  price: number;
  kind: 'festival' | 'religious' | 'race' | 'wellness' | 'fun' | 'flagship';
}

interface GpsFix {
  lat: number;
  lng: number;
  /** Metres. */
  acc: number;
}

/** Feature switches, in the order in which the settings list them. */
const flags = {
  tides: true,
  transport: true,
  openSail: true,
  planner: true,
  yavo: true,
  community: true,
  events: true,
  tokens: false,
  vendorCopilot: true,
  yield: true,
  requests: true,
  offline: false,
  womenFamily: false,
  prayer: true,
  phrasebook: true,
  multiCurrency: true,
  captainReviews: true,
  mangrove: true,
  concierge: true,
  mapPhoto: true,
  paintedMap: true,
  editMode: false,
  streetCodes: false,
  treasure: false,
};

const events: TownEvent[] = [
  {
    id: 'ev1',
    name: 'Zandrel Cultural Festival',
    date: '2027-11-25',
    venue: 'Zandrel Fort square',
    price: 0,
    kind: 'flagship',
  },
  {
    id: 'ev2',
    name: 'Maulidi by the sea',
    date: '2027-08-15',
    venue: 'Riyadha Mosque square',
    price: 0,
    kind: 'religious',
  },
  {
    id: 'ev3',
    name: 'New Year dhow race',
    date: '2027-01-01',
    venue: 'Shela seafront',
    price: 0,
    kind: 'race',
  },
  {
    id: 'ev4',
    name: 'Sunrise stretch on the dunes',
    date: '2027-02-06',
    venue: 'Shela beach',
    price: 0,
    kind: 'wellness',
  },
  { id: 'ev5', name: 'Donkey derby', date: '2027-11-26', venue: 'Zandrel seafront', price: 0, kind: 'fun' },
  {
    id: 'ev6',
    name: 'Night of taarab and food',
    date: '2027-03-20',
    venue: 'Shela square',
    price: 0,
    kind: 'festival',
  },
];

/** The one app state; lives as long as the page. */
export const S = {
  tab: 'ramani' as TabId,
  lang: 'en',
  cur: 'KES' as Currency,
  /** Units of each currency for a shilling. */
  curRates: { KES: 1, USD: 0.0077, EUR: 0.0071, GBP: 0.0061 } as Record<Currency, number>,
  tokens: 0,
  /** Saved things: a listing's app id, or "shop:" and a business slug. */
  saves: new Set<string>(),
  bookings: [] as unknown[],
  trips: [] as unknown[],
  alerts: [] as Alert[],
  feed: [] as unknown[],
  events,
  flags,
  /** A chosen time of the day in minutes; none means now. */
  clock: null as number | null,
  party: 'couple',
  budget: 'Standard',
  interests: ['sail', 'food', 'history'],
  vendor: false,
  offlineReady: false,
  mapView: 'all',
  /** The listing category whose pins the map shows. */
  mapCat: 'all',
  /** The home point of the map. */
  focus: [915.6, 986.4] as MapPoint,
  myPos: null as { x: number; y: number; anchor: string } | null,
  contacts: [] as { name: string; phone: string; kind: string }[],
  lastPointDay: '',
  route: null as unknown,
  gps: null as GpsFix | null,
  /** The running game: the place to find, and how often was tried. */
  findIt: null as { id: string; tries: number } | null,
  lookTemp: null as 'old' | 'night' | 'flat' | null,
  trail: null as unknown,
};
