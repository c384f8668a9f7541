/*
 * Takes made-up surveys through the merge into a small town and checks its lanes, names and
 * rebuilding. A survey is stored first; building the streets then pulls in its shapes, and linking
 * afterwards pulls in its names. Both go through shared providers, which are given before each
 * test and emptied after it, along with the stored survey and the places.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { mcPrepare, mcReset } from '../../map/ground/town-model';
import { MC } from '../../map/mc';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT, xyLL } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import type { ShelaPlace } from '../../places/types';
import { ST } from '../state';
import { packed, useTown } from '../streets/fixture';
import { stLink, svApplyNames } from '../streets/link';
import { stInit, stReset, svApplyShapes, walkNet } from '../streets/model';
import { withSurveys } from './merge';
import { renewTown } from './renew';
import { forgetShapes, takeShapes } from './shapes';
import type { SurveyShapes } from './types';

/** A point so many metres from a corner of the test's town. */
const at = (east: number, south: number): MapPoint => [900 + east / M_PER_UNIT, 900 + south / M_PER_UNIT];
const place = (east: number, south: number): [number, number] => xyLL(at(east, south));

const LANE = { paths: [[0, ...packed([at(0, 0), at(100, 0)])]], sid: ['S-1'] };

const survey = (shapes: Partial<SurveyShapes>): void => takeShapes({ v: 1, b: [], ...shapes });

beforeEach(() => withSurveys());
afterEach(() => {
  svApplyShapes.give(() => {});
  svApplyNames.give(() => {});
  forgetShapes();
  // Forgetting alone is not enough: surveyShapes would read the stored survey again.
  localStorage.removeItem('qz-sv');
  DB.shelaMap = [];
});

// The ends lie about 2.24 m from the corner, 3 m from the line but some 50 m from its points, and
// 5 m from the line, which is out of reach. Only the second case puts a new point into the old
// lane.
test.each([
  ['ends at a point so near', [2, 1], [0, 0], 0],
  ['joins the lane that it meets between two points', [50, 3], [50, 0], 1],
  ['else stays where it was measured', [50, 5], [50, 5], 0],
] as [string, MapPoint, MapPoint, number][])('a measured lane %s', (_, end, joins, more) => {
  survey({ l: [{ id: 'S-2', pts: [place(50, 60), place(...end)], w: 2 }] });
  useTown(LANE);
  const [old, lane] = ST.paths;
  const [x, y] = at(...joins);
  expect(lane!.pts[1]![0]).toBeCloseTo(x, 2);
  expect(lane!.pts[1]![1]).toBeCloseTo(y, 2);
  expect(old!.pts).toHaveLength(2 + more);
  expect(lane!.wm).toBe(2);
  // The numbers must be exactly equal here, not just close, because lanes meet only where they
  // share a point.
  const meet = old!.pts.some(point => point.every((n, i) => n === lane!.pts[1]![i]));
  expect(meet).toBe(joins[1] === 0);
});

test('what surveyors took off the map is gone, and a slip of the finger makes no lane 40 m wide', () => {
  survey({
    l: [
      { id: 'S-1', st: 'gone', pts: [] },
      { id: 'S-3', pts: [place(0, 0), place(9, 0)], w: 40 },
    ],
  });
  useTown(LANE);
  // The width of 40 m is over the limit of 30 and becomes 0, while the lane itself is kept. S-1
  // goes first, so S-3 cannot join it.
  expect(ST.paths.map(({ id, wm }) => [id, wm])).toEqual([['S-3', 0]]);
});

test('a name moves into its house, and back when surveyors take it out again', () => {
  const [x, y] = at(200, 0);
  const [lat, lng] = place(200, 0);
  const name = { id: 'sh-001', name: 'Fort', x, y, lat, lng, approx: true } as ShelaPlace;
  DB.shelaMap = [name];
  const ring = [place(0, 0), place(10, 0), place(10, 10), place(0, 10)];
  // The zeros are not used, since S9 is in the town and its centre, 5 m along and 5 m down, is
  // taken. The unknown sh-999 is passed over.
  survey({ b: [{ id: 'S9', ring }], n: [['S9', 0, 0, ['sh-001', 'sh-999']]] });
  useTown({});
  stLink();
  expect(name).toMatchObject({ _pin: 'S9', _bid: 'S9', approx: false });
  expect(name.x).toBeCloseTo(at(5, 5)[0], 6);

  survey({ b: [{ id: 'S9', ring }] });
  // Without the reset the town would still count as linked, and stLink would return before putting
  // the name back.
  stReset();
  stInit();
  stLink();
  expect(name).toMatchObject({ _pin: undefined, x, y, lat, lng, approx: true });
});

test('the town in use stays whole until the new one is ready', async () => {
  DB.shelaMap = [{ id: 'sh-002', name: 'Well', x: at(0, 0)[0], y: at(0, 0)[1] } as ShelaPlace];
  MC.GEO ??= { land: 'M880,880 920,880 920,920 880,920Z', sand: '', mang: '', lite: 1 };
  useTown(LANE);
  mcReset();
  expect(mcPrepare()).toBe(true);
  const [lanes, houses] = [ST.paths, MC.B];
  // Stored only after the first town is built, so S-2 can come in only through the renewal.
  survey({ l: [{ id: 'S-2', pts: [place(50, 60), place(50, 1)] }] });
  const renewed = renewTown();
  await Promise.resolve();
  // Each step swaps the unfinished town in and the old one back out, so between steps the page
  // sees the old one whole.
  expect([ST.paths, MC.B, MC.ready]).toEqual([lanes, houses, true]);
  await renewed;
  expect(MC.L.map(({ id }) => id)).toEqual(['S-1', 'S-2']);
  const net = walkNet()!;
  // S-2 ends 1 m from S-1 and is joined to it, so all nodes carry the same component number.
  expect(new Set(net.comp).size).toBe(1);
});
