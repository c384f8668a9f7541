import type { Word } from '../../words';

/** A day on one boat: its stops laid against the tide and the light. */

interface Stop {
  name: Word;
  hours: number;
  needs?: 'low' | 'high' | 'sunset';
}

/** What a boat day can be made of. */
export const K23_B: Record<string, Stop> = {
  snorkel: { name: 'Snorkelling on the reef', hours: 2, needs: 'low' },
  lunch: { name: 'Lunch on the sandbank', hours: 1.5, needs: 'low' },
  takwa: { name: 'Takwa ruins by the creek', hours: 1.5, needs: 'high' },
  swim: { name: 'Swim stop at Manda Toto', hours: 1 },
  fish: { name: 'Line fishing', hours: 1.5 },
  village: { name: 'Matondoni dhow builders', hours: 1.5 },
  sunset: { name: 'Sunset under sail', hours: 1.5, needs: 'sunset' },
};

/** High water and sunset of the day, in decimal hours. */
export interface Sky {
  high?: number;
  sunset: number;
}

type Warning = 'too low' | 'too high' | 'dark';

export interface PlannedStop {
  stop: string;
  /** Start and end. */
  a: number;
  b: number;
  warning?: Warning;
  /** Hours between when it could have begun and its start. */
  gap: number;
}

export interface Plan {
  rows: PlannedStop[];
  end: number;
  warns: number;
}

/** Between two stops the boat sails for half an hour. */
const SAILING = 0.5;

function warningOf({ needs }: Stop, a: number, b: number, { high, sunset }: Sky): Warning | undefined {
  if (b > sunset + 0.4) return 'dark';
  if (high === undefined) return undefined;
  const away = Math.abs((a + b) / 2 - high);
  if (needs === 'low' && away < 1.5) return 'too high';
  return needs === 'high' && away > 2 ? 'too low' : undefined;
}

/** Lays the stops one after another, from the hour at which the boat leaves. */
export function planDay(stops: readonly string[], leaves: number, sky: Sky): Plan {
  const rows: PlannedStop[] = [];
  let from = leaves;
  for (const stop of stops) {
    const facts = K23_B[stop];
    if (!facts) continue;
    const { hours, needs } = facts;
    // It ends a quarter of an hour after the sun is gone, unless the day runs late.
    const a = needs === 'sunset' ? Math.max(from, sky.sunset - hours + 0.25) : from;
    const b = a + hours;
    rows.push({ stop, a, b, warning: warningOf(facts, a, b, sky), gap: a - from });
    from = b + SAILING;
  }
  const warns = rows.filter(({ warning }) => warning).length;
  return { rows, end: rows.at(-1)?.b ?? leaves, warns };
}

// ---- the best order ----

const LEAVES = [7, 8, 9, 9.5, 10, 11, 12, 13];
/** So many stops are put into every order. */
const MOST = 6;

/** Every order of a list, the present one first, each one swap away from the one before. */
function* orders(list: string[], first = list.length): Generator<string[]> {
  if (first <= 1) return yield list;
  for (let i = 0; i < first; i++) {
    yield* orders(list, first - 1);
    const at = first % 2 ? 0 : i;
    [list[at], list[first - 1]] = [list[first - 1]!, list[at]!];
  }
}

interface Arranged {
  stops: string[];
  leaves: number;
  /** Every stop has the tide and the light that it needs. */
  fits: boolean;
}

/** The order and the hour with the fewest warnings, and of those the shortest day. */
export function arrangeDay(stops: readonly string[], sky: Sky): Arranged {
  const last = stops.filter(stop => stop === 'sunset');
  const free = stops.filter(stop => stop !== 'sunset').slice(0, MOST);
  let best = { stops: [...stops], leaves: LEAVES[0]!, score: Number.POSITIVE_INFINITY };
  for (const order of orders([...free])) {
    const all = [...order, ...last];
    for (const leaves of LEAVES) {
      const { warns, end } = planDay(all, leaves, sky);
      const score = warns * 100 + end - leaves;
      if (score < best.score) best = { stops: all, leaves, score };
    }
  }
  return { stops: best.stops, leaves: best.leaves, fits: best.score < 100 };
}
