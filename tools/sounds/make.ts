import { mkdirSync, writeFileSync } from 'node:fs';
import { withPage } from '../page-tool';

declare const soundNames: string[];
declare const soundFile: (name: string) => Promise<string>;

/** Records the sample sounds, or those of the given names, for the local server. */
export async function makeSounds(root: string, chromium: string, names: string[] = []): Promise<void> {
  const folder = `${root}/local-server/sample/sounds`;
  mkdirSync(folder, { recursive: true });
  await withPage({ entry: `${root}/tools/sounds/page.ts`, ready: 'soundFile', chromium }, async page => {
    // A page may sound once it has been tapped.
    await page.mouse.click(5, 5);
    const wanted = (await page.evaluate(() => soundNames)).filter(
      name => !names.length || names.includes(name),
    );
    const files = await page.evaluate(all => Promise.all(all.map(name => soundFile(name))), wanted);
    for (const [at, file] of files.entries())
      writeFileSync(`${folder}/sound-${wanted[at]}.webm`, Buffer.from(file, 'base64'));
  });
}
