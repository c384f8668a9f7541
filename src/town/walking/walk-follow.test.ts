/*
 * Walks through the town with a simulated phone and checks what the guide shows, says and decides.
 * A test moves the clock by hand, sets a position and reports the change; the guide then answers
 * in the walking bar, the toast, the captured speech and the shared walking state. Some tests use
 * the real town streets, others a single lane or a piece of land of their own. These replace
 * shared data, so the order of the tests and the resets at their ends matter.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import '../../shell/frame.css';
import town from '../../data/town.json';
import { positionChanged } from '../../map/gps/gps-dot';
import { MC } from '../../map/mc';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT, xyLL } from '../../map/units';
import { pointAt as screenPoint, vpx } from '../../map/view';
import { townTime } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { mcRnd } from '../../shell/hash';
import { addOperations, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import type { BoatLeg } from '../boats/trip';
import { FUN } from '../conditions/tides';
import * as operations from '../operations';
import { FILES, ST } from '../state';
import { apart } from '../streets/distance';
import { useLanes } from '../streets/fixture';
import { stInit, stReset, walkNet } from '../streets/model';
import type { StreetFile } from '../types';
import { alongShore, stRoute } from './route';
import { endWalk, walkGo, walkToBoat, wellInView } from './walk';
import { v312Voice } from './walk-bar';
import { sayHere, walkStart } from './walk-start';
import { WALK } from './walk-state';
import { lengthOf, type Way } from './way';

/**
 * The guide's clock in milliseconds. It only moves forward, and the tests go on from where the
 * last one left it.
 */
let time = 1.8e12;
const speak = vi.spyOn(speechSynthesis, 'speak').mockImplementation(() => {});
const said = (): string[] => speak.mock.calls.map(([{ text }]) => text);
const real = clock.now;
afterAll(() => {
  clock.now = real;
});

beforeAll(async () => {
  clock.now = () => time;
  readPage();
  addOperations(operations);
  FILES.QZ_STREET = town.street as StreetFile;
  stReset();
  stInit();
  await run(call('walkOnGps'));
  // This switches the voice over: with nothing stored it was off, so the tests begin with spoken
  // directions.
  v312Voice();
});

// A walk still running from the test before would keep seenAt from starting a new one.
beforeEach(() => {
  speak.mockClear();
  S.gps = null;
  positionChanged();
  Object.assign(WALK, { on: false, last: 0 });
});

/** The point so many metres along a way. */
function pointAt(way: Way, metres: number): MapPoint {
  let left = metres;
  for (const [i, to] of way.entries()) {
    const from = way[i - 1] ?? to;
    const leg = apart(from, to);
    // Legs without length are passed over, as they would divide by zero. With legs of 20 and 40 m,
    // 30 m along leaves 10 m for the second leg, a quarter of it.
    if (left <= leg && leg) return [0, 1].map(n => from[n]! + ((to[n]! - from[n]!) * left) / leg) as MapPoint;
    left -= leg;
  }
  return way.at(-1)!;
}

/**
 * In degrees. The second coordinate grows to the south, so a growing angle is a turn to the right.
 */
const heading = (way: Way, i: number): number =>
  (Math.atan2(way[i]![1] - way[i - 1]![1], way[i]![0] - way[i - 1]![0]) * 180) / Math.PI;

/** Where a way turns, and to which side. */
const turnsOf = (way: Way) =>
  way.slice(1, -1).flatMap((_, n) => {
    // Brings the difference into the range from -180 to 180: from 170 to -170 degrees is -340,
    // which becomes 20, a slight turn to the right.
    const angle = ((heading(way, n + 2) - heading(way, n + 1) + 540) % 360) - 180;
    const metres = lengthOf(way.slice(0, n + 2));
    return Math.abs(angle) > 35 ? [{ metres, side: angle > 0 ? 'right' : 'left' }] : [];
  });

/** What a real phone does: it is off by some metres, now and then sees nothing, or believes to be a lane away. */
const ERRORS = { scatter: 8, gap: [70, 100], jump: [130, 140], byJump: 16 };

