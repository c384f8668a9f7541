import { chromium, type Page } from 'playwright';
import { build, type Rolldown } from 'vite';

/** A script and all that it imports, as one text for a page. */
async function bundled(entry: string): Promise<string> {
  const made = await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    build: { write: false, lib: { entry, formats: ['es'], fileName: 'page' } },
  });
  return (made as Rolldown.RolldownOutput[])[0]!.output[0].code;
}

/** Does something in a browser page that runs a script; `ready` is the global that the script sets last. */
export async function withPage(
  { entry, ready, chromium: executablePath }: { entry: string; ready: string; chromium: string },
  work: (page: Page) => Promise<void>,
): Promise<void> {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage();
  // An empty page at a safe address: others may not encode films.
  await page.route('http://localhost/', route => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.goto('http://localhost/');
  await page.addScriptTag({ content: await bundled(entry), type: 'module' });
  await page.waitForFunction(name => name in window, ready);
  await work(page);
  await browser.close();
}
