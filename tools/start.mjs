/*
 * Installs the packages, builds the app and serves it from this machine. The order matters: vite
 * is imported only once the packages are installed, and the settings stand in the environment
 * before the build starts.
 */
import { installPackages, root } from './install.mjs';

installPackages();

const port = Number(process.env.PORT || 4173);
// The app's operator is this machine: so the app finds the local server by itself.
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.VITE_CALLS ??= '/call/';

const { build, runnerImport } = await import('vite');
await build({ root, logLevel: 'warn' });
const { module } = await runnerImport(`${root}/local-server/serve.ts`, {
  configFile: false,
  logLevel: 'warn',
});
const options = {
  port,
  dir: `${root}/.data`,
  dist: `${root}/dist`,
  fresh: process.argv.includes('--fresh'),
  assistant: process.argv.includes('--assistant'),
};
// A taken port ends with a hint and exit code 1; any other error is thrown on.
await module.serve(options).catch(error => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken: name another one in the setting PORT.`);
  process.exit(1);
});
console.log(`Marhalo Zandrel is open at\nhttp://localhost:${port}/`);
