/*
 * Checks the map on its own and its menu by pressing what a visitor would press. startMapMode is
 * called once for both tests, because it hangs hooks on xsSnap, drawNav and qzBack, and the tests
 * rely on these: moving the sheet is enough to draw or remove the bar. V348, XS and S are shared,
 * so what one step chooses is still there for the next.
 */
import { expect, test, vi } from 'vitest';
import { openSamples, press } from '../../test/frame';
import { V348 } from '../map/pins/culling';
import { qzBack } from '../shell/back/back';
import { wanted } from '../shell/back/history';
import { xsSnap } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { html } from '../shell/markup';
import { addOperations } from '../shell/operations-table';
import { $ } from '../shell/page';
import { isOpen, openSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { go } from '../shell/views/views';
import { startMapMode, v343Map } from './map-mode';
import { mapMenu, mapMode } from './operations';

openSamples();
addOperations({ mapMode, mapMenu });
startMapMode();

test('the lowest position of the sheet leaves the screen to the map, until the bar, back or another tab ends it', async () => {
  // The position of the sheet and whether the bar is drawn have to change together.
  const state = (): unknown[] => [XS.state, $('k13lay') !== null];
  go('mimi');
  v343Map();
  expect([S.tab, ...state()]).toEqual(['ramani', 'low', true]);
  await press('Back to Explore');
  await expect.poll(state).toEqual(['peek', false]);

  // The low map counts as one step of the history, so back has something to undo.
  const before = wanted();
  xsSnap('low');
  expect(wanted()).toBe(before + 1);
  openSheet(html`<h2>A house on the map</h2>`);
  // An open sheet goes first: the hook passes this back on and the map stays low. The second back
  // finds no sheet, so the hook itself ends the mode and answers 1.
  qzBack();
  expect([isOpen('sheet'), ...state()]).toEqual([false, 'low', true]);
  expect(qzBack()).toBe(1);
  expect([S.tab, ...state()]).toEqual(['ramani', 'peek', false]);

  // Leaving the tab ends the mode by way of drawNav, so coming back finds the sheet at peek.
  xsSnap('low');
  go('mimi');
  go('ramani');
  expect(state()).toEqual(['peek', false]);
});

test('the menu shows one kind of place or all, and the map of another moment, and is closed when the map is opened again', async () => {
  v343Map();
  const chosen = (): unknown => document.querySelector<HTMLElement>('.mm-b')?.innerText.trim();
  const menu = (): unknown => vi.waitFor(() => expect($('mapMenu')).not.toBe(null));
  await press('Show');
  // The map has a chip of the same name.
  await menu();
  await press('Stays');
  await expect.poll(chosen).toBe('Stays');
  expect([V348.int, $('mapMenu')]).toEqual(['stay', null]);
  // The button now bears the name of the choice, so this opens the menu again.
  await press('Stays');
  // A moment leaves the menu open, so "Now" can be pressed straight after.
  await press('Tonight');
  await expect.poll(() => S.lookTemp).toBe('night');
  await press('Now');
  await expect.poll(() => S.lookTemp).toBe(null);
  await menu();
  // "Stays" is on the button and in the panel; the selector takes the one in the panel, which
  // clears the choice.
  document.querySelector<HTMLElement>('#mapMenu [data-tap*="stay"]')!.click();
  await expect.poll(chosen).toBe('Show');

  await press('Show');
  // Raising the sheet closes the menu, and lowering it again must not bring it back.
  xsSnap('peek');
  xsSnap('low');
  expect([chosen(), $('mapMenu')]).toEqual(['Show', null]);
  await press('Show');
  await menu();
  await press('Stays');
  await expect.poll(chosen).toBe('Stays');
  // No place is open, so leaving the low map also drops the chosen kind.
  xsSnap('peek');
  expect(V348.int).toBe(null);
});
