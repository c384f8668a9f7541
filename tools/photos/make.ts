import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { QZ_PHOTOS } from '../../src/data/photos';
import { withPage } from '../page-tool';

declare const keys: string[];
declare const drawn: (key: string) => Promise<string>;

const SAMPLE_KINDS = ['dish', 'face', 'door', 'donkey', 'logo', 'label'];

/** The pictures of posts, wares, dishes and people belong to the local server's sample town, all others to the app. */
function fileOf(key: string): string {
  const [kind, name] = key.split(':');
  if (kind === 'post' || kind === 'ware') return `local-server/sample/pictures/${name}.webp`;
  if (SAMPLE_KINDS.includes(kind!)) return `local-server/sample/pictures/${kind}-${name}.webp`;
  return kind === 'sticker' ? `public/img/stickers/${name}.webp` : `public/${QZ_PHOTOS[key]!.f}`;
}

/** Draws all pictures, or those of the given keys, into the project folder. */
export async function makePhotos(root: string, chromium: string, wanted: string[] = []): Promise<void> {
  const entry = `${root}/tools/photos/page.ts`;
  await withPage({ entry, ready: 'drawn', chromium }, async page => {
    for (const key of await page.evaluate(() => keys)) {
      if (wanted.length && !wanted.includes(key)) continue;
      const file = await page.evaluate(name => drawn(name), key);
      mkdirSync(dirname(`${root}/${fileOf(key)}`), { recursive: true });
      writeFileSync(`${root}/${fileOf(key)}`, Buffer.from(file, 'base64'));
    }
  });
}
