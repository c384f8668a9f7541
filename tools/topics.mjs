import { root } from './install.mjs';

/** Learns anew from the sentences in `tools/topics` what people ask for. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/topics/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
module.learnTopics(root);
