/*
 * Checks the drawings as a browser lays them out: sizes come from getBBox and the state of
 * animations from computed styles, so the tests need an environment that really renders SVG and
 * applies the style sheets. show puts a drawing into a small copy of the map's elements, and the
 * tests then measure it or read its markup. Time comes from a clock that is set anew before each
 * test.
 */
import { beforeEach, expect, test } from 'vitest';
import { clock } from '../../../shell/clock';
import { type Html, html } from '../../../shell/markup';
import { $, draw } from '../../../shell/page';
import { AK } from '../kinds';
import { actorArt, actorArtAnim } from './actor-art';
import { laWind } from './wind';

/** Stands on the map, going or resting. */
const show = (art: Html, going = false): SVGSVGElement => {
  // The ids and classes matter: the last test reads its paces from actorLayer, and the class go
  // tells a walking figure from a resting one.
  draw(
    document.body,
    html`<div id="mapmove"><div id="actorLayer"><div class="actor ${going && 'go'}"><svg viewBox="-50 -100 100 100">${art}</svg></div></div><svg id="mapsvg"></svg></div>`,
  );
  return document.querySelector('.actor svg')!;
};

// The paces of the wind depend on the day, so the clock is pinned. This also undoes the day that
// the last test sets.
beforeEach(() => {
  clock.now = () => Date.parse('2026-03-11T17:00:00+03:00');
});

test.each([
  ['man', 92],
  ['woman', 83],
  ['child', 75],
  ['fisherman', 87],
  ['yogi', 56],
  ['donkey', 67],
  ['donkeyride', 93],
  ['cat', 34],
  ['dhow', 96],
  ['ferry', 60],
  ['palm', 120],
  ['tree', 96],
  ['stall', 62],
  ['well', 64],
])('a %s stands on its spot and reaches %i units up', (kind, height) => {
  // The top edge is negative, so a man of 92 whose top lies at -95 gives 3 and passes, while -96
  // gives 4 and fails. Only the top is measured, not the feet.
  const { y } = show(actorArt({ kind }, true)).getBBox();
  expect(Math.abs(height + y)).toBeLessThan(4);
});

test('every kind has a whole drawing, near and far, and so has one that nobody knows', () => {
  for (const kind of [...Object.keys(AK), 'unheard-of'])
    for (const art of [actorArt({ kind }, false), actorArt({ kind }, true), actorArtAnim({ kind })]) {
      expect(show(art).getBBox().width, kind).toBeGreaterThan(20);
      // A missing number or colour does not throw in a template; it ends up as a word in the
      // markup.
      expect(art.text, kind).not.toMatch(/NaN|undefined|null/);
    }
});

test('a group stands in a ring, who is in front drawn last; a race runs in a file', () => {
  const spots = (kind: string, group: number) =>
    [...show(actorArt({ kind, group }, false)).querySelectorAll(':scope > g')].map(
      member => /translate\((.+?)\)/.exec(member.getAttribute('transform')!)![1],
    );
  // The y values rise, so whoever stands lower in the picture is painted over the others. In the
  // race each next one is 30 to the left and 34 further down.
  expect(spots('crowd', 3)).toEqual(['7.2 -40.8', '38.0 0.0', '-44.2 20.3']);
  expect(spots('donkeyrace', 4)).toEqual(['30.0 -102.0', '0.0 -68.0', '-30.0 -34.0', '-60.0 0.0']);
});

test('a buibui covers whatever is on the head, and a scarf has the chosen colour', () => {
  const look = (avatar?: object) => actorArt({ kind: 'avatar', avatar }, true).text;
  expect(look({ outfit: 'buibui', hat: 'kofia' })).toBe(look({ outfit: 'buibui' }));
  // The plain outfit has a colour of its own, so the chosen one can only come from the scarf.
  expect(look({ hat: 'scarf', color: '#c1272d' })).toContain('#c1272d');
});

test('who rests holds the step while the tail goes on', () => {
  const states = () =>
    ['.hd', '.tl'].map(part => getComputedStyle(document.querySelector(part)!).animationPlayState);
  show(actorArtAnim({ kind: 'donkey' }), true);
  expect(states()).toEqual(['running', 'running']);
  // The figure is not drawn again; only the class goes, so the change comes from the style sheet
  // alone.
  document.querySelector('.actor')!.classList.remove('go');
  expect(states()).toEqual(['paused', 'running']);
});

// A range gives its middle, (15 + 20) / 2 = 17.5; a text without numbers gives 10.
test.each([
  ['SE 15-20kn, choppier PM', 17.5],
  ['NE 8 - 14kn', 11],
  ['calm', 10],
  ['', 10],
])('the wind of "%s" is %d knots', (text, knots) => {
  expect(laWind(text)).toBe(knots);
});

test.each([
  ['2026-07-01', '1.47s 0.20s 2.40s'],
  ['2026-01-01', '2.19s 0.31s 2.92s'],
])('on %s sails, pennants and hulls take %s', (day, paces) => {
  clock.now = () => Date.parse(`${day}T12:00:00+03:00`);
  // actorLayer has to be on the page before actorArtAnim is called, since the paces are written to
  // it. The returned drawing is not needed.
  show(actorArt({ kind: 'dhow' }, true));
  actorArtAnim({ kind: 'dhow' });
  const { style } = $('actorLayer')!;
  expect(['--sail', '--flut', '--rock'].map(name => style.getPropertyValue(name)).join(' ')).toBe(paces);
});
