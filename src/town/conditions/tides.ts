import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { momentOf } from '../../shell/calendar/dates';
import { now, phone } from '../../shell/clock';
import { after, hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';

/** The server's tide table. */
export interface TideTable {
  ok: boolean;
  /** Rows [YYYY-MM-DD HH:MM in town time, metres], one an hour. */
  hours: [at: string, metres: number][];
  extremes: { type: 'high' | 'low'; at: string; m: number }[];
  /** At or below this height the shore path is walkable, metres. */
  walk_max?: number | null;
  credit?: string;
  message?: string;
}

const kept = storedJson<TideTable | null>('qz-tides', null);

/** The tide table in use, and when it was last asked for. */
export const FUN = { tides: null as TideTable | null, tAt: 0 };

/** The rows with their times read once. */
let read: { of: TideTable; rows: [at: number, metres: number][] } | undefined;

function rows(): [number, number][] {
  const table = FUN.tides;
  if (!table?.hours?.length) return [];
  if (read?.of !== table)
    read = {
      of: table,
      rows: table.hours.map(([at, metres]) => [momentOf(at), metres]),
    };
  return read.rows;
}

/** The tide height at a moment in metres, between the rows in a straight line; null outside the table, and while the phone knows no time. */
export function tideM(at: number): number | null {
  if (!phone.knowsTime) return null;
  const table = rows();
  // A day's curve asks a hundred times: the next row is found by halves.
  let next = 1;
  for (let end = table.length; next < end; ) {
    const middle = (next + end) >> 1;
    if (table[middle]![0] < at) next = middle + 1;
    else end = middle;
  }
  if (next >= table.length || at < table[next - 1]![0]) return null;
  const [from, low] = table[next - 1]!;
  const [to, high] = table[next]!;
  return low + ((high - low) * (at - from)) / (to - from);
}

/** The last moment that the table tells of. */
export const tidesEnd = (): number => rows().at(-1)?.[0] ?? 0;

const MINUTE = 60_000;
/** So far ahead, and in such steps, it is looked when the tide changes something. */
const AHEAD = 840 * MINUTE;
const STEP = 10 * MINUTE;

/** The first minute at which the sea no longer is as it was at a moment; null where the table ends before. */
export function tideChange(from: number, tell: (metres: number) => boolean): number | null {
  const height = tideM(from);
  if (height === null) return null;
  const start = Math.floor(from / MINUTE) * MINUTE;
  const otherwise = (metres: number): boolean => tell(metres) !== tell(height);
  for (let at = start + STEP; at <= start + AHEAD; at += STEP) {
    const then = tideM(at);
    if (then === null) return null;
    if (!otherwise(then)) continue;
    // To the minute: the same change is told at whatever time somebody looks.
    while (at - MINUTE > from && otherwise(tideM(at - MINUTE)!)) at -= MINUTE;
    return at;
  }
  return null;
}

const FRESH = 30 * MINUTE;
/** A bad line is soon a good one. */
const AGAIN = MINUTE / 2;

/** The tide table has changed. */
export const tidesArrived = hookPoint('tidesArrived', (): void => {});

/** Asks for the table every half hour, and sooner when it did not come; the old one stays until then. */
export async function funTides(force = false): Promise<void> {
  if (!SV.on || (!force && now() - FUN.tAt < FRESH)) return;
  FUN.tAt = now();
  const answer = await api<TideTable>('GET', 'tides').catch(() => null);
  if (!answer) FUN.tAt -= FRESH - AGAIN;
  takeTides(answer);
}

/** A table has come, from whatever screen asked for it. */
export function takeTides(answer: TideTable | null): void {
  if (!answer?.ok || answer === FUN.tides) return;
  FUN.tides = answer;
  kept.set(answer);
  tidesArrived();
}

export function startTides(): void {
  const old = kept.get();
  if (old?.hours?.length) FUN.tides = old;
  const soon = (): void => void setTimeout(() => void funTides(), 2500);
  soon();
  // On a slow line the server answers later than that.
  after('svInit', 'tides', soon);
}
