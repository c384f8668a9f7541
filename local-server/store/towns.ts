import { renew, sampleTown } from '../sample/sample';
import { changed } from './lately';
import { forgetOldAnswers } from './once';
import type { OpenTown } from './open-town';
import { fileStore, memoryStore, type Store } from './store';
import type { Town } from './town';

export interface TownOptions {
  /** Keeps the main town; without it that town too is gone with the server. */
  dir?: string;
  /** Begins with a new sample town, whatever `dir` holds. */
  fresh?: boolean;
  /** The main town has an assistant that answers in the chat. */
  assistant?: boolean;
}

/** So many towns beside the main one stay; those that nobody has asked for the longest go. */
const MOST = 300;

/** Gives the town of a name, or the main one; opens it when it is first asked for. */
export function openTowns({ dir, fresh, assistant = false }: TownOptions): (name?: string) => OpenTown {
  const towns = new Map<string, OpenTown>();
  let main: OpenTown | undefined;
  return (name = '') => {
    if (!name) {
      if (!main) {
        main = openTown(dir ? fileStore(dir, fresh) : memoryStore(), name);
        // It translates by itself, with and without an assistant.
        Object.assign(main.town.health, { yavo: assistant, translates: true });
      }
      return main;
    }
    const town = towns.get(name) ?? openTown(memoryStore(), name);
    towns.delete(name);
    towns.set(name, town);
    if (towns.size > MOST) towns.delete(towns.keys().next().value!);
    return town;
  };
}

/** So long a town is as good as new, ms. */
const NEW = 20_000;

const made = new Map<string, { at: number; text: string }>();

/** Each test has a town of its own, called after its kind: one that was made a moment ago is copied. */
function sampleOf(name: string): Town {
  const [, kind] = /^(.*)-[\da-f-]{36}$/.exec(name) ?? [];
  if (kind === undefined) return sampleTown(name);
  const at = Date.now();
  const known = made.get(kind);
  if (known && Math.abs(at - known.at) < NEW) return JSON.parse(known.text);
  const town = sampleTown(name);
  made.set(kind, { at, text: JSON.stringify(town) });
  return town;
}

/** Opens a town as its store holds it, or a new one. */
export function openTown(store: Store, name: string): OpenTown {
  const saved = store.read();
  const sample = sampleOf(name);
  // A file of an older version lacks the records that came later.
  const town: Town = saved ? { ...sample, ...JSON.parse(saved) } : sample;
  if (saved) renew(town, sample);
  forgetOldAnswers(town.answers);
  return {
    town,
    store,
    running: new Map(),
    quiet: 0,
    async save() {
      this.quiet = 0;
      changed(town);
      await store.write(() => written(town));
    },
  };
}

/** The text of a town's file. A record that cannot be written is left out, so that it never costs the others. */
function written(town: Town): string {
  try {
    return JSON.stringify(town);
  } catch (error) {
    console.error(error);
    const parts = Object.entries(town).map(([name, part]) => [
      name,
      isPlain(part) ? part : withoutBroken(part),
    ]);
    return JSON.stringify(Object.fromEntries(parts));
  }
}

const withoutBroken = (part: object): object =>
  Array.isArray(part)
    ? part.filter(isPlain)
    : Object.fromEntries(Object.entries(part).filter(([, record]) => isPlain(record)));

function isPlain(record: unknown): boolean {
  try {
    JSON.stringify(record);
    return true;
  } catch {
    return false;
  }
}
