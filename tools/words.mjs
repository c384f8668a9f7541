import { root } from './install.mjs';

/** Names the texts that people would read in the wrong language; with --sort it first puts all rows in order. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/words/check.ts`, {
  configFile: false,
  logLevel: 'warn',
});
const folder = root.replace(/\/$/, '');
if (process.argv.includes('--sort')) module.sortRows(folder);
const faults = module.checkWords(folder);
for (const fault of faults) console.error(fault);
if (faults.length) process.exitCode = 1;
