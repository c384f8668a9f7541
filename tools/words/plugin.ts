import { createHash } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import { type Plugin, runnerImport } from 'vite';
import type * as Cut from './cut.ts';

const CUT = fileURLToPath(new URL('cut.ts', import.meta.url));
const NAME = /^\0words:(?:mark|(\w+)\/(first|taps|rest))$/;

/** The language whose words a module holds; none for any other module. */
export const languageOf = (id: string): string | undefined => NAME.exec(id)?.[1];

/**
 * Cuts the rows of all folders into files of one language: `words:it/first` holds the words of the first screen,
 * `words:it/taps` those of what is tapped first, `words:it/rest` all others. `words:mark` changes with the first ones.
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
        const [, language, part = ''] = NAME.exec(id)!;
        cutter ??= runnerImport<typeof Cut>(CUT, { configFile: false, logLevel: 'warn' });
        const { module } = await cutter;
        for (const file of module.rowFiles(root)) this.addWatchFile(file);
        if (!language) {
          const first = module.LANGUAGES.map(each => module.cut(root, each, 'first'));
          const mark = createHash('sha256').update(JSON.stringify(first)).digest('hex');
          return `export default '${mark.slice(0, 12)}';`;
        }
        const table = JSON.stringify(module.cut(root, language as Cut.Language, part));
        return `export default JSON.parse(${JSON.stringify(table)});`;
      },
    },
  };
};
