import { readdirSync, readFileSync } from 'node:fs';
import { join, posix } from 'node:path';

/**
 * What somebody taps first, by its operations. Read from the sources, so that it follows the app by itself: such a tap loads
 * the module of its operation, all that this imports at once, and the late steps of the hook points among them.
 */

/** The tabs of the bar: each waits for a piece of its own, and for `tabs`, which holds what several of them need. */
export const TABS = {
  tabDiscover: ['v30Discover'],
  tabQuick: ['quickOpen'],
  tabCommunity: ['renderJamii'],
  tabMe: ['renderMimi'],
};

/** What is tapped next: each row is a piece, with what those before it have not loaded. */
const NEXT = {
  category: ['v341Home', 'v30CalLoad'],
  booking: [
    'openDetail',
    'v42Open',
    'v42Book',
    'bookFlow',
    'svBook',
    'openAccount',
    'v30Cart',
    'v42Checkout',
    'ckDraw',
    'ckSums',
    'ckTick',
  ],
  place: ['xPlace', 'v9Prof', 'openShop'],
};

/** What comes before anybody taps: with the map and the catalogue, and once both stand. */
const UNASKED = {
  streets: [
    'src/map/ground/town-model.ts',
    'src/map/labels/label-data.ts',
    'src/map/pins/by-keyboard.ts',
    'src/places/catalogue/merge.ts',
    'src/server/account/kept.ts',
    'src/server/copies/catalogue-copy.ts',
    'src/server/requests/wishes.ts',
    'src/server/usage/usage.ts',
    'src/town/streets/link.ts',
    'src/town/streets/model.ts',
    'src/town/survey/merge.ts',
  ],
  soon: [
    'src/explore/card/best-months.ts',
    'src/explore/picks/load.ts',
    'src/explore/popular.ts',
    'src/map/gps/gps.ts',
    'src/places/search/word-index.ts',
    'src/plan/my-days/whats-on.ts',
    'src/plan/packages/load.ts',
    'src/plan/trip/welcome.ts',
  ],
};

const LATE = "\\(\\)(?:: [^=]+)? =>\\s*import\\('([^']+)'\\)";
const IMPORT = /^(?:import|export) (?!type )(?:[^'";]* from )?'(\.[^']+)'/gm;
const OPERATIONS = new RegExp(`operations\\(\\s*${LATE},\\s*\\[([^\\]]*)\\]`, 'g');
const POINT = /\bhookPoint(?:<[^(]*>)?\(\s*'(\w+)'/g;
const STEP = new RegExp(`'(\\w+)',\\s*'[^']+',\\s*late\\(\\s*(?:${LATE}|(\\w+)),`, 'g');

/** A module, and what is loaded with it. */
interface Source {
  imports: string[];
  /** The hook points that it makes. */
  points: string[];
}

function readSources(root: string) {
  const modules = new Map<string, Source>();
  const steps = new Map<string, string[]>();
  const operations = new Map<string, string>();
  for (const name of readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })) {
    if (!/(?<!\.test)\.ts$/.test(name)) continue;
    const file = posix.join('src', name);
    const code = readFileSync(join(root, file), 'utf8');
    const at = (path: string): string => `${posix.join(posix.dirname(file), path)}.ts`;
    modules.set(file, {
      imports: [...code.matchAll(IMPORT)].map(([, path]) => at(path!)),
      points: [...code.matchAll(POINT)].map(([, point]) => point!),
    });
    for (const [, path, names] of code.matchAll(OPERATIONS))
      for (const [, operation] of names!.matchAll(/'(\w+)'/g)) operations.set(operation!, at(path!));
    for (const [, point, path, named] of code.matchAll(STEP)) {
      const step = path ?? new RegExp(`const ${named} = ${LATE}`).exec(code)?.[1];
      if (step) steps.set(point!, [...(steps.get(point!) ?? []), at(step)]);
    }
  }
  return { modules, steps, operations };
}

/** The pieces for what is tapped first, in the order in which they are loaded, and the modules of each. */
export function firstTaps(root: string): Record<string, string[]> {
  const { modules, steps, operations } = readSources(root);
  const stepsIn = (file: string): string[] =>
    modules.get(file)?.points.flatMap(point => steps.get(point) ?? []) ?? [];
  const whole = (files: string[], late = true): Set<string> => {
    const all = new Set(files);
    for (const file of all)
      for (const other of [...(modules.get(file)?.imports ?? []), ...(late ? stepsIn(file) : [])])
        if (modules.has(other)) all.add(other);
    return all;
  };

  const taken = whole(['src/main.ts'], false);
  // The first tap brings the late steps of the start as well.
  const ofStart = [...taken].flatMap(stepsIn);
  const take = (files: Iterable<string>): string[] => {
    const piece = [...files].filter(file => !taken.has(file));
    for (const file of piece) taken.add(file);
    return piece;
  };
  const tapped = (names: string[]): Set<string> =>
    whole([...ofStart, ...names.map(name => operations.get(name)!)]);

  const streets = take(whole(UNASKED.streets, false));
  const tabs = Object.entries(TABS).map(([name, taps]) => [name, tapped(taps)] as const);
  const several = tabs.flatMap(([, files]) => [...files]).filter((file, at, all) => all.indexOf(file) !== at);
  return {
    streets,
    tabs: take(new Set(several)),
    ...Object.fromEntries(tabs.map(([name, files]) => [name, take(files)])),
    ...Object.fromEntries(Object.entries(NEXT).map(([name, taps]) => [name, take(tapped(taps))])),
    soon: take(whole(UNASKED.soon)),
  };
}
