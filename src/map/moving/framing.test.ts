/*
 * Checks that the view frames nearby places of one interest and lifts a chosen point clear of an
 * open sheet. Every test starts from a view 60 units wide around (900, 950), and since the moves
 * are animated, the results are polled.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { html } from '../../shell/markup';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { mk, pointAt, setBox, vb, vis } from '../view';
import { k22Above, k22Frame } from './framing';

beforeEach(() => {
  openWith();
  setBox(vb, mk(900, 950, 60));
});

const stays = (...xs: number[]): void => {
  DB.items = xs.map((x, i) => ({ id: `s${i}`, cat: 'stay', name: 'Room', x, y: 950 }) as CatalogueItem);
};

// One spot has no extent, so the least width of 180 m applies. In the second row x = 1200 lies 300
// units from the middle, beyond the reach of about 57, and the other two give 20 × 1.35 = 27.
test.each([
  ['two in one house', [900, 900], 180 / 44.13],
  ['two 20 units apart, and one far away', [890, 910, 1200], 27],
])('Frames the places of an interest: %s', async (_, xs, width) => {
  stays(...xs);
  k22Frame('stay');
  await vi.waitFor(() => expect(vb[2]).toBeCloseTo(width, 3), 2000);
});

test('A place under its sheet comes into the part of the map above it, and stays there', async () => {
  const { width, height } = document.querySelector('#mapwrap')!.getBoundingClientRect();
  const [x, y] = pointAt(width / 2, height - 20);
  openSheet(html`<h2>Card</h2><p style="height: ${Math.round(height / 2)}px"></p>`);
  // Reads the live view on each call, so polling sees the point climb while the map flies.
  const down = (): number => (y - vis(vb)[1]) * vis(vb)[4];
  k22Above(x, y);
  const free = (): number => panelOf('sheet')!.getBoundingClientRect().top;
  await vi.waitFor(() => expect(down()).toBeLessThan(free() - 30), 3000);
  expect(down()).toBeGreaterThan(50);
});
