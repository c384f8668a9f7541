import { mkdirSync, writeFileSync } from 'node:fs';
import { QZ_PHOTOS } from '../../src/data/photos';
import { withPage } from '../page-tool';

declare const drawn: (key: string) => Promise<string>;

/** Draws the packaged pictures, or those of the given keys, into the project folder. */
export async function makePhotos(root: string, chromium: string, keys: string[] = []): Promise<void> {
  mkdirSync(`${root}/public/img/p`, { recursive: true });
  const entry = `${root}/tools/photos/page.ts`;
  await withPage({ entry, ready: 'drawn', chromium }, async page => {
    for (const [key, { f }] of Object.entries(QZ_PHOTOS)) {
      if (keys.length && !keys.includes(key)) continue;
      const file = await page.evaluate(name => drawn(name), key);
      writeFileSync(`${root}/public/${f}`, Buffer.from(file, 'base64'));
    }
  });
}
