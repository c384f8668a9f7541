import { join } from 'node:path';
import { setWords } from '../../src/shell/text/words';
import { readModules, withImports } from '../modules';
import { allRows, column, type Language, type Rows, readRows, rowFiles } from './rows';
import { sourceTexts } from './texts';
import { lookedUp, marked } from './used';

export type { Language } from './rows';
export { LANGUAGES, rowFiles } from './rows';

/** The rows of each part: `first` has those of the first screen, a folder those of its own screens. */
type Parts = Record<string, Set<string>>;

function partsOf(root: string, rows: Rows): Parts {
  setWords(marked(rows));
  const modules = readModules(root);
  const rowsIn = new Map(
    Array.from(modules.keys(), file => {
      const texts = sourceTexts(join(root, 'src', file));
      return [file, texts.flatMap(({ text }) => lookedUp(text).rows)];
    }),
  );
  const usedBy = (files: string[]): string[] =>
    [...withImports(modules, files)].flatMap(file => rowsIn.get(file) ?? []);

  const late = [...modules.values()].flatMap(module => module.late);
  const first = new Set(usedBy(['main.ts']));
  const screens = new Set(usedBy(late));
  const rowsOf = (folder: string, more: string[] = []): Set<string> => {
    const used = usedBy(late.filter(module => module.startsWith(`${folder}/`)));
    return new Set([...used, ...more].filter(english => !first.has(english)));
  };
  // The packaged tables have no rows beside them: these come with them all the same.
  const parts: Parts = { first, data: rowsOf('data') };
  for (const file of rowFiles(root)) {
    // What only a server says.
    const said = Object.keys(readRows(file)).filter(english => !screens.has(english));
    const folder = file.split('/').at(-2)!;
    parts[folder] = rowsOf(folder, said);
  }
  return parts;
}

/** They are looked for once, until the rows change. */
let known: { rows: string; parts: Parts } | undefined;

function cut(root: string): { rows: Rows; parts: Parts } {
  const rows = allRows(root);
  const now = Object.keys(rows).join('\n');
  if (known?.rows !== now) known = { rows: now, parts: partsOf(root, rows) };
  return { rows, parts: known.parts };
}

export const partNames = (root: string): string[] => Object.keys(cut(root).parts);

/** One language's words of a part. */
export function wordsOf(root: string, part: string, language: Language): Record<string, string> {
  const { rows, parts } = cut(root);
  return column(Object.fromEntries(Array.from(parts[part]!, row => [row, rows[row]!])), language);
}
