/*
 * Loses a request before it arrives, waits until the bar offers it again, then sends the same wish
 * by hand. The bar has to go with that answer.
 */
import { expect, test, vi } from 'vitest';
import { freshTown } from '../../../test/town';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { tellLeftOpen } from './left-open';
import { oneTap } from './one-tap';

installServer();

test('what did not arrive and was sent again meanwhile is not offered once more', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  draw(document.body, html`<div id="frame"></div>`);
  const ask = () => oneTap('requests', { cat: 'food', body: 'Two kayaks for Saturday' });
  await town.fail({ path: 'requests', drop: 'before', times: 1 });
  await expect(ask()).rejects.toThrow();
  // Not awaited: it settles only after the bar's 12 seconds, and the second tap must fall within
  // them.
  void tellLeftOpen();
  const bar = () => document.querySelector('#k26un');
  await vi.waitFor(() => expect(bar()?.className).toBe('on'));
  expect(bar()).toHaveTextContent('Send it now');
  const began = performance.now();
  // Its answer calls tellLeftOpen with the place the bar speaks of, which hides it.
  await ask();
  await vi.waitFor(() => expect(bar()).not.toHaveClass('on'));
  // Long before it would have been read.
  expect(performance.now() - began).toBeLessThan(9000);
});
