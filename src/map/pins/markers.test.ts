/*
 * Checks what stands on the map at many widths of view: that names neither collide nor get cut,
 * that important places stay findable, and that interests, filters and a search decide what shows.
 * Most of it goes through one helper, which sets the view, draws the overlay and returns the
 * outermost pins, to be compared by their data attributes or measured on the screen. The rules for
 * listings and places are also asked directly, without drawing. View, interest, filter and marked
 * place are module state shared by the tests, so a test that changes what the setup does not reset
 * puts it back itself.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { PLACES0 } from '../../data/public-places';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import { DB } from '../../places/catalogue/db';
import { PL } from '../../places/catalogue/public-places';
import { QZF } from '../../places/feed/filter';
import type { CatalogueItem } from '../../places/types';
import { smState } from '../../places/village/printed-state';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { addOperations, ready } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { V348, v348ItemOk, v348PlaceOk } from './culling';
import '../map.css';
import { EVENTS } from '../../places/events';
import { labelFrame, labelsDue } from '../labels/labels';
import { MC } from '../mc';
import { v8Live } from '../overview/overview-events';
import { overlayAction } from '../overview/overview-taps';
import type { Rect } from '../rect';
import type { PlaceLabel } from '../types';
import { fmtVB, llXY, MAP_H, MAP_W } from '../units';
import { mk, setBox, vb } from '../view';
import { installMarkers } from './markers';
import { drawOverlay } from './overlay';
import { fxScale } from './overlay-view';
import { showNames } from './pin-names';

// The hooks go in once for all tests, while the page and the catalogue are read again before each.
beforeAll(() => installMarkers());

beforeEach(() => {
  readPage();
  loadCatalogue();
  PL.packaged = PLACES0;
  V348.int = null;
  EVENTS.all = [];
});

const event = (id: number, starts: string, ends = '') => ({
  id,
  title: `Event ${id}`,
  kind: 'music',
  starts,
  ends,
  price: 0,
});

const ALL: Rect = [0, 0, MAP_W, MAP_H, 1];

/** Draws what stands on the map for a view of that width around the town and the village. */
function show(width: number, x = 897, y = 948): SVGGElement[] {
  // The stored view and the viewBox have to agree: the rules read the first, and positions
  // measured on the screen follow from the second.
  setBox(vb, mk(x, y, width));
  const overlay = document.querySelector('#mapsvg')!;
  overlay.setAttribute('viewBox', fmtVB(vb));
  drawOverlay(ALL);
  fxScale();
  showNames();
  // Pills that take turns are one marker.
  return [...overlay.querySelectorAll<SVGGElement>('.pin:not(.pin .pin)')];
}

/**
 * The values of a pin's data attributes, joined by commas, serve as its name:
 * data-ov="profile:zandrel" alone gives "profile:zandrel".
 */
const names = (pins: SVGGElement[]): string[] => pins.map(pin => Object.values(pin.dataset).join());

/** Letters and discs that people read; shadows and halos may touch. */
const read = (pin: SVGGElement): DOMRect[] =>
  [...pin.querySelectorAll('text')].map(text => text.getBoundingClientRect());

/**
 * Boxes touch only when they overlap by more than 2 px across and more than 4 px down; lines that
 * share 3 px of height still pass.
 */
const touch = (a: DOMRect, b: DOMRect): boolean =>
  a.left < b.right - 2 && a.right > b.left + 2 && a.top < b.bottom - 4 && a.bottom > b.top + 4;

test.each([2600, 900, 300, 140, 96, 60, 41, 38, 30, 18])(
  'In a view %d units wide no name lies on another',
  width => {
    // One event for each day that the overview looks at, so that event markers compete for room
    // too.
    EVENTS.all = [event(1, townDay()), event(2, townDay(1)), event(3, townDay(2))];
    const pins = show(width);
    expect(pins.length).toBeGreaterThan(2);
    // Each pair is compared once, and a clash is reported by the names of both pins.
    const clashes = pins.flatMap((pin, i) =>
      pins
        .slice(i + 1)
        .filter(other => read(pin).some(a => read(other).some(b => touch(a, b))))
        .map(other => names([pin, other]).join(' / ')),
    );
    expect(clashes).toEqual([]);
  },
);

/** The listings with a pin, or from close by with a badge. */
function marked(width: number): string[] {
  // Pins that belong to no listing have no item and drop out here.
  const pins = show(width, 880, 922).flatMap(({ dataset }) => dataset.item ?? []);
  labelsDue();
  // Names find their places in one frame and are painted in the next.
  labelFrame();
  labelFrame();
  return [...pins, ...MC.hits.flatMap(([, hit]) => ('item' in hit ? hit.item : []))];
}

