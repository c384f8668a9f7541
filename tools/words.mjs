import { root } from './install.mjs';

/** Names the texts that people would read in the wrong language. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/words/check.ts`, {
  configFile: false,
  logLevel: 'warn',
});
const faults = module.checkWords(root.replace(/\/$/, ''));
for (const fault of faults) console.error(fault);
if (faults.length) process.exitCode = 1;
