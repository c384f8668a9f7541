/*
 * Opens the lightbox with small pictures made on the spot and moves through it by key, scrolling,
 * touch and button. What counts is the number in the header, the words in the foot and whether
 * V331 still holds an open list. Each test closes what it opened, because that state is shared.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { qzBack } from '../../shell/back/back';
import { addOperations } from '../../shell/operations-table';
import * as operations from '../operations';
import { qzLight } from './lightbox';
import { V331 } from './state';

openWith(() => addOperations(operations));

/**
 * The markup is encoded so that its quotes and angle brackets can stand in an address.
 */
const picture = (colour: string): string =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 5"><path d="M0 0h4v5H0z" fill="${colour}"/></svg>`)}`;

const said = (): (string | undefined)[] =>
  ['header span', 'footer'].map(
    part => document.querySelector<HTMLElement>(`#v331lb ${part}`)?.textContent ?? undefined,
  );

test('pictures are leafed through with what they show; back closes them', async () => {
  const pictures = ['red', 'gold', 'navy'].map(colour => ({ u: picture(colour), cap: colour }));
  qzLight(pictures, 1);
  expect(said()).toEqual(['2 / 3', 'gold']);
  document.getElementById('v331lb')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }));
  expect(said()).toEqual(['3 / 3', 'navy']);
  // A finger that leafs back is followed.
  const strip = document.querySelector<HTMLElement>('.lb-all')!;
  strip.scrollTo({ left: 0, behavior: 'instant' });
  // The lightbox takes over the new position only after the strip has been still for 80 ms, hence
  // the wait.
  await vi.waitFor(() => expect(said()).toEqual(['1 / 3', 'red']));
  // The list is evaluated from left to right, so going back happens before the state and the layer
  // are read.
  expect([qzBack(), V331.lb, document.getElementById('v331lb')!.innerHTML]).toEqual([1, null, '']);
});

test('a double tap looks closer, once', () => {
  qzLight([picture('red')]);
  const image = document.querySelector('.lb-all img')!;
  const touch = new Touch({ identifier: 0, target: image, clientX: 50, clientY: 50 });
  // Gives false when the touch was taken with preventDefault, and true when the browser would go
  // on with it.
  const tap = (): boolean =>
    image.dispatchEvent(new TouchEvent('touchstart', { touches: [touch], bubbles: true, cancelable: true }));
  // The first tap only leaves its time; the second, within 280 ms, enlarges.
  tap();
  // Browsers follow it with a double click, unless it was taken.
  if (tap()) image.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect(document.querySelector('.lb-all')!.className).toContain('large');
  qzBack();
});

test('a single picture has no number; its button closes it', async () => {
  qzLight([picture('red')]);
  expect(said()).toEqual(['', '']);
  await press('Close');
  await vi.waitFor(() => expect(V331.lb).toBeNull());
  // An empty list returns before any state is set.
  qzLight([]);
  expect(V331.lb).toBeNull();
});
