import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { build, type Rolldown } from 'vite';

declare const clipNames: string[];
declare const recorded: (name: string) => Promise<{ film: string; poster: string }>;

async function script(root: string): Promise<string> {
  const made = await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    build: {
      write: false,
      lib: { entry: `${root}/tools/clips/page.ts`, formats: ['es'], fileName: 'page' },
    },
  });
  return (made as Rolldown.RolldownOutput[])[0]!.output[0].code;
}

/** Films the sample clips, or those of the given names, for the local server. */
export async function makeClips(root: string, executablePath: string, names: string[] = []): Promise<void> {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage();
  await page.addScriptTag({ content: await script(root), type: 'module' });
  await page.waitForFunction('window.recorded');
  const folder = `${root}/local-server/clips`;
  mkdirSync(folder, { recursive: true });
  for (const name of await page.evaluate(() => clipNames)) {
    if (names.length && !names.includes(name)) continue;
    const { film, poster } = await page.evaluate(one => recorded(one), name);
    writeFileSync(`${folder}/${name}.webm`, Buffer.from(film, 'base64'));
    writeFileSync(`${folder}/${name}.webp`, Buffer.from(poster, 'base64'));
  }
  await browser.close();
}
