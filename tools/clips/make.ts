/*
 * Writes the films and posters of the sample clips to disk: a page does the drawing and encoding,
 * and this side asks it for one clip after another and saves what comes back.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { withPage } from '../page-tool';

declare const clipNames: string[];
declare const recorded: (name: string) => Promise<Record<string, string>>;

/** Films the sample clips, or those of the given names, for the local server. */
export async function makeClips(root: string, chromium: string, names: string[] = []): Promise<void> {
  const folder = `${root}/local-server/sample/clips`;
  mkdirSync(folder, { recursive: true });
  const entry = `${root}/tools/clips/page.ts`;
  await withPage({ entry, ready: 'recorded', chromium }, async page => {
    for (const name of await page.evaluate(() => clipNames)) {
      if (names.length && !names.includes(name)) continue;
      const files = await page.evaluate(one => recorded(one), name);
      // The keys are endings such as .webp, put straight after the clip's name.
      for (const [ending, file] of Object.entries(files))
        writeFileSync(`${folder}/${name}${ending}`, Buffer.from(file, 'base64'));
    }
  });
}
