import { needChromium, root } from './install.mjs';

/** Draws the pictures of places, listings and events anew; with keys such as "sm:sh-009", only those. */
const { runnerImport } = await import('vite');
const { module } = await runnerImport(`${root}/tools/photos/make.ts`, {
  configFile: false,
  logLevel: 'warn',
});
await module.makePhotos(root, needChromium(), process.argv.slice(2));
