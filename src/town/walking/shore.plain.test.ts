/*
 * Plays a spring tide against the real town streets and checks that nobody is sent along a flooded
 * or dark shore path without being told. One test tries many goals at each hour of a day, there
 * and back, and the other checks the sentences at chosen hours. The clock and the tides are
 * replaced for the whole file and put back at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import town from '../../data/town.json';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { clock } from '../../shell/clock';
import { SHORE_DRY, SHORE_LANES } from '../conditions/shore';
import { isDark } from '../conditions/shore-walk';
import { FUN, tideM } from '../conditions/tides';
import { FILES, JETTY, ST } from '../state';
import { apart } from '../streets/distance';
import { stInit, stReset, walkNet } from '../streets/model';
import type { StreetFile } from '../types';
import { PACE } from './on-foot';
import { type FootWay, wayOnFoot } from './route';
import { shoreWords } from './shore-words';

const HOUR = 3_600_000;
const START = Date.parse('2026-12-24T00:00:00+03:00');
const at = (time: string): number => START + (Number(time.slice(0, 2)) + Number(time.slice(3)) / 60) * HOUR;

const TOWN = llXY(-2.2695, 40.9028);
const SHELA = llXY(-2.2945, 40.9145);

const real = clock.now;
beforeAll(() => {
  FILES.QZ_STREET = town.street as StreetFile;
  stReset();
  stInit();
  // A spring tide, high at five in the morning and half past five in the afternoon.
  const hours = Array.from({ length: 72 }, (_, hour): [string, number] => [
    new Date(START + (hour + 3) * HOUR).toISOString().slice(0, 16).replace('T', ' '),
    1.8 * Math.cos((2 * Math.PI * (hour - 5)) / 12.42),
  ]);
  // The levels are labelled in local time: three hours are added before the text is made, since
  // toISOString writes UTC.
  FUN.tides = { ok: true, hours, extremes: [] };
  clock.now = () => START;
});
afterAll(() => {
  clock.now = real;
  FUN.tides = null;
});

/** Whether somebody who walks a way comes upon the shore path while the sea or the night lies over it. */
function isCaught({ pts }: FootWay, from: number, shore: ReadonlySet<MapPoint>): boolean {
  // The walk is timed leg by leg at the usual pace, and a leg is judged at the moment it ends. It
  // lies on the shore path only if both its ends do.
  let time = from;
  return pts.some((point, i) => {
    const last = pts[i - 1];
    if (!last) return false;
    time += (apart(last, point) / PACE) * 60_000;
    return shore.has(last) && shore.has(point) && (tideM(time)! > SHORE_DRY || isDark(time));
  });
}

test('Nobody who walks a path and back, at whatever hour of a spring tide, is led through water without a word', () => {
  // Points are matched by their text, and then the network's own objects are kept, because
  // isCaught looks them up by identity in the ways that are found.
  const lane = new Set(SHORE_LANES.flatMap(id => ST.sById.get(id)!.pts.map(String)));
  const shore = new Set(walkNet()!.nodes.filter(point => lane.has(String(point))));
  const caught: string[] = [];
  let along = 0;
  for (const { id, k, pts } of ST.paths) {
    if (k === JETTY) continue;
    const there = pts[pts.length >> 1]!;
    // Where the shore path is no short cut at low water it is none at any hour.
    if (!wayOnFoot(TOWN, there, at('10:00'))!.shore) continue;
    along++;
    for (let hour = 0; hour < 24; hour++) {
      let time = START + hour * HOUR;
      for (const [a, b] of [
        [TOWN, there],
        [there, TOWN],
      ] as [MapPoint, MapPoint][]) {
        const way = wayOnFoot(a, b, time)!;
        if (isCaught(way, time, shore) && !way.wet) caught.push(`${id} ${hour}`);
        // The way back begins on arrival, so it meets a later tide than the way there.
        time += way.min * 60_000;
      }
    }
  }
  expect(caught).toEqual([]);
  // Had no way used the shore path, the list of the caught would be empty too and prove nothing.
  expect(along).toBeGreaterThan(50);
});

// The path is dry until some time after 13:00, yet at 13:20 it is refused already, since it has to
// stay open for the whole walk. At 18:00 both sentences come: the sea closes the path, and it is
// dark on arrival.
test.each([
  ['08:30', /^This way goes along the shore: dry until 13:\d\d\.$/],
  ['16:00', /^The sea covers the shore path: this way goes inland and takes \d+ min longer\.$/],
  ['13:20', /^The sea covers/],
  ['22:30', /^It is dark on the shore path: .*\. It is dark on the way: take a light, or a boat\.$/],
  ['18:00', /^The sea covers .* It is dark on the way/],
])('Who sets out for the village at %s hears it', (time, told) => {
  expect(shoreWords(wayOnFoot(TOWN, SHELA, at(time))!, at(time))).toMatch(told);
});
