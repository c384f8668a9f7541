import { writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { createServer, runnerImport } from 'vite';
import { needChromium, root } from './install.mjs';

/** Asks the running app what a first tap on any tab loads: in the built app that comes in one piece. */
const { module } = await runnerImport(`${root}/tools/pieces/plugin.ts`, { configFile: false });
const late = module.lateModules(root.replace(/\/$/, ''));

const server = await createServer({ root, logLevel: 'warn', server: { port: 0 } });
await server.listen();
const browser = await chromium.launch({ executablePath: needChromium() });
const page = await browser.newPage();
// What the app does when nobody asks for anything stays away.
await page.addInitScript(() => {
  window.requestIdleCallback = () => 0;
});
const loaded = new Set();
page.on('request', request => loaded.add(new URL(request.url()).pathname.slice(1)));
await page.goto(server.resolvedUrls.local[0]);
await page.evaluate(async () => {
  const { prepare } = await import(/* @vite-ignore */ '/src/shell/operations-table.ts');
  await prepare([['v30Discover'], ['quickOpen'], ['renderJamii'], ['renderMimi']]);
});
const first = [...late].filter(file => loaded.has(file)).sort();
writeFileSync(`${root}/tools/pieces/first-taps.json`, `${JSON.stringify(first, null, 2)}\n`);
process.exit(0);
