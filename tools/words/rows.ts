import { readdirSync, readFileSync, writeFileSync } from 'node:fs';

/** The languages of a row, in their order. */
export const LANGUAGES = ['it', 'de', 'fr', 'sw'] as const;
export type Language = (typeof LANGUAGES)[number];

/** English, and what it is called in the other languages. */
export type Rows = Record<string, string[]>;

/** The files below a folder whose path ends so. */
export const filesOf = (folder: string, end: string): string[] =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(path => path.endsWith(end))
    .sort()
    .map(path => `${folder}/${path}`);

export const rowFiles = (root: string): string[] => filesOf(`${root}/src`, 'words.json');

export const readRows = (file: string): Rows => JSON.parse(readFileSync(file, 'utf8'));

const byEnglish = ([a]: [string, unknown], [b]: [string, unknown]): number => {
  const [first, second] = [a.toLowerCase(), b.toLowerCase()];
  return first < second ? -1 : first > second ? 1 : a < b ? -1 : 1;
};

/** A file of rows as it stands: a row a line, in the order of the English, so that two changes seldom meet. */
export function rowsText(rows: Rows): string {
  const lines = Object.entries(rows)
    .sort(byEnglish)
    .map(
      ([english, cells]) =>
        `  ${JSON.stringify(english)}: [${cells.map(cell => JSON.stringify(cell)).join(', ')}]`,
    );
  return `{\n${lines.join(',\n')}\n}\n`;
}

/** Puts the rows of every folder in order. */
export function sortRows(root: string): void {
  for (const file of rowFiles(root)) {
    const sorted = rowsText(readRows(file));
    if (sorted !== readFileSync(file, 'utf8')) writeFileSync(file, sorted);
  }
}

/** The rows of all folders together. */
export const allRows = (root: string): Rows => Object.assign({}, ...rowFiles(root).map(readRows));

/** In French a space stands before some signs and inside quotes, and no line breaks there. */
const frenchSpaces = (text: string): string =>
  text.replace(/ (?=[;!?])/g, '\u202f').replace(/ (?=[:»%])|(?<=«) /g, '\u00a0');

/** One language out of the rows; an empty cell has no translation yet. */
export function column(rows: Rows, language: Language): Record<string, string> {
  const at = LANGUAGES.indexOf(language);
  const full = Object.entries(rows).filter(([, cells]) => cells[at]);
  const written = language === 'fr' ? frenchSpaces : (text: string) => text;
  return Object.fromEntries(full.map(([english, cells]) => [english, written(cells[at]!)]));
}
