/*
 * Checks which addresses `openExt` lets through, by handing it a plain object as the new window,
 * and what size a photo has after a round trip through `upload`.
 */
import { expect, test, vi } from 'vitest';
import { freshTown } from '../../../test/town';
import { upload } from '../../media/upload';
import { img } from '../requests/api';
import { openExt } from './outside';

// `createObjectURL` gives an address with this page's own origin, so that blob passes; a leading
// blank fails because the pattern is anchored at the start.
test.each([
  ['https://zandrel.example/terms/', true],
  ['HTTP://zandrel.example', true],
  [URL.createObjectURL(new Blob(['a ticket'])), true],
  ['blob:https://elsewhere.example/1', false],
  ['javascript:alert(1)', false],
  [' javascript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['file:///etc/passwd', false],
])('%s opens outside: %s', (address, opens) => {
  // A refused address leaves both values as they are here.
  const opened = { opener: window, location: { href: '' } };
  const open = vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  openExt(address);
  expect(opened.location.href).toBe(opens ? address : '');
  expect(opened.opener).toBe(opens ? null : window);
  open.mockRestore();
});

test('a large photo is sent at the size that a phone shows', async () => {
  freshTown();
  const canvas = Object.assign(document.createElement('canvas'), { width: 2000, height: 1500 });
  const noise = new ImageData(2000, 1500);
  // Noise hardly compresses, which keeps the file large; every fourth byte is alpha, held opaque.
  for (let i = 0; i < noise.data.length; i++) noise.data[i] = i % 4 === 3 ? 255 : Math.random() * 255;
  canvas.getContext('2d')!.putImageData(noise, 0, 0);
  const png = await new Promise<Blob>(done => canvas.toBlob(blob => done(blob!), 'image/png'));

  const { url } = await upload(new File([png], 'my.house.png', { type: 'image/png' }));
  const stored = await createImageBitmap(await (await fetch(img(url))).blob());
  // Both sides shrink by 0.8, so 4:3 is kept.
  expect([stored.width, stored.height]).toEqual([1600, 1200]);
});
