import type { MySailSeat } from '../boats/sails/types';
import { myOrders, ordersAt } from '../places/orders/my-orders';
import type { WhoComes } from '../places/orders/somebody-else';
import type { CatalogueItem } from '../places/types';
import { CHOSEN, firstDay, sayPeople, sayVisit, visitDays, visitParty } from '../places/visit';
import { kept } from '../server/account/kept';
import { writer } from '../server/account/person';
import type { CalendarPick } from '../shell/calendar/calendar';
import type { Html } from '../shell/markup';
import { storedText } from '../shell/storage/stored';
import type { Done } from './checkout/types';
import type { DeliveryRounds } from './delivery/types';
import type { BuiltPrice, Extras } from './extras/types';
import type { PayBy } from './paying/ways';
import type { SeatMap, SharedSeats, TideTimes } from './seats/types';
import type { Order } from './types';

/**
 * Where a longitude and latitude lie on the map picture, per cent from its left and its top: each is a sum of longitude
 * times the first number, latitude times the second, and the third.
 */
export interface MapFit {
  x: [number, number, number];
  y: [number, number, number];
}

/** The booking whose sheet is open; kept until the next one opens. */
export interface OpenBooking {
  /** The listing's app id. */
  id: string;
  /** The key that its line in the cart will have: help was asked for with it. */
  key?: string;
  /** Its days, as its calendar shows them. */
  days: CalendarPick;
  /** For how many it is; not known until somebody has said who comes. */
  people?: number;
  /** So many come in all, and nobody has said who of them is a child; 0 once that is counted here. */
  all?: number;
  /** The chosen start time, as it was offered; empty for none. */
  t: string;
  /** The time that was asked for or chosen, and cannot be had on that day. */
  unmet?: string;
  /** Quantity, 1 to 50. */
  q: number;
  /** How many was said in a way that nobody understood: it is asked. */
  unsure?: boolean;
  /** What the server says of a day: "closed", "full", "left:<n>"; absent for free. */
  av: Record<string, string>;
  times: string[];
  /** Its days were chosen here; until then they come from what was said before. */
  chosen?: boolean;
  /** The rooms of a stay that are chosen, by app id. */
  pick: Record<string, boolean>;
  /** Somebody has chosen them here; until then the app has, and from all of the house where `any` will do. */
  ticked?: boolean;
  any?: boolean;
  /** Boat trips: the guest's flight that day, HH:MM; their own helpers by kind; what the kitchen should know; children. */
  fly?: string;
  /** The flight that a ride goes to or comes from. */
  flight?: string;
  /** Where a ride takes them, and where somebody comes to them, once they have typed it. */
  to?: string;
  place?: string;
  /** What was counted in the sentence that asked for it, and has no field here. */
  said?: string;
  help?: Record<string, number>;
  diet?: string;
  kids?: number;
  /** The option that was chosen of a product. */
  option?: number;
  /** Which start times the tide allows on the chosen days; none when it does not matter. */
  tide?: TideTimes['times'];
  /** The days for which the tide was read; the days and the time for which the seats were. */
  _tk?: string;
  _sk?: string;
}

/** A checkout under way. What is typed stays until it is ordered. */
interface Checkout {
  step: 0 | 1 | 2;
  phone: string;
  /** Who comes or receives it; nobody for the person themselves. */
  comes?: WhoComes;
  note: string;
  /** A gift code that pays a part; only a single thing takes one. */
  voucher: string;
  /** Their points that were ticked to pay a part. */
  points: number;
  pay: PayBy;
  /** Orders are being placed. */
  busy: boolean;
  /** The three steps, also for a single line. */
  multi: boolean;
  /** Why the last tap on Pay did not come to its end; a sum in it is the present one. */
  trouble: (() => Html) | null;
  /** What the last screen says; none while checking out. */
  done: Done | null;
}

let tab = 'stay';

/** What the guest tells the businesses stays on the phone until it has been sent: a call may end the page. */
const note = kept('qz-ck-note', '', (_own, before) => before);
/** So does the number that they typed to pay with. */
export const typedPhone = kept('qz-ck-phone', '', (_own, before) => before);