test('A business that has a marker keeps one while somebody comes closer', () => {
  MC.ready = true;
  const [x, y, w, h] = mk(880, 922, 5);
  // Only listings inside the narrowest view are followed. Others leave the screen as the view
  // shrinks and would count as lost without being so.
  const here = DB.items.filter(item => item.x! > x && item.x! < x + w && item.y! > y && item.y! < y + h);
  const seen = new Set<string>();
  for (const width of [39, 31, 29, 20, 12.5, 11, 8, 5]) {
    const now = marked(width);
    // What had a marker at a wider view has to be here still. The width stands on both sides so
    // that a failure tells at which step a listing went missing.
    expect([width, ...[...seen].filter(id => !now.includes(id))]).toEqual([width]);
    for (const { id } of here) if (now.includes(id)) seen.add(id);
  }
  expect(seen.size).toBeGreaterThan(2);
  MC.ready = false;
});

test.each([39, 25, 12])('Who needs help or a boat finds them in a view %d units wide', width => {
  // The check below lists those that are missing, so a failure names them.
  const needed = ['police-station', 'seafront-pharmacy', 'zandrel-main-jetty', 'msikiti-wa-mkunazi'];
  const shown = names(show(width, 880, 922));
  expect(needed.filter(ref => !shown.includes(`qz-${ref}`))).toEqual([]);
});

test.each([
  [8, 880, 922],
  [12, 882, 925],
  [45, 897, 948],
  [150, 880, 950],
])('In a view %d units wide no name is cut by the edge or lies under a control', async (width, x, y) => {
  const map = document.querySelector('#mapwrap')!;
  insert(map, 'append', html`<div id="xSearch" style="position:absolute;inset:0 0 auto;height:60px"></div>`);
  const screen = map.getBoundingClientRect();
  // Names wholly outside the map do not count. One that is partly in view is cut when it passes
  // the left, right or upper edge, or starts within the 60 px that the control covers.
  const isCut = (name: Element): boolean => {
    const { left, right, top, bottom } = name.getBoundingClientRect();
    const seen = right > screen.left && left < screen.right && bottom > screen.top && top < screen.bottom;
    return seen && (left < screen.left || right > screen.right || top < screen.top + 60);
  };
  // Controls are measured a frame later.
  await vi.waitFor(() => {
    // Each attempt draws again, so that the names are placed anew once the control has been
    // measured.
    const words = show(width, x, y).flatMap(pin => [...pin.querySelectorAll('.pin-name')]);
    // Without this an empty map would pass the next check.
    expect(words.length).toBeGreaterThan(2);
    expect(words.filter(isCut).map(name => name.textContent)).toEqual([]);
  });
});

test('A second line never stands without the name over it', async () => {
  const lines = (): (HTMLElement | SVGGElement)[] =>
    show(150, 880, 950).filter(({ dataset }) => /^(profile:zandrel|heritage:)/.test(dataset.ov ?? ''));
  // The control is laid over the first name alone, in the screen coordinates that fixed
  // positioning shares with the measured box. Both lines have to lose their names all the same.
  const { left, top, width, height } = lines()[0]!.querySelector('.pin-name')!.getBoundingClientRect();
  const place = `left:${left}px;top:${top}px;width:${width}px;height:${height - 8}px`;
  insert(
    document.querySelector('#mapwrap')!,
    'append',
    html`<div id="xSearch" style="position:fixed;${place}"></div>`,
  );
  await vi.waitFor(() => expect(lines().map(line => line.matches('.nameless'))).toEqual([true, true]));
});

test('The cross of a hospital opens the hospital', () => {
  const cross = show(96, 880, 940).find(({ dataset }) => dataset.ov === 'place:qz-zandrel-hospital');
  addOperations({ card: ready({ k30FromMap: () => {} }) });
  expect(overlayAction(cross!.dataset.ov!)).toEqual(['k30FromMap', 'plc', 'qz-zandrel-hospital']);
});

test('From 40 units on the islands take the place of the pins', () => {
  // The limit belongs to the pins: 40.1 still shows the islands, and 40 no longer does.
  expect(names(show(40.1))).toContain('profile:zandrel');
  expect(names(show(40.1)).some(name => name.startsWith('stay-'))).toBe(false);
  const close = names(show(40));
  expect(close).not.toContain('profile:zandrel');
  expect(close).toContain('stay-zandrel-house');
});