/** The phone has a position; the first one starts the walk. */
function seenAt(point: MapPoint, to: MapPoint): void {
  const [lat, lng] = xyLL(point);
  S.gps = { lat, lng, acc: 8, at: time };
  // The position has to be set before the walk is asked for, or the guide would ask where the
  // person stands.
  if (!WALK.on) walkGo(...to, 'the door');
  positionChanged();
}

/** Somebody walks a way with the phone; `each` sees what the bar says at every metre. */
function stroll(way: Way, to: MapPoint, each: (metres: number, text: string) => boolean | void): string {
  const rnd = mcRnd(0.4);
  // Two random numbers added make small errors likelier than large ones. The result stays within 8
  // m either way, turned into map units.
  const error = (): number => ((rnd() + rnd() - 1) * ERRORS.scatter) / M_PER_UNIT;
  let text = '';
  for (let second = 0; second < 900; second++) {
    time += 1000;
    const during = ([from, until]: number[]): boolean => second >= from! && second < until!;
    // The clock has gone on, but no position is reported: the person keeps walking unseen for half
    // a minute.
    if (during(ERRORS.gap)) continue;
    const [x, y] = pointAt(way, second * 1.3);
    const jump = during(ERRORS.jump) ? ERRORS.byJump / M_PER_UNIT : 0;
    seenAt([x + error() + jump, y + error()], to);
    text = document.querySelector('.wb-t')!.textContent!;
    if (WALK.arrived || each(second * 1.3, text)) break;
  }
  return text;
}

test.each<[string, from: MapPoint, to: MapPoint]>([
  ['the village', [908.7, 985.6], [909.1, 979.3]],
  ['the old town', [879.5, 921.6], [878.9, 931.3]],
])(
  'Through the lanes of %s every turn is named before it comes, and none that is not there',
  (_, from, to) => {
    // The two given points are cut off, so that the person walks on the lanes alone.
    const way = stRoute(from, to).slice(1, -1);
    const turns = turnsOf(way);
    const named = new Set<(typeof turns)[number]>();
    const wrong: string[] = [];
    const end = stroll(way, way.at(-1)!, (at, text) => {
      const [, ahead, side, then] = /In (\d+) m turn (\w+).*?(Then turn \w+)?$/.exec(text) ?? [];
      if (!ahead) return;
      // A direction is right if a turn to that side lies within 25 m of the place it names. At 100
      // m, "In 30 m turn right" needs a right turn between 105 and 155 m.
      const turn = turns.find(one => one.side === side && Math.abs(one.metres - at - Number(ahead)) < 25);
      if (!turn) wrong.push(`${Math.round(at)} m: ${text}`);
      else if (turn.metres > at) named.add(turn);
      // "Then turn" announces the following turn as well, which may come too soon after the first
      // to be named alone.
      if (turn && then) named.add(turns[turns.indexOf(turn) + 1]!);
    });
    expect(turns.length).toBeGreaterThan(5);
    expect(wrong).toEqual([]);
    // Turns in the first 10 m are excused, as there is hardly time to announce them.
    expect(turns.filter(turn => !named.has(turn) && turn.metres > 10)).toEqual([]);
    expect(end).toContain('You have arrived');
  },
);

test('A wrong turn is noticed within 25 metres, and the new way ends at the door', () => {
  const start: MapPoint = [908.7, 985.6];
  const door: MapPoint = [909.1, 979.3];
  const meant = stRoute(start, door).slice(1, -1);
  const walked = stRoute(start, [915.5, 986.5]).slice(1, -1);
  // The length up to the last point both ways share. Points can be compared by identity, because
  // both routes take them from the same network.
  const parted = lengthOf(
    walked.slice(
      0,
      walked.findIndex((point, i) => point !== meant[i]),
    ),
  );
  let noticed = 0;
  stroll(walked, door, at => {
    noticed = at;
    return $('toast')!.textContent!.includes('you took another lane');
  });
  // Noticing it at once would be wrong too: an error of a few metres at a junction must not count
  // as a wrong lane.
  expect(noticed - parted).toBeGreaterThan(5);
  expect(noticed - parted).toBeLessThan(25);
  expect(stroll([...WALK.pts], door, () => {})).toContain('You have arrived');
});

