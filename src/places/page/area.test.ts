/*
 * Drives the area page in an opened app: leafing from one area to the next, keeping one and giving
 * it up, and choosing the listings near by. The app is opened once for all tests, so a page left
 * open by one is still there for the next.
 */
import { beforeAll, expect, test } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { llXY } from '../../map/units';
import { $ } from '../../shell/page';
import { DB } from '../catalogue/db';
import { installPlaces } from '../install';
import { V9_P } from '../pop/areas';
import type { CatalogueItem } from '../types';
import { v9Near, v9Prof } from './area';

beforeAll(() => {
  openWith(installPlaces);
});

const text = (): string => $('areaSheet')!.innerText;

test('One leafs through the areas in a round; a house on the water without photos is drawn and looks for its owner', async () => {
  v9Prof('airport');
  await press('Next');
  await expect.poll(text).toContain('Zandrel Old Town');
  await press('Previous');
  await expect.poll(text).toContain('Manda Airport');
  await press('Previous');
  await expect.poll(text).toContain('Photos and videos come from the owner');
  expect(text()).toContain('Is this your business?');
  expect(text()).not.toContain('Book here');
  // An id without an area leaves the page as it was, so the area leafed to last is still read.
  v9Prof('nowhere');
  expect(text()).toContain('Tanvari');
});

test('Keeping an area and giving it up again shows on its button', async () => {
  v9Prof('shela');
  await press('Save Shela');
  await expect.poll(text).toContain('Saved');
  await press('Save Shela');
  await expect.poll(text).not.toContain('Saved');
});

test('Around an area the best rated listings come first, and no samples', () => {
  const [x, y] = llXY(...V9_P.takwa!.at);
  const item = (name: string, away: number, rating = 0): CatalogueItem =>
    ({ id: name, name, rating, x: x + away, y }) as CatalogueItem;
  // Within the radius of 15, Loved with 4.8 comes before Plain, which has no rating. Sample room
  // falls out by its name and Far by its distance of 90, though both have a 5.
  DB.items = [item('Plain', 1), item('Sample room', 1, 5), item('Loved', 2, 4.8), item('Far', 90, 5)];
  const area = { ...V9_P.takwa!, r: 15 };
  expect(v9Near(area).map(({ name }) => name)).toEqual(['Loved', 'Plain']);
});
