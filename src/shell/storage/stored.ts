import { fitted, kind, type Like } from './fitted';

/**
 * What must survive a restart. Every read and write is guarded: a missing, broken or refused value counts as
 * absent, and so does everything where there is no page. A key is declared once, as plain text or as JSON, and keeps that
 * kind.
 */
export interface Stored<T> {
  readonly key: string;
  get(): T;
  /** False when the phone refused to keep it. */
  set(value: T): boolean;
  remove(): void;
}

function read(key: string): string | null {
  try {
    return globalThis.localStorage.getItem(key);
  } catch {
    return null;
  }
}

function write(key: string, text: string): boolean {
  try {
    globalThis.localStorage.setItem(key, text);
    return true;
  } catch {
    return false;
  }
}

function remove(key: string): void {
  try {
    globalThis.localStorage.removeItem(key);
  } catch {
    // Refused: there is nothing to remove either.
  }
}

export const storedText = (key: string, absent = ''): Stored<string> => ({
  key,
  get: () => read(key) ?? absent,
  set: value => write(key, value),
  remove: () => remove(key),
});

/**
 * A value of another form than `like` counts as absent, and so does each entry of a list and each field of a record that
 * has another; see `fitted`.
 */
export const storedJson = <T>(key: string, absent: T, like = absent as Like<T>): Stored<T> => ({
  key,
  get: () => {
    const text = read(key);
    if (text === null) return structuredClone(absent);
    try {
      const value: unknown = JSON.parse(text);
      const fits = like === null || kind(value) === kind(like);
      return fits ? fitted(value, like) : structuredClone(absent);
    } catch {
      return structuredClone(absent);
    }
  },
  set: value => write(key, JSON.stringify(value)),
  remove: () => remove(key),
});

/** What the phone refused to keep and must not get lost: it stays as long as the page. */
const held = new Map<string, unknown>();

/** The same for what must not get lost when the phone is full or keeps nothing. */
export function heldJson<T>(key: string, absent: T, like?: Like<T>): Stored<T> {
  const kept = storedJson(key, absent, like);
  return {
    key,
    get: () => (held.has(key) ? structuredClone(held.get(key) as T) : kept.get()),
    set(value) {
      const taken = kept.set(value);
      if (taken) held.delete(key);
      else held.set(key, structuredClone(value));
      return taken;
    },
    remove() {
      held.delete(key);
      kept.remove();
    },
  };
}

/** The keys that begin so. */
export function storedKeys(prefix: string): string[] {
  const begins = (key: string): boolean => key.startsWith(prefix);
  const here = [...held.keys()].filter(begins);
  try {
    return [...new Set([...Object.keys(globalThis.localStorage).filter(begins), ...here])];
  } catch {
    return here;
  }
}
