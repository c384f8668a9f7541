import { defineConfig } from 'vite';
import { contentPolicy } from './tools/content-policy.ts';
import { offlineFiles } from './tools/offline-files.ts';

export default defineConfig({
  base: './',
  plugins: [contentPolicy(), offlineFiles()],
  build: {
    target: 'es2022',
    modulePreload: { polyfill: false },
    rolldownOptions: {
      input: { app: 'index.html', 'offline-worker': 'src/shell/offline-worker.ts' },
      output: {
        entryFileNames: chunk =>
          chunk.name === 'offline-worker' ? 'offline-worker.js' : 'assets/[name]-[hash].js',
      },
    },
  },
});
