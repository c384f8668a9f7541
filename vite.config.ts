import { defineConfig } from 'vite';
import { townServer } from './local-server/vite.ts';
import { contentPolicy } from './tools/content-policy.ts';
import { offlineFiles } from './tools/offline-files.ts';
import { words } from './tools/words/plugin.ts';

export default defineConfig({
  base: './',
  plugins: [words(), townServer({ dir: '.data' }), contentPolicy(), offlineFiles()],
  build: {
    target: 'es2022',
    // Screens that come later find their parts by themselves: a list of them all would make every start heavier.
    modulePreload: {
      polyfill: false,
      resolveDependencies: (_file, parts, { hostType }) => (hostType === 'html' ? parts : []),
    },
    license: { fileName: 'licences.txt' },
    rolldownOptions: {
      input: { app: 'index.html', 'offline-worker': 'src/shell/storage/offline-worker.ts' },
      output: {
        // What the first screen needs comes in one piece: a slow phone spends long on a hundred small files.
        codeSplitting: {
          groups: [{ name: 'start', tags: ['$initial'], test: id => !id.includes('offline-worker') }],
        },
        entryFileNames: chunk =>
          chunk.name === 'offline-worker' ? 'offline-worker.js' : 'assets/[name]-[hash].js',
      },
    },
  },
});
