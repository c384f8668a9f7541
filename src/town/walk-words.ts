import type { MapPoint } from '../map/types';
import { DB } from '../places/db';
import { shelaPlaces } from '../places/printed-map';
import { hookPoint } from '../shell/hooks';
import { S } from '../shell/state';
import { apart } from './distance';
import { HERITAGE, herXY } from './heritage';
import { WALK } from './walk-state';

/** The next turn in words, with something to see there. */

const LANDMARK = 28;
/** A corner, in degrees; and how far it must be to be told, metres. */
const TURN = 35;
const STARTING = 6;

function* landmarks(): Generator<[name: string, at: MapPoint]> {
  for (const { name, x, y } of shelaPlaces()) yield [name, [x, y]];
  for (const { name, x, y } of DB.items) if (x != null && y != null) yield [name, [x, y]];
  for (const site of HERITAGE) yield [site.n, herXY(site)];
}

/** The nearest named place by a corner. */
export function v312Mark(corner: MapPoint): string | null {
  let found: string | null = null;
  let least = LANDMARK;
  for (const [name, at] of landmarks()) {
    const away = apart(corner, at);
    if (away < least) [found, least] = [name, away];
  }
  return found;
}

/** The turn that comes next: its place in the way, and metres to it. */
export interface NextTurn {
  i: number;
  d: number;
}
export const V312 = { next: null as NextTurn | null };

const heading = ([ax, ay]: MapPoint, [bx, by]: MapPoint): number =>
  (Math.atan2(by - ay, bx - ax) * 180) / Math.PI;

interface Corner extends NextTurn {
  right: boolean;
  at: MapPoint;
}

/** The first real corner ahead. Legs without a length have no direction and are passed over. */
export function nextCorner(way: readonly MapPoint[]): Corner | null {
  let walked = 0;
  let last: MapPoint = way[0]!;
  let before: number | null = null;
  for (const [i, point] of way.entries()) {
    const leg = i ? apart(last, point) : 0;
    if (leg < 0.05) continue;
    const now = heading(last, point);
    if (before !== null && walked > STARTING) {
      const angle = ((now - before + 540) % 360) - 180;
      if (Math.abs(angle) > TURN) return { i: i - 1, d: walked, right: angle > 0, at: last };
    }
    walked += leg;
    before = now;
    last = point;
  }
  return null;
}

interface Words {
  ahead(name: string): string;
  straight(name: string): string;
  turn(metres: number, right: boolean, mark: string | null): string;
}

const ENGLISH: Words = {
  ahead: name => `Straight ahead to ${name}`,
  straight: name => `Keep straight on to ${name}`,
  turn: (metres, right, mark) =>
    `In ${metres} m turn ${right ? 'right' : 'left'}${mark ? ` at ${mark}` : ''}`,
};

const KISWAHILI: Words = {
  ahead: ENGLISH.ahead,
  straight: name => `Endelea moja kwa moja hadi ${name}`,
  turn: (metres, right, mark) =>
    `Baada ya mita ${metres} pinda ${right ? 'kulia' : 'kushoto'}${mark ? ` marhalo na ${mark}` : ''}`,
};

/** What to do next, in the chosen language. */
export const walkNext = hookPoint('walkNext', (): string => {
  const words = S.lang === 'sw' ? KISWAHILI : ENGLISH;
  V312.next = null;
  if (WALK.pts.length < 3) return words.ahead(WALK.name);
  const corner = nextCorner(WALK.pts);
  if (!corner) return words.straight(WALK.name);
  V312.next = { i: corner.i, d: corner.d };
  return words.turn(Math.max(5, Math.round(corner.d / 5) * 5), corner.right, v312Mark(corner.at));
});
