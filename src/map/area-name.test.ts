/*
 * Checks the name that areaName gives to the middle of the map, moving the shared view and, in
 * some rows, setting a position.
 */
import { afterEach, expect, test } from 'vitest';
import { S } from '../shell/state';
import { areaName } from './area-name';
import { llXY } from './units';
import { mk, setBox, vb } from './view';

afterEach(() => {
  // A position left behind would turn Shela into Mararani in the row without one.
  S.gps = null;
});

// The last point is about 0.1 square degrees from Hindi, its nearest area, far over the limit of
// 0.0025.
test.each([
  ['on the overview, wherever that is', 2600, [-2.1, 41], false, 'Shela'],
  ['in the fields beside the village', 10, [-2.2905, 40.908], false, 'Shela'],
  ['in the fields, of somebody who is known to be about', 10, [-2.2905, 40.908], true, 'Mararani'],
  ['in the old town', 10, [-2.269, 40.902], false, 'Zandrel Town'],
  ['at the airport, across the water from it', 10, [-2.2532, 40.9097], true, 'Manda'],
  ['at the northern jetty of the town', 10, [-2.258633, 40.908715], true, 'Mkomani'],
  ['far from everything', 10, [-1.95, 40.6], false, 'Zandrel archipelago'],
] as const)('The area is named %s', (_, width, [lat, lng], found, name) => {
  setBox(vb, mk(...llXY(lat, lng), width));
  if (found) S.gps = { lat, lng, acc: 9, at: Date.now() };
  expect(areaName()).toBe(name);
});
