/*
 * Holds back the loading of an operation's code by hand, so that the tab can change between asking
 * and arriving. The second half runs with the code already there: drawing then happens at once,
 * and only for the tab that is shown.
 */
import { expect, test } from 'vitest';
import { addOperations, call, operations } from '../operations-table';
import { S } from '../state';
import { drawAgain } from './draw-again';

test('a screen that has been left while its code was loading does not come back', async () => {
  const drawn: string[] = [];
  let arrive = (): void => {};
  const load = () =>
    new Promise<{ v30Cart(): void }>(done => {
      arrive = () => done({ v30Cart: () => void drawn.push(S.tab) });
    });
  addOperations({ cart: operations(load, ['v30Cart']) });
  // A timer runs after the promise callbacks that are waiting, so a late drawing would be in the
  // list by then.
  const settled = () => new Promise(done => setTimeout(done));

  S.tab = 'cart';
  drawAgain('cart', call('v30Cart'));
  S.tab = 'ramani';
  arrive();
  await settled();
  expect(drawn).toEqual([]);

  S.tab = 'cart';
  drawAgain('cart', call('v30Cart'));
  drawAgain('k42c', call('v30Cart'));
  expect(drawn).toEqual(['cart']);
});
