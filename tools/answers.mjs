import { readFileSync, writeFileSync } from 'node:fs';
import { isPropertyAssignment, isStringLiteral } from 'typescript/ast/is';
import { API, SymbolFlags, TypeFlags } from 'typescript/sync';
import { root } from './install.mjs';

/**
 * Writes down which lists, records and texts each answer has, as the types of the practice town's routes say it: by that the
 * app fills in what a server leaves out (`src/server/requests/layers/forms.ts`). With --check it only says whether that still holds.
 */
const FILE = 'src/data/answers.json';
const ROUTE = /^(GET|POST|PUT|PATCH|DELETE) \w/;

const api = new API({ cwd: root });
const { program, checker } = api.createSnapshot({ openProjects: [`${root}tsconfig.json`] }).getProjects()[0];

/** Each route with the function that answers it. */
function* routes() {
  for (const name of program.getSourceFileNames()) {
    if (!name.startsWith(`${root}local-server/`) || name.endsWith('.test.ts')) continue;
    const found = [];
    const look = node => {
      if (isPropertyAssignment(node) && isStringLiteral(node.name) && ROUTE.test(node.name.text))
        found.push([node.name.text.replace(/:\w+/g, '*'), node.initializer]);
      else node.forEachChild(look);
    };
    look(program.getSourceFile(name));
    yield* found;
  }
}

const isNone = ({ flags }) => (flags & (TypeFlags.Null | TypeFlags.Undefined | TypeFlags.Void)) !== 0;
const isRecord = ({ flags }) => (flags & (TypeFlags.Object | TypeFlags.Intersection)) !== 0;

const records = {};
const names = new Map();

/** The form of a type, none where any value will do; and whether it may be absent. */
function formOf(type) {
  const all = type.isUnionType() ? type.getTypes() : [type];
  const some = all.filter(one => !isNone(one));
  return { form: some.length ? formOfSome(some) : undefined, optional: some.length < all.length };
}

function formOfSome(types) {
  const are = flags => types.every(one => (one.flags & flags) !== 0);
  if (are(TypeFlags.String)) return '';
  // One of several words, or none.
  if (are(TypeFlags.StringLiteral) && types.some(({ value }) => value === '')) return '';
  if (are(TypeFlags.Number)) return 0;
  if (!types.every(isRecord) || types.some(one => one.isTupleType() || one.getCallSignatures().length))
    return;
  const [type, ...others] = types;
  if (!others.length) return checker.isArrayLikeType(type) ? listOf(type) : named(type);
  // What one of several kinds has alone is left as it is.
  if (types.some(one => checker.isArrayLikeType(one))) return;
  const kinds = types.map(fieldsOf);
  const same = ([field, form]) => kinds.every(kind => JSON.stringify(kind[field]) === JSON.stringify(form));
  return Object.fromEntries(Object.entries(kinds[0]).filter(same).sort());
}

function listOf(type) {
  const { form, optional } = formOf(type.getNumberIndexType());
  return form === undefined || optional ? [] : [form];
}

/** A record with a name of its own stands once, and may hold others of its kind. */
function named(type) {
  if (names.has(type.id)) return names.get(type.id);
  const known = checker.typeToString(type);
  if (!/^[A-Z][\w<>]*$/.test(known)) return fieldsOf(type);
  let name = known;
  for (let more = 2; name in records; more++) name = known + more;
  names.set(type.id, name);
  records[name] = {};
  records[name] = fieldsOf(type);
  return name;
}

const isEmpty = form => typeof form === 'object' && !Object.keys(form).length;

function fieldsOf(type) {
  const every = type.getStringIndexType() ?? type.getNumberIndexType();
  if (every) {
    const { form } = formOf(every);
    return form === undefined ? {} : { '*': form };
  }
  const fields = type.getProperties().flatMap(field => {
    const { form, optional } = formOf(checker.getTypeOfSymbol(field));
    const mayLack = optional || (field.flags & SymbolFlags.Optional) !== 0;
    if (form === undefined || (mayLack && isEmpty(form))) return [];
    return [[field.name + (mayLack && form !== 0 ? '?' : ''), form]];
  });
  return Object.fromEntries(fields);
}

const answers = {};
for (const [route, answer] of [...routes()].sort(([a], [b]) => (a < b ? -1 : 1))) {
  const [signature] = checker.getTypeAtLocation(answer).getCallSignatures();
  if (!signature) continue;
  const { form, optional } = formOf(checker.getAwaitedType(signature.getReturnType()));
  if (form !== undefined && form !== '' && !isEmpty(form)) answers[route + (optional ? '?' : '')] = form;
}
api.close();

/** A line for each, so that two changes can be merged. */
const lines = table =>
  Object.keys(table)
    .sort()
    .map(name => `${JSON.stringify(name)}:${JSON.stringify(table[name])}`)
    .join(',\n');
const text = `{"answers":{\n${lines(answers)}\n},"records":{\n${lines(records)}\n}}\n`;
if (!process.argv.includes('--check')) writeFileSync(root + FILE, text);
else if (readFileSync(root + FILE, 'utf8') !== text) {
  console.error(`${FILE} is of older types: npm run make:answers`);
  process.exitCode = 1;
}
