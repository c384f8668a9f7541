import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parseAst } from 'vite';
import { root } from './install.mjs';

/**
 * Names each button that sends something and does not say what helps when it was tapped by mistake: that stands beside its
 * name in `operations.ts`. A form needs no other help than its fields.
 */

const SENDS = new Set(['oneTap', 'beginOnce']);
const WRITES = /^(POST|PUT|PATCH|DELETE)$/;
/** Only counts how often something is looked at. */
const COUNTS = /^(track|like|views)$|\/(click|play|like)$/;

/** Goes through all that runs in a part of a module. */
function visit(node, look) {
  if (!node || typeof node !== 'object') return;
  if (node.type) look(node);
  for (const [key, part] of Object.entries(node))
    if (node.computed || (key !== 'key' && key !== 'property')) visit(part, look);
}

const textsIn = node => {
  const texts = [];
  visit(node, ({ type, value }) => {
    if (type === 'Literal') texts.push(value);
    if (type === 'TemplateElement') texts.push(value.cooked);
  });
  return texts;
};

/** Whether a function sends something itself or gets a form, and what it names of those `beside` it. */
function read(part, beside) {
  const found = { sends: false, form: false, names: new Set(), beside };
  visit(part, ({ type, name, callee, arguments: given }) => {
    if (type === 'Identifier') found.names.add(name);
    if (name === 'HTMLFormElement' || name === 'sendForm') found.form = true;
    if (type !== 'CallExpression' || callee.type !== 'Identifier') return;
    const [method, path] = given;
    const writes = callee.name === 'api' && textsIn(method).some(text => WRITES.test(text));
    if (SENDS.has(callee.name) || (writes && !textsIn(path).some(text => COUNTS.test(text))))
      found.sends = true;
  });
  return found;
}

const modules = new Map();
function functionsOf(file) {
  if (modules.has(file)) return modules.get(file);
  const all = new Map();
  modules.set(file, all);
  for (const one of parseAst(readFileSync(file, 'utf8'), { lang: 'ts' }).body) {
    const { type, id, declarations } = one.declaration ?? one;
    if (type === 'FunctionDeclaration') all.set(id.name, read(one, all));
    for (const { id, init } of declarations ?? []) all.set(id.name, read(init, all));
    if (one.source && one.type === 'ExportNamedDeclaration')
      for (const { exported } of one.specifiers)
        all.set(exported.name, functionsOf(join(dirname(file), `${one.source.value}.ts`)).get(exported.name));
  }
  return all;
}

/** Whether an operation sends something, itself or through the functions beside it. */
function sends(file, operation) {
  const first = functionsOf(file).get(operation);
  const all = new Set([first]);
  for (const one of all)
    for (const name of one?.names ?? []) if (one.beside.has(name)) all.add(one.beside.get(name));
  return !first?.form && [...all].some(one => one?.sends);
}

for (const folder of readdirSync(`${root}src`)) {
  const list = join(root, 'src', folder, 'operations.ts');
  if (!existsSync(list)) continue;
  visit(parseAst(readFileSync(list, 'utf8'), { lang: 'ts' }), ({ type, callee, arguments: given }) => {
    if (type !== 'CallExpression' || callee.name !== 'operations') return;
    const [load, names] = given;
    const file = join(dirname(list), `${textsIn(load)[0]}.ts`);
    for (const name of textsIn(names).filter(name => sends(file, name))) {
      console.error(
        `src/${folder}/operations.ts: '${name}' sends something. Put it into the table behind the names, with what helps when it was tapped by mistake: { ${name}: 'taken back' } (see docs/screens.md, "A touch by mistake")`,
      );
      process.exitCode = 1;
    }
  });
}
