import { writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { createServer, runnerImport } from 'vite';
import { needChromium, root } from './install.mjs';

/** What somebody taps first. Each row becomes a piece of the built app, with what the rows before it have not loaded. */
const FIRST_TAPS = {
  tabs: ['v30Discover', 'quickOpen', 'renderJamii', 'renderMimi', 'centreMe'],
  category: ['v341Home', 'v30CalLoad'],
  booking: [
    'openDetail',
    'v42Open',
    'v42Book',
    'bookFlow',
    'svBook',
    'openAccount',
    'v30Cart',
    'v42Checkout',
    'ckDraw',
    'ckSums',
    'ckTick',
  ],
  place: ['xPlace', 'v9Prof', 'openShop'],
};

// Asks the running app what they load; it knows its town.
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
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
const pieces = {};
const piece = (name, folders = /^src/) => {
  pieces[name] = [...late].filter(file => loaded.has(file) && folders.test(file)).sort();
  for (const file of pieces[name]) late.delete(file);
};
// The map and the catalogue ask for this before anybody taps.
await page.waitForFunction(() => performance.getEntriesByName('whole map').length);
piece('streets', /^src\/(map|town|server)\//);
// What comes by itself afterwards belongs to the first taps.
await page.waitForLoadState('networkidle');
for (const [name, taps] of Object.entries(FIRST_TAPS)) {
  await page.evaluate(async taps => {
    const { prepare } = await import(/* @vite-ignore */ '/src/shell/operations-table.ts');
    await prepare(taps.map(name => [name]));
  }, taps);
  piece(name);
}
writeFileSync(`${root}/tools/pieces/first-taps.json`, `${JSON.stringify(pieces, null, 2)}\n`);
process.exit(0);
