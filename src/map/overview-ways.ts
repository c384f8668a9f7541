import { now } from '../shell/clock';
import { type Html, html } from '../shell/markup';
import { k22Calm } from '../shell/motion';
import { v8BoatArt, v8DhowArt, v8Plane } from './overview-art';
import type { MapPoint } from './types';
import { clamp, llXY } from './units';
import { vb } from './view';

/** What travels over the overview, as animations that the browser runs by itself. */

const points = (...all: [lat: number, lng: number][]): MapPoint[] => all.map(([lat, lng]) => llXY(lat, lng));

/** The runway, from its north-western end. */
export const V8_RWY: readonly [MapPoint, MapPoint] = [llXY(-2.24634, 40.91), llXY(-2.25444, 40.914101)];

/** Round trips of dhows. */
const V8_DHOWS = [
  points([-2.2955, 40.9182], [-2.2915, 40.9198], [-2.2875, 40.9185], [-2.29, 40.9165], [-2.2945, 40.9172]),
  points([-2.2985, 40.9215], [-2.301, 40.929], [-2.2975, 40.933], [-2.295, 40.926]),
  points([-2.2805, 40.912], [-2.276, 40.9135], [-2.272, 40.9118], [-2.277, 40.91]),
];

/** Boat taxis to the airport jetty: from the town, and from the village. */
const V8_TAXIS = [
  points([-2.269, 40.9032], [-2.264, 40.9065], [-2.258, 40.909], [-2.2535, 40.9097]),
  points(
    [-2.2952, 40.9178],
    [-2.288, 40.915],
    [-2.28, 40.9118],
    [-2.27, 40.909],
    [-2.26, 40.9098],
    [-2.2538, 40.91],
  ),
];

/** The overlay's animations began with the page: by the wall clock a way is always at the same point of its round. */
const begin = (seconds: number, ahead = 0): string =>
  `-${((performance.timeOrigin / 1000 + ahead) % seconds).toFixed(2)}s`;

const two = (n: number): string => n.toFixed(2);
const pathOf = (way: readonly MapPoint[]): string =>
  `M${way.map(([x, y]) => `${two(x)} ${two(y)}`).join(' L ')}`;

/** For each corner of a way the share of it that lies behind. */
export function shares(way: readonly MapPoint[]): number[] {
  const lengths = way.map((to, i) => (i ? Math.hypot(to[0] - way[i - 1]![0], to[1] - way[i - 1]![1]) : 0));
  const all = lengths.reduce((sum, length) => sum + length, 0);
  let behind = 0;
  return lengths.map(length => {
    behind += length;
    return behind / all;
  });
}

/** In a wide view, where the channel is narrow, everything on it is smaller. */
const FULL_SIZE_W = 150;
const sizeNow = (): string => two(clamp(FULL_SIZE_W / vb[2], 0.45, 1));

/** Something that goes along a way for ever; with reduced motion it lies where it would be now. */
function travelling(way: readonly MapPoint[], seconds: number, art: Html, turned: boolean): Html {
  const drawing = html`<g class="fx"><g transform="scale(${sizeNow()})">${art}</g></g>`;
  if (!k22Calm())
    return html`<g><animateMotion path="${pathOf(way)}" dur="${seconds}s" begin="${begin(seconds)}" repeatCount="indefinite" ${
      turned && html`rotate="auto"`
    }/>${drawing}</g>`;
  const behind = shares(way);
  const share = ((now() / 1000) % seconds) / seconds;
  const next = Math.max(
    1,
    behind.findIndex(at => at >= share),
  );
  const [[ax, ay], [bx, by]] = [way[next - 1]!, way[next]!];
  const on = (share - behind[next - 1]!) / (behind[next]! - behind[next - 1]!);
  const turn = turned ? (Math.atan2(by - ay, bx - ax) * 180) / Math.PI : 0;
  return html`<g transform="translate(${two(ax + (bx - ax) * on)} ${two(ay + (by - ay) * on)}) rotate(${two(turn)})">${drawing}</g>`;
}

