import type { BoatPass, BoatRide, RideKind, RidePay } from '../../boats/taxi/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { btDemoRuns, type SharedRun } from './boat-runs';
import { type BoatClass, btFares, type Fares } from './fares';
import { btJ, btLoadJetties, otherEnd, ownJetty } from './jetties';
import type { Jetty } from './jetty-list';

/** What a boat taxi costs on the chosen route: worked out on the phone until the server has said it. */

export interface FareQuote extends Fares {
  /** The next shared boats on the route. */
  runs: SharedRun[];
  /** Worked out on the phone. */
  local?: true;
}

interface Kept {
  q?: FareQuote;
  at: number;
  busy: boolean;
}

export type TaxiTab = 'now' | 'runs' | 'pass' | 'captain';

/** The boat taxi. */
export const BT = {
  /** The chosen route as jetty ids, and what the server said about the routes that were asked for. */
  from: null as string | null,
  to: null as string | null,
  qc: new Map<string, Kept>(),
  /** Where its captain goes beyond the last jetty: a house on the water. */
  landing: '',
  /** What the sentence that led here tells its captain: what comes along. The next sentence says it anew. */
  said: '',
  /** What is asked for, and how it is paid. */
  cls: 'slow' as BoatClass,
  kind: 'private' as RideKind,
  seats: 1,
  /** The day for which shared boats are looked for, and the hour that was said; empty for the next that leave. */
  day: '',
  time: '',
  pay: 'cash' as RidePay,
  tab: 'now' as TaxiTab,
  /** The ride of whoever is signed in: `ownRide` gives it, also after a restart. */
  ride: null as BoatRide | null,
  rider: undefined as number | undefined,
  /** The ride of somebody else, followed by its link. */
  followed: null as BoatRide | null,
  /** The last question about a ride found no answer: what shows is from before. */
  unheard: false,
  /**
   * The boat that a captain has chosen, whether this phone reports it, and whether from ashore. It is online once the town
   * has confirmed it; `hidden` while the phone does not tell where it is.
   */
  cap: { boat: null as number | null, online: false, ashore: false, confirmed: false, hidden: false },
  /** The Boat Pass as last read, and when that was last asked for. */
  pass: null as BoatPass | null,
  passAt: 0,
};

/** The start that nobody has chosen: the next time it is where the person is then. */
let guessed: string | null = null;

/** Puts a start and an end where none is chosen, or where a chosen jetty is no more. */
export function btRoute(chosen?: string): void {
  if (chosen) guessed = null;
  if (!btJ(BT.from) || BT.from === guessed) guessed = BT.from = ownJetty(BT.day).id;
  if (!btJ(BT.to) || BT.to === BT.from) BT.to = otherEnd(BT.from);
}

export const btLocalQuote = (from: Jetty, to: Jetty): FareQuote => ({
  ...btFares(from, to),
  runs: SV.on ? [] : btDemoRuns(from.id, to.id).slice(0, 2),
  local: true,
});

export const btQuoteKey = (): string => `${BT.from}>${BT.to}`;

/** The server has said what a route costs. */
export const quoteArrived = hookPoint('quoteArrived', (_route: string): void => {});

const FRESH = 90_000;

/** Asks what the route costs, unless that is known or being asked. */
export async function btRefreshQuote(force = false): Promise<void> {
  const route = btQuoteKey();
  const known = BT.qc.get(route);
  if (!SV.on || (!force && known && (known.busy || now() - known.at < FRESH))) return;
  BT.qc.set(route, { q: known?.q, at: known?.at ?? 0, busy: true });
  const asked = `boats/quote?from=${BT.from}&to=${BT.to}`;
  const q = await api<FareQuote>('GET', asked).catch(() => undefined);
  BT.qc.set(route, q ? { q, at: now(), busy: false } : { ...BT.qc.get(route)!, busy: false });
  if (q) quoteArrived(route);
}

/** Has jetties and the likeliest fare at hand before anybody asks. */
export async function btPrefetch(): Promise<void> {
  if (!SV.on) return;
  await btLoadJetties();
  btRoute();
  await btRefreshQuote();
}
