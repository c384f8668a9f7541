import { moveClock } from '../test/town-hour.mjs';
import { installPackages, needChromium, root } from './install.mjs';

/** Prints the figures that matter on a cheap phone: Chromium at 390 × 844 with the processor slowed four times. */
installPackages();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';

const { build, runnerImport } = await import('vite');
const typescript = async file =>
  (await runnerImport(`${root}/${file}`, { configFile: false, logLevel: 'warn' })).module;

await build({ root, logLevel: 'warn' });
const { serve } = await typescript('local-server/serve.ts');
/** Figures are compared from year to year: in the town it is always a weekday at 17:00, when most people are out. */
const clockMoved = Date.parse('2026-03-11T17:00:00+03:00') - Date.now();
moveClock(clockMoved);
const { port } = await serve({ port: 0, dist: `${root}/dist`, testing: true });
const { bench } = await typescript('tools/bench/bench.ts');
await bench({
  chromium: needChromium(),
  address: `http://localhost:${port}`,
  clockMoved,
  only: process.argv[2],
});
process.exit();
