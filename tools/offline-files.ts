import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { languageOf } from './words/plugin.ts';

const files = (folder: string, under = ''): string[] =>
  readdirSync(join(folder, under), { withFileTypes: true }).flatMap(entry => {
    const path = `${under}${entry.name}`;
    return entry.isDirectory() ? files(folder, `${path}/`) : [path];
  });

const BUILD = 'build.txt';

/** On a slow line a small script costs more time than what is in it: so many also come in one file, by their names. */
const IN_PACK = 40;
const SMALL = 50_000;

/** Pictures of places are many: they are kept when they are first seen. */
const whenSeen = (path: string): boolean => path.startsWith('img/');

const markOf = (content: string | Uint8Array): string =>
  createHash('sha256').update(content).digest('hex').slice(0, 8);

/**
 * Tells the offline worker which files make up this build, what is in them, and which of them only one language needs. The
 * build is named by all of that: the page carries the name, and `build.txt` tells it to pages of other builds.
 */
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
        const shared = files(publicDir);
        // The names of the other files tell what is in them.
        const marks = Object.fromEntries(
          shared.map(path => [path, markOf(readFileSync(join(publicDir, path)))]),
        );
        const page = bundle['index.html'];
        if (page?.type !== 'asset') return;
        for (const path of own) {
          const file = bundle[path]!;
          if (!path.startsWith('assets/') && file !== page)
            marks[path] = markOf(file.type === 'chunk' ? file.code : file.source);
        }
        const build = markOf(JSON.stringify([own.sort(), marks, String(page.source)]));
        page.source = String(page.source).replace('<html', `<html data-build="${build}"`);
        this.emitFile({ type: 'asset', fileName: BUILD, source: build });
        marks[BUILD] = build;
        const words: Record<string, string[]> = {};
        for (const file of Object.values(bundle)) {
          const language = file.type === 'chunk' && languageOf(file.facadeModuleId ?? '');
          if (language) words[language] = [...(words[language] ?? []), file.fileName];
        }
        const apart = new Set(['index.html', ...Object.values(words).flat()]);
        const small = own.flatMap(path => {
          const file = bundle[path]!;
          return file.type === 'chunk' && file.code.length < SMALL && !apart.has(path) ? [file] : [];
        });
        const packs: Record<string, string[]> = {};
        while (small.length) {
          const part = small.splice(0, IN_PACK);
          const source = JSON.stringify(
            Object.fromEntries(part.map(({ fileName, code }) => [fileName, code])),
          );
          const pack = this.getFileName(this.emitFile({ type: 'asset', name: 'pack.json', source }));
          packs[pack] = part.map(({ fileName }) => fileName);
          for (const path of packs[pack]) apart.add(path);
        }
        const all = [...own, BUILD, ...shared.filter(path => !whenSeen(path))].sort();
        const start = all.filter(path => /\.(js|css)$/.test(path) && String(page.source).includes(path));
        worker.code = worker.code
          .replaceAll('__START__', JSON.stringify([...start, BUILD]))
          .replaceAll('__FILES__', JSON.stringify(['./', ...all.filter(path => !apart.has(path))]))
          .replaceAll('__PACKS__', JSON.stringify(packs))
          .replaceAll('__MARKS__', JSON.stringify(marks))
          .replaceAll('__WORDS__', JSON.stringify(words))
          .replaceAll('__BUILD__', JSON.stringify(build));
      },
    },
  };
};