test('Who walks down the screen is followed before the guide’s bar hides the way ahead', () => {
  seenAt([908.7, 985.6], [909.1, 979.3]);
  const [W] = vpx();
  const bar = $('walkBar')!.offsetTop;
  // Half way down to the bar the person is well in view; at 85 percent the map already has to
  // follow.
  const seen = [0.5, 0.85].map(share => wellInView(screenPoint(W / 2, bar * share)));
  expect(seen).toEqual([true, false]);
});

test('Who walks by ear hears each direction to its end, from the phone and from a screen reader', () => {
  const way = stRoute([908.7, 985.6], [909.1, 979.3]).slice(1, -1);
  /** How often a turn was told anew before there was time to say it. */
  const cutOff = (): number => {
    const begins: [at: number, turn: string][] = [];
    stroll(way, way.at(-1)!, metres => {
      // With the voice on the direction is found in the captured speech, otherwise in the text for
      // screen readers.
      const text = said().at(-1) ?? $('said')!.lastElementChild?.textContent;
      // The numbers are taken out, so that "In 30 m" and "In 20 m" before the same turn count as
      // one direction. Metres over 1.3 give the seconds walked.
      if (text) begins.push([metres / 1.3, text.replace(/\d+/, '')]);
      speak.mockClear();
      $('said')!.replaceChildren();
    });
    endWalk();
    // Switches the voice for the next round: the first runs with speech, the second with the
    // screen reader, and afterwards the voice is on again.
    v312Voice();
    expect(begins.length).toBeGreaterThan(8);
    // Cut off means the same direction told again in less than 4 seconds.
    return begins.filter(([at, turn], i) => i && begins[i - 1]![1] === turn && at - begins[i - 1]![0] < 4)
      .length;
  };
  expect([cutOff(), cutOff()]).toEqual([0, 0]);
});

test('Who ends a walk and begins it anew hears its first direction again', () => {
  const way = stRoute([908.7, 985.6], [909.1, 979.3]).slice(1, -1);
  for (const _ of [1, 2]) {
    seenAt(way[0]!, way.at(-1)!);
    endWalk();
  }
  // The turn and its distance are the same both times, so the second telling depends on the bar
  // forgetting what it said last when the walk ends.
  expect(said()).toEqual(Array(2).fill(expect.stringContaining('turn right')));
});

test('Every arrival is spoken', () => {
  const street = ST.paths.find(way => way.pts.length > 6 && !turnsOf(way.pts).length)!.pts.slice(0, 6);
  // Both walks end with the same words, and the second arrival must not be held back as already
  // told.
  for (const way of [street, street.toReversed()]) {
    stroll(way, way.at(-1)!, () => {});
    endWalk();
  }
  expect(said().filter(text => text === 'You have arrived')).toHaveLength(2);
});

/** A lane given in metres, east and south. */
function oneLane(...points: MapPoint[]): MapPoint[] {
  // The lane replaces the town's streets, and it stays for later tests until one loads others.
  const lane = points.map(([x, y]): MapPoint => [1000 + x / M_PER_UNIT, 500 + y / M_PER_UNIT]);
  useLanes(lane);
  return lane;
}

test('Who has only a wall between them and the door has not arrived', () => {
  // The lane doubles back: its end lies only 12 m from its start, but 92 m along the way. Arrival
  // may come only in the last 20 m.
  const lane = oneLane([0, 0], [40, 0], [40, 12], [0, 12]);
  let last = 0;
  const end = stroll(lane, lane.at(-1)!, at => {
    last = at;
  });
  expect(end).toContain('You have arrived');
  expect(lengthOf(lane) - last).toBeLessThan(20);
});

