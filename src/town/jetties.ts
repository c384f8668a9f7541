/*
 * Keeps the list of boat jetties and measures distances to them. The list starts as the built-in
 * one, startJetties puts the phone's stored list in its place, and btLoadJetties replaces that
 * with the server's and stores it for the next start. Lookups read whichever list is in force at
 * the time of the call.
 */
import type { MapPoint } from '../map/types';
import { llXY } from '../map/units';
import { api } from '../server/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { storedJson } from '../shell/stored';

/** A place where boats stop. */
export interface Jetty {
  id: string;
  name: string;
  /**
   * Degrees, as rad expects them; south is negative.
   */
  lat: number;
  lng: number;
}

export const BOAT_JETTIES: readonly Jetty[] = (
  [
    ['zandrel-main', 'Zandrel main jetty', -2.269155, 40.902951],
    ['zandrel-mkomani', 'Zandrel Mkomani jetty', -2.258633, 40.908715],
    ['shela', 'Shela jetty', -2.295074, 40.916253],
    ['manda-airport', 'Manda airport jetty', -2.2532, 40.9097],
    ['ras-kitau', 'Ras Kitau (Manda)', -2.290128, 40.925176],
    ['manda-beach', 'Manda beach', -2.262, 40.925],
    ['mokowe', 'Mokowe jetty', -2.242909, 40.86963],
    ['matondoni', 'Matondoni', -2.267397, 40.837947],
    ['kipungani', 'Kipungani', -2.3077914, 40.8163339],
    ['takwa', 'Takwa ruins', -2.2795, 40.956],
    ['pate', 'Pate (Mtangawanda)', -2.094906, 40.996401],
    ['faza', 'Faza', -2.055955, 41.111676],
    ['kiwayu', 'Kiwayu', -1.99, 41.29],
  ] as const
).map(([id, name, lat, lng]) => ({ id, name, lat, lng }));

const kept = storedJson<Jetty[]>('qz-bjet', []);
const HOUR = 3_600_000;

let list: readonly Jetty[] = BOAT_JETTIES;
/**
 * Zero means that the server has not answered yet. A list from the phone leaves it at zero, so the
 * first call with a server still asks.
 */
let readAt = 0;

/** The server's list once it has been read, else the built-in one. */
export const jetties = (): readonly Jetty[] => list;

/**
 * Ids are strings, so null finds nothing and gives undefined.
 */
export const btJ = (id: string | null): Jetty | undefined => list.find(jetty => jetty.id === id);

export const jettyXY = (jetty: Jetty): MapPoint => llXY(jetty.lat, jetty.lng);

/** Reads the server's list at most once an hour. */
export async function btLoadJetties(): Promise<void> {
  if (!SV.on || (readAt && now() - readAt < HOUR)) return;
  const answer = await api<{ jetties?: Jetty[] }>('GET', 'boats/jetties').catch(() => null);
  // A failed or empty answer keeps the present list and leaves readAt alone, so the next call may
  // ask again without waiting for the hour.
  if (!answer?.jetties?.length) return;
  list = answer.jetties;
  readAt = now();
  kept.set(answer.jetties);
}

export function startJetties(): void {
  // An empty store must not wipe out the built-in list.
  const before = kept.get();
  if (before.length) list = before;
}

const EARTH = 6371;
const rad = (degrees: number): number => (degrees * Math.PI) / 180;

/** Kilometres over the water between two places. */
export function btKm(a: { lat: number; lng: number }, b: { lat: number; lng: number }): number {
  // The haversine formula. One degree of latitude apart on the same meridian, half is sin(0.5°)²
  // or about 0.0000762, which gives about 111.2 km. It is the shortest way over the globe and
  // takes no account of land in between.
  const half =
    Math.sin(rad(b.lat - a.lat) / 2) ** 2 +
    Math.cos(rad(a.lat)) * Math.cos(rad(b.lat)) * Math.sin(rad(b.lng - a.lng) / 2) ** 2;
  return 2 * EARTH * Math.asin(Math.sqrt(half));
}

/**
 * Sorts a copy, since sort works in place and would reorder the shared list. Undefined comes back
 * only for an empty list.
 */
export const btNearestJetty = (lat: number, lng: number): Jetty | undefined =>
  [...list].sort((a, b) => btKm(a, { lat, lng }) - btKm(b, { lat, lng }))[0];
