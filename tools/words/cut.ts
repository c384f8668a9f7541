import { firstTaps } from '../pieces/first-taps';
import { allRows, column, type Language } from './rows';
import { rowsUsed } from './rows-used';

export type { Language } from './rows';
export { LANGUAGES, rowFiles } from './rows';

/** The rows that come before the rest are looked for once, until the rows change. */
let known = { rows: '', first: new Set<string>(), taps: new Set<string>() };

/** One language's words of the first screen, of what is tapped first, or all others. */
export function cut(root: string, language: Language, part: string): Record<string, string> {
  const rows = allRows(root);
  const now = Object.keys(rows).join('\n');
  if (known.rows !== now)
    known = {
      rows: now,
      first: rowsUsed(root, ['src/main.ts'], rows),
      taps: rowsUsed(root, Object.values(firstTaps(root)).flat(), rows),
    };
  const partOf = (english: string): string =>
    known.first.has(english) ? 'first' : known.taps.has(english) ? 'taps' : 'rest';
  return column(
    Object.fromEntries(Object.entries(rows).filter(([english]) => partOf(english) === part)),
    language,
  );
}