test('Without positions the directions go on by the usual pace, and are right again with the next one', () => {
  // Only the timers are faked, by which the bar renews itself. The guide's clock is separate, so
  // both are moved on by the same two seconds.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const lane = oneLane([0, 0], [40, 0], [40, 60], [80, 60], [80, 120]);
  const turn = (): string => /turn \w+/.exec($('walkBar')!.innerText)?.[0] ?? 'straight on';
  seenAt(lane[0]!, lane.at(-1)!);
  const told = new Set<string>();
  for (let second = 0; second < 102; second += 2) {
    time += 2000;
    vi.advanceTimersByTime(2000);
    told.add(turn());
  }
  // The set keeps each direction once, in the order heard. A "straight on" at any moment would
  // show up as a third entry.
  expect([...told]).toEqual(['turn right', 'turn left']);
  expect($('walkBar')!.innerText).toContain('No GPS now');
  expect($('walkBar')!.offsetHeight).toBeGreaterThan(100);
  expect(said().some(text => text.includes('turn left'))).toBe(true);

  // The person is really only 20 m along, before the first turn, so the directions have to go back
  // to it.
  seenAt(pointAt(lane, 20), lane.at(-1)!);
  // Who stands still is not lost.
  for (let second = 0; second < 16; second += 2) {
    time += 2000;
    vi.advanceTimersByTime(2000);
    // The same position is reported again with its old time, as from a phone that lies still.
    positionChanged();
  }
  expect(turn()).toBe('turn right');
  expect($('walkBar')!.innerText).not.toContain('No GPS now');
  // The later tests wait on real timers and would hang without this.
  vi.useRealTimers();
});

test('Who was asked where they stand is led as soon as the phone finds them', async () => {
  const lane = oneLane([0, 0], [40, 0], [40, 60]);
  S.tab = 'ramani';
  walkGo(...lane.at(-1)!, 'the door');
  expect($('walkBar')!.innerText).toContain('Tap the map where you are');
  const [lat, lng] = xyLL(lane[0]!);
  S.gps = { lat, lng, acc: 8, at: time };
  positionChanged();
  await vi.waitFor(() => expect($('walkBar')!.innerText).toContain('turn right'));
});

test('After the boat the directions go on from where it has landed', async () => {
  const lane = oneLane([0, 0], [400, 0], [400, 60]);
  S.tab = 'ramani';
  seenAt(lane[0]!, lane[0]!);
  const jetty = (xy: MapPoint) => ({ j: { id: '', name: 'Jetty', lat: 0, lng: 0 }, xy, w: 0, d: 0 });
  const boat = { A: jetty(pointAt(lane, 50)), B: jetty(lane[1]!), w1: 1, w2: 1, min: 9 } as BoatLeg;
  walkToBoat(boat, lane[2]!, 'the dinner');
  // The walk to the jetty is over, but the goal beyond the boat is kept: the next position at the
  // landing jetty starts the second walk.
  endWalk();
  time += 2000;
  const [lat, lng] = xyLL(lane[1]!);
  S.gps = { lat, lng, acc: 8, at: time };
  positionChanged();
  await vi.waitFor(() => expect(WALK).toMatchObject({ on: true, name: 'the dinner' }));
});

test('A boat that has not landed yet leads nobody, and says nothing', async () => {
  const lane = oneLane([0, 0], [400, 0]);
  const [west, east] = lane as [MapPoint, MapPoint];
  // The land ends at the eastern jetty, so a position farther east is on the water.
  MC.GEO = { land: `M990 490 ${east[0]} 490 ${east[0]} 510 990 510Z`, sand: '', mang: '', lite: 1 };
  S.tab = 'ramani';
  seenAt(west, west);
  const jetty = (xy: MapPoint) => ({ j: { id: '', name: 'Jetty', lat: 0, lng: 0 }, xy, w: 0, d: 0 });
  const boat = { A: jetty(pointAt(lane, 50)), B: jetty(east), w1: 1, w2: 1, min: 9 } as BoatLeg;
  walkToBoat(boat, pointAt(lane, 200), 'the dinner');
  endWalk();
  $('toast')!.textContent = '';
  const phone = (metres: number): void => {
    time += 60_000;
    const [lat, lng] = xyLL([east[0] + metres / M_PER_UNIT, east[1]]);
    S.gps = { lat, lng, acc: 8, at: time };
    positionChanged();
  };
  phone(95);
  // Even asking outright at 95 m from the jetty starts nothing and shows no message; at 10 m the
  // walk begins by itself.
  await run(call('walkOnGps'));
  expect([WALK.on, $('toast')!.textContent]).toEqual([false, '']);
  phone(10);
  await vi.waitFor(() => expect(WALK).toMatchObject({ on: true, name: 'the dinner' }));
  // Without this the next tests would still find water east of the lane.
  Object.assign(MC, { GEO: undefined, geo: undefined });
});

