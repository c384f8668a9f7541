import { chromium } from 'playwright';
import { createServer } from 'vite';
import { needChromium, root } from './install.mjs';

/** Has the app itself do something, in a page that opens it from its sources, and gives what comes back. */
export async function inApp(work, ...args) {
  const server = await createServer({ root, logLevel: 'warn', server: { port: 0 } });
  await server.listen();
  const browser = await chromium.launch({ executablePath: needChromium() });
  const page = await browser.newPage();
  await page.goto(server.resolvedUrls.local[0]);
  const result = await page.evaluate(work, ...args);
  await browser.close();
  await server.close();
  return result;
}
