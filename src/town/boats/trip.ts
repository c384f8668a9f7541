import { waterBetween } from '../../map/ground/land';
import type { MapPoint } from '../../map/types';
import { apart, xOrigin } from '../streets/distance';
import { walkNet } from '../streets/model';
import { isOpen, partOf } from '../walking/linked';
import { minutesFor } from '../walking/on-foot';
import { type FootWay, wayOnFoot } from '../walking/route';
import { type BoatFare, btPrice } from './fares';
import { jetties, jettyXY } from './jetties';
import type { Jetty } from './jetty-list';
import { boatFor } from './which-boat';

/** Which way is quicker: on foot all the way, or to a jetty, over the water and on. */

/** Minutes to get into the boat. */
const CHANGE = 5;

/** The walk between two points for whoever sets out then; null when there is none. */
export function xWalk(from: MapPoint, to: MapPoint, at?: number): FootWay | null {
  const net = walkNet();
  const part = partOf(from, net);
  const way = part !== undefined && part === partOf(to, net) && wayOnFoot(from, to, at);
  if (way) return way;
  const m = apart(from, to) * 1.2;
  return isOpen(from, to) ? { pts: [from, to], m, min: minutesFor(m), shore: false } : null;
}

/** A jetty with the walk to it, metres. */
interface JettyChoice {
  j: Jetty;
  xy: MapPoint;
  w: number;
  d: number;
}

/** The jetty with the shortest walk; where no lane leads to one, the nearest on the same land. */
function xBestJetty(point: MapPoint): JettyChoice | null {
  const all = jetties().map(j => ({
    j,
    xy: jettyXY(j),
    w: xWalk(point, jettyXY(j))?.m ?? null,
    d: apart(point, jettyXY(j)),
  }));
  const least = (key: 'w' | 'd', from: typeof all): (typeof all)[number] | undefined =>
    from.reduce<(typeof all)[number] | undefined>(
      (best, one) => (best && best[key]! <= one[key]! ? best : one),
      undefined,
    );
  const walked = least(
    'w',
    all.filter(({ w }) => w !== null),
  );
  if (walked) return { ...walked, w: walked.w! };
  const near = least('d', all);
  return near && !waterBetween(point, near.xy) ? { ...near, w: near.d * 1.3 } : null;
}

export interface BoatLeg {
  A: JettyChoice;
  B: JettyChoice;
  pr: BoatFare;
  /** Minutes on foot to the first jetty and from the second. */
  w1: number;
  w2: number;
  /** Minutes in all. */
  min: number;
}

export interface TripChoice {
  to: MapPoint;
  name: string;
  walk: FootWay | null;
  boat: BoatLeg | null;
}

function boatLeg(from: MapPoint, to: MapPoint): BoatLeg | null {
  const A = xBestJetty(from);
  const B = xBestJetty(to);
  if (!A || !B || A.j.id === B.j.id) return null;
  const pr = btPrice(A.j, B.j, boatFor(1, A.j, B.j));
  const [w1, w2] = [minutesFor(A.w), minutesFor(B.w)];
  return { A, B, pr, w1, w2, min: w1 + CHANGE + pr.minutes + w2 };
}

/** Both ways from where the person stands. */
export function tripTo(to: MapPoint, name: string): TripChoice {
  const from = xOrigin();
  return { to, name, walk: xWalk(from, to), boat: boatLeg(from, to) };
}
