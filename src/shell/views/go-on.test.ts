/*
 * Two requests wait for the same code, one made before the tab changes and one after. Either would
 * note ramani on opening, so it is the single entry that proves the first stayed shut.
 */
import { expect, test } from 'vitest';
import { addOperations, call, operations } from '../operations-table';
import { S } from '../state';
import { goOn } from './go-on';

test('what an operation leads to does not open for somebody who has gone elsewhere meanwhile', async () => {
  let arrive = (): void => {};
  const code = new Promise<void>(done => {
    arrive = done;
  });
  const opened: string[] = [];
  const load = () => code.then(() => ({ v42Results: () => void opened.push(S.tab) }));
  addOperations({ results: operations(load, ['v42Results']) });
  S.tab = 'k11h';
  const first = goOn(call('v42Results'));
  S.tab = 'ramani';
  const second = goOn(call('v42Results'));
  arrive();
  await Promise.all([first, second]);
  expect(opened).toEqual(['ramani']);
});
