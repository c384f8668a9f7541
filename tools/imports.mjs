import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parseAst } from 'vite';
import { root } from './install.mjs';

const PAGE = new Set(['document', 'window', 'localStorage', 'sessionStorage', 'navigator']);

/** Types are gone before anything runs. */
const isType = ({ type, importKind, exportKind, expression }) =>
  importKind === 'type' || exportKind === 'type' || (type?.startsWith('TS') && !expression);

/** What a file takes from others, and the first thing of a page that it names. */
function read(file) {
  const taken = [];
  let page;
  const visit = node => {
    if (!node || typeof node !== 'object') return;
    if (Array.isArray(node)) return node.forEach(visit);
    if (isType(node)) return;
    const { type, source, specifiers = [] } = node;
    if (/^(Import|Export)\w*Declaration$/.test(type) && source) {
      if (!specifiers.length || !specifiers.every(isType)) taken.push(source.value);
      return;
    }
    if (type === 'Identifier' && PAGE.has(node.name)) page ??= node.name;
    for (const [key, part] of Object.entries(node))
      if (node.computed || (key !== 'key' && key !== 'property')) visit(part);
  };
  visit(parseAst(readFileSync(file, 'utf8'), { lang: 'ts' }));
  return { taken, page };
}

const filesOf = folder =>
  readdirSync(join(root, folder), { recursive: true })
    .filter(path => /(?<!\.test|\.d)\.ts$/.test(path))
    .map(path => join(root, folder, path));

const name = path => path.slice(root.length);

// The practice server decides by the app's own rules, and has no page: nothing that it imports from the app, itself or
// through others, needs one. No files there need each other in a circle.

/** Each file with the one that brought it, and with those that it imports. */
const brought = new Map(filesOf('local-server').map(file => [file, '']));
const imports = new Map();
for (const file of brought.keys()) {
  const { taken, page } = read(file);
  imports.set(file, new Set());
  const style = taken.find(path => path.endsWith('.css'));
  if (file.startsWith(join(root, 'src')) && (page ?? style)) {
    console.error(`${name(file)} needs a page (${page ?? style}); ${name(brought.get(file))} imports it`);
    process.exitCode = 1;
  }
  for (const path of taken.filter(path => path.startsWith('.'))) {
    const module = join(dirname(file), path);
    const found = [module, `${module}.ts`].find(one => /\.ts$/.test(one) && existsSync(one));
    if (!found) continue;
    imports.get(file).add(found);
    if (!brought.has(found)) brought.set(found, file);
  }
}

/** Whether a file imports another, itself or through others. */
function leadsTo(file, other) {
  const all = new Set([file]);
  for (const one of all) for (const next of imports.get(one)) all.add(next);
  return all.has(other);
}

for (const [file, taken] of imports)
  for (const one of taken)
    if (leadsTo(one, file)) {
      console.error(`${name(file)} imports ${name(one)}, which needs it in turn`);
      process.exitCode = 1;
    }

// In the app imports go down, as docs/screens.md tells.

const FLOOR = { shell: 0, server: 1, media: 1, map: 1, town: 1, places: 1, data: 1, market: 2 };
const TOP = 3;
/** Packaged tables, and what each folder holds at the moment. */
const FOR_ALL = /^src\/(data\/|.*\/state$)/;
/** These do otherwise, in a few files. */
const ALSO = ['boats conditions', 'me plan', 'places market', 'plan explore'];

const folderOf = path => path.split('/')[1];

function goesDown(from, to) {
  const [high, low] = [from, to].map(folder => FLOOR[folder] ?? TOP);
  return from === to || low < high || (low === 1 && high === 1) || ALSO.includes(`${from} ${to}`);
}

for (const file of filesOf('src').filter(file => name(dirname(file)) !== 'src'))
  for (const path of read(file).taken.filter(path => path.startsWith('.'))) {
    const taken = name(join(dirname(file), path));
    if (FOR_ALL.test(taken) || goesDown(folderOf(name(file)), folderOf(taken))) continue;
    console.error(
      `${name(file)} imports ${taken}, which does not lie below it (see docs/screens.md, "Who imports whom")`,
    );
    process.exitCode = 1;
  }