/** A dhow stays upright, with its bow to where it sails. */
function dhow(loop: readonly MapPoint[], seconds: number, sunset: boolean): Html {
  const round = [...loop, loop[0]!];
  const bows = loop.map((from, i) => (round[i + 1]![0] < from[0] ? '-1 1' : '1 1'));
  const tack = html`<animateTransform attributeName="transform" type="scale" calcMode="discrete" values="${bows.join(';')}" keyTimes="${shares(
    round,
  )
    .slice(0, -1)
    .map(two)
    .join(';')}" dur="${seconds}s" begin="${begin(seconds)}" repeatCount="indefinite"/>`;
  return travelling(round, seconds, html`<g>${!k22Calm() && tack}${v8DhowArt(sunset)}</g>`, false);
}

/** The low sun stands behind the sails. */
export function sunsetNow(): boolean {
  const at = new Date(now());
  const hour = at.getHours() + at.getMinutes() / 60;
  return hour > 16 && hour < 19.6;
}

/** The dhows and boat taxis of the channel. */
export function v8Water(): Html {
  const sunset = sunsetNow();
  return html`${V8_DHOWS.map((loop, i) => dhow(loop, 70 + 18 * i, sunset))}${V8_TAXIS.map((way, i) =>
    travelling([...way, ...way.toReversed().slice(1)], 38 + 10 * i, v8BoatArt(), true),
  )}`;
}

/** How a value runs through the round of a plane: moments as shares of the round, and the value at each. */
type Course = [at: number, value: number][];

const course = (steps: Course): Html =>
  html`keyTimes="${steps.map(([at]) => at).join(';')}" values="${steps.map(([, value]) => value).join(';')}"`;

const ROUND = 34;

/** One plane lands and another takes off, half a round apart. */
export function v8Planes(): Html {
  const [[ax, ay], [bx, by]] = V8_RWY;
  const length = Math.hypot(bx - ax, by - ay);
  const along = (h: number): MapPoint => [ax + ((bx - ax) * h) / length, ay + ((by - ay) * h) / length];
  if (k22Calm()) return travelling([along(0.7 * length), along(0.78 * length)], ROUND, v8Plane(), true);
  const plane = (way: MapPoint[], ahead: number, places: Course, seen: Course, size: Course): Html => {
    const time = html`dur="${ROUND}s" begin="${begin(ROUND, ahead)}" repeatCount="indefinite"`;
    return html`<g opacity="0"><animateMotion path="${pathOf(way)}" rotate="auto" calcMode="linear" keyTimes="${places
      .map(([at]) => at)
      .join(
        ';',
      )}" keyPoints="${places.map(([, share]) => share.toFixed(4)).join(';')}" ${time}/><animate attributeName="opacity" ${course(
      seen,
    )} ${time}/><g class="fx"><g transform="scale(${sizeNow()})"><g><animateTransform attributeName="transform" type="scale" ${course(
      size,
    )} ${time}/>${v8Plane()}</g></g></g></g>`;
  };
  const [down, up] = [60 + 0.78 * length, 0.72 * length + 60];
  return html`${plane(
    [along(-60), along(1), along(0.78 * length)],
    0,
    [
      [0, 0],
      [0.42, 60 / down],
      [0.6, 1],
      [1, 1],
    ],
    [
      [0, 0],
      [0.04, 1],
      [0.62, 1],
      [0.66, 0],
      [1, 0],
    ],
    [
      [0, 1.7],
      [0.42, 1],
      [1, 1],
    ],
  )}${plane(
    [along(2), along(0.72 * length), along(length + 60)],
    ROUND / 2,
    [
      [0, 0],
      [0.55, 0],
      [0.75, (0.7 * length) / up],
      [0.95, 1],
      [1, 1],
    ],
    [
      [0, 0],
      [0.5, 0],
      [0.54, 1],
      [0.9, 1],
      [0.95, 0],
      [1, 0],
    ],
    [
      [0, 1],
      [0.75, 1],
      [0.95, 1.7],
      [1, 1.7],
    ],
  )}`;
}

/** The runway with its centre line; never thinner than 40 m. */
export function v8Runway(px: number): Html {
  const [[ax, ay], [bx, by]] = V8_RWY;
  const width = Math.max(5 * px, 0.9);
  const line = html`x1="${two(ax)}" y1="${two(ay)}" x2="${two(bx)}" y2="${two(by)}"`;
  return html`<line ${line} stroke="#7d8793" stroke-width="${two(width)}" stroke-linecap="round"/><line ${line} stroke="#fff" stroke-width="${two(
    0.12 * width,
  )}" stroke-dasharray="${two(0.9 * width)} ${two(0.7 * width)}"/>`;
}
