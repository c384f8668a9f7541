import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { languageOf } from './words/plugin.ts';

const files = (folder: string, under = ''): string[] =>
  readdirSync(join(folder, under), { withFileTypes: true }).flatMap(entry => {
    const path = `${under}${entry.name}`;
    return entry.isDirectory() ? files(folder, `${path}/`) : [path];
  });

/** Pictures of places are many: they are kept when they are first seen. */
const whenSeen = (path: string): boolean => path.startsWith('img/');

/** Tells the offline worker which files make up this build, and which of them only one language needs. */
export const offlineFiles = (): Plugin => {
  let publicDir = '';
  return {
    name: 'offline-files',
    apply: 'build',
    configResolved: config => {
      publicDir = config.publicDir;
    },
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const worker = bundle['offline-worker.js'];
        if (worker?.type !== 'chunk') return;
        const own = Object.keys(bundle).filter(
          path => !['offline-worker.js', 'importmap.json'].includes(path) && !path.endsWith('.map'),
        );
        const all = [...own, ...files(publicDir).filter(path => !whenSeen(path))].sort();
        const mark = createHash('sha256');
        for (const path of all) {
          const file = bundle[path];
          mark.update(path).update(file ? (file.type === 'chunk' ? file.code : file.source) : '');
        }
        const words: Record<string, string[]> = {};
        for (const file of Object.values(bundle)) {
          const language = file.type === 'chunk' && languageOf(file.facadeModuleId ?? '');
          if (language) words[language] = [...(words[language] ?? []), file.fileName];
        }
        const apart = new Set(['index.html', ...Object.values(words).flat()]);
        worker.code = worker.code
          .replace('__FILES__', JSON.stringify(['./', ...all.filter(path => !apart.has(path))]))
          .replace('__WORDS__', JSON.stringify(words))
          .replace('__BUILD__', JSON.stringify(mark.digest('hex').slice(0, 12)));
      },
    },
  };
};
