import type { MapPoint } from '../../map/types';
import { DB } from '../../places/catalogue/db';
import { shelaPlaces } from '../../places/village/printed-map';
import { hookPoint } from '../../shell/hooks';
import { S } from '../../shell/state';
import { HERITAGE, herXY } from '../heritage/heritage';
import { apart } from '../streets/distance';
import { WALK } from './walk-state';
import type { Way } from './way';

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

/** The turn that comes next: its place in the way, metres to it, and its side. */
export interface NextTurn {
  i: number;
  d: number;
  right: boolean;
}
export const V312 = { next: null as NextTurn | null };

const heading = ([ax, ay]: MapPoint, [bx, by]: MapPoint): number =>
  (Math.atan2(by - ay, bx - ax) * 180) / Math.PI;

interface Corner extends NextTurn {
  at: MapPoint;
}

/** The real corners of a way. Legs without a length have no direction and are passed over. */
function* corners(way: Way): Generator<Corner> {
  let walked = 0;
  let last = way[0]!;
  let before: number | null = null;
  for (const [i, point] of way.entries()) {
    const leg = i ? apart(last, point) : 0;
    if (leg < 0.05) continue;
    const now = heading(last, point);
    const angle = ((now - (before ?? now) + 540) % 360) - 180;
    if (Math.abs(angle) > TURN) yield { i: i - 1, d: walked, right: angle > 0, at: last };
    walked += leg;
    before = now;
    last = point;
  }
}

/** Where the next turn follows this soon, both are told at once, metres. */
const AT_ONCE = 15;

/** The next turn, and the one that follows at once. */
function turnsAhead(way: Way): [next?: Corner, then?: Corner] {
  const [next, then] = [...corners(way)].filter(({ d }) => d > STARTING);
  return then && then.d - next!.d < AT_ONCE ? [next, then] : [next];
}

interface Words {
  ahead(name: string): string;
  straight(name: string): string;
  side(right: boolean): string;
  turn(metres: number, side: string, mark: string | null): string;
  soon(side: string): string;
}

const ENGLISH: Words = {
  ahead: name => `Straight ahead to ${name}`,
  straight: name => `Keep straight on to ${name}`,
  side: right => (right ? 'right' : 'left'),
  turn: (metres, side, mark) => `In ${metres} m turn ${side}${mark ? ` at ${mark}` : ''}`,
  soon: side => `, then ${side}`,
};

const KISWAHILI: Words = {
  ahead: ENGLISH.ahead,
  straight: name => `Endelea moja kwa moja hadi ${name}`,
  side: right => (right ? 'kulia' : 'kushoto'),
  turn: (metres, side, mark) => `Baada ya mita ${metres} pinda ${side}${mark ? ` marhalo na ${mark}` : ''}`,
  soon: side => `, kisha ${side}`,
};

/** What to do next, in the chosen language; `since` metres have been walked since the last position. */
export const walkNext = hookPoint('walkNext', (since?: number): string => {
  const words = S.lang === 'sw' ? KISWAHILI : ENGLISH;
  const pathless = WALK.pts.length < 3;
  const [next, then] = pathless ? [] : turnsAhead(WALK.pts);
  V312.next = next ?? null;
  if (!next) return (pathless ? words.ahead : words.straight)(WALK.name);
  const metres = Math.max(5, Math.round((next.d - (since ?? 0)) / 5) * 5);
  const turn = words.turn(metres, words.side(next.right), v312Mark(next.at));
  return then ? turn + words.soon(words.side(then.right)) : turn;
});
