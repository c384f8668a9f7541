import { townHours } from '../../shell/calendar/dates';
import { upTo50 } from '../../shell/text/money';
import type { Word } from '../../words';
import { btKm, type Jetty } from './jetty-list';

export type BoatClass = 'slow' | 'speed' | 'big' | 'sail';

interface ClassFacts {
  name: Word;
  hp: Word;
  icon: string;
  knots: number;
  /** Shillings for a kilometre of water, the whole boat. */
  per_km: number;
  /** Least fares of the boat and of a seat. */
  min: number;
  seat_min: number;
  cap: number;
  col: string;
}

/** The boats of the boat taxi. */
export const BOAT_CLS: Record<BoatClass, ClassFacts> = {
  slow: {
    name: 'Slow boat',
    hp: '9–25 hp · fibre / wooden',
    icon: '🛶',
    knots: 7,
    per_km: 250,
    min: 500,
    seat_min: 100,
    cap: 12,
    col: '#8d6e4a',
  },
  speed: {
    name: 'Speed boat',
    hp: '40–60 hp',
    icon: '🚤',
    knots: 20,
    per_km: 500,
    min: 1000,
    seat_min: 150,
    cap: 10,
    col: '#c1272d',
  },
  big: {
    name: 'Big boat',
    hp: '100–200 hp · 20–40 seats',
    icon: '🛳️',
    knots: 18,
    per_km: 900,
    min: 2500,
    seat_min: 150,
    cap: 30,
    col: '#173a63',
  },
  sail: {
    name: 'Dhow (sail)',
    hp: 'wind · small outboard',
    icon: '⛵',
    knots: 5,
    per_km: 400,
    min: 1500,
    seat_min: 300,
    cap: 12,
    col: '#e0a100',
  },
};

/** For how many a boat has a seat and a life-jacket, as far as it has told of them. */
export const carries = (boat: { capacity: number; lifejackets: number }): number =>
  Math.min(boat.capacity, boat.lifejackets || boat.capacity);

type Fixed = Partial<Record<BoatClass, [boat: number, seat: number]>>;

/** Fares that everybody knows, the same both ways. */
const BOAT_FARES: Record<string, Fixed> = {
  'zandrel-main|shela': { slow: [800, 100], speed: [1500, 150], big: [3000, 150], sail: [2500, 300] },
  'zandrel-main|manda-airport': { slow: [500, 100], speed: [1000, 150] },
  'shela|manda-airport': { slow: [1000, 200], speed: [1500, 200] },
  'zandrel-main|mokowe': { slow: [1000, 100], speed: [2500, 200], big: [4000, 100] },
  'zandrel-main|matondoni': { slow: [2000, 200], speed: [4000, 400] },
  'shela|takwa': { slow: [4000, 500], sail: [5000, 600] },
  'zandrel-main|pate': { speed: [12000, 1200], big: [15000, 600] },
  'zandrel-main|faza': { speed: [14800, 1500], big: [18000, 800] },
  'zandrel-main|kiwayu': { speed: [25000, 2500] },
  'shela|ras-kitau': { slow: [500, 100] },
  'shela|manda-beach': { slow: [800, 100] },
};

export interface BoatFare {
  /** Shillings for the whole boat, and for one seat. */
  private: number;
  seat: number;
  minutes: number;
  km: number;
}

/** From seven in the evening to six in the morning boats cost a quarter more. */
function btNight(at?: number): boolean {
  const hour = townHours(at);
  return hour >= 19 || hour < 6;
}

/** Kilometres that a boat goes: a quarter more than the straight line. */
const boatWay = (...[from, to]: Parameters<typeof btKm>): number => btKm(from, to) * 1.25;

/** A knot in kilometres an hour. */
export const KNOT = 1.852;

/** Minutes that a class of boat is under way between two places. */
export const minutesAfloat = (boat: BoatClass, ...way: Parameters<typeof btKm>): number =>
  (boatWay(...way) / (BOAT_CLS[boat].knots * KNOT)) * 60;

/** What the night adds to a fare, in percent. */
const NIGHT_PCT = 25;

/** What a class of boat costs between two jetties, and how long it takes; `at` is when it goes, now where nothing is said. */
export function btPrice(from: Jetty, to: Jetty, boat: BoatClass, at?: number): BoatFare {
  const { per_km, min, seat_min, cap } = BOAT_CLS[boat];
  const km = boatWay(from, to);
  const pair = BOAT_FARES[`${from.id}|${to.id}`] ?? BOAT_FARES[`${to.id}|${from.id}`];
  const [fixedBoat, fixedSeat] = pair?.[boat] ?? [];
  const whole = fixedBoat ?? upTo50(Math.max(min, per_km * km));
  const seat = fixedSeat ?? upTo50(Math.max(seat_min, whole / Math.max(8, cap)));
  const now = (fare: number): number => (btNight(at) ? upTo50(fare * (1 + NIGHT_PCT / 100)) : fare);
  return {
    private: now(whole),
    seat: now(seat),
    minutes: Math.max(5, Math.round(minutesAfloat(boat, from, to)) + 3),
    km: Math.round(km * 10) / 10,
  };
}

export interface FareOption extends Omit<BoatFare, 'km'> {
  class: BoatClass;
  name: Word;
  hp: Word;
  boats_online: number;
  /** How many people each of these takes. */
  take?: number[];
  /** Minutes until a boat can be at the jetty. */
  pickup_min: number;
}

export interface Fares {
  options: FareOption[];
  /** What the night adds, in percent. */
  night_pct: number;
  km: number;
}

/** What each class costs between two jetties while no boat is known to be on the water. */
export function btFares(from: Jetty, to: Jetty, at?: number): Fares {
  const classes = Object.keys(BOAT_CLS) as BoatClass[];
  return {
    options: classes.map((boat, place) => {
      const { name, hp } = BOAT_CLS[boat];
      const { km: _, ...fare } = btPrice(from, to, boat, at);
      return { class: boat, name, hp, boats_online: 0, pickup_min: 3 + 2 * place, ...fare };
    }),
    night_pct: btNight(at) ? NIGHT_PCT : 0,
    km: btPrice(from, to, 'slow').km,
  };
}
