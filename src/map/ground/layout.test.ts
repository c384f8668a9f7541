/*
 * Checks how printed-map places get their houses in a tiny town, and when an exported layout is
 * taken instead of a new one being made. The tests run mcPrepare on the town set up beforehand and
 * read the outcome from MC. FILES, MC and DB are shared by the whole module, so they are emptied
 * after each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DB } from '../../places/catalogue/db';
import type { ShelaPlace } from '../../places/types';
import { FILES } from '../../town/state';
import { stReset } from '../../town/streets/model';
import type { StreetFile } from '../../town/types';
import { MCM } from '../geometry';
import { MC } from '../mc';
import { polySegDist, polysOverlap } from '../meeting';
import type { LayoutFile } from '../types';
import { mcExportLayout, mcLayoutKey } from './layout';
import { mcPlaceXY } from './place-at';
import { mcPrepare, mcReset } from './town-model';

/** One footpath from west to east along y 900, and a building of 13 by 13 m south of it. */
const street: StreetFile = {
  v: 2,
  src: '',
  scale: 1000,
  paths: [[0, 900_000, 900_000, 4000, 0]],
  sid: ['S-1'],
  b: [[0, 1, 903_000, 900_100, 300, 0, 0, 300, -300, 0]],
  bid: ['S1'],
};

const place = (no: number, x: number, y: number, industry = 'Shop'): ShelaPlace =>
  ({ id: `sh-${no}`, no, name: `No. ${no}`, industry, cat: '', x, y, approx: false }) as ShelaPlace;

// Places are made anew each time, because the last test moves one and adds another.
beforeEach(() => {
  FILES.QZ_STREET = street;
  MC.GEO = { land: 'M880,880 920,880 920,920 880,920Z', sand: '', mang: '', lite: 1 };
  DB.shelaMap = [place(1, 901, 900.1), place(2, 901, 900.1), place(3, 903.1, 900.2), place(4, 902, 905)];
});

afterEach(() => {
  stReset();
  mcReset();
  Object.assign(FILES, { QZ_STREET: undefined, QZ_LAYOUT: undefined });
  Object.assign(MC, { GEO: undefined, geo: undefined });
  DB.shelaMap = [];
});

const houseOf = (no: number) => MC.byPlace.get(`sh-${no}`)!;

test('Every place has a house beside its lane, and none stands in another’s way', () => {
  expect(mcPrepare()).toBe(true);
  // Both places share one point. There the first house costs the second a penalty of 4, thus 400;
  // straight across the lane costs only 3, which is below 6 and ends the search.
  const [first, second] = [houseOf(1), houseOf(2)];
  expect(first.id).toBe('P001');
  expect(first.area * MCM ** 2).toBeCloseTo(7 * 6, 1);
  // Half the lane's painted width, and 60 cm.
  expect(polySegDist(first.pts, [900, 900], [904, 900]) * MCM).toBeCloseTo(1.8 + 0.6, 3);
  expect(polysOverlap(first.pts, second.pts)).toBe(false);
  expect(houseOf(3).id).toBe('S1');
  // Place 4 is 5 units from the footpath, well beyond the 60 m searched, so its house is centred
  // on the point itself and turned by SH_ROT.
  expect(mcPlaceXY(DB.shelaMap[3]!).map(n => n.toFixed(4))).toEqual(['902.0000', '905.0000']);
  expect(houseOf(4).angle! * (180 / Math.PI)).toBeCloseTo(46.1, 6);
});

test('The layout is always the same, and what was exported is taken as it is', () => {
  mcPrepare();
  const made = mcExportLayout();
  // Without plants the comparison below would prove little.
  expect(MC.pid.length).toBeGreaterThan(100);
  mcReset();
  mcPrepare();
  expect(mcExportLayout()).toBe(made);

  FILES.QZ_LAYOUT = JSON.parse(made) as LayoutFile;
  // With a layout that fits, the coast is not needed.
  MC.GEO = undefined;
  mcReset();
  expect(mcPrepare()).toBe(true);
  expect(MC.layoutUsed).toBe(true);
  expect(mcExportLayout()).toBe(made);
});

test('A layout for other places is not taken, and a new one waits for the coast', () => {
  mcPrepare();
  FILES.QZ_LAYOUT = JSON.parse(mcExportLayout()) as LayoutFile;
  const { x, y } = DB.shelaMap[0]!;
  // The key prefers _x0 and _y0 to x and y, so this move does not change it.
  Object.assign(DB.shelaMap[0]!, { x: x + 1, _pin: 'S9', _x0: x, _y0: y });
  expect(mcLayoutKey(), 'a place that surveyors have moved').toBe(FILES.QZ_LAYOUT.key);
  DB.shelaMap.push(place(5, 902, 900.1));
  expect(mcLayoutKey()).not.toBe(FILES.QZ_LAYOUT.key);
  const coast = MC.GEO;
  MC.GEO = undefined;
  mcReset();
  expect(mcPrepare()).toBe(false);
  MC.GEO = coast;
  expect(mcPrepare()).toBe(true);
  expect(MC.layoutUsed).toBe(false);
  expect(houseOf(5).gen).toBe(true);
});
