/*
 * Checks where figures are placed on a small made-up island, which actors come from events, and
 * how scenes are drawn. Map, events and clock are module state that the tests share, so the map is
 * built before each test and all three are reset after it. The placement tests ask `v8Spot` about
 * that map; the event test sets the clock and `EVENTS.all` before it asks for actors.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { outlineBox } from '../../../map/geometry';
import { gAdd } from '../../../map/grid';
import { MC } from '../../../map/mc';
import type { CanvasHouse, CanvasLane, Outline } from '../../../map/types';
import { EVENTS } from '../../../places/events';
import type { EventRecord } from '../../../server/types';
import { clock } from '../../../shell/clock';
import { actorArt } from '../art/actor-art';
import { ACTORS_DEFAULT } from '../model/default-actors';
import { eventActors } from '../model/event-actors';
import { v8Spot } from './spots';
import { v8EventActors } from './yoga-days';

/**
 * Taken at load, before a test replaces `clock.now`, so that `afterEach` can put it back.
 */
const { now } = clock;

const rect = (x0: number, y0: number, x1: number, y1: number): Outline => [x0, y0, x1, y0, x1, y1, x0, y1];

/**
 * SVG reads the pairs after the first as lines, so the land becomes `M0 0 20 0 20 20 0 20Z`.
 */
const path = (outline: Outline): string => `M${outline.join(' ')}Z`;

/** An island with a beach, a lane from end to end, a small house and a very large one. */
beforeEach(() => {
  const lane = {
    k: 1,
    pts: [
      [0, 4],
      [20, 4],
    ],
  } as CanvasLane;
  const sand = path(rect(14, 0, 20, 20));
  Object.assign(MC, {
    GEO: { land: path(rect(0, 0, 20, 20)), sand, mang: '', lite: 1 },
    geo: undefined,
    L: [lane],
    LG: undefined,
    BG: new Map(),
  });
  for (const pts of [rect(2, 4.2, 2.6, 4.8), rect(2, 8, 12, 18)])
    gAdd(MC.BG, outlineBox(pts), { pts, bb: outlineBox(pts) } as CanvasHouse);
});

afterEach(() => {
  Object.assign(MC, { GEO: undefined, geo: undefined, L: [], LG: undefined, BG: new Map() });
  clock.now = now;
  EVENTS.all = [];
});

// The last number is the distance moved, in map units. On the roof the wall is 0.08 to the east,
// so the ring of 0.05 fails and that of 0.1 succeeds; 0.12 off the coast it takes the third ring,
// 0.15. The large house has its walls 5 units away, beyond the 2 that the rings reach.
test.each([
  ['on a roof goes down to the nearest open ground', 'lane', [2.52, 4.5], 0.1],
  ['in the middle of a large house stays', 'lane', [7, 13], 0],
  ['in the water goes ashore', 'shore', [20.12, 9], 0.15],
  ['on a lane goes beside it for a class', 'sand', [8, 4], 0.1],
  ['on a lane of sand stays', 'sand', [16, 4], 0],
  ['on a lane stays when it belongs there', 'lane', [8, 4], 0],
] as const)('Who stands %s', (_, near, [x, y], far) => {
  const [sx, sy] = v8Spot([x, y], near);
  expect(Math.hypot(sx - x, sy - y)).toBeCloseTo(far, 6);
});

test('Before the coast is known, who belongs to a lane stands on the nearest', () => {
  MC.GEO = undefined;
  // The lane is 0.3 away here, within the limit of 0.4; from 4.5 it is 0.5 away and the place
  // stays.
  expect(v8Spot([5, 4.3], 'lane')).toEqual([5, 4]);
  expect(v8Spot([5, 4.5], 'lane')).toEqual([5, 4.5]);
  expect(v8Spot([5, 4.3], 'sand')).toEqual([5, 4.3]);
});

test('Each yoga event of the coming days has its class on all its days', () => {
  clock.now = () => Date.parse('2026-03-05T08:00:00+03:00');
  const event: EventRecord = { id: 7, title: 'Sunrise', kind: 'YOGA', starts: '2026-03-05', price: 0 };
  const [lat, lng] = [-2.3, 40.91];
  // The last one has yoga only in its title, and neither `ends` nor `venue`: one day, in Shela.
  EVENTS.all = [
    { ...event, ends: '2026-03-07', venue: 'The dunes', lat, lng },
    { ...event, id: 8, title: 'Dhow race', kind: 'race' },
    { ...event, id: 9, title: 'Evening yoga', kind: 'class', time: 'From 17:00' },
  ];
  const [first, second, ...others] = v8EventActors();
  expect(others).toEqual([]);
  expect(first).toMatchObject({
    id: 'v8-ev-7',
    sub: 'The dunes',
    dates: '2026-03-05,2026-03-06,2026-03-07',
    times: 'daylight',
  });
  const [north, east] = first!.path[0] as [number, number];
  expect([north, east]).toEqual([expect.closeTo(-2.2998, 6), expect.closeTo(lng, 6)]);
  expect(second).toMatchObject({ id: 'v8-ev-9', sub: 'Shela', dates: '2026-03-05', times: '17:00-21:00' });
  // Holds while `EVENTS.all` is the same array; a new one has its classes made anew.
  expect(v8EventActors()[0]).toBe(first);
  // The race has its boats, where it is known where that is; without it there are none.
  expect(eventActors()).toEqual([]);
  EVENTS.all = [{ ...event, title: 'Dhow race', kind: 'race', lat, lng }];
  expect(eventActors()).toMatchObject([{ kind: 'dhow', path: [[lat, lng]] }]);
});

test('Every scene has its people, also that of a whole team', () => {
  // Splitting gives one part more than there are circles, so below 3 means fewer than two.
  const people = (kind: string): number => actorArt({ kind }, false).text.split('<circle').length;
  const scenes = ACTORS_DEFAULT.filter(({ id }) => id.startsWith('v8-'));
  expect(scenes).toHaveLength(12);
  expect(scenes.filter(({ kind }) => people(kind) < 3)).toEqual([]);
  expect(actorArt({ kind: 'football', group: 8 }, false).text).toBe(
    actorArt({ kind: 'v8football' }, false).text,
  );
});
