import { defineConfig } from 'vite';
import { townServer } from './local-server/vite.ts';
import { compressed } from './tools/compressed.ts';
import { contentPolicy } from './tools/content-policy.ts';
import { lastBuilds } from './tools/last-builds.ts';
import { lateCode } from './tools/late-code.ts';
import { offlineFiles } from './tools/offline-files.ts';
import { words } from './tools/words/plugin.ts';

/** What all folders stand on. */
const FRAME = /\/src\/(shell|server)\/(?!storage\/offline-worker)|node_modules/;

export default defineConfig({
  base: './',
  plugins: [
    words(),
    lateCode(),
    townServer({ dir: '.data', assistant: process.argv.includes('--assistant') }),
    contentPolicy(),
    offlineFiles(),
    compressed(),
    lastBuilds(),
  ],
  build: {
    // README names them.
    target: ['chrome114', 'edge114', 'firefox125', 'safari16.4', 'ios16.4'],
    modulePreload: {
      polyfill: false,
      // Late code does not ask once more for what the page itself names.
      resolveDependencies: (_, files, { hostType }) =>
        hostType === 'js' ? files.filter(file => !/\/(frame|rolldown-runtime)-/.test(file)) : files,
    },
    // The page itself names the files of the start: a screen that changes doesn't rename all others.
    chunkImportMap: true,
    license: { fileName: 'licences.txt' },
    rolldownOptions: {
      // How long the build took tells whoever opens the app nothing, nor what one screen loads late and another at once.
      checks: { bundlerTimings: false, ineffectiveDynamicImport: false },
      experimental: { chunkImportMap: { include: [/^(app|frame|start|rolldown-runtime)$/] } },
      input: { app: 'index.html', 'offline-worker': 'src/shell/storage/offline-worker.ts' },
      output: {
        codeSplitting: {
          groups: [
            // What the first screen needs. The browser keeps each file in its compiled form, in one go that nothing
            // interrupts: for all in one a slow phone would stand still for a tenth of a second.
            { name: 'frame', tags: ['$initial'], test: FRAME },
            { name: 'start', tags: ['$initial'], test: /^(?!.*offline-worker)/ },
            // What buttons do on all later screens comes in one go.
            { name: 'operations', test: /\/operations\.ts$/ },
            // A folder's styles are small.
            { name: id => /\/src\/([\w-]+)\/.*\.css$/.exec(id)?.[1] ?? null, test: /\.css$/ },
          ],
        },
        entryFileNames: chunk =>
          chunk.name === 'offline-worker' ? 'offline-worker.js' : 'assets/[name]-[hash].js',
        // The start knows a thousand of them: it is smaller when they are as short as can be.
        chunkFileNames: 'assets/[name]-[hash:7].js',
      },
    },
  },
});