/** What searching and booking share: dates and people chosen once serve everywhere. */
export const V42 = {
  /** The first day of the visit; where only a day out is known, that one. Empty for none. */
  get a(): string {
    return firstDay();
  },
  /** The visit stays as it was until its last day is chosen, too. */
  set a(day: string) {
    Object.assign(CHOSEN, { first: day, out: null });
  },
  /** The day of leaving; empty until it is chosen. */
  get b(): string {
    return CHOSEN.first === undefined ? (visitDays()?.to ?? '') : '';
  },
  set b(day: string) {
    CHOSEN.first ??= this.a;
    if (CHOSEN.first && day > CHOSEN.first) sayVisit({ from: CHOSEN.first, to: day });
  },
  /** How many people come, and whether that was said and the search asks for them. */
  get n(): number {
    return visitParty() || 1;
  },
  set n(people: number) {
    sayPeople(people);
  },
  get nSet(): boolean {
    return !CHOSEN.anybody && visitParty() > 0;
  },
  set nSet(asks: boolean) {
    CHOSEN.anybody = !asks;
    if (!asks) CHOSEN.sleepers = 0;
  },
  /** Rooms over which they spread in a stay. */
  rooms: 1,
  /** What is searched: tab, text, area, sub-group of the tab, filters that are on, order. Each tab has filters of its own. */
  get tab(): string {
    return tab;
  },
  set tab(next: string) {
    if (next !== tab) this.f = {};
    tab = next;
  },
  q: '',
  area: '',
  sub: '',
  f: {} as Partial<Record<string, boolean>>,
  sort: 'top' as 'top' | 'pl' | 'ph' | 'rv',
  /** The results lie on the map instead of in a list; where a position lies on its picture. */
  map: false,
  fit: null as MapFit | null,
  bk: null as OpenBooking | null,
  ck: {
    step: 0,
    phone: '',
    get note() {
      return note.get();
    },
    set note(text) {
      if (text) note.set(text);
      else note.remove();
    },
    voucher: '',
    points: 0,
    pay: 'mpesa',
    busy: false,
    multi: false,
    trouble: null,
    done: null,
  } as Checkout,
  /** My trips: upcoming, past or cancelled, and the orders once they are read. */
  trips: {
    tab: 0 as 0 | 1 | 2,
    get L(): Order[] | null {
      return myOrders();
    },
  },
};

export const V44 = {
  /** The lowest free price of each day, by what was asked of the town. */
  prices: {} as Partial<Record<string, Record<string, number>>>,
};

/** An option of a product. */
export interface Variant {
  id: number;
  name: string;
  price_delta: number;
  stock?: number | null;
  /** The path of its photo. */
  photo?: string | null;
}

/** The chosen option and gift wrap, each for the listing with that app id. */
export const V316 = {
  var: null as (Variant & { item: string }) | null,
  /** Server ids of the listings with easy access. */
  acc: new Set<number>(),
};

/** My orders, and when they were read; my seats on sails. */
export const K27 = {
  get ord(): Order[] {
    return myOrders() ?? [];
  },
  get ordAt(): number {
    return ordersAt();
  },
  seats: [] as MySailSeat[],
};
/** The boat of the open booking: its seats, none when nobody chooses; those chosen, in their order, and those just lost. */
export const V312 = { seatMap: null as SeatMap | null, seats: [] as string[], lost: [] as string[] };

/** How many go along on a shared trip, by listing and day; none while it is read, and after it could not be. */
export const V330 = { sh: {} as Record<string, SharedSeats | null> };

/** What goes with listings, by server id, and when it was read; of a house also what it costs with staff of one's own. */
export const K32 = { ex: {} as Record<number, { at: number; d: Extras; built?: BuiltPrice }> };

/** All products in their order, and whether samples are among them; none until they are asked for. */
export const SHOP = { all: null as CatalogueItem[] | null, samples: false };

/** The rounds of the deliveries, and when they were read. */
export const V344 = { rounds: null as DeliveryRounds | null, roundsAt: 0 };

let who: number | undefined;

/** Somebody else who signs in on this phone finds nothing of the person before. */
export function forWhom(): void {
  const now = writer();
  if (now === who) return;
  if (who) {
    Object.assign(V42.ck, {
      phone: '',
      comes: undefined,
      note: '',
      voucher: '',
      points: 0,
      trouble: null,
      done: null,
    });
    // The code of a gift that a link has brought.
    storedText('qz-gift').remove();
  }
  K27.seats = [];
  who = now;
}
