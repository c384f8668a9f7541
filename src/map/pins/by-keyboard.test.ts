/*
 * Walks the keyboard route over the map in one test. Focusing the entry button gathers the places
 * in view, arrow keys move the single tab stop along them, and a click hands the place to a
 * stubbed card operation. A second view then has to drop the gathered buttons and give the focus
 * back to the map.
 */
import { expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import { PLACES0 } from '../../data/public-places';
import { PL } from '../../places/catalogue/public-places';
import { addOperations, listen, ready } from '../../shell/operations-table';
import '../map.css';
import { renderMap } from '../commit';
import { mk, setBox, vb } from '../view';
import { startPlaceKeys } from './by-keyboard';
import { installMarkers } from './markers';

test('By keyboard one goes from place to place and opens one; on another view there are others', () => {
  readPage();
  // Without a tabindex a plain element cannot take the focus that the change of view hands over at
  // the end.
  document.querySelector<HTMLElement>('#mapwrap')!.tabIndex = 0;
  installMarkers();
  startPlaceKeys();
  listen(document, () => {});
  const opened: unknown[] = [];
  addOperations({ card: ready({ k30FromMap: (...what: unknown[]) => opened.push(what) }) });
  PL.packaged = PLACES0;
  setBox(vb, mk(882, 921, 9));
  renderMap();

  const here = (): HTMLElement => document.activeElement as HTMLElement;
  const press = (key: string): boolean =>
    here().dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  const stops = (): number => document.querySelectorAll('.map-places [tabindex="0"], .way-in').length;
  document.querySelector<HTMLElement>('.way-in')!.focus();
  const texts = [...document.querySelectorAll('.map-places button')].map(place => place.textContent);
  expect(texts).toContain('Police Station · Police · Zandrel Town');
  expect([here().textContent, stops()]).toEqual([texts[0], 1]);
  // This ends because the text was found above and the steps wrap round.
  while (!here().textContent.startsWith('Police')) press('ArrowRight');
  expect(stops()).toBe(1);
  here().click();
  expect(opened).toEqual([['plc', 'qz-police-station']]);

  setBox(vb, mk(914, 985, 9));
  renderMap();
  expect([here().id, stops()]).toEqual(['mapwrap', 1]);
});
