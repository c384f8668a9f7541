import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { plAll } from '../../places/catalogue/public-places';
import { shelaPlaces } from '../../places/village/printed-map';
import { k29T } from '../../shell/text/words';
import { HERITAGE, herXY } from '../heritage/heritage';
import { apart } from '../streets/distance';
import { wayNow } from './walk-now';
import { WALK } from './walk-state';
import type { Way } from './way';

/** The next turn in words, with something to see there. */

const LANDMARK = 28;
/** A corner, in degrees; and how far it must be to be told, metres. */
const TURN = 35;
const STARTING = 6;

/** The listings that have a house in the lanes. What is sold there nobody sees from outside: its business stands for it. */
const HOUSES = ['food', 'shop', 'stay'];

function* landmarks(): Generator<[name: string, at: MapPoint]> {
  for (const { name, x, y } of shelaPlaces()) yield [name, [x, y]];
  for (const { name, cat, shop, x, y } of DB.items) {
    if (x == null || y == null) continue;
    if (cat === 'history') yield [name, [x, y]];
    else if (HOUSES.includes(cat)) yield [shop?.name ?? name, [x, y]];
  }
  for (const site of HERITAGE) yield [site.n, herXY(site)];
}

/** Public places that everybody knows by sight. */
const KNOWN = ['mosque', 'sight', 'health', 'market', 'transport', 'school'];

function* publicMarks(): Generator<[name: string, at: MapPoint]> {
  for (const { name, cat, lat, lng } of plAll())
    if (KNOWN.includes(cat) && lat != null) yield [name, llXY(lat, lng)];
}

/** A public place is told only this close to the corner, metres. */
const PUBLIC = 22;

/** The nearest named place by a corner: a house in the lanes, else a public place. */
const v312Mark = (corner: MapPoint): string | null =>
  nearest(landmarks(), corner, LANDMARK) ?? nearest(publicMarks(), corner, PUBLIC);

function nearest(
  marks: Iterable<[name: string, at: MapPoint]>,
  corner: MapPoint,
  within: number,
): string | null {
  let found: string | null = null;
  let least = within;
  for (const [name, at] of marks) {
    const away = apart(corner, at);
    if (away < least) [found, least] = [name, away];
  }
  return found;
}

/** A real corner that comes: its place in the way and on the map, metres to it, and its side. */
interface Turn {
  i: number;
  at: MapPoint;
  d: number;
  right: boolean;
}
/** The next turn of the walk that is followed. */
export const V312 = { next: null as Turn | null };

const heading = ([ax, ay]: MapPoint, [bx, by]: MapPoint): number =>
  (Math.atan2(by - ay, bx - ax) * 180) / Math.PI;

/** The real corners of a way. Legs without a length have no direction and are passed over. */
function* corners(way: Way): Generator<Turn> {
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
function turnsAhead(way: Way): [next?: Turn, then?: Turn] {
  const [next, then] = [...corners(way)].filter(({ d }) => d > STARTING);
  return then && then.d - next!.d < AT_ONCE ? [next, then] : [next];
}

/** Each direction is a sentence of its own: other languages put its words in another order. */
function turnWords({ d, right, at }: Turn): string {
  const metres = Math.max(5, Math.round(d / 5) * 5);
  const mark = v312Mark(at);
  if (mark === null) return right ? k29T('In {1} m turn right', metres) : k29T('In {1} m turn left', metres);
  return right
    ? k29T('In {1} m turn right at {2}', metres, mark)
    : k29T('In {1} m turn left at {2}', metres, mark);
}

const thenWords = ({ right }: Turn): string => (right ? k29T('Then turn right') : k29T('Then turn left'));

/** What to do next, in the chosen language. */
export function walkNext(): string {
  const way = wayNow();
  const [next, then] = way.length < 3 ? [] : turnsAhead(way);
  V312.next = next ?? null;
  if (next) return [turnWords(next), then && thenWords(then)].filter(Boolean).join('. ');
  return way.length < 3
    ? k29T('Straight ahead to {1}', WALK.name)
    : k29T('Keep straight on to {1}', WALK.name);
}
