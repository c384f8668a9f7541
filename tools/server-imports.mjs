import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parseAst } from 'vite';
import { root } from './install.mjs';

/**
 * The practice server decides by the app's own rules, and has no page. Names each file that it imports from the app, itself
 * or through others, and that needs one.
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

/** Each file with the one that brought it. */
const brought = new Map(server.map(file => [file, '']));
for (const file of brought.keys()) {
  const { taken, page } = read(file);
  const name = path => path.slice(root.length);
  const style = taken.find(path => path.endsWith('.css'));
  if (file.startsWith(join(root, 'src')) && (page ?? style)) {
    console.error(`${name(file)} needs a page (${page ?? style}); ${name(brought.get(file))} imports it`);
    process.exitCode = 1;
  }
  for (const path of taken.filter(path => path.startsWith('.'))) {
    const module = join(dirname(file), path);
    const found = [module, `${module}.ts`].find(one => /\.ts$/.test(one) && existsSync(one));
    if (found && !brought.has(found)) brought.set(found, file);
  }
}
