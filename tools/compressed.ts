import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import type { Plugin } from 'vite';

const compress = promisify(brotliCompress);

/** The best there is takes twice as long for one part in fifty. */
const QUALITY = 10;

/**
 * Puts a compressed copy beside each script, style and table: a server that hands it out spares a first visitor a sixth of
 * what it would make by itself while somebody waits.
 */
export const compressed = (): Plugin => ({
  name: 'compressed',
  apply: 'build',
  writeBundle: {
    sequential: true,
    async handler({ dir = '' }, bundle) {
      const texts = Object.keys(bundle).filter(path => /^assets\/.*\.(js|css|json)$/.test(path));
      await Promise.all(
        texts.map(async path => {
          const text = await readFile(join(dir, path));
          const copy = await compress(text, { params: { [constants.BROTLI_PARAM_QUALITY]: QUALITY } });
          await writeFile(join(dir, `${path}.br`), copy);
        }),
      );
    },
  },
});
