import { readdirSync, readFileSync } from 'node:fs';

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

/** The rows of all folders together. */
export const allRows = (root: string): Rows => Object.assign({}, ...rowFiles(root).map(readRows));

/** One language out of the rows; an empty cell has no translation yet. */
export function column(rows: Rows, language: Language): Record<string, string> {
  const at = LANGUAGES.indexOf(language);
  const full = Object.entries(rows).filter(([, cells]) => cells[at]);
  return Object.fromEntries(full.map(([english, cells]) => [english, cells[at]!]));
}
