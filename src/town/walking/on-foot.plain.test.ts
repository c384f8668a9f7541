/*
 * Checks the minutes on foot and the label made from them: first on two separate lanes, then with
 * no lanes loaded, where the shores decide. The last test moves the map view and expects the
 * origin for distances to stay put.
 */
import { expect, test } from 'vitest';
import { llXY } from '../../map/units';
import { setBox, vb } from '../../map/view';
import { xOrigin } from '../streets/distance';
import { useLanes } from '../streets/fixture';
import { walkNet } from '../streets/model';
import { awayText, walkMinutes } from './on-foot';

const SHELA = llXY(-2.2945, 40.9148);
const TOWN = llXY(-2.2696, 40.902);
const AIRPORT = llXY(-2.2532, 40.9097);
const TAKWA = llXY(-2.2858, 40.9268);

test('lanes wind, and where none lead there is no walk', () => {
  useLanes(
    [
      [0, 0],
      [3, 0],
    ],
    [
      [0, 20],
      [3, 20],
    ],
  );
  walkNet();
  // The 20 units below read as 0.9 km, so a unit is about 45 m. Three units are then some 135 m,
  // times 1.3 for winding 175 m, at 75 m a minute 2.3, rounded to 2.
  expect(awayText({ x: 3, y: 0 }, [0, 0])).toContain('2 min');
  expect(awayText({ x: 0, y: 20 }, [0, 0])).toBe('0.9 km');
  // Far from every lane.
  expect(walkMinutes([0, 0], [0, 10])).toBeUndefined();
});

test('before the lanes are known nobody is told to walk over the water either', () => {
  useLanes();
  expect(walkMinutes(SHELA, TAKWA)).toBeUndefined();
  expect(walkMinutes(TOWN, AIRPORT)).toBeUndefined();
  expect(walkMinutes(SHELA, llXY(-2.29, 40.908))).toBe(16);
  // Too far for a walk.
  expect(walkMinutes(TOWN, SHELA)).toBeUndefined();
});

test('a distance stays the same when somebody looks at another part of the map', () => {
  const before = xOrigin();
  setBox(vb, [100, 100, 20, 20]);
  expect(xOrigin()).toEqual(before);
});
