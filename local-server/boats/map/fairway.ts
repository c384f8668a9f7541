import type { Jetty } from '../../../src/town/boats/jetty-list';

/** The ways of boats over open water, from any jetty to any other. */

export type Point = Pick<Jetty, 'lat' | 'lng'>;

/** Berths and turning points, each with the one that lies next toward the channel: no land is between the two. */
const FAIRWAY: Record<string, [lat: number, lng: number, next?: string]> = {
  channel: [-2.2888, 40.9172],
  roads: [-2.27, 40.91, 'channel'],
  strait: [-2.2555, 40.9093, 'roads'],
  sound: [-2.2524, 40.8664, 'strait'],
  west: [-2.2662, 40.8276, 'sound'],
  southWest: [-2.291, 40.8122, 'west'],
  north: [-2.2446, 40.9036, 'strait'],
  mkanda: [-2.2226, 40.9254, 'north'],
  bay: [-2.134, 40.9388, 'mkanda'],
  pateBay: [-2.0872, 40.9906, 'bay'],
  pateCreek: [-2.0908, 40.9962, 'pateBay'],
  fazaWest: [-2.0398, 41.0482, 'bay'],
  fazaBay: [-2.0302, 41.0902, 'fazaWest'],
  ocean: [-2.3014, 40.9602, 'channel'],
  kiwayuBay: [-1.9916, 41.2768, 'ocean'],
  takwaOff: [-2.285, 40.9198, 'channel'],
  takwaMouth: [-2.27697, 40.9303, 'takwaOff'],
  takwaBend: [-2.27865, 40.93875, 'takwaMouth'],
  takwaReach: [-2.27725, 40.94187, 'takwaBend'],
  takwaCreek: [-2.27707, 40.94502, 'takwaReach'],
  takwaNarrows: [-2.279, 40.95058, 'takwaCreek'],
  takwaTurn: [-2.28, 40.95145, 'takwaNarrows'],
  takwaEnd: [-2.28017, 40.95325, 'takwaTurn'],

  'zandrel-main': [-2.2692, 40.9039, 'roads'],
  'zandrel-mkomani': [-2.2586, 40.9095, 'strait'],
  shela: [-2.2951, 40.9178, 'channel'],
  'manda-airport': [-2.254, 40.9097, 'strait'],
  'ras-kitau': [-2.2905, 40.9238, 'channel'],
  'manda-beach': [-2.2629, 40.9246, 'roads'],
  mokowe: [-2.2436, 40.8701, 'strait'],
  matondoni: [-2.2666, 40.8374, 'sound'],
  kipungani: [-2.3079, 40.8155, 'southWest'],
  takwa: [-2.2796, 40.9557, 'takwaEnd'],
  pate: [-2.0939, 40.9964, 'pateCreek'],
  faza: [-2.055, 41.1115, 'fazaBay'],
  kiwayu: [-1.99, 41.2889, 'kiwayuBay'],
};

/** A point of the table; that of a jetty is where boats lie beside it. */
export const pointAt = (name: string): Point => {
  const [lat, lng] = FAIRWAY[name]!;
  return { lat, lng };
};

const nextOf = (name: string): string | undefined => FAIRWAY[name]![2];

/** From a point to the channel, point by point. */
function toChannel(name: string): string[] {
  const next = nextOf(name);
  return next ? [name, ...toChannel(next)] : [name];
}

/** From one point to another, as far as needed toward the channel and back. */
function between(from: string, to: string): string[] {
  const [out, home] = [toChannel(from), toChannel(to)];
  const meet = out.find(name => home.includes(name))!;
  return [...out.slice(0, out.indexOf(meet)), ...home.slice(0, home.indexOf(meet) + 1).toReversed()];
}

const apart = (a: Point, b: Point): number => Math.hypot(a.lat - b.lat, a.lng - b.lng);

/** How much longer the line from a point to its next one is by way of a boat. */
const detour = (name: string, boat: Point): number => {
  const [here, next] = [pointAt(name), pointAt(nextOf(name) ?? name)];
  return apart(here, boat) + apart(boat, next) - apart(here, next);
};

/** The points that a boat passes from anywhere on a fairway to a jetty, its berth the last. */
export function wayTo(boat: Point, jetty: string): Point[] {
  const behind = Object.keys(FAIRWAY).reduce((best, name) =>
    detour(name, boat) < detour(best, boat) ? name : best,
  );
  const way = between(behind, jetty);
  // It lies between that point and the next: who goes there does not turn back first.
  return (way[1] && way[1] === nextOf(behind) ? way.slice(1) : way).map(pointAt);
}

/** Where a boat is that has a share of its way behind it, from 0 to 1. */
export function alongWay(way: readonly Point[], share: number): Point {
  const lengths = way.slice(1).map((to, i) => apart(way[i]!, to));
  let far = share * lengths.reduce((sum, length) => sum + length, 0);
  for (const [i, length] of lengths.entries()) {
    if (far < length) {
      const [from, to] = [way[i]!, way[i + 1]!];
      return {
        lat: from.lat + ((to.lat - from.lat) * far) / length,
        lng: from.lng + ((to.lng - from.lng) * far) / length,
      };
    }
    far -= length;
  }
  return way.at(-1)!;
}
