/*
 * Checks the way from a listing's words to its finished picture: first the choice of motif and
 * palette, then the drawings themselves, then the whole SVG and its address. The drawings are
 * measured and decoded by the browser, so the tests need a real one with a layout.
 */
import { expect, test } from 'vitest';
import { ownMarkup } from '../../../shell/markup';
import { draw } from '../../../shell/page';
import { K28_ART } from './motifs';
import { K28_PAL } from './palettes';
import { k28Pick } from './pick';
import { k28Hash, k28Svg, k28Uri } from './picture';
import { drawn } from './steps';

// Ali matches no word, as the row with the star shows, so the tap comes from the kind, with "svc"
// read as "services". The names "constructor" and "toString" are inherited by plain objects and
// must not count as entries.
test.each([
  ['Mango juice', '', '', 'mango gold'],
  ['Coconut oil 1 litre', '', '', 'oil gold'],
  ['Coconut husk rope', '', '', 'anchor sea'],
  ['Fresh coconut', 'store.market', 'shop', 'veg mint'],
  ['Nazi ya kukuna', '', '', 'chicken rose'],
  ['Water, 18 litre refill', '', '', 'jug sea'],
  ['Water taxi to Manda', '', '', 'speedboat sea'],
  ['Table of contents', '', 'history', 'door clay'],
  ['Sunset villa', 'stay.villa', 'stay', 'sunset gold'],
  ['Ali', 'svc.plumber', 'service', 'tap sea'],
  ['Ali', 'constructor.name', 'toString', 'star sand'],
  ['BAO, two players', '', '', 'bao clay'],
  ['Baobab', '', '', 'star sand'],
])('%s of kind "%s" in "%s" is drawn as %s', (name, kind, category, look) => {
  expect(k28Pick(name, kind, category).join(' ')).toBe(look);
});

test('a name, a kind and a category that are missing give the star', () => {
  expect(k28Pick()).toEqual(['star', 'sand']);
  // The two calls have different keys, "||" and an empty one, so both pictures are really made.
  expect(k28Svg(null, undefined, null)).toBe(k28Svg());
});

test('every drawing is whole and keeps to its sheet', () => {
  const wrong = Object.entries(K28_ART).filter(([, steps]) => {
    const text = drawn(steps, colour => (colour.startsWith('#') ? colour : '#000'));
    // The browser measures only what is rendered; a box of 120 for a viewBox of 120 keeps one unit
    // to one pixel.
    draw(document.body, ownMarkup(`<svg viewBox="0 0 120 120" width="120" height="120">${text}</svg>`));
    const { x, y, width, height } = document.querySelector('svg')!.getBBox();
    const inside = x >= 0 && y >= 0 && x + width <= 120 && y + height <= 120;
    return /NaN|undefined/.test(text) || !inside || height < 40;
  });
  // A motif name used in two of the merged tables would overwrite the earlier drawing and lower
  // this count.
  expect(Object.keys(K28_ART)).toHaveLength(198);
  expect(wrong.map(([motif]) => motif)).toEqual([]);
});

test('the same listing always looks the same; its number chooses ornament and, at times, colours', () => {
  expect([k28Hash(''), k28Hash('abc'), k28Hash('100070')]).toEqual([7, 304891, 3366193727]);
  expect(k28Uri('Fish', '', '', 42)).toBe(k28Uri('Fish', '', '', '42'));
  // The hash of "5" is 270, which 5 divides, so 270 % 8 = 6 picks clay; "10" gives 8294, which
  // keeps the sea of the fish.
  const [own, picked] = [k28Svg('Fish', '', '', 5), k28Svg('Fish', '', '', 10)];
  expect(own).toContain(`background:${K28_PAL.clay[0]}`);
  expect(own).toContain('M-4 20q8-7');
  expect(picked).toContain(`background:${K28_PAL.sea[0]}`);
  expect(picked).toContain('M100 4v32');
  // This hash is above 2^31, so >> 3 turns it negative and the remainder is -1; no ornament has
  // that index, and the arch steps in.
  expect(k28Svg('Fish', '', '', 100070)).toContain('M86 34V20');
});

test('everything but the sunset stands on a shadow', () => {
  const shadows = (name: string) => k28Svg(name, '', '', 10).split('cy="101"').length - 1;
  expect([shadows('Fish'), shadows('Sunset')]).toEqual([1, 0]);
});

test('the address is a picture that a browser can show', async () => {
  const picture = new Image();
  picture.src = k28Uri('Kikoi & <kanga>', '', 'shop', 7);
  await picture.decode();
  expect(picture.naturalWidth).toBeGreaterThan(0);
});
