import { mkdirSync, writeFileSync } from 'node:fs';
import { inApp } from './app-page.mjs';
import { root } from './install.mjs';

/** Writes the town as a vector drawing for artists: what they draw anew comes into src/data/map-art.ts. */
const made = await inApp(async () => {
  const { MC } = await import(/* @vite-ignore */ '/src/map/mc.ts');
  while (!MC.ready || !MC.GEO) await new Promise(done => setTimeout(done, 100));
  const { mcTemplate } = await import(/* @vite-ignore */ '/tools/template/template.ts');
  return mcTemplate();
});
const folder = `${root}/.data/template`;
mkdirSync(folder, { recursive: true });
writeFileSync(`${folder}/shela.svg`, made.svg);
writeFileSync(`${folder}/shela.json`, `${JSON.stringify(made.index, undefined, 1)}\n`);
console.log(`The template is in ${folder}.`);
process.exit(0);
