/*
 * Draws the overlay on a test page and taps one pixel above a place's name, where no pin lies, to
 * see that mapTap still finds the pin close by. The operation that would open the card is replaced
 * by one that records its arguments, and the test compares that record.
 */
import { expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import { PLACES0 } from '../../data/public-places';
import { PL } from '../../places/catalogue/public-places';
import { addOperations, ready } from '../../shell/operations-table';
import '../map.css';
import { installMarkers } from '../pins/markers';
import { drawOverlay } from '../pins/overlay';
import { fxScale } from '../pins/overlay-view';
import { fmtVB } from '../units';
import { mk, setBox, vb, vis } from '../view';
import { mapTap } from './map-taps';

test('A finger between a pin and its name opens the place, not the lane under it', () => {
  readPage();
  installMarkers();
  PL.packaged = PLACES0;
  const opened: unknown[] = [];
  addOperations({ card: ready({ k30FromMap: (...what: unknown[]) => opened.push(what) }) });
  setBox(vb, mk(914, 985, 18));
  document.querySelector('#mapsvg')!.setAttribute('viewBox', fmtVB(vb));
  drawOverlay(vis(vb));
  fxScale();
  const middle = ({ left, width, top, height }: DOMRect): [x: number, y: number] => [
    left + width / 2,
    top + height / 2,
  ];
  // Another marker may cover a name, so only one that is itself the topmost element at its middle
  // will do.
  const name = [...document.querySelectorAll<SVGElement>('.plc-name')].find(
    text => document.elementFromPoint(...middle(text.getBoundingClientRect())) === text,
  )!;
  const [x] = middle(name.getBoundingClientRect());
  // The probe 6 px further down then falls 5 px below the top edge of the name's box.
  const y = name.getBoundingClientRect().top - 1;
  const on = document.elementFromPoint(x, y)!;
  expect(on.closest('.pin')).toBeNull();
  const { left, top } = document.querySelector('#mapwrap')!.getBoundingClientRect();
  mapTap({ px: x - left, py: y - top, at: [0, 0], on });
  expect(opened).toEqual([['plc', name.closest<SVGElement>('.pin')!.dataset.plc]]);
});
