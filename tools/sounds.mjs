import { needChromium, root } from './install.mjs';

/** Plays and records the sounds of the sample town anew; with names such as "oud", only those. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/sounds/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.makeSounds(root, needChromium(), process.argv.slice(2));
