import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { build, type Rolldown } from 'vite';
import { QZ_PHOTOS } from '../../src/data/photos';

declare const drawn: (key: string) => Promise<string>;

/** The drawing code as one script for a page. */
async function script(root: string): Promise<string> {
  const made = await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    build: {
      write: false,
      lib: { entry: `${root}/tools/photos/page.ts`, formats: ['es'], fileName: 'page' },
    },
  });
  return (made as Rolldown.RolldownOutput[])[0]!.output[0].code;
}

/** Draws the packaged pictures, or those of the given keys, into the project folder. */
export async function makePhotos(root: string, executablePath: string, keys: string[] = []): Promise<void> {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage();
  await page.addScriptTag({ content: await script(root), type: 'module' });
  await page.waitForFunction('window.drawn');
  mkdirSync(`${root}/public/img/p`, { recursive: true });
  for (const [key, { f }] of Object.entries(QZ_PHOTOS))
    if (!keys.length || keys.includes(key)) {
      const file = await page.evaluate(name => drawn(name), key);
      writeFileSync(`${root}/public/${f}`, Buffer.from(file, 'base64'));
    }
  await browser.close();
}
