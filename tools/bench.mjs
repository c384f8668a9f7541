import { parseArgs } from 'node:util';
import { moveClock } from '../test/town-hour.mjs';
import { installPackages, needChromium, root } from './install.mjs';

/**
 * Prints the figures that matter on a cheap phone: Chromium at 390 × 844 with the processor slowed four times. A name takes
 * only that group; `--dist` measures another build beside this one: `npm run bench -- line --dist ../before/dist`.
 */
const { values, positionals } = parseArgs({ allowPositionals: true, options: { dist: { type: 'string' } } });
installPackages();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
// What is imported before the app is built would make it one to work on.
process.env.NODE_ENV = 'production';

const { build, runnerImport } = await import('vite');
const typescript = async file =>
  (await runnerImport(`${root}/${file}`, { configFile: false, logLevel: 'warn' })).module;

const { bench, measures } = await typescript('tools/bench/bench.ts');
const [only] = positionals;
if (only && !(only in measures)) {
  console.error(`There is no "${only}". There are: ${Object.keys(measures).join(', ')}`);
  process.exit(1);
}

await build({ root, logLevel: 'warn' });
const { serve } = await typescript('local-server/serve.ts');
/** Figures are compared from year to year: in the town it is always a weekday at 17:00, when most people are out. */
const clockMoved = Date.parse('2026-03-11T17:00:00+03:00') - Date.now();
moveClock(clockMoved);
const addresses = [];
for (const dist of [values.dist, `${root}dist`]) {
  if (!dist) continue;
  const { port } = await serve({ port: 0, dist, testing: true });
  addresses.push(`http://localhost:${port}`);
}
await bench({ chromium: needChromium(), addresses, clockMoved, only });
process.exit();