test('Who says where they stand is believed until the phone has moved on', () => {
  const lane = oneLane([0, 0], [400, 0]);
  // One unit beside the lane, so that the point somebody named can be told from the one the phone
  // reports.
  const beside = (metres: number): MapPoint => [lane[0]![0] + metres / M_PER_UNIT, lane[0]![1] + 1];
  const phone = (metres: number): void => {
    time += 20_000;
    seenAt(beside(metres), lane[1]!);
  };
  phone(0);
  endWalk();
  sayHere(lane[0]!);
  phone(10);
  expect(WALK.pts[0]).toEqual(lane[0]);
  phone(200);
  expect(walkStart()).toEqual(expect.arrayContaining([expect.closeTo(beside(200)[0], 3)]));
});

test('Who rests on the way along the shore is led off it before the sea comes', () => {
  FILES.QZ_STREET = town.street as StreetFile;
  stReset();
  stInit();
  const start = time;
  // Low water for the first three hourly values, high from the fourth. Setting out at the start is
  // fine, but two hours later, with much of the way left, the sea arrives within the hour.
  const hours = [-1, -1, -1, 2, 2, 2].map((metres, hour): [string, number] => [
    townTime(start + hour * 3_600_000),
    metres,
  ]);
  FUN.tides = { ok: true, hours, extremes: [] };
  const village: MapPoint = [909.1, 979.3];
  seenAt([883, 936], village);
  expect(alongShore(WALK.pts)).toBe(true);
  time += 2 * 3_600_000;
  seenAt(pointAt(WALK.pts, 900), village);
  expect($('toast')!.textContent).toContain('The sea comes before you are there');
  // Some shore path may remain, as the person stands on it and has to reach the next lane off it.
  expect(lengthOf(WALK.pts.filter(point => walkNet()!.shore.has(point)))).toBeLessThan(300);
  FUN.tides = null;
});

test.each([
  ['is led once they have', 'ramani', true],
  ['and has gone elsewhere is left alone', 'trips', false],
])('Who asks for a walk before the streets have come %s', async (_, tab, leads) => {
  const street = FILES.QZ_STREET;
  const { tab: before } = S;
  S.tab = 'ramani';
  FILES.QZ_STREET = undefined;
  stReset();
  sayHere([883, 936]);
  walkGo(909.1, 979.3, 'Shela');
  expect([WALK.on, $('toast')!.textContent]).toEqual([false, 'Street map still loading']);
  // The tab is changed while the walk is still waiting, and decides whether it begins once the
  // streets are there.
  S.tab = tab as typeof S.tab;
  FILES.QZ_STREET = street;
  stInit();
  await new Promise(done => setTimeout(done, 600));
  expect(WALK.on).toBe(leads);
  S.tab = before;
});

test('A walk never leads over the water', () => {
  const [west, east] = oneLane([0, 0], [100, 0]) as [MapPoint, MapPoint];
  // The goal lies 20 units beyond the end of the lane, and the land ends one unit beyond it. The
  // lane's own end is thus still reachable.
  const far: MapPoint = [east[0] + 20, east[1]];
  MC.GEO = { land: `M990 490 ${east[0] + 1} 490 ${east[0] + 1} 510 990 510Z`, sand: '', mang: '', lite: 1 };
  sayHere(west);
  walkGo(...far, 'the island');
  expect(WALK.on).toBe(false);
  expect($('toast')!.textContent).toContain('There is water between you and the island');
  walkGo(...east, 'the corner');
  expect(WALK.on).toBe(true);
  Object.assign(MC, { GEO: undefined, geo: undefined });
});
