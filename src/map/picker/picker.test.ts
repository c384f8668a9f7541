/*
 * Drives the map picker through both ways of asking, a pin under a moving map and a single tap,
 * and checks what the callback hears. The view is shared by the tests, so each brings it to a
 * known place or width where that matters. Flights are awaited by comparing centre and width as
 * text, rounded to one decimal.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { qzBack } from '../../shell/back/back';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { installMap } from '../install';
import { mapTap } from '../moving/map-taps';
import { ctr, llXY } from '../units';
import { mk, setBox, vb } from '../view';
import { plPick, QZPICK } from './picker';

openWith(installMap);

const view = (): string => [...ctr(vb), vb[2]].map(n => n.toFixed(1)).join(' ');
const at = (lat: number, lng: number, width: number): string =>
  [...llXY(lat, lng), width].map(n => n.toFixed(1)).join(' ');

test('the pin begins at the place that is known, and gives where the map stands', async () => {
  const done = vi.fn();
  go('mimi');
  QZPICK({ lat: -2.27, lng: 40.9, title: 'Moonrise' }, done);
  expect(document.querySelector('#qzpick')).toHaveTextContent('Pinch to zoom in close · Moonrise');
  // The button reads the centre of the view at the moment it is pressed, so the flight must be
  // over first.
  await vi.waitFor(() => expect(view()).toBe(at(-2.27, 40.9, 1.6)));
  const on = document.querySelector('#mapwrap')!;
  // With a pin the tap is swallowed without an answer; otherwise the callback would also hear of
  // [0, 0].
  expect(mapTap({ px: 9, py: 9, at: [0, 0], on })).toBe(true);
  await press('Set here');
  await vi.waitFor(() => expect(done).toHaveBeenCalled());
  expect(done.mock.calls).toEqual([[[-2.27, 40.9]]]);
  expect(document.querySelector('#qzpick, #qzpickPin')).toBeNull();
  // Whoever came from another tab is back there.
  expect(S.tab).toBe('mimi');
});

test('who is asked to tap the map sees nothing else, and can go back from it', async () => {
  const done = vi.fn();
  const greets = (): boolean =>
    document.querySelector('#xs .xs-head')!.checkVisibility({ visibilityProperty: true });
  go('ramani');
  xsSnap('full', true);
  plPick(done);
  expect([greets(), XS.state]).toEqual([false, 'hide']);
  qzBack();
  expect([greets(), XS.state]).toEqual([true, 'full']);
  plPick(done);
  mapTap({ px: 9, py: 9, at: llXY(-2.27, 40.9), on: document.querySelector('#mapwrap')! });
  // Going back answers with undefined, the later tap with its own point.
  expect(done.mock.calls).toEqual([[undefined], [[-2.27, 40.9]]]);
});

// Only a view wider than FAR flies to the village, 8 units wide; 18 units falls below it and
// stays.
test.each([
  ['the whole map', 2600, at(-2.2945, 40.9163, 8)],
  ['a street', 18, '900.0 900.0 18.0'],
])('without a place it begins where houses can be seen: over %s', async (_, width, expected) => {
  setBox(vb, mk(900, 900, width));
  const done = vi.fn();
  QZPICK({}, done);
  await vi.waitFor(() => expect(view()).toBe(expected));
  qzBack();
  expect(done.mock.calls).toEqual([[undefined]]);
});
