import { del, get, set } from 'idb-keyval';
import { database } from '../../shell/storage/database';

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
