import { readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { Plugin } from 'vite';

/** So long an open page may still ask for the files with which it was begun, ms. */
const STAY = 7 * 24 * 3_600_000;

/** The files of the last builds stay beside the new ones: who has the app open goes on with them. */
export const lastBuilds = (): Plugin => ({
  name: 'last-builds',
  apply: 'build',
  config: () => ({ build: { emptyOutDir: false } }),
  writeBundle: {
    order: 'post',
    sequential: true,
    async handler({ dir = '' }) {
      const assets = join(dir, 'assets');
      // What this build has as well was written anew just now.
      for (const name of await readdir(assets)) {
        const file = join(assets, name);
        if ((await stat(file)).mtimeMs < Date.now() - STAY) await rm(file);
      }
    },
  },
});
