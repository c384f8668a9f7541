/*
 * Checks what walkCands finds, and in which order, for a kind of place, a slip of the pen, a
 * number, a translated name, a surveyed name and a business. The lists it searches are state
 * shared by the whole program, so what one test puts there stays for the next unless it is taken
 * out again.
 */
import { expect, test } from 'vitest';
import { xyLL } from '../../map/units';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { PL } from '../../places/catalogue/public-places';
import { readWords } from '../../places/search/fits';
import { S } from '../../shell/state';
import { setWords } from '../../shell/text/words';
import { apart, walkFromPoint, xOrigin } from '../streets/distance';
import { forgetShapes, takeShapes } from '../survey/shapes';
import { walkCands } from './walk-search';
import { walkStart } from './walk-start';

test('a kind of place lists the nearest first, a whole name that place', () => {
  loadCatalogue();
  walkFromPoint.give(walkStart);
  for (const [x, y] of [
    [915, 987],
    [880, 925],
  ] as const) {
    const [lat, lng] = xyLL([x, y]);
    S.gps = { lat, lng, acc: 9, at: Date.now() };
    const away = walkCands('mosque').map(found => apart([found.x, found.y], [x, y]));
    expect(away.length).toBeGreaterThan(2);
    // Plain distances rise here only if no listing comes before a farther place: what is sold has
    // 1e6 added to its rank.
    expect(away).toEqual(away.toSorted((a, b) => a - b));
    expect(away[0]).toBeLessThan(400);
    // The typed text equals the whole name, which ranks -1, ahead of a mosque at any distance.
    expect(walkCands('friday mosque')[0]!.n).toBe('Friday Mosque');
  }
});

test.each([
  ['fort', /Fort/],
  ['the hospital', /Hospital/],
  ['kasa hotel', /^Kasa Beach Hotel/],
  ['pharmcy', /Pharmacy|Chemist/],
  ['shela', /^Shela$/],
])('"%s" leads to what is meant', async (text, name) => {
  loadCatalogue();
  // "pharmcy" stands in no name as typed, so that row depends on fits, the last resort of meant.
  await readWords();
  PL.packaged = [
    { name: 'Zandrel Hospital', cat: 'health', lat: -2.27, lng: 40.9 },
    { name: 'Seafront Pharmacy', cat: 'pharmacy', lat: -2.27, lng: 40.9 },
  ];
  expect(walkCands(text)[0]?.n).toMatch(name);
});

test('whoever wants to the beach is led to one, and to no wedding that is nearer', () => {
  loadCatalogue();
  const [x, y] = xOrigin();
  // At the origin itself the wedding would come first by distance; as a listing it ranks behind
  // the places.
  DB.items = [...DB.items, { ...DB.items[0]!, id: 'wedding', name: 'Beach wedding', cat: 'service', x, y }];
  const names = walkCands('beach').map(({ n }) => n);
  expect(names[0]).toMatch(/^(?:Shela|Ras Kitau|.* Beach.*)$/);
  expect(names).toContain('Shela');
});

test('the number of a lane means no other place', () => {
  loadCatalogue();
  // Finds by number carry `bld`; whatever is left without it came from the search by name.
  expect(walkCands('S-95').filter(({ bld }) => !bld)).toEqual([]);
});

test('a jetty is found by its name in the chosen language and by the English one', () => {
  loadCatalogue();
  setWords({ 'Mokowe jetty': 'Anleger Mokowe' });
  for (const asked of ['anleger mokowe', 'mokowe jetty'])
    expect(walkCands(asked).map(({ n }) => n)).toContain('Anleger Mokowe');
  setWords();
});

test('a name that surveyors have found in a house leads there', () => {
  takeShapes({ v: 1, b: [], n: [['S7', -2.29, 40.91, [], ['Baraka House']]] });
  // An array must match in length too, so this is the only find.
  expect(walkCands('baraka')).toMatchObject([{ n: 'Baraka House' }]);
  forgetShapes();
  localStorage.removeItem('qz-sv');
});

test('a business is found by its name, also without signal', () => {
  PV.list = [{ id: 1, slug: 'zuberi', name: 'Zuberi & Sons', lat: -2.27, lng: 40.9 }];
  expect(walkCands('zuberi')).toMatchObject([{ n: 'Zuberi & Sons' }]);
  PV.list = null;
});
