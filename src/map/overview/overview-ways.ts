import { townHours } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import type { MapPoint } from '../types';
import { clamp, llXY } from '../units';
import { vb } from '../view';
import { v8BoatArt, v8DhowArt, v8Plane } from './overview-art';

/**
 * What travels over the overview. The browser moves it by itself, each boat as a small picture of its own: nothing
 * else on the map is painted again for it.
 */

const points = (...all: [lat: number, lng: number][]): MapPoint[] => all.map(([lat, lng]) => llXY(lat, lng));

/** The runway, from its north-western end. */
export const V8_RWY: readonly [MapPoint, MapPoint] = [llXY(-2.24634, 40.91), llXY(-2.25444, 40.914101)];

/** Round trips of dhows. */
const V8_DHOWS = [
  points([-2.2955, 40.9182], [-2.2915, 40.9198], [-2.2875, 40.9185], [-2.29, 40.9165], [-2.2945, 40.9172]),
  points([-2.2985, 40.9215], [-2.301, 40.929], [-2.2975, 40.933], [-2.295, 40.926]),
  points([-2.2805, 40.912], [-2.276, 40.9135], [-2.272, 40.9118], [-2.277, 40.91]),
];

/** Boat taxis to the airport jetty and back: from the town, and from the village. */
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

// ---- ways as keyframes ----

/** A moment of a round, 0 to 1, and what holds then. */
type Course = [at: number, style: string][];

interface Way {
  name: string;
  /** For one round, in seconds, and how far ahead of the clock it is. */
  seconds: number;
  ahead?: number;
  /** Worked out once, when the browser is told. */
  course(): Course;
}

const at = ([x, y]: Readonly<MapPoint>): string => `translate(${x.toFixed(2)}px,${y.toFixed(2)}px)`;

/** For each corner of a way the share of it that lies behind. */
function shares(way: readonly MapPoint[]): number[] {
  const lengths = way.map((to, i) => (i ? Math.hypot(to[0] - way[i - 1]![0], to[1] - way[i - 1]![1]) : 0));
  const all = lengths.reduce((sum, length) => sum + length, 0);
  let behind = 0;
  return lengths.map(length => {
    behind += length;
    return behind / all;
  });
}

/** A turn takes this share of a round. */
const TURN = 0.006;

/** Goes along a way at one speed; `heading` says how the drawing stands on a stretch. */
function along(way: readonly MapPoint[], heading: (from: MapPoint, to: MapPoint) => string): Course {
  const behind = shares(way);
  return way.slice(1).flatMap((to, i): Course => {
    const [from, how] = [way[i]!, heading(way[i]!, to)];
    return [
      [behind[i]! + (i ? TURN : 0), `transform:${at(from)} ${how}`],
      [behind[i + 1]!, `transform:${at(to)} ${how}`],
    ];
  });
}

/** A dhow stays upright, with its bow to where it sails. */
const bow = (from: MapPoint, to: MapPoint): string => `scale(${to[0] < from[0] ? -1 : 1},1)`;

const angle = (from: MapPoint, to: MapPoint): string =>
  `rotate(${((Math.atan2(to[1] - from[1], to[0] - from[0]) * 180) / Math.PI).toFixed(1)}deg)`;

const dhows: Way[] = V8_DHOWS.map((loop, i) => ({
  name: `dhow-${i}`,
  seconds: 70 + 18 * i,
  course: () => along([...loop, loop[0]!], bow),
}));

const taxis: Way[] = V8_TAXIS.map((way, i) => ({
  name: `taxi-${i}`,
  seconds: 38 + 10 * i,
  course: () => along([...way, ...way.toReversed().slice(1)], angle),
}));

const [RWY_A, RWY_B] = V8_RWY;
const RWY_LENGTH = Math.hypot(RWY_B[0] - RWY_A[0], RWY_B[1] - RWY_A[1]);

/** A plane so far from the runway's beginning, and how large it is: planes in the air are nearer to the eye. */
function plane(distance: number, size: number): string {
  const on = distance / RWY_LENGTH;
  const point: MapPoint = [RWY_A[0] + (RWY_B[0] - RWY_A[0]) * on, RWY_A[1] + (RWY_B[1] - RWY_A[1]) * on];
  return `transform:${at(point)} ${angle(RWY_A, RWY_B)} scale(${size})`;
}

