import { HOLES, swWord } from '../../src/shell/text/words';
import type { Rows } from './rows';

/** While texts are checked, every row is translated into itself with these marks around it. */
const MARKED = /⟦([^⟦⟧]*)⟧/g;
export const marked = (rows: Rows): Record<string, string> =>
  Object.fromEntries(Object.keys(rows).map(english => [english, `⟦${english}⟧`]));

/** The values of a text as the rows write them. */
export function numbered(text: string): string {
  let n = 0;
  return text.replace(HOLES, () => `{${++n}}`);
}

/** The rows that a text is translated with, and what of it has none; `marked` has been set. */
export function lookedUp(text: string): { rows: string[]; missing: boolean } {
  const found = swWord(text);
  const rest = (found ?? text).replace(MARKED, '');
  const rows = [...(found ?? '').matchAll(MARKED)].map(match => numbered(match[1]!));
  return { rows, missing: /[A-Za-z]{2}/.test(rest) };
}
