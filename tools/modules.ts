import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** A module of the app, as its source has it; others are named by their paths below `src`. */
interface Module {
  /** What it brings at once, and what it loads later. */
  imports: string[];
  late: string[];
  /** Its hook points, and those to which it adds late steps. */
  points: string[];
  adds: string[];
}

const IMPORT = /^(?:import|export) (?!type )(?:[^'";]* from )?'(\.[^']+)'/gm;
const LATE = /(?<!typeof )import\('(\.[^']+)'\)/g;
const POINT = /\bhookPoint(?:<[^(]*>)?\(\s*'(\w+)'/g;
const ADDS = /'(\w+)',\s*'[^']+',\s*late\(/g;

export function readModules(root: string): Map<string, Module> {
  const files = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' });
  return new Map(
    files
      .filter(file => /(?<!\.test|\.d)\.ts$/.test(file))
      .map(file => {
        const code = readFileSync(join(root, 'src', file), 'utf8');
        const all = (sought: RegExp): string[] => Array.from(code.matchAll(sought), ([, found]) => found!);
        const at = (names: string[]): string[] => names.map(name => `${join(file, '..', name)}.ts`);
        return [file, { imports: at(all(IMPORT)), late: at(all(LATE)), points: all(POINT), adds: all(ADDS) }];
      }),
  );
}

/** Modules with all that they import at once. */
export function withImports(modules: Map<string, Module>, files: Iterable<string>): Set<string> {
  const whole = new Set(files);
  for (const file of whole) for (const other of modules.get(file)?.imports ?? []) whole.add(other);
  return whole;
}