test('Shows the first four events of today and the two days after', () => {
  const days = [
    event(1, townDay(-1), townDay(1)),
    event(2, townDay(-2)),
    event(3, townDay(2)),
    event(4, townDay(3)),
    event(5, townDay()),
    event(6, townDay()),
    event(7, townDay()),
  ];
  // Event 1 began yesterday but still runs, 2 is over, and 4 starts a day too late. Event 7 would
  // be the fifth. The order is that of the list, not of the dates.
  expect(v8Live(days).map(({ id }) => id)).toEqual([1, 3, 5, 6]);
});

test('Names of the overview open their card, and an unknown kind nothing', () => {
  expect(overlayAction('profile:shela')).toEqual(['k30V9Pop', 'shela']);
  // The id comes out of the reference as a number.
  expect(overlayAction('event:12')).toEqual(['evOpen', 12]);
  expect(overlayAction('alert:1')).toBeUndefined();
});

const listing = (more: Partial<CatalogueItem>): CatalogueItem =>
  ({ id: 'x', cat: 'stay', tier: 'Standard', name: 'Room', ...more }) as CatalogueItem;

test.each([
  ['an ordinary stay from afar', {}, 300, null, false],
  ['an ordinary stay from close by', {}, 140, null, true],
  ['a fine stay from afar', { tier: 'Premium' }, 300, null, true],
  ['a fine stay for somebody who wants food', { tier: 'Premium' }, 300, 'food', false],
  ['a kitchen for somebody who wants food', { cat: 'food' }, 3000, 'food', true],
] as const)('Decides about %s', (_, item, metres, interest, shown) => {
  // One map unit is taken as 44.13 m, so 300 m is a view about 6.8 units wide. Ordinary listings
  // show up to 150 m, which 140 meets and 300 does not. An interest is asked before the tier, so
  // the fine stay goes when food is wanted.
  setBox(vb, mk(0, 0, metres / 44.13));
  V348.int = interest;
  expect(v348ItemOk(listing(item))).toBe(shown);
});

test('A filter brings everything that it asks for from afar, and nothing else', () => {
  setBox(vb, mk(0, 0, 300 / 44.13));
  QZF.now = { cat: 'shop' };
  // At 300 m both places are beyond their 150 m limit, so only the filter can let the shop in.
  const places = ['shop', 'stay'].map(cat => v348PlaceOk({ ...PLACES0[0]!, cat }));
  expect([v348ItemOk(listing({ cat: 'shop' })), ...places]).toEqual([true, true, false]);
  QZF.now = null;
});

test('The listing that was searched for shows whatever the map leaves out', () => {
  const item = DB.items.find(({ tier, cat }) => tier === 'Standard' && cat !== 'history')!;
  show(30, item.x, item.y);
  // 30 units are over 1,300 m, far too wide for an ordinary listing. Only the hit, which holds for
  // a second, brings it in.
  expect(v348ItemOk(item)).toBe(false);
  smState.hit = { kind: 'item', id: item.id, at: [item.x!, item.y!], until: now() + 1000 };
  expect(names(show(30, item.x, item.y))).toContain(item.id);
  smState.hit = null;
});

test.each([
  ['mosque', 3000, true],
  ['food', 160, false],
  ['food', 150, true],
  ['money', 230, false],
  ['money', 220, true],
  ['view', 50, false],
])('A place of the kind %s in a view of %d m', (cat, metres, shown) => {
  // The tiny amount taken off keeps rounding from lifting 150 or 220 m over a limit that itself
  // still counts as close. Food has the limit for businesses, money the wider one, and a viewpoint
  // shows only to those who want experiences.
  setBox(vb, mk(0, 0, metres / 44.13 - 1e-9));
  expect(v348PlaceOk({ ...PLACES0[0]!, cat })).toBe(shown);
});

test('Pins make way for the name of the place that is marked', () => {
  const { ref, lat, lng } = PLACES0.find(({ cat }) => cat === 'mosque')!;
  const [x, y] = llXY(lat, lng);
  const shown = (): boolean => names(show(18, x, y)).includes(ref!);
  expect(shown()).toBe(true);
  // The label has just the fields that making way reads. It lies on the mosque's own point, so the
  // pin's box falls into the room kept for the marked name.
  MC.pl = [{ p: { id: 'marked' }, x, y, nm: 'Two Doors House' } as PlaceLabel];
  smState.sel = 'marked';
  expect(shown()).toBe(false);
  smState.sel = null;
  MC.pl = [];
});
