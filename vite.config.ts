import { defineConfig } from 'vite';
import { townServer } from './local-server/vite.ts';
import { compressed } from './tools/compressed.ts';
import { contentPolicy } from './tools/content-policy.ts';
import { lastBuilds } from './tools/last-builds.ts';
import { offlineFiles } from './tools/offline-files.ts';
import { pieceGroups, pieces } from './tools/pieces/plugin.ts';
import { words } from './tools/words/plugin.ts';

export default defineConfig({
  base: './',
  plugins: [
    words(),
    pieces(),
    townServer({ dir: '.data' }),
    contentPolicy(),
    offlineFiles(),
    compressed(),
    lastBuilds(),
  ],
  build: {
    // README names them.
    target: ['chrome114', 'edge114', 'firefox125', 'safari16.4', 'ios16.4'],
    modulePreload: { polyfill: false },
    // The page itself names the files: one that changes doesn't rename all that import it.
    chunkImportMap: true,
    license: { fileName: 'licences.txt' },
    // What the search has learnt comes in one piece, when somebody searches.
    chunkSizeWarningLimit: 1300,
    rolldownOptions: {
      // How long the build took tells whoever opens the app nothing.
      checks: { bundlerTimings: false },
      input: { app: 'index.html', 'offline-worker': 'src/shell/storage/offline-worker.ts' },
      output: {
        codeSplitting: { groups: pieceGroups() },
        entryFileNames: chunk =>
          chunk.name === 'offline-worker' ? 'offline-worker.js' : 'assets/[name]-[hash].js',
      },
    },
  },
});
