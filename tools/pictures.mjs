import { needChromium, root } from './install.mjs';

/** Draws the app's icons, logo and button pictures anew from their vector markup. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/pictures/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.makePictures(root, needChromium());
