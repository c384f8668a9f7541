/*
 * Sends the same paper to the work documents route cut at growing lengths, and expects it to be
 * taken only when complete.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../testing/fresh-town';

/** A paper as a camera gives it: every line of it says something. */
async function scan(type: string): Promise<Blob> {
  const canvas = new OffscreenCanvas(600, 800);
  const context = canvas.getContext('2d')!;
  for (let y = 0; y < 800; y += 5) {
    context.fillStyle = `hsl(${y * 7} 60% 50%)`;
    context.fillRect(0, y, 600 - (y % 90), 4);
  }
  return canvas.convertToBlob({ type });
}

/**
 * The end mark sits in the last 7 of 9029 bytes, so even the cut at 0.97, which drops about 270,
 * loses it.
 */
const PDF = new Blob([`%PDF-1.4\n${'a licence '.repeat(900)}\nstartxref\n9\n%%EOF\r\n`]);

test.each([
  ['a JPEG', await scan('image/jpeg')],
  ['a PNG', await scan('image/png')],
  ['a WebP', await scan('image/webp')],
  ['a PDF', PDF],
])('a paper that broke off on its way is not taken for a whole one: %s', async (_, paper) => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  await ask('POST api/me/work', { roles: ['plumber'] }, fundi);
  const send = async (part: number) => {
    const form = new FormData();
    form.set('kind', 'id_front');
    form.set('file', paper.slice(0, paper.size * part), 'paper');
    return (await ask('POST api/me/work/docs', form, fundi)).status;
  };
  // The empty slice already fails on how a file begins; 0.6 and 0.97 begin well and are refused as
  // not whole.
  expect([await send(0), await send(0.6), await send(0.97), await send(1)]).toEqual([415, 415, 415, 200]);
});
