import { readFileSync, writeFileSync } from 'node:fs';
import { runnerImport } from 'vite';
import { inApp } from './app-page.mjs';
import { root } from './install.mjs';

/** Makes the coast, the lanes and the buildings of the town anew, then its gardens and the houses of the printed map. */
process.chdir(root);
await runnerImport('./tools/town/make.ts', { configFile: false, logLevel: 'warn' });

// The app itself places houses and plants. It needs a browser's canvas for that.
const layout = await inApp(async () => {
  const app = path => import(/* @vite-ignore */ `/src/${path}.ts`);
  const { FILES } = await app('town/state');
  const { MC } = await app('map/mc');
  const { mcPrepare, mcReset } = await app('map/ground/town-model');
  const { stReset } = await app('town/streets/model');
  const { mcExportLayout } = await app('map/ground/layout');
  // Whatever the app still has to do would begin in the middle of this.
  while (!MC.ready) await new Promise(done => setTimeout(done, 100));
  FILES.QZ_LAYOUT = undefined;
  stReset();
  mcReset();
  if (!mcPrepare()) throw new Error('The layout could not be made');
  return mcExportLayout();
});

const file = 'src/data/town.json';
const { street } = JSON.parse(readFileSync(file, 'utf8'));
writeFileSync(file, `${JSON.stringify({ street, layout: JSON.parse(layout) })}\n`);
console.log(`The town is in ${file}.`);
process.exit(0);
