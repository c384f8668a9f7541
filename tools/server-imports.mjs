import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parseAst } from 'vite';
import { root } from './install.mjs';

/**
 * The practice server decides by the app's own rules, and has no page. Names each file that it imports from the app, itself
 * or through others, and that needs one; and what files need of each other in a circle.
 */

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

const server = readdirSync(`${root}local-server`, { recursive: true })
  .filter(path => /(?<!\.test)\.ts$/.test(path))
  .map(path => join(root, 'local-server', path));

const name = path => path.slice(root.length);

/** Each file with the one that brought it, and with those that it imports. */
const brought = new Map(server.map(file => [file, '']));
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
