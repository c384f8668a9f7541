/*
 * Builds a tiny town in the shared `MC` state, exports it through `mcTemplate`, and checks the
 * parsed drawing together with the index. The state is global, so it is set up anew before each
 * test and cleared after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { boxOf } from '../../src/map/geometry';
import { gNew } from '../../src/map/grid';
import { addHouse } from '../../src/map/ground/made-houses';
import { addPlant } from '../../src/map/ground/plant-list';
import { MC } from '../../src/map/mc';
import type { Box, MapPoint } from '../../src/map/types';
import { ownMarkup } from '../../src/shell/markup';
import { draw as setMarkup } from '../../src/shell/page';
import { mcTemplate } from './template';

/**
 * 30 map units square. At about 44.13 m to a unit that is 1323.9 m, which the template rounds up
 * to 1324.
 */
const V: Box = [900, 970, 930, 1000];
const HOUSE: MapPoint[] = [
  [901, 971],
  [902, 971],
  [902, 972],
  [901, 972],
];

beforeEach(() => {
  Object.assign(MC, { ready: true, B: [], BG: gNew(), plants: [], pid: [], L: [], pl: [] });
  // An island with a lake.
  MC.GEO = {
    land: 'M900,970 930,970 930,1000 900,1000ZM910,980 911,980 911,981Z',
    sand: '',
    mang: '',
    lite: 1,
  };
  // Has to follow the reset above, which replaces the lists of the town.
  addHouse({ id: 'S1', k: 0, pts: HOUSE.flat(), c: [901.5, 971.5], area: 1, bb: boxOf(HOUSE), gen: true });
  addPlant({ id: 'palm_1_2', t: 'palm', x: 905, y: 975, r: 0.1 });
});

afterEach(() => {
  Object.assign(MC, { ready: false, B: [], plants: [], pid: [], GEO: undefined, geo: undefined });
  // This lookup is emptied in place, as the reset before each test does not replace it.
  MC.byId.clear();
});

function draw(options: Parameters<typeof mcTemplate>[0]) {
  const { svg, index } = mcTemplate({ V, ...options })!;
  const at = document.createElement('div');
  // The XML declaration before `<svg` is cut off, because the drawing is put into a page as
  // markup.
  setMarkup(at, ownMarkup(svg.slice(svg.indexOf('<svg'))));
  return { index, at };
}

test('every house and plant has its name on the drawing and in the index', () => {
  const { at, index } = draw({});
  // The first corner lies one unit from the corner of the box both ways, hence 44.13.
  expect(at.querySelector('#HOUSES > #bld_S1 path')!.getAttribute('d')).toMatch(/^M44.13 44.13L88.26 44.13/);
  expect(at.querySelectorAll('#PALMS > #palm_1_2 circle')).toHaveLength(2);
  // The lake is a hole in the path of the island, so two rings give one child.
  expect(at.querySelector('#LAND')!.children).toHaveLength(1);
  expect(index).toMatchObject({
    size_m: [1324, 1324],
    items: { bld_S1: { kind: 'house', area_m2: 1947 }, palm_1_2: { kind: 'palm' } },
    counts: { houses: 1, plants: 1 },
  });
});

test('a drawing of a wide area leaves the details out', () => {
  const { at, index } = draw({ detail: false, grid: 1000 });
  expect(at.querySelector('#HOUSES')!.children).toHaveLength(0);
  expect(at.querySelector('#GRID_1km')).not.toBeNull();
  // The scale bar is five grid steps long.
  expect(at.querySelector('#REG')!.textContent).toContain('5 km');
  expect(index).toMatchObject({ counts: { houses: 0, plants: 0 } });
});
