import { momentOf, townMoment, townTime } from '../../../src/shell/calendar/dates';
import { SHORE_DRY } from '../../../src/town/conditions/shore';
import type { TideTable } from '../../../src/town/conditions/tides';

const rad = Math.PI / 180;
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** Noon of the first day of 2000, from which the places of sun and moon are counted. */
const EPOCH = Date.UTC(2000, 0, 1, 12);

/** Where the mean sun, the moon and the moon's nearest point stand, and the hour of the day, in degrees. */
function sky(at: number): { hour: number; sun: number; moon: number; near: number } {
  const days = (at - EPOCH) / DAY;
  return {
    hour: ((at % DAY) / HOUR) * 15,
    sun: 280.466 + 0.9856474 * days,
    moon: 218.316 + 13.1763965 * days,
    near: 83.353 + 0.1114035 * days,
  };
}

type Sky = ReturnType<typeof sky>;

/** The waves that make up the tide of this coast: metres, delay in degrees, and what they follow. */
const WAVES: [metres: number, delay: number, follows: (sky: Sky) => number][] = [
  [1.05, 25, ({ hour, sun, moon }) => 2 * (hour + sun - moon)],
  [0.51, 62, ({ hour }) => 2 * hour],
  [0.2, 8, ({ hour, sun, moon, near }) => 2 * (hour + sun) - 3 * moon + near],
  [0.19, 342, ({ hour, sun }) => hour + sun + 90],
  [0.11, 345, ({ hour, sun, moon }) => hour + sun - 2 * moon - 90],
];

/** The height of the sea above its middle, in metres. */
export function seaLevel(at: number): number {
  const now = sky(at);
  return WAVES.reduce(
    (sum, [metres, delay, follows]) => sum + metres * Math.cos((follows(now) - delay) * rad),
    0,
  );
}

const cm = (metres: number): number => Math.round(metres * 100) / 100;

/** From yesterday to ten days ahead, an hour a row. */
export function tideTable(now = Date.now()): TideTable {
  const today = Date.parse(`${townTime(now).slice(0, 10)}T00:00:00+03:00`);
  const [from, to] = [today - DAY, today + 11 * DAY];
  const hours: TideTable['hours'] = [];
  for (let at = from; at <= to; at += HOUR) hours.push([townTime(at), cm(seaLevel(at))]);
  return {
    ok: true,
    hours,
    extremes: extremes(from, to),
    walk_max: SHORE_DRY,
    credit: 'Worked out from the sun and the moon — not for navigation.',
  };
}

/** The moments of high water on a day. */
export function highWaters(day: string): number[] {
  const start = townMoment(day);
  return extremes(start, start + DAY).flatMap(({ type, at }) => (type === 'high' ? momentOf(at) : []));
}

const MINUTE = 60_000;

function extremes(from: number, to: number): TideTable['extremes'] {
  const found: TideTable['extremes'] = [];
  let [before, here] = [seaLevel(from - MINUTE), seaLevel(from)];
  for (let at = from; at < to; at += MINUTE) {
    const after = seaLevel(at + MINUTE);
    if (here > before !== after > here)
      found.push({ type: here > before ? 'high' : 'low', at: townTime(at), m: cm(here) });
    [before, here] = [here, after];
  }
  return found;
}
