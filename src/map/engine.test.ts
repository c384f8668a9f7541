/*
 * Checks that the map's frame loop comes to rest while its screen is hidden.
 */
import { expect, test, vi } from 'vitest';
import { readPage } from '../../test/frame';
import { $ } from '../shell/page';
import { mcDraw, mcInit } from './engine';
import { labelsDue } from './labels/labels';
import { MC } from './mc';

test('A map that is not shown asks for no frames', async () => {
  readPage();
  $('v-ramani')!.style.display = 'none';
  mcInit();
  MC.ready = true;
  labelsDue();
  mcDraw();
  // What mcDraw asks for at once precedes the spy; only later requests count.
  const frames = vi.spyOn(window, 'requestAnimationFrame');
  await new Promise(done => setTimeout(done, 200));
  expect(frames).not.toHaveBeenCalled();
});