/** One plane lands while the other waits, half a round apart. */
const planes: Way[] = [
  {
    name: 'landing',
    seconds: 34,
    course: () => [
      [0, `${plane(-60, 1.7)};opacity:0`],
      [0.04, 'opacity:1'],
      [0.42, plane(0, 1)],
      [0.6, plane(0.78 * RWY_LENGTH, 1)],
      [0.62, 'opacity:1'],
      [0.66, 'opacity:0'],
      [1, `${plane(0.78 * RWY_LENGTH, 1)};opacity:0`],
    ],
  },
  {
    name: 'departing',
    seconds: 34,
    ahead: 17,
    course: () => [
      [0, `${plane(2, 1)};opacity:0`],
      [0.5, 'opacity:0'],
      [0.54, 'opacity:1'],
      [0.55, plane(2, 1)],
      [0.75, plane(0.7 * RWY_LENGTH, 1)],
      [0.9, 'opacity:1'],
      [0.95, `${plane(RWY_LENGTH + 60, 1.7)};opacity:0`],
      [1, `${plane(RWY_LENGTH + 60, 1.7)};opacity:0`],
    ],
  },
];

const keyframes = ({ name, course }: Way): string =>
  `@keyframes ov-${name}{${course()
    .map(([share, style]) => `${(100 * share).toFixed(2)}%{${style}}`)
    .join('')}}`;

/**
 * Where one of so many pills shows in a round: it fades in and out, and only then takes taps. Else it is far away:
 * were it hidden, the browser would lay out the page for every frame.
 */
function turn(count: number): string {
  const slot = 100 / count;
  const fade = Math.min(6, slot / 5);
  const [away, here] = ['opacity:0;transform:translateY(-9999px)', 'opacity:0;transform:none'];
  return `@keyframes ov-turn-${count}{0%,${slot}%,100%{${away}}0.01%,${slot - 0.01}%{${here}}${fade}%,${slot - fade}%{opacity:1}}`;
}

/** How two pills, three and four take turns. */
const turns = (): string[] => [2, 3, 4].map(turn);

/** Tells the browser all ways, and how pills take turns, once. */
export function installWays(): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync([...[...dhows, ...taxis, ...planes].map(keyframes), ...turns()].join(''));
  document.adoptedStyleSheets.push(sheet);
}

// ---- what travels on them ----

/** In a wide view, where the channel is narrow, everything on it is smaller. */
const FULL_SIZE_W = 150;

/** By the clock it is always at the same point of its round. */
function travelling({ name, seconds, ahead = 0 }: Way, art: Html): Html {
  const gone = (now() / 1000 + ahead) % seconds;
  return html`<g class="ov-way" style="--round:${seconds}s;animation-name:ov-${name};animation-delay:-${gone.toFixed(2)}s"><g class="fx"><g transform="scale(${clamp(
    FULL_SIZE_W / vb[2],
    0.45,
    1,
  ).toFixed(2)})">${art}</g></g></g>`;
}

/** The low sun stands behind the sails. */
function sunsetNow(): boolean {
  const hour = townHours();
  return hour > 16 && hour < 19.6;
}

/** The dhows and boat taxis of the channel. */
export const v8Water = (): Html =>
  html`${dhows.map(way => travelling(way, v8DhowArt(sunsetNow())))}${taxis.map(way => travelling(way, v8BoatArt()))}`;

export const v8Planes = (): Html => html`${planes.map(way => travelling(way, v8Plane()))}`;

/** The runway with its centre line; never thinner than 40 m. */
export function v8Runway(px: number): Html {
  const width = Math.max(5 * px, 0.9);
  const line = html`x1="${RWY_A[0]}" y1="${RWY_A[1]}" x2="${RWY_B[0]}" y2="${RWY_B[1]}"`;
  return html`<line ${line} stroke="#7d8793" stroke-width="${width.toFixed(2)}" stroke-linecap="round"/><line ${line} stroke="#fff" stroke-width="${(
    0.12 * width
  ).toFixed(2)}" stroke-dasharray="${(0.9 * width).toFixed(2)} ${(0.7 * width).toFixed(2)}"/>`;
}
