import { root } from './install.mjs';

/** How many wishes the search meets: before and after its weights are changed. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/wishes/try.ts`, { configFile: false, logLevel: 'warn' });
await module.tryWishes(root);
