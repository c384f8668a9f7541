import { createHash } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import { type Plugin, runnerImport } from 'vite';
import type * as Cut from './cut.ts';

const CUT = fileURLToPath(new URL('cut.ts', import.meta.url));
const NAME = /^\0words:([\w-]+)(?:\/(\w+))?$/;

/** The language whose words a module holds; none for any other module. */
export const languageOf = (id: string): string | undefined => NAME.exec(id)?.[2];

/**
 * Cuts the rows of all folders into files of one language: `words:first/it` holds the words of the first screen,
 * `words:boats/it` those of the screens of boats. `words:packs` loads them, and its `mark` changes with the first ones.
 */
export const words = (): Plugin => {
  let root = '';
  let cutter: Promise<{ module: typeof Cut }> | undefined;
  return {
    name: 'words',
    configResolved: config => {
      root = config.root;
    },
    resolveId: id => (id.startsWith('words:') ? `\0${id}` : undefined),
    load: {
      filter: { id: NAME },
      async handler(id) {
        const [, part = '', language] = NAME.exec(id)!;
        cutter ??= runnerImport<typeof Cut>(CUT, { configFile: false, logLevel: 'warn' });
        const { LANGUAGES, partNames, rowFiles, wordsOf } = (await cutter).module;
        for (const file of rowFiles(root)) this.addWatchFile(file);
        if (language) {
          const table = JSON.stringify(wordsOf(root, part, language as Cut.Language));
          return `export default JSON.parse(${JSON.stringify(table)});`;
        }
        const first = LANGUAGES.map(each => wordsOf(root, 'first', each));
        const mark = createHash('sha256').update(JSON.stringify(first)).digest('hex').slice(0, 12);
        const packs = LANGUAGES.map(each => {
          const loads = partNames(root).map(name => `'${name}': () => import('words:${name}/${each}')`);
          return `${each}: { ${loads.join()} }`;
        });
        return `export const mark = '${mark}'; export default { ${packs.join()} };`;
      },
    },
  };
};
