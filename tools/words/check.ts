import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import { HOLES, keepsHoles, setWords, withForms } from '../../src/shell/text/words';
import { allRows, filesOf, LANGUAGES, type Rows, readRows, rowFiles, rowsText, sortRows } from './rows';
import { sourceTexts, type Text } from './texts';
import { lookedUp, marked, numbered } from './used';

/** Says what would be shown in English, or not at all, to somebody who reads another language. */

const sources = (folder: string): string[] =>
  filesOf(folder, '.ts').filter(file => !file.endsWith('.test.ts'));

/** As its row is written. */
const shown = ({ text }: Text): string => numbered(text).replace(/\s+/g, ' ').trim();

function templates(root: string, used: Set<string>): string[] {
  const faults: string[] = [];
  for (const file of sources(`${root}/src`)) {
    for (const text of sourceTexts(file)) {
      const { rows, missing } = lookedUp(text.text);
      for (const row of rows) used.add(row);
      if (!text.template) continue;
      const at = `${relative(root, file)}:${text.line}`;
      if (missing) faults.push(`${at}: no row for "${shown(text)}"`);
      if (text.early && (missing || rows.length))
        faults.push(`${at}: "${shown(text)}" is written while the module loads; write it in a function`);
    }
  }
  return faults;
}

/** It names a field of a request that no screen sends. */
const FOR_DEVELOPERS = /^“/;

/** What the local server writes stands for what a town's server writes. */
function serverTexts(root: string, used: Set<string>): string[] {
  const faults: string[] = [];
  for (const file of sources(`${root}/local-server`))
    for (const text of sourceTexts(file)) {
      const { rows, missing } = lookedUp(text.text);
      for (const row of rows) used.add(row);
      if (text.said && missing && !FOR_DEVELOPERS.test(text.text))
        faults.push(`${relative(root, file)}:${text.line}: no row for "${shown(text)}"`);
    }
  return faults;
}

/** All rows become one table, so a second row of a text would change it on the screens of the first. */
function twice(root: string): string[] {
  const faults: string[] = [];
  const folders = new Map<string, string>();
  for (const file of rowFiles(root)) {
    const here = relative(root, file);
    for (const english of Object.keys(readRows(file))) {
      const first = folders.get(english);
      if (first)
        faults.push(`"${english}" stands in ${first} and in ${here}: keep one, or mark it ("Open|state")`);
      else folders.set(english, here);
    }
  }
  return faults;
}

function cells(rows: Rows): string[] {
  return Object.entries(rows).flatMap(([english, row]) =>
    LANGUAGES.flatMap((language, i) => {
      if (!row[i]) return [`"${english}" has no ${language}`];
      if (!keepsHoles(english, row[i])) return [`"${english}": the ${language} loses or adds a value`];
      return /[[\]]/.test(withForms(row[i], () => ''))
        ? [`"${english}": the ${language} has a bracket that holds no two forms`]
        : [];
    }),
  );
}

/** Texts that are put together, such as `per ${unit}`, use every row that they can become; of forms the one for many. */
function patterns(root: string): RegExp[] {
  const texts = ['src', 'local-server']
    .flatMap(folder => sources(`${root}/${folder}`))
    .flatMap(file => sourceTexts(file));
  return texts
    .filter(({ text, template }) => !template && HOLES.test(text) && /[A-Za-z]{3}/.test(text))
    .map(({ text }) => new RegExp(`^${text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&').replace(HOLES, '.+')}$`));
}

/** A name, the same in every language. */
const APP = 'Marhalo Zandrel';

/** Styles and the page's frame are not translated, so they hold no words. */
function elsewhere(root: string): string[] {
  const page = readFileSync(`${root}/index.html`, 'utf8').replace(
    /[\s\S]*<body>|<noscript>.*<\/noscript>/g,
    '',
  );
  const inPage =
    page
      .replaceAll(APP, '')
      .match(/(?<=>)[^<>]*[A-Za-z]{2}[^<>]*(?=<)|(aria-label|title|placeholder|alt)="[^"]+"/g) ?? [];
  const inStyles = filesOf(`${root}/src`, '.css').flatMap(file =>
    (readFileSync(file, 'utf8').match(/(?<![\w-])content:\s*"[^"]*[A-Za-z]{2}[^"]*"/g) ?? []).map(
      text => `${relative(root, file)}: ${text} is a word in a style`,
    ),
  );
  return [...inPage.map(text => `index.html: ${text} is a word outside of the screens`), ...inStyles];
}

const outOfOrder = (root: string): string[] =>
  rowFiles(root)
    .filter(file => readFileSync(file, 'utf8') !== rowsText(readRows(file)))
    .map(file => `${relative(root, file)} is not in order: node tools/words.mjs --sort does it`);

export { sortRows };

export function checkWords(root: string): string[] {
  const rows = allRows(root);
  setWords(marked(rows));
  const used = new Set<string>();
  const faults = [...templates(root, used), ...serverTexts(root, used), ...elsewhere(root)];
  const made = patterns(root);
  const unused = Object.keys(rows).filter(
    english => !used.has(english) && !made.some(one => one.test(withForms(english, () => ''))),
  );
  return [
    ...faults,
    ...unused.map(english => `no screen uses the row "${english}"`),
    ...twice(root),
    ...cells(rows),
    ...outOfOrder(root),
  ];
}
