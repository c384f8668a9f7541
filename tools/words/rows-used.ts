/*
 * Walks a list of files that begins with the given modules, and gathers the rows that lookedUp
 * finds into one set.
 */
import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setWords } from '../../src/shell/text/words';
import type { Rows } from './rows';
import { sourceTexts } from './texts';
import { lookedUp, marked } from './used';

/** The rows that these modules use, with everything that they import at once. */
export function rowsUsed(root: string, modules: readonly string[], rows: Rows): Set<string> {
  // lookedUp tells rows by these marks, so the table must be set before the first text.
  setWords(marked(rows));
  const used = new Set<string>();
  const seen = new Set<string>();
  const waiting = modules.map(module => join(root, module));
  // An array's loop also reaches what is pushed while it runs.
  for (const file of waiting) {
    if (seen.has(file) || !existsSync(file)) continue;
    seen.add(file);
    const { texts, imports } = sourceTexts(file);
    for (const { text } of texts) for (const row of lookedUp(text).rows) used.add(row);
    for (const name of imports) if (name.startsWith('.')) waiting.push(join(dirname(file), `${name}.ts`));
  }
  return used;
}
