/*
 * Shows a three-stop day plan on the map in a page with its style sheets, and measures that the
 * names stay on the screen and above the trail card.
 */
import { expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import '../../map/map.css';
import '../walking/walk-layer.css';
import { mcInit } from '../../map/engine';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import { addOperations } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import * as operations from '../operations';
import { installWalking } from '../walking/install-walk';
import { dayPlan, planTrail } from './trail';

test('The stops of a trail have their names on the screen, and no title lies over them', async () => {
  readPage();
  loadCatalogue();
  addOperations(operations);
  installWalking();
  mcInit();
  const days = ['hist-fort', 'dhow-matondoni', 'pate-tour'];
  // Replaces the empty default of the provider; the hours are 9:00*, 10:00* and 11:00*, and the
  // trail strips the star.
  dayPlan.give(() => days.map((id, i) => ({ t: `${9 + i}:00*`, id })));
  planTrail();
  const names = (): Element[] => [...document.querySelectorAll('#mapsvg .tl-name')];
  const foot = $('trailCard')!.getBoundingClientRect().top;
  // The map takes 700 ms to move to the stops, so the positions are measured again until they fit.
  await vi.waitFor(() => {
    expect(names()).toHaveLength(3);
    for (const { left, right, bottom } of names().map(name => name.getBoundingClientRect())) {
      expect(left).toBeGreaterThan(0);
      expect(right).toBeLessThan(innerWidth);
      expect(bottom).toBeLessThan(foot);
    }
  });
  expect(document.querySelector('#oldDeco p')!.checkVisibility()).toBe(false);
});
