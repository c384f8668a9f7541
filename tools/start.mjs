import { installPackages, root } from './install.mjs';

installPackages();

const port = Number(process.env.PORT || 4173);
// The app's operator is this machine: so the app finds the local server by itself.
process.env.VITE_DOMAIN ??= 'localhost';

const { build, runnerImport } = await import('vite');
await build({ root, logLevel: 'warn' });
const { module } = await runnerImport(`${root}/local-server/serve.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.serve({
  port,
  dir: `${root}/.data`,
  dist: `${root}/dist`,
  fresh: process.argv.includes('--fresh'),
});
console.log(`Marhalo Zandrel is open at\nhttp://localhost:${port}/`);
