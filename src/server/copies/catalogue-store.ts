import { del, get, set } from 'idb-keyval';
import type { ServerItem } from '../../places/types';
import { database } from '../../shell/storage/database';

/** The server's listings as the phone saw them last, and the server's mark of that moment. */
export interface CatalogueCache {
  /** Empty: ask for everything. */
  at: string;
  items: ServerItem[];
  /** None is missing: the numbers of all are no longer asked for. */
  whole?: boolean;
}

let store: ReturnType<typeof database> | undefined;
const kv = () => {
  store ??= database('zovarezadadova', 'kv');
  return store;
};

/** A value of the phone's database; none when it is absent or cannot be read. */
export async function v310Get<T>(key: string): Promise<T | undefined> {
  try {
    return await get<T>(key, kv());
  } catch {
    return undefined;
  }
}

/** Keeps a value, or with none forgets the last one; a phone that refuses goes on without it. */
export async function v310Put(key: string, value: unknown): Promise<void> {
  try {
    await (value === undefined ? del(key, kv()) : set(key, value, kv()));
  } catch {
    // Asked for again at the next start.
  }
}
