import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';
import { firstTaps, TABS } from './first-taps.ts';

/**
 * The built app comes in few pieces. Every module that is loaded late, as by `import('./taxi')`, would else be a file of
 * its own, and with bad signal a request costs more than most files. So such an import becomes
 *
 *     loadBoats('m7')
 *
 * and the piece "boats" holds `m7 = () => require('./taxi')` for each of its late modules: they come together, and each
 * runs when it is first asked for, as if it had come alone.
 */

const LATE = /(?<!typeof )import\((["'])(\.[^"']+)\1\)/g;
const PIECE = '\0piece:';
const LOADER = '\0load-piece:';

/** Pieces for what somebody taps first, in this order, and their modules. */
const FIRST = firstTaps(fileURLToPath(new URL('../..', import.meta.url)));

/** Rooms that bring a large package or table with them, which nobody else needs. */
const APART: Record<string, string> = {
  'src/media/editor/': 'editor',
  // The first that fits counts.
  'src/explore/yavo/learnt': 'learnt',
  'src/explore/yavo/topics.json': 'learnt',
  'src/explore/yavo/': 'yavo',
};

/** What first taps need has pieces of its own; of the rest, each folder is one. */
function pieceOf(id: string): string | undefined {
  if (id.startsWith(PIECE)) return id.slice(PIECE.length);
  const [module, folder] = /\bsrc\/([\w-]+)\/.+/.exec(id) ?? [];
  const room = Object.keys(APART).find(start => module?.startsWith(start));
  if (room) return APART[room];
  return Object.keys(FIRST).find(name => module && FIRST[name]!.includes(module)) ?? folder;
}

/** What two pieces need lies in the one that comes first here; the folders that are not named come later. */
const LOWER = [...Object.keys(FIRST), 'shell', 'server', 'media', 'map', 'places', 'town'];

/** What all folders stand on. */
const FRAME = /\/src\/(shell|server)\/|node_modules/;

interface Group {
  name: string;
  tags?: ['$initial'];
  test(id: string): boolean;
}

export function pieceGroups(): Group[] {
  const folders = readdirSync(new URL('../../src', import.meta.url), { withFileTypes: true }).filter(entry =>
    entry.isDirectory(),
  );
  const names = new Set([...LOWER, ...folders.map(({ name }) => name)]);
  const ofPage = (id: string): boolean => !id.includes('offline-worker');
  return [
    // What the first screen needs. The browser keeps each file in its compiled form, in one go that nothing interrupts: for
    // all in one a slow phone would stand still for a tenth of a second.
    { name: 'frame', tags: ['$initial'], test: id => ofPage(id) && FRAME.test(id) },
    { name: 'start', tags: ['$initial'], test: ofPage },
    ...[...new Set([...names, ...Object.values(APART)])].map(name => ({
      name,
      test: (id: string) => ofPage(id) && pieceOf(id) === name,
    })),
  ];
}

/**
 * A folder hands over all lists of its operations as one module. The built app would have a function for each of them, to
 * ask for it by its name; a list of them does.
 */
const LISTS = /import \* as operations from (["'])\.\/operations\1;/;

function listsOf(folder: string): string {
  const lists = readFileSync(join(folder, 'operations.ts'), 'utf8').matchAll(/^export const (\w+) =/gm);
  const names = [...lists].map(([, name]) => name);
  return `import { ${names.map(name => `${name} as list_${name}`)} } from './operations';
    const operations = [${names.map(name => `list_${name}`)}];`;
}

const moduleAt = (root: string, from: string, to: string): string =>
  `${relative(root, join(dirname(from), to))}.ts`;

export function lateModules(root: string): Set<string> {
  const files = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.ts$/.test(file))
    .map(file => join(root, 'src', file));
  return new Set(
    files.flatMap(file =>
      [...readFileSync(file, 'utf8').matchAll(LATE)].map(([, , to]) => moduleAt(root, file, to!)),
    ),
  );
}

export const pieces = (): Plugin => {
  let root = '';
  let late: string[];
  /** The start names hundreds of them: a number is shorter than a path. */
  const nameOf = (module: string): string => `m${late.indexOf(module).toString(36)}`;
  return {
    name: 'pieces',
    apply: 'build',
    configResolved: config => {
      root = config.root;
    },
    buildStart: () => {
      late = [...lateModules(root)].sort();
    },
    resolveId: id => (/^(load-)?piece:/.test(id) ? `\0${id}` : undefined),
    load(id) {
      if (id.startsWith(LOADER)) {
        const piece = id.slice(LOADER.length);
        const comes = piece in FIRST ? 'codeComes' : 'laterCodeComes';
        // What all tabs share would else be asked for when the tab itself has come.
        const shared = piece in TABS ? `${comes}(import('piece:tabs')).catch(() => {});` : '';
        return `import { ${comes} } from '/src/shell/line';
          export default module => {
            ${shared}
            return ${comes}(import('piece:${piece}')).then(piece => piece[module]());
          };`;
      }
      if (!id.startsWith(PIECE)) return;
      return late
        .filter(module => pieceOf(module) === pieceOf(id))
        .map(module => `export const ${nameOf(module)} = () => require(${JSON.stringify(`/${module}`)});`)
        .join('\n');
    },
    transform(code, id) {
      if (!id.startsWith(join(root, 'src'))) return;
      const needed = new Set<string>();
      const asked = code
        .replace(LISTS, () => listsOf(dirname(id)))
        .replace(LATE, (_import, _quote, to: string) => {
          const module = moduleAt(root, id, to);
          const piece = pieceOf(module)!;
          needed.add(piece);
          return `load_${piece}('${nameOf(module)}')`;
        });
      if (asked !== code)
        return [...needed].map(piece => `import load_${piece} from 'load-piece:${piece}';`).join('') + asked;
    },
  };
};
