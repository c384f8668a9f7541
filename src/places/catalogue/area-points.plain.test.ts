/*
 * Checks areaOfPin with pins in and outside the town: Shela, some 2.5 km from the pin, gives way,
 * while Langoni, about 300 m off, stays.
 */
import { expect, test } from 'vitest';
import { areaOfPin } from './area-points';

const TOWN: [number, number] = [-2.2717, 40.902];

test.each([
  ['the one that a form suggests', 'Shela', TOWN, 'Zandrel Town'],
  ['the one next to it, as its people say', 'Langoni', TOWN, 'Langoni'],
  ['one without a point of its own', 'Siyu', [-2.12, 41.04], 'Siyu'],
  ['none', '', TOWN, 'Zandrel Town'],
] as const)('a pin moves an area only where that lies elsewhere: %s', (_, said, pin, area) => {
  expect(areaOfPin(said, pin as [number, number])).toBe(area);
});
