import { firstScreen } from './first-screen';
import { allRows, column, type Language } from './rows';

export type { Language } from './rows';
export { rowFiles } from './rows';

/** The rows of the first screen are looked for once, until the rows change. */
let known = { rows: '', first: new Set<string>() };

/** One language's words of the first screen, or all others. */
export function cut(root: string, language: Language, part: string): Record<string, string> {
  const rows = allRows(root);
  const now = Object.keys(rows).join('\n');
  if (known.rows !== now) known = { rows: now, first: firstScreen(root, rows) };
  const wanted = Object.entries(rows).filter(([english]) => known.first.has(english) === (part === 'first'));
  return column(Object.fromEntries(wanted), language);
}
