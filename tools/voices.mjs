import { needChromium, root } from './install.mjs';

/** Speaks the recorded stops of the sample town's audio walks anew. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/voices/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.makeVoices(root, needChromium());
