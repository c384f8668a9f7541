import { join, relative } from 'node:path';
import type { Plugin } from 'vite';
import { readModules, withImports } from './modules.ts';

/** `import('./taxi')`, but no type, and no table: it has no words. */
const LATE = /(?<!typeof )import\(['"](\.(?!\/operations['"])[^'"]+)['"]\)/g;

/**
 * What the built app loads late comes with the words of its folder and with the late steps of its hook points:
 * `import('./cart')` becomes `codeComes(() => import('./cart'), 'market', 'v30Add saveCart')`.
 */
export const lateCode = (): Plugin => {
  let root = '';
  let pointsOf = (_module: string): string[] => [];
  return {
    name: 'late-code',
    apply: 'build',
    configResolved: config => {
      root = join(config.root, 'src');
    },
    buildStart() {
      const modules = readModules(join(root, '..'));
      const start = withImports(modules, ['main.ts']);
      const added = new Set([...modules.values()].flatMap(module => module.adds));
      pointsOf = module =>
        [...withImports(modules, [module])]
          .filter(file => !start.has(file))
          .flatMap(file => modules.get(file)?.points.filter(point => added.has(point)) ?? []);
    },
    transform: {
      filter: { id: /\/src\/[\w-]+\/.+\.ts$/, code: 'import(' },
      handler(code, id) {
        const asked = code.replace(LATE, (late, path) => {
          const module = `${relative(root, join(id, '..', path))}.ts`;
          const points = pointsOf(module).join(' ');
          return `codeComes(() => ${late}, '${module.split('/')[0]}'${points && `, '${points}'`})`;
        });
        return `${asked}\nimport { codeComes } from '/src/shell/line';`;
      },
    },
  };
};
