/*
 * Makes sure that the row of stories holds its place while they are loading. It measures the gap
 * between the row and a block below it before and after the stories come, and the two must be
 * equal.
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { drawStrip } from '../culture/now-strip';
import { installConditions } from '../install';
import { funStoriesLoad } from './stories';

openWith(installServer, installConditions);

test('what stands below the row of stories stays where it is when they come', async () => {
  freshTown();
  await svInit();
  // Something has to stand below the row, or there would be nothing that could move.
  insert($('views')!, 'append', html`<div id="v45-now">Cards</div>`);
  drawStrip();
  // Measured from the row itself, so that changes above it do not count.
  const top = (): number => $('v45-now')!.offsetTop - $('cuNow')!.offsetTop;
  const before = top();
  // The row must already be tall while empty; otherwise equal gaps would prove little.
  expect(before).toBeGreaterThan(64);
  // Forced, so that the pause between two requests cannot hold it back.
  await funStoriesLoad(true);
  await expect.poll(() => $('cuNow')!.textContent).toContain('Soko');
  expect(top()).toBe(before);
});
