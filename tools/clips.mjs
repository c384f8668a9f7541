import { needChromium, root } from './install.mjs';

/** Films the clips of the sample town anew; with names such as "regatta", only those. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/clips/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.makeClips(root, needChromium(), process.argv.slice(2));
