/**
 * What must survive a restart. Every read and write is guarded: a missing, broken or refused value counts as
 * absent. A key is declared once, as plain text or as JSON, and keeps that kind.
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
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

function write(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text);
    return true;
  } catch {
    return false;
  }
}

function remove(key: string): void {
  try {
    localStorage.removeItem(key);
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

const kind = (value: unknown): string =>
  value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;

/** A value of another kind than `absent` (a text where a list belongs) counts as broken; null takes any kind. */
export const storedJson = <T>(key: string, absent: T): Stored<T> => ({
  key,
  get: () => {
    try {
      const value = JSON.parse(read(key) ?? '') as T;
      return absent === null || kind(value) === kind(absent) ? value : structuredClone(absent);
    } catch {
      return structuredClone(absent);
    }
  },
  set: value => write(key, JSON.stringify(value)),
  remove: () => remove(key),
});

/** The keys that begin so. */
export function storedKeys(prefix: string): string[] {
  try {
    return Object.keys(localStorage).filter(key => key.startsWith(prefix));
  } catch {
    return [];
  }
}
