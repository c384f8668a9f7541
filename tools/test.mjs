import { does, installPackages, needChromium } from './install.mjs';

installPackages();
process.env.CHROMIUM = needChromium();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.WHOLE_APP = 'yes';

const bin = name => `node_modules/.bin/${name}`;
const checks = [
  ['Format and lint', bin('biome'), ['check', '.']],
  ['Types', bin('tsc'), ['--noEmit']],
  ['Words', 'node', ['tools/words.mjs']],
  ['Rules without a page', 'node', ['tools/server-imports.mjs']],
  ['Build', bin('vite'), ['build', '--logLevel', 'warn']],
  ['Tests', bin('vitest'), ['run', ...process.argv.slice(2)]],
];

for (const [name, command, args] of checks) {
  console.log(`\n${name}`);
  if (does(command, args)) continue;
  console.error(`\n${name}: failed.`);
  process.exit(1);
}
