import type { MapPoint } from '../../map/types';
import { llXY, xyLL } from '../../map/units';
import { areaToStay, theStay } from '../../places/the-stay';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { storedJson } from '../../shell/storage/stored';
import { wholeText } from '../../shell/text/words';
import { xOrigin } from '../streets/distance';
import { BOAT_JETTIES, btKm, type Jetty, landingOf } from './jetty-list';

const kept = storedJson<Jetty[]>('qz-bjet', []);
const HOUR = 3_600_000;

let list: readonly Jetty[] = BOAT_JETTIES;
let readAt = 0;

/** The server's list once it has been read, else the built-in one. */
export const jetties = (): readonly Jetty[] => list;

export const btJ = (id: string | null): Jetty | undefined => list.find(jetty => jetty.id === id);

/** A way over the water, with its jetties as they are called in the app's language. */
export const wayText = (from: string, to: string): string => wholeText(`${from} → ${to}`);

export const jettyXY = (jetty: Jetty): MapPoint => llXY(jetty.lat, jetty.lng);

/** Reads the server's list at most once an hour. */
export async function btLoadJetties(): Promise<void> {
  if (!SV.on || (readAt && now() - readAt < HOUR)) return;
  const answer = await api<{ jetties?: Jetty[] }>('GET', 'boats/jetties').catch(() => null);
  if (!answer?.jetties?.length) return;
  list = answer.jetties;
  readAt = now();
  kept.set(answer.jetties);
}

export function startJetties(): void {
  const before = kept.get();
  if (before.length) list = before;
}

export const btNearestJetty = (lat: number, lng: number, among = list): Jetty | undefined =>
  [...among].sort((a, b) => btKm(a, { lat, lng }) - btKm(b, { lat, lng }))[0];

const MAIN = 'zandrel-main';

/** Where most boats go to or come from. */
export const otherEnd = (jetty: string | null): string => (jetty === MAIN ? 'shela' : MAIN);

/** The jetty of the house where somebody will sleep; while none is known, that of the part of the town which they want. */
function jettyOfStay(day: string, arrives: boolean): Jetty | undefined {
  const { lat, lng } = theStay(arrives, day) ?? {};
  const area = areaToStay(day).toLowerCase().split(' ');
  return lat ? btNearestJetty(lat, lng!) : btJ(landingOf(area) ?? null);
}

/**
 * The jetty where a boat fetches somebody: near where they are, on another day near where they sleep, else in town.
 * Who is yet to arrive is brought to where they will sleep.
 */
export function ownJetty(day = '', arrives = false): Jetty {
  const sleeps = arrives || day > townDay() ? jettyOfStay(day, arrives) : undefined;
  const near = sleeps ?? (arrives ? undefined : btNearestJetty(...xyLL(xOrigin())));
  return near ?? btJ(MAIN) ?? jetties()[0]!;
}
